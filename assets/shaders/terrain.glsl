// The ground: a base texture and four more, blended by the splat map. The third texture coordinate is the baked sunshine.
// Drawn after the models, whose pixels it then need not paint.
#pragma queue 2100
#pragma shadows off
#pragma tag Ambient
#pragma clear _SplatMap
#pragma repeat _GroundTexture
#pragma repeat _TextureA
#pragma repeat _TextureB
#pragma repeat _TextureC
#pragma repeat _TextureD
#include "surface.inc"

#ifdef FRAGMENT
#include "light.inc"

uniform sampler2D _SplatMap;
uniform sampler2D _GroundTexture;
uniform sampler2D _TextureA;
uniform sampler2D _TextureB;
uniform sampler2D _TextureC;
uniform sampler2D _TextureD;
uniform float _MapSize = 1.0;
uniform float _Tiling = 0.125;
uniform float _UseBakedShadows = 0.0;

void main()
{
    // Raising the weights to the fourth power turns the splat map's blur into the clean edges of a painted toy.
    vec4 layers = textureLod(_SplatMap, uv.xy, 0.0).argb;
    float base = max(1.0 - dot(layers, vec4(1)), 0.0);
    base *= base;
    base *= base;
    layers *= layers;
    layers *= layers;
    float sum = base + dot(layers, vec4(1));
    base /= sum;
    layers /= sum;

    // Most pixels show one layer; the others are not fetched.
    const float faint = 0.004;
    vec2 at = position.xz * (_MapSize * _Tiling);
    vec3 ground = vec3(0);
    if (base > faint) ground += base * textureLod(_GroundTexture, at, 0.0).rgb;
    if (layers.x > faint) ground += layers.x * textureLod(_TextureA, at, 0.0).rgb;
    if (layers.y > faint) ground += layers.y * textureLod(_TextureB, at, 0.0).rgb;
    if (layers.z > faint) ground += layers.z * textureLod(_TextureC, at, 0.0).rgb;
    if (layers.w > faint) ground += layers.w * textureLod(_TextureD, at, 0.0).rgb;

    float sun = sunshine(-0.2) * mix(1.0, uv.z, _UseBakedShadows);
    result = vec4(fogged(shaded(ground * color.rgb, sun, 1.0)), 1);
}
#endif
