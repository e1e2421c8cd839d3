namespace GameLogic;

/// <summary>Plays the game's sounds by their numbers.</summary>
public sealed class AudioMgr
{
    /// <summary>0: not started.</summary>
    public uint PlayUISoundEffect(int soundId) => 0;
}
