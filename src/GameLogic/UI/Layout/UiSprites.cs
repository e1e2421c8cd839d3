namespace GameLogic;

/// <summary>Pictures of the interface: baked parts and icons by their own names, and what the tables call them.</summary>
static class UiSprites
{
    static readonly string[] s_atlases =
    [
        "UI/Parts/",
        "UI/Icons/",
        "UI/PartNames/",
        "UI/IconNames/",
        "UI/Tinted/",
        "UI/Places/",
        "UI/Figures/",
    ];

    public static Sprite? Find(string name)
    {
        foreach (string atlas in s_atlases)
            if (Assets.Load<Sprite>(atlas + name) is { } sprite)
                return sprite;
        return null;
    }

    /// <summary>Sprites with borders keep them at every size, patterns repeat.</summary>
    public static ImageKind KindOf(Sprite? sprite)
    {
        if (sprite == null)
            return ImageKind.Simple;
        if (sprite.Path.StartsWith("UI/Places/"))
            return ImageKind.Cover;
        if (sprite.Border != default)
            return ImageKind.Sliced;
        if (sprite.Name.StartsWith("pattern-"))
            return ImageKind.Tiled;
        return ImageKind.Simple;
    }
}
