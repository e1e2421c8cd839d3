namespace Engine;

static class Template
{
    [ThreadStatic] static int building;

    /// <summary>Nodes made now belong to a template, not to the scene.</summary>
    public static bool Building => building > 0;

    public static T Build<T>(Func<T> make)
    {
        building++;
        try { return make(); }
        finally { building--; }
    }

    public static Node Copy(Node source, Node? parent) => throw new NotImplementedException();
}
