// Writes the small animations of the interface: a JSON file and the pictures of its layers, at two pixels a unit.
// Needs Debian's librsvg2-bin.
import { execFileSync } from "node:child_process";
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";

const here = dirname(fileURLToPath(import.meta.url)), out = join(here, "..", "Lotties");
mkdirSync(out, { recursive: true });

const picture = (name, size, body) =>
    drawing(name, size, size, `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}">${body}</svg>`);

/**
 * Rasterises the SVG at twice its size, but the returned asset entry keeps the units, so layers
 * can place and anchor it without knowing the pixels. The name is the file name and also the id
 * that a layer's refId must match.
 */
function drawing(name, width, height, svg) {
    execFileSync("rsvg-convert", ["-w", 2 * width, "-h", 2 * height, "-o", join(out, name + ".png")], { input: svg });
    return { id: name, w: width, h: height, p: "Lotties/" + name };
}

/**
 * Needs both assets and layers in the content, as each list is written one item a line. The layers
 * are numbered in place from 1, in list order. The content is spread after nm and fr, so the same
 * key in it would win.
 */
function animation(name, content) {
    content.layers.forEach((layer, i) => layer.ind = i + 1);
    const lines = (list) => "[\n  " + list.map((item) => JSON.stringify(item)).join(",\n  ") + "\n ]";
    const { assets, layers, ...rest } = { nm: name, fr: 30, ...content };
    writeFileSync(join(out, name + ".json"),
        `{${JSON.stringify(rest).slice(1, -1)},\n "assets": ${lines(assets)},\n "layers": ${lines(layers)}}\n`);
}

/**
 * Read as control points of a curve from (0, 0) to (1, 1), each is the other turned about the
 * middle: speedUp leaves flat and arrives steeply, slowDown the reverse. With slowDown for the
 * rise and speedUp for the fall, a ball comes to rest at the top of its hop.
 */
const speedUp = { o: [0.5, 0], i: [0.9, 0.6] }, slowDown = { o: [0.1, 0.4], i: [0.5, 1] };

// Three balls hop one after another.
const colours = [["blue", "#4b8df8"], ["yellow", "#ffc53d"], ["green", "#35b779"]];
animation("miniloading", {
    op: 40, w: 112, h: 72,
    assets: colours.map(([name, colour]) => picture("ball-" + name, 24,
        `<circle cx="12" cy="12" r="12" fill="${colour}"/><ellipse cx="8.5" cy="7.5" rx="3.5" ry="2.5" fill="#fff" fill-opacity="0.55"/>`)),
    layers: colours.map(([name], k) => {
        // Ball k stands at x 20, 56 or 92 and takes off at frame 4, 9 or 14. Its anchor is its
        // bottom, so squashing leaves it on the ground at 64. The last key lies at 14 + 19 = 33,
        // before op at 40.
        const x = 20 + 36 * k, start = 4 + 5 * k;
        return {
            nm: name, refId: "ball-" + name, anchorPoint: [12, 24],
            positionSets: [
                { t: start, s: [x, 64], ...slowDown }, { t: start + 7, s: [x, 32], ...speedUp },
                { t: start + 14, s: [x, 64] },
            ],
            scaleSets: [
                { t: start - 3, s: [1, 1] }, { t: start, s: [1.15, 0.8] }, { t: start + 4, s: [0.95, 1.08] }, { t: start + 13, s: [1, 1] },
                { t: start + 15, s: [1.18, 0.78] }, { t: start + 19, s: [1, 1] },
            ],
        };
    }),
});

// Little clouds fly apart and vanish.
const cloud = picture("cloud", 40, `<circle cx="20" cy="20" r="20" fill="#c9d6ea"/><circle cx="17" cy="17" r="15" fill="#eef3fb"/>`);
animation("delete", {
    op: 18, w: 160, h: 160, assets: [cloud],
    layers: Array.from({ length: 9 }, (_, k) => {
        // k from 0 to 7 goes round in steps of 45 degrees, even ones 52 units out and odd ones 62;
        // the ninth has way 0 and stays in the middle. For k = 1 the end is 80 + 62 * 0.707,
        // rounded to [124, 124].
        const angle = 2 * Math.PI * k / 8, way = k === 8 ? 0 : 52 + 10 * (k % 2);
        const end = [Math.round(80 + way * Math.cos(angle)), Math.round(80 + way * Math.sin(angle))];
        return {
            nm: "cloud " + (k + 1), refId: "cloud", anchorPoint: [20, 20],
            positionSets: [{ t: 0, s: [80, 80], ...slowDown }, { t: 17, s: end }],
            scaleSets: [{ t: 0, s: [0.5, 0.5], ...slowDown }, { t: 6, s: [1.1, 1.1] }, { t: 17, s: [0.3, 0.3] }],
            opacitySets: [{ t: 0, sf: 100 }, { t: 9, sf: 90 }, { t: 17, sf: 0 }],
        };
    }),
});

// The arrow that closes the drawer of sprites nods upwards, and a hand taps on it.
animation("uparrow", {
    op: 45, w: 48, h: 48,
    assets: [picture("arrow", 48, `<path d="M10 31L24 17L38 31" fill="none" stroke="#3577e0" stroke-width="7" stroke-linecap="round"
        stroke-linejoin="round"/>`)],
    layers: [{
        nm: "arrow", refId: "arrow", anchorPoint: [24, 24],
        positionSets: [{ t: 0, s: [24, 26], ...slowDown }, { t: 9, s: [24, 18], ...speedUp }, { t: 18, s: [24, 26] }],
    }],
});
// No drawing here: the asset points to the picture that icons.mjs saves as Icons/Screen/hand, and
// w and h give its size in units. The first and last positions are equal, so a repeat starts
// without a jump.
animation("hand", {
    op: 30, w: 96, h: 96, assets: [{ id: "hand", w: 96, h: 96, p: "Icons/Screen/hand" }],
    layers: [{
        nm: "hand", refId: "hand", anchorPoint: [48, 48],
        positionSets: [{ t: 0, s: [76, 136], ...speedUp }, { t: 10, s: [62, 112], ...slowDown }, { t: 24, s: [76, 136] }],
    }],
});

// The main sprite walks over passing tiles while the program starts.
const drawings = mkdtempSync(join(tmpdir(), "drawings"));
execFileSync("python3", [join(here, "drawings", "mascot.py"), drawings]);
const steps = ["walk-a", "walk-b"].map((name) => drawing(name, 152, 160, readFileSync(join(drawings, name + ".svg"), "utf8")));
rmSync(drawings, { recursive: true });
/**
 * A pose lasts 9 frames, so the cycle of two takes 18. In that time a tile moves 60 units, which
 * is also the distance between the two tiles.
 */
const step = 9, tileWay = 60;
const hill = picture("hill", 216, `<defs><linearGradient id="s" x2="0" y2="1"><stop stop-color="#8fd6fb"/><stop offset="1" stop-color="#d3efff"/></linearGradient>
    <clipPath id="c"><circle cx="108" cy="108" r="99"/></clipPath></defs><circle cx="108" cy="108" r="106" fill="#fff"/><g clip-path="url(#c)">
    <rect width="216" height="216" fill="url(#s)"/><circle cx="164" cy="58" r="17" fill="#ffd85c"/><path d="M22 78a13 13 0 0 1 12-15a17 17 0 0 1 32-2a12 12 0 0 1 6 17z" fill="#fff" fill-opacity=".85"/>
    <path d="M0 140c50-24 90-14 130-4s60 0 86-10v90H0z" fill="#c4eab0"/><path d="M0 166c60-16 140-16 216 0v50H0z" fill="#8bd36d"/></g>`);
// Layers run from front to back, with the hill last. Tile 2 slides from x 120 to 60 and fades from
// 80 to 0, while tile 3 slides from 180 to 120 and rises from 0 to 80. At the end tile 3 stands
// where tile 2 begins, equally opaque, so the repeat shows no seam.
animation("loading", {
    op: 2 * step, w: 300, h: 216, assets: [...steps, picture("tile", 40, `<rect width="40" height="40" rx="11" fill="#fff"/>`), hill],
    layers: [
        ...steps.map((pose, k) => ({
            nm: pose.id, refId: pose.id, anchorPoint: [76, 160], inFrame: k * step, outFrame: (k + 1) * step, scaleSets: [{ t: 0, s: [0.86, 0.86] }],
            positionSets: [{ t: k * step, s: [150, 166] }, { t: (k + 0.5) * step, s: [150, 162] }, { t: (k + 1) * step, s: [150, 166] }],
        })),
        ...[1, 2].map((k) => ({
            nm: "tile " + (k + 1), refId: "tile", anchorPoint: [20, 20],
            positionSets: [{ t: 0, s: [30 + tileWay * (k + 0.5), 182] }, { t: 2 * step, s: [30 + tileWay * (k - 0.5), 182] }],
            scaleSets: [{ t: 0, s: [0.6, 0.6] }],
            opacitySets: [{ t: 0, sf: [0, 80, 0][k] }, { t: 2 * step, sf: [0, 0, 80][k] }],
        })),
        { nm: "hill", refId: "hill", anchorPoint: [108, 108], positionSets: [{ t: 0, s: [150, 108] }] },
    ],
});
