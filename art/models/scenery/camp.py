"""The camp's buildings, one model for each level."""
import math
from functools import partial

from kit.foliage import flame, frond
from kit.geo import Geo, join
from kit.model import models
from kit.shapes import ball, box, crown, hoop, hull, lathe, polar, prism, rod, stain, tube, vessel
from scenery.carpentry import awning, barrel, crate, fence, flag, ladder, lashing, log, log_pile, planks, post, rope_coil, sack, thatch
from scenery.plants import DARK, FRESH
from scenery.props import hut, shell
from scenery.rocks import rock
from things.weapons import hammer, saw

FINE = dict(straw='water', straw_hi='water_hi', straw_d='water_d', coral='gold')


def site():
    """Where a building will stand."""
    corners = [(-1, -.8), (1, -.8), (1, .8), (-1, .8)]
    g = join(stain(1.05, 'sand_wet', 2, 14, .08), *(post(x, y, .5, .04) for x, y in corners), log_pile(.9).at(.35, .1, rz=70, s=.9), rope_coil().at(-.5, -.3), flag(1.1).at(-1, .8))
    return g.add(*(rod((*a, .38), (*b, .38), .014, 'rope', 3) for a, b in zip(corners, corners[1:] + corners[:1])))


def campfire():
    g = stain(.46, 'ash_d', 3, 12).add(stain(.27, 'lava', 1, 9).at(z=.02))
    g.add(*(rock((.27, .21, .19), 20 + k).at(*polar(.47, 40 * k), rz=40 * k + 90) for k in range(9)))
    g.add(*(rod((-.42, 0, .06), (.06, 0, .3), .06, 'wood_d', 6, 'wood_hi').at(rz=72 * k + 10) for k in range(5)))
    g.add(flame(.7, .17), flame(.5, .11, 2).at(.13, -.07, .03), flame(.44, .1, 4).at(-.12, -.05, .03))
    pot = vessel([(.1, 0), (.19, .07), (.19, .2), (.16, .24), (.19, .27), (.15, .27), (.15, .23)], 'metal_deep', 'orange', 8)
    g.add(join(post(.72, 0, 1.3, .04), lashing((.72, 0, 1.2), .065)).both(), log((-.85, 0, 1.22), (.85, 0, 1.22), .035), pot.at(z=.72))
    return g.add(rod((.17, 0, .98), (0, 0, 1.2), .012, 'metal_d', 3).both(), log((-.6, 1.0, .14), (.6, .95, .14), .16))


def workbench():
    g = planks(.76, 1.5, 4, .08).at(z=.72, rz=90).add(box(1.2, .34, .04, 'wood', .01, 'wood_hi').at(z=.28))
    g.add(join(*(box(.12, .12, .72, 'wood_d', .015, 'wood').at(.62, y) for y in (-.26, .26)), box(.08, .46, .09, 'wood_d', 0).at(.62, 0, .2)).both())
    g.add(box(.5, .36, .012, 'water_hi', 0).at(-.25, -.05, .802, rz=8), box(.3, .02, .004, 'white', 0).at(-.25, 0, .814, rz=8), box(.02, .2, .004, 'white', 0).at(-.19, -.06, .814, rz=8))
    g.add(box(.16, .2, .16, 'metal_d', .02, 'metal').at(.56, -.24, .8), box(.2, .06, .12, 'metal', .015, 'metal_hi').at(.56, -.4, .84), hammer().at(.15, 0, .85, rx=90, rz=50))
    g.add(post(.68, .36, 1.5, .04).both(), planks(.5, 1.44, 2, .04).at(rz=90).at(0, .36, 1.22, rx=90), saw().at(rz=90).at(-.42, .29, 1.26, ry=90), rope_coil(.13).at(.45, .32, 1.2, rx=90))
    return g.add(sack(.32).at(-.3, 0, .32), log_pile(.7).at(1.15, 0, s=.85))


def lean_to():
    frame = join(post(.9, -.6, 1.35), log((.9, -.7, 1.33), (.9, 1.0, .05), .045), lashing((.9, -.6, 1.25))).both().add(log((-1.05, -.6, 1.3), (1.05, -.6, 1.3), .05))
    for row in range(3):
        for k in range(5):
            frame.add(frond(.95, .27, -30, -44, DARK if (k + row) % 2 else FRESH, 4, .6, .15, .02).at((k - 2) * .4, -.8 + row * .46, 1.5 - row * .36))
    return frame.add(box(1.4, .8, .07, 'straw', .03, 'straw_hi').at(0, -.35), box(.3, .5, .12, 'cream', .04).at(-.48, -.35, .07), box(.8, .82, .05, 'coral', .02).at(.28, -.35, .06)).at(rz=-118)


def tent():
    """A-frame of sewn sail cloth, open to -Y."""
    w, h, d = 1.05, 1.35, 1.9
    g = Geo()
    slope = math.degrees(math.atan2(h, w))
    ln = math.hypot(w, h)
    for s in (1, -1):
        wall = Geo()
        for k in range(5):
            wall.add(box(ln, d / 5 - .004, .045, 'coral' if k % 2 else 'cream', .01).at(ln / 2, (k - 2) * d / 5))
        wall.add(box(.09, d + .04, .06, 'cream_d', .012).at(.05, 0, -.005))
        g.add(wall.at(ry=-slope).at(-w).at(s=(s, 1, 1)))
    g.add(prism([(-w + .05, 0), (w - .05, 0), (0, h - .06)], .03, 'cream_d').at(0, d / 2 - .05))
    for y in (-d / 2 - .04, d / 2 + .02):
        for s in (1, -1):
            g.add(tube([(s * (w + .06), y, -.03), (-s * .13, y + s * .02, h + .17)], .036, 'wood_d', 6, (0, 1, 0)))
    g.add(tube([(0, -d / 2 - .16, h + .03), (0, d / 2 + .14, h + .03)], .036, 'wood', 6))
    g.add(box(1.5, d * .8, .05, 'navy', .015).at(0, 0, 0), box(1.3, .3, .14, 'cream', .04).at(0, .5, .04))
    for s in (1, -1):                                    # tied-back door flaps
        g.add(hull([(s * (w - .04), -d / 2 + .01, .01), (s * (w - .3), -d / 2 - .0, .01), (s * .04, -d / 2 + .01, h - .1), (s * (w - .06), -d / 2 + .06, .01), (s * .04, -d / 2 + .06, h - .1)], 'cream_d'))
    return g


def house(level):
    """The finer shelter: a painted hut with a porch, and then a lookout."""
    g = join(box(2.2, 1.9, .3, 'wood_d', .03, 'wood'), box(1.9, 1.6, 1.4, 'cream', .02).at(z=.3), *(post(x, y, 1.7, .09, 'wood_deep') for x in (-.95, .95) for y in (-.8, .8)))
    g.add(box(.55, .06, 1.05, 'coral', .02, 'coral_d').at(-.35, -.81, .3), _porthole().at(.45, -.8, 1.05), _porthole().at(.95, 0, 1.05, rz=90), _porthole().at(-.95, 0, 1.05, rz=-90))
    g.add(planks(2.2, .7, 5).at(0, -1.3, .16), box(2.1, .6, .16, 'wood_deep', 0).at(0, -1.28), join(thatch(1.35, 1.62, 2.1, .75, 1, 6), thatch(.9, 2.02, 2.6, .05, 2, 4)).recolor(**FINE))
    if level == 1:
        return g.add(ball(.1, 'gold', 6, 4).at(z=2.64))
    nest = join(post(0, 0, 2.7, .09), barrel(.55, 'wood_deep').at(z=2.5, s=(2, 2, 1)), flag(.9, 'gold').at(z=3), ladder(2.5).at(0, -1.0))
    return g.add(nest.at(1.75, .5), ball(.1, 'gold', 6, 4).at(z=2.64))


def _porthole():
    return join(hoop(.2, .04, 'gold', 8), lathe([(.19, 0), (.19, .02)], 'water_hi', 8)).at(rx=90)


def _shed(width, roof):
    posts = [post(x * width / 2, y, 1.55 + y * .28, .06) for x in (-1, 1) for y in (-.6, .6)]
    return join(*posts, roof.at(z=1.58))


def storage(level):
    g = join(planks(1.9, 1.3, 5, .08), crate(.65).at(-.5, .2, .08), sack().at(.1, -.3, .08), barrel(.7).at(.55, .25, .08))
    if level > 1:
        g.add(_shed(1.8, awning(2.1, 1.3, ('cream', 'cream_d')) if level == 2 else planks(2.2, 1.45, 7, .06, ('coral', 'coral_d')).recolor(wood_hi='blush').at(rx=16)), sack(.42, 'straw').at(-.55, -.4, .08))
    if level > 2:
        g.add(planks(1.8, 1.5, 5, .05, ('wood_d', 'wood')).at(0, .66, .8, rx=90), log_pile(1.0).at(1.3, 0), rope_coil().at(.62, -.4, .08))
    return g


def vault(level):
    """The finer storage: a stone store with an iron door."""
    g = join(box(1.9, 1.5, 1.35, 'rock_hi', .05, 'cream', taper=.95), box(2.0, 1.6, .25, 'rock_d', .04, 'rock'), prism([(-.9, 1.35), (.9, 1.35), (0, 1.95)], 1.4, 'cream'))
    g.add(planks(1.75, 1.35, 5, .07, ('water', 'water_d')).recolor(wood_hi='water_hi').at(rz=90).at(.53, 0, 1.62, ry=33).both(), log((0, -.92, 2.03), (0, .92, 2.03), .07, 'gold_d'))
    g.add(box(.8, .12, 1.1, 'metal_d', .03, 'metal').at(0, -.77, .05), hoop(.17, .03, 'gold', 8).at(0, -.86, .62, rx=90), *(box(.34, .03, .04, 'gold', 0, mid=True).at(0, -.86, .62, ry=a) for a in (45, -45)))
    g.add(sack().at(-.8, -1.0))
    return g.add(crate(.6).at(1.35, -.2), barrel(.6).at(1.35, -.2, .61), flag(2.3, 'gold').at(-1.15, .3)) if level > 1 else g


def water_supply(level):
    if level == 3:
        return _tank('wood', 'straw_d', 'metal_d').add(barrel(.6, 'water').at(0, -.95))
    funnel = vessel([(.06, 1.0), (.75, 1.42), (.78, 1.45), (.08, 1.05)], lambda i, j: ('leaf', 'leaf_d')[j % 2] if level == 1 else ('cream', 'coral')[j % 2], 'water', 8)
    g = join(barrel(.8, 'water'), funnel, *(post(*polar(.72, a).xy, 1.5, .035) for a in (22, 157, 292)), rod((0, 0, .74), (0, 0, 1.0), .025, 'water_hi', 4))
    return g.add(barrel(.62, 'water').at(.75, .3), barrel(.5, 'water').at(-.62, -.4)) if level == 2 else g


def _tank(light, dark, hoops):
    legs = [log(polar(.8, a), polar(.58, a, 1.0), .06) for a in range(45, 360, 90)] + [log(polar(.74, a, .25), polar(.62, a + 90, .85), .035, 'wood') for a in range(45, 360, 90)]
    tap = tube([(0, -.6, 1.3), (0, -.92, 1.28), (0, -.95, 1.1)], .05, hoops, 6, (1, 0, 0)).add(rod((0, -.95, .55), (0, -.95, 1.1), .025, 'water_hi', 4))
    return join(*legs, planks(1.3, 1.3, 4).at(z=1.0), barrel(1.0, 'water', (light, dark), hoops).at(z=1.06, s=(1.6, 1.6, 1)), tap, ladder(1.05).at(.95, 0, rz=90))


def well(level):
    """The finer water supply: a stone well, and then a wind pump beside it."""
    ring = vessel([(.68, 0), (.66, .28), (.63, .3), (.65, .52), (.7, .54), (.7, .64), (.48, .64), (.48, .45)], lambda i, j: 'rock_hi' if i > 3 else ('rock', 'rock_d')[(j + i // 2) % 2], 'water', 10)
    roof = planks(1.6, .7, 5, .05, ('water', 'water_d')).recolor(wood_hi='water_hi').at(0, -.28, 1.6, rx=32)
    g = join(ring, post(.6, 0, 1.75).both(), roof, roof.at(rz=180), log((-.85, 0, 1.83), (.85, 0, 1.83), .05, 'gold_d'), log((-.72, 0, 1.25), (.72, 0, 1.25), .05), rod((0, 0, .95), (0, 0, 1.25), .015, 'rope', 3), barrel(.28, 'water').at(z=.7))
    if level == 1:
        return g
    sails = join(*(prism([(-.04, .1), (.04, .1), (.17, .62), (-.17, .62)], .02, ('gold', 'cream')[k % 2]).at(ry=60 * k) for k in range(6)), ball(.11, 'metal_d', 6, 3))
    pump = join(*(log(polar(.45, a), (0, 0, 2.5), .04) for a in (90, 210, 330)), hoop(.25, .025, 'wood', 3).at(z=1.2, rz=90), sails.at(0, -.2, 2.45), rod((0, -.2, 2.45), (0, .5, 2.45), .04, 'metal_d'))
    return g.add(pump.at(1.3, .5))


def field(level):
    g = box(2.2, 1.7, .06, 'dirt_d', .02)
    g.add(log((1.1, -.9, .07), (1.1, .9, .07), .07).both(), *(log((-1.15, y, .07), (1.15, y, .07), .07) for y in (-.85, .85)))
    for row, y in enumerate((-.52, 0, .52)):
        g.add(box(1.9, .36, .1, 'dirt', 0, taper=(.96, .45)).at(0, y, .06))
        for x in (-.62, 0, .62):
            sprout = crown(4, lambda k, r: frond(.2 + .1 * level, .07 + .02 * level, 62, -5, FRESH, 2, .9, .3, .01), row)
            if level > 1 and row < 2:
                sprout.add(ball(.15 - .04 * row, ('orange', 'coral')[row], 7, 3, .8).at(.1, -.1, .07))
            g.add(sprout.at(x, y, .15))
    return g.add(_scarecrow().at(.85, .95)) if level > 1 else g


def _scarecrow():
    hat = lathe([(.32, 1.5), (.16, 1.54), (.1, 1.7)], 'straw_hi', 8)
    return join(post(0, 0, 1.3, .035), rod((-.5, 0, 1.1), (.5, 0, 1.1), .04, 'straw', 4), box(.42, .16, .48, 'navy', 0, taper=(1.4, 1)).at(z=.7), ball(.17, 'cream_d', 7, 4).at(z=1.38), ball(.025, 'ink', 4, 2).at(.06, -.15, 1.4).both(), hat)


def expedition_camp(level):
    chart = join(box(.8, .55, .012, 'cream', 0), stain(.19, 'grass', 1).at(-.05, 0, .012), ball(.035, 'coral', 5, 2).at(0, -.03, .04))
    table = join(barrel(.6), planks(1.0, .75, 3).at(z=.6), chart.at(z=.665, rz=6))
    g = join(table.at(0, -.3), flag(2.0, 'water_d').at(-.95, .3), sack(.5, 'wood').at(.8, -.5), rope_coil().at(-.8, -.55))
    cone = lathe([(.85, 0), (.6, .55), (.48, .82), (.05, 1.75)], ['cream', 'water_d', 'cream'], 8).add(prism([(-.26, 0), (.26, 0), (0, .85)], .03, 'ink').at(0, -.8, rx=-22.5))
    cone.add(*(log(polar(.05, a, 1.6), polar(-.16, a, 2.05), .025) for a in (0, 120, 240)))
    g.add(cone.at(.35, 1.0, s=.8 if level == 1 else 1.1))
    if level == 1:
        return g
    spyglass = tube([(0, .2, .95), (0, 0, 1.05), (0, -.01, 1.055), (0, -.3, 1.2)], [.035, .04, .06, .07], ['gold_d', 'gold', 'navy'], 6)
    return g.add(join(spyglass, *(log(polar(.25, a), (0, 0, 1.02), .022) for a in (30, 150, 270))).at(1.45, -.1, rz=50), crate(.55).at(-.9, 1.0))


def pet_pen(level):
    half = .7 + .2 * level
    g = join(stain(half * .9, 'straw', 3, 14, .1), lathe([(.2, 0), (.17, .1), (.13, .1), (.12, .05)], 'water_d', 8).at(half * .5, -half * .4))
    g.add(*(fence(2 * half, .7).at(y=half).at(rz=a) for a in (0, 90, -90)))
    if level == 1:
        return g.add(hoop(.32, .1, ('straw_hi', 'straw_d'), 10).at(-.2, .2, .08), lathe([(.3, 0), (.25, .09)], 'coral', 8).at(-.2, .2))
    kennel = join(prism([(-.4, 0), (.4, 0), (.4, .55), (0, .9), (-.4, .55)], .8, 'wood', .015, 'wood_hi'), prism([(-.18, 0), (.18, 0), (.18, .35), (0, .5), (-.18, .35)], .02, 'ink').at(y=-.4))
    kennel.add(box(.68, .95, .06, 'coral', .015, 'blush').at(.25, 0, .68, ry=41).both())
    g.add(kennel.at(-half * .42, half * .42))
    if level == 2:
        return g
    perch = join(post(0, 0, 1.5), log((-.35, 0, 1.15), (.35, 0, 1.15), .03), box(.32, .3, .3, 'cream', 0).at(z=1.5), box(.46, .44, .24, 'water', 0, taper=.05).at(z=1.8), rod((0, -.1, 1.66), (0, -.16, 1.66), .07, 'ink'))
    return g.add(perch.at(.7, .7), ball(.13, 'gold', 8, 4).at(-.3, -.7, .13))


def stall():
    goods = join(shell().at(-.5, -.1), shell(.13, ('pink', 'white')).at(-.15, -.15, rz=30), sack(.28, 'danger_hi').at(.25, -.05), ball(.11, 'orange', 7, 3).at(.6, -.1, .09))
    counter = join(planks(1.7, .75, 6, .05).at(0, -.55, .38, rx=90), planks(.6, 1.9, 2).at(0, -.4, .76, rz=90), goods.at(0, -.35, .82))
    return join(counter, _shed(1.8, awning(2.1, 1.2).at(y=.15)).at(z=.35), *(post(x, y, .4) for x in (-.9, .9) for y in (-.6, .6)), barrel(.65).at(1.3, -.3))


def mailbox():
    arc = [(.2 * math.cos(math.radians(a)), .16 + .2 * math.sin(math.radians(a))) for a in range(0, 181, 36)]
    body = join(prism([(-.2, 0), (.2, 0), *arc], .55, 'coral', .015, 'blush'), box(.24, .02, .04, 'ink', 0).at(0, -.28, .2), box(.18, .16, .012, 'white', 0).at(0, -.33, .2, rx=14))
    return join(post(0, 0, .95, .06), body.at(z=.92), flag(.5, 'gold').at(.21, .1, 1.1, s=.7), rock((.35, .3, .22), 1).at(.14, -.1))


def notice_board():
    notes = [box(.26, .012, .32, color, 0, mid=True).at(x, -.09, z, ry=turn).add(ball(.022, 'coral', 4, 2).at(x, -.1, z + .12)) for x, z, turn, color in ((-.38, 1.1, -6, 'cream'), (0, 1.0, 4, 'white'), (.38, 1.13, 8, 'straw_hi'))]
    return join(post(.68, 0, 1.65).both(), planks(.8, 1.36, 3, .05, ('wood_d', 'wood')).at(rz=90).at(0, -.02, 1.05, rx=90), *notes, planks(1.7, .5, 5, .04, ('water', 'water_d')).at(0, -.04, 1.64, rx=20))


LEVELS = {
    'workbench': [workbench], 'campfire': [campfire], 'shelter': [lean_to, tent, hut],
    **{name: [partial(make, level) for level in range(1, count + 1)] for name, make, count in (
        ('storage', storage, 3), ('watersupply', water_supply, 3), ('field', field, 2), ('expeditioncamp', expedition_camp, 2), ('cage', pet_pen, 3),
        ('premiumshelter', house, 2), ('premiumstorage', vault, 2), ('premiumwatersupply', well, 2),
    )},
}
BUILDINGS = {f'building_t1_{name}_{level}': make for name, makers in LEVELS.items() for level, make in enumerate(makers, 1)}
MODELS = models('camp', 'hut', BUILDINGS) + models('camp', 'prop', {'site': site, 'stall': stall, 'mailbox': mailbox, 'notice_board': notice_board})
