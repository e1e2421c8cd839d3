namespace GameLogic;

/// <summary>Rules that need more than one page.</summary>
static class RuleTabs
{
    public static void Set(Rows<SwitchTabItem> tabs, Text words, params (TextDefine Title, TextDefine Words)[] pages)
    {
        tabs.SetTabs([.. pages.Select(page => Ui.GetText(page.Title))], tab => words.Set(pages[tab].Words));
        words.Set(pages[0].Words);
    }
}
