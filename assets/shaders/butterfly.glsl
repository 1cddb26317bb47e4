// Two pairs of beating wings in the vertex colour, for a particle.
#pragma blend alpha
#pragma cull off
#include "surface.inc"

#ifdef FRAGMENT
void main()
{
    vec2 at = uv.xy * 2.0 - 1.0;
    at.x = abs(at.x) / (0.62 + 0.38 * wave(time * 4.3 + position.y * 0.4));
    float wings = min(length(at - vec2(0.5, 0.3)) / 0.5, length(at - vec2(0.36, -0.4)) / 0.38);
    result = vec4(color.rgb * mix(1.0, 0.6, step(0.78, wings)), color.a * (1.0 - smoothstep(0.92, 1.0, wings)));
}
#endif
