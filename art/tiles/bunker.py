"""Indoor tiles and rooms, drawn by hand. They are few, since each needs a model of its own.

A shape is a box (left, bottom, right, top). All corners are square: walls stand on a grid, and a slope would be a staircase.
"""
from plan import TILE, Door, Plan

OPENING = 6, 10


def tiles():
    return [
        _plan('S0', [(6, 0, 10, 6), (2, 4, 14, 14)]),
        _plan('S0', [(6, 0, 10, 8), (2, 4, 14, 9), (2, 4, 8, 14), (11, 4, 14, 12)]),
        _plan('S0', [(6, 0, 10, 4), (1, 2, 15, 15)], [(7, 7, 9, 11)]),
        _plan('S0 N0', [(6, 0, 10, 16), (3, 3, 10, 7), (6, 9, 13, 13)]),
        _plan('S0 N0', [(6, 0, 10, 16), (2, 3, 14, 13)]),
        _plan('S0 N0', [(6, 0, 10, 16), (2, 2, 14, 14)], [(6, 6, 10, 10)]),
        _plan('S0 E0', [(6, 0, 10, 10), (6, 6, 16, 10), (3, 6, 10, 13)]),
        _plan('S0 E0', [(6, 0, 10, 10), (6, 6, 16, 10), (2, 3, 13, 14)]),
        _plan('S0 E0', [(6, 0, 10, 6), (2, 2, 10, 6), (2, 2, 6, 14), (2, 10, 14, 14), (10, 7, 14, 14), (10, 6, 16, 10)]),
        _plan('S0 E0 W0', [(0, 6, 16, 10), (6, 0, 10, 10), (4, 6, 12, 13)]),
        _plan('S0 E0 W0', [(0, 6, 16, 10), (6, 0, 10, 10), (2, 2, 14, 14)], [(7, 7, 9, 9)]),
        _plan('S0 E0 W0 N0', [(0, 6, 16, 10), (6, 0, 10, 16), (3, 3, 13, 13)]),
    ]


def rooms():
    pillars = [(x, y, x + 2, y + 2) for x in (9, 21) for y in (9, 15, 21)]
    doorways = [(6, 0, 10, 8), (22, 24, 26, 32), (0, 22, 8, 26), (24, 6, 32, 10)]
    gallery = [(4, 4, 28, 28), (2, 18, 13, 30), (19, 2, 30, 13)]
    return {
        'hall': _plan('S0 N1 W1 E0', [*doorways, (3, 3, 29, 29)], pillars, (2, 2)),
        'gallery': _plan('S0 N1 W1 E0', doorways + gallery, [(9, 9, 23, 23)], (2, 2)),
        'quarters': _plan(
            'W0 E0 S1 N0',
            [
                (0, 6, 32, 10),
                (22, 0, 26, 8),
                (6, 8, 10, 16),
                (3, 2, 13, 14),
                (16, 8, 21, 14),
                (24, 8, 29, 14),
                (19, 3, 29, 8),
            ],
            cells=(2, 1),
        ),
    }


def _plan(doors, floors, walls=(), cells=(1, 1)):
    """A door is its side and the number of the cell along it."""
    doors = [Door(door[0], *(int(door[1]) * TILE + edge for edge in OPENING)) for door in doors.split()]
    plan = Plan((cells[0] * TILE, cells[1] * TILE), doors, lambda point: _covers(floors, point) and not _covers(walls, point))
    if not plan.finish():
        raise ValueError(f'The plan {floors} is not fit to play')
    return plan


def _covers(shapes, point):
    return any(_contains(point, *shape) for shape in shapes)


def _contains(point, left, bottom, right, top):
    return left < point[0] < right and bottom < point[1] < top
