using System.Collections;
using System.Text.Json.Nodes;
using BattleCore;
using ZylFixLib;

namespace ContentBuilder.Skills;

/// <summary>Writes the form that the game reads: values as numbers, fixed-point numbers raw, defaults left out.</summary>
static class SkillWriter
{
    public static string Write(int id, SkillDispData data) =>
        new JsonObject { ["m_skillDispId"] = id, ["m_skillDispData"] = Record(data, new SkillDispData()) }.ToJsonString();

    static JsonObject Record(DDataPropertyBase record, DDataPropertyBase? defaults)
    {
        defaults ??= New(record);
        var json = new JsonObject();
        foreach (var field in DDataPropertyBase.FieldsOf(record.GetType()))
        {
            object? value = field.GetValue(record);
            object? standard = field.GetValue(defaults);
            if (value == null || Equals(value, standard))
                continue;
            var node = value is DDataPropertyBase nested ? Record(nested, standard as DDataPropertyBase) : Value(value);
            // An empty object still says that the record exists, which matters where the default is none.
            if (node is not (JsonObject { Count: 0 } or JsonArray { Count: 0 }) || standard == null)
                json[field.Name] = node;
        }
        return json;
    }

    static JsonNode Value(object value) =>
        value switch
        {
            FP number => Fixed(number),
            TSVector v => new JsonObject
            {
                ["x"] = Fixed(v.x),
                ["y"] = Fixed(v.y),
                ["z"] = Fixed(v.z),
            },
            Enum => Convert.ToInt32(value),
            bool flag => flag,
            string text => text,
            int number => number,
            uint number => number,
            byte number => number,
            IEnumerable list => new JsonArray([
                .. list.Cast<object>().Select(item => item is DDataPropertyBase record ? Record(record, null) : Value(item)),
            ]),
            _ => throw new NotSupportedException(value.GetType().Name),
        };

    static JsonObject Fixed(FP number) => new() { ["_serializedValue"] = number.RawValue };

    static DDataPropertyBase New(DDataPropertyBase record) => (DDataPropertyBase)Activator.CreateInstance(record.GetType())!;
}
