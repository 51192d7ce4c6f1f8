using Drovane.Model.Commands;

namespace Drovane.Model.LiveOps;

/// <summary>News have opened, and need not do so again soon.</summary>
public sealed class OpenEventPromotionCommand(string id) : IModelCommand
{
    public string Id { get; } = id;

    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.EventPromotionModel.PromotionOpened(Id);
        return ModelCommandErrorType.Ok;
    }
}
