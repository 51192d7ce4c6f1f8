using Drovane.Screens.Buying;

namespace Drovane.Screens.MiniGames;

/// <summary>A game on the event's screen. It is a widget, built once from its own template; the screen does everything around it.</summary>
public interface IMiniGameEvent
{
    /// <summary>A throw, a spin or a row of digs is under way: the screen offers no second one, and no use-all.</summary>
    bool IsPlaying { get; }

    /// <summary>The screen opens with this game, which says what its main button buys and does.</summary>
    void OnOpen(ButtonBuy buttonBuy);

    /// <summary>The player wants to spend all tickets at once.</summary>
    void UseAllTickets();

    /// <summary>The screen's bindings were read again.</summary>
    void BindersUpdated();
}
