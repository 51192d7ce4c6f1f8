using Drovane.Kit;
using Drovane.Run.Ai;

namespace Drovane.GameTests.Run.Ai;

public sealed class BrainTests : IDisposable
{
    private const string Walker = """<HorizontalMovement MovementSpeed="3"/>""";

    private readonly AiRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Goes_from_state_to_state_as_its_decisions_say()
    {
        var brain = AiRoom.Fighter(Walker, """
            <AIState Name="Idle"><AITransition To="Walk"><AIDecisionTimeInState Seconds="0.5"/></AITransition></AIState>
            <AIState Name="Walk">
              <AIActionPatrol/>
              <AITransition To="Idle" Else="Rest"><AIDecisionTargetDistance Below="5"/></AITransition>
            </AIState>
            <AIState Name="Rest"/>
            """);
        _room.Run(0.4f);
        Assert.Equal("Idle", brain.CurrentState?.Name);
        _room.Run(0.15f);
        Assert.Equal("Rest", brain.CurrentState?.Name);
    }

    [Fact]
    public void A_later_way_out_leads_on_from_where_an_earlier_one_led()
    {
        var brain = AiRoom.Fighter("", """
            <AIState Name="A">
              <AITransition To="B"><AIDecisionRandom Chance="1"/></AITransition>
              <AITransition To="C"><AIDecisionRandom Chance="1"/></AITransition>
            </AIState>
            <AIState Name="B"><AIActionSetVariable OnEnterStateVariable="b" OnEnterStateOperation="Add" OnEnterStateValue="1"
              OnExitStateVariable="b" OnExitStateOperation="Add" OnExitStateValue="10"/></AIState>
            <AIState Name="C"/>
            """);
        _room.World.Step(2);
        Assert.Equal("C", brain.CurrentState?.Name);
        Assert.Equal(11, _room.Manager.Blackboard.GetCounter("b"));
    }

    [Fact]
    public void Stands_still_in_mind_while_stunned_or_frozen()
    {
        var brain = AiRoom.Fighter(Walker, """<AIState Name="Walk"><AIActionPatrol/></AIState>""");
        _room.Run(0.5f);
        var before = brain.TimeInThisState;
        brain.IsStunned = true;
        _room.Run(0.5f);
        brain.IsStunned = false;
        brain.Require<Character>().Freeze();
        _room.Run(0.5f);
        Assert.Equal(before, brain.TimeInThisState);
        brain.Require<Character>().UnFreeze();
        _room.Run(0.5f);
        Assert.Equal(before + 0.5f, brain.TimeInThisState, 0.02f);
    }

    [Fact]
    public void Acts_no_more_often_than_it_may()
    {
        var o = new SceneObject("Slow", active: false);
        o.Add<BoxCollider>();
        o.Add<Controller>();
        o.Add(new Character { CharacterType = CharacterType.AI });
        var action = o.Add(new CountingAction());
        o.Add(new AIBrain { ActionsFrequency = 0.5f, States = [new AIState { Name = "A", Actions = [action] }] });
        o.Active = true;
        _room.Run(2f);
        Assert.InRange(action.Count, 3, 4);
    }

    [Theory]
    [InlineData("B", "A leads to B, which is no state of this brain")]
    [InlineData("A", null)]
    public void A_way_to_nowhere_is_found_in_the_content(string to, string? expected)
    {
        IContentChecked brain = new AIBrain { States = [new AIState { Name = "A", Transitions = [new AITransition { To = to }] }] };
        Assert.Equal(expected, brain.FindFaults().FirstOrDefault());
    }

    private sealed class CountingAction : AIAction
    {
        public int Count { get; private set; }

        protected internal override void PerformAction() => Count++;
    }
}
