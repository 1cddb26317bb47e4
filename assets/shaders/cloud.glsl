// A cloud over the island map: it sways a little and throws a shadow. The picture is shrunk to leave room for both.
#pragma blend alpha
#pragma cull off
#include "surface.inc"

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform vec4 _ShadowColor = vec4(0.03, 0.2, 0.27, 0.2);
uniform float _Phase = 0.0;

vec4 cloudAt(vec2 at)
{
    vec2 within = step(0.0, at) * step(at, vec2(1));
    return texture(_MainTex, at) * vec4(1, 1, 1, within.x * within.y);
}

void main()
{
    vec2 at = (uv.xy - 0.5) * 1.2 + 0.5 + vec2(0.025 * sin(time * 0.23 + _Phase), 0.012 * sin(time * 0.31 + 2.0 * _Phase));
    vec4 cloud = cloudAt(at);
    float shadow = cloudAt(at + vec2(-0.025, 0.08)).a * _ShadowColor.a * (1.0 - cloud.a);
    float cover = cloud.a + shadow;
    result = vec4((cloud.rgb * cloud.a + _ShadowColor.rgb * shadow) / max(cover, 1e-4), cover) * _Color;
}
#endif
