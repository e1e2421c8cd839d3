namespace GameLogic;

/// <param name="Picked">The option taken before; 0: none.</param>
public sealed record ChoiceBox(uint Id, IReadOnlyList<(uint id, CSBootyAwardList awards)> Options, uint Picked)
{
    /// <summary>What lies in a closed one is settled.</summary>
    public bool IsOpen => Options.Count > 1;
    public CSBootyAwardItem? Award => AwardOf(Picked);

    internal CSBootyAwardItem? AwardOf(uint option) => Options.FirstOrDefault(o => o.id == option).awards?.AwardItem.FirstOrDefault();
}

/// <summary>Boxes in a row, and below them the awards to choose from for the one selected.</summary>
public sealed partial class ChoicePanel : UIWindowWidget
{
    static readonly BootyBaseShowData s_empty = new() { Icon = "plus" };

    readonly Dictionary<uint, uint> m_picks = [];
    ChoiceBox[] m_all = [];

    /// <summary>What the player changed: option by box.</summary>
    public IReadOnlyDictionary<uint, uint> Picks => m_picks;

    protected override void OnCreate() => m_boxes.OnChoose(_ => Draw());

    public void Set(IEnumerable<ChoiceBox>? boxes, uint focus)
    {
        m_all = boxes?.ToArray() ?? [];
        m_picks.Clear();
        Draw();
        m_boxes.Chosen = Math.Max(0, Array.FindIndex(m_all, box => box.Id == focus));
        Draw();
    }

    uint Picked(ChoiceBox box) => m_picks.GetValueOrDefault(box.Id, box.Picked);

    void Draw()
    {
        m_boxes.Fill(m_all, (cell, box, i) =>
        {
            var award = box.AwardOf(Picked(box));
            cell.InitItem(award == null ? s_empty : BootyHelper.GetBaseShowData(award), false, award?.AwardItemCnt > 1);
            cell.ShowHideSelect(i == m_boxes.Chosen);
        });
        var open = (uint)m_boxes.Chosen < (uint)m_all.Length ? m_all[m_boxes.Chosen] : null;
        m_options.Fill(open?.Options, (cell, option) =>
        {
            cell.SetAward(option.awards.AwardItem.FirstOrDefault());
            cell.ShowHideSelect(option.id == Picked(open!));
            cell.Click(() => Pick(open!, option.id));
            cell.Hold(held =>
            {
                if (held && option.awards.AwardItem is [var award, ..])
                    Ui.ShowItem(award);
            });
        });
    }

    void Pick(ChoiceBox box, uint option)
    {
        if (option == box.Picked)
            m_picks.Remove(box.Id);
        else
            m_picks[box.Id] = option;
        int next = Array.FindIndex(m_all, one => Picked(one) == 0);
        if (next >= 0)
            m_boxes.Chosen = next;
        Draw();
    }

    /// <summary>False: the first empty box is selected and the player told.</summary>
    public bool Complete()
    {
        int empty = Array.FindIndex(m_all, box => Picked(box) == 0);
        if (empty < 0)
            return true;
        m_boxes.Chosen = empty;
        Draw();
        Ui.Tip(ID_LABEL_CHOOSE_BOX_CHOOSE_USE_BOX);
        return false;
    }
}
