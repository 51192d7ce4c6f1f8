namespace Drovane.Autoplay;

/// <summary>A player who presses everything. He sees only what is on the screen, uses only real input, and lets the bot fight.</summary>
public sealed class Wanderer : IInputSource
{
    private const int PressesRemembered = 15;
    private const int StepsASecond = 60;
    private const int SecondsToSettle = 4;

    // Some runs are left at once. Most are played to their end, or he would never grow and see what opens late.
    private static readonly double[] SecondsOfARun = [15d, 120d, double.PositiveInfinity, double.PositiveInfinity, double.PositiveInfinity];

    private readonly Random _chance;
    private readonly Hands _hands;
    private readonly Curiosity _curiosity;
    private readonly Queue<string> _trail = [];
    private readonly HashSet<string> _met = [];
    private Bot _bot = null!;
    private DeadEndWatch _watch = null!;
    private IEnumerator<int> _life = null!;
    private IViewBase? _lastView;
    private int _stepsToWait;
    private bool _isFighting;
    private bool _wasInMenu;
    private double _turnBackAt;
    private double _pauseAt;
    private double _leaveAt;
    private long _menuStepsAhead;

    public Wanderer(int seed)
    {
        _chance = new Random(seed);
        _hands = new Hands(_chance, Note);
        _curiosity = new Curiosity(_chance);
        Wake();
    }

    /// <summary>Opens what he is to try, whenever he is back in the lobby. Without it he finds his own ways.</summary>
    public Action? Aim { get; init; }

    /// <summary>He keeps his hands still while it says so.</summary>
    public Func<bool>? HoldsStill { get; init; }

    public int Presses { get; private set; }

    public IEnumerable<string> LastPresses => _trail;

    /// <summary>Why he can't go on; null while he can.</summary>
    public string? Stuck => _watch.Verdict;

    private bool WantsToLeave => Time.Real > _leaveAt && !_wasInMenu;

    private bool PlaysToTheEnd => double.IsPositiveInfinity(_leaveAt);

    /// <summary>The game has been started anew. He remembers what he has pressed.</summary>
    public void Wake()
    {
        _hands.Input.ReleaseAll();
        RestBot();
        _watch = new DeadEndWatch();
        _life = Live().GetEnumerator();
        _isFighting = _wasInMenu = false;
        _stepsToWait = 0;
        PlanRun();
        PlanOuting();
    }

    /// <summary>Between two steps of the game, so that his thinking is no part of their time.</summary>
    public void Think()
    {
        var isInMenu = Whereabouts.IsInMenu;
        if (_wasInMenu && !isInMenu && Maybe.PlayerModel?.CoreGameModel is not null)
        {
            _curiosity.NoteRunStarted();
            PlanRun();
        }
        if (isInMenu && !_wasInMenu)
            RestBot();
        _wasInMenu = isInMenu;
        _menuStepsAhead += isInMenu ? 1 : -1;
        if (--_stepsToWait <= 0 && _life.MoveNext())
            _stepsToWait = _life.Current;
    }

    public void Read(InputState state)
    {
        if (_isFighting && Whereabouts.IsInRoom)
            _bot.Read(state);
        _hands.Input.Read(state);
    }

    // One that has fought still knows its last room, and would keep all of it in memory.
    private void RestBot() => _bot = new Bot { AnswersScreens = false };

    private IEnumerable<int> Live()
    {
        while (true)
        {
            _isFighting = Whereabouts.IsInRoom;
            foreach (var steps in _isFighting ? Fight() : UseScreen())
                yield return steps;
            yield return _isFighting ? 1 : _chance.Next(6, 36);
        }
    }

    private IEnumerable<int> Fight()
    {
        _watch.NoteChance();
        _lastView = null;
        PlanOuting(mostSeconds: PlaysToTheEnd ? 8 : 16);
        if (Time.Real < _pauseAt)
            return [];

        _pauseAt = Time.Real + (WantsToLeave ? _chance.Next(2, 6) : PlaysToTheEnd ? _chance.Next(20, 120) : _chance.Next(5, 45));
        return _chance.Next(4) switch
        {
            0 when Whereabouts.Controls() is { Count: > 0 } controls => _hands.Use(_curiosity.Choose(controls)),
            1 => _hands.TapStrayKey(),
            _ => _hands.Pause(),
        };
    }

    private IEnumerable<int> UseScreen()
    {
        var controls = Whereabouts.Controls();
        if (controls.Count > 0)
            _watch.NoteChance();
        if (PlaysToTheEnd && !_wasInMenu)
            controls.RemoveAll(ControlNames.LeavesRun);
        if (HoldsStill?.Invoke() == true)
            return [];

        // Much appears only for those who let a screen finish what it is showing.
        var isNew = _lastView != Whereabouts.TopView;
        _lastView = Whereabouts.TopView;
        if (isNew && _met.Add(Whereabouts.Name))
            return [SecondsToSettle * StepsASecond];
        if (isNew && !_watch.IsHomeward && _chance.Next(3) == 0)
            return [_chance.Next(SecondsToSettle * StepsASecond)];

        if (Whereabouts.IsInLobby)
        {
            PlanOuting();
            if (Aim is not null && controls.Count > 0 && _chance.Next(4) > 0)
            {
                Note("(taken to the aim)");
                Aim();
                return [];
            }
        }
        else if (!_watch.IsHomeward && Time.Real > _turnBackAt)
            _watch.TurnHomeward();

        if (_watch.IsHomeward)
            return GoHome(controls);
        if (WantsToLeave && controls.Find(ControlNames.LeavesRun) is { } leave)
            return _hands.Use(leave);
        return controls.Count == 0 ? Fidget() : Explore(controls).Concat(Hurry());
    }

    private IEnumerable<int> Explore(List<Widget> controls) => _chance.Next(_curiosity.SeesNew(controls) ? 400 : 100) switch
    {
        < 12 => _hands.Steer(),
        < 18 => _hands.Browse(),
        < 24 => Fidget(),
        // Half of his time is for the menus, however long runs take.
        _ => _hands.Use(_curiosity.Choose(controls, avoidsRuns: Aim is not null || _menuStepsAhead < 0)),
    };

    private IEnumerable<int> Fidget() => _chance.Next(3) switch
    {
        0 => _hands.GoBack(),
        1 => _hands.TapStrayKey(),
        _ => _hands.ClickAnywhere(),
    };

    // What comes right after a press, while its animation runs.
    private IEnumerable<int> Hurry() => _chance.Next(100) switch
    {
        < 8 => _hands.ClickAgain(),
        < 12 => _hands.GoBack().Prepend(_chance.Next(1, 12)),
        < 18 => [2 * StepsASecond],
        _ => [],
    };

    private IEnumerable<int> GoHome(List<Widget> controls)
    {
        _watch.LookForProgress();
        var exits = controls.FindAll(ControlNames.IsExit);
        return _chance.Next(6) switch
        {
            < 2 => _hands.GoBack(),
            < 4 when exits.Count > 0 => _hands.Use(exits[_chance.Next(exits.Count)]),
            // By chance, not by curiosity: the way out may be what he has pressed most.
            _ when controls.Count > 0 => _hands.Use(new Curiosity(_chance).Choose(controls)),
            _ => _hands.ClickAnywhere(),
        };
    }

    private void PlanOuting(int mostSeconds = 75)
    {
        _watch.ArriveHome();
        _turnBackAt = Time.Real + _chance.Next(mostSeconds / 4, mostSeconds);
    }

    private void PlanRun()
    {
        _leaveAt = Time.Real + SecondsOfARun[_chance.Next(SecondsOfARun.Length)];
        _pauseAt = Time.Real + _chance.Next(2, 30);
    }

    private void Note(string press)
    {
        Presses++;
        _trail.Enqueue($"{Time.Real,8:0.00} s  {press}");
        if (_trail.Count > PressesRemembered)
            _trail.Dequeue();
    }
}
