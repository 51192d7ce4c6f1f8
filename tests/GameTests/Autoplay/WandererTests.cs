/*
 * Plants small hand-written layouts as popups in a test game and checks what the automatic player
 * reports about them: dead ends, crashes, slow steps and texts that cannot be read. Plant
 * registers a layout for PlantedView and returns the action that opens it, which a test either
 * passes to game.Wander or runs itself. PlantedView supplies the handlers that the layouts call by
 * name through Click. The last test plants nothing and compares two walks made from one plan.
 */
using Drovane.Autoplay;
using Drovane.DebugTools;
using Drovane.GameTests.Views;
using Xunit.Sdk;

namespace Drovane.GameTests.Autoplay;

public sealed class WandererTests
{
    private const string Shade = """<Panel Inset="0"/>""";
    private const string Idle = """<Button Name="Idle" Width="200" Height="80"/>""";

    /// <summary>
    /// The cases are nothing to press, a button without a handler, a way out that is disabled by
    /// Can, and a handler that throws. For the last one the message has to name the view and the
    /// button that was clicked.
    /// </summary>
    [Theory]
    [InlineData(Shade, "nothing could be pressed")]
    [InlineData(Shade + Idle, "nothing leads back")]
    [InlineData(Shade + """<Button Name="Close" Can="false" Click="Leave" Width="200" Height="80"/>""", "nothing leads back")]
    [InlineData(Shade + Idle + """<Button Name="Trap" Click="Spring" Y="200" Width="200" Height="80"/>""", "click PlantedView/Trap")]
    public void He_finds_what_was_planted(string content, string told)
    {
        using var game = new TestGame("World 8");
        var failure = Assert.ThrowsAny<XunitException>(() => game.Wander(180, Plant(content)));
        Assert.Contains(told, failure.Message);
    }

    [Fact]
    public void A_way_out_at_the_end_of_a_long_list_is_no_dead_end()
    {
        using var game = new TestGame("World 8");
        // Twelve rows of height 80 come to 960, far more than the 300 the list shows, so Out can
        // only be reached by scrolling.
        var list = $"""
            <Scroll Width="400" Height="300" Content="#Rows"><Column Name="Rows">
              {string.Concat(Enumerable.Repeat("""<Button Width="200" Height="80"/>""", 12))}
              <Button Name="Out" Click="Leave" Width="200" Height="80"/>
            </Column></Scroll>
            """;
        Assert.Contains(nameof(PlantedView), game.Wander(120, Plant(Shade + list)).ViewsOpened);
    }

    [Theory]
    [InlineData("""<Label Text="a long text" Width="40" Height="30"/>""", "cut off: a long text")]
    [InlineData("""<Label Text="one"/><Label Text="two" X="8"/>""", "one over another: one / two")]
    [InlineData("""
        <Scroll Width="300" Height="60"><Column Top="0"><Widget Width="300" Height="60"/>
          <Scroll Width="300" Height="60"><Label Text="below"/></Scroll></Column></Scroll>
        <Label Text="beside" Y="-60"/>
        """, null)]     // what a list has moved out of sight, with all lists in it
    public void He_finds_texts_that_cannot_be_read(string content, string? told)
    {
        using var game = new TestGame("World 8");
        // Plant only returns the action, so the second pair of brackets opens the view at once.
        Plant(Shade + content)();
        game.Run(1);
        var check = new TextCheck();
        // The result of the first look is dropped. Only the second is compared, and it must hold
        // exactly one entry, or none where told is null.
        check.Look();
        Assert.Equal(told is null ? [] : [$"{nameof(PlantedView)}: {told}"], check.Look());
    }

    [Fact]
    public void He_tells_where_a_step_took_too_long()
    {
        using var game = new TestGame("World 8");
        var report = game.Wander(60, Plant(Shade + """
            <Button Click="Toil" Width="200" Height="80"/>
            <Button Click="Leave" Y="200" Width="200" Height="80"/>
            """));
        Assert.Contains(report.SlowSteps, static step => step is { In: nameof(PlantedView), WorkMs: > SlowStep.LeastMs });
    }

    [Fact]
    public void The_same_seed_walks_the_same_way_over_a_night()
    {
        var plan = new WanderPlan { Preset = "World 8", Seed = 3, Days = 2, MinutesADay = 0.75 };
        var (first, second) = (Trail(), Trail());
        Assert.True(first.Count > 20);
        Assert.Equal(first, second);

        // The set counts a press once however often it is reported, so more than 20 entries means
        // more than 20 different presses.
        List<string> Trail()
        {
            HashSet<string> presses = [];
            Walk.Take(plan, StartDay.Usual, walk => presses.UnionWith(walk.Wanderer.LastPresses));
            return [.. presses];
        }
    }

    /// <summary>
    /// The layout is registered right away, but the view opens only when the returned action runs.
    /// The back button is switched off so that a way out has to come from the layout itself.
    /// </summary>
    private static Action Plant(string content)
    {
        TestScreens.Layout<PlantedView>("""ViewType="Popup" AndroidBackButtonEnabled="false" """, content);
        return static () => S.ViewManager.Open<PlantedView>(new ToyModel());
    }
}

public sealed class PlantedView : ViewBase<ToyModel>
{
    public void Leave() => Close();

    public void Toil()
    {
        // Spins for twice the limit, so that the step is clearly above SlowStep.LeastMs and not
        // just on its edge.
        for (var start = WorkClock.Ms; WorkClock.Ms < start + 2d * SlowStep.LeastMs;)
            Thread.SpinWait(100);
    }

    public void Spring() => throw new InvalidOperationException(ViewName + " has sprung");
}
