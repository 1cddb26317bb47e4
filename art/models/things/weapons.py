"""Weapons and tools: the grip at the origin, the handle along +Z, the working side to -Y."""
from kit.model import models
from kit.shapes import box, prism, tube


def hammer():
    """Tools: grip at the origin, handle along +Z, working side to -Y."""
    g = tube([(0, 0, -.1), (0, 0, .3)], [.024, .02], 'wood_d', 6, (0, 1, 0))
    return g.add(box(.075, .2, .085, 'metal', .014, 'metal_hi', mid=True).at(0, -.01, .3))


def machete():
    g = tube([(0, 0, -.09), (0, 0, .08)], [.03, .026], 'wood_deep', 6, (0, 1, 0)).add(box(.06, .11, .03, 'gold_d', .008, 'gold').at(z=.075))
    blade = [(.035, 0), (.03, .36), (-.03, .47), (-.075, .38), (-.05, 0)]
    return g.add(prism([(x, z) for x, z in blade], .022, 'metal_hi', .005, 'white').at(z=.1, rz=90))


MODELS = models('items', 'item', {'item_HANDS_Machete': machete}, on_ground=False)
