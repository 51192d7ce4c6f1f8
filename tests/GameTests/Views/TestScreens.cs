namespace Drovane.GameTests.Views;

/// <summary>A world without a window in which views can be opened.</summary>
internal sealed class TestScreens : IDisposable
{
    private readonly List<Type> _services = [];

    public TestScreens()
    {
        Add(Manager);
        Add(new TooltipManager());
    }

    public Headless World { get; } = new();

    public ViewManager Manager { get; } = new();

    public T Add<T>(T service) where T : class, IService
    {
        _services.Add(typeof(T));
        return ServiceLocator.Register(() => service, replace: true);
    }

    /// <summary>Writes the layout of a view. Without one it is empty.</summary>
    public static void Layout<T>(string settings = "", string content = "") =>
        Assets.Add($"Test/{typeof(T).Name}.xml", $"<{typeof(T).Name} {settings}>{content}</{typeof(T).Name}>");

    public void Dispose()
    {
        World.Dispose();
        _services.ForEach(ServiceLocator.Remove);
        Assert.Empty(World.Errors);
    }
}

/// <summary>What the toy views show.</summary>
public sealed class ToyModel(string? state = null) : ViewModelBase
{
    public string Name { get; set; } = "";

    public bool WasClosed { get; private set; }

    public override string? State => state;

    public override void OnClose() => WasClosed = true;
}

/// <summary>Views that write down what happens to them.</summary>
public abstract class ToyView : ViewBase<ToyModel>
{
    public static List<string> Steps { get; } = [];

    public override void Init()
    {
        Steps.Add(ViewName + " init");
        base.Init();
    }

    public override void SetContext(object? context)
    {
        Steps.Add(ViewName + " context");
        base.SetContext(context);
    }

    public override void OnOpen()
    {
        Steps.Add(ViewName + " open");
        base.OnOpen();
    }

    protected override void OnOpenAnimationDone()
    {
        Steps.Add(ViewName + " opened");
        base.OnOpenAnimationDone();
    }

    public override void OnFocusLost(IViewBase openedView)
    {
        Steps.Add($"{ViewName} below {openedView.ViewName}");
        base.OnFocusLost(openedView);
    }

    public override void OnFocus(IViewBase closedView)
    {
        Steps.Add($"{ViewName} after {closedView.ViewName}");
        base.OnFocus(closedView);
    }

    public override void OnClose()
    {
        Steps.Add(ViewName + " close");
        base.OnClose();
    }
}

public sealed class ToyMain : ToyView;

public sealed class ToyOther : ToyView;

public sealed class ToyWrong : ToyView;

public sealed class ToyPopup : ToyView;

public sealed class ToyNote : ToyView;

public sealed class ToyBar : ToyView;

public sealed class ToyTab : ToyView;
