namespace GameLogic;

/// <summary>When a feature opens and how it is announced.</summary>
public sealed class FuncOpenCfgMgr : Singleton<FuncOpenCfgMgr>
{
    readonly ResDictionary<uint, FuncOpenConfig> m_dicFuncOpenCfg = new(row => row.FuncID);

    public FuncOpenConfig? GetFuncOpenCfg(uint funcType) => m_dicFuncOpenCfg[funcType];

    public List<FuncOpenConfig> GetAllFuncOpenCfgs() => [.. m_dicFuncOpenCfg.RawList];

    /// <summary>What opens it, in the fewest words.</summary>
    public static string When(FuncOpenConfig row)
    {
        string way = row.OpenDifficult switch
        {
            2 => "精英|elite ",
            3 => "地狱|hell ",
            _ => "|",
        };
        string[] all =
        [
            row.OpenChapter > 0
                ? UiCaptions.Translate($"通过{way.Split('|')[0]}第{row.OpenChapter}章|Pass {way.Split('|')[1]}chapter {row.OpenChapter}")
            : row.OpenLevel > 1 ? UiCaptions.Translate($"{row.OpenLevel}级|Level {row.OpenLevel}")
            : "",
            row.CreateRoleDays > 1 ? UiCaptions.Translate($"第{row.CreateRoleDays}天|Day {row.CreateRoleDays}") : "",
        ];
        return string.Join(" · ", all.Where(part => part != ""));
    }

    /// <summary>Why it is still closed. Words that only hint are followed by what is missing.</summary>
    public static string WhyClosed(FuncOpenConfig row) =>
        row.NotOpenTipsDesc.Any(char.IsDigit) || When(row) is not { Length: > 0 } when
            ? row.NotOpenTipsDesc
            : $"{row.NotOpenTipsDesc}\n{when}";
}
