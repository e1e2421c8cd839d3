namespace GameLogic;

public sealed class XianJunBaoKuDataMgr : BaseLogicSys<XianJunBaoKuDataMgr>
{
    public bool HasCumuAwardCanTake() => false;
    public bool IsFreeTurn() => false;
}
