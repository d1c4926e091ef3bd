/*
 * Shows recent prizes as text lines in a scrolling list. The records arrive as the window's
 * parameter; the base class shortens them and turns them into lines, while the subclasses supply
 * only a skin and a limit.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { recordRow, rich } from '#ui/recordRow';
import type { LogRowSkin } from '#ui/skins';
import { type LogRecord, linesOf } from '../turntables/TurntableLogInfo';
import type { WishDrawLogViewSkin } from './skins';

export interface WonLogView extends PartsOf<typeof WishDrawLogViewSkin> {}

/** Base class of windows with a log of recent prizes. */
export abstract class WonLogView extends DialogView<readonly Omit<LogRecord, 'rid'>[]> {
  override autoClose = true;
  protected abstract readonly limit: number;

  protected override addUI(): void {
    super.addUI();
    this.logList.scrollV = 0;
  }

  override update(): void {
    // Keeps the first `limit` records, so the caller's order decides which ones are dropped.
    // Without a parameter the list is empty.
    const records = (this.params ?? []).slice(0, this.limit);
    // These records carry no `rid`, but `linesOf` works on full log records, so 0 fills the gap.
    this.logList.collection = linesOf(records.map(record => ({ ...record, rid: 0 })));
  }
}

export class WishDrawLogView extends WonLogView {
  static override skin = 'WishDrawLogViewSkin';
  protected readonly limit = 20;
}

export class SlotMachineRecordListView extends WonLogView {
  static override skin = 'SlotMachineRecordListViewSkin';
  protected readonly limit = 50;
}

recordRow<typeof LogRowSkin, { msg: string }>('WishDrawLogItem', {
  defaultSkin: 'LogRowSkin',
  parts: { labelDisplay: rich('msg') },
});
classes.register('WishDrawLogView', WishDrawLogView);
classes.register('SlotMachineRecordListView', SlotMachineRecordListView);
