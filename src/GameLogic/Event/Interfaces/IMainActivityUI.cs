/*
 * Empty UI event group: it declares neither methods nor attribute names.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IMainActivityUI;
