using System.Globalization;

namespace GameLogic;

/// <summary>Over each place that carries the player elsewhere: how long he still has to stand there.</summary>
public sealed partial class TeleporterProgressRoot : UIWindowWidget
{
    readonly Dictionary<uint, (TeleporterParam Param, HeadView Bar)> m_items = [];

    protected override void RegisterEvent()
    {
        On(IBattleUI_Event.ShowTeleporterLoadingUI, Begin);
        On(IBattleUI_Event.HideTeleporterLoadingUI, End);
    }

    void Begin(TeleporterParam param)
    {
        var bar = m_items.TryGetValue(param.ItemID, out var known) ? known.Bar : HeadView.Create("TeleporterProgressItem", "HpBarRoot", true);
        if (bar == null) return;
        m_items[param.ItemID] = (param, bar);
        Draw(param, bar);
    }

    void End(uint itemId)
    {
        if (m_items.Remove(itemId, out var item)) item.Bar.Destroy();
    }

    protected override void OnUpdate()
    {
        foreach (var (param, bar) in m_items.Values) Draw(param, bar);
    }

    protected override void OnDestroy()
    {
        foreach (var (_, bar) in m_items.Values) bar.Destroy();
        m_items.Clear();
    }

    static void Draw(TeleporterParam param, HeadView bar)
    {
        float passed = BattleSys.Instance.GetBattleTime() - param.BeginTime;
        bar.Go.Position = UISys.ConvertToUISpace(param.Pos);
        if (bar.Part<Image>("m_imgHp") is { } fill) fill.Fill = Ui.Ratio(passed, param.MaxTime);
        bar.Part<Text>("m_textTime")?.Set(param.MaxTime == 0 ? "0" : string.Create(CultureInfo.InvariantCulture, $"{Math.Max(param.MaxTime - passed, 0):F2}s"));
    }
}
