// Tall models: a tree that would hide the player loses its whole crown and keeps its foot, and in all else a window opens.
#pragma tag Target
#define ROOTED
#include "model.inc"

#ifdef FRAGMENT
// The point that is to be seen, and the window's radius there.
uniform vec4 _Focus = vec4(0);

// Of a plant's crown: its radius and the height of its middle, in metres, and the share of it that stays. Nothing for what gets
// a window.
uniform vec3 _Crown = vec3(0);

// Metres of a plant's trunk that stay, how far that reaches from its root, and what lies lower than anything that fades.
const float FOOT = 0.5;
const float TRUNK = 0.3;
const float LITTER = 0.35;

// Pixels fade in the order of a regular raster, whose half is a chequerboard: that looks like a veil and not like dots.
float raster(vec2 pixel)
{
    vec2 at = mod(floor(pixel), 2.0);
    return 0.5 * abs(at.x - at.y) + 0.25 * at.y;
}

void main()
{
    vec3 sight = _Focus.xyz - eye;
    float grain = raster(gl_FragCoord.xy) + 0.25 * raster(gl_FragCoord.xy * 0.5) + 0.03;
    if (_Crown.x > 0.0)
    {
        vec3 crown = root + vec3(0, _Crown.y, 0) - eye;
        float along = dot(crown, sight) / dot(sight, sight);
        float aside = length(crown - sight * along);
        float hides = _Focus.w > 0.0 && along < 1.0 ? clamp((_Crown.x - aside) * 15.0, 0.0, 1.0 - _Crown.z) : 0.0;
        float high = position.y - root.y;
        float beyond = max(high - FOOT, min(high - LITTER, distance(position.xz, root.xz) - TRUNK));
        if (grain < min(hides, beyond * 3.0))
            discard;
    }
    else
    {
        float along = dot(position - eye, sight) / dot(sight, sight);
        float aside = length(position - eye - sight * along) / max(along * _Focus.w, 1e-4);
        if (along < 0.95 && position.y > _Focus.y && aside < 0.94 + 0.06 * grain)
            discard;
    }
    result = litModel();
}
#endif
