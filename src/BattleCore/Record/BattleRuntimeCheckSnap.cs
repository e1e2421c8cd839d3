namespace BattleCore;

/// <summary>The result of a battle, which the server compares with that of its own replay.</summary>
public sealed class BattleRuntimeCheckSnap
{
    public const int MaxPlayers = 6;

    public int m_monsterCount;
    public int m_playerCount;
    public readonly BattlePlayRuntimeData[] m_playerData = new BattlePlayRuntimeData[MaxPlayers];

    public BattleRuntimeCheckSnap()
    {
        for (int i = 0; i < MaxPlayers; i++)
            m_playerData[i] = new BattlePlayRuntimeData();
    }
}
