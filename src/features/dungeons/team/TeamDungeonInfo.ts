/*
 * Turns a row of `ShuraMysteryData` into the dungeon entry that the list cells, rewards and entry
 * checks read. The row's values are fixed once the constructor has replaced missing ones with 0,
 * an empty string or an empty list; only the passed flag changes later. The reward getters look
 * their items up again on each read, so callers get no stored list.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import { EXPERIENCE, Item, type ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Player } from '#player/Player';
import { tell } from './events';
import type { ShuraMysteryData } from './tables';

const SHOWN = 12;

export class TeamDungeonInfo {
  readonly id: number;
  readonly name: string;
  readonly lv: number;
  readonly grade: number;
  readonly res: string;
  readonly starTime: number;
  readonly firstDropId: number;
  readonly dropId: number;
  readonly exp: number;
  readonly showRewardItem: readonly number[];
  #isFirstPass = false;

  constructor(row: ShuraMysteryData) {
    this.id = row.id;
    this.name = row.name ?? '';
    this.lv = row.lv ?? 0;
    this.grade = row.grade ?? 0;
    this.res = row.res ?? '';
    this.starTime = row.starTime ?? 0;
    this.firstDropId = row.firstDropId ?? 0;
    this.dropId = row.dropId ?? 0;
    this.exp = row.exp ?? 0;
    this.showRewardItem = row.showRewardItem ?? [];
  }

  get firstDropItemArr(): ItemLike[] {
    return this.firstDropId ? DropGroupUtils.getAllDropItems(this.firstDropId) : [];
  }
  get dropItemArr(): ItemLike[] {
    return this.dropId ? DropGroupUtils.getAllDropItems(this.dropId, SHOWN) : [];
  }
  get expItem(): ItemLike | undefined {
    return Item.getItemObject(0, EXPERIENCE, this.exp);
  }
  /** Unused in this project, but kept for extensions. */
  get showRewardItemArr(): ItemLike[] {
    return DropGroupUtils.getShowItems(this.showRewardItem);
  }

  /**
   * Grade and level are tested separately: with `grade` 2 and `lv` 50, a player of grade 3 and
   * level 10 is refused. Gives false while there is no player.
   */
  get isCanChallenge(): boolean {
    const player = Player.in;
    return !!player && player.grade >= this.grade && player.level >= this.lv;
  }

  /** True if the player has passed the dungeon at least once. */
  get isFirstPass(): boolean {
    return this.#isFirstPass;
  }
  /** Ignores values that aren't boolean, which extensions may pass. */
  set_isFirstPass(value: boolean): void {
    // An unchanged value returns early, so a repeated victory doesn't dispatch `teamDungeonPassed`
    // again.
    if (typeof value !== 'boolean' || value === this.#isFirstPass) return;
    this.#isFirstPass = value;
    tell(Events.teamDungeonPassed, { dungeonId: this.id });
  }
}
