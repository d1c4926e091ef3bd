/*
 * Shows changed attributes side by side: each fades in to the right of the last one still in the
 * group, then rises, fades out and goes back to a pool. The group's children are the only record
 * of what is shown. `add` attaches the group to its holder when needed, and removing the last line
 * detaches it. `keepWords` requests the pictures beforehand.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { nextHashCode } from '#platform/core/hash';
import { ObjectPool } from '#platform/core/ObjectPool';
import { MmeRender } from '#platform/engine/animation/MmeRender';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { Group } from '#platform/kit/Group';
import type { PartsOf } from '#platform/kit/skin';
import { GCManager } from '#platform/resources/GCManager';
import { FontMerge } from '#ui/FontMerge';
import { View } from '#ui/View';
import type { SystemPropItemSkin } from './skins';

const WORDS = nextHashCode();
const GAP = 10;
const FLY = 40;
/**
 * Counted from the start of the fade-in: 300 ms to appear and 700 ms at rest. Leaving takes
 * another 300 ms, so a line lasts 1300 ms.
 */
const STAY = 1000;
const MOVE = 300;

const RISE = { sign: 'figure_att_add', name: '_yellow', font: 'ability_2' };
const FALL = { sign: 'figure_att_minus', name: '_red', font: 'prop_red_1' };

export interface SystemPropItem extends PartsOf<typeof SystemPropItemSkin> {}

/** An attribute that has risen or fallen. */
export class SystemPropItem extends View {
  static override skin = 'SystemPropItemSkin';
  attKey = '';
  attValue = 0;

  override update(): void {
    const picture = Data.getOppProp(this.attKey)?.propIcon;
    const look = this.attValue > 0 ? RISE : FALL;
    this.addonImg.source = picture && look.sign;
    this.attImg.source = picture && picture + look.name;
    const value = PropUtils.getCeilValueString(Math.abs(this.attValue), this.attKey);
    this.c_text.text = picture ? FontMerge.getKey(look.font, value) : '';
  }
}

/** The title of a new level. */
const levelTitle = new MmeRender();

/** What tells of changes and levels. A word that comes late leaves a bare number for its second on the screen. */
export function keepWords(): void {
  // Later scene entries don't run this again.
  App.removeL(Events.sceneEntered, keepWords);
  // These names must be built as `SystemPropItem.update` builds them. Attributes without
  // `propIcon` are skipped, because `update` draws nothing for them.
  for (const { display, propIcon } of Data.getData('AttData'))
    if (display && propIcon) for (const { name } of [RISE, FALL]) GCManager.use(WORDS, propIcon + name);
  for (const { sign } of [RISE, FALL]) GCManager.use(WORDS, sign);
  levelTitle.load(ConstD.getUIEffect('djts/'), 'idle');
}

/** Changes of attributes, side by side. */
export class PropRow {
  constructor(
    private readonly group: Group,
    private readonly holder: Group,
  ) {}

  get count(): number {
    return this.group.children.length;
  }

  add(key: string, value: number): void {
    const line = ObjectPool.pop(SystemPropItem);
    const last = this.group.children.at(-1) as SystemPropItem | undefined;
    // After a line at x 130 with a width of 90, the next one starts at 230. Lines don't close up
    // when an earlier one leaves.
    const x = last ? last.x + last.width + GAP : 0;
    // A line from the pool may still have the raised position at which it left.
    Object.assign(line, { attKey: key, attValue: value, x, y: 0, alpha: 0 });
    if (!this.group.parent) this.holder.addChild(this.group);
    this.group.addChild(line);
    line.update();
    // The next `add` needs the width of this line, possibly before the next frame.
    line.validateNow();
    Tween.on(line)
      .to({ alpha: 1 }, MOVE, Ease.quadOut)
      .wait(STAY - MOVE)
      .to({ y: -FLY, alpha: 0 }, MOVE)
      .call(() => this.#remove(line));
  }

  drop(): void {
    // Loops over a copy, because `#remove` changes `children`. The lines vanish without their
    // leaving animation.
    for (const line of [...this.group.children] as SystemPropItem[]) this.#remove(line);
  }

  #remove(line: SystemPropItem): void {
    // After `drop`, the tween's final call would otherwise remove the line a second time, perhaps
    // while it is in use again.
    Tween.stop(line);
    this.group.removeChild(line);
    ObjectPool.push(line);
    if (!this.count) this.holder.removeChild(this.group);
  }
}

classes.register('SystemPropItem', SystemPropItem);
