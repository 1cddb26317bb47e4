"""Outdoor tiles and rooms: ways and clearings grown from discs, with doors of four kinds so that no grid shows."""
from itertools import count, product
from math import cos, dist, sin, tau
from random import Random

from plan import TILE, Door, Plan

SIZE = TILE, TILE
# Narrow, wide, and to either side of the middle. All overlap the wide one, which rooms have.
NARROW, WIDE, LOW, HIGH = (6, 10), (4, 12), (2, 8), (8, 14)
OPENINGS = None, NARROW, WIDE, LOW, HIGH
# Pixels that a wall may run straight.
LONGEST_WALL = 6


def tiles():
    """A tile for every combination of doors, and several for the combinations that mazes need most."""
    plans = []
    for number, sides in enumerate(_combinations()):
        doors = [Door(side, *opening) for side, opening in zip('NESW', sides) if opening]
        looks = {
            1: (_glade, _glade, _glade, _nook, _nook, _islet),
            2: (_pass, _pass, _glade, _bay, (_islet, _glade)[number % 2]),
            3: ((_pass, _glade, _bay, _islet)[number % 4],),
            4: ((_glade, _islet, _pass)[number % 3],),
        }[len(doors)]
        plans += [_grow(f'{sides} {variant}', SIZE, doors, look) for variant, look in enumerate(looks)]
    return plans


def rooms():
    return {
        'lagoon': _room((2, 2), 'S0 N1 W1 E0', _lagoon),
        'meadow': _room((2, 2), 'S1 N0 E1 W0', _meadow),
        'twins': _room((2, 1), 'W0 E0 N1 S0', _twins),
        'grove': _room((2, 1), 'S0 N1 E0 W0', _grove),
        'clover': _room((2, 2), 'W0 E1 S1 N0', _clover),
    }


def _combinations():
    """North, east, south and west; of those that are turned or mirrored forms of each other, only the first."""
    seen = {(None,) * 4}
    for sides in product(OPENINGS, repeat=4):
        if sides in seen:
            continue
        yield sides
        north, east, south, west = sides
        for form in sides, (_reverse(north), west, _reverse(south), east):
            for _ in range(4):
                form = _reverse(form[1]), form[2], _reverse(form[3]), form[0]
                seen.add(form)


def _reverse(opening):
    return opening and (TILE - opening[1], TILE - opening[0])


def _room(cells, doors, look):
    """A door is its side and the number of the cell along it."""
    doors = [Door(door[0], *(int(door[1]) * TILE + edge for edge in WIDE)) for door in doors.split()]
    return _grow(look.__name__, (cells[0] * TILE, cells[1] * TILE), doors, look)


def _grow(seed, size, doors, look):
    """Tries the look with new dice until the plan is fit to play."""
    for attempt in count():
        sketch = Sketch(Random(f'{seed} {attempt}'), size, doors)
        look(sketch)
        plan = Plan(size, doors, sketch.is_floor)
        plan.round_off()
        if plan.longest_wall() <= LONGEST_WALL and plan.finish():
            return plan
        if attempt == 5000:
            raise ValueError(f'{look.__name__} makes no playable plan for {seed}')


class Sketch:
    """Discs of floor, and discs of rock that stand in them."""

    def __init__(self, dice, size, doors):
        self.dice, self.size, self.doors = dice, size, doors
        self.floor, self.rocks = [], []

    def is_floor(self, point):
        return _covers(self.floor, point) and not _covers(self.rocks, point)

    def near(self, point, reach):
        return tuple(value + self.dice.uniform(-reach, reach) for value in point)

    def toward(self, point, distance, angle=None):
        angle = self.dice.uniform(0, tau) if angle is None else angle
        return point[0] + distance * cos(angle), point[1] + distance * sin(angle)

    def blob(self, centre, radius, discs=None):
        """A lumpy disc."""
        discs = self.floor if discs is None else discs
        discs.append((centre, radius * 0.75))
        first = self.dice.uniform(0, tau)
        for lump in range(4):
            size = radius * self.dice.uniform(0.5, 0.7)
            discs.append((self.toward(centre, radius - size, first + lump * tau / 4 + self.dice.uniform(-0.4, 0.4)), size))

    def rock(self, centre, radius):
        self.blob(centre, radius, self.rocks)

    def way(self, start, bend, end, first_radius, radius):
        for step in range(25):
            t = step / 24
            point = tuple((1 - t) ** 2 * a + 2 * t * (1 - t) * b + t**2 * c for a, b, c in zip(start, bend, end))
            self.floor.append((point, radius + (first_radius - radius) * max(0, 1 - 2.2 * t)))

    def lead_in(self, hubs, radius):
        """A way from each door to the nearest hub."""
        for door in self.doors:
            start = door.point(self.size, 0)
            hub = min(hubs, key=lambda hub: dist(hub, start))
            self.way(start, self.near(door.point(self.size, 4.5), 2.5), hub, door.half_width, radius)


def _covers(discs, point):
    return any(dist(point, centre) < radius for centre, radius in discs)


def _pass(sketch):
    """A winding neck, with a niche where things can stand out of the way."""
    hub = sketch.near((8, 8), 3.5)
    sketch.lead_in([hub], 2)
    sketch.blob(sketch.toward(hub, 1.5), 3.4)


def _glade(sketch):
    hub = sketch.near((8, 8), 0.7)
    sketch.lead_in([hub], 2.2)
    sketch.blob(hub, 6.9)


def _nook(sketch):
    """A hidden end: the way bends before it opens."""
    hub = sketch.toward((8, 8), 2.6)
    sketch.lead_in([hub], 1.9)
    sketch.blob(hub, 4.8)


def _bay(sketch):
    """A way with a wide bulge on one side."""
    hub = sketch.near((8, 8), 1.5)
    sketch.lead_in([hub], 2.3)
    sketch.blob(sketch.toward((8, 8), 2.8), 4.9)


def _islet(sketch):
    """A clearing in which the way parts around a rock."""
    sketch.lead_in([(8, 8)], 2.5)
    sketch.blob((8, 8), 7.3)
    sketch.rock(sketch.near((8, 8), 0.8), 2.4)


def _lagoon(sketch):
    """A ring of bays and necks around a big island."""
    ring = [sketch.toward((16, 16), sketch.dice.uniform(9, 10.5), step * tau / 8) for step in range(8)]
    for step, hub in enumerate(ring):
        sketch.way(ring[step - 1], sketch.near(hub, 1.5), hub, 2.3, 2.3)
        if step % 2:
            sketch.blob(sketch.toward((16, 16), 11, step * tau / 8), sketch.dice.uniform(4.2, 6))
    sketch.lead_in(ring, 2.5)


def _meadow(sketch):
    """One wide clearing with a few rocks in it."""
    sketch.blob((16, 16), 14.5)
    sketch.lead_in([(16, 16)], 2.6)
    for step in range(3):
        sketch.rock(sketch.toward((16, 16), sketch.dice.uniform(4.5, 7), step * tau / 3), sketch.dice.uniform(2, 3.4))


def _twins(sketch):
    """Two clearings and a neck between them."""
    hubs = [sketch.near((7.5, 8), 0.7), sketch.near((24.5, 8), 0.7)]
    for hub in hubs:
        sketch.blob(hub, 6.7)
    sketch.way(hubs[0], (16, 1), hubs[1], 2, 2)
    sketch.lead_in(hubs, 2.3)


def _grove(sketch):
    """A long clearing around a thicket."""
    hubs = [(8.5, 8), (16, 8), (23.5, 8)]
    for hub in hubs:
        sketch.blob(sketch.near(hub, 0.6), 7.2)
    sketch.lead_in(hubs, 2.5)
    for x in 14, 17:
        sketch.rock(sketch.near((x, 8), 0.8), 2.3)


def _clover(sketch):
    """Four bays around a crossing."""
    middle = sketch.near((16, 16), 1.5)
    hubs = [sketch.near(hub, 1.3) for hub in product((8.5, 23.5), repeat=2)]
    sketch.blob(middle, 5.5)
    for hub in hubs:
        sketch.blob(hub, sketch.dice.uniform(5, 6.8))
        sketch.way(middle, sketch.near(middle, 3), hub, 2.6, 2.6)
    sketch.lead_in(hubs, 2.3)
