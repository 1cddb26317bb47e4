"""The one palette of all models. Colours are named by swatch, never by value."""

# fmt: off
PALETTE = {
    # ground
    'sand_hi': 'FFEDC2', 'sand': 'F8DA9E', 'sand_d': 'E8BE7C', 'sand_wet': 'CFA068',
    'dirt': 'A8714A', 'dirt_d': '764B3A', 'ash': '6E5D68', 'ash_d': '463B4C',
    # water
    'foam': 'F6FFF8', 'water_hi': '8DE6D4', 'water': '43C6C2', 'water_d': '1F9DB0',
    'water_deep': '177F9B', 'steam': 'EAF6F5', 'ice': 'BFE9F0', 'ink': '2B2436',
    # leaves
    'leaf_hi': 'C3DC55', 'leaf': '86C045', 'leaf_d': '4C9C49', 'leaf_deep': '2C7350',
    'grass_hi': 'B2D25A', 'grass': '93BF4C', 'grass_d': '5F9A45', 'jungle': '1F5A4C',
    # rock
    'rock_hi': 'DCCDBD', 'rock': 'B5A5A0', 'rock_d': '8C7D86', 'rock_deep': '655A6C',
    'metal_hi': 'D5DFDF', 'metal': '9DAFB5', 'metal_d': '667888', 'metal_deep': '414D60',
    # wood and rope
    'wood_hi': 'EBBB7C', 'wood': 'C98A50', 'wood_d': '9A5F3C', 'wood_deep': '693F31',
    'straw_hi': 'F6D27A', 'straw': 'DFAB52', 'straw_d': 'B47C3B', 'rope': 'E6CFA0',
    # people
    'skin': 'F3BC90', 'skin_d': 'D98F68', 'tan': 'B9754D', 'tan_d': '8F5438',
    'hair_brown': '70412E', 'hair_dark': '40293A', 'blush': 'EE9276', 'white': 'FFFFFF',
    # cloth: coral belongs to the player
    'coral': 'F2604A', 'coral_d': 'C5413F', 'cream': 'FCEBCB', 'cream_d': 'E3CBA4',
    'navy': '35558A', 'navy_d': '263B66', 'gold': 'FFC93F', 'gold_d': 'D98E26',
    # signals
    'danger_hi': 'D684D9', 'danger': '9C4FB0', 'danger_d': '5D3279', 'toxic': 'D6F26A',
    'fire_hi': 'FFF2A8', 'fire': 'FFC53D', 'fire_d': 'FF8A2B', 'lava': 'F0512B',
    # desert and ruins
    'clay_hi': 'F7C08A', 'clay': 'E39A62', 'clay_d': 'BC6F4C', 'clay_deep': '8C4E42',
    'ruin_hi': 'D9D8BC', 'ruin': 'ADB59F', 'ruin_d': '7F8F86', 'ruin_deep': '566868',
    'cactus_hi': '9CCB78', 'cactus': '62A868', 'cactus_d': '3C8060', 'rust': 'B5603C',
    # fur, feathers and petals
    'fur_hi': 'C9CEDB', 'fur': '8F98B0', 'fur_d': '626A88', 'fur_deep': '43455F',
    'pink': 'F9B4B0', 'pink_d': 'E58A92', 'orange': 'F59A3C', 'orange_d': 'D2702C',
    # shades of a colour that the game chooses
    'tint_eye': 'FFFFFF', 'tint_skin': 'FFFFFF', 'tint_skin_d': 'E4CAC0', 'tint_skin_blush': 'FAC6BE',
    'tint_hair': 'FFFFFF', 'tint_hair_d': 'DCD2D4',
}
# fmt: on
GLOWING = {'toxic', 'fire_hi', 'fire', 'fire_d', 'lava', 'ice'}
TINTED = ('eye', 'skin', 'hair')
COLUMNS, ROWS = 16, 8
# Not a colour of its own, but a material: the game slides a pattern over it.
BELT, BELT_COLOR = 'belt', 'ink'
_PLACE = {name: index for index, name in enumerate(PALETTE)}
_PLACE[BELT] = _PLACE[BELT_COLOR]


def rgb(swatch):
    return tuple(int(PALETTE[BELT_COLOR if swatch == BELT else swatch][at : at + 2], 16) for at in (0, 2, 4))


def linear(swatch):
    channels = [value / 255 for value in rgb(swatch)]
    return [c / 12.92 if c <= 0.04045 else ((c + 0.055) / 1.055) ** 2.4 for c in channels]


def uv(swatch):
    """The middle of the swatch in the palette picture, counted from the top left."""
    row, column = divmod(_PLACE[swatch], COLUMNS)
    return (column + 0.5) / COLUMNS, (row + 0.5) / ROWS


def material_of(swatch):
    """'palette' is lit, 'glow' is not; the game colours 'eye', 'skin' and 'hair'."""
    if swatch == BELT:
        return BELT
    if swatch.startswith('tint'):
        return swatch.split('_')[1]
    return 'glow' if swatch in GLOWING else 'palette'
