"""What animals have in common: legs that follow their bones, eyes, and the marks of friend and foe."""
from mathutils import Vector

from kit.geo import Geo, join
from kit.model import Model
from kit.shapes import ball, decal, hoop, hull, polar, spike, tube
from rigs.anatomy import leg_bones


def legs(anatomy, radii, colors, foot=None, n=6):
    """All of them. `foot` is the left one, standing on the ground at the origin."""
    g = Geo()
    for pair, leg in enumerate(anatomy.legs):
        upper, lower, end = leg_bones(pair)
        across = (Vector(leg.knee) - Vector(leg.hip)).cross(Vector(leg.foot) - Vector(leg.knee))
        g.add(tube(leg, radii, colors, n, across, weights=[upper, {upper: 0.5, lower: 0.5}, end if foot else lower]))
        if foot:
            g.add(foot.at(leg.foot[0], leg.foot[1]).bone(end))
    return g.both()


def paw(r, color):
    return ball(r, color, 6, 3, 0.62).at(0, -r * 0.3, r * 0.6, s=(1, 1.3, 1))


def toes(length, r, color, tip):
    path = [(0, 0.02, r), (0, -length * 0.65, r), (0, -length, r * 0.5)]
    return join(*(tube(path, [r, r * 0.8, r * 0.2], [color, tip], 4, caps=(False, False)).at(rz=a) for a in (-26, 10, 46)))


def bulging_eye(at, r, look, iris='gold'):
    """A ball with a slit, for what has its eyes on top."""
    globe = ball(r, iris, 7, 4).at(*at)
    return globe.add(decal(globe, at, -Vector(look), (r * 0.27, r * 0.68), 'ink', n=6, lift=0.006))


def scowl(at, width, color):
    """The left brow, lower at the nose."""
    corners = [(-1, -0.5, -0.3), (-1, 0.4, -0.1), (1, -0.3, 0.3), (1, 0.6, 0.3), (-0.8, -0.3, 0.15), (0.8, 0, 0.7), (0, 0.6, 0.5)]
    return hull([Vector(at) + Vector(c) * width for c in corners], color)


def neckerchief(at, radius, tilt=62):
    """Coral, the player's colour: every pet wears one."""
    return join(
        hoop(radius, radius * 0.24, 'coral', 8),
        spike(polar(radius, -90), polar(radius * 1.9, -90, radius * 0.35), radius * 0.5, 'coral_d'),
    ).at(*at, rx=tilt)


def crown_of_spikes(at, radius, color='gold'):
    """Marks a boss."""
    points = [spike(polar(radius, a), polar(radius * 1.35, a, radius * 1.35), radius * 0.45, color) for a in range(18, 378, 72)]
    return join(hoop(radius, radius * 0.28, color + '_d', 5, 3).at(rz=18), *points).at(*at)


def animals(folder, rig, makers, kind='animal'):
    """Friends are shaded softly, enemies keep their edges."""
    return [Model(f'{folder}/{name}', make, kind, rig, smooth=0 if folder == 'enemies' else 42) for name, make in makers.items()]
