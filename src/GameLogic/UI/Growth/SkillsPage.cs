namespace GameLogic;

/// <summary>A place for a skill beside a figure.</summary>
/// <param name="Line">Its level, or what opens it.</param>
/// <param name="Learnt">A tap on a free place offers what could be learnt.</param>
public sealed record SkillPlace(string Icon, ColorQuality Quality, string Line, bool Learnt, bool Locked = false, bool Red = false);

/// <summary>Skills round a figure; below, the one that is chosen.</summary>
/// <param name="none">While there is none yet.</param>
public abstract partial class SkillsPage(string none = "") : ChildPageBase
{
    int m_chosen;

    protected abstract IReadOnlyList<SkillPlace> Places { get; }
    /// <summary>Name, attributes and next step of the chosen one.</summary>
    protected abstract void DrawSkill(int i);
    protected virtual void Learn(int i) { }
    protected virtual void Forget(int i) { }

    protected override void OnCreate() => m_textNone.Set(UiCaptions.Translate(none));

    public sealed override void Refresh()
    {
        var places = Places;
        if (places.ElementAtOrDefault(m_chosen)?.Learnt != true) m_chosen = places.ToList().FindIndex(place => place.Learnt);
        bool any = m_chosen >= 0;
        ((GrowthWindow)OwnerWindow!).ShowSkills(places, m_chosen, i =>
        {
            if (places[i].Learnt) Choose(i);
            else Learn(i);
        });
        m_rectSkill.Show(any);
        m_textNone.Show(!any);
        if (any) DrawSkill(m_chosen);
    }

    void Choose(int i)
    {
        m_chosen = i;
        RefreshLater();
    }

    protected void Draw(string icon, string name, ColorQuality quality, string level, string desc = "")
    {
        m_imgQuality.Set(UICommonCfg.GetSkillQualityImgName(quality));
        m_imgIcon.Set(icon);
        m_textName.Set(name);
        m_textName.SetQuality(quality);
        m_textLevel.Set(level);
        m_textDesc.SetOrHide(desc == "" ? null : desc);
    }

    void OnClickForgetBtn() => Forget(m_chosen);
}
