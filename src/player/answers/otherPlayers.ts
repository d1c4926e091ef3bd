import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';
import { UI } from '#ui/UI';
import type { Player } from '../Player';
import type { otherPlayerCalls } from '../playerCalls';

/** Milliseconds after which the record of a known player is requested again. */
const FRESH_MS = 60_000;
const WINDOW = 'PlayerInfoWindowView';

/** Record of another player, and the time at which it arrived. */
export interface OtherPlayer {
  readonly playerStruct: Struct<'PlayerStruct'>;
  readonly isSameRealSvrId: boolean;
  readonly time: number;
}

/** Called with the record of the requested player, or with undefined if this is the player on this device. */
type Callback = (other?: OtherPlayer) => unknown;

/** Last request for a player. Its settings also apply if the server sends the same player again. */
export interface Question {
  readonly needOpenUI: boolean;
  readonly callback?: Callback | null;
}

/** Value of an attribute that the server has calculated. `valuelist` contains the value of each slot. */
export interface PropertyDetail {
  value: number;
  valuelist: Record<string, number>;
}

export interface OtherPlayers extends Handles<typeof otherPlayerCalls> {
  /**
   * Requests another player's record by role ID or name. Opens a window with the record, unless `needOpenUI`
   * is false.
   */
  getAnotherPlayerInfo(key: number | string, needOpenUI?: boolean, callback?: Callback | null): void;
  lookPlayerDetailInfo(name: string, kind?: number): void;
}

export const otherPlayers: OtherPlayers & ThisType<Player> = {
  getAnotherPlayerInfo(key, needOpenUI = true, callback) {
    if (!key) return Prompt.msgId('fighter_math_bookmake_orid_err');
    const isId = typeof key === 'number';
    this.resultCallbackMap.set(key, { needOpenUI, callback });
    let known: OtherPlayer | undefined;
    if (key !== (isId ? this.rid : this.name)) {
      known = isId ? this.otherPlayerInfo.get(key) : this.otherNameInfo.get(key);
      if (!known || DateUtils.serverNow - known.time >= FRESH_MS) {
        this.hall.getAnotherPlayerInfo(isId ? key : 0, isId ? '' : key);
      }
      if (!known) return;
    }
    callback?.(known);
    if (needOpenUI) UI.in.openUI(WINDOW, known);
  },

  onAnotherPlayerInfo(playerStruct, isSameRealSvrId) {
    const { rid, name } = playerStruct.master;
    const other = { playerStruct, isSameRealSvrId, time: DateUtils.serverNow };
    this.otherPlayerInfo.set(rid, other);
    this.otherNameInfo.set(name, other);
    const question = this.resultCallbackMap.get(name) ?? this.resultCallbackMap.get(rid);
    question?.callback?.(other);
    if (UI.in.isOpen(WINDOW)) App.dispatch(Events.otherPlayerKnown, other);
    else if (question?.needOpenUI ?? true) UI.in.openUI(WINDOW, other);
  },

  lookPlayerDetailInfo(name, kind = 0) {
    this.hall.lookPlayerDetailInfo(name, kind);
  },

  onLookPlayerDetailInfo(name, data) {
    this.otherInfo.set(name, { name, data });
    App.dispatch(Events.rivalKnown, name);
  },

  onGetPropertyDetails(text) {
    this._serverTotalSlotDic.clear();
    const list = StringUtils.parseJson(text);
    for (const { name, details, value } of Array.isArray(list) ? list : []) {
      const property = this._serverPropList.get(name) ?? { value: 0, valuelist: {} };
      this._serverPropList.set(name, property);
      if (!details?.length) property.value = value ?? 0;
      for (const detail of details ?? []) {
        if (detail.name === 'value') property.value = detail.value ?? 0;
        if (detail.name !== 'valuelist') continue;
        property.valuelist = detail.value ?? {};
        for (const [slot, part] of Object.entries(property.valuelist)) {
          this._serverTotalSlotDic.set(slot, part);
        }
      }
    }
  },
};
