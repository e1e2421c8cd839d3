using static ResDef.FuncType;

namespace GameLogic;

public sealed partial class FuncOpenMgr
{
    /// <summary>Something waits behind this place of the world page.</summary>
    public bool CheckRedNoteByFuncType(FuncType funcType) =>
        MayCall(funcType)
        && funcType switch
        {
            FUNC_TYPE_WLMZ => PvpDataMgr.Instance is var pvp
                && (pvp.DailyAwardIsNeedRed() || pvp.DuanweiAwardIsNeedRed() || pvp.HuoYueAwardIsNeedRed()),
            FUNC_TYPE_XYC => HasBattlesLeft(LevelCfgMgr.Instance.XYChapterID),
            FUNC_TYPE_SJG => BattleSys.Instance.IsEnterWorldBoss(),
            FUNC_TYPE_FIREND => FriendMgr.Instance.CheckAllRedNote(false),
            FUNC_TYPE_SHOP => ShopDataMgr.Instance.CheckMysticalFreeItemRedPoint(),
            FUNC_TYPE_JIUSI => QunYingDataMgr.Instance is var cards
                && (cards.IsCanFreeTakeCard() || cards.IsCanUseItemTakeCard() || cards.IsCanActiveYFUnlockChapter()),
            FUNC_TYPE_HONGYAN => MenPaiDataMgr.Instance.CheckShuangXiuRedPoint(),
            FUNC_TYPE_MIJING => MiJingDataMgr.Instance.CanOperate(),
            FUNC_TYPE_LEAGUE => LeagueDataMgr.Instance.IsHaveRedNode(),
            FUNC_TYPE_CUSTOM_BOSS => CustomBossDataMgr.Instance.IsCanGetAll(),
            _ => false,
        };

    /// <summary>The player has not looked at this place yet, some of them today.</summary>
    public bool CheckIsNews(FuncType funcType) =>
        MayCall(funcType)
        && funcType switch
        {
            FUNC_TYPE_MIJING => MiJingDataMgr.Instance.ShowRedPoint,
            FUNC_TYPE_BEAST_TIDE => RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeDailyBeastTide),
            FUNC_TYPE_LEAGUE => LeagueDataMgr.Instance.IsNews || LeagueDataMgr.IsWelcome,
            FUNC_TYPE_CUSTOM_BOSS => CustomBossDataMgr.Instance is var boss && !boss.IsCustomBossEnd() && boss.ShowRedNote,
            _ => false,
        };

    bool MayCall(FuncType funcType) => CheckFuncOpen(funcType, false) && !WelfareDataMgr.Instance.IsShieldCharge;

    static bool HasBattlesLeft(int chapterId) =>
        LevelCfgMgr.Instance.GetChapterCfg(chapterId, LevelDifficultType.DifficultNormal) is { } chapter
        && Game.Me is { } me
        && chapter.DailyMaxBattleCount
            > (me.m_levelData.GetChapterInfo(LevelDifficultType.DifficultNormal, chapterId)?.DailyBattleCount ?? 0);
}
