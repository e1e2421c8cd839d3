namespace Engine;

/// <summary>Where each line begins and how wide each character is.</summary>
public sealed class TextLines
{
    internal TextLines(IReadOnlyList<int> firstChar, IReadOnlyList<float> charWidth) => (FirstChar, CharWidth) = (firstChar, charWidth);

    public IReadOnlyList<int> FirstChar { get; }
    public IReadOnlyList<float> CharWidth { get; }
}
