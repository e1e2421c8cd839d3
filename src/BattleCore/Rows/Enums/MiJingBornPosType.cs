namespace BattleCore;

/// <summary>Kinds of spawn point.</summary>
public enum MiJingBornPosType
{
    PlayerPosType = 1,
    MonsterPosType = 2,
    BossPosType = 3,
    BuffPosType = 4,
    ZhaoShiPosType = 5,
}
