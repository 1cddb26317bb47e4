// Models: characters, plants and props. The vertex colour's red darkens corners.
#pragma tag Target
#include "surface.inc"

#ifdef FRAGMENT
#include "light.inc"
#include "paint.inc"

// Metres above a surface within which nothing shades it. A floor that casts no shadows itself takes −0.2.
uniform float _ShadowClearance = 0.25;

#ifdef SKINNED
uniform float _Brightness = 1.0;
uniform float _UseBakedShadows = 0.0;
uniform float _MapSize = 1.0;
uniform sampler2D _ShadowMapTex;
#endif

void main()
{
    vec3 surface = paint();
    float sun = sunshine(_ShadowClearance);
#ifdef SKINNED
    surface *= _Brightness;
    if (_UseBakedShadows > 0.0)
        sun *= textureLod(_ShadowMapTex, position.xz / _MapSize, 0.0).a;
#endif
    result = vec4(fogged(mix(shaded(surface, sun, color.r), surface, glow())), 1);
}
#endif
