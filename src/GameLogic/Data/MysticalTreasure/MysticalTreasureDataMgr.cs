namespace GameLogic;

public sealed class MysticalTreasureDataMgr : BaseLogicSys<MysticalTreasureDataMgr>;
