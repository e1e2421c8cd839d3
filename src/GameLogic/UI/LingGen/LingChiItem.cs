using static GameLogic.CommonEffectID;
using static ResDef.ColorQuality;
using static ResDef.FiveElemType;

namespace GameLogic;

/// <summary>What an element looks like.</summary>
/// <param name="Angle">From the pool to its root.</param>
sealed record RootLook(string Icon, ColorQuality Orb, TextDefine Name, CommonEffectID Rest, CommonEffectID Fly, CommonEffectID Hit, float Angle)
{
    public static RootLook Of(int type) => (FiveElemType)type switch
    {
        FIVE_ELEM_TYPE_WOOD => new("wood", COLOR_LV, ID_LABEL_LING_LINGQI_MU, EffectLingGenMu, EffectLingGenMuFly, EffectLingGenMuHit, -66),
        FIVE_ELEM_TYPE_WATER => new("water", COLOR_LAN, ID_LABEL_LING_LINGQI_SHUI, EffectLingGenShui, EffectLingGenShuiFly, EffectLingGenShuiHit, -135),
        FIVE_ELEM_TYPE_FIRE => new("fire", COLOR_HONG, ID_LABEL_LING_LINGQI_HUO, EffectLingGenHuo, EffectLingGenHuoFly, EffectLingGenHuoHit, 135),
        FIVE_ELEM_TYPE_EARTH => new("earth", COLOR_CHEN, ID_LABEL_LING_LINGQI_TU, EffectLingGenTu, EffectLingGenTuFly, EffectLingGenTuHit, 66),
        _ => new("metal", COLOR_BAI, ID_LABEL_LING_LINGQI_JIN, EffectLingGenJin, EffectLingGenJinFly, EffectLingGenJinHit, 0),
    };
}

/// <summary>One of the five roots; a tap feeds it, or tells what its next stage needs.</summary>
public sealed partial class LingChiItem : UIWindowWidget
{
    FiveElemLevelConfig? m_curConfig, m_nextConfig;

    static LingGenSysMgr Roots => LingGenSysMgr.Instance;
    static LingGenCfgMgr Cfg => LingGenCfgMgr.Instance;

    protected override void OnCreate() => Root.Click(OnClickItem);

    public void Init(CSLingChiFiveEleEntry entry)
    {
        m_curConfig = Cfg.GetFiveElemLevelConfig((uint)entry.FiveEleType, (uint)entry.FiveEleLevel);
        m_nextConfig = Cfg.GetFiveElemLevelConfig((uint)entry.FiveEleType, (uint)entry.FiveEleLevel + 1);
        if (m_curConfig is not { } row) return;
        var look = RootLook.Of(row.Type);
        m_imgQuality.SetQuality("orb", look.Orb);
        m_imgIcon.Set(look.Icon);
        m_textGrade.Set(row.LevelName);
        m_attrs.Fill(Lines(row), (line, text) => line.m_textAttr.Set(text));
        m_dot.Show(Roots.IsCanBreaklLingChiItem(row.Type, row.Level) || Roots.IsCanUpLevelLingChiItem(row.Type, row.Level));
        SetEffect(m_tfEffect, look.Rest);
    }

    IEnumerable<string> Lines(FiveElemLevelConfig row)
    {
        foreach (var attr in Cfg.GetLingsAttrImpacts(row))
            if (attr.Value > 0 && AttrHelper.GetAttrDisplayInfo(attr) is { } shown) yield return $"<color=#ffd27a>{shown.attrName}</color> +{shown.strVal}";
        if (m_nextConfig is not { } next) yield break;
        yield return next.TuPoLevel > row.TuPoLevel ? Ui.GetText(ID_LABEL_LING_LINGQI_TUPO)
            : Ui.GetText(ID_LABEL_LING_LINGQI_NEED, $"<color=#{(Roots.GetLingQiCount() >= row.ConsumeLingQi ? "86f0a4" : "ff8a7a")}>{row.ConsumeLingQi}</color>");
    }

    /// <summary>Only the root of this element answers.</summary>
    public void CreateHitEff(int fiveType)
    {
        SetEffect(m_tfHit, 0u);
        if (m_curConfig?.Type == fiveType) SetEffect(m_tfHit, RootLook.Of(fiveType).Hit);
    }

    void OnClickItem()
    {
        if (m_curConfig is not { } cur || m_nextConfig is not { } next) return;
        if (Roots.IsNeedBreaklLingChiItem(cur.Type, cur.Level)) Ui.Open<LingChiItemTipUI>(w => w.Init(cur, next));
        else LingGenNetMgr.Instance.PlayerUpLingChiFiveEleReq(cur.Type);
    }
}

/// <summary>What the next stage of a root changes and costs.</summary>
public sealed partial class LingChiItemTipUI : PanelWindow
{
    FiveElemLevelConfig? m_curCfg, m_nextCfg;

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange, ILingGenUI_Event.UpdataLingQi);

    public void Init(FiveElemLevelConfig curConfig, FiveElemLevelConfig nextConfig)
    {
        (m_curCfg, m_nextCfg) = (curConfig, nextConfig);
        RefreshLater();
    }

    public override void Refresh()
    {
        if (m_curCfg is not { } cur || m_nextCfg is not { } next) return;
        SetTitle(Ui.GetText(RootLook.Of(cur.Type).Name));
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
            if (AttrHelper.GetAttrDisplayInfo(attr) is { } shown) yield return ($"{shown.attrName} {shown.strVal}", AttrHelper.GetAttrDisplayInfo(after.Find(a => a.DataType == attr.DataType))?.strVal);
    }

    void OnClickTuPoBtn() => m_cost.Spend(() =>
    {
        if (m_curCfg is { } cur) LingGenNetMgr.Instance.PlayerUpLingChiFiveEleReq(cur.Type);
        Dismiss();
    });
}
