namespace LocalServer.Players;

/// <summary>Two of a league who walk a maze, or wait before it.</summary>
sealed class Maze
{
    const int MostLines = 10;

    public int Difficulty { get; set; } = 1;

    /// <summary>The Monday of its week.</summary>
    public int Since { get; set; }

    /// <summary>0: they wait.</summary>
    public int Floor { get; set; }

    /// <summary>The first one leads.</summary>
    public List<Walker> Walkers { get; set; } = [];
    public HashSet<ulong> Invited { get; set; } = [];
    public List<Cell> Cells { get; set; } = [];
    public List<Line> Log { get; set; } = [];

    public ulong Leader => Walkers[0].Role;

    public Walker? Of(ulong role) => Walkers.Find(one => one.Role == role);

    public Cell? At(int row, int column) => Cells.Find(cell => cell.Row == row && cell.Column == column);

    public void Note(ulong role, int happened)
    {
        Log.Add(new(Clock.Now, role, happened));
        if (Log.Count > MostLines)
            Log.RemoveAt(0);
    }

    /// <summary>Every other row stands half a cell further right.</summary>
    public IEnumerable<Cell> Beside(Cell cell)
    {
        int left = cell.Row % 2 == 0 ? 0 : -1;
        return Cells.Where(other =>
            other.Row == cell.Row && Math.Abs(other.Column - cell.Column) == 1
            || Math.Abs(other.Row - cell.Row) == 1 && (other.Column - cell.Column == left || other.Column - cell.Column == left + 1)
        );
    }

    /// <summary>All that he can step onto now: where somebody has been he walks for nothing.</summary>
    public HashSet<Cell> Reach(Walker walker)
    {
        HashSet<Cell> reached = [];
        Queue<Cell> next = new([At(walker.Row, walker.Column)!]);
        while (next.TryDequeue(out var cell))
            foreach (var other in Beside(cell).Where(reached.Add))
                if (other.State == MazeSlotStatus.Walked && !other.IsBoss)
                    next.Enqueue(other);
        return reached;
    }

    public void Reveal(Cell cell)
    {
        foreach (var other in Beside(cell))
            if (other.State == MazeSlotStatus.Fog)
                other.State = MazeSlotStatus.Active;
    }

    public sealed class Cell
    {
        public short Row { get; set; }
        public short Column { get; set; }

        /// <summary>A row of the events; 0: nothing.</summary>
        public int Event { get; set; }
        public MazeSlotStatus State { get; set; }

        /// <summary>Power of the monster here, or the kind of a surprise.</summary>
        public int Param { get; set; }
        public bool IsBoss { get; set; }
    }

    public sealed class Walker
    {
        public ulong Role { get; set; }
        public short Row { get; set; }
        public short Column { get; set; }
        public int Steps { get; set; }

        /// <summary>The last day on which he got new steps.</summary>
        public int Day { get; set; }
        public Dictionary<int, int> Events { get; set; } = [];
        public int[] Offered { get; set; } = [];

        /// <summary>The prize of this floor is claimed.</summary>
        public bool HasPrize { get; set; }

        /// <summary>Unclaimed prizes of floors that the partner has left already.</summary>
        public List<int> Owed { get; set; } = [];
    }

    public sealed record Line(uint Time, ulong Role, int Event);
}
