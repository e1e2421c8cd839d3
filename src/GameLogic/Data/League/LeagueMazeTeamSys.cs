namespace GameLogic;

public sealed class LeagueMazeTeamSys : DataCenterModule<LeagueMazeTeamSys>;
