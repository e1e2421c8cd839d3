namespace GameLogic;

/// <summary>What the player asks for his summons. Their new state arrives by itself.</summary>
public sealed class SummonNetMgr : NetModule<SummonNetMgr>
{
    static SummonDataMgr Mine => SummonDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifySummonData>(Mine.UpdateSummonData);
        On<CSNotifySummonFightData>(Mine.UpdateSummonFightData);
        On<CSNotifySummonStoveData>(Mine.UpdateSummonStoveData);
    }

    public void ActivateSummonReq(uint id, Action? grown = null) =>
        Request(new CSActivateSummonReq { SummonID = (int)id }, _ => grown?.Invoke());

    public void WearSummonReq(uint id, int index) => Request(new CSWearSummonReq { SummonID = (int)id, Idx = index });

    public void UnWearSummonReq(uint id) => Request(new CSUnWearSummonReq { SummonID = (int)id });

    public void SummonUpLvReq(uint id, Action? grown = null) => Request(new CSSummonUpLvReq { SummonID = (int)id }, _ => grown?.Invoke());

    public void SummonAwakeUpLvReq(uint id, uint type, Action? grown = null) =>
        Request(new CSSummonAwakeUpLvReq { SummonID = (int)id, AwakeType = type }, _ => grown?.Invoke());

    public void WearSummonAwakeReq(uint id, uint type) => Request(new CSWearSummonAwakeReq { SummonID = (int)id, AwakeType = type });

    public void UnWearSummonAwakeReq(uint id, uint type) => Request(new CSUnWearSummonAwakeReq { SummonID = (int)id, AwakeType = type });

    public void SummonStoveUpLvReq(Action? grown = null) => Request(new CSSummonStoveUpLvReq(), _ => grown?.Invoke());

    public void SummonSkillUpLvReq(uint id, uint type) => Request(new CSSummonSkillUpLvReq { SummonID = (int)id, SkillType = type });
}
