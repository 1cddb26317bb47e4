"""What grows where. A clump is written as "side: parts", with "N x" in front to see N times as much of it.

The side is in metres. A clump without parts is a calm gap.
"""
from dataclasses import dataclass, replace
from typing import NamedTuple

BARE, GROWN = 'Material0 Material1', 'Material2 Material3 Material4'


@dataclass
class Clump:
    weight: int
    side: int
    parts: list
    has_foam: bool


class Bed(NamedTuple):
    ground: str
    clumps: list
    habitat: str = ''


def clumps(text, has_foam=False):
    def read(line):
        head, _, parts = line.partition(':')
        weight, _, side = head.rpartition('x')
        return Clump(int(weight or 1), int(side), parts.split(), has_foam and bool(parts.strip()))

    return [read(line) for line in text.split(';') if line.strip()]


@dataclass
class Landscape:
    stone: str
    way: str
    """Small enough to walk over."""
    meadow: str
    """The same, on the patches that wind over the ways."""
    verge: str
    """On bare ground that blocks, where nothing else would show it."""
    bank: str
    """Along the ways."""
    wood: str
    """Behind that."""
    shallows: str = ''
    wall: str = ''
    """Along the faces of terraces."""
    seam: str = ''
    """Where the way's ground and the patches on it meet."""
    accent: str = ''
    """Tall plants that stand alone, on isles amid wide ways."""
    tideline: str = ''
    """What the sea has left along the surf."""
    tuft: str = 'tuft_0'
    tints: str = '0.15 #B8D0D0, 0.5 #E8F0E4, 0.85 #FFFFF0'
    rim: float = 0.75
    cover: float = 0.85
    litter: float = 0.18
    lushness: float = 0.8
    lining: float = 0.82
    tide: float = 0.8
    fringe: float = 0.5
    has_surf: bool = True
    reach: str = 'Reach="11"'
    is_view_kept_free: bool = False

    def rim_beds(self):
        return [self._verge(), Bed(f'TerrainTypes="Collision {GROWN}"', self._read(self.bank))]

    def lining_beds(self):
        stones = '2x 1: pebbles_@*0.9; 1: boulder_@*0.28 pebbles_@*0.5; 1: boulder_@*0.22 boulder_@*0.16;'
        return [Bed(f'TerrainTypes="{BARE} {GROWN}"', self._read(f'{stones} 2x 1: {self.tuft} {self.tuft}*0.7'))]

    def wall_beds(self):
        return [Bed(f'TerrainTypes="Collision {BARE} {GROWN}"', self._read(self.wall))]

    def seam_beds(self):
        return [Bed(f'TerrainTypes="{BARE} {GROWN}"', self._read(self.seam))]

    def accent_beds(self):
        return [Bed(f'TerrainTypes="Collision {BARE} {GROWN}"', self._read(self.accent))]

    def tide_beds(self):
        return [Bed(f'TerrainTypes="{BARE} {GROWN}"', self._read(self.tideline))]

    def beds(self):
        wet = f'TerrainTypes="Collision Water {BARE} {GROWN}"'
        return [
            Bed(f'TerrainTypes="Material0 {GROWN}"', self._read(self.way)),
            Bed('TerrainTypes="Material1"', self._read(self.meadow)),
            self._verge(),
            Bed(f'TerrainTypes="Collision {GROWN}"', self._read(self.wood)),
            Bed(f'{wet} MinHeight="-0.7" MaxHeight="-0.35"', self._read('1: rocks_@*1.1; 1: boulder_@*1.4', self.has_surf)),
            Bed(f'{wet} MinHeight="-0.3"', self._read(self.shallows)),
        ]

    def _verge(self):
        return Bed(f'TerrainTypes="Collision {BARE}"', self._read(self.verge))

    def _read(self, text, has_foam=False):
        return clumps(text.replace('@', self.stone), has_foam)


GREEN_VERGE = '2x 1: boulder_@*0.6 pebbles_@*0.8; 1: boulder_@*0.85; 2x 1: pebbles_@*1.1 tuft_0; 1: tuft_1 tuft_0 tuft_0'
DRY_VERGE = '2x 1: boulder_@*0.6 pebbles_@*0.8; 1: boulder_@*0.85; 2x 1: pebbles_@*1.1 tuft_dry; 1: shrub_dry*0.8'
DRY_WAY = '1: pebbles_@*0.7; 2x 1: tuft_dry*0.9; 2: tuft_dry*1.2 tuft_dry*0.8 pebbles_@*0.6; 2: shrub_dry*0.6 tuft_dry pebbles_@'
TIDE = '1: shell*1.4 shell*0.8; 1: starfish*1.4; 2x 1: driftwood*0.7; 1: driftwood*0.45 pebbles_@*0.5; 1: shell pebbles_@*0.5'
REEDS = '1: reeds reeds*0.7'

LANDSCAPES = {
    'shore': Landscape(
        'beach',
        tuft='tuft_dry',
        way='2x 1: pebbles_@*0.6; 2x 1: tuft_dry*0.8; 1: shell; 1: starfish*1.2; 2x 2: tuft_dry*1.2 tuft_dry*0.8 pebbles_@*0.7;'
        '2: tuft_1 tuft_0*0.8 flowers_white*0.6; 2: driftwood*0.6 shell*1.2 tuft_dry; 2: fern_0*0.5 flowers_red*0.7 tuft_0*0.9',
        meadow='3x 1: tuft_1*1.2 tuft_0*1.1 tuft_0*0.8; 1: flowers_white flowers_white*0.7 tuft_0*0.9;'
        '1: flowers_red*0.9 tuft_0*0.9',
        verge='2x 1: boulder_@*0.6 pebbles_@*0.8; 1: boulder_@*0.85; 2x 1: pebbles_@*1.1 tuft_dry; 1: tuft_1 tuft_dry tuft_dry;'
        '2: driftwood tuft_dry shell; 2: palm_1 tuft_dry boulder_@*0.5; 2: rocks_@ starfish',
        bank='1: tuft_1 tuft_0; 2x 1: flowers_red; 2x 1: fern_0; 1: fern_1; 1:; 2x 2: bush_0 fern_1*0.8 flowers_red*0.8; 2: bush_1 shrub_0*0.8;'
        '2: palm_0 fern_0*0.8 tuft_1; 2: rocks_@ tuft_1; 1: flowers_white*0.9',
        wood='3: palm_2 bush_1 fern_0 bush_0*0.8; 2: palm_1 fern_1; 3: bush_1*1.3 bush_0 fern_1 flowers_red; 2: banana_plant tuft_1;'
        '2: rocks_@*1.2 fern_0*0.7; 2x 2:; 1: tuft_1 tuft_0',
        tideline=TIDE + '; 3x 1: letters*0.7',
        litter=0.24,
    ),
    'grove': Landscape(
        'jungle',
        way='2x 1: pebbles_beach*0.6; 3x 1: tuft_0*0.9; 1: flowers_white*0.6',
        meadow='3x 1: tuft_1*1.2 tuft_0*1.1 tuft_0*0.8; 1: flowers_white flowers_white*0.7 tuft_0*0.9;'
        '1: flowers_pink*0.9 tuft_0*0.9',
        verge=GREEN_VERGE,
        bank='2x 1: tuft_1 tuft_0; 1: flowers_pink; 1: fern_0; 1:; 2: bush_0 fern_1*0.8 flowers_pink*0.8; 2: broadleaf shrub_1*0.8;'
        '2: banana_plant fern_0*0.8 tuft_1; 2: rocks_@ tuft_1; 1: flowers_white*0.9; 2: palm_0 fern_0*0.8 tuft_1',
        wood='3: jungle_tree_0 bush_1 fern_0; 2: palm_2 fern_1; 3: bush_1*1.3 bush_0 fern_1 flowers_pink; 2: banana_plant tuft_1;'
        '2: stump toadstools fern_0; 2x 2:; 1: tuft_1 tuft_0',
        shallows=REEDS,
    ),
    'jungle': Landscape(
        'jungle',
        way='2x 1: pebbles_@*0.6; 2x 1: tuft_0*0.9; 1: toadstools*0.7; 1: fern_0*0.55; 2x 2: tuft_1 tuft_0 tuft_0*0.7;'
        '2: fern_0*0.5 boulder_@*0.28 pebbles_@',
        meadow='3x 1: tuft_1*1.3 tuft_0*1.1 tuft_0*0.8; 1: fern_0*0.55 tuft_0*1.1; 1: flowers_red*0.9 tuft_0*0.9;'
        '1: toadstools*0.7 tuft_0',
        verge=GREEN_VERGE + '; 1: fern_1*0.8; 2: hollow_log toadstools*0.8 tuft_1',
        bank='2x 1: fern_1; 1: fern_0 tuft_1; 1: flowers_red; 1: toadstools tuft_0; 1:; 2: bush_1 fern_1*0.8 flowers_red*0.8;'
        '2x 2: broadleaf shrub_1*0.8; 2: bamboo fern_0*0.8; 2: rocks_@ fern_0*0.7; 2: banana_plant fern_0*0.8 tuft_1',
        wood='3: jungle_tree_0 bush_1 fern_0; 3: jungle_tree_1 broadleaf fern_1; 2: bamboo bamboo*0.7; 2: banana_plant tuft_1;'
        '3: bush_1*1.3 broadleaf fern_1 flowers_red; 2:; 1: fern_1',
        shallows=REEDS,
        tints='0.15 #D8F0E8, 0.6 #FFFFF0',
        rim=0.85,
        litter=0.3,
    ),
    'highland': Landscape(
        'mountain',
        way='1: pebbles_@*0.6; 2x 1: tuft_0*0.9; 2: flowers_white*0.9 flowers_pink*0.8 tuft_1;'
        '2: boulder_@*0.3 tuft_1 flowers_white*0.7; 2: shrub_1*0.5 tuft_0 pebbles_@*0.7',
        meadow='3x 1: tuft_1*1.2 tuft_0*1.1 tuft_0*0.8; 1: flowers_white flowers_white*0.7 tuft_0*0.9;'
        '1: flowers_pink*0.9 tuft_0*0.9',
        verge=GREEN_VERGE,
        bank='2x 1: tuft_1 tuft_0; 2x 1: flowers_white*0.9; 1: flowers_pink; 2x 1:; 2: shrub_1 shrub_0*0.8 tuft_1; 1: boulder_@*0.85;'
        '2: pine_1*0.8 tuft_1; 2: rocks_@ tuft_1',
        wood='3: pine_0 pine_1*0.7 shrub_1; 2: pine_snowy; 2: pine_1; 4: cliff_@ boulder_@; 2: stump toadstools tuft_1; 2x 2:;'
        '1: tuft_1 tuft_0',
        shallows=REEDS,
    ),
    'ruins': Landscape(
        'ruins',
        way='2x 1: pebbles_@*0.6; 2x 1: tuft_0*0.9; 2: tuft_1 tuft_0 tuft_0*0.7; 1: flowers_white*0.7; 1: fern_0*0.5',
        meadow='3x 1: tuft_1*1.3 tuft_0*1.1 tuft_0*0.8; 2x 1: flowers_white flowers_white*0.7 tuft_0*0.9;'
        '1: fern_0*0.5 tuft_0*1.1',
        verge=GREEN_VERGE + '; 2: ruin_column_broken*0.8 tuft_1',
        bank='2x 1: tuft_1 tuft_0; 2x 1: fern_0; 1: flowers_white*0.9; 2x 1:; 2: shrub_1 fern_1*0.8 flowers_pink*0.8;'
        '2: ruin_wall_broken fern_0*0.8; 2: ruin_column tuft_1; 2: rocks_@ tuft_1; 2: bush_1 shrub_0*0.8',
        wood='3: jungle_tree_1 broadleaf fern_1; 2: pine_1; 3: ruin_head bush_1 fern_0; 4: cliff_@ boulder_@;'
        '3: bush_1*1.3 bush_0 fern_1 flowers_pink; 2x 2:; 1: fern_1',
        shallows=REEDS,
    ),
    'dunes': Landscape(
        'desert',
        tuft='tuft_dry',
        way=DRY_WAY
        + '; 2: agave*0.5 pebbles_@ tuft_dry; 2: barrel_cactus*0.5 flowers_pink*0.9 tuft_dry; 2: bones*0.5 tuft_dry*1.1',
        meadow='3x 1: tuft_dry*1.5 tuft_dry*1.1 tuft_dry*0.8; 1: flowers_pink*0.9 tuft_dry;' '1: barrel_cactus*0.45 tuft_dry*0.8',
        verge=DRY_VERGE + '; 2: palm_1 tuft_dry boulder_@*0.5',
        bank='2x 1: tuft_dry tuft_dry*0.8; 1: barrel_cactus*0.9; 1: shrub_dry; 3x 1:; 2: agave pebbles_@; 1: cactus_1;'
        '2: cactus_0 barrel_cactus*0.7 tuft_dry; 2: rocks_@ tuft_dry',
        wood='4: cliff_@ boulder_@; 2: cactus_0*1.2 agave*0.7; 2: dead_tree_0 shrub_dry; 3: bones tuft_dry; 2: rocks_@*1.2; 3x 2:;'
        '1: shrub_dry',
        shallows=REEDS,
        tideline=TIDE,
        litter=0.26,
        tints='0.15 #E0DCD8, 0.6 #FFFFFF',
    ),
    'dig': Landscape(
        'desert',
        tuft='tuft_dry',
        way='2x 1: pebbles_@*0.6; 2x 1: tuft_dry*0.8; 1: shell',
        meadow='3x 1: tuft_dry*1.5 tuft_dry*1.1 tuft_dry*0.8; 1: flowers_pink*0.9 tuft_dry',
        verge=DRY_VERGE + '; 2: driftwood tuft_dry shell; 2: palm_1 tuft_dry boulder_@*0.5',
        bank='2x 1: tuft_dry tuft_dry*0.8; 1: shrub_dry; 2x 1:; 2: agave pebbles_@; 2: palm_0 tuft_dry; 2x 2: rocks_@ tuft_dry',
        wood='2x 4: cliff_@ boulder_@; 3: palm_2 bush_1 agave*0.8; 2: palm_1 shrub_dry; 2: rocks_@*1.2; 2x 2:; 1: shrub_dry',
        tints='0.15 #E0DCD8, 0.6 #FFFFFF',
    ),
    'crater': Landscape(
        'volcano',
        tuft='tuft_dry',
        has_surf=False,
        way='2x 1: pebbles_@*0.7; 2x 1: tuft_dry*0.9; 2: tuft_dry*1.2 tuft_dry*0.8 pebbles_@*0.6; 1: shrub_dry*0.5 tuft_dry;'
        '1: toadstools*0.6; 2: boulder_@*0.3 pebbles_@ tuft_dry*0.8',
        meadow='3x 1: tuft_dry*1.5 tuft_dry*1.1 tuft_dry*0.8; 1: toadstools*0.8 toadstools*0.5;'
        '1: pebbles_@ pebbles_@*0.7 tuft_dry',
        verge=DRY_VERGE,
        bank='1: tuft_dry tuft_dry*0.8; 1: shrub_dry; 3x 1:; 1: boulder_@*0.85; 1: toadstools; 2: dead_tree_1 pebbles_@;'
        '2: rocks_@ tuft_dry; 2: agave*0.8 pebbles_@',
        wood='4: cliff_@ boulder_@; 2: dead_tree_0 shrub_dry; 2: dead_tree_1*1.2; 3: bones tuft_dry; 2: rocks_@*1.2; 2x 2:;'
        '1: boulder_@*0.85',
        tints='0.15 #D8D0D8, 0.6 #FFFFFF',
        litter=0.3,
    ),
}
LANDSCAPES['glade'] = replace(LANDSCAPES['jungle'], rim=0.6, cover=0.6, litter=0.16)
