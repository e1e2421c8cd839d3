namespace BattleCore;

/// <summary>
/// Everybody against everybody, until the time is up or one has beaten enough others. Who falls loses what he has learnt last,
/// leaves some of it for others to pick up, and stands up again elsewhere.
/// </summary>
public class BattlePvpLevelLogic : GrowthModeLogic
{
    private const int WidestRing = 4;

    private readonly Dictionary<ulong, FTimer> m_autoReliveTimerDic = [];
    private readonly HashSet<ulong> m_loseLvMark = [];
    private readonly List<TSVector2> m_around = [];
    private int m_maxKillCnt;
    private FP m_autoReliveTime;

    public BattlePvpLevelLogic(BattleContext context)
        : base(context) => m_levelLogicType = LevelLogicType.PVPLevelType;

    public BattlePvpLevelData SelfBattleData => GetBattleLogicData().m_battlePvpLevelData;

    public override bool OnInit()
    {
        GetBattleLogicData().HavePvpLevelData = true;
        m_maxKillCnt = PvpConfigMgr.Instance.GetIntParam(PvpFuncID.PvpBattleMaxKill);
        m_autoReliveTime =
            PvpConfigMgr.Instance.GetFloatParam(PvpFuncID.PvpReliveTime)
            + ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.ReliveUIDelayShow);
        Context.actorMgr.OnActorKillAction += OnActorKill;
        return base.OnInit();
    }

    public override bool OnStart()
    {
        StartTimeLimit();
        if (LoadMap() == null)
            return false;
        StartGrowth(CollectItemWaveType.PvpWaveType);
        for (int i = 0; i < m_startParam.GetPlayerCnt(); i++)
        {
            PlayerCreateParam param = m_startParam.GetPlayerParam(i);
            if (CreatePlayer(param, PlaceOf(i + 1), ActorEntitySide.SidePvp1 + i) is not { } player)
                continue;
            Appear(player);
            if (SelfBattleData.GetPlayerBattleInfo(player.m_roleId) == null)
                SelfBattleData.PlayerBattleInfos.Add(new BattlePvpPlayerInfo(player.m_roleId, 1));
            m_beastCtrl.OnSacredBeastCtrlInit(player, m_startParam.m_progress);
            CheckFirstSkill(player);
        }
        return true;
    }

    public override void OnDestroy()
    {
        foreach (FTimer timer in m_autoReliveTimerDic.Values)
            Context.timerMgr.DestroyTimer(timer);
        m_autoReliveTimerDic.Clear();
        base.OnDestroy();
    }

    /// <param name="cmdReliveType">A free one leads to another place. Otherwise he stands up where he fell.</param>
    public override void RelivePlayer(ActorEntity entity, FP hpPercent, byte cmdReliveType)
    {
        if (Context.IsBattleFinish || !entity.IsDied)
            return;
        if (cmdReliveType == (byte)CmdReliveType.PVP_FREE_TYPE)
            entity.transform.SetInitPos(PlaceOf(RandomPlace()), entity.Forward);
        Revive(entity, hpPercent);
        if (InfoOf(entity) is { } info)
        {
            Console(entity, info);
            if (m_loseLvMark.Remove(info.RoleId) && info.GetLvUpRecore(info.Level + 1) is { } lost)
                entity.ForgetLibrarySkill((uint)lost.SkillID);
        }
        SendVisualEvent(EntityVisualEvent.LEVEL_PLAYER_ENTITY_RELIVE, entity, false, false);
    }

    protected override bool IsWon() => false;

    protected override void OnPlayerDie(ActorEntity player)
    {
        if (InfoOf(player) is not { } info)
            return;
        info.BattleRecore.DiedCnt++;
        info.BattleRecore.KeepDieCnt++;
        info.BattleRecore.KeepKillCnt = 0;
        Tell(info);
        GetExpCalc()!.PvpActorDie(player);
        SendVisualEvent(EntityVisualEvent.LEVEL_SHOW_RELIVE, player, false, false);
        if (m_autoReliveTimerDic.TryGetValue(info.RoleId, out FTimer? last))
            Context.timerMgr.DestroyTimer(last);
        m_autoReliveTimerDic[info.RoleId] = Context.timerMgr.CreateOnceTimer("auto relive timer", m_autoReliveTime, () =>
            RelivePlayer(player, FP.One, (byte)CmdReliveType.PVP_FREE_TYPE)
        );
    }

    protected override void OnExpChange(ActorEntity actor, ExpParam change)
    {
        if (change.loseExpVal > 0)
            Scatter(actor, change.loseExpVal);
        base.OnExpChange(actor, change);
        if (change.newLv < change.oldLv)
            m_loseLvMark.Add(change.roleId);
    }

    /// <summary>Several levels at once are worth one skill. A level that was lost brings back what it had taught.</summary>
    protected override void OnLevelUp(ulong roleId, int levels)
    {
        BattlePvpPlayerInfo info = SelfBattleData.GetPlayerBattleInfo(roleId)!;
        if (info.GetLvUpRecore(info.Level) is not { } known)
            base.OnLevelUp(roleId, levels);
        else if (Context.actorMgr.FindPlayerEntityByRoleId(roleId) is { } player)
            LearnAgain(player, known.SkillID);
    }

    protected override void OnSkillChosen(ulong roleId, int skillId)
    {
        if (SelfBattleData.GetPlayerBattleInfo(roleId) is { } info)
            info.LvUpSkillRecoreList.Add(new PlayerLvUpSkillRecore(skillId, info.LvUpSkillRecoreList.Count + 1));
    }

    private void OnActorKill(ActorEntity killer, ActorEntity victim, List<ActorEntity> assistList)
    {
        if (InfoOf(killer) is { } info)
        {
            info.BattleRecore.KillCnt++;
            info.BattleRecore.KeepKillCnt++;
            info.BattleRecore.KeepDieCnt = 0;
            info.BattleRecore.LastKillTime = Context.time;
            Tell(info);
            RemoveConsolation(killer, info);
            foreach (ActorEntity helper in assistList)
            {
                if (InfoOf(helper) is not { } other || other == info)
                    continue;
                other.BattleRecore.AssistKillCnt++;
                Tell(other);
            }
        }
        if (SelfBattleData.PlayerBattleInfos.Exists(player => player.BattleRecore.KillCnt >= m_maxKillCnt))
            Context.IsBattleFinish = true;
    }

    /// <summary>Who keeps falling gets some help, until he beats somebody.</summary>
    private void Console(ActorEntity player, BattlePvpPlayerInfo info)
    {
        if (PvpConfigMgr.Instance.GetPvpDieBuffCfg(info.BattleRecore.KeepDieCnt) is not { } row)
            return;
        RemoveConsolation(player, info);
        player.BuffMgr.AddBuff(row.buffID, player, false, row.buffStackNum);
        info.KeepDieBuffId = row.buffID;
    }

    private static void RemoveConsolation(ActorEntity player, BattlePvpPlayerInfo info)
    {
        if (info.KeepDieBuffId != 0)
            player.BuffMgr.RmvBuff(info.KeepDieBuffId);
        info.KeepDieBuffId = 0;
    }

    private BattlePvpPlayerInfo? InfoOf(ActorEntity? actor) =>
        actor?.ActorType == ActorEntityType.eGamePlayer ? SelfBattleData.GetPlayerBattleInfo(actor.CreateData.m_playerParam!.roleId) : null;

    private void Tell(BattlePvpPlayerInfo info) => SendVisualEvent(EntityVisualEvent.PVP_BATTLE_PLAYER_KDDATE_CHANGE, info, false, false);

    // Places.

    /// <summary>Where nobody has drawn a place, it is the lower left corner.</summary>
    private TSVector PlaceOf(int id)
    {
        PvpBornPosConfig? row = PvpConfigMgr.Instance.GetPvpBornPosCfg((uint)id);
        return m_info.ConvGridPosToMapPos(row == null ? TSVector2.zero : new TSVector2(row.PosX, row.PosY), true);
    }

    /// <summary>The last place is only for those who begin there.</summary>
    private int RandomPlace() => PvpConfigMgr.Instance.GetPvpBornPosCfgCnt() is > 1 and var count ? Context.random.Next(1, count) : 1;

    /// <summary>One thing for each lost point, as far as there is room in the next rings of cells.</summary>
    private void Scatter(ActorEntity actor, int count)
    {
        TSVector2 middle = m_info.ConvMapPosToGridPos(actor.Position);
        m_around.Clear();
        for (int width = 1; width <= WidestRing; width++)
        {
            for (int x = -width; x <= width; x++)
            {
                for (int y = -width; y <= width; y++)
                {
                    if (Math.Max(Math.Abs(x), Math.Abs(y)) == width && m_around.Count < count)
                        AddIfFree(new TSVector2(middle.x + x, middle.y + y));
                }
            }
        }
        foreach (TSVector2 cell in m_around)
            m_collectItemMgr.CreateCollectItemEntity((uint)PvpConfigMgr.Instance.GetIntParam(PvpFuncID.PvpExpItemID), cell);
    }

    private void AddIfFree(TSVector2 cell)
    {
        if (m_info.CheckPosIsValid(cell.x, cell.y, true) && m_collectItemMgr.CheckPosEmpty((int)cell.x, (int)cell.y))
            m_around.Add(cell);
    }
}
