namespace GameLogic;

/// <summary>The groups of the mixer.</summary>
public enum GameAudioMixType
{
    LevelBgm = 1,
    UIBgm = 2,
    NpcTalk = 3,
    HeroTalk = 4,
    Skill = 5,
    SceneSound = 6,
    UIButton = 7,
    UIEffect = 8,
    TypeMax = 9,
}

public sealed class AudioMixMgr
{
    const string MixerPath = "Media/AudioMix/AudioMix";

    readonly string[] m_allMixPath =
    [
        "",
        "Bgm/LevelBgm",
        "Bgm/UIBgm",
        "Scene/NpcTalk",
        "Scene/HeroTalk",
        "Scene/Skill",
        "Scene/SceneSound",
        "UI/Button",
        "UI/Effect",
    ];
    readonly MixGroup?[] m_allMixGroup = new MixGroup?[(int)GameAudioMixType.TypeMax];
    Mixer? m_mix;

    public MixGroup? GetGroup(GameAudioMixType type)
    {
        DLogger.Assert(type != GameAudioMixType.TypeMax);
        return m_allMixGroup[(int)type] ??= FindGroup(m_allMixPath[(int)type]);
    }

    public MixGroup? FindGroup(string path)
    {
        m_mix ??= DResources.LoadAudioMixer(MixerPath);
        if (m_mix == null)
        {
            DLogger.Fatal("load audio mix failed");
            return null;
        }
        var found = m_mix.Match(path);
        if (found.Count == 1)
            return found[0];
        DLogger.Fatal(found.Count == 0 ? "get audio mix failed, found no group: {0}" : "get audio mix failed, found many group: {0}", path);
        return null;
    }
}
