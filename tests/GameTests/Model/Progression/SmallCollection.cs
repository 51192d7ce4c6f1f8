using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Model.Run;

namespace Drovane.GameTests.Model.Progression;

/// <summary>A player with the hero Player, the pet Dog and a few things to collect, on tables small enough to reckon with.</summary>
internal sealed class SmallCollection : IDisposable
{
    private readonly Random _randomBefore = Rng.Source;

    public SmallCollection()
    {
        Rng.Source = new Random(1);
        _player.Add<IModelCommandManager>(new ModelCommandManagerOffline());
        _player.AddTexts();
        AddHero("Player", ElementalTypes.Fire);
        Data.PetCharacters.Add(new()
        {
            Id = "Dog", CurrencyType = CurrencyType.PetShardDog, SuperCurrencyType = CurrencyType.PetSuperShardDog,
            UnlockShards = 5, UpgradeShards = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10],
        });
        Data.CharacterUpgrades.AddRange(Enumerable.Range(1,
            99).Select(level => new CharacterUpgradesData { Level = level, Price = 100, Materials = 50 }));
        Data.PetCharacterUpgrades.AddRange(Enumerable.Range(1,
            99).Select(level => new PetCharacterUpgradesData { Level = level, Price = 100, Treats = 20 }));
        Data.EquipmentRarities.AddRange(Enumerable.Range(0,
            11).Select(rarity => new EquipmentRaritesData { Rarity = rarity, MaxLevel = 10 }));
        Data.EquipmentUpgrades.AddRange(Enumerable.Range(1,
            10).Select(level => new EquipmentUpgradesData { Level = level, Price = 100, Materials = 10 }));
        Data.Equipments.AddRange(
        [
            new() { Id = "Tap", Type = EquipmentType.Weapon }, new() { Id = "Gown", Type = EquipmentType.Armor },
            new() { Id = "Duster", Type = EquipmentType.Gear },
                new() { Id = "Mitten", Type = EquipmentType.Gloves, DropOnlyIfYouOwn = true },
        ]);
        Model.EquipmentModel = new(PlayerModel.EquipmentSlots);
        Model.CurrentCharacter = "Player";
        Model.StartSession("5.1.0");
        Model.CharactersModel.AddCharacter("Player");
        Model.PetCharactersModel.AddCharacter("Dog");
    }

    private readonly TestPlayer _player = new();

    public PlayerModel Model => _player.Model;

    public GameData Data => _player.GameData;

    public TestPlayer Services => _player;

    public CharacterItemModel Hero => Model.CharactersModel.Get("Player")!;

    public PetCharacterItemModel Pet => Model.PetCharactersModel.Get("Dog")!;

    public static ModelCommandErrorType Do(IModelCommand command) => S.ModelCommandManager.Execute(command);

    public void AddHero(string id, ElementalTypes element, bool onlyIfOwned = false, bool onlyInBanners = false) =>
        Data.Characters.Add(new()
    {
        Id = id, ElementalType = element, DropOnlyIfYouOwn = onlyIfOwned, DoNotDropFromCharacterShard = onlyInBanners, SkillTreeId = 1,
            StartStar = 2,
        CurrencyType = CurrencyTypes.Parse("Shard" + id), SuperCurrencyType = CurrencyTypes.Parse("SuperShard" + id),
        UnlockShards = 10, UpgradeShards = [10, 20, 30, 40, 50, 5, 6, 7, 8, 9], BaseHitPoints = [800], BaseDamage = [100],
            DamageGain = [15],
    });

    public void Give(params (string Id, int Amount)[] items)
    {
        foreach (var (id, amount) in items)
            Model.AddItem(id, amount, 0, canOverflowSoftLimit: true);
    }

    public int Have(string id) => Model.CurrencyInventory.Get(id)?.Amount
        ?? Model.CharactersModel.GetCurrencyAmount(id) ?? Model.EquipmentModel.Materials.GetAmount(id);

    /// <summary>Puts a piece of equipment into the player's hands.</summary>
    public EquipmentItemModel AddEquipment(string id, int rarity = 0, int level = 1)
    {
        var item = Model.EquipmentModel.GetEquipment(Model.EquipmentModel.AddEquipment(id, rarity))!;
        item.Level = level;
        return item;
    }

    public static StatModifier Stat(StatModifier.ModifierTypes type, int value, bool percent = false) =>
        new(type, value, percent ? StatModifier.OperationTypes.Percent : StatModifier.OperationTypes.Absolute);

    /// <summary>Everything that would be saved.</summary>
    public string Save() => JsonSerialization.SerializeObject(Model);

    public void Dispose()
    {
        Rng.Source = _randomBefore;
        _player.Dispose();
    }
}
