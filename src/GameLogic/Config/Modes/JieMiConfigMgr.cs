/*
 * Gives out puzzle boards by id and a few common settings that share one table of integer
 * arguments. The typed getters pass through TryGet, which reports whether the row exists, and then
 * convert the argument where another type is wanted.
 */
namespace GameLogic;

/// <summary>The boards of the walkway puzzle.</summary>
public sealed class JieMiConfigMgr : Singleton<JieMiConfigMgr>
{
    /// <summary>
    /// The values are row IDs in the common table, counting on from 1 to 4, so a member inserted in
    /// the middle would shift those after it onto other rows.
    /// </summary>
    enum Setting : uint
    {
        PetModel = 1,
        Duration,
        Interval,
        FadeOutTime,
    }

    readonly ResDictionary<uint, JieMiConfig> m_dictConfig = new(row => row.ID);
    readonly ResDictionary<uint, JieMiCommonConfig> m_dictCommonConfig = new(row => row.ID);

    public JieMiConfig? GetJieMiConfig(uint id) => m_dictConfig[id];

    public bool TryGetPetModelID(out uint model)
    {
        bool known = TryGet(Setting.PetModel, out int arg);
        model = (uint)arg;
        return known;
    }

    /// <summary>Seconds for which somebody calls, and for which he is silent.</summary>
    public bool TryGetDuration(out int seconds) => TryGet(Setting.Duration, out seconds);

    public bool TryGetInverval(out int seconds) => TryGet(Setting.Interval, out seconds);

    public bool TryGetFadeOutTime(out float speed)
    {
        bool known = TryGet(Setting.FadeOutTime, out int arg);
        speed = arg;
        return known;
    }

    /// <summary>
    /// The result tells whether the row exists, not whether its value is useful: a row holding 0
    /// gives true, a missing row gives false with arg set to 0.
    /// </summary>
    bool TryGet(Setting id, out int arg)
    {
        var row = m_dictCommonConfig[(uint)id];
        arg = row?.Arg ?? 0;
        return row != null;
    }
}
