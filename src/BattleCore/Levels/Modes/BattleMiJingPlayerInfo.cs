namespace BattleCore;

public sealed class BattleMiJingPlayerData
{
    public BattleMiJingPlayerInfo? BattleMiJingPlayerInfo;

    public void Reset() => BattleMiJingPlayerInfo = null;
}

/// <summary>A player's run through the secret realm, or through the mode without end.</summary>
public sealed class BattleMiJingPlayerInfo : GatherRecord
{
    public int MaxWave;
    public int UseNoDeathCount;
    public int UseNoDeathCountNew;
    public readonly List<int> SkillList = [];

    public BattleMiJingPlayerInfo(int level) => Level = level;

    /// <summary>Where the stage before has left off.</summary>
    public BattleMiJingPlayerInfo(PlayerMiJIngData start)
    {
        Level = Math.Max(1, start.MiJingPlayerLevel);
        Exp = start.MiJingCurScore;
        TotalExp = start.MiJingScore;
        MaxWave = start.MiJingCurWave;
        UseNoDeathCount = start.UseNoDeathCount;
        for (int i = 0; i < Math.Min(start.ZhaoShiSkillCount, CurEquipZhaoShi.Length); i++)
            CurEquipZhaoShi[i].Set(start.CurEquipZhaoShi[i]);
        foreach (PlayerCollectItemRecore item in start.CollectItemRecord)
            CollectItemRecore.Add(new PlayerCollectItemRecore(item.ItemId, item.TimesLimit) { CollectTimes = item.CollectTimes });
        SkillList.AddRange(start.SkillList);
    }

    public void AddSkillId(int skillId)
    {
        if (skillId != 0)
            SkillList.Add(skillId);
    }
}
