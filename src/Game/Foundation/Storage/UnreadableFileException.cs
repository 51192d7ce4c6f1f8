namespace Drovane.Foundation;

/// <summary>A file is there but can't be opened. It may be perfectly good, so nothing must take its place.</summary>
public sealed class UnreadableFileException(string path, Exception cause) : Exception($"'{path}' can't be read", cause);
