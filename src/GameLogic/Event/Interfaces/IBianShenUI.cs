namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowBianShenSkillActiveUI")]
public interface IBianShenUI
{
    void UpdateBianShenData(); // transformations changed
    void ShowBianShenUI(); // opens the transformations
    void SetCurSelectBianShen(uint bianShenType); // transformation selected
    void ShowBianShenSkillDetailUI(BianShenSkillParam param); // opens the details of a skill
    void ShowBianShenFightUI(uint bianShenid, bool isWear); // opens the fight slots
    void BianShenStart(uint bianShenType, uint actorId); // transformation begins
    void BianShenEnd(uint bianShenType); // transformation ends
    void BianShenLeftCountChange(); // transformations left in battle
    void UpdateBianShenFightData(); // fight slots stored
    void ShowBianShenScrollViewItem(bool show); // list beside the page on or off
    void ShowBianShenStampListUI(uint type); // opens the stamp list
    void SwitchPage(int pageIndex); // goes to another page
    void CloseBianShenStampListUI(); // closes the stamp list
    void ShowBianShenStampRecastUI(int stampID); // opens the recasting
    void BianShenStoneReforgeRes(int itemID); // stamp recast
    void UpdateBianShenStoneScore(); // stamp score stored
    void BianShenStoneDecomposeRes(); // stamps decomposed
    void ShowModelNode(bool isShow); // model on or off
    void ShowBianShenStampCompoundResultUI(bool isSuccess, uint itemID); // opens the outcome of composing
}
