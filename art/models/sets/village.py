"""The company town: mustard clapboard, wire and rust."""
from functools import partial

from kit.geo import Geo, join
from kit.model import models, named
from kit.shapes import ball, box, hoop, lathe, prism, rod, stain, tube, vessel
from scenery.bunker import drum, plate, warning_stripes
from scenery.carpentry import planks, post
from scenery.plants import fern, tuft, vine
from scenery.ruins import moss
from sets.marks import disc, emblem, flat, lettering, lying, patch, scribble, stroke


def clapboard(width, height, colors=('straw', 'gold_d')):
    """A wall along X that faces -Y."""
    rows = round(height / 0.28)
    return join(*(box(width, 0.14, height / rows, colors[k % 2], 0, taper=(1, 0.6)).at(z=k * height / rows) for k in range(rows)))


def window(glass='water_deep'):
    panes = [patch(0.24, 0.27, glass).at(x, -0.04, z) for x in (-0.145, 0.145) for z in (-0.16, 0.16)]
    return join(box(0.68, 0.08, 0.74, 'cream', 0, mid=True), box(0.8, 0.18, 0.06, 'cream', 0).at(z=-0.42), *panes)


def _tin_roof(width, run, rise, colors, missing=()):
    """Its ridge lies along X on z = 0. The sheets that are `missing` lack in front."""
    count = round(width / 0.42)
    step = width / count

    def sheet(k):
        outline = [(0, 0.06), (-run, 0.06 - rise), (-run, -rise), (0, 0)]
        seam = rod((step / 2, 0, 0.06), (step / 2, -run, 0.06 - rise), 0.035, colors[0], 4)
        return join(prism(outline, step, colors[k * k % 5 == 4]).at(rz=90), seam).at((k + 0.5) * step - width / 2)

    front = join(*(sheet(k) for k in range(count) if k not in missing))
    return join(
        front, join(*map(sheet, range(count))).at(rz=180), rod((-width / 2, 0, 0.07), (width / 2, 0, 0.07), 0.08, 'metal_d', 5)
    )


def _shed(width, depth, height, rise, colors):
    """Four walls with corner boards and gables."""
    sides = join(clapboard(width, height, colors).at(y=-depth / 2), clapboard(depth, height, colors).at(width / 2, rz=90))
    gable = prism([(-depth / 2, 0), (depth / 2, 0), (0, rise)], 0.1, colors[0]).at(width / 2, 0, height, rz=90)
    corners = join(*(box(0.17, 0.17, height, 'cream', 0).at(width / 2, y * depth / 2) for y in (-1, 1)))
    inside = box(width - 0.1, depth - 0.1, height - 0.3, 'ink', 0)
    return join(
        sides,
        sides.at(rz=180),
        join(gable, corners).both(),
        inside,
        box(width + 0.25, depth + 0.25, 0.16, 'rock_d', 0.02, 'rock'),
    )


def house(ruined=False):
    g = _shed(3.2, 2.4, 2.1, 0.85, ('straw', 'gold_d'))
    g.add(_tin_roof(3.7, 1.42, 1, ('cactus_d', 'rust' if ruined else 'cactus'), (5, 6) if ruined else ()).at(z=2.97))
    g.add(box(0.96, 0.1, 1.62, 'cream', 0).at(-0.7, -1.25, 0.16), box(1.2, 0.5, 0.14, 'rock', 0.02, 'rock_hi').at(-0.7, -1.5))
    g.add(window('ink' if ruined else 'water_deep').at(0.7, -1.27, 1.15), window().at(1.67, 0, 1.15, rz=90).both())
    g.add(lathe([(0.11, 2.4), (0.11, 3.3), (0.2, 3.32), (0.04, 3.46)], 'metal_d', 6).at(-1.05, 0.45))
    door = join(
        box(0.76, 0.06, 1.5, 'cactus_d', 0.015, 'cactus'),
        emblem(0.17).at(0, -0.03, 1.1),
        ball(0.04, 'gold', 5, 2).at(0.27, -0.04, 0.7),
    )
    if not ruined:
        flowers = [
            ball(0.09, color, 5, 2).at(0.45 + 0.17 * k, -1.42, 0.76) for k, color in enumerate(('leaf', 'pink', 'leaf_d', 'pink'))
        ]
        return g.add(door.at(-0.7, -1.31, 0.17), box(0.8, 0.2, 0.16, 'wood_d', 0).at(0.7, -1.38, 0.56), *flowers)
    boards = [box(0.95, 0.04, 0.15, 'wood', 0, mid=True).at(0.7, -1.34, z, ry=turn) for z, turn in ((1.28, 14), (1.02, -10))]
    rafters = [rod((x, 0, 2.9), (x, -1.3, 2.02), 0.05, 'wood_d', 4) for x in (0.42, 0.8)]
    growth = join(
        vine(1.5).at(1.45, -1.42, 2),
        vine(0.9).at(-0.05, -1.42, 2),
        fern(0.9, 2, 6).at(1.2, -1.7),
        moss(1.3, 0.9).at(-0.9, -0.7, 2.55, rx=35),
    )
    return g.add(
        patch(0.76, 1.5, 'ink').at(-0.7, -1.3, 0.92), door.at(-1.25, -1.75, rx=-14, ry=-8, rz=-12), *boards, *rafters, growth
    )


def warehouse():
    g = (
        _shed(5, 3, 2.5, 0.7, ('metal', 'metal_d'))
        .recolor(cream='gold_d')
        .add(_tin_roof(5.5, 1.7, 0.8, ('rust', 'clay_d')).at(z=3.22))
    )
    leaf = join(
        plate(1.05, 0.1, 1.75, 'gold_d'),
        stroke([(-0.42, 0.2), (0.42, 1.55), (-0.42, 1.55)], 0.08, 'wood_deep').at(y=-0.05),
        plate(0.07, 0.2, 0.36).at(-0.4, 0, 0.7),
    )
    name = join(box(2.5, 0.08, 0.44, 'metal_deep', 0, mid=True), lettering('TILTON', 0.26, 'cream').at(y=-0.04))
    g.add(leaf.at(0.54, -1.6, 0.1).both(), plate(3, 0.16, 0.1, 'metal_deep').at(0, -1.6, 1.84), name.at(0, -1.6, 2.17))
    badge = join(box(0.85, 0.06, 0.85, 'metal_deep', 0, mid=True), emblem(0.38).at(y=-0.03))
    return g.add(badge.at(-1.8, -1.58, 1.3), drum().at(1.9, -2), tuft(0.45).at(-2.3, -1.75), vine(1.3).at(2.3, -1.68, 2.46))


def bench():
    """Its seat is 0.4 m up."""
    end = prism(
        [
            (-0.25, 0),
            (-0.17, 0),
            (-0.14, 0.26),
            (0.14, 0.26),
            (0.2, 0),
            (0.28, 0),
            (0.22, 0.36),
            (0.32, 0.85),
            (0.25, 0.85),
            (0.15, 0.35),
            (-0.25, 0.35),
        ],
        0.07,
        'metal_deep',
    )
    return join(
        end.at(0.7, rz=90).both(),
        planks(0.46, 1.7, 3).at(0, -0.04, 0.35, rz=90),
        planks(0.36, 1.7, 2).at(rz=90).at(0, 0.22, 0.68, rx=78),
    )


def platform():
    """6 m along the rails, 0.3 m high. The clock has stopped at a quarter past nine."""
    slabs = [box(0.98, 2, 0.3, ('rock', 'rock_hi')[k % 2], 0.03, 'rock_hi').at(k - 2.5) for k in range(6)]
    hands = join(stroke([(0, 0), (0.25, 0)], 0.04, 'ink', 2), stroke([(0, 0), (-0.17, 0.025)], 0.055, 'ink', 2))
    hours = [patch(0.035, 0.06, 'metal_d', 2).at(z=0.29).at(ry=30 * k) for k in range(12)]
    clock = join(rod((0, 0, 0), (0, 0.2, 0), 0.43, 'cactus_d', 12), disc(0.35, 'cream', n=12), hands, *hours)
    pole = lathe([(0.18, 0.3), (0.08, 0.6), (0.06, 2)], 'cactus_d', 6).add(clock.at(0, -0.16, 2.25, rx=-15))
    timetable = join(
        post(0.4, 0.05, 1.3, 0.04).both(),
        box(1, 0.06, 0.7, 'cactus_d', 0).at(z=0.65),
        patch(0.84, 0.56, 'cream').at(0, -0.03, 1),
        scribble(0.66, 4, 0.11, 'metal_d', 2).at(0, -0.03, 1.17),
    )
    edge = join(*(lying(patch(0.8, 0.14, 'gold')).at(k - 2.5, -0.8, 0.3) for k in range(6)))
    return join(
        *slabs,
        edge,
        pole.at(-1.9, 0.55),
        bench().at(0, 0.55, 0.3),
        timetable.at(2, 0.7, 0.3),
        tuft(0.35).at(1, 0, 0.29),
        moss(0.8, 0.7).at(-2.6, 0, 0.3)
    )


def name_arch():
    """Over a way of 3 m."""
    leg = join(
        plate(0.55, 0.55, 0.4, 'rock_d'),
        *(rod((x, 0, 0.4), (x, 0, 2.9), 0.05, 'rust', 4) for x in (-0.16, 0.16)),
        ball(0.14, 'gold', 6, 3).at(z=3.02),
        plate(0.46, 0.2, 0.08, 'rust').at(z=2.85)
    )
    leg.add(
        *(rod((0.16 * (-1) ** k, 0, 0.4 + 0.48 * k), (-0.16 * (-1) ** k, 0, 0.88 + 0.48 * k), 0.03, 'rust', 4) for k in range(5))
    )
    board = prism([(-1.7, 0), (1.7, 0), (1.7, 0.62), (0.6, 0.8), (-0.6, 0.8), (-1.7, 0.62)], 0.12, 'cactus_d', 0.02, 'cream')
    top = join(rod((0, -0.05, 0), (0, 0.05, 0), 0.44, 'cactus_d', 10), emblem(0.4).at(y=-0.05))
    board.add(lettering('TILTON', 0.42, 'cream').at(0, -0.06, 0.35), top.at(0, -0.03, 1.08))
    return join(leg.at(1.8).both(), board.at(0, -0.05, 2.2, rx=-14), vine(1.4).at(-1.65, -0.12, 2.6), tuft(0.4).at(2.05, -0.35))


def radio_sign():
    """Points to the right, at a mast that sends."""
    board = prism([(-0.6, -0.32), (0.4, -0.32), (0.8, 0), (0.4, 0.32), (-0.6, 0.32)], 0.06, 'gold', 0.015, 'cream').at(y=0.03)
    wave = join(
        stroke([(0.1, 0.06), (0.14, 0.13), (0.1, 0.2)], 0.03, 'ink'),
        stroke([(0.2, 0.01), (0.26, 0.13), (0.2, 0.25)], 0.03, 'ink'),
    )
    mast = join(stroke([(-0.12, -0.24), (0, 0.1), (0.12, -0.24)], 0.04, 'ink'), disc(0.05, 'coral', 2).at(z=0.13), wave.both())
    board.add(mast.at(-0.2), stroke([(0.34, -0.16), (0.54, 0), (0.34, 0.16)], 0.06, 'ink'))
    return join(
        rod((0, 0.1, -0.05), (0, 0.1, 1.3), 0.05, 'metal_d'), board.at(0, 0.02, 1.2, rx=-18, ry=-5), tuft(0.35).at(0.1, -0.1)
    )


def barbecue():
    bowl = vessel([(0.12, 0.5), (0.34, 0.6), (0.42, 0.8), (0.37, 0.8), (0.34, 0.72)], 'coral_d', 'ash_d', 10)
    bars = [
        rod((x, -reach, 0.8), (x, reach, 0.8), 0.012, 'metal', 4)
        for x, reach in ((-0.26, 0.3), (-0.13, 0.37), (0, 0.4), (0.13, 0.37), (0.26, 0.3))
    ]
    legs = [rod((0.2, 0, 0.58), (0.38, 0, 0), 0.025, 'metal_d', 4).at(rz=a) for a in (90, 210, 330)]
    sausages = [tube([(-0.17, y, 0.85), (0, y + 0.04, 0.85), (0.17, y, 0.85)], 0.042, 'clay_deep', 5) for y in (-0.14, 0.08)]
    lid = lathe([(0.42, 0), (0.34, 0.16), (0.06, 0.25), (0.06, 0.32)], ['coral_d', 'coral', 'ink'], 10)
    return join(bowl, *bars, *legs, *sausages, lid.at(0.8, -0.15))


def pool():
    """5 by 3.5 m. It stands on the ground, and its wall has broken down in front."""
    floor = [
        lying(patch(0.81, 0.68, ('water_hi', 'steam')[(x + y) % 2])).at(0.82 * (x - 2.5), 0.69 * (y - 2), 0.02)
        for x in range(6)
        for y in range(5)
    ]

    def wall(length):
        return join(box(length, 0.24, 0.45, 'water', 0), box(length + 0.04, 0.38, 0.1, 'cream', 0.025, 'white').at(z=0.45))

    walls = join(wall(5.3).at(y=1.75), wall(3.1).at(2.5, rz=90).both(), wall(1.5).at(1.9, -1.75).both())
    rail = tube(
        [(0, -0.35, 0), (0, -0.35, 0.9), (0, -0.15, 1.08), (0, 0.05, 0.9), (0, 0.05, 0.5)], 0.035, 'metal_hi', 5, (1, 0, 0)
    )
    ladder = join(rail.at(0.25).both(), *(rod((-0.25, -0.35, z), (0.25, -0.35, z), 0.03, 'metal', 4) for z in (0.22, 0.48)))
    board = join(plate(0.4, 0.5, 0.3).at(-2.5, 0.5, 0.55), box(1.7, 0.5, 0.07, 'gold_d', 0.02, 'gold').at(-1.95, 0.5, 0.85))
    mud = join(
        stain(1.3, 'dirt', 3).at(0.2, -0.3, 0.03, s=(1.3, 1, 1)),
        stain(0.8, 'dirt_d', 1).at(0.3, -0.2, 0.042),
        stain(0.8, 'dirt', 5).at(0, -1.7, 0.036),
    )
    ring = hoop(0.3, 0.11, ['coral', 'white'], 8, 5).at(1.8, 0.8, 0.13)
    return join(
        box(5, 3.5, 0.02, 'water_d', 0),
        *floor,
        walls,
        ladder.at(1, 1.75),
        board,
        mud,
        ring,
        wall(0.6).at(1.1, -2.2, 0.05, rx=70, rz=25),
        tuft(0.45).at(-1.2, -2)
    )


def _mesh(width, height, color):
    """Diamonds of wire between x = 0 and `width`."""
    g, step = Geo(), 1 / 3
    for k in range(1 - round(height / step), round(width / step)):
        start, end = max(0, k * step), min(width, k * step + height)
        g.add(rod((start, 0, start - k * step), (end, 0, end - k * step), 0.013, color, 3))
    return g.add(g.mirror().at(width))


def wire_fence():
    """2 m along X, with its post at the left end."""
    rails = [rod((-1, 0, z), (1, 0, z), 0.025, 'metal_d', 4) for z in (0.12, 1.45)]
    stake = join(lathe([(0.06, -0.05), (0.06, 1.6), (0.02, 1.68)], 'metal_d', 6), box(0.24, 0.24, 0.1, 'rock', 0))
    return join(stake.at(-1), *rails, _mesh(2, 4 / 3, 'metal').at(-1, 0, 0.12))


def wire_gate():
    """One leaf of 2 m, hinged at the origin."""
    corners = [(0.08, 0, 0.12), (2, 0, 0.12), (2, 0, 1.45), (0.08, 0, 1.45)]
    frame = [rod(a, b, 0.05, 'gold_d', 5) for a, b in zip(corners, corners[1:] + corners[:1])]
    sign = join(
        box(0.7, 0.06, 0.56, 'metal_deep', 0, mid=True),
        emblem(0.19).at(0, -0.03, 0.07),
        warning_stripes(0.6, 0.1).at(0, -0.03, -0.26),
    )
    hinge = lathe([(0.09, -0.05), (0.09, 1.7), (0.03, 1.8)], 'metal_deep', 6)
    return join(
        hinge,
        *frame,
        _mesh(2, 4 / 3, 'metal').at(z=0.12),
        sign.at(1.04, -0.02, 0.82),
        plate(0.2, 0.16, 0.24, 'metal').at(1.92, 0, 0.66)
    )


def rusted_gate():
    """Both leaves, chained; 4 m wide."""
    leaves = wire_gate().recolor(gold_d='rust', metal='clay_deep', gold='straw_d').at(-2)
    links = [
        hoop(0.08, 0.025, 'metal', 6, 3).at(0.11 * k, -0.1, 1.05 + 0.025 * k * k, rx=90 * (k % 2), s=(1.2, 1, 1))
        for k in range(-2, 3)
    ]
    return join(
        leaves.both(),
        *links,
        plate(0.2, 0.1, 0.2, 'gold_d').at(0, -0.13, 0.84),
        vine(1.2).at(-1.6, -0.06, 1.45),
        tuft(0.5).at(0.4, -0.15),
        tuft(0.4, 2).at(-0.7, -0.12)
    )


def puddle():
    """Rain water in a rut, with a muddy rim and the sky in it."""
    return join(
        stain(1.05, 'dirt_d', 4, 16, 0.2).at(s=(1.45, 1, 1)),
        stain(0.93, 'water_deep', 4, 16, 0.2).at(z=0.01, s=(1.45, 1, 1)),
        stain(0.6, 'water_d', 7, 12, 0.3).at(0.2, 0.14, 0.02, s=(1.5, 0.8, 1)),
        stain(0.2, 'water_hi', 2, 10, 0.3).at(-0.5, -0.22, 0.03, s=(2, 0.7, 1)),
    )


MODELS = named('sets', 'prop', puddle, bench, platform, name_arch, radio_sign, barbecue, pool, wire_fence, wire_gate, rusted_gate)
MODELS += named('sets', 'hut', house, warehouse) + models('sets', 'hut', {'house_ruined': partial(house, True)})
