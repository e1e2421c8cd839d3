namespace GameLogic;

/// <summary>What the player asks for his seals. Their new state arrives by itself.</summary>
public sealed class WenZhangNetMgr : NetModule<WenZhangNetMgr>
{
    public override void Init() => On<CSNotifySealData>(WenZhangDataMgr.Instance.UpdateWenZhangNotifyData);

    public void SealUpLevelReq(int SealID, Action? grown = null) => Request(new CSSealUpLevelReq { SealID = SealID }, _ => grown?.Invoke());

    public void SealUpStageReq(int SealID, Action? grown = null) => Request(new CSSealUpStageReq { SealID = SealID }, _ => grown?.Invoke());

    public void SealActiveTalentReq(int SealID, int TalentID) =>
        Request(new CSSealActiveTalentReq { SealID = SealID, TalentID = TalentID });

    public void SealAwakeReq(int SealID, Action? grown = null) => Request(new CSSealAwakeReq { SealID = SealID }, _ => grown?.Invoke());

    public void SealActiveResonanceReq(int ResonanceID) => Request(new CSSealActiveResonanceReq { ResonanceID = ResonanceID });
}
