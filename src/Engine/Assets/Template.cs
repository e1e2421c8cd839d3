namespace Engine;

/// <summary>Trees outside every scene, from which `Node.Copy` makes the living ones.</summary>
static class Template
{
    [ThreadStatic]
    static int building;

    /// <summary>Nodes made now belong to a template, not to the scene.</summary>
    public static bool Building => building > 0;

    public static T Build<T>(Func<T> make)
    {
        building++;
        try
        {
            return make();
        }
        finally
        {
            building--;
        }
    }

    public static Node Copy(Node source, Node? parent)
    {
        var copies = new Dictionary<EngineObject, EngineObject>();
        var copy = Build(() => Shape(source, copies));
        foreach (var (from, to) in copies)
            if (from is Component)
                foreach (var setting in Setting.Of(from.GetType()))
                    TakeOver(setting, from, to, copies);
        copy.Enter(parent);
        return copy;
    }

    /// <summary>Nodes and components that came with the copy are again as they came. What hangs on it stays: it belongs to somebody.</summary>
    public static void Renew(Node source, Node copy)
    {
        copy.TakeOver(source);
        var parts = copy.Parts;
        var next = 0;
        foreach (var from in source.Parts)
        {
            while (next < parts.Length && parts[next].GetType() != from.GetType())
                next++;
            if (next == parts.Length)
                break;
            var to = parts[next++];
            to.Enabled = from.Enabled;
            foreach (var setting in Setting.Of(from.GetType()))
                setting.Renew(from, to);
            to.Renew();
        }
        var kids = copy.Kids;
        next = 0;
        foreach (var from in source.Kids)
        {
            var at = next;
            while (at < kids.Length && kids[at].Name != from.Name)
                at++;
            if (at == kids.Length)
                continue;
            Renew(from, kids[at]);
            kids[at].Active = from.Active;
            next = at + 1;
        }
    }

    static Node Shape(Node source, Dictionary<EngineObject, EngineObject> copies)
    {
        var copy = source.Twin();
        copies.Add(source, copy);
        foreach (var c in source.Parts)
        {
            var twin = (Component)Activator.CreateInstance(c.GetType())!;
            twin.Enabled = c.Enabled;
            copy.Add(twin);
            copies.Add(c, twin);
        }
        foreach (var child in source.Kids)
            Shape(child, copies).Hang(copy);
        return copy;
    }

    static void TakeOver(Setting setting, EngineObject from, EngineObject to, Dictionary<EngineObject, EngineObject> copies)
    {
        try
        {
            setting.Copy(from, to, copies);
        }
        catch (Exception e)
        {
            Log.Fault(e, $"copying {setting.Name} of {from}");
        }
    }
}
