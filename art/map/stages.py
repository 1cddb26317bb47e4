"""Where the stages lie and which are connected, from the server's data. The map is painted in these coordinates."""

import json
from pathlib import Path

from shapely.geometry import LineString, Point
from shapely.ops import unary_union

SIZE = 2048
CLEARING_RADIUS = 45

_STAGES = json.loads((Path(__file__).parents[2] / 'src/server/data/island/stages.json').read_text())
_PLACES = {stage['id']: (stage['x'], stage['y']) for stage in _STAGES}
_PAIRS = sorted({tuple(sorted((stage['id'], other))) for stage in _STAGES for other in stage['connections']})

PLACES = list(_PLACES.values())
ROUTES = [LineString([_PLACES[first], _PLACES[second]]) for first, second in _PAIRS]

# What the game's markers and paths need for themselves.
KEPT_CLEAR = unary_union([Point(place).buffer(CLEARING_RADIUS) for place in PLACES] + [route.buffer(12) for route in ROUTES])


def beside(name, across, down):
    """A spot near the story stage with this name."""
    stage = next(stage for stage in _STAGES if stage['loca_id'] == name)
    return stage['x'] + across, stage['y'] + down
