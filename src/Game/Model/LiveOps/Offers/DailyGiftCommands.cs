using Drovane.Model.Commands;

namespace Drovane.Model.LiveOps;

/// <summary>Gives the next step of the daily gift.</summary>
public sealed class CollectLiveOpsDailyGiftCommand(int step) : IModelCommand
{
    public int Step { get; } = step;

    public ModelCommandErrorType Execute()
    {
        var (player, gift) = (S.PlayerModel, S.PlayerModel.LiveOpsModel.LiveOpsDailyGiftModel);
        if (!gift.CanCollect(Step))
            return CommandHelpers.Refuse($"CollectLiveOpsDailyGiftCommand: cannot collect '{gift.Id}', step {Step}");
        if (gift.GetLiveOpsData(Step) is not { } row)
            return CommandHelpers.Refuse($"CollectLiveOpsDailyGiftCommand: cannot find data for '{gift.Id}', step {Step}");

        player.GachaModel.LastGachaResult = player.GachaModel.GetGachaRewards(row.Effect);
        player.AddRewards(player.GachaModel.LastGachaResult, canOverflowSoftLimit: true, "LiveOpsDailyGift", gift.Id, $"{Step}");
        gift.Collect();
        return ModelCommandErrorType.Ok;
    }
}

public sealed class LiveOpsDailyGiftOpenAutoCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveOpsModel.LiveOpsDailyGiftModel.NextRewardStepAutoOpened = true;
        return ModelCommandErrorType.Ok;
    }
}
