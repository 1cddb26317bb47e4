// A round spot in the vertex colour: particles that have no picture.
#pragma blend alpha
#pragma cull off
#include "surface.inc"

#ifdef FRAGMENT
uniform vec4 _Color = vec4(1);
uniform float _Softness = 0.3;

void main()
{
    result = _Color * color;
    result.a *= 1.0 - smoothstep(0.99 - _Softness, 1.0, length(uv.xy * 2.0 - 1.0));
}
#endif
