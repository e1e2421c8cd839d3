using System.Text;

namespace LocalServer;

/// <summary>
/// What goes wrong is told to a file on the same disk, perhaps, or to a terminal that
/// has been closed. The world goes on when nobody can be told that its disk is full.
/// </summary>
sealed class CalmErrors(TextWriter to) : TextWriter
{
    public override Encoding Encoding => to.Encoding;

    public override void Write(char value) => Write(value.ToString());

    public override void Write(string? value)
    {
        try
        {
            to.Write(value);
        }
        catch (IOException) { }
    }

    public override void WriteLine(string? value) => Write(value + NewLine);
}
