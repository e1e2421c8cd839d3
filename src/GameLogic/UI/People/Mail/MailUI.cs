namespace GameLogic;

/// <summary>All letters to the role. Those with something in them shine.</summary>
public sealed partial class MailUI() : SceneWindow(Mood.Lanterns, GoldAndDiamonds | 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_STMA)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageMailBtn", FuncType.FUNC_TYPE_MAIL, Door.To<MailUI>())
        {
            ShowIf = () => !WelfareDataMgr.Instance.IsShieldCharge,
            RedIf = () => MailDataMgr.Instance.GetUnReadMailCnt() > 0,
            Hears = [IMailUI_Event.UpdateMail],
        };

    const int MostShown = 3,
        RowsInView = 6;

    bool m_hasList;

    static MailDataMgr Letters => MailDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(IMailUI_Event.GetAllReward, IMailUI_Event.UpdateMail);
        On(IMailUI_Event.RefreshMailList, ShowList);
        On(IMailUI_Event.GetReward, _ => RefreshLater());
        On(IMailUI_Event.RefreshMailData, Read);
    }

    protected override void OnCreate()
    {
        new Who(3224).Stand(m_courier, 128, 152, Who.ToTheRight);
        Letters.QueryMailList();
    }

    /// <summary>It opens where the first letter stands that nobody has read: it may lie far down.</summary>
    void ShowList()
    {
        Refresh();
        int unread = Letters.GetMailList().FindIndex(mail => mail.ReadTime == 0);
        if (!m_hasList && unread >= RowsInView)
            m_mails.ScrollTo(unread);
        m_hasList = true;
    }

    static bool Waits(CSMailListData mail) => mail is { HaveAttach: not 0, AttachFetched: 0 };

    public override void Refresh()
    {
        var mails = Letters.GetMailList();
        int waiting = mails.Count(Waits),
            unread = Letters.GetUnReadMailCnt();
        m_textHello.Set(
            UiCaptions.Translate(
                waiting > 0
                    ? $"有 {waiting} 封沉甸甸的。\n我掂过了，没拆。|"
                        + $"{(waiting == 1 ? "One of them is" : $"{waiting} of them are")} heavy.\nI weighed them. I did not look."
                : unread > 0 ? "都是轻的。\n轻的话，有时最重。|All light ones.\nLight words can weigh most."
                : "今天没有新的。\n我只是来歇歇脚。|Nothing new today.\nI only came to sit down."
            )
        );
        m_textEmpty.Show(mails.Count == 0);
        m_btnReceiveAll.Show(waiting > 0);
        m_mails.Fill(mails, (row, mail) =>
        {
            bool fresh = mail.ReadTime == 0 || Waits(mail);
            string about = $"{mail.SenderName} · {TimeUtil.GetSpanTimeFormat(mail.SendTime)}";
            row.Selected = Waits(mail);
            row.m_imgIcon.Set(fresh ? "youjian_icon_weiyuedu" : "youjian_icon_yiyuedu");
            foreach (var title in (Text[])[row.m_textTitle, row.m_textTitleLit])
                title.Set(mail.Title);
            foreach (var sender in (Text[])[row.m_textSender, row.m_textSenderLit])
                sender.Set(about);
            row.m_awards.Fill(
                Waits(mail) ? Letters.GetMailData(mail.MailID)?.AttachData.AwardItem.Take(MostShown) ?? First(mail) : null,
                (cell, award) => cell.SetAward(award)
            );
            row.Click(() => Open(mail.MailID));
        });
    }

    /// <summary>The list names one of the things in a letter.</summary>
    static IEnumerable<CSBootyAwardItem> First(CSMailListData mail) => mail.AnnexData.AwardItemType != 0 ? [mail.AnnexData] : [];

    static void Open(ulong id)
    {
        if (Letters.GetMailData(id) is { } letter)
            Read(letter);
        else
            Letters.QueryMailDetail(id);
    }

    static void Read(CSMailData letter) => Ui.Open<MailContentUI>(w => w.RefreshData(letter));

    void OnClickReceiveAllBtn() => Letters.FetchAllMailAttach();
}

/// <summary>A letter on its sheet, and what lies in it.</summary>
public sealed partial class MailContentUI : UIWindow
{
    static readonly DateFormatParam s_date = new()
    {
        mask = 63,
        strYear = "-",
        strMonth = "-",
        strDay = " ",
        strHour = ":",
        strMin = ":",
    };

    CSMailData m_letter = new();

    public override Button? MainButton => m_btnReceive.Node.Active ? m_btnReceive : null;

    protected override void RegisterEvent() => On(IMailUI_Event.GetReward, id =>
        {
            if (id == m_letter.MailID)
                Close();
        });

    protected override void OnFirstVisible() => UiMotion.Rise(m_panel);

    public void RefreshData(CSMailData letter)
    {
        m_letter = letter;
        m_txtTitle.Set(letter.Title);
        m_txtName.Set("—— " + letter.SenderName);
        m_txtTime.Set(TimeUtil.GetDateFormat(letter.SendTime, s_date, true) ?? "");
        m_txtContent.Set(letter.Content);
        bool holds = letter.AttachData.AwardItemCnt > 0,
            taken = letter.AttachFetched != 0;
        m_goReward.Show(holds);
        m_btnReceive.Show(holds && !taken);
        m_dot.Show(holds && !taken);
        m_rewards.Fill(letter.AttachData.AwardItem.Take(letter.AttachData.AwardItemCnt), (cell, award) =>
        {
            var shown = BootyHelper.GetBaseShowData(award);
            cell.RefreshData(shown, (uint)award.AwardItemCnt, 0, award.AwardItemParam);
            cell.SetHasGetItemState(taken);
            cell.Click(() => EquipItem.SimpleClickBootyFunc(shown));
        });
    }

    void OnClickReceiveBtn() => MailDataMgr.Instance.FetchMailAttach(m_letter.MailID);

    void OnClickCloseBtn() => Dismiss();
}
