namespace GameLogic;

/// <summary>Plays the game's sounds by their numbers.</summary>
public sealed class AudioMgr
{
    public void InitVolume() { }
    public void StopAudioClip(uint playId) { }
    public void PlayUiBgm(int musicId) { }

    /// <summary>0: not started.</summary>
    public uint PlayUISoundEffect(int soundId) => 0;
}
