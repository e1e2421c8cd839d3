namespace GameLogic;

public sealed class SoulSys : BaseLogicSys<SoulSys>;
