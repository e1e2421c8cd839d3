namespace GameLogic;

/// <summary>
/// The player picks one of several awards; the feature asks the server for it and closes the window when that has answered.
/// </summary>
public sealed partial class CommonOptionalUI : PanelWindow
{
    readonly BootyAwardListArray m_addList = new(),
        m_offered = new();
    Action<uint, uint>? m_extraReqAction;
    uint m_actionArg1;

    protected override void RegisterEvent()
    {
        On(ICommOptionalUI_Event.OnPreviewItemSelect, Toggle);
        On(ICommOptionalUI_Event.OnCloseSelectUI, Close);
    }

    public override Button? MainButton => m_btnSure;

    public void Init(BootyAwardListArray? addList, BootyAwardListArray? previewList, ReqActionShell? reqAction, uint arg1)
    {
        m_addList.Copy(addList);
        m_offered.Copy(previewList);
        (m_extraReqAction, m_actionArg1) = (reqAction?.action, arg1);
        RefreshLater();
    }

    public override void Refresh()
    {
        var all = m_addList.BootyAwardListArr;
        m_addItems.Fill(Math.Max(1, all.Count), (slot, i) =>
        {
            var chosen = all.ElementAtOrDefault(i);
            slot.InitItem(
                chosen == null ? new() { Icon = "plus" } : BootyHelper.GetBaseShowData(chosen.AwardItem[0]),
                false,
                chosen?.AwardItem[0].AwardItemCnt > 1
            );
            slot.Click(chosen == null ? null : () => Toggle(chosen));
        });
        m_previews.Fill(m_offered.BootyAwardListArr.Where(awards => awards.AwardItemCnt > 0), (cell, awards) =>
        {
            cell.SetAward(awards.AwardItem[0]);
            cell.ShowHideSelect(all.Exists(chosen => IsSame(chosen.AwardItem[0], awards.AwardItem[0])));
            cell.Click(() => GameEvent.Get<ICommOptionalUI>().OnPreviewItemSelect(awards));
            cell.Hold(held =>
            {
                if (held)
                    Ui.ShowItem(awards.AwardItem[0]);
            });
        });
    }

    /// <summary>The server is told an id alone: offers that share it are chosen together.</summary>
    static bool IsSame(CSBootyAwardItem a, CSBootyAwardItem b) => (a.AwardItemType, a.AwardItemID) == (b.AwardItemType, b.AwardItemID);

    /// <summary>A new choice takes the place of the last one; the same again takes it back.</summary>
    void Toggle(CSBootyAwardList? awards)
    {
        if (awards == null)
            return;
        var chosen = m_addList.BootyAwardListArr;
        if (!chosen.Remove(awards))
        {
            if (chosen.Count > 0)
                chosen.RemoveAt(chosen.Count - 1);
            chosen.Add(awards);
        }
        RefreshLater();
    }

    void OnClickSureBtn()
    {
        if (Ui.Refuse(m_extraReqAction == null || m_addList.AwardCnt == 0, ID_LABEL_OPTIONAL_NOTICE_TIPS))
            return;
        if (m_addList.BootyAwardListArr is [var only])
            m_extraReqAction!(m_actionArg1, (uint)only.AwardItem[0].AwardItemID);
    }
}
