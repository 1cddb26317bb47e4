// A restless patch of foam on a flat square, for a rock to stand in.
#pragma blend alpha
#pragma queue 2901
#include "surface.inc"

#ifdef FRAGMENT
#include "light.inc"

uniform vec4 _FoamColor = vec4(0.965, 1, 0.973, 1);

void main()
{
    float away = length(uv.xy * 2.0 - 1.0)
        + 0.05 * (wave(position.x * 0.9 + time * 0.21) + wave(position.z * 1.1 - time * 0.17) + wave(time * 0.16));
    float edge = fwidth(away);
    result = vec4(fogged(shaded(_FoamColor.rgb, sunshine(-0.1), 1.0)), 1.0 - smoothstep(0.82 - edge, 0.82 + edge, away));
}
#endif
