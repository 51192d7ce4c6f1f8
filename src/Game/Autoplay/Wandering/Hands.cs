/*
 * Turns the Wanderer's choices into pointer moves, clicks, keys and text on one ScriptedInput. A
 * gesture is a lazy sequence: it presses only while Wanderer.Think moves through it, and each
 * number it yields is the steps to wait before its next part. Presses are told through note before
 * they are made, turns of the wheel are not. The Random is the Wanderer's own, so one draw more or
 * less changes the rest of a walk with the same seed.
 */
namespace Drovane.Autoplay;

/// <summary>What people do with pointer, keys and gamepad. A gesture yields the steps to wait before it goes on.</summary>
internal sealed class Hands(Random chance, Action<string> note)
{
    private const int StepsOfATap = 4;
    private const int MostTurnsOfTheWheel = 30;

    private static readonly Key[] Arrows = [Key.Left, Key.Right, Key.Up, Key.Down];
    private static readonly Key[] Cross = [Key.ButtonLeft, Key.ButtonRight, Key.ButtonUp, Key.ButtonDown];

    private static readonly Key[] StrayKeys =
    [
        Key.Tab, Key.Space, Key.Q, Key.E, Key.R, Key.P, Key.D1, Key.D2, Key.D3, Key.Back, Key.Delete, Key.PageUp, Key.PageDown, Key.Home,
        Key.End, Key.MouseRight, Key.ButtonX, Key.ButtonY, Key.LeftShoulder, Key.RightShoulder, Key.LeftTrigger, Key.RightTrigger,
        Key.Start, Key.Select,
    ];

    private static readonly string[] Texts =
    [
        "Pepper", "Night Shift", "Soup 42", "7", " ", "a", "-1", "99999999999999999999", "<b><color=#f00>loud", "{0} {Name} %s", "\"'\\;--",
        "../../x", "Żółć ß 鍋 وعاء", "🍲🔥", "one\ntwo", new('W', 300),
    ];

    public ScriptedInput Input { get; } = new();

    /// <summary>Scrolls to the control, and clicks, holds, drags or types as fits it.</summary>
    public IEnumerable<int> Use(Widget control)
    {
        // The way is asked for anew after each wait, and 30 turns are the most, so a control that
        // never comes within reach can't keep him here.
        for (var i = 0; i < MostTurnsOfTheWheel && control.IsAlive && Reach.WheelTowards(control) is var (at, turn); i++)
        {
            Input.Pointer = at;
            Input.Turn(turn);
            yield return StepsOfATap;
        }
        // The game has gone on during the waits, so the control may have vanished; then nothing is
        // pressed or noted.
        if (!control.IsAlive || !control.Object.ActiveInScene || Reach.PointOn(control) is not { } point)
            yield break;

        var name = ControlNames.Describe(control);
        // The first arm that fits wins: sliders and text fields are never just held, and the one
        // in thirty is drawn only for other controls.
        var gesture = control switch
        {
            Slider => Drag(point, point + new Vector2(Spread(control.Area.Size.X), 0f), name),
            TextInput => Click(point, name).Concat(Write()),
            _ when chance.Next(30) == 0 => Drag(point, point, name),
            _ => Click(point, name),
        };
        foreach (var steps in gesture)
            yield return steps;
    }

    public IEnumerable<int> Tap(Key key)
    {
        note($"{key} on {Whereabouts.Name}");
        Input.Press(key);
        yield return StepsOfATap;
    }

    public IEnumerable<int> GoBack() => Tap(Pick(Actions.KeysOf("Back")));

    public IEnumerable<int> Pause() => Tap(Pick(Actions.KeysOf("Pause")));

    public IEnumerable<int> TapStrayKey() => Tap(Pick(StrayKeys));

    public IEnumerable<int> ClickAgain() => Click(Input.Pointer, "the same place");

    public IEnumerable<int> ClickAnywhere()
    {
        var point = Screen.CanvasSize * new Vector2(chance.NextSingle(), chance.NextSingle());
        return Click(point, $"({point.X:0} {point.Y:0}) on {Whereabouts.Name}");
    }

    /// <summary>Moves the focus a little, by keyboard or gamepad, and presses what it comes to.</summary>
    public IEnumerable<int> Steer()
    {
        var (ways, confirm) = chance.Next(2) == 0 ? (Arrows, Key.Enter) : (Cross, Key.ButtonA);
        // Up to three moves, then the confirming key of the same device: a draw of 2 may give
        // Left, Down, Enter, and 0 gives Enter alone.
        return Enumerable.Range(0, chance.Next(4)).Select(_ => Pick(ways)).Append(confirm).SelectMany(Tap);
    }

    /// <summary>Flings one of the lists that are longer than their window.</summary>
    public IEnumerable<int> Browse()
    {
        // Lists without a point to grasp are left out, which lets the point be taken below without
        // a check.
        var lists = Reach.Shown(static widget => widget is Scroll list && Reach.CanScroll(list) && Reach.PointOn(list) is not null);
        if (lists.Count == 0)
            return [];

        var list = (Scroll)Pick(lists);
        var from = Reach.PointOn(list)!.Value;
        var way = (list.Across ? Vector2.UnitX : Vector2.UnitY) * Spread(700f);
        return Drag(from, from + way, ControlNames.PathOf(list));
    }

    private IEnumerable<int> Click(Vector2 point, string name)
    {
        note($"click {name}");
        Input.Click(point);
        yield return StepsOfATap;
    }

    private IEnumerable<int> Drag(Vector2 from, Vector2 to, string name)
    {
        // A hold has the button down for 8 * 10 + 1 = 81 steps, a drag for 8 * 1 + 1 = 9.
        const int Moves = 8;
        note($"{(from == to ? "hold" : "drag")} {name}");
        Input.Pointer = from;
        // The button stays down across the yields and is released only if the gesture runs to its
        // end; Wake, which drops a running one, calls ReleaseAll.
        Input.Hold(Key.MouseLeft);
        for (var move = 1; move <= Moves; move++)
        {
            yield return from == to ? 10 : 1;
            Input.Pointer = Vector2.Lerp(from, to, (float)move / Moves);
        }
        yield return 1;
        Input.Release(Key.MouseLeft);
        yield return 1;
    }

    private IEnumerable<int> Write()
    {
        var text = Pick(Texts);
        note($"type \"{text[..Math.Min(text.Length, 24)].ReplaceLineEndings(" ")}\"");
        Input.Type(text);
        yield return StepsOfATap;
        if (chance.Next(2) == 0)
            foreach (var steps in Tap(Key.Enter))
                yield return steps;
    }

    /// <summary>
    /// Evenly from -most up to most: a draw of 0.25 with 700 gives -350.
    /// </summary>
    private float Spread(float most) => (chance.NextSingle() * 2f - 1f) * most;

    /// <summary>
    /// The choices must not be empty: Next(0) gives 0, and the index then throws.
    /// </summary>
    private T Pick<T>(IReadOnlyList<T> choices) => choices[chance.Next(choices.Count)];
}
