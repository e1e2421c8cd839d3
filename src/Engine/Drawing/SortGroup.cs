namespace Engine;

/// <summary>All renderers below stand in the queue as one unit; their own orders count inside it.</summary>
public sealed class SortGroup : Component
{
    public string SortingLayer { get; set; } = "Default";
    public int Order { get; set; }
}
