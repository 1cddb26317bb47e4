// Letters in the world, out of a font's distance field. The third part of uv is the distance at which a letter ends.
#pragma blend alpha
#pragma cull off
#include "surface.inc"

#ifdef FRAGMENT
uniform sampler2D _MainTex;

void main()
{
    float inside = texture(_MainTex, uv.xy).r - uv.z;
    result = color * vec4(1, 1, 1, clamp(inside / max(fwidth(inside), 1e-4) + 0.5, 0.0, 1.0));
}
#endif
