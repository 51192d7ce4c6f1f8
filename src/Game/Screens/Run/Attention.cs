namespace Drovane.Screens.Run;

/// <summary>Calls as soon as the pointer or the key focus comes to its widget.</summary>
public sealed class Attention : Component
{
    [Authored("What it calls.", Required = true)] public Action? Call { get; set; }

    /// <summary>Those of a choice, from left to right.</summary>
    internal static List<Attention> FindAll(SceneObject choice)
    {
        List<Attention> cards = [];
        choice.GetAllBelow(cards);
        return cards;
    }

    /// <summary>A press on the reel is one on the card below it, so it counts no sooner.</summary>
    internal static void Press(SceneObject choice, int card)
    {
        if (FindAll(choice).ElementAtOrDefault(card)?.Get<Widget>() is { } pressed)
            Ui.Click(pressed);
    }

    protected override void OnPointerEnter(PointerEvent e) => Call?.Invoke();

    protected override void OnSelected() => Call?.Invoke();
}
