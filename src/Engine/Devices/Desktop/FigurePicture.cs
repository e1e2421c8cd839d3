namespace Engine;

/// <summary>The picture of one figure: where it lies, where its foot is in it, and when it was drawn.</summary>
sealed class FigurePicture(Texture spot)
{
    public readonly Texture Spot = spot;
    public Cell? Cell;
    public Texture? Page => Cell?.Page.Texture;

    /// <summary>The foot in the cell, how much of the cell is drawn on, and pixels of a world unit there.</summary>
    public Vector2 Foot,
        Size;
    public float Unit;

    /// <summary>Screen pixels of a world unit, now and when it was drawn.</summary>
    public float Seeing,
        DrawnFor;

    /// <summary>What the picture shows and should show, each as one number.</summary>
    public int Pose,
        Wanted;
    public long Drawn = -1,
        Seen;
    public Vector3 LastFoot;
    public Vector2 Drag;
}
