// Replacement for baking: white where the sun reaches the ground, black where it does not.
#include "surface.inc"

#ifdef FRAGMENT
#include "light.inc"

void main()
{
    result = vec4(vec3(step(0.8, sunshine(-0.2))), 1);
}
#endif
