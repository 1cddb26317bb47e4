// The sky: a gradient from the horizon upwards, painted only where nothing else is.
#pragma queue 2500
#pragma cull off
#pragma shadows off
#include "surface.inc"

#ifdef FRAGMENT
uniform vec4 _ZenithColor = vec4(0.36, 0.68, 0.93, 1);
uniform vec4 _HorizonColor = vec4(0.85, 0.96, 0.97, 1);

void main()
{
    result = mix(_HorizonColor, _ZenithColor, sqrt(max(normalize(position - eye).y, 0.0)));
}
#endif
