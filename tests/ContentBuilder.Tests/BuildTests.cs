using ContentBuilder.Core;

namespace ContentBuilder.Tests;

public sealed class BuildTests : FolderTest
{
    [Fact]
    public void OnlyWhatHasChangedIsMadeAndWhatIsNoLongerWrittenGoes()
    {
        Assert.Equal((true, 2), Make("a b", "c"));
        Assert.Equal((true, 0), Make("a b", "c"));
        Assert.Equal((true, 1), Make("a", "c"));
        Assert.Equal(["a", "c"], Files());
    }

    [Theory]
    [InlineData("fault", 1)]
    [InlineData("unreadable", 0)]
    public void AfterAFaultTheOtherJobsKeepTheirFilesAndLeftoversStillGo(string fault, int madeMeanwhile)
    {
        Make("a b", "c");
        Assert.Equal((false, madeMeanwhile), Make(fault, "d"));
        Assert.Equal((true, 2 - madeMeanwhile), Make("a", "d"));
        Assert.Equal(["a", "d"], Files());
    }

    [Fact]
    public void TwoThingsOfOneNameAreRefusedAndMadeAgain()
    {
        var shelf = new Shelf(Path.Combine(Folder, "shelf"));
        Assert.Equal((false, 2), Make(shelf, "a b", "b c"));
        Assert.Equal((true, 2), Make(shelf, "a b", "c"));
        Assert.Equal(["a", "b", "c"], Files());
    }

    [Fact]
    public void AnotherCheckoutTakesWhatHasBeenMadeFromTheSame()
    {
        var shelf = new Shelf(Path.Combine(Folder, "shelf"));
        File.WriteAllText(Path.Combine(Folder, "0.txt"), "a b");
        File.WriteAllText(Path.Combine(Folder, "1.txt"), "c");
        (int, string) Run(string folder)
        {
            var room = new Words();
            Assert.True(new Build(new Sources(Folder), Path.Combine(Folder, folder), TextWriter.Null, shelf).Run([room]));
            return (room.Made, File.ReadAllText(Path.Combine(Folder, folder, "b")));
        }
        Assert.Equal([(2, "b"), (0, "b"), (0, "b")], [Run("first"), Run("second"), Run("second")]);
    }

    /// <summary>Two jobs that write a file for each word of their source.</summary>
    (bool Built, int Made) Make(params string[] texts) => Make(null, texts);

    (bool Built, int Made) Make(Shelf? shelf, params string[] texts)
    {
        for (int i = 0; i < texts.Length; i++)
            File.WriteAllText(Path.Combine(Folder, $"{i}.txt"), texts[i]);
        var room = new Words();
        return (new Build(new Sources(Folder), Path.Combine(Folder, "out"), TextWriter.Null, shelf).Run([room]), room.Made);
    }

    string[] Files() =>
        [.. Directory.GetFiles(Path.Combine(Folder, "out")).Select(f => Path.GetFileName(f)!).Where(f => f != "manifest.json").Order()];

    sealed class Words : IRoom
    {
        public int Made;
        public string Name => "Words";

        public IEnumerable<Job> Jobs(Sources sources)
        {
            foreach (string file in (string[])["1.txt", "0.txt"])
            {
                if (sources.Text(file) == "unreadable")
                    throw new ContentException(file, 1, "unreadable");
                yield return new($"Words {file}", [file], output =>
                {
                    foreach (string word in sources.Text(file).Split(' '))
                        if (word == "fault")
                            throw new ContentException(file, 1, "fault");
                        else
                            output.Write(word, word);
                    Interlocked.Increment(ref Made);
                });
            }
        }
    }
}
