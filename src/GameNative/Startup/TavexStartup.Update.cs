using System.Collections;
using System.Globalization;
using static GameNative.StartupTextDefine;

namespace GameNative;

/// <summary>New content is fetched before the game begins, and the game begins with it.</summary>
public sealed partial class TavexStartup
{
    bool m_isUpdated;
    string? m_grayVersion;

    /// <summary>The version to download: that of the chosen world where it has its own, else the newest.</summary>
    AssetVerInfo? News
    {
        get
        {
            if ((m_grayVersion ??= TavexStartParamData.Take()) is { } address)
                return new() { m_assetUrl = address, m_updateType = AssetUpdateType.UPDATE_ASSET };
            if (
                AssetUpdater.Instance.svrVerInfo is
                { m_updateType: AssetUpdateType.UPDATE_ASSET or AssetUpdateType.UPDATE_REPAIR_CLIENT } news
            )
                return news;
            return null;
        }
    }

    IEnumerator UpdateContent(AssetVerInfo answer)
    {
        m_isUpdated = false;
        ShowText(Texts.GetText(ID_STARTUP_ASSET_UPDATE), isWaiting: true);
        var update = new AssetVersionMgr(AssetBundlePrepare.Content);
        var work = Routine.Start(this, update.Update(answer.m_assetUrl ?? "", answer.m_updateType == AssetUpdateType.UPDATE_REPAIR_CLIENT));
        double begun = Time.Real,
            told = 0;
        while (!work.Done)
        {
            if (update.TotalSize > 0 && Time.Real >= told + 1)
            {
                told = Time.Real;
                ShowText(
                    DownInfo(update.DownloadedSize, update.TotalSize, (long)(update.ReceivedSize / Math.Max(Time.Real - begun, 0.001)))
                );
            }
            SetProgress(update.TotalSize > 0 ? (float)update.DownloadedSize / update.TotalSize : 0);
            yield return null;
        }
        if (update.error == null && AssetBundlePrepare.Renew())
        {
            BaseConfigInfo.AbVersion = AssetVersionMgr.ReadVersion(AssetBundlePrepare.Content);
            m_labelVersion.Content = Texts.GetText(ID_STARTUP_VERSION_INFO, BaseConfigInfo.Version);
            m_isUpdated = true;
            yield break;
        }
        string error = Texts.GetText(ID_STARTUP_ASSET_UPDATE_FAILED, update.error ?? "");
        ShowText("");
        m_confirmUI.ShowConfirm(error, Retry, ID_STARTUP_QUIT, DPlatform.QuitGame, ID_STARTUP_RETRY);
    }

    static string DownInfo(long done, long total, long speed) =>
        Texts.GetText(ID_STARTUP_TXT_DOWNINFO, Megabytes(done), Megabytes(total), done * 100 / Math.Max(total, 1), Speed(speed));

    static string Megabytes(long bytes) => string.Create(CultureInfo.InvariantCulture, $"{bytes / 1048576.0:0.000}M");

    static string Speed(long bytes) =>
        bytes switch
        {
            <= 1024 => $"{bytes}B",
            <= 1048576 => string.Create(CultureInfo.InvariantCulture, $"{bytes / 1024.0:0.00}KB"),
            _ => string.Create(CultureInfo.InvariantCulture, $"{bytes / 1048576.0:0.00}M"),
        };
}
