// A light that is dimmed and brightened from outside.
#pragma shadows off
#include "surface.inc"

#ifdef FRAGMENT
uniform vec4 _Color = vec4(1);
uniform float _Multiplier = 1.0;

void main()
{
    result = vec4(fogged(_Color.rgb * _Multiplier), 1);
}
#endif
