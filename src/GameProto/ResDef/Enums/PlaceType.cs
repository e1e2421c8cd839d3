namespace ResDef;

/// <summary>Places of elves in battle.</summary>
public enum PlaceType
{
    MainFight = 1,
    AssistFight = 2,
}
