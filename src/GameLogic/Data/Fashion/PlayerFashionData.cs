namespace GameLogic;

public sealed class PlayerFashionData
{
    public bool CheckAllCanActive() => false;
    public bool CheckHaveCanUpStar() => false;
    public void UpdateFashionData(CSFashionData data) { }
    public void UpdateFashionYuanFen(CSFashionYuanfenData data) { }
    public FashionInfo? GetFashionInfoByFashionId(uint fashionId) => null;
    public byte GetFashionYuanFenLv(int id) => 0;
}
