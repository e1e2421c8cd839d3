using System.Text.Json;
using BattleCore;
using ContentBuilder.Core;
using ZylFixLib;

namespace ContentBuilder.Skills;

/// <summary>
/// A skill as authors write it: plain decimals, names of values, only what differs from the default. "mainAttack" marks
/// the skills that a weapon or a sub-skill changes.
/// </summary>
sealed class SkillSource : SkillDispReader
{
    readonly string m_file;
    readonly byte[] m_text;
    readonly List<ContentException> m_faults = [];
    readonly Dictionary<DDataPropertyBase, long> m_places = new(ReferenceEqualityComparer.Instance);

    public SkillSource(string file, byte[] text)
    {
        m_file = file;
        m_text = text;
        try
        {
            (Id, Data) = ReadAsset(text);
        }
        catch (JsonException e)
        {
            m_faults.Add(new ContentException(file, e));
            Data = new SkillDispData();
        }
    }

    public int Id { get; }
    public SkillDispData Data { get; }
    public bool IsMainAttack { get; private set; }
    public IReadOnlyList<ContentException> Faults => m_faults;

    public void Fault(DDataPropertyBase at, string message) => Fault(m_places.GetValueOrDefault(at), message);

    protected override void BeginRecord(DDataPropertyBase record, long position) => m_places[record] = position;

    protected override void Fault(long position, string message) =>
        m_faults.Add(new ContentException(m_file, m_text.AsSpan(0, (int)position).Count((byte)'\n') + 1, message));

    protected override void Unknown(ref Utf8JsonReader reader, string key)
    {
        if (key == "mainAttack" && reader.TokenType is JsonTokenType.True or JsonTokenType.False)
            IsMainAttack = reader.GetBoolean();
        else
            Fault(reader.TokenStartIndex, $"there is no field {key}");
        reader.Skip();
    }

    protected override object? ReadEnum(ref Utf8JsonReader reader, Type type) =>
        reader.TokenType == JsonTokenType.String && Enum.GetNames(type).Contains(reader.GetString())
            ? Enum.Parse(type, reader.GetString()!)
            : null;

    protected override FP? ReadFixed(ref Utf8JsonReader reader) =>
        reader.TokenType == JsonTokenType.Number && reader.TryGetDecimal(out decimal value) && Math.Abs(value) < int.MaxValue
            ? FP.FromRaw((long)decimal.Round(value * FP.L_ONE))
            : null;
}
