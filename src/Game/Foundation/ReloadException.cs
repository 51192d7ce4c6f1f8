namespace Drovane.Foundation;

/// <summary>Thrown during the start-up to begin it anew, with what has changed meanwhile.</summary>
public sealed class ReloadException : Exception;
