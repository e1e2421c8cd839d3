namespace Engine;

public sealed class Material : Asset
{
    public int Queue { get; set; } = 3000;
}
