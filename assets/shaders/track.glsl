// The belt of a robot's track: treads that slide along it, in metres a second.
#pragma tag Target
#define AT_REST
#include "surface.inc"

#ifdef FRAGMENT
#include "light.inc"

uniform vec4 _Color = vec4(1);
uniform float _SlideYSpeed = 0.0;

void main()
{
    float along = atRest.z - sign(atRest.z) * atRest.y * 0.6 * step(0.3, abs(atRest.z));
    float tread = smoothstep(0.35, 0.65, abs(fract((along - time * _SlideYSpeed) * 7.0) * 2.0 - 1.0));
    result = vec4(fogged(shaded(_Color.rgb * (1.0 + 1.2 * tread), normalize(normal), sunshine(0.25), color.r)), 1);
}
#endif
