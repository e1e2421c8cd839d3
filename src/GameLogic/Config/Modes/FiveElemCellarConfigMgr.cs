namespace GameLogic;

/// <summary>The five-element cellar, explored card by card.</summary>
public sealed class FiveElemCellarConfigMgr : Singleton<FiveElemCellarConfigMgr>
{
    readonly ResDictionary<int, WuXingDungeonParamConfig> m_fiveElemCellarParams = new(row => row.FuncID);

    public int GetIntParam(WuXingDungeonFuncID funcId) => (int)(m_fiveElemCellarParams[(int)funcId]?.FuncVal ?? 0);

    /// <summary>The card backs of layers 1 to 6; the last two share theirs.</summary>
    public string[] GetCardBackImgMap(bool isOne) =>
        [.. new[] { 3, 5, 7, 9, 11, 11 }.Select(number => $"dk_icon_{number + (isOne ? 1 : 0):000}")];
}
