namespace BattleReplay;

/// <summary>Where kinds of fights differ, and several give the same answer.</summary>
[Flags]
public enum ModeTraits
{
    None = 0,

    /// <summary>Gold is counted on the screen.</summary>
    Gold = 1,

    /// <summary>A gate leads on. Without gates a mode is over with its one stage, or goes on by itself.</summary>
    Gates = 1 << 1,

    Mana = 1 << 2,

    /// <summary>The two moves that the player calls himself.</summary>
    Moves = 1 << 3,

    /// <summary>The hero may become somebody else.</summary>
    Forms = 1 << 4,

    /// <summary>Players carry their health over their heads.</summary>
    HpBar = 1 << 5,

    /// <summary>What the story's fights have.</summary>
    Story = Gold | Gates | Mana | Moves | Forms | HpBar,
}
