namespace GameLogic;

public sealed class UnlockUIController : BaseLogicSys<UnlockUIController>;
