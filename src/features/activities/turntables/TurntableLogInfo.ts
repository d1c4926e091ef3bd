import { ColorUtils } from '#data/ColorUtils';
import { Item } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { classes, use } from '#platform/core/classes';
import { numToPercent } from '#ui/common/texts';

/** ID of the item that stands for a share of the jackpot. */
export const POOL_SHARE = 37;

/** An entry of the server's log. Older entries have `itemId` and `num` instead of `Items`. */
export interface LogRecord {
  readonly name: string;
  readonly time: number;
  readonly rid: number;
  readonly Items?: readonly { readonly id: number; readonly num: number }[];
  readonly itemId?: number;
  readonly num?: number;
  readonly specialAward?: number;
  readonly posId?: number;
}

/** A line of the log. The colors of `msg` are for a light background, those of `msg2` for a dark one. */
export class TurntableLogInfo {
  name = '';
  time = 0;
  /** Unused in this project, but kept for extensions. */
  rid = 0;
  itemId = 0;
  num = 0;
  /** Amount of money that the player has won from the jackpot. */
  specialAward = 0;
  /** Number of the cell that has won a share of the jackpot, from 1. */
  posId = 0;
  /** ID of the operator's activity, for turntables with a jackpot. Unused in this project, but kept for extensions. */
  mainId: number | undefined;
  msg = '';
  msg2 = '';

  setStruct(record: LogRecord, mainId?: number): void {
    const won = record.Items?.[0];
    this.name = record.name;
    this.time = record.time;
    this.rid = record.rid;
    this.itemId = (won ? won.id : record.itemId) ?? 0;
    this.num = (won ? won.num : record.num) ?? 0;
    this.specialAward = record.specialAward ?? 0;
    this.posId = record.posId ?? 0;
    this.mainId = mainId;

    const item = this.itemId ? Item.getItemObject(0, this.itemId) : undefined;
    if (item) {
      this.msg = this.#format(item.itemColorName, `*${this.num}`);
      this.msg2 = this.#format(item.itemTipsColorName, `*${this.num}`);
    }
    const pool =
      this.specialAward && mainId ? use('DynamicActivityCon')?.getInfoById(mainId)?.data : undefined;
    const share = pool && Item.getItemObject(0, POOL_SHARE);
    if (!share) return;
    const text = `${numToPercent(pool.poolRates?.[this.posId - 1] ?? 0)}%${share.name}`;
    this.msg = this.#format(ColorUtils.getTextByQuality(text, share.quality), '');
    this.msg2 = this.#format(ColorUtils.getTipsTextByQuality(text, share.quality), '');
  }

  /** Escapes the player's name, because it could contain markup. */
  #format(prize: string, amount: string): string {
    return Msg.getPHE('turntable_log_msg', playerText(this.name), prize, amount);
  }
}

/** Returns the lines of a log, from the newest to the oldest. */
export function linesOf(records: readonly LogRecord[], mainId?: number): TurntableLogInfo[] {
  const lines = records.map(record => {
    const line = new TurntableLogInfo();
    line.setStruct(record, mainId);
    return line;
  });
  return lines.sort((a, b) => b.time - a.time);
}

classes.register('com.TurntableLogInfo', TurntableLogInfo);
