namespace BattleCore;

/// <summary>A stage of the secret realm. Points, skills and moves go with the player from stage to stage.</summary>
public class BattleMiJingLevelLogic : LibraryRunLogic
{
    public BattleMiJingLevelLogic(BattleContext context)
        : base(context) => m_levelLogicType = LevelLogicType.MiJingLevelType;

    public BattleMiJingPlayerData SelfBattleData => GetBattleLogicData().m_battleMiJingLevelData;
    protected override CollectItemWaveType Items => CollectItemWaveType.MiJingWaveType;

    protected override PlayerMiJIngData StartOf(PlayerCreateParam param) => param.MiJingData;

    public override bool OnInit()
    {
        GetBattleLogicData().HaveMiJingLevelData = true;
        return base.OnInit();
    }

    public override void OnUpdate()
    {
        if (!Context.IsBattleFinish)
            m_randomSkillCtrl.OnUpdate();
        base.OnUpdate();
    }

    public override void TriggerRandomSkillEvent(ulong roleID) =>
        m_randomSkillCtrl.RequestRandomSkill(roleID, new RandomSkillParam { Type = RandomSkillEventType.RandomSkillNormal });

    public override void RecordMiJingNoDeathUseCount(int count)
    {
        if (SelfBattleData.BattleMiJingPlayerInfo is { } record)
            record.UseNoDeathCount += count;
    }

    protected override void Enter(PlayerEntity player, PlayerCreateParam param)
    {
        var record = new BattleMiJingPlayerInfo(param.MiJingData);
        SelfBattleData.BattleMiJingPlayerInfo = record;
        foreach (PlayerCollectItemRecore item in record.CollectItemRecore)
        {
            if (
                PvpConfigMgr.Instance.GetCollectItemCfg(item.ItemId)
                is not { FuncType: (uint)PvpItemFuncType.AddBuff or (uint)PvpItemFuncType.AddSkill } row
            )
                continue;
            for (int i = 0; i < item.CollectTimes; i++)
                TellSkill(player.m_roleId, row.FuncParam, true);
        }
        foreach (int skill in record.SkillList)
        {
            Learn(player, skill);
            TellSkill(player.m_roleId, skill, true);
        }
        ActorData data = player.ActorData;
        data.NoDeathCount -= data.NoDeathCount >= record.UseNoDeathCount ? record.UseNoDeathCount : 0;
        data.NoDeathCountNew -= data.NoDeathCountNew >= record.UseNoDeathCountNew ? record.UseNoDeathCountNew : 0;
    }

    /// <summary>Each level is worth a skill, one after the other.</summary>
    protected override void OnLevelUp(ulong roleId, int levels)
    {
        for (int i = 0; i < levels; i++)
            TriggerRandomSkillEvent(roleId);
    }

    protected override void OnSkillChosen(ulong roleId, int skillId)
    {
        SelfBattleData.BattleMiJingPlayerInfo?.AddSkillId(skillId);
        m_randomSkillCtrl.CheckWaitingList();
    }

    /// <summary>Nobody goes on with a skill still to be chosen.</summary>
    protected override void OnWon()
    {
        if (IsTimeUp() || !m_randomSkillCtrl.IsMijingSkillCacheFinish())
            return;
        Context.IsBattleFinish = true;
        SendVisualEvent(EntityVisualEvent.LEVEL_MIJING_ENTER_NEXT_STAGE, null, true, false);
    }
}
