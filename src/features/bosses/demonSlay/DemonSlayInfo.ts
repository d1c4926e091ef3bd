import { Data } from '#data/Data';
import type { ItemLike } from '#data/items';
import { type Prop, PropUtils } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { Player } from '#player/Player';
import { getCostItem } from '#ui/common/costs';
import { type CutSoulDate, type CutSoulLvData, UNIT } from './tables';

const HUNDREDTHS = 100;

/** Returns the attributes that an amount of experience gives. */
export const attributesOf = (exp: number): Prop[] =>
  PropUtils.getPropsByRandomAttId(Data.getSystemParam('CUTSOUlEXP_ADDATT') ?? UNIT, exp);

/** Settings of a run for players within a range of levels. */
export class DemonSlayInfo {
  nextInfo: DemonSlayInfo | undefined;

  constructor(readonly config: CutSoulDate) {}

  get id(): number {
    return this.config.id;
  }

  get level(): number {
    return this.config.levelLowerLimit ?? 0;
  }

  get exp(): number {
    return this.config.exp ?? 0;
  }

  /** Number of seconds that one percent of the run takes. */
  get seconds(): number {
    return this.config.time ?? 0;
  }

  get duration(): number {
    return HUNDREDTHS * this.seconds;
  }

  showItems(): ItemLike[] {
    return (this.config.reward ?? []).flatMap(id => getCostItem(id) ?? []);
  }

  curDesc(): string {
    return Msg.getPHE('cut_soul_cur_copy', this.level);
  }

  nextDesc(): string {
    return this.nextInfo ? Msg.getPHE('cut_soul_next_copy', this.nextInfo.level) : '';
  }

  /** Unused in this project, but kept for extensions. */
  getTimesDesc(): { remain: string; buy: string } {
    return { remain: '', buy: '' };
  }
}

/** Level that the player reaches through experience from runs, with its attributes. */
export class DemonSlayLevel {
  constructor(readonly config: CutSoulLvData) {}

  get id(): number {
    return this.config.id;
  }

  get nextExp(): number {
    return this.config.exp ?? 0;
  }

  get showLevel(): number {
    return this.config.level;
  }

  getLevelAtt(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.config.lvProp);
  }

  getExpAtt(): Prop[] {
    return attributesOf(Player.in?.cutSoulExp ?? 0);
  }
}

classes.register('com.DemonSlayInfo', DemonSlayInfo);
classes.register('com.DemonSlayLevel', DemonSlayLevel);
