using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>One sound with all its variants.</summary>
public sealed class SoundItemConfig(int audioResId)
{
    public readonly int m_audioResId = audioResId;
    public readonly List<SoundBaseConfig> m_listList = [];

    public SoundPlayMode m_mode => m_listList.Count == 0 ? SoundPlayMode.SOUND_PLAY_ONCE : (SoundPlayMode)m_listList[0].PlayerMode;
    public bool IsLoop => m_mode != SoundPlayMode.SOUND_PLAY_ONCE;
}

/// <summary>Which clips belong to a sound, and which sound a weapon makes on a body.</summary>
public sealed class AudioConfigMgr : Singleton<AudioConfigMgr>
{
    readonly Dictionary<int, SoundItemConfig> m_soundBaseConfig = [];
    readonly ResDictionaryList<ulong, SoundSkillHitMatConfig> m_allHitMatList = new(row => Make64Key(row.SkillMatId, row.TargetMatId));

    public AudioConfigMgr()
    {
        foreach (var row in ReadResBin<SoundBaseConfig>() ?? [])
        {
            if (!m_soundBaseConfig.TryGetValue(row.SoundID, out var sound))
                m_soundBaseConfig.Add(row.SoundID, sound = new(row.SoundID));
            sound.m_listList.Add(row);
        }
    }

    public SoundItemConfig? GetSoundItemCfg(int soundID) => m_soundBaseConfig.GetValueOrDefault(soundID);

    public IEnumerable<int> HitSounds => m_allHitMatList.RawList.Select(row => row.SoundID);

    /// <summary>Drawn by weight; 0 when the two materials make no sound.</summary>
    public int GetHitSoundId(int skillMatId, int targetMatId)
    {
        var rows = m_allHitMatList[Make64Key(skillMatId, targetMatId)];
        uint all = 0;
        foreach (var row in rows)
            all += row.PlayWeight;
        if (all == 0)
            return 0;
        long at = DEngineUtil.RandomRangeInt(0, (int)all);
        foreach (var row in rows)
            if ((at -= row.PlayWeight) < 0)
                return row.SoundID;
        return 0;
    }
}
