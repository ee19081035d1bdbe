namespace Tavrin.Launcher;

/// <summary>What the program is in this process.</summary>
enum ERole { Client, Server, Host, Lobby }
