namespace Drovane.Screens.MainMenu;

/// <summary>One line of a greeting.</summary>
public sealed class GreetingStep(string name, Func<Greeting, Task> run)
{
    public GreetingStep(string name, Action<Greeting> run) : this(name, greeting =>
    {
        run(greeting);
        return Task.CompletedTask;
    })
    { }

    public GreetingStep(string name, LobbyPopup popup) : this(name, greeting => popup.ShowIfDueAsync(greeting)) { }

    public string Name => name;

    /// <summary>Left out: always.</summary>
    public Func<Greeting, bool>? When { get; init; }

    public Task RunAsync(Greeting greeting) => When?.Invoke(greeting) == false ? Task.CompletedTask : run(greeting);
}
