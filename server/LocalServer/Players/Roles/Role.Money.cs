using System.Text.Json.Serialization;

namespace LocalServer.Players;

// What the role pays with.
sealed partial class Role
{
    public uint Diamond { get; set; } = 100;
    public uint Gold { get; set; } = 500;
    public uint Stamina { get; set; } = 60;
    public uint LastStaminaTime { get; set; }

    /// <summary>All other currencies.</summary>
    public Dictionary<CurrencyType, uint> Purse { get; set; } = [];

    /// <summary>Those of the purse that the client has not heard of yet.</summary>
    [JsonIgnore]
    public HashSet<CurrencyType> ChangedMoney { get; } = [];

    public uint Held(CurrencyType type) =>
        type switch
        {
            CurrencyType.CURRENCY_DIAMOND => Diamond,
            CurrencyType.CURRENCY_GOLD => Gold,
            CurrencyType.CURRENCY_STMA => Stamina,
            _ => Purse.GetValueOrDefault(type),
        };

    public void Earn(CurrencyType type, uint count) => Set(type, (uint)Math.Min(uint.MaxValue, (ulong)Held(type) + count));

    /// <summary>False, and nothing happens, when there is not enough.</summary>
    public bool Pay(CurrencyType type, long count)
    {
        if (count < 0 || Held(type) < count)
            return false;
        uint paid = (uint)count;
        Set(type, Held(type) - paid);
        if (type == CurrencyType.CURRENCY_GOLD)
            Did(Deed.SpendGold, paid);
        else if (type == CurrencyType.CURRENCY_DIAMOND)
            Did(Deed.SpendDiamonds, paid);
        else if (type == CurrencyType.CURRENCY_STMA)
            Did(Deed.SpendStamina, paid);
        return true;
    }

    void Set(CurrencyType type, uint value)
    {
        switch (type)
        {
            case CurrencyType.CURRENCY_DIAMOND:
                Diamond = value;
                break;
            case CurrencyType.CURRENCY_GOLD:
                Gold = value;
                break;
            case CurrencyType.CURRENCY_STMA:
                Stamina = value;
                break;
            default:
                Purse[type] = value;
                ChangedMoney.Add(type);
                break;
        }
    }
}
