using BattleCore;
using ResDef;

namespace BattleReplay;

/// <summary>Nights against hordes.</summary>
sealed class MonsterTideMode()
    : BattleMode(ChapterType.CHAPTER_TYPE_BEAST_TIDE, LevelLogicType.YiJieShouChao, ModeTraits.Gates | ModeTraits.HpBar);
