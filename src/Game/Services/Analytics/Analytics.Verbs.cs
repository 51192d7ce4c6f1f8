/*
 * Supplies the words that event names are made of. Each call adds its word to the shared builder,
 * joined by an underscore, so the order of calls is the order in the name: Click().Open() gives
 * "click_open". None of them sends anything, and a chain left without Send or Reset leaks its
 * words into the next event.
 */
namespace Drovane.Services;

public sealed partial class Analytics
{
    public Analytics Start() => AppendEventPart("start");

    public Analytics End() => AppendEventPart("end");

    public Analytics Open() => AppendEventPart("open");

    public Analytics Close() => AppendEventPart("close");

    public Analytics Complete() => AppendEventPart("complete");

    public Analytics Processing() => AppendEventPart("processing");

    public Analytics Fail() => AppendEventPart("fail");

    public Analytics Gain() => AppendEventPart("gain");

    public Analytics Leave() => AppendEventPart("leave");

    public Analytics Deny() => AppendEventPart("deny");

    public Analytics Use() => AppendEventPart("use");

    public Analytics Change() => AppendEventPart("change");

    public Analytics See() => AppendEventPart("see");

    public Analytics Click() => AppendEventPart("click");

    public Analytics Post() => AppendEventPart("post");

    public Analytics Mark() => AppendEventPart("mark");

    public Analytics Select() => AppendEventPart("select");

    public Analytics Create() => AppendEventPart("create");

    /// <summary>
    /// Only the word; WorldMoreInfo adds the same word together with the figures of a run.
    /// </summary>
    public Analytics World() => AppendEventPart("world");

    public Analytics Cancel() => AppendEventPart("cancel");

    public Analytics Activate() => AppendEventPart("activate");

    public Analytics Auto() => AppendEventPart("auto");

    public Analytics Skip() => AppendEventPart("skip");

    public Analytics Vip() => AppendEventPart("vip");

    public Analytics Impression() => AppendEventPart("impression");

    public Analytics Join() => AppendEventPart("join");

    public Analytics Accept() => AppendEventPart("accept");

    /// <summary>
    /// The reported word is "apprate", in one piece and turned round from the method's name.
    /// </summary>
    public Analytics RateApp() => AppendEventPart("apprate");

    public Analytics AdNotLoadedRewardGiven() => AppendEventPart("ad_not_loaded_reward_given");

    public Analytics Pending(string? info) => AppendEventPart("pending").AddParameter("info", info);

    /// <summary>
    /// Adds two parts, so Complete("tutorial") gives "complete_tutorial"; capitals in the suffix
    /// are lowered by Send.
    /// </summary>
    public Analytics Complete(string suffix) => Complete().AppendEventPart(suffix);
}
