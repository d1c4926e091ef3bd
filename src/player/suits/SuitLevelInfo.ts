/*
 * Looks up the table row of one suit level and derives the level's attributes, condition text,
 * buff and skill from it. The suit creates one object for its current level and one for the next,
 * and replaces both when its level changes. Without a row, the IDs are 0 and the list of
 * conditions is empty.
 */
import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import type { SuitCondition } from '#data/SuitConstD';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { AttSource } from '../growth/AttSource';
import { conditionDesc } from './conditionDesc';
import type { SuitInfo } from './SuitInfo';
import type { SuitLevelRow } from './tables';

/** Level of a suit, from 1. The level may be higher than the last one in the table. */
export class SuitLevelInfo extends AttSource {
  constructor(
    private readonly suit: SuitInfo,
    private readonly cfg: Loaded<'SuitGroupData'> | undefined,
    readonly index: number,
  ) {
    super();
  }

  /**
   * At suit level 0 the current object still has index 1, so 0 >= 1 is false and the suit gives
   * nothing yet.
   */
  get isActive(): boolean {
    return this.suit.curIndex >= this.index;
  }
  /**
   * In a table with 5 levels, index 6 reads `data[5]` and gets undefined, by which
   * `SuitInfo.isFullLevel` recognises the last level.
   */
  get curIndexCfg(): SuitLevelRow | undefined {
    return this.cfg?.data?.[this.index - 1];
  }
  get curPara(): readonly SuitCondition[] {
    return this.curIndexCfg?.para ?? [];
  }
  get curAttId(): number {
    return this.curIndexCfg?.attId ?? 0;
  }
  protected makeAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.curAttId);
  }

  get name(): string {
    return this.suit.name;
  }
  get type(): number {
    return this.suit.type;
  }
  get msgId(): string | number {
    return this.cfg?.des ?? '';
  }
  get curName(): string {
    return this.name + Msg.getPHE('common_level_desc', this.index);
  }
  /** Text of the level's conditions, with the player's current counts. */
  get curConditionDesc(): string {
    // The level itself serves as the options: `conditionDesc` reads `type`, `msgId` and `index`
    // from it.
    return conditionDesc(this.curPara, this);
  }

  get buffId(): number {
    return this.curIndexCfg?.buffId ?? 0;
  }
  get buffDesc(): string {
    return this.buffId > 0 ? Data.getBuffDesc(this.buffId) : '';
  }
  get skillId(): number {
    return this.curIndexCfg?.skill ?? 0;
  }
  get skilllv(): number {
    return this.curIndexCfg?.skilllv ?? 0;
  }
  get skillDesc(): string {
    return this.skillId > 0 ? Data.getSkillDesc(this.skillId, this.skilllv) : '';
  }
}

classes.register('com.SuitLevelInfo', SuitLevelInfo);
