/*
 * Connects a dialog to one promotion system. `onOpen` takes the type from the parameters, `system`
 * looks the system up by it on each access, and `update` passes it to the subclass's `show`.
 * Events go through `command`, which redraws everything after loading and otherwise hands events
 * for this system to `onChange`.
 */
import * as Events from '#framework/events';
import type { EventWith, Heard } from '#platform/core/heard';
import type { Component } from '#platform/kit/Component';
import { DialogView } from '#ui/DialogView';
import { PromoteCon } from './PromoteCon';
import type { PromoteEvent } from './PromoteModule';
import type { PromoteSysInfo } from './PromoteSysInfo';
import { redCode } from './redPoints';

/** Style ID of the attributes. */
export const ATT_STYLE = 45;

type Type = number | string;
export type PromoteParams = Type | { readonly type: Type; readonly defaultIndex?: number };

type Data = PromoteEvent | { itemIds: number[] } | undefined;

/** True if an event concerns this promotion system. Events without IDs concern all systems. */
export function isAffected(system: PromoteSysInfo, data: Data): boolean {
  // Item events have no `idArr`, so they count for each system too.
  return !data || !('idArr' in data) || data.idArr.includes(system.id);
}

/** Base class of windows that show one promotion system. */
export abstract class PromoteWindow extends DialogView<PromoteParams> {
  declare commands: EventWith<Data>[];
  protected type = 0;

  protected get system(): PromoteSysInfo | undefined {
    return PromoteCon.in?.getSysInfoByType(this.type);
  }

  protected override onOpen(): void {
    const { params } = this;
    const type = typeof params === 'object' ? params.type : params;
    // The type may come as text, such as '3' for 3. Anything that doesn't start with a number
    // gives 0.
    this.type = Number.parseInt(String(type), 10) || 0;
  }

  protected abstract show(system: PromoteSysInfo): void;

  override update(): void {
    const { system } = this;
    this.panelBottomView.titleIndex = this.type;
    // Without a system only the title is set.
    if (system) this.show(system);
  }

  protected bindRed(control: Component, kind: string, index?: number): void {
    // Compares with undefined so that an index of 0 would still be passed on.
    this.bindItem(control, redCode(kind, this.type), index === undefined ? [] : [index]);
  }

  /** Calls `action` with the promotion system of this window when the player taps the control. */
  protected onAction(control: Component, action: (system: PromoteSysInfo) => unknown): void {
    this.onTap(control, () => {
      // Looked up at tap time, so the action gets the current object.
      const { system } = this;
      if (system) action(system);
    });
  }

  override command(...heard: Heard<this>): void {
    const [code, data] = heard;
    const { system } = this;
    if (code === Events.promotionsLoaded) this.update();
    else if (system && isAffected(system, data)) this.onChange(system, ...heard);
  }

  protected onChange(_system: PromoteSysInfo, ..._heard: Heard<this>): void {}
}
