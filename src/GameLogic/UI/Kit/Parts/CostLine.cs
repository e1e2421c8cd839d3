namespace GameLogic;

/// <summary>What the next step costs: an item, money, or both. It also pays.</summary>
public partial class CostLine : UIWindowWidget
{
    (uint Item, long Count, CurrencyType Money, long Sum) m_price;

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
        m_textHave.SetNeed(Ui.Have(item), need);
        return Ui.Have(item) >= need;
    }

    /// <summary>How much money there is stands above, in the counters.</summary>
    public bool Set(CurrencyType money, long need)
    {
        bool enough = need <= 0 || Ui.Me?.GetMoney(money) >= need;
        Draw(ItemConfigMgr.Instance.GetItemIdByCurrencyType(money), need);
        m_textHave.Set(TextConfigMgr.Instance.GetThousandFormatStr((ulong)Math.Max(0, need)));
        m_textHave.SetGood(enough);
        return enough;
    }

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

    /// <summary>The last step leaves nothing to press.</summary>
    /// <param name="ask">The request; what is missing is offered or told instead.</param>
    /// <param name="why">What tells the player why he may not yet.</param>
    public void Set(Step step, Action ask, string verb, Action why)
    {
        Show(step.Exists);
        Set(step.Price.Thing(), step.Price.Count, step.Price.Money, step.Price.Sum, ask, step.May);
        if (!step.May)
            m_up = why;
        SetVerb(UiCaptions.Translate(verb));
    }

    /// <param name="ask">The request; what is missing is offered or told instead.</param>
    public void Set(uint item, long count, CurrencyType money, long sum, Action ask, bool red = false)
    {
        bool enough = Set(item, count, money, sum);
        m_up = () => Spend(ask);
        m_dot.Show(enough && red);
    }

    /// <summary>What the button is called.</summary>
    public void SetVerb(string verb) => m_btnUp.SetLabel(verb);

    void OnClickUpBtn() => m_up?.Invoke();
}
