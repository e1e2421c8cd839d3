using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Spirits that stand together pass on something, while one of them goes along.</summary>
public sealed partial class SpiritFormatPageUI : ChildPageBase
{
    static SpiritData Mine => Game.Me!.SpiritData;

    public override void Refresh() => m_formats.Fill(SpiritConfigMgr.Instance.GetSpiritFormatAllConfig(), (line, row) =>
        {
            var members = Mine.Members(row.FormatID);
            bool complete = members.Count == row.RequiredSpiritCnt;
            line.m_textTitle.Set(row.FormatName);
            line.m_textCond.Set(
                ID_LABEL_SPIRIT_FORMAT_INFO_CONDITION,
                row.RequiredSpiritCnt,
                row.RequiredStarLv,
                UICommonCfg.GetEquipQualityName((ColorQuality)row.RequiredQuality)
            );
            line.m_textCond.SetGood(complete);
            line.m_textAdd.Set(
                complete
                    ? Translate(
                        Mine.GetSpiritInfos().Exists(spirit => spirit.IsWear)
                            ? "生效中|At work"
                            : "有灵出战才生效|Needs a spirit beside you"
                    )
                    : Translate("每位传给你 |Each passes on ") + FormattableString.Invariant($"{row.GiveAttrPercent * 100:0.#}%")
            );
            line.m_attrs.Fill(AttrSum.Of([.. Mine.Gives(row)]).Where(AttrHelper.IsSomething), (words, attr) => words.Set(attr));
            line.m_places.Fill(row.RequiredSpiritCnt, (cell, i) =>
            {
                var spirit = i < members.Count ? Mine.GetSpiritInfo((uint)members[i]) : null;
                cell.Set(
                    new(
                        spirit == null ? "plus" : SpiritUI.Picture(spirit),
                        (ColorQuality)(spirit?.Base?.Quality ?? 1),
                        InUse: spirit?.IsWear == true,
                        Red: spirit == null && Mine.CanJoin(row),
                        Choose: () => Choose(row, spirit?.SpiritId ?? 0)
                    )
                );
            });
        });

    static void Choose(SpiritFormatConfig row, uint leaves) =>
        Ui.Open<FormPickUI>(pick =>
            pick.Init([
                .. Mine.GetSpiritInfos()
                    .Where(spirit => SpiritData.MayJoin(row, spirit) && !Mine.Members(row.FormatID).Contains((int)spirit.SpiritId))
                    .Select(spirit => new FormChoice(
                        new(SpiritUI.Picture(spirit), (ColorQuality)(spirit.Base?.Quality ?? 1), Choose: () =>
                            SpiritNetMgr.Instance.SpiritAddFormatReq(row.FormatID, spirit.SpiritId, leaves)
                        ),
                        spirit.Base?.Name ?? "",
                        $"Lv.{spirit.Level}"
                    )),
            ])
        );
}

/// <summary>How hard it strikes itself; what its level, its stars and its formations add, and all of it.</summary>
public sealed partial class SpiritAttrDetailUI : PanelWindow
{
    public void Init(SpiritInfo spirit)
    {
        var formations = spirit.IsWear ? Game.Me!.SpiritData.FormationBonus : [];
        m_textPower.Set(Translate("战力 |Power ") + (long)SpiritUI.Worth(spirit));
        (string Title, IReadOnlyList<ResAttrImpactData>? Attrs)[] sections =
        [
            (Translate("它自己出手|Its own blow"), spirit.LevelRow?.AttrList),
            (Translate("等级|Level"), spirit.LevelRow?.RoleAttrList),
            (Translate("星级|Stars"), spirit.StarRow?.RoleAttrList),
            (Translate("阵法|Formations"), formations),
            (Translate("合计|In all"), AttrSum.Of(spirit.LevelRow?.RoleAttrList, spirit.StarRow?.RoleAttrList, formations)),
        ];
        m_sections.Fill(sections.Where(section => section.Attrs?.Any(AttrHelper.IsSomething) == true), (line, section) =>
        {
            line.m_textTitle.Set(section.Title);
            line.m_attrs.FillAttrs(section.Attrs);
        });
    }
}
