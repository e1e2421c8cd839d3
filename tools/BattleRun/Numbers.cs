using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;
using BattleCore;
using ZylFixLib;

namespace BattleRun;

/// <summary>What a promise comes from; 0 is none.</summary>
public readonly record struct Origin(uint Card = 0, uint Skill = 0, int State = 0);

/// <summary>Numbers that texts name in digits, and whether any row or skill file behind them knows these.</summary>
public static partial class Numbers
{
    /// <summary>Those that nothing knows.</summary>
    public static IEnumerable<string> Unknown(Promise promise)
    {
        var known = new HashSet<double>();
        var seen = new HashSet<object>();
        foreach (var origin in promise.Origins)
            Add(origin);
        return new[] { promise.Text.Chinese, promise.Text.English }
            .SelectMany(text => Number().Matches(text))
            .Where(named =>
            {
                double number = double.Parse(named.Groups[1].Value, CultureInfo.InvariantCulture);
                return !known.Any(value => named.Groups[2].Length > 0 ? IsShare(number / 100, value) : IsNumber(number, value));
            })
            .Select(named => named.Value)
            .Distinct();

        void Add(Origin origin)
        {
            if (SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(origin.Card) is { } card)
                Add(
                    (ResDef.RandomSkillType)card.Type == ResDef.RandomSkillType.BuffIDType
                        ? new(State: (int)card.BuffID)
                        : new(Skill: (uint)card.SkillID)
                );
            if (BuffConfigMgr.Instance.GetBuffConfig(origin.State) is { } state)
                Read(state.listAttrConfig);
            if (SkillConfigMgr.Instance.GetSkillBaseConfig(origin.Skill) is { } skill)
            {
                Read(skill);
                Read(SkillDispConfigMgr.Instance.GetSkillDispData((int)skill.SkillDispID));
            }
            if (SkillConfigMgr.Instance.GetSubSkillAttrConfig(origin.Skill, 1) is { } change)
                Read(change);
        }

        // all numbers, however deep they stand; some of them name states
        void Read(object? value)
        {
            switch (value)
            {
                case null or string or bool or Enum:
                    return;
                case FP or IConvertible:
                    double number = value is FP exact ? (double)exact : Convert.ToDouble(value, CultureInfo.InvariantCulture);
                    if (known.Add(number) && number is > 0 and < int.MaxValue)
                        Add(new(State: (int)number));
                    return;
                case IEnumerable many:
                    foreach (object? one in many)
                        Read(one);
                    return;
                default:
                    if (seen.Add(value))
                        foreach (var field in value.GetType().GetFields())
                            if (!field.IsStatic)
                                Read(field.GetValue(value));
                    return;
            }
        }
    }

    /// <summary>As a share, or as one more than all, in ten thousandths, or as what a shorter strike makes of the pace.</summary>
    static bool IsShare(double share, double value) =>
        Math.Abs(share - Math.Abs(value)) < 0.0001
        || Math.Abs(1 + share - value) < 0.0001
        || Math.Abs(share - value / 10000) < 0.0001
        || value is > -1 and < 0 && Math.Abs(share - (1 / (1 + value) - 1)) < 0.0025;

    /// <summary>As it is, or as one in so many.</summary>
    static bool IsNumber(double number, double value) => value == number || value is > 0 and < 1 && Math.Round(1 / value) == number;

    [GeneratedRegex(@"(\d+(?:\.\d+)?)(%?)")]
    private static partial Regex Number();
}
