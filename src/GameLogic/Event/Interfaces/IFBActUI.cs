/*
 * UI events to show and refresh an activity, named only in the attribute.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowFBActUI", "RefreshFBActUI")]
public interface IFBActUI;
