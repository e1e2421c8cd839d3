namespace GameLogic;

/// <summary>What the player has done for others, chapter by chapter.</summary>
public sealed partial class XiaKeRoadUI : PanelWindow
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageXiaKeRoadBtn", FuncType.FUNC_TYPE_XIAKE_VALUE, Door.To<XiaKeRoadUI>())
        {
            News = News.Daily(FuncType.FUNC_TYPE_XIAKE_VALUE),
        };

    static XiaKeRoadDataMgr Data => XiaKeRoadDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IXiaKeRoadUI_Event.OnXiaKeRoadDataChange);

    protected override void OnCreate()
    {
        m_dotShop.Init(RedDotDefine.RedDot3003);
        m_toggleTeam.Changed.Add(XiaKeRoadNetMgr.Instance.SetXiaKeRoadStateReq);
    }

    public override void Refresh()
    {
        var chapters = Data.GetXiaKeChapterConfig();
        m_rows.Fill(chapters.ChapterID.Take(chapters.CfgCnt), (row, chapter) => row.Init(chapter));
        m_textTodayVal.Set(ID_LABEL_XIAYIROAD_TODAY_ROAD_VAL, Data.GetXiaKeChapterData().DailyXiaKeValue, chapters.DailyValueMax);
        // the server's own word must not be sent back to it
        m_toggleTeam.SetSilently(Data.IsSetXiaKe());
    }

    void OnClickShopBtn() => GameEvent.Get<IMenPaiUI>().ShowMenPaiExchangeUI(ExchangeShopType.EXCHANGE_SHOP_XIAKE_ROAD);
}

public sealed partial class XiaKeRoadItem : UIWindowWidget
{
    public void Init(CSXiaKeValueConfigEntry chapter)
    {
        string name = (LevelDifficultType)chapter.Difficult switch
        {
            LevelDifficultType.DifficultNormal => Ui.GetText(ID_LABEL_RANK_EASY_AND_LEVEL, chapter.Name),
            LevelDifficultType.DifficultHell => $"{Ui.GetText(ID_LABEL_CHAPTER_HELL)}{UiCaptions.Translate(" |, ")}{chapter.Name}",
            _ => Ui.GetText(ID_LABEL_RANK_HARD_AND_LEVEL, chapter.Name),
        };
        m_textDesc.Set(ID_LABEL_XIAYIROAD_PASS_ROAD_VAL, name, chapter.Value);
        m_progress.SetVale(XiaKeRoadDataMgr.Instance.GetXiaKeChapterDataEntry(chapter.ID)?.Value ?? 0, chapter.ValueMax);
    }
}
