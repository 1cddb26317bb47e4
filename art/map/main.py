"""Paints the map's pictures to assets/pictures, and the whole island to artifacts/sheets for review."""

import io
import subprocess
import sys
from pathlib import Path

import clouds
import headers
import stages
from island import Island
from pen import Pen

REPOSITORY = Path(__file__).parents[2]
PICTURES = REPOSITORY / 'assets/pictures'
SHEETS = REPOSITORY / 'artifacts/sheets'

# Folder, tiles along a side, pixels along a tile. At the closest zoom a tile fills three quarters of the screen's height.
TILE_SETS = (('Islandmap', 8, 768), ('Islandmap/mip1', 4, 768))


def make_island():
    island = Island()
    for folder, count, size in TILE_SETS:
        pen = Pen(stages.SIZE, stages.SIZE, count * size / stages.SIZE)
        island.paint(pen)
        picture = pen.picture().convert('RGB')
        SHEETS.mkdir(parents=True, exist_ok=True)
        picture.save(SHEETS / f'island_{picture.width}.png', compress_level=1)
        for column in range(count):
            for row in range(count):
                tile = picture.crop((column * size, row * size, (column + 1) * size, (row + 1) * size))
                save(tile, f'{folder}/worldmap_{column}_{count - 1 - row}')


def make_clouds():
    for index in range(4):
        pen = Pen(clouds.WIDTH, clouds.HEIGHT)
        clouds.paint_bank(pen, index)
        save(pen.picture(), f'map/cloud_{index}')


def make_headers():
    for paint in headers.BIOMES:
        pen = Pen(headers.WIDTH, headers.HEIGHT, 2)
        paint(pen)
        save(pen.picture().convert('RGB'), f'map/biome_{paint.__name__}')


def save(picture, name):
    """With a palette and undithered: flat colours stay flat, and the file is small and quick to decode."""
    raw = io.BytesIO()
    picture.save(raw, 'PNG', compress_level=1)
    reduced = subprocess.run(['pngquant', '--nofs', '--strip', '-'], input=raw.getvalue(), stdout=subprocess.PIPE, check=True)
    path = PICTURES / f'{name}.png'
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_bytes(reduced.stdout)


JOBS = {'island': make_island, 'clouds': make_clouds, 'headers': make_headers}

if __name__ == '__main__':
    for job in sys.argv[1:] or JOBS:
        if job not in JOBS:
            sys.exit(f"No picture '{job}'. There are: {', '.join(JOBS)}")
        JOBS[job]()
