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
