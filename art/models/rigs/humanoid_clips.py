"""Everything that people do."""
from mathutils import Vector

from rigs.clip import Clip, Rig, keyed, lagging, step, wave
from rigs.humanoid import SIDES, SKELETON, STANDING, solve

SHUT = 0.12
# Without a smile.
STRAIGHT = (0.7, 0.2, 0)
# The back and the head swing this many times as far from the base as a clip's keys say.
BOLDNESS = 1.4

READY = STANDING | dict(
    hips=(0, 0, -0.06),
    hips_turn=(4, 0, -16),
    back=(8, 0, 4),
    head=(-20, 0, 12),
    left_hand=(0.03, 0.2, -0.1),
    right_hand=(0.15, 0.16, -0.14),
    tool=(0.2, 0.75, 0.8),
    left_foot=(0.04, 0.11, 0, 0, 4),
    right_foot=(0.05, -0.11, 0, 0, 32),
)
HUNGRY = STANDING | dict(
    hips=(0, 0.02, -0.04),
    back=(24, 0, 0),
    head=(-20, 10, 0),
    left_hand=(-0.09, 0.17, -0.19),
    right_hand=(0.06, 0.12, -0.3),
    tool=(0.2, 1, -0.1),
    eyes=0.6,
)
STARVING = HUNGRY | dict(
    hips=(0, 0.05, -0.1),
    hips_turn=(8, 0, 0),
    back=(46, 0, 0),
    head=(-26, 0, 0),
    right_hand=(-0.03, 0.18, -0.22),
    tool=(-0.6, 0.6, -0.1),
    eyes=SHUT,
)
LYING = STANDING | dict(
    chin=0,
    eyes=SHUT,
    mouth=STRAIGHT,
    hips=(0, 0.08, -0.4),
    hips_turn=(-86, 0, 0),
    back=(4, 0, 0),
    head=(14, 0, 0),
    left_hand=(0.28, -0.03, -0.15),
    right_hand=(0.3, -0.03, -0.1),
    tool=(0.7, 0.02, 0.7),
    left_foot=(0.07, 0.33, 0, -58, 20),
    right_foot=(0.05, 0.26, 0, -40, 16),
)
ASLEEP = LYING | dict(head=(14, 0, 32), left_hand=(-0.07, 0.16, -0.19), right_hand=(0.1, 0.08, -0.27), tool=(0.8, -0.15, -0.6))
SITTING = STANDING | dict(
    hips=(0, 0.04, -0.39),
    hips_turn=(-14, 0, 0),
    back=(18, 0, 0),
    head=(-12, 0, 0),
    left_hand=(0.02, 0.24, -0.14),
    right_hand=(0.04, 0.24, -0.14),
    tool=(0.6, 0.7, 0.3),
    left_foot=(0.06, 0.3, 0, -20, 16),
    right_foot=(0.06, 0.3, 0, -20, 16),
)
CROUCHED = STANDING | dict(
    hips=(0, 0.07, -0.21),
    hips_turn=(16, 0, 0),
    back=(26, 0, 0),
    head=(-26, 0, 0),
    left_hand=(0.02, 0.26, -0.16),
    right_hand=(0.03, 0.27, -0.15),
    tool=(0.5, 0.8, 0.5),
)


def _plus(values, *changes):
    return tuple(a + b for a, b in zip(values, changes))


def _breathing(name, base, seconds, depth=1.0, looks_about=4, sways=0, breaths=1, rubs=0):
    """A long one blinks. With `rubs` the left hand circles over the belly."""

    def controls(t):
        breath, late = wave(t, breaths) * depth, wave(t, breaths, 0.15) * depth
        blink = max(0, 1 - abs(t - 0.75) * seconds / 0.13) if seconds > 2 else 0
        return base | dict(
            squash=1 + 0.006 * breath,
            eyes=max(SHUT, base['eyes'] - 1.5 * blink),
            hips=_plus(base['hips'], 0.004 * sways * wave(t, delay=0.25), 0, 0.007 * (breath - depth)),
            back=_plus(base['back'], -2 * breath, sways * wave(t, delay=0.3), 0.3 * looks_about * wave(t, delay=0.36)),
            head=_plus(base['head'], 2 * late, 0, looks_about * wave(t, delay=0.3)),
            left_hand=_plus(base['left_hand'], 0.01 * late + rubs * wave(t, 3), 0, 0.01 * late + rubs * wave(t, 3, 0.25)),
            right_hand=_plus(base['right_hand'], 0.01 * late, 0, 0.01 * late),
        )

    return Clip(name, seconds, lambda t: solve(controls(t)), loop=True)


def _gait(name, seconds, stride, lift, contact, lean, crouch, swing, upper=None):
    """Walks when a foot is down more than half of the time, else runs. `upper` holds the arms still in another pose."""
    running = contact < 0.5

    def controls(t):
        ahead = wave(t, delay=-0.25 + (contact - 0.5) / 2) * (1 if stride > 0 else -1)
        bounce = wave(t, 2, delay=contact - 0.25) * (-0.036 if running else 0.016)
        result = dict(
            squash=1 + 1.1 * bounce,
            hips=(0.012 * wave(t), 0, -crouch + bounce),
            hips_turn=(lean * 0.4, 0, -10 * ahead),
            back=(lean * 0.6, 3 * wave(t), 24 * ahead),
            head=(-10 - lean + 3 * wave(t, 2, contact), -4 * wave(t, delay=0.1), -10 * ahead),
            tool=(0.35, 1, 0.6 + 0.3 * ahead),
        )
        for side, phase, arm in (('left', t, -ahead), ('right', t + 0.5, ahead)):
            back, up = step(phase, stride, lift, contact)
            toes = (34 if running else 16) * back / abs(stride) * 2 * min(1, up / lift * 2.5)
            result[side + '_foot'] = (0, -back - 0.02 * running, up, toes, 4)
            result[side + '_hand'] = (0.11, 0.06 + swing * arm, -0.17 + 0.06 * arm if running else -0.28 + 0.025 * arm * arm)
        return result | (upper or {})

    return Clip(name, seconds, lambda t: solve(controls(t)), loop=True, speed=stride / contact / seconds)


def _keys(name, seconds, base, keys, boldness=BOLDNESS, **facts):
    """The head lags, and the chest breathes."""
    drawn = lagging(keyed(base, {0: {}, 1: {}} | keys), 0.04 / seconds, 'head')

    def controls(t):
        bold = _bolder(base, drawn(t), boldness)
        return bold | dict(back=_plus(bold['back'], 2 * wave(t, max(1, round(seconds))), 0, 0))

    return Clip(name, seconds, lambda t: solve(controls(t)), **facts)


def _bolder(base, pose, boldness=BOLDNESS):
    return pose | {part: tuple(a + (b - a) * boldness for a, b in zip(base[part], pose[part])) for part in ('back', 'head')}


def _at(pose, tool=None, **wrists):
    """The pose with `left` and `right` wrist in a place, (outward, forward, up) from between the feet, however the chest leans.

    The tool's handle points that way, too.
    """
    body = solve(_bolder(STANDING, STANDING | pose))
    into_chest = body.matrix('Chest').to_quaternion().inverted()

    def seen_from_chest(way, side):
        x, y, z = into_chest @ way
        return x * side, -y, z

    hands = {}
    for suffix, side, name in SIDES:
        if name in wrists:
            outward, forward, up = wrists[name]
            way = Vector((outward * side, -forward, up)) - body.matrix('UpperArm' + suffix).translation
            hands[name + '_hand'] = seen_from_chest(way, side)
    if tool:
        hands['tool'] = seen_from_chest(Vector((-tool[0], -tool[1], tool[2])), -1)
    return pose | hands


def _only(pose, *names):
    return {name: pose[name] for name in names}


def _daily_life():
    raising = dict(left_hand=(0.04, 0.3, 0.16), right_hand=(0.24, 0.1, -0.14), back=(-8, 0, -10), head=(-20, 0, 16), squash=1.04)
    biting = raising | dict(left_hand=(-0.08, 0.25, 0.09), back=(14, 0, -10), head=(-4, 0, 12), squash=0.94, eyes=SHUT)
    gulping = dict(left_hand=(-0.09, 0.17, -0.19), right_hand=(0.24, 0.1, -0.14), back=(-14, 0, 0), head=(-18, 8, 0), eyes=SHUT)
    explaining = dict(left_hand=(0.17, 0.22, -0.08), head=(-14, 5, 8), back=(0, 0, 6))

    def waving(side):
        return dict(
            hips=(0.03 * side, 0, -0.03),
            squash=1.02 - 0.03 * side,
            left_hand=(0.23 + 0.08 * side, 0.01, 0.22 - 0.08 * side),
            right_hand=(0.2 - 0.04 * side, 0.04, -0.2),
            back=(-4, -11 + 6 * side, 5 * side),
            head=(-14, -6 + 7 * side, 0),
        )

    return [
        _breathing('idle', STANDING, 4.8, 1.5, 20, sways=3, breaths=2),
        _breathing('hungry', HUNGRY, 2.0, 2, 9, sways=4, rubs=0.045),
        _breathing('starving', STARVING, 2.2, 2.6, 3, sways=10),
        _breathing('sit', SITTING, 3.0, 1.3, 14),
        _breathing('sleep', ASLEEP, 3.2, 1.2, 1),
        _gait('walk', 0.64, 0.42, 0.06, 0.55, 4, 0.05, 0.19),
        _gait('run', 0.5, 0.5, 0.17, 0.26, 18, 0.07, 0.22),
        _gait('walk_hungry', 0.8, 0.34, 0.04, 0.6, 20, 0.06, 0.06, _only(HUNGRY, 'left_hand')),
        _keys('eat', 1.4, STANDING, {0.14: raising, 0.28: biting, 0.4: raising, 0.52: biting, 0.68: gulping, 0.84: gulping}),
        _keys(
            'talk',
            2.4,
            STANDING,
            {
                0.18: explaining,
                0.36: explaining | dict(left_hand=(0.1, 0.2, -0.16), head=(-4, 0, 2)),
                0.55: explaining | dict(right_hand=(0.18, 0.2, -0.1), head=(-15, -5, -6)),
                0.78: dict(head=(-5, 0, 0)),
            },
            loop=True,
        ),
        _keys('wave', 1.4, STANDING, {0.2: waving(-1), 0.35: waving(1), 0.5: waving(-1), 0.65: waving(1), 0.8: waving(-1)}),
        _breathing('sorry', STANDING | dict(head=(10, 7, 0), eyes=0.9, mouth=(0.5, 0.25, 180), brows=22), 3.6, looks_about=0),
        _breathing('aghast', STANDING | dict(head=(-16, 0, 0), eyes=1.15, mouth=(1, 2, 180), brows=14), 1.2, looks_about=2),
        _breathing('attentive', STANDING, 3.6, looks_about=0),
        _keys('lie_down', 1.5, STANDING, {0.3: CROUCHED, 0.58: SITTING, 1: ASLEEP}, 1),
        _keys('wake_up', 1.5, STANDING, {0: ASLEEP, 0.35: SITTING, 0.45: SITTING, 0.72: CROUCHED, 0.88: dict(squash=1.06)}, 1),
    ]


def _work():
    """What hands do at a place, with the tool for it. Short: the player waits for the moment marked as the hit."""
    # The left foot steps into a blow, and back.
    lifted, planted = dict(left_foot=(0.03, 0.05, 0.08, -8, 7)), dict(left_foot=(0.04, 0.13, 0, 0, 7))
    returning = dict(left_foot=(0.03, 0.06, 0.06, 0, 7))
    return [*_bare_handed(), *_with_tools(lifted, planted, returning), _fishing(lifted, planted, returning), *_ceremonies()]


def _bare_handed():
    leaning = dict(hips=(0, 0.02, -0.06), back=(10, 0, 0), head=(-20, 0, 0))
    laying_on = _at(leaning, left=(0.1, 0.36, 0.84), right=(0.07, 0.38, 0.98))
    bent = dict(hips=(0, 0.1, -0.25), hips_turn=(22, 0, 0), back=(22, 0, 0), head=(-30, 0, 0))
    reaching = _at(bent, left=(0.1, 0.25, 0.17), right=(0.1, 0.27, 0.15))
    raising = _at(dict(hips=(0, 0.03, -0.08), back=(6, 0, 0)), left=(0.1, 0.24, 0.68), right=(0.1, 0.24, 0.68))
    stooping = dict(hips=(0, 0.05, -0.12), hips_turn=(8, 0, 0), back=(16, 0, 0), head=(-26, 0, 0))
    plucking = _at(stooping, left=(0.13, 0.36, 0.6), right=(0.11, 0.37, 0.6))
    heaving = _at(dict(squash=1.03, back=(-6, 0, 0), head=(-14, 0, 0)), left=(0.13, 0.28, 0.98), right=(0.11, 0.28, 0.98))
    gripping = _at(
        dict(squash=1.04, hips=(0, -0.04, 0), back=(2, 0, 0), head=(-24, 0, 0)), left=(0.02, 0.26, 1.1), right=(0.04, 0.26, 0.96)
    )
    hauling = _at(dict(squash=0.94, hips=(0, 0.12, -0.16), back=(4, 0, 0)), left=(0.03, 0.18, 0.66), right=(0.05, 0.14, 0.54))
    holding = dict(hips=(0, -0.03, -0.06), back=(6, 0, 0), left_hand=(-0.06, 0.3, 0.02), right_hand=(-0.06, 0.3, -0.08))
    pushing = holding | dict(hips=(0, -0.08, -0.08), back=(13, 0, 0))
    drawing = holding | dict(hips=(0, 0.06, -0.1), back=(0, 0, 0))
    return [
        _keys('use', 1.0, STANDING, {0.28: laying_on, 0.4: laying_on, 0.7: laying_on}, hit=0.4),
        _keys('pick_up', 0.75, STANDING, {0.38: reaching, 0.5: reaching, 0.74: raising}, hit=0.46),
        _keys('lift', 0.85, STANDING, {0.3: plucking, 0.42: plucking, 0.64: heaving, 0.76: heaving}, hit=0.5),
        _keys('pull', 0.9, STANDING, {0.28: gripping, 0.38: gripping, 0.58: hauling, 0.74: hauling}, hit=0.5),
        _keys(
            'shake',
            0.9,
            STANDING,
            {0.2: holding, 0.3: pushing, 0.42: drawing, 0.54: pushing, 0.66: drawing, 0.8: holding},
            hit=0.5,
        ),
    ]


def _with_tools(lifted, planted, returning):
    axe_back = lifted | dict(
        hips_turn=(0, 0, -24),
        back=(-2, 0, -26),
        head=(-12, 0, 40),
        right_hand=(0.24, 0.02, 0.06),
        tool=(0.7, -0.5, 0.6),
        left_hand=(-0.02, 0.26, -0.06),
    )
    axe_in = planted | _at(
        dict(hips=(0, -0.05, -0.1), hips_turn=(6, 0, 12), back=(12, 0, 16), head=(-20, 0, -20)),
        right=(0.1, 0.34, 0.56),
        left=(0.16, 0.24, 0.54),
        tool=(-0.05, 1, -0.05),
    )
    pick_back = lifted | dict(
        squash=1.06,
        hips=(0, 0.03, -0.02),
        back=(-12, 0, -6),
        head=(-4, 0, 6),
        right_hand=(0.06, 0.08, 0.27),
        left_hand=(0.04, 0.12, 0.25),
        tool=(-0.1, -0.7, 0.8),
    )
    pick_in = planted | _at(
        dict(squash=0.94, hips=(0, 0, -0.1), hips_turn=(8, 0, 0), back=(12, 0, 0), head=(-24, 0, 0)),
        right=(0.06, 0.28, 0.58),
        left=(0.03, 0.36, 0.62),
        tool=(0, 1, 0.15),
    )
    kneeling = dict(hips=(0, 0.05, -0.16), hips_turn=(14, 0, 0), head=(-26, 0, 0))
    leaning_on = dict(left=(0.12, 0.3, 0.5))
    sawing_out = _at(
        kneeling | dict(hips=(0, 0.1, -0.14), back=(6, 0, -12)), right=(0.12, 0.1, 0.6), tool=(0, 1, -0.1), **leaning_on
    )
    sawing_in = _at(
        kneeling | dict(hips=(0, 0.02, -0.17), back=(12, 0, 10)), right=(0.1, 0.34, 0.56), tool=(0, 1, -0.1), **leaning_on
    )

    def hammering(name, height, stance):
        up = _at(stance | dict(back=(0, 0, -10)), right=(0.2, 0.16, height + 0.34), left=(0.1, 0.3, height), tool=(0.1, 0.1, 1))
        down = _at(stance | dict(back=(10, 0, 4)), right=(0.08, 0.32, height + 0.1), left=(0.12, 0.3, height), tool=(0, 1, 0.05))
        keys = {0.2: up, 0.32: down, 0.4: down, 0.55: up, 0.67: down, 0.76: down}
        return _keys(name, 1.0, STANDING, keys, hit=0.32)

    def stirring(turn):
        return _at(
            dict(hips=(0, -0.03, -0.02), back=(8, 3 * wave(turn), 0), head=(-18, 0, 0)),
            right=(0.12 + 0.05 * wave(turn), 0.28 + 0.04 * wave(turn, delay=0.25), 1.06),
            left=(0.2, 0.12, 0.62),
            tool=(-0.2, 1, -0.7),
        )

    return [
        _keys('chop', 0.8, STANDING, {0.34: axe_back, 0.48: axe_in, 0.64: axe_in, 0.84: returning}, hit=0.48),
        _keys(
            'saw', 1.0, STANDING, {0.2: sawing_out, 0.34: sawing_in, 0.48: sawing_out, 0.62: sawing_in, 0.8: sawing_out}, hit=0.6
        ),
        _keys('mine', 0.95, STANDING, {0.32: pick_back, 0.5: pick_in, 0.66: pick_in, 0.84: returning}, hit=0.5),
        hammering('hammer', 0.8, dict(hips=(0, 0, -0.04))),
        hammering('build', 0.36, kneeling),
        _keys('stir', 1.4, STANDING, {0.18 + 0.08 * k: stirring(k / 4) for k in range(9)}, hit=0.4),
    ]


def _fishing(lifted, planted, returning):
    rod_back = lifted | dict(
        hips_turn=(0, 0, -14),
        back=(-8, 0, -16),
        head=(-8, 0, 26),
        right_hand=(0.14, 0.04, 0.16),
        tool=(0.3, -0.8, 0.8),
        left_hand=(0.08, 0.2, -0.1),
    )
    rod_out = planted | dict(back=(10, 0, 6), head=(-16, 0, -6), right_hand=(0.02, 0.3, -0.08), tool=(0, 1, 0.25))
    rod_waiting = planted | dict(
        back=(4, 0, 0), head=(-14, 0, 0), right_hand=(0, 0.24, -0.14), tool=(0, 1, 0.5), left_hand=(-0.08, 0.22, -0.18)
    )
    rod_up = planted | dict(
        squash=1.04,
        hips=(0, 0.08, -0.08),
        back=(-14, 0, -6),
        head=(-6, 0, 0),
        right_hand=(0, 0.22, 0.08),
        tool=(0, 0.1, 1),
        left_hand=(-0.08, 0.2, 0),
    )
    return _keys(
        'fish',
        1.5,
        STANDING,
        {0.14: rod_back, 0.25: rod_out, 0.36: rod_waiting, 0.62: rod_waiting, 0.74: rod_up, 0.84: rod_up, 0.93: returning},
        hit=0.7,
    )


def _ceremonies():
    """What the story has hands do."""
    wavering = dict(hips=(0, -0.02, 0), back=(6, 0, 6), head=(-10, 0, -6), right_hand=(-0.1, 0.22, 0.22), tool=(-0.6, 0.5, 0.6))
    grasping = wavering | dict(hips=(0, -0.05, 0), back=(10, 0, 12), right_hand=(-0.1, 0.27, 0.19))
    wrenching = dict(squash=0.97, hips=(0, 0.08, -0.06), back=(-4, 0, -8), right_hand=(-0.1, 0.16, 0.02), tool=(-0.6, 0.5, 0.6))
    carrying = dict(back=(-4, 0, 0), left_hand=(-0.06, 0.24, 0.08), right_hand=(-0.06, 0.24, 0.08), tool=(-0.3, 1, 0.3))
    laying = carrying | dict(hips=(0, -0.04, -0.03), back=(8, 0, 0), left_hand=(-0.06, 0.3, 0.08), right_hand=(-0.06, 0.3, 0.08))
    return [
        _keys(
            'haul',
            2.4,
            STANDING,
            {0.2: wavering, 0.4: wavering, 0.47: grasping, 0.54: grasping, 0.65: wrenching, 0.88: wrenching},
            hit=0.65,
        ),
        _keys('lay', 2.0, STANDING, {0.12: carrying, 0.3: carrying, 0.55: laying, 0.8: laying}, hit=0.55),
    ]


def _attacks():
    lunge = dict(
        squash=0.92,
        hips=(0, -0.16, -0.14),
        left_foot=(0.04, 0.38, 0, 0, 4),
        right_foot=(0.05, -0.11, 0, 18, 32),
        left_hand=(0.16, -0.04, -0.16),
    )
    stepping = dict(squash=1.08, hips=(0, 0.05, -0.05), left_foot=(0.04, 0.16, 0.11, -10, 4))
    returning = dict(left_foot=(0.04, 0.22, 0.07, 0, 4))
    overhead = stepping | dict(back=(-14, 0, -26), head=(-4, 0, 36), right_hand=(0.24, 0, 0.2), tool=(0.3, -0.8, 0.7))
    midway = dict(
        hips=(0, -0.04, -0.07),
        left_foot=(0.04, 0.33, 0.06, -6, 4),
        right_hand=(0.15, 0.24, 0.13),
        tool=(0.15, 0.3, 1),
        left_hand=(0.16, 0.06, -0.2),
    )
    chopped = lunge | dict(
        hips_turn=(10, 0, 8), back=(24, 0, 20), head=(-34, 0, -22), right_hand=(0.04, 0.32, -0.02), tool=(0, 1, 0.2)
    )
    wound = stepping | dict(
        hips_turn=(0, 0, -34), back=(2, 0, -36), head=(-12, 0, 56), right_hand=(0.3, 0, -0.02), tool=(0.8, -0.6, 0.3)
    )
    sweeping = lunge | dict(
        hips_turn=(6, 0, 0), back=(10, 0, 6), head=(-22, 0, 0), right_hand=(0.14, 0.29, -0.03), tool=(0.3, 1, 0.25)
    )
    swept = lunge | dict(
        hips_turn=(8, 0, 20), back=(14, 0, 34), head=(-26, 0, -42), right_hand=(-0.06, 0.29, -0.04), tool=(-0.8, 0.6, 0.25)
    )
    drawn = stepping | dict(
        hips_turn=(0, 0, -30), back=(0, 0, -22), head=(-10, 0, 46), right_hand=(0.15, -0.08, -0.16), tool=(-0.7, 0.7, 0.1)
    )
    thrust = lunge | dict(
        hips_turn=(10, 0, 12), back=(16, 0, 22), head=(-30, 0, -30), right_hand=(0.15, 0.29, 0.03), tool=(0.5, 0.85, 0.35)
    )
    thrown = chopped | dict(right_hand=(0.1, 0.3, 0.08), tool=(0.3, 1, 0.6))
    aiming = dict(
        hips_turn=(0, 0, 20),
        back=(0, 0, 30),
        head=(-10, 0, -46),
        right_hand=(0.25, 0.21, 0),
        tool=(0, 0, 1),
        left_hand=(-0.2, 0.22, -0.02),
    )
    pulled = aiming | dict(left_hand=(-0.05, 0.16, 0), back=(-5, 0, 34))
    return [
        _keys('attack_0', 0.8, READY, {0.3: overhead, 0.4: midway, 0.48: chopped, 0.64: chopped, 0.84: returning}, hit=0.48),
        _keys('attack_1', 0.8, READY, {0.3: wound, 0.45: sweeping, 0.56: swept, 0.66: swept, 0.85: returning}, hit=0.45),
        _keys('attack_2', 0.75, READY, {0.32: drawn, 0.46: thrust, 0.62: thrust, 0.84: returning}, hit=0.46),
        _keys('throw', 0.85, READY, {0.34: overhead, 0.43: midway, 0.5: thrown, 0.65: chopped, 0.85: returning}, hit=0.46),
        _keys(
            'shoot',
            1.1,
            READY,
            {0.24: aiming, 0.5: pulled, 0.58: pulled, 0.66: aiming | dict(left_hand=(0.12, 0.08, 0.02)), 0.78: aiming},
            hit=0.6,
        ),
    ]


def _reactions():
    recoil = dict(
        squash=1.08,
        eyes=SHUT,
        mouth=STRAIGHT,
        hips=(0, 0.07, -0.07),
        back=(-20, 5, -8),
        head=(-26, 8, 0),
        left_hand=(0.24, 0.12, -0.04),
        right_hand=(0.27, 0.08, -0.04),
        tool=(0.7, 0.2, 0.8),
    )
    winded = dict(squash=0.9, eyes=0.5, mouth=STRAIGHT, hips=(0, 0.04, -0.1), back=(20, 0, 0), head=(-8, 0, 0))
    ducked = dict(
        hips=(0.1, 0.08, -0.17),
        hips_turn=(4, 14, -24),
        back=(-6, 26, -10),
        head=(-14, -16, 24),
        left_hand=(0.2, 0.14, -0.08),
        right_hand=(0.24, 0.12, -0.1),
        tool=(0.7, 0.7, 0.3),
        root=(0.26, 0.14, 0),
    )
    hopping = dict(root=(0.13, 0.07, 0.13), hips_turn=(0, 8, -16))
    guard = dict(
        squash=0.9,
        eyes=0.4,
        hips=(0, 0.05, -0.17),
        back=(0, 0, 10),
        head=(-6, 0, 0),
        right_hand=(0.08, 0.27, 0.17),
        left_hand=(0.02, 0.27, 0.14),
        tool=(-1, 0.25, 0.45),
    )
    cheer = dict(
        back=(-10, 0, 0), head=(-20, 0, 0), left_hand=(0.24, 0.06, 0.21), right_hand=(0.24, 0.06, 0.22), tool=(0.35, 0.1, 1)
    )
    airborne = cheer | dict(
        squash=1.1, root=(0, 0, 0.4), left_foot=(0.04, -0.06, 0.07, 25, 7), right_foot=(0.04, -0.06, 0.07, 25, 7)
    )
    squat = dict(squash=0.86, hips=(0, 0.02, -0.13), back=(16, 0, 0), left_hand=(0.1, 0.1, -0.16), right_hand=(0.12, 0.1, -0.16))
    arms_up = dict(left_hand=(0.2, 0.2, 0.05), right_hand=(0.22, 0.18, 0.05))
    falling = (
        READY
        | arms_up
        | dict(mouth=STRAIGHT, hips=(0, 0.1, -0.2), hips_turn=(-36, 0, 0), head=(16, 0, 0), left_foot=(0.05, 0.26, 0.08, -30, 10))
    )
    bounced = LYING | dict(
        hips=(0, 0.08, -0.37), hips_turn=(-80, 0, 0), left_foot=(0.07, 0.3, 0.16, -70, 20), right_foot=(0.05, 0.26, 0.1, -60, 16)
    )
    reactions = {
        'hit': (0.55, {0.18: recoil, 0.55: winded}),
        'dodge': (0.65, {0.15: hopping, 0.3: ducked, 0.54: ducked, 0.72: hopping, 0.9: {}}),
        'block': (0.65, {0.2: guard, 0.36: guard | dict(hips=(0, 0.12, -0.19), back=(-12, 0, 10)), 0.65: guard}),
    }
    return [
        *(_keys(name, seconds, READY, keys) for name, (seconds, keys) in reactions.items()),
        *(_keys('hazard_' + name, seconds, STANDING, keys) for name, (seconds, keys) in reactions.items()),
        _keys(
            'victory',
            1.2,
            STANDING,
            {
                0.16: squat,
                0.27: cheer,
                0.42: airborne,
                0.56: cheer,
                0.66: cheer | dict(squash=0.9, hips=(0, 0, -0.1)),
                0.82: cheer,
            },
            loop=True,
        ),
        _keys(
            'death',
            1.4,
            READY,
            {
                0.12: recoil,
                0.3: winded,
                0.5: falling,
                0.64: LYING,
                0.74: bounced,
                0.86: LYING,
                1: LYING | dict(head=(14, 0, -24)),
            },
            1,
        ),
    ]


def _stances():
    on_guard = _only(READY, 'left_hand', 'right_hand', 'tool')
    fierce = dict(hips=(0, -0.03, -0.09), back=(16, 0, -12), head=(-28, 0, 26), right_hand=(0.25, 0.04, 0.1), tool=(0.3, -0.3, 1))
    wary = dict(
        hips=(0, 0.05, -0.19),
        back=(20, 0, 18),
        head=(-30, 0, -2),
        right_hand=(0.03, 0.25, -0.06),
        left_hand=(-0.03, 0.22, -0.04),
        tool=(-0.8, 0.3, 0.6),
    )
    return [
        _breathing('combat_idle', READY, 0.9, 3.2, 2, sways=4),
        _breathing('stance_attack', READY | fierce, 0.8, 3.4, 1),
        _breathing('stance_defend', READY | wary, 1.1, 2.6, 1),
        _gait('strafe_back', 0.42, -0.4, 0.1, 0.32, 2, 0.07, 0, on_guard),
    ]


HUMANOID = Rig(SKELETON, _daily_life() + _work() + _stances() + _attacks() + _reactions())
