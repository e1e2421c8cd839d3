namespace Engine;

public sealed class Canvas : Component
{
    public int Order { get; set; }
    public bool OwnOrder { get; set; }
    public string SortingLayer { get; set; } = "Default";
    public Camera? Camera { get; set; }
    public float PlaneDistance { get; set; } = 100;
    public Vector2 Design { get; set; } = new(640, 1138);
    public float Match { get; set; }
    internal void Touch() { }
    internal static void Touch(Node node) { }
}
