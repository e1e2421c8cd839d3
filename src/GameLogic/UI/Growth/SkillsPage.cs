namespace GameLogic;

/// <summary>A place for a skill beside a figure.</summary>
/// <param name="Line">Its level, or what opens it.</param>
/// <param name="Learnt">A tap on a free place offers what could be learnt.</param>
public sealed record SkillPlace(string Icon, ColorQuality Quality, string Line, bool Learnt, bool Locked = false, bool Red = false);

/// <summary>What a skill does, and will do a level later.</summary>
/// <param name="Why">Why he may not learn or raise it yet.</param>
public sealed record SkillCard(
    string Icon,
    ColorQuality Quality,
    string Name,
    string Level,
    string Now,
    string? Next,
    Step Step,
    Action Take,
    string Why = "",
    string Verb = "学习|Learn"
);

/// <summary>Skills round a figure; below, the one that is chosen.</summary>
/// <param name="none">While there is none yet.</param>
public abstract partial class SkillsPage(string none = "") : ChildPageBase
{
    int m_chosen;

    protected abstract IReadOnlyList<SkillPlace> Places { get; }

    /// <summary>
    /// For skills that are told in words: shown here once they are
    /// learnt, and in a window of their own before that. null: others.
    /// </summary>
    protected virtual SkillCard? CardOf(int i) => null;

    /// <summary>Name, attributes and next step of the chosen one.</summary>
    protected virtual void DrawSkill(int i)
    {
        if (CardOf(i) is not { } card)
            return;
        Draw(card.Icon, card.Name, card.Quality, card.Level, card.Now, card.Next);
        m_attrs.Fill(0, (_, _) => { });
        m_foot.Set(card.Step, card.Take, "升级|Raise", card.Why);
    }

    protected virtual void Learn(int i) { }

    /// <summary>A tap on the one that is chosen already.</summary>
    protected virtual void Look(int i) { }

    protected virtual void Forget(int i) { }

    /// <summary>While nothing is learnt.</summary>
    protected virtual string None => UiCaptions.Translate(none);

    public sealed override void Refresh()
    {
        var places = Places;
        if (places.ElementAtOrDefault(m_chosen)?.Learnt != true)
            m_chosen = places.ToList().FindIndex(place => place.Learnt);
        bool any = m_chosen >= 0;
        ((GrowthWindow)OwnerWindow!).ShowSkills(
            places,
            m_chosen,
            i =>
            {
                if (places[i].Learnt && i != m_chosen)
                    Choose(i);
                else if (CardOf(i) is { } card)
                    Ui.Open<SkillDetailUI>(window => window.Init(card, places[i].Learnt));
                else if (!places[i].Learnt)
                    Learn(i);
                else
                    Look(i);
            },
            Enumerable.Range(0, places.Count).Any(i => CardOf(i) != null)
        );
        m_rectSkill.Show(any);
        m_goNone.Show(!any);
        m_textNone.Set(None);
        if (any)
            DrawSkill(m_chosen);
        if (m_goSays.Active)
            m_attrs.Root.Get<UiBox>()!.SetScale(1); // words take their room
    }

    void Choose(int i)
    {
        m_chosen = i;
        RefreshLater();
    }

    /// <param name="next">What it will do a level later.</param>
    protected void Draw(string icon, string name, ColorQuality quality, string level, string desc = "", string? next = null)
    {
        m_imgQuality.Set(UICommonCfg.GetSkillQualityImgName(quality));
        m_imgIcon.Set(icon);
        m_textName.Set(name);
        m_textName.SetQuality(quality);
        m_textLevel.Set(level);
        m_goSays.Show(desc != "");
        m_textDesc.Set(desc);
        m_goNext.Show(next != null);
        m_textNext.Set(next ?? "");
    }

    void OnClickForgetBtn() => Forget(m_chosen);
}
