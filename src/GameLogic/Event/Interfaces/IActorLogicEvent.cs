namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IActorLogicEvent
{
    void OnMainPlayerNameChange(); // role name changed
    void OnMainPlayerLevelChange(); // role level changed
    void OnMainPlayerExpChange(); // experience changed
    void OnMainPlayerSTMAChange(); // stamina changed
    void OnMainPlayerExtraSTMAChange(); // extra stamina changed
    void OnMainPlayerGoldChange(uint oldVal, uint newVal); // gold changed
    void OnMainPlayerDiamondChange(uint oldVal, uint newVal); // diamonds changed
    void OnMainPlayerLongShiChange(uint oldVal, uint newVal); // dragon stones updated
    void OnMainPlayerLastAddStmaTimeChange(); // last stamina regeneration moved
    void OnMainPlayerBuyStmaCntChange(); // stamina purchases today changed
    void OnMainPlayerLevelDataChange(); // chapter progress stored
    void OnMainPlayerFightValChange(); // combat power changed
    void OnMainPlayerEquipChange(); // bag or equipment stored
    void OnActorDamage(GameActor actor, BattleCore.DamageInfo damage); // damage dealt in battle
    void OnMainPlayerSignDataChange(); // signature changed
    void OnMainPlayerQiHunChange(uint oldVal, uint newVal); // QiHun count updated
    void OnMainPlayerCurrencyChange(CurrencyType type, uint oldVal, uint newVal); // some other currency changed
    void OnMainPlayerSuiJiaoYinChange(uint oldVal, uint newVal); // SuiJiaoYin count updated
    void OnMainPlayerGongXunCntChange(); // merit changed
    void OnMainPlayerQunYingBiChange(uint oldVal, uint newVal); // card chips updated
    void OnMainPlayerQiYuanZhenQiChange(uint oldVal, uint newVal); // QiYuanZhenQi updated
    void OnMainPlayerQiHunZhenQiChange(uint oldVal, uint newVal); // QiHunZhenQi updated
    void OnMainPlayerChangeSex(); // body type was modified
}
