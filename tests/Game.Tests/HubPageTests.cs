namespace Game.Tests;

[Collection("game")]
public class HubPageTests
{
    [Fact]
    public void Every_button_of_every_page_can_be_pressed()
    {
        GameRun.Enter("pages");
        FuncOpenMgr.Instance.CheckOpenList([.. Enumerable.Range(1, 500).Select(i => (uint)i)]);
        Dev.Step(5);
        var faults = new List<string>();
        foreach (var type in Enum.GetValues<GameMainButton>())
        {
            if (UISys.Mgr.GetWindow<GameMainUI>() is not { } hub)
            {
                faults.Add($"{type}: no hub");
                break;
            }
            if (hub.GetChildPage(type) is not { } page)
                continue;
            hub.JumpPage(type);
            Dev.Step(60);
            if (!page.Visible)
                faults.Add($"{type}: not in view");
            foreach (var text in page.Root.AllBelow<Text>())
            {
                var room = text.Node.Rect;
                float shrunk = text.FitMax > 0 ? (float)text.FitMin / text.Size : 1;
                if (text.Node.Shown && text.Content != "" && text.Preferred(room.W / shrunk).Y * shrunk > room.H + 2)
                    faults.Add($"{type}: no room for {text.Node.Name} '{text.Content}' in {room.Size}");
            }
            foreach (var button in page.Root.AllBelow<Button>().ToArray())
            {
                if (button is not { Alive: true, Interactable: true } || !button.Node.Shown)
                    continue;
                int before = Dev.Faults.Count;
                string path = button.Node.Path;
                if (path.Contains("m_btnEnter"))
                    continue;
                int windows = UISys.Mgr.GetAllWindowList().Count;
                button.Clicked.Raise();
                Dev.Step(3);
                faults.AddRange(Dev.Faults.Skip(before).Select(fault => $"{type} {path}: {fault.Text}"));
                foreach (var other in UISys.Mgr.GetAllWindowList().ToArray())
                    if (other is not (GameMainUI or MainLoginUI))
                        UISys.Mgr.CloseWindow(other);
                Dev.Step(1);
            }
        }
        GameRun.Leave();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }
}
