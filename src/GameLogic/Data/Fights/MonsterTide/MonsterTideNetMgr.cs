namespace GameLogic;

public sealed class MonsterTideNetMgr : NetModule<MonsterTideNetMgr>
{
    static MonsterTideDataMgr Data => MonsterTideDataMgr.Instance;

    public override void Init() => On<CSNotifyBeastTideData>(Data.OnNotifyBeastTideData);

    /// <param name="type">1: once more; 0: back to the single cost.</param>
    public void BeastTideRedoubleReq(int type) => Request(new CSBeastTideRedoubleReq { Type = type }, res =>
        {
            if (res.RedoubleCnt == 1)
                Ui.Tip(ID_LABEL_BEAST_TIDE_RESET_REBOUCNT);
            Data.OnBeastTideRedoubleRes(res);
        });

    public void ReportBeastTideSkill(List<BattleCore.RandomSkillReportData> skills) =>
        Send(
            new CSReportBeastTideBattleReq
            {
                SkillCnt = skills.Count,
                SkillList =
                [
                    .. skills.Select(skill => new CSBeastTideSkillEntry { SkillID = (int)skill.SkillId, Level = (int)skill.Level }),
                ],
            }
        );
}
