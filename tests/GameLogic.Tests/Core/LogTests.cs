using GameLogic;
using Xunit;

/// <summary>The log is one for the whole program: nothing else runs meanwhile.</summary>
[CollectionDefinition("log", DisableParallelization = true)]
public class LogCollection;

[Collection("log")]
public class LogTests
{
    sealed class Lines : IDLogHandler
    {
        public readonly List<DLogEvent> All = [];

        public void Log(DLogEvent dLogEvent) => All.Add(dLogEvent);
    }

    [Fact]
    public void A_broken_invariant_is_logged_and_raised()
    {
        var lines = new Lines();
        DLogger.SetLogHandler(lines);
        try
        {
            DLogger.SetLevel((uint)(DLogLevel.WARNING | DLogLevel.FATAL));
            lines.All.Clear();
            var error = Assert.Throws<InvalidOperationException>(() => DLogger.Fatal("row {0} of {1}", 3, "table"));
            Assert.Equal("row 3 of table", error.Message);
            Assert.EndsWith("row 3 of table", Assert.Single(lines.All).Message);
            Assert.StartsWith("assert failed\n", Assert.Throws<InvalidOperationException>(() => DLogger.Assert(false)).Message);

            lines.All.Clear();
            DLogger.EditorFatal("a text with {braces}");
            Assert.Equal(DLogLevel.WARNING, Assert.Single(lines.All).Level);

            DLogger.SetLevel(0);
            lines.All.Clear();
            DLogger.Fatal("unheard");
            DLogger.Assert(false);
            Assert.Empty(lines.All);
        }
        finally
        {
            DLogger.SetLevel(0);
        }
    }
}
