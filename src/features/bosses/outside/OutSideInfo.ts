import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { isA } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { GameStatic } from '#ui/GameStatic';
import type { OutsideBoss, OutsideData } from './tables';

/** Key of a setting that stores how many novice bosses the player has challenged. */
export const NOVICE_KEY = 'enterOutSidePersonal';
export const noviceCount = (): number => Player.in?._settingManager?.getExtraData<number>(NOVICE_KEY) ?? 0;

const SHOWN_REWARDS = 4;
const SHOWN_DROPS = 3;
const RELIVE_SECONDS = 15;
// Distance from the upper left corner of a boss's cell to the boss's position, in pixels.
const LEFT = 145;
const TOP = 406;

type LiveRecord = Partial<Struct<'SBossRecord'>>;

/** Outside boss on the map of a chapter. */
export class OutSideSubInfo {
  playerNum = 0;
  /** Unused in this project, but kept for extensions. */
  isLive: boolean | undefined;
  /** Unused in this project, but kept for extensions. */
  refreshTime: number | undefined;
  #record: LiveRecord = {};

  constructor(
    readonly config: OutsideBoss,
    readonly chapterId: number,
    /** Number of the boss in its chapter, from 1. The server uses it as the boss ID. */
    readonly index: number,
  ) {}

  /** Lets a row notice that it shows another boss. */
  get id(): string {
    return `${this.chapterId}.${this.index}`;
  }
  get name(): string {
    return this.config.name ?? '';
  }
  get headIcon(): string {
    return this.config.headIcon ?? '';
  }
  get position(): readonly [x: number, y: number] {
    return [this.config.position?.[0] ?? 0, this.config.position?.[1] ?? 0];
  }
  get player(): number {
    return this.config.player ?? 0;
  }
  get noob(): boolean {
    return !!this.config.noob;
  }
  get monsterLv(): number {
    return this.config.monsterLv ?? 0;
  }

  /**
   * State of the boss. For a novice boss, it is calculated here, because the player fights alone and the
   * server sends no record.
   */
  get bossInfo(): LiveRecord {
    if (!this.noob) return this.#record;
    const { chapterId: chaId, index: bossId } = this;
    const isFought = isA(SceneManager.in.room, 'SBossRoom');
    const props = isFought ? GameStatic.bossInfo?.target?.props : undefined;
    const [hp, maxHp] = props ? [props.gv('hp'), props.gv('maxHp')] : [1, 1];
    return { chaId, bossId, bossRefreshTime: 0, hp, maxHp };
  }

  setServerInfo(record: Struct<'SBossRecord'>): void {
    this.#record = record;
  }

  setServerStatus(isLive: boolean, refreshTime: number): void {
    this.isLive = isLive;
    this.refreshTime = refreshTime;
    if (isLive && this.#record.bossId) this.#record.hp = this.#record.maxHp;
  }

  setServerNum(num: number): void {
    this.playerNum = num;
  }

  showItems(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.config.monsterDrop ?? 0, SHOWN_DROPS);
  }
}

export interface OutSideInfo extends Readonly<Omit<OutsideData, 'datas'>> {}

/** Chapter with its map, its bosses, and the prices for reviving. */
export class OutSideInfo {
  readonly items = new Map<number, OutSideSubInfo>();
  readonly itemList: readonly OutSideSubInfo[];

  constructor(readonly config: OutsideData) {
    const { datas, ...own } = config;
    Object.assign(this, own);
    this.itemList = datas.map((row, at) => new OutSideSubInfo(row, config.id, at + 1));
    for (const boss of this.itemList) this.items.set(boss.index, boss);
  }

  getItem(index: number): OutSideSubInfo | undefined {
    return this.items.get(index);
  }

  /**
   * Returns the bosses that the map shows. The next novice boss replaces the regular boss at the same
   * position.
   */
  getList(): OutSideSubInfo[] {
    const next = noviceCount() + 1;
    // Also hides regular bosses without a position.
    let taken: readonly [x: number, y: number] = [0, 0];
    return this.itemList.filter(({ noob, index, position }) => {
      if (!noob) return position[0] !== taken[0] || position[1] !== taken[1];
      if (index === next) taken = position;
      return index === next;
    });
  }

  getAbsolutePosition(): { x: number; y: number }[] {
    return this.getList().map(({ position: [x, y] }) => ({ x: x - LEFT, y: y - TOP }));
  }

  getShowItems(): ItemLike[] {
    return DropGroupUtils.getShowItems(this.config.reward).slice(0, SHOWN_REWARDS);
  }

  /**
   * Returns the countdown and the price for reviving. `count` is the number of times that the player has
   * already revived.
   */
  getReliveInfo(count: number): { reliveTime: number; moneyNumber: number; moneyType: number } {
    const { resurgence = [], resurgenceType = [] } = this.config;
    return {
      reliveTime: RELIVE_SECONDS,
      moneyNumber: resurgence[count] ?? resurgence.at(-1) ?? 0,
      moneyType: resurgenceType[count] ?? resurgenceType.at(-1) ?? 0,
    };
  }
}
