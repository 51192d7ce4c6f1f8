namespace Drovane.Run;

/// <summary>Something of an event that counts when it is picked up.</summary>
public interface ICollectable;
