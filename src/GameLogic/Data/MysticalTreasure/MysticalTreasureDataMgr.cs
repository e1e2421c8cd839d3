namespace GameLogic;

public sealed class MysticalTreasureDataMgr : BaseLogicSys<MysticalTreasureDataMgr>
{
    public bool EntranceRedPointCheck() => false;
    /// <summary>True when there is one.</summary>
    public bool IsConfigNull() => false;
}
