// Replacement for baking: white where the sun reaches the ground, black where it does not.
#include "surface.inc"

#ifdef FRAGMENT
#include "light.inc"

void main()
{
    result = vec4(vec3(step(1.0 - 0.5 * shadowStrength, sunshine(-0.2))), 1);
}
#endif
