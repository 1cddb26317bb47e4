"""What grows in generated stages: groves that frame the picture, calm glades between them, and a character for each setting.

Clumps are written as for the other landscapes.
"""
from dataclasses import dataclass, replace

from landscapes import DRY_VERGE, GREEN_VERGE, REEDS, TIDE, Bed, Landscape

SOIL, CLIFF = 'Material2 Material3', 'Material4'


@dataclass
class Wild(Landscape):
    glade: str = ''
    """Between the groves."""
    cliff: str = '1:; 1: fern_0; 1: tuft_1 tuft_0'
    """On walls of rock, whose faces are to be seen."""
    wall: str = '3x 1: cliff_@*0.95; 2x 1: cliff_@*0.7; 1: rocks_@_far*1.3'
    rim: float = 0.85
    cover: float = 0.8
    litter: float = 0.5
    lushness: float = 0.5
    lining: float = 0.45
    tide: float = 0.5
    reach: str = 'Reach="11" ReachToCamera="5"'
    is_view_kept_free: bool = True

    def rim_beds(self):
        low = Bed(f'TerrainTypes="Collision {SOIL}"', self._read(self.seam), 'Anywhere')
        return [self._verge(), *self._grown(self.bank), low]

    def beds(self):
        way, meadow, verge, _, *wet = super().beds()
        return [way, meadow, verge, *self._grown(self.wood), *wet]

    def _grown(self, grove):
        return [
            Bed(f'TerrainTypes="Collision {SOIL}"', self._read(grove), 'Groves'),
            Bed(f'TerrainTypes="Collision {SOIL}"', self._read(self.glade), 'Glades'),
            Bed(f'TerrainTypes="Collision {CLIFF}"', self._read(self.cliff), 'Anywhere'),
        ]


GREEN_WAY = '2x 1: grit_@; 2x 1: turf; 1: leaves_green; 1: clover; 1: tuft_1 turf; 1: tuft_0*0.9 daisies_white'
GREEN_MEADOW = '2x 1: tuft_1*1.2 turf; 2x 1: clover; 1: daisies_white tuft_0; 2x 1: turf; 2x 1:'
GREEN_SEAM = '2x 1: tuft_1*1.1 turf; 2x 1: turf tuft_0*0.9; 2x 1: clover; 1: clover tuft_0; 1: daisies_white turf'
DRY_WAY = '3x 1: grit_@; 2x 1: turf_dry; 1: tuft_dry*0.9 grit_@; 1: leaves_brown'
DRY_MEADOW = '2x 1: tuft_dry*1.4 turf_dry; 2x 1: turf_dry; 1: grit_@; 2x 1:'
DRY_SEAM = '2x 1: tuft_dry*1.2 turf_dry; 3x 1: turf_dry grit_@; 1: tuft_dry tuft_dry*0.7; 1: grit_@'
DRY_CLIFF = '3x 1:; 1: tuft_dry; 1: pebbles_@'

WILDS = {
    # Palm Shore.
    'palms': Wild(
        'beach',
        tuft='tuft_dry',
        way='3x 1: grit_@; 2x 1: turf_dry; 1: tuft_dry*0.9 grit_@; 1: shell*1.2; 1: starfish*1.2; 1: leaves_green; 2: driftwood*0.6 shell*1.2 turf_dry',
        meadow=GREEN_MEADOW + '; 1: daisies_red turf',
        verge='2x 1: boulder_@*0.6 pebbles_@*0.8; 1: boulder_@*0.85; 2x 1: pebbles_@*1.1 tuft_dry; 2: driftwood tuft_dry shell;'
        '2x 2: palm_1 tuft_dry boulder_@*0.5; 2: rocks_@ starfish',
        bank='2x 1: fern_1; 2: bush_0 fern_1*0.9 flowers_red; 2: broadleaf fern_0; 2: bush_1*1.2 flowers_red fern_0;'
        '2: rocks_@ fern_0*0.8; 3x 2: palm_1*0.8 fern_1 fern_0*0.8; 3x 2: banana_plant fern_1 fern_0*0.8; 2: palm_0 bush_0 fern_1',
        wood='2x 3: palm_2 bush_1*1.3 broadleaf*1.3 fern_1; 2x 2: palm_0 fern_1 bush_0; 3: palm_2 palm_1 bush_0*1.2 fern_1;'
        '2: bush_1*1.5 fern_1*1.2; 1: fern_1*1.2',
        glade='4x 2:; 2x 1: tuft_1 tuft_0; 1: flowers_white tuft_0; 1: flowers_red tuft_0; 2: rocks_@ tuft_1',
        tideline=TIDE + '; 3x 1: letters*0.7',
        seam=GREEN_SEAM + '; 1: daisies_red',
        accent='2x 1: palm_1 tuft_dry; 1: palm_0 tuft_1; 1: palm_2 fern_0*0.7',
    ),
    'orchard': Wild(
        'beach',
        way=GREEN_WAY,
        meadow=GREEN_MEADOW + '; 1: daisies_pink turf',
        verge=GREEN_VERGE,
        bank='2: bush_0*1.1 flowers_pink flowers_pink*0.8; 2: shrub_1*1.3 shrub_0 flowers_pink; 1: shrub_0; 1: fern_0;'
        '5x 2: jungle_tree_0*0.9 shrub_1 flowers_pink; 2: rocks_@ tuft_1',
        wood='3x 3: jungle_tree_0 bush_0*1.3 shrub_1*1.2 flowers_pink; 3: jungle_tree_1*0.95 bush_1*1.3 shrub_0; 2: bush_0*1.5 shrub_1;'
        '2: stump toadstools fern_0; 1: shrub_0',
        glade='4x 2:; 2x 1: tuft_1 tuft_0; 2x 1: flowers_pink flowers_white*0.8; 1: flowers_white',
        shallows=REEDS,
        tints='0.15 #FFF0B8, 0.5 #F0F4C8, 0.85 #FFFFE0',
        seam=GREEN_SEAM + '; 1: daisies_pink',
        accent='2x 1: jungle_tree_0*0.8 flowers_pink; 1: palm_1 tuft_1',
    ),
    # Mist Jungle.
    'giants': Wild(
        'jungle',
        way='2x 1: grit_@; 2x 1: leaves_green; 1: leaves_brown; 1: turf; 1: toadstools*0.7 turf; 1: fern_0*0.55 clover; 1: tuft_1 tuft_0*0.7',
        meadow='2x 1: tuft_1*1.3 turf; 1: fern_0*0.55 turf; 2x 1: clover; 1: leaves_green; 1: toadstools*0.7 clover; 2x 1:',
        verge=GREEN_VERGE + '; 1: fern_1*0.8; 2: hollow_log toadstools*0.8 tuft_1',
        bank='3x 2: broadleaf*1.3 fern_1 fern_1*0.8; 2x 1: fern_1*1.1; 2: fern_1*1.4 toadstools toadstools*0.8; 2: rocks_@ fern_1*0.8;'
        '5x 2: jungle_tree_1 fern_1 broadleaf',
        wood='3x 3: jungle_tree_1*1.25 broadleaf*1.3 fern_1*1.3 fern_1; 2x 3: jungle_tree_0*1.2 broadleaf*1.4 fern_1*1.2;'
        '2: broadleaf*1.4 fern_1; 2: banana_plant*1.2 fern_1; 1: fern_1*1.2',
        glade='3x 2:; 2x 1: fern_0; 1: toadstools tuft_0; 2: hollow_log toadstools*0.8 tuft_1; 1: tuft_1 tuft_0',
        shallows=REEDS,
        tints='0.15 #98C8C8, 0.5 #B0DCD0, 0.85 #D0F0E0',
        seam=GREEN_SEAM + '; 1: fern_0*0.55 turf; 1: leaves_green',
        accent='2x 1: jungle_tree_1*0.8 fern_0; 1: palm_1 fern_0',
    ),
    'bamboo': Wild(
        'jungle',
        way=GREEN_WAY + '; 1: leaves_brown',
        meadow=GREEN_MEADOW,
        verge=GREEN_VERGE + '; 2: bamboo*0.7 tuft_1',
        bank='6x 2: bamboo*1.2 bamboo*0.9 tuft_1; 2: shrub_1*1.2 flowers_white tuft_1; 1: tuft_1*1.4 tuft_0*1.2; 2: rocks_@ tuft_1;'
        '1: flowers_white tuft_0; 1: shrub_0',
        wood='4x 2: bamboo*1.4 bamboo*1.1 bamboo*0.8; 2x 2: bamboo*1.3 bamboo shrub_1; 2: shrub_1*1.5 tuft_1; 1: tuft_1*1.3',
        glade='4x 2:; 2x 1: tuft_1 tuft_0; 2x 1: flowers_white tuft_0; 1: reeds*0.8 reeds*0.6',
        shallows=REEDS,
        tints='0.15 #FFF4A8, 0.5 #FFFAC8, 0.85 #FFFFE0',
        seam=GREEN_SEAM,
        accent='2x 1: bamboo*1.1 tuft_1; 1: jungle_tree_0*0.8 turf',
    ),
}
WILDS |= {
    'lagoon': replace(
        WILDS['palms'],
        way=GREEN_WAY + '; 1: shell*1.2',
        meadow=GREEN_MEADOW + '; 1: daisies_pink turf',
        bank='4x 2: banana_plant broadleaf flowers_pink; 3x 2: broadleaf*1.2 fern_0 flowers_pink; 1: shrub_0; 2: rocks_@ fern_0*0.8;'
        '2: palm_0 broadleaf fern_0',
        wood='2x 3: banana_plant*1.2 banana_plant broadleaf*1.3 shrub_0; 2x 3: palm_2 shrub_0*1.3 broadleaf*1.3 fern_0;'
        '2: shrub_0*1.5 broadleaf; 1: fern_0*1.2',
        glade='4x 2:; 2x 1: tuft_1 tuft_0; 2x 1: flowers_pink tuft_0; 1: flowers_white tuft_0',
        tints='0.15 #F0E8A8, 0.5 #F4F0C0, 0.85 #FFFFE0',
        seam=GREEN_SEAM + '; 1: daisies_pink',
    ),
    'spit': replace(
        WILDS['palms'],
        way='3x 1: grit_@; 3x 1: turf_dry; 1: tuft_dry*0.9 grit_@; 1: shell*1.2; 2: driftwood*0.6 shell*1.2 turf_dry',
        meadow='2x 1: tuft_dry*1.4 turf; 2x 1: turf_dry; 1: clover; 1: daisies_white tuft_dry; 2x 1:',
        bank='3x 2: agave*1.2 tuft_dry*1.4 tuft_dry; 2x 1: tuft_dry*1.6 tuft_dry*1.2; 2x 2: rocks_@ tuft_dry*1.3; 2x 2: palm_1 agave tuft_dry;'
        '1: flowers_white tuft_0; 2: driftwood tuft_dry',
        wood='2x 2: palm_1 agave tuft_dry*1.4; 2: palm_1*0.8 palm_1*1.1 agave; 2: agave*1.5 tuft_dry*1.4; 2: shrub_dry*1.3 tuft_dry*1.3;'
        '2: rocks_@_far*1.2 tuft_dry',
        glade='4x 2:; 2x 1: tuft_dry*1.3 tuft_dry; 1: flowers_white tuft_0; 2: driftwood tuft_dry',
        cliff='1:; 1: tuft_dry*1.3; 1: agave*0.6',
        seam=DRY_SEAM + '; 2x 1: tuft_1 turf; 1: daisies_white',
        accent='2x 1: palm_1 tuft_dry; 1: agave*1.2 tuft_dry',
    ),
    'clearings': replace(
        WILDS['orchard'],
        bank='3x 2: palm_1*0.8 fern_1 flowers_white; 3x 2: fern_1*1.2 bush_0 flowers_white; 2x 1: fern_1; 2: rocks_@ fern_1;'
        '2: banana_plant fern_1 fern_0',
        wood='3x 3: palm_2 palm_0 fern_1*1.2 bush_0; 2: palm_1 fern_1*1.2 fern_1; 2: bush_0*1.4 fern_1; 1: fern_1',
        meadow=GREEN_MEADOW + '; 1: fern_0*0.55 turf',
        glade='4x 2:; 2x 1: tuft_1 tuft_0; 2x 1: flowers_white tuft_0; 1: fern_0',
        tints='0.15 #C8E8D0, 0.5 #E0F4E0, 0.85 #F4FFF4',
        accent='2x 1: palm_1 fern_0*0.8; 1: palm_0 tuft_1',
    ),
    'mangroves': replace(
        WILDS['giants'],
        tuft='tuft_1',
        verge=GREEN_VERGE + '; 2x 1: reeds reeds*0.7; 2: driftwood tuft_1',
        bank='3x 2: jungle_tree_1*0.8 reeds fern_1; 2x 1: reeds reeds*0.7; 2x 2: broadleaf*1.2 fern_1 reeds*0.8; 2: rocks_@ reeds;'
        '2: banana_plant fern_1 fern_0',
        glade='3x 2:; 2x 1: reeds*0.8 tuft_1; 1: tuft_1 tuft_0; 2: driftwood tuft_1; 1: flowers_red tuft_0',
        tideline=TIDE,
        accent='2x 1: jungle_tree_1*0.7 reeds*0.8; 1: palm_1 fern_0',
    ),
    'delta': replace(
        WILDS['bamboo'],
        verge=GREEN_VERGE + '; 2x 1: reeds reeds*0.7; 2: dead_tree_1 reeds*0.8',
        glade='3x 2:; 2x 1: tuft_1 tuft_0; 2x 1: reeds reeds*0.7; 2: dead_tree_1 tuft_1; 1: toadstools',
        tideline=TIDE,
        tints='0.15 #B8E0B8, 0.5 #D0F0C8, 0.85 #E8FFE0',
    ),
    # Old Highlands.
    'pines': Wild(
        'mountain',
        way='3x 1: grit_@; 2x 1: turf; 1: tuft_0*0.9 grit_@; 1: boulder_@*0.3 turf; 1: daisies_pink',
        meadow=GREEN_MEADOW + '; 2x 1: daisies_pink turf',
        verge=GREEN_VERGE,
        bank='4x 2: pine_1*0.7 shrub_1 flowers_pink; 2x 2: shrub_1*1.2 flowers_pink flowers_pink*0.8; 2x 2: rocks_@ flowers_pink tuft_1;'
        '1: flowers_pink tuft_0; 1: shrub_1',
        wood='4x 3: pine_0 pine_1*0.8 pine_1*0.6 shrub_1; 2: pine_0*1.15 shrub_1 tuft_1; 2: pine_1 shrub_1*1.2; 1: shrub_1;'
        '2: stump toadstools tuft_1',
        glade='4x 2:; 2x 1: tuft_1 tuft_0; 3x 1: flowers_pink tuft_0; 1: flowers_white tuft_0; 2: rocks_@ tuft_1',
        cliff='1:; 1: flowers_pink*0.8 tuft_0; 1: tuft_1 tuft_0',
        shallows=REEDS,
        seam=GREEN_SEAM + '; 1: daisies_pink; 1: grit_@',
        accent='2x 1: pine_1*0.8 flowers_pink; 1: pine_0*0.9 turf',
    ),
    'snow': Wild(
        'mountain',
        tuft='tuft_dry',
        way='4x 1: grit_@; 2x 1: turf_dry; 1: tuft_dry*0.9 grit_@; 1: boulder_@*0.3 grit_@',
        meadow='1: tuft_dry turf_dry; 2x 1: grit_@; 2x 1: turf_dry; 2x 1:',
        verge=DRY_VERGE,
        bank='5x 2: pine_1*0.7 shrub_dry*0.8; 3x 2: rocks_@_far tuft_dry; 2: dead_tree_1*0.9 tuft_dry; 1: shrub_dry; 1: boulder_@_far',
        wood='4x 3: pine_0 pine_1*0.8 pine_snowy*0.8; 2: pine_0*1.1 boulder_@*0.6; 2: dead_tree_1*1.2; 2: rocks_@_far*1.3',
        glade='5x 2:; 1: tuft_dry; 1: shrub_dry*0.8; 2: rocks_@; 2: stump tuft_dry',
        cliff='2x 1:; 1: boulder_@*0.7',
        tints='0.15 #A8C8E8, 0.6 #D8E8FF',
        seam='3x 1: grit_@; 2x 1: turf_dry grit_@; 2x 1: tuft_dry turf_dry; 1: boulder_@*0.35 grit_@',
        accent='2x 1: pine_snowy*0.8 grit_@; 1: pine_1*0.7 tuft_dry; 1: dead_tree_1',
    ),
    'colonnade': Wild(
        'ruins',
        way=GREEN_WAY + '; 1: fern_0*0.5',
        meadow=GREEN_MEADOW + '; 1: fern_0*0.5 tuft_0*1.1',
        verge=GREEN_VERGE + '; 2: ruin_column_broken*0.8 tuft_1',
        bank='3x 2: jungle_tree_1*0.8 fern_1 flowers_white; 2x 2: ruin_column fern_1 fern_0; 2: ruin_wall_broken fern_0*0.8;'
        '2x 2: shrub_1*1.2 fern_1 flowers_white; 1: fern_1; 2: rocks_@ fern_0',
        wood='3x 3: jungle_tree_1 shrub_1*1.3 fern_1*1.2 fern_0; 3: ruin_column ruin_column_broken fern_1 shrub_1; 2: pine_1 fern_1;'
        '3: ruin_head bush_1 fern_0; 2: shrub_1*1.5 fern_1; 1: fern_1',
        glade='4x 2:; 2x 1: tuft_1 tuft_0; 2x 1: flowers_white tuft_0; 2: ruin_column_broken tuft_1',
        shallows=REEDS,
        accent='2x 1: ruin_column tuft_1; 1: jungle_tree_1*0.7 fern_0',
        seam=GREEN_SEAM,
    ),
    # Amber Dunes.
    'canyon': Wild(
        'desert',
        tuft='tuft_dry',
        way=DRY_WAY + '; 1: barrel_cactus*0.5 turf_dry; 2: bones*0.5 tuft_dry*1.1',
        meadow=DRY_MEADOW + '; 1: barrel_cactus*0.45 turf_dry',
        verge=DRY_VERGE,
        bank='4x 2: cactus_1 barrel_cactus*0.8 tuft_dry; 2x 2: agave*1.2 tuft_dry*1.3; 2x 2: rocks_@ tuft_dry*1.2; 2: cactus_0 agave*0.7;'
        '1: barrel_cactus',
        wood='3x 2: cactus_0*1.2 cactus_1 agave*0.8; 3x 3: cliff_@ cactus_1 agave; 2: dead_tree_0 shrub_dry; 2: rocks_@_far*1.3 agave',
        glade='5x 2:; 2x 1: tuft_dry*1.2 tuft_dry; 1: shrub_dry; 3: bones tuft_dry; 1: barrel_cactus*0.8',
        cliff=DRY_CLIFF,
        shallows=REEDS,
        tideline=TIDE,
        tints='0.15 #E0DCD8, 0.6 #FFFFFF',
        seam=DRY_SEAM,
        accent='2x 1: cactus_0*1.2 tuft_dry; 1: cactus_1*1.2 barrel_cactus*0.6; 1: dead_tree_0 tuft_dry',
    ),
    # Ash Peak.
    'embers': Wild(
        'volcano',
        tuft='tuft_dry',
        way=DRY_WAY.replace('leaves_brown', 'leaves_charred') + '; 2x 1: grit_beach; 1: tuft_dry turf_dry',
        meadow=DRY_MEADOW + '; 1: leaves_charred',
        verge=DRY_VERGE,
        bank='4x 2: dead_tree_1 tuft_dry*1.3 shrub_dry; 3x 2: rocks_@ tuft_dry; 2x 1: shrub_dry; 2: agave pebbles_@; 1: boulder_@',
        wood='3x 2: dead_tree_0 shrub_dry tuft_dry*1.3; 2x 3: cliff_@ boulder_@_far shrub_dry; 2: dead_tree_1*1.3 dead_tree_1; 2: rocks_@_far*1.3',
        glade='5x 2:; 2x 1: tuft_dry*1.2 tuft_dry; 3: bones tuft_dry; 1: shrub_dry*0.8',
        cliff=DRY_CLIFF,
        tints='0.15 #D8D0D8, 0.6 #FFFFFF',
        seam=DRY_SEAM + '; 1: leaves_charred',
        accent='2x 1: dead_tree_1*1.2 tuft_dry; 1: dead_tree_0 turf_dry',
    ),
}
WILDS |= {
    'courts': replace(
        WILDS['colonnade'],
        tuft='tuft_dry',
        meadow=DRY_MEADOW + '; 1: daisies_pink tuft_dry',
        bank='3x 2: ruin_column flowers_pink tuft_dry*1.3; 3x 2: jungle_tree_0*0.8 shrub_0 flowers_pink; 2: ruin_wall_broken tuft_dry;'
        '2: shrub_0*1.2 flowers_pink; 1: tuft_dry*1.5 tuft_dry',
        wood='3x 3: jungle_tree_0 shrub_0*1.3 flowers_pink shrub_0; 2x 3: ruin_column ruin_column_broken shrub_0 tuft_dry*1.4;'
        '2: shrub_0*1.4 tuft_dry*1.4; 2: ruin_obelisk flowers_pink',
        glade='4x 2:; 3x 1: tuft_dry*1.3 tuft_dry; 2x 1: flowers_pink tuft_0; 2: ruin_column_broken tuft_dry',
        cliff='1:; 1: tuft_dry*1.3 tuft_dry; 1: flowers_pink*0.8',
        tints='0.15 #FFD890, 0.5 #FFE4A0, 0.85 #FFF0C8',
        way='3x 1: turf; 1: clover; 1: grit_@; 1: tuft_dry turf; 1: leaves_brown',
        seam=DRY_SEAM + '; 1: daisies_pink; 1: turf',
    ),
    'springs': replace(
        WILDS['canyon'],
        meadow=GREEN_MEADOW + '; 2x 1: daisies_pink turf; 1: agave*0.5 turf',
        bank='4x 2: palm_1*0.8 agave flowers_pink; 3x 2: agave*1.2 flowers_pink tuft_1; 2x 1: tuft_1*1.2 tuft_0; 2: rocks_@ tuft_1;'
        '2: palm_0 agave tuft_1',
        wood='3x 3: palm_2 palm_1 agave*1.2 bush_0; 2: palm_0 agave tuft_1; 2: agave*1.5 flowers_pink; 2: rocks_@_far*1.2 agave',
        glade='4x 2:; 2x 1: tuft_1 tuft_0; 2x 1: flowers_pink tuft_0; 1: agave*0.7',
        seam=GREEN_SEAM + '; 1: daisies_pink; 1: tuft_dry turf_dry',
        accent='2x 1: palm_1 agave*0.7; 1: palm_0 tuft_dry',
    ),
    'salt': replace(
        WILDS['canyon'],
        bank='4x 2: dead_tree_1 tuft_dry*1.2 pebbles_@; 2x 2: rocks_@ tuft_dry*1.2; 2: bones tuft_dry; 1: shrub_dry; 1: tuft_dry*1.5',
        wood='3x 2: dead_tree_1*1.2 shrub_dry; 2x 3: cliff_@ shrub_dry boulder_@; 2: dead_tree_0 tuft_dry*1.3; 2: rocks_@_far*1.3',
        accent='2x 1: dead_tree_1*1.2 tuft_dry; 1: cactus_1 turf_dry',
    ),
    'cinders': replace(
        WILDS['embers'],
        way='3x 1: grit_@; 1: leaves_charred; 1: toadstools*0.7 turf; 1: fern_0*0.5 turf; 1: turf',
        meadow='2x 1: tuft_1*1.2 turf; 1: fern_0*0.55 turf; 1: daisies_red tuft_0; 2x 1: turf; 1: grit_@; 2x 1:',
        bank='4x 2: dead_tree_1 fern_0 flowers_red; 3x 2: fern_0*1.2 flowers_red toadstools; 2: rocks_@ fern_0; 1: toadstools;'
        '2: agave fern_0*0.8',
        glade='4x 2:; 2x 1: tuft_1 tuft_0; 1: flowers_red; 1: toadstools toadstools*0.7',
        tints='0.15 #E8C8B0, 0.5 #F0D8C0, 0.85 #FFF0E0',
        seam='2x 1: tuft_1 turf; 2x 1: turf grit_@; 1: daisies_red; 1: fern_0*0.5 grit_@; 1: leaves_charred grit_@',
    ),
    'furnace': replace(WILDS['embers'], has_surf=False),
    'vents': replace(
        WILDS['embers'],
        has_surf=False,
        way='2x 1: grit_beach; 1: grit_@; 1: toadstools*0.8 grit_beach; 2x 1: turf_dry tuft_dry',
        bank='4x 2: toadstools*1.5 toadstools toadstools*0.7; 2x 2: dead_tree_0*0.8 toadstools; 3x 2: rocks_@ toadstools; 1: boulder_@',
        wood='3x 2: dead_tree_0 toadstools*1.5 toadstools; 3x 3: cliff_@ toadstools*1.4 boulder_@; 2: rocks_@_far*1.3 toadstools*1.3',
        glade='5x 2:; 1: toadstools toadstools*0.7; 1: tuft_dry; 3: bones tuft_dry',
        seam=DRY_SEAM + '; 1: toadstools toadstools*0.6',
    ),
}
