using System.Collections;

namespace GameLogic;

/// <summary>What players of tests have in common: they know the way home.</summary>
public abstract class SoberPlayer
{
    protected static UIWindow? Top => UISys.Mgr.GetWindowInUse();

    protected static bool IsHome =>
        Top is GameMainUI && GameClient.Instance.IsEntered && !BattleSys.Instance.IsInBattle() && !UnlockUIController.Instance.IsInProgress;

    /// <summary>Whatever is seen, there is something that he would press.</summary>
    protected static string? Way() =>
        Top switch
        {
            null or LoadingUI or LevelTransitionUI or WaitWindow => null,
            Tip_NetDisconn => "m_btnReconnect",
            MainLoginUI login => login.m_notifyWidget.Visible ? "m_btnKnow"
            : login.m_accountLogin.Visible ? "m_btnLogin"
            : "m_btnStart",
            InputRoleNameUI => "m_btnCommit",
            NewLevelUpRandomSkillUI => "NewLvUpSkillItem",
            ReliveUI => "m_btnGiveUp",
            MessageBoxUI => "m_btnCancel",
            PauseUI => "m_btnHomePage",
            BeastTideSkillPauseUI => "m_btnExit",
            BeastTideSelectSkillUI => "BeastTideSkillChooseItem",
            BattleMainUI battle => BattleSys.Instance.IsCurGuideChapter ? "m_btnSkip"
            : battle.m_btnBack.Node.Active ? "m_btnBack"
            : "m_btnPause",
            ButtonTipTitleConfirmUI question => $"ConfirmButton[{question.Answers - 1}]",
            BattleResultUI result => $"{result.name}/m_btnClose", // behind it news may have opened that close by a button of the same name
            GameMainUI => null,
            _ => "",
        };

    protected static IEnumerable Pause(double seconds)
    {
        for (double end = Engine.Time.Real + seconds; Engine.Time.Real < end; )
            yield return null;
    }

    protected static string PathOf(Node node)
    {
        string path = "";
        for (var n = node; n is { Parent: { } parent } && n.Get<Canvas>() == null; n = parent)
        {
            int number =
                parent.Children.Count(other => other.Name == n.Name) > 1
                    ? parent.Children.TakeWhile(other => other != n).Count(other => other.Name == n.Name)
                    : -1;
            if (n.Name != "")
                path = $"/{n.Name}{(number < 0 ? "" : $"[{number}]")}{path}";
        }
        return path;
    }

    /// <summary>What a person would notice: windows and words.</summary>
    protected static string Seen() =>
        UISys.Mgr.GetWindow<GameMainUI>()?.GetCurPageIndex()
        + string.Join(
            "\n",
            UISys
                .Mgr.GetAllWindowList()
                .Where(window => window.Visible && window is not GameWorldTip)
                .SelectMany(window => window.Root.AllBelow<Text>(hidden: false).Select(text => text.Content).Prepend(window.name))
        );
}
