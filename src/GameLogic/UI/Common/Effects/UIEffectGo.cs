namespace GameLogic;

/// <summary>One effect in a window. What is asked of it before it has come is done when it comes; once destroyed it equals null.</summary>
public sealed class UIEffectGo
{
    readonly BAsyncOper m_oper = new();
    readonly bool m_isBindOuterGo;
    readonly List<UIEffectSortingLayer> m_layers = [];
    readonly Node? m_wrap;
    Node? m_go;
    Vector3 m_localPos,
        m_localScale = Vector3.One;
    Quaternion m_localRot = Quaternion.Identity;
    Rect? m_clip;
    bool m_destroy,
        m_active = true;

    UIEffectGo(Node? go, Node? wrap) => (m_go, m_isBindOuterGo, m_wrap) = (go, go != null, wrap);

    /// <summary>Over a node that others own.</summary>
    public static UIEffectGo Over(Node go) => new(go, null);

    internal static UIEffectGo Load(string path, Node parent, bool wrapped)
    {
        var wrap = wrapped ? new Node("wrap", parent) : null;
        var effect = new UIEffectGo(null, wrap);
        effect.m_oper.Begin();
        DResources.AllocGameObjectAsync(path, effect.OnLoaded, wrap ?? parent, true, effect.m_oper);
        return effect;
    }

    void OnLoaded(Node? go)
    {
        m_go = go;
        if (go == null)
            return;
        (go.LocalPosition, go.LocalRotation, go.LocalScale) = (m_localPos, m_localRot, m_localScale);
        if (m_clip != null)
            ApplyClip();
        go.Active = m_active;
        ResetSortLayer();
    }

    bool Here => m_go is { Alive: true };

    public Node? Go => Here ? m_go : null;
    public Node? WrapParentGo => m_wrap;

    public void SetActive(bool val)
    {
        m_active = val;
        if (Here)
            m_go!.Active = val;
    }

    public Vector3 localPosition
    {
        get => Here ? m_go!.LocalPosition : m_localPos;
        set
        {
            m_localPos = value;
            if (Here)
                m_go!.LocalPosition = value;
        }
    }

    public Vector3 localScale
    {
        set
        {
            m_localScale = value;
            if (Here)
                m_go!.LocalScale = value;
        }
    }

    public Quaternion localRotation
    {
        set
        {
            m_localRot = value;
            if (Here)
                m_go!.LocalRotation = value;
        }
    }

    public void BindSortingLayer(UIEffectSortingLayer? layer)
    {
        if (layer == null)
            return;
        m_layers.Add(layer);
        if (Here)
            layer.Reset();
    }

    public void ResetSortLayer()
    {
        foreach (var layer in m_layers)
            if (layer.Alive)
                layer.Reset();
    }

    /// <summary>In world units; nothing of it is drawn outside.</summary>
    public void SetClipRect(Rect clip)
    {
        m_clip = clip;
        if (Here)
            ApplyClip();
    }

    void ApplyClip()
    {
        foreach (var renderer in m_go!.AllBelow<Renderer>())
            renderer.Clip = m_clip;
    }

    /// <summary>Moves it on while the battle behind the window stands.</summary>
    public void UnscaleUpdate(float delta)
    {
        if (Here)
            DEngineUtil.UnscaleUpdate(m_go!, delta);
    }

    public void Destroy()
    {
        m_oper.Cancel();
        if (m_destroy)
            return;
        m_destroy = true;
        if (Here)
        {
            // its node goes back to a pool, for others without this clip
            m_clip = null;
            ApplyClip();
            if (!m_isBindOuterGo)
                ZylUtil.SafeDestroy(m_go!, true);
        }
        m_go = null;
        if (m_wrap is { Alive: true })
            EngineObject.Destroy(m_wrap);
    }

    public static bool operator ==(UIEffectGo? a, UIEffectGo? b) =>
        ReferenceEquals(a, b) || (a is null || a.m_destroy) && (b is null || b.m_destroy);

    public static bool operator !=(UIEffectGo? a, UIEffectGo? b) => !(a == b);

    public override bool Equals(object? obj) => ReferenceEquals(this, obj) || obj is null && m_destroy;

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);
}
