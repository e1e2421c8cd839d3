namespace GameLogic;

/// <summary>What the player asks for around the new year. New state arrives by itself.</summary>
public sealed class SpringActivityNetMgr : NetModule<SpringActivityNetMgr>
{
    /// <summary>The small game that is played: its lane, its place there, and its kind.</summary>
    CSNewYearActStartBattleReq m_game = new();

    static SpringActivityDataMgr Data => SpringActivityDataMgr.Instance;

    public uint PlayedLane => m_game.ChapterID;

    public override void Init()
    {
        On<CSXinChunWishAwardCfg>(Data.Update);
        On<CSXinChunWishAwardData>(Data.Update);
        On<CSNotifyXinChunWeekCardCfg>(Data.Update);
        On<CSNotifyXinChunWeekCardData>(Data.Update);
        On<CSNotifyXinChunJiziCfg>(Data.Update);
        On<CSNotifyXinChunJiziData>(Data.Update);
        On<CSNotifyXinChunLimitGiftCfg>(Data.Update);
        On<CSNotifyXinChunGiftBuySuccAward>(bought => Ui.ShowAwards(bought.BootyAwardList));
        On<CSNotifyNewYearActCfg>(Data.UpdateNewYearCfg);
        On<CSNotifyNewYearActData>(Data.UpdateNewYearData);
        On<CSNewYearActRedBagNotify>(Data.UpdateNewYearRedBagData);
    }

    public void SpringWishChangeReq(IReadOnlyList<uint> wishes, int day) =>
        Request(
            new CSChangeWishAwardReq
            {
                Day = day,
                BootyCnt = wishes.Count,
                BootyList = [.. wishes.Select(wish => new BootyEntry { BootyID = wish })],
            }
        );

    public void SpringWishRecRewardReq() => Request(new CSReceiveWishAwardReq());

    public void SpringWisCumuGiftCfgReq() => Request(new CSXinChunWishCumuGiftCfgReq(), Data.Update);

    public void SpringWisGiftBuyReq(int day) => Request(new CSBuyXinChunWishCumuGiftReq { Day = day });

    public void SendFestivalSignActSignReq(uint day) => Request(new CSXinChunWeekCardAwardReq { SignDay = (int)day });

    public void SendFestivalExchangeExchangeReq(uint prize) => Request(new CSXinChunJiziExchangeReq { DangWei = prize });

    public void OnNewYearSignAwardReq(int day) => Request(new CSNewYearActSignReq { LoginDay = day });

    public void OnNewYearResignReq(int day) => Request(new CSNewYearActSuppSignReq { LoginDay = day });

    public void OnDiscountShopDataReq() => Send(new CSNewYearActAwardDataReq());

    public void OnDiscountItemBuyReq(int goods, int count) => Request(new CSNewYearActBuyShopReq { ShopID = goods, Count = count });

    public void OnNewYearChallengeAwardReq(uint chapter, uint stage) =>
        Request(new CSNewYearActBattleAwardReq { ChapterID = (int)chapter, Stage = (int)stage });

    public void OnNewYearChallengeMiniGameReq(uint chapter, uint stage, uint game) =>
        Begin(
            new()
            {
                GameType = game,
                ChapterID = chapter,
                Stage = stage,
            }
        );

    public void RepeatNewYearMiniGame() => Begin(m_game);

    void Begin(CSNewYearActStartBattleReq game)
    {
        m_game = game;
        Request(game, _ => Data.OnStartMiniGame(game.ChapterID, game.Stage));
    }

    public void OnNewYearChallengeMiniGameOverReq(bool isSuccess) =>
        Request(
            new CSNewYearActFinBattleReq
            {
                GameType = m_game.GameType,
                ChapterID = m_game.ChapterID,
                Stage = m_game.Stage,
                Status = (byte)(isSuccess ? 1 : 0),
            }
        );

    public void OnNewYearSendRedBagReq(int count) => Request(new CSNewYearActSendRedBagReq { Cnt = (ushort)count });

    public void OnNewYearAwardRedBagReq(uint packet) => Request(new CSNewYearActAwardRedBagReq { RedBagID = packet });
}
