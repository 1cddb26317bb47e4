"""Writes a template for each clump and set piece, and the lists of them for each landscape."""
import json
import math
import random
import re
import shutil
import struct
import textwrap
from pathlib import Path

from landscapes import BARE, LANDSCAPES
from setpieces import LANDMARKS, PIECES, SPACINGS, STAGES, deal
from tableaux import TABLEAUX
from wilds import WILDS
from wonders import WONDERS, plan_of

ASSETS = Path(__file__).resolve().parents[2] / 'assets'
TEMPLATES, SETTINGS = 'templates/flora', 'generator/flora'
PIECE_TEMPLATES, PIECE_SETTINGS = 'templates/setpieces', 'generator/setpieces'
WONDER_TEMPLATES, TABLEAU_TEMPLATES = 'templates/wonders', 'templates/tableaux'
DRY = ' MinHeight="0.22"'
# The stones that show where a way ends go down into the foam.
DAMP = ' MinHeight="0.08"'
# In metres: what hides nobody who stands behind it.
KNEE_HIGH = 0.5
# And what one walks over.
LYING = 0.32
# And of what is solid, the rim that does not block.
BRUSHED = 0.2
# What sheds light by night, and what it sheds: lamps are dear, so a place has one.
FIRES = 'lantern candles flame torch building_t1_campfire_1'.split()
LAMP = '''  <object name="lamp" position="0 1.2 0">
    <Light Kind="Point" Color="#FFB868" Intensity="1.3" Range="5" IsEnabled="false" /><NightLamp />
  </object>
'''
MARK = '<!-- Made by art/flora. -->'

# Only these are tall or solid enough to be worth a live shadow.
CASTERS = 'palm jungle_tree pine banana bamboo cactus dead_tree boulder rocks cliff ruin stump hollow bones cairn drift'.split()
# Large ones of these stand out, and keep all their triangles; the rest is drawn as its cheap twin.
DETAILED = 'boulder rocks cliff'.split()
# As broad as they are low: upright on a slope, only their upper petals would look out of it. What covers the ground lies so, too.
SPREAD_OUT = 'flowers toadstools pebbles'.split()


def model_path(name, is_plain=False):
    names = [name] if name.startswith(tuple(DETAILED)) and not is_plain else [f'{name}_far', name]
    paths = (f'models/{folder}/{each}' for each in names for folder in ('plants', 'cover', 'rocks', 'props', 'sets'))
    return next(path for path in paths if (ASSETS / f'{path}.glb').exists())


def part(spec, x, z, has_foam):
    """A part is a model's name, with a scale behind a star."""
    name, _, scale = spec.partition('*')
    is_solid = 'rocks/' in model_path(name) and not name.startswith('pebbles')
    foot = (3 if name.startswith('cliff') else 0.6) if is_solid else 0.15
    is_small = float(scale or 1) < 0.4
    foot = 0.15 if has_foam else foot
    model = model_path(name, is_plain=float(scale or 1) < 1)
    attributes = f'position="{x:.2f} 0 {z:.2f}"' + (f' scale="{scale}"' if scale else '')
    shadow = '' if name.startswith(tuple(CASTERS)) and not is_small else ' CastsShadows="false"'
    slope = ' FollowsSlope="true"' if '/cover/' in model or name.startswith(tuple(SPREAD_OUT)) else ''
    collider = collider_of(model) if is_solid and height_of(spec) > KNEE_HIGH else ''
    foam = f'<object use="templates/generator/foam" scale="{2.6 if name.startswith("rocks") else 1.75}" />' if has_foam else ''
    return (
        f'  <object name="{name}" {attributes}>\n'
        f'    <ModelRenderer Model="{model}"{shadow} /><VegetationBounds Bounds="0 0 0 {foot} 1 {foot}"{slope} />{collider}\n'
        + (f'    {foam}\n' if foam else '')
        + '  </object>\n'
    )


def write_clump(clump):
    """The first part stands in the middle and the others around it."""
    name = '_'.join([spec.replace('*', '').replace('.', '') for spec in clump.parts] or ['gap']) + f'_{clump.side}m'
    name += '_foam' * clump.has_foam
    dice, middle = random.Random(name), clump.side / 2
    text = f'{MARK}\n<object>\n  <VegetationBounds Bounds="0 0 0 {clump.side} 1 {clump.side}" />\n'
    turn = dice.uniform(0, math.tau)
    for number, spec in enumerate(clump.parts):
        angle = turn + math.tau * (number + dice.uniform(-0.2, 0.2)) / max(len(clump.parts) - 1, 2.6)
        reach = middle * dice.uniform(0.7, 0.9) if number else 0
        text += part(spec, middle + reach * math.cos(angle), middle + reach * math.sin(angle), clump.has_foam)
    (ASSETS / f'{TEMPLATES}/{name}.xml').write_text(text + '</object>\n')
    return f'{TEMPLATES}/{name}'


def lowest_place(tag, ground, clump):
    if 'Water' in ground:
        return ''
    is_stone = clump.parts and all(part.startswith(('boulder', 'grit', 'pebbles', 'rocks')) for part in clump.parts)
    return DAMP if is_stone and tag != 'Prefabs' else DRY


def company(tag, bed):
    """Plants stand in beds and groves, with calm between them; whatever marks an edge is strewn evenly."""
    if bed.habitat:
        return f' Habitat="{bed.habitat}"'
    is_edge = tag not in ('BlockingPrefabs', 'Prefabs') or BARE in bed.ground
    return '' if is_edge and tag != 'SeamPrefabs' else ' IsGregarious="true"'


def height_of(spec):
    name, _, scale = spec.partition('*')
    return measure(model_path(name))[1][1] * float(scale or 1)


def stature(tag, land, clump):
    if tag == 'AccentPrefabs':
        return ''
    height = max(map(height_of, clump.parts), default=0)
    return f' Height="{height:.1f}"' if land.is_view_kept_free and height > KNEE_HIGH else ''


def entries(tag, land, beds):
    lines = [
        f'    <GeneratorPrefab GameObject="{write_clump(clump)}"\n'
        f'                     {bed.ground}{lowest_place(tag, bed.ground, clump)}{company(tag, bed)}{stature(tag, land, clump)} />\n'
        * clump.weight
        for bed in beds
        for clump in bed.clumps
    ]
    return f'  <{tag}>\n{"".join(lines)}  </{tag}>\n'


def write_setting(name, land):
    tide = f' TidelineChance="{land.tide}"' if land.tideline else ''
    tide += ' WallChance="0.5"' if land.wall else ''
    tide += f' SeamChance="{land.fringe}"' if land.seam else ''
    tide += ' AccentChance="0.05"' if land.accent else ''
    (ASSETS / f'{SETTINGS}/{name}.xml').write_text(
        f'{MARK}\n<VegetationModuleConfiguration MaterialMapResolutionDivisor="2" VerticesPerCollisionPixel="2" {land.reach}\n'
        f'    BlockableVegetationChance="{land.rim}" CollisionVegetationChance="{land.cover}" WalkableVegetationChance="{land.litter}"\n'
        f'    LiningChance="{land.lining}"{tide} WaterVegetationChance="0.025" PatchVegetationChance="{land.lushness}">\n'
        f'  <Variation Shift="0.28" Growth="0.18" Tints="{land.tints}" />\n'
        f'{entries("BlockingPrefabs", land, land.rim_beds())}{entries("Prefabs", land, land.beds())}'
        f'{entries("LiningPrefabs", land, land.lining_beds())}'
        + (entries('WallPrefabs', land, land.wall_beds()) if land.wall else '')
        + (entries('SeamPrefabs', land, land.seam_beds()) if land.seam else '')
        + (entries('AccentPrefabs', land, land.accent_beds()) if land.accent else '')
        + (entries('TidelinePrefabs', land, land.tide_beds()) if land.tideline else '')
        + '</VegetationModuleConfiguration>\n'
    )


def measure(path):
    """The least and the greatest corner of a model."""
    data = (ASSETS / f'{path}.glb').read_bytes()
    model = json.loads(data[20 : 20 + struct.unpack_from('<I', data, 12)[0]])
    boxes = [model['accessors'][each['attributes']['POSITION']] for mesh in model['meshes'] for each in mesh['primitives']]
    return [min(column) for column in zip(*(box['min'] for box in boxes))], [
        max(column) for column in zip(*(box['max'] for box in boxes))
    ]


def ground_of(right, away):
    """The stage's camera looks north-east."""
    return (away + right) * math.sqrt(0.5), (away - right) * math.sqrt(0.5)


def find_model(name):
    folders = ('wonders', 'sets', 'props', 'camp', 'items', 'plants', 'rocks')
    return next(path for folder in folders if (ASSETS / f'{(path := f"models/{folder}/{name}")}.glb').exists())


def collider_of(path):
    """A walker may brush it."""
    low, high = measure(path)
    # The game mirrors the x of model files.
    x, _, z = (side * (a + b) / 2 for side, a, b in zip((-1, 1, 1), low, high))
    width, _, length = (max(0.1, b - a - 2 * BRUSHED) for a, b in zip(low, high))
    return f'<PathfindingCollider Type="Blocking" Bounds="{x:z.2f} 0.5 {z:z.2f} {width:.2f} 1 {length:.2f}" />'


def piece_part(text, is_walked_around, middle=(0, 0)):
    head, right, away, *turn = text.split()
    name, _, height = head.partition('^')
    name, _, scale = name.partition('*')
    x, z = ground_of(float(right) - middle[0], float(away) - middle[1])
    size = f' scale="{scale}"' if scale else ''
    if (ASSETS / f'templates/effects/{name}.xml').exists():
        return f'  <object use="templates/effects/{name}" position="{x:.2f} {height or 0} {z:.2f}"{size} />\n'

    path = find_model(name)
    yaw = (225 + float(turn[0] if turn else 0)) % 360
    high = measure(path)[1]
    is_solid = is_walked_around and high[1] > 0.35 and '/plants/' not in path and float(height or 0) < LYING
    collider = collider_of(path) if is_solid else ''
    shadow = ' CastsShadows="false"' if high[1] < 0.2 else ''
    return (
        f'  <object name="{name}" layer="Vegetation" position="{x:.2f} {height or 0} {z:.2f}" rotation="0 {yaw:.0f} 0"{size}>\n'
        + f'    <ModelRenderer Model="{path}"{shadow} />{collider}\n  </object>\n'
    )


# In metres, from what stands beside a way to where the camera still sees it over the bank.
VIEW = 2.4


def opened_to_camera(radius):
    """A hill in front would hide what stands there."""
    middle = (radius + VIEW) / 2 * math.sqrt(0.5)
    return (
        f'  <object name="view" position="{-middle:.2f} 0 {-middle:.2f}" rotation="0 45 0" '
        f'scale="{1.6 * radius:.1f} 1 {radius + VIEW:.1f}">\n'
        '    <TerrainModificationPlane flatten="true" onlyLowers="true" smoothRounds="2" />\n  </object>\n'
    )


def levelled(side):
    return (
        f'  <object name="ground" scale="{side:.1f} 1 {side:.1f}">\n'
        '    <TerrainModificationPlane flatten="true" smoothRounds="2" />\n  </object>\n'
    )


def write_piece(name, piece):
    is_walked_around = piece.place == 'AmidWay'
    landmark = ' IsLandmark="true"' if name in LANDMARKS else ''
    # Beside a way its corners stay within the piece's room, so that nothing else is lifted. What lies flat must not be cut off.
    side = 2 * piece.radius + 2 if piece.place == 'Underfoot' else 1.5 * piece.radius
    ground = f'  <SpawnLocationNode />\n{levelled(side)}' + opened_to_camera(piece.radius) * (piece.place == 'BesideWay')
    (ASSETS / f'{PIECE_TEMPLATES}/{name}.xml').write_text(
        f'{MARK}\n<object>\n  <SetPiece Radius="{piece.radius}" Place="{piece.place}"{landmark} />\n'
        f'  <SphereCollider Radius="{piece.radius + 2:.1f}" IsTrigger="true" />\n'
        f'  <PassingRemark Text="SpeechPlayerCharacter.SetPiece_{name}" />\n'
        + (ground if landmark and not is_walked_around or piece.place == 'Underfoot' else '')
        + ''.join(piece_part(part, is_walked_around) for part in piece.parts.split(';'))
        + '</object>\n'
    )


def size_of(text):
    """Half the width and the height of a part; an effect takes no room."""
    name, scale = re.match(r'([^*^ ]+)(?:\*([\d.]+))?', text).groups()
    if (ASSETS / f'templates/effects/{name}.xml').exists():
        return 0, 0
    low, high = measure(find_model(name))
    return max(high[0] - low[0], high[2] - low[2]) / 2 * float(scale or 1), high[1] * float(scale or 1)


def write_tableau(name, text):
    pieces = [[part.strip() for part in line.split(';')] for line in text.strip().splitlines()]
    written, far, lamp = '', 0, LAMP
    for parts in pieces:
        places = [tuple(map(float, part.split()[1:3])) for part in parts]
        radius = max(math.dist(place, places[0]) + size_of(part)[0] for place, part in zip(places, parts))
        middle, (x, z), is_flat = places[0], ground_of(*places[0]), size_of(parts[0])[1] < LYING
        far = max(far, math.dist(middle, (0, 0)) + radius)
        ground = f'  <SpawnLocationNode />\n{levelled(2 * radius + 0.6)}' if is_flat else ''
        if any(part.startswith(tuple(FIRES)) for part in parts):
            ground, lamp = ground + lamp, ''
        written += textwrap.indent(
            f'<object name="{re.match("[^*^ ]+", parts[0])[0]}" position="{x:.2f} 0 {z:.2f}">\n'
            f'  <SetPiece Radius="{radius:.1f}" Place="{"Underfoot" if is_flat else "AmidWay"}" />\n{ground}'
            + ''.join(piece_part(part, not is_flat, middle) for part in parts)
            + '</object>\n',
            '  ',
        )
    (ASSETS / f'{TABLEAU_TEMPLATES}/{name}.xml').write_text(
        f'{MARK}\n<object>\n  <Tableau />\n  <SphereCollider Radius="{far + 1:.1f}" IsTrigger="true" />\n'
        f'  <PassingRemark Text="SpeechPlayerCharacter.Tableau_{name}" />\n{written}</object>\n'
    )


def write_collection(stage, pieces):
    spacing = f' Spacing="{SPACINGS[STAGES[stage]]}"' if STAGES[stage] in SPACINGS else ''
    listed = ',\n    '.join(f'{PIECE_TEMPLATES}/{piece}' for piece in pieces)
    (ASSETS / f'{PIECE_SETTINGS}/stage_{stage}.xml').write_text(
        f'{MARK}\n<SetPieceCollection{spacing}>\n  <Pieces>\n    {listed}\n  </Pieces>\n</SetPieceCollection>\n'
    )


def height_above(parts):
    """Of the tallest of some parts that are written."""
    heights = []
    for part in parts:
        if model := re.search(r'Model="([^"]+)"', part):
            size, foot = re.search(r' scale="([^"]+)"', part), re.search(r' position="\S+ (\S+)', part)
            heights.append(float(foot[1]) + float(size[1] if size else 1) * measure(model[1])[1][1])
    return max(heights)


def write_wonder(name, wonder):
    parts = [piece_part(part, is_walked_around=False) for part in wonder.parts.split(';')]
    plan = ',\n                '.join(plan_of(parts, wonder.radius, ASSETS))
    (ASSETS / f'{WONDER_TEMPLATES}/{name}.xml').write_text(
        f'{MARK}\n<object>\n  <SetPiece Radius="{wonder.radius}" IsLandmark="true" />\n  <Wonder Plan="{plan}" />\n'
        f'  <Vista Height="{height_above(parts):.1f}" />\n  <SphereCollider Radius="{wonder.radius - 0.5}" IsTrigger="true" />\n'
        f'  <PassingRemark Text="SpeechPlayerCharacter.Wonder_{name}" />\n' + ''.join(parts) + '</object>\n'
    )


for folder in TEMPLATES, SETTINGS, PIECE_TEMPLATES, PIECE_SETTINGS, WONDER_TEMPLATES, TABLEAU_TEMPLATES:
    shutil.rmtree(ASSETS / folder, ignore_errors=True)
    (ASSETS / folder).mkdir(parents=True)
for name, land in (LANDSCAPES | WILDS).items():
    write_setting(name, land)
for name, piece in (PIECES | LANDMARKS).items():
    write_piece(name, piece)
for stage, pieces in deal().items():
    write_collection(stage, pieces)
for name, wonder in WONDERS.items():
    write_wonder(name, wonder)
for name, text in TABLEAUX.items():
    write_tableau(name, text)
