// A restless patch of foam on a flat square, for a rock to stand in, or a ring that runs out from whatever swims.
#pragma blend alpha
#pragma queue 2901
#include "surface.inc"

#ifdef FRAGMENT
#include "light.inc"

uniform vec4 _FoamColor = vec4(0.965, 1, 0.973, 1);

// How far its edge has drawn in, how much of it shows, and how much of what lies within the edge.
uniform float _VertexPos = 0.0;
uniform float _WaveAlpha = 1.0;
uniform float _GroundAlpha = 1.0;

void main()
{
    float away = length(uv.xy * 2.0 - 1.0)
        + 0.05 * (wave(position.x * 0.9 + time * 0.21) + wave(position.z * 1.1 - time * 0.17) + wave(time * 0.16));
    float edge = fwidth(away);
    vec2 past = smoothstep(-edge, edge, away + _VertexPos - vec2(0.82, 0.72));
    float foam = (1.0 - past.x) * mix(past.y, 1.0, _GroundAlpha) * _WaveAlpha;
    result = vec4(fogged(shaded(_FoamColor.rgb, vec3(0, 1, 0), sunshine(-0.1), 1.0)), foam);
}
#endif
