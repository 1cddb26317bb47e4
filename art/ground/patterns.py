"""What ground is painted with. Each pattern takes the tile first."""
import math

from tile import METRES


def patches(tile, swatch, share=0.3, across=3, radius=0.9):
    for x, y in tile.spots(across):
        for dx, dy, size in ((0, 0, 1), (0.7, 0.3, 0.6)):
            tile.blot(x + dx * radius, y + dy * radius, radius * size * tile.random.uniform(0.6, 1), tile.tone(swatch, share), 12)


def stones(tile, light, dark, across=7, radius=0.07):
    for x, y in tile.spots(across):
        size = radius * tile.random.uniform(0.6, 1.4)
        tile.blot(x + size * 0.3, y + size * 0.3, size, tile.tone(dark, 0.55), 6)
        tile.blot(x, y, size, tile.tone(light, 0.7), 6)


def blades(tile, swatch, share=0.55, across=8):
    for x, y in tile.spots(across):
        for lean, height in ((-0.09, 0.13), (0, 0.19), (0.1, 0.14)):
            foot = x + lean * 0.45
            tile.polygon([(foot - 0.024, y), (foot + 0.024, y), (x + lean, y - height)], tile.tone(swatch, share))


def leaves(tile, swatch, share=0.5, across=7):
    for x, y in tile.spots(across):
        angle, length = tile.random.uniform(0, math.tau), tile.random.uniform(0.1, 0.17)
        dx, dy = length * math.cos(angle), length * math.sin(angle)
        tile.polygon(
            [(x - dx, y - dy), (x - dy * 0.45, y + dx * 0.45), (x + dx, y + dy), (x + dy * 0.45, y - dx * 0.45)],
            tile.tone(swatch, share),
        )


def ripples(tile, swatch, share=0.4, across=5, length=0.7, width=0.05):
    for x, y in tile.spots(across):
        span, steps = length * tile.random.uniform(0.6, 1.2), [k / 6 - 1 for k in range(13)]
        crest = [(x + t * span, y + span * 0.09 * math.sin(t * 3.4)) for t in steps]
        trough = [(px, py + width * (1 - t * t)) for (px, py), t in zip(crest, steps)]
        tile.polygon(crest + trough[::-1], tile.tone(swatch, share))


def slabs(tile, light, joint, share=0.5, across=6, width=0.04):
    outlines = list(tile.cells(across))
    for outline in outlines:
        tile.polygon(outline, tile.tone(light, tile.random.uniform(0, 0.35)))
    for outline in outlines:
        tile.line(outline + outline[:1], tile.tone(joint, share), width)


def courses(tile, light, joint, size=(1, 2 / 3), staggered=True, rivets=False):
    """Squared stones or plates, laid in rows."""
    width, height = size
    for row in range(round(METRES / height)):
        for column in range(round(METRES / width)):
            x, y = (column + 0.5 * (row % 2) * staggered) * width, row * height
            corners = [(x, y), (x + width, y), (x + width, y + height), (x, y + height)]
            tile.polygon(corners, tile.tone(light, tile.random.uniform(0, 0.4)))
            tile.line(corners + corners[:1], tile.tone(joint, 0.55), 0.045)
            for dx, dy in [(a, b) for a in (0.14, width - 0.14) for b in (0.14, height - 0.14)] if rivets else ():
                tile.blot(x + dx, y + dy, 0.04, tile.tone(joint, 0.6), 8)
