namespace GameLogic;

public sealed class FaBaoNetMgr : NetModule<FaBaoNetMgr>
{
    static IFaBaoUI UI => GameEvent.Get<IFaBaoUI>();
    static FaBaoData? Own => Game.Me?.FaBaoData;

    public override void Init()
    {
        On<CSNotifyFaBaoData>(data =>
        {
            Own?.UpdateFaBaoData(data);
            UI.UpdateFaBaoData();
        });
        On<CSNotifyFaBaoSpiritBagData>(data =>
        {
            Game.Me?.UpdateHunLingJieJing((uint)Math.Max(0, data.SpiritCrystal));
            Own?.UpdateFaBaoHunLingBagData(data);
            UI.UpdateFaBaoHunLingData();
        });
        On<CSNotifyFaBaoWakeSlotData>(data =>
        {
            Own?.UpdateWakeUpSlotData(data);
            UI.UpdateFaBaoData();
        });
    }

    // ---- treasures: the new state arrives by itself
    static Action<R> Grown<R>(Action? grown) =>
        _ =>
        {
            UI.UpdateFaBaoData();
            grown?.Invoke();
        };

    static void Changed<R>(R reply) => UI.UpdateFaBaoHunLingData();

    public void ActivateFaBaoReq(uint faBaoType, Action? grown = null) =>
        Request(
            new CSActivateFaBaoReq { FaBaoType = (int)faBaoType },
            Grown<CSActivateFaBaoRes>(() =>
            {
                Ui.Tip(ID_LABEL_QYL_ACTIVED_SUC);
                grown?.Invoke();
            })
        );

    public void WearFaBaoReq(uint faBaoType) => Request(new CSWearFaBaoReq { FaBaoType = (int)faBaoType }, Grown<CSWearFaBaoRes>(null));

    public void UnWearFaBaoReq(uint faBaoType) =>
        Request(new CSUnWearFaBaoReq { FaBaoType = (int)faBaoType }, Grown<CSUnWearFaBaoRes>(null));

    public void FaBaoUpLvReq(uint faBaoType, Action? grown = null) =>
        Request(new CSFaBaoUpLvReq { FaBaoType = (int)faBaoType }, Grown<CSFaBaoUpLvRes>(grown));

    public void ActivateFaBaoSkillReq(uint faBaoType, uint skillPos) =>
        Request(new CSActivateFaBaoSkillReq { FaBaoType = (int)faBaoType, SkillPos = (int)skillPos }, Grown<CSActivateFaBaoSkillRes>(null));

    public void FaBaoSkillUpLvReq(uint faBaoType, uint skillPos) =>
        Request(new CSFaBaoSkillUpLvReq { FaBaoType = (int)faBaoType, SkillPos = (int)skillPos }, Grown<CSFaBaoSkillUpLvRes>(null));

    /// <param name="cnt">All that the material allows, or one.</param>
    public void FaBaoQuenchReq(uint faBaoType, int cnt)
    {
        Own?.GetFaBaoInfo(faBaoType)?.Remember();
        Request(new CSFaBaoTemperReq { Type = (int)faBaoType, Count = cnt }, reply =>
        {
            Own?.GetFaBaoInfo((uint)reply.Type)?.UpdateFaBaoQuenchAttr(reply);
            UI.UpdateFaBaoData();
        });
    }

    public void FaBaoQuenchBreakReq(uint faBaoType) => Request(new CSFaBaoBreakReq { Type = (int)faBaoType }, reply =>
        {
            Own?.GetFaBaoInfo((uint)reply.Type)?.UpdateFaBaoBreakLv((uint)reply.BreakLev);
            UI.UpdateFaBaoData();
            UI.ShowBreakEffect();
        });

    // ---- spirits
    public void FaBaoHunLingUpLvReq(uint GID) => Request(new CSFaBaoSpiritUpLvReq { GID = GID }, Changed);

    public void FaBaoHunLingQualityUpReq(uint mainGID, uint[] eaten) =>
        Request(
            new CSFaBaoSpiritQualityUpReq
            {
                MainGID = mainGID,
                SpiritCnt = (byte)eaten.Length,
                SpiritGIDList = eaten,
            },
            reply =>
            {
                UI.HunLingCompoundResult(true, new(reply.MainSpirit));
                UI.UpdateFaBaoHunLingData();
            }
        );

    public void FaBaoHunLingWearReq(uint GID, uint faBaoType) =>
        Request(new CSFaBaoSpiritWearReq { FaBaoSpiritGID = GID, FaBaoType = (int)faBaoType }, _ =>
        {
            UI.UpdateFaBaoHunLingData();
            UI.CloseFaBaoFuHunChooseUI();
        });

    public void FaBaoHunLingUnWearReq(uint GID, uint faBaoType) =>
        Request(new CSFaBaoSpiritUnWearReq { FaBaoSpiritGID = GID, FaBaoType = (int)faBaoType }, Changed);

    public void FaBaoHunLingWishReq(FaBaoWishType wishType) => Request(new CSFaBaoSpiritWishReq { WishType = (int)wishType }, Changed);

    // ---- awakening
    public void FaBaoWakeSkillActiveReq(uint faBaoType) => Request(new CSFaBaoWakeUpActivateReq { Type = faBaoType });

    public void FaBaoWakeSkillLvUpReq(uint faBaoType, uint index, uint count) =>
        Request(
            new CSFaBaoWakeUpReq
            {
                Type = faBaoType,
                ConsumeIndex = index,
                Count = count,
            },
            reply => UI.ShowWakeSkillResultEffect(reply.IsSuccess != 0)
        );

    public void FaBaoWakeSkillPlaceReq(uint faBaoType, uint slot) => Request(new CSFaBaoWakeUpPlaceReq { Type = faBaoType, SlotID = slot });

    public void FaBaoWakeSkillUnPlaceReq(uint slot) => Request(new CSFaBaoWakeUpUnPlaceReq { SlotID = slot });
}
