namespace GameLogic;

/// <summary>Three gates lead on in hell. Those beyond the screen's edge are shown there, each with what waits behind it.</summary>
public sealed partial class BattleHellLevelPage : UIWindowWidget
{
    /// <summary>From the edge to the middle of a sign; at the top the bars lie in the way.</summary>
    const float Side = 46,
        Top = 210;

    /// <summary>So high over a gate hangs its own sign.</summary>
    const float Lintel = 80;

    readonly List<(Node Gate, HellGateSign Sign)> m_gates = [];

    protected override void RegisterEvent() => On(IBattleLogic_Event.OnOpenGate, OnOpenGate);

    void OnOpenGate(bool open)
    {
        var level = BattleSys.Instance.GetLevelMgr();
        m_gates.Clear();
        foreach (var sign in (HellGateSign[])[m_front, m_left, m_right])
            sign.Show(false);
        if (!open || !BattleSys.Instance.IsHellLevel || level.IsLastLevel())
            return;
        foreach (var (side, gate) in level.Gates)
        {
            if (side != "" && level.CheckGateTypeIsSame())
                continue;
            var sign = side switch
            {
                "_L" => m_left,
                "_R" => m_right,
                _ => m_front,
            };
            sign.m_imgIcon.Set(HellLevelCfgMgr.Instance.GetHellLevelTypeIcon(level.HellLevelGateType.Behind(side)));
            m_gates.Add((gate, sign));
        }
    }

    protected override void OnUpdate()
    {
        var room = Root.Rect;
        float right = room.X + room.W,
            top = room.Y + room.H;
        foreach (var (gate, sign) in m_gates)
        {
            if (!gate.Alive)
            {
                sign.Show(false);
                continue;
            }
            var at = Root.ToLocal(UISys.ConvertToUISpace(gate.Position));
            bool isSeen = at.X > room.X && at.X < right && at.Y > room.Y && at.Y < top - Lintel;
            sign.Show(!isSeen);
            if (isSeen)
                continue;
            var edge = new Vector3(Math.Clamp(at.X, room.X + Side, right - Side), Math.Clamp(at.Y, room.Y + Side, top - Top), 0);
            sign.Root.LocalPosition = edge;
            sign.m_way.LocalEuler = new(0, 0, MathF.Atan2(at.Y - edge.Y, at.X - edge.X) * 180 / MathF.PI - 90);
        }
    }
}
