namespace ResDef;

/// <summary>0 once, 1 in turn, 2 random each time, 3 one random row looped.</summary>
public enum SoundPlayMode
{
    SOUND_PLAY_ONCE = 0,
    SOUND_PLAY_LOOP_SEQ = 1,
    SOUND_PLAY_LOOP_RANDOM = 2,
    SOUND_PLAY_RANDOM_ONCE_LOOP = 3,
}
