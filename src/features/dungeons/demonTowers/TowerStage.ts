/*
 * Turns the table rows of tower stages into objects for the views. A stage creates its bosses
 * once, in its constructor, and numbers them by position. Afterwards `killTime` is the state that
 * changes: the remaining time, the readiness and the soul tower's first-kill rewards follow from
 * it. The soul tower reuses the stage class and passes in its own boss class.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { getCostItem } from '#ui/common/costs';
import type { ChanceItem } from '#ui/widgets/icons/kinds';
import type { TowerBossRow, TowerRow } from './tables';

const MAX_SHOWN = 4;

/**
 * Pairs each reward with the probability at the same index. An id without an item is left out, but
 * the others keep their own values: if the first of rewards with 50 and 20 is missing, the second
 * still has 20. The probability is written to the very object that `getCostItem` returned.
 */
const shown = ({ reward = [], probability = [] }: Pick<TowerRow, 'reward' | 'probability'>): ChanceItem[] =>
  reward.flatMap((id, index) => {
    const item = getCostItem(id);
    return item ? Object.assign(item, { probability: probability[index] }) : [];
  });

export class DarkTowerSubData {
  readonly name: string;
  readonly bossLevel: number;
  /** Colour of the boss's quality. The automatic challenge selects bosses by this colour. */
  readonly color: number;
  /** Respawn time in seconds. */
  readonly time: number;
  readonly headIcon: string;
  readonly power: number;
  /** Time of the last kill in server seconds. */
  killTime: number | undefined;

  constructor(
    readonly config: TowerBossRow,
    readonly id: number,
  ) {
    this.name = config.name ?? '';
    this.bossLevel = config.bossLevel;
    this.color = config.color;
    this.time = config.time;
    this.headIcon = config.headIcon ?? '';
    this.power = config.power ?? 0;
  }

  /**
   * Seconds until the boss respawns, negative after the respawn. Undefined if the boss has never been killed.
   */
  get left(): number | undefined {
    // `serverNow` is in milliseconds, the other values are in seconds. A boss killed at 1000 with
    // a `time` of 300 has 180 left at 1120. A `killTime` of 0 counts as never killed.
    return this.killTime ? this.killTime + this.time - DateUtils.serverNow / 1000 : undefined;
  }
  get isReady(): boolean {
    return (this.left ?? -1) < 0;
  }

  getShowReward(): readonly (ChanceItem | SoulReward)[] {
    return shown(this.config);
  }
}

/** Reward of a boss. Type 1: for the first kill, type 2: random drop. */
export interface SoulReward {
  readonly type: 1 | 2;
  readonly item: ItemLike;
}

export class SoulTowerSubData extends DarkTowerSubData {
  /**
   * The items for the first kill come first in the list, and are left out as soon as the boss has
   * a `killTime`.
   */
  override getShowReward(): readonly SoulReward[] {
    const { firstDrop } = this.config;
    const first = !this.killTime && firstDrop ? DropGroupUtils.getAllDropItems(firstDrop) : [];
    return [
      ...first.map(item => ({ type: 1, item }) as const),
      ...shown(this.config).map(item => ({ type: 2, item }) as const),
    ];
  }
}

/** Stage of a demon tower, with its bosses. */
export class DarkTowerData {
  readonly id: number;
  readonly name: string;
  readonly time: number;
  readonly roleLv: number;
  readonly planLevel: number;
  readonly vit: number;
  readonly itemList: readonly DarkTowerSubData[];
  readonly items: ReadonlyMap<number, DarkTowerSubData>;

  constructor(
    readonly config: TowerRow,
    Boss = DarkTowerSubData,
  ) {
    this.id = config.id;
    this.name = config.name ?? '';
    this.time = config.time ?? 0;
    this.roleLv = config.roleLv ?? 0;
    this.planLevel = config.planLevel ?? 0;
    this.vit = config.vit ?? 0;
    // Ids start at 1, as the server calls expect for `bossId`.
    this.itemList = (config.datas ?? []).map((boss, index) => new Boss(boss, index + 1));
    this.items = new Map(this.itemList.map(boss => [boss.id, boss]));
  }

  getBossList(): readonly DarkTowerSubData[] {
    return this.itemList;
  }
  getItem(index: number): DarkTowerSubData | undefined {
    // Despite its name, `index` is the boss's id: 1 gives the first boss, 0 gives undefined.
    return this.items.get(index);
  }
  getShowItems(): ChanceItem[] {
    return shown(this.config).slice(0, MAX_SHOWN);
  }
}

export class SoulTowerData extends DarkTowerData {
  constructor(config: TowerRow) {
    super(config, SoulTowerSubData);
  }
}

classes.register('com.DarkTowerData', DarkTowerData);
classes.register('com.DarkTowerSubData', DarkTowerSubData);
classes.register('com.SoulTowerData', SoulTowerData);
classes.register('com.SoulTowerSubData', SoulTowerSubData);
