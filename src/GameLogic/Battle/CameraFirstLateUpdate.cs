namespace GameLogic;

public sealed class CameraFirstLateUpdate : BaseLogicSys<CameraFirstLateUpdate>;
