namespace GameLogic;

/// <summary>Five element tokens, and how far they ring together.</summary>
public sealed class WuXingLingData
{
    readonly SortedDictionary<int, int> m_tokens = [];

    static WuXingLingCfgMgr Tables => WuXingLingCfgMgr.Instance;

    public int ResonanceLevel { get; private set; }
    public uint FightVal { get; private set; }

    /// <summary>The one that they have; before the first, that one.</summary>
    public FiveElemResonanceConfig? Resonance =>
        Tables.ResonanceRows.Find(row => row.Level == Math.Max(ResonanceLevel, Tables.MinGongMingLv));

    public void UpdateData(CSNotifyFiveElemTokenData data)
    {
        (ResonanceLevel, FightVal) = (data.ResonanceLevel, data.FightVal);
        if (data.IsAll == 1)
            foreach (var type in Enum.GetValues<WuXingLingElemType>().Where(type => type != 0))
                m_tokens[(int)type] = 0;
        foreach (var token in data.TokenList.Take((int)data.TokenCnt))
            if (m_tokens.ContainsKey(token.Type))
                m_tokens[token.Type] = token.Level;
    }

    public int GetTokenLevel(int type) => m_tokens.GetValueOrDefault(type);

    public FiveElemTokenLevelConfig? Row(int type) => Tables.GetTokenLevelCfg(type, GetTokenLevel(type));

    public FiveElemTokenLevelConfig? NextRow(int type) => Tables.GetTokenLevelCfg(type, GetTokenLevel(type) + 1);

    public Step LevelUp(int type) => WuXingLingSteps.Level(Row(type), NextRow(type), (int)(Game.Me?.Level ?? 0));

    public bool CheckWuXingLingTokenRed(int type) => Game.Can(LevelUp(type));

    public bool CheckWuXingLingRed() => m_tokens.Keys.Any(CheckWuXingLingTokenRed);
}
