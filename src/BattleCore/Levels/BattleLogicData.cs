namespace BattleCore;

/// <summary>What each mode keeps of its players; the host reads it after a stage. A flag says which records are in use.</summary>
public sealed class BattleLogicData
{
    public bool HavePvpLevelData;
    public readonly BattlePvpLevelData m_battlePvpLevelData = new();
    public bool HaveMiJingLevelData;
    public readonly BattleMiJingPlayerData m_battleMiJingLevelData = new();
    public bool HaveGuardBlitzLevelData;
    public readonly BattleGuardBlitzPlayerData m_battlGuardBlitzLevelData = new();
    public bool HavePPTTLevelData;
    public readonly BattlePPTTLevelData m_battlePPTTLevelData = new();
    public bool HaveHDMXLevelData;
    public readonly BattleIslandAdvLevelData m_battleHDMXLevelData = new();
    public bool HavForeverLevelData;
    public readonly BattleMiJingPlayerData m_battleForeverLevelData = new();
    public bool HaveYiJieShouChao;
    public readonly BattleBeastTidePlayerData m_battleBeastTideLevelData = new();

    /// <summary>What the mode keeps of this player; null before he has entered, and where nothing is kept.</summary>
    public ScoreRecord? GetRecord(ulong roleId)
    {
        if (HavePvpLevelData)
            return m_battlePvpLevelData.GetPlayerBattleInfo(roleId);
        if (HaveMiJingLevelData)
            return m_battleMiJingLevelData.BattleMiJingPlayerInfo;
        if (HavForeverLevelData)
            return m_battleForeverLevelData.BattleMiJingPlayerInfo;
        if (HaveGuardBlitzLevelData)
            return m_battlGuardBlitzLevelData.BattleGuardBlitzPlayerInfo;
        if (HavePPTTLevelData)
            return m_battlePPTTLevelData.BattlePPTTPlayerInfo;
        return null;
    }

    public void Reset()
    {
        HavePvpLevelData = false;
        HaveMiJingLevelData = false;
        HaveGuardBlitzLevelData = false;
        HavePPTTLevelData = false;
        HaveHDMXLevelData = false;
        HavForeverLevelData = false;
        HaveYiJieShouChao = false;
        m_battlePvpLevelData.Reset();
        m_battleMiJingLevelData.Reset();
        m_battlGuardBlitzLevelData.Reset();
        m_battlePPTTLevelData.Reset();
        m_battleHDMXLevelData.Reset();
        m_battleForeverLevelData.Reset();
        m_battleBeastTideLevelData.Reset();
    }
}
