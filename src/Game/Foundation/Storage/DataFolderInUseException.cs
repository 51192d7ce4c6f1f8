/*
 * Carries a fixed message, so whoever throws it passes nothing.
 */
namespace Drovane.Foundation;

public sealed class DataFolderInUseException() : Exception("Another copy of the game is running on this data folder");
