/*
 * Keeps the tree: what hangs below what, which components a node carries, whether it is in a scene
 * (Live) and whether it is visible (Shown). SetParent relinks a node, then has Enter create
 * components and RefreshShown switch them on or off; Die switches off, ends, detaches and buries
 * the subtree. Hooks may change the tree meanwhile, so walks that call them go over the snapshots
 * Kids and Parts, and the flags are set before the walk.
 */
namespace Engine;

/// <summary>One place in the tree. It carries components; its placement and its rectangle are its own data.</summary>
public sealed partial class Node : EngineObject
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];
    /// <summary>
    /// Copies for walking, made on demand. Whoever changes a list must set its copy to null; a walk
    /// under way keeps the old array.
    /// </summary>
    Node[]? seenChildren;
    Component[]? seenComponents;
    Node? parent;
    bool active = true,
        dying;

    /// <summary>Without a parent: a root of the open scene.</summary>
    public Node(string name = "", Node? parent = null)
    {
        Name = name;
        if (parent is null)
        {
            if (Template.Building)
                return;
            Live = true;
            Scenes.Roots.Add(this);
            Shown = true;
        }
        else if (!parent.Alive || parent.dying)
            Alive = false;
        else
        {
            Attach(parent);
            Live = parent.Live;
            Shown = parent.Shown;
            if (Live)
                Engine.Layout.Changed(parent);
        }
    }

    /// <summary>In a scene; templates are not, and run no hooks.</summary>
    internal bool Live { get; private set; }

    /// <summary>Own and all parents' flag.</summary>
    public bool Shown { get; private set; }

    public int Layer { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>This root survives scene loads.</summary>
    public bool Keep { get; set; }

    public bool Active
    {
        get => active;
        set
        {
            if (active == value || !Alive)
                return;
            active = value;
            RefreshShown();
            Engine.Layout.Changed(parent);
        }
    }

    public Node? Parent => parent;
    public IReadOnlyList<Node> Children => Kids;
    internal Node[] Kids => seenChildren ??= children.Count == 0 ? [] : [.. children];
    internal Component[] Parts => seenComponents ??= components.Count == 0 ? [] : [.. components];
    internal string Path => parent is null ? Name : parent.Path + "/" + Name;

    /// <summary>
    /// Null for a node without a parent outside a scene; Index then reads 0 and setting it does
    /// nothing.
    /// </summary>
    List<Node>? Siblings => parent?.children ?? (Live ? Scenes.Roots.All : null);

    public int Index
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (!Alive || Siblings is not { } siblings)
                return;
            var from = siblings.IndexOf(this);
            var to = Math.Clamp(value, 0, siblings.Count - 1);
            if (from < 0 || from == to)
                return;
            // The target is the final place: in A, B, C setting A to 2 leaves B, C and then puts A
            // at 2, the end.
            siblings.RemoveAt(from);
            siblings.Insert(to, this);
            if (parent is null)
                Scenes.Roots.Touch();
            else
                parent.seenChildren = null;
            Engine.Layout.Changed(parent);
            Canvas.Touch(this);
        }
    }

    /// <summary>As last child. keepWorld false: the local values stay as they are.</summary>
    public void SetParent(Node? to, bool keepWorld = true)
    {
        // IsBelow is also true for the node itself, so this refuses both itself and its own
        // subtree as the new parent.
        if (!Alive || dying || to is { Alive: false } or { dying: true } || to?.IsBelow(this) == true)
            return;
        // A node outside a scene may have no parent either, yet with null it still has to become a
        // root, hence Live.
        if (ReferenceEquals(to, parent) && (to is not null || Live))
            return;
        var (position, rotation, scale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        var old = parent;
        Canvas.Touch(this);
        Detach();
        if (to is null)
            Scenes.Roots.Add(this);
        else
            Attach(to);
        // The setters below return early on an equal local value, but under a new parent the world
        // values are out of date all the same.
        Moved();
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            var outer = to?.WorldScale ?? Vector3.One;
            LocalScale = new(Share(scale.X, outer.X), Share(scale.Y, outer.Y), Share(scale.Z, outer.Z));
        }
        var live = to?.Live ?? true;
        // Before RefreshShown, because Sync switches on only what has been created.
        if (live != Live)
            Enter(live);
        RefreshShown();
        Canvas.Touch(this);
        Engine.Layout.Changed(old);
        Engine.Layout.Changed(to);
    }

    /// <summary>
    /// World scale 3 under 2 gives 1.5. A parent scale of 0 cannot be divided by, and the local
    /// scale becomes 1.
    /// </summary>
    static float Share(float whole, float part) => part == 0 ? 1 : whole / part;

    internal bool IsBelow(Node above)
    {
        for (var n = this; n is not null; n = n.parent)
            if (ReferenceEquals(n, above))
                return true;
        return false;
    }

    void Attach(Node to)
    {
        parent = to;
        to.children.Add(this);
        to.seenChildren = null;
    }

    void Detach()
    {
        if (parent is null)
            Scenes.Roots.Remove(this);
        else
        {
            parent.children.Remove(this);
            parent.seenChildren = null;
        }
        parent = null;
    }

    /// <summary>Into a scene: everything below is created, parents first. Out of it, into a template: only marked.</summary>
    internal void Enter(bool live)
    {
        // Set before the loop: a component that a hook adds is missing from the snapshot, but Add
        // finds the node live and creates it itself.
        Live = live;
        if (live)
            foreach (var c in Parts)
                c.Create();
        foreach (var child in Kids)
            child.Enter(live);
    }

    /// <summary>A hook may switch nodes back while this runs, so every step asks anew.</summary>
    internal void RefreshShown()
    {
        var shown = active && Live && Alive && (parent?.Shown ?? true);
        if (shown == Shown)
            return;
        Shown = shown;
        foreach (var c in Parts)
            c.Sync();
        foreach (var child in Kids)
            child.RefreshShown();
    }

    internal override void Die()
    {
        if (dying)
            return;
        // Stops a second Die from a hook and makes this node refuse new children, components and
        // parents from here on.
        dying = true;
        // Two full walks, so the subtree is switched off before its first OnDestroy. Detaching and
        // burying wait for both, so that hooks can still reach parents and neighbours.
        SwitchOff();
        End();
        Canvas.Touch(this);
        var old = parent;
        Detach();
        Bury();
        Engine.Layout.Changed(old);
    }

    void SwitchOff()
    {
        foreach (var c in Parts)
            c.SwitchOff();
        foreach (var child in Kids)
            child.SwitchOff();
    }

    void End()
    {
        foreach (var c in Parts)
            c.End();
        foreach (var child in Kids)
            child.End();
    }

    void Bury()
    {
        foreach (var c in Parts)
            c.Dead();
        foreach (var child in Kids)
            child.Bury();
        Shown = false;
        // The base version, as the hooks have run by now and only the top node had to leave its
        // parent's list.
        base.Die();
    }

    internal void Remove(Component c)
    {
        if (!c.Alive || !components.Contains(c))
            return;
        // Both steps clear their flag before the hook, so a hook that destroys c again does not
        // set off the same hooks twice.
        c.SwitchOff();
        c.End();
        components.Remove(c);
        seenComponents = null;
        c.Dead();
        Engine.Layout.Changed(this);
    }

    public T Add<T>()
        where T : Component, new()
    {
        var c = new T();
        Add(c);
        return c;
    }

    internal void Add(Component c)
    {
        c.Node = this;
        if (!Alive || dying)
        {
            // The caller still gets an object, but a dead one, which equals null.
            c.Alive = false;
            return;
        }
        components.Add(c);
        seenComponents = null;
        // Outside a scene only the list grows; Enter creates the component when the node comes
        // into one.
        if (!Live)
            return;
        c.Create();
        c.Sync();
    }

    /// <summary>Gets the component, else adds it.</summary>
    public T Need<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();
}
