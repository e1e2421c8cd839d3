namespace GameLogic;

/// <summary>How many of a stack: to use, to break down, or to join.</summary>
public sealed partial class UseGoodsUI : PanelWindow
{
    UseGoodsParam? m_param;

    public override Button? MainButton => m_btnUse;

    /// <param name="most">0: the whole stack.</param>
    internal static void Ask(GoodsInfo goods, uint most = 0) =>
        GameEvent
            .Get<IEquipUI>()
            .ShowUseGoodsUI(
                new()
                {
                    m_UseGoodsType = UseGoodsType.BatchUse,
                    m_GoodsInfo = goods,
                    m_maxCanUseNum = most,
                    m_textBtnName = Ui.GetText(ID_LABEL_EQUIP_USE),
                    m_textTitle = Ui.GetText(ID_LABEL_EQUIP_BATCH_USE),
                }
            );

    /// <summary>Pieces become whole things.</summary>
    internal static void Join(GoodsInfo goods)
    {
        uint most = GoodsInfo.MaxFashionDebrisNum(goods);
        if (most < 2)
            EquipNetMgr.Instance.ItemComboundReq(goods.ItemID, 1, ItemComposeType.ITEM_COMPOSE_TYPE_SPLIT);
        else
            GameEvent
                .Get<IEquipUI>()
                .ShowUseGoodsUI(
                    new()
                    {
                        m_UseGoodsType = UseGoodsType.BatchCompound,
                        m_GoodsInfo = goods,
                        m_maxCanUseNum = most,
                        m_textBtnName = Ui.GetText(ID_LABEL_FASHION_CLIP_COMPOUND),
                        m_textTitle = Ui.GetText(ID_LABEL_FASHION_BITCH_CLIP_COMPOUND),
                    }
                );
    }

    public void Init(UseGoodsParam? param)
    {
        if (param?.m_GoodsInfo is not { } goods)
        {
            Close();
            return;
        }
        m_param = param;
        SetTitle(param.m_textTitle);
        m_btnUse.SetLabel(param.m_textBtnName);
        m_itemReward.RefreshDataByItemId(goods.ItemID, 0, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        m_textName.Set(goods.ItemName);
        m_textName.SetQuality((ColorQuality)(goods.ConfigData?.Quality ?? 1));
        m_textLeftNum.Set(goods.ItemNum);
        uint most = param.m_UseGoodsType == UseGoodsType.BatchCompound ? GoodsInfo.MaxFashionDebrisNum(goods) : goods.ItemNum;
        if (param.m_maxCanUseNum != 0)
            most = Math.Min(most, param.m_maxCanUseNum);
        m_count.Set(1, (int)Math.Max(1, most), (int)most, _ => ShowDecompose());
        ShowDecompose();
    }

    void ShowDecompose()
    {
        bool shown =
            m_param!.m_UseGoodsType == UseGoodsType.DecomposeGoods
            && m_param.m_GoodsInfo!.ConfigData?.GoodsConfig is { DecomposeMoneyType: not 0 };
        m_itemDecompose.Show(shown);
        if (shown && m_param.m_GoodsInfo!.ConfigData!.GoodsConfig is { } row)
            m_itemDecompose.Init(
                UICommonCfg.GetCurrencyIconName((CurrencyType)row.DecomposeMoneyType),
                (int)row.DecomposeMoneyCnt * m_count.Value,
                0,
                "",
                true
            );
    }

    void OnClickUseBtn()
    {
        if (m_param?.m_GoodsInfo is not { } goods)
            return;
        int count = m_count.Value;
        switch (m_param.m_UseGoodsType)
        {
            case UseGoodsType.DecomposeGoods:
                void Send()
                {
                    GameEvent.Get<IEquipUI>().SetDecomposeEffectFlag(true);
                    EquipNetMgr.Instance.ItemDecomposeReq(count, goods.ItemGID);
                }
                if (goods.ConfigData?.Quality < ParamConfigMgr.Instance.GetIntParam(FuncIdDef.DecomposeTipQuality))
                    Send();
                else
                    Ui.Confirm(Ui.GetText(ID_LABEL_DECOMPOSE_ITEM_CONTENT), Send, "GoodsDecompose");
                break;
            case UseGoodsType.BatchCompound:
                EquipNetMgr.Instance.ItemComboundReq(goods.ItemID, count, ItemComposeType.ITEM_COMPOSE_TYPE_SPLIT);
                break;
            default:
                ShopNetMsgMgr.Instance.ItemUseReq(goods.ItemGID, (uint)count, goods.ItemID, 0, []);
                break;
        }
        Dismiss();
    }
}

/// <summary>One of several, chosen from a list that opens below it.</summary>
public sealed partial class PickList : UIWindowWidget
{
    Action<int>? m_chosen;

    public int Value { get; private set; }

    public void Set(IReadOnlyList<string> names, int value, Action<int> chosen)
    {
        m_chosen = chosen;
        Value = Math.Clamp(value, 0, names.Count - 1);
        m_textPicked.Set(names[Value]);
        m_rows.Fill(names, (row, name, i) =>
        {
            row.m_textPick.Set(name);
            row.Selected = i == Value;
            row.Click(() => Pick(i, name));
        });
    }

    void Pick(int i, string name)
    {
        m_goList.Show(false);
        Value = i;
        m_textPicked.Set(name);
        m_rows.Chosen = i;
        m_chosen?.Invoke(i);
    }

    void OnClickPickBtn() => m_goList.Show(!m_goList.Shown);
}
