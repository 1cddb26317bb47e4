"""Weapons and tools: the grip at the origin, the handle along +Z, the working side to -Y."""
from kit.geo import join
from kit.model import models
from kit.shapes import ball, box, hoop, lathe, polar, prism, rod, spike, tube, wedge
from scenery.carpentry import lashing


def handle(low, high, color='wood_d', r=0.026):
    return rod((0, 0, low), (0, 0, high), [r, r * 0.9], color)


def blade(outline, color='metal_hi', edge='white', thickness=0.024):
    """The outline's negative x is the cutting side."""
    return prism(outline, thickness, color, thickness * 0.25, edge).at(rz=90)


def _hilt(grip, guard, width=0.11):
    return join(
        handle(-0.09, 0.08, grip, 0.03), box(0.06, width, 0.03, guard, 0.008).at(z=0.075), ball(0.036, guard, 6, 2).at(z=-0.1)
    )


def club():
    g = lathe(
        [(0.036, -0.12), (0.027, -0.07), (0.03, 0.14), (0.068, 0.32), (0.085, 0.47), (0.05, 0.55)],
        ['wood_deep', 'rope', 'wood_d', 'wood_d', 'wood'],
        7,
    )
    return g.add(
        *(
            spike(polar(0.05, a, z), polar(0.15, a, z + 0.02), 0.028, 'cream')
            for z, first in ((0.34, 0), (0.46, 45))
            for a in range(first, 360, 90)
        )
    )


def stone_spear():
    tip = wedge([(0, 0, 0.72), (0.028, 0, 0.82), (0, 0.068, 0.82), (0, -0.068, 0.82), (0, 0, 1.04)], 'rock_hi')
    return join(
        handle(-0.38, 0.76),
        tip,
        lashing((0, 0, 0.72), 0.04),
        tube([(0, 0.03, 0.7), (0, 0.08, 0.62), (0, 0.09, 0.52)], [0.012, 0.024, 0.005], 'coral', 4, (1, 0, 0)),
    )


def bow():
    curve = [
        (0, y, z)
        for y, z in ((0.16, -0.46), (0.13, -0.38), (0.04, -0.22), (0, -0.06), (0, 0.06), (0.04, 0.22), (0.13, 0.38), (0.16, 0.46))
    ]
    stave = tube(
        curve,
        [0.014, 0.02, 0.025, 0.03, 0.03, 0.025, 0.02, 0.014],
        ['straw_hi', 'leaf', 'leaf_d', 'wood_d', 'leaf_d', 'leaf', 'straw_hi'],
        6,
        (1, 0, 0),
    )
    return stave.add(rod((0, 0.155, -0.44), (0, 0.155, 0.44), 0.006, 'cream', 3))


def arrow():
    return join(
        handle(-0.3, 0.28, 'wood', 0.012),
        spike((0, 0, 0.26), (0, 0, 0.38), 0.035, 'metal_hi'),
        *(prism([(0, -0.3), (0.05, -0.33), (0.05, -0.24), (0, -0.18)], 0.006, 'coral').at(rz=a) for a in (0, 120, 240))
    )


def machete():
    return _hilt('wood_deep', 'gold_d').add(blade([(0.035, 0.1), (0.03, 0.46), (-0.03, 0.57), (-0.075, 0.48), (-0.05, 0.1)]))


def steel_knife():
    return _hilt('navy', 'gold', 0.15).add(
        blade([(0.035, 0.1), (0.035, 0.3), (0.01, 0.35), (0.012, 0.45), (-0.04, 0.35), (-0.048, 0.1)])
    )


def sting_lance():
    barbs = blade(
        [
            (0, 1.15),
            (0.04, 0.95),
            (0.1, 0.84),
            (0.035, 0.87),
            (0.04, 0.74),
            (-0.04, 0.74),
            (-0.035, 0.87),
            (-0.1, 0.84),
            (-0.04, 0.95),
        ],
        'danger',
        'danger_hi',
        0.04,
    )
    return join(
        handle(-0.38, 0.76, 'cream_d'), barbs, *(lathe([(0.028, z), (0.062, z + 0.09)], 'orange', 6) for z in (0.52, 0.6, 0.68))
    )


def obsidian_blade():
    teeth = [(0.05, 0.1), (0.05, 0.26), (0.072, 0.33), (0.048, 0.4), (0.07, 0.48), (0.048, 0.55), (0.06, 0.61)]
    return _hilt('ink', 'gold', 0.22).add(
        blade([*teeth, (0, 0.76), *((-x, z) for x, z in teeth[::-1])], 'danger_d', 'danger_hi', 0.034),
        box(0.04, 0.016, 0.4, 'lava', 0).at(z=0.12),
    )


def stone_axe():
    return join(
        handle(-0.12, 0.48),
        blade(
            [(0.08, 0.33), (0.08, 0.43), (-0.05, 0.44), (-0.19, 0.5), (-0.22, 0.38), (-0.19, 0.26), (-0.05, 0.32)],
            'rock',
            'rock_hi',
            0.06,
        ),
        lashing((0, 0, 0.38), 0.05),
    )


def pickaxe():
    head = tube(
        [(0, -0.28, 0.35), (0, -0.15, 0.43), (0, 0, 0.46), (0, 0.15, 0.43), (0, 0.28, 0.35)],
        [0.005, 0.034, 0.046, 0.034, 0.005],
        'cream',
        4,
    )
    return join(handle(-0.12, 0.52), head, lashing((0, 0, 0.45), 0.052))


def hammer():
    return handle(-0.1, 0.3).add(box(0.075, 0.2, 0.085, 'metal', 0.014, 'metal_hi', mid=True).at(0, -0.01, 0.3))


def saw():
    teeth = [(-0.09 + 0.004 * k + 0.025 * (k % 2), 0.08 + 0.034 * k) for k in range(13)]
    return join(
        prism([(0.05, 0.08), (0.03, 0.5), *teeth[::-1]], 0.012, 'metal_hi').at(rz=90),
        hoop(0.065, 0.025, 'wood', 6).at(0, -0.015, 0.03, ry=90),
    )


def fishing_pole():
    """The rod without its line, which the game casts."""
    pole = tube(
        [(0, 0, -0.16), (0, 0, 0.12), (0, -0.03, 0.55), (0, -0.12, 0.9), (0, -0.26, 1.1)],
        [0.026, 0.024, 0.018, 0.013, 0.008],
        ['wood_d'] + ['straw'] * 3,
        5,
        (1, 0, 0),
    )
    return join(pole, rod((-0.02, -0.05, 0.14), (0.02, -0.05, 0.14), 0.045, 'metal', 8))


def fishing_float(size=0.035):
    return ball(size, 'coral', 6, 4).paint(lambda c, n, s: 'white' if c.z < 0 else s)


def fishing_rod():
    return join(fishing_pole(), rod((0, -0.26, 1.1), (0, -0.26, 0.66), 0.004, 'white', 3), fishing_float().at(0, -0.26, 0.66))


def ladle():
    return join(handle(-0.14, 0.5, r=0.02), lathe([(0.03, 0.48), (0.075, 0.52), (0.085, 0.6)], 'wood_hi', 7))


MODELS = models(
    'items',
    'item',
    {
        'item_HANDS_Club': club,
        'item_HANDS_StoneSpear': stone_spear,
        'item_HANDS_BambooBow': bow,
        'item_HANDS_Machete': machete,
        'item_HANDS_SteelKnife': steel_knife,
        'item_HANDS_StingLance': sting_lance,
        'item_HANDS_ObsidianBlade': obsidian_blade,
        'item_MATERIAL_StoneAxe': stone_axe,
        'item_MATERIAL_Pickaxe': pickaxe,
        'item_MATERIAL_Saw': saw,
        'item_MATERIAL_FishingRod': fishing_rod,
        'arrow': arrow,
        'hammer': hammer,
        'fishing_pole': fishing_pole,
        'fishing_float': lambda: fishing_float(0.09),
        'ladle': ladle,
    },
    on_ground=False,
)
