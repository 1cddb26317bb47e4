// Replacement for baking: the colour of the light that falls on the ground, shadows aside.
#include "surface.inc"

#ifdef FRAGMENT
#include "light.inc"

void main()
{
    result = vec4(shaded(vec3(1), 1.0, 1.0), 1);
}
#endif
