"""Headwear. It takes the hair's place, so each is put on top of the hair that shows beneath it."""
from kit.foliage import oval_leaf
from kit.geo import join
from kit.shapes import ball, crown, hoop, hull, lathe, polar, prism, rod, spike, tube, wedge
from people.body import skull
from people.hair import band


def _tipped_back(hat, degrees=14):
    """The camera looks down, and should still see the face."""
    return hat.at(z=0.13).at(0, -0.01, 1.245, rx=-degrees)


def bandana():
    cap = skull(1.12, 'coral').cut((0, 0, 1.285), (0, -0.36, -1))
    tails = tube(
        [(0, 0.26, 1.24), (0.07, 0.32, 1.18), (0.11, 0.33, 1.06)], [0.02, (0.045, 0.016), 0.006], 'coral_d', 4, (0, 1, 0)
    ).both()
    return join(
        cap,
        band('coral_d', 1.28, 1.32, 1.14),
        ball(0.045, 'coral_d', 6, 3).at(0, 0.26, 1.24),
        tails,
        ball(0.028, 'cream', 6, 2, 0.4).at(0, -0.215, 1.43, rx=60),
    )


def straw_hat(ribbon='coral', straw='straw_hi', brim=0.39):
    profile = [(0.2, 0), (brim, -0.035), (brim, -0.015), (0.255, 0.03), (0.245, 0.09), (0.21, 0.18), (0.1, 0.21)]
    return _tipped_back(lathe(profile, ['straw_d', 'straw', straw, ribbon, straw, straw], 12), 27)


def leaf_hat():
    """A wide cone of palm leaves."""
    cone = lathe(
        [(0.2, -0.02), (0.44, -0.06), (0.24, 0.11), (0.02, 0.27)],
        lambda i, j: ('leaf_d', 'leaf')[j % 2] if i else 'leaf_deep',
        14,
    )
    for corner in cone.v[14:28:2]:
        corner.xy *= 0.84
        corner.z += 0.04
    return _tipped_back(cone.add(spike((0, 0, 0.24), (0.05, 0, 0.38), 0.035, 'wood_d')), 26)


def wolf_hood():
    hood = skull(1.16, 'fur').cut((0, -0.1, 1.31), (0, -1, -0.8)).cut((0, 0, 1.0), (0, 0, -1))
    muzzle = wedge([(0.11, -0.16, 1.39), (0.08, -0.14, 1.5), (0.05, -0.36, 1.47), (0.06, -0.36, 1.41)], 'fur_hi').add(
        ball(0.036, 'ink', 6, 3).at(0, -0.365, 1.46)
    )
    side = join(
        hull([(0.08, -0.04, 1.5), (0.22, -0.02, 1.42), (0.15, 0.08, 1.46), (0.22, 0, 1.68)], 'fur_d'),
        spike((0.045, -0.33, 1.415), (0.045, -0.33, 1.35), 0.018, 'white'),
        ball(0.024, 'gold', 5, 2).at(0.115, -0.15, 1.485),
        spike((0.22, 0.05, 1.14), (0.3, 0.08, 0.96), 0.08, 'fur_hi'),
    )
    return join(hood, muzzle, side.both())


def chitin_helm():
    dome = skull(1.15, 'orange').cut((0, 0, 1.27), (0, -0.36, -1))
    crest = [spike((0, y, z), (0, y + 0.09, z + 0.17), 0.05, 'danger') for y, z in ((-0.1, 1.48), (0.02, 1.5), (0.14, 1.46))]
    cheek = hull(
        [(0.25, -0.1, 1.32), (0.27, 0.1, 1.26), (0.29, 0.02, 1.3), (0.25, 0.08, 1.1), (0.24, -0.08, 1.07), (0.275, 0, 1.12)],
        'orange_d',
    )
    return join(
        dome,
        band('orange_d', 1.265, 1.32, 1.19),
        cheek.both(),
        *crest,
        spike((0, -0.245, 1.39), (0, -0.25, 1.25), 0.04, 'orange_d')
    )


def island_crown():
    """The Last Warden's, fitted to a smaller head."""
    ring = lathe([(0.225, 0), (0.245, 0.1), (0.205, 0.1)], ['ruin', 'ruin_hi'], 10)
    points = (spike(polar(0.222, a, 0.08), polar(0.27, a, 0.27), 0.06, 'gold') for a in range(18, 378, 72))
    return _tipped_back(join(ring, *points), 10)


def tricorn():
    brim = prism(
        [(-0.36, 0), (0.36, 0), (0.3, 0.12), (0.14, 0.15), (0, 0.24), (-0.14, 0.15), (-0.3, 0.12)], 0.04, 'navy_d', 0.012, 'gold'
    )
    walls = [brim.at(0, 0.21, rx=-10).at(rz=a) for a in (0, 120, 240)]
    return _tipped_back(join(lathe([(0.26, 0), (0.24, 0.12), (0.12, 0.2)], 'navy', 9), *walls))


def goggles():
    lens = join(hoop(0.055, 0.018, 'gold_d', 8), lathe([(0.05, 0), (0.05, 0.012)], 'water_hi', 8)).at(
        0.075, -0.225, 1.42, rx=62, rz=12
    )
    return join(band('wood_deep', 1.32, 1.37, 1.13), lens.both())


def wreath():
    """Of leaves, with blossoms at the front."""
    leaves = crown(
        12,
        lambda k, r: oval_leaf(0.2, (('leaf_hi', 'leaf'), ('leaf', 'leaf_d'))[k % 2] + ('leaf_d',), 0.3).at(
            0, 0.22, rx=52 - 30 * (k % 2)
        ),
    )
    blossom = crown(5, lambda k, r: oval_leaf(0.075, ('gold',) * 3, 0.4).at(rx=15)).add(ball(0.02, 'coral', 4, 2))
    return _tipped_back(
        join(hoop(0.225, 0.03, 'leaf_d', 10, 3), leaves, *(blossom.at(0, -0.26, 0.03, rx=60).at(rz=a) for a in (-38, 0, 38)))
    )


def top_hat():
    hat = lathe(
        [(0.2, 0), (0.33, 0), (0.33, 0.025), (0.23, 0.04), (0.235, 0.11), (0.26, 0.32)],
        ['cactus_d'] * 3 + ['gold', 'cactus_d'],
        10,
    )
    return _tipped_back(hat.add(rod((0.23, 0, 0.08), (0.33, 0.05, 0.42), [0.035, 0.008], 'coral', 4)), 10)
