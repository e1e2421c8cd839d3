namespace GameLogic;

/// <summary>A box opens, and shows what was in it. Going on at once is cheaper.</summary>
public sealed partial class ShopOpenBoxUI : UIWindow
{
    const float Shake = 0.9f,
        Rays = 0.35f;
    const int FirstBox = 1;

    BuyBoxConfig m_box = new();
    int m_bought;
    uint m_sound;
    CSBootyAwardItem m_award = new();

    public override Mood Mood => Mood.Stars;

    static ShopDataMgr Shop => ShopDataMgr.Instance;

    bool Skips => Shop.QuickBoxes.Contains(m_box.BoxType);

    protected override void OnCreate()
    {
        m_sound = AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundOpenShopBoxLoop);
        m_toggleSkip.Changed.Add(on => Skip(m_box.BoxType, on));
    }

    internal static void Skip(int boxType, bool on)
    {
        if (on)
            Shop.QuickBoxes.Add(boxType);
        else
            Shop.QuickBoxes.Remove(boxType);
    }

    protected override void OnDestroy() => UiSounds.Stop(ref m_sound);

    protected override void RegisterEvent() =>
        RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange, IActorLogicEvent_Event.OnMainPlayerDiamondChange);

    /// <param name="bought">Paid openings until now; 0: this one was free.</param>
    public void RefreshUI(CSBootyAwardList awards, BuyBoxConfig box, int bought)
    {
        List<CSBootyAwardItem> won = [.. awards.AwardItem.OrderByDescending(one => BootyHelper.GetBaseShowData(one)?.Quality)];
        if (won is not [var award, ..])
            return;
        (m_box, m_bought, m_award) = (box, bought, award);
        m_toggleSkip.SetSilently(Skips);
        var shown = BootyHelper.GetBaseShowData(award);
        m_imgCard.SetQuality("card", shown.Quality);
        m_imgIcon.Set(shown.Icon);
        m_textNum.SetOrHide(shown.Num > 1 ? $"x{shown.Num}" : null);
        m_textName.Set(shown.ItemName);
        m_textQuality.Set(UICommonCfg.GetEquipQualityName(shown.Quality));
        m_textQuality.SetQuality(shown.Quality);
        m_textDesc.Set(shown.Des);
        m_others.Fill(won.Skip(1), (cell, one) => cell.SetAward(one));
        RefreshLater();
        RunSteps(OpenIt());
    }

    IEnumerable<float> OpenIt()
    {
        try
        {
            m_goAgain.Show(false);
            m_goPrize.Show(Skips);
            m_imgBox.Set(ShopGroupBoxUI.LookOf(m_box).Picture);
            SetEffect(m_tfRays, 0u);
            if (Skips)
                yield break;
            m_goPrize.Need<Group>().Alpha = 0;
            AudioSys.GameMgr.PlayUISoundEffect(
                m_box.BoxType == FirstBox ? SysEffectSoundID.SysSoundOpenShopBox : SysEffectSoundID.SysSoundOpenShopBox2
            );
            Tween.Run(m_imgBox.Node, Shake, t => m_imgBox.Node.LocalEuler = new(0, 0, 7 * (1 - t) * MathF.Sin(t * 40))).Real();
            yield return Shake;
            ShowOpen();
            SetEffect(m_tfRays, Mood.Rays);
            m_goPrize.Show(true);
            UiMotion.Rise(m_goPrize);
            yield return Rays;
        }
        finally
        {
            ShowOpen();
            m_goPrize.Show(true);
            m_goPrize.Need<Group>().Alpha = 1;
            SetEffect(m_tfRays, Mood.Rays);
            m_goAgain.Show(true);
        }
    }

    void ShowOpen() => m_imgBox.Set($"{ShopGroupBoxUI.LookOf(m_box).Picture}-open");

    LadderPriceConfig? Step(int number) => LadderPriceCfgMgr.Instance.GetLadderPriceCfg(m_box.LadderPriceID, number);

    public override void Refresh()
    {
        bool keys = Shop.HaveBoxKey(m_box.BoxID);
        var (now, first) = (Step(m_bought + 1), Step(1));
        m_btnBuyAgain.Show(keys || now != null);
        m_imgCost.Set(
            keys
                ? ItemConfigDataMgr.Instance.GetItemConfig((uint)m_box.CostItemID)?.IconName ?? ""
                : UICommonCfg.GetCurrencyIconName((CurrencyType)(now?.CurrencyType ?? 0))
        );
        m_textCost.Set(keys ? $"{Game.Have((uint)m_box.CostItemID)}/{m_box.CostItemCount}" : Ui.Number(now?.CurrencyNum ?? 0));
        m_textBefore.SetOrHide(
            !keys && m_bought > 0 && first != null && now?.CurrencyNum < first.CurrencyNum
                ? UiCaptions.Translate("原价 |Before ") + first.CurrencyNum
                : null
        );
    }

    void OnClickBuyAgainBtn()
    {
        if (Shop.HaveBoxKey(m_box.BoxID))
            ShopNetMsgMgr.Instance.BuyBoxReq(m_box.BoxID, m_box.BoxType, 0, false);
        else if (Step(m_bought + 1) is { } price && !Ui.Lacks((CurrencyType)price.CurrencyType, price.CurrencyNum))
            ShopNetMsgMgr.Instance.BuyBoxReq(m_box.BoxID, m_box.BoxType, m_bought, true);
    }

    void OnClickPrizeBtn() => Ui.ShowItem(m_award);

    /// <summary>Nobody goes before he has seen what was in it.</summary>
    public override void Dismiss()
    {
        if (m_goAgain.Shown)
            base.Dismiss();
        else
            EndRuns();
    }

    void OnClickCloseBtn() => Dismiss();
}

/// <summary>What the boxes give, and how surely.</summary>
public sealed class ShopChanceUI() : ChancesWindow(Mood.Stars)
{
    public void Init(BuyBoxConfig box)
    {
        var rows = BootyConfigMgr.Instance.GetBootyConfigByBootyID(box.BootyID) ?? [];
        int inside = Math.Min(rows.Count, rows.Select(row => (int)row.AwardCnt).DefaultIfEmpty(0).Max());
        Tell(
            (Ui.GetText(ID_LABEL_SHOP_CHANCE_TITLE1), Ui.GetText(ID_LABEL_SHOP_CHANCE_CONTENT1)),
            (Ui.GetText(ID_LABEL_SHOP_CHANCE_TITLE2), Ui.GetText(ID_LABEL_SHOP_CHANCE_CONTENT2, inside))
        );
        double[] chances = Chances([.. rows.Select(row => (double)row.RandParam)], inside);
        Draw(rows.Select((row, i) => (BootyHelper.GetBaseShowData(row)!, $"{chances[i] * 100:0.#}%")));
    }

    /// <summary>How surely each is among so many that are drawn by weight, none of them twice.</summary>
    internal static double[] Chances(double[] weights, int draws)
    {
        var chances = new double[weights.Length];
        var left = (double[])weights.Clone();
        void Next(double reached, int more)
        {
            double all = left.Sum();
            if (more == 0 || all <= 0)
                return;
            for (int i = 0; i < left.Length; i++)
            {
                if (left[i] <= 0)
                    continue;
                double chance = reached * left[i] / all;
                chances[i] += chance;
                left[i] = 0;
                Next(chance, more - 1);
                left[i] = weights[i];
            }
        }
        Next(1, draws);
        return chances;
    }
}
