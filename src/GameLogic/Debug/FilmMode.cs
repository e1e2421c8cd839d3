namespace GameLogic;

/// <summary>
/// For films of fights: F4 begins and ends it, then F5 hides the stick, F6 all
/// that lies over the fight, F7 the bars of health. All of it still works.
/// </summary>
static class FilmMode
{
    static bool s_on,
        s_noStick,
        s_noWindow,
        s_noBars;

    public static void ReadKeys()
    {
        if (Engine.Input.Pressed(Key.F4))
        {
            s_on = !s_on;
            s_noStick = s_noWindow = s_noBars = false;
            Apply();
        }
        if (!s_on)
            return;
        if (Toggled(Key.F5, ref s_noStick) | Toggled(Key.F6, ref s_noWindow) | Toggled(Key.F7, ref s_noBars))
            Apply();
    }

    static bool Toggled(Key key, ref bool hidden)
    {
        if (!Engine.Input.Pressed(key))
            return false;
        hidden = !hidden;
        return true;
    }

    /// <summary>Also for a window that has just opened.</summary>
    public static void Apply()
    {
        HeadView.Root("HpBarRoot").Active = !s_noBars;
        if (UISys.Mgr.GetWindow<BattleMainUI>() is not { Root: { } root } fight)
            return;
        root.Need<Group>().Alpha = s_noWindow ? 0 : 1;
        fight.m_touch.Root.Need<Group>().Alpha = s_noStick ? 0 : 1;
    }
}
