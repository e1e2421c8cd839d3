using System.Text.Json.Serialization;
using LocalServer.Features;

namespace LocalServer.Players;

/// <summary>Pieces with numbers of their own, apart from the ordinary gear.</summary>
abstract class PieceBag
{
    public List<Piece> Pieces { get; set; } = [];
    public uint LastGid { get; set; }

    /// <summary>Pieces that the client has not heard of yet.</summary>
    [JsonIgnore]
    public HashSet<uint> Changed { get; } = [];

    public void Add(Piece piece)
    {
        piece.Gid = ++LastGid;
        Pieces.Add(piece);
        Changed.Add(piece.Gid);
    }

    public Refusal On(uint gid, Func<Piece, Refusal> rule)
    {
        if (Pieces.Find(piece => piece.Gid == gid) is not { } piece)
            return Refusal.WrongState;
        var refusal = rule(piece);
        if (refusal == Refusal.None)
            Changed.Add(gid);
        return refusal;
    }
}
