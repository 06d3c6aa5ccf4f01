"""Writes content: binary glTF, PNG pictures, templates and texts."""
import json
import struct
import zlib
from dataclasses import dataclass, field
from pathlib import Path

from shapes import cos, sin, sub

CONTENT = Path(__file__).resolve().parent.parent / "content"
FORMS = {"f": 5126, "H": 5123, "B": 5121, "I": 5125}
WIDTHS = {1: "SCALAR", 2: "VEC2", 3: "VEC3", 4: "VEC4", 16: "MAT4"}


def write(path, data):
    file = CONTENT / path
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_bytes(data.encode() if isinstance(data, str) else data)


def write_lines(path, lines):
    write(path, "".join(line + "\n" for line in lines))


def write_json(path, tree):
    write(path, json.dumps(tree) + "\n")


def png(size, color_at, height=None):
    """`color_at(u, v)` returns three or four colour channels from 0 to 1. v is 0 at the bottom."""
    height = height or size
    rows = [
        bytes(
            min(max(round(share * 255), 0), 255)
            for x in range(size)
            for share in color_at((x + 0.5) / size, 1 - (y + 0.5) / height)
        )
        for y in range(height)
    ]
    width = len(rows[0]) // size
    filtered = b"".join(b"\1" + row[:width] + bytes((b - a) & 255 for a, b in zip(row, row[width:])) for row in rows)

    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))

    return (
        b"\x89PNG\r\n\x1a\n"
        + chunk(b"IHDR", struct.pack(">2I5B", size, height, 8, 2 if width == 3 else 6, 0, 0, 0))
        + chunk(b"IDAT", zlib.compress(filtered, 9))
        + chunk(b"IEND", b"")
    )


@dataclass(frozen=True)
class Material:
    name: str
    shader: str
    picture: bytes = None
    alpha: float = 1
    values: dict = field(default_factory=dict)
    queue: int = None  # materials with a lower number are drawn first; None: as the shader says


def mirror(v):
    return (-v[0], v[1], v[2])  # glTF is right-handed


def light(share):
    return share / 12.92 if share <= 0.04045 else ((share + 0.055) / 1.055) ** 2.4


def quaternion(angles):
    (sx, cx), (sy, cy), (sz, cz) = ((sin(angle / 2), cos(angle / 2)) for angle in angles)
    return (
        cy * sx * cz + sy * cx * sz,
        -(sy * cx * cz - cy * sx * sz),
        -(cy * cx * sz - sy * sx * cz),
        cy * cx * cz + sy * sx * sz,
    )


class Model:
    """A skeleton is {bone: (parent, position in the model)}, parents first. In the rest pose no bone is rotated."""

    def __init__(self, skeleton=None):
        self.data, self.lists = bytearray(), {}
        self.tree = {"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": []}]}
        self.skeleton = skeleton or {}
        self.bones = list(self.skeleton)
        for name, (parent, place) in self.skeleton.items():
            above = self.skeleton[parent][1] if parent else (0, 0, 0)
            self.node(name, parent, translation=[round(x, 4) for x in mirror(sub(place, above))])

    def append(self, kind, item):
        self.tree.setdefault(kind, []).append(item)
        return len(self.tree[kind]) - 1

    def node(self, name, parent=None, **members):
        index = self.append("nodes", {"name": name, **members})
        if parent:
            self.tree["nodes"][self.bones.index(parent)].setdefault("children", []).append(index)
        else:
            self.tree["scenes"][0]["nodes"].append(index)

    def view(self, data):
        index = self.append("bufferViews", {"buffer": 0, "byteOffset": len(self.data), "byteLength": len(data)})
        self.data += data + bytes(-len(data) % 4)
        return index

    def list(self, items, form="f", normalized=False, bounded=False):
        # Rounded, so that every machine writes the same bytes.
        items = [tuple(round(x, 4) + 0.0 for x in item) for item in items] if form == "f" else items
        data = b"".join(struct.pack(f"<{len(item)}{form}", *item) for item in items)
        key = (data, len(items), form, bounded)
        if key not in self.lists:
            accessor = {
                "bufferView": self.view(data),
                "componentType": FORMS[form],
                "count": len(items),
                "type": WIDTHS[len(items[0])],
                **({"normalized": True} if normalized else {}),
            }
            if bounded:
                accessor.update(min=[min(c) for c in zip(*items)], max=[max(c) for c in zip(*items)])
            self.lists[key] = self.append("accessors", accessor)
        return self.lists[key]

    def material(self, material):
        extras = {"shader": material.shader, "values": material.values}
        if material.queue is not None:
            extras["queue"] = material.queue
        surface = {"baseColorFactor": [1, 1, 1, material.alpha], "metallicFactor": 0}
        if material.picture:
            image = self.append("images", {"bufferView": self.view(material.picture), "mimeType": "image/png"})
            sampler = self.append("samplers", {"wrapS": 33071, "wrapT": 33071})
            surface["baseColorTexture"] = {"index": self.append("textures", {"source": image, "sampler": sampler})}
        return self.append(
            "materials",
            {
                "name": material.name,
                "pbrMetallicRoughness": surface,
                "extras": extras,
            },
        )

    def piece(self, material, shape, blend_shapes):
        points = shape.points
        lists = {
            "POSITION": self.list([mirror(p.place) for p in points], bounded=True),
            "NORMAL": self.list([mirror(normal) for normal in shape.normals()]),
        }
        if any(p.color != (1, 1, 1) for p in points):
            colors = [[round(light(min(share, 1)) * 65535) for share in (*p.color, 1)] for p in points]
            lists["COLOR_0"] = self.list(colors, "H", normalized=True)
        if material.picture:
            lists["TEXCOORD_0"] = self.list([(p.uv[0], 1 - p.uv[1]) for p in points])
        if self.skeleton:
            held = [(p.bones[0][0], p.bones[-1][0], round(p.bones[0][1] * 255)) for p in points]
            lists["JOINTS_0"] = self.list([(self.bones.index(a), self.bones.index(b), 0, 0) for a, b, _ in held], "B")
            lists["WEIGHTS_0"] = self.list([(share, 255 - share, 0, 0) for *_, share in held], "B", normalized=True)
        corners = [(i,) for a, b, c in shape.triangles for i in (a, c, b)]
        piece = {
            "attributes": lists,
            "indices": self.list(corners, "H" if len(points) < 65535 else "I"),
            "material": self.material(material),
        }
        for name in blend_shapes:
            moves = [mirror(sub(p.shaped.get(name, p.place), p.place)) for p in points]
            piece.setdefault("targets", []).append({"POSITION": self.list(moves, bounded=True)})
        return piece

    def mesh(self, name, pieces, **extras):
        """`pieces` are tuples (material, shape). `extras` are stored in the glTF node."""
        blend_shapes = sorted({shape for _, piece in pieces for p in piece.points for shape in p.shaped})
        mesh = {"name": name, "primitives": [self.piece(*piece, blend_shapes) for piece in pieces]}
        if blend_shapes:
            mesh["extras"] = {"targetNames": blend_shapes}
        node = {"mesh": self.append("meshes", mesh), "extras": extras}
        if self.skeleton:
            poses = [(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, x, -y, -z, 1) for _, (x, y, z) in self.skeleton.values()]
            node["skin"] = self.append(
                "skins", {"joints": list(range(len(self.bones))), "inverseBindMatrices": self.list(poses)}
            )
        self.node(name, **node)
        return self

    def animate(self, seconds, poses, loop):
        """`poses` are evenly spaced in time. Each is {(bone, "rotation", "translation" or "scale"): three numbers}.
        With None for `loop` the clip says no more than those of usual tools."""
        animation = {
            "channels": [],
            "samplers": [],
            "extras": {} if loop is None else {"wrap": "Loop" if loop else "Default", "length": seconds},
        }
        for bone, what in poses[0]:
            values = [pose[bone, what] for pose in poses]
            values = values[:1] if len(set(values)) == 1 else values
            if what == "rotation":
                values = [quaternion(angles) for angles in values]
            elif what == "translation":
                rest = self.tree["nodes"][self.bones.index(bone)]["translation"]
                values = [[a + b for a, b in zip(rest, mirror(move))] for move in values]
            times = [(seconds * i / (len(poses) - 1),) for i in range(len(values))]
            animation["channels"].append(
                {"sampler": len(animation["samplers"]), "target": {"node": self.bones.index(bone), "path": what}}
            )
            animation["samplers"].append({"input": self.list(times, bounded=True), "output": self.list(values)})
        self.append("animations", animation)
        return self

    def save(self, path):
        text = json.dumps({**self.tree, "buffers": [{"byteLength": len(self.data)}]}, separators=(",", ":")).encode()
        text += b" " * (-len(text) % 4)
        body = (
            struct.pack("<I4s", len(text), b"JSON") + text + struct.pack("<I4s", len(self.data), b"BIN\0") + self.data
        )
        write(path, struct.pack("<4sII", b"glTF", 2, 12 + len(body)) + body)

    def save_template(self, folder, name, *components, **members):
        """Writes the model, and beside it the template that the game loads."""
        model = f"{folder}/model/{name.replace('CP_', 'CM_')}.glb"
        self.save(model)
        write_json(f"{folder}/prefab/{name}.prefab", {"use": model, **members, "components": list(components)})
