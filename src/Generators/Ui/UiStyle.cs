using System.Globalization;
using System.Text.RegularExpressions;

namespace GameLogic;

/// <summary>What the words of a line say.</summary>
public sealed class UiStyle
{
    public string W = "",
        H = "",
        Place = "",
        Flow = "",
        Look = "",
        Color = "",
        Dark = "",
        Bottom = "",
        Outline = "",
        Modal = "";
    public float X,
        Y,
        Scale = 1;
    public int Gap,
        PerRow,
        PadX,
        PadY,
        Font,
        Order,
        Most;
    public bool Hide,
        On,
        Off,
        List,
        Inset,
        Slot,
        Top,
        Serif,
        Bold,
        OneLine,
        Some,
        Snug;

    static readonly Regex s_word = new(
        @"^((?<w>\d+|\*)?x(?<h>\d+|\*)?|(?<at>[tb]?[lr]|[tbc])|(?<x>-?\d+),(?<y>-?\d+)|(?<flow>[vh]|ring)(?<gap>-?\d+)|g(?<per>\d+):(?<gap>-?\d+)"
            + @"|p(?<px>\d+)(,(?<py>\d+))?|f(?<f>\d+)|max(?<most>\d+)|s(?<s>\d?\.\d+)|z(?<z>-?\d+)|\#(?<c>[0-9a-fA-F]{6,8})(>(?<low>[0-9a-fA-F]{6,8}))?(/(?<o>[0-9a-fA-F]{6}))?(\|(?<dark>[0-9a-fA-F]{6,8}))?|@(?<look>[\w-]+)"
            + @"|(?<flag>hide|on|off|list|inset|slot|serif|bold|oneline|some|snug|WindowTop)"
            + @"|(?<modal>NormalType|TransparentType|NormalHaveClose|TransparentHaveClose|NoneType))$"
    );

    /// <summary>The same, but so high. Others may share these words.</summary>
    public UiStyle Tall(int height)
    {
        var own = (UiStyle)MemberwiseClone();
        own.H = height.ToString(CultureInfo.InvariantCulture);
        return own;
    }

    /// <summary>The same, drawn larger or smaller.</summary>
    public UiStyle Sized(float scale)
    {
        var own = (UiStyle)MemberwiseClone();
        own.Scale = scale;
        return own;
    }

    /// <summary>The same, on another ground.</summary>
    public UiStyle Upon(string look)
    {
        var own = (UiStyle)MemberwiseClone();
        own.Look = look;
        return own;
    }

    /// <summary>False for a word that the language does not know.</summary>
    public bool Add(string word)
    {
        var m = s_word.Match(word);
        if (!m.Success || word == "x")
            return false;
        string G(string group) => m.Groups[group].Value;
        int I(string group) => int.Parse(G(group), CultureInfo.InvariantCulture);

        if (G("w") != "")
            W = G("w");
        if (G("h") != "")
            H = G("h");
        if (G("at") != "")
            Place = G("at");
        if (G("x") != "")
            (X, Y) = (I("x"), I("y"));
        if (G("gap") != "")
        {
            Flow = G("per") != "" ? "g" : G("flow");
            Gap = I("gap");
            PerRow = G("per") != "" ? I("per") : 0;
        }
        if (G("px") != "")
        {
            PadX = I("px");
            PadY = G("py") != "" ? I("py") : PadX;
        }
        if (G("f") != "")
            Font = I("f");
        if (G("most") != "")
            Most = I("most");
        if (G("s") != "")
            Scale = float.Parse(G("s"), CultureInfo.InvariantCulture);
        if (G("z") != "")
            Order = I("z");
        if (G("c") != "")
        {
            Color = G("c");
            Dark = G("dark");
            Bottom = G("low");
            if (G("o") != "")
                Outline = G("o");
        }
        if (G("look") != "")
            Look = G("look");
        if (G("modal") != "")
            Modal = word;
        switch (G("flag"))
        {
            case "hide":
                Hide = true;
                break;
            case "on":
                On = true;
                break;
            case "off":
                Off = true;
                break;
            case "list":
                List = true;
                break;
            case "inset":
                Inset = true;
                break;
            case "slot":
                Slot = true;
                break;
            case "serif":
                Serif = true;
                break;
            case "bold":
                Bold = true;
                break;
            case "oneline":
                OneLine = true;
                break;
            case "some":
                Some = true;
                break;
            case "snug":
                Snug = true;
                break;
            case "WindowTop":
                Top = true;
                break;
        }
        return true;
    }
}
