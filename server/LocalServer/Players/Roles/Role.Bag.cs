using System.Text.Json.Serialization;

namespace LocalServer.Players;

// What the role carries. A stack of goods goes by its item's id, a piece of equipment by a number of its own.
sealed partial class Role
{
    const uint ReedBlade = 110001,
        FogCape = 120001;

    /// <summary>Goods by id.</summary>
    public Dictionary<uint, int> Items { get; set; } = [];
    public List<Piece> Pieces { get; set; } =
    [
        new()
        {
            Gid = 1,
            Id = ReedBlade,
            IsWorn = true,
        },
        new()
        {
            Gid = 2,
            Id = FogCape,
            IsWorn = true,
        },
    ];
    public uint LastGid { get; set; } = 2;

    /// <summary>What the client has not heard of yet.</summary>
    [JsonIgnore]
    public HashSet<uint> ChangedItems { get; } = [];

    [JsonIgnore]
    public bool HasGearChanged { get; set; }

    /// <summary>Attributes that the client has been told of: what falls to nothing must be said, too.</summary>
    [JsonIgnore]
    public HashSet<ActorAttrDataType> ToldAttributes { get; } = [];

    /// <summary>Power that went with them: a level or a title changes it, too, without any gear.</summary>
    [JsonIgnore]
    public ulong ToldPower { get; set; }

    public void ForgetChanges()
    {
        ChangedItems.Clear();
        HasGearChanged = false;
    }

    public IEnumerable<Piece> Worn => Pieces.Where(piece => piece.IsWorn);

    public Piece? PieceOf(uint gid) => Pieces.Find(piece => piece.Gid == gid);

    public bool Has(uint item, long count) => Items.GetValueOrDefault(item) >= count;

    /// <summary>More of it, or less for a negative count.</summary>
    public void Add(uint item, int count)
    {
        if (count == 0)
            return;
        long left = Items.GetValueOrDefault(item) + (long)count;
        if (left > 0)
            Items[item] = (int)Math.Min(int.MaxValue, left);
        else
            Items.Remove(item);
        ChangedItems.Add(item);
    }

    /// <summary>False, and nothing happens, when there is not enough.</summary>
    public bool Pay(uint item, long count)
    {
        if (count < 0 || !Has(item, count))
            return false;
        Add(item, -(int)count);
        return true;
    }

    /// <summary>Goods and money together, or neither.</summary>
    public bool Pay(uint item, long count, CurrencyType money, long price) => Has(item, count) && Pay(money, price) && Pay(item, count);

    public bool Pay(Price price) =>
        price.Stuff == 0
            ? Pay(price.Item, price.Count, price.Money, price.Sum)
            : Held(price.Stuff) >= price.Count && Pay(price.Money, price.Sum) && Pay(price.Stuff, price.Count);

    public Piece Add(Piece piece)
    {
        piece.Gid = ++LastGid;
        Pieces.Add(piece);
        Changed(piece);
        return piece;
    }

    public void Remove(Piece piece)
    {
        Pieces.Remove(piece);
        Changed(piece);
    }

    public void Changed(Piece piece)
    {
        ChangedItems.Add(piece.Gid);
        HasGearChanged = true;
    }
}
