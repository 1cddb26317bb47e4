"""Faces. Features are laid onto the skull, so that none floats."""
from kit.geo import join
from kit.shapes import GRIN, decal, hoop, hull, rod, stack, tube, wedge
from people.body import TINTED, skull

AHEAD = (0, 1, 0)
SMIRK = [(-1, .1), (0, -.05), (1, .7), (.75, -.25), (0, -.7), (-.7, -.45)]


def head(*features, skin=TINTED, iris='tint_eye', brows='hair_brown', brow_height=.011, frown=0):
    """A feature is a function of the face's surface and the skin."""
    face = skull(1, skin.base)
    surface = face.bvh()
    side = join(
        decal(surface, (.088, -.2, 1.2), AHEAD, (.033, .043), 'ink', n=10),
        decal(surface, (.088, -.2, 1.189), AHEAD, (.022, .025), iris, n=6, lift=.006),
        decal(surface, (.13, -.2, 1.125), (-.2, 1, 0), (.034, .022), skin.blush, n=6),
        decal(surface, (.092, -.2, 1.281), AHEAD, (.044, brow_height), brows, (.03 - frown, 0, 1), 6, .01),
        hull([(.228, -.03, 1.17), (.228, .04, 1.16), (.222, -.02, 1.25), (.222, .045, 1.26), (.262, 0, 1.18), (.268, .035, 1.19), (.272, .03, 1.25), (.255, -.01, 1.24)], skin.base),
    )
    sparks = [decal(surface, (x - .009, -.2, 1.216), AHEAD, (.011, .011), 'white', n=5, lift=.009) for x in (-.088, .088)]
    nose = wedge([(.024, -.205, 1.135), (0, -.255, 1.14), (.014, -.2, 1.19)], skin.blush)
    neck = stack([(.9, .068, .064, .012), (1.03, .064, .06, .01)], skin.shade, 8, weights=['Neck', 'Head'], caps=(False, False))
    return join(face, side.both(), *sparks, nose, *(feature(surface, skin) for feature in features)).bone('Head').add(neck)


def smile(surface, skin):
    return decal(surface, (0, -.2, 1.088), AHEAD, (.042, .024), 'coral_d', shape=GRIN)


def grin(surface, skin):
    mouth = decal(surface, (0, -.2, 1.086), AHEAD, (.06, .034), 'clay_deep', shape=GRIN)
    return mouth.add(decal(surface, (0, -.2, 1.09), AHEAD, (.05, .013), 'white', shape=GRIN, lift=.007))


def smirk(surface, skin):
    return decal(surface, (0, -.2, 1.088), AHEAD, (.045, .02), 'clay_deep', shape=SMIRK)


def lashes(surface, skin):
    return decal(surface, (.118, -.2, 1.228), AHEAD, (.024, .014), 'ink', shape=[(-.6, -.9), (1, .7), (-.9, .8)]).both()


def freckles(surface, skin):
    spots = ((.06, 1.14), (.092, 1.128), (.12, 1.143))
    return join(*(decal(surface, (x, -.2, z), AHEAD, (.007, .007), 'clay_d', n=4, lift=.007) for x, z in spots)).both()


def scar(surface, skin):
    return decal(surface, (-.14, -.2, 1.17), AHEAD, (.007, .045), 'clay_d', (.3, 0, 1), 4, .008)


def face_paint(surface, skin):
    return join(*(decal(surface, (.13, -.2, z), AHEAD, (.036, .008), 'cream', (-.15, 0, 1), 4, .008) for z in (1.14, 1.115))).both()


def earrings(surface, skin):
    return hoop(.032, .009, 'gold', 6, 3).at(.255, 0, 1.14, rx=90, rz=25).both()


def spectacles(surface, skin):
    rim = hoop(.06, .008, 'gold_d', 8, 3).at(.088, -.225, 1.2, rx=90, rz=10)
    return join(rim.both(), rod((-.03, -.236, 1.21), (.03, -.236, 1.21), .007, 'gold_d', 3))


def eye_patch(surface, skin):
    patch = decal(surface, (-.088, -.2, 1.2), AHEAD, (.052, .056), 'ink', lift=.014)
    return patch.add(decal(surface, (-.02, -.2, 1.26), AHEAD, (.075, .009), 'ink', (-.7, 0, 1), 4, .014))


def beard(color, length=0):
    def feature(surface, skin):
        shell = skull(1.045, color).cut((0, -.2, 1.112), (0, -.42, 1)).cut((0, .03, 1.1), (0, 1, .1))
        g = join(shell, decal(shell, (0, -.2, 1.072), AHEAD, (.058, .026), 'cream' if not length else 'clay_deep', shape=GRIN))
        if length:
            g.add(wedge([(.13, -.13, 1.05), (.06, -.2, 1.04), (.1, -.08, 1.0), (.05, -.2, 1.03 - length * .6), (0, -.19, 1.03 - length)], color))
        return g

    return feature


def moustache(color):
    def feature(surface, skin):
        path = [(0, -.222, 1.122), (.045, -.218, 1.112), (.09, -.2, 1.108), (.12, -.19, 1.13)]
        return tube(path, [.012, .022, .016, .003], color, 5).both()

    return feature


def variants(sex):
    if sex == 'male':
        return [lambda: head(beard('hair_brown')), lambda: head(grin, freckles), lambda: head(smirk, moustache('hair_dark'), scar, brows='hair_dark', frown=.2)]
    fine = dict(brows='hair_dark', brow_height=.008)
    return [lambda: head(smile, lashes, **fine), lambda: head(grin, lashes, freckles, **fine), lambda: head(smirk, lashes, face_paint, earrings, **fine)]
