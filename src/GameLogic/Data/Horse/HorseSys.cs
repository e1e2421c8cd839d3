namespace GameLogic;

public sealed class HorseSys : BaseLogicSys<HorseSys>;
