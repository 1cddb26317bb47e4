// Tall models: a tree or cliff that would hide the player fades as a whole and keeps its foot, and in all else a window opens.
#pragma tag Target
#include "model.inc"

// The point that is to be seen, and the window's radius there.
uniform vec4 _Focus = vec4(0);

// Of what fades as a whole, such as a plant's crown: its radius and the height of its middle, in metres of its model. What gets a
// window has none. Last, the share that stays.
uniform vec3 _Crown = vec3(0);

// The share of the window's radius that opens. What is to be read, or is walked through, opens no farther than it must.
uniform float _Window = 1.0;

// Of a plant x says how much of its crown goes, y how far above and around its foot this is. Of all else x to z are metres
// aside from the line of sight, and w the share of the way from the eye to the focus.
varying vec4 veil;

#ifdef VERTEX
// Metres of a plant's trunk that stay, how far that reaches from its root, and what lies lower than anything that fades.
const float FOOT = 1.2;
const float TRUNK = 0.3;
const float LITTER = 0.35;

// Metres below the eye within which a crown's leaves would cover half the picture.
const float CLOSE = 2.0;

// The lowest and the highest corner of the model's mesh.
uniform vec4 box[2];

// Metres around that box in which the line of sight counts as hidden, and the share of it for which a window opens wholly.
const float MARGIN = 0.5;
const float HIDDEN = 0.12;

// The share of the window that opens. What the line of sight misses hides nothing, and would only show that it is hollow.
float opening(vec3 sight, float size)
{
    mat4 toModel = inverse(instanceMatrix);
    vec3 from = (toModel * vec4(eye, 1)).xyz;
    vec3 way = (toModel * vec4(sight, 0)).xyz + 1e-5;
    vec3 low = (box[0].xyz - MARGIN / size - from) / way;
    vec3 high = (box[1].xyz + MARGIN / size - from) / way;
    vec3 enters = min(low, high);
    vec3 leaves = max(low, high);
    float hidden = min(min(leaves.x, leaves.y), min(leaves.z, 0.9)) - max(max(enters.x, enters.y), enters.z);
    return smoothstep(0.0, HIDDEN, hidden) + 0.001;
}

void main()
{
    findModelCorner();
    vec3 sight = _Focus.xyz - eye;
    vec3 root = instanceMatrix[3].xyz;
    float size = length(instanceMatrix[1].xyz);
    vec3 seen = (_Crown.x > 0.0 ? root + vec3(0, _Crown.y * size, 0) : position) - eye;
    float along = dot(seen, sight) / dot(sight, sight);
    veil = vec4(seen - sight * along, along);
    if (_Crown.x > 0.0)
    {
        float clear = along < 1.0 ? length(veil.xyz) : length(seen);
        bool isFromAbove = sight.y < -0.5 * length(sight);
        if (isFromAbove)
            clear = min(clear, length(seen) - CLOSE);
        float hides = _Focus.w > 0.0 ? clamp((_Crown.x * size - clear) * 15.0, 0.0, 1.0 - _Crown.z) : 0.0;
        float high = position.y - root.y;
        veil.xy = vec2(hides, 3.0 * max(high - FOOT, 4.0 * min(high - LITTER, distance(position.xz, root.xz) - TRUNK)));
    }
    else
        veil.xyz /= opening(sight, size);
}
#else
// Pixels fade in the order of a regular raster, whose half is a chequerboard: that looks like a veil and not like dots.
float raster(vec2 pixel)
{
    vec2 at = mod(floor(pixel), 2.0);
    return 0.5 * abs(at.x - at.y) + 0.25 * at.y;
}

void main()
{
    float grain = raster(gl_FragCoord.xy) + 0.25 * raster(gl_FragCoord.xy * 0.5) + 0.03;
    bool isHiding = _Crown.x > 0.0
        ? grain < min(veil.x, veil.y)
        : veil.w < 0.95 && position.y > _Focus.y && length(veil.xyz) < (0.94 + 0.06 * grain) * veil.w * _Focus.w * _Window
            && grain < 1.0 - _Crown.z;
    if (isHiding)
        discard;
    result = litModel();
}
#endif
