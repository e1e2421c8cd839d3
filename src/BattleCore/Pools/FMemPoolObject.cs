namespace BattleCore;

public interface FMemPoolObject
{
    void InitFromPool();
    void Destroy();
}
