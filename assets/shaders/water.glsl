// The sea in bands: foam, lagoon, open water, the deep. The vertex colour's alpha runs from 0 at the shore to 1.
#pragma blend alpha
#pragma queue 2900
#pragma tag Ambient
#include "surface.inc"

#ifdef FRAGMENT
#include "light.inc"

uniform vec4 _FoamColor = vec4(0.965, 1, 0.973, 1);
uniform vec4 _ShallowColor = vec4(0.553, 0.902, 0.831, 0.9);
uniform vec4 _OpenColor = vec4(0.263, 0.776, 0.761, 1);
uniform vec4 _DeepColor = vec4(0.122, 0.616, 0.69, 1);

// A soft zigzag between −1 and 1 with period 1: as good as a sine for waves, and cheaper without a graphics card.
float wave(float phase)
{
    float ramp = abs(fract(phase) * 2.0 - 1.0);
    return ramp * ramp * (6.0 - 4.0 * ramp) - 1.0;
}

void main()
{
    float swell = wave(position.x * 0.23 + position.z * 0.11 + time * 0.09)
        + wave(position.z * 0.31 - position.x * 0.13 - time * 0.07);
    float depth = color.a + (0.018 * swell + 0.025 * wave(time * 0.18)) * min(color.a * 8.0, 1.0);
    float edge = fwidth(depth) + 1e-4;
    vec4 past = smoothstep(-edge, edge, depth - vec4(0.09, 0.36, 0.39 + 0.008 * swell, 0.85));

    vec4 water = mix(mix(_FoamColor, _ShallowColor, past.x), _FoamColor, past.y);
    water = mix(mix(water, _OpenColor, past.z), _DeepColor, past.w);

    float glint = wave(position.z * 0.9 + swell * 0.12 + time * 0.05) + wave(position.x * 0.3 + position.z * 0.37 - time * 0.04);
    water.rgb = mix(water.rgb, _ShallowColor.rgb, past.z * smoothstep(1.86, 1.89, glint));

    result = vec4(fogged(shaded(water.rgb, sunshine(-0.1), 1.0)), water.a * smoothstep(0.0, 0.012, color.a));
}
#endif
