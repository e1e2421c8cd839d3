namespace GameLogic;

/// <summary>
/// One thing to earn, as lists of events have it: bright while it
/// can be taken, quiet before, sunk into the glass afterwards.
/// </summary>
public sealed partial class ClaimRow : UIWindowWidget, IAmongOthers
{
    /// <summary>So many fill a page when their prizes are named, and so many when they are higher, too.</summary>
    const int Few = 4,
        Fewer = 3;

    static readonly Color s_bright = new(1, 1, 1),
        s_quiet = UICommonCfg.ParseColor("d0a8c0"),
        s_done = UICommonCfg.ParseColor("8a80a0"),
        s_ink = UICommonCfg.ParseColor("7a3210"),
        s_light = UICommonCfg.ParseColor("f4ecd8");

    int m_others = int.MaxValue;

    void IAmongOthers.Count(int rows, bool snug) => m_others = snug && Parent is ActivityPage ? rows : int.MaxValue;

    /// <summary>How much of a goal is done. Copper runs into the ten thousands, and the tag is narrow.</summary>
    public static string Share(long done, long goal)
    {
        static string Short(long amount) => TextConfigMgr.Instance.GetThousandFormatStr((ulong)amount, 9999, 1);
        return $"{Short(done)}/{Short(goal)}";
    }

    /// <param name="tag">A day, a level, an amount.</param>
    /// <param name="look">null: taken.</param>
    /// <param name="prize">The best of the list.</param>
    public void Draw(string tag, CSBootyAwardList? awards, ClaimLook? look, Action claim, string? title = null, bool prize = false)
    {
        bool waits = look is { Grey: true };
        Selected = look is { Grey: false, Price: null };
        m_imgGlass.Set(
            prize && look != null ? "row-prize"
            : UiGround.IsDark(Root) ? "chip"
            : "row"
        );
        m_textTag.Set(tag);
        m_imgTag.Color =
            look == null ? s_done
            : waits && !prize ? s_quiet
            : s_bright;
        m_goTitle.Show(title != null);
        m_textTitle.Set(title ?? "");
        m_textTitle.Color = !Selected && (prize && look != null || UiGround.IsDark(Root)) ? s_light : s_ink;
        FillPrizes(awards, taken: look == null);
        m_claim.Show(true);
        m_claim.Set(look, claim);
        m_claim.Root.Need<Group>().Alpha = look == null ? 0.75f : 1;
    }

    /// <summary>A task of an activity.</summary>
    /// <param name="tag">null: how much of it is done.</param>
    public void Draw(CSTaskConfigEntry task, string? tag = null, string? title = null, bool prize = false)
    {
        var tasks = ActivityTaskDataMgr.Instance;
        bool done = tasks.CheckTaskFinish(task.TaskType, task.TaskID);
        Draw(
            tag ?? Share(tasks.GetProgress(task), task.MaxProgress),
            task.TaskAward.BootyList,
            ClaimLook.Of(tasks.CheckTaskReceive(task.TaskType, task.TaskID), done),
            () =>
            {
                if (!Ui.Refuse(!done, ID_TEXT_YZZL_TASK_NOT_FINISH))
                    ActivityTaskNetMgr.Instance.GetTaskRewardReq(task.TaskType, (uint)task.TaskID);
            },
            title ?? task.Desc,
            prize
        );
    }

    void FillPrizes(CSBootyAwardList? awards, bool taken)
    {
        const int line = 74,
            head = 94,
            high = 208,
            perLine = 3;
        bool named = m_others <= Few;
        m_awards.Root.Show(!named);
        m_named.Root.Show(named);
        (named ? m_named.Root : m_awards.Root).Need<Group>().Alpha = taken ? 0.45f : 1;
        if (!named)
        {
            m_awards.FillAwards(awards);
            return;
        }
        m_named.Fill(awards?.AwardItem.Take(awards.AwardItemCnt), (prize, award) =>
        {
            var what = BootyHelper.GetBaseShowData(award);
            prize.m_cell.SetShown(what);
            prize.m_textName.Set(what.ItemName);
            prize.m_textName.Color = m_textTitle.Color;
        });
        int own = head + (m_named.Count + perLine - 1) / perLine * line;
        Root.Get<UiBox>()!.SetHeight(m_others <= Fewer ? Math.Max(own, high) : own);
    }

    /// <summary>In a popup: what cannot be taken yet says nothing, for the tag tells what it needs.</summary>
    /// <param name="calls">False: something must be bought first.</param>
    public void DrawOnPaper(
        string tag,
        CSBootyAwardList? awards,
        bool taken,
        bool reached,
        Action claim,
        string? title = null,
        bool calls = true
    )
    {
        var look = ClaimLook.Of(taken, reached);
        Draw(tag, awards, calls || look == null ? look : look with { Dot = false }, claim, title);
        m_claim.Show(taken || reached);
    }
}
