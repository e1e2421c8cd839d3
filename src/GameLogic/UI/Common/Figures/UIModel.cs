namespace GameLogic;

/// <summary>An actor without a battle, standing among the pictures of a window.</summary>
public abstract class UIModel(Node modelRoot) : GameActor
{
    const float LookDown = 22;

    protected override Node ModelParent => modelRoot;

    /// <param name="dressed">It comes with everything that it wears in windows.</param>
    protected void Create(bool dressed, params ModelType[] parts)
    {
        BaseInit();
        Display.DisplayInfo.IsShowInUI = dressed;
        AddCmpt<ShaderSelector>()!.Init(true);
        ZylUtil.SetLayer(GoModel, GameLayer.UIActorLayer);
        foreach (var part in parts)
            Display.AddModel(part, dressed);
        Event.AddEventListener<ModelType>((int)ActorEventType.ModelCreated, _ => LookLevel(GoModel), this);
        Visible = true;
    }

    /// <summary>In a window one meets figures eye to eye.</summary>
    internal static void LookLevel(Node model)
    {
        foreach (var figure in model.AllBelow<Figure>())
            figure.LookDown = LookDown;
    }
}
