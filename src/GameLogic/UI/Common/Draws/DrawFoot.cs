namespace GameLogic;

/// <summary>What draws cost: a ticket each, and money for those without one.</summary>
/// <param name="One">0: only tickets count.</param>
/// <param name="Many">For so many at once.</param>
/// <param name="Few">Between one and many, each at the price of a single one. 0: there is no such choice.</param>
public readonly record struct DrawPrice(uint Ticket, CurrencyType Money, uint One, uint Many, uint Times, uint Few = 0)
{
    internal bool IsAny => One > 0 || Ticket > 0;

    (uint Tickets, uint Sum) Of(uint draws)
    {
        uint tickets = (uint)Math.Min(draws, Ticket == 0 ? 0 : Game.Have(Ticket));
        return (
            tickets,
            draws == 1 || draws == Few ? One * (draws - tickets) : (uint)((long)Many * (draws - tickets) / Math.Max(1, draws))
        );
    }

    internal void Show(ComCostMultiItem label, uint draws)
    {
        var (tickets, sum) = Of(draws);
        string money = UICommonCfg.GetCurrencyIconName(Money);
        if (One == 0)
            tickets = draws;
        bool pays = sum == 0 || Game.Me?.GetMoney(Money) >= sum;
        if (tickets == 0)
            label.Init(money, sum, "", 0, pays);
        else
            label.Init(ItemConfigDataMgr.Instance.GetItemConfig(Ticket)?.IconName ?? "", tickets, money, sum, pays);
    }

    /// <summary>True: stop, the player was told what is missing.</summary>
    public bool IsShort(uint draws) => Of(draws).Sum is > 0 and var sum && Ui.Lacks(Money, sum);

    public bool HasTickets(uint draws) => Of(draws).Tickets == draws;
}

/// <summary>
/// The buttons of all that draws prizes: what one draw costs and what many cost, and when the next is free. It also lets
/// the machine move before the prizes are seen; who skips that, or leaves, sees them at once.
/// </summary>
public sealed partial class DrawFoot : UIWindowWidget
{
    /// <summary>The words of a button without a price stand in its middle.</summary>
    const float PlainLower = -16;

    DrawPrice m_price;
    bool m_isFree;
    ActivityType m_activity;
    Action<uint> m_draw = _ => { };
    Action<bool> m_remember = _ => { };

    public bool IsTurning { get; private set; }

    protected override void OnCreate()
    {
        UiMotion.Breathe(m_btnMany.Node);
        m_toggleSkip.Changed.Add(skips => m_remember(skips));
    }

    /// <summary>Whether the player wants to watch it, and who remembers that.</summary>
    public void Remember(bool skips, Action<bool> remember)
    {
        m_toggleSkip.SetSilently(skips);
        m_remember = remember;
    }

    /// <summary>The device remembers it.</summary>
    public void Remember(ActivityType activity)
    {
        m_activity = activity;
        var all = ClientSaveData.Instance.GetSaveData<ActivitySaveData>();
        var saved = all[activity.ToString()];
        Remember(saved.SkipAnim > 0, skips =>
        {
            saved.SkipAnim = skips ? 1 : 0;
            all.Save();
        });
    }

    /// <param name="verb">With {0} for the number: "转{0}次|Spin x{0}".</param>
    /// <param name="free">When the next single draw costs nothing; null: none will.</param>
    /// <param name="draw">Sends the request; what is missing is told or offered before.</param>
    public void Set(DrawPrice price, string verb, long? free, Action<uint> draw)
    {
        (m_price, m_draw) = (price, draw);
        m_isFree = free <= TimeUtil.GetServerSeconds();
        string words = UiCaptions.Translate(verb);
        m_textOne.Set(string.Format(words, 1));
        m_textMany.Set(string.Format(words, price.Times));
        m_costOne.Show(!m_isFree && price.IsAny);
        m_textOne.MoveTo(0, m_isFree || price.IsAny ? 0 : PlainLower);
        m_textNoCost.Show(m_isFree);
        price.Show(m_costOne, 1);
        m_costMany.Show(price.IsAny);
        m_textMany.MoveTo(0, price.IsAny ? 0 : PlainLower);
        price.Show(m_costMany, price.Times);
        if (price.Few > 0)
        {
            m_goButtons.Get<UiBox>()!.SetScale(0.88f); // three of them share the width of two
            m_textFew.Set(string.Format(words, price.Few));
            price.Show(m_costFew, price.Few);
        }
        m_btnFew.Show(price.Few > 0);
        bool over = m_activity != 0 && !Game.IsOpen(m_activity);
        m_btnOne.Gray(over);
        m_btnFew.Gray(over);
        m_btnMany.Gray(over);
        m_dotOne.Show(!over && (m_isFree || price.One == 0 && price.HasTickets(1)));
        m_dotMany.Show(!over && price.HasTickets(price.Times));
        m_goNote.Show(!m_isFree && free != null);
        m_textNote.CountDown(m_isFree ? null : free, TimeLeft.In(ID_LABEL_LUCKWHELL_FREE_TIME, TimeLeft.Hours), RefreshOwner);
    }

    void RefreshOwner() => (Parent as UIWindowBase)?.RefreshLater();

    /// <summary>What is sure to come, and when.</summary>
    public void Promise(string words) => m_textSure.Set(words);

    /// <summary>In place of the time until the next free draw.</summary>
    public void Note(string words)
    {
        m_textNote.CountDown(null, TimeLeft.Hours);
        m_goNote.Show(true);
        m_textNote.Set(words);
    }

    void OnClickOneBtn() => Draw(1);

    void OnClickFewBtn() => Draw(m_price.Few);

    void OnClickManyBtn() => Draw(m_price.Times);

    public void Draw(uint draws)
    {
        if (!Ui.Refuse(IsTurning, ID_LABEL_LUCKWHELL_NO_END) && (draws == 1 && m_isFree || !m_price.IsShort(draws)))
            m_draw(draws);
    }

    /// <param name="motion">Waits in seconds.</param>
    /// <param name="show">Puts everything where it ends, and shows what was won.</param>
    public void Play(IEnumerable<float> motion, Action show)
    {
        if (m_toggleSkip.Value || !Seen)
            show();
        else
            RunSteps(Turn(motion, show));
    }

    /// <summary>The prizes, best first, with the chance to draw as often again.</summary>
    /// <param name="great">Deserves a window of its own, once these are taken.</param>
    public void ShowPrizes(CSBootyAwardList awards, uint draws, CSBootyAwardItem? great = null)
    {
        if (BattleSys.Instance.IsInBattle())
            UnlockUIController.Instance.AtHub(Open); // his partner has taken him along
        else
            Open();

        void Open() =>
            Ui.Open<CommonAwardUI>(window =>
            {
                window.SetValue(awards, great);
                if (OwnerWindow is { IsFreed: false }) // else nobody would show what the next draw brings
                    window.SetCostBtn(m_price, draws, () => Draw(draws));
            });
    }

    IEnumerable<float> Turn(IEnumerable<float> motion, Action show)
    {
        using var quiet = Ui.HoldTopEffects();
        IsTurning = true;
        try
        {
            foreach (float wait in motion)
                yield return wait;
        }
        finally
        {
            IsTurning = false;
            show();
        }
    }
}

/// <summary>A price in one kind of thing, or in two.</summary>
public sealed partial class ComCostMultiItem : UIWindowWidget
{
    static readonly Color s_plain = UICommonCfg.ParseColor("fffef4"),
        s_short = UICommonCfg.ParseColor("ff9484");

    /// <param name="pays">The money suffices; it stands last.</param>
    public void Init(string leftIcon, uint leftCostNum, string rightIcon, uint rightCostNum, bool pays)
    {
        m_textCost.Color = pays || rightCostNum != 0 ? s_plain : s_short;
        m_textCostItem.Color = pays ? s_plain : s_short;
        m_imgCostIcon.Set(leftIcon);
        m_textCost.Set(leftCostNum);
        m_goCostItem.Show(rightCostNum != 0 && rightIcon != "");
        m_imgCostItemIcon.Set(rightIcon);
        m_textCostItem.Set(rightCostNum);
    }
}
