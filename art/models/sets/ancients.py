"""The works of the beacon keepers: mossy stone with an amber glow."""
from functools import partial

from mathutils import Vector

from creatures.guardians import sentinel
from kit.foliage import flame, leafy, puff
from kit.geo import Geo, join
from kit.model import models, named
from kit.shapes import ball, box, hoop, hull, lathe, polar, prism, rod, spike, tube, vessel, wedge
from rigs.humanoid import solve
from rigs.humanoid_clips import HUMANOID
from rigs.skeleton import Pose
from scenery.bunker import plate
from scenery.plants import fern, tuft, vine
from scenery.rocks import rock
from scenery.ruins import SHADES, block, moss, rune
from sets.marks import disc, flat, handprint, lying, patch, stroke, sun

# The stone of each region's gate, from its lightest swatch to its darkest, and what has settled on it.
GATE_STONES = {
    'jungle': ('ruin_hi', 'ruin', 'ruin_d', 'ruin_deep', 'grass', 'grass_d'),
    'mountain': ('fur_hi', 'fur', 'fur_d', 'fur_deep', 'white', 'steam'),
    'desert': ('clay_hi', 'clay', 'clay_d', 'clay_deep', 'sand', 'sand_d'),
    'volcano': ('rock_d', 'ash', 'ash_d', 'ink', 'rock_deep', 'ash_d'),
}


def sunstone(size=0.3):
    """Stands on its tip."""
    shades = (('fire_d', 'lava'), ('fire', 'fire_d'), ('fire_hi', 'fire'))
    return lathe([(0.08, 0), (0.46, 0.4), (0.42, 0.9), (0.06, 1.3)], lambda i, j: shades[i][j % 2], 6).at(s=size)


def _hound_head():
    skull = block(0.56, 0.5, 0.46, taper=0.85)
    muzzle = wedge([(0.19, -0.2, 0.04), (0.14, -0.66, 0.07), (0.12, -0.66, 0.22), (0.16, -0.2, 0.27)], 'ruin_hi', 0.02)
    jaw = wedge([(0.17, -0.1, -0.06), (0.11, -0.56, -0.14), (0.11, -0.56, -0.07), (0.17, -0.1, 0.08)], 'ruin_d')
    side = join(
        hull([(0.07, -0.02, 0.42), (0.27, -0.02, 0.38), (0.17, 0.2, 0.4), (0.25, 0.08, 0.84)], 'ruin_d', 0.015, 'ruin'),
        box(0.13, 0.04, 0.055, 'fire', 0).at(0.15, -0.225, 0.32, ry=-14),
        spike((0.1, -0.52, 0.07), (0.1, -0.52, -0.06), 0.04, 'ruin_hi'),
    )
    return join(skull, muzzle, jaw, side.both(), box(0.15, 0.1, 0.09, 'ruin_deep', 0.015).at(0, -0.65, 0.16))


def stone_hound():
    """Somebody has chiselled the stone out of its chest."""
    body = wedge(
        [(0.3, -0.36, 0.7), (0.28, -0.36, 1.3), (0.26, 0.05, 1.35), (0.32, 0.6, 0.6), (0.32, 0.62, 0.3), (0.3, -0.05, 0.3)],
        'ruin',
        0.04,
        'ruin_hi',
    )
    side = join(
        block(0.19, 0.2, 0.62, taper=1.15).at(0.22, -0.27, 0.3),
        block(0.23, 0.3, 0.13).at(0.22, -0.36, 0.3),
        block(0.24, 0.6, 0.46, 'ruin_d', taper=(0.8, 0.65)).at(0.38, 0.3, 0.3),
        block(0.2, 0.3, 0.12, 'ruin_d').at(0.45, -0.08, 0.3),
    )
    hole = join(sun(0.2, 'ruin_hi', rays=6), disc(0.12, 'ink', 2, 7)).at(0, -0.36, 0.98)
    tail = tube([(0, 0.55, 0.4), (0, 0.8, 0.6), (0, 0.78, 1)], [0.1, 0.11, 0.03], 'ruin_d', 5, (1, 0, 0))
    collar = block(0.62, 0.54, 0.1, 'gold_d').at(0, -0.12, 1.27)
    return join(
        block(1.3, 1.55, 0.3, 'ruin_d').at(y=0.1),
        body,
        side.both(),
        hole,
        tail,
        collar,
        _hound_head().at(0, -0.08, 1.39, rx=-12, rz=32, s=1.1),
        moss(0.5, 0.5).at(-0.42, 0.6, 0.3),
        tuft(0.4).at(0.65, -0.72),
        rock((0.2, 0.2, 0.14), 1, 'ruins').at(-0.25, -0.9),
    )


def stone_hound_wired():
    leads = [
        tube(
            [(x, -0.36, 0.98), (x * 3, -0.62, 0.85), (0.3 + x, -0.8, 0.3), (0.7, -1 + x, 0.06), (1.1, -0.8 + x, 0.2)],
            0.03,
            color,
            4,
        )
        for x, color in ((-0.05, 'ink'), (0.05, 'coral_d'))
    ]
    meter = join(
        plate(0.5, 0.4, 0.45, 'gold_d'),
        disc(0.14, 'cream').at(0, -0.2, 0.26),
        stroke([(0, 0.22), (-0.08, 0.32)], 0.025, 'coral_d', 2).at(y=-0.2),
    )
    return stone_hound().add(*leads, plate(0.18, 0.12, 0.18, 'metal').at(0, -0.4, 0.89), meter.at(1.25, -0.75, rz=-15))


def wolf_head():
    ruff = join(*(spike((0, 0, 1.25), (*polar(0.62, a).xy, 0.85), 0.26, 'ruin_d') for a in range(0, 360, 60)))
    g = join(
        block(1.1, 1.1, 0.25, 'ruin_d'),
        block(0.75, 0.75, 1, taper=0.85).at(z=0.25),
        ruff,
        _hound_head().at(0, 0.05, 1.25, rx=-24, s=1.45),
    )
    return _of_stone(g.add(rune(0.34, 'fire').at(0, -0.36, 0.55), moss(0.6, 0.6).at(0.3, 0.3, 0.25)), 'mountain')


def chess():
    """A game that stopped long ago, on eight by eight squares of stone."""
    pawn = lathe([(0.09, 0), (0.04, 0.12), (0.03, 0.17)], 'steam', 6).add(ball(0.065, 'steam', 6, 3).at(z=0.21))
    rook = lathe([(0.1, 0), (0.07, 0.06), (0.07, 0.22), (0.1, 0.24), (0.1, 0.32)], 'steam', 6)
    bishop = lathe([(0.1, 0), (0.05, 0.1), (0.04, 0.25), (0.075, 0.32), (0.01, 0.46)], 'steam', 6)
    king = lathe([(0.11, 0), (0.06, 0.1), (0.05, 0.3), (0.1, 0.42), (0.07, 0.45)], 'steam', 6)
    king.add(box(0.04, 0.04, 0.15, 'steam', 0).at(z=0.45), box(0.13, 0.04, 0.04, 'steam', 0).at(z=0.51))
    white = (rook, '00 07'), (king, '04'), (bishop, '02'), (pawn, '10 11 15 17 33')
    black = (rook, '77'), (king, '63'), (bishop, '45'), (pawn, '43 60 64 66')
    stones = [(man, square) for man, squares in white for square in squares.split()]
    stones += [(man.recolor(steam='ink'), square) for man, squares in black for square in squares.split()]
    stones += [(lying(patch(0.24, 0.24, 'ruin_deep')), f'{x}{y}') for x in range(8) for y in range(8) if (x + y) % 2]
    game = join(*(stone.at(0.24 * int(x) - 0.84, 0.24 * int(y) - 0.84, 0.4) for stone, (x, y) in stones))
    return game.add(block(1.3, 1.3, 0.28, 'ruin_d'), block(2.1, 2.1, 0.12).at(z=0.28), moss(0.35, 0.3).at(-0.87, 0.85, 0.4))


def _suns():
    """Over a mountain."""
    return join(
        flat([(-0.68, 0.4), (0.68, 0.4), (0.16, 1.05), (0, 0.97), (-0.16, 1.05)], 'ruin_deep'),
        *(sun(0.17, 'fire', rays=8).at(x, 0, z) for x, z in ((-0.58, 1.14), (-0.22, 1.44), (0.22, 1.44), (0.58, 1.14))),
    )


def _ship():
    return join(
        flat([(-0.44, 0.2), (-0.3, 0), (0.28, 0), (0.48, 0.24)], 'fire', 2),
        stroke([(0, 0.1), (0, 0.78)], 0.05, 'fire', 2),
        flat([(0.06, 0.3), (0.38, 0.34), (0.06, 0.76)], 'fire_hi', 2),
    )


def _reef():
    """A ship has run on it."""
    rocks = (flat([(x - 0.3, 0.3), (x + 0.3, 0.3), (x, top)], 'ruin_deep') for x, top in ((-0.42, 0.78), (0.08, 0.66), (0.5, 0.98)))
    return join(*rocks, _ship().at(-0.02, 0, 0.72, ry=-20))


def _signal():
    """A fire of four stones, and a ship that turns away from it."""
    flames = ((0.2, 'fire_d', 1), (0.11, 'fire_hi', 2))
    return join(
        *(flat([(-r, 0.62), (r, 0.62), (1.2 * r, 0.62 + r), (0, 0.62 + 3.4 * r), (-1.2 * r, 0.62 + r)], c, k) for r, c, k in flames),
        flat([(-0.3, 0.3), (0.3, 0.3), (0.16, 0.6), (-0.16, 0.6)], 'ruin_deep'),
    ).at(-0.45).add(
        *(sun(0.1, 'fire', rays=6).at(0.26 * k - 0.39, 0, 1.5) for k in range(4)),
        _ship().at(0.36, 0, 0.45, s=0.85),
    )


def sun_slab(picture=_suns):
    slab = prism([(-0.85, 0), (0.85, 0), (0.9, 1.35), (0.5, 1.8), (-0.55, 1.8), (-0.9, 1.4)], 0.3, 'ruin', 0.04, 'ruin_hi').at(
        y=0.15
    )
    waves = stroke([(0.17 * k - 0.68, 0.2 + 0.08 * (k % 2)) for k in range(9)], 0.04, 'ruin_d')
    slab.add(picture(), waves, moss(0.7, 0.3).at(-0.1, 0.15, 1.8))
    return join(
        slab.at(z=-0.02, rx=-20),
        rock((0.9, 0.8, 0.9), 2, 'ruins').at(0.1, 0.8),
        tuft(0.4).at(-0.85, -0.15),
        rock((0.4, 0.35, 0.25), 5, 'ruins').at(0.95, -0.15),
    )


def temple_front():
    """7 m wide. The doorway, at the origin, takes a `bunker_door`."""
    side = Geo()
    for row, (outer, depth) in enumerate(((3.5, 2), (3.2, 1.8), (2.9, 1.6))):
        middle = (1.45 + outer) / 2 + (0.2, -0.2)[row % 2]
        for k, (left, right) in enumerate(((1.45, middle), (middle, outer))):
            side.add(
                block(right - left - 0.02, depth, 0.79, SHADES[(row + k * 2) % 3]).at(
                    (left + right) / 2, 1.7 - depth / 2, 0.8 * row
                )
            )
    side.add(block(0.55, 1.8, 2.15, taper=(0.9, 1)).at(1.26, 0.5), *(rune(0.4, 'fire').at(1.22, -0.4, z) for z in (0.7, 1.4)))
    side.add(*(patch(0.2, 0.2, 'ruin_deep').at(1.8 + 0.4 * k, 0.1, 2, ry=45) for k in range(3)))
    crown = join(
        block(3.5, 1.8, 0.5, 'ruin_d').at(0, 0.62, 2.1),
        block(4.2, 1.3, 0.5).at(0, 1.05, 2.4),
        prism([(-1.5, 0), (1.5, 0), (0.9, 1), (-0.9, 1)], 1.2, 'ruin', 0.04, 'ruin_hi').at(0, 0.5, 2.6),
        block(2.1, 1.4, 0.2, 'ruin_d').at(0, 0.5, 3.6),
        join(sun(0.44, 'gold_d'), disc(0.2, 'fire', 2)).at(0, -0.1, 3.1),
        *(sun(0.16, 'fire', rays=6).at(x, -0.28, 2.35) for x in (-0.9, -0.3, 0.3, 0.9)),
    )
    growth = join(
        moss(1.3, 1).at(-2.3, 0.7, 2.4),
        moss(1, 0.9).at(0.4, 0.5, 3.8),
        vine(1.5).at(-1.65, -0.3, 2.5),
        vine(1.1).at(2.5, 0.07, 2.3),
        tuft(0.5).at(2.2, -0.5),
    )
    return join(side.both(), crown, growth, box(2.1, 0.2, 2.2, 'ink', 0).at(y=1.4))


def beacon_flames():
    return flame(2.3, 0.5).add(*(flame(1.2, 0.22, a).at(*polar(0.42, a)) for a in (-140, -40, 90)))


def beacon(stones=0, plain=False):
    """Four sockets round a fire bowl. `plain` leaves out what a small copy cannot show."""
    steps = join(
        *(
            lathe([(r, z), (r, z + 0.17), (r - 0.04, z + 0.21)], [color, 'ruin_hi'], 8)
            for r, z, color in ((1.9, 0, 'ruin_d'), (1.5, 0.2, 'ruin'))
        )
    )
    profile = [(0.72, 0.4), (0.6, 0.7), (0.44, 1.9), (0.56, 2.05), (0.9, 2.4), (0.92, 2.56), (0.76, 2.56), (0.68, 2.42)]
    g = steps.add(vessel(profile, ['ruin_d', 'ruin', 'gold_d', 'ruin', 'ruin_hi', 'ruin_hi', 'ruin_deep'], 'ash_d', 8))
    g.add(*(spike(polar(0.8, a, 2.45), polar(1.05, a, 3.05), 0.17, 'gold_d') for a in range(45, 360, 90)))
    cup = vessel(
        [(0.2, 0.4), (0.14, 0.9), (0.28, 1.08), (0.28, 1.16), (0.2, 1.16), (0.16, 1.08)],
        ['ruin', 'ruin_d', 'gold_d', 'gold', 'ink'],
        'ink',
        6,
    )
    for k, turn in enumerate((-114, -66, -162, -18)):
        g.add(cup.at(*polar(1.14, turn)), *([sunstone(0.46).at(*polar(1.14, turn, 1.02))] if k < stones else []))
    if stones == 4:
        g.add(beacon_flames().at(z=2.4))
    if not plain:
        glow = 'fire' if stones == 4 else 'ruin_deep'
        g.add(
            sun(0.19, glow).at(0, -0.47, 1.45, rx=-7),
            block(1, 0.5, 0.12).at(0, -1.9),
            rock((0.5, 0.4, 0.35), 2, 'volcano').at(1.7, -0.9),
        )
    return g


def beacon_model(stones=1):
    """The company's, with the one stone that it left, or all four and their fire."""
    stand = join(plate(1, 1, 0.62, 'metal_d', taper=1.15), patch(0.5, 0.16, 'gold').at(0, -0.55, 0.42, rx=7))
    return stand.add(beacon(stones, plain=True).at(z=0.62, s=0.28))


def _at_rest(pose):
    """A Warden whose eyes are out."""
    skin, g = pose.skin_matrices(), sentinel().recolor(fire='ruin_deep', danger_hi='ink', danger='ruin_d')
    g.v = [sum((skin[bone] @ corner * share for bone, share in weights.items()), Vector()) for corner, weights in zip(g.v, g.w)]
    return g.bone({}).sit()


def warden_kneeling():
    pose = Pose(HUMANOID.skeleton)
    turns = dict(
        Thigh_L=(-85, 0, 0),
        Shin_L=(85, 0, 0),
        Thigh_R=(-10, 0, 0),
        Shin_R=(100, 0, 0),
        Chest=(-4, 0, 0),
        Head=(-16, 0, 0),
        UpperArm_L=(-35, 20, 0),
        UpperArm_R=(-10, -20, 0),
        ForeArm_L=(-30, 0, 0),
    )
    for bone, turn in turns.items():
        pose.turn(bone, turn)
    return _at_rest(pose).at(z=0.16, s=1.35).add(block(1.5, 1.4, 0.2, 'ruin_d'))


def warden_seated():
    """His hands on his knees, after a long shift."""
    hand, foot = (0.06, 0.24, -0.24), (0.06, 0.26, 0, 0, 10)
    limbs = dict(left_hand=hand, right_hand=hand, left_foot=foot, right_foot=foot)
    pose = solve(limbs | dict(hips=(0, 0, -0.19), hips_turn=(-8, 0, 0), back=(6, 0, 0), head=(10, 0, 0)))
    return _at_rest(pose).at(s=1.35).add(block(1.8, 0.95, 0.42, 'ruin_d').at(y=0.22))


def _of_stone(g, region):
    return g.recolor(**dict(zip(('ruin_hi', 'ruin', 'ruin_d', 'ruin_deep', 'grass', 'grass_d'), GATE_STONES[region])))


def gate(region):
    """Two piers with 3 m between them. They carry no lintel, which would hide who walks through."""
    # The volcano's darker stone would look like a hole below the cap.
    shades = ('ruin',) * 3 if region == 'volcano' else SHADES
    pier = join(
        block(1.15, 1.15, 0.35, 'ruin_d'),
        *(block(0.9 - 0.05 * k, 0.9 - 0.05 * k, 0.69, shades[k]).at(z=0.35 + 0.7 * k) for k in range(3)),
        block(0.85, 0.85, 0.3, taper=1.3).at(z=2.45),
        box(0.6, 0.6, 0.4, 'gold_d', 0, taper=0.05).at(z=2.75),
        rune(0.42, 'fire').at(0, -0.425, 1.4),
    )
    sill = join(block(3, 0.9, 0.1, 'ruin_d').at(z=-0.06), box(3, 0.5, 0.01, 'ruin_deep', 0).at(z=0.04))
    return _of_stone(
        join(pier.at(1.92).both(), sill, moss(0.8, 0.7).at(-1.95, -0.15, 2.75), moss(0.6, 0.5).at(2.15, -0.35, 0.35)), region
    )


def gate_slab(region):
    """Shares the gate's origin, and sinks by 2.3 m."""
    slab = prism([(-1.5, 0), (1.5, 0), (1.5, 1.8), (0.6, 2.2), (-0.6, 2.2), (-1.5, 1.8)], 0.42, 'ruin', 0.04, 'ruin_hi')
    half = join(disc(0.56, 'ruin_deep', n=12).at(0.68, 0, 1.05), handprint(0.72, 'fire').at(-0.72, -0.007, 0.68))
    marks = join(
        half.both(),
        sun(0.24, 'gold_d').at(z=1.83),
        stroke([(0.26 * k - 1.3, 0.2 + 0.14 * (k % 2)) for k in range(11)], 0.06, 'ruin_d'),
    )
    return _of_stone(slab.add(marks.at(y=-0.21)), region)


def gate_lamp(light):
    bars = [box(0.06, 0.06, 0.4, 'ruin_deep', 0).at(x, y, 1) for x in (-0.17, 0.17) for y in (-0.17, 0.17)]
    lantern = join(
        block(0.46, 0.46, 0.1).at(z=0.92),
        box(0.32, 0.32, 0.4, light, 0).at(z=1),
        *bars,
        box(0.44, 0.44, 0.16, 'ruin', 0, taper=0.4).at(z=1.4),
    )
    return _of_stone(
        join(
            block(0.5, 0.5, 0.2, 'ruin_d'),
            block(0.3, 0.3, 0.75, taper=0.8).at(z=0.18),
            lantern,
            ball(0.12, light, 6, 3).at(z=1.62),
        ),
        'desert',
    )


def _root(path, radii):
    return tube(path, radii, 'wood_d', 7, (0, 1, 0)).paint(lambda c, n, s: 'wood' if n.z > 0.6 else s)


def giant_root():
    """An arch of 6 m along X."""
    main = _root(
        [
            (-3, 0.2, -0.3),
            (-2.4, 0, 0.9),
            (-1.4, -0.15, 1.8),
            (0, 0.1, 2.05),
            (1.3, 0.25, 1.5),
            (2.2, 0, 0.55),
            (3.2, -0.3, -0.15),
        ],
        [0.85, 0.68, 0.56, 0.5, 0.44, 0.36, 0.2],
    )
    forks = join(
        _root([(-2.3, 0, 0.9), (-1.9, -0.7, 0.45), (-1.3, -1.1, -0.1)], [0.4, 0.3, 0.12]),
        _root([(1.1, 0.2, 1.55), (1.6, 0.8, 0.8), (1.8, 1.2, -0.1)], [0.3, 0.25, 0.14]),
    )
    return join(
        main,
        forks,
        moss(1.2, 0.8).at(-0.2, 0.08, 2.48),
        moss(0.9, 0.8).at(-2.2, -0.05, 1.85, ry=-42),
        vine(1.1).at(-0.6, -0.42, 1.85),
        vine(0.8).at(0.5, -0.25, 1.75),
        fern(0.9, 1, 6).at(2.2, -0.6),
        fern(0.8, 3, 6).at(-3.1, -0.8),
    )


def hollow_tree():
    trunk = lathe([(1.5, -0.05), (1.15, 0.6), (1, 2), (1.1, 3), (1.5, 3.7)], lambda i, j: ('wood_d', 'wood_d', 'wood')[j % 3], 10)
    mouth = prism([(-0.6, 0), (0.6, 0), (0.5, 1.1), (0, 1.8), (-0.5, 1.1)], 0.6, 'ink').at(0, -1.12, 0, rx=-11)
    lip = tube([(0.75, -1.5, -0.05), (0.56, -1.22, 1.1), (0, -1.05, 1.95)], [0.26, 0.17, 0.15], 'wood', 5, (0, 1, 0)).both()
    roots = [
        _root([(0.9, 0, 0.9), (1.7, 0, 0.3), (2.6, 0.2, -0.1)], [0.45, 0.34, 0.12]).at(rz=a) for a in (-35, 25, 90, 155, 215)
    ]
    g, tones = join(trunk, mouth, lip, *roots), ('leaf', 'leaf_d', 'leaf_deep')
    for k, (*at, radius) in enumerate(((0, 0.6, 4.7, 1.7), (-1.6, 0.4, 4, 1.25), (1.6, 0.4, 4.1, 1.3))):
        mass = puff(radius, k, tones).at(*at)
        g.add(mass, leafy(mass, at, 14, 0.7, tones, k))
    return g


def nest():
    """The Dune Queen's: scrap and sand round her four great stones, which can be taken."""
    rim = join(hoop(1.45, 0.42, ['sand_d', 'clay'], 12, 5).at(s=(1, 1, 0.8)), lathe([(1.4, 0), (1.2, 0.14)], 'straw_d', 12))
    scrap = [
        rod(
            polar(1.55, a, 0.22),
            polar(1.5 + 0.25 * (k % 2), a + 42, 0.38 + 0.14 * (k % 3)),
            0.06,
            ('metal', 'rust', 'metal_hi', 'gold_d')[k % 4],
            4,
        )
        for k, a in enumerate(range(0, 360, 20))
    ]
    crumbs = [sunstone(0.18).at(*polar(1, a, 0.1), ry=40, rz=a * 3) for a in (-60, -115, 170, 60)]
    return rim.add(*scrap, *crumbs)


def nest_stones():
    return join(*[sunstone(0.68).at(ry=14).at(*polar(0.55, a, 0.02), rz=a) for a in (20, 110, 200, 290)])


MODELS = named(
    'sets',
    'prop',
    sunstone,
    stone_hound,
    stone_hound_wired,
    wolf_head,
    chess,
    sun_slab,
    beacon,
    beacon_flames,
    beacon_model,
    giant_root,
    hollow_tree,
    nest,
    nest_stones,
)
MODELS += named('sets', 'hut', temple_front, warden_kneeling, warden_seated)
MODELS += models(
    'sets',
    'prop',
    {
        'beacon_lit': partial(beacon, 4),
        'beacon_model_lit': partial(beacon_model, 4),
        'reef_slab': partial(sun_slab, _reef),
        'signal_slab': partial(sun_slab, _signal),
        'gate_lamp_red': partial(gate_lamp, 'lava'),
        'gate_lamp_green': partial(gate_lamp, 'toxic'),
    }
    | {f'{make.__name__}_{region}': partial(make, region) for make in (gate, gate_slab) for region in GATE_STONES},
)
