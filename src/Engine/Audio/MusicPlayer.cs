namespace Drovane.Engine;

/// <summary>Plays tunes that follow what happens.</summary>
public sealed class MusicPlayer
{
    /// <summary>How busy the fight is: 0 nobody left, 1 a fight, 2 a crowd. Counts from the next bar.</summary>
    public float Heat { get; set; } = 1f;

    /// <summary>0 open, 1 as if through a wall.</summary>
    public float Muffle { get; set; }

    /// <summary>Plays a tune from its start. The one that plays goes on if it is the same.</summary>
    public void Play(string id) { }

    /// <summary>Plays the next tune of the player's list.</summary>
    public void Next() { }

    public void Pause(float fade = 0.5f) { }

    public void Resume(float fade = 0.5f) { }

    public void Stop(float fade = 0.5f) { }
}
