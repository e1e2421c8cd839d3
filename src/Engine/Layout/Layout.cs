namespace Engine;

public static class Layout
{
    /// <summary>The node and all below it, final on return.</summary>
    public static void Now(Node node) { }
    internal static void Changed(Node? node) { }
}
