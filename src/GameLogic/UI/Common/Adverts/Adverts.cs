namespace GameLogic;

static class Adverts
{
    /// <summary>Whether the player may watch one now.</summary>
    public static bool Offered(AdType type) => AdDataMgr.Instance.GetADRemainCnt(type) > 0;

    /// <summary>The reward comes from the server once it has been watched.</summary>
    public static void Watch(AdType type, params ReadOnlySpan<int> details)
    {
        var extra = new DJsonData();
        extra.AddDictData("Extra", $"{(int)type}");
        for (int i = 0; i < details.Length; i++)
            extra.AddDictData($"Param{i + 1}", details[i]);
        AdDataMgr.Instance.ShowAd(type, DJson.Serialize(extra) ?? "", false);
    }
}
