namespace Engine;

/// <summary>A name of the fixed table; several names can share one program.</summary>
public sealed class Shader : Asset
{
    static readonly Dictionary<string, Shader> table = new[]
    {
        new Shader("Mat/UIMat", ShaderKind.Picture),
        new Shader("Zylqen/UI/TextOutline", ShaderKind.TextOutline),
        new Shader("Zylqen/Map Sprite", ShaderKind.MapSprite),
        new Shader("Tavex/Actor/NPR_Actor", ShaderKind.Actor),
        new Shader("Tavex/Actor/NPR_Actor_Show", ShaderKind.Actor),
        new Shader("Zylqen/Actor/ActorBrdf", ShaderKind.Actor),
        new Shader("Zylqen/Actor/X-Ray", ShaderKind.ActorXRay),
        new Shader("Zylqen/Actor/Fade/ActorBrdf", ShaderKind.ActorFade),
        new Shader("Zylqen/Effect/EffectUnlitModelWithAdditive(Opaque)", ShaderKind.EffectAdditive),
        new Shader("Zylqen/Effect/EffectUnlitModelWithUVLight(Opaque)", ShaderKind.EffectLight),
    }.ToDictionary(s => s.Name);

    internal readonly ShaderKind Kind;

    Shader(string name, ShaderKind kind)
    {
        Name = name;
        Kind = kind;
    }

    public static Shader? Find(string name) => table.GetValueOrDefault(name);
}

enum ShaderKind
{
    Picture,
    TextOutline,
    MapSprite,
    Actor,
    ActorXRay,
    ActorFade,
    EffectAdditive,
    EffectLight,
}
