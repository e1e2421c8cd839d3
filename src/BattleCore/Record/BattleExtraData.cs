namespace BattleCore;

public sealed class BattlePlayRuntimePvpExtraData
{
    public int KillCnt;
    public int DiedCnt;
    public int Level;

    /// <summary>Milliseconds of battle time.</summary>
    public int LastKillTime;

    public int AssistCnt;
}

public sealed class BattleMiJingExtraData
{
    public int MiJingMaxWave;
    public int MiJingScore;
    public int MiJingPlayerLevel;
    public int MiJingCurScore;
    public int ZhaoShiSkillCount;
    public readonly ZhaoShiEntry?[] CurEquipZhaoShi = new ZhaoShiEntry?[2];
    public readonly List<PlayerCollectItemRecore> CollectItemRecord = [];
    public readonly List<int> SkillList = [];
    public int UseNoDeathCount;
}

public sealed class BattleBianShenExtraData
{
    public int BianShenType;
    public int LeftBianShenCount;
    public int AddBianShenCount;
}

public sealed class BattleGuardBlitzExtraData
{
    public int GuardBlitzTotalScore;
}

public sealed class BattlePPTTExtraData
{
    public int PPTTTotalScore;
}

public sealed class BattleHDMXExtraData
{
    public int HDMXTotalScore;
}
