// Models: characters, plants and props. The vertex colour's red darkens corners.
#pragma tag Target
#include "surface.inc"

#ifdef FRAGMENT
#include "light.inc"
#include "paint.inc"

#ifdef SKINNED
uniform float _Brightness = 1.0;
uniform float _UseBakedShadows = 0.0;
uniform float _MapSize = 1.0;
uniform sampler2D _ShadowMapTex;
#endif

void main()
{
    vec3 surface = paint();
    float sun = sunshine(0.25);
#ifdef SKINNED
    surface *= _Brightness;
    if (_UseBakedShadows > 0.0)
        sun *= textureLod(_ShadowMapTex, position.xz / _MapSize, 0.0).a;
#endif
    result = vec4(fogged(mix(shaded(surface, sun, color.r), surface, glow())), 1);
}
#endif
