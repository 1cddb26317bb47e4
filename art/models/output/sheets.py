"""Contact sheets: every model of a folder side by side, and the clips of a rig as strips."""
from pathlib import Path

import numpy as np
from PIL import Image, ImageDraw, ImageFont

from output.camera import Camera

PAPER, INK = (226, 213, 196), (18, 50, 61)
FAINT = (150, 138, 130)
FONT = ImageFont.truetype(str(Path(__file__).parents[2] / 'fonts/Nunito_800ExtraBold.ttf'), 13)
WIDTH = 1920
PITCH, TURN, SIDE_ON = 36, -28, 60


def contact_sheet(subjects, columns=8):
    """From {label: subject}. Each fills its cell and faces the sun; the label tells its height and its triangles."""
    cell = WIDTH // columns
    sheet = Image.new('RGB', (WIDTH, -(-len(subjects) // columns) * (cell + 14)), PAPER)
    for k, (label, subject) in enumerate(subjects.items()):
        subject = subject.turned(TURN)
        picture = Camera(cell, cell, PITCH).frame(subject.positions).shoot(subject)
        x, y = k % columns * cell, k // columns * (cell + 14)
        sheet.paste(picture, (x, y), picture)
        _write(sheet, (x + 6, y + cell - 4), label.removeprefix('item_').removeprefix('building_t1_'))
        _write(sheet, (x + 6, y + 2), f'{subject.positions[:, 2].max():.1f} m, {len(subject.positions) // 3}', FAINT)
    return sheet


def clip_strips(clips, subject_in, frames=7):
    """Two clips a row, all in one framing. subject_in takes a pose."""
    cell = WIDTH // (2 * frames)
    sheet = Image.new('RGB', (WIDTH, -(-len(clips) // 2) * (cell + 10)), PAPER)
    standing = subject_in(clips[0].pose_at(0)).turned(SIDE_ON).positions
    camera = Camera(cell, cell, 14).frame(standing, 0.72)
    for k, clip in enumerate(clips):
        x, y = k % 2 * WIDTH // 2, k // 2 * (cell + 10)
        for frame, t in enumerate(np.linspace(0, 1, frames, endpoint=not clip.loop)):
            picture = camera.shoot(subject_in(clip.pose_at(float(t))).turned(SIDE_ON))
            sheet.paste(picture, (x + frame * cell, y + 10), picture)
        _write(sheet, (x + 4, y + 2), clip.name)
    return sheet


def _write(sheet, at, text, color=INK):
    ImageDraw.Draw(sheet).text(at, text, color, FONT)
