namespace GameLogic;

public sealed class TeamSys : DataCenterModule<TeamSys>;
