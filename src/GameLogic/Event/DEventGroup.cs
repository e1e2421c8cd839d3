namespace GameLogic;

public enum DEventGroup
{
    GroupUI = 0,
    GroupLogic = 1,
}
