/*
 * States of a battery; WindowsDevice answers null rather than give Unknown.
 */
namespace Tavrin.Engine;

public enum EBattery { Unknown = 0, Charging = 1, Discharging = 2, NotCharging = 3, Full = 4 }
