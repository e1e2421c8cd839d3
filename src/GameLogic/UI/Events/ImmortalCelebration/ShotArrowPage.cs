namespace GameLogic;

/// <summary>An arrow flies into the ring that the server has drawn, and opens boxes by all that was scored.</summary>
public sealed partial class ShotArrowPage : ChildPageBase
{
    const float FlySeconds = 0.16f,
        StickSeconds = 0.55f,
        Far = 0.42f;

    /// <summary>Of the rings, from the rim inwards.</summary>
    static readonly float[] s_radius = [221, 153, 103, 64, 30];

    bool m_isPlay;

    static ImmortalCelebrationDataMgr Data => ImmortalCelebrationDataMgr.Instance;
    static ImmortalCelebrationNetMgr Requests => ImmortalCelebrationNetMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(IImmortalCelebrationUI_Event.OnImmortalCelebrationArcheryDataChanged, IActorLogicEvent_Event.OnMainPlayerEquipChange);
        On(IImmortalCelebrationUI_Event.StartShotArrowAnimation, () => RunSteps(Fly()));
    }

    protected override void OnCreate()
    {
        m_textLeftTime.CountDown(Data.ActEndTime, TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese));
        new Who(5841, 0.86f).Stand(m_archer, 92, 70, Who.ToTheRight);
        m_textSay.Set(UiCaptions.Translate("别瞄我就行。|Anywhere but at me."));
    }

    public override void Refresh()
    {
        var rings = Data.ArcheryCfg.CfgList.Take((int)Data.ArcheryCfg.CfgCnt).ToList();
        m_rings.Fill(rings, (label, ring, i) =>
        {
            label.SetTextNum(ring.Score);
            label.Root.MoveTo(0, i == rings.Count - 1 ? 0 : (s_radius[i] + s_radius[i + 1]) / 2);
        });
        if (ItemConfigDataMgr.Instance.GetItemConfig(Data.ArcheryCfg.ArcheryType) is { } arrow)
            foreach (var image in (Image[])[m_imgCurrency, m_imgCost])
                image.Set(arrow.IconName);
        m_textCost.Set(Data.ArrowsAShot);
        m_textArrowCount.Set(Game.Have(Data.ArcheryCfg.ArcheryType));
        m_dot.Show(Data.CheckHaveShotArrow());
        if (m_isPlay)
            return;
        m_textCurrentNum.Set(Data.ArcheryScore);
        m_boxes.Set(
            [
                .. Data.Boxes.Select(box => new StepBox(
                    box.ScoreCnt,
                    box.BootyAwardList,
                    Data.IsReceived(box.ScoreCnt),
                    () => Requests.SendActArcheryAwardReq(box.ScoreCnt),
                    box.BoxIcon
                )),
            ],
            Data.ArcheryScore
        );
    }

    void OnClickRuleBtn()
    {
        if (!m_isPlay)
            Ui.ShowRule(ID_LABEL_IMMORTAL_CELEBRATION_SHOT_ARROW_RULE);
    }

    void OnClickShotBtn()
    {
        if (!m_isPlay)
            Ui.Spend(Data.ArcheryCfg.ArcheryType, (int)Data.ArrowsAShot, 0, 0, Requests.SendActArcheryReq);
    }

    IEnumerable<float> Fly()
    {
        int ring = Data.ArcheryCfg.CfgList.Take((int)Data.ArcheryCfg.CfgCnt).ToList().FindIndex(row => row.Score == Data.Score);
        if (ring < 0)
            yield break;
        m_isPlay = true;
        var won = Data.ArcheryAwardList;
        var arrow = m_imgArrow.Node;
        try
        {
            float inner = ring + 1 < s_radius.Length ? s_radius[ring + 1] : 0,
                away = float.Lerp(inner + 4, s_radius[ring] - 4, Random.Shared.NextSingle());
            var (x, y) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
            var from = arrow.LocalPosition;
            var to = m_goTarget.LocalPosition + new Vector3(x * away, y * away - arrow.Rect.H * Far / 2, 0);
            Tween.Run(arrow, FlySeconds, t =>
            {
                m_imgArrow.MoveTo((to.X - from.X) * t, (to.Y - from.Y) * t);
                arrow.LocalScale = new(float.Lerp(1, Far, t));
            });
            yield return FlySeconds;
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundDefaultHit);
            m_tfHit.MoveTo(x * away, y * away);
            SetEffect(m_tfHit, 0u);
            SetEffect(m_tfHit, CommonEffectID.EffectGetRewardUI);
            // it shivers before it rests
            Tween.Run(arrow, StickSeconds, t => arrow.LocalEuler = new(0, 0, 9 * MathF.Sin(t * 9 * MathF.PI) * (1 - t)));
            yield return StickSeconds;
        }
        finally
        {
            m_imgArrow.MoveTo(0, 0);
            (arrow.LocalScale, arrow.LocalEuler, m_isPlay) = (Vector3.One, default, false);
        }
        Ui.ShowAwards(won);
        RefreshLater();
    }
}

/// <summary>What a ring counts.</summary>
public sealed partial class ArrowScoreItem : UIWindowWidget
{
    public void SetTextNum(uint score) => m_text.Set(score);
}
