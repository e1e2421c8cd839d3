namespace GameLogic;

public sealed class PvpSys : BaseLogicSys<PvpSys>;
