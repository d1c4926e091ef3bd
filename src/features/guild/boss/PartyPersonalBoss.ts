import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { partyPerBossCalls } from './calls';
import { GuildPersonalInfo } from './GuildPersonalInfo';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.guildFloorsKnown]: undefined;
    [Events.guildFloorPassed]: { id: number };
    [Events.guildFloorSwept]: { id: number };
  }
}

export interface PassRecord {
  readonly rid: number;
  readonly name: string;
  readonly icon: number;
  readonly time: number;
}

/** Type of the scene whose entry rules also apply to the tower. */
const RULES_OF = SceneType.LADDER;
export const FIGHT_RED = 20_525;
export const SWEEP_RED = 20_526;
/** System parameters with the IDs of the two schedules in which the tower is open. */
const SCHEDULES = ['PARTY_PER_BOSS_CYCLE_ID', 'PARTY_PER_BOSS_CYCLE_ID_2'] as const;

/** The guild's tower, which each member climbs alone. Also stores which members have cleared each floor. */
export class PartyPersonalBoss extends PlayerCom implements Handles<typeof partyPerBossCalls> {
  static in: PartyPersonalBoss | undefined;

  /** Floors, sorted by ID. */
  readonly bossInfoList: readonly GuildPersonalInfo[] = Data.getData('GuildPersonalBossData')
    .map(row => {
      const info = new GuildPersonalInfo();
      info.setTemplateCfg(row);
      return info;
    })
    .sort((a, b) => a.id - b.id);
  readonly bossInfoMap = new Map(this.bossInfoList.map(info => [info.id, info]));
  /** Members who have cleared a floor. The keys are the floor's ID and the member's player ID. */
  readonly #passes = new Map<number, Map<number, PassRecord>>();
  /** Highest floor that any member of the guild has cleared. */
  maxBossId = 0;
  protected override readonly redChecks: readonly RedCheck[] = [
    [FIGHT_RED, id => this.#isMember && !!this.getBossInfo(id)?.canChallenge()],
    [SWEEP_RED, id => this.#isMember && !!this.getBossInfo(id)?.canMopUp()],
  ];

  get #isMember(): boolean {
    return NewFunction.isOpen(Feature.GUILD_BOSSES) && this.owner.partyId !== 0;
  }

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.GUILD_BOSSES)) super.triggerRedTip();
  }

  getBossInfo(id: number): GuildPersonalInfo | undefined {
    return this.bossInfoMap.get(id);
  }

  /** Returns the floor that the player can climb next. If all floors are cleared, returns the last one. */
  getDefaultBossInfo(): GuildPersonalInfo | undefined {
    return this.bossInfoList.find(info => info.canChallenge()) ?? this.bossInfoList.at(-1);
  }

  /** Returns the members who have cleared a floor, in the order in which they have cleared it. */
  getBossRankList(id: number): PassRecord[] {
    return [...(this.#passes.get(id)?.values() ?? [])].sort((a, b) => a.time - b.time);
  }

  /** Returns the next floor whose reward the window announces in advance. */
  getProgressReward(): GuildPersonalInfo | undefined {
    const next = this.bossInfoList.find(({ state }) => !state) ?? this.bossInfoList.at(-1);
    return next && this.bossInfoList.find(({ id, isShow }) => isShow && id >= next.id);
  }

  /** Returns the milliseconds until the tower closes. The result is 0 or less while the tower is closed. */
  resetTime(): number {
    const leftOf = (id = 0): number | undefined => {
      const { duration } = Data.getItem('CycleData', id) ?? {};
      if (!duration) return undefined;
      return CronUtils.instance.getDefaultStartTime(id) + 1000 * duration - DateUtils.serverNow;
    };
    const [first, second] = SCHEDULES.map(key => leftOf(Data.getSystemParam(key)));
    if (first === undefined) return 0;
    return first > 0 ? first : (second ?? first);
  }

  // Requests

  #mayGo(): boolean {
    if (!hasRoom()) return false;
    if (!SceneManager.in.checkCanEnterScene(RULES_OF)) return false;
    const isOpen = this.resetTime() > 0;
    if (!isOpen) Prompt.msgId('common_on_reset');
    return isOpen;
  }

  reqChallengePartyPerBoss(id: number): void {
    if (this.#mayGo()) this.owner.hall.reqChallengePartyPerBoss(id);
  }

  reqMopPartyPerBoss(id: number): void {
    if (this.#mayGo()) this.owner.hall.reqMopPartyPerBoss(id);
  }

  // Answers

  /** If `bossIds` is missing, the states of the floors stay unchanged. */
  onLoadPartyPerBoss(
    bossIds: readonly number[] | null | undefined,
    passes: readonly Struct<'PartyPerBossPass'>[] | null | undefined,
    maxBossId: number,
  ): void {
    if (bossIds) for (const info of this.bossInfoList) info.state = bossIds.includes(info.id) ? 1 : 0;
    this.#passes.clear();
    for (const { bossId, passPlayer } of passes ?? [])
      for (const record of passPlayer) this.#notePass(bossId, record);
    this.maxBossId = maxBossId;
    this.triggerRedTip();
    App.dispatch(Events.guildFloorsKnown);
  }

  #notePass(bossId: number, { rid, name, icon, time }: PassRecord): void {
    let passes = this.#passes.get(bossId);
    if (!passes) {
      passes = new Map();
      this.#passes.set(bossId, passes);
    }
    passes.set(rid, { rid, name, icon, time });
  }

  addPartyPerBossPass(bossId: number, passRec: Struct<'PartyPerBosssPassRec'>): void {
    this.#notePass(bossId, passRec);
    this.maxBossId = Math.max(this.maxBossId, bossId);
    App.dispatch(Events.guildFloorPassed, { id: bossId });
  }

  onChallengePartyPerBoss(ret: number): void {
    if (isRefused(ret)) return;
    for (const view of ['GuildRecordListView', 'GuildBossView', 'GuildView']) UI.in.closeUI(view);
  }

  onMopPartyPerBoss(ret: number, bossId: number): void {
    if (isRefused(ret)) return;
    const info = this.getBossInfo(bossId);
    if (info) info.state = 1;
    this.triggerRedTip();
    App.dispatch(Events.guildFloorSwept, { id: bossId });
  }
}

classes.register('com.PartyPersonalBoss', PartyPersonalBoss);
