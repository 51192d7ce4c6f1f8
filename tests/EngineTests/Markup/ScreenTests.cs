namespace Drovane.EngineTests.Markup;

public sealed class ScreenTests : IDisposable
{
    private readonly Headless _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_shop_shows_its_offers_and_sells_one()
    {
        Assets.Add("Screens/Texts.xml", """<Templates><Label Name="Title" Size="60" Top="40"/></Templates>""");
        Assets.Add("Screens/Shop.xml", """
            <Canvas>
              <Panel Name="Shop" Inset="0" Model="{.}">
                <Label Base="Texts/Title" Text="{Name}"/>
                <ItemList Name="Offers" Items="{Offers}" Columns="3" Space="24" Inset="60" Top="160">
                  <Panel Model="ToyOffer" Width="580" Height="400">
                    <Label Text="{Price | ToyPrice}" Top="220"/>
                    <Button Bottom="24" Width="320" Height="96" Can="{IsNew}" Click="Sell"><Label Text="Buy"/></Button>
                  </Panel>
                </ItemList>
              </Panel>
            </Canvas>
            """);
        var canvas = Assets.Template("Screens/Shop")!.Copy();
        var shop = new ToyShop { Offers = [new() { Price = 5 }, new() { Price = 7 }] };
        canvas.Require<Scope>().Model = shop;
        _world.Step(2);

        Assert.Equal("Bath", canvas.Child("Shop/Title")!.Require<Label>().Text);
        var list = canvas.Child("Shop/Offers")!.Require<ItemList>();
        var cell = list.Cell(1)!;
        Assert.Equal("7 coins", cell.Child("Label")!.Require<Label>().Text);
        var button = cell.Child("Button")!.Require<Button>();
        Assert.True(button.Can);
        button.Click!();
        Scope.RefreshAll();
        Assert.False(button.Can);
        Assert.Empty(_world.Errors);
    }
}
