"""A view of each biome for the top of the stage popup. The lower left stays calm and dark, for the title."""

import random

import clouds
from geometry import spline
from palette import *
from props import plants, relics, rocks, seafaring, volcano, wildlife

WIDTH, HEIGHT = 520, 200


def beach(pen):
    _sky(pen, '#69CBD2', '#B4EDE2', sun=(330, 84))
    pen.box(0, 92, WIDTH, HEIGHT, WATER[4])
    _row(pen, 94, (volcano.cone, 110, 0.2), (seafaring.sailing_boat, 232, 0.5))
    _ground(pen, OPEN_SEA, 112, 108, 114, 110, 112)
    _ground(pen, WATER[2], 230, 206, 150, 118, 108)
    _ground(pen, WHITE, 245, 222, 166, 130, 118)
    _ground(pen, SAND[1], 252, 230, 173, 136, 123)
    _row(pen, 152, (seafaring.wreck, 345, 1.05), (plants.palm, 440, 2.1))
    _row(pen, 184, (plants.palm, 488, 2.9), (plants.bush(LEAF), 508, 2.2), (wildlife.crab, 410, 1.4))
    _row(pen, 62, (wildlife.gulls, 210, 1.1))


def jungle(pen):
    _sky(pen, '#8FDCC8', '#D4F3CF', sun=(250, 60))
    _forest(pen, 122, plants.umbrella_tree(_hazy(TEAL_LEAF, 0.55)), 1.5, 44)
    _forest(pen, 142, plants.tree(_hazy(DEEP_LEAF, 0.25)), 1.7, 38)
    _ground(pen, DEEP_LEAF[1], 128, 134, 136, 130, 126)
    _row(pen, 160, (plants.hollow_tree, 385, 1.15), (relics.stone_head, 280, 1.15), (plants.bamboo, 478, 2))
    _ground(pen, DEEP_LEAF[2], 146, 152, 166, 174, 168)
    _row(pen, 200, (plants.fern(LEAF), 440, 3.4), (plants.fern(LIME), 500, 4.2))


def mountain(pen):
    _sky(pen, '#6DBDE8', '#CDEDF2', sun=(90, 58))
    _row(pen, 138, *((rocks.peak(_hazy(GRANITE, 0.45, '#9CCBE6')), x, 0.95) for x in (40, 150, 490)))
    _row(pen, 152, (rocks.peak(GRANITE), 255, 1.15), (rocks.peak(GRANITE), 375, 1.5))
    _ground(pen, PASTURE[2], 124, 134, 146, 148, 136)
    _row(pen, 162, *((plants.pine(NEEDLE), x, scale) for x, scale in ((300, 0.9), (325, 1.2), (440, 1.3))))
    _ground(pen, NEEDLE[1], 140, 148, 166, 178, 170)
    _row(pen, 196, (plants.pine(NEEDLE), 470, 2), (plants.pine(DEEP_LEAF), 505, 2.6), (rocks.boulder(GRANITE), 420, 1.6))


def desert(pen):
    _sky(pen, '#FBB873', '#FFE6AE', sun=(215, 78))
    _row(pen, 122, *((rocks.butte, x, scale) for x, scale in ((70, 0.9), (310, 0.7), (420, 1.6))))
    _ground(pen, DUNE[0], 118, 108, 122, 116, 124)
    _ground(pen, DUNE[2], 126, 136, 128, 150, 138)
    _row(pen, 162, (relics.ribcage, 350, 1.2))
    _ground(pen, SANDSTONE[1], 142, 148, 168, 180, 172)
    _row(pen, 192, (plants.cactus, 478, 3.2), (plants.prickly_pear, 425, 1.8))


def ruin(pen):
    _sky(pen, '#A58BD8', '#FFD9C2', sun=(235, 92))
    _forest(pen, 140, plants.pine(_hazy(NEEDLE, 0.55, '#B79FD2')), 1.15, 24)
    _ground(pen, NEEDLE[0], 126, 130, 134, 132, 128)
    _row(pen, 160, (relics.temple, 375, 1.15))
    _row(pen, 138, (relics.archway, 150, 1.15), (relics.obelisk, 66, 1.05))
    _ground(pen, NEEDLE[2], 144, 150, 166, 174, 168)
    _row(pen, 194, (relics.pillars, 478, 1.9), (plants.fern(LEAF), 420, 2))


def ashlands(pen):
    _sky(pen, '#7A62A8', '#FFB48A', sun=(170, 96))
    _row(pen, 140, *((rocks.peak(_hazy(BASALT, 0.45, '#D69AA0')), x, 0.7) for x in (50, 235, 500)))
    _row(pen, 150, (volcano.cone, 365, 0.46))
    _ground(pen, ASH[2], 126, 134, 146, 150, 140)
    _row(pen, 166, (plants.dead_tree, 285, 1.4), (volcano.vent, 420, 0.9))
    _ground(pen, OBSIDIAN[2], 144, 150, 168, 180, 172)
    _row(pen, 194, (rocks.shards, 482, 3.2), (rocks.columns, 430, 1.6))


BIOMES = (beach, jungle, mountain, desert, ruin, ashlands)


def _sky(pen, zenith, horizon, sun):
    pen.box(0, 0, WIDTH, HEIGHT, zenith)
    for band in (1, 2, 3):
        _ground(pen, mix(zenith, horizon, band / 3), *(band * 26 + sway for sway in (2, -3, -1, 3, -2)))
    pen.disc(*sun, 36, CLOTH[0], 0.35)
    pen.disc(*sun, 25, '#FFF3C4')
    for seed, (x, y, scale) in enumerate(((120, 6, 0.1), (400, 10, 0.13), (-24, 26, 0.09))):
        with pen.veil(0.85), pen.at(x, y, scale):
            clouds.paint_bank(pen, seed)


def _ground(pen, color, *heights):
    skyline = spline([(WIDTH * i / (len(heights) - 1), y) for i, y in enumerate(heights)], closed=False)
    pen.fill([*skyline, (WIDTH, 2 * HEIGHT), (0, 2 * HEIGHT)], color)


def _row(pen, y, *props):
    for prop, x, scale in props:
        with pen.at(x, y, scale):
            prop.paint(pen, random.Random(x))


def _forest(pen, y, tree, scale, spacing):
    rng = random.Random(y)
    _row(pen, y, *((tree, x + rng.randint(-8, 8), scale * rng.uniform(0.8, 1.2)) for x in range(0, WIDTH + spacing, spacing)))


def _hazy(tones, share, haze='#B5EBD0'):
    return tuple(mix(tone, haze, share) for tone in tones)
