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

    /// <summary>Puts a piece on in place of the worn one of its kind, whose levels pass on to it.</summary>
    /// <param name="row">Kind of a piece and the level that its wearer needs; null for what no table knows.</param>
    public Refusal Wear(Piece piece, int level, Func<Piece, (int Kind, int Level)?> row)
    {
        if (piece.IsWorn || row(piece) is not { } own)
            return Refusal.WrongState;
        if (level < own.Level)
            return Refusal.NotAllowed;
        foreach (var other in Pieces.Where(other => other.IsWorn && row(other)?.Kind == own.Kind))
        {
            piece.Follow(other);
            Changed.Add(other.Gid);
        }
        (piece.IsWorn, piece.IsNew) = (true, false);
        return Refusal.None;
    }
}
