"""What lies along the ways of generated stages, in pieces of 2 m that join along X. Last pieces end towards -X."""
import math

from kit.geo import Geo, join
from kit.model import named
from kit.shapes import ball, box, chisel, decal, hoop, hull, lathe, rod, spike, tube, wedge
from scenery.carpentry import flag, lashing, log, post

HIGH, SAG = 1.05, 0.22


def float_line():
    """A fisher's rope that the sea has laid along the beach."""
    wave = [(k / 4 - 1, 0.12 * math.sin(math.pi * k / 4), 0.05) for k in range(9)]
    floats = (ball(0.17, color, 7, 3, 0.8).at(x, 0, 0.12) for x, color in ((-1, 'coral'), (0, 'cream')))
    return join(tube(wave, 0.045, 'wood_d', 4), *floats)


def boardwalk():
    boards = (
        box(0.42, 1.5 - 0.16 * (k % 2), 0.07, ('wood', 'straw_d', 'wood', 'wood_d')[k], 0.015, 'wood_hi').at(
            0.5 * k - 0.75, 0.05 * (k % 3) - 0.05, 0.05, rz=(2, -3, 4, -1)[k]
        )
        for k in range(4)
    )
    return join(*boards, *(box(2, 0.12, 0.09, 'wood_deep', 0).at(0, y, -0.03) for y in (-0.45, 0.45)))


def spine():
    """The ribs of something that must have been very long."""
    rib = tube(
        [(0, 0.05, 0.2), (0.04, 0.5, 0.52), (0.1, 0.74, 0.3), (0.04, 0.62, -0.04)], [0.1, 0.11, 0.09, 0.05], 'cream', 4, (1, 0, 0)
    )
    backbone = tube(
        [(-1, 0, 0.16), (-0.5, 0, 0.24), (0, 0, 0.16), (0.5, 0, 0.24), (1, 0, 0.16)], [0.13, 0.22, 0.13, 0.22, 0.13], 'cream_d', 6
    )
    return join(backbone, *(rib.at(x, s=(1, side, 1)) for x in (-0.5, 0.5) for side in (-1, 1)))


def skull():
    cranium = wedge([(0.44, 0.6, 0), (0.5, 0, 0.05), (0.34, 0.55, 0.58), (0.42, 0.05, 0.6), (0.2, -0.25, 0.62)], 'cream')
    snout = wedge([(0.4, 0.1, 0), (0.28, -1.25, 0), (0.34, 0.1, 0.42), (0.2, -1.2, 0.27)], 'cream_d')
    side = join(
        decal(cranium, (0.45, 0.26, 0.36), (-1, 0, -0.3), (0.16, 0.15), 'ink', n=7),
        decal(snout, (0.12, -1, 0.3), (0, 0.2, -1), (0.05, 0.09), 'ink', (0, 1, 0), 6),
        spike((0.28, 0.45, 0.48), (0.62, 1.05, 0.72), 0.1, 'cream_d'),
        *(
            spike((0.33 - 0.03 * k, -0.3 - 0.22 * k, 0.12), (0.42 - 0.03 * k, -0.32 - 0.22 * k, -0.03), 0.07, 'white')
            for k in range(4)
        ),
    )
    return join(cranium, snout, side.both()).at(rz=-90)


def _strung(things):
    """A rope from one post to the next, with things hung on it."""

    def height(x):
        return HIGH - 0.07 - SAG * (1 - x * x)

    rope = tube([(k / 3 - 1, 0, height(k / 3 - 1)) for k in range(7)], 0.025, 'rope', 4)
    posts = post(-1, 0, HIGH, 0.05), post(1, 0, HIGH, 0.045), lashing((-1, 0, HIGH - 0.08), 0.07)
    return join(*posts, rope, *(thing.at(x, 0, height(x)) for x, thing in things))


def pennants():
    cloth = [
        Geo([(-0.17, 0, 0.01), (0.17, 0, 0.01), (0, 0.05, -0.4)], [range(3)], color).two_sided()
        for color in ('coral', 'cream', 'gold', 'water')
    ]
    return _strung(zip((-0.63, -0.21, 0.21, 0.63), cloth))


def pegged_letters():
    sheet = Geo([(-0.19, 0, 0.01), (0.19, 0, 0.01), (0.19, 0.04, -0.27), (-0.19, 0.04, -0.27)], [range(4)], 'cream').two_sided()
    letter = sheet.add(box(0.1, 0.05, 0.1, 'coral', 0, mid=True).at(0, 0.02, -0.14))
    return _strung((x, letter.at(ry=turn)) for x, turn in ((-0.55, 5), (0, -4), (0.5, 7)))


def strung_end():
    """The last post of a rope with things on it."""
    return join(
        post(1, 0, HIGH, 0.05),
        lashing((1, 0, HIGH - 0.08), 0.07),
        rod((1, 0, HIGH - 0.1), (0.45, 0.1, 0), 0.02, 'rope', 4),
        post(0.45, 0.1, 0.14, 0.04),
    )


def snow_poles():
    """Show the way when all is white."""
    rope = tube([(-1, 0, 1.1), (-0.5, 0, 0.85), (0, 0, 0.76), (0.5, 0, 0.85), (1, 0, 1.1)], 0.025, 'wood_d', 4)
    return join(flag(1.7).at(-1), post(1, 0, 1.2, 0.025), rope)


def fallen_pennants():
    """What has blown down, and can be walked over."""
    rope = tube([(k / 3 - 1, 0.16 * math.sin(math.pi * k / 3), 0.02) for k in range(7)], 0.03, 'rope', 4)
    cloth = (
        Geo([(-0.17, 0, 0.02), (0.17, 0, 0.02), (0.05, 0.36, 0.02)], [range(3)], color).at(x, y, rz=turn)
        for x, y, turn, color in ((-0.65, -0.1, 10, 'coral'), (-0.1, 0, 200, 'cream'), (0.45, 0.12, 160, 'coral'))
    )
    return join(rope, *cloth)


def fallen_fence():
    return join(
        rod((-1, -0.2, 0.05), (0.9, 0.1, 0.06), 0.045, 'wood', 5, 'wood_hi'),
        rod((-0.8, 0.25, 0.04), (1, 0.2, 0.05), 0.045, 'wood', 5, 'wood_hi'),
        log((0.1, -0.45, 0.05), (0.25, 0.5, 0.12), 0.06),
    )


def log_steps():
    colors = ['wood_deep', 'wood_d', 'straw_hi', 'wood']
    step = lathe([(0.43, -0.03), (0.45, 0.07), (0.4, 0.1), (0.2, 0.105), (0.19, 0.11)], colors, 8, (False, True))
    return join(step.at(-0.52, 0.16), step.at(0.5, -0.14, s=0.9))


def chain():
    """Links of the size of a wheel."""
    link = hoop(0.26, 0.065, ('metal_deep', 'rust'), 8, 4).at(s=(1.4, 0.9, 1))
    return join(*(link.at(0.5 * k - 0.75, 0, 0.09 + 0.1 * (k % 2), rx=75 * (k % 2)) for k in range(4)))


def anchor():
    arm = tube([(1.1, 0, 0.16), (0.95, 0.45, 0.18), (0.6, 0.85, 0.2)], [0.13, 0.11, 0.08], 'metal_d', 6)
    fluke = hull([(0.72, 0.66, 0.05), (0.72, 0.66, 0.4), (0.3, 1.1, 0.22), (0.66, 0.98, 0.22)], 'metal_deep')
    return join(
        rod((-0.8, 0, 0.16), (1.12, 0, 0.16), 0.1, 'metal_d', 6),
        arm,
        fluke,
        arm.at(s=(1, -1, 1)),
        fluke.at(s=(1, -1, 1)),
        log((-0.55, -0.6, 0.2), (-0.55, 0.6, 0.2), 0.08),
        hoop(0.16, 0.05, 'rust', 8, 4).at(-0.95, 0, 0.14),
    ).at(rz=180)


def pipeline():
    """The company's, half buried."""
    pipe = rod((-1, 0, 0.13), (1, 0, 0.13), 0.19, 'rust', 8)
    return join(
        pipe, *(rod((x - 0.07, 0, 0.13), (x + 0.07, 0, 0.13), 0.25, color, 8) for x, color in ((-0.93, 'metal_d'), (0, 'gold_d')))
    )


def pipe_valve():
    wheel = join(
        hoop(0.27, 0.045, 'coral', 10, 4),
        rod((-0.25, 0, 0), (0.25, 0, 0), 0.03, 'coral_d', 4),
        rod((0, -0.25, 0), (0, 0.25, 0), 0.03, 'coral_d', 4),
    )
    return pipeline().add(
        rod((0, 0, 0.2), (0, 0, 0.75), 0.07, 'metal_deep', 6),
        wheel.at(z=0.74),
        box(0.5, 0.5, 0.3, 'metal_d', 0.02, 'metal', mid=True).at(z=0.2),
    )


def pipe_mouth():
    """Where it ends, at the middle."""
    return join(
        rod((0, 0, 0.13), (1, 0, 0.13), 0.19, 'rust', 8), rod((-0.02, 0, 0.13), (0.1, 0, 0.13), 0.25, 'metal_d', 8, 'ink')
    )


def runway():
    """Boards in the sand that a pilot can see, and lamps beside them."""
    lamp = join(lathe([(0.15, -0.02), (0.12, 0.2)], 'metal_deep', 6), lathe([(0.1, 0.19), (0.09, 0.28), (0.04, 0.31)], 'fire', 6))
    return join(box(1.25, 0.36, 0.08, 'cream', 0.02, 'white').at(z=-0.01), lamp.at(0, -1.5), lamp.at(0, 1.5))


def stone_wall():
    """Knee-high, without mortar."""
    rows = ((-0.62, 0, 0.76, 0.44), (0.05, 0, 0.7, 0.48), (0.7, 0, 0.68, 0.42), (-0.3, 0.32, 0.72, 0.32), (0.42, 0.34, 0.7, 0.3))
    return join(
        *(
            chisel((w, 0.46, h), k, ('fur', 'fur_hi', 'fur_d')[k % 3], 6, 0).at(x, 0.03 * (k % 3), z)
            for k, (x, z, w, h) in enumerate(rows)
        )
    )


def fallen_wall():
    stones = ((-0.75, 0.1, 0.42), (-0.2, -0.2, 0.32), (0.3, 0.16, 0.48), (0.8, -0.1, 0.36))
    return join(
        *(
            chisel((w, w * 0.8, w * 0.5), k, ('fur', 'fur_hi', 'fur_d')[k % 3], 6, 0).at(x, y)
            for k, (x, y, w) in enumerate(stones)
        )
    )


MODELS = named(
    'sets',
    'prop',
    float_line,
    boardwalk,
    spine,
    skull,
    pennants,
    pegged_letters,
    strung_end,
    snow_poles,
    log_steps,
    chain,
    anchor,
    pipeline,
    pipe_valve,
    pipe_mouth,
    runway,
    stone_wall,
    fallen_pennants,
    fallen_fence,
    fallen_wall,
)
