/*
 * Joins the table data of one yin-yang item with its current level. Setting `level` stores the
 * attributes of that level, while the cost, the next attributes and `isFullLevel` are looked up
 * whenever they are read, so they follow the level without an update.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Price } from '#player/growth/GrowthCom';
import { mergeAtts } from '#player/items/atts';
import type { YinYangCost, YinYangLevel } from './tables';

/**
 * Stands in for a missing cost, so that the getters return 0 or undefined instead of failing.
 */
const FREE: YinYangCost = {};

/** Yin-yang item with its level, attributes and cost. */
export class YinYangInfo {
  readonly id: number;
  readonly name: string;
  readonly subDataList: readonly YinYangLevel[];
  readonly subDatas: ReadonlyMap<number, YinYangLevel>;
  #level = 0;
  #levelAtt: Prop[] = [];

  constructor({ id = 0, name = '', datas = [] }: Partial<Loaded<'YinYangData'>>) {
    this.id = id;
    this.name = name;
    // Entries without `lv` are dropped, which makes `entry.lv!` below valid. Level 0 stays,
    // because the test is for undefined.
    this.subDataList = datas.filter(({ lv }) => lv !== undefined);
    this.subDatas = new Map(this.subDataList.map(entry => [entry.lv!, entry]));
  }

  get level(): number {
    return this.#level;
  }
  /** Sets the level. If the table has no such level, the attributes don't change. */
  set level(value: number) {
    if (value === this.#level) return;
    this.#level = value;
    const entry = this.subDatas.get(value);
    if (entry) this.#levelAtt = PropUtils.getPropsByRandomAttId(entry.attId ?? 0);
  }

  get levelAtt(): Prop[] {
    return this.#levelAtt;
  }
  get currentAtt(): Prop[] {
    return mergeAtts(this.#levelAtt);
  }
  get nextAtt(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.subDatas.get(this.level + 1)?.attId ?? 0);
  }
  get ability(): number {
    return AbilityUtils.calculateAttListAbility(this.#levelAtt);
  }
  /**
   * If the table ends at level 10, an item at 10 is full because there is no entry for 11. A gap
   * in the levels or an empty table has the same effect.
   */
  get isFullLevel(): boolean {
    return !this.subDatas.has(this.level + 1);
  }

  get iconUrl(): string {
    return `yinYang_word_${this.id}`;
  }
  get levelText(): string {
    return Msg.getPHE('common_level_desc', this.level);
  }

  /**
   * The cost is in the entry of the current level: going from 3 to 4 is paid with the cost of
   * entry 3.
   */
  #costAt(index: number): YinYangCost {
    return this.subDatas.get(this.level)?.cost?.item?.[index] ?? FREE;
  }
  get costId1(): number {
    return this.#costAt(0).id ?? 0;
  }
  get costNum1(): number {
    return this.#costAt(0).num ?? 0;
  }
  get marketId1(): number | undefined {
    return this.#costAt(0).itemMarketId;
  }
  get costId2(): number {
    return this.#costAt(1).id ?? 0;
  }
  get costNum2(): number {
    return this.#costAt(1).num ?? 0;
  }
  get marketId2(): number | undefined {
    return this.#costAt(1).itemMarketId;
  }

  get price(): Price {
    const { costId1: itemId, costNum1: num, marketId1: marketId, costId2, costNum2, marketId2 } = this;
    return { itemId, num, marketId, also: [{ itemId: costId2, num: costNum2, marketId: marketId2 }] };
  }
}

classes.register('com.YinYangInfo', YinYangInfo);
