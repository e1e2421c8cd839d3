namespace GameLogic;

/// <summary>A skill that the mount has learnt.</summary>
public sealed record HorseSkillData(uint m_skillGid, uint m_skillID, uint m_activeGroupID)
{
    public bool CheckCanUp()
        => Ui.Me is { } me && HorseCfgMgr.Instance.GetHorseSkillUpgradeConfig(m_skillID) is { UpgradeSkillID: not 0 } step && me.Level >= step.MinRoleLv
            && ActorHelper.CheckCurrencyEnough((CurrencyType)step.ConsumeMoneyType, step.ConsumeMoneyNum, false) && ActorHelper.GetItemNum(step.ConsumeItemID) >= step.ConsumeItemNum;
}

/// <summary>What the server last said of the mount.</summary>
public sealed class HorseDataMgr
{
    sealed class State
    {
        public CSNotifyHorseData Horse = new() { Stage = 1 };
        public bool IsRiding;
        public readonly KeyedList<uint, HorseSkillData> Skills = new(skill => skill.m_skillGid);
    }

    static State S => PerRole<State>.Now;
    static IHorseLogic Logic => GameEvent.Get<IHorseLogic>();

    public void OnInit()
    {
        Net.On<CSNotifyHorseData>(data =>
        {
            S.Horse = data;
            Logic.OnHorseDataChange();
        });
        Net.On<CSNotifyHorseIsRiding>(data =>
        {
            S.IsRiding = data.IsRiding == 1;
            Logic.OnHorseRideStateChange();
        });
        Net.On<CSHorseSkillData>(data =>
        {
            S.Skills.Update(true, data.SkillList.Select(skill => new HorseSkillData(skill.SkillGID, skill.SkillID, HorseCfgMgr.Instance.GetHorseSkillConfig(skill.SkillID)?.ActiveGroupID ?? 0)));
            Logic.OnHorseSkillDataChange();
        });
    }

    public uint GetHorseLv() => S.Horse.Level;
    public uint GetHorseStage() => S.Horse.Stage;
    public int GetHorseFight() => S.Horse.FightVal;
    public uint GetHorseWakeUpLv() => S.Horse.AwakeLevel;
    public bool IsRiding() => S.IsRiding;

    /// <summary>In the order in which the server names them.</summary>
    public KeyedList<uint, HorseSkillData> GetSkillDic() => S.Skills;
    public HorseSkillData? GetSkillData(uint skillGid) => S.Skills[skillGid];
    public uint GetSkillID(uint skillGid) => S.Skills[skillGid]?.m_skillID ?? 0;
    public bool HasSkillCanUpLevel() => S.Skills.Any(skill => skill.CheckCanUp());
    public bool CanActiveSkillByGroup(uint groupID) => S.Skills.Count(skill => skill.m_activeGroupID == groupID) < HorseCfgMgr.Instance.GetCanActiveNum(groupID);
}
