namespace GameLogic;

/// <summary>The player lays the faces for battles on a wheel: pick a slot, pick a face, put it there.</summary>
public sealed partial class EmojiEditorUI()
    : FullWindow(1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_GOLD | 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_DIAMOND)
{
    const float FirstAngle = 22.5f,
        Radius = 117;

    internal static readonly News News = News.Marked(RedNodeType.RedNodeTypeMultiGif);

    MultiplayerExpressionConfig[] m_all = [];
    List<int> m_wheel = [];
    int m_slot,
        m_face,
        m_shown;

    static LevelEmojiDataMgr Mine => LevelEmojiDataMgr.Instance;
    static ChatConfigMgr Faces => ChatConfigMgr.Instance;
    static LevelNetMsgMgr Requests => LevelNetMsgMgr.Instance;

    int InSlot => m_wheel.ElementAtOrDefault(m_slot);

    protected override void RegisterEvent() => RefreshOn(IBattleUI_Event.UpdateLevelEmjioData);

    protected override void OnCreate()
    {
        if (News.IsNew())
            News.Look();
        m_toggleHide.SetSilently(Mine.bHide);
        m_toggleHide.Changed.Add(hide => Requests.HiddenGifReq(hide, () => m_toggleHide.SetSilently(Mine.bHide)));
    }

    public override void Refresh()
    {
        m_wheel = Mine.GetEquipedEmjioList();
        m_all = [.. Faces.GetBattleEmojiList().OrderByDescending(Mine.IsUnLockEmojio).ThenBy(face => face.GifID)];
        if (m_face == 0)
            m_face = m_all.FirstOrDefault()?.GifID ?? 0;
        if (m_shown == 0)
            m_shown = m_wheel.Find(id => id != 0) is not 0 and var first ? first : m_face;
        DrawWheel();
        DrawList();
        DrawChoice();
    }

    void DrawWheel() => m_slots.Fill(m_wheel, (slot, id, i) =>
        {
            float angle = (FirstAngle + 360f / m_wheel.Count * i) * MathF.PI / 180;
            slot.Root.MoveTo(-Radius * MathF.Sin(angle), Radius * MathF.Cos(angle));
            slot.Selected = i == m_slot;
            slot.m_imgEmoji.Show(id != 0);
            slot.m_imgAdd.Show(id == 0);
            if (Faces.GetBattleEmoji(id) is { } face)
                Draw(slot.m_imgEmoji, face);
            slot.Click(() => Select(slot: i, shown: id));
        });

    void DrawList() => m_emojis.Fill(m_all, (cell, face) =>
        {
            cell.Selected = face.GifID == m_face;
            Draw(cell.m_imgEmoji, face);
            cell.m_goLock.Show(!Mine.IsUnLockEmojio(face));
            cell.m_goUse.Show(Mine.IsEquipEmoji(face.GifID));
            cell.Click(() => Select(face: face.GifID, shown: face.GifID));
        });

    static void Draw(Image image, MultiplayerExpressionConfig face)
    {
        image.Set(face.IconName);
        image.Node.LocalScale = new(face.UIListScale);
    }

    void Select(int? slot = null, int? face = null, int shown = 0)
    {
        (m_slot, m_face) = (slot ?? m_slot, face ?? m_face);
        if (shown != 0)
            m_shown = shown;
        Refresh();
    }

    /// <summary>The face in the middle, and what can be done with the one picked from the list.</summary>
    void DrawChoice()
    {
        var shown = Faces.GetBattleEmoji(m_shown);
        m_richTextMain.Set(shown?.FormatStr ?? "");
        m_richTextMain.Node.LocalScale = new(shown?.UICenterScale ?? 1);
        m_textMain.Set(shown?.ActiveDesc ?? "");
        var face = Faces.GetBattleEmoji(m_face);
        bool mine = face != null && Mine.IsUnLockEmojio(face);
        m_btnDisCharge.Show(mine && InSlot != 0);
        m_btnChange.Show(mine && InSlot != 0 && InSlot != m_face);
        m_btnEquip.Show(mine && InSlot == 0);
        m_btnUnLock.Show(face != null && !mine);
        if (face == null || mine)
            return;
        var (kind, count) = (face.ActiveParam.ArrParam[0], face.ActiveParam.ArrParam[1]);
        var how = (EmojiActiveType)face.ActiveType;
        bool priced = how is EmojiActiveType.ForMoney or EmojiActiveType.ForItem;
        m_imgCost.Show(priced);
        m_textCost.SetOrHide(priced ? $"{count}" : null);
        if (how == EmojiActiveType.ForMoney)
            m_imgCost.Set(UICommonCfg.GetCurrencyIconName((CurrencyType)kind));
        if (how == EmojiActiveType.ForItem)
            m_imgCost.Set(UICommonCfg.ItemCfgIconNameBySex(ItemConfigMgr.Instance.GetGoodsConfig(kind)));
    }

    void OnClickUnLockBtn()
    {
        if (Faces.GetBattleEmoji(m_face) is not { } face)
            return;
        var (kind, cost) = (face.ActiveParam.ArrParam[0], face.ActiveParam.ArrParam[1]);
        if (face.ActiveType == (byte)EmojiActiveType.ForItem)
            Ui.Spend((uint)kind, cost, default, 0, Unlock);
        else if (face.ActiveType != (byte)EmojiActiveType.ForMoney)
            Unlock();
        else if (!Ui.Lacks((CurrencyType)kind, cost))
            Ui.ConfirmPurchase(face.ActiveDesc, (CurrencyType)kind, cost, Unlock);

        void Unlock() => Requests.UnlockGifReq(face.GifID);
    }

    void OnClickEquipBtn() => Requests.EquipGifReq(m_face, m_slot);

    void OnClickChangeBtn() => Requests.EquipGifReq(m_face, m_slot);

    void OnClickDisChargeBtn() => Requests.UnequipGifReq(InSlot);

    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_TEAM_EMOJI);
}
