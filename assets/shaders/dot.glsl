// A round spot in the vertex colour: particles that have no picture. A particle's first custom value hollows it into a ring.
#pragma blend alpha
#pragma cull off
#define CUSTOM
#include "surface.inc"

#ifdef FRAGMENT
uniform vec4 _Color = vec4(1);
uniform float _Softness = 0.3;

// How far the place's light tints it. Sparks and flames shine by themselves.
uniform float _Lit = 0.0;

void main()
{
    result = _Color * color;
    result.rgb *= mix(vec3(1), sqrt(min(daylight(vec3(0, 1, 0), clearSky, 1.0), 1.0)), _Lit);
    float radius = length(uv.xy * 2.0 - 1.0);
    result.a *= (1.0 - smoothstep(0.99 - _Softness, 1.0, radius)) * smoothstep(custom.x - 0.15, custom.x, radius);
}
#endif
