namespace GameLogic;

/// <summary>Cards of people, the bonds between them, and what the wine costs today.</summary>
public sealed class QunYingDataMgr : DataCenterModule<QunYingDataMgr>
{
    sealed class State
    {
        public Dictionary<uint, int> Cards = [];
        public HashSet<uint> Bonds = [];
        public Dictionary<TakeCardType, CSTakeCardBaseData> Wine = [];
        public int Scraps;
    }

    static State Current => PerRole<State>.Now;
    static CardConfigMgr Tables => CardConfigMgr.Instance;
    static IQunYingLuUI Windows => GameEvent.Get<IQunYingLuUI>();

    // ---- what the server says
    public void UpdataCard(CSNotifyCardBagCardData data)
    {
        foreach (var card in data.CardData.Take(data.CardNum))
            Current.Cards[card.CardId] = card.CardNum;
        Windows.UpdateQunYingBagUI();
        Mark();
    }

    public void UpdataActivedYuanfen(CSNotifyCardActivatedData data)
    {
        if (data.SendTotal == 1)
            Current.Bonds.Clear();
        Current.Bonds.UnionWith(data.YuanfenList.Take(data.ActivateNum));
        Windows.UpdateQunYingChapeterData();
        Mark();
    }

    public void UpdatateCardChipNum(int count)
    {
        (int old, Current.Scraps) = (Current.Scraps, count);
        Windows.RefreshCardChip();
        GameEvent.Get<IActorLogicEvent>().OnMainPlayerQunYingBiChange((uint)old, (uint)count);
    }

    public void UpdateTakeCardData(IEnumerable<CSTakeCardBaseData> states)
    {
        foreach (var state in states)
            Current.Wine[(TakeCardType)state.TakeCardType] = state;
        Mark();
    }

    static void Mark() => GameEvent.Get<IFuncOpenLogic>().UpdateEnterRedNote(FuncType.FUNC_TYPE_JIUSI);

    // ---- cards and bonds
    public int CardChipNum => Current.Scraps;

    public int CountOf(uint card) => Current.Cards.GetValueOrDefault(card);

    /// <summary>Copies for which no bond waits any more.</summary>
    public int SpareOf(uint card) =>
        CountOf(card)
        - AllBonds
            .Where(bond => !GetQunyingId(bond.YuanfenID))
            .SelectMany(Needs)
            .Where(need => need.CardID == card)
            .Select(need => (int)need.NeedCnt)
            .DefaultIfEmpty()
            .Max();

    public bool GetQunyingId(uint bond) => Current.Bonds.Contains(bond);

    public int ActiveYuanfen(CardConfig card) => BondsOf(card).Count(GetQunyingId);

    public static IEnumerable<uint> BondsOf(CardConfig card) => card.YuanfenIDList.Where(id => id != 0);

    public static IEnumerable<YuanFenNeedCardEntry> Needs(CardYuanfenConfig bond) =>
        bond.YuanFenNeedCardList.Where(need => need.CardID != 0);

    public bool IsDone(CardYuanfenConfig bond) => Needs(bond).All(need => CountOf(need.CardID) >= need.NeedCnt);

    public bool CanActivate(CardYuanfenConfig bond) => !GetQunyingId(bond.YuanfenID) && IsUnlocked(bond.ChapterID) && IsDone(bond);

    /// <summary>With the chapter of the story that has its number.</summary>
    public static bool IsUnlocked(uint chapter) =>
        ActorHelper.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL) >= chapter;

    public static IReadOnlyList<CardYuanfenConfig> BondsIn(uint chapter) =>
        (IReadOnlyList<CardYuanfenConfig>?)Tables.GetYuanFenCfgListByChapterId(chapter) ?? [];

    static IEnumerable<CardYuanfenConfig> AllBonds => Tables.m_cardChapterCfgDic.RawList.SelectMany(chapter => BondsIn(chapter.ChapterId));

    /// <summary>The strongest first.</summary>
    public List<uint> Ready =>
        [
            .. AllBonds
                .Where(CanActivate)
                .OrderByDescending(bond => bond.CombatCapacity)
                .ThenBy(bond => bond.YuanfenID)
                .Select(bond => bond.YuanfenID),
        ];

    public bool IsCanActiveYFUnlockChapter()
    {
        foreach (var chapter in Tables.m_cardChapterCfgDic.RawList)
        foreach (var bond in BondsIn(chapter.ChapterId))
            if (CanActivate(bond))
                return true;
        return false;
    }

    public bool IsNeedCardById(uint card) =>
        AllBonds.Any(bond =>
            !GetQunyingId(bond.YuanfenID)
            && IsUnlocked(bond.ChapterID)
            && Needs(bond).Any(need => need.CardID == card && CountOf(card) < need.NeedCnt)
        );

    /// <summary>All that active bonds and whole chapters give, each attribute once.</summary>
    public List<ResAttrImpactData> Gains =>
        [
            .. AllBonds
                .Where(bond => GetQunyingId(bond.YuanfenID))
                .SelectMany(bond => bond.YuanfenAttrList)
                .Concat(
                    Tables
                        .m_cardChapterCfgDic.RawList.Where(chapter => BondsIn(chapter.ChapterId).All(bond => GetQunyingId(bond.YuanfenID)))
                        .SelectMany(chapter => chapter.ChapterAttrList)
                )
                .Where(attr => attr.DataType != 0)
                .GroupBy(attr => (attr.DataType, attr.AddType))
                .Select(same => AttrHelper.Data(same.Key.DataType, same.Key.AddType, same.Sum(attr => attr.Value))),
        ];

    public long YuanFenJiFen => AllBonds.Where(bond => GetQunyingId(bond.YuanfenID)).Sum(bond => bond.Score);
    public long FightVal =>
        (long)Gains.Sum(attr => attr.Value * (AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID(attr.DataType)?.FightValWeight ?? 0));

    // ---- wine
    public CSTakeCardBaseData? StateOf(TakeCardType wine) => Current.Wine.GetValueOrDefault(wine);

    public bool IsFree(TakeCardType wine) =>
        StateOf(wine) is { GetTime: not 0, RemainFreeCount: > 0 } state && TimeUtil.GetServerSeconds() >= state.GetTime;

    public bool IsCanFreeTakeCard() => IsFree(TakeCardType.TAKE_CARD_TYPE_LOW) || IsFree(TakeCardType.TAKE_CARD_TYPE_HIGH);

    public bool IsCanUseItemTakeCard() => HasTicket(TakeCardType.TAKE_CARD_TYPE_LOW) || HasTicket(TakeCardType.TAKE_CARD_TYPE_HIGH);

    public bool HasTicket(TakeCardType wine) =>
        Tables.GetTakeCardCfgById(wine) is { } row
        && (StateOf(wine)?.TodayTakeCardCnt ?? 0) < row.MaxNumDaily
        && Game.Have(row.CostItemID) > 0;
}
