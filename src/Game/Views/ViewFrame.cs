namespace Drovane.Views;

/// <summary>What all views have, whatever they show. By itself it serves the templates that views start from.</summary>
public class ViewFrame : Canvas
{
    [Authored("Where it stands among the other views.")] public ViewType ViewType { get; init; }
    [Authored("Destroyed when it closes: for what is seldom seen.")] public bool DeleteOnClose { get; init; }
    [Authored("Stays active below another main view.")] public bool KeepActiveWhenBuried { get; init; }
    [Authored("Escape and the gamepad's B close it.")] public bool AndroidBackButtonEnabled { get; set; }
    [Authored("Darkens everything below it.")] public bool Dims { get; init; }
    [Authored("A place of its own in the drawing order.")] public int? SortOrderOverride { get; init; }
    [Authored("After each refresh, shows changes only once this id is released.", Literal = true)] public string? Hold { get; set; }
}
