namespace GameLogic;

public enum MiniBattleLogicType
{
    BaseType,
    LvYinXianFeng,
}

/// <summary>Short games in the world of the battles, but by the rules of rolling things: no server and no fighters take part.</summary>
public sealed class MiniBattleSys : BaseLogicSys<MiniBattleSys>
{
    const int FrameRate = 60,
        HubFrameRate = 30;

    /// <summary>So much of the screen's foot belongs to the stick.</summary>
    const float RoomForHands = 3;

    static CameraMgr Camera => BattleSys.Instance.CameraMgr;

    public LvYinXfMiniBattleLogic? CurLogic { get; private set; }
    public bool IsInBattle => CurLogic != null;

    public void EnterLevel(MiniBattleLogicType type, uint levelId)
    {
        if (IsInBattle)
            LeaveBattle();
        if (type == MiniBattleLogicType.LvYinXianFeng && LYXFConfigMgr.Instance.GetLevelConfig(levelId) is { } level)
            CurLogic = new(level);
        if (CurLogic == null)
        {
            // notify the mini-game that started this battle
            GameEvent.Get<IMiniBattleLogic>().OnLeaveBattle();
            return;
        }
        DEngineUtil.SetFrameRate(FrameRate);
        Camera.OnEnterBattle();
        Camera.LookAt(new(0, 0, -RoomForHands));
        GameEvent.Get<IMiniBattleLogic>().OnStartLevel();
    }

    public override void OnFixedUpdate() => CurLogic?.OnFixedUpdate();

    /// <summary>The way in which the stick is held, seen from above.</summary>
    public void SetRuntimeInput(bool touch, ZylVector2 dir)
    {
        if (IsInBattle && touch)
            GameEvent.Get<IMiniBattleLogic>().StartRotate(Quaternion.CreateFromYawPitchRoll(MathF.Atan2(dir.x, dir.y), 0, 0));
    }

    public void OnGameOver(bool isSuccess)
    {
        void End(bool won)
        {
            GameEvent.Get<IChannelMiniGameLogic>().OnMiniGameOver(won);
            LeaveBattle();
        }
        var results = GameEvent.Get<IChannelMiniGameUI>();
        results.ShowMiniGameResult(
            isSuccess,
            () => End(isSuccess),
            () => results.ShowMiniGameResult(true, () => End(true), null, null),
            () =>
            {
                LeaveBattle();
                ChannelMiniGameSys.Instance.Repeat();
            }
        );
    }

    /// <summary>Returns to the scene behind, which stays loaded.</summary>
    public void LeaveBattle()
    {
        if (CurLogic is not { } logic)
            return;
        CurLogic = null;
        logic.OnDestroy();
        Camera.OnLeaveBattle();
        DEngineUtil.SetFrameRate(HubFrameRate);
        GameEvent.Get<IMiniBattleLogic>().OnLeaveBattle();
    }
}
