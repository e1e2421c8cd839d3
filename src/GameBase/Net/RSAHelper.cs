using System.Security.Cryptography;
using System.Text;

namespace GameBase;

/// <summary>
/// Wraps the queries of editions that ask for it. Without keys, or with a text that does not fit them, nothing is changed.
/// </summary>
public static class RSAHelper
{
    const int PaddingSize = 11;

    /// <summary>The key pair of the operator's services, as XML; a setting, never part of the program.</summary>
    public static string PublicKey { get; set; } = "";
    public static string PrivateKey { get; set; } = "";

    /// <summary>
    /// A query as this edition sends it. Where there is a key it
    /// never goes out readable: a broken one leaves nothing of it.
    /// </summary>
    public static string Wrap(string query)
    {
        if (!BaseConfigInfo.IsEncrpHttpRequest)
            return query;
        string wrapped = SubRSAEncrypt(query);
        return PublicKey != "" && wrapped == query ? "" : wrapped;
    }

    /// <summary>What a reply says in this edition.</summary>
    public static string Unwrap(string reply) => BaseConfigInfo.IsEncrpHttpRequest ? SubRSADecrypt(reply) : reply;

    public static string SubRSAEncrypt(string source) => OrSame(source, PublicKey, SubRSAEncrypt);

    public static string SubRSADecrypt(string result) => OrSame(result, PrivateKey, SubRSADecrypt);

    static string OrSame(string text, string key, Func<string, string, string> change)
    {
        if (key == "")
            return text;
        try
        {
            return change(key, text);
        }
        catch (Exception e) when (e is CryptographicException or FormatException or ArgumentException)
        {
            return text;
        }
    }

    public static string SubRSAEncrypt(string xmlPublicKey, string enptStr)
    {
        using var rsa = Load(xmlPublicKey);
        var blocks = Encoding.UTF8.GetBytes(enptStr).Chunk(rsa.KeySize / 8 - PaddingSize).DefaultIfEmpty([]);
        return Convert.ToBase64String([.. blocks.SelectMany(b => rsa.Encrypt(b, RSAEncryptionPadding.Pkcs1))]);
    }

    public static string SubRSADecrypt(string xmlPrivateKey, string enptStr)
    {
        using var rsa = Load(xmlPrivateKey);
        var blocks = Convert.FromBase64String(enptStr).Chunk(rsa.KeySize / 8);
        return Encoding.UTF8.GetString([.. blocks.SelectMany(b => rsa.Decrypt(b, RSAEncryptionPadding.Pkcs1))]);
    }

    static RSA Load(string xml)
    {
        var rsa = RSA.Create();
        rsa.FromXmlString(xml);
        return rsa;
    }
}
