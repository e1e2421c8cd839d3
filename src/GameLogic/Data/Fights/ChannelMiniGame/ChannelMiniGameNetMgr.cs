namespace GameLogic;

/// <summary>What the small games ask of the server. New state arrives by itself.</summary>
public sealed class ChannelMiniGameNetMgr : NetModule<ChannelMiniGameNetMgr>
{
    static ChannelMiniGameEntryDataMgr Data => ChannelMiniGameEntryDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyChannelMiniGameCfg>(Data.UpdateChannelMiniGameCfg);
        On<CSNotifyMiniGameCfg>(Data.UpdateAwardListData);
        On<CSNotifyMiniGameData>(push =>
        {
            Data.UpdateMiniGameData(push);
            GameEvent.Get<IChannelMiniGameUI>().RefreshMiniGameUIData();
        });
    }

    public void StartMiniGameStageReq(uint stage, ChannelMiniGameType type, uint chapter, Action startGameAct) =>
        Request(
            new CSStartMiniGameStageReq
            {
                GameType = (uint)type,
                ChapterID = chapter,
                Stage = stage,
            },
            _ => startGameAct()
        );

    /// <summary>Its prize was shown with the victory.</summary>
    public void FinMiniGameStageReq(uint stage, ChannelMiniGameType type, uint chapter, bool isSuccess) =>
        Request(
            new CSFinMiniGameStageReq
            {
                GameType = (uint)type,
                ChapterID = chapter,
                Stage = stage,
                Status = (byte)(isSuccess ? 1 : 0),
            },
            awards: false
        );

    public void RecvMiniGameAwardReq(uint progress, uint chapter) =>
        Request(new CSRecvMiniGameAwardReq { ChapterID = chapter, StageProgress = progress });

    public void MiniGameClickReq() => Request(new CSMiniGameClickReq());
}
