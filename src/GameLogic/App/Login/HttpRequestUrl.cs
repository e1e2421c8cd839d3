using System.Text;

namespace GameLogic;

/// <summary>The address of a request: a service and its parameters.</summary>
public sealed class HttpRequestUrl(string? url)
{
    const string Escaped = "&;:<>=?'/\\!#%+$,{}|^[]@\"`";
    string m_params = "";

    public void AddParam(string name, string val) => m_params += (m_params == "" ? "" : "&") + Escape(name) + "=" + Escape(val);

    public string UrlFullPath => m_params == "" ? url ?? "" : url + "?" + m_params;

    public string GetParams() => m_params;

    public void SetParams(string str) => m_params = str;

    /// <summary>The services expect a blank as "+" and lower-case digits.</summary>
    static string Escape(string text)
    {
        var result = new StringBuilder();
        foreach (byte b in Encoding.UTF8.GetBytes(text))
        {
            if (b == ' ')
                result.Append('+');
            else if (b is < 0x20 or > 0x7E || Escaped.Contains((char)b))
                result.Append('%').Append(b.ToString("x2"));
            else
                result.Append((char)b);
        }
        return result.ToString();
    }
}
