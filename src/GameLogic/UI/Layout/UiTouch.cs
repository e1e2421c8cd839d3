namespace GameLogic;

/// <summary>Catches touches and shows nothing.</summary>
public sealed class UiTouch : Graphic
{
    protected override void Build(Quads quads) { }
}
