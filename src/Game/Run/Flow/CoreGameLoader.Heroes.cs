using Drovane.Kit;
using Drovane.Model.Commands;
using Drovane.Model.Run;
using Drovane.Run.Combat;
using Drovane.Run.Perks;

namespace Drovane.Run.Flow;

// The templates of the run's heroes and pets.
public sealed partial class CoreGameLoader
{
    private readonly List<Character> _playerPrefabs = [];
    private readonly List<DrovaneCharacter> _petTeamPrefabs = [];
    private DrovaneCharacter? _petPrefab;

    public void StoreNextPlayerCharacter()
    {
        ServiceLocator.Get<PerksManager>()?.Reset();
        CurrentRun!.FreeRollsAvailableCount = 0;
        var isNext = S.ModelCommandManager.Execute(new NextTeamCharacterCommand()) != ModelCommandErrorType.Error;
        GameManager.Instance!.StoredCharacter = isNext ? _playerPrefabs.ElementAtOrDefault(CurrentRun.CurrentTeamCharacter) : null;
    }

    public void ChangeSkinReceivedDuringRun()
    {
        if (_playerPrefabs.Count > 1)
            GameManager.Instance!.StoredCharacter = _playerPrefabs[1];
    }

    /// <summary>Another hero takes the first one's place for good.</summary>
    public void OverridePrimaryPlayerPrefab(Character? template)
    {
        if (template is not null && _playerPrefabs.Count > 0)
            _playerPrefabs[0] = template;
    }

    public void OverridePrimaryPetPrefab(DrovaneCharacter? template) => _petPrefab = template;

    private void LoadHeroes(CoreGameModel run)
    {
        _playerPrefabs.Clear();
        if (S.PlayerModel.HasTeamSelection)
            foreach (var hero in S.PlayerModel.TeamSelectiomModel.GetCurrentTeam() ?? [])
                _playerPrefabs.Add(FindHero(hero, S.PlayerModel.SkinsModel.GetSkin(hero)));
        else
        {
            _playerPrefabs.Add(FindHero(run.CharacterId, run.CharacterSkin));
            _playerPrefabs.Add(FindHero("Player", "MrMullet"));
        }

        _petPrefab = run.IsPetSelected ? FindPet(run.PetCharacterId) : null;
        _petTeamPrefabs.Clear();
        _petTeamPrefabs.AddRange(run.PetTeamMembers.Select(pet => FindPet(pet.Id)).OfType<DrovaneCharacter>());
    }

    private void StoreCharacters()
    {
        var run = CurrentRun!;
        var game = DrovaneGameManager.Instance ?? throw new InvalidOperationException($"'{ManagersTemplate}' has no DrovaneGameManager");
        var index = run.HasExtraSkin && !S.PlayerModel.HasTeamSelection ? 1 : run.CurrentTeamCharacter;
        game.StoredCharacter = _playerPrefabs[Math.Clamp(index, 0, _playerPrefabs.Count - 1)];
        game.StoredPetCharacter = _petPrefab;
        game.StoredPetTeamCharacters = _petTeamPrefabs;
    }

    // Skins come from other players' heroes too. One that isn't there is left out.
    internal static Character FindHero(string? id, string? skin)
    {
        var address = S.GameData.GetCharacter(id)?.AssetAddress ?? throw new KeyNotFoundException($"there is no hero '{id}'");
        return (string.IsNullOrEmpty(skin) ? null : Assets.Get<Character>($"{address}/{skin}"))
            ?? Assets.Get<Character>(address) ?? throw new FileNotFoundException($"there is no template '{address}'");
    }

    internal static DrovaneCharacter? FindPet(string? id)
    {
        if (S.GameData.GetPetCharacter(id)?.AssetAddress is { } address && Assets.Get<DrovaneCharacter>(address) is { } pet)
            return pet;

        S.Log.Error($"CoreGameLoader: there is no template of the pet '{id}', and it stays at home");
        return null;
    }
}
