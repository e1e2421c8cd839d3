namespace GameLogic;

/// <summary>How a battle begins, and where its commands come from: a record, others, or this player alone.</summary>
public sealed record BattleParam(CSBattleLevelStartParam start, Replay? replay = null, RelayBattleStartParam? relay = null);

/// <summary>Owns the one battle that runs, steps it, and turns what the player does into its commands.</summary>
public sealed class BattleCoreSys : BaseLogicSys<BattleCoreSys>
{
    const int NormalFps = 30,
        SlowFps = 15;

    BattleRuntimeInput? m_runtimeInput;
    BattleStep? m_battleStep;
    Battle? m_currBattle;
    StartLevelParam? m_currStartParam;
    Replay? m_replay;
    RelayBattleStartParam? m_relay;
    (CmdReliveType Type, float At)? m_relive;
    bool m_isCatchingUp;

    (int Sum, int Count, float At) m_pings;

    /// <summary>Seconds that the player has held the stage; told with its end.</summary>
    public uint PauseTime { get; set; }

    public override bool OnInit()
    {
        new BattleCoreDriver(Files.Content).Register();
        BattleCore.BattleGmMgr.IsOpen = GameRuntime.IsDeveloper;
        RefreshFps(NormalFps);
        return true;
    }

    static void RefreshFps(int fps)
    {
        BattleCoreUtil.FixedFps = fps;
        BattleCoreUtil.FixedDeltaTime = 1f / BattleCoreUtil.FixedFps;
    }

    // ---- life
    public bool InitBattle(StartLevelParam param, BattleParam battleParam)
    {
        DestroyBattle();
        param.m_needRecordInputSet = true;
        bool slow = battleParam.relay?.m_slowMode ?? param.LevelType == LevelLogicType.MiJingLevelType;
        RefreshFps(battleParam.replay?.Fps ?? (slow ? SlowFps : NormalFps));
        var context = BattleCoreMgr.CreateContext(
            BattleCoreUtil.FixedFps,
            battleParam.start.RandomSeed,
            battleParam.start.MonsterHpWeakenRatio
        );
        ZylEntityVisualFactory.ApplyEntityVisualFactoru(context.visualFactory);
        if (BattleCoreMgr.CreateBattle(context) is not { } battle)
            return false;
        battle.GmMgr.Said = ClientGm.ShowText;
        SetCurrBattle(battle, param);
        (m_replay, m_relay) = (battleParam.replay, battleParam.relay);
        if (m_replay == null)
            (m_runtimeInput, m_battleStep) = m_relay?.Bind() ?? (new(), new());
        if (m_replay?.Start(battle, param) ?? battle.StartLevel(param, m_runtimeInput!, m_battleStep!))
        {
            if (StepDebug && m_battleStep != null)
                FightTwice(battle, param, m_battleStep);
            m_relay?.m_client.SendReadyBattleData(0);
            return true;
        }
        DestroyBattle();
        return false;
    }

    /// <summary>For developers: each battle is fought a second time beside the first, and they must stay the same.</summary>
    public bool StepDebug { get; set; }
    public BattleNativeStepDebugger? StepDebugger { get; private set; }

    void FightTwice(Battle battle, StartLevelParam param, BattleStep step)
    {
        var twin = StepDebugger = new();
        if (twin.Init(battle, param))
            step.SetLateStepAction(frame => twin.StepNext(battle, frame));
    }

    void SetCurrBattle(Battle? battle, StartLevelParam? startParam) =>
        (m_currBattle, BattleCoreUtil.CurrBattle, m_currStartParam) = (battle, battle, startParam);

    public void DestroyBattle()
    {
        (PauseTime, m_pings) = (0, default);
        if (m_currBattle is not { } battle)
            return;
        StepDebugger?.Destroy();
        StepDebugger = null;
        BattleCoreMgr.DestroyBattle(battle);
        SetCurrBattle(null, null);
        m_runtimeInput = null;
        m_battleStep = null;
        m_replay = null;
        m_relay = null;
        m_relive = null;
    }

    public override void OnFixedUpdate()
    {
        m_battleStep?.UpdateStep();
        if (m_currBattle != null)
            m_replay?.Update(m_currBattle);
    }

    public override void OnUpdate()
    {
        HushCatchingUp();
        if (m_currBattle == null)
            return;
        EntityTransformBinderPool.Update();
        const float often = 5;
        if (BattleSys.Instance.IsMulti() && GameTime.unscaledTime > m_pings.At + often)
            m_pings = (m_pings.Sum + BattlePing, m_pings.Count + 1, GameTime.unscaledTime);
    }

    public override void OnLateUpdate()
    {
        m_runtimeInput?.LateUpdate();
        AskAgainToRelive();
        BattleSys.Instance.OnAfterCoreUpdate();
    }

    /// <summary>True while a reconnected client runs through missed frames of a shared fight.</summary>
    public bool IsCatchingUp => m_relay?.m_client.IsTraceReady == true;

    /// <summary>Minutes of a fight in a second are not to be heard.</summary>
    void HushCatchingUp()
    {
        bool catchingUp = IsCatchingUp;
        if (catchingUp == m_isCatchingUp)
            return;
        m_isCatchingUp = catchingUp;
        bool open = !catchingUp && ClientSaveData.Instance.GetSaveData<SystemSaveData>()[SystemSetting.Sound] > 0;
        AudioSys.GameMgr.SetSoundEffectState(open);
        AudioSys.GameMgr.StopOrStartAllUIEffect(!open);
    }

    /// <summary>Milliseconds that frames wait here to come evenly.</summary>
    public int BattlePing =>
        m_battleStep is BattleRelayStep relay ? (int)(BattleCoreUtil.FixedDeltaTime * relay.SmoothWindowCount * 1000) : 0;

    public int AveragePing => m_pings.Sum / Math.Max(1, m_pings.Count);

    /// <summary>
    /// Frames a second; over the relay as measured, then how many it is behind,
    /// how many wait, over how many it is smoothed, and the connection's state.
    /// </summary>
    public string Pace =>
        m_battleStep is BattleRelayStep relay
            ? $"{relay.RealFps}-{relay.DelayFrameCount}-{relay.FrameCountInQueue}-{relay.SmoothWindowCount}[{(int)relay.ClientStatus}]"
            : $"{(m_currBattle == null ? 0 : BattleCoreUtil.FixedFps)}";

    // ---- questions
    public bool IsCurrBattleFinish => m_currBattle == null || m_currBattle.Context.IsBattleFinish;

    public float GetBattleTime() => m_currBattle?.TimeFloat() ?? 0;

    public bool OnlyMoveLeftRight() => m_currBattle?.Context.logic?.PlayerOnlyMoveLeftRight() == true;

    public static ActorEntity? GetCurrCtrlEntity() => ActorManager.Instance.CtrlActor?.BindEntity;

    /// <summary>False when there is nothing to tell, or too much for one packet.</summary>
    public bool FillClientData(CSLevelFinStageClientData data)
    {
        (data.BattleVersion, data.LastTime, data.PauseTime) = (BattleCoreMgr.GetBattleVersion(), (uint)GetBattleTime(), PauseTime);
        PauseTime = 0;
        if (m_relay == null || m_currBattle == null)
            return m_currBattle != null && BattleRecord.Fill(m_currBattle, m_currStartParam!, data);
        // the server has heard every command of a shared fight already
        BattleRecord.FillStart(m_currStartParam!, m_currBattle.Context, data.StartParam);
        BattleRecord.FillEnd(m_currBattle.GetCurrSnap(), data.PlayerRunCheckData);
        return true;
    }

    /// <summary>False without a battle.</summary>
    public bool FillCSMiJingBattleResult(MiJingBattleResult result)
    {
        if (m_currBattle == null)
            return false;
        var snap = m_currBattle.GetCurrSnap();
        for (int i = 0; i < snap.m_playerCount; i++)
            (result.MiJingMaxWave, result.MiJingScore) = (
                snap.m_playerData[i].MiJingExtraData.MiJingMaxWave,
                snap.m_playerData[i].MiJingExtraData.MiJingScore
            );
        return true;
    }

    /// <summary>False without a battle.</summary>
    public bool FillCSPvpBattleResult(PvpBattleResult result)
    {
        if (m_currBattle == null)
            return false;
        BattleRecord.FillDuel(m_currBattle.GetCurrSnap(), result);
        return true;
    }

    /// <summary>For a file, which holds longer fights than a packet; the player's pause counts on.</summary>
    public bool FillRecord(CSLevelFinStageClientData data)
    {
        (data.BattleVersion, data.LastTime, data.PauseTime) = (BattleCoreMgr.GetBattleVersion(), (uint)GetBattleTime(), PauseTime);
        return m_currBattle != null && BattleRecord.Fill(m_currBattle, m_currStartParam!, data, isForFile: true);
    }

    // ---- commands; nothing without a battle
    public void SetRuntimeInput(bool touch, ZylVector2? dir)
    {
        if (GetCurrCtrlEntity() is { } entity)
            m_runtimeInput?.SetInputMoveCmd(entity, touch, touch && dir != null ? GetDegree100(dir) : 0u);
    }

    /// <summary>Hundredths of a degree from the x axis, 0 to 35999.</summary>
    public static ushort GetDegree100(ZylVector2 dir)
    {
        double degree = Math.Atan2(dir.y, dir.x) * 180 / Math.PI;
        if (degree < 0)
            degree += 360;
        return (ushort)((int)(degree * 100) % 36000);
    }

    /// <summary>The fighter that may act; a finished battle tells why nothing happens.</summary>
    ActorEntity? Fighter(TextDefine finished)
    {
        if (m_runtimeInput == null)
            return null;
        if (!IsCurrBattleFinish)
            return GetCurrCtrlEntity() is { IsDied: false } entity ? entity : null;
        Ui.Tip(finished);
        return null;
    }

    public void UseSkill(uint skillID)
    {
        if (Fighter(ID_TIPS_BATTLE_FIN_DISABLE_ZHAOSHI) is { } entity)
            m_runtimeInput!.SendSkillCmd(entity, skillID);
    }

    /// <summary>The record of a fight has room for so many commands: none is sent that would do nothing.</summary>
    public void UseLongHunSkill()
    {
        if (Fighter(ID_TIPS_BATTLE_FIN_DISABLE_YUANSHEN_SKILL) is { } entity && !entity.ActorData.LongHunSkillIsInCD())
            m_runtimeInput!.SendYuanShenSkillCmd(entity);
    }

    public void SummonPet()
    {
        if (
            Fighter(ID_TIPS_BATTLE_FIN_DISABLE_SUMMON) is { ActorData: var data } entity
            && !data.SummonIsInCD()
            && data.GetCurSummonID() != 0
        )
            m_runtimeInput!.SendSummonPetCmd(entity);
    }

    public void UseBianShen(uint bianShenType)
    {
        if (Ui.Refuse(GetCurrCtrlEntity()?.IsBianShenState() == true, ID_LABEL_BIANSHEN_CAN_NOT_BIANSHEN))
            return;
        if (Fighter(ID_LABEL_BIANSHEN_END_BATTLE) is { } entity)
            m_runtimeInput!.SendBianShenCmd(entity, bianShenType);
    }

    public void RelivePlayer(CmdReliveType reliveType)
    {
        if (GetCurrCtrlEntity() is not { } entity)
            return;
        m_runtimeInput?.SendReliveCmd(entity, (uint)reliveType);
        if (m_relay != null)
            m_relive = (reliveType, GameTime.unscaledTime);
    }

    /// <summary>A packet on its way to the others may get lost, and this one has been paid for.</summary>
    void AskAgainToRelive()
    {
        const float patience = 0.5f;
        if (m_relive is not { } asked || GameTime.unscaledTime < asked.At + patience)
            return;
        m_relive = null;
        if (GetCurrCtrlEntity() is { IsDied: true })
            RelivePlayer(asked.Type);
    }

    /// <summary>Whether the battle itself waits for this answer; other choices are the server's.</summary>
    public bool HasOffered(uint gid, int skillId) =>
        !IsCurrBattleFinish
        && GetCurrCtrlEntity() is { } entity
        && BattleCoreUtil.CurrBattle?.Context.logic?.IsOffered(entity, gid, skillId) == true;

    public void SelectRandomSkill(uint gid, int skillId)
    {
        if (IsCurrBattleFinish || GetCurrCtrlEntity() is not { } entity)
            return;
        m_runtimeInput?.SendSelectRandomSkillCmd(entity, gid, skillId);
        GameEvent.Get<IBattleLogic>().OnSendRandomSkillCmd(gid, skillId);
    }

    /// <summary>Requests a new selection of skill cards.</summary>
    public void ReRandomSkill(uint gid)
    {
        if (IsCurrBattleFinish || GetCurrCtrlEntity() is not { } entity)
            return;
        m_runtimeInput?.SendReRandomSkillCmd(entity, gid);
        MonsterTideDataMgr.Instance.AddRerandomSkillCount();
        GameEvent.Get<IBattleLogic>().OnSendReRandomSkillCmd(gid);
    }

    /// <summary>What a player has learnt in a night against hordes; null elsewhere.</summary>
    public List<BattleCore.RandomSkillReportData>? BeastTideReportSkill(ulong roleId) => m_currBattle?.GetBeastTideSkillList(roleId);

    /// <summary>Synchronises the shared health of the world boss.</summary>
    public void UpdateWorldBossHP(int hp, int bars) => m_runtimeInput?.SendUpdateBossHPCmd(hp, bars);

    /// <summary>A fight that stands still, as behind the console, goes on by one frame to answer.</summary>
    public void SendBattleGm(string gm)
    {
        m_runtimeInput?.SendGmCmd(gm, GetCurrCtrlEntity());
        if (BattleSys.Instance.IsPause && m_relay == null && m_currBattle?.IsStartBattle() == true)
            m_battleStep?.StepNext();
    }
}
