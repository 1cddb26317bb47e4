"""What the sea, the sky and the Tilton Company have left. The path comes from the front, and leads through or past."""
import math
import random

from kit.geo import Geo, join
from kit.model import named
from kit.shapes import box, hoop, hull, lathe, polar, prism, rod, tube, wedge
from scenery.bunker import warning_stripes
from scenery.carpentry import log
from scenery.plants import tuft, vine
from scenery.rocks import rock
from scenery.ruins import moss
from sets.marks import emblem
from sets.shore import parcel


def _bone(path, radii, n=6):
    return tube(path, radii, 'cream', n, (0, 1, 0)).paint(
        lambda c, n, s: 'white' if n.z > 0.5 else 'cream_d' if n.z < -0.2 else s
    )


def _rib(reach, height):
    path = [(0.8, -0.3), (1, 0.25), (1.02, 0.58), (0.8, 0.86), (0.42, 1)]
    return _bone([(x * reach, 0.12 * k, z * height) for k, (x, z) in enumerate(path)], [0.25, 0.3, 0.25, 0.19, 0.06])


def _vertebra(size):
    wing = wedge([(0.2, -0.1, 0.2), (0.95, 0.1, 0.1), (0.95, 0.25, 0.2), (0.2, 0.2, 0.34)], 'cream')
    fin = hull([(x, y, z) for x in (-0.07, 0.07) for y, z in ((-0.15, 0.4), (0.2, 0.4), (0.2, 0.95), (0.38, 0.95))], 'white')
    return join(box(0.6, 0.5, 0.55, 'cream_d', 0.05, 'white').at(z=-0.05), wing, fin).at(s=size)


def whale():
    """Its ribs are a gate; the head lies before it on the left, the tail trails off behind."""
    g = Geo()
    for k, (reach, height) in enumerate(((2.1, 2.5), (2.6, 3.3), (2.85, 3.8), (2.8, 3.7), (2.45, 3.1))):
        rib = _rib(reach, height)
        shift = 0.25 * (k - 2) ** 2 * 0.3
        g.add(rib.at(shift, 1.55 * (k - 2)))
        if k != 1:
            g.add(rib.mirror().at(shift, 1.55 * (k - 2)))
    stump = _bone([(-2.1, 0, -0.3), (-2.6, 0, 0.8), (-2.6, 0.1, 1.3)], [0.25, 0.29, 0.2]).at(0, -1.55)
    fallen = _bone([(0, -1.2, 0.1), (0.5, 0, 0.22), (0.4, 1.1, 0.1)], [0.19, 0.2, 0.06]).at(-3.1, 1.9, rz=-20)
    skull = wedge(
        [(1.25, 0.9, 0), (1.35, 0.7, 1.1), (0.7, 0.95, 1.75), (0.95, -0.3, 1.5), (1.1, -0.5, 0.1), (0.6, 0.9, 0)],
        'cream',
        0.06,
        'white',
    )
    beak = wedge(
        [(0.85, -0.2, 0.3), (0.6, -0.2, 1.45), (0.4, -2.4, 0.85), (0.12, -3.9, 0.1), (0.55, -2.2, 0.2)], 'cream', 0.05, 'white'
    )
    jaw = _bone([(1.2, 0.2, 0.2), (1.7, -1.2, 0.3), (1.35, -3, 0.2), (0.5, -4.3, 0.1)], [0.16, 0.24, 0.2, 0.1]).both()
    sockets = box(0.3, 0.75, 0.6, 'wood_deep', 0.08).at(1.18, 0.15, 0.5).both()
    g = g.add(stump).at(1.3, 0.4).add(fallen, join(skull, beak, jaw, sockets).at(-2.7, -2.4, -0.1, rz=-98, ry=-6, s=0.85))
    g.add(*(_vertebra(1.1 - 0.13 * k).at(2.9 + 0.5 * k, 4.2 + 0.35 * k, rz=150 + 9 * k, ry=12 * (-1) ** k) for k in range(4)))
    return g.add(tuft(0.5, 1, True).at(-1.9, -0.1), tuft(0.45, 2, True).at(4.5, 1.5), tuft(0.4, 3, True).at(-4.2, -3.3))


SHIP = ('wood_deep', 'wood_d', 'wood', 'wood_d', 'water_d', 'cream_d')


def _hull_half(stations, colors, jags):
    """Planks between stations, each (y, width, keel, rail); the last one is broken off. Both sides of the planks show."""
    rows = len(colors)

    def side(inset):
        g = Geo()
        for k, (y, width, keel, rail) in enumerate(stations):
            for row in range(rows + 1):
                share = row / rows
                bulge = math.sin(min(1, share * 1.25 + 0.08) * math.pi / 2) * (1 - 0.1 * share)
                broken = jags[row % len(jags)] if k == len(stations) - 1 else 0
                g.v.append((max(width * bulge - inset, 0.02), y + broken, keel + (rail - keel) * share + inset * 0.3))
        g = Geo(g.v)
        for k in range(len(stations) - 1):
            for row in range(rows):
                a, b = k * (rows + 1) + row, (k + 1) * (rows + 1) + row
                g.f.append((a, b, b + 1, a + 1) if not inset else (a + 1, b + 1, b, a))
                g.c.append(colors[row] if not inset else ('wood_d', 'wood_deep')[row % 2])
        return g

    outer, inner = side(0), side(0.14)
    n, last = rows + 1, (len(stations) - 1) * (rows + 1)
    shell = join(outer, inner)
    offset = len(outer.v)
    for k in range(len(stations) - 1):
        a, b = k * n + rows, (k + 1) * n + rows
        shell.f.append((a, b, b + offset, a + offset))
        shell.c.append('straw_hi')
    for row in range(rows):
        a = last + row
        shell.f.append((a, a + offset, a + 1 + offset, a + 1))
        shell.c.append('wood_hi')
    return shell.both()


def _torn_sail(width, drop, seed=0):
    rnd, count = random.Random(seed), 7
    top = [((k / (count - 1) - 0.5) * width, 0.04, 0.03) for k in range(count)]
    low = [(x * 0.9, -0.25, -drop * rnd.uniform(0.45, 1)) for x, _, _ in top]
    faces = [(k, k + 1, count + k + 1, count + k) for k in range(count - 1)]
    return Geo(top + low, faces, [('cream', 'cream_d')[k % 2] for k in range(count - 1)]).two_sided()


def _mast(height, yard, drop, seed=0):
    g = join(log((0, 0, 0), (0, 0, height), 0.17), log((-yard, -0.2, height * 0.8), (yard, -0.2, height * 0.8), 0.1))
    return g.add(
        _torn_sail(yard * 1.8, drop, seed).at(0, -0.26, height * 0.8 - 0.02),
        log((-0.4, 0, height - 0.5), (0.4, 0, height - 0.5), 0.14),
    )


def three_master_bow():
    """The front half of a ship, on its side; the break is towards the right."""
    stations = [
        (-3.4, 0.05, 1.2, 3.2),
        (-2.7, 0.8, 0.2, 2.9),
        (-1.4, 1.5, -0.2, 2.6),
        (0.2, 1.8, -0.3, 2.45),
        (1.5, 1.85, -0.3, 2.4),
    ]
    g = _hull_half(stations, SHIP, (0.5, -0.2, 0.6, 0, 0.4, -0.3, 0.3))
    deck = [
        box(2 * width, 0.42, 0.08, ('wood', 'straw')[k % 2], 0).at(0, -2.3 + 0.45 * k, 1.75)
        for k, width in enumerate((0.83, 1.05, 1.26, 1.33, 1.41, 1.48, 1.53))
    ]
    g.add(*deck, log((0, -2.9, 2.5), (0, -5.3, 3.7), 0.13), _mast(4.8, 1.8, 2).at(0, -0.6, 0, rx=-6, rz=65))
    return g.at(rz=-90, rx=0).at(ry=0, rx=14)


def three_master_stern():
    """The other half; the break is towards the left."""
    stations = [
        (-3, 1.5, 0.3, 3.8),
        (-2.2, 1.75, -0.1, 3.5),
        (-1, 1.85, -0.3, 2.8),
        (0.3, 1.85, -0.3, 2.5),
        (1.4, 1.8, -0.3, 2.4),
    ]
    g = _hull_half(stations, SHIP, (-0.2, 0.5, 0.1, 0.6, -0.3, 0.4, 0))
    back = hull(
        [(x * w, -2.95 - 0.12 * z, z) for x in (-1, 1) for w, z in ((0.5, 0.35), (1.3, 1.4), (1.42, 3.6))]
        + [(x, -2.8, 3.6) for x in (-1.3, 1.3)],
        'wood_d',
    )
    panes = [box(0.5, 0.1, 0.55, 'straw_hi', 0.02).at(0.62 * k, -3.33, 2.3) for k in (-1, 0, 1)]
    glass = [box(0.36, 0.1, 0.4, 'water_deep', 0).at(0.62 * k, -3.37, 2.37) for k in (-1, 0, 1)]
    deck = [
        box((2.98, 2.98, 2.98, 3.16)[k] if k < 4 else 3.26, 0.42, 0.08, ('wood', 'straw')[k % 2], 0).at(
            0, -2.5 + 0.45 * k, 2.5 if k < 4 else 1.7
        )
        for k in range(8)
    ]
    g.add(back, *panes, *glass, *deck, _mast(3.9, 1.4, 1.5, 3).at(0, 0.2, 0.3, rx=5, rz=-70))
    return g.at(rz=90).at(rx=-10)


def ice_shelf():
    """Slabs that have risen round a ship's bow."""
    rnd, g = random.Random(7), Geo()
    for k in range(13):
        angle = 28 * k + rnd.uniform(-8, 8)
        height = rnd.uniform(0.7, 1.9)
        slab = hull(
            [(x, y, z) for x in (-0.75, 0.7) for y, z in ((-0.35, -0.3), (0.4, -0.3), (0.15, height), (0.35, height * 0.9))],
            'water_hi',
            0.05,
            'white',
        )
        slab.paint(lambda c, n, s: 'white' if n.z > 0.3 else 'fur_hi' if n.z < -0.1 else s)
        g.add(slab.at(*polar(2.5, angle).xy, rz=angle + 90).at(s=(1.25, 0.95, 1)))
    return g.add(lathe([(2.9, -0.05), (2.6, 0.22)], ['water_hi', 'white'], 11).at(s=(1.2, 0.95, 1)))


def _broken_drum(radius, height, bands, jags, inside='cream_d', sides=12):
    """A round wall of coloured bands; radius at the foot and the top, which is broken off."""
    low, high = radius
    rows, g = len(bands), Geo()
    for inset in (0, 0.28):
        for row in range(rows + 1):
            share = row / rows
            for k in range(sides):
                z = height * share + (jags[k % len(jags)] if row == rows else 0)
                g.v.append((*polar(low + (high - low) * share - inset, 360 * k / sides).xy, z))
    inner = sides * (rows + 1)
    for row in range(rows):
        for k in range(sides):
            a, b = row * sides + k, row * sides + (k + 1) % sides
            g.f += [(a, b, b + sides, a + sides), (a + inner, a + inner + sides, b + inner + sides, b + inner)]
            g.c += [bands[row], inside]
    for k in range(sides):
        for base, turned in ((rows * sides, False), (0, True)):
            a, b = base + k, base + (k + 1) % sides
            face = (a, b, b + inner, a + inner)
            g.f.append(face[::-1] if turned else face)
            g.c.append('white')
    return Geo(g.v, g.f, g.c)


def lighthouse():
    """Its foot with the stairs stands on the left; the rest has fallen to the right."""
    jags = (0.9, 0.2, 0.5, -0.3, -0.8, -0.4, -0.9, -0.2, 0.3, 0.7, 0.2, 1.1)
    foot = _broken_drum((2, 1.65), 3.2, ('rock_d', 'white', 'navy', 'white'), jags)
    steps = [box(1.1, 0.5, 0.22, 'wood', 0).at(1.05, 0, 0.3 + 0.34 * k).at(rz=38 * k - 120) for k in range(8)]
    door = join(box(1.1, 0.3, 1.8, 'rock_hi', 0.05), box(0.8, 0.36, 1.55, 'wood_deep', 0.03)).at(0, -1.86)
    stump = join(foot, *steps, door, lathe([(2.3, -0.1), (2.25, 0.2)], 'rock', 12)).at(-2.9, 1.2, ry=-4)
    shaft = _broken_drum((1.5, 1.2), 3.2, ('white', 'navy', 'white'), (0,)).at(rx=180, z=3.2)
    lamp = join(
        lathe([(1.7, 3.2), (1.75, 3.45)], 'metal_deep', 12),
        lathe([(0.95, 3.45), (0.95, 4.5)], lambda i, j: ('water_hi', 'straw_hi', 'metal_deep')[j % 3], 9),
        lathe([(1.25, 4.5), (0.7, 5), (0.12, 5.3)], ['navy', 'navy_d'], 9),
        hoop(1.7, 0.06, 'metal', 12, 4).at(z=3.95),
        *(rod(polar(1.7, 45 * k, 3.4), polar(1.7, 45 * k, 3.95), 0.05, 'metal', 4) for k in range(8)),
    )
    fallen = join(_broken_drum((1.2, 1.5), 3.2, ('white', 'navy', 'white'), jags[4:] + jags[:4]).at(rx=180, z=3.2), lamp)
    g = join(stump, fallen.at(ry=90, rz=-24).at(0.9, 1.9, 1.2))
    stones = ((-0.9, -0.9, 0.9), (0.3, 3.6, 1.1), (1.3, -0.4, 0.7), (-4.6, -1.3, 0.8))
    return g.add(
        *(rock((s, s * 0.8, s * 0.6), k, 'beach').at(x, y, rz=60 * k) for k, (x, y, s) in enumerate(stones)),
        tuft(0.5, 1).at(-1.2, -1.7),
    )


def mail_fuselage():
    """An air mail plane as large as a house. One walks through it from end to end, and its roof is gone."""
    ribs, skin = Geo(), Geo()
    radius, low, sides = 2.15, -0.55, 12
    ring = [(math.cos(math.radians(a)) * radius, math.sin(math.radians(a)) * radius + 1.5) for a in range(-45, 226, 27)]
    stations = (-3.2, -1.9, -0.6, 0.7, 2, 3.3)
    for k, y in enumerate(stations):
        size = 1 - 0.05 * max(0, k - 2)
        ribs.add(tube([(x * size, y, z) for x, z in ring], 0.09, 'metal_d', 4, (0, 1, 0)))
    for k, (a, b) in enumerate(zip(stations, stations[1:])):
        for j, (p, q) in enumerate(zip(ring, ring[1:])):
            is_open = 3 <= j <= 6 and (k, j) not in ((0, 3), (4, 4), (4, 5), (4, 6), (3, 6))
            if is_open or (k, j) == (1, 2):
                continue
            color = 'cream' if j in (2, 7) else 'orange_d' if j in (0, 1, 8, 9) else 'orange'
            plate = [
                (x * (1 - 0.05 * max(0, i - 2)), y, z) for (x, z), y, i in ((p, a, k), (p, b, k + 1), (q, b, k + 1), (q, a, k))
            ]
            skin.add(Geo(plate, [range(4)], color).two_sided())
    floor = box(2.9, 6.4, 0.1, 'metal_d', 0).at(0, 0, -0.07)

    def wing(length):
        panel = hull(
            [(x, y, z) for x, w in ((0, 1.15), (length, 0.8)) for y, z in ((-w, 0), (-w * 0.5, 0.2), (w, 0.02), (0, -0.1))],
            'orange',
            0,
        )
        stripe = hull(
            [(x, y, z) for x in (length * 0.6, length * 0.75) for y, z in ((-1, 0.02), (-0.5, 0.24), (1, 0.06))], 'cream'
        )
        return panel.add(stripe)

    fin = prism([(0, 0), (1.9, 0), (2, 2.2), (1.2, 2.3)], 0.16, 'orange', 0.03, 'cream').at(rz=90).at(0.2, 3, 3.1)
    engine = lathe([(0.62, 0), (0.66, 0.9), (0.3, 1.2)], ['cream', 'metal_d'], 8).at(rx=90)
    blades = [prism([(-0.1, 0), (0.1, 0), (0.18, 1.1), (-0.1, 1.2)], 0.06, 'metal_deep').at(ry=120 * k + 20) for k in range(3)]
    motor = engine.add(join(*blades).at(0, -1.2))
    left = join(wing(3.6).mirror(), motor.at(-1.6, -0.7, 0.1)).at(-1.95, -0.5, 1.3, ry=9)
    right = wing(3.1).at(2, -0.2, 1.2, ry=21)
    return join(
        ribs,
        skin,
        floor,
        left,
        right,
        fin,
        vine(1.2).at(1.2, -1.9, 3.4),
        vine(0.9).at(-1.3, 0.7, 3.3),
        moss(1, 0.8).at(-3.6, -0.4, 1.62, ry=9),
    )


def parcel_tower():
    """Tilton's, for parcels by air. It leans over the way like a gate, and its post lies about."""
    g, height = Geo(), 6.2

    def corner(k, share):
        half = 0.95 - 0.35 * share
        return ((-half, half, half, -half)[k], (-half, -half, half, half)[k], height * share)

    levels = [share / 5 for share in range(6)]
    for k in range(4):
        g.add(rod(corner(k, 0), corner(k, 1), 0.11, 'metal_d', 4))
        for i, (a, b) in enumerate(zip(levels, levels[1:])):
            g.add(
                rod(corner(k, a), corner((k + 1) % 4, b), 0.06, 'gold_d', 4),
                rod(corner(k, b), corner((k + 1) % 4, b), 0.06, 'metal_d', 4),
            )
    cabin = join(
        box(2, 2, 1.3, 'gold_d', 0.06, 'gold'),
        box(2.3, 2.3, 0.2, 'metal_deep', 0).at(z=1.3),
        warning_stripes(1.9).at(0, -1.005, 0.08),
    )
    cabin.add(
        emblem(0.42).at(0, -1.005, 0.75),
        rod((0, 0, 1.5), (0, 0, 2.6), 0.05, 'metal', 4),
        box(0.3, 0.3, 0.3, 'lava', 0).at(0, 0, 2.5),
    )
    tower = g.add(cabin.at(0, 0, height - 0.1)).at(ry=68).at(-4.2, 0.6, 0.5, rz=8)
    base = join(
        box(2.6, 2.6, 0.6, 'rock_d', 0.06, 'rock').at(-4.3, 0.6, -0.1, ry=-8),
        rod((0.9, 1.6, -0.1), (0.8, 1.3, 2.7), 0.16, 'wood_d', 6),
    )
    spots = (
        (0.3, -1.6, 0, 20, 1.8),
        (1.6, -2.1, 0, 50, 1.5),
        (2.9, -1.2, 0, -15, 2),
        (3.1, -1.3, 0.6, 25, 1.5),
        (-1.7, -1.9, 0, 65, 1.6),
        (4.4, 1.4, 0, 5, 1.7),
    )
    return join(tower, base, *(parcel().at(x, y, z, rz=turn, s=size) for x, y, z, turn, size in spots))


MODELS = named(
    'wonders', 'wonder', whale, three_master_bow, three_master_stern, ice_shelf, lighthouse, mail_fuselage, parcel_tower
)
