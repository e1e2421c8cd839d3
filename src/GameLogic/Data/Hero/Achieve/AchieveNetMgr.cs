namespace GameLogic;

public sealed class AchieveNetMgr : NetModule<AchieveNetMgr>
{
    public void RegCmdHandle() =>
        On<CSAchieveNotifyRes>(m =>
        {
            if (m.FullList == 1)
                AchieveInfoMgr.Instance.Update(m.ArrAchieve);
            else
                AchieveInfoMgr.Instance.UpdateIncrement(m.ArrAchieve);
        });

    public void RequestDrawnAchieveAward(uint id) => Request(new CSDrawnAchieveAwardReq { AchieveID = id });

    public void RequestAchieveAllAward() => Request(new CSAchieveAllAwardReq());
}
