namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IRelayBattleUI
{
    void UpdateRelayUI(BattleCore.BattleClient client); // state of the relay while joining
    void Reset();
}
