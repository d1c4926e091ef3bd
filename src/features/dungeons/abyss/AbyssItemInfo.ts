/*
 * Holds one stage of the abyss, filled from its table row by `setTemplate`. The row's values are
 * fixed from then on, whereas `isPass` and `hasReceive` look up the player's progress at each
 * reading.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { Player } from '#player/Player';
import type { AbyssDungeonData } from './tables';

export class AbyssItemInfo {
  id = 0;
  name = '';
  layer = 1;
  /** Name of the stage's difficulty. */
  relevance: string | undefined;
  ability = 0;
  res = '';
  firstDropId = 0;
  firstDropText = '';

  setTemplate(row: AbyssDungeonData): this {
    this.id = row.id;
    this.name = row.name;
    this.layer = row.relevance || 1;
    // The message is a comma-separated list and `layer` counts from 1, so layer 2 takes the second
    // entry. A missing or empty entry gives undefined.
    this.relevance = Msg.getContent('aby_dungeon_difficulty').split(',')[this.layer - 1] || undefined;
    this.ability = row.x ?? 0;
    this.res = row.res ?? '';
    this.firstDropId = row.firstDropId ?? 0;
    this.firstDropText = row.firstDropText ?? '';
    return this;
  }

  get firstItems(): ItemLike[] {
    return this.firstDropId ? DropGroupUtils.getAllDropItems(this.firstDropId) : [];
  }

  /** True if the stage was passed today. */
  get isPass(): boolean {
    return this.id <= (Player.in?.dayAbyssDungeonId ?? 0);
  }

  get hasReceive(): boolean {
    // Without an `AbyssCon` the comparison is with undefined, so the award counts as not received.
    return use('AbyssCon')?.getAwardRecord(this.id) === 1;
  }
}

classes.register('com.AbyssItemInfo', AbyssItemInfo);
