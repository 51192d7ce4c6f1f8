using Drovane.Data;
using Drovane.Model.Run;
using Drovane.Run.Combat;
using static Drovane.Model.Run.AddPerkCommand;

namespace Drovane.Run.Perks;

/// <summary>
/// Draws three perks out of all that may be offered. The run keeps an open offer, so that neither a restart nor another
/// look brings a better one.
/// </summary>
internal sealed class PerkOffer(PerkSources source, bool usesTags, DrovaneCharacter? hero)
{
    private const int Plates = 3;
    private const int LeastForOthers = 7;
    private const int TutorialWorld = 0;
    private const string Soup = "Heal";

    private static readonly string[] FirstPerkBuckets = ["A", "B"];

    private static CoreGameModel Run => S.PlayerModel.CoreGameModel!;

    private bool IsDevil => source == PerkSources.Devil;

    /// <summary>What the reels may show, with its weights.</summary>
    public List<PerkIdProbabilities> Perks { get; private set; } = [];

    /// <summary>For each reel the place of its perk in the pool.</summary>
    public int[] Results { get; private set; } = new int[Plates];

    /// <summary>Another spin could serve something else.</summary>
    public bool HasOthers => Perks.Exists(perk => Enumerable.Range(0, Plates).All(plate => GetPerkId(plate) != perk.Id));

    public string GetPerkId(int plate) => Results[plate] < Perks.Count ? Perks[Results[plate]].Id : "";

    /// <param name="excludeCurrent">Other perks than those on offer, as long as there are enough.</param>
    public void Draw(bool excludeCurrent)
    {
        if (!excludeCurrent && Run.CurrentPerkMachinePerks is { Count: > 0 } open && Run.IsDevilOfferOpen == IsDevil)
        {
            (Perks, Results) = (open, [.. Run.CurrentPerkMachineResults]);
            if (Enumerable.Range(0, Plates).All(plate => CanTake(GetPerkId(plate))))
                return;
        }

        List<string> refused = excludeCurrent ? [.. Enumerable.Range(0, Plates).Select(GetPerkId)] : [];
        if (excludeCurrent)
            FindOthers(refused);
        else
            Perks = FindPool(FindBuckets());
        RemoveUseless();
        AddSuperPerk(refused);
        // After a very long run somebody may hold everything there is.
        if (Perks.Count == 0)
            Perks.Add(new(Soup, 1));
        if (!excludeCurrent)
            ForceFirstPerks();
        FavourElements();
        for (var plate = 0; plate < Plates; plate++)
            DrawPlate(plate);
        Run.CurrentPerkMachinePerks = Perks;
        Run.CurrentPerkMachineResults = [.. Results];
        Run.IsDevilOfferOpen = IsDevil;
        S.PlayerModelManager.Save();
    }

    // An offer may have stayed open over a restart while the run was given perks by chance.
    private static bool CanTake(string perkId) => S.GameData.CanTakePerk(perkId, Run.Perks);

    // A forced offer leaves no weight on the rest of its pool, so the others come from a fresh one.
    private void FindOthers(List<string> refused)
    {
        if (Perks.Count < LeastForOthers || Perks.Count(perk => perk.Weight > 0 && !refused.Contains(perk.Id)) < Plates)
            Perks = FindPool(FindBuckets());
        if (Perks.Count >= LeastForOthers)
            Perks.RemoveAll(perk => refused.Contains(perk.Id));
    }

    // The first choice of a day is one of the simple perks.
    private string[]? FindBuckets()
    {
        if (source != PerkSources.StartPerk || IsDodgeRun || !ModelTimeHelpers.HasEnoughTimePassedSinceLastTime(
            S.PlayerModel.FirstPerkTime, S.GameData.GetConfig("FirstPerkTime", "5m")))
            return null;

        S.ModelCommandManager.Execute(new UseFirstPerkCommand(), updateUiBinders: false);
        return FirstPerkBuckets;
    }

    private List<PerkIdProbabilities> FindPool(string[]? buckets)
    {
        var player = S.PlayerModel;
        var world = player.IsStoryModePlayed ? player.GetLastStoryWorldUnlockedId() : player.PlayedWorld;
        return IsDevil ? S.GameData.GetDevilPerks(world) : S.GameData.GetLevelUpPerks(world, Run.Perks, buckets);
    }

    private void RemoveUseless()
    {
        // Cheaper wares are worth nothing where no room of rest comes any more.
        if ((S.PlayerModel.IsStoryModePlayed || Event is { TabId: "Weekly" }) && Run.RoomList.Count > 0
            && !Run.RoomList.Skip(Run.CurrentRoomNumber).Any(static room => room.Contains("angel", StringComparison.OrdinalIgnoreCase)))
            Perks.RemoveAll(static perk => perk.Id == "Haggler");
        // The devil's may have been found elsewhere, and would be paid for in vain.
        Perks.RemoveAll(static perk => perk.Weight == 0 || !CanTake(perk.Id));
    }

    private void AddSuperPerk(List<string> refused)
    {
        if (IsDodgeRun || IsDevil || S.PlayerModel.CharactersModel.Get(Run.CharacterId) is not { } owned
            || HeroSuperPerks.GetId(S.GameData.GetCharacter(Run.CharacterId)?.Perk, owned.Stars) is not { } id || Run.Perks.Contains(id)
            || refused.Contains(id) || Perks.Exists(perk => perk.Id == id))
            return;

        Perks.Add(new(id, HeroSuperPerks.GetWeight(owned.Stars, S.PlayerModel.KeepsakesModel?.GetSuperPerkWeightIncrease() ?? 0)));
    }

    // New players meet the perks that explain themselves.
    private void ForceFirstPerks()
    {
        var player = S.PlayerModel;
        if (player.PlayedWorld is not (TutorialWorld or 1) || player.PlayerLevelModel.Level != 1 || Run.LevelModel.Level > 4
            || player.BlackboardModel.GetCounter("WorldFailedTries1") != 0 || player.GetLastStoryWorldUnlockedId() > 1)
            return;

        // The tutorial's only offer comes first, and the first run goes on from there.
        var offer = player.PlayedWorld == TutorialWorld ? 0 : Run.LevelModel.Level - 1;
        var forced = S.GameData.GetConfig($"FirstRun.ForcedPerks{offer}", "").Trim().Split(';');
        if (forced.Length != Plates)
            return;

        for (var i = 0; i < Perks.Count; i++)
            SetWeight(i, forced.Contains(Perks[i].Id) ? 100 : 0);
    }

    private void FavourElements()
    {
        if (hero is not { Perks: { IsElementalAttunementPerk: true, ElementalAttunementChance: > 1f and var chance } }
            || S.GameData.GetPerk("EntropyShots") is not { } entropy)
            return;

        for (var i = 0; i < Perks.Count; i++)
            if (Perks[i].Id == entropy.Id || entropy.Dependencies.Contains(Perks[i].Id))
                SetWeight(i, (int)(Perks[i].Weight * chance));
    }

    private void DrawPlate(int plate)
    {
        var drawn = Run.GetRandomWeightedPerk(Perks);
        Results[plate] = Math.Max(Perks.IndexOf(drawn), 0);
        for (var i = 0; i < Perks.Count; i++)
            if (Perks[i].Id == drawn.Id)
                SetWeight(i, 0);
        if (!usesTags || FindTag(drawn.Id) is not { Tag: not "" } tag)
            return;

        for (var i = 0; i < Perks.Count; i++)
            if (i != Results[plate] && FindTag(Perks[i].Id) is { } other && other.Tag == tag.Tag)
                SetWeight(i, other.TaggedWeight);
    }

    private void SetWeight(int index, int weight) => Perks[index] = new(Perks[index].Id, weight);

    private static PerksProbabilitiesData? FindTag(string perkId) => S.GameData.PerksProbabilities.Find(row => row.Id == perkId);

    private static LiveEventData? Event => S.PlayerModel.LiveEventsModel.PlayedEventData;

    private static bool IsDodgeRun => Event is { Category: "Dodge" };
}
