import { atom, useAtom, useSetAtom } from "jotai";
import { SwitchCamera } from "lucide-react";
import { useEffect, useRef, useState } from "react";
import { CloseIcon } from "../../shell/icons";
import { ModalDialog } from "../../shell/sheets/ModalDialog";
import { useOverlayBackClose } from "../../shell/sheets/useOverlayBackClose";
import { avatarCameraOpenAtom, avatarPhotoEditAtom } from "./avatarAtoms";
import { takeShot } from "./photoEdits";
import { type FacingMode, useCameraStream } from "./useCameraStream";
import "./photoOverlays.css";

const facingModeAtom = atom<FacingMode>("user");

export default function CameraOverlay() {
  const [open, setOpen] = useAtom(avatarCameraOpenAtom);
  return open && <Camera close={() => setOpen(false)} />;
}

function Camera({ close }: { close: () => void }) {
  const [facingMode, setFacingMode] = useAtom(facingModeAtom);
  const editShot = useSetAtom(avatarPhotoEditAtom);
  const { stream, error } = useCameraStream({ facingMode });
  const video = useRef<HTMLVideoElement>(null);
  // Before its first frame a video is 0 × 0, and a shot of it would be empty.
  const [streamWithFrame, setStreamWithFrame] = useState<MediaStream>();
  useOverlayBackClose(close);
  useEffect(() => {
    if (video.current) video.current.srcObject = stream ?? null;
  }, [stream]);

  const shoot = () => {
    if (!video.current) return;
    editShot({ src: takeShot(video.current) });
    close();
  };

  return (
    <ModalDialog className="photo-overlay camera-overlay" aria-label="Kamera" onDismiss={close}>
      <div className="photo-overlay-bar">
        <button type="button" className="icon-btn" aria-label="Zavřít" onClick={close}>
          <CloseIcon />
        </button>
        <button
          type="button"
          className="icon-btn"
          aria-label="Otočit kameru"
          onClick={() => setFacingMode(facingMode === "user" ? "environment" : "user")}
        >
          <SwitchCamera />
        </button>
      </div>
      <div className="camera-view photo-guide">
        <video
          ref={video}
          autoPlay
          playsInline
          muted
          onLoadedData={() => setStreamWithFrame(stream)}
        />
      </div>
      <p className="camera-hint" role="status">
        {error ?? "Namiř kameru na obličej a vyfoť"}
      </p>
      <button
        type="button"
        className="camera-shutter"
        aria-label="Vyfotit"
        disabled={!stream || streamWithFrame !== stream}
        onClick={shoot}
      />
    </ModalDialog>
  );
}
