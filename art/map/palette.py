"""The map's colours. A set of tones runs from light to dark."""

WHITE = '#FFFFFF'
SHADE = '#12323D'

OPEN_SEA = '#1FA9BA'
WATER = ('#C9F7EA', '#98EBDC', '#6FDDD3', '#48CBCB', '#2FBBC4', '#26B2BF')
CLOUD = (WHITE, '#E4F5F7', '#B5DDE6')

SAND = ('#FCEBBB', '#F7E0A4', '#EDCD88')
MEADOW = ('#BCE272', '#A9D765', '#93C95C')
JUNGLE_FLOOR = ('#74C45C', '#62B756', '#50A751')
MOSS = ('#63BC68', '#52AE62', '#439E5B')
PASTURE = ('#BBD67E', '#A8CA76', '#92BA6F')
HEATH = ('#D3DC90', '#C2D286', '#ABC37B')
DUNE = ('#FAD590', '#F4C47C', '#E6AB66')
CLAY = ('#F2B377', '#EAA369', '#DC8F5B')
ASH = ('#A298A6', '#918798', '#7F768A')

BANK = ('#E3BC74', '#D9AE66', '#C99B55')
TURF = ('#84BB55', '#76AF50', '#68A24C')
EARTH = ('#C9955C', '#A9744A', '#7F5640')
GRANITE = ('#D3D6CF', '#A5B0B2', '#77868F')
SANDSTONE = ('#EE9C62', '#D0744A', '#A2523E')
BASALT = ('#8A7F95', '#6B6179', '#4E465E')
OBSIDIAN = ('#8468B0', '#56427C', '#372B52')
MASONRY = ('#FAEFD2', '#DCCBA2', '#AE9C7C')
LAVA = ('#FFE27A', '#FFB02E', '#FF7A3C', '#D6421F')

LIME = ('#B2E565', '#7FCB52', '#55A84A')
LEAF = ('#7FD25E', '#4FB254', '#31894A')
DEEP_LEAF = ('#52B766', '#349356', '#216E48')
TEAL_LEAF = ('#55C48F', '#2F9F76', '#1E775F')
NEEDLE = ('#62B07A', '#3C8C68', '#286A58')
BLOSSOM = ('#FFC2D2', '#FF8FB1', '#DB5F8C')
GOLD_LEAF = ('#FFE07A', '#FBBB3F', '#DE8C2C')
SAGE = ('#C5C977', '#9FAE5E', '#7C8F50')

WOOD = ('#DDA566', '#B57B45', '#84532F')
STRAW = ('#FFDF86', '#EDBB55', '#C48F3A')
CLOTH = ('#FFF8E6', '#EBD9B2', '#CDB68A')
CORAL = ('#FF8F7A', '#F2604F', '#BF3C38')
HOLLOW = '#3B2F3A'
GLOW = '#6FF5E0'


def channels(color):
    return tuple(int(color[at : at + 2], 16) / 255 for at in (1, 3, 5))


def mix(first, second, share):
    return '#' + ''.join(f'{round(255 * (a + (b - a) * share)):02X}' for a, b in zip(channels(first), channels(second)))
