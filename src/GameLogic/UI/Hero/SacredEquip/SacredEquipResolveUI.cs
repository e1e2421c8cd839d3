namespace GameLogic;

/// <summary>Up to a grade and a quality, all at once; what is picked by hand stays picked.</summary>
public sealed partial class SacredEquipResolveUI()
    : SceneWindow(Mood.Workshop, GoldAndDiamonds | 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_SACRED_FORGE)
{
    readonly HashSet<uint> m_chosen = [],
        m_byHand = [];
    List<SacredEquipData> m_equipDataLst = [];

    static CommFlagSaveData Saved => ClientSaveData.Instance.GetSaveData<CommFlagSaveData>();

    protected override void RegisterEvent()
    {
        On(ISacredEquipUI_Event.UpdateSacredEquipBagData, () =>
        {
            if (!m_fire.Burns)
                RefreshLater();
        });
        On(ISacredEquipUI_Event.SacredEquipResolveSuccess, () => RunSteps(
                m_fire.Burn(() =>
                {
                    m_byHand.Clear();
                    TakeGear();
                    ChooseByMeasure();
                    RefreshLater();
                }),
                m_goMask
            ));
    }

    protected override void OnCreate()
    {
        string[] grades =
        [
            Ui.GetText(ID_LABEL_COMM_NONE),
            .. Numbers(FuncIdDef.SacredEquip_MIN_PINJIE, FuncIdDef.SacredEquip_MAX_PINJIE)
                .Select(i => Ui.GetText(ID_LABEL_EQUIP_PINJIE_DOWN, i)),
        ];
        string[] qualities =
        [
            Ui.GetText(ID_LABEL_XIALV_TAB_ALL),
            .. Enumerable
                .Range(2, ParamConfigMgr.Instance.GetIntParam(FuncIdDef.SacredEquip_MAX_QUALITY) - 1)
                .Select(i => Ui.GetText(ID_LABEL_EQUIP_DOWN, UICommonCfg.GetColorName((ColorQuality)i))),
        ];
        m_grades.Set(grades, Math.Clamp(Saved.SacredEquip_DecomposePinJie, 0, grades.Length - 1), i =>
            Keep(() => Saved.SacredEquip_DecomposePinJie = i)
        );
        m_qualities.Set(qualities, Math.Clamp(Saved.SacredEquip_DecomposeQuality, 0, qualities.Length - 1), i =>
            Keep(() => Saved.SacredEquip_DecomposeQuality = i)
        );
        TakeGear();
        ChooseByMeasure();
    }

    static IEnumerable<int> Numbers(FuncIdDef from, FuncIdDef to) =>
        Enumerable.Range(
            ParamConfigMgr.Instance.GetIntParam(from),
            Math.Max(0, ParamConfigMgr.Instance.GetIntParam(to) - ParamConfigMgr.Instance.GetIntParam(from))
        );

    void Keep(Action change)
    {
        change();
        Saved.Save();
        ChooseByMeasure();
        RefreshLater();
    }

    void TakeGear() => m_equipDataLst = [.. SacredEquipDataMgr.Instance.GetBag().Where(piece => !piece.IsLocked)];

    void ChooseByMeasure()
    {
        int grade = m_grades.Value == 0 ? 0 : m_grades.Value + ParamConfigMgr.Instance.GetIntParam(FuncIdDef.SacredEquip_MIN_PINJIE) - 1,
            quality = m_qualities.Value == 0 ? 0 : m_qualities.Value + 1;
        // what was picked by hand goes, too, when it is above the new measure
        bool Passes(SacredEquipData piece) => (grade == 0 || piece.PinJie <= grade) && (quality == 0 || (int)piece.Quality <= quality);
        m_byHand.RemoveWhere(gid => m_equipDataLst.Find(piece => piece.ItemGId == gid) is not { } piece || !Passes(piece));
        m_chosen.Clear();
        m_chosen.UnionWith(m_byHand);
        if (grade == 0 && quality == 0)
            return;
        // what is better, or waits for his level, only goes by hand
        foreach (var piece in m_equipDataLst.Where(piece => Passes(piece) && piece.WearMinLv <= Game.Me?.Level && !piece.CanReplace()))
            if (m_chosen.Count < SacredEquipSteps.MostAtOnce)
                m_chosen.Add(piece.ItemGId);
    }

    public override void Refresh()
    {
        TakeGear();
        m_goods.FillPlaces(
            m_equipDataLst,
            (cell, piece, _) =>
            {
                cell.m_cell.Show(true);
                cell.m_cell.Set(piece);
                cell.Selected = m_chosen.Contains(piece.ItemGId);
                cell.Click(() => Take(piece, cell));
            },
            cell => cell.m_cell.Show(false)
        );
        ShowReturns();
    }

    List<SacredEquipData> Chosen => m_equipDataLst.FindAll(piece => m_chosen.Contains(piece.ItemGId));

    void ShowReturns()
    {
        var chosen = Chosen;
        (CurrencyType Money, long Sum)[] returns =
        [
            (CurrencyType.CURRENCY_OTHERWORLDLY_ORE, chosen.Sum(piece => piece.Leaves.Ore)),
            (CurrencyType.CURRENCY_GOLD, chosen.Sum(piece => piece.Leaves.Gold)),
        ];
        m_fire.m_returns.Fill(chosen.Count > 0 ? returns : [], (row, gain) =>
            row.Init(UICommonCfg.GetCurrencyIconName(gain.Money), (int)gain.Sum, 0, "", false)
        );
        long back = chosen.Sum(piece => piece.Returned);
        m_fire.m_textTip.SetOrHide(
            chosen.Count == 0 ? Ui.GetText(ID_LABEL_SACRED_EQUIP_RESOLVE_TIP)
            : back > 0
                ? Ui.GetText(
                    ID_LABEL_SACRED_EQUIP_REFORGE_RETURN,
                    UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_OTHERWORLDLY_ORE, true),
                    TextConfigMgr.Instance.GetThousandFormatStr((ulong)back)
                )
            : null
        );
    }

    void Take(SacredEquipData piece, SacredEquipBagItem cell)
    {
        if (m_chosen.Remove(piece.ItemGId))
            m_byHand.Remove(piece.ItemGId);
        else if (!Ui.Refuse(m_chosen.Count >= SacredEquipSteps.MostAtOnce, ID_LABEL_EQUIP_MAX_DECOMPOSE_NUM))
        {
            m_chosen.Add(piece.ItemGId);
            m_byHand.Add(piece.ItemGId);
        }
        cell.Selected = m_chosen.Contains(piece.ItemGId);
        ShowReturns();
    }

    void OnClickDecomposeBtn()
    {
        List<uint> chosen = [.. Chosen.Select(piece => piece.ItemGId)];
        if (!m_fire.Burns && !Ui.Refuse(chosen.Count == 0, ID_LABEL_SACRED_EQUIP_RESOLVE_TIP))
            SacredEquipNetMgr.Instance.SacredEquipDecomposeReq(chosen);
    }
}

/// <summary>A piece that may go into the fire.</summary>
public sealed partial class SacredEquipBagItem : UIWindowWidget;
