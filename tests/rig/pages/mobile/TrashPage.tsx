import { useEffect, useState } from "react";
import { RigLinks, RigPage } from "../../RigPage";

/** Its rows arrive a moment after the page. */
export default function TrashPage() {
  const [rows, setRows] = useState<string[]>([]);
  useEffect(() => {
    const timer = setTimeout(
      () => setRows(Array.from({ length: 100 }, (_, row) => `Řádek ${row}`)),
      100,
    );
    return () => clearTimeout(timer);
  }, []);
  return (
    <RigPage title="Koš">
      {rows.map((row) => (
        <p key={row}>
          <button type="button" onClick={() => setRows([...rows, `${row} znovu`])}>
            {row}
          </button>
        </p>
      ))}
      <RigLinks to={["/basket"]} />
    </RigPage>
  );
}
