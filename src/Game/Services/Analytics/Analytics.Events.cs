/*
 * Builds the events about currencies, items, experience, game data, errors, the shop and timed
 * offers. The methods only fill the shared builder and return it; the verb called before them,
 * such as Gain(), says what happened, and Send delivers the result. Where an event has a cause,
 * AddActions writes it under the same three parameter names, so reports on different events can be
 * compared.
 */
using Drovane.Model;
using Drovane.Model.LiveOps;

namespace Drovane.Services;

public sealed partial class Analytics
{
    /// <summary>
    /// Turns the enum value into its member name and leaves the rest to the overload below, so both
    /// give the same event.
    /// </summary>
    public Analytics Currency(CurrencyType currencyType, int amount, string? action, string? actionDetail, string? actionDetail2) =>
        Currency(currencyType.ToString(), amount, action, actionDetail, actionDetail2);

    /// <summary>
    /// The amount goes out as given, with its sign; the direction is told by the verb, as in
    /// "gain_currency".
    /// </summary>
    public Analytics Currency(string currencyName, int amount, string? action, string? actionDetail, string? actionDetail2) =>
        AppendEventPart("currency")
            .AddParameter("currency", currencyName)
            .AddParameter("amount_currency", amount)
            .AddActions(action, actionDetail, actionDetail2);

    /// <summary>
    /// Takes eight of the 25 parameters, which leaves 17 for the player state before Send logs an
    /// error.
    /// </summary>
    public Analytics Item(string itemId, int amount, string? type, string? subType, int rarity,
        string? action, string? actionDetail, string? actionDetail2) =>
        AppendEventPart("item")
            .AddParameter("item", itemId)
            .AddParameter("item_amount", amount)
            .AddParameter("item_type", type)
            .AddParameter("item_subtype", subType)
            .AddParameter("item_rarity", rarity)
            .AddActions(action, actionDetail, actionDetail2);

    public Analytics Skin(string wearerId, string skinId) =>
        AppendEventPart("skin")
            .AddParameter("wearer", wearerId)
            .AddParameter("skin", skinId);

    public Analytics PlayerXp(long amount, string? action, string? actionDetail, string? actionDetail2) =>
        AppendEventPart("player_xp")
            .AddParameter("player_xp_amount", amount)
            .AddActions(action, actionDetail, actionDetail2);

    public Analytics GameDataId(string? id) => AppendEventPart("gamedataid").AddParameter("new_game_data_id", id);

    public Analytics SelectGameDataVariant(string? selectedId, string? previousId, int variantCount) =>
        AppendEventPart("select_game_data_variant")
            .AddParameter("game_data_id", selectedId)
            .AddParameter("previous_game_data_id", previousId)
            .AddParameter("manifest_variants", variantCount);

    public Analytics LoadLocalGameData(string? actualId, string? expectedId) =>
        AppendEventPart("load_local_game_data")
            .AddParameter("actual_game_data_id", actualId)
            .AddParameter("expected_game_data_id", expectedId);

    public Analytics PlayerRestore(string source, bool isRestored) =>
        AppendEventPart("player_restore").AddParameter("source", source).AddParameter("restored", isRestored);

    /// <summary>
    /// The capital letter does not reach the providers, because Send lowers the whole name:
    /// Open().Popup("shop", 1) is reported as "open_popup".
    /// </summary>
    public Analytics Popup(string name, int action) =>
        AppendEventPart("Popup").AddParameter("name", name).AddParameter("action", action);

    /// <summary>
    /// A null message stays null, and one over 99 characters loses its end without a mark.
    /// </summary>
    public Analytics Error(string category, string? message) =>
        AppendEventPart("client_error").AddParameter("category", category).AddParameter("message", Cut(message));

    /// <summary>
    /// Marks a shortened message, unlike Cut: 100 characters become the first 98 and a "#", 99 in
    /// all, while exactly 99 pass unchanged. The message must not be null, since its length is read
    /// at once.
    /// </summary>
    public Analytics ExtraLog(string category, string message) => AppendEventPart("extra_log")
        .AddParameter("category", category)
        .AddParameter("message", message.Length > MaxTextLength ? message[..(MaxTextLength - 1)] + "#" : message);

    public Analytics Shop(string? shopType, string? origin) =>
        AppendEventPart("shop").AddParameter("shop_type", shopType).AddParameter("open_origin", origin);

    /// <summary>
    /// The reported name is "battle_pass", not the method's name, so renaming the method leaves
    /// reports as they are.
    /// </summary>
    public Analytics SeasonalPass(SeasonalPassModel passModel, bool isSuper) =>
        AppendEventPart("battle_pass").AddParameter("season", passModel.Season).AddParameter("super", isSuper);

    public Analytics SelectedGameData(string? id) => AppendEventPart("selected_game_data").AddParameter("game_data_id", id);

    public Analytics FeatureEngagement(
        string source, string category, string? instance, string interaction, CurrencyType currency, long runStartTime)
    {
        // The return value can be dropped here because the call changes this same builder, which
        // the last line picks up again.
        AppendEventPart("feature_engagement")
            .AddParameter("source", source)
            .AddParameter("category", category)
            .AddParameter("instance", instance)
            .AddParameter("interaction", interaction)
            .AddParameter("currency_used", currency.ToString());
        // Zero or a negative start time means no run, and the parameter is left out.
        return runStartTime > 0 ? AddParameter("run_start_time", runStartTime) : this;
    }

    /// <summary>Which offer the player was given for a time, and the conditions that decided it.</summary>
    public Analytics SegmentLock(string segment, string instance, string startDate, IReadOnlyDictionary<string, bool> filters)
    {
        AppendEventPart("segment_lock")
            .AddParameter("segment_id", segment)
            .AddParameter("segment_instance", instance)
            .AddParameter("start_date", startDate);
        // Raised before use, so numbering starts at 01: filters a = true and b = false give
        // "f_01_a" = true and "f_02_b" = false. Each filter costs one parameter, and with the four
        // fixed ones 21 filters fill the limit of 25.
        var number = 0;
        foreach (var (id, holds) in filters)
            AddParameter($"f_{++number:D2}_{id}", holds);
        // One digit per filter in the dictionary's own order, so a = true and b = false give "10".
        return AddParameter("mask", string.Concat(filters.Values.Select(holds => holds ? '1' : '0')));
    }

    /// <summary>
    /// Only one such block fits in an event: a second one keeps the first values and logs an error
    /// for each name.
    /// </summary>
    private Analytics AddActions(string? action, string? actionDetail, string? actionDetail2) =>
        AddParameter("action", action).AddParameter("action_detail1", actionDetail).AddParameter("action_detail2", actionDetail2);
}
