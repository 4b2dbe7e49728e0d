import type { Picker } from "framework7/types";
import { f7 } from "framework7-react";
import { useRef } from "react";
import { twoDigits } from "../../utils/localTime";
import { OverlaySheet } from "../sheets/OverlaySheet";
import "./TimeWheelSheet.css";
import { useDatePicker } from "./useDatePicker";

interface TimeWheelSheetProps {
  hours: number;
  minutes: number;
  onCancel: () => void;
  onPick: (hours: number, minutes: number) => void;
}

const upTo = (end: number) => Array.from({ length: end }, (_, value) => twoDigits(value));

export function TimeWheelSheet({ hours, minutes, onCancel, onPick }: TimeWheelSheetProps) {
  const host = useRef<HTMLDivElement>(null);
  const wheels = useRef<Picker.Picker>(undefined);

  useDatePicker(() => {
    if (!host.current) return;
    wheels.current = f7.picker.create({
      containerEl: host.current,
      value: [twoDigits(hours), twoDigits(minutes)],
      toolbar: false,
      rotateEffect: false,
      cols: [{ values: upTo(24) }, { divider: true, content: ":" }, { values: upTo(60) }],
    });
    // Not `destroy`: a wheel that is still scrolling would throw.
    return () => wheels.current?.close();
  });

  const pick = () => {
    const value = wheels.current?.value;
    const [chosenHours, chosenMinutes] = (Array.isArray(value) ? value : []).map(Number);
    onPick(chosenHours ?? hours, chosenMinutes ?? minutes);
  };

  return (
    <OverlaySheet title="Čas" subtitle="Posuň sloupce na hodinu a minutu" onClose={onCancel}>
      <div ref={host} className="time-wheels" />
      <div className="sheet-foot">
        <button type="button" className="btn" onClick={onCancel}>
          Zrušit
        </button>
        <button type="button" className="btn btn--primary" onClick={pick}>
          Hotovo
        </button>
      </div>
    </OverlaySheet>
  );
}
