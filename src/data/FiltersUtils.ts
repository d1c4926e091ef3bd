import { classes } from '#platform/core/classes';
import { ColorMatrix, DropShadow, Glow } from '#platform/engine/filters';

/** Lists of filters for the property `filters` of display objects. All objects use the same lists. */
export class FiltersUtils {
  static readonly GRAY_FILTER = [
    new ColorMatrix([0.3, 0.6, 0, 0, 0], [0.3, 0.6, 0, 0, 0], [0.3, 0.6, 0, 0, 0], [0, 0, 0, 1, 0]),
  ];
  /** Unused in this project, but kept for extensions. */
  static readonly HIGH_LIGHT_FILTER = [
    new ColorMatrix([1, 0, 0, 0, 50], [0, 1, 0, 0, 50], [0, 0, 1, 0, 50], [0, 0, 0, 1, 0]),
  ];
  /** Unused in this project, but kept for extensions. */
  static readonly LABEL_SHADOW_FILTER = [new DropShadow({ distance: 1, angle: 0, blurX: 0, blurY: 0 })];
  static readonly CITY_ROLE_SELECT = [new Glow({ color: 0xfcfded, blurX: 5, blurY: 5, strength: 3 })];
  static readonly Gold_FILTER = [new Glow({ color: 0xffff00, blurX: 8, blurY: 8 })];
}

classes.register('com.FiltersUtils', FiltersUtils);
