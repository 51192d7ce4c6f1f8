using Drovane.App;
using Drovane.Foundation;
using Drovane.Screens.Catalogue;
using Drovane.Views;

namespace Drovane.Bench;

/// <summary>Brings a large screen up to date, as after each of the player's commands: a top bar and sixty cells of seven values.</summary>
internal sealed class ScreenScene() : BenchScene("screen")
{
    private CatalogueViewModel? _model;
    private readonly Dictionary<(int, int), object> _shown = [];
    private Headless? _world;
    private string _folder = "";

    protected override void SetUp()
    {
        _world = new Headless();
        _folder = Machine.DataFolder = Directory.CreateTempSubdirectory("drovane-bench").FullName;
        _world.Await(GameStart.RunAsync());
        _model = new();
        S.ViewManager.Open<CatalogueView>(_model);
        _world.Run(1);
    }

    protected override void Round() => UiBinder.UpdateAllBinders();

    protected override void BareRound()
    {
        for (var i = 0; i < _model!.Entries.Count; i++)
        {
            var perk = _model.Entries[i];
            _shown[(i, 0)] = perk.Icon!;
            _shown[(i, 1)] = perk.Name;
            _shown[(i, 2)] = perk.IsLocked;
            _shown[(i, 3)] = perk.IsSelected;
        }
    }

    protected override void TakeDown()
    {
        S.PlayerModelManager.Flush();
        _world!.Dispose();
        GameLaunch.Close();
        Directory.Delete(_folder, recursive: true);
    }
}
