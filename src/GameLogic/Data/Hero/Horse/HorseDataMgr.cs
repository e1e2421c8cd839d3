namespace GameLogic;

/// <summary>A skill that the mount has learnt.</summary>
public sealed record HorseSkillData(uint m_skillGid, uint m_skillID, uint m_activeGroupID)
{
    public bool CheckCanUp() =>
        Game.Me is { } me
        && HorseCfgMgr.Instance.GetHorseSkillUpgradeConfig(m_skillID) is { UpgradeSkillID: not 0 } step
        && me.Level >= step.MinRoleLv
        && Game.Pays(step.Price);
}

/// <summary>What the mount has learnt.</summary>
public sealed class HorseDataMgr
{
    sealed class State
    {
        public readonly KeyedList<uint, HorseSkillData> Skills = new(skill => skill.m_skillGid);
    }

    static State Current => PerRole<State>.Now;

    public void OnInit() =>
        Net.On<CSHorseSkillData>(data =>
        {
            Current.Skills.Update(
                true,
                data.SkillList.Select(skill => new HorseSkillData(
                    skill.SkillGID,
                    skill.SkillID,
                    HorseCfgMgr.Instance.GetHorseSkillConfig(skill.SkillID)?.ActiveGroupID ?? 0
                ))
            );
            GameEvent.Get<IHorseLogic>().OnHorseSkillDataChange();
        });

    /// <summary>In the order in which the server names them.</summary>
    public KeyedList<uint, HorseSkillData> GetSkillDic() => Current.Skills;

    public HorseSkillData? GetSkillData(uint skillGid) => Current.Skills[skillGid];

    public uint GetSkillID(uint skillGid) => Current.Skills[skillGid]?.m_skillID ?? 0;

    public bool HasSkillCanUpLevel() => Current.Skills.Any(skill => skill.CheckCanUp());

    public bool CanActiveSkillByGroup(uint groupID) =>
        Current.Skills.Count(skill => skill.m_activeGroupID == groupID) < HorseCfgMgr.Instance.GetCanActiveNum(groupID);
}
