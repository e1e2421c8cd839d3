namespace Engine;

/// <summary>All renderers below stand in the queue as one unit; their own orders count inside it.</summary>
public sealed class SortGroup : Component
{
    internal static int Used { get; private set; }

    public string SortingLayer { get; set; } = "Default";
    public int Order { get; set; }

    private protected override void Switched(bool on) => Used += on ? 1 : -1;
}
