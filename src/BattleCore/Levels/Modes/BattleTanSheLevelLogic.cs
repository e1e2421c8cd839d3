namespace BattleCore;

/// <summary>
/// The player stands still, turns, and has only so many shots. He wins with the last
/// monster, and loses when the last shot has not been enough, or the time is up.
/// </summary>
public class BattleTanSheLevelLogic : NormalLevelLogic
{
    private TanSheConfig? m_tanSheCfg;
    private uint m_curLevelShootCnt = 1;
    private uint m_curLevelActorId;
    private uint m_curLevelSkillId;
    private FTimer? m_fTimer;

    /// <summary>The last shot has had its time.</summary>
    private bool m_battleCheckLossState;

    public BattleTanSheLevelLogic(BattleContext context)
        : base(context) => m_levelLogicType = LevelLogicType.TanSheType;

    private static TanSheConfigMgr Tables => TanSheConfigMgr.Instance;

    public override bool IgnoreAimToTarget() => true;

    public override bool OnlyTurnNoMove() => true;

    public override bool OnStart()
    {
        m_tanSheCfg = Tables.GetTanSheCfg((uint)m_mapID);
        StartTimeLimit();
        return base.OnStart();
    }

    public override void OnUpdate()
    {
        if (IsTimeUp() || (AnyPlayerAlive() && m_battleCheckLossState && CheckIsLoss()))
            Lose();
        base.OnUpdate();
    }

    public override void OnDestroy()
    {
        Context.timerMgr.DestroyTimer(ref m_fTimer);
        base.OnDestroy();
    }

    public override void OnCmdSkill(ActorEntity actor, uint skillID)
    {
        if (!actor.IsStartActor || actor.ActorType != ActorEntityType.eGamePlayer || actor.IsDied)
            return;
        SetCurLevelShootCnt(m_curLevelShootCnt == 0 ? 0 : m_curLevelShootCnt - 1);
        (m_curLevelActorId, m_curLevelSkillId) = (actor.ActorID, skillID);
        if (m_curLevelShootCnt > 0)
            return;
        Context.timerMgr.DestroyTimer(ref m_fTimer);
        m_fTimer = Context.timerMgr.CreateOnceTimer("TanShePlayCheckLossTimer", FP.One, () => m_battleCheckLossState = true);
    }

    /// <summary>Everybody stands at the same place.</summary>
    protected override TSVector GetBornPos(int idx, int playerCnt) =>
        m_info.ConvGridPosToMapPos(m_tanSheCfg == null ? TSVector2.zero : new TSVector2(m_tanSheCfg.bornPosX, m_tanSheCfg.bornPosY), true);

    /// <summary>Nobody goes with him, and all are equally strong.</summary>
    protected override void AddPlayer(PlayerCreateParam param, TSVector bornPos)
    {
        if (CreatePlayer(param, bornPos) is not { } player)
            return;
        player.GetCmpt<AICmpt>()?.PauseAI();
        if (m_tanSheCfg != null)
        {
            player.ActorData.m_baseData.SetAttr(ActorAttrDataType.Damage, m_tanSheCfg.playerAtk);
            player.ActorData.m_baseData.SetAttr(ActorAttrDataType.MaxHp, m_tanSheCfg.playerHp);
            player.ActorData.MarkBaseImpactDirty();
            SetCurLevelShootCnt(m_tanSheCfg.shootCnt);
        }
        if (Tables.GetIntParam(TanSheParamIdDef.TAN_SHE_SUB_SKILLID) is not 0 and var skill)
            player.LearnSkill((uint)skill);
        uint weapon = (uint)Tables.GetIntParam(TanSheParamIdDef.TAN_SHE_INIT_WEAPONID);
        WeaponClothModelConfig? model = ItemConfigMgr.Instance.GetEquipCfg(weapon) is { } equip
            ? ModelConfigMgr.Instance.GetWeaponModelConfig(equip.EquipModelID)
            : null;
        player.ChangeMainSkill(m_tanSheCfg?.bulletSkillId ?? 0, model?.WeaponBullet ?? "", model?.WeaponHitPath ?? "");
        if (model != null)
            player.SendVisualEvent(
                EntityVisualEvent.ACTOR_WEAPON_CHANGE,
                new WeaponChangeParam { WeaponId = weapon, ModelId = model.ModelID },
                true,
                false
            );
        m_beastCtrl.OnSacredBeastCtrlInit(player, m_startParam.m_progress);
    }

    private void SetCurLevelShootCnt(uint count)
    {
        m_curLevelShootCnt = count;
        SendVisualEvent(EntityVisualEvent.LEVEL_TANSE_SHOOT_COUNT_CHANGE, count, true, false);
    }

    /// <summary>No shot is left, none flies, and somebody still stands.</summary>
    private bool CheckIsLoss() =>
        m_curLevelShootCnt == 0
        && Context.bulletMgr.CheckCurBulletIsDestroy(m_curLevelActorId, m_curLevelSkillId)
        && !m_monsterMgr.CheckAllkill();
}
