// Writes the interface's icons and shapes as PNG at two pixels a unit.
// Needs: npm install @iconify-json/ph (in this folder or above), Debian's librsvg2-bin.
import { execFileSync } from "node:child_process";
import { mkdirSync } from "node:fs";
import { createRequire } from "node:module";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";

const require = createRequire(process.env.ICONS_FROM ?? import.meta.url);
const icons = require("@iconify-json/ph/icons.json").icons;
const out = join(dirname(fileURLToPath(import.meta.url)), "..");

function save(path, width, height, svg) {
    const file = join(out, path + ".png");
    mkdirSync(dirname(file), { recursive: true });
    execFileSync("rsvg-convert", ["-w", width, "-h", height, "-o", file], { input: svg });
}

function icon(path, name, colour, size, height = size) {
    if (!icons[name]) throw new Error(`no icon ${name}`);
    const box = height === size ? "0 0 256 256" : `${(256 - 256 * size / height) / 2} 0 ${256 * size / height} 256`;
    save(path, size, height, `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box}"><g color="${colour}">${icons[name].body}</g></svg>`);
}

const shape = (path, width, height, body) =>
    save(path, width, height, `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${body}</svg>`);

// Icons inside blocks, white on the block's colour.
icon("repeat.svg", "repeat-bold", "#fff", 96);
icon("Icons/Blocks/rotate-right", "arrow-clockwise-bold", "#fff", 160);
icon("Icons/Blocks/rotate-left", "arrow-counter-clockwise-bold", "#fff", 160);
icon("Icons/Blocks/block-music-icon", "music-notes-fill", "#fff", 200, 172);
icon("Icons/Blocks/block-pen-icon", "pencil-fill", "#fff", 200, 182);
icon("Icons/Blocks/block-magic-icon", "magic-wand-fill", "#fff", 200);
icon("Icons/Blocks/comment-arrow-up", "caret-up-bold", "#fff", 48);
icon("Icons/Blocks/comment-arrow-down", "caret-down-bold", "#fff", 48);
icon("Icons/Blocks/comment-delete", "x-bold", "#fff", 48);
shape("Icons/Blocks/bubble-resize", 48, 48, `<path d="M8 40L40 8M22 40L40 22M36 40L40 36" stroke="#fff" stroke-width="5" stroke-linecap="round"/>`);
shape("Icons/Blocks/bubble-arrow", 64, 64, `<path d="M64 0C56 30 36 54 0 64C20 46 30 26 34 0Z" fill="#fff"/>`);
shape("Icons/Blocks/block-bar", 96, 64, `<rect width="96" height="64" rx="12" fill="#fff"/>`);

// White shapes, tinted and stretched where they are used: they touch all four edges.
shape("Icons/GUI/circle-256", 256, 256, `<circle cx="128" cy="128" r="128" fill="#fff"/>`);
shape("Icons/GUI/circle-40", 40, 40, `<circle cx="20" cy="20" r="20" fill="#fff"/>`);
shape("Icons/GUI/angle-40", 40, 40, `<path d="M20 0L40 20L20 40L0 20Z" fill="#fff"/>`);
shape("Icons/GUI/ring-32", 32, 32, `<circle cx="16" cy="16" r="12" fill="none" stroke="#fff" stroke-width="4"/>`);

icon("Icons/GUI/icon-sound-item", "speaker-high-fill", "#fff", 128);
icon("Icons/GUI/icon-add", "plus-bold", "#fff", 64);
icon("Icons/GUI/icon-editor", "pencil-fill", "#fff", 64);
icon("Icons/GUI/complete", "check-bold", "#fff", 64);
icon("Icons/GUI/number-delete", "backspace-fill", "#fff", 64);
icon("Icons/GUI/arrow_button_up", "caret-up-bold", "#fff", 64);
icon("Icons/GUI/arrow-down", "caret-down-bold", "#fff", 64);
icon("Icons/GUI/close", "x-bold", "#fff", 64);
icon("Icons/GUI/delete", "trash-fill", "#fff", 64);
icon("Icons/GUI/resize", "arrows-out-simple-bold", "#fff", 64);

icon("Icons/GUI/search", "magnifying-glass-bold", "#fff", 64);
icon("Icons/GUI/info", "info-fill", "#fff", 64);

// Soft shadows under floating panels, stretched by their middle.
shape("Icons/GUI/shadow", 128, 128, `<filter id="soft" x="-1" y="-1" width="3" height="3"><feGaussianBlur stdDeviation="9"/></filter>
    <rect x="28" y="32" width="72" height="72" rx="20" fill="#1c3256" fill-opacity="0.28" filter="url(#soft)"/>`);

// The stage's bar.
icon("Icons/Stage/start", "flag-fill", "#ffffff", 128);
icon("Icons/Stage/stop", "stop-fill", "#ffffff", 128);
icon("Icons/Stage/full-screen", "corners-out-bold", "#ffffff", 128);
icon("Icons/Stage/normal-screen", "corners-in-bold", "#ffffff", 128);
