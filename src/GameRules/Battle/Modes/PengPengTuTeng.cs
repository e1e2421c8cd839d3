using BattleCore;
using ResDef;

namespace BattleReplay;

/// <summary>Totem Bump: the hero bounces off what comes down the field.</summary>
sealed class PengPengTuTengMode() : BattleMode(ChapterType.CHAPTER_TYPE_PENGPENGTUTENG, LevelLogicType.PengPengTuTengType, ModeTraits.Mana);
