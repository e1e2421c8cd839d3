using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Stars: arts that the hero must know, and what the work learns to do in fights.</summary>
public sealed partial class TianGongJinJiePageUI : ChildPageBase
{
    static SkillConfigMgr Skills => SkillConfigMgr.Instance;

    public override void Refresh()
    {
        var info = ((TianGongUI)OwnerWindow!).Chosen;
        var (now, next) = (info.GetTianGongJinJieConfig, info.GetTianGongNextJinJieConfig);
        m_textName.Set(ID_LABEL_TIANGONG_JINJIE_NAME, info.GetTianGongName, info.StarLv);
        m_textNeeds.Set(
            next == null ? "" : Translate("需要 |Needs ") + Need(Ui.GetText(ID_LABEL_EQUIP_LEVEL, next.OpenLv), info.Level >= next.OpenLv)
        );
        m_arts.Fill(next?.NeedJueXueList.Where(art => art.ID != 0), Draw);
        m_textSkill.SetOrHide(now?.SkillDesc is { Length: > 0 } does ? does : null);
        m_effects.Fill(TianGongConfigMgr.Instance.GetTianGongJinJieConfigByTianGongID(info.m_tianGongID), (row, step) =>
        {
            var skill = Skills.GetRandomSkillLibraryConfigById(step.FuShenSkillID);
            bool active = info.IsActive && info.StarLv >= step.StarLv;
            row.m_imgIcon.Set(SkillIcon(skill));
            row.m_imgIcon.Gray(!active);
            row.m_textTitle.Set(skill?.Name ?? "");
            row.m_textDesc.Set(skill?.Desc ?? "");
            row.m_textStar.Set(active ? Translate("同行时|With you") : Translate($"{step.StarLv}星|{step.StarLv} stars"));
        });
        m_attrs.FillAttrs(now?.AddAttrList, next?.AddAttrList);
        m_foot.Set(
            info.IsActive ? info.StarUp : new(true, false, default),
            () => TianGongNetMgr.Instance.TianGongUpStarLvReq(info.m_tianGongID, ((GrowthWindow)OwnerWindow!).Cheer),
            "进阶|Advance",
            Why(info, next),
            Ui.GetText(ID_LABEL_STAR_MAX)
        );
    }

    /// <summary>The skill's own picture, or that of the buff behind it.</summary>
    internal static string SkillIcon(RandomSkillLibraryConfig? skill)
    {
        if (skill == null)
            return "";
        if (skill.BuffIcon != "")
            return skill.BuffIcon;
        return $"sk_{skill.ID}";
    }

    /// <summary>A skill's name and what it does; null without one.</summary>
    internal static string? Words(RandomSkillLibraryConfig? skill) =>
        skill == null ? null : $"{skill.Name}{Translate("：|: ")}{skill.Desc}";

    static void Draw(TianGongArt cell, TianGongJueXueData need)
    {
        var art = Game.Me!.WuXueData.GetWuXueInfoByWuXueID(need.ID);
        cell.m_imgFrame.Set(UICommonCfg.GetSkillQualityImgName((ColorQuality)Math.Max(1, art?.WuXueBaseConfigData.Quality ?? 1)));
        cell.m_imgIcon.Set(art?.WuXueBaseConfigData.WuXueIcon ?? "");
        cell.m_imgIcon.Gray(!TianGongInfo.Knows(need));
        cell.m_textLv.Set(need.Lv);
        cell.m_textLv.SetGood(TianGongInfo.Knows(need));
        cell.Click(() =>
        {
            if (art != null)
                WuXueStep.ShowDetail(art);
        });
    }

    static string Need(string what, bool met) => $"<color=#{(met ? "86f0a4" : "ff8a7a")}>{what}</color>";

    static string Why(TianGongInfo info, TianGongJinJieConfig? next) =>
        info.IsActive
            ? Translate($"需要天工{next?.OpenLv}级，并练成所列武学|Needs level {next?.OpenLv} and the arts above")
            : Ui.GetText(ID_LABEL_TIANGONG_SUBLIMATION_UNACTIVE);
}

/// <summary>Works that stand side by side make each other stronger.</summary>
public sealed partial class TianGongLianXiePageUI : ChildPageBase
{
    public override void Refresh()
    {
        m_works.Fill(Game.Me!.TianGongData.GetTianGongInfos(), (cell, work) => cell.Set(
                new(
                    work.GetTianGongBaseConfig?.IconUrl ?? "",
                    work.Quality,
                    Locked: !work.IsActive,
                    Choose: () =>
                    {
                        if (!work.IsActive)
                            Ui.Tip(ID_LABEL_TIANGONG_LIANXIE_NOACTIVE, work.GetTianGongName);
                    },
                    Line: work.IsActive ? Translate($"{work.StarLv}星|{work.StarLv} stars") : ""
                )
            ));
        m_rows.Fill(TianGongConfigMgr.Instance.GetTianGongLianXieAllConfig(), (row, link) =>
        {
            var mine = Game.Me!.TianGongData;
            bool active = mine.IsLianXieActive(link.LianXieID),
                ready = mine.CheckTianGongCanLianXieActive(link.LianXieID);
            row.Selected = active;
            row.m_textTitle.Set(link.LianXieName);
            row.m_textCondDesc.Set(link.CondDesc);
            row.m_textAddDesc.Set(
                string.Format(System.Globalization.CultureInfo.InvariantCulture, link.AddDesc, Math.Round(link.BaseAttrAdd * 100)) + "%"
            );
            row.m_textSkill.SetOrHide(
                TianGongJinJiePageUI.Words(SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(link.FuShenSkillID))
            );
            row.m_btnActive.Show(ready);
            row.m_dot.Show(ready);
            row.m_textState.Set(
                active ? Translate("已联动|Linked")
                : ready ? ""
                : Translate("未达成|Not yet")
            );
            row.m_textState.SetGood(active);
            row.m_btnActive.Click(() => TianGongNetMgr.Instance.LianXieActivateReq(link.LianXieID));
        });
    }
}
