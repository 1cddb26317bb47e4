"""What the sea has delivered, and what the first stages need."""
import random
from functools import partial

from creatures.parts import bulging_eye
from kit.foliage import frond, oval_leaf
from kit.geo import Geo, join
from kit.model import Model, named
from kit.shapes import ball, box, crown, hoop, hull, lathe, polar, rod, stain, tube, vessel
from rigs.mechanism import mechanism
from scenery.bunker import plate
from scenery.carpentry import lashing, log, planks, post, rope_coil, sack
from scenery.plants import fern, tuft, vine
from scenery.rocks import rock
from scenery.ruins import moss
from sets.ancients import beacon
from sets.marks import disc, emblem, flat, lettering, lying, patch, scribble, stroke

OPEN = {'Lid.turn': (-108, 0, 0)}
SUITCASE = mechanism(
    'suitcase',
    {'Lid': (0, 0.3, 0.17)},
    idle=(1, {}),
    open=(0.8, {0.14: {'Lid.turn': (-10, 0, 0)}, 0.26: {}, 0.65: {'Lid.turn': (-120, 0, 0)}, 1: OPEN}),
    close=(0.5, {0: OPEN, 0.7: {}, 0.85: {'Lid.turn': (-6, 0, 0)}}),
)


def suitcase(leather='rust', edge='clay'):
    def half(height):
        straps = box(0.08, 0.63, height + 0.01, 'wood_deep', 0).at(0.26, 0, -0.003).both()
        corners = [box(0.12, 0.12, height + 0.012, 'gold_d', 0.015, 'gold').at(0.4, y, -0.004) for y in (-0.25, 0.25)]
        return join(box(0.9, 0.6, height, leather, 0.03, edge), straps, join(*corners).both())

    stickers = join(disc(0.1, 'water_hi').at(-0.07, 0, 0.1), patch(0.2, 0.13, 'cream').at(0.06, 0, -0.12, ry=14))
    lid = half(0.13).add(lying(stickers).at(z=0.13), box(0.78, 0.48, 0.02, 'cream_d', 0).at(z=-0.012))
    handle = tube([(-0.13, -0.29, 0.1), (-0.11, -0.4, 0.08), (0.11, -0.4, 0.08), (0.13, -0.29, 0.1)], 0.025, 'wood_deep', 5)
    clothes = [box(0.34, 0.42, 0.05, color, 0.02).at(x, 0, 0.16, rz=x * 30) for x, color in ((-0.19, 'navy'), (0.19, 'cream'))]
    clasps = box(0.1, 0.03, 0.09, 'gold', 0.01).at(0.26, -0.32, 0.11).both()
    return join(half(0.17), handle, clasps, *clothes, lid.at(z=0.17).bone('Lid'))


def envelope(color='white', stamp='coral'):
    face = join(stroke([(-0.13, 0.08), (0, -0.02), (0.13, 0.08)], 0.016, 'cream_d'), disc(0.028, stamp, 2, 6).at(z=-0.02))
    return box(0.3, 0.2, 0.012, color, 0).add(lying(face).at(z=0.008))


def letters(count=7, seed=1):
    rnd = random.Random(seed)
    kinds = (('white', 'coral'), ('cream', 'navy'), ('white', 'water_d'))
    return join(
        *(
            envelope(*kinds[k % 3]).at(0.36 * (k - count / 2), rnd.uniform(-0.4, 0.4), 0.002 * k, rz=rnd.uniform(-60, 60))
            for k in range(count)
        )
    )


def mail_sacks():
    def mail_sack(size):
        label = join(patch(0.24, 0.16, 'white'), stroke([(-0.1, 0.06), (0, -0.02), (0.1, 0.06)], 0.02, 'coral', 2))
        band = lathe([(0.505, 0.24), (0.485, 0.44)], 'navy', 8, (False, False))
        return join(sack(1), band, label.at(0, -0.455, 0.34, rx=-5)).at(s=size)

    spilt = mail_sack(0.62).at(0.5, 0, 0.28, rx=82, rz=32)
    return join(mail_sack(0.8).at(-0.25, 0.15), mail_sack(0.6).at(-0.75, -0.25, rz=-20), spilt, letters(3, 4).at(1.05, -0.85))


def name_board():
    """The mail boat's, stuck in the sand."""
    outline = ((-1.05, 0), (0.9, 0), (1.08, 0.14), (0.96, 0.26), (1.12, 0.48), (-1.05, 0.48), (-1.2, 0.24))
    board = hull([(x, y, z) for x, z in outline for y in (0, 0.08)], 'navy', 0.015, 'cream')
    board.add(lettering('PUNCTUAL', 0.25, 'gold').at(-0.05, 0, 0.24))
    return join(board.at(0, -0.1, 0.06, rx=-38, ry=-6), rock((0.8, 0.5, 0.4), 3, 'beach').at(0.5, 0.3))


def perch():
    """The parrot's feet go 1.25 m up, over the origin."""
    cup = vessel([(0.05, 0), (0.11, 0.06), (0.12, 0.13), (0.1, 0.13), (0.09, 0.1)], 'wood_deep', 'gold', 7)
    pennant = Geo([(0, 0, 0), (0.12, 0, -0.26), (0.24, 0, 0)], [(0, 1, 2)], 'coral').two_sided()
    return join(
        post(0.2, 0, 1.3, 0.05),
        log((-0.36, 0, 1.21), (0.55, 0, 1.21), 0.04, 'wood'),
        rod((0.2, 0, 0.85), (-0.15, 0, 1.2), 0.025, 'wood_d', 4),
        lashing((0.2, 0, 1.21)),
        cup.at(0.46, 0, 1.23),
        pennant.at(-0.36, -0.03, 1.2),
        *(rock((0.3, 0.26, 0.2), k, 'beach').at(*polar(0.17, 120 * k)).at(0.2) for k in range(3)),
    )


def compass(needle=0):
    face = join(disc(0.085, 'cream'), stroke([(0, 0), (0, 0.06)], 0.025, 'coral', 2).at(ry=needle))
    return lathe([(0.11, 0), (0.11, 0.04)], 'gold_d', 8).add(lying(face).at(z=0.04))


def pocket_compass():
    """The pilot's, 0.6 m across, for a look from close by. Its needle is far from north."""
    case = lathe([(0.27, 0), (0.3, 0.03), (0.3, 0.08)], 'gold_d', 16)
    ticks = (stroke([(0, 0.2 - 0.03 * (k % 3 == 0)), (0, 0.23)], 0.012, 'ink', 2).at(ry=30 * k) for k in range(1, 12))
    needle = join(*(flat([(-0.035, 0), (0.035, 0), (0, 0.2)], color, 3).at(ry=turn) for color, turn in (('coral', 55), ('ink', 235))))
    face = join(disc(0.26, 'cream', n=16), *ticks, lettering('N', 0.06, 'ink', 2).at(z=0.2), needle, disc(0.02, 'gold', 4))
    return case.add(lying(face).at(z=0.08), hoop(0.28, 0.022, 'gold', 16, 4).at(z=0.085), hoop(0.06, 0.016, 'gold', 8, 4).at(0, 0.35, 0.04))


def container():
    """Burst open at its right end. Every needle points the same way."""
    g = join(box(3.6, 1.7, 1.7, 'gold_d', 0), patch(1.5, 1.5, 'ink').at(1.8, 0, 0.85, rz=90))
    g.add(*(box(0.13, 1.78, 1.74, 'straw', 0).at(0.32 * k) for k in range(-5, 6)))
    g.add(*(plate(0.16, 0.16, 1.8, 'rust').at(1.78, y).both() for y in (-0.83, 0.83)))
    g.add(*(box(3.6, 0.14, 0.14, 'rust', 0).at(0, y, z) for y in (-0.84, 0.84) for z in (0, 1.64)))
    sign = join(box(2.5, 0.06, 0.76, 'metal_deep', 0, mid=True).at(y=0.03), emblem(0.3).at(-0.88))
    g.add(sign.add(lettering('TILTON', 0.34, 'cream').at(0.32)).at(0, -0.93, 0.95), moss(1.3, 1).at(-1, 0.1, 1.74))
    leaf = join(plate(0.8, 0.08, 1.6, 'gold_d'), rod((0.2, -0.06, 0.05), (0.2, -0.06, 1.55), 0.025, 'metal', 4)).at(0.4)
    g.add(leaf.at(1.84, 0.82, 0.08, rz=25), vine(1.1).at(-1.5, -0.94, 1.7))
    spots = ((2.1, -0.3, 0), (2.3, 0.1, 0), (2.45, -0.55, 0), (2.05, -0.75, 0), (2.75, -0.15, 0), (2.5, -1.05, 0))
    return g.at(z=-0.08, ry=2).add(*(compass(20).at(*spot, s=1.2) for spot in spots), fern(0.8, 1, 6).at(-2, -0.9))


def giant_leaf():
    """A plant, though one leaf would do for a roof. The stalk's foot is the origin."""
    green = ('leaf', 'leaf_d', 'leaf_deep')
    stalk = tube([(0, 0, -0.05), (0, -0.03, 0.9), (0, -0.12, 1.7)], [0.11, 0.08, 0.05], 'leaf', 6, (1, 0, 0))
    blades = (
        frond(length, 0.36 * length, 22, -38, green, 9, 0.86, 0.22, 0.04).at(0, -0.12, height, rz=turn)
        for length, height, turn in ((1.9, 1.68, 180), (1.5, 1.6, 62), (1.6, 1.5, 296))
    )
    return join(stalk, *blades, crown(4, lambda k, r: oval_leaf(0.7, green).at(rx=35)))


def root_ramp():
    """Rises by 2 m over 4 m, away from the camera; the origin is its foot."""
    g = hull([(x, y, z) for x in (-0.85, 0.85) for y, z in ((0.1, 0), (4, 0), (4, 1.9))], 'dirt_d')
    for k, x in enumerate((-0.9, -0.55, -0.18, 0.18, 0.55, 0.9)):
        sway = (0.1, -0.1)[k % 2]
        path = [
            (x * 1.25, -0.45, -0.05),
            *((x + sway * (-1) ** i, 0.1 + 0.97 * i, 0.02 + 0.47 * i) for i in range(5)),
            (x, 4.4, 1.8),
        ]
        g.add(tube(path, [0.05, 0.15, 0.19, 0.2, 0.21, 0.22, 0.16], ('wood_d', 'wood')[k % 2], 6))
    g.add(
        *(
            tube(
                [(0.95, y, y * 0.47), (1.3, y - 0.2, y * 0.3), (1.4, y - 0.5, -0.05)], [0.16, 0.13, 0.07], 'wood_d', 5, (0, 1, 0)
            ).both()
            for y in (1.6, 3.2)
        )
    )
    return g.add(
        fern(0.7, 2, 6).at(1.35, 0.3),
        tuft(0.4).at(-1.3, 0.4),
        *(moss(0.7, 0.8).at(x, y, y * 0.485 + 0.12, rx=26) for x, y in ((-0.7, 1.2), (0.65, 2.9))),
    )


def far_peak():
    """Ash Peak in small, on a bank of mist, to be seen from the lookout."""
    rnd = random.Random(2)
    profile = [(2.6, 0), (1.7, 1), (1.1, 2.4), (0.8, 3.6), (0.66, 3.6), (0.55, 3.45)]
    cone = vessel(profile, lambda i, j: ('ash_d', 'ash', 'rock_d', 'rock', 'ash_d')[i], 'lava', 11)
    for corner in cone.v:
        corner.xy *= rnd.uniform(0.9, 1.1) if corner.z < 3 else 1
    shoulders = [
        lathe([(r, 0), (r * 0.5, h * 0.6), (0.05, h)], ['ash_d', 'ash'], 6).at(x, y)
        for x, y, r, h in ((-2, 0.3, 1.3, 2.3), (2.1, 0.1, 1.1, 1.8), (0.9, -1.5, 0.7, 1.4))
    ]
    mist = [
        ball(rnd.uniform(0.45, 0.95), 'steam', 9, 4, 0.6).at(*polar(rnd.uniform(2, 2.6), 150 + 24 * k, 0.2)).at(s=(1.25, 1, 1))
        for k in range(11)
    ]
    return cone.add(*shoulders, *mist, beacon(plain=True).at(-0.25, -0.55, 3.56, s=(0.3, 0.3, 0.42)))


def jetty():
    """Runs from the origin towards the camera; its deck is 0.35 m up."""
    g = planks(4, 1.4, 13).at(0, -2, 0.3, rz=90).add(rod((0.5, 0, 0.24), (0.5, -4, 0.24), 0.07, 'wood_deep', 4).both())
    for y in (-0.3, -2, -3.8):
        g.add(join(log((0.74, y, -1.2), (0.74, y, 0.7), 0.1), lashing((0.74, y, 0.52), 0.12)).both())
    return g.add(rope_coil().at(0.25, -3.3, 0.36))


def landing():
    """The jetty of a ferry that comes to dry land. It stands on its middle."""
    return jetty().at(y=2)


def egg(color='cream'):
    return lathe([(0.07, 0), (0.16, 0.07), (0.185, 0.19), (0.14, 0.34), (0.05, 0.43)], color, 8)


def eggs():
    """Old Ironclaw's. One has hatched far enough to look out."""
    rim = hoop(0.62, 0.16, ['sand_d', 'sand_wet'], 10).at(z=0.04)
    weed = [
        frond(0.5, 0.08, 20, -25, ('leaf_d', 'leaf_deep', 'leaf_deep'), 3).at(*polar(0.6, a, 0.17), rz=a - 40)
        for a in range(10, 360, 72)
    ]
    clutch = [egg(('pink', 'cream')[k % 2]).at(ry=12).at(*polar(0.3, 72 * k - 18), rz=72 * k) for k in range(4)]
    hatched = vessel([(0.07, 0), (0.16, 0.07), (0.185, 0.22), (0.15, 0.2)], 'cream', 'orange', 8)
    hatched.add(bulging_eye((0.06, -0.03, 0.25), 0.055, (0, -1, 0.5)).both())
    return join(stain(0.7, 'sand_wet'), rim, *weed, *clutch, hatched.at(0, -0.3))


def parcel():
    tag = join(patch(0.17, 0.12, 'white'), scribble(0.12, 3, 0.03, 'navy', 2).at(z=0.03))
    strings = join(box(0.035, 0.42, 0.32, 'rope', 0), box(0.54, 0.035, 0.32, 'rope', 0))
    bow = hoop(0.055, 0.016, 'rope', 6).at(0.06, 0, 0.34, ry=-20).both()
    return join(box(0.52, 0.4, 0.31, 'straw_d', 0.02, 'straw'), strings, bow, lying(tag).at(0.14, -0.1, 0.31))


def parcel_open():
    """She had ordered a spare bulb."""
    paper = hull([(*polar(0.55 - 0.1 * (k % 2), 45 * k).xy, z) for k in range(8) for z in (0, 0.015)], 'straw_d')
    flaps = [box(0.44, 0.2, 0.015, 'straw', 0).at(y=-0.1).at(0, -0.21, 0.25, rx=-25).at(rz=90 * k) for k in range(4)]
    bulb = join(ball(0.11, 'water_hi', 8, 4).at(z=0.2), lathe([(0.05, 0), (0.055, 0.12)], 'metal', 6))
    string = tube([(0.3, -0.3, 0.02), (0.55, -0.45, 0.02), (0.7, -0.25, 0.02), (0.85, -0.4, 0.02)], 0.016, 'rope', 4)
    return join(
        paper,
        box(0.44, 0.44, 0.25, 'straw', 0),
        lying(patch(0.38, 0.38, 'wood_d')).at(z=0.25),
        *flaps,
        bulb.at(z=0.18, ry=20),
        string,
    )


MODELS = [
    Model('places/poi_suitcase', suitcase, 'prop', SUITCASE),
    Model('places/poi_suitcaseSpare', partial(suitcase, 'water_deep', 'water_d'), 'prop', SUITCASE),
] + named(
    'sets', 'prop', letters, mail_sacks, name_board, perch, container, giant_leaf, root_ramp, jetty, eggs, parcel, parcel_open
)
MODELS += [Model('sets/far_peak', far_peak, 'prop', smooth=42), Model('sets/compass', pocket_compass, 'prop')]
MODELS += named('sets', 'prop', landing)
