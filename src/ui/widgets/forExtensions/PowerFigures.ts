import { ObjectPool } from '#platform/core/ObjectPool';
import { Tween } from '#platform/engine/tween/Tween';
import type { Group } from '#platform/kit/Group';
import { FontMerge } from '#ui/FontMerge';
import { AlertLimits } from '../alerts/AlertLimits';
import { SystemFightPowerItem } from './SystemFightPowerItem';

const {
  SYSTEM_ABILITY_GAP,
  SYSTEM_ABILITY_MAX_NUM,
  SYSTEM_ABILITY_TIME,
  SYSTEM_ALERT_MAX_NUM,
  SYSTEM_ALERT_GAP,
} = AlertLimits;
/** Milliseconds in which a number shrinks to its normal size. */
const POP = 200;
/** Milliseconds in which a number rises by one place. */
const MOVE = 300;

/**
 * Column with numbers that show changes of the player's power. The numbers appear one after the other and
 * rise.
 */
export class PowerFigures {
  #shown: SystemFightPowerItem[] = [];

  /**
   * `series.abilityNum` is the number of power changes in the current series. A series ends when the last
   * number has disappeared.
   */
  constructor(
    private readonly group: Group,
    private readonly holder: Group,
    private readonly series: { abilityNum: number; endPowerSeries(): void },
  ) {}

  add(value: number): void {
    if (this.series.abilityNum > SYSTEM_ABILITY_MAX_NUM) {
      this.series.endPowerSeries();
      for (const figure of [...this.#shown]) this.#remove(figure);
    }
    const place = ++this.series.abilityNum;
    const figure = ObjectPool.pop(SystemFightPowerItem);
    figure.alpha = 1;
    figure.y = SYSTEM_ABILITY_GAP * Math.min(SYSTEM_ALERT_MAX_NUM, place);
    figure.scaleX = 2;
    figure.scaleY = 2;
    figure.horizontalCenter = 0;
    this.#shown.push(figure);
    if (!this.group.parent) this.holder.addChild(this.group);
    this.group.addChild(figure);
    figure.c_text.text = FontMerge.getKey('ability_1', Math.abs(value));
    Tween.on(figure)
      .to({ scaleX: 1, scaleY: 1 }, POP)
      .call(() => this.#rise(figure, place));
  }

  /** Moves a number up and removes it. The more numbers are in the series, the longer each one waits. */
  #rise(figure: SystemFightPowerItem, place: number): void {
    const wait = 100 + 50 * this.series.abilityNum;
    Tween.on(figure)
      .wait(wait)
      .to({ y: SYSTEM_ABILITY_GAP * Math.min(SYSTEM_ALERT_MAX_NUM, place - 1) }, MOVE)
      .wait(Math.max(0, SYSTEM_ABILITY_TIME - wait - MOVE))
      .to({ alpha: 0, y: -SYSTEM_ALERT_GAP }, MOVE + wait)
      .call(() => this.#remove(figure));
  }

  #remove(figure: SystemFightPowerItem): void {
    Tween.stop(figure);
    this.group.removeChild(figure);
    this.#shown = this.#shown.filter(each => each !== figure);
    ObjectPool.push(figure);
    if (this.#shown.length) return;
    this.holder.removeChild(this.group);
    this.series.endPowerSeries();
  }
}
