namespace GameLogic;

/// <summary>The title over a player's head; it comes and goes.</summary>
public sealed class PlayerTitleDisplay : ActorCmpt
{
    const float Rise = 30;

    HeadView? m_view;
    TitleFade? m_fade;

    protected override void OnAttach()
    {
        if (
            OwnActor.BindEntity is not PlayerEntity player
            || HeadConfigMgr.Instance.GetRoleTitleCfg(player.GetPlayerTitleID()) is not { } title
        )
            return;
        if ((m_view = HeadView.Create("PlayerTitleItem", "PlayerTitleRoot", true)) == null)
            return;
        m_view.Part<Image>("m_imgTitle")?.Set(title.Icon);
        m_view.Part<Text>("m_textTitle")?.Set(title.TitleName);
        m_view.Fit();
        m_fade = new(m_view.Go);
        RequestLoopLateUpdate();
    }

    protected override void OnDetach()
    {
        m_fade?.Dispose();
        m_view?.Destroy();
    }

    protected override void OnLateTick()
    {
        m_view!.Follow(OwnActor, rise: Rise);
        m_fade!.Update(GameTime.deltaTime);
    }
}

/// <summary>How far a player is with picking something up.</summary>
public sealed class PlayerPickUpBar : ActorCmpt
{
    const float Rise = 30;

    HeadView? m_view;
    Image? m_imgProgress;
    Text? m_textProgress;
    float m_pickTime,
        m_startTime;
    int m_shownPercent;
    bool m_isPicking;

    protected override void OnAttach() => AddEntityEventListener(EntityVisualEvent.ACTOR_COLLECT_TARGET_CHANGE, _ => HandPickUpItem());

    protected override void OnDetach() => m_view?.Destroy();

    void HandPickUpItem()
    {
        if (
            OwnActor.BindEntity.CurCollectItem is not { } item
            || PvpConfigMgr.Instance.GetPvpItemCfg(item.ItemId) is not { CollectTime: > 0 } row
        )
        {
            Pick(false);
            return;
        }
        (m_pickTime, m_startTime, m_shownPercent) = (row.CollectTime, item.BeginCollectTime.AsFloat(), -1);
        if (m_view == null && (m_view = HeadView.Create("PickUpBarView", "PlayerPickUpBarNode", true)) is { } view)
            (m_imgProgress, m_textProgress) = (view.Part<Image>("m_imgProgress"), view.Part<Text>("m_textProgress"));
        Pick(m_view != null);
        RequestLoopLateUpdate();
    }

    void Pick(bool picking)
    {
        m_isPicking = picking;
        m_view?.Show(picking);
    }

    protected override void OnLateTick()
    {
        if (!m_isPicking)
            return;
        m_view!.Follow(OwnActor, rise: Rise);
        float progress = (BattleSys.Instance.GetBattleTime() - m_startTime) / m_pickTime;
        if (progress > 1)
        {
            Pick(false);
            return;
        }
        if (m_imgProgress != null)
            m_imgProgress.Fill = progress;
        int percent = (int)(progress * 100);
        if (percent == m_shownPercent)
            return;
        m_shownPercent = percent;
        m_textProgress?.Set($"{percent}%");
    }
}

/// <summary>A feeling that a player shows to the others. The next one must wait.</summary>
public sealed class EmjioDisplay : ActorCmpt
{
    const float Rise = 3,
        Step = 0.1f;

    HeadView? m_view;
    GameTimer? m_gameTimer;
    float m_leftFreezeTime,
        m_recoverTime;
    ulong m_sendRoleID;

    protected override void OnDetach()
    {
        GameTimerMgr.Instance.DestroyTimer(m_gameTimer);
        m_view?.Destroy();
        // with the actor ends the wait: nobody else would tell
        if (m_leftFreezeTime > 0)
            NotifyLeft(0);
    }

    public void HandEmjio(ulong roleID, int id)
    {
        m_sendRoleID = roleID;
        if (m_leftFreezeTime > 0 || ChatConfigMgr.Instance.GetBattleEmoji(id) is not { } row)
            return;
        m_view ??= HeadView.Create("EmojiView", "PlayerEmjioNode", true, onTop: true);
        if (m_view == null)
            return;
        m_view.Show(true);
        if (m_view.Part<RichTextItem>("m_richTextEmoji") is { } text)
        {
            text.Node.LocalScale = new(row.BattleGifScale);
            text.Content = row.FormatStr;
        }
        m_recoverTime = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.EmojiShowTime);
        m_leftFreezeTime = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.EmojiFreezeTime);
        m_gameTimer ??= GameTimerMgr.Instance.CreateLoopTimer(nameof(EmjioDisplay), Step, UpdateTime);
        NotifyLeft(m_leftFreezeTime);
        RequestLoopLateUpdate();
    }

    void NotifyLeft(float seconds) => GameEvent.Get<IBattleUI>().NotifyShowBattleEmojiLeftTime(m_sendRoleID, seconds);

    void UpdateTime()
    {
        m_recoverTime -= Step;
        if (m_recoverTime <= 0)
            m_view?.Show(false);
        m_leftFreezeTime -= Step;
        NotifyLeft(MathF.Round(Math.Max(0, m_leftFreezeTime), 2));
        if (m_leftFreezeTime > 0)
            return;
        m_leftFreezeTime = 0;
        GameTimerMgr.Instance.DestroyTimer(m_gameTimer);
        m_gameTimer = null;
    }

    protected override void OnLateTick() => m_view?.Follow(OwnActor, rise: Rise);
}
