namespace GameLogic;

/// <summary>How windows come and values change: quick, and never in the player's way.</summary>
static class UiMotion
{
    /// <summary>A popup grows into its place and fades in.</summary>
    public static void Rise(Node panel)
    {
        var group = panel.Need<Group>();
        group.Alpha = 0;
        Tween.Run(panel, 0.16f, t =>
        {
            group.Alpha = t;
            panel.LocalScale = new(0.94f + 0.06f * t, 0.94f + 0.06f * t, 1);
        }).Ease(Engine.Ease.OutCubic).Real();
    }
}
