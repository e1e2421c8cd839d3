namespace GameLogic;

public sealed class BattleCoreSys : BaseLogicSys<BattleCoreSys>;
