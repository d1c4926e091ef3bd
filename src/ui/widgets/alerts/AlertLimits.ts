/** Sizes, numbers and times of the floating messages. Lengths are in pixels, times in milliseconds. */
export abstract class AlertLimits {
  /** Number of places for power figures. */
  static readonly SYSTEM_ALERT_MAX_NUM = 5;
  /** Height above their column at which power figures disappear. */
  static readonly SYSTEM_ALERT_GAP = 40;
  /** Time until a changed attribute starts to fade. */
  static readonly SYSTEM_ALERT_TIME = 1000;
  /** Number of power figures above which the next one replaces all. */
  static readonly SYSTEM_ABILITY_MAX_NUM = 5;
  static readonly SYSTEM_ABILITY_GAP = 54;
  /** Time until a power figure starts to fade. */
  static readonly SYSTEM_ABILITY_TIME = 800;
  static readonly SYSTEM_PROP_MAX_NUM = 6;
  static readonly SYSTEM_PROP_GAP = 40;
  /** Start position of a notice. */
  static readonly SYSTEM_NOTICE_WIDTH = 750;
  /** Speed of a notice in pixels per second. */
  static readonly SYSTEM_NOTICE_SPEED = 100;
}
