namespace GameLogic;

public sealed class AudioSys : BaseLogicSys<AudioSys>
{
    public static AudioMgr GameMgr { get; } = new();
}
