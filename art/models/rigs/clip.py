"""Clips. A clip moves a rig's controls (a foot's place, the lean of the back); the rig turns them into a pose."""
import math
from dataclasses import dataclass
from typing import Callable

import numpy as np

SAMPLES_PER_SECOND = 24


@dataclass
class Rig:
    skeleton: object
    clips: list

    def clip(self, name):
        return next(clip for clip in self.clips if clip.name == name)


@dataclass
class Clip:
    name: str
    seconds: float
    pose_at: Callable
    """Takes the share of the clip that has passed, 0 to 1."""
    loop: bool = False
    hit: float = None
    """The share of the clip at which a blow lands or a missile leaves."""
    speed: float = None
    """Metres a second at which the feet do not slide; negative is backwards."""

    def samples(self):
        steps = max(16, round(self.seconds * SAMPLES_PER_SECOND / (2 if self.loop and self.seconds > 1.5 else 1)))
        shares = np.linspace(0, 1, steps + 1)
        return shares * self.seconds, [self.pose_at(float(t)) for t in shares]

    def facts(self):
        facts = {'loop': self.loop, 'hit': self.hit, 'speed': self.speed}
        return {key: round(value, 2) if isinstance(value, float) else value for key, value in facts.items() if value is not None}


def keyed(base, keys):
    """Controls that pass smoothly through {time: changes to the base}, never overshooting a key."""
    times = sorted(keys)
    frames = [base | keys[time] for time in times]

    def controls(t):
        k = max(0, min(len(times) - 2, sum(time <= t for time in times) - 1))
        span = times[k + 1] - times[k]
        u = min(1, max(0, (t - times[k]) / span))
        result = {}
        for name in base:
            values = [np.array(frame[name], float) for frame in frames]
            leave, arrive = (_slope(times, values, i) * span for i in (k, k + 1))
            blend = values[k] + (values[k + 1] - values[k]) * ease(u)
            result[name] = blend + leave * u * (1 - u) ** 2 - arrive * u * u * (1 - u)
        return result

    return controls


def lagging(controls, share, *names):
    """The named controls come this share of the clip late, and catch up towards its end."""
    return lambda t: controls(t) | {name: controls(max(0, t - share * min(1, 4 * (1 - t))))[name] for name in names}


def _slope(times, values, k):
    if k in (0, len(times) - 1):
        return values[k] * 0
    before, after = ((values[i + 1] - values[i]) / (times[i + 1] - times[i]) for i in (k - 1, k))
    same_way = before * after > 0
    return np.where(same_way, 2 * before * after / np.where(same_way, before + after, 1), 0)


def step(phase, stride, lift, contact):
    """A foot's (backward offset, height): at an even pace on the ground for the share `contact`, then forward through the air."""
    phase %= 1
    if phase < contact:
        return stride * (phase / contact - 0.5), 0
    u = (phase - contact) / (1 - contact)
    follow_through = min(1.5, (1 - contact) / contact) * u * (1 - u) * (1 - 2 * u)
    return stride * (0.5 - ease(u) + follow_through), lift * math.sin(math.pi * u)


def ease(u):
    return u * u * (3 - 2 * u)


def wave(t, cycles=1, delay=0):
    return math.sin(math.tau * (t * cycles - delay))
