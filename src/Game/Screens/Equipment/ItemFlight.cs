using Drovane.Screens.Effects;

namespace Drovane.Screens.Equipment;

/// <summary>Lets the picture of a piece fly to where the piece has gone. It is only for the eye: nothing waits for it.</summary>
public sealed class ItemFlight : Component
{
    private Widget? _hidden;

    [Authored(Required = true)] public FlyToUi? Flyer { get; init; }
    [Authored(Required = true)] public Image? Plate { get; init; }

    public static Vector2 PressedAt => Ui.Selected?.Area.Center ?? default;

    public void Fly(EquipmentItemViewModel cell, Vector2 from, string markerId, bool hideUntilThere = false)
    {
        Land();
        Audio.Play("MenuChangeEquip");
        if (S.MarkerDatabase?.GetMarker(markerId)?.Get<Widget>() is not { } target)
            return;

        _hidden = hideUntilThere ? target : null;
        _hidden?.Alpha = 0.25f;
        Plate!.Sprite = cell.Plate;
        Plate.Visible = true;
        Flyer!.SetIcon(cell.Icon);
        Flyer.Init(from, target.Area.Center, _ => Land(), deleteWhenDone: false);
    }

    protected override void OnDisabled() => Land();

    private void Land()
    {
        _hidden?.Alpha = 1f;
        _hidden = null;
        Plate?.Visible = false;
    }
}
