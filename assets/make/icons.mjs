// Writes the interface's icons and shapes as PNG at two pixels a unit.
// Needs: npm install @iconify-json/ph (in this folder or above), Debian's librsvg2-bin and imagemagick.
import { execFileSync } from "node:child_process";
import { mkdirSync } from "node:fs";
import { createRequire } from "node:module";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";

const require = createRequire(process.env.ICONS_FROM ?? import.meta.url);
const icons = require("@iconify-json/ph/icons.json").icons;
// The family's own pencil is too fine in small sizes.
icons.pencil = { body: `<g fill="currentColor" stroke="currentColor" stroke-width="12" stroke-linejoin="round" transform="rotate(45 128 128)">
    <path d="M100 18H156V30H100ZM100 62H156V170H100ZM100 202H156L128 246Z"/></g>` };
const out = join(dirname(fileURLToPath(import.meta.url)), "..");

function save(path, width, height, svg) {
    const file = join(out, path + ".png");
    mkdirSync(dirname(file), { recursive: true });
    execFileSync("rsvg-convert", ["-w", width, "-h", height, "-o", file], { input: svg });
}

// Where an icon's ink lies in its 256 x 256 box.
function inkOf(name) {
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 256"><g color="#fff">${icons[name].body}</g></svg>`;
    const png = execFileSync("rsvg-convert", ["-w", "1024", "-h", "1024"], { input: svg });
    const box = execFileSync("convert", ["-", "-alpha", "extract", "-threshold", "20%", "-format", "%@", "info:"], { input: png }).toString();
    const [width, height, x, y] = box.split(/[x+]/).map((n) => n / 4);
    return { x, y, width, height };
}

// Draws an icon in the middle of its picture: at its own size, or so that it fills the given part of the picture.
function icon(path, name, colour, width, height = width, part = 0) {
    if (!icons[name]) throw new Error(`no icon ${name}`);
    const ink = inkOf(name);
    const scale = part === 0 ? width / 256 : part * Math.min(width / ink.width, height / ink.height);
    const x = width / 2 - scale * (ink.x + ink.width / 2), y = height / 2 - scale * (ink.y + ink.height / 2);
    shape(path, width, height, `<g color="${colour}" transform="translate(${x.toFixed(2)} ${y.toFixed(2)}) scale(${scale.toFixed(4)})">${icons[name].body}</g>`);
}

const shape = (path, width, height, body) =>
    save(path, width, height, `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${body}</svg>`);

// Icons inside blocks, white on the block's colour.
icon("repeat.svg", "repeat-bold", "#fff", 96, 96, 0.94);
icon("Icons/Blocks/rotate-right", "arrow-clockwise-bold", "#fff", 160, 160, 0.9);
icon("Icons/Blocks/rotate-left", "arrow-counter-clockwise-bold", "#fff", 160, 160, 0.9);
icon("Icons/Blocks/block-music-icon", "music-notes-fill", "#fff", 200, 172, 0.9);
icon("Icons/Blocks/block-pen-icon", "pencil", "#fff", 200, 182, 0.9);
icon("Icons/Blocks/block-magic-icon", "magic-wand-fill", "#fff", 200, 200, 0.9);
icon("Icons/Blocks/comment-arrow-up", "caret-up-bold", "#fff", 48);
icon("Icons/Blocks/comment-arrow-down", "caret-down-bold", "#fff", 48);
icon("Icons/Blocks/comment-delete", "x-bold", "#fff", 48);
shape("Icons/Blocks/bubble-resize", 48, 48, `<path d="M8 40L40 8M22 40L40 22M36 40L40 36" stroke="#fff" stroke-width="5" stroke-linecap="round"/>`);
// From the bubble, at the lower left, to the point it speaks of.
shape("Icons/Blocks/bubble-arrow", 64, 64, `<path d="M0 64C8 34 28 10 64 0C44 18 34 38 30 64Z" fill="#fff"/>`);
shape("Icons/Blocks/block-bar", 96, 64, `<rect width="96" height="64" rx="12" fill="#fff"/>`);

// The script area and the editors of fields.
icon("Icons/Blocks/zoom-in", "magnifying-glass-plus-bold", "#fff", 64);
icon("Icons/Blocks/zoom-out", "magnifying-glass-minus-bold", "#fff", 64);
icon("Icons/Blocks/zoom-reset", "equals-bold", "#fff", 64);
icon("Icons/Blocks/block-mark", "check-bold", "#fff", 64);
icon("Icons/GUI/arrow_button_left", "caret-left-bold", "#fff", 64);
icon("Icons/GUI/arrow_button_right", "caret-right-bold", "#fff", 64);
icon("Icons/GUI/eyedropper", "eyedropper-bold", "#fff", 64);
icon("Icons/GUI/icon-delete_2", "trash-fill", "#fff", 64);
shape("Icons/GUI/shadow-18", 36, 36, `<filter id="soft" x="-1" y="-1" width="3" height="3"><feGaussianBlur stdDeviation="2.6"/></filter>
    <rect x="7" y="8" width="22" height="22" rx="8" fill="#1c3256" fill-opacity="0.35" filter="url(#soft)"/>`);

// White shapes, tinted and stretched where they are used: they touch all four edges.
shape("Icons/GUI/circle-256", 256, 256, `<circle cx="128" cy="128" r="128" fill="#fff"/>`);
shape("Icons/GUI/circle-40", 40, 40, `<circle cx="20" cy="20" r="20" fill="#fff"/>`);
shape("Icons/GUI/angle-40", 40, 40, `<path d="M20 0L40 20L20 40L0 20Z" fill="#fff"/>`);
shape("Icons/GUI/ring-32", 32, 32, `<circle cx="16" cy="16" r="12" fill="none" stroke="#fff" stroke-width="4"/>`);

icon("Icons/GUI/icon-sound-item", "speaker-high-fill", "#fff", 128);
icon("Icons/GUI/icon-btn-pose", "t-shirt-fill", "#fff", 64);
icon("Icons/GUI/icon-btn-draw", "paint-brush-fill", "#fff", 64);
icon("Icons/GUI/icon-btn-add", "upload-simple-bold", "#fff", 64);
icon("Icons/GUI/icon-btn-record", "microphone-fill", "#fff", 64);
icon("Icons/GUI/icon-add", "plus-bold", "#fff", 64);
icon("Icons/GUI/icon-editor", "pencil", "#fff", 64);
icon("Icons/GUI/complete", "check-bold", "#fff", 64);
icon("Icons/GUI/number-delete", "backspace-fill", "#fff", 64);
icon("Icons/GUI/arrow_button_up", "caret-up-bold", "#fff", 64);
icon("Icons/GUI/close", "x-bold", "#fff", 64);
icon("Icons/GUI/delete", "trash-fill", "#fff", 64);
icon("Icons/GUI/resize", "arrows-out-simple-bold", "#fff", 64);

icon("Icons/GUI/search", "magnifying-glass-bold", "#fff", 64);
icon("Icons/GUI/info", "info-fill", "#fff", 64);

// The panels for sprites, costumes and sounds.
for (const [file, name] of Object.entries({
    "eye-open": "eye-fill", "eye-closed": "eye-slash-fill", copy: "copy-fill", play: "play-fill", trim: "scissors-bold",
    undo: "arrow-u-up-left-bold", redo: "arrow-u-up-right-bold", faster: "fast-forward-fill", slower: "rewind-fill",
    backdrop: "image-fill", softer: "speaker-low-fill", reverse: "arrows-left-right-bold", robot: "robot-fill", echo: "broadcast-bold",
})) icon(`Icons/Panels/${file}`, name, "#fff", 64);
icon("Icons/GUI/angle-foldout_0", "arrows-clockwise-bold", "#fff", 64);
icon("Icons/GUI/angle-foldout_1", "arrows-horizontal-bold", "#fff", 64);
icon("Icons/GUI/angle-foldout_2", "prohibit-bold", "#fff", 64);
shape("Icons/Dravo/icon-axis", 200, 4, `<path d="M0 2H200" stroke="#3577e0" stroke-width="4" stroke-dasharray="28 12"/>`);
// The top bar, the file dialog and the start page.
for (const [path, name] of Object.entries({
    back: "arrow-left-bold", open: "folder-open-fill", save: "floppy-disk-bold", redo: "arrow-counter-clockwise-bold",
    menu: "list-bold", read: "book-open-text-bold", "white-list": "list-checks-bold", quit: "power-bold", create: "play-fill",
    folder: "folder-fill", file: "file-fill", up: "arrow-up-bold", home: "house-fill", down: "caret-down-bold", keypad: "game-controller-fill",
})) icon(`Icons/Screen/${path}`, name, "#fff", 64);
for (const [path, name] of Object.entries({
    "Screen/challenge": "puzzle-piece", "Screen/course": "globe-showing-europe-africa", "Screen/teacher": "memo", "Screen/level": "world-map",
    "Screen/hand": "backhand-index-pointing-up", "Screen/star": "glowing-star", "Screen/medal": "sports-medal", "Screen/phone": "mobile-phone",
    "Single/boy": "boy", "Single/girl": "girl",
})) {
    const { body } = require("@iconify-json/fluent-emoji-flat/icons.json").icons[name];
    save(`Icons/${path}`, 160, 160, `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32">${body}</svg>`);
}

// Soft shadows under floating panels, stretched by their middle.
shape("Icons/GUI/shadow", 128, 128, `<filter id="soft" x="-1" y="-1" width="3" height="3"><feGaussianBlur stdDeviation="9"/></filter>
    <rect x="28" y="32" width="72" height="72" rx="20" fill="#1c3256" fill-opacity="0.28" filter="url(#soft)"/>`);

// The stage's bar.
icon("Icons/Stage/start", "flag-fill", "#ffffff", 128);
icon("Icons/Stage/stop", "stop-fill", "#ffffff", 128);
icon("Icons/Stage/full-screen", "corners-out-bold", "#ffffff", 128);
icon("Icons/Stage/normal-screen", "corners-in-bold", "#ffffff", 128);
