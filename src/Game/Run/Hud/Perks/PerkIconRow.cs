using Drovane.Run.Combat;
using Drovane.Run.Perks;

namespace Drovane.Run.Hud;

/// <summary>Lines up the perks that somebody has just got, over the head.</summary>
public sealed class PerkIconRow : Component
{
    private readonly List<(CoreGamePerkIcon Icon, double PickedAt)> _icons = [];

    [Authored("One icon.", Required = true)] public CoreGamePerkIcon? Template { get; init; }
    [Authored("The distance between two.")] public float OffsetStep { get; init; } = 1.3f;
    [Authored("Seconds after which an icon makes room no more.")] public float WaitingTime { get; init; } = 3f;
    [Authored("How much higher they are over small heroes, who stand lower.")] public float DwarfOffset { get; init; } = 0.6f;

    public static bool HasDwarfPerk => S.PlayerModel.CoreGameModel?.Perks.Contains("Dwarf") == true;

    /// <summary>The row stays in the middle: those that are there move aside.</summary>
    public void Show(string perkId, DrovaneCharacter owner)
    {
        _icons.RemoveAll(entry => !entry.Icon.Exists() || !entry.Icon.Object.ActiveInScene || Time.Now - entry.PickedAt > WaitingTime);
        var left = -OffsetStep * _icons.Count / 2f;
        for (var i = 0; i < _icons.Count; i++)
            _icons[i].Icon.Object.LocalPosition = _icons[i].Icon.Object.LocalPosition with { X = left + OffsetStep * i };

        var icon = Template!.Copy<CoreGamePerkIcon>(owner.Object);
        icon.Object.LocalPosition = Template.Object.LocalPosition + new Vector2(left + OffsetStep * _icons.Count,
            HasDwarfPerk ? DwarfOffset : 0f);
        icon.SetIcon(perkId);
        _icons.Add((icon, Time.Now));
    }
}

/// <summary>A perk in the room. It pops up, and leaves upwards.</summary>
public sealed class CoreGamePerkIcon : Component
{
    [Authored("Shows the perk.", Required = true)] public Picture? Icon { get; init; }
    [Authored("How long it is seen.")] public float DurationToShow { get; init; } = 3f;
    [Authored("Seconds in which it becomes solid.")] public float FadeInDuration { get; init; } = 0.4f;
    [Authored("Seconds in which it grows.")] public float InScaleDuration { get; init; } = 0.3f;
    [Authored("Seconds in which it fades.")] public float OutFadeDuration { get; init; } = 0.2f;
    [Authored("How far it rises then.")] public float OutMoveAmount { get; init; } = 1f;
    [Authored("How long that takes.")] public float OutMoveDuration { get; init; } = 0.3f;

    public void SetIcon(string perkId)
    {
        Icon!.Sprite = PerksConverters.GetPerkIcon(perkId);
        After(DurationToShow, Hide);
    }

    protected override void OnStart()
    {
        Tween.Scale(Object, 0.01f, InScaleDuration).Ease(Ease.OutBounce).From();
        Tween.Fade(Icon!.Object, 0f, FadeInDuration).From();
    }

    private void Hide()
    {
        Tween.Fade(Icon!.Object, 0f, OutFadeDuration);
        Tween.MoveLocal(Object, Object.LocalPosition + new Vector2(0f, OutMoveAmount),
            OutMoveDuration).Ease(Ease.OutCubic).Then(Object.Destroy);
    }
}
