// The sea in bands: foam, lagoon, open water, the deep. The vertex colour's alpha runs from 1 at the shore to 0 in the deep;
// the third texture coordinate goes on from 0 up the land.
#pragma blend alpha
#pragma queue 2900
#pragma tag Ambient
#include "surface.inc"

#ifdef FRAGMENT
#include "light.inc"

uniform vec4 _FoamColor = vec4(0.965, 1, 0.973, 1);
uniform vec4 _ShallowColor = vec4(0.553, 0.902, 0.831, 0.9);
uniform vec4 _OpenColor = vec4(0.263, 0.776, 0.761, 1);
uniform vec4 _DeepColor = vec4(0.122, 0.616, 0.69, 1);

// 1 for lava, which needs no light.
uniform float _Glow = 0.0;

// The patterns are calculated, not fetched: of these textures only the offsets count. They move the swell, the two grids
// that glint where they meet, and the dashes of the outer foam.
uniform sampler2D _Tex;
uniform sampler2D _Sparkle1;
uniform sampler2D _Sparkle2;
uniform sampler2D _MainTex;
uniform sampler2D _SecondTex;
uniform vec4 tiling_Tex;
uniform vec4 tiling_Sparkle1;
uniform vec4 tiling_Sparkle2;
uniform vec4 tiling_MainTex;
uniform vec4 tiling_SecondTex;

// How far the edge has drawn back, as a share of the depth; how much of the outer foam shows; how much the shallows hide.
uniform float _VertexPos = 0.0;
uniform float _WaveAlpha = 1.0;
uniform float _GroundAlpha = 1.0;

void main()
{
    vec2 at = position.xz;
    float swell = wave(at.x * 0.23 + at.y * 0.11 + time * 0.05 + tiling_Tex.w) + wave(at.y * 0.31 - at.x * 0.13 - time * 0.07);
    float tide = 0.05 + 0.035 * wave(time * 0.16 + (at.x + at.y) * 0.03) + _VertexPos;
    float depth = 1.0 - color.a - uv.z + 0.009 * swell - tide;
    float dashes = wave(at.x * 0.37 + at.y * 0.21 + tiling_MainTex.w) + wave(at.y * 0.43 - at.x * 0.17 + tiling_SecondTex.w);
    float outerFoam = 0.011 * _WaveAlpha * clamp(dashes + 0.7, 0.0, 1.5);

    float edge = fwidth(depth) + 1e-4;
    vec4 past = smoothstep(-edge, edge, depth - vec4(0.055 + 0.012 * dashes, 0.38 - outerFoam, 0.38 + outerFoam, 0.8));
    vec4 water = mix(mix(_FoamColor, _ShallowColor * vec4(1, 1, 1, _GroundAlpha), past.x), _FoamColor, past.y);
    water = mix(mix(water, _OpenColor, past.z), _DeepColor, past.w);

    float glint = wave(at.y * 1.1 + swell * 0.21 + tiling_Sparkle1.z + tiling_Sparkle1.w)
        + wave(at.x * 0.27 + at.y * 0.33 + dashes * 0.13 + tiling_Sparkle2.w) + 0.12 * swell;
    water.rgb = mix(water.rgb, _ShallowColor.rgb, past.z * smoothstep(1.93, 1.97, glint));
    vec3 lit = mix(shaded(water.rgb, vec3(0, 1, 0), sunshine(-0.1), 1.0), water.rgb, _Glow);
    result = vec4(fogged(lit), water.a * smoothstep(-edge, edge, depth));
}
#endif
