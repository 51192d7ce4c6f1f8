namespace Drovane.Model.Commands;

/// <summary>Runs every command, then brings achievements, the save and the screens up to date.</summary>
public interface IModelCommandManager : IService
{
    /// <param name="modelCommand">The change to make.</param>
    /// <param name="isCritical">Also send the model to the server at once.</param>
    /// <param name="updateUiBinders">Refresh what is on screen.</param>
    /// <param name="fastExecute">Leave out achievements and the save: for commands run many at a time, before a last plain one.</param>
    ModelCommandErrorType Execute(
        IModelCommand? modelCommand, bool isCritical = false, bool updateUiBinders = true, bool fastExecute = false);
}
