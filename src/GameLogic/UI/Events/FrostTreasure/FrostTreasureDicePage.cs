using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Dice fall, the hero hops from floe to floe, and what lies where he stops is his.</summary>
public sealed partial class FrostTreasureDicePage : ChildPageBase
{
    const float Tall = 60,
        HostTall = 58,
        Hop = 30,
        Tumble = 0.62f,
        Face = 0.07f,
        Rest = 0.45f,
        Stop = 0.22f,
        Aside = 58;
    const int Behind = 1;

    /// <summary>Where they lie, by how many fall.</summary>
    static readonly Vector2[][] s_places =
    [
        [new(0, 0)],
        [new(62, 0), new(-62, 0)],
        [new(0, 50), new(-62, -52), new(62, -52)],
        [new(62, 54), new(-62, 54), new(62, -54), new(-62, -54)],
        [new(0, 62), new(-118, 40), new(118, 40), new(-62, -60), new(62, -60)],
    ];

    /// <summary>As far as the player has seen: the server knows already where he will stop.</summary>
    readonly HashSet<int> m_taken = [];
    FieldRing? m_ring;
    int m_at;
    bool m_isRolling,
        m_isWalking;

    static FrostTreasureDataMgr Data => FrostTreasureDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(
            IFrostTreasureUI_Event.OnUpdateChessBoardData,
            IFrostTreasureUI_Event.OnUpdateEachRoundData,
            IActorLogicEvent_Event.OnMainPlayerEquipChange
        );
        On(IFrostTreasureUI_Event.OnAdventureMove, values => RunSteps(Move(values), m_tfMask));
    }

    protected override void OnCreate()
    {
        m_textLeftTime.CountDown(
            Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_JIANG_HU_ADVENTURE),
            TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese)
        );
        m_host.UpdateMonsterModel(5812);
        m_host.ChangeScale(HostTall);
        m_host.ChangeLocalPos(new(0, -40, 300));
        m_player.UpdateMainPlayerModel();
        m_toggleSkipAnimation.SetSilently(Data.IsJumpAni);
        m_toggleSkipAnimation.Changed.Add(on => Data.IsJumpAni = on);
        m_toggleSkipCombo.SetSilently(Data.IsFiveDice);
        m_toggleSkipCombo.Changed.Add(on => Data.IsFiveDice = on);
        UiMotion.Breathe(m_btnDice.Node);
    }

    public override void Refresh()
    {
        m_textCount.Set("x" + Game.Have(Data.Die));
        if (m_isRolling)
            return;
        bool ready = Data.IsHaveDiceAwardRedPoint();
        m_goReady.Show(ready);
        m_dotAward.Show(ready);
        m_textRound.Set(
            Data.GetCurrentRoundAward() is { } next
                ? $"{Data.TotalRound}/{next.CompleteCnt}"
                : Ui.GetText(ID_LABEL_ACTIVITY_EACH_BOOTY_ACHIEVE)
        );
        m_at = Data.CurStep;
        m_taken.Clear();
        for (int i = 0; i < Data.Fields.Count; i++)
            if (Data.Fields[i].IsGet != 0)
                m_taken.Add(i);
        DrawFields();
        if (Data.Fields.Count > 0)
            Stand(m_at);
        int left = Data.Fields.Count - m_at;
        m_textSay.Set(Translate($"“见过一条船吗？” 再走{left}格满一圈|\"Seen a boat?\" {left} fields to the next lap"));
    }

    void DrawFields()
    {
        var fields = Data.Fields;
        if (fields.Count == 0)
            return;
        m_ring ??= new(fields.Count, new(260, 268));
        m_fields.Fill(m_ring.FarFirst, (cell, i) =>
        {
            var (at, size) = m_ring[i];
            cell.Root.MoveTo(at.X, at.Y);
            cell.Root.LocalScale = new(size, size, 1);
            Draw(cell, fields[i], i);
        });
    }

    void Draw(BoardField cell, CSChessboardGridEntry field, int i)
    {
        var award = field.BootyList.AwardItem.FirstOrDefault();
        var shown = award == null ? null : BootyHelper.GetBaseShowData(award);
        bool here = i == m_at && !m_isWalking,
            taken = m_taken.Contains(i);
        cell.m_imgField.Set(
            i == 0 ? "tile-start"
            : award?.AwardItemID == Data.Die ? "tile-rich"
            : award?.AwardItemID == ItemConfigMgr.Instance.GetItemIdByCurrencyType(CurrencyType.CURRENCY_GREAT_ADVENTURE_REEL)
                ? "tile-event"
            : "tile-prize"
        );
        cell.m_imgIcon.Set(shown?.Icon ?? "");
        cell.m_imgIcon.Color = new(1, 1, 1, taken ? 0.4f : 1);
        cell.m_imgIcon.Show(shown != null && !here);
        cell.m_goTaken.Show(taken && !here);
        cell.m_textNum.SetOrHide(shown?.Num > 1 && !here && !taken ? ItemCard.Count(shown) : null);
        cell.Selected = here;
        cell.Click(() =>
        {
            if (award != null)
                Ui.ShowItem(award);
        });
    }

    void Stand(int i)
    {
        var (at, size) = m_ring![i];
        Place(at, size);
        m_player.ChangeRotaY(-180 + (Data.Fields[i].TurnTo == Behind ? -Aside : Aside));
    }

    void Place(Vector2 at, float size, float up = 0)
    {
        m_player.Root.MoveTo(at.X, at.Y);
        m_player.ChangeLocalPos(new(0, -8 + up, 300));
        m_player.ChangeScale(Tall * size);
    }

    void OnClickTipsBtn() => Ui.ShowRule(ID_LABEL_ACTIVITY_RULE_TIPS);

    void OnClickAwardBtn() => Ui.Open<FrostTreasureAwardUI>();

    void OnClickAddDiceCountBtn() => GameEvent.Get<IFrostTreasureUI>().JumpSubPage(AdventurePageEnum.AdventureGiftPage);

    void OnClickDiceBtn()
    {
        if (m_isRolling || Ui.Refuse(Data.DiceToRoll == 0, ID_LABEL_DICE_NUM_NOT_ENOUGH))
            return;
        m_isRolling = true;
        FrostTreasureNetMgr.Instance.OnDiceRollReq(Data.DiceToRoll, () =>
        {
            m_isRolling = false;
            RefreshLater();
        });
    }

    IEnumerable<float> Move(int[] values)
    {
        using var quiet = Ui.HoldTopEffects();
        try
        {
            if (Data.IsJumpAni || m_ring == null)
                yield break;
            foreach (float wait in Throw(values))
                yield return wait;
            m_player.SetBool(AnimatorParamDefine.Moving, true);
            for (int i = 0; i < values.Length; i++)
            {
                m_isWalking = true;
                DrawFields();
                for (int step = 0; step < values[i]; step++)
                {
                    float seconds = Leap();
                    yield return seconds;
                    AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundDiceStep);
                }
                Land();
                if (i < m_dice.Count)
                    m_dice[i].Root.Show(false);
                yield return Stop;
            }
        }
        finally
        {
            m_player.SetBool(AnimatorParamDefine.Moving, false);
            m_dice.Fill(0, (_, _) => { });
            (m_isRolling, m_isWalking) = (false, false);
            RefreshLater();
            Data.ShowAward();
        }
    }

    /// <summary>They fall in from above, turn over and over, and lie still.</summary>
    IEnumerable<float> Throw(int[] values)
    {
        var places = s_places[Math.Clamp(values.Length, 1, s_places.Length) - 1];
        m_dice.Fill(Math.Min(values.Length, places.Length), (die, i) => die.Fall(places[i], i % 2 == 0 ? 1 : -1, Tumble));
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundDice);
        for (float time = 0; time < Tumble; time += Face)
        {
            foreach (var die in m_dice)
                die.Show(Random.Shared.Next(6) + 1);
            yield return Face;
        }
        for (int i = 0; i < m_dice.Count; i++)
            m_dice[i].Show(values[i]);
        yield return Rest;
    }

    /// <summary>To the next floe; past the start everything lies in its place again.</summary>
    float Leap()
    {
        var from = m_ring![m_at];
        int before = m_at;
        m_at = (m_at + 1) % Data.Fields.Count;
        if (m_at == 0)
        {
            m_taken.Clear();
            DrawFields();
        }
        var to = m_ring[m_at];
        m_player.ChangeRotaY(-180 + (Data.Fields[before].TurnTo == Behind ? -Aside : Aside));
        float seconds = Math.Max(0.05f, Data.StepSeconds);
        Tween
            .Run(m_player.Root, seconds, t =>
                Place(Vector2.Lerp(from.At, to.At, t), float.Lerp(from.Size, to.Size, t), Hop * MathF.Sin(t * MathF.PI))
            )
            .Real();
        return seconds;
    }

    void Land()
    {
        m_isWalking = false;
        m_taken.Add(m_at);
        DrawFields();
        m_tfLanded.MoveTo(m_ring![m_at].At.X, m_ring[m_at].At.Y + 20);
        SetEffect(m_tfLanded, 0u);
        SetEffect(m_tfLanded, CommonEffectID.EffectGetRewardUI);
    }
}

public sealed partial class FrostDie : UIWindowWidget
{
    const float From = 260;

    public void Show(int value) => m_imgFace.Set($"frost-die-{value}");

    public void Fall(Vector2 to, int side, float seconds) =>
        Tween
            .Run(Root, seconds, t =>
            {
                float bounce = MathF.Abs(MathF.Cos(t * 2.5f * MathF.PI)) * (1 - t) * (1 - t);
                Root.MoveTo(to.X + side * (1 - t) * 120, to.Y + From * bounce);
                Root.LocalEuler = new(0, 0, side * (1 - t) * 540 + side * 7);
            })
            .Real();
}
