namespace GameLogic;

/// <summary>A place in a fight.</summary>
/// <param name="Who">The picture of whoever has it; empty: nobody.</param>
/// <param name="Line">What he does there.</param>
/// <param name="Opens">The hero's level that opens it.</param>
public sealed record LinePlace(string Title, string Who, ColorQuality Quality, string Line, int Stars, long Opens);

/// <summary>Who goes along into a fight.</summary>
public abstract partial class LineUpWindow(string title, string rule) : PanelWindow
{
    const int StarsPerRow = 5;

    int m_place = -1;
    bool m_hasChosen;

    protected abstract IReadOnlyList<LinePlace> Places { get; }
    protected abstract void Put(int place);
    protected abstract void Take(int place);

    protected override void OnCreate()
    {
        SetTitle(UiCaptions.Translate(title));
        m_textDesc.Set(UiCaptions.Translate(rule));
    }

    public override void Refresh()
    {
        var places = Places.ToList();
        if (m_place < 0) // one press is enough for who brings somebody
            m_place = Math.Max(0, places.FindIndex(place => place.Who == "" && Game.Me?.Level >= place.Opens));
        m_places.Fill(places, (cell, place, i) =>
        {
            bool open = Game.Me?.Level >= place.Opens,
                free = place.Who == "";
            cell.m_textPlace.Set(place.Title);
            cell.m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(place.Quality));
            cell.m_imgWho.Show(!free);
            cell.m_imgWho.Set(place.Who);
            cell.m_goLock.Show(free && !open);
            cell.m_goFree.Show(free && open);
            cell.m_textLine.Set(
                !open ? Ui.GetText(ID_LABEL_EQUIP_UNLOCK_LEVEL, place.Opens)
                : free ? UiCaptions.Translate("空位|Free")
                : place.Line
            );
            cell.m_stars.Show(place.Stars > 0);
            UICommonCfg.SetFashionStar(place.Stars, StarsPerRow, cell.m_stars, 0);
            cell.Selected = i == m_place;
            cell.Click(() =>
            {
                if (Ui.Refuse(!open, ID_LABEL_EQUIP_MIN_PLAYER_LV, place.Opens))
                    return;
                m_place = i;
                RefreshLater();
            });
        });
    }

    void OnClickEquipBtn()
    {
        m_hasChosen = true;
        Put(m_place);
    }

    void OnClickUnFightBtn()
    {
        if (Ui.Refuse(Places[m_place].Who == "", ID_LABEL_ELVES_UN_FIGHT_TIPS))
            return;
        m_hasChosen = true;
        Take(m_place);
    }

    /// <summary>For what tells who goes along: it is told again after a lost connection, too, and on a new day.</summary>
    protected void CloseOnceChosen()
    {
        if (m_hasChosen)
            Dismiss();
        else
            RefreshLater();
    }
}
