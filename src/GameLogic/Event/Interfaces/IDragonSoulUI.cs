/*
 * UI events for the dragon soul, named only by attribute strings, without typed signatures.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowDragonSoulUI", "RefreshCollectInfo", "RefreshStoneInfo")]
public interface IDragonSoulUI;
