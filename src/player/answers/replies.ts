/*
 * Turns server answers into client effects that need little or no state here. Refused requests
 * become messages or leave their window open, while received items are shown as rewards or passed
 * on in events. Two requests go the other way, through `this.hall`. Features such as `_gmAnnounce`
 * and `_wxSub` are reached with `?.`, so an answer that arrives while the feature is absent has no
 * effect there.
 */
import { BAG_BUTTON } from '#data/ItemFromID_D';
import { Item } from '#data/items';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { Functor } from '#platform/core/Functor';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { UI } from '#ui/UI';
import type { goodsCalls } from '../calls';
import type { Player } from '../Player';
import { ignoredCalls, type noticeCalls } from '../playerCalls';
import { showRewards } from './showRewards';

type ItemInfo = Pick<Struct<'ItemInfo'>, 'idx' | 'id' | 'num' | 'extra'>;

export interface Replies
  extends Handles<typeof noticeCalls>,
    Handles<typeof ignoredCalls>,
    Handles<typeof goodsCalls> {
  hortorAntiAddicSetAdult(): void;
  reqDecomposeItems(items: readonly (ItemInfo | null | undefined)[]): void;
}

/** Handles the answers of the server for which no feature is responsible. */
export const replies: Replies & ThisType<Player> = {
  // Adds an empty method for each ignored call. Otherwise all features would be searched for this method.
  ...(Object.fromEntries(
    Object.keys(ignoredCalls.spec.client).map(name => [name, () => {}]),
  ) as unknown as Handles<typeof ignoredCalls>),

  onCommonRet(ret) {
    tellRefusal(ret);
  },

  // Closes the window only on success. After a refusal it stays open, so the player can choose
  // another name.
  onChangeName(ret) {
    if (!isRefused(ret)) UI.in.closeUI('LordChangeNameWindow');
  },

  onChangeJob(ret) {
    if (!isRefused(ret)) UI.in.closeUI('ChangeSexView');
  },

  // `text` holds the whole notice in serialized form. If it parses to nothing, the message is
  // dropped silently.
  onAddNoticeMsg(id, text) {
    const notice = Functor.parse(text);
    if (!notice) return;
    const { msg, beginTime, endTime, interval, repeat } = notice;
    this._gmAnnounce?.addAnnouncement(id, msg, beginTime, endTime, interval, repeat);
  },

  onSyncServerTimeInfo(openTime, combineTime) {
    this.openServerTime = openTime;
    this.combineServerTime = combineTime;
  },

  hortorAntiAddicSetAdult() {
    this.hall.hortorAntiAddicSetAdult();
  },

  onHortorAntiAddicSetAdult(items) {
    showRewards(items);
    App.dispatch(Events.playTimeChanged);
  },

  // `npcDropped` is raised even when the NPC left nothing, whereas an empty list starts no flight
  // of items to the bag button.
  onNpcMineDrop(items) {
    if (items.length) App.dispatch(Events.itemsFly, { itemIds: items.map(({ id }) => id), toUI: BAG_BUTTON });
    App.dispatch(Events.npcDropped);
  },

  onOpenTreasureCase(list) {
    // `?? []` makes `flatMap` leave out records for which no item object can be created.
    const items = list.flatMap(({ idx, id, num, extra }) => Item.getItemObject(idx, id, num, extra) ?? []);
    App.dispatch(Events.treasureCaseOpened, { items });
  },

  // Gaps in the selection are skipped. Only the four fields of `ItemInfo` are copied, so callers
  // can pass richer objects without sending their other properties.
  reqDecomposeItems(items) {
    const chosen = items.filter(item => item != null);
    this.hall.reqDecomposeItems(chosen.map(({ idx, id, num, extra }) => ({ idx, id, num, extra })));
  },

  onDecomposeItems(ret) {
    tellRefusal(ret);
  },

  onGetLotteryWheelHistory(_id, list) {
    App.dispatch(Events.slotLogKnown, list);
  },

  onStartLottery(_id, idx, items, errcode) {
    // `errcode` isn't checked here, so listeners must do so before they show a prize.
    App.dispatch(Events.slotSpun, { idx, dropItems: items, errcode });
  },

  onWxSubscribe(id, time, items) {
    if (items.length) showRewards(items);
    this._wxSub?.onWxSubscribe(id, time);
  },

  onResetTokenUseTimes() {
    Prompt.msgId('offer_reward_token_reseted');
  },
};
