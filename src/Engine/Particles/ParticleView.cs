namespace Engine;

public sealed class ParticleView : Renderer, IMoved
{
    public ParticleRecipe? Recipe { get; set; }
    public bool Emitting { get; set; } = true;
    public int Live { get; private set; }
    bool IMoved.Late => true;

    public void Play() { }
    public void Stop() { }
    public void Clear() { }
    public void Advance(float seconds) { }
    private protected override void Draw(Camera camera, List<DrawItem> into) { }
}
