namespace GameLogic;

/// <summary>What the next step costs: an item, money, or both. It also pays.</summary>
public partial class CostLine : UIWindowWidget
{
    (uint Item, long Count, CurrencyType Money, long Sum) m_price;

    /// <summary>Whoever buys what is missing sees at once that it is there.</summary>
    protected override void RegisterEvent()
    {
        On(IActorLogicEvent_Event.OnMainPlayerCurrencyChange, (_, _, _) => Redraw());
        On(IActorLogicEvent_Event.OnMainPlayerEquipChange, Redraw);
    }

    /// <summary>Some windows tell the price only once, when they open.</summary>
    void Redraw()
    {
        if (m_price != default)
            Set(m_price.Item, m_price.Count, m_price.Money, m_price.Sum);
        OwnerWindow?.RefreshLater();
    }

    /// <summary>True: there is enough. What costs nothing is hidden.</summary>
    public bool Set(uint item, long count, CurrencyType money = 0, long sum = 0)
    {
        m_price = (item, count, money, sum);
        return m_item.Set(item, count) & m_money.Set(money, sum);
    }

    /// <summary>What is missing is offered or told, else the request goes out.</summary>
    public void Spend(Action ask) => Ui.Spend(m_price.Item, m_price.Count, m_price.Money, m_price.Sum, ask);
}

/// <summary>One of the two prices; a tap tells what it is.</summary>
public sealed partial class CostSide : UIWindowWidget
{
    public bool Set(uint item, long need)
    {
        Draw(item, need);
        m_textHave.SetNeed(Game.Have(item), need);
        return Game.Have(item) >= need;
    }

    /// <summary>How much gold and how many diamonds there are stands above, in the counters.</summary>
    public bool Set(CurrencyType money, long need)
    {
        long have = Game.Me?.GetMoney(money) ?? 0;
        bool enough = have >= need;
        Draw(ItemConfigMgr.Instance.GetItemIdByCurrencyType(money), need);
        if (money is CurrencyType.CURRENCY_GOLD or CurrencyType.CURRENCY_DIAMOND)
        {
            m_textHave.Set(Short(need));
            m_textHave.SetGood(enough);
        }
        else
            m_textHave.SetNeed(Short(have), Short(need), enough);
        return enough;
    }

    static string Short(long sum) => TextConfigMgr.Instance.GetThousandFormatStr((ulong)Math.Max(0, sum));

    void Draw(uint item, long need)
    {
        m_cell.Show(need > 0);
        m_textHave.Show(need > 0);
        m_cell.InitItem(item, 1, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        m_cell.ActiveNum(false);
        m_cell.Click(() => Ui.ShowItem(item));
    }
}

/// <summary>A price with the main button between its two parts.</summary>
public sealed partial class GrowthFoot : CostLine
{
    Action? m_up;

    /// <summary>Where nothing can be pressed, words tell why.</summary>
    /// <param name="ask">The request; what is missing is offered or told instead.</param>
    /// <param name="why">Why he may not take the step yet.</param>
    /// <param name="end">Why there is no step; null: it was the last one.</param>
    /// <param name="lacks">Does more than offer what is missing.</param>
    public void Set(Step step, Action ask, string verb, string why = "", string? end = null, Action? lacks = null)
    {
        var price = step.Exists ? step.Price : default;
        Set(price.Thing(), price.Count, price.Money, price.Sum, ask, step.May);
        if (lacks != null && !Game.Can(step))
            m_up = lacks;
        SetVerb(UiCaptions.Translate(verb));
        Say(
            !step.Exists ? end ?? Ui.GetText(ID_LABEL_MAX_LEVEL)
            : step.May ? ""
            : why
        );
    }

    /// <summary>One thing on each side, and either pays alone.</summary>
    public void SetEither(Price a, Price b)
    {
        m_item.Set(a.Item, a.Count);
        m_money.Set(b.Item, b.Count);
        if (b.Count > 0)
            m_money.m_textHave.Set(UiCaptions.Translate("或 |or ") + m_money.m_textHave.Content);
    }

    void Say(string words)
    {
        m_goGlow.Show(words == "");
        m_btnUp.Show(words == "");
        m_textWhy.SetOrHide(words == "" ? null : words);
    }

    /// <param name="ask">The request; what is missing is offered or told instead.</param>
    public void Set(uint item, long count, CurrencyType money, long sum, Action ask, bool red = false)
    {
        bool enough = Set(item, count, money, sum);
        m_up = () => Spend(ask);
        m_dot.Show(enough && red);
        Say("");
    }

    /// <summary>What the button is called.</summary>
    public void SetVerb(string verb) => m_btnUp.SetLabel(verb);

    void OnClickUpBtn() => m_up?.Invoke();
}
