namespace GameLogic;

/// <summary>A piece of the interface that follows the head of an actor, below all windows.</summary>
public sealed class HeadView
{
    static readonly Dictionary<string, Node> s_roots = [];

    readonly Node m_go;

    HeadView(Node go) => m_go = go;

    public static string PathOf(string template) => "UI/" + template;

    /// <summary>null when the template is missing.</summary>
    /// <param name="onTop">No bar or number hides it.</param>
    public static HeadView? Create(string template, string rootName, bool visible, bool onTop = false)
    {
        if (DResources.AllocGameObject(PathOf(template), Root(rootName, onTop)) is not { } go)
        {
            DLogger.EditorFatal("no template: {0}", template);
            return null;
        }
        (go.LocalPosition, go.LocalScale, go.Active) = (default, Vector3.One, visible);
        var view = new HeadView(go);
        view.Fit();
        return view;
    }

    /// <summary>Nobody gives it room, so it takes what it wants: again when its words have changed.</summary>
    public void Fit()
    {
        if (m_go.Get<UiBox>() is { } box)
            m_go.ExtraSize = box.Preferred(float.PositiveInfinity);
    }

    /// <summary>One for all views of a kind, so that they can be hidden together.</summary>
    public static Node Root(string name, bool onTop = false)
    {
        if (s_roots.GetValueOrDefault(name) is { Alive: true } known)
            return known;
        var root = new Node(name, UISys.Mgr.CanvasTrans)
        {
            HasRect = true,
            AnchorLow = Vector2.Zero,
            AnchorHigh = Vector2.One,
            ExtraSize = Vector2.Zero,
        };
        root.Index = onTop ? s_roots.Values.Count(other => other.Alive) : 0;
        return s_roots[name] = root;
    }

    public bool Alive => m_go.Alive;
    public Node Go => m_go;

    public void Show(bool visible) => m_go.Active = visible;

    public Node? Part(string name) => m_go.FindDeep(name);

    public T? Part<T>(string name)
        where T : class => Part(name)?.Get<T>();

    /// <summary>Over the head: further into the picture, as the camera looks from above.</summary>
    public void Follow(GameActor actor, float heightScale = 1, float rise = 0)
    {
        var head = actor.Position;
        // the game's own camera looks down so steeply that further away is higher on the screen
        float height = actor.Display.GetHpBarHeight() * heightScale;
        head += GameRuntime.IsSkillEditor ? new(0, height, 0) : new Vector3(0, 0, height);
        m_go.Position = UISys.ConvertToUISpace(head) + new Vector3(0, rise, 0);
    }

    public void Destroy() => ZylUtil.SafeDestroy(m_go, true);
}
