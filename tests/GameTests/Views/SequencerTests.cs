namespace Drovane.GameTests.Views;

public sealed class SequencerTests : IDisposable
{
    private readonly TestScreens _screens = new();

    public void Dispose() => _screens.Dispose();

    [Fact]
    public void Steps_follow_one_another_and_a_skip_leaves_everything_as_at_the_end()
    {
        var (view, sequencer) = Open("""
            <Panel Name="Lamp" Active="false"/>
            <Panel Name="Box" Width="10" Height="10"/>
            <UiAnimationSequencer>
              <Sequence Name="Show">
                <TweenStep Target="#Box" Move="100 0" From="true" Seconds="0.5"/>
                <TweenStep Target="#Box" Fade="0" Seconds="1"/>
                <ShowStep Target="#Lamp"/>
                <PauseStep Seconds="1"/>
                <HideStep Target="#Box"/>
              </Sequence>
            </UiAnimationSequencer>
            """);
        var (lamp, box) = (view.Object.Child("Lamp")!, view.Object.Child("Box")!);
        var start = box.Position;
        var done = 0;

        sequencer.Play("Show", () => done++);
        Assert.Equal(start.X + 100f, box.Position.X);
        _screens.World.Run(0.8);
        Assert.Equal((start, false, true), (box.Position, lamp.Active, sequencer.IsPlaying));
        _screens.World.Run(0.4);
        Assert.Equal((true, true, 0), (lamp.Active, box.Active, done));

        sequencer.Skip();
        Assert.Equal((false, 1, false), (box.Active, done, sequencer.IsPlaying));
        Assert.Equal(1f, box.Require<Panel>().Alpha);   // what led away was taken back
    }

    [Fact]
    public void An_animation_that_is_broken_off_leaves_nothing_half_done_and_nobody_waiting()
    {
        var (view, sequencer) = Open("""
            <Panel Name="Box" Width="10" Height="10"/>
            <UiAnimationSequencer>
              <Sequence Name="Show"><TweenStep Target="#Box" Fade="0" From="true" Seconds="1"/></Sequence></UiAnimationSequencer>
            """);
        sequencer.Play("Show");
        var waiting = Wait(sequencer);
        _screens.World.Run(0.5);
        view.Object.Active = false;
        _screens.World.Step(2);
        Assert.True(waiting.IsCompletedSuccessfully);
        Assert.Equal(1f, view.Object.Child("Box")!.Require<Panel>().Alpha);
    }

    [Theory]
    [InlineData("yes", 0.1, false)]     // the condition jumps to the end at once
    [InlineData("", 0.1, true)]
    public void A_sequence_can_end_early(string name, double seconds, bool isPlaying)
    {
        var (_, sequencer) = Open("""
            <UiAnimationSequencer>
              <Sequence Name="Show"><StopIfStep When="{Name}"/><PauseStep Seconds="1"/></Sequence></UiAnimationSequencer>
            """, name);
        sequencer.Play("Show");
        _screens.World.Run(seconds);
        Assert.Equal(isPlaying, sequencer.IsPlaying);
    }

    [Fact]
    public void The_cells_of_a_list_appear_one_after_the_other()
    {
        var (view, sequencer) = Open("""
            <Column Name="Row">
              <Panel Name="A"><UiAnimationSequencer><Sequence Name="In"><PauseStep Seconds="0.5"/></Sequence></UiAnimationSequencer></Panel>
              <Panel Name="B"><UiAnimationSequencer><Sequence Name="In"><PauseStep Seconds="0.5"/></Sequence></UiAnimationSequencer></Panel>
            </Column>
            <UiAnimationSequencer>
              <Sequence Name="Show"><StartSequence Target="#Row" Play="In" OneByOne="true"/></Sequence></UiAnimationSequencer>
            """);
        sequencer.Play("Show");
        _screens.World.Run(0.7);
        Assert.Equal((false, true), (IsPlaying("Row/A"), IsPlaying("Row/B")));
        _screens.World.Run(0.5);
        Assert.False(sequencer.IsPlaying);

        bool IsPlaying(string cell) => view.Object.Child(cell)!.Require<UiAnimationSequencer>().IsPlaying;
    }

    private static async Task Wait(UiAnimationSequencer sequencer) => await sequencer.WaitAnimationCompleted();

    private (ToyMain View, UiAnimationSequencer Sequencer) Open(string content, string name = "")
    {
        TestScreens.Layout<ToyMain>(content: content);
        var view = _screens.Manager.Open<ToyMain>(new ToyModel { Name = name })!;
        _screens.World.Step(2);
        return (view, view.UiAnimationSequencer!);
    }
}
