/*
 * Holds the data behind the guild stage views. `PartyDungeonInfo` combines a fixed row of the
 * table with the status that the server sends, and derives from them whether the stage is open and
 * which rewards to show. `PartyDungeonTeamInfo` adds the stage to the common team record.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import { EXPERIENCE, Item, type ItemLike } from '#data/items';
import type { Row } from '#data/tables';
import { classes } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { type MemberFields, TeamRecord } from '#player/teams/TeamRecord';
import { Party } from '../hall/Party';

/** A stage that members of a guild play in teams. */
export class PartyDungeonInfo {
  static readonly STATE_UN_FIRST_PASS = 0;
  static readonly STATE_PASS = 1;

  readonly id: number;
  /** Same as `id`. Unused in this project, but kept for extensions. */
  stageId: number;
  readonly name: string;
  readonly levelLimit: number;
  readonly firstDropId: number;
  readonly dropId: number;
  readonly bossPic: string;
  readonly exp: number;
  /**
   * A stage counts as not cleared until the server's list arrives.
   */
  status: number = PartyDungeonInfo.STATE_UN_FIRST_PASS;
  #expItem: ItemLike | undefined;

  constructor(row: Row<'PartyDungeonData'>) {
    this.id = this.stageId = row.id;
    this.name = row.name;
    // A missing limit becomes 0, which opens the stage at any guild level, even while `Party.in`
    // is undefined.
    this.levelLimit = row.levelLimit ?? 0;
    this.firstDropId = row.firstDropId;
    this.dropId = row.dropId;
    this.bossPic = row.bossPic ?? '';
    this.exp = row.exp ?? 0;
  }

  setStruct({ id, status }: Struct<'PartyDungeonState'>): void {
    this.stageId = id;
    this.status = status;
  }

  /**
   * Computed on each read, so a new guild level counts at once. A limit of 3 is met by level 3;
   * without a guild object the level counts as 0.
   */
  get isUnlock(): boolean {
    return (Party.in?.level ?? 0) >= this.levelLimit;
  }
  get firstDropIdItems(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.firstDropId);
  }
  get passDropIdItems(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.dropId);
  }
  get expItem(): ItemLike | undefined {
    // Created on the first read and then reused. This is possible because `exp` never changes
    // after construction.
    this.#expItem ??= Item.getItemObject(0, EXPERIENCE, this.exp);
    return this.#expItem;
  }
  /** Experience that the player gets for a victory, as a list with one item. */
  get passDropIdItems2(): ItemLike[] {
    return this.expItem ? [this.expItem] : [];
  }
}

/** A team that plays a stage. */
export class PartyDungeonTeamInfo extends TeamRecord {
  constructor(
    readonly stageId: number,
    leaderRid: number,
    members: readonly MemberFields[],
  ) {
    super(leaderRid, members);
  }
}

classes.register('com.PartyDungeonInfo', PartyDungeonInfo);
classes.register('com.PartyDungeonTeamInfo', PartyDungeonTeamInfo);
