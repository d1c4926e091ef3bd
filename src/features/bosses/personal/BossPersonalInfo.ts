/*
 * Adds daily attempts, sweeping and unlock conditions to `BossInfo`. Values from the table are
 * read through fields defined by `exposeFields`, while attempts and sweeping are private state
 * behind setters. The setters ignore unchanged values and announce real changes as events, so
 * callers can assign freely. `isKilled` follows from the number of attempts and should not be set
 * separately.
 */
import { Data } from '#data/Data';
import type { Tables } from '#data/tables';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { exposeFields } from '#player/fields';
import { Player } from '#player/Player';
import { BossInfo } from '../BossInfo';
import type { PersonalBossData } from './tables';

const MONTH_CARD = 2;
export const VIP_BOSS = 4;

type Own = Required<
  Pick<
    PersonalBossData,
    | 'type'
    | 'vipLimit'
    | 'showLv'
    | 'time'
    | 'dropId'
    | 'dropMoneyTime'
    | 'dropMoney'
    | 'dropMoneyRate'
    | 'remainingTime'
  >
>;
/**
 * Merges with the class below and tells TypeScript about the fields that `exposeFields` adds at
 * run time. A new field has to be added to both `Own` and that call.
 */
export interface BossPersonalInfo extends Readonly<Own> {}

/** Personal boss, with the number of attempts that are left today. */
export class BossPersonalInfo extends BossInfo<PersonalBossData> {
  #challengeTimes = 0;
  #isCanRush = false;

  constructor(cfgType: keyof Tables, id: number) {
    super(cfgType, id);
    // Uses the setter, so that `isKilled` is set along with the number. This has to follow
    // `super`, because private fields don't exist before.
    this.challengeTimes = Data.getSystemParam('BOSS_PERSONAL_CHALLEGE_MAX_NUM') ?? 1;
  }

  static {
    exposeFields(BossPersonalInfo, info => info._bossCfg, {
      type: 0,
      vipLimit: 0,
      showLv: 0,
      time: 0,
      dropId: 0,
      dropMoneyTime: 0,
      dropMoney: 0,
      dropMoneyRate: 0,
      remainingTime: 0,
    });
  }

  get isForCard(): boolean {
    return this.type === MONTH_CARD;
  }

  override updateIsUnlock(): void {
    // Without a player, all values count as 0.
    const { level = 0, grade = 0, vipLevel = 0, monthCard_m = 0 } = Player.in ?? {};
    const isUnlock =
      level >= this.minLevelLimit &&
      grade >= this.minGradeLimit &&
      vipLevel >= this.vipLimit &&
      (!this.isForCard || monthCard_m > 0);
    if (isUnlock === this._isUnlock) return;
    this._isUnlock = isUnlock;
    // Runs before the event, so that listeners find both values up to date.
    this.updateIsCanchallenge();
    // Unlike `tell`, dispatches the event even while the boss is being created.
    App.dispatch(Events.bossLockChanged, { cfgType: this.cfgType, id: this.id });
  }

  /** Number of attempts that are left today. */
  get challengeTimes(): number {
    return this.#challengeTimes;
  }
  set challengeTimes(value: number) {
    // Callers may subtract too much: 2 - 5 = -3 becomes 0.
    const times = Math.max(0, value);
    if (times === this.#challengeTimes) return;
    this.#challengeTimes = times;
    this.isKilled = !times;
    // At 0, only `isKilled` changes and this event isn't sent.
    if (times) this.tell(Events.bossCountChanged);
  }

  /** True if the player has defeated the boss before. The player can then get the rewards without a fight. */
  get isCanRush(): boolean {
    return this.#isCanRush;
  }
  set isCanRush(value: boolean) {
    if (value === this.#isCanRush) return;
    this.#isCanRush = value;
    this.tell(Events.bossSweepChanged);
  }
}

classes.register('com.BossPersonalInfo', BossPersonalInfo);
/**
 * Declares the payloads of these events, so that `App.dispatch` and its listeners are
 * type-checked.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.bossSweepChanged]: { cfgType: string; id: number };
    [Events.bossCountChanged]: { cfgType: string; id: number };
    [Events.personalBossesKnown]: undefined;
  }
}
