using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>The letter carrier brings what the game came without, and something for the patience.</summary>
public sealed partial class SmallPkgDownloadUI() : GiftOffer(Mood.Dawn)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageSmallPkgDLBtn", FuncType.FUNC_TYPE_SMALL_APK_DL, Door.To<SmallPkgDownloadUI>())
        {
            WithoutFunc = true,
            ShowIf = () => DSmallPackage.IsSmallPackage() && (!DSmallPackage.IsDownloadComplete() || !SmallPkgSys.Instance.IsGetReward()),
            RedIf = () => DSmallPackage.IsDownloadComplete(),
            Hears = [ISmallPkgUI_Event.OnDownloadStateChg, ISmallPkgUI_Event.OnHaveGetRewardChg],
        };

    const float MB = 1048576,
        Period = 0.1f;

    GameTimer? m_updateTimer;

    protected override void RegisterEvent() =>
        RefreshOn(ISmallPkgUI_Event.OnRewardDataChg, ISmallPkgUI_Event.OnHaveGetRewardChg, ISmallPkgUI_Event.OnDownloadStateChg);

    protected override void OnCreate() =>
        m_updateTimer = GameTimerMgr.Instance.CreateUnscaleLoopTimer("SmallPkgDownloadUI", Period, ShowProgress);

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_updateTimer);

    public override void Refresh()
    {
        Draw(new(3224), "", SmallPkgSys.Instance.GetAwardList() ?? new(), "", Deed(), null);
        ShowProgress();
    }

    static OfferDeed Deed()
    {
        if (DSmallPackage.IsDownloadComplete())
            return SmallPkgSys.Instance.IsGetReward()
                ? new(Translate("已领取|Claimed"), null)
                : Claim(SmallPkgNetMgr.Instance.DownloadRackRewardReq);
        return DSmallPackage.IsDownloading()
            ? new(Translate("歇一歇|Pause"), DSmallPackage.StopDownload)
            : new(Translate("送来吧|Bring It"), DSmallPackage.StartDownload);
    }

    void ShowProgress()
    {
        long have = DSmallPackage.GetDownloadSize(),
            all = DSmallPackage.GetTotalSize();
        SetBar(
            have,
            all,
            $"{100 * have / Math.Max(1, all)}% · {Ui.GetText(ID_LABEL_SMALL_PKG_DL_PROCESS, $"{have / MB:0.0}", $"{all / MB:0.0}")}"
        );
        m_textLine.Set(
            DSmallPackage.IsDownloadComplete() ? Translate("都送到了，一片瓦也没少|All here, not a roof tile missing")
            : DSmallPackage.GetDownloadError() is { Length: > 0 } error ? error
            : DSmallPackage.GetDownloadSpeed() is > 0 and var speed ? Speed(speed)
            : Translate("山水还在路上|The mountains are still on the road")
        );
    }

    static string Speed(long bytes) =>
        bytes > MB
            ? Ui.GetText(ID_LABEL_SMALL_PKG_DL_SPEED_M, $"{bytes / MB:0.0}")
            : Ui.GetText(ID_LABEL_SMALL_PKG_DL_SPEED_K, $"{bytes / 1024f:0}");
}
