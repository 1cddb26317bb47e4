"""Bakes each font into a distance-field atlas (NAME_atlas.png) and its measures (NAME.font).

A texel says how far it lies from the glyph's edge: 0.5 on it, 1 at SPREAD texels inside, 0 as far outside.
One atlas so gives sharp letters, outlines and shadows at every size. All measures are in texels, y up.
"""
import itertools
import json
import math
import sys
from dataclasses import dataclass
from pathlib import Path

import freetype
import numpy
from fontTools.ttLib import TTFont
from PIL import Image
from scipy.ndimage import distance_transform_edt

EM = 48
SPREAD = 10
OVERSAMPLING = 8
ATLAS_WIDTH = 2048
LEAST_KERNING = 0.4
PAIR_ADJUSTMENT = 2

HERE = Path(__file__).parent
FONTS = {"heading": HERE / "Rubik_800ExtraBold.ttf", "text": HERE / "Nunito_800ExtraBold.ttf"}
FALLBACKS = [
    "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf",
    "/usr/share/fonts/truetype/droid/DroidSansFallbackFull.ttf",
]


def span(first, last):
    return "".join(map(chr, range(first, last + 1)))


WESTERN = span(0x20, 0x7E) + span(0xA0, 0xFF).replace("\xad", "")
CENTRAL = span(0x100, 0x17F) + "ȘșȚțẞ"
GREEK = "ΆΈΉΊΌΎΏ" + span(0x390, 0x3A1) + span(0x3A3, 0x3CE)
CYRILLIC = span(0x400, 0x45F) + "Ґґ"
QUOTES = "‘’‚“”„"
SYMBOLS = "–—•…‹›€₽₺™№←↑→↓−≈≠≤≥∞★☆♥✓✕●▲▼◀▶\ufffd"
EMOTICONS = "ヽー｀ノ｡◕‿▽⌐■ᴗ\u0300\u0301\u0311و∩⊃━ﾟ･‾▿っ˘ڡ"
CHARACTERS = sorted(set(WESTERN + CENTRAL + GREEK + CYRILLIC + QUOTES + SYMBOLS + EMOTICONS))
KERNED = [WESTERN + QUOTES, span(0x410, 0x44F) + ".,"]


@dataclass
class Glyph:
    character: str
    advance: float
    left: int = 0
    top: int = 0
    field: numpy.ndarray = None
    x: int = 0
    y: int = 0

    @property
    def size(self):
        return (0, 0) if self.field is None else self.field.shape[::-1]


def open_face(path):
    face = freetype.Face(str(path))
    face.set_pixel_sizes(0, EM * OVERSAMPLING)
    return face


def bake_glyph(face, character):
    face.load_char(character, freetype.FT_LOAD_RENDER | freetype.FT_LOAD_NO_HINTING)
    slot, bitmap = face.glyph, face.glyph.bitmap
    glyph = Glyph(character, round(slot.linearHoriAdvance / 65536 / OVERSAMPLING, 2))
    if bitmap.width == 0:
        return glyph

    glyph.left = math.floor(slot.bitmap_left / OVERSAMPLING) - SPREAD
    glyph.top = math.ceil(slot.bitmap_top / OVERSAMPLING) + SPREAD
    x, y = slot.bitmap_left - glyph.left * OVERSAMPLING, glyph.top * OVERSAMPLING - slot.bitmap_top
    width = math.ceil((x + bitmap.width) / OVERSAMPLING) + SPREAD
    height = math.ceil((y + bitmap.rows) / OVERSAMPLING) + SPREAD

    inside = numpy.zeros((height * OVERSAMPLING, width * OVERSAMPLING), bool)
    coverage = numpy.array(bitmap.buffer, numpy.uint8).reshape(bitmap.rows, bitmap.pitch)
    inside[y:y + bitmap.rows, x:x + bitmap.width] = coverage[:, :bitmap.width] >= 128
    distance = numpy.where(inside, distance_transform_edt(inside) - 0.5, 0.5 - distance_transform_edt(~inside))
    distance = distance.reshape(height, OVERSAMPLING, width, OVERSAMPLING).mean(axis=(1, 3)) / OVERSAMPLING
    glyph.field = numpy.round(numpy.clip(0.5 + distance / (2 * SPREAD), 0, 1) * 255).astype(numpy.uint8)
    return glyph


def bake_glyphs(faces):
    for character in CHARACTERS:
        face = next((face for face in faces if face.get_char_index(character)), None)
        if face is None:
            print(f"no font has U+{ord(character):04X}")
        else:
            yield bake_glyph(face, character)


def pack(glyphs):
    """Puts the glyphs on shelves, the tallest first, and returns the atlas."""
    drawn = sorted((glyph for glyph in glyphs if glyph.field is not None), key=lambda glyph: -glyph.size[1])
    x = y = shelf = 0
    for glyph in drawn:
        width, height = glyph.size
        if x + width > ATLAS_WIDTH:
            x, y, shelf = 0, y + shelf, 0
        glyph.x, glyph.y = x, y
        x, shelf = x + width, max(shelf, height)

    atlas = numpy.zeros((math.ceil((y + shelf) / 16) * 16, ATLAS_WIDTH), numpy.uint8)
    for glyph in drawn:
        width, height = glyph.size
        atlas[glyph.y:glyph.y + height, glyph.x:glyph.x + width] = glyph.field
    return atlas


def pair_tables(font):
    """The font's kerning lookups, each as a list of tables of which the first that knows a pair counts."""
    positioning = font["GPOS"].table
    features = (record.Feature for record in positioning.FeatureList.FeatureRecord if record.FeatureTag == "kern")
    for index in sorted({index for feature in features for index in feature.LookupListIndex}):
        tables = [getattr(table, "ExtSubTable", table) for table in positioning.LookupList.Lookup[index].SubTable]
        yield [table for table in tables if table.LookupType == PAIR_ADJUSTMENT]


def pair_amount(tables, first, second):
    for table in tables:
        if first not in table.Coverage.glyphs:
            continue
        if table.Format == 1:
            records = table.PairSet[table.Coverage.glyphs.index(first)].PairValueRecord
            record = next((record for record in records if record.SecondGlyph == second), None)
        else:
            row = table.Class1Record[table.ClassDef1.classDefs.get(first, 0)]
            record = row.Class2Record[table.ClassDef2.classDefs.get(second, 0)]
        if record is not None:
            return getattr(record.Value1, "XAdvance", 0)
    return 0


def kerning(path):
    """How much further apart each pair of letters stands than their advances say."""
    font = TTFont(path)
    names, lookups, scale = font.getBestCmap(), list(pair_tables(font)), EM / font["head"].unitsPerEm
    amounts = {}
    for letters in KERNED:
        for first, second in itertools.product((letter for letter in letters if not letter.isspace()), repeat=2):
            amount = scale * sum(pair_amount(tables, names.get(ord(first)), names.get(ord(second))) for tables in lookups)
            if abs(amount) >= LEAST_KERNING:
                amounts[first + second] = round(amount, 1)
    return amounts


def bake(name, path, folder):
    faces = [open_face(font) for font in [path, *FALLBACKS]]
    glyphs = list(bake_glyphs(faces))
    atlas = pack(glyphs)
    Image.fromarray(atlas).save(folder / f"{name}_atlas.png", optimize=True)

    faces[0].load_char("H", freetype.FT_LOAD_NO_HINTING)
    measures = {
        "em": EM,
        "spread": SPREAD,
        "capHeight": round(faces[0].glyph.metrics.horiBearingY / 64 / OVERSAMPLING, 2),
        "atlasSize": atlas.shape[::-1],
        "glyphs": {g.character: [g.advance, g.left, g.top, g.x, g.y, *g.size] for g in glyphs},
        "kerning": kerning(path),
    }
    (folder / f"{name}.font").write_text(json.dumps(measures, ensure_ascii=False, separators=(",", ":")) + "\n", "utf-8")
    print(f"{name}: {len(glyphs)} glyphs, {len(measures['kerning'])} pairs, atlas {atlas.shape[1]} x {atlas.shape[0]}")


if __name__ == "__main__":
    for font_name, font_path in FONTS.items():
        bake(font_name, font_path, Path(sys.argv[1]))
