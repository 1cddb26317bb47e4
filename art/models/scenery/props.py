"""What lies on the beach, and what people have left in the wild."""
import math

import bmesh
from mathutils import Vector

from kit.geo import Geo, from_bm, join
from kit.model import Model, models
from kit.shapes import ball, box, decal, hoop, hull, prism, rod, stack, tube, wedge
from scenery.carpentry import barrel, crate, fence, flag, lashing, log, planks, post, thatch, torch


def stump(h=0.55, r=0.26):
    """Cut trunk: the parrot's perch."""
    g = stack([(-0.05, r * 1.35, r * 1.3), (0.1, r * 1.08, r * 1.05), (h - 0.04, r, r), (h, r * 0.9, r * 0.9)], 'wood_d', 9)
    return g.paint(lambda c, n, s: 'straw_hi' if n.z > 0.9 else s).add(
        stack([(h, r * 0.55, r * 0.55), (h + 0.006, r * 0.5, r * 0.5)], 'wood', 9, caps=(False, True))
    )


def driftwood(length=1.5):
    pts = [(-length / 2, 0, 0.1), (-length * 0.2, 0.05, 0.13), (length * 0.2, -0.03, 0.13), (length / 2, 0.06, 0.16)]
    g = tube(pts, [0.1, 0.14, 0.13, 0.09], lambda i, j: 'rope' if j in (1, 2) else 'cream_d', 7)
    g.add(
        tube(
            [(length * 0.12, 0, 0.16), (length * 0.2, 0.12, 0.36), (length * 0.22, 0.16, 0.48)],
            [0.06, 0.045, 0.02],
            'rope',
            5,
            (1, 0, 0),
        )
    )
    return g


def boat():
    """Beached rowing boat, 2.2 m; open shell with thickness."""
    n, g = 9, Geo()
    prof = [(-1.1, 0.3, 0.2), (-0.8, 0.42, 0.06), (-0.3, 0.5, 0), (0.35, 0.46, 0.02), (0.85, 0.27, 0.12), (1.12, 0.03, 0.3)]
    for shell, (dx, dz) in enumerate(((0, 0), (-0.05, 0.06))):
        for y, w, low in prof:
            top = 0.46 + 0.16 * max(0, y) ** 2
            for j in range(n):
                a = math.pi * j / (n - 1)
                z = top - (top - low - dz) * math.sin(a) ** 0.7
                g.v.append(
                    Vector((max(0.01, w + dx) * math.cos(a), y - (0.06 * shell if y > 1 else -0.05 * shell if y < -1 else 0), z))
                )
    m = len(prof) * n
    for i in range(len(prof) - 1):
        for j in range(n - 1):
            q = (i * n + j, i * n + j + 1, i * n + n + j + 1, i * n + n + j)
            g.f += [q, tuple(m + k for k in q[::-1])]
            g.c += ['coral' if j in (0, n - 2) else 'cream' if j in (1, n - 3) else 'cream_d', 'wood' if j % 2 else 'straw_d']
        for j in (0, n - 1):
            q = (i * n + j, i * n + n + j, m + i * n + n + j, m + i * n + j)
            g.f.append(q if j == 0 else q[::-1])
            g.c.append('wood_hi')
    g.f += [tuple(range(n)), tuple(range(m + n - 1, m - 1, -1)), (n - 1, 0, m, m + n - 1)]
    g.c += ['wood_d', 'wood', 'wood_hi']
    g.w = [{} for _ in g.v]
    bm = g.bm()
    bmesh.ops.recalc_face_normals(bm, faces=bm.faces)
    keep = list(g.c)
    g = from_bm(bm, 'wood')
    g.c = keep
    for y, w in ((-0.55, 0.84), (0.2, 0.88)):
        g.add(box(w, 0.2, 0.05, 'wood', 0.01, 'wood_hi').at(0, y, 0.3))
    g.add(
        hull(
            [(x, y, z) for x in (-0.035, 0.035) for y, z in ((1.04, 0.34), (1.04, 0.7), (1.15, 0.3), (1.17, 0.72))],
            'wood_d',
            0.01,
            'wood',
        )
    )
    return g.add(box(0.66, 0.05, 0.3, 'wood_d', 0.01, 'wood_hi').at(0, -1.1, 0.18))


def boat_holed():
    """What a reef leaves of it."""
    g = boat()
    reaches = (1, 0.7, 0.9, 0.6, 1, 0.8, 0.9, 0.5, 0.8, 0.6, 1, 0.7)
    torn = [(math.cos(math.tau * k / 12) * reach, math.sin(math.tau * k / 12) * reach) for k, reach in enumerate(reaches)]
    return g.add(decal(g, (0, -0.18, 0.1), (0, 0, -1), (0.27, 0.24), 'ink', up=(0, 1, 0), shape=torn))


def starfish(r=0.14):
    pts = [
        (
            (r if k % 2 == 0 else r * 0.42) * math.sin(math.pi * k / 5),
            (r if k % 2 == 0 else r * 0.42) * math.cos(math.pi * k / 5),
            0,
        )
        for k in range(10)
    ]
    f = [(10, (k + 1) % 10, k) for k in range(10)]
    return Geo(pts + [(0, 0, r * 0.3)], f, ['coral', 'fire_d'] * 5).paint(lambda c, n, s: 'coral' if s == 'coral' else 'coral_d')


def tap_marker(r=0.34):
    """Where the player tapped: cream ring with four ticks, drawn on the ground."""
    g, n = Geo(), 20
    for k in range(n):
        for q in (r * 0.8, r):
            g.v.append(Vector((q * math.cos(math.tau * k / n), q * math.sin(math.tau * k / n), 0.012)))
        a, b = 2 * k, 2 * ((k + 1) % n)
        g.f.append((a, a + 1, b + 1, b))
    g.c, g.w = ['white'] * n, [{} for _ in g.v]
    for k in range(4):
        g.add(
            Geo([(r * 1.1, 0, 0.012), (r * 1.42, -0.07, 0.012), (r * 1.42, 0.07, 0.012)], [(0, 1, 2)], 'white').at(rz=45 + 90 * k)
        )
    return g


def hut():
    g = box(2.3, 2.3, 0.12, 'wood_d', 0.02, 'wood').at(z=0.22)
    for x in (-1, 1):
        for y in (-1, 1):
            g.add(tube([(x * 1.0, y * 1.0, -0.05), (x * 1.0, y * 1.0, 1.7)], [0.1, 0.085], 'wood_deep', 6, (0, 1, 0)))
    for k in range(4):
        for i in range(7):
            if k == 0 and i in (3, 4):
                continue
            x = (i - 3) * 0.27
            g.add(
                box(0.255, 0.07, 1.3, ('wood', 'straw_d', 'wood')[(i + k) % 3], 0.014, 'wood_hi').at(x, -0.95, 0.33).at(rz=90 * k)
            )
    g.add(box(0.56, 0.04, 1.2, 'ink', 0).at(0.135, -0.9, 0.33), box(0.66, 0.4, 0.16, 'wood', 0.015, 'wood_hi').at(0.135, -1.3))
    g.add(thatch(1.5, 1.42, 1.85, 0.98, 1), thatch(1.14, 1.78, 2.2, 0.6, 2, 7), thatch(0.76, 2.12, 2.6, 0.06, 3, 5))
    return g.add(ball(0.09, 'coral', 6, 4).at(z=2.64))


def shell(r=0.16, colors=('cream', 'blush')):
    rim = [
        (r * 1.5 * math.sin(a), -r * 1.5 * math.cos(a) + r * 0.7, 0.03 * (k % 2))
        for k, a in enumerate(math.radians(d) for d in range(-56, 57, 14))
    ]
    ribs = [(0, r * 0.7, 0.01), *((x * 0.6, (y - r * 0.7) * 0.6 + r * 0.7, r * 0.4 + z) for x, y, z in rim), *rim]
    faces = [f for k in range(1, 9) for f in ((0, k, k + 1), (k, k + 9, k + 10, k + 1))] + [(0, 10, 1), (0, 9, 18)]
    return Geo(ribs, faces, [colors[k // 2 % 2] for k in range(18)]).add(
        box(r * 0.7, r * 0.3, r * 0.15, colors[1], 0).at(0, r * 0.7)
    )


def wreck():
    """The bow of a ship, half sunk in the sand."""
    g = tube([(0, 1.8, -0.05), (0, -0.9, 0.05), (0, -1.7, 0.6), (0, -2.0, 1.6)], 0.12, 'wood_deep', 4, (1, 0, 0))
    ribs = [(1.5, 1.15, 0.9), (0.8, 1.2, 1.35), (0.1, 1.15, 1.5), (-0.6, 0.95, 1.5), (-1.25, 0.6, 1.5)]
    side = join(
        *(
            tube([(0, y, 0), (w * 0.7, y, 0.2), (w, y, h * 0.6), (w * 1.02, y, h)], 0.07, 'wood_d', 4, (0, 1, 0))
            for y, w, h in ribs
        )
    )
    for z, first, color in ((0.45, 0, 'wood'), (0.76, 1, 'straw_d'), (1.07, 2, 'wood'), (1.36, 3, 'navy')):
        path = [(w * min(1.07, 0.74 + z * 0.42), y, z) for y, w, _ in ribs[first:]] + [(0.06, -1.5 - z * 0.33, z + 0.08)]
        side.add(tube(path, [(0.04, 0.19)] * len(path), color, 4, turn=0.5))
    sail = Geo(
        [
            (-0.9, 0, 0),
            (0.9, 0, 0),
            (0.8, -0.1, -0.6),
            (0.45, -0.15, -0.45),
            (0.1, -0.2, -1.1),
            (-0.3, -0.15, -0.7),
            (-0.8, -0.1, -0.95),
        ],
        [range(7)],
        'cream',
    ).two_sided()
    mast = join(log((0, 0, 0), (0, 0, 2.9), 0.1), log((-1, -0.1, 2.5), (1, -0.1, 2.5), 0.055), sail.at(0, -0.15, 2.48))
    deck = [
        box(width, 0.24, 0.05, ('wood', 'straw')[k % 2], 0.012, 'wood_hi').at(shift, -1.5 + 0.25 * k, 1.15)
        for k, (width, shift) in enumerate(((0.7, 0), (1.2, 0), (1.5, 0), (1.8, 0), (2, 0), (1.3, -0.42), (0.8, -0.75)))
    ]
    bowsprit = log((0, -1.3, 1.2), (0, -2.7, 1.85), 0.07)
    ship = g.add(side.both(), *deck, bowsprit, mast.at(0, 0.3, rx=-10, ry=8)).at(z=-0.12, ry=9)
    return ship.add(barrel(0.7).at(0.1, 1.2, 0.25, ry=80, rz=30), crate(0.55).at(-1.5, 0.9, -0.08, rx=12, rz=25)).at(rz=50)


def raft():
    g = join(
        *(log((x * 0.24, -1 + 0.06 * (x % 2), 0.1), (x * 0.24, 1, 0.1), 0.125, ('wood_d', 'wood')[x % 2]) for x in range(-3, 4))
    )
    g.add(
        *(rod((-0.9, y, 0.24), (0.9, y, 0.24), 0.05, 'rope') for y in (-0.65, 0.65)),
        post(0, 0.2, 2.2),
        log((-0.75, 0.12, 2), (0.75, 0.12, 2), 0.035)
    )
    return g.add(_sail(0.68, [(0.1, 2), (-0.08, 1.7), (-0.14, 1.4), (-0.1, 1.1), (0.06, 0.8)]))


def _sail(reach, rows, colors=('cream', 'coral')):
    """Cloth between (y, z) and (y, z), striped, `reach` to each side."""
    return join(
        *(
            Geo([(-reach, y0, z0), (reach, y0, z0), (reach, y1, z1), (-reach, y1, z1)], [range(4)], colors[k % 2]).two_sided()
            for k, ((y0, z0), (y1, z1)) in enumerate(zip(rows, rows[1:]))
        )
    )


def _ship_hull(deck, keel):
    sides = [(x * s, y, z) for x, y, z in deck for s in (-1, 1)]
    rail = [(x * 1.04, y * 1.02, z + dz) for x, y, z in sides for dz in (-0.12, 0.1)]
    return join(hull(sides + [(x * s, y, 0) for x, y in keel for s in (-1, 1)], 'navy'), hull(rail, 'cream_d'))


def _ship_mast(y, top, reach):
    return post(0, y, top).add(log((-reach, y - 0.08, top - 0.3), (reach, y - 0.08, top - 0.3), 0.05))


def _ship_fore():
    sail = _sail(1.3, [(-0.98, 4.7), (-1.4, 4), (-1.55, 3.2), (-1.5, 2.4), (-1.2, 1.75)])
    jib = Geo([(0, -3.9, 1.95), (0, -1, 4.2), (0, -1.5, 1.9)], [range(3)], 'white').two_sided()
    return join(_ship_mast(-0.9, 5, 1.35), sail, jib, log((0, -2.6, 1.45), (0, -4, 1.95), 0.06))


def _ship_aft():
    return _ship_mast(1.3, 4.2, 1.1).add(_sail(1.05, [(1.22, 3.9), (0.9, 3.3), (0.8, 2.7), (0.9, 2.1), (1.1, 1.7)]))


def ship():
    """The mail boat under sail, to be seen from afar; 6 m long."""
    deck = [(0.85, 1.5, 1.1), (0.95, 0.2, 1), (0.8, -1.4, 1.1), (0.65, 2.6, 1.35), (0.05, -3, 1.5)]
    return join(_ship_hull(deck, [(0.4, 1.6), (0.45, -0.6), (0.03, -2.2)]), _ship_fore(), _ship_aft())


def _splinters(towards):
    """What sticks out where a hull has broken."""
    return join(
        *(
            log((x, 0.2 - towards * 0.2, z), (x * 1.1, 0.2 + towards * reach, z + 0.06), 0.07, 'wood')
            for x, z, reach in ((-0.7, 0.8, 0.5), (-0.35, 0.45, 0.3), (0.05, 0.85, 0.65), (0.4, 0.3, 0.35), (0.72, 0.75, 0.45))
        )
    )


def ship_bow():
    """With `ship_stern` the mail boat once more, but she breaks."""
    deck = [(0.95, 0.2, 1), (0.8, -1.4, 1.1), (0.05, -3, 1.5)]
    return join(_ship_hull(deck, [(0.44, 0.2), (0.45, -0.6), (0.03, -2.2)]), _ship_fore(), _splinters(1))


def ship_stern():
    deck = [(0.95, 0.2, 1), (0.85, 1.5, 1.1), (0.65, 2.6, 1.35)]
    return join(_ship_hull(deck, [(0.44, 0.2), (0.4, 1.6)]), _ship_aft(), _splinters(-1))


def ship_trader():
    """Another ship: nobody shall take her for the one that was lost."""
    return ship().recolor(navy='wood_d', cream_d='straw_hi', cream='water', coral='water', white='water_hi')


def signpost():
    board = prism([(-0.34, -0.1), (0.26, -0.1), (0.42, 0), (0.26, 0.1), (-0.34, 0.1)], 0.05, 'wood', 0.012, 'wood_hi')
    return join(
        post(0, 0, 1.35),
        board.at(0.08, -0.07, 1.12, ry=-5),
        board.recolor(wood='coral', wood_hi='blush').at(-0.08, -0.07, 0.84, ry=-4, rz=180),
    )


def gate():
    wing = join(
        planks(1.46, 0.8, 5, 0.045).at(0, 0, 0.52, rx=90), box(1.4, 0.05, 0.1, 'wood_d', 0, mid=True).at(0, -0.07, 0.52, ry=-22)
    )
    return join(
        post(-0.8, 0, 1.15, 0.08),
        post(0.8, 0, 1.15, 0.08),
        lashing((-0.78, 0, 0.3), 0.11),
        lashing((-0.78, 0, 0.8), 0.11),
        wing,
    )


def bridge():
    g = planks(3.0, 1.3, 10)
    for corner in g.v:
        corner.z += 0.3 * (1 - (corner.x / 1.5) ** 2)
    rail = join(
        *(post(x, -0.62, z) for x, z in ((-1.4, 0.75), (0, 1.0), (1.4, 0.75))),
        tube([(x, -0.62, z) for x, z in ((-1.4, 0.66), (-0.7, 0.68), (0, 0.9), (0.7, 0.68), (1.4, 0.66))], 0.03, 'rope', 4)
    )
    return g.add(rail, rail.at(y=1.24))


def totem():
    g = Geo()
    for k, (color, trim) in enumerate((('wood_d', 'water'), ('wood', 'coral'), ('wood_d', 'gold'))):
        head = box(0.56, 0.5, 0.58, color, 0.05, 'wood_hi')
        eye = join(
            box(0.15, 0.03, 0.12, 'cream', 0),
            box(0.06, 0.05, 0.08, 'ink', 0).at(z=0.02),
            box(0.2, 0.06, 0.05, trim, 0).at(z=0.13),
        ).at(0.14, -0.25, 0.32)
        head.add(
            eye.both(),
            wedge([(0.06, -0.25, 0.24), (0.03, -0.25, 0.42), (0, -0.44 if k == 2 else -0.32, 0.24)], trim),
            box(0.32, 0.03, 0.08, 'ink' if k else 'cream', 0).at(0, -0.25, 0.1),
        )
        g.add(head.at(z=0.58 * k))
    return g.add(
        prism(
            [(0.25, 0), (0.6, 0.05), (0.62, 0.15), (0.76, 0.2), (0.76, 0.3), (0.9, 0.42), (0.25, 0.36)],
            0.07,
            'water',
            0.012,
            'cream',
        )
        .at(z=1.25)
        .both()
    )


def bones():
    g = tube([(0, -0.7, 0.06), (0, 0, 0.09), (0, 0.9, 0.05)], [0.05, 0.07, 0.03], 'cream_d', 5)
    for y, s in ((-0.35, 0.85), (-0.08, 1), (0.2, 0.92), (0.46, 0.7)):
        g.add(
            tube(
                [(0, 0, 0.06), (0.34, 0, 0.14), (0.44, 0, 0.42), (0.24, 0, 0.72)],
                [0.04, 0.05, 0.045, 0.012],
                'cream',
                4,
                (0, 1, 0),
            )
            .at(y=y, s=s)
            .both()
        )
    skull = wedge([(0.17, -0.7, 0), (0.19, -0.8, 0.22), (0.1, -0.7, 0.3), (0.08, -1.2, 0.13), (0.09, -1.22, 0)], 'cream', 0.015)
    side = join(
        decal(skull, (0.13, -0.9, 0.17), (-1, 0.4, -0.5), (0.05, 0.045), 'ink', n=6),
        tube([(0.14, -0.76, 0.22), (0.36, -0.76, 0.27), (0.42, -0.82, 0.48)], [0.055, 0.045, 0.006], 'rope', 5),
    )
    return g.add(skull, side.both())


def hollow_log():
    g = tube(
        [(-0.9, 0, 0.27), (0, 0.04, 0.29), (0.9, 0, 0.27)],
        [0.3, 0.31, 0.27],
        lambda i, j: 'grass_d' if j == 1 + i else 'wood_d',
        8,
    )
    ends = [
        join(
            rod((x, 0, 0.27), (x * 1.01, 0, 0.27), r, 'wood_hi', 8),
            rod((x, 0, 0.27), (x * 1.02, 0, 0.27), r * 0.68, 'wood_deep', 8),
        )
        for x, r in ((-0.9, 0.29), (0.9, 0.26))
    ]
    return g.add(*ends, log((-0.2, 0, 0.45), (-0.35, -0.12, 0.78), 0.08))


def cairn():
    stones = ((0.36, 'fur_d'), (0.29, 'fur'), (0.22, 'fur_hi'), (0.15, 'fur'))
    g, z = Geo(), 0
    for k, (r, color) in enumerate(stones):
        g.add(ball(r, color, 7, 3, 0.5).at(0.03 * (-1) ** k, 0, z + r * 0.42, rz=k * 40))
        z += r * 0.9
    return g.add(flag(1.5).at(0.3, 0.2))


def life_ring():
    return hoop(0.26, 0.085, ('coral', 'coral', 'white'), 12, 6).at(z=0.1, rx=8)


PROPS = {
    'boat': boat,
    'boat_holed': boat_holed,
    'wreck': wreck,
    'raft': raft,
    'ship': ship,
    'ship_bow': ship_bow,
    'ship_stern': ship_stern,
    'ship_trader': ship_trader,
    'driftwood': driftwood,
    'stump': stump,
    'hollow_log': hollow_log,
    'starfish': starfish,
    'shell': shell,
    'life_ring': life_ring,
    'crate': crate,
    'barrel': barrel,
    'signpost': signpost,
    'fence': fence,
    'gate': gate,
    'bridge': bridge,
    'torch': torch,
    'flag': flag,
    'totem': totem,
    'bones': bones,
    'cairn': cairn,
    'tap_marker': tap_marker,
}
MODELS = models('props', 'prop', PROPS) + [Model('props/hut', hut, 'hut')]
