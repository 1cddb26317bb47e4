"""Everything that people do."""
from rigs.clip import Clip, Rig, keyed, step, wave
from rigs.humanoid import SKELETON, STANDING, solve

READY = STANDING | dict(
    hips=(0, 0, -.06), hips_turn=(4, 0, -16), back=(8, 0, 4), head=(-20, 0, 12),
    left_hand=(.03, .2, -.1), right_hand=(.15, .16, -.14), tool=(.2, .75, .8),
    left_foot=(.04, .11, 0, 0, 4), right_foot=(.05, -.11, 0, 0, 32),
)
HUNGRY = STANDING | dict(hips=(0, .01, -.025), back=(16, 0, 0), head=(-10, 0, 0), left_hand=(-.08, .16, -.2))
STARVING = HUNGRY | dict(
    hips=(0, .04, -.07), hips_turn=(8, 0, 0), back=(28, 0, 0), head=(-16, 0, 0), right_hand=(-.03, .18, -.22), tool=(-.6, .6, -.1)
)
LYING = STANDING | dict(
    hips=(0, .08, -.4), hips_turn=(-86, 0, 0), back=(4, 0, 0), head=(14, 0, 0),
    left_hand=(.27, -.07, -.14), right_hand=(.29, -.07, -.08), tool=(.7, .02, .7),
    left_foot=(.07, .33, 0, -58, 20), right_foot=(.05, .26, 0, -40, 16),
)
ASLEEP = LYING | dict(head=(14, 0, 32), left_hand=(-.07, .16, -.19), right_hand=(.17, -.06, -.26), tool=(.8, .02, -.6))
SITTING = STANDING | dict(
    hips=(0, .04, -.39), hips_turn=(-14, 0, 0), back=(18, 0, 0), head=(-12, 0, 0),
    left_hand=(.02, .24, -.14), right_hand=(.04, .24, -.14), tool=(.6, .7, .3),
    left_foot=(.06, .3, 0, -20, 16), right_foot=(.06, .3, 0, -20, 16),
)
CROUCHED = STANDING | dict(
    hips=(0, .07, -.21), hips_turn=(16, 0, 0), back=(26, 0, 0), head=(-26, 0, 0),
    left_hand=(.02, .26, -.16), right_hand=(.03, .27, -.15), tool=(.5, .8, .5),
)


def _plus(values, *changes):
    return tuple(a + b for a, b in zip(values, changes))


def _breathing(name, base, seconds, depth=1.0, looks_about=4, sways=0):
    def controls(t):
        breath, late = wave(t) * depth, wave(t, delay=.12) * depth
        return base | dict(
            hips=_plus(base['hips'], .004 * sways * wave(t, delay=.25), 0, .005 * (breath - depth)),
            back=_plus(base['back'], -1.6 * breath, sways * wave(t, delay=.3), 0),
            head=_plus(base['head'], 1.6 * late, 0, looks_about * wave(t, delay=.3)),
            left_hand=_plus(base['left_hand'], .006 * late, 0, .006 * late),
            right_hand=_plus(base['right_hand'], .006 * late, 0, .006 * late),
        )

    return Clip(name, seconds, lambda t: solve(controls(t)), loop=True)


def _gait(name, seconds, stride, lift, contact, lean, crouch, swing, upper=None):
    """Walks when a foot is down more than half of the time, else runs. `upper` holds the arms still in another pose."""
    running = contact < .5

    def controls(t):
        ahead = wave(t, delay=-.25 + (contact - .5) / 2) * (1 if stride > 0 else -1)
        bounce = wave(t, 2, delay=contact - .25) * (-.026 if running else .012)
        result = dict(
            hips=(.008 * wave(t), 0, -crouch + bounce), hips_turn=(lean * .4, 0, -7 * ahead),
            back=(lean * .6, 0, 15 * ahead), head=(-10 - lean, 0, -7 * ahead), tool=(.35, 1, .6 + .3 * ahead),
        )
        for side, phase, arm in (('left', t, -ahead), ('right', t + .5, ahead)):
            back, up = step(phase, stride, lift, contact)
            toes = (34 if running else 16) * back / abs(stride) * 2 * min(1, up / lift * 2.5)
            result[side + '_foot'] = (0, -back - .02 * running, up, toes, 4)
            result[side + '_hand'] = (.11, .06 + swing * arm, -.17 + .06 * arm if running else -.28 + .025 * arm * arm)
        return result | (upper or {})

    return Clip(name, seconds, lambda t: solve(controls(t)), loop=True, speed=stride / contact / seconds)


def _keys(name, seconds, base, keys, **facts):
    controls = keyed(base, {0: {}, 1: {}} | keys)
    return Clip(name, seconds, lambda t: solve(controls(t)), **facts)


def _only(pose, *names):
    return {name: pose[name] for name in names}


def _daily_life():
    raised = dict(back=(-6, 0, -24), head=(-6, 0, 18), right_hand=(.24, .04, .16), tool=(.25, -.5, 1), left_hand=(.08, .16, -.2))
    struck = dict(hips=(0, 0, -.06), back=(24, 0, 16), head=(-24, 0, -10), right_hand=(0, .3, -.07), tool=(-.1, 1, .15))
    at_mouth = dict(left_hand=(-.08, .25, .09), head=(2, 0, 6))
    explaining = dict(left_hand=(.17, .22, -.08), head=(-14, 5, 8), back=(0, 0, 6))
    picked = CROUCHED | dict(left_hand=(0, .22, -.04), back=(18, 0, -8))
    return [
        _breathing('idle', STANDING, 2.4),
        _breathing('hungry', HUNGRY, 2.0, 1.8, 7),
        _breathing('starving', STARVING, 2.2, 2.6, 3, sways=5),
        _breathing('sit', SITTING, 3.0, 1, 9),
        _breathing('sleep', ASLEEP, 3.2, 1.6, 1),
        _gait('walk', .64, .42, .06, .55, 4, .05, .13),
        _gait('run', .5, .5, .17, .26, 16, .065, .17),
        _gait('walk_hungry', .8, .34, .04, .6, 20, .06, .06, _only(HUNGRY, 'left_hand')),
        _keys('use', 1.0, CROUCHED, {.25: picked, .5: {}, .75: CROUCHED | dict(right_hand=(.03, .22, -.03), back=(18, 0, 8))}, loop=True),
        _keys('chop', .9, STANDING, {.4: raised, .56: struck, .7: struck}, loop=True, hit=.56),
        _keys('pick_up', .9, STANDING, {.4: CROUCHED, .55: CROUCHED}, hit=.5),
        _keys('eat', 1.4, STANDING, {.2: at_mouth, .35: at_mouth | dict(head=(-8, 0, 6)), .5: at_mouth, .65: at_mouth | dict(head=(-8, 0, 6)), .78: at_mouth}),
        _keys('talk', 2.4, STANDING, {.18: explaining, .36: explaining | dict(left_hand=(.1, .2, -.16), head=(-4, 0, 2)), .55: explaining | dict(right_hand=(.18, .2, -.1), head=(-15, -5, -6)), .78: dict(head=(-5, 0, 0))}, loop=True),
        _keys('wave', 1.4, STANDING, {t: dict(left_hand=(out, .1, .18), back=(0, -6, 0), head=(-14, -8, 0)) for t, out in ((.2, .2), (.35, .28), (.5, .18), (.65, .28), (.8, .2))}),
        _keys('lie_down', 1.5, STANDING, {.3: CROUCHED, .58: SITTING, 1: ASLEEP}),
        _keys('wake_up', 1.5, STANDING, {0: ASLEEP, .35: SITTING, .45: SITTING, .72: CROUCHED}),
    ]


def _attacks():
    lunge = dict(hips=(0, -.1, -.11), left_foot=(.04, .26, 0, 0, 4), right_foot=(.05, -.11, 0, 18, 32), left_hand=(.16, -.04, -.16))
    stepping = dict(hips=(0, .03, -.05), left_foot=(.04, .16, .06, -10, 4))
    returning = dict(left_foot=(.04, .18, .04, 0, 4))
    overhead = stepping | dict(back=(-14, 0, -26), head=(-4, 0, 36), right_hand=(.24, 0, .2), tool=(.3, -.8, .7))
    midway = dict(hips=(0, -.04, -.07), left_foot=(.04, .24, .03, -6, 4), right_hand=(.15, .24, .13), tool=(.15, .3, 1))
    chopped = lunge | dict(hips_turn=(10, 0, 8), back=(24, 0, 20), head=(-34, 0, -22), right_hand=(.04, .32, -.02), tool=(0, 1, .2))
    wound = stepping | dict(hips_turn=(0, 0, -34), back=(2, 0, -36), head=(-12, 0, 56), right_hand=(.3, 0, -.02), tool=(.8, -.6, .3))
    sweeping = lunge | dict(hips_turn=(6, 0, 0), back=(10, 0, 6), head=(-22, 0, 0), right_hand=(.14, .29, -.03), tool=(.3, 1, .25))
    swept = lunge | dict(hips_turn=(8, 0, 20), back=(14, 0, 34), head=(-26, 0, -42), right_hand=(-.06, .29, -.04), tool=(-.8, .6, .25))
    drawn = stepping | dict(hips_turn=(0, 0, -30), back=(0, 0, -22), head=(-10, 0, 46), right_hand=(.15, -.08, -.16), tool=(-.7, .7, .1))
    thrust = lunge | dict(hips_turn=(10, 0, 12), back=(16, 0, 22), head=(-30, 0, -30), right_hand=(.15, .29, .03), tool=(.5, .85, .35))
    thrown = chopped | dict(right_hand=(.1, .3, .08), tool=(.3, 1, .6))
    aiming = dict(hips_turn=(0, 0, 20), back=(0, 0, 30), head=(-10, 0, -46), right_hand=(.25, .21, 0), tool=(0, 0, 1), left_hand=(-.2, .22, -.02))
    pulled = aiming | dict(left_hand=(-.05, .16, 0), back=(-5, 0, 34))
    return [
        _keys('attack_0', .8, READY, {.3: overhead, .4: midway, .48: chopped, .64: chopped, .84: returning}, hit=.48),
        _keys('attack_1', .8, READY, {.3: wound, .45: sweeping, .56: swept, .66: swept, .85: returning}, hit=.45),
        _keys('attack_2', .75, READY, {.32: drawn, .46: thrust, .62: thrust, .84: returning}, hit=.46),
        _keys('throw', .85, READY, {.34: overhead, .43: midway, .5: thrown, .65: chopped, .85: returning}, hit=.46),
        _keys('shoot', 1.1, READY, {.24: aiming, .5: pulled, .58: pulled, .66: aiming | dict(left_hand=(.12, .08, .02)), .78: aiming}, hit=.6),
    ]


def _reactions():
    recoil = dict(hips=(0, .07, -.07), back=(-20, 5, -8), head=(-26, 8, 0), left_hand=(.24, .12, -.04), right_hand=(.27, .08, -.04), tool=(.7, .2, .8))
    winded = dict(hips=(0, .04, -.1), back=(20, 0, 0), head=(-8, 0, 0))
    ducked = dict(hips=(.1, .08, -.17), hips_turn=(4, 14, -24), back=(-6, 26, -10), head=(-14, -16, 24), left_hand=(.2, .14, -.08), right_hand=(.12, .2, 0))
    guard = dict(hips=(0, .03, -.11), back=(12, 0, 10), head=(-6, 0, 0), right_hand=(.02, .27, .06), left_hand=(-.04, .25, .02), tool=(-1, .25, .45))
    cheer = dict(back=(-10, 0, 0), head=(-20, 0, 0), left_hand=(.24, .06, .21), right_hand=(.24, .06, .22), tool=(.35, .1, 1))
    airborne = cheer | dict(root=(0, 0, .26), left_foot=(.04, -.06, .07, 25, 7), right_foot=(.04, -.06, .07, 25, 7))
    squat = dict(hips=(0, .02, -.13), back=(16, 0, 0), left_hand=(.1, .1, -.16), right_hand=(.12, .1, -.16))
    arms_up = dict(left_hand=(.2, .2, .05), right_hand=(.22, .18, .05))
    falling = READY | arms_up | dict(hips=(0, .1, -.2), hips_turn=(-36, 0, 0), head=(16, 0, 0), left_foot=(.05, .26, .08, -30, 10))
    bounced = LYING | dict(hips=(0, .08, -.37), hips_turn=(-80, 0, 0), left_foot=(.07, .3, .16, -70, 20), right_foot=(.05, .26, .1, -60, 16))
    reactions = {
        'hit': (.55, {.18: recoil, .55: winded}),
        'dodge': (.65, {.28: ducked, .55: ducked}),
        'block': (.65, {.2: guard, .36: guard | dict(hips=(0, .08, -.12), back=(0, 0, 10)), .65: guard}),
    }
    return [
        *(_keys(name, seconds, READY, keys) for name, (seconds, keys) in reactions.items()),
        *(_keys('hazard_' + name, seconds, STANDING, keys) for name, (seconds, keys) in reactions.items()),
        _keys('victory', 1.2, STANDING, {.16: squat, .27: cheer, .42: airborne, .56: cheer, .66: cheer | dict(hips=(0, 0, -.1)), .82: cheer}, loop=True),
        _keys('death', 1.4, READY, {.12: recoil, .3: winded, .5: falling, .64: LYING, .74: bounced, .86: LYING, 1: LYING | dict(head=(14, 0, -24))}),
    ]


def _stances():
    on_guard = _only(READY, 'left_hand', 'right_hand', 'tool')
    fierce = dict(hips=(0, -.03, -.09), back=(16, 0, -12), head=(-28, 0, 26), right_hand=(.25, .04, .1), tool=(.3, -.3, 1))
    wary = dict(hips=(0, .03, -.1), right_hand=(.03, .25, -.06), left_hand=(-.03, .22, -.04), tool=(-.8, .3, .6))
    return [
        _breathing('combat_idle', READY, .9, 2.2, 1),
        _breathing('stance_attack', READY | fierce, .8, 2.4, 1),
        _breathing('stance_defend', READY | wary, 1.1, 1.6, 1),
        _gait('strafe_back', .42, -.4, .1, .32, 2, .07, 0, on_guard),
    ]


HUMANOID = Rig(SKELETON, _daily_life() + _stances() + _attacks() + _reactions())
