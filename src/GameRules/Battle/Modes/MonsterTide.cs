using BattleCore;
using ResDef;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>Nights against hordes.</summary>
sealed class MonsterTideMode()
    : BattleMode(
        ChapterType.CHAPTER_TYPE_BEAST_TIDE,
        LevelLogicType.YiJieShouChao,
        Gates | HpBar | OneMap | OwnCountdown | NoSummons | TakesTry
    );
