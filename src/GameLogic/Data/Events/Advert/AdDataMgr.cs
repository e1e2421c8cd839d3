using System.Globalization;

namespace GameLogic;

/// <summary>Rewarded adverts: how often each kind may be watched today, the film itself, and the claim afterwards.</summary>
public sealed class AdDataMgr : Singleton<AdDataMgr>, ADCallbackInterface
{
    const uint WaitKey = 1000009;

    sealed class State
    {
        public readonly KeyedList<int, CSAdTypeDataEntry> Watched = new(entry => entry.AdType);
        public readonly KeyedList<int, CSAdConfigEntry> Kinds = new(entry => entry.AdType);

        /// <summary>When this client last started an advert of a kind.</summary>
        public readonly Dictionary<AdType, int> Started = [];
        public byte UsesTicket;

        /// <summary>Of the last claim: the windows want to know what it was for.</summary>
        public int Param;
    }

    static State Current => PerRole<State>.Now;

    /// <summary>A developer's advert is over at once.</summary>
    static bool Simulated => GameRuntime.IsDeveloper && ZylPlatform.IsPcOrEditorPlatform();

    public void Init()
    {
        Net.On<CSNotifyAdData>(m =>
        {
            Current.Watched.Update(true, m.AdTypeDataList);
            GameEvent.Get<IADLogic>().OnADDataChange();
        });
        Net.On<CSNotifyAdConfig>(m =>
        {
            Current.Kinds.Update(false, m.AdTypeConfigList);
            GameEvent.Get<IADLogic>().AdCfgChg();
        });
        if (BaseConfigInfo.LocalAreaType == LocalAreaType.CN)
            GameClient.Instance.RegCmdHandle(Net.Id<CSWatchAdRewardRes>(), OnADAwardShow);
        DZylAdLib.Init(this);
    }

    public CSAdTypeDataEntry? GetAdData(AdType adType) => Current.Watched[(int)adType];

    public CSAdConfigEntry? GetAdConfigDataEntry(AdType adType) => Current.Kinds[(int)adType];

    static bool HasFilms => Simulated || DZylAdLib.HaveAdLib();

    /// <summary>Where no film can be watched, a ticket is the way to its reward.</summary>
    public bool CanShowAd(AdType adType) =>
        Game.IsOpen(ActivityType.ACTIVITY_TYPE_WATCH_AD)
        && GetAdConfigDataEntry(adType) is { IsClose: 0 } kind
        && (HasFilms || Game.Have((uint)kind.FreeAdItemId) > 0);

    /// <summary>The picture of the ticket that pays for the reward; null: a film does.</summary>
    public string? TicketIcon(AdType adType) =>
        HasFilms ? null : ItemConfigDataMgr.Instance.GetItemConfig((uint)(GetAdConfigDataEntry(adType)?.FreeAdItemId ?? 0))?.IconName;

    public int GetADRemainCnt(AdType adType) =>
        CanShowAd(adType) ? GetAdConfigDataEntry(adType)!.DailyMaxWatchNum - (GetAdData(adType)?.DailyWatchNum ?? 0) : 0;

    public bool CheckRedPoint(AdType adType) =>
        HasFilms && adType is >= AdType.AD_TYPE_STMA and <= AdType.AD_TYPE_BOX && GetADRemainCnt(adType) > 0;

    /// <summary>Seconds until the next film may begin; null when it may.</summary>
    internal static int? CoolDown(long last, int interval) =>
        last + interval - TimeUtil.GetServerSeconds() is >= 0 and var left ? (int)left : null;

    internal static void TipCoolDown(int left) =>
        UISys.Mgr.ShowTipMsg(
            string.Format(CultureInfo.InvariantCulture, UiCaptions.Translate("冷却中，{0}s之后再观看|Ready to watch again in {0} s"), left)
        );

    // ---- offering

    /// <param name="extraParam">JSON that comes back when the film is over: the kind as "Extra", and what the claim needs.</param>
    /// <param name="isShowTime">Says how long to wait when it is too early.</param>
    public void ShowAd(AdType adType, string extraParam, bool isShowTime)
    {
        if (Ui.Refuse(GetADRemainCnt(adType) < 1, ID_LABEL_AD_TOMO_COMEW))
        {
            GameEvent.Get<IADLogic>().AdPlayFail();
            return;
        }
        var kind = GetAdConfigDataEntry(adType)!;
        if (CoolDown(Current.Started.GetValueOrDefault(adType), kind.WatchInterval) is { } left)
        {
            if (isShowTime)
                TipCoolDown(left);
            else
                Ui.Tip(ID_LABEL_AD_REQ_OFEN);
        }
        else if (ActorHelper.GetItemNum((uint)kind.FreeAdItemId) is > 0 and var tickets)
            AskForTicket(adType, extraParam, tickets);
        else
            Watch(adType, extraParam);
    }

    void AskForTicket(AdType adType, string extraParam, uint tickets)
    {
        void UseTicket()
        {
            Current.UsesTicket = 1;
            OnSuccess(Watched(extraParam));
        }
        if (!HasFilms)
        {
            Ui.Confirm(
                UiCaptions.Translate(
                    $"用一张观影券，直接领赏？还有{tickets}张。|Use a film ticket to take the reward? You have {tickets}."
                ),
                UseTicket
            );
            return;
        }
        var param = new ButtonTipTitleConfirmUIParam
        {
            m_title = Ui.GetText(ID_LABEL_COMM_TIP),
            m_content = Ui.GetText(ID_LABEL_CURRENT_MOVIE_TICKET, tickets),
            m_arrBtnIcon = ["yy_btn_002", "Com_btn_002", null],
            m_arrBtnName = [Ui.GetText(ID_LABEL_LOOK_AD), Ui.GetText(ID_LABEL_SKIP_AD), null],
        };
        param.SetClickAction(0, () => Watch(adType, extraParam));
        param.SetClickAction(1, UseTicket);
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }

    void Watch(AdType adType, string extraParam)
    {
        ReportBeginWatchAdLog((int)adType, WatchAdActionType.WATCH_AD_TYPE_BEGIN);
        GameEvent.Get<ICommUI>().ShowWaitUI(WaitKey);
        Current.UsesTicket = 0;
        Current.Started[adType] = TimeUtil.GetServerSeconds();
        if (Simulated)
        {
            OnSuccess(Watched(extraParam));
            return;
        }
        DZylAdLib.ShowVideoAd(extraParam);
        DZylLib.DealCustomData("ADClick");
    }

    /// <summary>As the advert library says it.</summary>
    static string Watched(string extraParam)
    {
        var json = new DJsonData();
        json.AddDictData("ret", "0");
        json.AddDictData("msg", extraParam);
        return DJson.Serialize(json) ?? "";
    }

    // ---- what the advert library says

    public void OnSuccess(string param)
    {
        GameEvent.Get<ICommUI>().FinWaitUI(WaitKey);
        var json = DJson.Deserialize(param);
        if (Ui.Refuse(json == null, ID_CHARGE_PARSE_CREATE_ORDER_JSON_ERROR) || !json!.ContainsKey("ret"))
            return;
        string msg = json.GetDataByKey<object>("msg") as string ?? "";
        if (Convert.ToString(json.GetDataByKey<object>("ret"), CultureInfo.InvariantCulture) != "0")
        {
            Fail(msg);
            return;
        }
        if (Ui.Refuse(msg == "", ID_LABEL_PLAY_VIDEO_AD_FAILED, msg))
            return;
        var extra = DJson.Deserialize(msg);
        string kind = extra?.GetDataByKey<object>("Extra") as string ?? "";
        if (Ui.Refuse(kind == "", ID_LABEL_PLAY_VIDEO_AD_FAILED, msg))
            return;
        if (!int.TryParse(kind, NumberStyles.Integer, CultureInfo.InvariantCulture, out int type))
        {
            DLogger.Warning("parse json failed no ret key:{0} {1}", param, kind);
            return;
        }
        // elsewhere the operator's own library pays
        if (BaseConfigInfo.LocalAreaType > LocalAreaType.US && !Simulated)
            return;
        int count = (AdType)type switch
        {
            AdType.AD_TYPE_DEATH or AdType.AD_TYPE_SAODANG => 2,
            AdType.AD_TYPE_ACTIVITY or AdType.AD_TYPE_BOX or AdType.AD_TYPE_VIDEO => 1,
            _ => 0,
        };
        List<int> values = [];
        for (int i = 1; i <= count; i++)
        {
            extra!.TryGetInt($"Param{i}", out int value);
            values.Add(value);
        }
        ReqFinWatchAD(type, count, values);
        DZylLib.DealCustomData("ADView");
    }

    public void OnError(int errCode, string error)
    {
        GameEvent.Get<ICommUI>().FinWaitUI(WaitKey);
        Fail(error);
        if (errCode <= 0)
            DBugly.ReportException("play ad failed", $"code:{errCode},msg:{error}", Environment.StackTrace);
    }

    static void Fail(string why)
    {
        Ui.Tip(ID_LABEL_PLAY_VIDEO_AD_FAILED, why);
        GameEvent.Get<IADLogic>().AdPlayFail();
    }

    public void OnClickAd() => ReportBeginWatchAdLog(0, WatchAdActionType.WATCH_AD_TYPE_CLICK);

    public void OnCloseAd() => ReportBeginWatchAdLog(0, WatchAdActionType.WATCH_AD_TYPE_CLOSE);

    // ---- the claim

    public void ReportBeginWatchAdLog(int adType, WatchAdActionType action) =>
        Net.Send(new CSWatchAdLogReq { AdType = adType, ActionType = (int)action });

    public void ReqFinWatchAD(int adType, int parCnt, List<int> parList)
    {
        Current.Param = parList.FirstOrDefault();
        var request = new CSWatchAdRewardReq
        {
            AdType = adType,
            IsUseTicket = Current.UsesTicket,
            ParamCnt = parCnt,
        };
        parList.CopyTo(request.Param);
        Net.Request(request, reply => Reward(reply, true, true), awards: false);
    }

    /// <summary>For a film that the platform itself has reported. The answer to a claim of ours has the number of its request.</summary>
    static void OnADAwardShow(CSMsgResult result, CSPkg? msg)
    {
        if (
            msg is { Head.Echo: not 0 }
            || ZylUtil.CheckHaveError(result, msg, typeof(CSWatchAdRewardRes))
            || msg!.Body.Message is not CSWatchAdRewardRes push
        )
            return;
        if (push.Result.Ret != 0)
            UISys.Mgr.ShowTipMsg(push.Result);
        else
            Reward((CSWatchAdRewardRes)push.Keep(), (AdType)push.AdType is <= AdType.AD_TYPE_SAODANG or AdType.AD_TYPE_BOX, false);
    }

    static void Reward(CSWatchAdRewardRes reply, bool showTip, bool showExp)
    {
        if (showTip)
            Ui.Tip((AdType)reply.AdType == AdType.AD_TYPE_DEATH ? ID_LABEL_AD_RELIVE_SUCC : ID_LABEL_AD_WATCH_SUCC);
        if (reply.BootyList.AwardItemCnt > 0)
            GameEvent.Get<ICommUI>().ShowGetRewardUI(reply.BootyList, showExp, false, AdType.AD_TYPE_SIGN);
        GameEvent.Get<IADLogic>().AdWatchNotify((AdType)reply.AdType, Current.Param);
    }
}
