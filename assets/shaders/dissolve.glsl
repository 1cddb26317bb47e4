// A lit model over which a glowing front runs as the amount goes from 0 to 1. A weapon gleams: the front runs up it, from the
// grip to the tip, and leaves it whole. With _Vanishes the front follows the map's red from dark to light, and leaves nothing.
#pragma tag Target
#pragma repeat _DissolveMap
#define AT_REST
#include "model.inc"

#ifdef VERTEX
void main() { findModelCorner(); }
#else
uniform float _DissolveAmount = 0.0;
uniform sampler2D _DissolveMap;
uniform float _Vanishes = 0.0;
uniform vec4 _GlowColor = vec4(1);
uniform vec4 _OuterEdgeColor = vec4(1);
uniform vec4 _InnerEdgeColor = vec4(1);
uniform float _UseEdgeColorRamp = 0.0;
uniform sampler2D _EdgeColorRamp;

// The metres below and above the grip that the weapons take up.
const float lowest = -0.5;
const float highest = 1.1;

void main()
{
    // A gleam must fit on the head of a spear, while whole figures vanish behind a broad front.
    float width = _Vanishes > 0.0 ? 0.2 : 0.018;

    // Models have only a palette's coordinates, so the map is laid over them from the side.
    float height = _Vanishes > 0.0
        ? texture(_DissolveMap, vec2(position.x + position.z, position.y) * 0.5).r
        : (atRest.y + atRest.z - lowest) / (highest - lowest);
    float beforeFront = (height - mix(-2.0 * width, 1.0 + 2.0 * width, _DissolveAmount)) / width;
    if (beforeFront < 0.0 && _Vanishes > 0.0)
        discard;

    float away = min(abs(beforeFront), 1.0);
    vec3 edge = mix(_InnerEdgeColor.rgb, _OuterEdgeColor.rgb, away);
    edge = mix(edge, texture(_EdgeColorRamp, vec2(away, 0.5)).rgb, _UseEdgeColorRamp);
    vec3 lit = litModel().rgb + _GlowColor.rgb * 0.4 * (1.0 - min(abs(beforeFront) * 0.5, 1.0));
    result = vec4(mix(edge, lit, smoothstep(0.6, 1.0, away)), 1);
}
#endif
