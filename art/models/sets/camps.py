"""What people leave where they have sat, slept, dug and measured."""
from kit.geo import Geo, join
from kit.model import named
from kit.shapes import ball, box, hoop, lathe, polar, prism, rod, tube
from scenery.carpentry import planks, post
from sets.marks import disc, emblem, patch, scribble, stroke


def blanket():
    """Checked, for a picnic: 2 m wide."""
    colors = ('cream', 'cactus', 'cactus_d')
    squares = [box(0.4, 0.4, 0.03, colors[x % 2 + y % 2], 0).at(0.4 * x - 0.8, 0.4 * y - 0.6) for x in range(5) for y in range(4)]
    fold = box(0.4, 0.44, 0.05, 'cactus_hi', 0).at(0.8, 0.58, 0.02, rz=18)
    return join(*squares, fold)


def bedroll():
    """Somebody has slept in it. The pillow is not included."""
    turned = box(0.74, 0.34, 0.12, 'navy_d', 0.03).at(0, 0.34, 0.1, rx=5)
    return join(box(0.84, 1.9, 0.08, 'straw_d', 0.02, 'straw'), box(0.8, 1.15, 0.14, 'navy', 0.04).at(0, -0.32, 0.06), turned)


def pillow():
    return box(0.56, 0.34, 0.18, 'white', 0.07, 'cream').at(ry=3)


def deck_chair():
    """Striped cloth between two frames, as one sits in it."""
    cloth = join(
        *(
            tube([(x, -0.5, 0.36), (x, -0.1, 0.22), (x, 0.45, 0.86)], [(0.06, 0.012)] * 3, color, 4, turn=0.5)
            for x, color in zip((-0.22, -0.11, 0, 0.11, 0.22), ('cream', 'gold_d') * 3)
        )
    )
    frame = join(
        rod((0.32, -0.52, 0.36), (0.32, 0.34, 0), 0.03, 'wood_d', 4), rod((0.32, 0.47, 0.88), (0.32, -0.3, 0), 0.03, 'wood', 4)
    ).both()
    bars = [rod((-0.34, y, z), (0.34, y, z), 0.03, 'wood_d', 4) for y, z in ((-0.51, 0.36), (0.46, 0.87))]
    return join(cloth, frame, *bars)


def field_table():
    """Its top is 0.62 m up."""
    leg = rod((0.42, -0.26, 0), (0.42, 0.26, 0.58), 0.03, 'wood_d', 4)
    return join(planks(1.15, 0.72, 4).at(z=0.56), leg.both(), leg.both().at(rz=180))


def washing_line():
    """Five things, and one sock."""
    line = [(-1.5, 0, 1.5), (-0.5, 0, 1.38), (0.5, 0, 1.38), (1.5, 0, 1.5)]
    shirt = [(-0.13, 0), (0.13, 0), (0.28, -0.12), (0.22, -0.24), (0.15, -0.18), (0.15, -0.52), (-0.15, -0.52), (-0.15, -0.18)]
    shirt += [(-0.22, -0.24), (-0.28, -0.12)]
    trousers = [(-0.17, 0), (0.17, 0), (0.2, -0.6), (0.04, -0.6), (0, -0.2), (-0.04, -0.6), (-0.2, -0.6)]
    sock = [(-0.05, 0), (0.05, 0), (0.05, -0.2), (0.15, -0.25), (0.13, -0.32), (-0.05, -0.3)]
    sheet = [(-0.26, 0), (0.26, 0), (0.28, -0.66), (-0.24, -0.62)]
    wash = (
        (-1.08, shirt, 'coral'),
        (-0.55, trousers, 'navy'),
        (0.02, sheet, 'cream'),
        (0.5, sock, 'gold'),
        (0.95, shirt, 'white'),
    )
    hung = [prism(outline, 0.03, color).at(x, 0, 1.37 + 0.05 * abs(x), rx=6, s=1.25) for x, outline, color in wash]
    return join(post(-1.5, 0, 1.55, 0.05), post(1.5, 0, 1.55, 0.05), tube(line, 0.015, 'rope', 3), *hung)


def dig():
    """A square of earth taken off between strings, with a bone in it and a number beside."""
    edges = [box(2.1, 0.22, 0.1, 'dirt', 0.03, 'clay_d').at(0, -0.95).at(rz=90 * k) for k in range(4)]
    pegs = [polar(1.42, 45 + 90 * k) for k in range(4)]
    strings = [rod((*a.xy, 0.3), (*b.xy, 0.3), 0.014, 'cream', 3) for a, b in zip(pegs, pegs[1:] + pegs[:1])]
    skull = ball(0.24, 'cream', 7, 4, 0.7).at(-0.3, 0.25, 0.08)
    ribs = [hoop(0.26, 0.035, 'cream_d', 8, 4).at(0.12 + 0.2 * k, -0.1, 0.05, rx=90, rz=70) for k in range(3)]
    number = box(0.2, 0.03, 0.16, 'gold', 0).at(-0.62, -0.35, 0.05, rx=-20)
    return join(
        box(1.9, 1.9, 0.03, 'dirt_d', 0),
        *edges,
        *(post(*peg.xy, 0.36, 0.035, 'wood') for peg in pegs),
        *strings,
        skull,
        *ribs,
        number,
    )


def sieve():
    """For earth in which something may be; most of it never is."""
    frame = join(*(box(1, 0.06, 0.16, 'wood', 0).at(0, y) for y in (-0.35, 0.35)))
    frame.add(*(box(0.06, 0.7, 0.16, 'wood_d', 0).at(x) for x in (-0.48, 0.48)), box(0.94, 0.66, 0.02, 'metal', 0).at(z=0.03))
    earth = ball(0.28, 'dirt', 7, 3, 0.4).at(0.1, 0, 0.08)
    heap = ball(0.62, 'dirt', 9, 4, 0.62).at(0, 0, -0.06)
    legs = [rod((x, 0.3 * side, 0.7), (x * 1.1, 0.45 * side, 0), 0.03, 'wood_d', 4) for x in (-0.45, 0.45) for side in (-1, 1)]
    return join(frame.add(earth).at(z=0.66, rx=8), heap, *legs)


def card():
    """A stake with something written on it."""
    sign = join(box(0.42, 0.04, 0.28, 'cream', 0), scribble(0.3, 3, 0.07, 'ink').at(0, -0.02, 0.2))
    return join(post(0, 0.02, 0.4, 0.025, 'wood'), sign.at(0, -0.02, 0.34, rx=-16))


def theodolite():
    """Tilton's eye on the land."""
    legs = [rod((*polar(0.05, turn).xy, 1.05), (*polar(0.42, turn).xy, 0), 0.03, 'wood', 4) for turn in (-90, 30, 150)]
    tube_ = rod((0, -0.26, 1.26), (0, 0.24, 1.26), [0.085, 0.06], 'gold_d', 7, 'ink')
    return join(
        *legs,
        lathe([(0.13, 1.03), (0.13, 1.1), (0.07, 1.12), (0.07, 1.2)], 'metal_deep', 7),
        tube_,
        box(0.24, 0.1, 0.2, 'gold', 0).at(z=1.14),
    )


def staff():
    """Two metres, by which land is measured."""
    stripes = [box(0.09, 0.09, 0.25, ('coral_d', 'white')[k % 2], 0).at(z=0.25 * k) for k in range(8)]
    return join(*stripes, box(0.24, 0.12, 0.2, 'gold', 0).at(z=1.55))


def lantern():
    """Still lit."""
    cage = [
        rod((*polar(0.11, turn).xy, 0.06), (*polar(0.11, turn).xy, 0.34), 0.014, 'metal_deep', 3) for turn in (45, 135, 225, 315)
    ]
    return join(
        lathe([(0.14, 0), (0.14, 0.06), (0.08, 0.07)], 'metal_deep', 7),
        lathe([(0.07, 0.08), (0.09, 0.18), (0.05, 0.32)], 'fire_hi', 6),
        *cage,
        lathe([(0.15, 0.34), (0.04, 0.44)], 'metal_deep', 7),
        hoop(0.07, 0.012, 'metal_d', 7, 3).at(z=0.5, rx=90),
    )


def bottle():
    """Corked, with a letter in it."""
    glass = lathe([(0.08, 0), (0.095, 0.03), (0.095, 0.2), (0.035, 0.3), (0.035, 0.36)], 'water', 7)
    label = lathe([(0.1, 0.07), (0.1, 0.17)], 'cream', 7)
    return join(glass, label, lathe([(0.03, 0.34), (0.03, 0.41)], 'wood', 5))


def candles():
    """Of three heights, on one stone."""
    stubs = [
        join(
            lathe([(0.055, 0), (0.05, height)], 'cream', 6),
            lathe([(0.02, height - 0.01), (0.035, height + 0.07), (0.004, height + 0.16)], 'fire', 5),
        )
        for height in (0.3, 0.2, 0.13)
    ]
    return join(
        box(0.6, 0.44, 0.05, 'rock_d', 0.02, 'rock'),
        *(stub.at(x, y, 0.045) for stub, (x, y) in zip(stubs, ((0, 0.08), (0.17, -0.04), (-0.14, -0.1)))),
    )


def hammock():
    """Between two posts, with the shape of whoever got up."""
    line = [(-1.42, 0, 1.12), (-0.9, 0, 0.78), (-0.4, 0, 0.5), (0, 0, 0.42), (0.4, 0, 0.5), (0.9, 0, 0.78), (1.42, 0, 1.12)]
    cloth = tube(
        line,
        [(0.02, 0.02), (0.3, 0.03), (0.4, 0.03), (0.42, 0.03), (0.4, 0.03), (0.3, 0.03), (0.02, 0.02)],
        ['cactus', 'cream'],
        4,
        turn=0.5,
    )
    return join(rod((-1.3, 0, -0.04), (-1.42, 0, 1.3), 0.07, 'wood_d', 6, 'wood_hi').both(), cloth)


def blackboard():
    """An easy sum, and what became of it."""
    board = join(box(1.5, 0.05, 0.9, 'wood_d', 0), patch(1.38, 0.78, 'jungle').at(0, -0.026, 0.45))
    sums = join(
        stroke([(-0.5, 0.35), (-0.5, 0.65)], 0.045, 'cream', 3),
        stroke([(-0.38, 0.5), (-0.18, 0.5)], 0.045, 'cream', 3),
        stroke([(-0.28, 0.4), (-0.28, 0.6)], 0.045, 'cream', 3),
        stroke([(-0.06, 0.35), (-0.06, 0.65)], 0.045, 'cream', 3),
        stroke([(0.08, 0.55), (0.28, 0.55)], 0.045, 'cream', 3),
        stroke([(0.08, 0.45), (0.28, 0.45)], 0.045, 'cream', 3),
        stroke([(0.4, 0.62), (0.55, 0.65), (0.58, 0.52), (0.45, 0.46), (0.6, 0.4), (0.52, 0.32), (0.4, 0.36)], 0.045, 'gold', 3),
    )
    legs = [rod((0.62 * side, 0.1, 0), (0.62 * side, 0, 1.5), 0.035, 'wood', 4) for side in (-1, 1)]
    return join(*legs, board.add(sums.at(0, -0.026)).at(z=0.6))


def easel():
    """Somebody has painted the mountain."""
    legs = [rod((0.3 * side, 0, 0), (0.06 * side, 0.16, 1.5), 0.03, 'wood', 4) for side in (-1, 1)]
    view = join(
        box(0.84, 0.04, 0.62, 'wood_hi', 0),
        patch(0.76, 0.54, 'water_hi', 1).at(0, -0.02, 0.31),
        Geo([(-0.3, -0.04, 0.08), (0.34, -0.04, 0.08), (0.05, -0.04, 0.5)], [(0, 1, 2)], 'fur_d'),
        patch(0.76, 0.12, 'grass', 3).at(0, -0.03, 0.1),
    )
    return join(
        *legs,
        rod((0, 0.5, 0), (0, 0.16, 1.45), 0.03, 'wood_d', 4),
        box(0.8, 0.12, 0.05, 'wood', 0).at(0, 0.0, 0.62),
        view.at(0, 0.02, 0.67, rx=-8),
    )


def self_portrait():
    """The same mountain, with the painter before it."""
    painter = patch(0.15, 0.22, 'coral', 4).at(z=0.16)
    painter.add(disc(0.07, 'skin', 4).at(z=0.33), patch(0.15, 0.05, 'ink', 5).at(z=0.4))
    return easel().add(painter.at(-0.18, -0.03).at(0, 0.02, 0.67, rx=-8))


def banner():
    """Tilton's, on two poles: somewhere, something was to be opened."""
    cloth = join(box(2.2, 0.03, 0.6, 'gold', 0), emblem(0.24, 'metal_deep', 'gold').at(0, -0.016, 0.3))
    return join(post(-1.15, 0, 1.7, 0.05, 'metal_d'), post(1.15, 0, 1.5, 0.05, 'metal_d'), cloth.at(z=0.95, ry=5))


MODELS = named('sets', 'item', blanket, bedroll, pillow, deck_chair, field_table, washing_line, dig, sieve, card)
MODELS += named('sets', 'item', theodolite, staff, lantern, bottle, candles, hammock, blackboard, easel, self_portrait, banner)
