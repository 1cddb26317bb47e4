namespace SceneEngine.Window;

/// <summary>
/// A pixel that stands out from one neighbour on each axis is the corner of a step, and takes on some of both. What stands out
/// on one axis alone is a straight edge, and stays sharp.
/// </summary>
internal static class EdgeFilterShader
{
    /// <summary>One triangle over the whole window.</summary>
    public const string Vertex = """
        #version 330
        void main()
        {
            gl_Position = vec4(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0, 0.0, 1.0);
        }
        """;

    // Five plain look-ups: filtered ones, and a walk along the edge, cost three times as much and look no better.
    public const string Fragment = """
        #version 330
        uniform sampler2D texture0;
        out vec4 result;

        ivec2 last;

        vec3 at(int x, int y) { return texelFetch(texture0, clamp(ivec2(gl_FragCoord.xy) + ivec2(x, y), ivec2(0), last), 0).rgb; }

        float strength(vec3 difference) { return abs(dot(difference, vec3(0.3, 0.59, 0.11))); }

        void main()
        {
            last = textureSize(texture0, 0) - 1;
            vec3 own = at(0, 0);
            vec3 left = at(-1, 0) - own, right = at(1, 0) - own, below = at(0, -1) - own, above = at(0, 1) - own;
            vec3 level = strength(left) > strength(right) ? left : right;
            vec3 upright = strength(below) > strength(above) ? below : above;
            float weak = min(strength(level), strength(upright)), strong = max(strength(level), strength(upright));
            result = vec4(own + (level + upright) * (0.17 * weak / max(strong, 0.02)), 1.0);
        }
        """;
}
