/** Limits for floating messages. Lengths are in pixels, times in milliseconds. */
export abstract class AlertLimits {
  /** Maximum number of visible lines with power changes. */
  static readonly SYSTEM_ALERT_MAX_NUM = 5;
  /** Distance by which a power change rises above its column before it disappears. */
  static readonly SYSTEM_ALERT_GAP = 40;
  /** Time after which the message about a changed attribute starts to fade. */
  static readonly SYSTEM_ALERT_TIME = 1000;
  /** Maximum number of power changes in a series. The next power change removes all previous ones. */
  static readonly SYSTEM_ABILITY_MAX_NUM = 5;
  static readonly SYSTEM_ABILITY_GAP = 54;
  /** Time after which a power change starts to fade. */
  static readonly SYSTEM_ABILITY_TIME = 800;
  static readonly SYSTEM_PROP_MAX_NUM = 6;
  static readonly SYSTEM_PROP_GAP = 40;
  /** Horizontal position at which a notice starts. */
  static readonly SYSTEM_NOTICE_WIDTH = 750;
  /** Speed of a notice in pixels per second. */
  static readonly SYSTEM_NOTICE_SPEED = 100;
}
