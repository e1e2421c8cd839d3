namespace GameLogic;

/// <summary>Opens the wheel of faces, and shows how long the player must wait for the next one.</summary>
public sealed partial class BattleEmojiBtn : UIWindowWidget
{
    float m_leftTime;

    protected override void RegisterEvent() => On(IBattleUI_Event.NotifyShowBattleEmojiLeftTime, OnLeftTime);

    protected override void OnCreate() =>
        Click(() =>
        {
            if (m_leftTime <= 0)
                GameEvent.Get<IBattleUI>().ShowBattleEmojiUI(UISys.Mgr.GetWindow<BattleEmojiUI>() is not { Visible: true });
        });

    void OnLeftTime(ulong roleID, float left)
    {
        if (!ActorHelper.IsSelfRoleId(roleID))
            return;
        float whole = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.EmojiFreezeTime);
        m_leftTime = left;
        m_imgIcon.Gray(left > 0);
        m_cd.Run(Ui.Ratio(left, whole), whole);
    }
}

/// <summary>The faces that the player has laid on his wheel; a tap shows one to everybody in the battle.</summary>
public sealed partial class BattleEmojiUI : UIWindow
{
    protected override void OnCreate() =>
        m_slots.Fill(LevelEmojiDataMgr.Instance.GetEquipedEmjioList(), (slot, id, i) => slot.UpdateUI(id, i));

    protected override void OnFirstVisible() => UiMotion.Rise(m_goPanel);
}

public sealed partial class BattleEmojiItem : UIWindowWidget
{
    const float FirstAngle = 23,
        AngleStep = 45;

    public void UpdateUI(int emojiID, int index)
    {
        float angle = AngleStep * index + FirstAngle;
        Root.LocalEuler = new(0, 0, angle);
        var row = ChatConfigMgr.Instance.GetBattleEmoji(emojiID);
        m_imgEmoji.Show(row != null);
        if (row == null)
            return;
        m_imgEmoji.Set(row.IconName);
        (m_imgEmoji.Node.LocalEuler, m_imgEmoji.Node.LocalScale) = (new(0, 0, -angle), new(row.BattlePanelScale));
        m_imgEmoji.Click(() =>
        {
            LevelNetMsgMgr.Instance.LevelSendGifReq(emojiID);
            GameEvent.Get<IBattleUI>().ShowBattleEmojiUI(false);
        });
    }
}
