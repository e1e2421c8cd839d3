using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Ears of wheat go into the wreath; a light runs round it and something comes loose.</summary>
public sealed partial class HarvestOfferingUI : ChildPageBase
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_HARVEST_ALTAR;
    const float Tall = 95,
        Foot = 112,
        RestSeconds = 0.45f;
    const int Laps = 2;

    const uint Shine = 74;

    bool m_isTurning;
    CSBootyAwardItem? m_stands;

    static HarvestCeremonyDataMgr Data => HarvestCeremonyDataMgr.Instance;
    static HarvestCeremonyNetMgr Requests => HarvestCeremonyNetMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(
            IHarvestCeremonyUI_Event.HarvestAllDataUpdate,
            IHarvestCeremonyUI_Event.TaskDataUpdate,
            IActorLogicEvent_Event.OnMainPlayerEquipChange
        );
        On(IHarvestCeremonyUI_Event.LotteryResultRes, won => RunSteps(Turn(won)));
    }

    protected override void OnCreate()
    {
        UiMotion.Breathe(m_btnOfferFive.Node);
        var all = ClientSaveData.Instance.GetSaveData<ActivitySaveData>();
        var saved = all[Type.ToString()];
        m_toggleJumpAnim.SetSilently(saved.SkipAnim > 0);
        m_toggleJumpAnim.Changed.Add(skips =>
        {
            saved.SkipAnim = skips ? 1 : 0;
            all.Save();
        });
        m_textTimeLeft.CountDownToClosing(Type);
    }

    /// <summary>The one in the middle does not hang in the wreath.</summary>
    static CSHarvestLotteryCellEntry? Grand => Data.LotteryCellCfg.FirstOrDefault(cell => cell.IsFinalReward != 0);
    static List<CSHarvestLotteryCellEntry> Others => [.. Data.LotteryCellCfg.Where(cell => cell.IsFinalReward == 0)];

    public override void Refresh()
    {
        m_tasks.Fill(Data.GetTaskConfig(HarvestCeremonyDataMgr.OfferingTasks), (row, task) => row.Draw(task));
        if (m_isTurning)
            return;
        m_cells.Fill(Others, (cell, prize) =>
        {
            if (prize.BootyList.AwardItem.FirstOrDefault() is not { } award)
                return;
            cell.Set(BootyHelper.GetBaseShowData(award)!);
            cell.Click(() => Ui.ShowItem(award));
        });
        var crane = Grand?.BootyList.AwardItem.FirstOrDefault();
        if (crane != m_stands && Preview.Of(crane) is { } who)
            who.Stand(m_crane, Tall, Foot, Who.ToTheLeft);
        m_stands = crane;
        m_textGrand.Set(crane == null ? "" : BootyHelper.GetBaseShowData(crane)!.ItemName);
        m_crane.Click(() =>
        {
            if (crane != null)
                Ui.ShowItem(crane);
        });
        m_goSure.Show(Data.LotteryData.GuaranteedCnt != 0);
        m_textOfferCount.Set(Ui.GetText(ID_LABEL_HARVEST_NEED_OFFER_MUST_GET, $"<color=#ffe27a>{Data.LotteryData.GuaranteedCnt}</color>"));
        string ear = ItemConfigDataMgr.Instance.GetItemConfig(Data.Ear)?.IconName ?? "";
        foreach (var image in (Image[])[m_imgOne, m_imgFive, m_imgEar, m_imgGet])
            image.Set(ear);
        m_textEars.Set(Game.Have(Data.Ear));
        m_dotFive.Show(Game.Have(Data.Ear) >= 5);
        m_dotOne.Show(Game.Have(Data.Ear) is > 0 and < 5);
        m_textConvert.Set(
            Translate(
                $"每充值 {Data.Param.HarvestConvertStandard} 钻石送一穗|One for every {Data.Param.HarvestConvertStandard} diamonds topped up"
            )
        );
        m_textGet.Set(Data.Convertible);
        m_btnGet.Gray(Data.Convertible == 0);
        m_dotGet.Show(Data.Convertible > 0);
    }

    void OnClickRuleBtn() => Ui.Open<HarvestCeremonyRuleUI>();

    void OnClickOfferOneBtn() => Offer(1);

    void OnClickOfferFiveBtn() => Offer(5);

    void OnClickGetBtn()
    {
        if (!Ui.Refuse(Data.Convertible == 0, ID_LABEL_HARVEST_CHANGE_TIP))
            Requests.HarvestWheatReceiveReq();
    }

    void Offer(int count)
    {
        if (!Ui.Refuse(m_isTurning, ID_LABEL_MYSTICAL_TREASURE_WAIT_TIPS) && Data.Ear != 0 && !Ui.Lacks(Data.Ear, count))
            Requests.HarvestHarvestLotteryReq(count);
    }

    /// <summary>It stops at the first of what was won. The crane makes it stop where it stands.</summary>
    IEnumerable<float> Turn(CSHarvestLotteryLotteryRes won)
    {
        m_isTurning = true;
        using var quiet = Ui.HoldTopEffects();
        try
        {
            if (m_toggleJumpAnim.Value)
                yield break;
            int hit = Others.FindIndex(cell => won.HitList.HitCnt > 0 && won.HitList.CellList.Contains(cell.CellID));
            foreach (float wait in Wheel.Turn(m_cells.Count, Laps - 1, Math.Max(0, hit), i => m_cells.Chosen = i))
                yield return wait;
            for (int i = 0; i < m_cells.Count; i++)
                m_cells[i].Selected = won.HitList.CellList.Contains(Others[i].CellID);
            if (Grand is { } grand && won.HitList.CellList.Contains(grand.CellID))
                SetEffect(m_tfGrand, Shine);
            yield return RestSeconds;
        }
        finally
        {
            m_cells.Chosen = -1;
            m_isTurning = false;
            SetEffect(m_tfGrand, 0u);
            Ui.ShowAwards(won.BootyList);
            RefreshLater();
        }
    }
}

/// <summary>How it goes, and how likely each prize is.</summary>
public sealed class HarvestCeremonyRuleUI() : ChancesWindow(Mood.WheatEvening, new(5834))
{
    protected override void OnCreate()
    {
        Say(UiCaptions.Translate("麦子不挑人。\n鹤挑。|Wheat does not choose.\nThe crane does."));
        Tell(("", Ui.GetText(ID_LABEL_HARVEST_RULE)));
        Draw(HarvestCeremonyDataMgr.Instance.LotteryCellCfg.Select(cell => (cell.BootyList, cell.ShowRate)));
    }
}
