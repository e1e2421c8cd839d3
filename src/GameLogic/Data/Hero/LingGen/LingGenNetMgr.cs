namespace GameLogic;

/// <summary>What the player asks for his spirit pool and its roots. The new state arrives by itself.</summary>
public sealed class LingGenNetMgr : NetModule<LingGenNetMgr>
{
    public override void Init()
    {
        On<CSNotifyPlayerLingChiData>(LingGenSysMgr.Instance.HandLingChiData);
        On<CSNotifyPlayerLingQiData>(LingGenSysMgr.Instance.HandLingQiCount);
    }

    public void PlayerUpLingChiReq() => Request(new CSPlayerUpLingChiReq());

    public void PlayerUpLingChiFiveEleReq(int type) =>
        Request(new CSPlayerUpLingChiFiveEleReq { FiveEleType = type }, _ => GameEvent.Get<ILingGenUI>().LingGenLvUpSuccess(type));
}
