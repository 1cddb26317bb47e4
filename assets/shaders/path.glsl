// A path on the island map that is revealed along its length.
// A progress p above 0 shows the first p of it, one below 0 the last −p; the rest has the other colour.
#pragma blend alpha
#pragma cull off
#pragma queue 2950
#include "surface.inc"

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec4 tiling_MainTex;
uniform vec4 _ProgressColor = vec4(1);
uniform vec4 _OtherColor = vec4(0);
uniform float _ProgressDirection = 1.0;

void main()
{
    float along = _ProgressDirection > 0.0 ? uv.x : 1.0 - uv.x;
    vec4 tint = along < abs(_ProgressDirection) ? _ProgressColor : _OtherColor;
    result = texture(_MainTex, tile(uv.xy, tiling_MainTex)) * tint;
}
#endif
