namespace GameLogic;

public enum ActorShaderEnvType
{
    EnvNormal = 0,
    EnvShow = 1,
    EnvShadow = 2,
    EnvXRay = 3,
    EnvAlphaFade = 4,
    EnvTypeMax = 5,
}

/// <summary>Looked up once, at its first use.</summary>
public sealed class ZylShader(string shaderPath)
{
    bool m_loaded;
    Shader? m_shader;

    public Shader? Shader
    {
        get
        {
            if (m_loaded)
                return m_shader;
            m_loaded = true;
            m_shader = DResources.FindShader(shaderPath);
            if (m_shader == null)
                DLogger.EditorFatal("invalid shader path: {0}", shaderPath);
            return m_shader;
        }
    }
}

/// <summary>The shaders that one kind of material changes between.</summary>
public sealed class ActorShaderGroup(params (ActorShaderEnvType Type, string Path)[] shaders)
{
    readonly ZylShader?[] m_allShader = Fill(shaders);

    static ZylShader?[] Fill((ActorShaderEnvType Type, string Path)[] shaders)
    {
        var all = new ZylShader?[(int)ActorShaderEnvType.EnvTypeMax];
        foreach (var (type, path) in shaders)
            all[(int)type] = new(path);
        return all;
    }

    public ZylShader? GetShader(ActorShaderEnvType type) => m_allShader[(int)type];

    public bool IsMatch(Shader? shader) => shader != null && Array.Exists(m_allShader, own => own?.Shader == shader);
}

public sealed class ActorShaderMgr : Singleton<ActorShaderMgr>
{
    const string XRay = "Zylqen/Actor/X-Ray";

    readonly ActorShaderGroup[] m_allShaderGroup =
    [
        new(
            (ActorShaderEnvType.EnvNormal, "Tavex/Actor/NPR_Actor"),
            (ActorShaderEnvType.EnvShow, "Tavex/Actor/NPR_Actor_Show"),
            (ActorShaderEnvType.EnvShadow, "Zylqen/Actor/ActorBrdf"),
            (ActorShaderEnvType.EnvXRay, XRay),
            (ActorShaderEnvType.EnvAlphaFade, "Zylqen/Actor/Fade/ActorBrdf")
        ),
        new((ActorShaderEnvType.EnvNormal, "Zylqen/Effect/EffectUnlitModelWithAdditive(Opaque)"), (ActorShaderEnvType.EnvXRay, XRay)),
        new((ActorShaderEnvType.EnvNormal, "Zylqen/Effect/EffectUnlitModelWithUVLight(Opaque)"), (ActorShaderEnvType.EnvXRay, XRay)),
    ];

    public ActorShaderGroup? FindShaderGroup(Renderer renderer) =>
        renderer.Shared is [{ Shader: { } shader }, ..] ? Array.Find(m_allShaderGroup, group => group.IsMatch(shader)) : null;
}

/// <summary>One renderer of a model and the shader that it has now.</summary>
public sealed class ShaderRenderer(Renderer render)
{
    readonly ActorShaderGroup? m_shaderGroup = ActorShaderMgr.Instance.FindShaderGroup(render);
    ActorShaderEnvType m_envTye;

    public Renderer renderer => render;
    public bool IsValid => render.Alive;

    public ActorShaderEnvType ShaderEnvType
    {
        set
        {
            if (m_envTye == value)
                return;
            m_envTye = value;
            if (IsValid && m_shaderGroup?.GetShader(value)?.Shader is { } shader)
                render.Own[0].Shader = shader;
        }
    }
}
