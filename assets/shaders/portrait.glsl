// Replaces the lit shader in portraits: the same friendly light from above, wherever the model stands.
#include "surface.inc"

#ifdef FRAGMENT
#include "paint.inc"

void main()
{
    vec3 lamp = normalize(normalize(eye - position) + vec3(0, 0.8, 0));
    float light = (0.5 + 0.6 * max(dot(normalize(normal), lamp), 0.0)) * mix(1.0, color.r, 0.6);
    result = vec4(paint() * mix(sqrt(light), 1.0, glow()), 1);
}
#endif
