/*
 * Draws the repeated parts of the board game: cells with prizes, and boxes with rewards for laps.
 * Both take their content from `data` and turn it into skin states, texts and visibility in
 * `update`; neither calls the server. A cell has a second input, `hasToken`, which `BoardRun` sets
 * while the token moves, so its look depends on both the prize and the token.
 */
import { ConstD } from '#data/ConstD';
import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { ITEM_TIP } from '#ui/Tips';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { LabelTemplates } from '../costs';
import type { HillPaintDataSub } from './HillPaintData';
import type { HillPaintBoxItemSkin, HillPaintMapItemSkin } from './skins';

/** Quality whose frame cells without an item have. */
const PLAIN = 3;

export interface HillPaintMapItem extends PartsOf<typeof HillPaintMapItemSkin> {}

/** A cell of the board. Its prize is hidden while the token stands on it. */
export class HillPaintMapItem extends ItemView<HillPaintDataSub | undefined> {
  static override skin = 'HillPaintMapItemSkin';
  #hasToken = false;
  readonly #shine = new EffectSlot();

  get hasToken(): boolean {
    return this.#hasToken;
  }
  /**
   * `BoardRun.stand` assigns this to the whole board, so the early return spares the cells that
   * haven't changed a redraw.
   */
  set hasToken(value: boolean) {
    if (value === this.#hasToken) return;
    this.#hasToken = value;
    this.updateIfReady();
  }

  override update(): void {
    const { item, rewardQuality, effect } = this.data ?? {};
    const isShown = !!item && !this.#hasToken;
    this.currentState = `quality${item ? rewardQuality : PLAIN}`;
    this.updateImage(this.iconImg, item && ConstD.getItemIcon(item.icon));
    this.iconImg.visible = this.effectGrp.visible = isShown;
    this.numGrp.visible = isShown && item.num > 1;
    this.numTxt.text = item?.num ?? '';
    // The cell under the token ignores taps, so that its tip can't show the hidden prize.
    this.touchEnabled = this.touchChildren = !this.#hasToken;
    if (item) this.attachTip(this, ITEM_TIP, item);
    else this.detachTip(this);
    const action = item && effect ? 'idle' : undefined;
    this.#shine.show(this.effectGrp, ConstD.getUIEffect('kaifuhaoli/'), action);
  }

  protected override removeUI(): void {
    this.#shine.dispose();
  }
}

interface Box {
  /** Number of laps that the reward requires. */
  readonly target: number;
  readonly items: readonly ItemLike[];
  readonly isTaken: boolean;
  readonly isReached: boolean;
}

export interface HillPaintBoxItem extends PartsOf<typeof HillPaintBoxItemSkin> {}

/** Box with the reward for completing a number of laps. */
export class HillPaintBoxItem extends ItemView<Box | undefined> {
  static override skin = 'HillPaintBoxItemSkin';
  #templates!: LabelTemplates;

  protected override initUI(): void {
    // Must happen before the first `update`, which replaces the placeholder text with a filled
    // one.
    this.#templates = new LabelTemplates(this.numTxt);
  }

  override update(): void {
    if (!this.data) return;
    const { target, isTaken, isReached } = this.data;
    this.numTxt.text = StringUtils.substitute(this.#templates.of(this.numTxt), [target]);
    this.currentState = isTaken ? 'unlock' : 'lock';
    // With 25 laps, the box for 20 laps is marked until its reward is claimed, and the box for 30
    // laps isn't.
    this.redPrompt.visible = isReached && !isTaken;
  }
}

classes.register('HillPaintMapItem', HillPaintMapItem);
classes.register('HillPaintBoxItem', HillPaintBoxItem);
