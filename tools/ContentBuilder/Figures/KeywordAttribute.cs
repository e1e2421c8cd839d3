namespace ContentBuilder.Figures;

/// <summary>The word by which a figure's text calls this function.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class KeywordAttribute(string word) : Attribute
{
    public string Word => word;
}
