namespace Drovane.EngineTests;

/// <summary>A headless world with one canvas to put widgets on.</summary>
internal sealed class Sheet : IDisposable
{
    public Sheet() => Root = new SceneObject("Sheet").Add(new Canvas());

    public Headless World { get; } = new();

    public Canvas Root { get; }

    public void Dispose() => World.Dispose();

    public T Put<T>(T widget, Widget? under = null) where T : Widget =>
        new SceneObject(typeof(T).Name, (under ?? Root).Object).Add(widget);

    /// <summary>Lays everything out and runs a step.</summary>
    public void Step(int count = 1) => World.Step(count);

    public void Click(Widget widget)
    {
        World.Input.Click(widget.Area.Center);
        Step(5);
    }
}
