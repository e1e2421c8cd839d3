namespace Engine;

enum PaintKind
{
    Blank,
    Opaque,
    Plain,
    Gray,
    Circle,
    GrayCircle,
    Light,
    Outline,
    Masked,
}

/// <summary>The programs for flat things, each as short as it can be: software drawing pays for every instruction of a pixel.</summary>
sealed class PaintPrograms
{
    const string Vertex = """
        #version 330
        layout(location = 0) in vec2 position; layout(location = 1) in vec4 tint; layout(location = 2) in vec2 at; layout(location = 3) in vec2 at1; layout(location = 4) in vec2 at2;
        out vec4 color; out vec2 uv; out vec2 uv1; out vec2 uv2;
        void main() { color = tint; uv = at; uv1 = at1; uv2 = at2; gl_Position = vec4(position, 0.0, 1.0); }
        """;

    const string Head = """
        #version 330
        in vec4 color; in vec2 uv; in vec2 uv1; in vec2 uv2; out vec4 result;
        uniform sampler2D texture0; uniform sampler2D mask; uniform vec4 edge; uniform vec4 size; uniform vec4 spriteAt; uniform vec4 maskAt;

        """;

    const string Tinted = Head + "void main() { result = texture(texture0, uv) * color; }";
    const string Gray = "result = vec4(vec3(dot(result.rgb, vec3(0.299, 0.587, 0.114))), result.a);";
    const string Circle = "float away = length(uv1 - 0.5); result *= clamp((0.5 - away) / max(fwidth(away), 0.0001) + 0.5, 0.0, 1.0);";

    // the glyph's own rectangle stands in uv1 and uv2: beside it lie other glyphs
    const string Ink =
        "float ink(vec2 p) { vec2 inside = step(uv1, p) * step(p, uv2); return texture(texture0, p).a * inside.x * inside.y; }\n";

    static readonly string[] sources =
    [
        Head + "void main() { result = color; }",
        Tinted,
        Tinted,
        Head + $"void main() {{ result = texture(texture0, uv) * color; {Gray} }}",
        Head + $"void main() {{ result = texture(texture0, uv) * color; {Circle} }}",
        Head + $"void main() {{ result = texture(texture0, uv) * color; {Gray} {Circle} }}",
        // red is tinted light, green a white core, blue how much of the ground is covered
        Head + "void main() { vec3 t = texture(texture0, uv).rgb; result = vec4(color.rgb * t.r + t.g * color.a, t.b * color.a); }",
        Head
            + Ink
            + """
                void main()
                {
                    vec2 far = size.x * vec2(length(vec2(dFdx(uv.x), dFdy(uv.x))), length(vec2(dFdx(uv.y), dFdy(uv.y))));
                    float most = 0.0;
                    for (int i = 0; i < 12; i++)
                    {
                        float turn = float(i) * 0.5236;
                        vec2 way = vec2(cos(turn), sin(turn)) * far;
                        most = max(most, max(ink(uv + way), ink(uv + way * 0.5)));
                    }
                    result = edge * (most * color.a);
                }
                """,
        Head
            + "void main() { vec2 part = (uv - spriteAt.xy) / max(spriteAt.zw, vec2(0.00001)); "
            + "result = texture(texture0, uv) * color * texture(mask, maskAt.xy + part * maskAt.zw).a; }",
        Head + Ink + "void main() { result = color * ink(uv); }",
    ];

    readonly Program?[] programs = new Program?[sources.Length];
    readonly int[][] places = new int[sources.Length][];

    public static PaintKind Of(Material? material, Texture? picture, ReadOnlySpan<Corner> corners)
    {
        var kind = Of(material);
        if (kind != PaintKind.Plain)
            return kind;
        if (picture is null)
            return PaintKind.Blank;
        return picture.IsOpaque && material?.Adds != true && Covers(corners) ? PaintKind.Opaque : PaintKind.Plain;
    }

    /// <summary>Backgrounds stand alone.</summary>
    static bool Covers(ReadOnlySpan<Corner> corners) =>
        corners.Length == 4 && corners[0].Color.A >= 1 && corners[1].Color.A >= 1 && corners[2].Color.A >= 1 && corners[3].Color.A >= 1;

    static PaintKind Of(Material? material)
    {
        if (material is null)
            return PaintKind.Plain;
        if (material.Has(Props.Light))
            return PaintKind.Light;
        switch (material.Shader?.Kind)
        {
            case ShaderKind.TextOutline:
                return PaintKind.Outline;
            case ShaderKind.MapSprite:
                return material.GetTexture(Props.MaskTex) is null ? PaintKind.Plain : PaintKind.Masked;
            case ShaderKind.Picture:
                var round = material.GetFloat(Props.IsCircle) != 0;
                if (material.Has(Props.Gray))
                    return round ? PaintKind.GrayCircle : PaintKind.Gray;
                return round ? PaintKind.Circle : PaintKind.Plain;
            default:
                return PaintKind.Plain;
        }
    }

    /// <summary>All outlines of a text lie under all of its letters.</summary>
    public static int Passes(PaintKind kind) => kind == PaintKind.Outline ? 2 : 1;

    public void Use(PaintKind kind, int pass, Material? values, Textures textures)
    {
        var index = pass == 0 ? (int)kind : sources.Length - 1;
        if (programs[index] is not { } program)
        {
            programs[index] = program = new(Vertex, sources[index]);
            places[index] = Array.ConvertAll(["mask", "edge", "size", "spriteAt", "maskAt"], program.Place);
        }
        program.Use();
        if (values is null || pass > 0)
            return;
        var at = places[index];
        if (kind == PaintKind.Outline)
        {
            var color = values.GetVector(Props.OutlineColor, new(0, 0, 0, 1));
            Program.Set(at[1], new Vector4(color.X * color.W, color.Y * color.W, color.Z * color.W, color.W));
            Program.Set(at[2], new Vector4(values.GetVector(Props.OutlineWidth, Vector4.One).X * GlyphAtlas.Density, 0, 0, 0));
            return;
        }
        Program.Set(at[0], 1);
        Program.Set(at[3], values.GetVector(Props.SpritePlace, new(0, 0, 1, 1)));
        Program.Set(at[4], values.GetVector(Props.MaskPlace, new(0, 0, 1, 1)));
        Raylib_cs.Rlgl.ActiveTextureSlot(1);
        Raylib_cs.Rlgl.EnableTexture(textures.Of(values.GetTexture(Props.MaskTex)!));
        Raylib_cs.Rlgl.ActiveTextureSlot(0);
    }
}
