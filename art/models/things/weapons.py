"""Weapons and tools: the grip at the origin, the handle along +Z, the working side to -Y."""
from kit.foliage import flame
from kit.geo import join
from kit.model import models
from kit.shapes import ball, box, hoop, lathe, polar, prism, rod, spike, tube, wedge
from scenery.carpentry import lashing


def handle(low, high, color='wood_d', r=.026):
    return rod((0, 0, low), (0, 0, high), [r, r * .9], color)


def blade(outline, color='metal_hi', edge='white', thickness=.024):
    """The outline's negative x is the cutting side."""
    return prism(outline, thickness, color, thickness * .25, edge).at(rz=90)


def _hilt(grip, guard, width=.11):
    return join(handle(-.09, .08, grip, .03), box(.06, width, .03, guard, .008).at(z=.075), ball(.036, guard, 6, 2).at(z=-.1))


def club():
    g = lathe([(.036, -.12), (.027, -.07), (.03, .14), (.068, .32), (.085, .47), (.05, .55)], ['wood_d', 'rope', 'wood', 'wood', 'wood_hi'], 7)
    return g.add(*(spike(polar(.05, a, z), polar(.15, a, z + .02), .028, 'cream') for z, first in ((.34, 0), (.46, 45)) for a in range(first, 360, 90)))


def stone_spear():
    tip = wedge([(0, 0, .72), (.028, 0, .82), (0, .068, .82), (0, -.068, .82), (0, 0, 1.04)], 'rock_hi')
    return join(handle(-.38, .76), tip, lashing((0, 0, .72), .04), tube([(0, .03, .7), (0, .08, .62), (0, .09, .52)], [.012, .024, .005], 'coral', 4, (1, 0, 0)))


def bow():
    curve = [(0, y, z) for y, z in ((.16, -.46), (.13, -.38), (.04, -.22), (0, -.06), (0, .06), (.04, .22), (.13, .38), (.16, .46))]
    stave = tube(curve, [.014, .02, .025, .03, .03, .025, .02, .014], ['straw_hi', 'leaf', 'leaf_d', 'wood_d', 'leaf_d', 'leaf', 'straw_hi'], 6, (1, 0, 0))
    return stave.add(rod((0, .155, -.44), (0, .155, .44), .006, 'cream', 3))


def arrow():
    return join(handle(-.3, .28, 'wood', .012), spike((0, 0, .26), (0, 0, .38), .035, 'metal_hi'), *(prism([(0, -.3), (.05, -.33), (.05, -.24), (0, -.18)], .006, 'coral').at(rz=a) for a in (0, 120, 240)))


def machete():
    return _hilt('wood_deep', 'gold_d').add(blade([(.035, .1), (.03, .46), (-.03, .57), (-.075, .48), (-.05, .1)]))


def steel_knife():
    return _hilt('navy', 'gold', .15).add(blade([(.035, .1), (.035, .3), (.01, .35), (.012, .45), (-.04, .35), (-.048, .1)]))


def sting_lance():
    barbs = blade([(0, 1.15), (.04, .95), (.1, .84), (.035, .87), (.04, .74), (-.04, .74), (-.035, .87), (-.1, .84), (-.04, .95)], 'danger', 'danger_hi', .04)
    return join(handle(-.38, .76, 'cream_d'), barbs, *(lathe([(.028, z), (.062, z + .09)], 'orange', 6) for z in (.52, .6, .68)))


def obsidian_blade():
    teeth = [(.05, .1), (.05, .26), (.072, .33), (.048, .4), (.07, .48), (.048, .55), (.06, .61)]
    return _hilt('ink', 'gold', .22).add(blade([*teeth, (0, .76), *((-x, z) for x, z in teeth[::-1])], 'danger_d', 'danger_hi', .034), box(.04, .016, .4, 'lava', 0).at(z=.12))


def stone_axe():
    return join(handle(-.12, .48), blade([(.08, .33), (.08, .43), (-.05, .44), (-.19, .5), (-.22, .38), (-.19, .26), (-.05, .32)], 'rock', 'rock_hi', .06), lashing((0, 0, .38), .05))


def pickaxe():
    head = tube([(0, -.28, .35), (0, -.15, .43), (0, 0, .46), (0, .15, .43), (0, .28, .35)], [.005, .034, .046, .034, .005], 'metal', 4)
    return join(handle(-.12, .52), head, lashing((0, 0, .45), .052))


def hammer():
    return handle(-.1, .3).add(box(.075, .2, .085, 'metal', .014, 'metal_hi', mid=True).at(0, -.01, .3))


def saw():
    teeth = [(-.09 + .004 * k + .025 * (k % 2), .08 + .034 * k) for k in range(13)]
    return join(prism([(.05, .08), (.03, .5), *teeth[::-1]], .012, 'metal_hi').at(rz=90), hoop(.065, .025, 'wood', 6).at(0, -.015, .03, ry=90))


def fishing_rod():
    pole = tube([(0, 0, -.16), (0, 0, .12), (0, -.03, .55), (0, -.12, .9), (0, -.26, 1.1)], [.026, .024, .018, .013, .008], ['wood_d'] + ['straw'] * 3, 5, (1, 0, 0))
    bob = ball(.035, 'coral', 6, 4).paint(lambda c, n, s: 'white' if c.z < 0 else s).at(0, -.26, .66)
    return join(pole, rod((-.02, -.05, .14), (.02, -.05, .14), .045, 'metal', 8), rod((0, -.26, 1.1), (0, -.26, .66), .004, 'white', 3), bob)


def hand_torch():
    return join(handle(-.12, .3), lathe([(.03, .24), (.06, .36)], 'rope', 6), flame(.26, .07).at(z=.35))


MODELS = models('items', 'item', {
    'item_HANDS_Club': club, 'item_HANDS_StoneSpear': stone_spear, 'item_HANDS_BambooBow': bow, 'item_HANDS_Machete': machete,
    'item_HANDS_SteelKnife': steel_knife, 'item_HANDS_StingLance': sting_lance, 'item_HANDS_ObsidianBlade': obsidian_blade,
    'item_MATERIAL_StoneAxe': stone_axe, 'item_MATERIAL_Pickaxe': pickaxe, 'item_MATERIAL_Saw': saw, 'item_MATERIAL_FishingRod': fishing_rod,
    'arrow': arrow, 'hammer': hammer, 'hand_torch': hand_torch,
}, on_ground=False)
