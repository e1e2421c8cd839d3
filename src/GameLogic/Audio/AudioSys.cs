namespace GameLogic;

public sealed class AudioSys : BaseLogicSys<AudioSys>
{
    readonly AudioMgr m_gameAudioMgr = new();
    Node? m_audioSourceRoot;
    uint m_nextAudioGID;

    public static AudioMgr GameMgr => Instance.m_gameAudioMgr;
    public AudioMixMgr MixMgr { get; } = new();

    public Node GetAudioSourceRoot() => m_audioSourceRoot ??= new("AudioSourceRoot") { Keep = true };

    /// <summary>0 is never given.</summary>
    public uint AllocNextClipGID()
    {
        uint id = Math.Max(1, m_nextAudioGID);
        m_nextAudioGID = unchecked(id + 1);
        return id;
    }

    public override void OnUpdate() => m_gameAudioMgr.Update();
}
