namespace GameLogic;

/// <summary>A cell for an item the player has or could have.</summary>
public partial class EquipItem : RewardItemEx
{
    /// <summary>Shows what an item is.</summary>
    public static void SimpleClickFunc(uint itemId, int yOffset, bool activeCloseBtn, uint count)
        => SimpleClickBootyFunc(BootyHelper.GetBaseShowData(itemId, (int)count, BootyItemType.BOOTY_ITEM_TYPE_GOODS), yOffset, activeCloseBtn, false, true, false);

    /// <param name="yOffset">Above the middle of the screen.</param>
    public static void SimpleClickBootyFunc(BootyBaseShowData? data, int yOffset, bool activeCloseBtn, bool activeLock, bool isShowNum, bool hasRemain)
    {
        if (data != null) Ui.Open<EquipPropertyTipsUI>(tip => tip.Init(data, yOffset, activeCloseBtn, isShowNum));
    }

    public static void ClickItemFunc(BootyConfig? bootyCfg, CSBootyAwardItem? bootyAward, int yOffset, bool activeCloseBtn, bool activeLock)
        => SimpleClickBootyFunc(BootyHelper.GetBaseShowData(bootyCfg) ?? (bootyAward == null ? null : BootyHelper.GetBaseShowData(bootyAward)), yOffset, activeCloseBtn, activeLock, true, false);
}
