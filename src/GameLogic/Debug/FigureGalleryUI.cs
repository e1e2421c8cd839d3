namespace GameLogic;

/// <summary>For developers: who can stand in a window, and every counter of the purse.</summary>
public sealed partial class FigureGalleryUI()
    : FullWindow(1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_EXP | 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_STMA)
{
    const uint Toad = 3102,
        Sentinel = 3104;

    public override void Refresh()
    {
        m_hero.UpdateMainPlayerModel();
        m_hero.ChangeLocalPos(new(0, -140, 300));
        foreach (var monster in (UIMonsterWidget[])[m_idle, m_walking, m_dying])
        {
            monster.ChangeScale(80);
            monster.GoModelRootTrans.LocalPosition = new(0, -80, 300);
        }
        m_hero.TurnBy(m_hero.Root);
        m_idle.UpdateMonsterInfo(Toad);
        m_walking.UpdateMonsterMove(Sentinel);
        m_dying.UpdateMonsterDeath(Toad);
        m_portrait.UpdateDisplayInfo(1);
        m_mirrored.UpdateDisplayInfo(2);
        m_mirrored.SetForward(-1);
        m_inList.UpdateMonsterModel(Sentinel);
        m_inList.ChangeScale(90);
        foreach (var portrait in (UIActorSpineWidget[])[m_portrait, m_mirrored])
            portrait.Root.MoveTo(0, -90);
        m_more.SetShowType(0b111 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_GOLD);
        m_rest.SetShowType(
            1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_CHALLENGE_TICKET
                | 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_LEAGUE_MAZE_STEP
        );
    }
}
