"""Writes nodes and their movements as a binary glTF file."""
import itertools, json, math, struct

SAMPLES = 24  # key frames of a movement
PATHS = {"at": "translation", "turn": "rotation", "size": "scale"}


def quaternion(degrees):
    """Turns about z, then x, then y."""
    (sx, cx), (sy, cy), (sz, cz) = ((math.sin(math.radians(d) / 2), math.cos(math.radians(d) / 2)) for d in degrees)
    return [cy * sx * cz + sy * cx * sz, sy * cx * cz - cy * sx * sz, cy * cx * sz - sy * sx * cz, cy * cx * cz + sy * sx * sz]


class File:
    def __init__(self):
        self.data, self.colours, self.named = b"", [], {}
        self.lists = {key: [] for key in ("nodes", "meshes", "materials", "animations", "accessors", "bufferViews")}

    def add(self, kind, record):
        self.lists[kind].append(record)
        return len(self.lists[kind]) - 1

    def accessor(self, rows, code="f"):
        values = [round(value, 6) for row in rows for value in row]
        packed = struct.pack(f"<{len(values)}{code}", *values)
        view = self.add("bufferViews", {"buffer": 0, "byteOffset": len(self.data), "byteLength": len(packed)})
        self.data += packed + b"\0" * (-len(packed) % 4)
        width = len(rows[0])
        columns = [struct.unpack(f"<{len(values)}{code}", packed)[i::width] for i in range(width)]
        return self.add("accessors", {"bufferView": view, "componentType": 5126 if code == "f" else 5123, "count": len(rows),
                                      "type": f"VEC{width}" if width > 1 else "SCALAR",
                                      "min": list(map(min, columns)), "max": list(map(max, columns))})

    def material(self, colour):
        if colour not in self.colours:
            red, green, blue, alpha = (channel / 255 for channel in bytes.fromhex((colour + "ff")[1:9]))
            factor = [round(channel ** 2.2, 5) for channel in (red, green, blue)] + [round(alpha, 3)]
            self.colours.append(colour)
            self.add("materials", {"pbrMetallicRoughness": {"baseColorFactor": factor, "metallicFactor": 0},
                                   "alphaMode": "OPAQUE" if alpha == 1 else "BLEND"})
        return self.colours.index(colour)

    def mesh(self, faces):
        primitives = []
        for colour, run in itertools.groupby(faces, key=lambda face: face[0]):
            polygons = [corners for _, corners in run]
            points = list(dict.fromkeys(itertools.chain(*polygons)))
            fans = [[points.index(corners[k])] for corners in polygons for i in range(1, len(corners) - 1) for k in (0, i, i + 1)]
            primitives.append({"attributes": {"POSITION": self.accessor(points)}, "indices": self.accessor(fans, "H"),
                               "material": self.material(colour)})
        return self.add("meshes", {"primitives": primitives})

    def node(self, node):
        record = {"name": node.name, "translation": node.at, "rotation": [round(value, 7) for value in quaternion(node.turn)]}
        if node.faces: record["mesh"] = self.mesh(node.faces)
        if node.extras: record["extras"] = node.extras
        if node.children: record["children"] = [self.node(child) for child in node.children]
        self.named[node.name] = self.add("nodes", record), node
        return self.named[node.name][0]

    def animation(self, name, seconds, pose):
        """The pose maps a share of the time to {"node.at" | "node.turn" | "node.size": change from its rest}."""
        poses = [pose(i / SAMPLES) for i in range(SAMPLES + 1)]
        times = self.accessor([[seconds * i / SAMPLES] for i in range(SAMPLES + 1)])
        samplers, channels = [], []
        for key in poses[0]:
            joint, kind = key.split(".")
            if joint not in self.named: continue
            index, node = self.named[joint]
            rest = getattr(node, kind, (0, 0, 0))
            rows = [[a + b for a, b in zip(rest, each[key])] for each in poses]
            channels.append({"sampler": len(samplers), "target": {"node": index, "path": PATHS[kind]}})
            samplers.append({"input": times, "output": self.accessor(list(map(quaternion, rows)) if kind == "turn" else rows)})
        self.add("animations", {"name": name, "samplers": samplers, "channels": channels})


def write(path, nodes, movements):
    file = File()
    roots = [file.node(node) for node in nodes]
    for name, (seconds, pose) in movements.items():
        file.animation(name, seconds, pose)
    document = {"asset": {"version": "2.0", "generator": "Tessary"}, "scene": 0, "scenes": [{"nodes": roots}],
                "buffers": [{"byteLength": len(file.data)}], **{key: value for key, value in file.lists.items() if value}}
    text = json.dumps(document, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    chunks = struct.pack("<I4s", len(text), b"JSON") + text + struct.pack("<I4s", len(file.data), b"BIN\0") + file.data
    with open(path, "wb") as out:
        out.write(struct.pack("<4sII", b"glTF", 2, 12 + len(chunks)) + chunks)
