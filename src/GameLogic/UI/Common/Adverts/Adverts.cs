namespace GameLogic;

static class Adverts
{
    /// <summary>Whether the player may watch one now.</summary>
    public static bool Offered(AdType type) => AdDataMgr.Instance.GetADRemainCnt(type) > 0;

    /// <summary>The reward comes from the server once it has been watched.</summary>
    public static void Watch(AdType type)
    {
        var extra = new DJsonData();
        extra.AddDictData("Extra", $"{(int)type}");
        AdDataMgr.Instance.ShowAd(type, DJson.Serialize(extra) ?? "", false);
    }
}
