namespace Engine;

public sealed partial class Node
{
    /// <summary>The whole subtree as last child, keeping the local placement: settings are taken over, nothing else.</summary>
    public static Node? Copy(Node? source, Node? parent = null) => source == null ? null : Template.Copy(source, parent);
}
