namespace GameLogic;

/// <summary>What the mount has learnt: places beside the figure, and here the one that is chosen.</summary>
public sealed partial class HorseMainUISkillPage : ChildPageBase
{
    int m_chosen;

    static HorseCfgMgr Cfg => HorseCfgMgr.Instance;
    static HorseSkillData[] Learnt => [.. HorseSys.Instance.GetDataMgr().GetSkillDic()];

    protected override void RegisterEvent() => RefreshOn(IHorseLogic_Event.OnHorseSkillDataChange, IHorseLogic_Event.OnHorseDataChange, IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public override void Refresh()
    {
        var learnt = Learnt;
        uint open = HorseSys.Instance.GetCurCanLearnSkillNum();
        m_chosen = Math.Clamp(m_chosen, 0, Math.Max(0, learnt.Length - 1));
        (OwnerWindow as HorseMainUI)?.FillSkills((int)Cfg.MaxLearnSkillNum, (disc, i) => Draw(disc, i, learnt.ElementAtOrDefault(i), i < open));
        m_rectSkill.Show(learnt.Length > 0);
        m_textNone.Show(learnt.Length == 0);
        if (learnt.Length > 0) Show(learnt[m_chosen]);
    }

    void Draw(SkillDisc disc, int i, HorseSkillData? skill, bool open)
    {
        var row = skill == null ? null : Cfg.GetHorseSkillConfig(skill.m_skillID);
        disc.Selected = skill != null && i == m_chosen;
        disc.m_imgFrame.Set(UICommonCfg.GetSkillQualityImgName((ColorQuality)(row?.Quality ?? 1)));
        disc.m_imgIcon.Set(row?.SkillIcon ?? "plus");
        disc.m_goLocked.Show(!open);
        disc.m_dot.Show(skill?.CheckCanUp() == true);
        if (row != null) disc.m_textLevel.Set(ID_TIPS_HORSESKILL_LV_TEXT, row.IconLv);
        else if (open) disc.m_textLevel.Set(UiCaptions.Translate("学习|Learn"));
        else disc.m_textLevel.Set(ID_TIPS_HORSESKILL_UNLOCK_NEED_LEVEL, Cfg.GetMinLevelLearnSkillNum((uint)i + 1));
        disc.Click(skill != null ? () => Choose(i) : open ? () => GameEvent.Get<IHorseUI>().ShowSelectHorseSkillUI(true) : null);
    }

    void Choose(int i)
    {
        m_chosen = i;
        RefreshLater();
    }

    void Show(HorseSkillData skill)
    {
        if (Cfg.GetHorseSkillConfig(skill.m_skillID) is not { } row) return;
        var step = Cfg.GetHorseSkillUpgradeConfig(skill.m_skillID);
        var next = Cfg.GetHorseSkillConfig(step?.UpgradeSkillID ?? 0);
        m_imgQuality.Set(UICommonCfg.GetSkillQualityImgName((ColorQuality)row.Quality));
        m_imgIcon.Set(row.SkillIcon);
        m_textName.Set(row.SkillName);
        m_textName.SetQuality((ColorQuality)row.Quality);
        m_textLevel.Set(ID_TIPS_HORSESKILL_LV_TEXT, row.IconLv);
        m_attrs.FillAttrs(row.AttrList, next?.AttrList);
        m_foot.Show(next != null);
        if (step != null) m_foot.Set(step.ConsumeItemID, step.ConsumeItemNum, (CurrencyType)step.ConsumeMoneyType, step.ConsumeMoneyNum, () => GameEvent.Get<IHorseUI>().ShowHorseSkillUpLevelPage(skill.m_skillGid), skill.CheckCanUp());
    }

    void OnClickForgetBtn()
    {
        if (Learnt.ElementAtOrDefault(m_chosen) is not { } skill || Cfg.GetHorseSkillUpgradeConfig(skill.m_skillID) is not { } step || ItemConfigDataMgr.Instance.GetItemConfig(step.UnloadReturnItemID) is not { } back) return;
        string cost = UICommonCfg.GetCurrencyIconName((CurrencyType)step.UnloadMoneyType, true) + step.UnloadMoneyNum;
        var param = new ButtonTipTitleConfirmUIParam
        {
            m_title = Ui.GetText(ID_LABEL_HORSE_SKILL_SURE_UNLOAD_TITLE), m_pivotType = Engine.Align.MiddleLeft,
            m_content = Ui.GetText(ID_LABEL_HORSE_SKILL_SURE_UNLOAD_CONTENT, cost, $"{back.ItemName}x{step.UnloadReturnItemNum}"),
        };
        param.SetClickAction(1, () => HorseNetMsgMgr.Instance.HorseSkillUnloadReq(skill.m_skillGid));
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }
}
