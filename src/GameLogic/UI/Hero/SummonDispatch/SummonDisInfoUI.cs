using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>One place: who works there, and what is free.</summary>
public sealed partial class SummonDisInfoUI : PanelWindow
{
    uint m_place;

    static SummonDispatchDataMgr Data => SummonDispatchDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(ISummonDisUI_Event.UpdateSingleSumDisData, ISummonDisUI_Event.UpdateSelfPointData);
        // somebody came or left
        On(ISummonDisUI_Event.UpdateSumDisData, () => SummonDispatchNetMgr.Instance.GetSingleSumDisDataReq(m_place));
    }

    public void InitUI(uint place)
    {
        m_place = place;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Data.GetSumDisInfoByPointId(m_place) is not { Row: { } row } place)
            return;
        SetTitle(row.PointName);
        m_imgProduction.Set(UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_SUMMON_DISPATCH_SCORE));
        m_textProduction.Set(SummonDispatchMainUI.PerMinute(row.ProductSpeed));
        m_textOccupyAllNum.Set(Translate("已占 |Taken ") + $"{place.Occupants.Count}/{row.PointChildNum}");
        m_textOccupySelfNum.Set(Translate("我的 |Mine ") + SummonDispatchMainUI.Held());
        // free ones first
        int free = Math.Max(0, (int)row.PointChildNum - place.Occupants.Count);
        m_slots.Fill([.. Enumerable.Repeat<SummonDsphOccupyEntry?>(null, free), .. Enumerable.Reverse(place.Occupants)], (cell, entry) =>
            cell.Init(entry, place)
        );
    }
}

/// <summary>Somebody at work, or room for one.</summary>
public sealed partial class SummonDisInfoItem : PersonRow
{
    public void Init(SummonDsphOccupyEntry? entry, SummonDispatchInfo place)
    {
        bool own = entry != null && ActorHelper.IsSelfRoleId(entry.RoleBaseData.RoleID);
        m_head.Show(entry != null);
        m_goFree.Show(entry == null);
        if (entry != null)
            m_head.SetValue(entry.RoleBaseData, false, (uint)entry.RoleLevel);
        string power = Translate("战力 |Power ") + (entry?.SummonFight ?? place.Row?.MinFightValue ?? 0);
        Set(
            entry == null
                ? Ui.GetText(ID_LABEL_ZHDZZ_NO_PLAYER_DIS)
                : Ui.SafeName(TextConfigMgr.Instance.SetPlayerNameFormat(entry.RoleBaseData.RoleName, (uint)entry.RoleBaseData.WorldID)),
            entry == null ? power : $"{SummonCfgMgr.Instance.GetSummonBaseConfig((uint)entry.SummonID)?.Name} · {power}"
        );
        m_act.SetLabel(Ui.GetText(own ? ID_LABEL_ZHDZZ_RETURN : ID_LABEL_ZHDZZ_DIS));
        m_act.Click(() =>
        {
            if (own)
                SummonDispatchNetMgr.Instance.SumDisRecallReq(entry!.PointID, entry.SummonID);
            else if (!Ui.Refuse(!SummonDataMgr.Instance.Listed().Exists(summon => summon.IsActive), ID_LABEL_ZHDZZ_NO_SUMMON_DIS))
                Ui.Open<SummonDisSelectUI>(window => window.InitUi(place.Id, entry));
        });
    }
}

/// <summary>One of his summons is chosen for a place, free or held.</summary>
public sealed partial class SummonDisSelectUI : PanelWindow
{
    uint m_place,
        m_chosenId;
    SummonDsphOccupyEntry? m_holder;

    static SummonDispatchDataMgr Data => SummonDispatchDataMgr.Instance;
    static SummonDispatchNetMgr Requests => SummonDispatchNetMgr.Instance;

    int Needed => m_holder?.SummonFight ?? Data.GetSumDisInfoByPointId(m_place)?.Row?.MinFightValue ?? 0;

    protected override void RegisterEvent()
    {
        RefreshOn(ISummonDisUI_Event.UpdateSelfPointData, ISummonUI_Event.SummonDataChange);
        On(ISummonDisUI_Event.SummonOccupyAgain, OnClickOccupyBtn);
        On(ISummonDisUI_Event.SummonOccupySucceed, () =>
        {
            var (summon, place, holder) = (m_chosenId, m_place, m_holder);
            Ui.Open<SummonDisBattleUI>(window => window.InitData(summon, place, holder));
            Dismiss();
        });
    }

    public void InitUi(uint place, SummonDsphOccupyEntry? holder)
    {
        (m_place, m_holder, m_chosenId) = (place, holder, 0);
        RefreshLater();
    }

    public override void Refresh()
    {
        Draw(m_rival, (uint)(m_holder?.SummonID ?? Data.GetSumDisInfoByPointId(m_place)?.Row?.DefaultSumID ?? 0), Needed);
        Draw(m_chosen, m_chosenId, m_chosenId == 0 ? 0 : SummonDataMgr.Instance.GetSummonInfoById(m_chosenId).FightVal);
        m_summons.Fill(
            SummonDataMgr
                .Instance.Listed()
                .Where(one => one.IsActive)
                .OrderBy(one => one.FightVal < Needed)
                .ThenBy(one => one.IsDispatch)
                .ThenByDescending(one => one.FightVal),
            (cell, summon) =>
            {
                int price = summon.GetDisSpendMoney();
                cell.m_cell.Set(
                    new(
                        summon.Base?.Icon ?? "",
                        summon.Quality,
                        summon.ID == m_chosenId,
                        summon.FightVal < Needed,
                        summon.IsDispatch,
                        Choose: () => Choose(summon)
                    )
                );
                cell.m_textName.Set(summon.GetSummonName());
                cell.m_textName.SetQuality(summon.Quality);
                cell.m_textPower.Set(Translate("战力 |Power ") + summon.FightVal);
                cell.m_textPower.SetGood(summon.FightVal >= Needed);
                cell.m_textPrice.Set(
                    price < 0
                        ? Ui.GetText(ID_LABEL_FREE_DIS_CNT, -price)
                        : $"{Ui.Number(price)} {UICommonCfg.GetCurrencyName(CurrencyType.CURRENCY_GOLD)}"
                );
            }
        );
    }

    static void Draw(FormPick cell, uint id, int fight)
    {
        var row = SummonCfgMgr.Instance.GetSummonBaseConfig(id);
        cell.m_cell.Set(new(row?.Icon ?? "", (ColorQuality)(row?.SummonQuality ?? (uint)ColorQuality.COLOR_BAI)));
        cell.m_textName.Set(row?.Name ?? Translate("选一位|Choose"));
        cell.m_textName.SetQuality((ColorQuality)(row?.SummonQuality ?? (uint)ColorQuality.COLOR_BAI));
        cell.m_textLine.Set(row == null ? "" : Translate("战力 |Power ") + fight);
    }

    void Choose(SummonInfo summon)
    {
        if (Ui.Refuse(summon.FightVal < Needed, ID_LABEL_ZHDZZ_SUM_FIGHT_NO))
            return;
        if (summon.IsDispatch && Data.GetOccupyDataList().LastOrDefault(entry => entry.SummonID == summon.ID) is { } at)
        {
            bool better = Data.GetSumDisInfoByPointId(m_place)?.Level >= Data.GetSumDisInfoByPointId((uint)at.PointID)?.Level;
            Ui.Confirm(Ui.GetText(better ? ID_LABEL_ZHDZZ_DIS_TIP2 : ID_LABEL_ZHDZZ_DIS_TIP1), () =>
            {
                m_chosenId = summon.ID;
                Requests.SumDisRecallReq(at.PointID, at.SummonID, again: true);
            });
            return;
        }
        m_chosenId = m_chosenId == summon.ID ? 0 : summon.ID;
        RefreshLater();
    }

    void OnClickOccupyBtn()
    {
        int most = (int)SummonDispatchCfgMgr.Instance.GetParamValue(ErrandParam.Places);
        if (Ui.Refuse(Data.GetOccupyDataList().Count >= most, ID_LABEL_ZHDZZ_DIS_MAX, most) || m_chosenId == 0)
            return;
        var summon = SummonDataMgr.Instance.GetSummonInfoById(m_chosenId);
        int price = summon.GetDisSpendMoney();
        void Send() => Requests.OccupySumDisReq(m_place, summon.ID, m_holder);
        if (price < 1)
            Send();
        else
            Ui.Confirm(
                Ui.GetText(
                    ID_LABEL_ZHDZZ_FREE_NOT_ENOUGHT_TIP,
                    summon.GetSummonName(),
                    price + UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_GOLD, isRichText: true)
                ),
                () =>
                {
                    if (ActorHelper.CheckCurrencyEnough(CurrencyType.CURRENCY_GOLD, (uint)price, true))
                        Send();
                }
            );
    }
}

/// <summary>Two summons size each other up. The server has decided already.</summary>
public sealed partial class SummonDisBattleUI() : SceneWindow(Mood.Dusk with { Light = Mood.Rays })
{
    const float Seconds = 4,
        Tall = 180,
        Pause = 0.8f;

    // sky, ground, ocean, chaos
    static readonly uint[] s_clashes = [170001, 170002, 170003, 170004];

    GameTimer? m_closeTimer;

    public void InitData(uint summonId, uint placeId, SummonDsphOccupyEntry? holder)
    {
        var (summon, place) = (
            SummonDataMgr.Instance.GetSummonInfoById(summonId),
            SummonDispatchDataMgr.Instance.GetSumDisInfoByPointId(placeId)
        );
        uint vow = summon.AwakeType != 0 ? summon.VowRow(summon.AwakeType)?.ModelID ?? 0 : 0;
        Show(m_rectModelNode, m_self, summon.Base, vow, Game.Me?.roleName ?? "", summon.FightVal, Who.ToTheRight);
        var rival = SummonCfgMgr.Instance.GetSummonBaseConfig((uint)(holder?.SummonID ?? place?.Row?.DefaultSumID ?? 0));
        Show(
            m_rectRivalModelNode,
            m_rival,
            rival,
            0,
            holder != null ? Ui.SafeName(holder.RoleBaseData.RoleName) : Translate("守在这里|Keeps this place"),
            holder?.SummonFight ?? place?.Row?.MinFightValue ?? 0,
            Who.ToTheLeft
        );
        SetTitle(place?.DisPointName ?? "");
        RunSteps(Clash());
        m_closeTimer ??= GameTimerMgr.Instance.CreateUnscaleOnceTimer("errand", Seconds, () =>
        {
            Ui.Open<SummonDisBattleResultUI>(window => window.InitUI(place?.DisPointName ?? ""));
            Dismiss();
        });
    }

    static void Show(UIActorWidget figure, DispatchFighter plate, SummonBaseConfig? row, uint model, string name, int fight, float yaw)
    {
        if (row == null)
            return;
        if (model == 0)
            model = row.ModelID;
        figure.UpdateMonsterModel(model);
        figure.ChangeScale((ModelConfigMgr.Instance.GetModelConfig(model)?.UIScale ?? 1) * Tall);
        figure.ChangeLocalPos(new(0, 0, 0));
        figure.ChangeRota(4, yaw, 0);
        plate.m_textSumName.Set(row.Name);
        plate.m_textSumName.SetQuality((ColorQuality)row.SummonQuality);
        plate.m_textName.Set(Ui.SafeName(name));
        plate.m_textFight.Set($"{fight}");
    }

    IEnumerable<float> Clash()
    {
        foreach (uint light in s_clashes)
        {
            yield return Pause;
            SetEffect(m_tfClash, 0u);
            SetEffect(m_tfClash, light);
            m_rectModelNode.SetBool(AnimatorParamDefine.Show, true);
            m_rectRivalModelNode.SetBool(AnimatorParamDefine.Show, true);
        }
    }

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_closeTimer);
}

public sealed partial class SummonDisBattleResultUI : PanelWindow
{
    public void InitUI(string place) => m_textPointName.Set(ID_LABEL_ZHDZZ_DIS_SUCCEED, place);

    void OnClickOkBtn() => Dismiss();
}
