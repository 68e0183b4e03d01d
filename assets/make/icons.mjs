// Writes the interface's icons and shapes as PNG at two pixels a unit.
// Needs: npm install @iconify-json/ph @iconify-json/fluent-emoji-flat (in this folder or above), Debian's librsvg2-bin and imagemagick.
import { execFileSync } from "node:child_process";
import { mkdirSync } from "node:fs";
import { createRequire } from "node:module";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";

/**
 * An ES module has no require of its own. ICONS_FROM, if set, is the place from which the icon
 * packages are looked up; otherwise the search starts at this script.
 */
const require = createRequire(process.env.ICONS_FROM ?? import.meta.url);
/**
 * Shared table from icon name to SVG body. Icons drawn by hand are added to it in memory, and each
 * has to be there before the first icon() that names it.
 */
const icons = require("@iconify-json/ph/icons.json").icons;
// The family's own pencil is too fine in small sizes.
icons.pencil = { body: `<g fill="currentColor" stroke="currentColor" stroke-width="12" stroke-linejoin="round" transform="rotate(45 128 128)">
    <path d="M100 18H156V30H100ZM100 62H156V170H100ZM100 202H156L128 246Z"/></g>` };
const out = join(dirname(fileURLToPath(import.meta.url)), "..");

/**
 * Width and height are the pixels of the finished PNG. The path is relative to the assets folder
 * and always gets .png added, so repeat.svg becomes repeat.svg.png. The folder is made first,
 * because the converter writes straight into it.
 */
function save(path, width, height, svg) {
    const file = join(out, path + ".png");
    mkdirSync(dirname(file), { recursive: true });
    execFileSync("rsvg-convert", ["-w", width, "-h", height, "-o", file], { input: svg });
}

// Where an icon's ink lies in its 256 x 256 box.
function inkOf(name) {
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 256"><g color="#fff">${icons[name].body}</g></svg>`;
    // Four pixels a unit, so the ink is measured to a quarter of a unit. Without -o the PNG comes
    // back on standard output.
    const png = execFileSync("rsvg-convert", ["-w", "1024", "-h", "1024"], { input: svg });
    // Turns opacity into grey, drops the faint edge pixels below 20 % and prints the box of what
    // is left, as width, height, x and y in one string.
    const box = execFileSync("convert", ["-", "-alpha", "extract", "-threshold", "20%", "-format", "%@", "info:"], { input: png }).toString();
    // From pixels back to units: 768x640+128+192 becomes width 192, height 160, x 32 and y 48.
    const [width, height, x, y] = box.split(/[x+]/).map((n) => n / 4);
    return { x, y, width, height };
}

// Draws an icon in the middle of its picture: at its own size, or so that it fills the given part of the picture.
function icon(path, name, colour, width, height = width, part = 0) {
    // Stops at a misspelt name with a clear message, before inkOf fails on the missing entry.
    if (!icons[name]) throw new Error(`no icon ${name}`);
    const ink = inkOf(name);
    // With part 0 the 256 units of the box span the width, so 64 pixels give a scale of 0.25 and
    // icons keep their relative sizes. Otherwise the ink fills that part of the tighter side: ink
    // of 192 x 160 in 96 x 96 at 0.9 gives 0.9 * min(0.5, 0.6) = 0.45.
    const scale = part === 0 ? width / 256 : part * Math.min(width / ink.width, height / ink.height);
    // Brings the middle of the ink, not of the box, to the middle of the picture. With a width of
    // 96, scale 0.45 and ink from x 32 to 224 this is 48 - 0.45 * 128 = -9.6.
    const x = width / 2 - scale * (ink.x + ink.width / 2), y = height / 2 - scale * (ink.y + ink.height / 2);
    shape(path, width, height, `<g color="${colour}" transform="translate(${x.toFixed(2)} ${y.toFixed(2)}) scale(${scale.toFixed(4)})">${icons[name].body}</g>`);
}

/**
 * The viewBox equals the pixel size, so bodies are drawn in pixels. icon() uses this constant as
 * well, so calls of icon() have to stand below it.
 */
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

// For an area without scripts: a block on its way under a hat.
const tab = "h20c8 0 8-12 12-12", foot = "c-4 0-4 12-12 12h-20c-8 0-8-12-12-12";
/**
 * A block 76 high with its upper left corner at x, y. The notch above and the foot below both span
 * x + 22 to x + 66, so a block placed 76 lower fits on. The tag is left open: the caller adds the
 * paint and closes it.
 */
const outline = (x, y, width) => `<path d="M${x + 14} ${y}h8c4 0 4 12 12 12${tab}H${x + width - 14}a14 14 0 0 1 14 14v48a14 14 0 0 1-14 14H${x + 66}
    ${foot}H${x + 14}a14 14 0 0 1-14-14v-48a14 14 0 0 1 14-14Z"`;
// The dashed place begins at x 40 and y 126, the left and lower edges of the hat, so the hat's
// foot fills its notch. The loose block is drawn last and covers part of the place.
shape("Icons/Screen/first-blocks", 440, 260, `<g transform="translate(10 -4)" stroke-width="2">${outline(40, 126, 230)} fill="#e3eefe" stroke="#9dc0f5" stroke-dasharray="9 6"/>
    <path d="M54 20H150c24 0 24 30 50 30h92a14 14 0 0 1 14 14v48a14 14 0 0 1-14 14H106${foot}H54a14 14 0 0 1-14-14V34a14 14 0 0 1 14-14Z"
    fill="#e8c861" stroke="#d8b23a"/>${outline(130, 160, 250)} fill="#6ba5ff" stroke="#4585e6"/>
    <rect x="216" y="178" width="64" height="40" rx="20" fill="#fff"/></g>`);
icon("Icons/GUI/arrow_button_left", "caret-left-bold", "#fff", 64);
icon("Icons/GUI/arrow_button_right", "caret-right-bold", "#fff", 64);
icon("Icons/GUI/eyedropper", "eyedropper-bold", "#fff", 64);
icon("Icons/GUI/icon-delete_2", "trash-fill", "#fff", 64);
// A blur spreads beyond its shape, and the default filter region, a tenth wider on each side,
// would cut it off; this one is three times the rectangle each way. The shape lies one pixel below
// the middle, so the shadow falls downwards.
shape("Icons/GUI/shadow-18", 36, 36, `<filter id="soft" x="-1" y="-1" width="3" height="3"><feGaussianBlur stdDeviation="2.6"/></filter>
    <rect x="7" y="8" width="22" height="22" rx="8" fill="#1c3256" fill-opacity="0.35" filter="url(#soft)"/>`);

// The palette, and the bin and the eye of the lessons.
icon("Icons/GUI/icon_option-mic-white", "magic-wand-fill", "#fff", 96);
icon("Icons/Blocks/status-not-ready", "warning-circle-fill", "#fb9334", 64);
icon("Icons/Dravo/EyeOpen", "eye-fill", "#fff", 96);
icon("Icons/Dravo/EyeClose", "eye-slash-fill", "#fff", 96);
shape("Icons/Dravo/trashcan_body", 96, 96, `<path fill="#fff" fill-rule="evenodd" d="M4 4H92L85 84Q84 96 72 96H24Q12 96 11 84Z
    M32 26a5 5 0 0 0-5 5V69a5 5 0 0 0 10 0V31a5 5 0 0 0-5-5ZM64 26a5 5 0 0 0-5 5V69a5 5 0 0 0 10 0V31a5 5 0 0 0-5-5Z"/>`);
shape("Icons/Dravo/trashcan_cover", 116, 26, `<g fill="#fff"><rect x="40" width="36" height="18" rx="7"/><rect y="11" width="116" height="15" rx="7"/></g>`);
for (let frame = 0; frame < 20; frame++) {
    // t runs from 0 to 1 over the 20 frames. The outer end follows the square root and hurries
    // ahead of the inner one, so a ray is 16 long at first, stretches to 28.5 at t = 0.25 and ends
    // at 10.
    const t = frame / 19, from = 14 + 62 * t, to = 30 + 56 * Math.sqrt(t);
    const rays = [135, 180, 225].map((angle) => `<path d="M${from} 0H${to}" transform="translate(110 90) rotate(${angle})"/>`).join("");
    // Two digits keep the names, 00 to 19, in playing order. The fourth power holds the rays
    // nearly opaque for long: 0.95 at frame 9, then down to 0 at the last.
    shape(`Icons/Single/ConnectionEffect/${String(frame).padStart(2, "0")}`, 120, 180,
        `<g stroke="#ffd84d" stroke-width="9" stroke-linecap="round" opacity="${(1 - t ** 4).toFixed(2)}">${rays}</g>`);
}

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
// A dash and its gap take 40, and 200 holds five of them, so copies set end to end continue the
// pattern.
shape("Icons/Dravo/icon-axis", 200, 4, `<path d="M0 2H200" stroke="#3577e0" stroke-width="4" stroke-dasharray="28 12"/>`);

// Editing sprites in the lessons, and the key pads.
for (const [file, [name, colour]] of Object.entries({
    Delete: ["trash-fill", "#ee5d6a"], EyeClose: ["eye-slash-fill", "#63718c"], EyeOpen: ["eye-fill", "#3577e0"],
    Lock: ["lock-open-fill", "#63718c"], Locked: ["lock-fill", "#fb9334"], Rot: ["arrow-clockwise-bold", "#3577e0"],
    Scale: ["arrows-vertical-bold", "#3577e0"],
})) shape(`Icons/Dravo/SpriteEditor${file}`, 132, 132, `<circle cx="66" cy="68" r="56" fill="#1c3256" fill-opacity="0.2"/>
    <circle cx="66" cy="66" r="52" fill="#fff"/><g color="${colour}" transform="rotate(${file === "Scale" ? -45 : 0} 66 66)
    translate(34 34) scale(0.25)">${icons[name].body}</g>`);
// The same rectangle is stroked twice: 6 of blue over 12 of white leaves 3 of white on both sides.
// At an inset of 6 the wide stroke just reaches the edge.
shape("Icons/Dravo/SelectTargetFrame", 64, 64, `<g fill="none"><rect x="6" y="6" width="52" height="52" rx="10" stroke="#fff" stroke-width="12"/>
    <rect x="6" y="6" width="52" height="52" rx="10" stroke="#4b8df8" stroke-width="6"/></g>`);
for (const [file, edge] of [["bg_attribute", "none"], ["bg_attribute_edit", "#fff"]]) shape(`Icons/Dravo/${file}`, 64, 64,
    `<rect x="2" y="2" width="60" height="60" rx="20" fill="#1e2c48" fill-opacity="0.7" stroke="${edge}" stroke-width="4"/>`);
// These pictures are taller than wide. Part stays 0, so the width alone sets the scale, 48 / 256,
// and the icon sits in the middle of the 104.
for (const [file, name] of Object.entries({
    icon_x: "arrows-horizontal-bold", icon_y: "arrows-vertical-bold", icon_size: "arrows-out-simple-bold", icon_rotation: "arrow-clockwise-bold",
})) icon(`Icons/Dravo/${file}`, name, "#fff", 48, 104);
icon("Icons/Dravo/AttributeEyeOpen", "eye-fill", "#fff", 96, 96, 0.72);
icon("Icons/Dravo/AttributeEyeClose", "eye-slash-fill", "#fff", 96, 96, 0.72);
for (const way of ["up", "left", "right", "down"]) icon(`Icons/GUI/virtual-button-arrow-${way}`, `caret-${way}-bold`, "#34435e", 80);
/**
 * way gives the gradient's direction as attributes: left empty it runs from left to right, the SVG
 * default, while x2 0 with y2 1 turns it downwards. The stops are pairs of offset and opacity.
 */
const fade = (path, way, colour, stops) => shape(path, 128, 128, `<linearGradient id="g" ${way}>${stops.map(([at, opacity]) =>
    `<stop offset="${at}" stop-color="${colour}" stop-opacity="${opacity}"/>`).join("")}</linearGradient><rect width="128" height="128" fill="url(#g)"/>`);
fade("Icons/Dravo/fade-right", "", "#fff", [[0, 0.6], [0.35, 0.45], [0.7, 0.12], [1, 0]]);
fade("Icons/Dravo/fade-down", `x2="0" y2="1"`, "#fff", [[0, 1], [1, 0]]);
fade("Icons/Dravo/fade-up", `x2="0" y2="1"`, "#fff", [[0, 0], [1, 1]]);

// The top bar, the file dialog and the start page.
for (const [path, name] of Object.entries({
    back: "arrow-left-bold", open: "folder-open-fill", save: "floppy-disk-bold", redo: "arrow-counter-clockwise-bold",
    menu: "list-bold", read: "book-open-text-bold", "white-list": "list-checks-bold", quit: "power-bold", create: "play-fill",
    folder: "folder-fill", file: "file-fill", up: "arrow-up-bold", home: "house-fill", down: "caret-down-bold", keypad: "game-controller-fill",
    guided: "hand-pointing-fill",
})) icon(`Icons/Screen/${path}`, name, "#fff", 64);
// Emoji bring their own colours, so they go past icon(): no measuring and no tint, and the whole
// box of 32 units fills the 160 pixels. The hand is also used by the hand animation in
// animations.mjs.
for (const [path, name] of Object.entries({
    "Screen/hand": "backhand-index-pointing-up", "Screen/star": "glowing-star", "Screen/medal": "sports-medal", "Screen/phone": "mobile-phone",
    "Single/boy": "boy", "Single/girl": "girl",
})) {
    const { body } = require("@iconify-json/fluent-emoji-flat/icons.json").icons[name];
    save(`Icons/${path}`, 160, 160, `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32">${body}</svg>`);
}

// The paint editor.
icons.oval = { body: `<circle cx="128" cy="128" r="92" fill="none" stroke="currentColor" stroke-width="24"/>` };
// The dot sits on the top of the curve: halfway along, y is (204 + 3 * 24 + 3 * 24 + 204) / 8 =
// 69. If a control point moves, the dot has to follow.
icons.curved = { body: `<g fill="currentColor"><path d="M28 204C28 24 228 24 228 204" fill="none" stroke="currentColor" stroke-width="24"
    stroke-linecap="round"/><circle cx="128" cy="69" r="32"/></g>` };
icons.pointed = { body: `<g fill="currentColor"><path d="M28 204L128 69L228 204" fill="none" stroke="currentColor" stroke-width="24"
    stroke-linecap="round"/><circle cx="128" cy="69" r="32"/></g>` };
// Each tool gets the same drawing under two names, one for each mode, which makes 14 files. The
// oval has to be in the table by now.
for (const [tool, name] of Object.entries({
    brush: "paint-brush-fill", line: "line-segment-fill", oval: "oval", rectangle: "square-bold", text: "text-t-bold",
    fill: "paint-bucket-fill", eraser: "eraser-fill",
})) for (const mode of ["bitmap", "vector"]) icon(`Icons/GUI/paint-tool-${mode}-${tool}`, name, "#fff", 64, 64, 0.74);
icon("Icons/GUI/paint-tool-bitmap-select", "selection-bold", "#fff", 64, 64, 0.74);
icon("Icons/GUI/paint-tool-vector-select", "cursor-fill", "#fff", 64, 64, 0.7);
icon("Icons/GUI/paint-tool-vector-reshape", "bezier-curve-fill", "#fff", 64, 64, 0.86);
for (const [file, name] of Object.entries({
    "zoom-in": "magnifying-glass-plus-bold", "zoom-out": "magnifying-glass-minus-bold", "zoom-reset": "equals-bold",
    group: "selection-plus-bold", ungroup: "selection-slash-bold", forward: "arrow-up-bold", backward: "arrow-down-bold",
    front: "arrow-line-up-bold", back: "arrow-line-down-bold", copy: "copy-bold", paste: "clipboard-bold", delete: "trash-bold",
    "flip-horizontal": "flip-horizontal-bold", "flip-vertical": "flip-vertical-bold", curved: "curved", pointed: "pointed",
    filled: "square-fill", outlined: "square-bold", bitmap: "image-fill", vector: "shapes-fill",
})) icon(`Icons/Paint/${file}`, name, "#fff", 48);
icon("Icons/GUI/paint-gradient-exchange", "arrows-left-right-bold", "#fff", 48);
icon("Icons/GUI/paint-color-slider-pick", "eyedropper-fill", "#fff", 52);
shape("Icons/GUI/paint-color-slider-fill-none", 72, 72, `<path d="M14 58L58 14" stroke="#ee5d6a" stroke-width="7" stroke-linecap="round"/>`);
for (const [suffix, colour] of [["", "#3577e0"], ["-gray", "#8b97ad"]]) {
    const stops = `<stop stop-color="#fff"/><stop offset="1" stop-color="${colour}"/>`;
    // A gradient with a single stop paints evenly, so solid can share the id g and the rectangle
    // below with the real gradients. With two colours this makes eight pictures.
    for (const [kind, gradient] of Object.entries({
        solid: `<linearGradient id="g"><stop stop-color="${colour}"/></linearGradient>`,
        horizontal: `<linearGradient id="g">${stops}</linearGradient>`,
        vertical: `<linearGradient id="g" x2="0" y2="1">${stops}</linearGradient>`,
        radial: `<radialGradient id="g">${stops}</radialGradient>`,
    })) shape(`Icons/GUI/paint-gradient-${kind}${suffix}`, 40, 40,
        `${gradient}<rect x="1" y="1" width="38" height="38" rx="8" fill="url(#g)" stroke="${colour}" stroke-width="2"/>`);
}
const ring = (radius, colour, width) => `<circle cx="128" cy="128" r="${radius}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;
// White 22 wide over grey 26 wide on the same radius leaves 2 pixels of grey on both sides. The
// grey ends at 115 + 13 = 128, the edge of the picture.
shape("Icons/GUI/paint-color-picker-border", 256, 256, ring(115, "#63718c", 26) + ring(115, "#fff", 22));
// Has the radius and width of the white ring in the border, so the two match exactly when laid on
// each other.
shape("Icons/GUI/paint-color-picker-color", 256, 256, ring(115, "#fff", 22));

// Soft shadows under floating panels, stretched by their middle.
shape("Icons/GUI/shadow", 128, 128, `<filter id="soft" x="-1" y="-1" width="3" height="3"><feGaussianBlur stdDeviation="9"/></filter>
    <rect x="28" y="32" width="72" height="72" rx="20" fill="#1c3256" fill-opacity="0.28" filter="url(#soft)"/>`);

// The stage's bar.
icon("Icons/Stage/start", "flag-fill", "#ffffff", 128);
icon("Icons/Stage/stop", "stop-fill", "#ffffff", 128);
// Neither this nor its counterpart passes a part, so both are drawn at 128 / 256 = 0.5 and keep
// their relative size when swapped.
icon("Icons/Stage/full-screen", "corners-out-bold", "#ffffff", 128);
icon("Icons/Stage/normal-screen", "corners-in-bold", "#ffffff", 128);
