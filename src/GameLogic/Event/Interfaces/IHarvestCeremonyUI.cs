namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IHarvestCeremonyUI
{
    void LotteryResultRes(CSHarvestLotteryLotteryRes data); // draw granted
    void TaskDataUpdate(); // tasks stored
    void HarvestAllDataUpdate(); // settings or data stored
    void HarvestGetAllEchoTaskRes(); // all task rewards taken
    void ShowHarvestModel(bool isShow); // model on or off
}
