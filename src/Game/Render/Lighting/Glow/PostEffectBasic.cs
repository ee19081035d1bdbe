using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>The base of the effects that work on a camera's finished picture. It asks once whether the machine can.</summary>
public class PostEffectBasic : ImageEffect
{
    public bool IsSupported { get; private set; }

    public string? UnsupportedMsg { get; private set; }

    protected override void OnStart()
    {
        try
        {
            IsSupported = CheckSupported(out var message);
            UnsupportedMsg = message;
            if (!IsSupported) EngineLog.Warning(GetType().Name + " is un supported.");
        }
        catch (Exception error)
        {
            IsSupported = false;
            UnsupportedMsg = $"{GetType().Name} post processing init er:{error}";
            EngineLog.Error(UnsupportedMsg, this);
        }
    }

    protected virtual bool CheckSupported(out string? message)
    {
        message = null;
        return true;
    }

    protected override void OnImage(RenderTexture source, RenderTexture target) { }
}
