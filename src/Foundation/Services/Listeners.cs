using Foundation.Logging;

namespace Foundation.Services;

/// <summary>Raises events: <c>OnChanged.Tell(country)</c>. A listener that fails is logged, and the others are still called.</summary>
/// <remarks>The code that raises the event goes on, too: it may be in the middle of giving a country to a new owner.</remarks>
public static class Listeners
{
    public static void Tell(this Action? listeners) => Tell(listeners, 0, static (listener, _) => listener());

    public static void Tell<T>(this Action<T>? listeners, T news) => Tell(listeners, news, static (listener, news) => listener(news));

    public static void Tell<T1, T2>(this Action<T1, T2>? listeners, T1 first, T2 second) =>
        Tell(listeners, (first, second), static (listener, news) => listener(news.first, news.second));

    public static void Tell<T1, T2, T3>(this Action<T1, T2, T3>? listeners, T1 first, T2 second, T3 third) =>
        Tell(listeners, (first, second, third), static (listener, news) => listener(news.first, news.second, news.third));

    public static void Tell<T1, T2, T3, T4>(this Action<T1, T2, T3, T4>? listeners, T1 first, T2 second, T3 third, T4 fourth) =>
        Tell(
            listeners,
            (first, second, third, fourth),
            static (listener, news) => listener(news.first, news.second, news.third, news.fourth));

    public static void Tell<T1, T2, T3, T4, T5>(
        this Action<T1, T2, T3, T4, T5>? listeners, T1 first, T2 second, T3 third, T4 fourth, T5 fifth) =>
        Tell(
            listeners,
            (first, second, third, fourth, fifth),
            static (listener, news) => listener(news.first, news.second, news.third, news.fourth, news.fifth));

    public static void Tell<T>(this EventHandler<T>? listeners, object sender, T news) =>
        Tell(listeners, (sender, news), static (listener, all) => listener(all.sender, all.news));

    private static void Tell<TListener, TNews>(TListener? listeners, TNews news, Action<TListener, TNews> call)
        where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                call(listener, news);
            }
            catch (Exception failure)
            {
                LoggingSystem.LogException(failure);
            }
        }
    }
}
