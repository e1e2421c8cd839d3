namespace GameLogic;

/// <summary>More room in a bag, each time at the next price.</summary>
static class BagRoom
{
    public static void Offer(FuncIdDef ladder, FuncIdDef each, int bought, int most, Action buy)
    {
        var param = ParamConfigMgr.Instance;
        if (LadderPriceCfgMgr.Instance.GetLadderPriceCfg(param.GetIntParam(ladder), bought + 1) is not { } price)
            return;
        var money = (CurrencyType)price.CurrencyType;
        Ui.Confirm(
            Ui.GetText(
                ID_LABEL_BUY_BAG_SIZE_TIPS,
                price.CurrencyNum,
                UICommonCfg.GetCurrencyIconName(money, isRichText: true),
                param.GetIntParam(each),
                most
            ),
            () =>
            {
                if (!Ui.Lacks(money, price.CurrencyNum))
                    buy();
            }
        );
    }
}
