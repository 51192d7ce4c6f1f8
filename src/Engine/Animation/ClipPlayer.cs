namespace Drovane.Engine;
public sealed class ClipPlayer : Component { }
