using BattleCore;
using net;
using ResDef;

namespace BattleReplay;

/// <summary>
/// One kind of fight, as client and server know it. How it is fought is a class of the core, which <see cref="Rules"/> names.
/// What a mode needs to know at its start travels from the opened stage into the record of the battle, and from there into the core.
/// </summary>
public abstract class BattleMode(
    ChapterType chapter,
    LevelLogicType rules = LevelLogicType.NormalLevelType,
    ModeTraits traits = ModeTraits.Story
)
{
    public ChapterType Chapter { get; } = chapter;
    public LevelLogicType Rules { get; } = rules;

    public bool Has(ModeTraits trait) => (traits & trait) != 0;

    /// <summary>Stage to record.</summary>
    protected internal virtual void Take(CSLevelNotifyEnterStage stage, CSBattleLevelStartParam start) { }

    /// <summary>Record to core.</summary>
    protected internal virtual void Read(CSBattleLevelStartParam start, StartLevelParam param) { }

    /// <summary>Core to record, for those who fight the battle again.</summary>
    protected internal virtual void Write(StartLevelParam param, CSBattleLevelStartParam start) { }
}
