namespace Engine;

/// <summary>One member of one node that tracks drive: where it rests, where it is and where it goes.</summary>
abstract class AnimTarget(EngineObject owner)
{
    public readonly EngineObject Owner = owner;
    public Vector4 Rest,
        Aim,
        From,
        Now;
    public string? Asset;

    public bool Alive => Owner.Alive;

    /// <summary>Null when the node has no such member.</summary>
    public static AnimTarget? Find(Node node, string member)
    {
        AnimTarget? target = member switch
        {
            nameof(Node.LocalPosition) => new Placed(node, static n => n.LocalPosition, static (n, v) => n.LocalPosition = v),
            nameof(Node.LocalEuler) => new Placed(node, static n => n.LocalEuler, static (n, v) => n.LocalEuler = v),
            nameof(Node.LocalScale) => new Placed(node, static n => n.LocalScale, static (n, v) => n.LocalScale = v),
            nameof(Node.Anchored) => new Placed(node, static n => new(n.Anchored, 0), static (n, v) => n.Anchored = new(v.X, v.Y)),
            nameof(Node.ExtraSize) => new Placed(node, static n => new(n.ExtraSize, 0), static (n, v) => n.ExtraSize = new(v.X, v.Y)),
            nameof(Node.Active) => new Placed(node, static n => new(n.Active ? 1 : 0), static (n, v) => n.Active = v.X >= 0.5f),
            _ => null,
        };
        target ??= OfComponent(node, member);
        if (target is not null)
            target.Rest = target.Now = target.Aim = target.From = target.Read();
        return target;
    }

    /// <summary>"Fill", or "Image.Fill" where several components have one.</summary>
    static AnimTarget? OfComponent(Node node, string member)
    {
        var dot = member.IndexOf('.');
        var type = dot < 0 ? null : member[..dot];
        var name = member[(dot + 1)..];
        foreach (var c in node.Parts)
        {
            if (type is not null && c.GetType().Name != type)
                continue;
            if (Setting.Find(c.GetType(), name) is { } setting)
                return new Set(c, setting);
        }
        return null;
    }

    public void Write(Vector4 value)
    {
        if (value == Now)
            return;
        Now = value;
        Apply(value);
    }

    protected abstract Vector4 Read();
    protected abstract void Apply(Vector4 value);

    public virtual void WriteAsset(string path) { }

    sealed class Placed(Node node, Func<Node, Vector3> get, Action<Node, Vector3> set) : AnimTarget(node)
    {
        protected override Vector4 Read() => new(get(node), 0);

        protected override void Apply(Vector4 v) => set(node, new(v.X, v.Y, v.Z));
    }

    sealed class Set(Component component, Setting setting) : AnimTarget(component)
    {
        protected override Vector4 Read() =>
            setting.Get(component) switch
            {
                float f => new(f, 0, 0, 0),
                int i => new(i, 0, 0, 0),
                bool b => new(b ? 1 : 0, 0, 0, 0),
                Vector2 v => new(v, 0, 0),
                Vector3 v => new(v, 0),
                Vector4 v => v,
                Color c => new(c.R, c.G, c.B, c.A),
                _ => default,
            };

        protected override void Apply(Vector4 v)
        {
            if (As(Nullable.GetUnderlyingType(setting.Type) ?? setting.Type, v) is { } value)
                setting.Set(component, value);
        }

        static object? As(Type type, Vector4 v)
        {
            if (type == typeof(float))
                return v.X;
            if (type == typeof(int))
                return (int)MathF.Round(v.X);
            if (type == typeof(bool))
                return v.X >= 0.5f;
            if (type == typeof(Vector2))
                return new Vector2(v.X, v.Y);
            if (type == typeof(Vector3))
                return new Vector3(v.X, v.Y, v.Z);
            if (type == typeof(Vector4))
                return v;
            if (type == typeof(Color))
                return new Color(v.X, v.Y, v.Z, v.W);
            return null;
        }

        public override void WriteAsset(string path)
        {
            if (Asset == path)
                return;
            Asset = path;
            if (setting.Type == typeof(string))
                setting.Set(component, path);
            else if (setting.Type == typeof(Sprite))
                setting.Set(component, Assets.Load<Sprite>(path));
            else if (setting.Type == typeof(Texture))
                setting.Set(component, Assets.Load<Texture>(path));
            else if (setting.Type == typeof(Mesh))
                setting.Set(component, Assets.Load<Mesh>(path));
        }
    }
}
