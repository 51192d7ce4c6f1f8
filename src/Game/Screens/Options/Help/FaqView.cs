namespace Drovane.Screens.Options;

/// <summary>Questions on the left, the answer on the right.</summary>
public sealed class FaqView : ViewBase<FaqViewModel>;
