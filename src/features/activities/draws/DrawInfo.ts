import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';
import { exposeFields } from '#player/fields';
import type { HeroRecruitData } from './tables';

/** Kind of draw that gives fifty prizes: a key of `DRAWS`. */
export const FIFTY_DRAWS = 3;
/** Number of prizes that each kind of draw gives. Kind 1 is a single draw. */
export const DRAWS: Readonly<Record<number, number>> = { 1: 1, 2: 10, [FIFTY_DRAWS]: 50 };

/** A prize in the preview of a pool. */
export interface ShownPrize {
  /** Luck at which the player is guaranteed to get the prize; 0 if the prize is never guaranteed. */
  readonly value: number;
  readonly item: ItemLike | undefined;
}

const itemsOf = (dropId: number | undefined): ItemLike[] =>
  dropId ? DropGroupUtils.getAllDropItems(dropId) : [];

type BoxRow = NonNullable<HeroRecruitData['boxAward']>[number];

/** A box with a reward, which the player can open after a number of draws. */
export class DrawBoxInfo {
  /** Unused in this project, but kept for extensions. */
  drawId = 0;
  /** Position of the box in its pool, from 1. Unused in this project, but kept for extensions. */
  index = 0;
  hasGet = false;
  #pool!: DrawInfo;
  #row: BoxRow | undefined;

  setCfg(pool: DrawInfo, index: number, row: BoxRow): this {
    this.drawId = pool.drawId;
    this.#pool = pool;
    this.index = index;
    this.#row = row;
    return this;
  }

  get num(): number {
    return this.#row?.num ?? 0;
  }
  get canGet(): boolean {
    return !this.hasGet && this.#pool.drawNum >= this.num;
  }
  /** Unused in this project, but kept for extensions. */
  get dropItems(): ItemLike[] {
    return itemsOf(this.#row?.dropId);
  }
}

type LogLine = Pick<Struct<'DrawLogLine'>, 'rid' | 'drawId' | 'name' | 'itemid' | 'num'>;

/** An entry in the log of prizes. */
export class DrawLogInfo {
  /** Unused in this project, but kept for extensions. */
  drawId = 0;
  /** ID of the player who has drawn the prize. Unused in this project, but kept for extensions. */
  rid = 0;
  name = '';
  itemId = 0;
  num = 0;

  setData({ rid, drawId, name, itemid, num }: LogLine): this {
    this.rid = rid;
    this.drawId = drawId;
    this.name = name;
    this.itemId = itemid;
    this.num = num;
    return this;
  }
}

export interface DrawInfo extends Readonly<Required<Omit<HeroRecruitData, 'id' | 'showBlessings'>>> {}

/** A pool of prizes, with the player's progress. */
export class DrawInfo {
  drawId = 0;
  /** Time in seconds until which a single draw is free; −1 if the pool has no free draws. */
  cd = 0;
  lucky = 0;
  drawNum = 0;
  dayDrawNum = 0;
  /** Number of draws since the player last got the guaranteed prize. */
  specialDrawNum = 0;
  /** Whether the player has never drawn from the pool. Unused in this project, but kept for extensions. */
  first = true;
  boxList: readonly DrawBoxInfo[] = [];
  luckyList: readonly ShownPrize[] = [];
  maxLucky = 0;
  /** Log of prizes, from the newest to the oldest. */
  readonly log: DrawLogInfo[] = [];
  #row: Readonly<HeroRecruitData> | undefined;

  static {
    const none: readonly number[] = [];
    exposeFields(DrawInfo, pool => pool.#row, {
      type: 1,
      openfunctionId: 0,
      limitNum: 0,
      title: '',
      msgId: '',
      bagIndex: 0,
      res: '',
      normalCostType: 0,
      normalCostNum: 0,
      specialCostNum: 0,
      superCostNum: 0,
      itemMarketId: 0,
      normalCostItem: 0,
      normalCostItemNum: 0,
      specialCostItemNum: 0,
      superCostItemNum: 0,
      giveDropId: 0,
      showItemId: none,
      blessings: false,
      blessingsDrop: none,
      special: {},
      boxAward: none,
    });
  }

  setCfg(row: Readonly<HeroRecruitData>): this {
    this.#row = row;
    this.drawId = row.id;
    const { boxAward, blessings, blessingsDrop } = this;
    // A box without `num` marks the end of the list.
    const end = boxAward.findIndex(({ num }) => !num);
    this.boxList = boxAward
      .slice(0, end < 0 ? undefined : end)
      .map((row, index) => new DrawBoxInfo().setCfg(this, index + 1, row));
    this.luckyList = (blessings ? blessingsDrop : []).flatMap(({ value, dropId }) =>
      value && dropId ? { value, item: itemsOf(dropId)[0] } : [],
    );
    this.maxLucky = Math.max(0, ...this.luckyList.map(({ value }) => value));
    return this;
  }

  /** Returns the price in items for a draw. `kind` is a key of `DRAWS`. */
  itemCost(kind: number): number {
    const prices = [this.normalCostItemNum, this.specialCostItemNum, this.superCostItemNum];
    return prices[kind - 1] ?? 0;
  }
  moneyCost(kind: number): number {
    const prices = [this.normalCostNum, this.specialCostNum, this.superCostNum];
    return prices[kind - 1] ?? 0;
  }

  get isFree(): boolean {
    return this.cd !== -1 && DateUtils.serverNow <= 1000 * this.cd;
  }
  get giveItem(): ItemLike | undefined {
    return itemsOf(this.giveDropId)[0];
  }
  get specialItem(): ItemLike | undefined {
    return itemsOf(this.special.dropId)[0];
  }
  /** Number of draws until the guaranteed prize; 0 if the pool doesn't show one. */
  get specialLeft(): number {
    const { show, num, dropId } = this.special;
    return show && num && dropId ? Math.max(0, num - this.specialDrawNum) : 0;
  }
  get showItems(): ItemLike[] {
    return DropGroupUtils.getShowItems(this.showItemId);
  }
  get showBlessings(): boolean {
    return !!this.blessings && !!this.#row?.showBlessings;
  }
  get totalShowItems(): ShownPrize[] {
    const prizes = this.showItems.flatMap(item => (item ? { value: 0, item } : []));
    return [...(this.showBlessings ? this.luckyList : []), ...prizes];
  }

  getBoxInfoByIndex(index: number): DrawBoxInfo | undefined {
    return this.boxList[index - 1];
  }

  /** Updates the pool with the state from the server. Boxes that were already opened stay marked as opened. */
  setData(state: Struct<'DrawState'>): void {
    const { cd, lucky, drawNum, dayDrawNum, specialDrawNum, first, boxIds } = state;
    this.cd = cd;
    this.lucky = lucky;
    this.drawNum = drawNum;
    this.dayDrawNum = dayDrawNum;
    this.specialDrawNum = specialDrawNum;
    this.first = first;
    for (const index of boxIds) {
      const box = this.getBoxInfoByIndex(index);
      if (box) box.hasGet = true;
    }
  }

  addLogInfo(line: LogLine): void {
    this.log.unshift(new DrawLogInfo().setData(line));
  }
  /** Returns the newest entries of the log as text. Markup in player names is escaped. */
  getLogMsg(count: number) {
    const lines = this.log
      .slice(0, count)
      .map(({ name, itemId, num }) => Msg.getPHE('treasure_hunting_log', playerText(name), itemId, num));
    return StringUtils.textToRichText(lines.join('\n'));
  }
}

classes.register('com.DrawInfo', DrawInfo);
classes.register('com.DrawBoxInfo', DrawBoxInfo);
classes.register('com.DrawLogInfo', DrawLogInfo);
