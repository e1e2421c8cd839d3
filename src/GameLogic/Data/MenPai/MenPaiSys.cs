namespace GameLogic;

public sealed class MenPaiSys : Singleton<MenPaiSys>
{
    public bool CheckMainRedPoint() => false;
}
