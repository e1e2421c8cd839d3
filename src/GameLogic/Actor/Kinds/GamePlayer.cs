/*
 * Builds the actors that take their looks from a player's create data: the player, the puppet and
 * the shadow. Wear turns equipment into display info during OnCreate and keeps the weapon row,
 * which GameWearingActor's OnEnterMap needs for the animator. The player and the puppet call that
 * base method first and then add bars, shader selector and models. The shadow wears nothing and
 * shows a single spirit model. AddFightCmpts stands here too, but serves the monsters and pets as
 * well.
 */
namespace GameLogic;

/// <summary>What all figures share that wear equipment.</summary>
public abstract class GameWearingActor : GameActor
{
    /// <summary>
    /// Handed to BattleSys.GetPlayerModelTypes, whose answer is the list that gets loaded, so the
    /// battle has the last word on the parts.
    /// </summary>
    protected static readonly ModelType[] PlayerDefaultModelTypes =
    [
        ModelType.MainModelType,
        ModelType.WeaponModelType,
        ModelType.ClothModelType,
        ModelType.HorseModelType,
        ModelType.EffectModelType,
        ModelType.WingModelType,
        ModelType.FaBaoModelTypeLeft,
        ModelType.FaBaoModelTypeRight,
    ];

    /// <summary>
    /// Set by Wear, which has to run in OnCreate. Stays null when no row is found for the weapon
    /// type.
    /// </summary>
    protected WeaponConfig? m_weaponCfg;

    protected void Wear(PlayerCreateParam param, bool withTreasures)
    {
        // Without treasures the list is empty, and ElementAtOrDefault below gives a default for
        // both sides instead of throwing. A list of one fills the first side and leaves the second
        // at its default.
        var treasures = withTreasures ? param.m_fabaoList : [];
        // over water everybody takes the same
        uint mount = BattleSys.Instance.IsIslandAdventure
            ? (uint)IslandAdventureCfgMgr.Instance.GetIntParam(IslandAdventureParamIdDef.ISLAND_ADVENTURE_HORSE_ID)
            : param.horse.HorseID;
        Display.DisplayInfo.SetPlayerDisplay(
            (RoleBodyType)param.bodyType,
            param.clothID,
            param.weaponID,
            mount,
            param.equipSuitStar,
            param.wingData.WingID,
            treasures.ElementAtOrDefault(0),
            treasures.ElementAtOrDefault(1)
        );
        // A weapon id without an equipment row is looked up as weapon type 0.
        m_weaponCfg = ItemConfigMgr.Instance.GetWeaponConfig(
            (WeaponType)(ItemConfigMgr.Instance.GetEquipCfg(param.weaponID)?.WeaponType ?? 0)
        );
    }

    /// <summary>Whoever takes after a player wears the same, except the treasures.</summary>
    protected bool WearAsPlayer(ActorEntity entity, string fault)
    {
        if (entity.CreateData.m_playerParam is { } param)
        {
            Wear(param, withTreasures: false);
            return true;
        }
        DLogger.EditorFatal(fault);
        return false;
    }

    protected override void OnEnterMap()
    {
        // Type 2 sets WeaponHasAnim to true, another type to false; without a weapon row the
        // animator keeps the value it has.
        const int MovingWeapon = 2;
        if (m_weaponCfg != null)
            Animator.WeaponHasAnim = m_weaponCfg.WeaponType == MovingWeapon;
        AddFightCmpts();
    }

    protected void AddHpBar()
    {
        // Unlike the monsters' bars, this one is told to stay visible.
        if (BattleSys.Instance.NeedShowPlayerHpBar)
            AddCmpt<HpBar>()!.m_alwaysVisible = true;
    }

    protected void AddModels(ModelType[] types)
    {
        foreach (var type in types)
            Display.AddModel(type);
    }
}

public abstract partial class GameActor
{
    /// <summary>States, buffs and skills, which every fighter shows.</summary>
    protected void AddFightCmpts()
    {
        // Calling this twice does no harm, as AddCmpt gives back the component that is there.
        // ActorSM and BuffState are kept to spare others the lookup.
        ActorSM = AddCmpt<ActorSMVisual>();
        AddCmpt<BuffVisualCmpt>();
        BuffState = AddCmpt<BuffStateVisualCmpt>();
        AddCmpt<SkillCasterVisualCmpt>();
    }
}

/// <summary>A player of this battle: this one, or a mate.</summary>
public sealed class GamePlayer : GameWearingActor
{
    EmjioDisplay? m_emjioDisplay;
    ulong m_roleId;

    public override ActorType GetActorType() => ActorType.eGamePlayer;

    protected override bool OnCreate(ActorEntity entity)
    {
        if (entity is PlayerEntity player)
            return CreateModel(player);
        DLogger.EditorFatal("invalid player entity");
        return false;
    }

    public bool CreateModel(PlayerEntity player)
    {
        if (player.CreateData.m_playerParam is not { } param)
            return false;
        // Kept for OnEnterMap, which compares it with the own role to find out who is under
        // control.
        m_roleId = param.roleId;
        Wear(param, withTreasures: true);
        return true;
    }

    protected override void OnEnterMap()
    {
        base.OnEnterMap();
        AddCmpt<BianShenVisualCmpt>();
        // Must be settled before the lines below, since the target display and the camera are for
        // the controlled actor. In the skill editor the start actor takes that part, whatever its
        // role id.
        IsCtrlActor = GameRuntime.IsSkillEditor ? BindEntity.IsStartActor : ActorHelper.IsSelfRoleId(m_roleId);
        if (IsCtrlActor)
            AddCmpt<ActorTargetVisual>();
        AddHpBar();
        AddCmpt<PlayerTitleDisplay>();
        AddCmpt<ShaderSelector>()!.Init(false);
        m_emjioDisplay = AddCmpt<EmjioDisplay>();
        AddCmpt<PlayerPickUpBar>();
        if (BattleSys.Instance.IsTanShe)
            AddCmpt<ActorLineEffectCmpt>();
        AddModels(BattleSys.Instance.GetPlayerModelTypes(PlayerDefaultModelTypes));
        AddCmpt<SkillImpactCmptVisual>()!.InitPlayer();
        // Comes last, so that the camera is given an actor with its components in place.
        if (IsCtrlActor)
            BattleSys.Instance.CameraMgr.SetControllActor(this);
    }

    /// <summary>
    /// The camera is told of every player that goes, not just of the controlled one.
    /// </summary>
    protected override void OnLeaveMap() => BattleSys.Instance.CameraMgr.OnPlayerDestroy(this);

    /// <summary>
    /// Does nothing until OnEnterMap has added the display.
    /// </summary>
    public void HandEmjio(ulong roleID, int emjioID) => m_emjioDisplay?.HandEmjio(roleID, emjioID);
}

/// <summary>A double that fights for itself.</summary>
public sealed class GamePuppetPlayer : GameWearingActor
{
    const uint AppearEffect = 150,
        WakeEffect = 151,
        GoneEffect = 152;

    /// <summary>
    /// Id of the wake effect. It is 0 outside the island adventure or when the effect was refused,
    /// and then OnLeaveMap plays no parting effect either.
    /// </summary>
    ulong m_wake;

    public override ActorType GetActorType() => ActorType.ePuppetPlayer;

    protected override bool OnCreate(ActorEntity entity) => WearAsPlayer(entity, "invalid puppet player entity");

    protected override void OnEnterMap()
    {
        base.OnEnterMap();
        AddHpBar();
        AddCmpt<ShaderSelector>()!.Init(false);
        AddModels(BattleSys.Instance.GetPlayerModelTypes(PlayerDefaultModelTypes));
        AddCmpt<SkillImpactCmptVisual>()!.InitPlayer();
        if (!BattleSys.Instance.IsIslandAdventure)
            return;
        // This id is dropped, so the effect runs for the time in its row; the wake's is kept,
        // because it has to end with the actor.
        EffectSys.Instance.PlayCommonEffect(AppearEffect, this, DummyPoint.DM_ACTOR_S_ROOT);
        m_wake = EffectSys.Instance.PlayCommonEffect(WakeEffect, this, DummyPoint.DM_ACTOR_S_ROOT);
    }

    protected override void OnLeaveMap()
    {
        if (m_wake == 0)
            return;
        // Played in the world and not on the actor, whose node is about to go. Position still
        // holds, as Destroy calls this before it takes the node down.
        EffectSys.Instance.PlayCommonEffect(GoneEffect, Position, Forward);
        // Not forced, so the wake fades out; the id becomes 0.
        EffectSys.Instance.End(ref m_wake);
    }
}

/// <summary>The spirit that does what its player does, as it is seen in its window.</summary>
public sealed class GameShadowPlayer : GameActor
{
    public override ActorType GetActorType() => ActorType.eShadowPlayer;

    protected override bool OnCreate(ActorEntity entity)
    {
        if (entity.CreateData.m_playerParam is not { } param)
        {
            DLogger.EditorFatal("invalid player entity");
            return false;
        }
        // A spirit is one model without equipment, so it is set the way a monster is.
        Display.DisplayInfo.SetMonsterDisplay(SpiritConfigMgr.ModelOf(param.ShadowData.CurShadowEntry.SpiritID));
        return true;
    }

    protected override void OnEnterMap()
    {
        AddFightCmpts();
        AddCmpt<ShaderSelector>()!.Init(false);
        Display.AddModel(ModelType.MainModelType);
        AddCmpt<SpiritVisual>();
        AddCmpt<SkillImpactCmptVisual>()!.InitPlayer();
    }
}
