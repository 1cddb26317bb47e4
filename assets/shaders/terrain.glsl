// The ground: a base texture and four more, chosen by the splat map. The third texture coordinate is the baked sunshine.
// Drawn after the models, whose pixels it then need not paint.
#pragma queue 2100
#pragma shadows off
#pragma tag Ambient
#pragma clear _SplatMap
#pragma layer _GroundTexture
#pragma layer _TextureA
#pragma layer _TextureB
#pragma layer _TextureC
#pragma layer _TextureD
#define GROUND
#include "surface.inc"

#ifdef FRAGMENT
#define SOFT_SHADOWS
#include "light.inc"

uniform sampler2D _SplatMap;
uniform sampler2D _GroundTexture;
uniform sampler2D _TextureA;
uniform sampler2D _TextureB;
uniform sampler2D _TextureC;
uniform sampler2D _TextureD;
uniform sampler2D stack;
uniform float _MapSize = 1.0;
uniform float _Tiling = 0.125;
uniform float _UseBakedShadows = 0.0;

// Which of the layers A to D lie on a ledge above the others.
uniform vec4 _Ledge = vec4(0, 1, 1, 1);

// How far the edge of layer A is torn.
uniform float _Ragged = 1.3;

// By how much the base texture is lighter in the middle of a way, where the vertex colour's alpha is low.
uniform vec3 _Trodden = vec3(0.04, 0.06, 0.1);

// Metres above the waves up to which sand is wet.
uniform float _Damp = 0.0;

// The share of the baked shadows that stays beside live ones, and softens their edges.
uniform float _BakedShare = 0.0;

void main()
{
    vec4 layers = textureLod(_SplatMap, uv.xy, 0.0).argb;
    float base = max(1.0 - dot(layers, vec4(1)), 0.0);
    float ledge = dot(layers, _Ledge);

    // What grows in patches has a ragged edge, in which no tooth is like its neighbour. Elsewhere the loop is not entered.
    for (float border = layers.x * base * _Ragged; border > 0.0; border = 0.0)
    {
        vec2 lobes = abs(fract(position.xz * vec2(0.71, 0.83) + position.zx * vec2(0.37, -0.43)) - 0.5);
        float teeth = abs(fract(dot(position.xz, vec2(1.3, -0.9)) + 3.0 * lobes.x) - 0.5) + lobes.y - 0.5;
        layers.x += border * teeth;
        base -= border * teeth;
    }

    // A ledge ends where the lower layers together have half of the ground. Where two layers of one side meet, the other side
    // would be stronger than either, and peep out in between.
    vec4 high = layers * _Ledge;
    vec4 low = layers - high;
    float most = max(max(high.x, high.y), max(high.z, high.w)) + 1.0 - 2.0 * ledge;
    high = min(high, max(max(base, max(low.x, low.y)), max(low.z, low.w)) + 2.0 * ledge - 1.0);
    base = min(base, most);
    layers = max(high, min(low, most));

    // The strongest layer takes all but the last pixel before its border: the clean edges of a painted toy.
    float pixel = 0.4 * length(fwidth(position.xz)) + 0.002;
    float weakest = max(max(max(layers.x, layers.y), max(layers.z, layers.w)), base) - 1.5 * pixel;
    base = max(base - weakest, 0.0);
    layers = max(layers - weakest, 0.0);

    float trodden = clamp((0.3 - 0.2 * color.b - color.a) / (fwidth(color.a) + 1e-4), 0.0, 1.0);

    // Each layer repeats within its own fifth of the stack.
    vec2 at = position.xz * (_MapSize * _Tiling);
    float rows = float(textureSize(stack, 0).y);
    at.y = (1.0 + fract(at.y) * (rows / 5.0 - 2.0)) / rows;

    // Most pixels show one layer. Without a graphics card an "if" would fetch them all, but a loop ends.
    vec3 ground = vec3(0);
    float baseLeft = base;
    vec4 left = layers;
    do
    {
        float number = baseLeft > 0.0 ? 0.0 : left.x > 0.0 ? 1.0 : left.y > 0.0 ? 2.0 : left.z > 0.0 ? 3.0 : 4.0;
        vec4 isThis = vec4(equal(vec4(number), vec4(1, 2, 3, 4)));
        vec3 layer = textureLod(stack, vec2(at.x, at.y + number / 5.0), 0.0).rgb;
        ground += layer * (baseLeft * (1.0 + _Trodden * trodden) + dot(left, isThis));
        left *= 1.0 - isThis;
        baseLeft = 0.0;
    } while (dot(left, vec4(1)) > 0.0);
    ground /= base + dot(layers, vec4(1));

    // Up a ledge come a darker verge, the step in its own shade, and a bright lip. The step is broad where it faces the camera.
    float top = 0.51 + 0.2 * edges.y;
    vec4 past = clamp((ledge - vec4(0.26, 0.5, top, top + 0.12)) / pixel + 0.5, 0.0, 1.0);
    ground *= 1.0 - (past.x - past.y) * vec3(0.03, 0.07, 0.12) - (past.y - past.z) * vec3(0.33, 0.29, 0.2)
        + (past.z - past.w) * vec3(0.22, 0.14, 0.12);

    vec2 wet = clamp((edges.x + vec2(_Damp, 0)) / (fwidth(edges.x) + 1e-4) + 0.5, 0.0, 1.0);
    ground = mix(ground * (1.0 - wet.x * step(1e-4, _Damp) * vec3(0.09, 0.14, 0.2)), vec3(1.04, 1.08, 1.05), wet.y);

    float sun = sunshine(-0.2) * mix(1.0, uv.z, max(_UseBakedShadows, _BakedShare));
    vec3 lit = shadedByCorners(ground * color.rgb, sun);

    // No soil is as red as the lava in a crust's cracks: it shines by itself, and swells towards yellow and back.
    float heat = clamp((ground.r - ground.g - 0.36) * 7.0, 0.0, 1.0);
    if (heat > 0.0)
        lit = mix(lit, vec3(1.0, 0.5 + 0.16 * wave(time * 0.2 + dot(position.xz, vec2(0.13, 0.09))), 0.16), heat);
    result = vec4(mix(lit, fogColor, haze), 1);
}
#endif
