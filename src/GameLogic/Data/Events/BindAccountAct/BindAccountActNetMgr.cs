namespace GameLogic;

/// <summary>A reward for guests who bind their account to one of the platform.</summary>
public sealed class BindAccountActNetMgr : NetModule<BindAccountActNetMgr>
{
    sealed class State
    {
        public List<CSBootyAwardItem> Awards = [];
        public bool IsOpen,
            IsBound;
        public int AwardTime;
    }

    static State S => PerRole<State>.Now;

    public List<CSBootyAwardItem> BindActAwardList => S.Awards;

    /// <summary>Bound since this login.</summary>
    public bool BindSuccess => S.IsBound;

    /// <summary>0: not claimed.</summary>
    public int GetAwardTime => S.AwardTime;
    public bool IsBindActOpen => S.IsOpen;

    public override void Init()
    {
        On<CSNotifyAccountBindActCfg>(m =>
        {
            (S.Awards, S.IsOpen) = ([.. m.BootyLists.AwardItem], m.IsOpen == 1);
            Changed();
        });
        On<CSNotifyAccountBindActData>(m =>
        {
            S.AwardTime = m.AwardTime;
            Changed();
        });
        SDKCallback.BindAccountSuccessAction += () =>
        {
            S.IsBound = true;
            Changed();
        };
    }

    static void Changed() => GameEvent.Get<IBindAccountActUI>().RefreshBindAccountActUI();

    public bool CheckBindActOpen() => Ui.Me != null && S.IsOpen;

    public bool IsGetAwasrd() => S.AwardTime > 0;

    public void ReqGetBindActAward() =>
        Request(
            new CSGetAccountBindActAwardReq(),
            reply =>
            {
                Ui.ShowAwards(reply.BootyAwardList);
                Changed();
            },
            awards: false
        );
}
