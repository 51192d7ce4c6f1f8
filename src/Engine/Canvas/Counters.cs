namespace Drovane.Engine;

/// <summary>Values held under this id may change now; null releases all.</summary>
public readonly record struct Released(string? Id);

/// <summary>A number that counts to its new value.</summary>
public class Counter : Label
{
    [Authored("The number to show.")] public long Value { get; set; }
    [Authored("Seconds for counting up.")] public float UpSeconds { get; set; } = 1f;
    [Authored("Seconds for counting down.")] public float DownSeconds { get; set; } = 0.5f;
    [Authored("Counts up to its first value too.")] public bool CountFirst { get; set; }
    [Authored("Keeps the old value until this id is released.")] public string? Hold { get; set; }
    [Authored("Holds back a higher value.")] public bool HoldUp { get; set; } = true;
    [Authored("Holds back a lower value.")] public bool HoldDown { get; set; } = true;

    /// <summary>Shows the final value at once.</summary>
    public void Finish() { }
}

/// <summary>Time left, in real time.</summary>
public class Countdown : Label
{
    [Authored("Milliseconds left.")] public long Value { get; set; }
    [Authored("The id of the text shown at zero.")] public string? ZeroKey { get; set; }
    [Authored("The shown time stands still, the time itself runs on.")] public bool Paused { get; set; }

    /// <summary>Raised once, when nothing is left.</summary>
    public event Action? Zero { add { } remove { } }

    /// <summary>Begins again with the value it began with.</summary>
    public void Restart() { }
}

/// <summary>A bar that fills to its value.</summary>
public class Bar : Panel
{
    [Authored("The filled part, 0 to 1.")] public float Value { get; set; }
    [Authored("Seconds for moving to a new value.")] public float Seconds { get; set; } = 2f;
    [Authored("The level beside it: when it rises, the bar fills, wraps and fills again.")] public Counter? Level { get; set; }
    [Authored("Keeps the old value until this id is released.")] public string? Hold { get; set; }
    [Authored("Holds back a higher value.")] public bool HoldUp { get; set; } = true;
    [Authored("Holds back a lower value.")] public bool HoldDown { get; set; } = true;
}
