// A battle's host and its tables belong to the process, as in the game.
[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true)]
