namespace HammerHatch.Sdk;

/// <summary>Counts the lives of the SDK in this program: each makes every <see cref="KVSingleton{T}"/> begin anew.</summary>
public static class KVSession
{
    public static int Number { get; private set; }

    public static void Begin() => Number++;
}

/// <summary>Base of the plain objects of which the SDK has one, made when it is first asked for.</summary>
/// <typeparam name="T">The deriving class itself.</typeparam>
public abstract class KVSingleton<T> where T : KVSingleton<T>, new()
{
    private static T? instance;
    private static int session = -1;

    public static T Instance
    {
        get
        {
            if (instance == null || session != KVSession.Number) (session, instance) = (KVSession.Number, new T());
            return instance;
        }
    }
}
