using Drovane.Model;
using Drovane.Model.Features;
using Drovane.Model.Run;

namespace Drovane.Screens.MainMenu;

/// <summary>Everything that stands in the lobby. One for each stay there.</summary>
public sealed class MainMenuViewModel : ViewModelBase
{
    private readonly MainMenuShopOffers _offers = new(LobbyDesk.OpenOffer);

    public MainMenuViewModel()
    {
        var upgrades = S.PlayerModel.UpgradesModel;
        if (FeatureSwitch.IsUnlocked("UpgradesBoost") && upgrades is { CanShowBoostNotification: true, IsBoostActive: false })
            (upgrades.ShowBoostNotification, upgrades.CanShowBoostNotification) = (true, false);
    }

    public LobbyWayList Entries { get; } = new(LobbyEntries.All);

    public LobbyWayList LeftDoors { get; } = new(LobbyDoors.Left);

    public LobbyWayList RightDoors { get; } = new(LobbyDoors.Right);

    public LobbyWayList Leaflets { get; } = new(LobbyLeaflets.All);

    public LobbyWayList Desk { get; } = new(LobbyDesk.All);

    /// <summary>The desk ends before the play button; further holes scroll.</summary>
    public float DeskWidth => LobbyDesk.GetWidth(Desk.Shown.Count);

    public bool DeskHasMore => LobbyDesk.HasMore(Desk.Shown.Count);

    public float DeskX => LobbyDesk.GetX(DeskWidth);

    public WorldCardViewModel Wing { get; } = new();

    /// <summary>The ways that keep their place under a sheet.</summary>
    public IEnumerable<LobbyWayViewModel> Sheeted => Entries.All.Concat(LeftDoors.All).Concat(RightDoors.All).Concat(Leaflets.All);

    /// <summary>The player is still being greeted.</summary>
    public bool InOpenSequence { get; set; } = true;

    public string Hero => S.PlayerModel.CurrentCharacter;

    public string HeroName => Texts.Get("Character.Name." + S.PlayerModel.CurrentCharacter);

    /// <summary>Null for none.</summary>
    public string? Pet => S.PlayerModel.PetCharactersModel.SelectedPetCharacterId is { Length: > 0 } id ? "Pets/" + id : null;

    /// <summary>In energy.</summary>
    public int Price => StartCoreGameCommand.GetEnergyToStart(S.PlayerModel.CurrentWorld);

    /// <summary>A free run shows no price at all.</summary>
    public CurrencyType PriceCurrency => Price > 0 ? CurrencyType.Energy : CurrencyType.None;

    public static int CountCanClaimDailyCards() =>
        Maybe.PlayerModel?.ShopModel.DailyCardModels.Items.Count(static card => card.CanClaim) ?? 0;

    public static bool HasMultipleCanClaimDailyCards() => CountCanClaimDailyCards() > 1;

    public static bool CheckDailyCardNoticationDot() => CountCanClaimDailyCards() > 0;

    public override void Update()
    {
        S.PlayerModel.EndlessTowerModel.UpdateTowerDailyReward();
        S.PlayerModel.ArenaPvPModel.UpdateArenaPvpDailyReward();
        foreach (var list in (ReadOnlySpan<LobbyWayList>)[Entries, LeftDoors, RightDoors, Leaflets, Desk])
            list.Update();
        _offers.AddTo(Desk.Shown);
        Wing.Update(InOpenSequence);
        LobbyCalls.Choose([Wing.Way, .. Desk.Shown, .. Leaflets.All, .. LeftDoors.All, .. RightDoors.All, .. Entries.All]);

        var next = Sheeted.Where(static way => way.OpensAtLevel is not null).MinBy(static way => way.OpensAtLevel);
        foreach (var way in Sheeted)
            way.IsNextToOpen = way == next;
    }
}
