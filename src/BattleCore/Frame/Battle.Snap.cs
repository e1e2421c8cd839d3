namespace BattleCore;

public sealed partial class Battle
{
    public void RefreshSnap() => m_snap.m_playerCount = 0;
}
