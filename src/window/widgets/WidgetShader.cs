/*
 * Holds the GLSL that turns widget vertices into pixels for WidgetRenderer. The vertex stage maps
 * positions to clip space and passes the rest on; the fragment stage chooses by style.x between a
 * distance-field letter, a plain picture and one whose alpha must first be divided out. It then
 * rounds corners, greys, and multiplies by alpha, as the renderer's premultiplied blending needs.
 */
namespace SceneEngine.Window;

/// <summary>The one shader for pictures and letters; its inputs are the members of <see cref="WidgetVertex"/>.</summary>
internal static class WidgetShader
{
    /// <summary>
    /// Position 0 maps to -1 and screenSize to 1, so y counts from the bottom, as in the scissor.
    /// Flat outputs come from one vertex of a triangle.
    /// </summary>
    public const string Vertex = """
        #version 330
        layout(location = 0) in vec2 inPosition;
        layout(location = 1) in vec2 inUv;
        layout(location = 2) in vec4 inColor;
        layout(location = 3) in vec3 inStyle;
        layout(location = 4) in vec4 inBox;
        uniform vec2 screenSize;
        out vec2 uv;
        out vec2 inside;
        flat out vec4 color;
        flat out vec3 style;
        flat out vec2 halfSize;

        void main()
        {
            uv = inUv;
            inside = inBox.xy;
            color = inColor;
            style = inStyle;
            halfSize = inBox.zw;
            gl_Position = vec4(inPosition / screenSize * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    /// <summary>
    /// Coverage is 0.5 on an edge. With halfSize (50, 20) and radius 8, the point (50, 0) gives
    /// corner (8, -12) and distance 0.
    /// </summary>
    public const string Fragment = """
        #version 330
        in vec2 uv;
        in vec2 inside;
        flat in vec4 color;
        flat in vec3 style;
        flat in vec2 halfSize;
        uniform sampler2D picture;
        out vec4 result;

        // How much of this pixel lies where the distance is positive.
        float coverage(float distance)
        {
            float perPixel = length(vec2(dFdx(distance), dFdy(distance)));
            return clamp(distance / max(perPixel, 1e-5) + 0.5, 0.0, 1.0);
        }

        void main()
        {
            float edge = style.x, greyscale = style.y, radius = style.z;
            vec4 texel = texture(picture, uv);
            if (edge < 0.0)
                texel.rgb /= max(texel.a, 1e-3);
            vec4 shade = color * (edge > 0.0 ? vec4(1.0, 1.0, 1.0, coverage(texel.r - edge)) : texel);
            if (radius > 0.0)
            {
                vec2 corner = abs(inside) - halfSize + radius;
                shade.a *= coverage(radius - length(max(corner, 0.0)) - min(max(corner.x, corner.y), 0.0));
            }

            vec3 grey = vec3(dot(shade.rgb, vec3(0.299, 0.587, 0.114)));
            result = vec4(mix(shade.rgb, grey, greyscale) * shade.a, shade.a);
        }
        """;
}
