/*
 * Holds one WxSubInfo for each row of WeixinSubscribeData and connects the server calls to the
 * events. Requests leave through `owner.hall` and change nothing here. The `on...` methods change
 * the shared objects in the map and then dispatch: one event for the whole list, or one with the
 * notice that has changed.
 */
import { inOrder } from '#data/Claims';
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles } from '#platform/core/remote/calls';
import { PlayerCom } from '#player/PlayerCom';
import type { subscriptionCalls } from './calls';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.noticesKnown]: undefined;
    [Events.noticeChanged]: WxSubInfo;
  }
}

const OFF = 0;
const ON = 1;

/** A notice that the player can subscribe to. */
export class WxSubInfo {
  id = 0;
  name = '';
  desc = '';
  templateId = '';
  state = OFF;
  // Unused in this project, but kept for extensions.
  /** Server time in seconds of the last subscription since the login. 0 if there was none. */
  time = 0;
  functionId = 0;
  platformMark = '';
  cycleId = 0;
  funcType = 0;

  /**
   * Fills omitted columns with defaults. `state` and `time` aren't in the assigned object, so they
   * keep their values.
   */
  setCfg({ id, name = '', desc = '', templateId = '', ...row }: Loaded<'WeixinSubscribeData'>): this {
    const { functionId = 0, platformMark = '', cycleId = 0, funcType = 0 } = row;
    return Object.assign(this, { id, name, desc, templateId, functionId, platformMark, cycleId, funcType });
  }
  setState(state: number): void {
    this.state = state;
  }
  setTime(time: number): void {
    this.time = time;
  }

  get isOn(): boolean {
    return this.state === ON;
  }
}

/** The player's subscriptions. The platform delivers the notices even if the game isn't running. */
export class WxSub extends PlayerCom implements Handles<typeof subscriptionCalls> {
  static in: WxSub | undefined;

  private readonly wxSubMap = new Map(
    Data.getData('WeixinSubscribeData').map(row => [row.id, new WxSubInfo().setCfg(row)]),
  );

  /**
   * Sorts a new array, so the map keeps its own order. The elements are the shared objects, not
   * copies.
   */
  getSubDatas(): WxSubInfo[] {
    return [...this.wxSubMap.values()].sort(inOrder(({ id }) => id));
  }

  getWxSubscribes(): void {
    this.owner.hall.getWxSubscribes();
  }
  wxSubscribe(id: number): void {
    this.owner.hall.wxSubscribe(id);
  }
  wxUnsubscribe(id: number): void {
    this.owner.hall.wxUnsubscribe(id);
  }

  /**
   * Skips IDs without a row. Dispatches once after the loop, so listeners see all the changes
   * together.
   */
  onGetWxSubscribes(ids: readonly number[]): void {
    for (const id of ids) this.wxSubMap.get(id)?.setState(ON);
    App.dispatch(Events.noticesKnown);
  }
  onWxSubscribe(id: number, time: number): void {
    this.wxSubMap.get(id)?.setTime(time);
    this.#turn(id, ON);
  }
  onWxUnsubscribe(id: number): void {
    this.#turn(id, OFF);
  }

  /**
   * Sets the state before the event, because listeners read `isOn` from the same object. An
   * unknown ID sends no event.
   */
  #turn(id: number, state: number): void {
    const info = this.wxSubMap.get(id);
    info?.setState(state);
    if (info) App.dispatch(Events.noticeChanged, info);
  }
}

classes.register('com.WxSub', WxSub);
