"""Puts the island together."""

import random

from shapely.affinity import scale, translate
from shapely.geometry import Point
from shapely.ops import unary_union

import layout
import stages
import terrain
import waters
from geometry import blob, curve, rounded, smooth, wavy
from palette import LEAF, MEADOW, TURF
from planting import Planting
from props import plants, rocks, volcano

SEED = 7


class Island:
    """The plan turned into exact shapes and placed props, ready to be painted at any size."""

    def __init__(self):
        rng = random.Random(SEED)
        self._islets = unary_union([blob(*islet, rng, 0.68) for islet in layout.ISLETS])
        self._sand = wavy(smooth(layout.COAST), rng, 42, 6).union(self._islets)
        self._plateaus = terrain.raise_plateaus(layout.TERRACES, rng)
        bodies = unary_union([plateau.body for plateau in self._plateaus])
        self._land = unary_union([self._sand, translate(self._sand, 0, 5), bodies])
        self._beach = self._sand.difference(bodies)
        self._walls = unary_union([plateau.open_wall for plateau in self._plateaus if plateau.is_cliff])
        self._courses = [curve(river) for river in layout.RIVERS]
        lakes = [blob(*lake, rng) for lake in (*layout.LAKES, layout.OASIS)]
        self._water = rounded(unary_union(lakes + [waters.river_bed(course, rng) for course in self._courses]), 4)
        self._oasis = blob(*layout.OASIS[:2], layout.OASIS[2] * 1.65, rng, 0.68)
        self._lava = unary_union([waters.river_bed(curve(flow), rng, 14, 24) for flow in layout.LAVA_FLOWS]).intersection(bodies)
        self._planting = self._plant(rng)

    def paint(self, pen):
        rng = random.Random(SEED)
        waters.paint_sea(pen, self._land, layout.REEFS, rng)
        terrain.paint_beach(pen, self._sand, rng)
        for plateau in self._plateaus:
            plateau.paint(pen, rng)
        for lawn in (self._oasis, translate(self._islets.buffer(-22), 0, -5)):
            pen.fill(translate(lawn, 0, 3), TURF[1])
            pen.fill(lawn, MEADOW[1])
        waters.paint_fresh_water(pen, self._water, self._courses, self._land, self._walls, rng)
        waters.paint_lava(pen, self._lava, rng)
        for plateau in self._plateaus:
            plateau.paint_stairs(pen)
        waters.paint_bridges(pen, self._water)
        self._planting.paint(pen)

    def _plant(self, rng):
        names = [scale(Point(spot).buffer(1), 75, 16) for spot in layout.NAME_SPOTS]
        planting = Planting(unary_union([stages.KEPT_CLEAR, self._water.buffer(1), self._lava.buffer(6), *names]), rng)
        planting.place_landmark(volcano.cone, *layout.VOLCANO)
        for landmark in layout.LANDMARKS:
            planting.place_landmark(*landmark)
        for spot in layout.SEA_STACKS:
            planting.place(rocks.sea_stack, *spot, rng.uniform(0.8, 1.2))
        planting.strew(layout.Growth((plants.palm, plants.palm, plants.bush(LEAF)), 22), self._islets.buffer(-6))
        planting.strew(layout.Growth((plants.fern(LEAF), plants.bush(LEAF)), 20), self._oasis)
        for growth in layout.BEACH_GROWTH:
            planting.strew(growth, self._beach.buffer(-6))
        for plateau in self._plateaus:
            if plateau.is_cliff:
                planting.strew_at((rocks.boulder(plateau.terrace.wall),), terrain.cliff_feet(plateau, rng))
            for growth in plateau.terrace.growth:
                planting.strew(growth, plateau.open_top)
        return planting
