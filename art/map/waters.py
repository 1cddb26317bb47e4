"""Sea, rivers, falls and lava."""

import math

from shapely.affinity import translate
from shapely.geometry import Point, box
from shapely.ops import substring, unary_union

import stages
from geometry import along, blob, lines, polygons, ribbon, rounded, spots, wavy
from palette import *

# How far each of the water's tones reaches from the shore, the darkest first.
SHALLOWS = ((125, WATER[5]), (88, WATER[4]), (55, WATER[3]), (32, WATER[2]), (16, WATER[1]))


def paint_sea(pen, land, reefs, rng):
    # The game continues the picture with one flat colour, so nothing may touch the border.
    frame = box(90, 90, stages.SIZE - 90, stages.SIZE - 90).buffer(66)
    pen.box(0, 0, stages.SIZE, stages.SIZE, OPEN_SEA)
    offshore = frame.buffer(-25).difference(land.buffer(60))
    banks = unary_union([blob(*reef, rng) for reef in reefs])
    for reach, color in SHALLOWS:
        shallows = rounded(land.buffer(reach).union(banks.buffer(reach - 42)).intersection(frame), reach / 4)
        pen.fill(wavy(shallows, rng, 26 + reach / 3, 2 + reach / 14), color)
    for x, y in spots(banks, rng, 11):
        _paint_coral(pen, x, y, rng)
    for x, y in spots(offshore, rng, 72):
        with pen.at(x, y, rng.uniform(0.6, 1.15)):
            pen.line('M-16 0 Q-10 3 -5 -2.5 Q0 3 5 -2.5 Q10 3 16 0', WATER[0], 2, 0.42)
    _paint_breakers(pen, land.buffer(21), rng, 2.4, 0.8)
    _paint_breakers(pen, land.buffer(42), rng, 1.8, 0.35)
    pen.fill(wavy(land.buffer(6.5), rng, 13, 2), WHITE)


def river_bed(course, rng, narrowest=14, widest=29):
    phase = rng.uniform(0, math.tau)
    count = len(course.coords)
    return ribbon(
        course.coords, [narrowest + (widest - narrowest) * i / count + 2.5 * math.sin(phase + i / 3) for i in range(count)]
    )


def paint_fresh_water(pen, water, courses, land, walls, rng):
    with pen.inside(land.buffer(-7).difference(walls)):
        pen.fill(wavy(water.buffer(5), rng, 14, 1.6), SAND[1])
        pen.fill(translate(water, 0, -2.5), BANK[2])
    with pen.inside(land.buffer(10)):
        pen.fill(water, WATER[1])
    pen.fill(water.intersection(land.buffer(17)).buffer(-3.5), WATER[2])
    pen.fill(water.intersection(land).buffer(-8), WATER[3])
    for x, y in spots(water.intersection(land).buffer(-7), rng, 19):
        pen.line([(x - rng.uniform(1, 4), y), (x + 3, y)], WHITE, 1.4, 0.7)
    for fall in polygons(walls.intersection(water)):
        if fall.area > 250 and any(course.intersects(fall) for course in courses):
            _paint_fall(pen, fall, rng)


def paint_bridges(pen, water):
    for route in stages.ROUTES:
        for span in lines(route.intersection(water)):
            (from_x, from_y), (to_x, to_y) = sorted((span.coords[0], span.coords[-1]))
            _paint_bridge(
                pen, (from_x + to_x) / 2, (from_y + to_y) / 2, span.length / 2 + 10, math.atan2(to_y - from_y, to_x - from_x)
            )


def paint_lava(pen, lava, rng):
    pen.fill(lava.buffer(15), LAVA[2], 0.16)
    pen.fill(wavy(lava.buffer(5), rng, 9, 2), BASALT[2])
    pen.fill(lava, LAVA[3])
    pen.fill(translate(lava.buffer(-2), 0, 1), LAVA[2])
    pen.fill(lava.buffer(-6), LAVA[1])
    for x, y in spots(lava.buffer(-5), rng, 11):
        pen.oval(x, y, rng.uniform(1.5, 3.5), 1.4, rng.choice((LAVA[0], LAVA[0], LAVA[3])))


def _paint_breakers(pen, area, rng, width, alpha):
    for part in polygons(area):
        start = 0
        while start < part.exterior.length - 20:
            end = start + rng.uniform(18, 75)
            pen.line(list(substring(part.exterior, start, end).coords), WHITE, width, alpha)
            start = end + rng.uniform(14, 70)


def _paint_coral(pen, x, y, rng):
    color = mix(rng.choice((BLOSSOM[1], GOLD_LEAF[0], TEAL_LEAF[2], TEAL_LEAF[1], WATER[0])), WATER[3], 0.4)
    pen.oval(x + 2, y + 2.5, 8, 4.5, '#1C94A8', 0.3)
    for _ in range(4):
        pen.oval(x + rng.uniform(-4.5, 4.5), y + rng.uniform(-2.5, 2.5), rng.uniform(2.2, 4), rng.uniform(2, 3), color)


def _paint_fall(pen, fall, rng):
    left, top, right, bottom = fall.bounds
    pen.fill(fall.buffer(1), WATER[1])
    with pen.inside(fall.buffer(1)):
        for x in range(int(left) + 2, int(right), 4):
            start = rng.uniform(top - 6, top + 14)
            pen.line([(x, start), (x, start + rng.uniform(14, 34))], rng.choice((WHITE, WHITE, WATER[3])), 1.8)

    for x, y in along(fall.exterior, rng, 3, 5):
        if y > (top + bottom) / 2 and not fall.buffer(1).contains(Point(x, y + 4)):
            pen.disc(x, y + 3, rng.uniform(4.5, 6.5), WATER[0])
            pen.disc(x, y + rng.uniform(-1, 2), rng.uniform(3, 5), WHITE)


def _paint_bridge(pen, x, y, reach, angle):
    def spot(distance, side, lift=0):
        arch = 5 * (1 - (distance / reach) ** 2)
        return (
            x + distance * math.cos(angle) - side * math.sin(angle),
            y + distance * math.sin(angle) + side * math.cos(angle) - arch - lift,
        )

    planks = [reach * (i / 5 - 1) for i in range(11)]
    pen.line([spot(distance, 3, -7) for distance in planks[2:-2]], SHADE, 18, 0.2)
    for index, (near, far) in enumerate(zip(planks, planks[1:])):
        pen.solid([spot(near, -10, -3), spot(far, -10, -3), spot(far, 10, -3), spot(near, 10, -3)], WOOD[2])
        pen.fill(
            [spot(near, -11), spot(far - 0.7, -11), spot(far - 0.7, 11), spot(near, 11)], mix(WOOD[0], WOOD[1], index % 2 * 0.35)
        )
    for side in (-10, 10):
        for distance in planks[::5]:
            pen.line([spot(distance, side), spot(distance, side, 8)], WOOD[2], 2.8)
        pen.line([spot(distance, side, 7) for distance in planks], STRAW[0], 1.6)
