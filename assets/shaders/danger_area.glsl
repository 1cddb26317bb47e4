// The ground that a hazard strikes: a bright rim around stripes that creep inwards.
#pragma blend alpha
#pragma cull off
#pragma queue 2950
#include "surface.inc"

#ifdef FRAGMENT
uniform vec4 _Color = vec4(1);

void main()
{
    float radius = length(uv.xy * 2.0 - 1.0);
    float rim = smoothstep(0.88, 0.9, radius);
    float stripes = smoothstep(0.4, 0.6, abs(fract(radius * 2.5 + time * 0.7) * 2.0 - 1.0));
    float cover = mix(radius * (0.3 + 0.15 * stripes), 0.85 + 0.15 * sin(time * 6.0), rim);

    // It ends at the foot of a cliff: up there it would be torn.
    vec3 face = cross(dFdx(position), dFdy(position));
    cover *= step(0.6 * length(face), abs(face.y));
    result = vec4(_Color.rgb, _Color.a * cover * (1.0 - smoothstep(0.98, 1.0, radius)));
}
#endif
