namespace GameLogic;

/// <summary>The player's figure in a game without fighters. It stands on a spot of its own, and turns with it.</summary>
public sealed class MiniBattleActor : GameActor
{
    readonly Node m_tfParent;

    public MiniBattleActor(Node parent, RoleBodyType body, uint cloth, uint weapon)
    {
        m_tfParent = parent;
        BaseInit();
        AddCmpt<ShaderSelector>()!.Init(false);
        ZylUtil.SetLayer(GoModel, GameLayer.ActorAtkLayer);
        foreach (var part in (ReadOnlySpan<ModelType>)[ModelType.MainModelType, ModelType.WeaponModelType, ModelType.ClothModelType])
            Display.AddModel(part);
        Display.DisplayInfo.SetMiniGamePlayerDisplay(body, cloth, weapon, 0, 0, 0, 0, 0);
        Visible = true;
        GameEvent.AddListener(IMiniBattleLogic_Event.StartRotate, OnRotate);
    }

    public bool IsCanRotate { get; set; } = true;

    protected override Node ModelParent => m_tfParent;

    public override ActorType GetActorType() => ActorType.eMiniBattleActor;

    protected override void OnLeaveMap() => GameEvent.RemoveListener(IMiniBattleLogic_Event.StartRotate, OnRotate);

    void OnRotate(Quaternion rotation)
    {
        if (IsCanRotate)
            m_tfParent.Rotation = rotation;
    }

    /// <summary>A little further, by the buttons beside the stick.</summary>
    public void Turn(float degrees) => OnRotate(m_tfParent.Rotation * Quaternion.CreateFromYawPitchRoll(degrees * MathF.PI / 180, 0, 0));
}
