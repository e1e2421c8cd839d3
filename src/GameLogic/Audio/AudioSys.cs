namespace GameLogic;

public sealed class AudioSys : BaseLogicSys<AudioSys>;
