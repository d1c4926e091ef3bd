/*
 * Keeps the packs by ID and answers which days and packs to show and where a reward is waiting.
 * Requests go out through `owner.hall`. The server's answers come back through the `on...`
 * methods, which update the packs first and then raise an event and trigger the red marks. Buying
 * or claiming therefore changes no pack until the server has answered.
 */
import { inOrder } from '#data/Claims';
import { Feature } from '#data/features';
import { GradeUtils } from '#data/GradeUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { pay } from '#ui/common/pay';
import { RedManager } from '#ui/red/RedManager';
import type { openGiftCalls } from './calls';
import { OpenGiftInfo } from './OpenGiftInfo';

export const RED = { day: 14_000, pack: 14_001, gift: 14_002, login: 14_003 };
/** Milliseconds between receiving the packs and raising the event `openPacksKnown`. */
const TOLD_AFTER_MS = 5000;

/**
 * Packs for the first days of a server. Each pack is for sale on one day. Its buyers also get daily rewards for some
 * days.
 */
export class OpenGift extends PlayerCom implements Handles<typeof openGiftCalls> {
  static in: OpenGift | undefined;
  readonly #packs = new Map<number, OpenGiftInfo>();
  /**
   * The parameters of `checkDayItemRed` must keep the order of the list that `OpenGiftItemRender`
   * binds to `RED.gift`: day of sale, pack ID, day of the reward.
   */
  protected override readonly redChecks: readonly RedCheck[] = [[RED.gift, this.checkDayItemRed]];

  override onCreate(): void {
    super.onCreate();
    RedManager.addCheckType(RED.login);
  }

  override onDestroy(): void {
    this.#packs.clear();
    super.onDestroy();
  }

  #fill(pack: Struct<'OpenGiftPack'>): void {
    // A known pack keeps its object, so a tab that already holds it sees the new status. Rewards
    // that the new data doesn't mention stay as they were.
    const info = this.#packs.get(pack.id) ?? new OpenGiftInfo(pack.id);
    this.#packs.set(pack.id, info);
    info.setData(pack);
  }

  /** Returns a tab for each day on which packs were for sale, up to today. */
  getDayList() {
    const today = NewFunction.openServerDay();
    // The set merges packs of the same day. With packs for the days 1, 1, 2 and 5, the third day
    // of the server gives the tabs 1 and 2.
    const days = new Set([...this.#packs.values()].map(({ cfg }) => cfg.days ?? 1));
    return [...days]
      .filter(day => day <= today)
      .sort((a, b) => a - b)
      .map(day => ({
        day,
        label: Msg.getPHE('common_day_form_0', GradeUtils.toGradeUpper(day)),
        funcId: 0,
        type: RED.day,
        redIndex: `[${day}]`,
      }));
  }
  getTypeList(day: number): OpenGiftInfo[] {
    // The spread creates a new array, so sorting doesn't change the order of the map.
    return [...this.#packs.values()]
      .filter(({ days }) => days === day)
      .sort(
        inOrder(
          ({ type }) => type,
          ({ id }) => id,
        ),
      );
  }
  /** Unused in this project, but kept for extensions. */
  getGiftInfo(days: number, type: number): OpenGiftInfo | undefined {
    return [...this.#packs.values()].find(pack => pack.days === days && pack.type === type);
  }

  checkDayHasRed(day: number): boolean {
    // While the feature is closed no day is marked, even if rewards are ready.
    return NewFunction.isOpen(Feature.OPENING_PACKS) && this.getTypeList(day).some(pack => pack.hasReward());
  }
  checkDayItemRed(_days: number, id: number, day: number): boolean {
    // The pack ID is enough to find the reward. `_days` is only there because the bound list
    // starts with it.
    return NewFunction.isOpen(Feature.OPENING_PACKS) && !!this.#packs.get(id)?.hasDayReward(day);
  }

  /** Unused in this project, but kept for extensions. */
  getOpenGiftInfo(): void {
    this.owner.hall.getOpenGiftInfo();
  }

  openGiftBuy(id: number): void {
    const pack = this.#packs.get(id);
    if (!pack) return;
    // A pack without `vip` in its row requires level 0. The level is checked before `pay`, so a
    // player below it only gets the message.
    const { vip = 0, moneyType = 0, moneyNum: num = 0 } = pack.cfg;
    if (vip > this.owner.vipLevel) {
      Prompt.msgId('opengift_not_allow_buy');
      return;
    }
    pay(
      this,
      { currencyArr: { moneyType, num } },
      { key: 'openGiftBuy', action: 'opengift_buy_action' },
      () => this.owner.hall.openGiftBuy(id),
    );
  }

  openGiftReceiveGift(id: number, day: number): void {
    this.owner.hall.openGiftReceiveGift(id, day);
  }

  onGetOpenGiftInfo(list: readonly Struct<'OpenGiftPack'>[]): void {
    // Packs that are missing from the list aren't removed. The red marks are triggered at once,
    // while the event follows after the delay.
    for (const pack of list) this.#fill(pack);
    Functor.delay(() => App.dispatch(Events.openPacksKnown), TOLD_AFTER_MS);
    this.triggerRedTip();
  }
  openGiftBuyResult(ret: number): void {
    tellRefusal(ret);
  }
  onOpenGiftBuy(_value: number, pack: Struct<'OpenGiftPack'>): void {
    // The pack must be updated before the event, because `OpenGiftView` reads the new status from
    // it when it hears `openPackBought`.
    this.#fill(pack);
    App.dispatch(Events.openPackBought, { id: pack.id });
    this.triggerRedTip();
  }
  onOpenGiftReceive(ret: number, _value: number, id: number, day: number): void {
    // After a refusal the reward keeps its status, and no event is raised.
    if (isRefused(ret)) return;
    // The answer names only the pack and the day, so the new status is set here instead of being
    // read from the server's data.
    this.#packs.get(id)?.onOpenGiftReceive(day);
    App.dispatch(Events.openPackTaken, { id, day });
    this.triggerRedTip();
  }
}

classes.register('com.OpenGift', OpenGift);
declare module '#platform/core/App' {
  interface AppEvents {
    /**
     * This event carries no data, so a listener has to read all packs again. The other two name
     * the pack, which lets a window ignore packs that it doesn't show.
     */
    [Events.openPacksKnown]: undefined;
    [Events.openPackBought]: { id: number };
    [Events.openPackTaken]: { id: number; day: number };
  }
}
