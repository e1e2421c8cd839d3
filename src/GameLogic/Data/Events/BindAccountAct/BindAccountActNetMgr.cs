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

    static State Current => PerRole<State>.Now;

    public List<CSBootyAwardItem> BindActAwardList => Current.Awards;

    /// <summary>Bound since this login.</summary>
    public bool BindSuccess => Current.IsBound;

    /// <summary>0: not claimed.</summary>
    public int GetAwardTime => Current.AwardTime;
    public bool IsBindActOpen => Current.IsOpen;

    public override void Init()
    {
        On<CSNotifyAccountBindActCfg>(m =>
        {
            (Current.Awards, Current.IsOpen) = ([.. m.BootyLists.AwardItem], m.IsOpen == 1);
            Changed();
        });
        On<CSNotifyAccountBindActData>(m =>
        {
            Current.AwardTime = m.AwardTime;
            Changed();
        });
        SDKCallback.BindAccountSuccessAction += () =>
        {
            Current.IsBound = true;
            Changed();
        };
    }

    static void Changed() => GameEvent.Get<IBindAccountActUI>().RefreshBindAccountActUI();

    public bool CheckBindActOpen() => Game.Me != null && Current.IsOpen;

    public bool IsGetAwasrd() => Current.AwardTime > 0;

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
