namespace Tavrin.Engine;

/// <summary>What is drawn above what in the UI, before any order.</summary>
public enum ESortingLayer { Default, content, popup, info, guide, top }
