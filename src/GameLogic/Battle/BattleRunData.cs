namespace GameLogic;

/// <summary>How one player fares in this chapter: level, gold, revivals, learnt skills, and the hero the core is given.</summary>
public sealed class BattleRunData
{
    readonly List<uint> m_skillList = [];
    readonly List<int> m_levelUpSkillList = [];
    readonly PlayerCreateParam m_createParam;
    readonly ulong m_roleID;

    public BattleRunData(int chapterID, CSActorBattleData data)
    {
        foreach (var row in SkillConfigMgr.Instance.GetRandomSkillConfigById(chapterID) ?? [])
            if (row.LevelUpRandomWeight != 0)
                m_levelUpSkillList.Add((int)row.RandomSkillLibraryId);
        m_roleID = data.PlayerData.BaseData.RoleID;
        m_createParam = BattleHelper.GetPlayerCreateParamFromCSPlayerData(data.PlayerData);
        m_heroLv = data.ActorLevel;
        m_exp = (uint)data.ActorExp;
        ReliveCnt = data.ReliveCnt;
        Gold = (uint)data.Gold;
        foreach (uint skill in data.PlayerData.SkillList.Take(data.PlayerData.SkillCount))
            AddSkill((int)skill, true);
    }

    public uint Gold { get; private set; }
    public int m_heroLv { get; private set; }
    public uint m_exp { get; private set; }
    public int ReliveCnt { get; set; }

    bool IsMainPlayer => ActorHelper.IsSelfRoleId(m_roleID);

    public ulong GetRoleID() => m_roleID;

    public IReadOnlyList<uint> GetSkillList() => m_skillList;

    public PlayerCreateParam GetPlayerParam() => m_createParam;

    public BattleCore.ActorAttrData GetInitAttr() => m_createParam.m_baseAttrData;

    public void AddDropGold(uint gold) => Gold += gold;

    public void AddSkill(int skillId, bool isInit)
    {
        if (IsMainPlayer && !isInit)
            GameEvent.Get<IBattleUI>().ChooseRandomSkillId(skillId);
        m_skillList.Add((uint)skillId);
        m_levelUpSkillList.Remove(skillId);
    }

    /// <summary>From the battle itself, which has its own way to show it.</summary>
    public void Learn(List<int> skills) => m_skillList.AddRange(skills.ConvertAll(skill => (uint)skill));

    public void Forget(List<int> skills) => m_skillList.RemoveAll(skill => skills.Contains((int)skill));

    /// <summary>One that may still be offered; 0 when none is left.</summary>
    public int GetRandomSkillID() =>
        m_levelUpSkillList.Count == 0 ? 0 : m_levelUpSkillList[DEngineUtil.RandomRangeInt(0, m_levelUpSkillList.Count)];

    public void OnLevelResult(int level, uint exp)
    {
        if (IsMainPlayer)
            GameEvent
                .Get<IBattleUI>()
                .OnInsideExpChange(
                    new()
                    {
                        OldLv = m_heroLv,
                        Count = level - m_heroLv,
                        BeginVal = (int)m_exp,
                        TargetVal = (int)exp,
                    }
                );
        (m_heroLv, m_exp) = (level, exp);
    }

    public void SetAttrKvData(CSNotifyLevelAttrKvDataEntry attrKvData)
    {
        foreach (var item in attrKvData.AttrItem.Take(attrKvData.AttrItemNum))
            if (item.AttrID == (int)ActorAttrDataType.MaxMp)
                GetInitAttr().MaxMP = (int)item.Value;
            else if (item.AttrID == (int)ActorAttrDataType.MaxHp)
                GetInitAttr().MaxHP = item.Value;
    }
}
