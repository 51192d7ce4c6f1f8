namespace Drovane.Screens.Heroes;

/// <summary>A value on paper, and what an upgrade has made of it.</summary>
public sealed class StatLineViewModel(string name, int oldValue, string? glyph = null) : ViewModelBase
{
    public string Name { get; } = name;
    public int OldValue { get; } = oldValue;
    public int NewValue { get; set; } = oldValue;
    public Sprite? Icon { get; } = glyph is null ? null : Assets.Get<Sprite>("Glyphs/" + glyph);
    public string Value => NewValue.FormatN0();
    public string Gain => NewValue > OldValue ? "+" + (NewValue - OldValue).FormatN0() : "";

    public static StatLineViewModel Attack(int value) => new(Texts.Get("Popup.Equipment.Attack"), value, "Sword");

    public static StatLineViewModel Health(int value) => new(Texts.Get("Popup.Equipment.HP"), value, "Heart");
}
