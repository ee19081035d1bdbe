namespace Tavrin.Scripting;

/// <summary>What Border.lua returns, in its order.</summary>
enum EHelper { Failed, Explain, Get, Find, Require, Text, OpenType, Describe, Count }
