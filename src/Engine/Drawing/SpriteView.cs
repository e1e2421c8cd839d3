namespace Engine;

/// <summary>A sprite in the world: 100 sprite units are one world unit.</summary>
public sealed class SpriteView : Renderer
{
    public Sprite? Sprite { get; set; }
    public Color Color { get; set; } = Color.White;

    private protected override void Draw(Camera camera, List<DrawItem> into) { }
}
