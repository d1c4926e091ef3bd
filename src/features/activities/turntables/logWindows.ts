/*
 * Shows the log of one turntable in a window. The base class fills the list in `update` with the
 * lines that `logsOf` finds on the client, and each subclass chooses the source of these lines.
 * The record windows also send a request while they open and name the log event in `commands`,
 * because the lines can arrive after the first update.
 */
import * as Events from '#framework/events';
import { classes, type KnownClass } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { DynamicRouletteLogWindowSkin } from './skins';
import { Turntable } from './Turntable';
import type { TurntableLogInfo } from './TurntableLogInfo';

export interface LogWindow extends PartsOf<typeof DynamicRouletteLogWindowSkin> {}

/** Base class of windows with the log of a turntable. The parameter is the turntable's ID. */
export abstract class LogWindow extends DialogView<number> {
  override autoClose = true;

  /**
   * Returns the lines that the client has now. Undefined is allowed and gives an empty list.
   */
  protected abstract logsOf(id: number): readonly TurntableLogInfo[] | undefined;

  protected override addUI(): void {
    super.addUI();
    this.logList.scrollV = 0;
  }

  override update(): void {
    this.logList.collection = this.logsOf(this.params ?? 0) ?? [];
  }
}

export class DynamicRouletteLogWindow extends LogWindow {
  static override skin = 'DynamicRouletteLogWindowSkin';

  protected logsOf(id: number) {
    return DynamicActivityCon.in?.getLogs(id);
  }
}

/** Window with the log of an operator's turntable. Requests the log when it opens. */
export class DynamicTurntableRecordTips extends LogWindow {
  static override skin = 'TurntableRecordTipsSkin';
  override commands = [Events.turntableLogKnown];
  /**
   * `initUI` reads this field, and a subclass replaces its value. Field values are set only after
   * the base constructor has returned, so `initUI` must not run inside a constructor.
   */
  protected readonly lineRenderer: KnownClass = 'DynamicTurntableLog2';

  protected override initUI(): void {
    // Replaces the renderer that `TurntableRecordTipsSkin` gives the list, so that both record
    // windows can share the skin.
    this.logList.itemRenderer = this.lineRenderer;
  }

  protected logsOf(id: number) {
    return DynamicActivityCon.in?.getLogs(id);
  }

  protected request(id: number): void {
    DynamicActivityCon.in?.getTurntableOperHistory(id);
  }

  protected override addUI(): void {
    super.addUI();
    this.request(this.params ?? 0);
  }
}

/**
 * Takes both the lines and the request from `Turntable` instead of `DynamicActivityCon`. The two
 * overrides belong together: a request to one source would not fill the log of the other.
 */
export class TurntableRecordTips extends DynamicTurntableRecordTips {
  protected override readonly lineRenderer = 'TurntableLog2';

  protected override logsOf(id: number) {
    return Turntable.instance?.getLogsByType(id);
  }

  protected override request(id: number): void {
    Turntable.instance?.getTurntableHistory(id);
  }
}

classes.register('DynamicRouletteLogWindow', DynamicRouletteLogWindow);
classes.register('DynamicTurntableRecordTips', DynamicTurntableRecordTips);
classes.register('TurntableRecordTips', TurntableRecordTips);
