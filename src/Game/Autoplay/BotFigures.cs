/*
 * Counts cleared rooms, kills and deaths from the events it hears, and gathers the names of opened
 * views by looking at each update. Begin puts one such component on a kept object and hands the
 * run log functions instead of numbers, so the log reads the figures as they stand when it calls
 * them.
 */
using Drovane.Kit;

namespace Drovane.Autoplay;

/// <summary>What the report of an automatic run tells of the game.</summary>
public sealed class BotFigures : Component, IHear<GameEvent>, IHear<EngineEvent>
{
    private readonly HashSet<string> _views = [];
    private int _roomsCleared;
    private int _enemiesKilled;
    private int _deaths;

    public static void Begin()
    {
        var o = new SceneObject("BotFigures");
        o.Keep();
        var figures = o.Add(new BotFigures());
        RunLog.Add("roomsCleared", () => figures._roomsCleared);
        RunLog.Add("enemiesKilled", () => figures._enemiesKilled);
        RunLog.Add("deaths", () => figures._deaths);
        RunLog.Add("commandCount", static () => Maybe.PlayerModel?.CommandCount ?? 0L);
        RunLog.Add("views", () => figures._views.Order().ToList());
    }

    void IHear<GameEvent>.Hear(in GameEvent e)
    {
        if (e.Name == "LastEnemyKilled")
            _roomsCleared++;
    }

    void IHear<EngineEvent>.Hear(in EngineEvent e)
    {
        if (e.Type == EngineEventType.EnemyKilled)
            _enemiesKilled++;
        else if (e.Type == EngineEventType.PlayerDeath)
            _deaths++;
    }

    protected override void OnUpdate(float seconds)
    {
        // Views are polled here, and the set keeps a name once however many updates see it.
        if (Maybe.ViewManager?.LastOpenedView() is { } view)
            _views.Add(view.ViewName);
    }
}
