namespace BattleCore;

/// <summary>Decides when a player enters a level which of his sacred beasts act there.</summary>
public sealed class SacredBeastCtrl(BattleLevelLogic logic)
{
    private const int RunStartBeast = 3;
    private const int StageBeast = 4;

    private LevelBaseConfig? m_levelCfg;
    private PlayerSacredBeastData? m_playerSacredBeastData;
    private List<uint> m_selectSkillList = [];
    private int m_beastType;

    /// <param name="progress">The stage of the run, from 0.</param>
    public void OnSacredBeastCtrlInit(PlayerEntity player, int progress)
    {
        m_levelCfg = logic.GetCurLevelBaseCfg();
        m_playerSacredBeastData = player.GetSacredBeastData();
        m_selectSkillList = m_playerSacredBeastData.SacredBeastSkillList;
        int stage = player.CreateData.m_playerParam!.SacredBeastStage;
        if (progress == 0 || player.ActorData.NeedLearnBuffID <= 0)
            CheckPlayerHaveBeastSkill(RunStartBeast, player);
        if (progress == stage && CheckPlayerHaveBeastSkill(StageBeast, player))
            SendVisualEvent(EntityVisualEvent.LEVEL_SACRED_BEAST_REALM_TRIGGER);
        player.ActorData.SacredBeastStage = progress + 1;
        if (!CheckPrecondition() || !IsTriggerSacredBeastSkill(player))
            return;
        SendVisualEvent(EntityVisualEvent.LEVEL_SACRED_BEAST_REALM_TRIGGER);
        SendVisualEvent(EntityVisualEvent.LEVEL_SACRED_BEAST_EFFECT_TRIGGER);
    }

    private bool CheckPrecondition() => m_levelCfg != null && m_selectSkillList is { Count: > 0 };

    private bool CheckPlayerHaveBeastSkill(int type, PlayerEntity player)
    {
        if (!CheckPrecondition())
            return false;
        foreach (uint skillId in m_selectSkillList)
        {
            if (SacredBeastConfigMgr.Instance.GetCfgBySkillId((int)skillId) is { } row && row.ID == type && Cast(row, player))
                return true;
        }
        return false;
    }

    /// <summary>The level names the kind that may act; each beast of it tries its luck.</summary>
    private bool IsTriggerSacredBeastSkill(PlayerEntity player)
    {
        int wanted = m_levelCfg!.TriggerCondition;
        if (wanted is not (1 or 2))
            return false;
        foreach (uint skillId in m_selectSkillList)
        {
            if (
                SacredBeastConfigMgr.Instance.GetCfgBySkillId((int)skillId) is { } row
                && row.ID == wanted
                && TriggerSkill(row.SkillTriggerPercent)
                && Cast(row, player)
            )
                return true;
        }
        return false;
    }

    /// <summary>A chance of nothing draws nothing.</summary>
    private bool TriggerSkill(FP percent) => percent != FP.Zero && logic.Context.random.Next(0, 100) <= percent;

    private bool Cast(SacredBeastFieldConfig beast, PlayerEntity player)
    {
        RandomSkillLibraryConfig? row = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById((uint)beast.SkillID);
        if (row == null)
            return false;
        player.SkillCaster?.PlaySkill((uint)row.SkillID);
        m_beastType = beast.ID;
        return true;
    }

    private void SendVisualEvent(EntityVisualEvent eventId) =>
        logic.SendVisualEvent(eventId, new SacredBeastRealmParam { Type = m_beastType }, true, false);
}
