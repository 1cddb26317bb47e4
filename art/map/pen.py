"""Flat vector painting."""

import math
import re
from contextlib import contextmanager

import cairo
from PIL import Image

from geometry import polygons
from palette import SHADE, channels


class Pen:
    """Paints shapes: an SVG path (M, L, Q, C, Z, absolute), a list of points or a Shapely area."""

    def __init__(self, width, height, zoom=1):
        self._surface = cairo.ImageSurface(cairo.FORMAT_ARGB32, round(width * zoom), round(height * zoom))
        self._context = cairo.Context(self._surface)
        self._context.scale(zoom, zoom)
        self._context.set_line_cap(cairo.LINE_CAP_ROUND)
        self._context.set_line_join(cairo.LINE_JOIN_ROUND)

    def fill(self, shape, color, alpha=1):
        self._trace(shape)
        self._context.set_source_rgba(*channels(color), alpha)
        self._context.fill()

    def line(self, shape, color, width, alpha=1):
        self._trace(shape)
        self._context.set_source_rgba(*channels(color), alpha)
        self._context.set_line_width(width)
        self._context.stroke()

    def solid(self, shape, color, rounding=1):
        """Filled and a little swollen, which blunts the corners and closes the hairline between neighbours."""
        self.fill(shape, color)
        self.line(shape if isinstance(shape, str) else [*shape, shape[0]], color, rounding)

    def box(self, x, y, width, height, color, alpha=1):
        self.fill([(x, y), (x + width, y), (x + width, y + height), (x, y + height)], color, alpha)

    def oval(self, x, y, across, down, color, alpha=1):
        with self.at(x, y):
            self._context.scale(across, down)
            self._context.arc(0, 0, 1, 0, math.tau)
        self._context.set_source_rgba(*channels(color), alpha)
        self._context.fill()

    def disc(self, x, y, radius, color, alpha=1):
        self.oval(x, y, radius, radius, color, alpha)

    def shadow(self, radius):
        """Of a thing that stands at the origin, with the sun at the top left."""
        self.oval(radius * 0.3, radius * 0.06, radius, radius * 0.36, SHADE, 0.17)

    @contextmanager
    def at(self, x, y, scale=1, degrees=0, mirrored=False):
        self._context.save()
        self._context.translate(x, y)
        self._context.scale(-scale if mirrored else scale, scale)
        self._context.rotate(math.radians(degrees))
        yield
        self._context.restore()

    @contextmanager
    def inside(self, shape):
        self._context.save()
        self._trace(shape)
        self._context.clip()
        yield
        self._context.restore()

    @contextmanager
    def veil(self, alpha):
        """What is painted within fades as one, without darker overlaps."""
        self._context.push_group()
        yield
        self._context.pop_group_to_source()
        self._context.paint_with_alpha(alpha)

    def picture(self):
        size = self._surface.get_width(), self._surface.get_height()
        return Image.frombuffer('RGBA', size, bytes(self._surface.get_data()), 'raw', 'BGRa', 0, 1)

    def _trace(self, shape):
        if isinstance(shape, str):
            self._trace_path(shape)
        elif isinstance(shape, list):
            self._trace_points(shape)
        else:
            for polygon in polygons(shape):
                for ring in (polygon.exterior, *polygon.interiors):
                    self._trace_points(ring.coords)

    def _trace_points(self, points):
        self._context.new_sub_path()
        for point in points:
            self._context.line_to(*point)

    def _trace_path(self, path):
        context = self._context
        commands = {
            'M': context.move_to,
            'L': context.line_to,
            'Q': self._bend_to,
            'C': context.curve_to,
            'Z': context.close_path,
        }
        for command, numbers in re.findall(r'([MLQCZ])([^MLQCZ]*)', path):
            commands[command](*map(float, numbers.split()))

    def _bend_to(self, via_x, via_y, x, y):
        from_x, from_y = self._context.get_current_point()
        self._context.curve_to((from_x + 2 * via_x) / 3, (from_y + 2 * via_y) / 3, (x + 2 * via_x) / 3, (y + 2 * via_y) / 3, x, y)
