namespace GameLogic;

/// <summary>A figure among the pictures of a window: the player, somebody else, or a single model.</summary>
public sealed partial class UIActorWidget : UIEffectWidget
{
    const float FirstScale = 150, Depth = 300;

    Node m_modelRoot = null!;
    UIActorModel m_uiActor = null!;

    protected override void OnCreate()
    {
        m_modelRoot = Root.Find("UIModelRoot") ?? new Node("UIModelRoot", Root);
        var at = m_modelRoot.LocalPosition;
        (m_modelRoot.LocalPosition, m_modelRoot.LocalScale) = (new(at.X, at.Y, Depth), new(FirstScale));
        ChangeRotaY(-180);
        m_sortingLayer = UIEffectSortingLayer.On(m_modelRoot, 0);
        m_uiActor = new(m_modelRoot);
        m_uiActor.Create();
        m_uiActor.Event.AddEventListener<ModelType>((int)ActorEventType.ModelCreated, _ => ResetSortingLayer(), this);
        m_uiActor.Event.AddEventListener<ModelType>((int)ActorEventType.ModelShow, _ => ResetSortingLayer(), this);
    }

    protected override void OnDestroy() => m_uiActor.Destroy();

    public GameActor UIActor => m_uiActor;
    public Node GoModel => m_uiActor.GoModel;
    public Node GoModelRootTrans => m_modelRoot;

    // ---- who is shown
    public void UpdatePlayerModel(RoleBodyType bodyType, uint clothId, uint weaponId, uint horseID = 0, uint equipSuitStarLv = 0, uint wingID = 0, uint faBaoIDLeft = 0, uint faBaoIDRight = 0)
        => m_uiActor.Display.DisplayInfo.SetPlayerDisplay(bodyType, clothId, weaponId, horseID, equipSuitStarLv, wingID, faBaoIDLeft, faBaoIDRight);

    /// <summary>The logged-in role as it is dressed; ids other than 0 are tried on.</summary>
    public void UpdateMainPlayerModel(uint weaponID = 0, uint clothID = 0, uint horseID = 0, uint equipSuitStarLv = 0, uint wingID = 0, uint faBaoIDLeft = 0, uint faBaoIDRight = 0)
    {
        if (Ui.Me is not { } me) return;
        uint cloth = Worn(clothID, EquipPosDefine.EquipCloth);
        UpdatePlayerModel(me.BodyType, cloth != 0 ? cloth : (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.DefaultClothID), Worn(weaponID, EquipPosDefine.EquipWeapon),
            horseID, equipSuitStarLv, wingID, faBaoIDLeft, faBaoIDRight);

        uint Worn(uint tried, EquipPosDefine pos) => tried != 0 || !GoodsInfo.IsEquip(me.EquipData.GetEquippedEquipDataByPos(pos)) ? tried : me.EquipData.GetEquippedEquipDataByPos(pos).ItemID;
    }

    public void UpdateMonsterModel(uint modelID) => m_uiActor.Display.DisplayInfo.SetMonsterDisplay(modelID);

    // ---- how
    public void SetActive(bool active) => m_uiActor.GoModel.Active = active;
    public void ChangeScale(float scale) => m_modelRoot.LocalScale = new(scale);
    public void ChangeLocalPos(Vector3 pos) => m_modelRoot.LocalPosition = pos;
    public void ChangeRotaY(float rotaY) => m_modelRoot.LocalEuler = new(0, rotaY, 0);
    public void SetAnimeSpeed(float speed) => m_uiActor.Animator.SetAllAnimSpeed(speed);
}

public static class UIActorTurning
{
    /// <summary>Dragging on the area turns the figure, which leans a little towards the player.</summary>
    public static void TurnBy(this UIActorWidget figure, Node area, float lean = 13.5f)
    {
        const float degreesPerPoint = 0.6f;
        float yaw = -180, last = 0;
        area.Need<UiTouch>();
        var touches = area.Need<PointerEvents>();
        touches.Add(PointerKind.DragStart, pointer => last = pointer.Position.X);
        touches.Add(PointerKind.Drag, pointer =>
        {
            yaw -= (pointer.Position.X - last) * degreesPerPoint;
            last = pointer.Position.X;
            float angle = yaw * MathF.PI / 180;
            figure.GoModelRootTrans.LocalEuler = new(lean * MathF.Cos(angle), yaw, lean * MathF.Sin(angle));
        });
    }
}
