using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Run.Weapons;
using Drovane.Screens.Buying;
using Drovane.Screens.Pets;
using Drovane.Screens.Rewards;
using Drovane.Screens.Run;
using Drovane.Screens.TopBar;
using Drovane.Social;

namespace Drovane.Screens.Heroes;

/// <summary>A value on paper, and what an upgrade has made of it.</summary>
public sealed class UpgradedStatViewModel(string name, int oldValue, string? glyph = null) : ViewModelBase
{
    public string Name { get; } = name;
    public int OldValue { get; } = oldValue;
    public int NewValue { get; set; } = oldValue;
    public Sprite? Icon { get; } = glyph is null ? null : Assets.Get<Sprite>("Glyphs/" + glyph);
    public string Gain => NewValue > OldValue ? "+" + (NewValue - OldValue).FormatN0() : "";

    public static UpgradedStatViewModel Attack(int value) => new(Texts.Get("Popup.Equipment.Attack"), value, "Sword");

    public static UpgradedStatViewModel Health(int value) => new(Texts.Get("Popup.Equipment.HP"), value, "Heart");
}
