// A body and two pairs of beating wings in the vertex colour, for a particle.
#pragma blend alpha
#pragma cull off
#include "surface.inc"

#ifdef FRAGMENT
// How far out on a wing that grows from the body along an axis: 1 at its edge.
float wing(vec2 at, vec2 axis, float reach)
{
    float along = max(dot(at, axis), 0.001);
    float aside = dot(at, vec2(-axis.y, axis.x)) / along;
    return along / reach + 0.8 * aside * aside;
}

void main()
{
    vec2 at = uv.xy * 2.0 - 1.0;
    float body = abs(at.x) * 11.0 + abs(at.y) * 1.9;
    at.x = abs(at.x) / (0.7 + 0.3 * wave(time * 4.3 + position.y * 0.4));
    float wings = min(wing(at, vec2(0.76, 0.65), 1.2), wing(at, vec2(0.72, -0.69), 0.85));
    float edge = max(step(0.8, wings), step(body, 1.0));
    result = vec4(color.rgb * mix(1.0, 0.55, edge), color.a * (1.0 - smoothstep(0.92, 1.0, min(wings, body))));
}
#endif
