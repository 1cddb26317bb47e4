// A round glow that adds the vertex colour to what lies behind.
#pragma blend additive
#pragma cull off
#include "surface.inc"

#ifdef FRAGMENT
void main()
{
    result = color * vec4(1, 1, 1, 1.0 - smoothstep(0.0, 1.0, length(uv.xy * 2.0 - 1.0)));
}
#endif
