using Drovane.Model;
using Drovane.Model.Rewards;
using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Run.Perks;
using static Drovane.Model.Run.AddPerkCommand;

namespace Drovane.Screens.Run;

/// <summary>The Twins: a good plate for few chips, or a bad one for many. The run keeps the offer until one is taken.</summary>
public sealed class GambitSelectPerkViewModel : ViewModelBase
{
    private const string Tickets = nameof(CurrencyType.Gambit);

    private readonly CoreGameModel _run = S.PlayerModel.CoreGameModel!;
    private bool _isChosen;

    public GambitSelectPerkViewModel()
    {
        GoodPerk = _run.GambitGoodPerkId = KeepOrDraw(_run.GambitGoodPerkId, "A");
        BadPerk = _run.GambitBadPerkId = KeepOrDraw(_run.GambitBadPerkId, "B");
        // Or a restart would bring other plates.
        S.PlayerModelManager.Save();
        GoodPerkText = PerksConverters.GetOfferedPerkDescription(GoodPerk);
        BadPerkText = PerksConverters.GetOfferedPerkDescription(BadPerk);
    }

    public string GoodPerk { get; }

    public string BadPerk { get; }

    public string GoodPerkText { get; }

    public string BadPerkText { get; }

    public string GoodPerkTicketsString => "+" + GetTickets(GoodPerk);

    public string BadPerkTicketsString => "+" + GetTickets(BadPerk);

    public int TotalTickets => (int)(_run.CoreGameRewards?.GetAmountForItemId(Tickets) ?? 0);

    public IReadOnlyList<PerkItemViewModel> PerkItemViewModels { get; } = OwnedPerks.List();

    public static int GetTicketsForCurrentDifficulty(int tickets) =>
        tickets * S.GameData.GetConfig($"Gambit.TicketMultiplier{S.PlayerModel.LiveEventsModel.PlayedLiveEventModel?.Difficulty ?? 0}", 1);

    public void OnGoodPerkClick() => Take(GoodPerk);

    public void OnBaddPerkClick() => Take(BadPerk);

    private static int GetTickets(string perkId) => GetTicketsForCurrentDifficulty(S.GameData.GetPerk(perkId)?.GambitValue ?? 0);

    private string KeepOrDraw(string? offered, string bucket) => !string.IsNullOrEmpty(offered) ? offered
        : _run.GetRandomWeightedPerk(S.GameData.GetUnlockedPerks(S.PlayerModel.PlayedWorld, _run.Perks, restrictToAngelPerks: false,
            restrictToLevelUpPerks: true, S.PlayerModel.PerksInventory, null, bucket)).Id ?? "";

    private void Take(string perkId)
    {
        if (_isChosen)
            return;

        // The room too knows it at once, or a restart would bring a second offer.
        _isChosen = _run.GambitDone = true;
        Audio.Play("PerkTaken");
        if (perkId != "")
        {
            S.Analytics.Select().Perk(PerkSources.Gambit, perkId, [perkId]).Send();
            PerksManager.GetFor(DrovaneLevelManager.Player)?.AddAndEnablePerk(perkId, PerkSources.Gambit);
        }
        _run.GambitGoodPerkId = _run.GambitBadPerkId = null;
        (_run.EventShopReward ??= new RewardItemModel(Tickets, -1, 0)).Amount = GetTickets(perkId);
        DrovaneLevelManager.Instance?.ServantRemoved();
        View?.Close();
    }
}
