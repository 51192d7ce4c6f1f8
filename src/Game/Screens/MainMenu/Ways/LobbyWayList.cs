namespace Drovane.Screens.MainMenu;

/// <summary>The ways that stand together in one place of the lobby.</summary>
public sealed class LobbyWayList(IEnumerable<LobbyWay> ways)
{
    public IReadOnlyList<LobbyWayViewModel> All { get; } = [.. ways.Select(static way => new LobbyWayViewModel(way))];

    public List<LobbyWayViewModel> Shown { get; } = [];

    public void Update()
    {
        Shown.Clear();
        foreach (var way in All)
        {
            way.Update();
            if (way.IsShown)
                Shown.Add(way);
        }
    }
}
