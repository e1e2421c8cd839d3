namespace GameLogic;

/// <summary>A boss is large: while the player's hero stands behind him, one sees through.</summary>
public sealed class BossVeilVisual : ActorCmpt
{
    const float HalfWidth = 1.4f,
        Height = 3.2f,
        Veiled = 0.45f,
        Speed = 4;

    Figure? m_figure;

    protected override void OnBegin() => RequestLoopUpdate();

    protected override void OnTick()
    {
        m_figure ??= OwnActor.Display.GetModelGo(ModelType.MainModelType)?.Below<Figure>();
        if (m_figure == null || ActorManager.Instance.CtrlActor is not { } hero)
            return;
        var away = hero.Position - OwnActor.Position;
        float wanted = MathF.Abs(away.X) < HalfWidth && away.Z is > 0 and < Height ? Veiled : 1,
            step = Speed * GameTime.deltaTime;
        m_figure.Alpha += Math.Clamp(wanted - m_figure.Alpha, -step, step);
    }
}
