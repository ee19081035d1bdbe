namespace Tavrin.Scripting;

/// <summary>How close an argument is to a parameter; higher is closer.</summary>
enum EMatch { Anything = 1, Convertible, Close, Same }
