"""Draws assets/generator/tiles: black blocks, white can be walked, colours mark places. One pixel is a metre."""
from pathlib import Path

from PIL import Image

import bunker
import wilds
from plan import TILE

FOLDER = Path(__file__).resolve().parents[2] / 'assets/generator/tiles'
GAP_COLOUR = '#808080'


def save_sheet(name, plans, columns):
    rows = -(-len(plans) // columns)
    sheet = Image.new('RGB', (columns * (TILE + 1) - 1, rows * (TILE + 1) - 1), GAP_COLOUR)
    for cell in range(columns * rows):
        picture = plans[cell].picture() if cell < len(plans) else Image.new('RGB', (TILE, TILE), 'black')
        sheet.paste(picture, (cell % columns * (TILE + 1), cell // columns * (TILE + 1)))
    sheet.save(FOLDER / f'{name}.png', optimize=True)


FOLDER.mkdir(parents=True, exist_ok=True)
save_sheet('wilds_sheet', wilds.tiles(), columns=16)
save_sheet('bunker_sheet', bunker.tiles(), columns=4)
for kind, rooms in ('wilds', wilds.rooms()), ('bunker', bunker.rooms()):
    for name, room in rooms.items():
        room.picture().save(FOLDER / f'{kind}_{name}.png', optimize=True)
