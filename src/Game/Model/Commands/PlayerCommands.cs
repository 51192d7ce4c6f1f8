using Drovane.Model.Features;
using Drovane.Model.Records;

namespace Drovane.Model.Commands;

/// <summary>Names the player. A name can be changed only while that is switched on.</summary>
public sealed class SetPlayerNameCommand(string name) : IModelCommand
{
    public string Name { get; } = name;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (!string.IsNullOrEmpty(player.PlayerName) && !FeatureSwitch.IsEnabled("RenamePlayer"))
            return ModelCommandErrorType.Error;

        player.PlayerName = Name;
        S.Nakama?.UpdateUserName(Name).WrapErrors();
        player.SavePlayerProfile();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>The player leaves the game for a while.</summary>
public sealed class GoToPauseCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        // The gift for a return waits in the lobby, and whoever comes back into a run may leave before he is there.
        if (!ClaimWelcomeBackGift.IsDue)
            S.PlayerModel.LastTimePlayed = S.PlayerModel.GetTimeNowMilli() / 1000;
        return ModelCommandErrorType.Ok;
    }
}

public sealed class IncreaseBlackboardCounterCommand(string id, int amount) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.BlackboardModel.IncreaseCounter(id, amount);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>The player went to rate the game, and is never asked again.</summary>
public sealed class ReviewGameCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.BlackboardModel.SetToggle(BlackboardModel.ReviewGameId, true);
        S.PlayerModel.BlackboardModel.RemoveCounter(BlackboardModel.ReviewGameLastTimeAskedId);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>The player was asked to rate the game.</summary>
public sealed class ReviewGameAskedCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var blackboard = S.PlayerModel.BlackboardModel;
        blackboard.SetCounter(BlackboardModel.ReviewGameLastTimeAskedId, (int)Math.Min(ModelTimeHelpers.GetTimeNow() / 1000, int.MaxValue));
        blackboard.IncreaseCounter(BlackboardModel.ReviewGameNumberTimeAsked, 1);
        return ModelCommandErrorType.Ok;
    }
}

public sealed class AcceptTermsCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.TermsAccepted = true;
        S.PlayerModel.TermsAcceptedVersion = LegalHelpers.CurrentTermsVersion;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Marks an item as new.</summary>
public sealed class AddItemsViewCommand(string itemsType, string itemId) : IModelCommand
{
    public string ItemsType { get; } = itemsType;

    public string ItemId { get; } = itemId;

    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.NewItemsModel.Add(ItemsType, ItemId);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>The player has looked at one new item, or at all of a type.</summary>
public sealed class MarkItemsViewedCommand(string itemsType, string? itemId = null) : IModelCommand
{
    public string ItemsType { get; } = itemsType;

    public string? ItemId { get; } = itemId;

    public ModelCommandErrorType Execute()
    {
        if (string.IsNullOrEmpty(ItemId))
            S.PlayerModel.NewItemsModel.Reset(ItemsType);
        else
            S.PlayerModel.NewItemsModel.Remove(ItemsType, ItemId);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Shows another badge on the profile.</summary>
public sealed class BadgeSetDisplayCommand(string id) : IModelCommand
{
    public string BadgeId { get; } = id;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (!player.BadgeInventory.HasItem(BadgeId))
            return CommandHelpers.Refuse($"BadgeSetDisplayCommand: badge '{BadgeId}' is not in inventory");

        player.BadgeInventory.Displayed = BadgeId;
        player.SavePlayerProfile();
        return ModelCommandErrorType.Ok;
    }
}

public sealed class StartCooldownCommand(string id) : IModelCommand
{
    public string Id { get; } = id;

    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.CooldownModel.StartCooldown(Id);
        return ModelCommandErrorType.Ok;
    }
}
