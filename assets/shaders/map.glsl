// A tile of the island map. Whatever is painted in the sea's colours moves: swell runs up the shallows, and crests drift.
#pragma shadows off
#include "surface.inc"

#ifdef FRAGMENT
uniform sampler2D _MainTex;

// From 0 up to 1 and back, once for each whole number.
float swing(float x)
{
    return abs(fract(x) * 2.0 - 1.0);
}

void main()
{
    vec3 paint = texture(_MainTex, uv.xy).rgb;
    float water = smoothstep(0.14, 0.24, paint.b - paint.r) * (1.0 - smoothstep(0.08, 0.14, abs(paint.b - paint.g)));

    // The shallower the water, the more red its paint has, so a phase that follows red travels towards the shore.
    float swell = swing(paint.r * 4.0 - time * 0.3) * smoothstep(0.15, 0.3, paint.r);

    // Each cell holds one crest, which rises, drifts and sinks in its own time. None reaches the edge of the tile.
    vec2 grid = uv.xy * vec2(4.0, 7.0);
    vec2 cell = floor(grid);
    float chance = fract(dot(cell, vec2(0.7549, 0.5698)) + cell.x * cell.y * 0.37);
    float age = fract(time * 0.16 + chance * 7.0);
    vec2 at = fract(grid) - vec2(0.3 + age * 0.4, 0.25 + chance * 0.5);
    float line = abs(at.y - 0.07 * swing(at.x * 6.0) * swing(at.x * 6.0));
    float crest = (1.0 - smoothstep(0.012, 0.04, line)) * (1.0 - smoothstep(0.12, 0.24, abs(at.x))) * (1.0 - swing(age));

    result = vec4(mix(paint, vec3(1.0), water * (swell * 0.2 + crest * 0.6)), 1.0);
}
#endif
