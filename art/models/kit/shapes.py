"""Solids and surface marks."""
import math
import random

import bmesh
from mathutils import Matrix, Vector

from kit import detail
from kit.geo import Geo, from_bm

GRIN = [(-1, 0.45), (-0.4, 0.3), (0.4, 0.3), (1, 0.45), (0.7, -0.4), (0, -0.8), (-0.7, -0.4)]


def hull(points, color, bevel=0, edge=None):
    """Convex solid around points; chamfers may take a lighter 'edge' swatch."""
    bm = bmesh.new()
    for p in points:
        bm.verts.new(p)
    r = bmesh.ops.convex_hull(bm, input=bm.verts)
    junk = [v for v in r['geom_interior'] + r['geom_unused'] if isinstance(v, bmesh.types.BMVert)]
    bmesh.ops.delete(bm, geom=list(dict.fromkeys(junk)), context='VERTS')
    bmesh.ops.dissolve_limit(bm, angle_limit=0.02, verts=bm.verts, edges=bm.edges)
    return chamfered(bm, color, bevel, edge)


def chamfered(bm, color, bevel, edge):
    cut = []
    if bevel and not detail.is_low():
        r = bmesh.ops.bevel(bm, geom=bm.edges[:], offset=bevel, segments=1, profile=0.5, affect='EDGES', clamp_overlap=True)
        cut = r['faces']
    bmesh.ops.recalc_face_normals(bm, faces=bm.faces)
    return from_bm(bm, color, cut, edge)


def box(sx, sy, sz, color, b=0.02, edge=None, taper=1.0, mid=False):
    """Chamfered box on z = 0 (or centred); taper scales the top."""
    t = taper if isinstance(taper, tuple) else (taper, taper)
    z0, z1 = (-sz / 2, sz / 2) if mid else (0, sz)
    pts = [(x * sx / 2, y * sy / 2, z0) for x in (-1, 1) for y in (-1, 1)]
    pts += [(x * sx / 2 * t[0], y * sy / 2 * t[1], z1) for x in (-1, 1) for y in (-1, 1)]
    return hull(pts, color, b, edge)


def sides_for(n):
    return max(min(n - 1, 5), 3, round(n * 0.6)) if detail.is_low() else n


def tube(path, radii, color, n=8, up=(0, 0, 1), caps=(True, True), p=2.0, turn=0, weights=None):
    """Loft rings along a path.  radii: r or (side, up) per point; p > 2 squares
    the ring; color: swatch, list per segment or fn(segment, side)."""
    path = [Vector(q) for q in path]
    n = sides_for(n)
    radii = [r if isinstance(r, tuple) else (r, r) for r in (radii if isinstance(radii, (list, tuple)) else [radii] * len(path))]
    up = Vector(up)
    g = Geo()
    for i, c in enumerate(path):
        t = (path[min(i + 1, len(path) - 1)] - path[max(i - 1, 0)]).normalized()
        side = t.cross(up).normalized()
        top = side.cross(t)
        for j in range(n):
            a = math.tau * (j + turn) / n
            x, y = math.cos(a), math.sin(a)
            k = (abs(x) ** p + abs(y) ** p) ** (-1 / p)
            g.v.append(c + side * (x * k * radii[i][0]) + top * (y * k * radii[i][1]))
            w = weights[i] if weights else {}
            g.w.append({w: 1.0} if isinstance(w, str) else dict(w))
    pick = color if callable(color) else (lambda i, j: color if isinstance(color, str) else color[i % len(color)])
    for i in range(len(path) - 1):
        for j in range(n):
            k = (j + 1) % n
            g.f.append((i * n + j, i * n + n + j, i * n + n + k, i * n + k))
            g.c.append(pick(i, j))
    last = (len(path) - 1) * n
    if caps[0]:
        g.f.append(tuple(range(n)))
        g.c.append(pick(0, 0))
    if caps[1]:
        g.f.append(tuple(range(last + n - 1, last - 1, -1)))
        g.c.append(pick(len(path) - 2, 0))
    return g


def stack(levels, color, n=10, p=2.0, weights=None, caps=(True, True), turn=0.5):
    """Vertical loft; levels are (z, side radius, front radius[, y offset[, x offset]])."""
    # Lofted up a straight line first, so that a profile may turn back down into a bowl.
    line = [(0, 0, k) for k in range(len(levels))]
    g = tube(line, [level[1:3] for level in levels], color, n, (0, 1, 0), caps, p, turn, weights)
    for corner in g.v:
        z, _, _, y, x = (*levels[round(corner.z)], 0, 0)[:5]
        corner.xyz = corner.x + x, corner.y + y, z
    return g


def vessel(profile, color, content, n=10):
    """A lathe whose profile ends inside it, at the surface of its content."""
    g = lathe(profile, color, n)
    g.c[-1] = content
    return g


def lathe(profile, color, n=8, caps=(True, True)):
    return stack([(z, r, r) for r, z in profile], color, n, caps=caps)


def ball(r, color, n=8, rows=5, squash=1.0):
    prof = []
    for i in range(rows + 1):
        a = math.pi * (i + 0.35) / (rows + 0.7) - math.pi / 2
        prof.append((r * math.cos(a), r * squash * math.sin(a)))
    return lathe(prof, color, n)


def prism(outline, depth, color, b=0, edge=None):
    """Convex or concave outline in X-Z, extruded along Y around 0."""
    # Put together by hand: Blender's extrusion orders its faces by their place in memory, which differs from run to run.
    n = len(outline)
    walls = [(k, k + n, (k + 1) % n + n, (k + 1) % n) for k in range(n)]
    corners = [(x, y, z) for y in (-depth / 2, depth / 2) for x, z in outline]
    bm = Geo(corners, [range(n), range(2 * n - 1, n - 1, -1), *walls], color).bm()
    bmesh.ops.recalc_face_normals(bm, faces=bm.faces)
    return chamfered(bm, color, b, edge)


def decal(target, at, ray, size, color, up=(0, 0, 1), n=8, lift=0.004, shape=None):
    """Flat patch (eye, mouth, cheek) wrapped onto a surface, so it never floats."""
    tree = target.bvh() if isinstance(target, Geo) else target
    ray, up = Vector(ray).normalized(), Vector(up)
    side = ray.cross(up).normalized()
    top = side.cross(ray)
    shape = shape or [(math.cos(math.tau * k / n), math.sin(math.tau * k / n)) for k in range(n)]
    n = len(shape)
    g = Geo()
    start = Vector(at) - ray * 2
    for u, v in shape + [(0, 0)]:
        hit = tree.ray_cast(start + side * (u * size[0]) + top * (v * size[1]), ray)
        if hit[0] is None:
            raise ValueError(f'The {color} decal at {at} misses its surface.')
        g.v.append(hit[0] - ray * lift + hit[1] * lift)
    g.w = [{} for _ in g.v]
    g.f = [(n, k, (k + 1) % n) for k in range(n)]
    g.c = [color] * n
    c, rim = g.v[n], g.v[:n]
    if sum(((a - c).cross(b - c) for a, b in zip(rim, rim[1:] + rim[:1])), Vector()).dot(ray) > 0:
        g.f = [f[::-1] for f in g.f]
    return g


def knob(target, at, ray, r, color, h=0.35, n=7):
    """Flat bump seated on a surface (shell spots, mushroom warts, rivets)."""
    tree = target.bvh() if isinstance(target, Geo) else target
    hit = tree.ray_cast(Vector(at) - Vector(ray).normalized() * 2, Vector(ray).normalized())
    if hit[0] is None:
        raise ValueError(f'The {color} knob at {at} misses its surface.')
    g = stack([(-r * 0.5, r, r), (r * h * 0.4, r, r), (r * h, r * 0.7, r * 0.7)], color, n)
    return g.xf(Matrix.Translation(hit[0]) @ Vector((0, 0, 1)).rotation_difference(hit[1]).to_matrix().to_4x4())


def chisel(size, seed, color, cuts=12, bevel=0.035, edge=None, sink=0.08):
    """Stone: a block cut by planes that touch an ellipsoid.  Big flat facets."""
    rnd = random.Random(seed)
    a, b, c = size[0] / 2, size[1] / 2, size[2] * 0.62
    bm = bmesh.new()
    bmesh.ops.create_cube(bm, size=2, matrix=Matrix.Diagonal((a, b, c, 1)))
    for k in range(cuts):
        az = math.tau * (k * 0.382 + rnd.uniform(-0.05, 0.05))
        el = math.radians(rnd.choice((4, 12, 30, 52)) + rnd.uniform(-6, 8))
        n = Vector((math.cos(az) * math.cos(el), math.sin(az) * math.cos(el), math.sin(el)))
        d = math.sqrt((a * n.x) ** 2 + (b * n.y) ** 2 + (c * n.z) ** 2) * rnd.uniform(0.84, 1.0)
        r = bmesh.ops.bisect_plane(bm, geom=bm.verts[:] + bm.edges[:] + bm.faces[:], plane_co=n * d, plane_no=n, clear_outer=True)
        rim = [e for e in r['geom_cut'] if isinstance(e, bmesh.types.BMEdge)]
        if rim:
            bmesh.ops.contextual_create(bm, geom=rim)
    bmesh.ops.translate(bm, vec=(0, 0, size[2] * 0.38), verts=bm.verts)
    r = bmesh.ops.bisect_plane(
        bm, geom=bm.verts[:] + bm.edges[:] + bm.faces[:], plane_co=(0, 0, -sink), plane_no=(0, 0, -1), clear_outer=True
    )
    rim = [e for e in r['geom_cut'] if isinstance(e, bmesh.types.BMEdge)]
    if rim:
        bmesh.ops.contextual_create(bm, geom=rim)
    bmesh.ops.remove_doubles(bm, verts=bm.verts, dist=0.03 * max(size))
    bmesh.ops.dissolve_limit(bm, angle_limit=0.05, verts=bm.verts, edges=bm.edges)
    bmesh.ops.recalc_face_normals(bm, faces=bm.faces)
    return chamfered(bm, color, bevel, edge)


def crown(count, make, seed=0):
    """Ring of make(k, random) pieces that point outwards."""
    rnd = random.Random(seed)
    g = Geo()
    for k in range(count):
        g.add(make(k, rnd).at(rz=360 * k / count + rnd.uniform(-9, 9)))
    return g


def stain(r, color, seed=0, n=18, rough=0.16):
    """Thin lobed ground patch: hazard marks, embers, footprints."""
    rnd = random.Random(seed)
    a, b = rnd.uniform(0, 6), rnd.uniform(0, 6)
    pts = []
    for k in range(n):
        t = math.tau * k / n
        q = r * (1 + rough * (0.6 * math.sin(3 * t + a) + 0.4 * math.sin(5 * t + b)))
        pts.append((q * math.cos(t), q * math.sin(t), 0.006))
    return Geo(pts, [tuple(range(n))], color)


def eye(target, at, ray, r, iris='gold', up=(0, 0, 1)):
    """Enemy eyes are gold with a slit, friends have ink eyes with a spark."""
    tree = target.bvh() if isinstance(target, Geo) else target
    ray = Vector(ray).normalized()
    if iris == 'ink':
        g = decal(tree, at, ray, (r, r * 1.35), 'ink', up, 8)
        side = ray.cross(Vector(up)).normalized()
        return g.add(
            decal(tree, Vector(at) + Vector(up) * r * 0.5 - side * r * 0.3, ray, (r * 0.34, r * 0.34), 'white', up, 6, 0.008)
        )
    return decal(tree, at, ray, (r, r), iris, up, 8).add(decal(tree, at, ray, (r * 0.32, r * 0.8), 'ink', up, 6, 0.009))


def rod(a, b, r, color, n=6, end=None):
    """Straight pole from a to b; r is one radius or a list of two; `end` colours the cut faces."""
    along = (Vector(b) - Vector(a)).normalized()
    g = tube([a, b], r, color, n, (0, 1, 0) if abs(along.z) > 0.7 else (0, 0, 1))
    if end:
        g.c[-2:] = [end, end]
    return g


def spike(a, b, r, color, n=4):
    """Cone with its foot at a and its tip at b: thorns, teeth, claws."""
    tip = Vector(b) - Vector(a)
    foot = [(r * math.cos(math.tau * k / n), r * math.sin(math.tau * k / n), 0) for k in range(n)]
    g = Geo(foot + [(0, 0, tip.length)], [(k, (k + 1) % n, n) for k in range(n)] + [tuple(range(n))[::-1]], color)
    return g.xf(Matrix.Translation(a) @ Vector((0, 0, 1)).rotation_difference(tip).to_matrix().to_4x4())


def hoop(radius, thickness, color, n=10, sides=4):
    """Ring lying around the Z axis; color may be a list that repeats around it."""
    g = Geo()
    for i in range(n):
        for j in range(sides):
            a, b = math.tau * i / n, math.tau * j / sides
            r = radius + thickness * math.cos(b)
            g.v.append(Vector((r * math.cos(a), r * math.sin(a), thickness * math.sin(b))))
            g.w.append({})
            ring, ahead, up = i * sides, (i + 1) % n * sides, (j + 1) % sides
            g.f.append((ring + j, ahead + j, ahead + up, ring + up))
            g.c.append(color if isinstance(color, str) else color[i % len(color)])
    return g


def wedge(points, color, bevel=0, edge=None):
    """Hull around points and their mirror images across x = 0."""
    return hull([(x * side, y, z) for side in (1, -1) for x, y, z in points], color, bevel, edge)


def polar(radius, degrees, z=0):
    return Vector((radius * math.cos(math.radians(degrees)), radius * math.sin(math.radians(degrees)), z))
