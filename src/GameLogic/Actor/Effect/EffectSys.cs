namespace GameLogic;

public sealed class EffectSys : BaseLogicSys<EffectSys>;
