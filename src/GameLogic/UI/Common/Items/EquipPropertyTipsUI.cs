namespace GameLogic;

/// <summary>What an item is and what it is for.</summary>
public sealed partial class EquipPropertyTipsUI : UIWindow
{
    protected override void OnCreate() => AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundShowEquipProTipsUI);
    protected override void OnFirstVisible() => UiMotion.Rise(m_container);

    public void Init(BootyBaseShowData item, int yOffset, bool activeCloseBtn, bool isShowNum)
    {
        m_curTipsWidget.Init(item, isShowNum);
        m_container.MoveTo(0, yOffset);
        m_btnClose.Show(activeCloseBtn);
    }

    void OnClickCloseBtn() => Close();
}

public sealed partial class EquipPropertyTipsWidget : UIWindowWidget
{
    public void Init(BootyBaseShowData item, bool isShowNum)
    {
        var config = ItemConfigDataMgr.Instance.GetItemConfig((uint)item.ItemId);
        m_itemEquipTemp.RefreshData(item, (uint)item.Num, 0);
        m_textEquipName.Set(item.ItemName);
        m_textEquipName.Color = UICommonCfg.GetQualityColor((ColorQuality)Math.Max(1, (int)item.Quality));
        m_textGoodType.SetOrHide(config?.GoodsConfig is { } goods ? Ui.GetText(ID_LABEL_EQUIP_PRO_TYPE, UICommonCfg.GetGoodTypeName((GoodsTypeDefine)goods.ItemType)) : null);
        if (config?.EquipCfg is { } equip) m_textGoodType.SetOrHide(Ui.GetText(ID_LABEL_EQUIP_PRO_POS, UICommonCfg.GetEquipPosName((EquipPosDefine)equip.Type)));
        m_textGoodQuality.Set(ID_LABEL_EQUIP_PRO_QUALITY, UICommonCfg.GetEquipQualityName(item.Quality));
        m_textGoodCondition.SetOrHide(config is { WearMinLv: > 1 } ? Condition(config.WearMinLv) : null);
        m_attrs.Fill(config?.EquipCfg?.ImpactData.Where(attr => attr.DataType != 0 && attr.Value > 0), (row, attr) => Draw(row, attr, item));
        string use = item.Des, tale = config?.GoodsConfig?.Desc ?? "";
        m_textGoodDes.SetOrHide(use == "" && tale == "" ? null : use == "" || tale == "" || use == tale ? use + (use == tale ? "" : tale) : $"{use}\n{tale}");
        m_goGoodNum.Show(isShowNum);
        m_textGoodNum.Set(Ui.Have((uint)item.ItemId));
    }

    /// <summary>Better made, better worth.</summary>
    static void Draw(EquipAttrRow row, ResAttrLvImpactData attr, BootyBaseShowData item)
    {
        float made = ItemConfigMgr.Instance.GetEquipPrefixParamCfg((uint)item.Quality, item.EqBtyCfg?.EquipPrefix ?? 1)?.LevelParam ?? 0;
        var info = AttrHelper.GetAttrDisplayInfo(attr.DataType, attr.AddType, attr.Value * (1 + made));
        row.m_textName.Set(info?.attrName ?? "");
        row.m_textValue.Set(info?.strVal ?? "");
    }

    /// <summary>Red while the player is too young for it.</summary>
    static string Condition(int level)
    {
        string needed = Ui.GetText(ID_LABEL_EQUIP_LEVEL, level);
        return Ui.GetText(ID_LABEL_EQUIP_SUIT_CONDITION, (Ui.Me?.Level ?? 1) < level ? Ui.GetText(ID_LABEL_CHOOSE_BOX_DES_COLOR, "ff4040", needed) : needed);
    }
}
