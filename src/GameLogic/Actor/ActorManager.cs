namespace GameLogic;

public sealed class ActorManager : BaseLogicSys<ActorManager>;
