using Tavrin.Engine;

namespace Tavrin.Ui;

// Shell: reports nothing.
public sealed class ReportPing : Component;
