namespace GameLogic;

/// <summary>One of several that can be chosen.</summary>
/// <param name="View">Its tap chooses.</param>
public sealed record FormChoice(FormView View, string Name, string Line);

/// <summary>One of several pets, spirits or others is chosen.</summary>
public sealed partial class FormPickUI : PanelWindow
{
    public void Init(IReadOnlyList<FormChoice> all)
    {
        m_textNone.Show(all.Count == 0);
        m_all.Fill(all, (cell, choice) =>
        {
            cell.m_cell.Set(
                choice.View with
                {
                    Choose = () =>
                    {
                        choice.View.Choose?.Invoke();
                        Dismiss();
                    },
                }
            );
            cell.m_textName.Set(choice.Name);
            cell.m_textName.SetQuality(choice.View.Quality);
            cell.m_textLine.Set(choice.Line);
        });
    }
}

/// <param name="Full">Why it cannot be learnt now; null: it can.</param>
public sealed record SkillChoice(string Icon, ColorQuality Quality, string Name, string Desc, Action Learn, TextDefine? Full = null);

/// <summary>A skill is chosen for a place.</summary>
public sealed partial class SkillPickUI : PanelWindow
{
    public void Init(IReadOnlyList<SkillChoice> all, string verb = "学习|Learn")
    {
        m_textNone.Show(all.Count == 0);
        m_all.Fill(all, (row, skill) =>
        {
            row.m_cell.Set(new(skill.Icon, skill.Quality));
            row.m_textName.Set(skill.Name);
            row.m_textName.SetQuality(skill.Quality);
            row.m_textDesc.Set(skill.Desc);
            row.m_btnLearn.SetLabel(UiCaptions.Translate(verb));
            row.m_btnLearn.Gray(skill.Full != null);
            row.m_btnLearn.Click(() =>
            {
                if (Ui.Refuse(skill.Full != null, skill.Full ?? 0))
                    return;
                skill.Learn();
                Dismiss();
            });
        });
    }
}

/// <summary>What a skill does now and a level later. One that is not known yet can be learnt here.</summary>
public sealed partial class SkillDetailUI : PanelWindow
{
    SkillCard? m_card;

    public void Init(SkillCard card, bool learnt)
    {
        m_card = card;
        m_imgQuality.Set(UICommonCfg.GetSkillQualityImgName(card.Quality));
        m_imgIcon.Set(card.Icon);
        m_textName.Set(card.Name);
        m_textName.SetQuality(card.Quality);
        m_textLevel.Set(card.Level);
        m_textNow.Set(card.Now);
        m_goNext.Show(card.Next != null || learnt);
        m_textHeading.Show(card.Next != null);
        m_textNext.Set(card.Next ?? Ui.GetText(ID_LABEL_MAX_LEVEL));
        m_btnLearn.SetLabel(UiCaptions.Translate(card.Verb));
        m_cost.Show(!learnt && card.Step.Exists);
        m_cost.Set(card.Step.Price.Thing(), card.Step.Price.Count, card.Step.Price.Money, card.Step.Price.Sum);
    }

    void OnClickLearnBtn()
    {
        if (m_card is not { } card)
            return;
        if (!card.Step.May)
            UISys.Mgr.ShowTipMsg(card.Why);
        else
            m_cost.Spend(() =>
            {
                card.Take();
                Dismiss();
            });
    }
}
