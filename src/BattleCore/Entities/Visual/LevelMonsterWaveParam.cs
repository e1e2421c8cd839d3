namespace BattleCore;

/// <summary>A wave of monsters that is about to come.</summary>
public sealed class LevelMonsterWaveParam
{
    public int waveCount, curWave;
    public FP refreshTime;
    public bool isBoss, isElite;
    public int killedMonsterCnt;
}
