namespace GameLogic;

public sealed class ZhaoCaiActDataMgr : BaseLogicSys<ZhaoCaiActDataMgr>;
