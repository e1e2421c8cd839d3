using System.Globalization;

namespace ContentBuilder.Pictures;

/// <summary>What a layer is made of and how it is worked: "gold b4 sh.5" is gold with a bevel of 4 units and half a shadow.</summary>
sealed class Look
{
    static readonly HashSet<string> s_options = [.. "b x g h sh f k in z n r v t tc y foot burnt own stars wisp glow seas fade".Split(' ')];

    readonly Dictionary<string, float> m_numbers = [];

    public string Material { get; private init; } = "flat";

    public float this[string option, float otherwise] => m_numbers.GetValueOrDefault(option, otherwise);

    public bool Has(string option) => m_numbers.ContainsKey(option);

    /// <summary>A thing of its own, not a mark or a light on what lies below.</summary>
    public bool IsSolid => Material is not ("light" or "shade" or "glow" or "cut" or "gap") && !Has("in");

    /// <summary>For the same shape in another size.</summary>
    public Look Scaled(float size)
    {
        var look = new Look { Material = Material };
        foreach (var (option, number) in m_numbers)
            look.m_numbers[option] = option is "b" or "f" ? number * size : number;
        if (!Has("b"))
            look.m_numbers["b"] = 3 * size;
        return look;
    }

    /// <summary>Null when a word is neither a material nor an option.</summary>
    public static Look? Read(string text, IReadOnlySet<string> materials)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var look = new Look { Material = words.FirstOrDefault(materials.Contains) ?? "flat" };
        foreach (string word in words.Where(w => w != look.Material))
        {
            int letters = word.TakeWhile(char.IsLetter).Count();
            float number = 1;
            if (
                !s_options.Contains(word[..letters])
                || letters < word.Length && !float.TryParse(word.AsSpan(letters), CultureInfo.InvariantCulture, out number)
            )
                return null;
            look.m_numbers[word[..letters]] = number;
        }
        return look;
    }
}
