/*
 * Stacks messages about changed attributes. Each one stays until its age reaches
 * `SYSTEM_ALERT_TIME`, then rises out of the column and returns to a pool. `add` picks the slot
 * from `count`, which doesn't fall when a single message expires, so new messages keep going below
 * the older ones until the column is empty again. Once `count` exceeds the maximum, `add` moves
 * the older messages up instead.
 */
import { Data } from '#data/Data';
import { PropUtils } from '#data/PropUtils';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { ObjectPool } from '#platform/core/ObjectPool';
import { Tween } from '#platform/engine/tween/Tween';
import type { Group } from '#platform/kit/Group';
import type { PartsOf } from '#platform/kit/skin';
import { FontMerge } from '#ui/FontMerge';
import { View } from '#ui/View';
import { AlertLimits } from './AlertLimits';
import type { SystemPropItemSkin } from './skins';

const { SYSTEM_PROP_GAP, SYSTEM_PROP_MAX_NUM, SYSTEM_ALERT_TIME } = AlertLimits;
/** Milliseconds in which a message moves, appears or disappears. */
const MOVE = 300;

// Picture of the sign, suffix of the attribute's picture, and style of the digits
const RISE = { sign: 'figure_att_add', name: '_yellow', font: 'ability_2' };
const FALL = { sign: 'figure_att_minus', name: '_red', font: 'prop_red_1' };

export interface SystemPropItem extends PartsOf<typeof SystemPropItemSkin> {}

/** Message about a changed attribute. */
export class SystemPropItem extends View {
  static override skin = 'SystemPropItemSkin';
  attKey = '';
  attValue = 0;
  bornAt = 0;

  /**
   * Without a picture for the attribute, neither sign nor digits are shown. The sign is a picture
   * of its own, so the digits use the absolute value. A value of 0 counts as a fall.
   */
  override update(): void {
    const picture = Data.getOppProp(this.attKey)?.propIcon;
    const look = this.attValue > 0 ? RISE : FALL;
    this.ground.visible = !!picture;
    this.addonImg.source = picture && look.sign;
    this.attImg.source = picture && picture + look.name;
    const value = PropUtils.getCeilValueString(Math.abs(this.attValue), this.attKey);
    this.c_text.text = picture ? FontMerge.getKey(look.font, value) : '';
  }
}

/** Column of messages about changed attributes. */
export class PropColumn {
  #lines: SystemPropItem[] = [];
  /** Number of messages since the column was last empty. */
  count = 0;

  constructor(
    private readonly group: Group,
    private readonly holder: Group,
  ) {}

  add(key: string, value: number): void {
    this.count++;
    const line = ObjectPool.pop(SystemPropItem);
    // One slot below the target of the last `#move`, so the message slides up: the first one goes
    // from one gap down to 0. Beyond the maximum, start and target are the same slot.
    const y = SYSTEM_PROP_GAP * Math.min(SYSTEM_PROP_MAX_NUM, this.count);
    line.attKey = key;
    line.attValue = value;
    line.bornAt = engineTime();
    line.x = 0;
    line.y = y;
    line.alpha = 0.5;
    if (this.count > SYSTEM_PROP_MAX_NUM) {
      // `#remove` replaces `#lines`, so index 0 is the next oldest message each time. With a
      // maximum of 4 and five messages, one goes, the other four move to slots 0 to 3, and the new
      // one takes slot 4.
      while (this.#lines.length > SYSTEM_PROP_MAX_NUM) this.#remove(this.#lines[0]);
      for (const [index, older] of this.#lines.entries()) {
        this.#move(older, SYSTEM_PROP_GAP * (SYSTEM_PROP_MAX_NUM - this.#lines.length + index));
      }
    }
    this.#lines.push(line);
    if (!this.group.parent) this.holder.addChild(this.group);
    this.group.addChild(line);
    line.update();
    this.#move(line, SYSTEM_PROP_GAP * Math.min(SYSTEM_PROP_MAX_NUM, this.count - 1));
  }

  /**
   * Restarts the animation according to the message's age, so that moving it again doesn't prolong
   * its life. At an age of 100 ms, 200 ms are left for fading in.
   */
  #move(line: SystemPropItem, y: number): void {
    const age = engineTime() - line.bornAt;
    const left = SYSTEM_ALERT_TIME - age;
    // The message is already fading, so it doesn't move any more.
    if (left <= 0) return;
    const move = Math.min(MOVE, left);
    Tween.stop(line);
    Tween.on(line).to({ alpha: 1 }, Math.max(0, MOVE - age));
    Tween.on(line)
      .to({ y }, move)
      .wait(left - move)
      .to({ y: -SYSTEM_PROP_GAP, alpha: 0 }, MOVE)
      .call(() => this.#remove(line));
  }

  #remove(line: SystemPropItem): void {
    // A tween that went on would move the message after the pool has handed it out again.
    Tween.stop(line);
    this.group.removeChild(line);
    this.#lines = this.#lines.filter(each => each !== line);
    ObjectPool.push(line);
    if (this.#lines.length) return;
    this.holder.removeChild(this.group);
    this.count = 0;
  }
}

classes.register('SystemPropItem', SystemPropItem);
