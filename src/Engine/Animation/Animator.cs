namespace Drovane.Engine;
public sealed class Animator : Component { }
