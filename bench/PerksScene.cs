using Drovane.App;
using Drovane.Autoplay;
using Drovane.Foundation;
using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Run.Perks;
using Drovane.Run.Weapons;

namespace Drovane.Bench;

/// <summary>The whole game with the thirty perks that make the most of each other, against a crowd that never falls.</summary>
internal sealed class PerksScene() : BenchScene("perks")
{
    private const int Crowd = 20;
    private const int Endless = 100_000_000;

    private static readonly string[] Worst =
    [
        "DoubleBarrel", "DoubleBarrel", "SpreadShot", "SpreadShot", "VerticalShot", "BackShot", "MultiShot", "MultiShot", "SidewinderShots",
        "AttackSpeedMajor", "AttackSpeedRidiculous", "ShrapnelShot", "PiercingShrapnels", "ShrapnelBlast", "FragBullets", "DividingShots",
        "ExplosiveShots", "Ricochet", "SuperRicochet", "BouncingShots", "PiercingShots", "HomingShots", "FieryShots", "EntropyShots",
        "ElectricShots", "ImprovedElectricShots", "StaticCharge", "FieryDrone", "AttackDrones", "Grenade",
    ];

    private readonly BareStress _bare = new();
    private Headless? _world;
    private string _folder = "";
    private int _mostShots;

    // Until all pools have grown to what the fight needs.
    protected override int WarmUps => 10000;

    protected override void SetUp()
    {
        _folder = Machine.DataFolder = Directory.CreateTempSubdirectory("drovane-perks").FullName;
        _world = new Headless(1);
        Input.Source = new Bot { StandsStill = true };
        _world.Await(GameStart.RunAsync());
        _world.Await(GameEntry.OpenAsync("1"));
        _world.Until(() => DrovaneLevelManager.Instance is { Enemies.Count: > 0 }, seconds: 60);
        foreach (var id in Worst)
            PerksManager.GetFor(null)!.AddAndEnablePerk(id, AddPerkCommand.PerkSources.Merchant);
        var room = DrovaneLevelManager.Instance!;
        for (var i = 0; i < Crowd; i++)
            room.SpawnEnemy("EnemyBeetle", room.GetPointOverPlatform(1f) ?? room.Enemies[0].Position);
    }

    protected override void Round()
    {
        foreach (var enemy in DrovaneLevelManager.Instance!.Enemies)
            enemy.Health!.MaximumHealth = enemy.Health.CurrentHealth = Endless;
        var hero = DrovaneLevelManager.Player!.Health!;
        hero.CurrentHealth = hero.MaximumHealth;
        _world!.Step();
        _mostShots = Math.Max(_mostShots, DrovaneProjectile.GetAmountOfLiveProjectiles());
    }

    protected override void BareRound() => _bare.Step();

    protected override string Details() => $",\"mostShots\":{_mostShots}";

    protected override void TakeDown()
    {
        if (_world!.Errors.Count > 0)
            throw new InvalidOperationException(_world.Errors[0]);

        S.PlayerModelManager.Flush();
        _world.Dispose();
        GameLaunch.Close();
        Directory.Delete(_folder, recursive: true);
    }
}
