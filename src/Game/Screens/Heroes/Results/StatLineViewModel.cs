namespace Drovane.Screens.Heroes;

/// <summary>A value on paper, and what an upgrade has made of it.</summary>
public sealed class StatLineViewModel(string name, int oldValue, string? glyph = null) : ViewModelBase
{
    public string Name { get; } = name;
    public int OldValue { get; } = oldValue;
    public int NewValue { get; set; } = oldValue;

    /// <summary>What is shown on the way to the new value. Null where nothing counts.</summary>
    public int? CurrentValue { get; set; }

    public Sprite? Icon { get; } = glyph is null ? null : Assets.Get<Sprite>("Glyphs/" + glyph);
    /// <summary>The values are hundredths of a percent.</summary>
    public bool IsPercent { get; init; }

    /// <summary>What an upgrade that is still to be bought would add.</summary>
    public int Outlook { get; set; }

    public string Value => Format(CurrentValue ?? NewValue);
    public string Gain => NewValue > OldValue ? "+" + Format(NewValue - OldValue) : Outlook > 0 ? "+" + Format(Outlook) : "";

    public static StatLineViewModel Attack(int value) => new(Texts.Get("Popup.Equipment.Attack"), value, "Sword");

    public static StatLineViewModel Health(int value) => new(Texts.Get("Popup.Equipment.HP"), value, "Heart");

    public StatLineViewModel Towards(int newValue)
    {
        NewValue = newValue;
        return this;
    }

    private string Format(int value) => IsPercent ? $"{value / 100m}%" : value.FormatN0();
}
