using ResDef;

namespace BattleRun;

/// <summary>What has happened in a trial, to the hero and by him and those who help him.</summary>
public sealed class Measure
{
    /// <summary>What shows now and then only, or elsewhere, is read from him. Attack speed is the seconds of a strike.</summary>
    static readonly (ActorAttrDataType Type, string Name, bool IsBetter)[] s_attributes =
    [
        (ActorAttrDataType.MaxHp, "health", true),
        (ActorAttrDataType.AttackSpeed, "length of a strike", false),
        (ActorAttrDataType.CritAtkRatio, "critical rate", true),
        (ActorAttrDataType.DodgeRatio, "dodge rate", true),
        (ActorAttrDataType.HitRatio, "hit rate", true),
        (ActorAttrDataType.BlockDamageRatio, "block rate", true),
        (ActorAttrDataType.PickUpRange, "reach for light", true),
    ];

    public double Dealt,
        Taken,
        Healed;
    public int Strikes;

    /// <summary>Steps of the floor: the hero's, and how far foes were thrown.</summary>
    public double Walked,
        Pushed;

    /// <summary>Seconds of all foes together in which they could not walk or strike; in which they walked slower, by how much.</summary>
    public double Held,
        Slowed;

    /// <summary>Seconds in which the hero was held himself, and in which he lay there.</summary>
    public double Bound,
        Down;

    readonly double[] m_attributes = new double[s_attributes.Length];
    HashCode m_course;
    int m_frames;

    /// <summary>Of all that happened, frame by frame: two heroes who fared alike have the same.</summary>
    public int Course { get; private set; }

    public void Mark(BattleCore.ActorEntity hero)
    {
        m_frames++;
        for (int i = 0; i < m_attributes.Length; i++)
        {
            double value = hero.ActorData.AttrData.Seen(s_attributes[i].Type);
            m_attributes[i] += value;
            m_course.Add(value);
        }
        m_course.Add((Dealt, Strikes, Taken, Healed, Walked, Pushed));
        m_course.Add((Held, Slowed, Bound, Down, (long)hero.ActorData.HP, hero.ActorData.Shield + hero.ActorData.ShieldNew));
    }

    public Measure Close()
    {
        Course = m_course.ToHashCode();
        return this;
    }

    /// <summary>Each with its name, and whether more of it is better for the hero.</summary>
    public IEnumerable<(string Name, double Value, bool IsBetter)> Figures =>
        [
            ("damage", Dealt, true),
            ("strikes", Strikes, true),
            ("seconds held", Held, true),
            ("seconds slowed", Slowed, true),
            ("thrown back", Pushed, true),
            ("damage taken", Taken, false),
            ("healing", Healed, true),
            ("way", Walked, true),
            ("seconds held himself", Bound, false),
            ("seconds down", Down, false),
            .. s_attributes.Select((attribute, i) => (attribute.Name, m_attributes[i] / Math.Max(1, m_frames), attribute.IsBetter)),
        ];
}
