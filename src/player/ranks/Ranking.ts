import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import type { RankData } from '#data/tables';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';
import { NewFunction } from '../functions/NewFunction';
import { PlayerCom, type RedCheck } from '../PlayerCom';
import { PlatformUtils } from '../payment/PlatformUtils';
import { VipManager } from '../vip/VipManager';
import type { rankCalls } from './calls';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.rankingKnown]: { type: string };
    [Events.worshipped]: { type: string };
  }
}

/** A player in a ranking. The ranked value is in the field that has the same name as the ranking. */
export interface RankEntry {
  readonly rank: number;
  readonly name: string;
  readonly rid?: number;
  readonly vipLevel?: number;
  readonly upAvatarId?: number;
  readonly battleweaponId?: number;
  readonly battlefashionId?: number;
  readonly rankType: string;
  /** The ranked value as text. */
  readonly desc: string;
  readonly [field: string]: unknown;
}

// Codes of the red points for worshipping the first players of all rankings, or of one ranking.
export const ALL_RED = 11_300;
export const ONE_RED = 11_302;
/** Minimum number of milliseconds between two requests for the same ranking, if `isThrottled` is set. */
const THROTTLE = 10_000;
/** Seconds between the start of a new period and the requests for its rankings. */
const NEW_PERIOD_DELAY = 5;

/** Rankings of the players. The player can worship the first player of each ranking once a day. */
export class Ranking extends PlayerCom implements Handles<typeof rankCalls> {
  static in: Ranking | undefined;

  /** Parameter with which the ranking window was opened. Unused in this project, but kept for extensions. */
  openUIParam: { readonly type?: string } | undefined;
  #types: readonly RankData[] = [];
  readonly #lists = new Map<string, readonly RankEntry[]>();
  /** Last known place of the player in each ranking. Kept when the player is no longer in the ranking. */
  readonly #ownEntries = new Map<string, RankEntry>();
  readonly #worships = new Map<string, number>();
  /**
   * Time on the engine's clock, in milliseconds, from which a ranking can be requested again. The key consists of the
   * name of the ranking and the ID of the server group (`union`).
   */
  readonly #nextRequests = new Map<string, number>();
  protected override readonly redChecks: readonly RedCheck[] = [
    [ALL_RED, () => this.#hasOneKey && this.#types.some(({ name }) => this.#isRed(name))],
    [ONE_RED, (name: string) => this.#isRed(name)],
  ];

  override onCreate(): void {
    super.onCreate();
    this.#types = Data.getData('RankData')
      .filter(({ showInUI }) => showInUI)
      .sort((a, b) => a.id - b.id);
    for (const { name } of this.#types) this.#requestSoon(name);
    const cycleId = Data.getSystemParam('RANK_RESET_CYCLE_ID') ?? 0;
    CronTriggerUtils.registerTriggerCycle(cycleId, this.#onNewPeriod, null, this, NEW_PERIOD_DELAY);
  }

  override onDestroy(): void {
    const cycleId = Data.getSystemParam('RANK_RESET_CYCLE_ID') ?? 0;
    CronTriggerUtils.removeTriggerCycle(cycleId, this.#onNewPeriod, null, this);
    for (const map of [this.#lists, this.#ownEntries, this.#worships, this.#nextRequests]) map.clear();
    this.#types = [];
    super.onDestroy();
  }

  // Lists

  get rankCfgList(): readonly RankData[] {
    return this.#types;
  }

  getRankList(name: string, union: number, isThrottled = false): void {
    const key = `${name}_${union}`;
    const now = engineTime();
    if (isThrottled && now < (this.#nextRequests.get(key) ?? Number.NEGATIVE_INFINITY)) return;
    this.#nextRequests.set(key, now + THROTTLE);
    this.owner.hall.getRankList(name, union);
  }

  getRankInfoByType(name: string): readonly RankEntry[] {
    return this.#lists.get(name) ?? [];
  }

  getSelfRankInfo(name: string): RankEntry | undefined {
    return this.#ownEntries.get(name);
  }

  getSelfRank(name: string): number {
    return this.#ownEntries.get(name)?.rank ?? 0;
  }

  /** Requests a ranking after a random time, so that not all clients send their requests at the same moment. */
  #requestSoon(name: string): void {
    const seconds = Math.ceil(10 * Math.random());
    this.addOnceTimer(seconds, () => this.getRankList(name, this.owner.union));
  }

  #onNewPeriod(): void {
    for (const { name } of this.#types) if (!this.getRankInfoByType(name).length) this.#requestSoon(name);
    this.triggerRedTip();
  }

  onGetRankList(name: string, _union: number, text: string): void {
    const row = Data.getData('RankData').find(each => each.name === name);
    const parsed = StringUtils.parseJson<RankEntry[]>(text);
    const list = (Array.isArray(parsed) ? parsed : []).map(entry => ({
      ...entry,
      rankType: name,
      desc: valueText(row?.rankDesc, entry[name]),
    }));
    const own = list.find(entry => entry.name === this.owner.name);
    if (own) this.#ownEntries.set(name, own);
    this.#lists.set(name, list);
    App.dispatch(Events.rankingKnown, { type: name });
    this.triggerRedTip();
  }

  // Worship

  /** Worships the first player of a ranking. Returns whether the request was sent. */
  worshipRank(name: string): boolean {
    if (!this.checkCanWorship(name)) return false;
    this.owner.hall.worshipRank(name);
    return true;
  }

  checkCanWorship(name: string, showMsg = true): boolean {
    let refusal = '';
    if (!this.getRankInfoByType(name).length) refusal = 'worship_no_object';
    else if (this.#isWorshippedOut(name)) refusal = 'worship_limit';
    if (refusal && showMsg) Prompt.msgId(refusal);
    return !refusal;
  }

  checkCanWorShipInAll(): boolean {
    return NewFunction.isOpen(Feature.RANKINGS) && this.#types.some(({ name }) => this.#isRed(name));
  }

  onKeyWorship(): void {
    if (!this.#hasOneKey) {
      const hint =
        VipManager.instance?.getVipAddCountTipMsg(VipRight.WORSHIPPING_ALL) ||
        Msg.getPHE('worship_one_key_vip');
      Prompt.alert(hint, null, Msg.getContent('common_alert_btn_go'), () => PlatformUtils.openPay());
      return;
    }
    for (const { name } of this.#types) {
      if (this.getRankInfoByType(name).length && !this.#worships.get(name)) this.worshipRank(name);
    }
  }

  get #hasOneKey(): boolean {
    return (VipManager.instance?.getVipAddCount(VipRight.WORSHIPPING_ALL, this.owner.vipLevel) ?? 0) > 0;
  }

  #isWorshippedOut(name: string): boolean {
    const count = this.#worships.get(name);
    return count !== undefined && count >= (Data.getSystemParam('RANK_WORSHIP_NUM_MAX') ?? 0);
  }

  #isRed(name: string): boolean {
    const isKnown = this.#types.some(type => type.name === name);
    return isKnown && this.getRankInfoByType(name).length > 0 && !this.#isWorshippedOut(name);
  }

  onWorshipRank(ret: number, name: string): void {
    if (isRefused(ret)) return;
    this.#worships.set(name, (this.#worships.get(name) ?? 0) + 1);
    App.dispatch(Events.worshipped, { type: name });
    Prompt.msgId('worship_success');
    this.triggerRedTip();
  }

  onLoadRankSystem(worships: readonly Struct<'WorshipInfo'>[]): void {
    this.#worships.clear();
    for (const { rankName = '', worshipNum = 0 } of worships) this.#worships.set(rankName, worshipNum);
    this.triggerRedTip();
  }

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.RANKINGS)) super.triggerRedTip();
  }
}

function valueText(form: string | undefined, value: unknown): string {
  return (form && PHE.format(form, [value])) || CurrencyConstD.formatMoney(Number(value) || 0);
}

classes.register('com.Ranking', Ranking);
