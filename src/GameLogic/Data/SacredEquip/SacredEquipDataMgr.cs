namespace GameLogic;

public sealed class SacredEquipDataMgr : BaseLogicSys<SacredEquipDataMgr>
{
    public bool GetBagEquipRedState() => false;
    public int GetCurrencyNumByType(CurrencyType type) => 0;
}
