namespace GameLogic;

/// <summary>What something costs: picture, and how much of it the role has.</summary>
public abstract partial class Cost : UIWindowWidget
{
    protected bool Set(string icon, long have, long need)
    {
        Show(need > 0);
        m_imgIcon.Set(icon);
        m_textNeed.SetNeed(have, need);
        return have >= need;
    }
}

public sealed partial class CostItem : Cost
{
    /// <summary>True: there is enough.</summary>
    public bool Set(uint item, long need) => Set(ItemConfigDataMgr.Instance.GetItemConfig(item)?.IconName ?? "", Game.Have(item), need);
}

public sealed partial class CostMoney : Cost
{
    /// <summary>True: there is enough.</summary>
    public bool Set(CurrencyType money, long need) => Set(UICommonCfg.GetCurrencyIconName(money), Game.Me?.GetMoney(money) ?? 0, need);
}
