// A path on the island map that is revealed along its length.
// A progress p above 0 shows the first p of it, one below 0 the last −p; the rest has the other colour.
#pragma blend alpha
#pragma cull off
#pragma queue 2950
#include "surface.inc"

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec4 tiling_MainTex;
uniform vec4 _ProgressColor = vec4(1);
uniform vec4 _OtherColor = vec4(0);
uniform float _ProgressDirection = 1.0;

// The share of each repetition that the picture fills; the rest is a gap.
uniform float _Fill = 1.0;

void main()
{
    float along = _ProgressDirection > 0.0 ? uv.x : 1.0 - uv.x;
    vec4 tint = along < abs(_ProgressDirection) ? _ProgressColor : _OtherColor;

    vec2 tiled = tile(uv.xy, tiling_MainTex);
    vec2 at = vec2((fract(tiled.x) - 0.5) / _Fill + 0.5, tiled.y);
    result = textureGrad(_MainTex, at, dFdx(tiled), dFdy(tiled)) * tint;
    result.a *= step(abs(at.x - 0.5), 0.5);
}
#endif
