"""Faces. Features are laid onto the skull, so that none floats."""
from kit.geo import join
from kit.shapes import GRIN, decal, hoop, hull, rod, stack, tube, wedge
from people.body import TINTED, skull

AHEAD = (0, 1, 0)
SMIRK = [(-1, 0.1), (0, -0.05), (1, 0.7), (0.75, -0.25), (0, -0.7), (-0.7, -0.45)]


def head(*features, skin=TINTED, iris='tint_eye', brows='hair_brown', brow_height=0.011, frown=0):
    """A feature is a function of the face's surface and the skin. What it weighs with no bone goes with the head."""
    face = skull(1, skin.base)
    surface = face.bvh()
    eye = join(
        decal(surface, (0.088, -0.2, 1.2), AHEAD, (0.033, 0.043), 'ink', n=10),
        decal(surface, (0.088, -0.2, 1.189), AHEAD, (0.022, 0.025), iris, n=6, lift=0.006),
    )
    side = join(
        decal(surface, (0.13, -0.2, 1.125), (-0.2, 1, 0), (0.034, 0.022), skin.blush, n=6),
        decal(surface, (0.092, -0.2, 1.281), AHEAD, (0.044, brow_height), brows, (-0.07 - frown, 0, 1), 6, 0.006).bone('Brow_L'),
        hull(
            [
                (0.228, -0.03, 1.17),
                (0.228, 0.04, 1.16),
                (0.222, -0.02, 1.25),
                (0.222, 0.045, 1.26),
                (0.262, 0, 1.18),
                (0.268, 0.035, 1.19),
                (0.272, 0.03, 1.25),
                (0.255, -0.01, 1.24),
            ],
            skin.base,
        ),
    )
    sparks = [decal(surface, (x - 0.009, -0.2, 1.216), AHEAD, (0.011, 0.011), 'white', n=5, lift=0.009) for x in (-0.088, 0.088)]
    nose = wedge([(0.024, -0.205, 1.135), (0, -0.255, 1.14), (0.014, -0.2, 1.19)], skin.blush)
    neck = stack(
        [(0.9, 0.068, 0.064, 0.012), (1.03, 0.064, 0.06, 0.01)], skin.shade, 8, weights=['Neck', 'Head'], caps=(False, False)
    )
    fixed = join(face, side.both(), nose, *(feature(surface, skin) for feature in features))
    fixed.w = [weights or {'Head': 1.0} for weights in fixed.w]
    return fixed.add(join(eye.both(), *sparks).bone('Eyes'), neck)


def smile(surface, skin):
    return decal(surface, (0, -0.2, 1.088), AHEAD, (0.042, 0.024), 'coral_d', shape=GRIN).bone('Mouth')


def grin(surface, skin):
    mouth = decal(surface, (0, -0.2, 1.086), AHEAD, (0.06, 0.034), 'clay_deep', shape=GRIN)
    return mouth.add(decal(surface, (0, -0.2, 1.09), AHEAD, (0.05, 0.013), 'white', shape=GRIN, lift=0.007)).bone('Mouth')


def smirk(surface, skin):
    return decal(surface, (0, -0.2, 1.088), AHEAD, (0.045, 0.02), 'clay_deep', shape=SMIRK).bone('Mouth')


def lashes(surface, skin):
    return decal(surface, (0.118, -0.2, 1.228), AHEAD, (0.024, 0.014), 'ink', shape=[(-0.6, -0.9), (1, 0.7), (-0.9, 0.8)]).both()


def freckles(surface, skin):
    spots = ((0.06, 1.14), (0.092, 1.128), (0.12, 1.143))
    return join(*(decal(surface, (x, -0.2, z), AHEAD, (0.007, 0.007), 'clay_d', n=4, lift=0.007) for x, z in spots)).both()


def wrinkles(surface, skin):
    """Beside the eyes, and from the nose to the mouth."""
    laughs = [
        decal(surface, (0.16, -0.2, z), (-0.3, 1, 0), (0.022, 0.006), skin.shade, (tilt, 0, 1), 4)
        for z, tilt in ((1.206, -0.35), (1.184, 0.25))
    ]
    return join(*laughs, decal(surface, (0.064, -0.2, 1.112), AHEAD, (0.007, 0.028), skin.shade, (-0.45, 0, 1), 4)).both()


def scar(surface, skin):
    return decal(surface, (-0.14, -0.2, 1.17), AHEAD, (0.007, 0.045), 'clay_d', (0.3, 0, 1), 4, 0.008)


def face_paint(surface, skin):
    return join(
        *(decal(surface, (0.13, -0.2, z), AHEAD, (0.036, 0.008), 'cream', (-0.15, 0, 1), 4, 0.008) for z in (1.14, 1.115))
    ).both()


def earrings(surface, skin):
    return hoop(0.032, 0.009, 'gold', 6, 3).at(0.255, 0, 1.14, rx=90, rz=25).both()


def spectacles(surface, skin):
    rim = hoop(0.06, 0.008, 'gold_d', 8, 3).at(0.088, -0.225, 1.2, rx=90, rz=10)
    return join(rim.both(), rod((-0.03, -0.236, 1.21), (0.03, -0.236, 1.21), 0.007, 'gold_d', 3))


def eye_patch(surface, skin):
    patch = decal(surface, (-0.088, -0.2, 1.2), AHEAD, (0.052, 0.056), 'ink', lift=0.014)
    return patch.add(decal(surface, (-0.02, -0.2, 1.26), AHEAD, (0.075, 0.009), 'ink', (-0.7, 0, 1), 4, 0.014))


def beard(color, length=0):
    def feature(surface, skin):
        shell = skull(1.045, color).cut((0, -0.2, 1.112), (0, -0.42, 1)).cut((0, 0.03, 1.1), (0, 1, 0.1))
        g = join(shell, decal(shell, (0, -0.2, 1.072), AHEAD, (0.058, 0.026), 'cream' if not length else 'clay_deep', shape=GRIN))
        if length:
            g.add(
                wedge(
                    [
                        (0.13, -0.13, 1.05),
                        (0.06, -0.2, 1.04),
                        (0.1, -0.08, 1.0),
                        (0.05, -0.2, 1.03 - length * 0.6),
                        (0, -0.19, 1.03 - length),
                    ],
                    color,
                )
            )
        return g

    return feature


def moustache(color):
    def feature(surface, skin):
        path = [(0, -0.222, 1.122), (0.045, -0.218, 1.112), (0.09, -0.2, 1.108), (0.12, -0.19, 1.13)]
        return tube(path, [0.012, 0.022, 0.016, 0.003], color, 5).both()

    return feature


def variants(sex):
    if sex == 'male':
        return [
            lambda: head(beard('hair_brown')),
            lambda: head(grin, freckles),
            lambda: head(smirk, moustache('hair_dark'), scar, brows='hair_dark', frown=0.2),
        ]
    fine = dict(brows='hair_dark', brow_height=0.008)
    return [
        lambda: head(grin, lashes, **fine),
        lambda: head(grin, lashes, freckles, **fine),
        lambda: head(smirk, lashes, face_paint, earrings, **fine),
    ]
