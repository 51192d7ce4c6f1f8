namespace Drovane.Views;

/// <summary>How far a model is with what it asked the server for.</summary>
public enum LoadStatus
{
    Ready,
    Loading,
    Failed,
}
