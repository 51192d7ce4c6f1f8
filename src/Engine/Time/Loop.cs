namespace Drovane.Engine;

/// <summary>One game step after the other, each exactly a sixtieth of a second.</summary>
public static class Loop
{
    // Real time of a long hitch is dropped rather than made up for.
    private const int MostPhysicsSteps = 8;

    private static float _physicsDue;

    /// <summary>The window has the player's keys.</summary>
    public static bool IsFocused { get; private set; } = true;

    /// <summary>Runs one step. Drawing comes between the late updates and the end of the frame and changes nothing.</summary>
    public static void Step(Action? draw = null)
    {
        Perf.Begin();
        Time.Frame++;
        Time.RealDelta = Time.Step;
        Time.Real += Time.Step;
        Time.Delta = Time.Step * Time.Scale;
        Time.Now += Time.Delta;
        Input.Read();
        Perf.Mark(Phase.Input);

        MainThread.Pump();
        Perf.Mark(Phase.Posted);

        Ui.HandleInput();
        Perf.Mark(Phase.Pointer);

        Life.StartPass();
        Perf.Mark(Phase.Start);

        RunPhysics();
        Perf.Mark(Phase.Physics);

        Life.Updates.Run(Time.Delta);
        Perf.Mark(Phase.Update);

        Waits.RunTimed();
        Perf.Mark(Phase.Waits);

        Motion.Step();
        Emitters.Step();
        Audio.Step();
        Perf.Mark(Phase.Motion);

        Life.StartPass();
        Life.LateUpdates.Run(Time.Delta);
        Life.StartPass();
        Perf.Mark(Phase.LateUpdate);

        Ui.Layout();
        Perf.Mark(Phase.Layout);

        if (draw is not null)
        {
            draw();
            Perf.Mark(Phase.Draw);
        }

        Waits.RunEndOfFrame();
        Ui.Layout();
        Life.EndFrame();
        Perf.Mark(Phase.EndOfFrame);
        Sweeper.Sweep(Perf.MsSoFar);
        Perf.End();
    }

    /// <summary>While the window is minimised only awaited work goes on.</summary>
    public static void StepMinimised()
    {
        MainThread.Pump();
        Audio.Rest();
    }

    public static void TellPause(bool paused) => Tell("OnAppPause", c => c.CallAppPause(paused));

    public static void TellFocus(bool focused)
    {
        IsFocused = focused;
        Tell("OnAppFocus", c => c.CallAppFocus(focused));
    }

    public static void TellQuit() => Tell("OnAppQuit", static c => c.CallAppQuit());

    /// <summary>Destroys every object and forgets all that waits. The clocks go on. Only between two steps.</summary>
    public static void Clear()
    {
        Scenes.Reset();
        Waits.Clear();
        Motion.Reset();
        Time.Scale = 1f;
    }

    internal static void Reset()
    {
        _physicsDue = 0f;
        IsFocused = true;
        Waits.Clear();
        Motion.Reset();
        Time.Scale = 1f;
        Time.Now = 0d;
        Time.Real = 0d;
        Time.Frame = 0L;
        Time.Delta = 0f;
        Time.RealDelta = 0f;
    }

    private static void RunPhysics()
    {
        _physicsDue = MathF.Min(_physicsDue + Time.Delta, Time.PhysicsStep * MostPhysicsSteps);
        while (_physicsDue >= Time.PhysicsStep)
        {
            _physicsDue -= Time.PhysicsStep;
            Life.Physics.Run(Time.PhysicsStep);
            Life.StartPass();
            Physics.Step();
        }
    }

    private static void Tell(string step, Action<Component> tell)
    {
        foreach (var component in Life.AppListeners.ToArray())
        {
            try
            {
                tell(component);
            }
            catch (Exception error)
            {
                Life.Report(component, step, error);
            }
        }
    }
}
