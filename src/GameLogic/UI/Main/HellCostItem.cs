namespace GameLogic;

/// <summary>One part of what a hell chapter costs. Goods tell what they are when tapped.</summary>
public sealed partial class HellCostItem
{
    public void Init(string costImg, int costNum, int itemID)
    {
        m_imgHellCost.Set(costImg);
        m_textHellCostNum.Set("x" + Ui.Number(costNum));
        m_imgHellCost.Click(itemID == 0 ? null : () => Ui.ShowItem((uint)itemID));
    }
}
