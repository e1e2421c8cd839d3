namespace BattleCore;

/// <summary>A player's state in a duel.</summary>
public sealed class BattlePvpPlayerInfo : GatherRecord
{
    public readonly ulong RoleId;
    public readonly PvpPlayerBattleRecore BattleRecore = new();
    public readonly List<PlayerLvUpSkillRecore> LvUpSkillRecoreList = [];

    /// <summary>The buff of a losing streak, 0 without one.</summary>
    public int KeepDieBuffId;

    public BattlePvpPlayerInfo(ulong roleId, int level)
    {
        RoleId = roleId;
        Level = level;
    }

    public PlayerLvUpSkillRecore? GetLvUpRecore(int level) => LvUpSkillRecoreList.Find(line => line.LearnLevel == level);
}

public sealed class PvpPlayerBattleRecore
{
    public int KillCnt;
    public int DiedCnt;
    public int KeepKillCnt;
    public int KeepDieCnt;
    public FP LastKillTime;
    public int AssistKillCnt;
}

public sealed class PlayerLvUpSkillRecore(int skillID, int learnLevel)
{
    public readonly int SkillID = skillID;
    public readonly int LearnLevel = learnLevel;
}

/// <summary>How often a player has picked up one kind of item.</summary>
public sealed class PlayerCollectItemRecore(uint itemId, uint timesLimit)
{
    public readonly uint ItemId = itemId;

    /// <summary>0 is no limit.</summary>
    public readonly uint TimesLimit = timesLimit;

    public uint CollectTimes;
}
