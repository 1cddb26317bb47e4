"""What flew into the mist. Noses point to the front."""

from kit.foliage import leafy, puff
from kit.geo import join
from kit.model import named
from kit.shapes import hull, lathe, prism, rod, spike, tube
from scenery.bunker import plate
from scenery.plants import vine
from sets.marks import emblem, lying

# Along the fuselage: y, the height of its middle, half its width, half its height.
STATIONS = (
    (-2.2, 1, 0.4, 0.4),
    (-2.05, 1, 0.52, 0.52),
    (-1.5, 1, 0.55, 0.56),
    (-0.6, 1, 0.58, 0.62),
    (0.5, 1.02, 0.52, 0.58),
    (1.5, 1.12, 0.32, 0.38),
    (2.6, 1.25, 0.1, 0.15),
)
AIR_MAIL = dict(metal_hi='orange', metal='orange_d', gold_d='cream', gold='cream', white='straw_hi')


def _fuselage(first=0, last=len(STATIONS)):
    stations = STATIONS[first:last]

    def color(i, j):
        return 'gold_d' if i + first < 2 or j in (3, 7) else 'metal' if j in (4, 5, 6) else 'metal_hi'

    g = tube([(0, y, z) for y, z, _, _ in stations], [station[2:] for station in stations], color, 8, turn=0.5)
    g.c[-2:] = ['ink', 'ink']
    return g


def _aerofoil(start, end, chord_at_start, chord_at_end, color):
    def rib(x, chord):
        return [(x, y * chord, z * chord) for y, z in ((-0.5, 0), (-0.3, 0.09), (0.05, 0.08), (0.5, 0), (-0.3, -0.04))]

    return hull(rib(start, chord_at_start) + rib(end, chord_at_end), color)


def _wing():
    """The left one, from its root at the origin."""
    panels = (
        (0, 1.1, 1.4, 1.35, 'metal_hi'),
        (1.1, 1.25, 1.35, 1.34, 'metal'),
        (1.25, 2.4, 1.34, 1.2, 'metal_hi'),
        (2.4, 2.75, 1.2, 1.1, 'gold_d'),
        (2.75, 3, 1.1, 0.6, 'gold_d'),
    )
    badge = lying(emblem(0.24, 'gold_d')).at(1.85, -0.15, 0.114, rx=-1.6)
    return join(*(_aerofoil(*panel) for panel in panels), badge)


def _propeller(bent=0):
    blade = prism([(-0.05, 0), (0.05, 0), (0.12, 0.55), (0.05, 0.85), (-0.07, 0.8), (-0.1, 0.5)], 0.04, 'metal_deep')
    return join(
        spike((0, 0.1, 0), (0, -0.32, 0), 0.2, 'coral_d', 8), *(blade.at(rx=-bent * k).at(ry=120 * k + 20) for k in range(3))
    )


def _nose(bent=0):
    canopy = tube(
        [(0, -1.5, 1.42), (0, -1.1, 1.55), (0, -0.98, 1.56), (0, -0.55, 1.56), (0, -0.1, 1.45)],
        [(0.25, 0.08), (0.38, 0.36), (0.39, 0.37), (0.38, 0.36), (0.2, 0.12)],
        ['water_d', 'metal_deep', 'water', 'metal_hi'],
        6,
    )
    exhausts = join(*(rod((0.48, y, 0.95), (0.66, y + 0.12, 0.9), 0.05, 'rust', 5) for y in (-1.9, -1.72)))
    return join(_fuselage(0, 5), canopy, exhausts.both(), _propeller(bent).at(0, -2.27, 1))


def _tail():
    fin = prism([(1.55, 1.3), (2.65, 1.25), (2.75, 2.15), (2.55, 2.35), (2.25, 2.3)], 0.1, 'gold_d', 0.025, 'gold').at(rz=90)
    badge = emblem(0.24, 'metal_deep', 'gold').at(0.05, 2.35, 1.85, rz=90)
    return join(_fuselage(4), fin, join(_aerofoil(0, 1.15, 0.85, 0.5, 'metal_hi').at(0, 2.25, 1.28), badge).both())


def _wheel():
    return rod((-0.09, 0, 0), (0.09, 0, 0), 0.28, 'ink', 10).add(rod((-0.1, 0, 0), (0.1, 0, 0), 0.13, 'metal', 6))


def plane():
    gear = join(rod((0.9, -0.95, 0.72), (0.95, -1.15, 0.1), 0.05, 'metal_d', 5), _wheel().at(1.05, -1.15, 0.1))
    side = join(_wing().at(0.35, -0.7, 0.72, ry=-5), gear)
    return join(_nose(), _tail(), side.both(), rod((0, 2.3, 1.15), (0, 2.4, 0.6), 0.05, 'metal_d', 5)).at(rx=-11).sit()


def mail_plane():
    """Caught in the lianas of a tree, its nose almost on the ground."""
    hung = (
        join(_nose(12), _tail(), _wing().at(0.35, -0.7, 0.72, ry=-5).both())
        .recolor(**AIR_MAIL)
        .at(rx=24, ry=-7)
        .sit()
        .at(z=0.15, s=0.85)
    )
    trunk = tube(
        [(-2.2, 2.2, -0.1), (-2.1, 2.2, 1), (-1.9, 2.1, 3), (-0.8, 1.7, 4), (1.2, 1.3, 4.2), (2.2, 1.2, 4.1)],
        [0.7, 0.45, 0.38, 0.28, 0.2, 0.1],
        'wood_d',
        7,
        (0, 1, 0),
    )
    lianas = [
        rod(top, low, 0.04, 'leaf_d', 4)
        for top, low in (
            ((-1.6, 2, 3.3), (-1.7, -0.6, 0.45)),
            ((1.8, 1.25, 4.1), (1.7, -0.6, 0.85)),
            ((0, 1.55, 4.05), (-0.2, 0.9, 1.7)),
        )
    ]
    g, tones = join(hung, trunk, *lianas, vine(1.3).at(1.2, 1.2, 4.1), vine(1).at(-0.9, 1.5, 3.9)), (
        'leaf',
        'leaf_d',
        'leaf_deep',
    )
    for k, (*at, radius) in enumerate(((-1.8, 2.5, 4.1, 1.2), (1.6, 1.8, 4.5, 0.85))):
        mass = puff(radius, k, tones).at(*at)
        g.add(mass, leafy(mass, at, 10, 0.55, tones, k))
    return g


def drift(radius, height):
    return lathe([(radius, -0.02), (radius * 0.6, height * 0.7), (radius * 0.2, height)], ['sand_d', 'sand'], 9)


def _torn(y, z, radius):
    """Shreds of skin round a break in the fuselage, which point to the back."""
    shreds = [
        spike((radius * 0.85, -0.05, 0), (radius * 1.05, 0.3 + 0.1 * (k % 3), 0), 0.13, ('metal', 'rust')[k % 2], 3)
        for k in range(7)
    ]
    return join(*(shred.at(ry=51 * k) for k, shred in enumerate(shreds))).at(0, y, z)


def plane_wrecked():
    """Parked nose first."""
    stump = _aerofoil(0, 0.9, 1.4, 1.35, 'metal_hi').add(
        *(rod((0.8, y, 0.04), (1.3 + y * 0.4, y, 0.1), 0.035, 'rust', 4) for y in (-0.35, 0, 0.3))
    )
    hulk = join(_nose(22), _tail(), _wing().at(0.35, -0.7, 0.72, ry=-5).mirror(), stump.at(0.35, -0.7, 0.72))
    drifts = [
        drift(radius, height).at(x, y, rz=x * 90)
        for x, y, radius, height in ((-0.5, -1.9, 0.95, 0.4), (0.6, -1.8, 0.75, 0.32), (0.1, -2.7, 0.7, 0.18))
    ]
    return join(hulk.recolor(metal='rust').at(0, 0, 0.2, rx=24, ry=-8), *drifts, _wheel().at(1.7, -1.5, 0.1, ry=80))


def plane_nose():
    return join(_nose(25), _torn(0.5, 1.02, 0.52)).at(0, 0.8, -0.5, ry=14)


def plane_tail():
    return join(_tail(), _torn(0, 0, 0.52).at(0, 0.5, 1.02, rz=180)).at(0, -1.5, -0.5, ry=-12)


def wing():
    """4 m along X with the origin under its middle, so that it tips like a seesaw."""
    spars = [rod((0.1, y, 0.04), (-0.2, y, 0.04), 0.035, 'rust', 4) for y in (-0.35, 0, 0.3)]
    return _wing().add(*spars).at(-1.85, 0, 0.06, s=(1.28, 1.1, 1))


def plane_bits():
    sheets = ((-0.7, 0.2, 20, 'metal_hi'), (0.2, 0.6, 100, 'gold_d'), (0.8, -0.3, 200, 'metal'), (-0.2, -0.6, 300, 'metal_hi'))
    scraps = [
        hull([(-0.35, -0.25, 0), (0.4, -0.18, 0), (0.25, 0.3, 0), (-0.3, 0.2, 0), (-0.1, 0.28, 0.2), (0.3, 0.2, 0.14)], color).at(
            x, y, rz=turn
        )
        for x, y, turn, color in sheets
    ]
    return join(*scraps, _wheel().at(1.1, 0.5, 0.1, ry=85), _propeller(10).at(0, 0, 0.08, rx=-90, s=0.8))


def plane_flat():
    """As it leaves the crusher."""
    return plane().at(rx=11, s=(0.42, 0.42, 0.42)).sit().at(s=(1, 1, 0.14))


def helicopter():
    """It lacks one `rotor_blade`; the hub is 2.2 m above the origin."""
    cabin = tube(
        [(0, y, z) for y, z in ((-1.5, 0.8), (-1.25, 0.95), (-0.6, 1.1), (-0.5, 1.1), (0.5, 1.1), (1.1, 1.3), (3.1, 1.55))],
        [0.25, (0.55, 0.55), (0.75, 0.78), (0.76, 0.79), (0.72, 0.75), (0.26, 0.28), 0.1],
        lambda i, j: ('water_d', 'water', 'water_d')[j]
        if i < 2 and j < 3
        else 'metal_deep'
        if i == 2
        else 'metal_hi'
        if j in (4, 5, 6)
        else 'gold_d',
        8,
        turn=0.5,
    )
    skid = join(
        tube([(0.8, -1.4, 0.25), (0.8, -1.1, 0.06), (0.8, 0.9, 0.06)], 0.055, 'metal_deep', 5),
        *(rod((0.8, y, 0.06), (0.4, y, 0.55), 0.045, 'metal_d', 4) for y in (-0.6, 0.45))
    )
    side = join(skid, emblem(0.25, 'cream').at(0.685, 0, 1.1, rz=91.5), _aerofoil(0, 0.55, 0.4, 0.3, 'metal_hi').at(0, 2.4, 1.47))
    fin = prism([(2.75, 1.5), (3.15, 1.3), (3.45, 2.2), (3.2, 2.2)], 0.08, 'metal_hi', 0.02).at(rz=90)
    engine = join(
        plate(0.6, 1, 0.3, 'metal').at(0, 0.1, 1.7),
        lathe([(0.07, 1.95), (0.07, 2.14), (0.18, 2.16), (0.15, 2.28)], 'metal_deep', 6),
        rod((0, 0.5, 1.85), (0, 0.95, 1.9), 0.1, 'rust', 6, 'ink'),
    )
    blades = join(rotor_blade().at(z=2.2, ry=7, rz=55), rotor_blade().at(s=(0.35, 1, 1)).at(z=2.2, rz=170))
    return join(cabin, side.both(), fin, engine, blades, _propeller().at(0.1, 3.22, 1.9, rz=90, s=0.5))


def rotor_blade():
    """3 m along X from its hub."""
    stripes = ((0.35, 2.3, 'metal_d'), (2.3, 2.55, 'gold'), (2.55, 2.75, 'ink'), (2.75, 3, 'gold'))
    return join(
        rod((0, 0, 0), (0.45, 0, 0), 0.05, 'metal_deep', 5),
        *(_aerofoil(start, end, 0.36, 0.36, color) for start, end, color in stripes)
    )


MODELS = named(
    'sets', 'prop', plane, plane_wrecked, plane_nose, plane_tail, wing, plane_bits, plane_flat, helicopter, rotor_blade
)
MODELS += named('sets', 'hut', mail_plane)
