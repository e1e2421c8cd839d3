namespace GameLogic;

/// <summary>What the player asks for his spirits. Their new state arrives by itself.</summary>
public sealed class SpiritNetMgr : NetModule<SpiritNetMgr>
{
    public override void Init()
    {
        On<CSNotifySpiritData>(data => Game.Me?.SpiritData.UpdateSpiritData(data));
        On<CSNotifySpiritSkillSlotData>(data => Game.Me?.SpiritData.UpdateSkillSlots(data));
        On<CSNotifySpiritSkillBagData>(data => Game.Me?.SpiritData.UpdateSkillBag(data));
        On<CSNotifySpiritFormatData>(data => Game.Me?.SpiritData.UpdateFormations(data));
    }

    public void ActivateSpiritReq(uint id, Action? grown = null) =>
        Request(new CSActivateSpiritReq { SpiritID = (int)id }, _ => grown?.Invoke());

    public void SpiritUpLvReq(uint id, Action? grown = null) => Request(new CSSpiritUpLvReq { SpiritID = (int)id }, _ => grown?.Invoke());

    public void SpiritUpStarReq(uint id, uint item, Action? grown = null) =>
        Request(new CSSpiritUpStarReq { SpiritID = (int)id, UseItemID = item }, _ => grown?.Invoke());

    public void SpiritEquipSkillReq(uint skillId, int slot) =>
        Request(new CSSpiritEquipSkillReq { SkillID = (int)skillId, SkillSlot = slot });

    public void SpiritUnEquipSkillReq(int slot) => Request(new CSSpiritUnEquipSkillReq { SkillSlot = slot });

    public void SpiritSkillUpLvReq(uint skillId, Action? grown = null) =>
        Request(new CSSpiritSkillUpLvReq { SkillID = (int)skillId }, _ => grown?.Invoke());

    public void SpiritUnlockSkillSlotReq(uint itemId, int slot) =>
        Request(new CSSpiritUnlockSkillSlotReq { ItemID = (int)itemId, SkillSlot = slot });

    public void SpiritAddFormatReq(int formatId, uint spiritId, uint replaced) =>
        Request(
            new CSSpiritAddFormatReq
            {
                FormatID = formatId,
                SpiritID = (int)spiritId,
                ReplaceSpiritID = (int)replaced,
            }
        );

    public void WearSpiritReq(uint id) => Request(new CSWearSpiritReq { SpiritID = (int)id });

    public void UnWearSpiritReq(uint id) => Request(new CSUnWearSpiritReq { SpiritID = (int)id });
}
