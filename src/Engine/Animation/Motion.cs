namespace Drovane.Engine;

/// <summary>Moves tweens, clips and animators on.</summary>
internal static class Motion
{
    private static readonly StepList Players = new("moving", static (c, _) => ((IMoving)c).Move());
    private static readonly List<Tween> Tweens = [];

    public static void Add(Component player) => Players.Add(player);

    public static void Remove(Component player) => Players.Remove(player);

    public static void Add(Tween tween)
    {
        if (tween.IsListed)
            return;

        tween.IsListed = true;
        Tweens.Add(tween);
    }

    public static void Step()
    {
        StepTweens();
        Players.Run(Time.Delta);
    }

    /// <summary>Ends the tweens of an object, if need be with those of all below it.</summary>
    public static void KillAll(SceneObject o, bool below)
    {
        for (var i = 0; i < Tweens.Count; i++)
            Tweens[i].KillFor(o, below);
    }

    public static void Reset() => Tweens.Clear();

    /// <summary>The interface moves while the game stands; the room and the bars over its heads stand with it.</summary>
    public static bool IsReal(SceneObject o) => o.GetAbove<Canvas>() is { InRoom: false };

    // What callbacks start meanwhile has its first step in the next frame.
    private static void StepTweens()
    {
        var count = Tweens.Count;
        var left = 0;
        for (var i = 0; i < count; i++)
        {
            var tween = Tweens[i];
            if (tween is { IsPlaying: true, IsInRow: false })
                Step(tween);
            if (tween.IsWanted)
                Tweens[left++] = tween;
            else
                tween.IsListed = false;
        }
        Tweens.RemoveRange(left, count - left);
    }

    private static void Step(Tween tween)
    {
        try
        {
            tween.Step();
        }
        catch (Exception error)
        {
            tween.Kill();
            Log.Error($"Motion: a tween of {tween.Target?.Path ?? "a value"} failed and ends", error);
        }
    }
}

/// <summary>A component that plays clips.</summary>
internal interface IMoving
{
    void Move();
}
