using BattleCore;
using ResDef;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>Towers that two climb together.</summary>
sealed class ElementTeamMode()
    : BattleMode(ChapterType.CHAPTER_TYPE_ELEMENT_TEAM, LevelLogicType.ElementTeamType, Story | Marches | TakesTry);
