namespace GameLogic;

/// <summary>New instances of the trees that the .ui files describe.</summary>
static class UiTemplates
{
    static class Path<T>
    {
        public static readonly string Value = "UI/" + typeof(T).Name;
    }

    public static string PathOf<T>() => Path<T>.Value;

    public static Node? New(string path, Node? parent)
    {
        var made = Node.Copy(Assets.Load<Node>(path), parent);
        if (made != null)
            UiGround.Fit(made);
        return made;
    }
}
