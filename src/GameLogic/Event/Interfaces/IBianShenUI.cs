namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowBianShenSkillActiveUI")]
public interface IBianShenUI
{
    void UpdateBianShenData();
    void ShowBianShenUI();
    void SetCurSelectBianShen(uint bianShenType);
    void ShowBianShenSkillDetailUI(BianShenSkillParam param);
    void ShowBianShenFightUI(uint bianShenid, bool isWear);
    void BianShenStart(uint bianShenType, uint actorId);
    void BianShenEnd(uint bianShenType);
    void BianShenLeftCountChange(); // transformations left in battle
    void UpdateBianShenFightData();
    void ShowBianShenScrollViewItem(bool show); // list beside the page on or off
    void ShowBianShenStampListUI(uint type);
    void SwitchPage(int pageIndex);
    void CloseBianShenStampListUI();
    void ShowBianShenStampRecastUI(int stampID);
    void BianShenStoneReforgeRes(int itemID);
    void UpdateBianShenStoneScore();
    void BianShenStoneDecomposeRes();
    void ShowModelNode(bool isShow);
    void ShowBianShenStampCompoundResultUI(bool isSuccess, uint itemID);
}
