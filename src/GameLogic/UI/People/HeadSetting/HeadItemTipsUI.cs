namespace GameLogic;

/// <summary>A frame, a bubble or a title seen on the player's own head before he has it.</summary>
public sealed partial class HeadItemTipsUI : UIWindow
{
    protected override void OnFirstVisible() => UiMotion.Rise(m_rectContainer);

    public void Init(GoodsInfo info)
    {
        if (info.ConfigData?.GoodsConfig == null)
        {
            Close();
            return;
        }
        m_tips.Init(info, false, false);
        var look = HeadDataMgr.Instance.GetUnlockedBy(info.ItemID);
        m_goLook.Show(look != null);
        if (look == null)
            return;
        var facts = HeadFacts.Of(look);
        m_look.Draw(look);
        m_bonus.FillAttrs(facts.Bonus);
        m_textGetWay.Set(facts.Way);
    }

    /// <summary>Whatever stays open behind it grows darker.</summary>
    public void NeedBG(bool need) => m_goDim.Show(need);

    void OnClickCloseBtn() => Close();
}
