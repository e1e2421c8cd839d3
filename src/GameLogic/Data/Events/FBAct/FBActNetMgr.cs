using System.Globalization;

namespace GameLogic;

/// <summary>How far the player is with telling others of the game in one way.</summary>
public sealed record FBActBean(FBActType Type, FBActStatus Status);

/// <summary>Rewards for sharing the game, liking it and inviting friends. The platform does it and reports; the server pays.</summary>
public sealed class FBActNetMgr : NetModule<FBActNetMgr>
{
    sealed class State
    {
        public readonly OrderedDictionary<int, FBActBean> Beans = [];
        public Dictionary<int, List<CSBootyAwardItem>> Awards = [];
        public bool IsOpen,
            ShowsCode;
    }

    static State Current => PerRole<State>.Now;

    /// <summary>A developer's platform has shared at once.</summary>
    static bool Simulated => GameRuntime.IsDeveloper && ZylPlatform.IsPcOrEditorPlatform();

    public bool IsFBActOpen => Current.IsOpen;
    public bool IsShowQR => Current.ShowsCode;

    public override void Init()
    {
        On<CSQRCodeCfg>(m => Current.ShowsCode = m.IsShow == 1);
        On<CSShareActConfig>(m =>
        {
            Current.IsOpen = m.IsOpen == 1;
            (FBActType Type, CSBootyAwardList Awards)[] all =
            [
                (FBActType.Share, m.ShareBooty),
                (FBActType.ThumbUp, m.DianZanBooty),
                (FBActType.Invite, m.InviteBooty),
            ];
            Current.Awards = all.Where(one => one.Awards.AwardItemCnt > 0)
                .ToDictionary(one => (int)one.Type, one => one.Awards.AwardItem.Take(one.Awards.AwardItemCnt).ToList());
            Changed();
        });
        On<CSFbActData>(m =>
        {
            if (BaseConfigInfo.LocalAreaType == LocalAreaType.TW)
                return; // the platform keeps it there
            Current.Beans.Clear();
            Put(FBActType.Share, m.ShareState);
            Put(FBActType.ThumbUp, m.DianZanState);
            Changed();
        });
        SDKCallback.FBShareAndThumbUpAction += OnFBShareAndThumbUpAction;
    }

    static void Changed() => GameEvent.Get<IWeChatShareActUI>().RefreshWeChatShareActUI();

    static void Put(FBActType type, long status) => Current.Beans[(int)type] = new(type, (FBActStatus)status);

    // ---- questions

    public List<FBActBean> GetFBActBeanList() => [.. Current.Beans.Values];

    public FBActBean? GetFBActBeanByType(FBActType type) => Current.Beans.GetValueOrDefault((int)type);

    public List<CSBootyAwardItem>? GetFBActAwardListByType(FBActType type) => Current.Awards.GetValueOrDefault((int)type);

    public bool HaveRedNode() => GetFBActBeanByType(FBActType.Share) is { Status: < FBActStatus.HaveCollected };

    // ---- deeds

    /// <summary>The platform's answer comes later, if it has one.</summary>
    public void Do(FBActType type)
    {
        if (!Simulated)
            DZylLib.ReqSpringGameFBAct((int)type, false);
        else if (Words(type) is { } words)
            SDKCallback.OnFBShareAndThumbUp($$"""{"{{words}}Type": "{{(int)type}}", "{{words}}Status": 1}""");
    }

    public void Take(FBActType type)
    {
        if (BaseConfigInfo.LocalAreaType == LocalAreaType.TW)
            DZylLib.ReqSpringGameFBAct((int)type, true);
        else
            ReqFBActStatus((uint)type, (uint)FBActOp.Claim);
    }

    public void ReqFBActStatus(uint Optype, uint OpMinType) =>
        Request(new CSFbActOpReq { OpType = (byte)Optype, Op = (byte)OpMinType }, reply => Ui.ShowAwards(reply.Booty), awards: false);

    // ---- what the platform tells

    void OnFBShareAndThumbUpAction(string msg)
    {
        UpdateFBActData(msg);
        Changed();
    }

    static string? Words(FBActType type) =>
        type switch
        {
            FBActType.Share => "Share",
            FBActType.ThumbUp => "ThumbUp",
            FBActType.Invite => "Invited",
            _ => null,
        };

    /// <summary>What was understood before a fault counts.</summary>
    public void UpdateFBActData(string msg)
    {
        try
        {
            var json = DJson.Deserialize(msg) ?? throw new FormatException("no JSON");
            foreach (var at in (FBActType[])[FBActType.Share, FBActType.ThumbUp, FBActType.Invite])
            {
                string type = Words(at) + "Type",
                    status = Words(at) + "Status";
                if (!json.ContainsKey(type) || !json.ContainsKey(status))
                    continue;
                var bean = new FBActBean(
                    (FBActType)int.Parse(json.GetStringDataByKey(type) ?? "", CultureInfo.InvariantCulture),
                    (FBActStatus)json.GetInt64DataByKey(status)
                );
                Current.Beans[(int)at] = bean;
                if (bean.Status == FBActStatus.UnCollected && at != FBActType.Invite)
                    ReqFBActStatus((uint)at, (uint)FBActOp.Report);
            }
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException)
        {
            BLogger.Warning("the platform's report on sharing cannot be read: {0}", msg + e);
            DBugly.ReportException("UpdateFBActData", msg, Environment.StackTrace);
        }
    }
}
