namespace GameLogic;

/// <summary>What he may still take, and what it has given him.</summary>
public sealed partial class HuntDanYaoPage : ChildPageBase
{
    static DanYaoDataMgr Data => DanYaoDataMgr.Instance;

    HuntUI Window => (HuntUI)OwnerWindow!;

    public override void Refresh()
    {
        m_elixirs.Fill(DanYaoConfigMgr.Instance.GetDanYaoCfgList(), (line, row) =>
        {
            uint elixir = row.DanYaoItemID;
            bool can = Data.CheckCanEatingById(elixir);
            line.m_cell.InitItem(elixir, (int)Game.Have(elixir), BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            line.m_cell.Click(() => Ui.ShowItem(elixir));
            line.m_textName.Set(row.Name);
            line.m_textTaken.Set($"{Data.GetDanYaoUseCnt(elixir)}/{Data.Most(elixir)}");
            uint taken = Data.GetDanYaoUseCnt(elixir);
            line.m_textEach.Show(taken == 0);
            line.m_attrs.Fill(DanYaoRules.Gives(row, Math.Max(1, taken), Data.More(elixir)), (words, attr) => words.Set(attr));
            string now =
                Data.More(elixir) is { } more && more.AddRate[0] > 0 ? string.Format(row.EffectName, more.AddRate[0] * 100) + "  " : "";
            line.m_textMore.Set(
                now + (Data.NextMore(elixir) is { } step ? string.Format(row.Desc, step.UseCnt, step.AddRate[0] * 100) : "")
            );
            line.m_btnEat.Show(can);
            line.m_btnEat.Click(() => DanYaoNetMgr.Instance.DanYaoUseItemReq(elixir, Game.Have(elixir), Window.Cheer));
            line.m_btnStew.Show(!can && Game.IsOpen(FuncType.FUNC_TYPE_DANYAO_COOKING));
            line.m_btnStew.Click(() => Window.ShowStove(elixir));
        });
        m_total.Fill(Data.GetAttrs(), (words, attr) => words.Set(attr));
        m_dot.Show(Data.CheckCanEating());
    }

    void OnClickAllBtn()
    {
        if (!DanYaoConfigMgr.Instance.GetDanYaoCfgList().Exists(row => Game.Have(row.DanYaoItemID) > 0))
            UISys.Mgr.ShowTipMsg(UiCaptions.Translate("包里一颗丹药也没有|There are no elixirs in your bag"));
        else if (!Ui.Refuse(!Data.CheckCanEating(), ID_TIPS_DAN_YAO_MAX_USE_CNT))
            DanYaoNetMgr.Instance.DanYaoUseAllReq(Window.Cheer);
    }
}

/// <summary>The stove. What needs no time is done at once; the rest simmers, and comes into the bag by itself.</summary>
public sealed partial class HuntCompoundPage : ChildPageBase
{
    const float HerbTime = 0.45f,
        LineTime = 0.4f,
        ElixirTime = 0.7f;

    int m_chosen;

    protected override void RegisterEvent() => On(IDanYaoUI_Event.OnDanYaoCompoundSuccess, made => RunSteps(Done(made), m_goMask));

    static List<DanYaoConfig> All => DanYaoDataMgr.Stewed;

    internal void Choose(uint elixir)
    {
        m_chosen = Math.Max(0, All.FindIndex(row => row.DanYaoItemID == elixir));
        RefreshLater();
    }

    public override void Refresh()
    {
        var all = All;
        if (all.ElementAtOrDefault(m_chosen) is not { } row)
            return;
        m_elixirs.Fill(all, (cell, one) =>
            cell.Set(new(Look(one).IconName, (ColorQuality)Look(one).Quality, one == row, Red: DanYaoDataMgr.CanStew(one) > 0, Choose: () =>
                {
                    m_chosen = all.IndexOf(one);
                    RefreshLater();
                }))
        );
        m_herbs.Fill(row.DanYaoComposeItemList.Where(herb => herb.ItemID != 0), (cell, herb) =>
        {
            cell.m_cell.RefreshDataByItemId(herb.ItemID, 0, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            cell.m_textNeed.SetNeed(Game.Have(herb.ItemID), herb.ItemCnt);
            cell.Click(() => Ui.ShowItem(herb.ItemID));
        });
        int can = DanYaoDataMgr.CanStew(row);
        m_imgOrb.SetQuality("orb", (ColorQuality)Look(row).Quality);
        m_imgIcon.Set(Look(row).IconName);
        m_imgOrb.Click(() => Ui.ShowItem(row.DanYaoItemID));
        m_textCan.Set(can > 0 ? $"×{can}" : "");
        m_textDesc.Set($"{row.Name}  {Look(row).Desc}");

        long? ready = DanYaoDataMgr.Instance.ReadyAt(row);
        m_textTime.Show(ready != null);
        m_textTime.CountDown(
            ready,
            left => string.Format(UiCaptions.Translate("还要炖 {0}|Simmers for {0}"), TimeLeft.Auto(left)),
            () => m_textTime.Set(UiCaptions.Translate("揭锅|Nearly done"))
        );
        m_btnMergeOnece.Show(ready == null);
        m_btnMergeAll.Show(ready == null);
        m_dot.Show(can > 0);
    }

    static ItemConfigData Look(DanYaoConfig row) => ItemConfigDataMgr.Instance.GetItemConfig(row.DanYaoItemID)!;

    void OnClickMergeOneceBtn() => Stew(most: 1);

    void OnClickMergeAllBtn() => Stew(int.MaxValue);

    void Stew(int most)
    {
        if (All.ElementAtOrDefault(m_chosen) is { } row)
            DanYaoNetMgr.Instance.Stew(row, most);
    }

    /// <summary>The herbs shine, light runs along, and there it is. Who leaves early gets it, too.</summary>
    IEnumerable<float> Done(CSBootyAwardList made)
    {
        try
        {
            foreach (var herb in m_herbs)
                SetEffect(herb.m_tfShine, CommonEffectID.EffectXmSubIconShine);
            yield return HerbTime;
            SetEffect(m_tfLine, CommonEffectID.EffectXmCpLine);
            yield return LineTime;
            SetEffect(m_tfDone, CommonEffectID.EffectXmMainIconShine);
            yield return ElixirTime;
        }
        finally
        {
            foreach (var node in (Node[])[.. m_herbs.Select(herb => herb.m_tfShine), m_tfLine, m_tfDone])
                SetEffect(node, 0u);
            Ui.ShowAwards(made);
        }
    }
}
