namespace GameLogic;

/// <summary>Where a figure stands in a window: as large and as deep as the window's pictures need it, turned to the player.</summary>
public abstract class UIModelWidget : UIEffectWidget
{
    const float Depth = 300;

    UiClip? m_clip;
    Rect? m_clipRect;

    protected Node ModelRoot { get; private set; } = null!;
    protected abstract GameActor Actor { get; }
    protected abstract float FirstScale { get; }
    protected abstract void MakeActor();

    protected override void OnCreate()
    {
        ModelRoot = Part("UIModelRoot");
        m_sortingLayer = UIEffectSortingLayer.On(ModelRoot, 0);
        MakeActor();
        Actor.Event.AddEventListener<ModelType>((int)ActorEventType.ModelCreated, _ => ResetSortingLayer(), this);
        Actor.Event.AddEventListener<ModelType>(
            (int)ActorEventType.ModelShow,
            _ =>
            {
                ResetSortingLayer();
                Clip();
            },
            this
        );
    }

    /// <summary>A list cuts off its figures as it does its pictures.</summary>
    protected override void OnUpdate()
    {
        if ((m_clip ??= new(Root)).Moved() is not { } clip)
            return;
        m_clipRect = clip;
        Clip();
    }

    void Clip()
    {
        if (m_clipRect == null)
            return;
        foreach (var renderer in ModelRoot.AllBelow<Renderer>())
            renderer.Clip = m_clipRect;
    }

    protected Node Part(string name)
    {
        var part = Root.Find(name) ?? new Node(name, Root);
        var at = part.LocalPosition;
        (part.LocalPosition, part.LocalScale, part.LocalEuler) = (new(at.X, at.Y, Depth), part.LocalScale * FirstScale, new(0, -180, 0));
        return part;
    }

    protected override void OnDestroy() => Actor.Destroy();

    public Node GoModel => Actor.GoModel;
    public Node GoModelTrans => Actor.GoModel;
    public Node GoModelRootTrans => ModelRoot;

    /// <summary>Hunts take place on the floor of their page.</summary>
    public virtual void IsHunt() => ModelRoot.LocalPosition = new(ModelRoot.LocalPosition.X, 0, 0);
}

/// <summary>A figure among the pictures of a window: the player, somebody else, or a single model.</summary>
public sealed partial class UIActorWidget : UIModelWidget
{
    Node m_sceneEffectRoot = null!,
        m_sceneEffectFrontRoot = null!;
    UIActorModel m_uiActor = null!;

    protected override GameActor Actor => m_uiActor;
    protected override float FirstScale => 150;

    protected override void MakeActor()
    {
        (m_sceneEffectRoot, m_sceneEffectFrontRoot) = (Part("UISceneEffectRoot"), Part("UISceneEffectFrontRoot"));
        m_uiActor = new(ModelRoot, m_sceneEffectRoot, m_sceneEffectFrontRoot);
    }

    /// <summary>What listens already for the finger that turns it.</summary>
    internal Node? TurnedBy { get; set; }

    public GameActor UIActor => m_uiActor;
    public Node GoSceneEffectRootTrans => m_sceneEffectRoot;
    ActorDisplayInfo Looks => m_uiActor.Display.DisplayInfo;

    // ---- who is shown
    public void UpdatePlayerModel(
        RoleBodyType bodyType,
        uint clothId,
        uint weaponId,
        uint horseID = 0,
        uint equipSuitStarLv = 0,
        uint wingID = 0,
        uint faBaoIDLeft = 0,
        uint faBaoIDRight = 0,
        bool showModelSceneEffect = true
    )
    {
        m_uiActor.WithSceneEffects = showModelSceneEffect;
        SetBool(AnimatorParamDefine.Show, true);
        Looks.SetPlayerDisplay(bodyType, clothId, weaponId, horseID, equipSuitStarLv, wingID, faBaoIDLeft, faBaoIDRight);
    }

    /// <summary>The logged-in role as it is dressed; ids other than 0 are tried on.</summary>
    /// <param name="treasures">Also what floats beside it.</param>
    public void UpdateMainPlayerModel(
        uint weaponID = 0,
        uint clothID = 0,
        uint horseID = 0,
        uint wingID = 0,
        bool treasures = false,
        bool showModelSceneEffect = true
    )
    {
        if (Game.Me is not { } me)
            return;
        var (left, right) = treasures ? (me.FaBaoData.GetFightingFaBaoIDLeft(), me.FaBaoData.GetFightingFaBaoIDRight()) : (0, 0);
        UpdatePlayerModel(
            me.BodyType,
            Cloth(me, clothID),
            Weapon(me, weaponID),
            horseID,
            me.EquipData.GetEquipSuitStarLv(),
            Or(wingID, Wing(me)),
            left,
            right,
            showModelSceneEffect
        );
    }

    static uint Weapon(PlayerData me, uint tried)
    {
        if (tried != 0)
            return tried;
        return Or(
            me.FashionData.GetWearingWeaponFashion(me.FashionData.GetCurWearWeaponFashionType()),
            me.EquipData.GetWornItemID(EquipPosDefine.EquipWeapon)
        );
    }

    static uint Cloth(PlayerData me, uint tried)
    {
        if (tried != 0)
            return tried;
        return Or(Or(me.FashionData.GetWearingClothFashion(), me.EquipData.GetWornItemID(EquipPosDefine.EquipCloth)), DefaultCloth);
    }

    static uint Wing(PlayerData me) => WingDataMgr.Instance.IsWearWing ? me.WingFashionID : 0;

    /// <summary>Another player as he is dressed; ids other than 0 are tried on.</summary>
    public void UpdateMainPlayerModel(
        OtherPlayerData role,
        uint weaponID = 0,
        uint clothID = 0,
        uint horseID = 0,
        uint equipSuitStarLv = 0,
        uint wingID = 0,
        uint faBaoIDLeft = 0,
        uint faBaoIDRight = 0,
        bool showModelSceneEffect = true
    )
    {
        uint sword = role.EquipData.GetWornItemID(EquipPosDefine.EquipWeapon);
        if (weaponID == 0)
            weaponID = Or(role.FashionData.GetWearingWeaponFashion(role.FashionData.GetFashionTypeByEquipId(sword)), sword);
        if (clothID == 0)
            clothID = Or(
                Or(role.FashionData.GetWearingClothFashion(), role.EquipData.GetWornItemID(EquipPosDefine.EquipCloth)),
                DefaultCloth
            );
        UpdatePlayerModel(
            role.BodyType,
            clothID,
            weaponID,
            horseID,
            Or(equipSuitStarLv, role.EquipData.GetEquipSuitStarLv()),
            Or(wingID, role.WingID),
            Or(faBaoIDLeft, role.Treasures.ElementAtOrDefault(0)),
            Or(faBaoIDRight, role.Treasures.ElementAtOrDefault(1)),
            showModelSceneEffect
        );
    }

    static uint Or(uint id, uint other) => id != 0 ? id : other;

    static uint DefaultCloth => (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.DefaultClothID);

    /// <summary>The logged-in role in a pose: "Attack", "Show" or "Move"; by any other name it keeps the one it has.</summary>
    public void SetPlayerModel(string animator, uint clothID, bool showModelSceneEffect)
    {
        if (Game.Me is not { } me)
            return;
        if (animator is "Attack" or "Show" or "Move")
        {
            SetBool(AnimatorParamDefine.Moving, animator == "Move");
            SetInteger(AnimatorParamDefine.SkillIndex, animator == "Attack" ? 1 : 0);
        }
        m_uiActor.WithSceneEffects = showModelSceneEffect;
        Looks.SetPlayerDisplay(me.BodyType, Cloth(me, clothID), Weapon(me, 0), 0, me.EquipData.GetEquipSuitStarLv(), Wing(me), 0, 0);
    }

    public void UpdateMonsterModel(uint modelID, bool showIdle1 = false, bool showModelSceneEffect = true)
    {
        m_uiActor.WithSceneEffects = showModelSceneEffect;
        SetBool(AnimatorParamDefine.Show, showIdle1);
        Looks.SetMonsterDisplay(modelID);
        if (modelID != 0 && Looks.BodyModelConfig == null)
            DLogger.Fatal("[figure]no model {0}: nobody stands there", modelID);
    }

    public void SetModelSpiritID(uint spiritID) => Looks.SetSpiritID(spiritID);

    // ---- how
    public void SetActive(bool active) => m_uiActor.GoModel.Active = active;

    public void SetBool(int param, bool value) => m_uiActor.Animator.SetBool(param, value);

    public void SetInteger(int param, int value) => m_uiActor.Animator.SetInteger(param, value);

    /// <summary>A parameter of the materials of all its parts.</summary>
    public void SetMatValue(int id, float value) => m_uiActor.GetCmpt<ShaderSelector>()?.SetAllMatFloatVal(id, value);

    public void SetAnimeSpeed(float speed) => m_uiActor.Animator.SetAllAnimSpeed(speed);

    public Node? GetModelGo(ModelType part) => m_uiActor.Display.GetModelGo(part);

    public void SetModelVisibleByType(bool visible, ModelType part) => m_uiActor.Display.SetModelVisibleByType(visible, part);

    public WeaponClothModelConfig?[] GetBulletConfigs() => [Looks.WeaponModelCfg, Looks.ClothModelCfg];

    /// <summary>The effects of this part, whichever comes first.</summary>
    public void SetUIEffectType(ModelType part) => m_uiActor.WantedEffects = part;

    public void SetSceneEffectOnTipUI()
    {
        m_uiActor.InTip = true;
        ChangeSceneEffectPosZ(0);
    }

    public override void IsHunt()
    {
        base.IsHunt();
        Looks.IsHuntAnime = true;
    }

    // ---- where; the effects around the figure may go with it
    public void ChangeScale(float scale, bool changeModel = true, bool changeEffect = false) =>
        Each(changeModel, changeEffect, node => node.LocalScale = new(scale));

    public void ChangeLocalPos(Vector3 pos, bool changeModel = true, bool changeEffect = false) =>
        Each(changeModel, changeEffect, node => node.LocalPosition = pos);

    public void ChangeRotaY(float rotaY, bool changeModel = true, bool changeEffect = false) =>
        Each(changeModel, changeEffect, node => node.LocalEuler = new(0, rotaY, 0));

    public void ChangeRota(float x, float y, float z) => ModelRoot.LocalEuler = new(x, y, z);

    public void ChangeSceneEffectPosZ(float posZ) =>
        Each(false, true, node => node.LocalPosition = m_sceneEffectRoot.LocalPosition with { Z = posZ });

    void Each(bool model, bool effects, Action<Node> change)
    {
        if (model)
            change(ModelRoot);
        if (!effects)
            return;
        change(m_sceneEffectRoot);
        change(m_sceneEffectFrontRoot);
    }
}
