namespace Drovane.Engine;

/// <summary>A definition that is asked for as the thing it describes, as an icon is asked for as a sprite.</summary>
internal interface IDescribes<out T> where T : class
{
    T Make();
}
