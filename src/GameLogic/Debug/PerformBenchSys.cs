namespace GameLogic;

public sealed class PerformBenchSys : BaseLogicSys<PerformBenchSys>;
