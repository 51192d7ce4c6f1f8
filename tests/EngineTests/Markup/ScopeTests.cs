namespace Drovane.EngineTests.Markup;

public sealed class ScopeTests : IDisposable
{
    private readonly Headless _world = new();

    public void Dispose() => _world.Dispose();

    public static TheoryData<string, string> Texts => new()
    {
        { "{Name}", "Tea" },
        { "{Price}", "1200" },
        { "{Price | ToyPrice}", "1200 coins" },
        { "{Count | ToyPrice}", "3 long coins" },
        { "{Count | ToyMath.Times 4}", "12" },
        { "{Price} of {Shop.Name}", "1200 of Bath" },
        { "{Shop.Owner.Name}", "" },
        { "{Tint.R}", "1" },
        { "{Missing | ToyPrice}", "" },
    };

    [Theory]
    [MemberData(nameof(Texts))]
    public void A_text_shows_what_its_path_and_converter_give(string markup, string shown)
    {
        var sign = Open($"""<ToySign Words="{markup}"/>""", new ToyOffer());
        Assert.Equal(shown, sign.Words);
        Assert.Empty(_world.Errors);
    }

    [Theory]
    [InlineData("{IsNew}", true)]
    [InlineData("{!IsNew}", false)]
    [InlineData("{Price}", true)]
    [InlineData("{Nothing}", false)]
    [InlineData("{Missing}", false)]
    [InlineData("{Empty}", false)]
    [InlineData("{!Empty}", true)]
    [InlineData("{Shop}", true)]
    [InlineData("{Shop.Owner}", false)]
    [InlineData("{Price | ToyMath.More 1200}", false)]
    public void What_is_nothing_zero_or_empty_is_hidden(string markup, bool isSeen) =>
        Assert.Equal(isSeen, Open($"""<ToySign Visible="{markup}"/>""", new ToyOffer()).Visible);

    [Fact]
    public void Other_members_take_numbers_colours_lists_and_text_ids()
    {
        var sign = Open("""<ToySign Height="{Price}" Color="{Tint}" Key="Shop.Title{Count}" With="{Price}, {Name}, x"/>""", new ToyOffer());
        Assert.Equal((1200f, new Color(1f, 0f, 0f), "Shop.Title{Count}"), (sign.Height, sign.Color, sign.Key));
        Assert.Equal([1200, "Tea", "x"], sign.With!);
    }

    [Fact]
    public void Hidden_elements_are_read_once_they_are_shown_again()
    {
        var offer = new ToyOffer { IsNew = false };
        var root = Files.Template("""<Object><ToySign Visible="{IsNew}" Words="old"><ToySign Words="{Name}"/></ToySign></Object>""").Copy();
        root.Require<Scope>().Model = offer;
        var inner = root.Children[0].Children[0].Require<ToySign>();
        Assert.Equal("", inner.Words);
        offer.IsNew = true;
        Scope.RefreshAll();
        Assert.True(inner.Object.ActiveInScene);
        Assert.Equal("Tea", inner.Words);
    }

    [Fact]
    public void A_refresh_tells_model_and_view_in_order_and_a_refresh_within_follows_once()
    {
        var view = Files.Template("""<ToyView><ToySign Words="{Name}"/></ToyView>""").Copy().Require<ToyView>();
        var offer = new ToyOffer { View = view };
        view.SetContext(offer);
        Assert.Equal("update", string.Join(' ', view.Steps));
        Assert.Equal("Tea", view.Object.Children[0].Require<ToySign>().Words);
        view.Steps.Clear();
        offer.AsksAgain = true;
        Scope.RefreshAll();
        Assert.Equal("update read Open update read Open", string.Join(' ', view.Steps));
    }

    [Fact]
    public void A_model_that_always_wants_more_does_not_hang_the_game()
    {
        var view = Files.Template("<ToyView/>").Copy().Require<ToyView>();
        view.SetContext(new ToyOffer { View = view, AsksAgain = true, AsksForever = true });
        Assert.Contains("asks for another one", Assert.Single(_world.Errors));
    }

    [Fact]
    public void A_failing_binding_is_logged_once_and_the_others_go_on()
    {
        var root = Files.Template("""<Object><ToySign Words="{Broken}" Height="{Price}"/></Object>""").Copy();
        root.Require<Scope>().Model = new ToyOffer();
        Scope.RefreshAll();
        Assert.Equal(1200f, root.Children[0].Require<ToySign>().Height);
        Assert.Contains("out of tea", Assert.Single(_world.Errors));
    }

    [Fact]
    public void A_task_is_shown_when_done_unless_a_newer_value_came_first()
    {
        var (slow, quick) = (new TaskCompletionSource<string>(), new TaskCompletionSource<string>());
        var offer = new ToyOffer { Later = slow.Task };
        var root = Files.Template("""<Object><ToySign Words="{Later}"/></Object>""").Copy();
        var sign = root.Children[0].Require<ToySign>();
        root.Require<Scope>().Model = offer;
        Assert.Equal("...", sign.Words);
        offer.Later = quick.Task;
        Scope.RefreshAll();
        quick.SetResult("new");
        _world.Step();
        slow.SetResult("old");
        _world.Step();
        Assert.Equal("new", sign.Words);
    }

    [Theory]
    [InlineData("Buy", "buy")]
    [InlineData("Take(3, Cross)", "take 3 Cross")]
    [InlineData("Leave(true)", "leave True")]
    [InlineData("View.Both", "view")]
    [InlineData("Model.Both", "model")]
    [InlineData("Both", "model")]
    public void A_button_calls_the_model_or_the_view(string method, string called)
    {
        var view = Files.Template($"""<ToyView><ToySign Press="{method}"/></ToyView>""").Copy().Require<ToyView>();
        view.SetContext(new ToyOffer { View = view });
        view.Steps.Clear();
        view.Object.Children[0].Require<ToySign>().Press!();
        Assert.Equal([called], view.Steps);
    }

    [Fact]
    public void Cells_show_their_items_and_copies_keep_theirs()
    {
        var root = Files.Template("""
            <Object Name="Shop">
              <ToyShelf Name="Shelf" Items="{Offers}">
                <ToySign Model="ToyOffer" Words="{Name}" Press="Buy"><ToyGun Mouth="#Shop"/></ToySign>
              </ToyShelf>
            </Object>
            """).Copy();
        var shelf = root.Children[0].Require<ToyShelf>();
        var shop = new ToyShop { Offers = [new ToyOffer { Name = "Soap" }] };
        root.Require<Scope>().Model = shop;
        Assert.Same(shop.Offers, shelf.Items);
        Assert.Empty(shelf.Object.Children);
        Assert.Equal(typeof(ToyOffer), shelf.Patterns[0].Require<Scope>().ModelClass);

        var cell = shelf.Patterns[0].Copy(shelf.Object);
        cell.Require<Scope>().Show(shop.Offers[0]);
        Assert.Equal("Soap", cell.Require<ToySign>().Words);
        Assert.Same(root, cell.Require<ToyGun>().Mouth);
        var flying = cell.Copy(root);
        shop.Offers[0].Name = "Towel";
        Scope.RefreshAll();
        Assert.Equal("Towel", flying.Require<ToySign>().Words);
    }

    [Fact]
    public void An_element_may_show_another_value_with_all_below_it()
    {
        Assets.Add("Parts/Tag.xml", """<ToySign Model="{Nowhere}"/>""");
        var root = Files.Template("""
            <ToyView>
              <ToySign Name="Part" Base="Parts/Tag" Model="{Shop}" Words="{Name}"><ToySign Words="{Offers.Count}"/></ToySign>
              <ToyView Name="Inner" Model="{Shop.Best}"><ToySign Words="{Name}"/></ToyView>
            </ToyView>
            """).Copy();
        var offer = new ToyOffer();
        offer.Shop.Best = new ToyOffer { Name = "Soap" };
        root.Require<ToyView>().SetContext(offer);
        Assert.Equal(("Bath", "0"), (root.Child("Part")!.Require<ToySign>().Words, root.Child("Part/ToySign")!.Require<ToySign>().Words));
        Assert.Same(offer.Shop.Best, root.Child("Inner")!.Require<ToyView>().Shown);
        Assert.Equal("Soap", root.Child("Inner/ToySign")!.Require<ToySign>().Words);
    }

    [Fact]
    public void A_view_finds_its_widgets_by_name_and_reads_again_by_the_clock()
    {
        var view = Files.Template("""<ToyView Refresh="1"><Object><ToySign Name="Title" Words="{Name}"/></Object></ToyView>""").Copy()
            .Require<ToyView>();
        var offer = new ToyOffer();
        view.SetContext(offer);
        offer.Name = "Soap";
        _world.Run(0.9);
        Assert.Equal("Tea", view.Title!.Words);
        _world.Run(0.2);
        Assert.Equal("Soap", view.Title!.Words);
    }

    [Fact]
    public void Nothing_is_allocated_while_nothing_changes()
    {
        const string sign = """
            <ToySign Words="{Price} of {Shop.Name}" Height="{Price}" Color="{Tint}" With="{Price}" Visible="{IsNew}"/>
            """;
        var signs = string.Concat(Enumerable.Repeat(sign, 20));
        var root = Files.Template($"<Object>{signs}</Object>").Copy();
        var scope = root.Require<Scope>();
        scope.Model = new ToyOffer();
        scope.Refresh();
        var before = GC.GetAllocatedBytesForCurrentThread();
        scope.Refresh();
        Assert.Equal(0L, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    private static ToySign Open(string markup, object model)
    {
        var root = Files.Template(markup).Copy();
        root.Require<Scope>().Model = model;
        return root.Require<ToySign>();
    }
}
