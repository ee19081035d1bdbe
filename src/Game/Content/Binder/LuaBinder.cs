using System.Diagnostics;
using System.Globalization;
using Tavrin.Engine;
using Tavrin.Lobby;
using Tavrin.Scripting;
using Tavrin.Social;
using Tavrin.Ui;

namespace Tavrin.Content;

/// <summary>
/// What the scripts see of the program: the public members of the types listed in this class. Naming a type
/// makes it visible. The script host and the script behaviours are none of their business.
/// </summary>
public static partial class LuaBinder
{
    public static void Bind(ScriptState state)
    {
        var start = Stopwatch.GetTimestamp();
        Register(state, "", game);
        BindDelegates(state);
        BindEngine(state);
        Register(state, "ListView", typeof(Cell), typeof(FScrollView), typeof(LuaData));
        Register(state, "TcpSocket", typeof(TcpSocketClient));
        Register(state, "Sdk",
            typeof(AccountInfor), typeof(Sdk.Login), typeof(LoginCallBackEntity), typeof(LoginStatus), typeof(LoginType), typeof(Phone), typeof(Purchase),
            typeof(PurchaseCallbackEntity), typeof(PurchaseType), typeof(PurchasedDetail), typeof(SDKHelper));
        Register(state, "UIEventListener", typeof(VoidDelegate), typeof(VectorDelegate));
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture, $"Register lua type cost time: {Stopwatch.GetElapsedTime(start).TotalSeconds}"));
    }

    static void Register(ScriptState state, string module, params ReadOnlySpan<Type> types)
    {
        foreach (var type in types) state.Register(type, module);
    }
}
