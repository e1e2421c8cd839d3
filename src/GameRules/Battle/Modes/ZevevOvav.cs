using ResDef;
using static BattleReplay.ModeTraits;

namespace BattleReplay;

/// <summary>The trial vale: all stages of the road one after the other.</summary>
sealed class ZevevOvavMode() : BattleMode(ChapterType.CHAPTER_TYPE_XY, traits: Story | Marches | TrialMusic | TakesTry);
