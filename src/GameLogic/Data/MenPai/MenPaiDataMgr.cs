namespace GameLogic;

public sealed class MenPaiDataMgr : DataCenterModule<MenPaiDataMgr>
{
    public bool CheckShuangXiuRedPoint() => false;
    public uint GetCurMenPaiId() => 0;
    public string GetCurMenPaiName() => "";
    public uint GetCurMenPaiOfficeLv() => 1;
    public uint GetCurMenPaiGongXian() => 0;
}
