"""The bag of polygons that every model is put together from. Metres; Z is up and models face -Y."""
import math

import bmesh
from mathutils import Euler, Matrix, Vector
from mathutils.bvhtree import BVHTree


class Geo:
    """Polygons with a swatch each and bone weights per vertex."""

    def __init__(self, v=(), f=(), c=()):
        self.v = [Vector(p) for p in v]
        self.f = [tuple(p) for p in f]
        self.c = [c] * len(self.f) if isinstance(c, str) else list(c)
        self.w = [{} for _ in self.v]

    def add(self, *others):
        for o in others:
            n = len(self.v)
            self.v += o.v
            self.w += o.w
            self.c += o.c
            self.f += [tuple(i + n for i in p) for p in o.f]
        return self

    def xf(self, m):
        g = Geo()
        g.v = [m @ p for p in self.v]
        flip = m.to_3x3().determinant() < 0
        g.f = [p[::-1] for p in self.f] if flip else list(self.f)
        g.c, g.w = list(self.c), [dict(w) for w in self.w]
        return g

    def at(self, x=0, y=0, z=0, rx=0, ry=0, rz=0, s=1):
        """Scaled, turned (degrees, X then Y then Z), then moved copy."""
        s = (s, s, s) if isinstance(s, (int, float)) else s
        e = Euler([math.radians(a) for a in (rx, ry, rz)])
        return self.xf(Matrix.Translation((x, y, z)) @ e.to_matrix().to_4x4() @ Matrix.Diagonal((*s, 1)))

    def mirror(self):
        """Copy on the other side of x = 0; _L and _R bones swap."""
        g = self.xf(Matrix.Diagonal((-1, 1, 1, 1)))
        g.w = [{other_side(b): k for b, k in w.items()} for w in g.w]
        return g

    def bone(self, weights):
        weights = {weights: 1.0} if isinstance(weights, str) else weights
        self.w = [dict(weights) for _ in self.v]
        return self

    def paint(self, fn):
        """fn(centre, normal, swatch) -> swatch, for every polygon."""
        for k, p in enumerate(self.f):
            q = [self.v[i] for i in p]
            c = sum(q, Vector()) / len(q)
            n = Vector()
            for a, b in zip(q, q[1:] + q[:1]):
                n += (a - c).cross(b - c)
            self.c[k] = fn(c, n.normalized(), self.c[k])
        return self

    def recolor(self, **swaps):
        """Copy with some swatches exchanged: recolor(wood='metal')."""
        g = self.at()
        g.c = [swaps.get(c, c) for c in g.c]
        return g

    def both(self):
        """This and its mirror image."""
        return Geo().add(self, self.mirror())

    def two_sided(self):
        """Copy whose polygons show from behind as well: flags, sails, webs."""
        back = self.at()
        back.f = [p[::-1] for p in back.f]
        return Geo().add(self, back)

    def sit(self):
        """Copy whose lowest point rests on z = 0."""
        return self.at(z=-min(p.z for p in self.v))

    def bvh(self):
        return BVHTree.FromPolygons(self.v, self.f)

    def bm(self):
        bm = bmesh.new()
        vs = [bm.verts.new(p) for p in self.v]
        for p in self.f:
            bm.faces.new([vs[i] for i in p])
        return bm

    def cut(self, co, no, color=None):
        """Remove what lies on the side the normal points to; close the hole."""
        bm = self.bm()
        no = Vector(no).normalized()
        r = bmesh.ops.bisect_plane(bm, geom=bm.verts[:] + bm.edges[:] + bm.faces[:], plane_co=co, plane_no=no, clear_outer=True)
        rim = [e for e in r['geom_cut'] if isinstance(e, bmesh.types.BMEdge)]
        if rim:
            bmesh.ops.contextual_create(bm, geom=rim)
        bmesh.ops.recalc_face_normals(bm, faces=bm.faces)
        return from_bm(bm, color or self.c[0])


def other_side(bone):
    swap = {'FloatingBone_1_RHand': 'FloatingBone_2_LHand', 'FloatingBone_2_LHand': 'FloatingBone_1_RHand'}
    if bone in swap:
        return swap[bone]
    return bone[:-2] + {'_L': '_R', '_R': '_L'}.get(bone[-2:], bone[-2:])


def from_bm(bm, color, edges=(), edge_color=None):
    g = Geo()
    bm.verts.index_update()
    g.v = [v.co.copy() for v in bm.verts]
    g.w = [{} for _ in g.v]
    edges = set(edges)
    for f in bm.faces:
        g.f.append(tuple(v.index for v in f.verts))
        g.c.append(edge_color if edge_color and f in edges else color)
    bm.free()
    return g


def join(*parts):
    return Geo().add(*parts)
