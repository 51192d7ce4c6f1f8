namespace Drovane.Engine;

/// <summary>What a counter does with a new value.</summary>
public enum ValueChangeActionTypes
{
    /// <summary>Goes on showing the old one.</summary>
    DontUpdate,

    /// <summary>Shows it at once.</summary>
    Update,

    /// <summary>Counts to it.</summary>
    Counter,

    /// <summary>Shows by how much it has changed.</summary>
    ShowDifference,
}
