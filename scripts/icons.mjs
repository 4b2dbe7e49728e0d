// Generates the app's icons. Run it after changing build/icon.svg.
import { readFile } from "node:fs/promises";
import sharp from "sharp";

const drawing = await readFile("build/icon.svg", "utf8");
// A phone cuts a maskable icon to its own shape, so that one keeps room around the mark.
const rounded = drawing
  .replace('viewBox="0 0 512 512"', 'viewBox="46 46 420 420"')
  .replace(
    '<rect width="512" height="512"',
    '<rect x="46" y="46" width="420" height="420" rx="96"',
  );

const draw = (svg, size, file) =>
  sharp(Buffer.from(svg), { density: 300 })
    .resize(size, size)
    .png({ compressionLevel: 9 })
    .toFile(`public/${file}`);

await draw(rounded, 192, "icon-192.png");
await draw(rounded, 512, "icon-512.png");
await draw(drawing, 512, "icon-512-maskable.png");
