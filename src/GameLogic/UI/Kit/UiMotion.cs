namespace GameLogic;

/// <summary>How windows come and values change: quick, and never in the player's way.</summary>
static class UiMotion
{
    /// <summary>What the player should press next swells a little, again and again.</summary>
    public static void Breathe(Node node) =>
        Tween
            .Run(node, 1.1f, t => node.LocalScale = new(1 + 0.025f * t, 1 + 0.025f * t, 1))
            .Ease(Engine.Ease.InOutQuad)
            .Repeat(-1, pingPong: true)
            .Real();

    /// <summary>A line comes up from a little below.</summary>
    public static void Float(Node line)
    {
        var group = line.Need<Group>();
        Tween
            .Run(line, 0.18f, t =>
            {
                group.Alpha = t;
                line.MoveTo(0, 24 * (t - 1));
            })
            .Ease(Engine.Ease.OutCubic)
            .Real();
    }

    /// <summary>A popup grows into its place and fades in.</summary>
    public static void Rise(Node panel)
    {
        var group = panel.Need<Group>();
        group.Alpha = 0;
        Tween
            .Run(panel, 0.16f, t =>
            {
                group.Alpha = t;
                panel.LocalScale = new(0.94f + 0.06f * t, 0.94f + 0.06f * t, 1);
            })
            .Ease(Engine.Ease.OutCubic)
            .Real();
    }

    /// <summary>Cards come one by one. Whoever does not wait sees them all.</summary>
    public static IEnumerable<float> Deal(IReadOnlyList<Node> cards, float between)
    {
        try
        {
            foreach (var card in cards)
                card.Need<Group>().Alpha = 0;
            foreach (var card in cards)
            {
                Rise(card);
                yield return between;
            }
        }
        finally
        {
            foreach (var card in cards)
                card.Need<Group>().Alpha = 1;
        }
    }
}
