namespace BattleCore;

public sealed class BattleMiJingPlayerData
{
    public BattleMiJingPlayerInfo? BattleMiJingPlayerInfo;

    public void Reset() => BattleMiJingPlayerInfo = null;
}

/// <summary>A player's run through the secret realm, or through the mode without end.</summary>
public sealed class BattleMiJingPlayerInfo
{
    public int Level;
    public int Exp;
    public int TotalExp;
    public int MaxWave;
    public int UseNoDeathCount;
    public int UseNoDeathCountNew;
    public readonly ZhaoShiEntry[] CurEquipZhaoShi = [new(), new()];
    public readonly List<PlayerCollectItemRecore> CollectItemRecore = [];
    public readonly List<int> SkillList = [];

    public BattleMiJingPlayerInfo(int level) => Level = level;

    public PlayerCollectItemRecore? GetCollectItemRecore(uint itemId) => CollectItemRecore.Find(item => item.ItemId == itemId);
    public int GetEmptyZhaoShiIdx() => Array.FindIndex(CurEquipZhaoShi, entry => entry.m_id == 0);

    public void AddSkillId(int skillId)
    {
        if (skillId != 0)
            SkillList.Add(skillId);
    }
}
