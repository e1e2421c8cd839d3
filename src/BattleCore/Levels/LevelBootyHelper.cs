namespace BattleCore;

/// <summary>Draws from drop tables. Every draw counts for the replay.</summary>
public static class LevelBootyHelper
{
    private const byte BootyBoxFunc = (byte)GoodsFuncType.GOODS_FUNCTYPE_BOOTY;

    /// <summary>Boxes in boxes; a box that holds itself ends here.</summary>
    private const int MaxBoxDepth = 16;

    [ThreadStatic]
    private static List<uint>? t_tempList;

    public static List<BootyConfig> RandomBooty(BattleContext context, int level, int bootyId)
    {
        List<BootyConfig>? rows = BootyCfgMgr.Instance.GetBootyConfigByBootyID(bootyId);
        if (rows == null || rows.Count == 0)
            return [];
        switch ((BootyType)rows[0].BootyType)
        {
            case BootyType.BOOTY_TYPE_RAND_ABSOLUTE:
                var taken = new List<BootyConfig>();
                foreach (BootyConfig row in rows)
                {
                    if (IsAllowed(row, level) && context.random.Next(FP.Zero, 10000) < row.RandParam)
                        taken.Add(row);
                }
                return taken;
            case BootyType.BOOTY_TYPE_RAND_REL:
            case BootyType.BOOTY_TYPE_NO_PUTBACK_REL:
                bool putBack = (BootyType)rows[0].BootyType == BootyType.BOOTY_TYPE_RAND_REL;
                return RandomItem(
                    context,
                    rows,
                    (uint)rows[0].AwardCnt,
                    row => IsAllowed(row, level) ? (uint)row.RandParam : 0,
                    _ => putBack
                );
            default:
                return [];
        }
    }

    public static List<BootyConfig> CheckBootyItem(BattleContext context, int level, ref List<BootyConfig> bootyList)
    {
        OpenBoxes(context, level, bootyList, 0);
        return bootyList;
    }

    public static List<T> RandomItem<T>(
        BattleContext context,
        List<T> randomList,
        uint randomNum,
        Func<T, uint> GetWeight,
        Func<T, bool> isPutBackFunc
    )
    {
        List<uint> cumulative = t_tempList ??= [];
        cumulative.Clear();
        uint sum = 0;
        foreach (T item in randomList)
            cumulative.Add(sum += GetWeight(item));

        var result = new List<T>();
        for (uint n = 0; n < randomNum && cumulative.Count > 0; n++)
        {
            FP drawn = context.random.Next(FP.Zero, (FP)(long)sum);
            int index = 0;
            while (index < cumulative.Count && (cumulative[index] == 0 || drawn >= (FP)(long)cumulative[index]))
                index++;
            if (index == cumulative.Count)
                continue;
            T item = randomList[index];
            result.Add(item);
            if (isPutBackFunc(item))
                continue;
            uint weight = GetWeight(item);
            for (int i = index + 1; i < cumulative.Count; i++)
            {
                if (cumulative[i] != 0)
                    cumulative[i] -= weight;
            }
            cumulative[index] = 0;
            sum -= weight;
        }
        return result;
    }

    private static bool IsAllowed(BootyConfig row, int level) =>
        (row.MinLevel < 1 || level >= row.MinLevel) && (row.MaxLevel < 1 || level <= row.MaxLevel);

    private static void OpenBoxes(BattleContext context, int level, List<BootyConfig> bootyList, int depth)
    {
        for (int i = bootyList.Count - 1; i >= 0; i--)
        {
            BootyConfig row = bootyList[i];
            if (ItemConfigMgr.Instance.GetGoodsConfig(row.ItemID) is not { Func: { FuncValue: BootyBoxFunc } func })
                continue;
            for (int n = 0; n < row.ItemCnt && depth < MaxBoxDepth; n++)
            {
                List<BootyConfig> content = RandomBooty(context, level, func.ArrFuncParam[0]);
                OpenBoxes(context, level, content, depth + 1);
                bootyList.AddRange(content);
            }
            bootyList.RemoveAt(i);
        }
    }
}
