import { ConstD } from '#data/ConstD';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Item, type ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { LampRun } from '#ui/widgets/LampRun';
import { BagItems } from '../bag/BagItems';
import { BaseTip } from './BaseTip';
import type { ItemBoxDropTipSkin, ItemBoxOpenSkin } from './skins';

/** Size of a cell in pixels. */
const CELL = 80;
/** Distances between neighbouring cells in pixels. The twelve cells form a ring. */
const ACROSS = 111.5;
const DOWN = 99.5;
const RING = [...[0, 1, 2, 3, 4].map(x => [x, 0]), [4, 1], ...[4, 3, 2, 1, 0].map(x => [x, 2]), [0, 1]].map(
  ([x, y]) => ({ x: x * ACROSS, y: y * DOWN }),
);

/** Button that opens a box. Shows the icon of the box and the number of boxes. */
interface OpenButton extends Button, PartsOf<typeof ItemBoxOpenSkin> {}

export interface ItemBoxDropTip extends Omit<PartsOf<typeof ItemBoxDropTipSkin>, 'openBtn'> {
  readonly openBtn: OpenButton;
}

/**
 * Window that opens boxes one by one. For each box, a light runs over the possible items and stops at the
 * received items.
 */
export class ItemBoxDropTip extends BaseTip {
  static override skin = 'ItemBoxDropTipSkin';
  override autoClose = false;
  #box: ItemLike | undefined;
  #rows: readonly ItemLike[] = [];
  /** Items that the player has received, but whose animation hasn't ended yet. */
  #waiting: ItemLike[] = [];
  #log: ItemLike[] = [];
  #light!: LampRun;
  override commands = [Events.treasureCaseOpened, Events.itemsChanged];

  protected override onOpen(): void {
    super.onOpen();
    this.#box = this.tipVo?.data;
  }

  protected override initUI(): void {
    this.itemList.layout = new AbsoluteLayout(RING, CELL, CELL);
    this.#light = new LampRun(this.itemList, () => this.#showWon());
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.openBtn, this.onOpenTap);
    this.onTap(this.closeBtn, this.close);
    this.onTap(this.helpBtn, this.onHelpTap);
    this.addL(this.checkBox, 'change', this.onCheckBoxChange);
    this.addL(this.itemList, 'changing', event => event.refuse());
    this.logGroup.scrollV = 0;
    this.#light.stop();
  }

  override update(): void {
    if (!this.#box) return;
    const [group = 0] = this.#box.itemCfg?.misc ?? [];
    this.#rows = DropGroupUtils.getAllDropItems(group);
    this.itemList.collection = this.#rows;
    this.updateImage(this.openBtn.iconImg, ConstD.getItemIcon(this.#box.icon));
    this.updateBoxNum();
    this.updateLog();
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.treasureCaseOpened) this.#onItems(data.items);
    else if (this.#box && data.itemIds.includes(this.#box.id)) this.#renewBox(this.#box);
  }

  /** Updates the number of boxes. The number is 0 if the bag position now contains a different item. */
  #renewBox({ id, idx }: ItemLike): void {
    const held = BagItems.in?.getItemByIdx(idx);
    this.#box = held?.id === id ? held : Item.getItemObject(idx, id, 0);
    this.updateBoxNum();
  }

  updateBoxNum(): void {
    this.openBtn.numTxt.text = `X${this.#box?.num ?? 0}`;
  }

  updateLog(): void {
    const lines = this.#log.map(item => Msg.getPHE('item_box_drop_log', item.itemTipsColorName));
    this.logTxt.markup = lines.join('<br/>');
  }

  onOpenTap(): void {
    const box = this.#box;
    const bag = BagItems.in;
    if (this.#light.isPlaying) Prompt.msgId('double_eleven_turn_table_is_playing');
    else if (box && box.num > 0 && bag?.holds(box)) bag.useItemIndex(box.idx, 1);
    else Prompt.msgId('sys_no_item');
  }

  onHelpTap(): void {
    UI.in.openUI('IntroductionView', { content: PHE.format(this.#box?.desc) });
  }

  onCheckBoxChange(): void {
    if (this.checkBox.selected && this.#light.isPlaying) this.#light.finish();
  }

  #onItems(items: readonly ItemLike[]): void {
    this.#waiting.push(...items);
    const targets = items.map(({ id }) => this.#rows.findIndex(row => row.id === id));
    if (this.checkBox.selected) this.#light.finish();
    else this.playTurnAnimation(targets);
  }

  /** Starts the light. `targets` contains the indices of the cells at which the light stops. */
  playTurnAnimation(targets: readonly number[]): void {
    this.#light.start(targets);
  }

  #showWon(): void {
    this.#log.unshift(...this.#waiting);
    this.#waiting = [];
    this.updateLog();
  }

  /**
   * If the window closes during an animation, the received items are added to the log when the next animation
   * ends.
   */
  protected override removeUI(): void {
    this.#light.stop();
    this.scroller.stopScroll();
    this.#log = [];
  }
}

classes.register('ItemBoxDropTip', ItemBoxDropTip);
