namespace GameLogic;

/// <summary>The skill books in the bag; choosing one teaches the mount.</summary>
public sealed partial class HorseSkillSelectItemUI : PanelWindow
{
    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public override void Refresh()
    {
        var books = Game.Me?.EquipData.GetAllHorseSkillItemInfos(false) ?? [];
        m_textNone.Show(books.Count == 0);
        m_rows.Fill(books, (row, book) =>
        {
            var skill = HorseCfgMgr.Instance.GetHorseSkillConfig(HorseCfgMgr.Instance.GetSkillIDByBook(book.ItemID));
            row.m_reward.InitItem(book.ItemID, (int)book.ItemNum, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            row.m_reward.Click(() => Ui.ShowItem(book.ItemID));
            row.m_textName.Set(ItemConfigDataMgr.Instance.GetItemConfig(book.ItemID)?.ItemName ?? "");
            row.m_attrs.FillAttrs(skill?.AttrList);
            row.m_money.Set((CurrencyType)(skill?.ConsumeMoneyType ?? 0), skill?.ConsumeMoneyNum ?? 0);
            bool may = skill == null || HorseSys.Instance.GetDataMgr().CanActiveSkillByGroup(skill.ActiveGroupID);
            row.m_btnSelect.Gray(!may);
            row.m_btnSelect.Click(() =>
            {
                if (may)
                    Learn(skill);
                else
                    UISys.Mgr.ShowTipMsg(UiCaptions.Translate("同一类的技能，它已经学满了|It knows as many of this kind as it can"));
            });
        });
    }

    static void Learn(HorseSkillConfig? skill)
    {
        if (skill != null)
            HorseNetMsgMgr.Instance.HorseSkillActiveReq(skill.SkillID);
        GameEvent.Get<IHorseUI>().ShowSelectHorseSkillUI(false);
    }
}

/// <summary>What the next level of a skill costs.</summary>
public sealed partial class HorseSkillUpLevelPage : PanelWindow
{
    uint m_skillGid;

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public void UpdatePage(uint skillGid)
    {
        m_skillGid = skillGid;
        RefreshLater();
    }

    public override void Refresh()
    {
        uint skill = HorseSys.Instance.GetDataMgr().GetSkillID(m_skillGid);
        if (HorseCfgMgr.Instance.GetHorseSkillUpgradeConfig(skill) is not { } step)
            return;
        m_attrs.FillAttrs(
            HorseCfgMgr.Instance.GetHorseSkillConfig(skill)?.AttrList,
            HorseCfgMgr.Instance.GetHorseSkillConfig(step.UpgradeSkillID)?.AttrList
        );
        m_cost.Set(step.ConsumeItemID, step.ConsumeItemNum, (CurrencyType)step.ConsumeMoneyType, step.ConsumeMoneyNum);
    }

    void OnClickUplevelBtn() =>
        m_cost.Spend(() =>
        {
            HorseNetMsgMgr.Instance.HorseSkillUpgradeReq(m_skillGid);
            Dismiss();
        });
}

/// <summary>Tells whether books could be merged, and what came out.</summary>
public sealed partial class HorseSkillCompoundResultUI : UIWindow
{
    public void InitUI(bool isSuccess, uint itemID)
    {
        m_textResult.Set(isSuccess ? ID_LABEL_HORSE_SKILL_COMPOUND_SUCCESS : ID_LABEL_HORSE_SKILL_COMPOUND_FAIL);
        m_reward.InitItem(itemID, 1, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        var skill = HorseCfgMgr.Instance.GetHorseSkillConfig(HorseCfgMgr.Instance.GetSkillIDByBook(itemID));
        var quality = (ColorQuality)(skill?.Quality ?? 0);
        m_textSkillName.SetOrHide(skill == null ? null : UICommonCfg.GetColorDesc(skill.SkillName, quality));
        m_textSkillQuality.SetOrHide(skill == null ? null : UICommonCfg.GetColorDesc(UICommonCfg.GetEquipQualityName(quality), quality));
        m_attrs.FillAttrs(skill?.AttrList);
    }

    void OnClickMaskBtn() => Dismiss();
}
