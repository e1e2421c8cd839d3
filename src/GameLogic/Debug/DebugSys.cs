namespace GameLogic;

public sealed class DebugSys : BaseLogicSys<DebugSys>;
