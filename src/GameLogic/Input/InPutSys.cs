namespace GameLogic;

public sealed class InPutSys : BaseLogicSys<InPutSys>;
