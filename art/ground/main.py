"""Paints assets/pictures/ground: each picture covers 8 m and repeats."""
import math
from functools import partial as use
from pathlib import Path
from random import Random

from PIL import Image, ImageChops

from patterns import blades, courses, leaves, patches, ripples, slabs, stones
from tile import Tile

REPOSITORY = Path(__file__).resolve().parents[2]

# The base swatch, then the patterns from the lowest to the topmost.
GROUNDS = {
    'sand': (
        'sand',
        use(patches, swatch='sand_d', share=0.16, across=2, radius=1.2),
        use(patches, swatch='sand_hi'),
        use(ripples, swatch='sand_d'),
        use(stones, light='sand_hi', dark='sand_d', across=5, radius=0.05),
    ),
    'sand_wet': (
        'sand_d',
        use(patches, swatch='sand_wet'),
        use(ripples, swatch='sand'),
        use(stones, light='cream', dark='sand_wet', across=4),
    ),
    'trail': (
        'sand_hi',
        use(patches, swatch='sand', share=0.25),
        use(stones, light='sand', dark='sand_d', across=5, radius=0.05),
    ),
    'grass': (
        'grass',
        use(patches, swatch='grass_hi', share=0.5),
        use(blades, swatch='grass_d'),
        use(blades, swatch='leaf_hi', across=5),
    ),
    'jungle_floor': (
        'grass_d',
        use(patches, swatch='leaf_deep'),
        use(leaves, swatch='leaf'),
        use(leaves, swatch='jungle', share=0.35),
    ),
    'dirt': (
        'dirt',
        use(patches, swatch='dirt_d', share=0.22, across=2, radius=1.2),
        use(patches, swatch='wood', share=0.35),
        use(stones, light='wood', dark='dirt_d'),
        use(leaves, swatch='straw', across=4),
        use(leaves, swatch='dirt_d', across=6),
    ),
    'mud': ('wood_d', use(patches, swatch='dirt_d', share=0.5), use(ripples, swatch='wood', length=0.4)),
    'meadow': (
        'cactus',
        use(patches, swatch='cactus_hi', share=0.35),
        use(blades, swatch='cactus_d'),
        use(stones, light='white', dark='cactus_d', across=4, radius=0.04),
    ),
    'rock': ('fur', use(slabs, light='fur_hi', joint='fur_d', across=5), use(stones, light='fur_hi', dark='fur_d', across=4)),
    'gravel': (
        'rock',
        use(patches, swatch='rock_hi', share=0.22, across=2, radius=1.2),
        use(patches, swatch='rock_d', share=0.2),
        use(stones, light='rock_hi', dark='rock_d', across=9, radius=0.05),
        use(stones, light='rock_hi', dark='rock_d', across=4, radius=0.11),
    ),
    'scree': (
        'rock_hi',
        use(patches, swatch='cream', share=0.4, across=2, radius=1.2),
        use(patches, swatch='rock', share=0.3),
        use(stones, light='cream', dark='rock', across=7, radius=0.05),
        use(stones, light='steam', dark='rock', across=4, radius=0.1),
    ),
    'snow': ('steam', use(patches, swatch='fur_hi', share=0.25), use(ripples, swatch='fur_hi', share=0.55, length=0.9)),
    'dunes': ('clay_hi', use(patches, swatch='sand', share=0.35), use(ripples, swatch='clay', across=6, length=1.1, width=0.09)),
    'cracked_clay': ('clay', use(slabs, light='clay_hi', joint='clay_d', across=8, share=0.7)),
    'dry_grass': (
        'straw',
        use(patches, swatch='straw_hi', share=0.35),
        use(blades, swatch='straw_d'),
        use(blades, swatch='straw_hi', across=5),
    ),
    'paving': ('ruin', use(courses, light='ruin_hi', joint='ruin_d'), use(blades, swatch='grass_d', share=0.7, across=4)),
    'cobbles': ('ruin_d', use(slabs, light='ruin', joint='ruin_deep', across=13, width=0.05)),
    'ash': (
        'ash',
        use(patches, swatch='rock_d', share=0.2, across=2, radius=1.2),
        use(patches, swatch='ash_d'),
        use(ripples, swatch='ash_d', share=0.5),
        use(stones, light='rock_d', dark='ash_d', across=9),
    ),
    'lava_crust': ('ash_d', use(slabs, light='ash', joint='lava', share=0.9, width=0.06)),
    'steel_plates': ('metal_d', use(courses, light='metal', joint='metal_deep', size=(2, 2), staggered=False, rivets=True)),
    'concrete': (
        'metal',
        use(courses, light='rock', joint='metal_d', size=(4, 4), staggered=False),
        use(stones, light='metal_hi', dark='metal_d', across=5, radius=0.04),
    ),
}


def paint(name, swatch, *patterns):
    tile = Tile(swatch, seed=name)
    for pattern in patterns:
        pattern(tile)
    return tile.finished()


def contact_sheet(pictures, columns=8, cell=240):
    """Each is shown shifted by half, so that a seam would cross its middle."""
    sheet = Image.new('RGB', (columns * cell, -(-len(pictures) // columns) * cell), 'white')
    for k, picture in enumerate(pictures):
        sheet.paste(
            ImageChops.offset(picture, picture.width // 2).resize((cell - 4,) * 2, Image.LANCZOS),
            (k % columns * cell, k // columns * cell),
        )
    return sheet


def save(picture, path):
    (REPOSITORY / path).parent.mkdir(parents=True, exist_ok=True)
    picture.save(REPOSITORY / path, optimize=True)


painted = {name: paint(name, *recipe) for name, recipe in GROUNDS.items()}
for name, picture in painted.items():
    save(picture, f'assets/pictures/ground/{name}.png')
save(contact_sheet(list(painted.values())), 'artifacts/sheets/ground.png')

# The minimap's fog: a stained sheet of parchment that the game wipes clear. Its size decides how far the player sees.
# Its edge has the plain colour that lies around the map.
blots = Random(5)
stains = Image.new('L', (13, 13))
stains.paste(Image.frombytes('L', (11, 11), blots.randbytes(121)), (1, 1))
save(
    Image.composite(
        Image.new('RGBA', (128, 128), '#CBAB74'),
        Image.new('RGBA', (128, 128), '#DFC593'),
        stains.resize((128, 128), Image.BICUBIC).point(lambda share: share * 3 // 4),
    ),
    'assets/pictures/ground/fog.png',
)

# Where a gleam or a dissolving front comes first (dark) and last (light): slanted, wavy bands that repeat.
spots = [(x / 64, y / 64) for y in range(64) for x in range(64)]
bands = bytes(round(255 * abs((x + y + 0.06 * math.sin(math.tau * (3 * x - 2 * y))) % 1 * 2 - 1)) for x, y in spots)
save(Image.frombytes('L', (64, 64), bands).convert('RGB'), 'assets/pictures/ground/dissolve.png')
