"""Writes binary glTF: compact, and byte for byte the same for the same model, so that a rebuild changes nothing in git."""
import io
import json
import struct
from functools import cache

import numpy as np
from PIL import Image

from kit import palette

COMPONENTS = {np.uint8: 5121, np.uint16: 5123, np.float32: 5126}
SHAPES = {1: 'SCALAR', 2: 'VEC2', 3: 'VEC3', 4: 'VEC4', 16: 'MAT4'}
VERTICES, INDICES, NEAREST = 34962, 34963, 9728
Y_UP = np.array([[1, 0, 0, 0], [0, 0, 1, 0], [0, -1, 0, 0], [0, 0, 0, 1]])


def write(path, mesh=None, tints=None, skeleton=None, clips=()):
    file = _File()
    if skeleton:
        file.add_skeleton(skeleton)
    if mesh:
        file.add_mesh(path.stem, mesh, tints or {}, skeleton)
    for clip in clips:
        file.add_clip(clip, skeleton)
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_bytes(file.bytes())


@cache
def palette_png():
    picture = Image.new('RGB', (palette.COLUMNS, palette.ROWS), 'white')
    picture.putdata([palette.rgb(swatch) for swatch in palette.PALETTE])
    png = io.BytesIO()
    picture.resize((palette.COLUMNS * 8, palette.ROWS * 8), Image.NEAREST).save(png, 'PNG', optimize=True)
    return png.getvalue()


def _vectors(values):
    return np.round(np.array(values) @ Y_UP[:3, :3].T, 4) + 0.0


def _rotations(quaternions):
    """In glTF's order and axes, each on the same side as the one before, so that blending takes the short way."""
    rows = np.array([(q.x, q.z, -q.y, q.w) for q in quaternions])
    for k in range(1, len(rows)):
        if rows[k] @ rows[k - 1] < 0:
            rows[k] *= -1
    return np.round(rows, 6) + 0.0


class _File:
    def __init__(self):
        self.json = {'asset': {'version': '2.0'}, 'scene': 0, 'scenes': [{'nodes': []}]}
        self.data = bytearray()

    def add_skeleton(self, skeleton):
        for bone in skeleton.bones.values():
            node = {'name': bone.name, 'translation': _vectors(bone.offset).tolist()}
            node['rotation'] = _rotations([bone.rest_turn])[0].tolist()
            if children := [b.index for b in skeleton.bones.values() if b.parent is bone]:
                node['children'] = children
            self._add('nodes', node)
        self.json['scenes'][0]['nodes'].append(0)
        inverses = [(Y_UP @ np.array(b.rest.inverted()) @ Y_UP.T).T.flatten() for b in skeleton.bones.values()]
        matrices = self._accessor(np.round(inverses, 6) + 0.0, np.float32)
        self._add('skins', {'name': skeleton.name, 'joints': list(range(len(inverses))), 'inverseBindMatrices': matrices})

    def add_mesh(self, name, mesh, tints, skeleton):
        self._add('images', {'name': 'palette', 'mimeType': 'image/png', 'bufferView': self._view(palette_png())})
        self._add('samplers', {'magFilter': NEAREST, 'minFilter': NEAREST})
        self._add('textures', {'source': 0, 'sampler': 0})
        columns = {
            'POSITION': (_vectors(mesh.positions), np.float32),
            'NORMAL': (_vectors(mesh.normals), np.float32),
            'TEXCOORD_0': (np.round(np.repeat([palette.uv(s) for s in mesh.swatches], 3, axis=0) * 65535), np.uint16),
            'COLOR_0': (np.array([[round(shade * 255)] * 3 + [255] for shade in mesh.shades]), np.uint8),
        }
        if skeleton:
            joints, weights = zip(*(skeleton.influences(w) for w in mesh.weights))
            columns |= {'JOINTS_0': (np.array(joints), np.uint8), 'WEIGHTS_0': (np.array(weights), np.uint8)}
        materials = np.repeat([palette.material_of(s) for s in mesh.swatches], 3)
        order = [m for m in ('palette', 'glow', *palette.TINTED, palette.BELT) if m in materials]
        primitives = [self._primitive(columns, materials == m, self._material(m, tints)) for m in order]
        node = {'name': name, 'mesh': self._add('meshes', {'name': name, 'primitives': primitives})}
        self.json['scenes'][0]['nodes'].append(self._add('nodes', node | ({'skin': 0} if skeleton else {})))

    def add_clip(self, clip, skeleton):
        times, poses = clip.samples()
        clock = self._accessor(times[:, None], np.float32, bounded=True)
        samplers, channels = [], []
        for bone in skeleton.bones.values():
            places = [pose.local(bone) for pose in poses]
            tracks = {
                'translation': (_vectors([p[0] for p in places]), _vectors(bone.offset)),
                'rotation': (_rotations([p[1] for p in places]), _rotations([bone.rest_turn])),
                'scale': (np.round([(p[2].x, p[2].z, p[2].y) for p in places], 4), 1),
            }
            for target, (values, rest) in tracks.items():
                # What stays at rest is left out, except for the first track: a clip may not be empty.
                if not channels or not np.allclose(values, rest, atol=2e-4):
                    channels.append({'sampler': len(samplers), 'target': {'node': bone.index, 'path': target}})
                    samplers.append({'input': clock, 'output': self._accessor(values, np.float32)})
        self._add('animations', {'name': clip.name, 'samplers': samplers, 'channels': channels, 'extras': clip.facts()})

    def bytes(self):
        self.json['buffers'] = [{'byteLength': len(self.data)}]
        text = json.dumps(self.json, separators=(',', ':')).encode()
        text += b' ' * (-len(text) % 4)
        body = struct.pack('<I4s', len(text), b'JSON') + text + struct.pack('<I4s', len(self.data), b'BIN') + self.data
        return struct.pack('<4sII', b'glTF', 2, len(body) + 12) + body

    def _material(self, name, tints):
        surface = {'baseColorTexture': {'index': 0}, 'metallicFactor': 0}
        material = {'name': name, 'pbrMetallicRoughness': surface}
        if name in palette.TINTED:
            surface['baseColorFactor'] = [round(c, 4) for c in palette.linear(tints[name])] + [1]
        if name == 'glow':
            material |= {'emissiveTexture': {'index': 0}, 'emissiveFactor': [0.75] * 3}
        if name == palette.BELT:
            # A colour that differs keeps it a part of its own in the game.
            surface['baseColorFactor'] = [0.9, 0.9, 0.9, 1]
        return self._add('materials', material)

    def _primitive(self, columns, chosen, material):
        table = np.hstack([values[chosen] for values, _ in columns.values()])
        _, first, indices = np.unique(table, axis=0, return_index=True, return_inverse=True)
        attributes = {}
        for key, (values, kind) in columns.items():
            normalized = kind is not np.float32 and key != 'JOINTS_0'
            attributes[key] = self._accessor(values[chosen][first], kind, VERTICES, normalized, bounded=key == 'POSITION')
        indices = self._accessor(indices.reshape(-1, 1), np.uint16, INDICES)
        return {'attributes': attributes, 'indices': indices, 'material': material}

    def _accessor(self, rows, kind, target=None, normalized=False, bounded=False):
        rows = np.ascontiguousarray(rows, kind)
        accessor = {'bufferView': self._view(rows.tobytes(), target), 'componentType': COMPONENTS[kind]}
        accessor |= {'count': len(rows), 'type': SHAPES[rows.shape[1]]}
        if normalized:
            accessor['normalized'] = True
        if bounded:
            accessor |= {'min': rows.min(axis=0).tolist(), 'max': rows.max(axis=0).tolist()}
        return self._add('accessors', accessor)

    def _view(self, data, target=None):
        view = {'buffer': 0, 'byteOffset': len(self.data), 'byteLength': len(data)}
        self.data += data + bytes(-len(data) % 4)
        return self._add('bufferViews', view | ({'target': target} if target else {}))

    def _add(self, section, entry):
        self.json.setdefault(section, []).append(entry)
        return len(self.json[section]) - 1
