namespace Engine;

/// <summary>
/// Light for figures: one lamp from the upper left, two hard steps, a rim, an outline in a dark tone of the surface.
/// All of it is prepared for each corner; a pixel only places the edges, as software drawing pays for every instruction there.
/// </summary>
sealed class FigureProgram
{
    public const int MostNodes = 64;

    const string Vertex = """
        #version 330
        layout(location = 0) in vec3 position; layout(location = 1) in vec3 normal; layout(location = 2) in vec4 tint; layout(location = 3) in vec2 at; layout(location = 4) in vec3 part;
        uniform vec4 bones[192];    // three rows for each node, relative to the figure's foot
        uniform vec4 place;         // foot on the page and size of a unit there, in halves of the page
        uniform vec4 look;          // sine and cosine of the look from above, width of a line, depth of a unit
        uniform vec4 wind;          // time, size of the figure, drag along x and z
        uniform vec4 flash;
        uniform vec4 base;
        out vec4 lit; out vec3 dark; out vec4 edge; out vec2 uv;
        const vec3 lamp = normalize(vec3(-0.52, 0.50, -0.70));

        vec3 seen(vec3 v) { return vec3(v.x, v.y * look.y + v.z * look.x, v.z * look.y - v.y * look.x); }

        void main()
        {
            int node = int(part.x + 0.5) * 3;
            vec4 a = bones[node], b = bones[node + 1], c = bones[node + 2], p = vec4(position, 1.0);
            vec3 l = vec3(dot(a, p), dot(b, p), dot(c, p));
            float size = wind.y, sway = part.y, time = wind.x * 3.1;
            vec3 small = l / size;
            l.xz += sway * size * (vec2(sin(time + small.y * 4.0), cos(time * 0.8 + small.y * 3.5 + small.x * 2.0)) * vec2(0.055, 0.04) + wind.zw);
            l.y += sway * sway * 0.5 * length(wind.zw) * size;

            vec3 v = seen(l), m = seen(normalize(vec3(dot(a.xyz, normal), dot(b.xyz, normal), dot(c.xyz, normal))));
            vec3 color = tint.rgb * base.rgb;
            float kind = tint.a * 255.0, line = part.z;
            uv = at;
            if (line > 0.0)
            {
                v.xy += normalize(m.xy + vec2(0.00001)) * min(1.0, length(m.xy) * 1.6) * line * look.z;
                v.z += 0.03 * size;
                color = kind > 40.0 && kind < 60.0 ? color * 0.75 : mix(vec3(0.10, 0.06, 0.16), color * color * 0.55, 0.45);
                lit = vec4(color, 1.0); dark = color; edge = vec4(0.0, 0.0, 1.0, 0.0);
            }
            else
            {
                float d = dot(m, lamp), up = smoothstep(-0.1, 0.45, m.y + m.x * 0.35);
                vec3 foot = mix(vec3(0.78, 0.76, 0.90), vec3(1.0), smoothstep(-0.05, 0.75, small.y));
                lit = vec4(color * vec3(1.04, 1.01, 0.96), d);
                dark = color * vec3(0.60, 0.55, 0.80) + vec3(0.02, 0.01, 0.05);
                edge = vec4(1.0 + m.z, 0.42 * up, d - 1.0, 0.10);
                if (kind > 230.0) edge.w = 0.07;                                                                                    // cloth
                else if (kind > 175.0) edge = vec4(1.0 + m.z, 0.5 * up, (m.y * 0.8 - m.z * 0.35 - 0.75 + 0.05 * sin(small.x * 38.0)) * 2.2, 0.30);    // hair: a ring of light
                else if (kind > 125.0) { edge.yw = vec2(0.6 * up, 0.42); lit.rgb *= 1.08; dark *= 0.92; }                           // metal
                else if (kind > 75.0) { edge.yw = vec2(0.25 * up, 0.05); dark = mix(dark, color * vec3(1.02, 0.93, 0.90), 0.35); }  // skin: a warm shadow
                else if (kind > 35.0) { lit.rgb = dark = color * 1.05 + 0.35 * smoothstep(0.3, 1.0, -m.z); edge.yw = vec2(0.0); foot = vec3(1.0); }    // glowing
                else                                                                                                                // jelly: lit from within
                {
                    lit.rgb = dark = mix(color * 0.72, color * 1.15, smoothstep(-0.5, 0.9, m.x * 0.3 - m.y * 0.6)) + color * 0.25 * smoothstep(0.3, 0.9, 1.0 + m.z);
                    edge = vec4(1.0 + m.z, 0.45, (d - 1.0) * 3.2, 0.8);
                }
                lit.rgb *= foot; dark *= foot;
            }
            lit.rgb = mix(lit.rgb, flash.rgb, flash.a);
            dark = mix(dark, flash.rgb, flash.a);
            gl_Position = vec4(place.xy + v.xy * place.z, clamp(v.z * look.w, -1.0, 1.0), 1.0);
        }
        """;

    const string Fragment = """
        #version 330
        in vec4 lit; in vec3 dark; in vec4 edge; in vec2 uv; out vec4 result; uniform sampler2D texture0; uniform vec4 rim;
        void main()
        {
            float light = clamp((lit.w - 0.05) * 12.5, 0.0, 1.0);
            vec4 face = texture(texture0, uv);
            vec3 color = mix(dark, lit.rgb, light) * (1.0 - face.a) + face.rgb * (0.82 + 0.18 * light);
            result = vec4(color + rim.rgb * (edge.y * clamp((edge.x - 0.53) * 8.0, 0.0, 1.0)) + edge.w * clamp((0.22 - abs(edge.z)) * 16.0, 0.0, 1.0), 1.0);
        }
        """;

    readonly Program program = new(Vertex, Fragment);
    public readonly int Bones,
        Place,
        Look,
        Wind,
        Flash,
        Base,
        Rim;

    public FigureProgram()
    {
        Bones = program.Place("bones");
        Place = program.Place("place");
        Look = program.Place("look");
        Wind = program.Place("wind");
        Flash = program.Place("flash");
        Base = program.Place("base");
        Rim = program.Place("rim");
    }

    public void Use() => program.Use();
}
