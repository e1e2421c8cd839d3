namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IActorLogicEvent
{
    void OnMainPlayerNameChange();
    void OnMainPlayerLevelChange();
    void OnMainPlayerExpChange();
    void OnMainPlayerSTMAChange();
    void OnMainPlayerExtraSTMAChange();
    void OnMainPlayerGoldChange(uint oldVal, uint newVal);
    void OnMainPlayerDiamondChange(uint oldVal, uint newVal);
    void OnMainPlayerLongShiChange(uint oldVal, uint newVal);
    void OnMainPlayerLastAddStmaTimeChange();
    void OnMainPlayerBuyStmaCntChange(); // stamina purchases today changed
    void OnMainPlayerLevelDataChange();
    void OnMainPlayerFightValChange();
    void OnMainPlayerEquipChange();
    void OnActorDamage(GameActor actor, BattleCore.DamageInfo damage);
    void OnMainPlayerSignDataChange(); // signature changed
    void OnMainPlayerQiHunChange(uint oldVal, uint newVal);
    void OnMainPlayerCurrencyChange(CurrencyType type, uint oldVal, uint newVal); // some other currency changed
    void OnMainPlayerSuiJiaoYinChange(uint oldVal, uint newVal);
    void OnMainPlayerGongXunCntChange(); // merit changed
    void OnMainPlayerQunYingBiChange(uint oldVal, uint newVal); // card chips updated
    void OnMainPlayerQiYuanZhenQiChange(uint oldVal, uint newVal);
    void OnMainPlayerQiHunZhenQiChange(uint oldVal, uint newVal);
    void OnMainPlayerChangeSex();
}
