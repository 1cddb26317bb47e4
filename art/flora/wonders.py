"""The large things by which the generated stages are remembered, written like the set pieces, and where they can be walked."""
import json
import math
import re
import struct
from collections import Counter
from dataclasses import dataclass

# Metres between which a thing is in a walker's way, and the side of the squares by which that is measured.
KNEE, HEAD = 0.3, 1.4
FINE = 4
# Of the squares in a metre of ground, so many must be taken for it to be closed.
FEWEST = 3


@dataclass
class Wonder:
    radius: float
    parts: str


WONDERS = {
    # Palm Shore
    'whale': Wonder(
        6.2, 'whale 0 0; gull*1.3^1.35 -2.7 -2.3 30; starfish*1.6 1.9 -4.6; shell*1.6 0.9 -5.3; driftwood*0.8 3.6 -4 30'
    ),
    'three_master': Wonder(
        6.5,
        'three_master_bow -4 0.5 12; three_master_stern 3.9 -0.3 -8; barrel -1 2.6; crate*1.2 0.8 3.4 20; letters*1.1 -1.4 -3.4 30; '
        'driftwood 2.2 -3.8 30; driftwood*0.8 -3.4 -4.2 110; barrel*0.9 3.9 -3.4; life_ring 0.7 -5.2',
    ),
    'lighthouse': Wonder(
        6, 'lighthouse 0 0; life_ring*1.2 -0.6 -3 ; crate 2.6 -2.2 20; cable 0.9 -3.6 20; mail_sacks*0.7 -4.6 -2.4 -20'
    ),
    'sunken_head': Wonder(5.2, 'sunken_head*0.84 0 0.6 -8; flowers_white*1.2 -3.6 -1.2; flowers_red 0.1 -3.2'),
    'giant_hand': Wonder(
        4.6, 'giant_hand 0 0; flowers_red*1.1 -2.6 -1.4; flowers_white -1.4 -1.8; shell*1.8 -2 -2.2; cairn*0.8 4 -1.8'
    ),
    # Mist Jungle
    'banyan': Wonder(5.5, 'banyan*0.68 -0.8 0.4; mailbox*1.2 -0.4 -2.6 12; letters*0.6 0.3 -3.2 40; toadstools*1.5 -3.2 -0.4'),
    'mail_plane': Wonder(5.5, 'mail_fuselage 0 0 -12; mail_sacks*1.3 2.6 -3.4 20; letters*1.2 -0.6 -4.4; letters -2.6 -3.2 60'),
    'waterfall': Wonder(5.5, 'waterfall 0 0.8; bench 3.9 -3.2 205; reeds*1.3 -3.4 -2.6; flowers_pink*1.2 -4 -3.2'),
    'pyramid': Wonder(5.5, 'pyramid 0 0.8; torch*1.5 -3.1 -3.6; torch*1.5 3.4 -3.6'),
    'parcel_tower': Wonder(5.5, 'parcel_tower 0 0.4; drone*1.2^0.4 -3 -2.4 30; parcel_open*1.4 -0.6 -3.4 20'),
    'jungle_ship': Wonder(
        6.5,
        'three_master_stern -3.4 0.6 165; three_master_bow 3.8 0.2 190; jungle_tree_0 -3.6 1; bush_1 2.4 2.4; fern_0*1.3 -1.2 -2; '
        'fern_1*1.3 4.6 -2; toadstools*1.6 0.4 2.6; broadleaf -5.6 -1.4; barrel 0.9 -2.6; broadleaf*0.8 -3.4 -2.6; letters 1.8 -3.8 20',
    ),
    # Old Highlands
    'ice_ship': Wonder(6, 'three_master_bow*0.95 0.3 0.6 -35; ice_shelf 0 0.6; pine_snowy 4.6 2.6'),
    'stone_ring': Wonder(5.5, 'stone_ring 0 0'),
    'balanced_rock': Wonder(5, 'balanced_rock 0 0.5; signpost*1.2 2 -3.2 -20; flowers_white*1.2 -2.6 -3'),
    # Amber Dunes
    'rock_arch': Wonder(6, 'rock_arch 0 0; cactus_1 -5.2 -2.4; agave*0.9 4.4 -2.9; bones*0.7 -1.9 -3.6 40'),
    'desert_plane': Wonder(6.5, 'plane_wrecked*2.1 0.4 0.8 25; plane_bits*1.8 3.6 -2.6 40; agave*1.2 -4.6 -1.4'),
    'desert_head': Wonder(5.2, 'desert_head 0 0.8 8; building_t1_watersupply_1*0.9 -3.8 0.2; flowers_pink 0.1 -3.2'),
    'desert_pyramid': Wonder(5.5, 'desert_pyramid 0 0.8; torch*1.5 -3.1 -3.6; torch*1.5 3.4 -3.6'),
    # Ash Peak
    'lava_fall': Wonder(5.5, 'lava_fall 0 0.8'),
    'anvil': Wonder(5.2, 'anvil 0 0.5'),
    'ember_head': Wonder(5.2, 'ember_head 0 0.8 -8'),
    'basalt_arch': Wonder(
        6, 'basalt_arch 0 0; ruin_brazier*1.2 -2 -2.4; ruin_brazier*1.2 2 -2.4; flame*0.9^1.45 -2 -2.4; flame*0.9^1.45 2 -2.4'
    ),
}


def plan_of(parts, radius, assets):
    """Rows of a metre from the north: '#' where something stands, or nobody gets to, and '+' where it lies underfoot."""
    reach = math.ceil(radius)
    metres = range(-reach, reach + 1)
    solid, low = (_cells(parts, assets, heights) for heights in ((KNEE, HEAD), (0, KNEE)))
    if far := [cell for cell in solid if math.dist(cell, (0, 0)) > reach + 0.5]:
        raise ValueError(f'{parts[0]} stands {len(far)} m² outside its {radius} m.')
    outside, pending = set(), [(-reach - 1, -reach - 1)]
    while pending:
        x, z = place = pending.pop()
        if place in outside or place in solid or max(abs(x), abs(z)) > reach + 1:
            continue
        outside.add(place)
        pending += [(x + 1, z), (x - 1, z), (x, z + 1), (x, z - 1)]
    signs = {(x, z): '#' if (x, z) not in outside else '+' if (x, z) in low else '.' for x in metres for z in metres}
    return [''.join(signs[x, z] for x in metres) for z in reversed(metres)]


def _cells(parts, assets, heights):
    """The metres of ground of which enough is taken between two heights."""
    squares = {square for part in parts for square in _footprint(part, assets, *heights)}
    counts = Counter(((x + FINE // 2) // FINE, (z + FINE // 2) // FINE) for x, z in squares)
    return {cell for cell, count in counts.items() if count >= FEWEST}


def _footprint(part, assets, low, high):
    """The small squares over which a part's model stands between two heights."""
    model = re.search(r'Model="([^"]+)"', part)
    if not model or '/plants/' in model[1]:
        return
    x0, y0, z0 = map(float, re.search(r' position="([^"]+)"', part)[1].split())
    yaw = math.radians(float(re.search(r' rotation="0 (\S+) 0"', part)[1]))
    size = float((re.search(r' scale="([^"]+)"', part) or [0, 1])[1])
    corners = [
        (x0 + size * (x * math.cos(yaw) + z * math.sin(yaw)), y0 + size * y, z0 + size * (z * math.cos(yaw) - x * math.sin(yaw)))
        for x, y, z in _corners(assets / f'{model[1]}.glb')
    ]
    for a, b, c in zip(*(corners[k::3] for k in range(3))):
        steps = max(1, math.ceil(max(math.dist(a, b), math.dist(b, c), math.dist(c, a)) * FINE * 2))
        for i in range(steps + 1):
            for k in range(steps + 1 - i):
                u, v = i / steps, k / steps
                x, y, z = (p + (q - p) * u + (r - p) * v for p, q, r in zip(a, b, c))
                if low < y < high:
                    yield round(x * FINE), round(z * FINE)


def _corners(file):
    """Three for each triangle, with the x mirrored as the game does."""
    data = file.read_bytes()
    length = struct.unpack_from('<I', data, 12)[0]
    model, start = json.loads(data[20 : 20 + length]), 28 + length
    formats = {5121: 'B', 5123: 'H', 5125: 'I', 5126: 'f'}

    def read(index, count):
        accessor = model['accessors'][index]
        view = model['bufferViews'][accessor['bufferView']]
        at = start + view.get('byteOffset', 0) + accessor.get('byteOffset', 0)
        kind = formats[accessor['componentType']]
        stride = view.get('byteStride') or count * struct.calcsize(kind)
        return [struct.unpack_from(f'<{count}{kind}', data, at + stride * k) for k in range(accessor['count'])]

    for mesh in model['meshes']:
        for primitive in mesh['primitives']:
            points = [(-x, y, z) for x, y, z in read(primitive['attributes']['POSITION'], 3)]
            yield from (points[k] for k, in read(primitive['indices'], 1)) if 'indices' in primitive else points
