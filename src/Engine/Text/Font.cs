namespace Engine;

public sealed class Font : Asset
{
    public bool Measure(char c, float size, out float advance, out float minX, out float maxX)
    {
        advance = minX = maxX = 0;
        return false;
    }
}
