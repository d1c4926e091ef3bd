/** Limits for floating messages. Lengths are in pixels, times in milliseconds. */
export abstract class AlertLimits {
  /** Number of positions in the column of power changes. Further changes use the lowest position. */
  static readonly SYSTEM_ALERT_MAX_NUM = 5;
  /** Distance by which a power change rises above its column before it disappears. */
  static readonly SYSTEM_ALERT_GAP = 40;
  /** Time after which the message about a changed attribute starts to fade. */
  static readonly SYSTEM_ALERT_TIME = 1000;
  /** If a series has more power changes than this, the next change removes all previous ones. */
  static readonly SYSTEM_ABILITY_MAX_NUM = 5;
  static readonly SYSTEM_ABILITY_GAP = 54;
  /** Time for which a power change is shown at its normal size before it fades. */
  static readonly SYSTEM_ABILITY_TIME = 800;
  static readonly SYSTEM_PROP_MAX_NUM = 6;
  static readonly SYSTEM_PROP_GAP = 40;
  /** Horizontal position at which a notice starts. */
  static readonly SYSTEM_NOTICE_WIDTH = 750;
  /** Speed of a notice in pixels per second. */
  static readonly SYSTEM_NOTICE_SPEED = 100;
}
