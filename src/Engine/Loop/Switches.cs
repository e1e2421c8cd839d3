using System.Globalization;

namespace Engine;

/// <summary>The engine's own switches, taken out of the command line.</summary>
readonly record struct Switches(AppOptions Options, string? Script, bool Hasty, int? Seed)
{
    public static Switches Read(AppOptions options, ReadOnlySpan<string> args)
    {
        string? script = null;
        int? seed = null;
        var hasty = false;
        for (var i = 0; i < args.Length; i++)
        {
            var value = i + 1 < args.Length ? args[i + 1] : null;
            switch (args[i])
            {
                case "--headless":
                    options = options with { Mode = AppMode.Headless };
                    continue;
                case "--hidden":
                    options = options with { Mode = AppMode.Hidden };
                    continue;
                case "--hasty":
                    hasty = true;
                    continue;
                case "--play" when value is not null:
                    script = value;
                    break;
                case "--content" when value is not null:
                    options = options with { Content = value };
                    break;
                case "--data" when value is not null:
                    options = options with { Data = value };
                    break;
                case "--seed" when int.TryParse(value, CultureInfo.InvariantCulture, out var number):
                    seed = number;
                    break;
                case "--screen" when Size(value) is var (width, height):
                    options = options with { Width = width, Height = height };
                    break;
                default:
                    continue;
            }
            i++;
        }
        return new(options, script, hasty, seed);
    }

    static (int, int)? Size(string? text)
    {
        var parts = text?.Split('x');
        return parts is [var w, var h] && int.TryParse(w, out var width) && int.TryParse(h, out var height) && width > 0 && height > 0
            ? (width, height)
            : null;
    }
}
