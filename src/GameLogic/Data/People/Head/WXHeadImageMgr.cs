namespace GameLogic;

/// <summary>Pictures that players have with the game's host.</summary>
public sealed class WXHeadImageMgr : BaseLogicSys<WXHeadImageMgr>
{
    /// <summary>The host may tell the game who the player is.</summary>
    public bool AuthorizeUserInfoState { get; set; }

    /// <summary>
    /// The operator's service copies the picture; the player wears
    /// the copy. An edition without one leaves his face as it is.
    /// </summary>
    public void WXImageUrlUpload(string url)
    {
        if (url == "" || PlatformConfigMgr.Instance.WXUploadImageUrlPath is not { Length: > 0 } service)
            return;
        var address = new HttpRequestUrl(service);
        address.AddParam("img_url", url);
        DHttpRequest.Request(
            address.UrlFullPath,
            (result, text) =>
            {
                if (result == CSMsgResult.NoError && StoredAs(text) is { } file)
                    HeadNetMgr.Instance.SetWXHeadReq(file);
            },
            0,
            false
        );
    }

    /// <summary>null: it was refused, or the answer cannot be read.</summary>
    internal static string? StoredAs(string answer)
    {
        try
        {
            return DJson.Deserialize(answer) is { } json && json.ContainsKey("ret") && json.GetIntDataByKey("ret") < 1
                ? json.GetJsonDataByKey("data")?.GetStringDataByKey("file")
                : null;
        }
        catch (InvalidCastException)
        {
            return null;
        }
    }
}
