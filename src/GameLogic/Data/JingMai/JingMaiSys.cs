namespace GameLogic;

public sealed class JingMaiSys : BaseLogicSys<JingMaiSys>;
