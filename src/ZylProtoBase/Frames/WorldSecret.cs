using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace ProtoBase;

/// <summary>
/// A word that a game and the world beside it have in common. Loopback ports are open to every user and every web page of the
/// machine; who does not know the word is not answered. The word itself never travels, only proofs made with it.
/// </summary>
public sealed class WorldSecret(string word)
{
    /// <summary>Whoever wants several programs to share a world gives them the same word in this variable.</summary>
    public const string Variable = "JADE_AND_INK_SECRET";

    const string Mark = "proof=";
    const int ProofSize = 12;

    readonly byte[] m_key = Encoding.UTF8.GetBytes(word);

    public static string NewWord() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));

    public byte[] Digest(string what) => HMACSHA256.HashData(m_key, Encoding.UTF8.GetBytes(what));

    /// <summary>The key for frames: as long as the cipher takes.</summary>
    public string FrameKey(string key) => Proof("frames " + key);

    string Proof(string what) => Base64Url.EncodeToString(Digest(what).AsSpan(0, ProofSize));

    /// <summary>It opens what it names, and nothing else: a browser may be given it.</summary>
    public Uri Sign(Uri address)
    {
        string asked = address.PathAndQuery + (address.Query == "" ? '?' : '&');
        return new(address, asked + Mark + Proof(asked));
    }

    /// <param name="asked">Path and query as they came.</param>
    public bool HasSigned(string asked)
    {
        int at = asked.LastIndexOf(Mark, StringComparison.Ordinal);
        return at >= 0
            && CryptographicOperations.FixedTimeEquals(
                Encoding.UTF8.GetBytes(Proof(asked[..at])),
                Encoding.UTF8.GetBytes(asked[(at + Mark.Length)..])
            );
    }
}
