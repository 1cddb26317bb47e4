// The soft shade under a figure. It is flat and the ground is not, so its rim is drawn as if it lay nearer to the eye.
#pragma blend alpha
#include "surface.inc"

#ifdef FRAGMENT
uniform vec4 _Color = vec4(1);

void main()
{
    float away = length(uv.xy * 2.0 - 1.0);
    result = _Color * color;
    result.a *= 1.0 - smoothstep(0.19, 1.0, away);

    // Its middle stays below the feet.
    vec4 nearer = viewProjection * vec4(position + 0.2 * away * away * normalize(eye - position), 1);
    gl_FragDepth = 0.5 * nearer.z / nearer.w + 0.5;
}
#endif
