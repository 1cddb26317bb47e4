"""Everything that animals do. All have the same clips, so one animator serves them all."""
from dataclasses import replace

from rigs.anatomy import RESTING
from rigs.clip import Clip, Rig, keyed, lagging, step, wave

# The poses that the clips pass through, unless an anatomy has manners of its own.
USUAL = dict(
    idle=dict(swish=(12, 0)),
    moving=dict(body=(0, 0, -0.05), swish=(14, 0)),
    ready=dict(body=(0, 0, -0.05), body_turn=(4, 0, 0), head=(-6, 0, 0), jaw=8, ears=(-18, 0, 0), swish=(16, 0)),
    wind_up=dict(body=(0, 0.1, -0.1), body_turn=(-5, 0, 0), neck=(-12, 0, 0), head=(-10, 0, 0), jaw=34, tail=(25, 0, 0)),
    strike=dict(body=(0, -0.07, -0.06), body_turn=(7, 0, 0), neck=(10, 0, 0), head=(-4, 0, 0), jaw=0),
    rear=dict(body=(0, 0.08, 0.05), body_turn=(-28, 0, 0), head=(-8, 0, 0), jaw=30, paws=(0.04, 0.3), tail=(30, 0, 0)),
    slam=dict(body=(0, -0.04, -0.13), body_turn=(10, 0, 0), head=(4, 0, 0), jaw=12),
    call=dict(body=(0, 0.04, -0.03), body_turn=(-9, 0, 0), neck=(-22, 0, 0), head=(-20, 0, 0), jaw=36, ears=(-25, 0, 0)),
    recoil=dict(body=(0, 0.1, -0.04), body_turn=(-9, 8, 6), neck=(-10, 0, 12), head=(-14, 10, 10), jaw=24, ears=(-30, 20, 0)),
    guard=dict(body=(0, 0.05, -0.13), neck=(10, 0, 0), head=(12, 0, 0), jaw=0, ears=(-40, 15, 0)),
    sit=dict(body=(0, 0.05, -0.08), body_turn=(-24, 0, 0), head=(20, 0, 0), tail=(50, 0, 0), swish=(20, 0)),
    asleep=dict(body=(0, 0, -0.24), neck=(6, 0, 14), head=(-4, 8, 14), ears=(0, 25, 0), tail=(-10, 0, -70), paws=(0.16, 0)),
    fallen=dict(root=(0.1, 0, -0.27), root_turn=(0, 88, 0), neck=(10, 0, 0), jaw=18, tuck=0.15),
)


def rig_for(anatomy):
    poses = {name: RESTING | anatomy.manners.get(name, usual) for name, usual in USUAL.items()}
    return Rig(anatomy.skeleton, _loops(anatomy, poses) + _actions(anatomy, poses))


def _plus(values, *changes):
    return tuple(a + b for a, b in zip(values, changes))


def _loops(anatomy, poses):
    def breathing(name, base, seconds, looks_about, chatter=0):
        def controls(t):
            late = wave(t, delay=0.15)
            return base | dict(
                body=_plus(base['body'], 0, 0, 0.01 * (wave(t) - 1) * bool(anatomy.legs)),
                squash=1 + 0.025 * wave(t),
                neck=_plus(base['neck'], 5 * late, 0, 0),
                head=_plus(base['head'], chatter * 0.25 * wave(t, 3) - 2 * late, 0, looks_about * wave(t, delay=0.3)),
                jaw=base['jaw'] * (1 + 0.4 * late) + chatter * max(0, wave(t, 5)),
                arms=_plus(base['arms'], 3 * late, 0, 0),
                claws=base['claws'] * (1 + 0.6 * wave(t, 2)),
                tail=_plus(base['tail'], 4 * late * bool(anatomy.legs), 0, 0),
                swish=(base['swish'][0], t if anatomy.legs else 0.04 * late),
            )

        return Clip(name, seconds, lambda t: anatomy.solve(controls(t)), loop=True)

    def gait(name, seconds, stride, contact):
        base, stride = poses['moving'], stride * anatomy.stride
        bob = (0.028 if contact < 0.5 else 0.01) if anatomy.legs else 0.004

        def pose_at(t):
            controls = base | dict(
                body=_plus(base['body'], 0, 0, -bob * wave(t, 2, contact - 0.25)),
                body_turn=_plus(base['body_turn'], 0, 2.5 * wave(t), 0),
                head=_plus(base['head'], 4 * wave(t, 2, 0.2), 0, 0),
                ears=(-12 - 10 * wave(t, 2, 0.3), 0, 0),
                arms=_plus(base['arms'], 5 * wave(t, 2), 0, 0),
                swish=(base['swish'][0], t if stride > 0 else -t),
            )
            # Feet that are diagonal to each other step together.
            return anatomy.solve(
                controls, lambda pair, side: step(t + pair / 2 + (side < 0) / 2, stride, abs(stride) * 0.3, contact)
            )

        return Clip(name, seconds, pose_at, loop=True, speed=stride / contact / seconds)

    pace = 0.55 + 0.45 * min(1, anatomy.size)
    clips = [
        breathing('idle', poses['idle'], 2.4, 15),
        breathing('combat_idle', poses['ready'], 1.0, 3),
        breathing('sit', poses['sit'], 2.0, 14),
        breathing('sleep', poses['asleep'], 3.2, 1),
        breathing('talk', poses['idle'], 1.4, 7, chatter=24),
    ]
    if anatomy.stride:
        clips += [
            gait('walk', 0.62 * pace, 0.85, 0.55),
            gait('run', 0.36 * pace, 1.15, 0.32),
            gait('strafe_back', 0.36 * pace, -0.9, 0.4),
        ]
    else:
        # What is rooted only sways where others walk.
        sway = breathing('', poses['ready'], 0.6, 14)
        clips += [replace(sway, name=name, speed=speed) for name, speed in (('walk', 1.0), ('run', 4.0), ('strafe_back', -2.5))]
    if 'flying' in anatomy.manners:
        clips.append(Clip('fly', 0.4, lambda t: anatomy.solve(_flapping(anatomy.manners['flying'], t)), loop=True))
    return clips


def _flapping(base, t):
    return base | dict(arms=_plus(base['arms'], 0, 48 * wave(t), 0), root=_plus(base['root'], 0, 0, 0.05 * wave(t, delay=0.1)))


def _actions(anatomy, poses):
    ready, idle = poses['ready'], poses['idle']

    def keys(name, seconds, base, frames, lag=0.05, **facts):
        controls = lagging(keyed(base, {0: {}, 1: {}} | frames), lag / seconds, 'head', 'ears', 'tail')
        return Clip(name, seconds, lambda t: anatomy.solve(controls(t)), **facts)

    def at(pose, x=0, y=0, z=0, **changes):
        """An animal that changes its place leaps there, so that no foot slides. What has no stride stays rooted."""
        return pose | changes | (dict(root=(x, y, z), tuck=min(0.25, z * 2)) if anatomy.stride else {})

    squashes = dict(wind_up=0.88, strike=1.04, rear=1.1, slam=0.84, call=1.12, guard=0.86)
    wind_up, strike, rear, slam, call, guard = (poses[name] | dict(squash=squash) for name, squash in squashes.items())
    shakes = {t: call | dict(head=_plus(call['head'], 0, 10 * k, 9 * k)) for t, k in ((0.42, 1), (0.54, -1), (0.66, 1))}
    leaping = at(wind_up, 0, -0.34, 0.18, body=(0, 0, 0), squash=1.12)
    joyful = call | dict(swish=(30, 0.25), jaw=20)
    fallen = poses['fallen']
    toppling = (
        {0.5: fallen | dict(root=(0.04, 0, abs(fallen['root_turn'][1]) / 290), root_turn=[a * 0.55 for a in fallen['root_turn']])}
        if fallen['root_turn'][1]
        else {}
    )
    return [
        keys('spot', 1.1, idle, {0.25: call, **shakes, 1: ready}),
        keys(
            'attack_0',
            0.85,
            ready,
            {
                0.3: wind_up,
                0.41: leaping,
                0.5: at(strike, 0, -0.62),
                0.64: at(strike, 0, -0.62),
                0.78: at(ready, 0, -0.3, 0.13),
                0.9: {},
            },
            hit=0.5,
        ),
        keys('attack_1', 1.0, ready, {0.3: rear, 0.42: rear, 0.54: slam, 0.72: slam}, hit=0.54),
        keys('ranged', 0.95, ready, {0.36: wind_up, 0.5: strike | dict(jaw=40), 0.72: strike | dict(jaw=34)}, hit=0.5),
        keys('hit', 0.55, ready, {0.18: poses['recoil'], 0.55: slam}, lag=0),
        keys(
            'dodge',
            0.7,
            ready,
            {
                0.17: at(ready, 0.2, 0.1, 0.13),
                0.34: at(guard, 0.4, 0.2),
                0.56: at(guard, 0.4, 0.2),
                0.73: at(ready, 0.2, 0.1, 0.11),
                0.9: {},
            },
        ),
        keys('block', 0.7, ready, {0.2: guard, 0.7: guard}),
        keys('victory', 1.3, idle, {0.12: slam, 0.3: rear, 0.5: call, 0.62: shakes[0.42], 0.74: shakes[0.54]}, loop=True),
        keys(
            'happy',
            1.0,
            idle,
            {0.12: slam, 0.28: at(joyful, z=0.46), 0.44: slam | dict(swish=(30, 0.75)), 0.62: at(joyful, z=0.34), 0.8: slam},
        ),
        keys(
            'death',
            1.2,
            ready,
            {
                0.14: poses['recoil'],
                0.3: poses['slam'],
                **toppling,
                0.7: fallen,
                0.8: fallen | dict(root=_plus(fallen['root'], 0, 0, 0.04)),
                0.9: fallen,
                1: fallen,
            },
            lag=0,
        ),
    ]
