namespace ContentBuilder.Maps;

/// <summary>The word by which a map's text calls this function, and what else there is to know of the thing.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class PropAttribute(string word) : Attribute
{
    public string Word => word;

    /// <summary>Leafy things have a soft rim instead of inked lines.</summary>
    public bool Leafy { get; init; }

    /// <summary>Monsters and heroes come and go through it.</summary>
    public bool Gate { get; init; }

    /// <summary>It lies on the ground, and everybody walks over it.</summary>
    public bool Flat { get; init; }

    /// <summary>Somebody may take it, and it does him good.</summary>
    public bool Gift { get; init; }

    /// <summary>What throws a shadow on the ground, beside the place.</summary>
    public float[] Feet { get; init; } = [0];

    /// <summary>
    /// Where a light burns, if one does: x and height. A line may
    /// say "unlit", or with glow= another effect than that of lamps.
    /// </summary>
    public float[] Light { get; init; } = [];
}
