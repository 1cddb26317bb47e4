// Tall models, such as trees: a round window opens in them where they would hide the player.
#pragma tag Target
#include "model.inc"

#ifdef FRAGMENT
// The point that is to be seen, and the window's radius there.
uniform vec4 _Focus = vec4(0);

void main()
{
    vec3 sight = _Focus.xyz - eye;
    float along = dot(position - eye, sight) / dot(sight, sight);
    float aside = length(position - eye - sight * along) / max(along * _Focus.w, 1e-4);
    float grain = fract(dot(floor(gl_FragCoord.xy), vec2(0.7549, 0.5698)));
    if (along < 0.95 && position.y > _Focus.y && aside < 0.8 + 0.2 * grain)
        discard;
    result = litModel();
}
#endif
