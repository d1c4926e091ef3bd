import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';

const SHOWN_ITEMS = 2;

/** Reward of a tier for players with a certain plan. */
export class WorldBossOppositeSubInfo {
  constructor(
    readonly id: number,
    /** ID of the drop group with the reward. */
    readonly config: number,
    readonly name: string,
  ) {}

  getShowItem(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.config, SHOWN_ITEMS);
  }
}

/** Tier of rewards. `score` is the score that the player needs for this tier. */
export class WorldBossOppositeInfo {
  readonly items = new Map<number, WorldBossOppositeSubInfo>();
  readonly itemList: WorldBossOppositeSubInfo[] = [];

  constructor(
    readonly score: number,
    readonly boxPic: string,
    readonly boxName: string,
  ) {}

  /** Picture of the tier's chest. */
  get boxImage(): string {
    return `wildBoss_xiangzi_${this.boxPic}`;
  }

  addItem(planId: number, dropId: number, name: string): void {
    const item = new WorldBossOppositeSubInfo(planId, dropId, name);
    this.items.set(planId, item);
    this.itemList.push(item);
  }

  getItem(planId: number): WorldBossOppositeSubInfo | undefined {
    return this.items.get(planId);
  }

  sortList(): void {
    this.itemList.sort((a, b) => a.id - b.id);
  }

  getList(): readonly WorldBossOppositeSubInfo[] {
    return this.itemList;
  }
}

classes.register('com.WorldBossOppositeInfo', WorldBossOppositeInfo);
classes.register('com.WorldBossOppositeSubInfo', WorldBossOppositeSubInfo);
