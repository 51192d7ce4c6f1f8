namespace Drovane.Foundation;

/// <summary>There is no data folder, and none can be made.</summary>
public sealed class NoDataFolderException(Exception cause) : Exception($"'{Machine.DataFolder}' can't be made: {cause.Message}", cause);
