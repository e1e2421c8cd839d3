/*
 * UI events for the harvest festival: only the lottery result carries its reply, other updates are
 * bare signals.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IHarvestCeremonyUI
{
    void LotteryResultRes(CSHarvestLotteryLotteryRes data);
    void TaskDataUpdate();
    void HarvestAllDataUpdate();
    void HarvestGetAllEchoTaskRes();
    void ShowHarvestModel(bool isShow);
}
