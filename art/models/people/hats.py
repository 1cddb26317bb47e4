"""Headwear. It takes the hair's place, so each is put on top of the hair that shows beneath it."""
from kit.geo import join
from kit.shapes import ball, box, hoop, hull, lathe, prism, rod, spike, tube, wedge
from people.body import skull
from people.hair import band


def _tipped_back(hat, degrees=14):
    """The camera looks down, and should still see the face."""
    return hat.at(0, .02, 1.37, rx=-degrees)


def bandana(color='coral', dark='coral_d'):
    cap = skull(1.12, color).cut((0, 0, 1.285), (0, -.36, -1))
    tails = tube([(0, .26, 1.24), (.07, .32, 1.18), (.11, .33, 1.06)], [.02, (.045, .016), .006], dark, 4, (0, 1, 0)).both()
    return join(cap, band(dark, 1.28, 1.32, 1.14), ball(.045, dark, 6, 3).at(0, .26, 1.24), tails, ball(.028, 'cream', 6, 2, .4).at(0, -.215, 1.43, rx=60))


def straw_hat(ribbon='coral', straw='straw_hi', brim=.43):
    profile = [(.2, 0), (brim, -.035), (brim, -.015), (.255, .03), (.245, .09), (.21, .18), (.1, .21)]
    return _tipped_back(lathe(profile, ['straw_d', 'straw', straw, ribbon, straw, straw], 12))


def wolf_hood():
    hood = skull(1.16, 'fur').cut((0, -.1, 1.31), (0, -1, -.8)).cut((0, 0, 1.0), (0, 0, -1))
    muzzle = wedge([(.11, -.16, 1.39), (.08, -.14, 1.5), (.05, -.36, 1.47), (.06, -.36, 1.41)], 'fur_hi').add(ball(.036, 'ink', 6, 3).at(0, -.365, 1.46))
    side = join(
        hull([(.08, -.04, 1.5), (.22, -.02, 1.42), (.15, .08, 1.46), (.22, 0, 1.68)], 'fur_d'), spike((.045, -.33, 1.415), (.045, -.33, 1.35), .018, 'white'),
        ball(.024, 'gold', 5, 2).at(.115, -.15, 1.485), spike((.22, .05, 1.14), (.3, .08, .96), .08, 'fur_hi'),
    )
    return join(hood, muzzle, side.both())


def chitin_helm():
    dome = skull(1.15, 'orange').cut((0, 0, 1.27), (0, -.36, -1))
    crest = [spike((0, y, z), (0, y + .09, z + .17), .05, 'danger') for y, z in ((-.1, 1.48), (.02, 1.5), (.14, 1.46))]
    cheek = hull([(.25, -.1, 1.32), (.27, .1, 1.26), (.29, .02, 1.3), (.25, .08, 1.1), (.24, -.08, 1.07), (.275, 0, 1.12)], 'orange_d')
    return join(dome, band('orange_d', 1.265, 1.32, 1.19), cheek.both(), *crest, spike((0, -.245, 1.39), (0, -.25, 1.25), .04, 'orange_d'))


def tricorn():
    brim = prism([(-.36, 0), (.36, 0), (.3, .12), (.14, .15), (0, .24), (-.14, .15), (-.3, .12)], .04, 'navy_d', .012, 'gold')
    walls = [brim.at(0, .21, rx=-10).at(rz=a) for a in (0, 120, 240)]
    return _tipped_back(join(lathe([(.26, 0), (.24, .12), (.12, .2)], 'navy', 9), *walls))


def goggles():
    lens = join(hoop(.055, .018, 'gold_d', 8), lathe([(.05, 0), (.05, .012)], 'water_hi', 8)).at(.075, -.225, 1.42, rx=62, rz=12)
    return join(band('wood_deep', 1.32, 1.37, 1.13), lens.both())


def feather_crown():
    feather = tube([(0, 0, 0), (0, 0, .14), (0, .01, .26), (0, .03, .34)], [(.02, .01), (.05, .014), (.045, .012), .005], ['cream', 'water', 'coral'], 4, (0, 1, 0))
    return join(band('straw', 1.31, 1.38, 1.12), box(.07, .03, .07, 'water', 0, mid=True).at(0, -.225, 1.42, ry=45), *(feather.at(z=.2).at(0, -.08, 1.26, ry=a, rx=-12) for a in range(-56, 57, 28)))


def top_hat():
    hat = lathe([(.2, 0), (.33, 0), (.33, .025), (.23, .04), (.235, .11), (.26, .32)], ['cactus_d'] * 3 + ['gold', 'cactus_d'], 10)
    return _tipped_back(hat.add(rod((.23, 0, .08), (.33, .05, .42), [.035, .008], 'coral', 4)), 10)
