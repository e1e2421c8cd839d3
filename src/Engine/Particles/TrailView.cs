namespace Engine;

/// <summary>A band along the way that its node took.</summary>
public sealed class TrailView : Renderer, IMoved
{
    public float Seconds { get; set; } = 0.5f;
    public float Width { get; set; } = 0.1f;
    bool IMoved.Late => true;

    public void Clear() { }
    public void Advance(float seconds) { }
    private protected override void Draw(Camera camera, List<DrawItem> into) { }
}
