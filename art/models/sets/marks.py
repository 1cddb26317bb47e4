"""Flat marks that face -Y: lettering, suns and the sign of the Tilton Company. They go on a wall at y = 0."""
import math

from mathutils import Vector

from kit.geo import Geo, join

LIFT = 0.007

# Strokes on a grid that is 2 wide and 4 high; a point is two digits.
ALPHABET = {
    'A': '00 03 14 23 20, 02 22',
    'C': '24 04 00 20',
    'I': '10 14',
    'L': '04 00 20',
    'N': '00 04 20 24',
    'O': '00 04 24 20 00',
    'P': '00 04 24 22 02',
    'T': '10 14, 04 24',
    'U': '04 00 20 24',
}


def flat(outline, color, layer=1):
    """The outline runs against the clock."""
    return Geo([(x, -LIFT * layer, z) for x, z in outline], [range(len(outline))], color)


def patch(width, height, color, layer=1):
    return flat([(x * width / 2, z * height / 2) for x, z in ((-1, -1), (1, -1), (1, 1), (-1, 1))], color, layer)


def disc(radius, color, layer=1, n=10):
    return flat([(radius * math.cos(math.tau * k / n), radius * math.sin(math.tau * k / n)) for k in range(n)], color, layer)


def stroke(points, width, color, layer=1):
    g = Geo()
    for a, b in zip(map(Vector, points), map(Vector, points[1:])):
        along = (b - a).normalized() * width / 2
        across = along.orthogonal()
        g.add(flat([a - along - across, b + along - across, b + along + across, a - along + across], color, layer))
    return g


def lettering(text, height, color, layer=1):
    """Centred on the origin."""
    unit, g, x = height / 4, Geo(), 0
    for letter in text:
        narrow = letter == 'I'
        for line in ALPHABET[letter].split(','):
            points = [((x + int(point[0]) - narrow) * unit, int(point[1]) * unit) for point in line.split()]
            g.add(stroke(points, unit * 0.75, color, layer))
        x += 1.4 if narrow else 3.4
    return g.at(-(x - 1.4) * unit / 2, 0, -height / 2)


def scribble(width, rows, gap, color, layer=1):
    """Lines of small print, the first at the origin."""
    return join(*(patch(width * (1, 0.8, 0.9, 0.55)[k % 4], gap * 0.4, color, layer).at(z=-gap * k) for k in range(rows)))


def sun(radius, color, layer=1, rays=10):
    reaches = [(radius * (1, 0.72)[k % 2], math.pi * k / rays) for k in range(2 * rays)]
    return flat([(reach * math.cos(turn), reach * math.sin(turn)) for reach, turn in reaches], color, layer)


def emblem(radius, color='gold', letter='metal_deep', layer=1):
    """A T in a sun."""
    return sun(radius, color, layer).add(lettering('T', radius * 0.72, letter, layer + 1))


def handprint(size, color):
    """A left hand; the wrist is at the origin."""
    palm = flat([(-0.2, 0), (0.2, 0), (0.3, 0.25), (0.28, 0.55), (-0.28, 0.55), (-0.3, 0.2)], color)
    fingers = ((-0.23, -0.36, 0.82), (-0.08, -0.14, 0.98), (0.08, 0.1, 1.03), (0.22, 0.32, 0.94))
    palm.add(*(stroke([(foot, 0.55), (x, z)], 0.12, color) for foot, x, z in fingers))
    return palm.add(stroke([(0.25, 0.22), (0.54, 0.5)], 0.14, color)).at(s=(size, 1, size))


def lying(mark):
    """The mark turned to face the sky, to be read from the front."""
    return mark.at(rx=-90)
