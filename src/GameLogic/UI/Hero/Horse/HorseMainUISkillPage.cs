namespace GameLogic;

/// <summary>What the mount has learnt from books.</summary>
public sealed class HorseMainUISkillPage()
    : SkillsPage("一本书也没有读过，先点旁边的空位|It has not read a single book yet: tap a free place")
{
    static HorseCfgMgr Tables => HorseCfgMgr.Instance;
    static HorseSkillData[] Learnt => [.. HorseSys.Instance.GetDataMgr().GetSkillDic()];

    protected override IReadOnlyList<SkillPlace> Places
    {
        get
        {
            var (learnt, open) = (Learnt, HorseSys.Instance.GetCurCanLearnSkillNum());
            return [.. Enumerable.Range(0, (int)Tables.MaxLearnSkillNum).Select(i => Place(learnt.ElementAtOrDefault(i), i, open))];
        }
    }

    static SkillPlace Place(HorseSkillData? skill, int i, uint open)
    {
        if (skill != null && Tables.GetHorseSkillConfig(skill.m_skillID) is { } row)
            return new(
                row.SkillIcon,
                (ColorQuality)row.Quality,
                Ui.GetText(ID_TIPS_HORSESKILL_LV_TEXT, row.IconLv),
                true,
                Red: skill.CheckCanUp()
            );
        if (i < open)
            return new("plus", ColorQuality.COLOR_BAI, UiCaptions.Translate("学习|Learn"), false, Red: HorseSys.Instance.CanLearn());
        uint stage = Tables.GetMinLevelLearnSkillNum((uint)i + 1);
        return new("plus", ColorQuality.COLOR_BAI, UiCaptions.Translate($"{stage}阶|Stage {stage}"), false, Locked: true);
    }

    protected override void Learn(int i) => GameEvent.Get<IHorseUI>().ShowSelectHorseSkillUI(true);

    protected override void DrawSkill(int i)
    {
        var skill = Learnt[i];
        if (Tables.GetHorseSkillConfig(skill.m_skillID) is not { } row)
            return;
        var step = Tables.GetHorseSkillUpgradeConfig(skill.m_skillID);
        var next = Tables.GetHorseSkillConfig(step?.UpgradeSkillID ?? 0);
        Draw(row.SkillIcon, row.SkillName, (ColorQuality)row.Quality, Ui.GetText(ID_TIPS_HORSESKILL_LV_TEXT, row.IconLv), row.SkillDesc);
        m_btnForget.Show(true);
        m_attrs.FillAttrs(row.AttrList, next?.AttrList);
        m_foot.Set(
            new Step(next != null, Game.Me?.Level >= step?.MinRoleLv, step?.Price ?? default),
            () => GameEvent.Get<IHorseUI>().ShowHorseSkillUpLevelPage(skill.m_skillGid),
            "升级|Raise",
            Ui.GetText(ID_LABEL_WUXUE_NEED_ROLE_LV, step?.MinRoleLv ?? 0)
        );
    }

    protected override void Forget(int i)
    {
        if (
            Learnt.ElementAtOrDefault(i) is not { } skill
            || Tables.GetHorseSkillUpgradeConfig(skill.m_skillID) is not { } step
            || ItemConfigDataMgr.Instance.GetItemConfig(step.UnloadReturnItemID) is not { } back
        )
            return;
        string cost = UICommonCfg.GetCurrencyIconName((CurrencyType)step.UnloadMoneyType, true) + step.UnloadMoneyNum;
        var param = new ButtonTipTitleConfirmUIParam
        {
            m_title = Ui.GetText(ID_LABEL_HORSE_SKILL_SURE_UNLOAD_TITLE),
            m_pivotType = Engine.Align.MiddleLeft,
            m_content = Ui.GetText(ID_LABEL_HORSE_SKILL_SURE_UNLOAD_CONTENT, cost, $"{back.ItemName} ×{step.UnloadReturnItemNum}"),
        };
        param.SetClickAction(1, () => HorseNetMsgMgr.Instance.HorseSkillUnloadReq(skill.m_skillGid));
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }
}
