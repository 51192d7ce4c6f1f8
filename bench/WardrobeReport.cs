using System.Globalization;
using Drovane.App;
using Drovane.Autoplay;
using Drovane.DebugTools;
using Drovane.Foundation;
using Drovane.Screens.Equipment;
using Drovane.Screens.Heroes;
using Drovane.Screens.Loadout;
using Drovane.Screens.Rewards;
using Drovane.Views;

namespace Drovane.Bench;

/// <summary>Looks through some 500 pieces of equipment and merges them, and prints the slowest step of each stage.</summary>
internal static class WardrobeReport
{
    private const int PiecesOfAKind = 30;
    private const int Kinds = 17;

    public static void Print()
    {
        Warmup.CompileAll();
        using var game = new HeadlessGame(seed: 1, StartDay.Usual);
        game.World.Await(new GameLaunch { Prepare = FillWardrobe }.RunAsync());
        game.World.Run(10);
        foreach (var round in (string[])["first", "again"])
        {
            LookAround(game.World, round);
            FuseView? view = null;
            Measure(game.World, round, "open", 1, () => view = S.ViewManager.Open<FuseView>(new FuseViewModel()));
            Measure(game.World, round, "ask", 1, () => view!.OnMassFuseClick());
            Measure(game.World, round, "start", 3, () => S.ViewManager.Get<ConfirmationView>()!.OnPositiveButtonClick());
            Measure(game.World, round, "merge", 4);
            S.ViewManager.Get<OpenRewardsView>()?.ForceClose();
            view!.ForceClose();
            FillWardrobe();
            game.World.Run(1);
        }
    }

    private static void LookAround(Headless world, string round)
    {
        Measure(world, round, "wardrobe", 1, static () => LoadoutView.Open(LoadoutView.EquipmentTabIndex));
        var view = S.ViewManager.Get<EquipmentView>()!;
        Measure(world, round, "sort", 1, view.Context!.OnSortClick);
        var cells = view.Object.GetBelow<ItemList>()!;
        Measure(world, round, "scroll", 3, () => cells.ScrollTo(cells.Count - 1, seconds: 2.5f));
        S.ViewManager.ForceClose<LoadoutView>();
        world.Run(1);
        Measure(world, round, "heroes", 1, static () => LoadoutView.Open(LoadoutView.CharactersTabIndex));
        var heroes = S.ViewManager.Get<CharacterItemDetailsView>()!.Object.GetBelow<ItemList>()!;
        Measure(world, round, "pick", 1, () => Ui.Press(heroes.Cell(2)!.Require<Toggle>()));
        S.ViewManager.ForceClose<LoadoutView>();
        world.Run(1);
    }

    private static void FillWardrobe()
    {
        Presets.Apply("World 8");
        foreach (var row in S.GameData.Equipments.Take(Kinds))
            S.PlayerModel.EquipmentModel.AddItem(row.Id, PiecesOfAKind, rarity: 0);
    }

    private static void Measure(Headless world, string round, string stage, double seconds, Action? act = null)
    {
        var (slowest, at, step) = (0d, 0, 0);
        for (var end = Time.Real + seconds; Time.Real < end; step++)
        {
            var start = WorkClock.Ms;
            if (step == 0)
                act?.Invoke();
            world.Step();
            if (WorkClock.Ms - start is var ms && ms > slowest)
                (slowest, at) = (ms, step);
        }
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $$"""{"stage":"{{stage}}","round":"{{round}}","slowestMs":{{slowest:0.#}}"""
            + $$""","atStep":{{at}},"pieces":{{S.PlayerModel.EquipmentModel.EquipmentItems.Count}}}"""));
    }
}
