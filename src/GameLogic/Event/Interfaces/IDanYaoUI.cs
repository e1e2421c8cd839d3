/*
 * UI event that hands the rewards of a successful elixir compound to listeners.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IDanYaoUI
{
    void OnDanYaoCompoundSuccess(CSBootyAwardList bootyAwdLst);
}
