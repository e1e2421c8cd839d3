namespace BattleCore;

/// <summary>Tables of the levels in which hordes come.</summary>
public sealed class BeastTideConfigMgr : FSingleton<BeastTideConfigMgr>
{
    private readonly ResDictionary<int, BeastTideLvUpConfig> m_dicLvUpCfgs = new();

    public BeastTideConfigMgr() => m_dicLvUpCfgs.Init(row => row.Lv);

    public BeastTideLvUpConfig? GetLvUpCfgByLv(int lv) => m_dicLvUpCfgs[lv];
}
