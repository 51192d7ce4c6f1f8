namespace Drovane.Views;

/// <summary>A value before and after an upgrade. Without values it only names what was gained.</summary>
public sealed class UpgradedStatViewModel(string? statName, long oldValue) : ViewModelBase, IPatternedItem
{
    private int _floatDivider;

    public string ValueFormatter { get; set; } = "{0}";

    public string DifferenceFormatter { get; set; } = "+{0}";

    public string StatName { get; set; } = statName ?? "";

    public long OldValue { get; set; } = oldValue;

    public long CurrentValue { get; set; } = oldValue;

    public long NewValue { get; set; }

    public string? Title { get; set; }

    public string? BubbleText { get; set; }

    public bool HideStat { get; set; }

    public bool HideStatDifference { get; set; }

    public double Value => Scaled(CurrentValue);

    public double Difference => Scaled(NewValue - OldValue);

    public string ValueText => string.Format(ValueFormatter, Format(CurrentValue));

    public string DifferenceText => string.Format(DifferenceFormatter, Format(NewValue - OldValue));

    public bool ShowsValue => !HideStat && !IsNameOnly;

    public bool ShowsDifference => ShowsValue && !HideStatDifference;

    public string? OverrideTemplate =>
        !IsNameOnly ? null : string.IsNullOrEmpty(Title) ? "UpgradedStatInfoOnlyName" : "UpgradedStatInfoOnlyNameWithTitle";

    private bool IsNameOnly => OldValue == 0 && NewValue == 0 && !HideStat;

    public void SetTitle(string? title) => Title = title;

    public void SetFloatDivider(int floatDivider) => _floatDivider = floatDivider;

    public void SetNewValue(long newValue) => NewValue = newValue;

    private double Scaled(long value) => _floatDivider == 0 ? value : (double)value / _floatDivider;

    private string Format(long value) => _floatDivider == 0 ? value.FormatN0() : $"{Scaled(value):0.##}";
}
