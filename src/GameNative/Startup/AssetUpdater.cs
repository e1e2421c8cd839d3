using System.Collections;
using static GameNative.StartupTextDefine;

namespace GameNative;

/// <summary>Asks the content server what this version has to do before it may play.</summary>
public sealed class AssetUpdater : BBehaviourSingleton<AssetUpdater>
{
    const float Seconds = 15;

    static StartupTextConfigMgr Texts => StartupTextConfigMgr.Instance;

    /// <summary>null while there is no valid answer; then the error says why.</summary>
    public AssetVerInfo? svrVerInfo { get; private set; }
    public string error { get; private set; } = "";

    public IEnumerator CheckUpdate(bool repairClient)
    {
        svrVerInfo = null;
        string url = DPlatform.GetCheckVersionUrl(repairClient);
        BLogger.Warning("version check:{0}", url.Split('?')[0]);
        var request = new WWWEx(() => Web.Get(url, Seconds));
        yield return request.Run();
        if (request.Answer is not { } answer)
            error = Texts.GetText(ID_STARTUP_CHECK_UPDATE_TIMEOUT);
        else if (answer.Error != null)
            error = Texts.GetText(ID_STARTUP_CHECK_UPDATE_WWW_ERROR, AssetFetch.Why(answer));
        else if (DJson.Deserialize(RSAHelper.Unwrap(answer.Text)) is { } json && json.GetDictKeyList() is { Length: > 0 })
            svrVerInfo = AssetVerInfo.Read(json);
        else
            error = Texts.GetText(ID_STARTUP_CHECK_UPDATE_JSON_ERROR, 1);
    }
}
