namespace Drovane.Views;

/// <summary>A side, for what stands beside something else.</summary>
public enum UiAlignement
{
    Left = 0,
    Center = 1,
    Right = 2,
    Top = 3,
    Bottom = 4,
    None = 5,
}
