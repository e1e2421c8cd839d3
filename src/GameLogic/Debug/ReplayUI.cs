namespace GameLogic;

/// <summary>Holds a recorded fight, leads it on frame by frame, and tells whether it ended as it did then.</summary>
public sealed partial class ReplayUI : UIWindow
{
    uint m_frame = uint.MaxValue;
    bool? m_held;

    static Replay? Replay => BattleSys.Instance.Replay;

    protected override void OnUpdate()
    {
        if (Replay is not { } replay)
            return;
        if (m_held != replay.IsHeld)
        {
            m_held = replay.IsHeld;
            m_textHold.Set(UiCaptions.Translate(replay.IsHeld ? "播放|Play" : "停住|Hold"));
        }
        if (m_frame == replay.Frame)
            return;
        m_frame = replay.Frame;
        m_textFrame.Set($"{m_frame} / {replay.Frames}");
        m_textResult.Show(replay.Result != null);
        m_textResult.Set($"{replay.Result}");
    }

    void OnClickLeaveBtn() => BattleSys.Instance.LeaveBattle(true, null);

    void OnClickHoldBtn() => Replay?.Hold(!Replay.IsHeld);

    void OnClickFrameBtn() => Replay?.Lead(1);

    void OnClickSecondBtn() => Replay?.Lead(Replay.Fps);
}
