namespace GameLogic;

/// <summary>Level and stage of the mount, and what the next one costs and gives.</summary>
public sealed partial class HorseMainUIBaseInfoPage : ChildPageBase
{
    const uint LevelsPerStage = 10;

    static HorseSys Mount => HorseSys.Instance;
    static HorseNetMsgMgr Net => HorseNetMsgMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IHorseLogic_Event.OnHorseDataChange, IActorLogicEvent_Event.OnMainPlayerLevelChange, IActorLogicEvent_Event.OnMainPlayerEquipChange, IActorLogicEvent_Event.OnMainPlayerCurrencyChange);

    public override void Refresh()
    {
        if (Mount.GetCurHorseLvCfg() is not { } level || Mount.GetCurHorseStageCfg() is not { } stage) return;
        var next = Mount.GetNextHorseLvCfg();
        bool breaks = next != null && level.Level == stage.Stage * LevelsPerStage;
        m_growth.m_forms.Fill(HorseCfgMgr.Instance.GetHorseStageCfgs(), (cell, form) => Draw(cell, form, stage.Stage));
        m_growth.m_textStage.Set($"{stage.StageName} · {level.LevelName}");
        m_growth.m_stars.SetStar((int)(level.Level + LevelsPerStage - stage.Stage * LevelsPerStage), (int)LevelsPerStage, 1);
        m_growth.m_textExtra.Set($"{AttrDataConfigMgr.Instance.GetAttributeNameByAttrId((int)ActorAttrDataType.MoveSpeed)} {Percent(stage.AddSpeed)}");
        m_growth.m_stats.FillAttrs(AttrSum.Of(level.AttrList, stage.AttrList),
            next == null ? null : breaks ? AttrSum.Of(level.AttrList, Mount.GetNextHorseStageCfg()?.AttrList) : AttrSum.Of(next.AttrList, stage.AttrList));

        var foot = m_growth.m_foot;
        foot.Show(next != null);
        if (breaks) foot.Set(stage.CostItemID, stage.CostItemCnt, (CurrencyType)stage.CostMoneyType, stage.CostMoneyCnt, Break, Mount.IsCanStageUp());
        else foot.Set(level.CostItemID, level.CostItemCnt, (CurrencyType)level.CostMoneyType, level.CostMoneyCnt, Raise, Mount.IsCanLvUp());
        foot.SetVerb(UiCaptions.Translate(breaks ? "突破|Break through" : "升级|Raise"));
    }

    static void Draw(FormCell cell, HorseStageConfig form, uint stage)
    {
        cell.m_imgQuality.Set(UICommonCfg.GetItemQualityImgName((ColorQuality)(form.Stage + 1)));
        cell.m_imgFigure.Set($"h{HorseCfgMgr.Instance.GetHorseFashionExCfg(form.HorseFashionID)?.ModelID}");
        cell.m_goLocked.Show(form.Stage > stage);
        cell.Selected = form.Stage == stage;
    }

    /// <summary>0.15f times 100 is 15.000001.</summary>
    internal static string Percent(float share) => FormattableString.Invariant($"+{share * 100:G6}%");

    void Raise()
    {
        if (!Ui.Refuse(Mount.IsLvLimit(true) || Mount.IsMaxLv(), ID_TIPS_HORSE_LV_LIMIT)) Net.HorseLevelUpReq(Cheer);
    }

    void Break()
    {
        if (!Ui.Refuse(Mount.IsLvLimit(true), ID_LABEL_PLAYER_LV_NOT_ENOUGH) && !Mount.IsHorseLvLimitStageUp()) Net.HorseStageUpReq(Cheer);
    }

    void Cheer() => (OwnerWindow as HorseMainUI)?.Cheer();
}
