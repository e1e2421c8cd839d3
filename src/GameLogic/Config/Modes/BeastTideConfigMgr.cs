namespace GameLogic;

/// <summary>The beast tide: waves, things to collect and skills on offer; also the score of the tide that runs.</summary>
public sealed class BeastTideConfigMgr : Singleton<BeastTideConfigMgr>
{
    readonly ResDictionary<uint, BeastTideParamConfig> m_dictParam = new(row => row.FuncID);
    readonly ResDictionary<uint, BeastTideCollectItemConfig> m_dictCollectItemCfgs = new(row => row.ItemID);
    readonly ResDictionary<uint, BeastTideSkillConfig> m_dictBeastTideSkillCfgs = new(row => row.RandomSkillLibID);

    /// <summary>Chapters of the tide count from here.</summary>
    public int ChapterIDOffset => 300;
    public int KilledMonsterCnt { get; set; }

    public BeastTideParamConfig? GetBtParamCfg(BeastTideParam paramID) => m_dictParam[(uint)paramID];

    public float GetBeastTideParam(BeastTideParam paramID) => GetBtParamCfg(paramID)?.FuncValue ?? 0;

    public BeastTideCollectItemConfig? GetItemCfg(uint itemID) => m_dictCollectItemCfgs[itemID];

    public BeastTideSkillConfig? GetBeastTideSkillConfig(uint randomSkillLibID) => m_dictBeastTideSkillCfgs[randomSkillLibID];
}
