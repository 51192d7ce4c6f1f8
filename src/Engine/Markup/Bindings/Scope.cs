using System.Globalization;
using System.Reflection;

namespace Drovane.Engine;

/// <summary>
/// Brings the values of one model to the widgets that show it. Markup puts one on every view and on every pattern of a list.
/// </summary>
public sealed class Scope : Component
{
    // A model that asks for a refresh at every refresh would never end.
    private const int MostRounds = 10;

    private static readonly List<Scope> Open = [];
    private static readonly List<Scope> Passing = [];
    private static int _readings;
    private static int _pass;
    private static bool _isAllDue;

    private readonly List<Binding> _bindings = [];
    private readonly List<Binding> _covered = [];
    private object? _model;
    private bool _isViewReady;
    private bool _isReady;
    private bool _isReading;
    private bool _isDue;
    private int _lastPass;

    /// <summary>How numbers are written in texts.</summary>
    public static Func<IFormattable, string> NumberText { get; set; } = static n => n.ToString(null, CultureInfo.InvariantCulture);

    /// <summary>The class of the models it is made for, where markup tells it.</summary>
    public Type? ModelClass => Plan.ModelClass;

    /// <summary>What is shown. Setting it reads the bindings; the view hears of that only at refreshes.</summary>
    public object? Model
    {
        get => _model;
        set
        {
            if (_model != value)
                foreach (var target in Targets)
                    (target as IRemembers)?.Forget();
            _model = value;
            ReadWhileDue(tellView: false);
        }
    }

    [Authored] internal ScopePlan Plan { get; set; } = new();

    /// <summary>What the plan's bindings fill, then what its handlers are given to.</summary>
    [Authored] internal object[] Targets { get; set; } = [];

    /// <summary>A copy of a living widget keeps its model.</summary>
    [Authored]
    internal object? Carried
    {
        get => _model;
        set => _model = value;
    }

    /// <summary>The value of an outer scope that this one shows.</summary>
    internal object? Outer
    {
        get => _model;
        set => Show(value);
    }

    /// <summary>Shows a model, by way of the view on this object if there is one. Lists call it for their cells.</summary>
    public void Show(object? model)
    {
        if (model == _model)
            Refresh();
        else if (model is not null && Get<IModelView>() is { } view)
            ShowIn(view, model);
        else
            Model = model;
    }

    /// <summary>Reads the bindings of everything that is open, as after each change of the player's data.</summary>
    public static void RefreshAll()
    {
        _isAllDue = true;
        if (_readings == 0)
            RefreshWhatIsDue();
    }

    /// <summary>The same, but only before the next drawing: once, however many ask for it.</summary>
    public static void RefreshAllSoon() => _isAllDue = true;

    /// <summary>Reads all bindings again. Asked for while they are being read, it follows once they are.</summary>
    public void Refresh() => ReadWhileDue(tellView: true);

    /// <summary>Gets ready to read models of a class. The first reading of each property would take its time.</summary>
    public static void Expect(Type model, Precompiler compiler)
    {
        _ = Classes.FindAny(model.Name);
        Converter.Prepare();
        foreach (var property in model.GetProperties(BindingFlags.Instance | BindingFlags.Public))
            if (property.GetIndexParameters().Length == 0 && Reader.Find(model, property.Name) is { } reader)
                compiler.Compile(reader.GetType());
    }

    /// <summary>Refreshes what is due, and fills the elements that were hidden at the last reading and have been shown since.</summary>
    internal static void CatchUp()
    {
        if (_readings == 0)
            RefreshWhatIsDue();
        for (var i = 0; i < Open.Count; i++)
            if (Open[i] is { _covered.Count: > 0, _isReading: false } scope)
                scope.ReadUncovered();
    }

    protected override void OnCreated() => GetReady();

    protected override void OnEnabled()
    {
        Open.Add(this);
        if (Plan.Refresh > 0f)
            Run(RefreshRegularly());
    }

    protected override void OnDisabled() => Open.Remove(this);

    private static void RefreshWhatIsDue()
    {
        for (var round = 0; _isAllDue; round++)
        {
            _isAllDue = false;
            if (round == MostRounds)
            {
                Log.Error("Scope: every refresh of all views asks for another one");
                return;
            }

            _pass++;
            _readings++;
            Passing.AddRange(Open);
            // A list refreshes its cells: those are done when their turn comes.
            foreach (var scope in Passing)
                if (scope.IsOn && scope._lastPass != _pass && scope._model is not null)
                    scope.Refresh();
            Passing.Clear();
            _readings--;
        }
    }

    private void ShowIn(IModelView view, object model)
    {
        if (!_isViewReady)
        {
            _isViewReady = true;
            view.Init();
        }
        view.SetContext(model);
        if (model is IScopeModel { State: { } state })
            view.ShowState(state);
    }

    private void ReadUncovered()
    {
        for (var i = 0; i < _covered.Count; i++)
        {
            var binding = _covered[i];
            if (!IsSeen(binding.Object))
                continue;

            _covered.RemoveAt(i--);
            binding.Refresh(_model);
        }
    }

    private IEnumerator<Wait> RefreshRegularly()
    {
        while (true)
        {
            yield return Wait.Real(Plan.Refresh);
            Refresh();
        }
    }

    private void ReadWhileDue(bool tellView)
    {
        _isDue = true;
        if (_isReading)
            return;

        _isReading = true;
        _readings++;
        for (var round = 0; _isDue; round++)
        {
            _isDue = false;
            if (round == MostRounds)
            {
                Log.Error($"{Object.Path}: every refresh asks for another one");
                break;
            }

            try
            {
                Read(tellView || round > 0);
            }
            catch (Exception error)
            {
                Log.Error($"{Object.Path}: refreshing failed", error);
            }
        }
        _isReading = false;
        if (--_readings == 0)
            RefreshWhatIsDue();
    }

    private void Read(bool tellView)
    {
        GetReady();
        _lastPass = _pass;
        _covered.Clear();
        var model = _model as IScopeModel;
        model?.Update();
        foreach (var binding in _bindings)
            if (binding.ComesFirst)
                binding.Refresh(_model);
        if (_model is null)
            return;

        foreach (var binding in _bindings)
        {
            if (binding.ComesFirst)
                continue;

            if (IsSeen(binding.Object))
                binding.Refresh(_model);
            else
                _covered.Add(binding);
        }
        if (!tellView || Get<IModelView>() is not { } view)
            return;

        view.BindersUpdated();
        if (model?.State is { } state)
            view.ShowState(state);
    }

    // An element that waits to be shown is filled then. Whether the whole scope is switched on yet doesn't matter.
    private bool IsSeen(SceneObject? o)
    {
        for (; o is not null && o != Object; o = o.Parent)
            if (!o.Active)
                return false;

        return true;
    }

    private void GetReady()
    {
        if (_isReady)
            return;

        _isReady = true;
        for (var i = 0; i < Plan.Bindings.Count; i++)
            _bindings.Add(new(Plan.Bindings[i], Targets[i]));
        for (var i = 0; i < Plan.Handlers.Count; i++)
            Plan.Handlers[i].Member.Set(Targets[_bindings.Count + i], Plan.Handlers[i].Handler.For(this));
    }
}
