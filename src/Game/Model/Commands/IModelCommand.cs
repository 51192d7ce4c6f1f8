namespace Drovane.Model.Commands;

/// <summary>How a command ended.</summary>
public enum ModelCommandErrorType
{
    Ok = 0,
    Error = 1,
    NotEnoughCurrency = 2,
    NameInUse = 3,
    EventEnded = 4,
}

/// <summary>One change to the player model. Checks everything first, so that a refusal leaves the model as it was.</summary>
public interface IModelCommand
{
    ModelCommandErrorType Execute();
}
