namespace GameLogic;

/// <summary>A spirit stands where its player stood. It is seen at his shoulder, so that neither hides the other.</summary>
public sealed class SpiritVisual : ActorCmpt
{
    const float Height = 0.5f,
        Bob = 0.12f,
        Pace = 2.4f;

    static readonly Vector3 s_beside = new(0.85f, 0, 0.25f);

    protected override void OnBegin() => RequestLoopUpdate();

    protected override void OnTick()
    {
        if (OwnActor.Display.GetModelGo(ModelType.MainModelType) is { } body)
            body.LocalPosition = OwnActor.GoModel.DirToLocal(s_beside) with { Y = Height + Bob * MathF.Sin(GameTime.time * Pace) };
    }
}
