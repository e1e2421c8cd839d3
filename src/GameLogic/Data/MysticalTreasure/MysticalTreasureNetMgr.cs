namespace GameLogic;

public sealed class MysticalTreasureNetMgr : NetModule<MysticalTreasureNetMgr>;
