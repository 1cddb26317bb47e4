"""The floor plan of a tile or a room: its doors, where one can walk, and its markers. y runs north."""
from itertools import count, product
from math import dist

from PIL import Image

TILE = 16
STEPS = (0, 1), (1, 0), (0, -1), (-1, 0)
SIDES = dict(zip(STEPS, 'NESW'))
AROUND = list(product((-1, 0, 1), repeat=2))

ENEMY, HAZARD, VALUABLE, GENERAL = '#FF0000', '#FFFF00', '#0000FF', '#00FFFF'
# As many as a tile has room for, in this order.
MARKERS = VALUABLE, ENEMY, GENERAL, VALUABLE, HAZARD, ENEMY, ENEMY, GENERAL, VALUABLE, HAZARD
FEWEST_MARKERS = 5
MARKER_DISTANCE = 3


class Door:
    """An opening from `start` to `end` pixels along a side ('N', 'E', 'S' or 'W'), counted from the west or the south."""

    def __init__(self, side, start, end):
        self.side, self.start, self.end = side, start, end
        self.half_width = (end - start) / 2

    def point(self, size, depth, along=None):
        along = (self.start + self.end) / 2 if along is None else along
        width, height = size
        return {'N': (along, height - depth), 'E': (width - depth, along), 'S': (along, depth), 'W': (depth, along)}[self.side]

    def pixels(self, size, depth):
        return {tuple(map(int, self.point(size, depth + 0.5, along + 0.5))) for along in range(self.start, self.end)}


class Plan:
    def __init__(self, size, doors, is_floor):
        """Whatever `is_floor` says, the rim is closed but for the doors, so that any two tiles with equal doors fit."""
        self.size, self.doors = size, doors
        inside = product(range(1, size[0] - 1), range(1, size[1] - 1))
        self.floor = {(x, y) for x, y in inside if is_floor((x + 0.5, y + 0.5))}
        for door, depth in product(doors, (0, 1)):
            self.floor |= door.pixels(size, depth)
        self.markers = {}

    def round_off(self):
        """Takes away single pixels that jut out of a wall or into it."""
        for _ in range(2):
            for x, y in product(range(1, self.size[0] - 1), range(1, self.size[1] - 1)):
                free = sum((x + dx, y + dy) in self.floor for dx, dy in STEPS)
                if free <= 1:
                    self.floor.discard((x, y))
                elif free >= 3:
                    self.floor.add((x, y))

    def longest_wall(self):
        longest = 0
        for dx, dy in STEPS:
            edge = {(x, y) for x, y in self.floor if (x + dx, y + dy) not in self.floor}
            edge -= set().union(*(door.pixels(self.size, 0) for door in self.doors if door.side == SIDES[dx, dy]))
            for length in count():
                if not edge:
                    longest = max(longest, length)
                    break
                edge = {(x, y) for x, y in edge if (x + dy, y + dx) in edge}
        return longest

    def finish(self):
        """Sets the markers, and tells whether the plan is fit to play: all of one piece, with ways three metres wide."""
        roomy = {(x, y) for x, y in self.floor if all((x + dx, y + dy) in self.floor for dx, dy in AROUND)}
        if not (_is_one_piece(self.floor) and _is_one_piece(roomy) and all(d.pixels(self.size, 1) & roomy for d in self.doors)):
            return False
        corners = product(range(0, self.size[0], TILE), range(0, self.size[1], TILE))
        return all(self._mark(left, bottom, roomy) >= FEWEST_MARKERS for left, bottom in corners)

    def picture(self):
        picture = Image.new('RGB', self.size, 'black')
        for x, y in self.floor:
            picture.paste(self.markers.get((x, y), 'white'), (x, y, x + 1, y + 1))
        return picture.transpose(Image.FLIP_TOP_BOTTOM)

    def _mark(self, left, bottom, roomy):
        """Things to use stand where there is most room around them; foes and hazards stand nearer to the doors."""
        walls = set(product(range(self.size[0]), range(self.size[1]))) - self.floor
        free = sorted((x, y) for x, y in roomy if left < x < left + TILE - 1 and bottom < y < bottom + TILE - 1)
        room = {spot: min(dist(spot, wall) for wall in walls) for spot in free}
        depth = {spot: min(dist(spot, door.point(self.size, 0)) for door in self.doors) for spot in free}
        for placed, colour in enumerate(MARKERS):
            if not free:
                return placed
            lure = 0.25 if colour in (VALUABLE, GENERAL) else -0.05
            best = max(free, key=lambda spot: min(room[spot], 4) + lure * depth[spot])
            self.markers[best] = colour
            free = [spot for spot in free if dist(spot, best) >= MARKER_DISTANCE]
        return len(MARKERS)


def _is_one_piece(pixels):
    left = set(pixels)
    pending = [left.pop()] if left else []
    while pending:
        x, y = pending.pop()
        reached = left & {(x + dx, y + dy) for dx, dy in STEPS}
        left -= reached
        pending += reached
    return not left
