"""The island's plan: what lies where, in stage coordinates (y runs south)."""

from dataclasses import dataclass

from palette import *
from props import buildings, plants, relics, rocks, seafaring, volcano, wildlife
from stages import beside


@dataclass(frozen=True)
class Growth:
    """Props strewn over a ground. Those with a share below 1 stand in groves that cover about that much of it."""

    props: tuple
    spacing: float
    share: float = 1


@dataclass(frozen=True)
class Terrace:
    """Level ground whose southern edge drops by its height. Later terraces lie on earlier ones."""

    outline: str
    height: float
    ground: tuple
    wall: tuple
    growth: tuple
    is_grassy: bool = True


COAST = (
    '290,1700 285,1620 360,1570 415,1510 400,1455 440,1405 435,1350 385,1325 325,1345 300,1415 240,1400 200,1300 235,1170 '
    '200,1060 185,930 225,840 275,775 230,660 240,540 330,480 400,440 420,345 540,295 655,345 700,420 750,400 790,310 850,250 '
    '960,230 1060,270 1180,250 1350,250 1470,310 1590,370 1655,480 1635,590 1595,650 1660,700 1780,690 1850,760 1860,880 '
    '1845,965 1890,1080 1875,1230 1820,1315 1830,1430 1740,1535 1640,1570 1600,1640 1510,1680 1450,1765 1335,1805 1225,1770 '
    '1165,1722 1105,1745 1062,1822 940,1852 820,1805 705,1800 625,1735 555,1715 500,1772 380,1782'
)

# x, y, radius
ISLETS = ((215, 265, 72), (1800, 300, 78), (1790, 1745, 62), (1690, 1850, 30), (165, 1560, 36), (1300, 1905, 24), (640, 170, 28))
REEFS = ((610, 1850, 60), (1150, 1840, 48), (1610, 1750, 70), (1830, 1590, 50), (250, 1490, 42), (320, 370, 55), (1720, 560, 52))
SEA_STACKS = ((140, 1130), (150, 760), (170, 610), (735, 270), (1100, 175), (1560, 250), (1925, 900), (1915, 1370), (215, 1745))

BEACH_GROWTH = (Growth((plants.palm,), 34, 0.5), Growth((rocks.pebbles(GRANITE), wildlife.starfish, plants.tuft(SAGE)), 52))

_BROADLEAVES = (plants.tree(LEAF),) * 6 + (plants.tree(DEEP_LEAF),) * 7 + (plants.umbrella_tree(TEAL_LEAF),) * 3
_UNDERGROWTH = Growth((plants.fern(LIME), plants.fern(DEEP_LEAF), plants.bush(LEAF), plants.flowers(CORAL[0])), 19)
_HIGHLAND_GROWTH = (
    Growth((plants.pine(NEEDLE),) * 9 + (plants.pine(DEEP_LEAF),) * 4 + (plants.tree(GOLD_LEAF),), 17, 0.5),
    Growth((rocks.boulder(GRANITE), plants.bush(SAGE), plants.pine(NEEDLE)), 58),
    Growth((plants.tuft(TURF), plants.tuft(TURF), plants.flowers('#B98AE8'), rocks.pebbles(GRANITE)), 26),
)
_DRY_GROWTH = (
    Growth((plants.cactus, plants.cactus, plants.prickly_pear, rocks.boulder(SANDSTONE)), 34, 0.5),
    Growth((plants.tuft(SAGE), rocks.pebbles(SANDSTONE)), 44),
)

TERRACES = (
    Terrace(
        '260,1290 370,1280 465,1320 475,1400 465,1490 480,1590 570,1625 660,1640 720,1715 830,1715 880,1640 970,1625 1090,1665 '
        '1170,1655 1240,1690 1320,1725 1410,1690 1460,1590 1400,1300 900,1000 300,1100',
        5,
        MEADOW,
        TURF,
        (
            Growth((plants.palm, plants.palm, plants.tree(LIME), plants.tree(LIME), plants.tree(LEAF)), 24, 0.42),
            Growth((plants.bush(LEAF), plants.bush(LIME), plants.fern(LEAF), rocks.boulder(GRANITE)), 56),
            Growth((plants.tuft(TURF), plants.tuft(TURF), plants.flowers(WHITE), plants.flowers(GOLD_LEAF[0])), 25),
        ),
    ),
    Terrace(
        '205,1225 320,1250 440,1232 550,1205 640,1178 760,1170 950,1000 950,600 790,440 695,455 635,375 540,330 440,365 405,450 '
        '325,480 230,540 220,660 268,765 215,830 172,925 188,1050 222,1140',
        30,
        JUNGLE_FLOOR,
        EARTH,
        (
            Growth(_BROADLEAVES + (plants.palm, plants.palm, plants.bamboo, plants.tree(LIME), plants.tree(BLOSSOM)), 19, 0.86),
            _UNDERGROWTH,
        ),
    ),
    Terrace(
        '235,650 320,690 400,676 480,682 570,676 650,712 750,722 850,700 920,600 800,430 695,448 640,368 540,322 435,358 400,445 '
        '320,472 228,535',
        32,
        MOSS,
        EARTH,
        (Growth(_BROADLEAVES + (plants.tree(TEAL_LEAF),) * 6 + (plants.tree(BLOSSOM),), 19, 0.86), _UNDERGROWTH),
    ),
    Terrace(
        '1270,1100 1285,1400 1360,1520 1450,1585 1550,1575 1605,1515 1710,1480 1790,1400 1782,1295 1842,1210 1858,1080 1815,960 '
        '1780,800 1380,760',
        24,
        DUNE,
        SANDSTONE,
        (Growth((rocks.dune,), 52, 0.7), *_DRY_GROWTH),
        is_grassy=False,
    ),
    Terrace(
        '1350,780 1385,900 1455,972 1560,990 1640,950 1700,900 1790,905 1862,855 1862,745 1785,668 1660,690 1540,680',
        38,
        CLAY,
        SANDSTONE,
        _DRY_GROWTH,
        is_grassy=False,
    ),
    Terrace(
        '742,1050 718,1135 750,1215 835,1262 890,1330 990,1358 1080,1385 1140,1432 1240,1442 1312,1392 1335,1290 1305,1190 '
        '1345,1070 1385,950 1390,780 1200,600 890,600 858,740 862,860 840,950 790,1005',
        40,
        PASTURE,
        GRANITE,
        _HIGHLAND_GROWTH,
    ),
    Terrace(
        '878,760 885,880 868,975 930,1022 1010,1003 1085,972 1180,978 1270,955 1335,870 1330,700 900,640',
        32,
        HEATH,
        GRANITE,
        _HIGHLAND_GROWTH,
    ),
    Terrace(
        '778,320 790,450 845,555 885,640 990,685 1110,708 1230,728 1330,762 '
        '1430,772 1510,728 1555,630 1605,545 1628,465 1590,362 '
        '1475,295 1350,235 1180,232 1060,255 960,212 840,238',
        42,
        ASH,
        BASALT,
        (
            Growth((plants.dead_tree, rocks.boulder(BASALT), rocks.boulder(BASALT), rocks.shards, rocks.columns), 30, 0.55),
            Growth((volcano.fissure, rocks.pebbles(BASALT), rocks.pebbles(BASALT), plants.tuft(BASALT)), 34),
        ),
        is_grassy=False,
    ),
)

# From the source to the mouth.
RIVERS = (
    '775,530 805,600 812,680 810,770 812,850 785,930 715,990 678,1060 '
    '668,1130 655,1200 662,1275 625,1372 545,1428 470,1425 400,1400',
    '1040,955 1042,1010 1045,1080 1074,1170 1078,1240 1085,1315 1074,1380 1070,1460 1035,1550 1036,1655 1085,1715 1140,1770',
    '530,600 505,645 497,700 480,735 440,752 380,778 310,790 235,790',
)
# x, y, radius
LAKES = ((770, 525, 34), (535, 598, 46), (1040, 950, 22), (1048, 1078, 62), (1068, 1462, 44), (660, 1245, 36), (808, 782, 34))
OASIS = (1590, 1160, 50)
LAVA_FLOWS = ('1135,450 1095,470 1060,445 1050,390 1010,345 1020,290 1000,235', '1345,490 1352,545 1325,585 1345,610')

# Kept open for the regions' names, which the game writes over the picture.
NAME_SPOTS = ((820, 1575), (485, 940), (1075, 1042), (1500, 1340), (1050, 610))

VOLCANO = beside('Crater', 0, 70)

# prop, x, y, scale
LANDMARKS = (
    (seafaring.wreck, *beside('Wreck', -112, 62), 1.15),
    (seafaring.cargo, *beside('Wreck', 45, 78), 1),
    (buildings.hut, *beside('Camp', -62, -28), 1),
    (buildings.tent, *beside('Camp', 5, -56), 1),
    (buildings.campfire, *beside('Camp', -56, 30), 1),
    (seafaring.jetty, *beside('Cove', -112, 34), 1),
    (seafaring.cargo, *beside('Cove', -170, -22), 0.9),
    (buildings.pigpen, *beside('Piglet', -82, -32), 1),
    (plants.hollow_tree, *beside('Hollow', 8, -48), 1),
    (relics.temple, *beside('Temple', 0, -46), 1),
    (relics.nest, *beside('Nest', 72, -52), 1),
    (buildings.stilt_hut, 1175, 1765, 1),
    (buildings.stilt_hut, 1228, 1800, 0.9),
    (buildings.hut, 1235, 1728, 0.85),
    (buildings.hut, 1375, 1735, 0.8),
    (buildings.radio_tower, *beside('RadioHill', -68, -24), 1),
    (buildings.mine, 858, 1232, 0.9),
    (relics.pillars, 1805, 305, 1),
    (seafaring.aeroplane, *beside('AirMail', 8, -62), 1),
    (seafaring.aeroplane, *beside('Nest', -92, 6), 0.8),
    (seafaring.aeroplane, *beside('Nest', 96, 0), 0.7),
    (rocks.crag, *beside('Lookout', -62, 8), 1),
    (relics.beacon, *beside('Crater', -52, -160), 1),
    (relics.archway, *beside('Lever', 62, -18), 0.8),
    (relics.archway, *beside('RootGate', 20, -48), 0.9),
    (relics.archway, *beside('WolfGate', 68, 14), 0.9),
    (relics.archway, *beside('SunGate', 0, -48), 0.9),
    (relics.archway, *beside('EmberGate', 68, 4), 0.9),
    (relics.stone_head, 668, 925, 1),
    (relics.stone_head, 215, 268, 1.1),
    (relics.archway, 945, 900, 1),
    (relics.pillars, 1205, 930, 1),
    (relics.pillars, 1135, 1400, 0.9),
    (relics.pillars, 1790, 1150, 1),
    (relics.obelisk, 1775, 1045, 1),
    (relics.ribcage, 1690, 1440, 1),
    (rocks.peak(GRANITE), 935, 800, 1.15),
    (rocks.peak(GRANITE), 1005, 825, 0.8),
    (rocks.peak(GRANITE), 1275, 870, 1.25),
    (rocks.peak(GRANITE), 1325, 985, 0.85),
    (rocks.peak(GRANITE), 1300, 1170, 0.75),
    (rocks.peak(BASALT), 1545, 425, 0.9),
    (rocks.peak(BASALT), 1450, 365, 1.05),
    (rocks.peak(BASALT), 1528, 610, 0.7),
    (rocks.peak(BASALT), 835, 300, 0.8),
    (rocks.peak(BASALT), 960, 280, 0.7),
    (rocks.butte, 1425, 1065, 0.9),
    (rocks.butte, 1810, 790, 1),
    (rocks.butte, 1630, 760, 0.85),
    (rocks.butte, 1385, 1420, 1),
    (rocks.butte, 1770, 1265, 0.7),
    (volcano.vent, 1470, 640, 1),
    (volcano.vent, 850, 450, 0.8),
    (plants.palm, 1538, 1150, 1),
    (plants.palm, 1575, 1122, 1.1),
    (plants.palm, 1632, 1135, 0.9),
    (plants.palm, 1630, 1205, 0.85),
    (seafaring.treasure, 1800, 1760, 1),
    (wildlife.crab, 890, 1790, 1),
    (wildlife.crab, 1490, 1650, 0.9),
    (wildlife.turtle, 770, 1858, 1),
    (wildlife.whale, 330, 1925, 1),
    (wildlife.fins, 1920, 560, 1),
    (wildlife.fins, 1490, 1885, 0.9),
    (wildlife.gulls, 560, 1800, 1),
    (wildlife.gulls, 130, 470, 1),
    (wildlife.gulls, 1715, 420, 1),
    (seafaring.sailing_boat, 1930, 1640, 1),
    (seafaring.sailing_boat, 440, 170, 0.8),
)
