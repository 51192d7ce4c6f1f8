using Drovane.Data;
using Drovane.Model;
using Drovane.Model.MiniGames;
using static Drovane.Services.FeatureEngagement;

namespace Drovane.Services;

/// <summary>The same reports for mini-games. Nothing is sent for an event that has no game.</summary>
public static class MiniGameEventFeatureEngagement
{
    private const string Source = "mini_game_event_view";

    public static void View(MiniGameEventModel? model, bool isForced)
    {
        if (TryGetCategory(model, out var category))
            FeatureEngagement.View("main_menu_view", category, $"{model!.Id}", isForced);
    }

    public static void Play(MiniGameEventModel? model, CurrencyType currency, string? extraInfo = null) =>
        Report(model, Interaction.Use, model?.NumberActionsDone + (string.IsNullOrEmpty(extraInfo) ? "" : "_" + extraInfo), currency);

    public static void OfferView(MiniGameEventModelType modelType, MiniGameEventShopItemData shopItemData)
    {
        var model = GetModel(modelType);
        if (TryGetCategory(model, out var category))
            FeatureEngagement.View(Source, category, GetOfferProductId(modelType, shopItemData), runStartTime: GetRunStartTime(model));
    }

    public static void OfferUse(MiniGameEventModelType modelType, MiniGameEventShopItemData shopItemData) =>
        Report(GetModel(modelType), Interaction.Use, $"offer_{shopItemData.Index}", CurrencyType.Hard);

    public static void OfferWatchAd(MiniGameEventModelType modelType, MiniGameEventShopItemData shopItemData) =>
        Report(GetModel(modelType), Interaction.WatchAd, $"offer_{shopItemData.Index}");

    public static void MilestoneUse(MiniGameEventModel? model, int target) => Report(model, Interaction.Use, $"milestone_{target}");

    public static void TaskUse(MiniGameEventTaskModel taskModel, int tier) => ReportTask(taskModel, Interaction.Use, tier);

    public static void TaskWatchAd(MiniGameEventTaskModel taskModel) => ReportTask(taskModel, Interaction.WatchAd, taskModel.CurrentTier);

    public static string GetOfferProductId(MiniGameEventModelType modelType, MiniGameEventShopItemData shopItemData) =>
        (modelType == MiniGameEventModelType.GamifiedGacha ? "gamified_gacha_event" : "mini_game_event")
        + $"_{shopItemData.Id}_offer_{shopItemData.Index}";

    /// <summary>What rewards of this game are said to come from.</summary>
    public static string GetRewardAction(MiniGameEventModel? model) =>
        TryGetCategory(model, out var category) ? category.ToString().ToSnakeCase() : "minigame";

    private static MiniGameEventModel? GetModel(MiniGameEventModelType modelType) => modelType == MiniGameEventModelType.GamifiedGacha
        ? S.PlayerModel.LiveOpsModel.GamifiedGachaEventModel
        : S.PlayerModel.LiveOpsModel.MiniGameEventModel;

    private static bool TryGetCategory(MiniGameEventModel? model, out Category category)
    {
        category = model?.MiniGameEventData?.MiniGame is { } game and >= MiniGameType.Wheel and <= MiniGameType.Bingo
            ? (Category)((int)game + 1)
            : Category.Uncategorized;
        return category != Category.Uncategorized;
    }

    private static long GetRunStartTime(MiniGameEventModel? model) => model?.MiniGameEventData?.StartDate is { Length: > 0 } start
        ? ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(start)
        : 0;

    private static void ReportTask(MiniGameEventTaskModel task, Interaction interaction, int tier) =>
        Report(GetOwner(task), interaction, $"task_{task.Type.ToString().ToSnakeCase()}_{tier}");

    private static MiniGameEventModel? GetOwner(MiniGameEventTaskModel task) => Enum.GetValues<MiniGameEventModelType>()
        .Select(GetModel).FirstOrDefault(model => model?.TasksModel.Tasks.ContainsValue(task) == true);

    private static void Report(MiniGameEventModel? model, Interaction interaction, string what, CurrencyType currency = CurrencyType.None)
    {
        if (TryGetCategory(model, out var category))
            Send(Source, interaction, category, $"{model!.Id}_{what}", currency);
    }
}
