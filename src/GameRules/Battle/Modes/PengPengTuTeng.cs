using BattleCore;
using ResDef;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>Totem Bump: the hero bounces off what comes down the field.</summary>
sealed class PengPengTuTengMode()
    : BattleMode(
        ChapterType.CHAPTER_TYPE_PENGPENGTUTENG,
        LevelLogicType.PengPengTuTengType,
        Mana | OwnCountdown | NoTargetMarks | NoDamageNumbers | TakesTry
    );
