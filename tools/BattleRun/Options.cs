using System.Globalization;

namespace BattleRun;

/// <summary>What was asked for is not there, or not a number: told in one sentence.</summary>
public sealed class UsageException(string message) : Exception(message);

/// <summary>Words behind the name of the program: first what to do, then options, each with its value behind it.</summary>
public sealed class Options(string[] args)
{
    public const string Content = "--content";

    /// <summary>Up to the first option.</summary>
    public string[] Words { get; } = [.. args.TakeWhile(arg => !arg.StartsWith("--", StringComparison.Ordinal))];

    public bool Has(string name) => args.Contains(name);

    public string? Text(string name) => Array.IndexOf(args, name) is >= 0 and var at ? args.ElementAtOrDefault(at + 1) : null;

    public int? Number(string name) => Text(name) is { } text ? (int)ToNumber(text) : null;

    public int Number(string name, int otherwise) => Number(name) ?? otherwise;

    public static uint ToNumber(string text) =>
        uint.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out uint number) && number <= int.MaxValue
            ? number
            : throw new UsageException($"'{text}' is no number");
}
