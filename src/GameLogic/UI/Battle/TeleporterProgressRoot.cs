using System.Globalization;

namespace GameLogic;

/// <summary>Over each place that carries the player elsewhere: how long he still has to stand there.</summary>
public sealed partial class TeleporterProgressRoot : UIWindowWidget
{
    sealed class Bar(HeadView view)
    {
        readonly Image? m_imgHp = view.Part<Image>("m_imgHp");
        readonly Text? m_textTime = view.Part<Text>("m_textTime");
        int m_tenths = -1;

        public TeleporterParam Param = null!;

        public void Draw()
        {
            float passed = BattleSys.Instance.GetBattleTime() - Param.BeginTime;
            view.Go.Position = UISys.ConvertToUISpace(Param.Pos);
            if (m_imgHp != null)
                m_imgHp.Fill = Ui.Ratio(passed, Param.MaxTime);
            int tenths = (int)MathF.Ceiling(Math.Max(Param.MaxTime - passed, 0) * 10);
            if (tenths == m_tenths)
                return;
            m_tenths = tenths;
            m_textTime?.Set(string.Create(CultureInfo.InvariantCulture, $"{tenths / 10f:F1}s"));
        }

        public void Destroy() => view.Destroy();
    }

    readonly Dictionary<uint, Bar> m_items = [];

    protected override void RegisterEvent()
    {
        On(IBattleUI_Event.ShowTeleporterLoadingUI, Begin);
        On(IBattleUI_Event.HideTeleporterLoadingUI, End);
    }

    void Begin(TeleporterParam param)
    {
        if (!m_items.TryGetValue(param.ItemID, out var bar))
        {
            if (HeadView.Create("TeleporterProgressItem", "HpBarRoot", true) is not { } view)
                return;
            m_items.Add(param.ItemID, bar = new(view));
        }
        bar.Param = param;
        bar.Draw();
    }

    void End(uint itemId)
    {
        if (m_items.Remove(itemId, out var bar))
            bar.Destroy();
    }

    protected override void OnUpdate()
    {
        foreach (var bar in m_items.Values)
            bar.Draw();
    }

    protected override void OnDestroy()
    {
        foreach (var bar in m_items.Values)
            bar.Destroy();
        m_items.Clear();
    }
}
