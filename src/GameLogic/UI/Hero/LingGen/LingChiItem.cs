using static GameLogic.CommonEffectID;
using static ResDef.ColorQuality;

namespace GameLogic;

/// <summary>One of the five roots round the pool; a tap feeds it, or tells what its next stage needs.</summary>
static class LingChiItem
{
    static readonly (
        TextDefine Name,
        RingLook Look
    )[] s_looks = // in the order of FiveElemType
    [
        (ID_LABEL_LING_LINGQI_JIN, new("metal", COLOR_BAI, EffectLingGenJin, EffectLingGenJinFly, EffectLingGenJinHit)),
        (ID_LABEL_LING_LINGQI_MU, new("wood", COLOR_LV, EffectLingGenMu, EffectLingGenMuFly, EffectLingGenMuHit, -66)),
        (ID_LABEL_LING_LINGQI_SHUI, new("water", COLOR_LAN, EffectLingGenShui, EffectLingGenShuiFly, EffectLingGenShuiHit, -135)),
        (ID_LABEL_LING_LINGQI_HUO, new("fire", COLOR_HONG, EffectLingGenHuo, EffectLingGenHuoFly, EffectLingGenHuoHit, 135)),
        (ID_LABEL_LING_LINGQI_TU, new("earth", COLOR_CHEN, EffectLingGenTu, EffectLingGenTuFly, EffectLingGenTuHit, 66)),
    ];

    static LingGenSysMgr Roots => LingGenSysMgr.Instance;
    static LingGenCfgMgr Tables => LingGenCfgMgr.Instance;

    public static RingLook Look(int type) => s_looks[type - 1].Look;

    public static string Name(int type) => Ui.GetText(s_looks[type - 1].Name);

    public static void Draw(RingCell cell, CSLingChiFiveEleEntry root)
    {
        if (Tables.GetFiveElemLevelConfig((uint)root.FiveEleType, (uint)root.FiveEleLevel) is not { } row)
            return;
        var next = Tables.GetFiveElemLevelConfig((uint)root.FiveEleType, (uint)root.FiveEleLevel + 1);
        cell.Set(
            Look(row.Type),
            row.LevelName,
            Lines(row, next),
            Roots.IsCanBreaklLingChiItem(row.Type, row.Level) || Roots.IsCanUpLevelLingChiItem(row.Type, row.Level),
            () => Feed(row, next)
        );
    }

    static IEnumerable<string> Lines(FiveElemLevelConfig row, FiveElemLevelConfig? next)
    {
        foreach (var attr in Tables.GetLingsAttrImpacts(row))
            if (attr.Value > 0 && AttrHelper.GetAttrDisplayInfo(attr) is { } shown)
                yield return $"<color=#ffd27a>{shown.attrName}</color> +{shown.strVal}";
        if (next == null)
            yield break;
        yield return next.TuPoLevel > row.TuPoLevel
            ? Ui.GetText(ID_LABEL_LING_LINGQI_TUPO)
            : Ui.GetText(
                ID_LABEL_LING_LINGQI_NEED,
                $"<color=#{(Roots.GetLingQiCount() > row.ConsumeLingQi ? "86f0a4" : "ff8a7a")}>{row.ConsumeLingQi}</color>"
            );
    }

    static void Feed(FiveElemLevelConfig row, FiveElemLevelConfig? next)
    {
        if (next == null)
            return;
        if (Roots.GetLingChiLevel() < row.LingChiLevelMin)
            UISys.Mgr.ShowTipMsg(
                string.Format(UiCaptions.Translate("先把灵池升到{0}级|Widen the pool to level {0} first"), row.LingChiLevelMin)
            );
        else if (Roots.IsNeedBreaklLingChiItem(row.Type, row.Level))
            Ui.Open<LingChiItemTipUI>(w => w.Init(row, next));
        else if (!Ui.Lacks(CurrencyType.CURRENCY_LINGQI, row.ConsumeLingQi + 1)) // a root leaves a drop
            LingGenNetMgr.Instance.PlayerUpLingChiFiveEleReq(row.Type);
    }
}

/// <summary>What the next stage of a root changes and costs.</summary>
public sealed partial class LingChiItemTipUI : PanelWindow
{
    FiveElemLevelConfig? m_curCfg,
        m_nextCfg;

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange, ILingGenUI_Event.UpdataLingQi);

    public void Init(FiveElemLevelConfig curConfig, FiveElemLevelConfig nextConfig)
    {
        (m_curCfg, m_nextCfg) = (curConfig, nextConfig);
        RefreshLater();
    }

    public override void Refresh()
    {
        if (m_curCfg is not { } cur || m_nextCfg is not { } next)
            return;
        SetTitle(LingChiItem.Name(cur.Type));
        m_attrs.Fill(Changes(cur, next), (row, change) =>
        {
            row.m_textBefore.Set(change.Before);
            row.m_goNext.Show(change.Next != null);
            row.m_textNext.Set(change.Next ?? "");
        });
        m_cost.Set(cur.TupoItemID, cur.TupoItemNum, CurrencyType.CURRENCY_LINGQI, cur.ConsumeLingQi);
        m_btnTuPo.Gray(!LingGenSysMgr.Instance.IsCanBreaklLingChiItem(cur.Type, cur.Level));
    }

    static IEnumerable<(string Before, string? Next)> Changes(FiveElemLevelConfig cur, FiveElemLevelConfig next)
    {
        yield return (Ui.GetText(ID_LABEL_LING_GEN_TIP_NAME_TIP, cur.LevelName), next.LevelName);
        var after = LingGenCfgMgr.Instance.GetLingsAttrImpacts(next);
        foreach (var attr in LingGenCfgMgr.Instance.GetLingsAttrImpacts(cur))
            if (AttrHelper.GetAttrDisplayInfo(attr) is { } shown)
                yield return (
                    $"{shown.attrName} {shown.strVal}",
                    AttrHelper.GetAttrDisplayInfo(after.Find(a => a.DataType == attr.DataType))?.strVal
                );
    }

    void OnClickTuPoBtn() =>
        m_cost.Spend(() =>
        {
            if (m_curCfg is { } cur)
                LingGenNetMgr.Instance.PlayerUpLingChiFiveEleReq(cur.Type);
            Dismiss();
        });
}
