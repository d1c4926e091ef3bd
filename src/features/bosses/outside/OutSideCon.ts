import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { Item } from '#data/items';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, isA, type Of, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { BagItems } from '#player/bag/BagItems';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { PlayerCom } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { Tips, TipVO, USE_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import type { outsideCalls } from './calls';
import { NOVICE_KEY, noviceCount, OutSideInfo, type OutSideSubInfo } from './OutSideInfo';

/** ID of the item that gives the player an additional challenge. */
export const TOKEN = 444;

const keyOf = (chaId: number, bossId: number) => `${chaId}_${bossId}`;
const refuse = (key: string, ...args: unknown[]): false => {
  Prompt.msgId(key, ...args);
  return false;
};

/** Returns the current room if the player fights an outside boss in it. */
export function bossRoom(): Of<'SBossRoom'> | undefined {
  const room: unknown = SceneManager.in.room;
  return isA(room, 'SBossRoom') ? room : undefined;
}

/** Component for outside bosses. Several players fight for a boss, and one of them owns it. */
export class OutSideCon extends PlayerCom implements Handles<typeof outsideCalls> {
  static in: OutSideCon | undefined;

  readonly items = new Map<number, OutSideInfo>();
  #list: OutSideInfo[] = [];
  /**
   * Last `bossTime` of each boss that the player has challenged. If a boss now has a different `bossTime`, it
   * has respawned.
   */
  readonly bossTime = new Map<string, number>();
  /** Time when the last fight ended, in milliseconds of `engineTime`. 0 for none. */
  lastBattleTime = 0;
  #lastHelpTime = Number.NEGATIVE_INFINITY;
  /** True while a challenge request waits for its answer. */
  lock = false;
  /** ID of the chapter that the map shows. 0 for none. */
  currentId = 0;

  override onCreate(): void {
    super.onCreate();
    for (const row of Data.getData('OutsideData')) {
      if (row) this.items.set(row.id, new OutSideInfo(row));
    }
    this.#list = [...this.items.values()].sort((a, b) => a.id - b.id);
  }

  override onDestroy(): void {
    this.items.clear();
    this.#list = [];
    super.onDestroy();
  }

  // Chapters

  isLocked({ planLevel = 0 }: OutSideInfo): boolean {
    return planLevel > (NewFunction.isOpen(Feature.PLANS) ? this.owner.planId : 0);
  }

  /** Returns the ID of the last unlocked chapter. */
  getMaxId(): number {
    return this.#list.findLast(chapter => !this.isLocked(chapter))?.id ?? 1;
  }
  getItem(id = this.getMaxId()): OutSideInfo | undefined {
    return this.items.get(id);
  }
  getList(): readonly OutSideInfo[] {
    return this.#list;
  }
  #bossOf(chaId: number, bossId: number): OutSideSubInfo | undefined {
    return this.items.get(chaId)?.getItem(bossId);
  }

  chooseStageId(id: number): void {
    if (!this.items.has(id)) return;
    this.currentId = id;
    this.getSBossInfo(id, 0);
    UI.in.closeUI('OutSideSwitchView');
    App.dispatch(Events.outsideChapterChanged);
  }

  // Requests

  getSBossInfo(chaId: number, bossId: number): void {
    if (NewFunction.isOpen(Feature.OUTSIDE_BOSSES)) this.owner.hall.getSBossInfo(chaId, bossId);
  }

  /**
   * Returns a text with the seconds until the next challenge is allowed. The text is empty if it is allowed
   * now.
   */
  getChallengeCD(): string {
    if (!this.lastBattleTime) return '';
    const end = this.lastBattleTime + (Data.getSystemParam('S_BOSS_CHALLENGE_CD') ?? 0);
    const seconds = Math.round((end - engineTime()) / 1000);
    return seconds > 0 ? Msg.getPHE('s_boss_ui_cd', seconds) : '';
  }

  // The next two methods show a message if the fight isn't allowed now.

  #mustWait(): boolean {
    const rest = this.getChallengeCD();
    if (rest) Prompt.msg(rest);
    return !!rest;
  }
  #mayEnter(): boolean {
    if (!SceneManager.in.checkCanEnterScene(SceneType.OUTSIDE_BOSS)) return false;
    return hasRoom();
  }

  challengeSBoss(chaId: number, bossId: number): void {
    if (this.lock || !NewFunction.isOpen(Feature.OUTSIDE_BOSSES, true) || this.#mustWait()) return;
    const boss = this.#bossOf(chaId, bossId);
    if (!boss) return;
    const { bossTime } = boss.bossInfo;
    const isPaid = !!bossTime && bossTime === this.bossTime.get(keyOf(chaId, bossId));
    if (!isPaid && this.owner.SBossTowerCount <= 0) {
      Prompt.msgId('common_chal_times_not_enough');
      this.#offerToken();
      return;
    }
    if (!this.#mayEnter()) return;
    this.lock = true;
    if (boss.noob) this.owner.hall.challengePersonalSBoss(chaId, bossId);
    else this.owner.hall.challengeSBoss(chaId, bossId);
  }

  #offerToken(): void {
    if (BagItems.in?.getItemNumByItemId(TOKEN)) {
      Tips.ins.showTipsByTipVo(new TipVO(USE_TIP, Item.getItemObject(0, TOKEN), { inBag: true }));
    } else Player.in?.shop?.openMarketUI(TOKEN);
  }

  reqSBossRelive(): void {
    const room = bossRoom();
    if (!room) return;
    if (room.isAllDead()) this.owner.hall.reqSBossRelive();
    else Prompt.msgId('world_boss_agent_not_dead');
  }

  reqHelpFromSBoss(chaId: number, bossId: number): void {
    if (!NewFunction.isOpen(Feature.OUTSIDE_BOSSES, true)) return;
    if (!use('Party')?.hasParty()) {
      Prompt.msgId('msg_party_no');
      return;
    }
    const room = bossRoom();
    if (!room) return;
    const now = engineTime();
    const wait = this.#lastHelpTime + (Data.getSystemParam('S_BOSS_HELP_CD') ?? 0) - now;
    if (room.agentList.some(agent => isA(agent, 'RRoomAgent') && agent.aidTRid === this.owner.rid)) {
      Prompt.msgId('s_boss_has_helper');
    } else if (wait > 0) Prompt.msgId('s_boss_help_cd', Math.round(wait / 1000));
    else {
      this.#lastHelpTime = now;
      this.owner.hall.reqHelpFromSBoss(chaId, bossId);
    }
  }

  /** Requests to help another player in a fight. Returns true if the request was sent. */
  reqEnterHelpFromSBoss(chaId: number, bossId: number, rid: number): boolean {
    if (!NewFunction.isOpen(Feature.OUTSIDE_BOSSES, true)) return false;
    if (this.owner.SBossGiveHandCount <= 0) return refuse('common_chal_times_not_enough');
    if (this.#mustWait()) return false;
    const chapter = this.items.get(chaId);
    if (!chapter) return false;
    if (this.isLocked(chapter)) return refuse('dark_tower_stage_awake', chapter.planLevel);
    if (rid === this.owner.rid) return refuse('s_boss_cannot_join_self');
    if (!this.#mayEnter()) return false;
    this.owner.hall.reqEnterHelpFromSBoss(chaId, bossId, rid);
    return true;
  }

  /** Buys a buff. `kind` 1: strengthens the player, 2: heals the player. */
  reqSBossBuff(kind: number): void {
    const room = bossRoom();
    if (!room) return;
    if (room.isAllDead()) Prompt.msgId('battle_you_die');
    else this.owner.hall.reqSBossBuff(kind);
  }

  // Server calls

  onGetSBossTowerInfo(list: readonly Struct<'SBossRecord'>[]): void {
    for (const record of list) this.#bossOf(record.chaId, record.bossId)?.setServerInfo({ ...record });
    App.dispatch(Events.outsideBossesChanged);
  }

  onLoadSBossTower(list: readonly Struct<'SBossVisit'>[]): void {
    for (const { chaId, bossId, bossTime } of list) this.bossTime.set(keyOf(chaId, bossId), bossTime);
  }

  onChallengeSBoss(ret: number, chaId: number, bossId: number): void {
    this.lock = false;
    if (isRefused(ret)) return;
    for (const view of ['OutSideView', 'ActivityHallView', 'HomeCityView']) UI.in.closeUI(view);
    const boss = this.#bossOf(chaId, bossId);
    if (boss?.noob) Player.in?._settingManager?.setExtraData(NOVICE_KEY, noviceCount() + 1);
    else if (boss) this.bossTime.set(keyOf(chaId, bossId), boss.bossInfo.bossTime ?? 0);
  }

  /** Handles the answer for a novice boss in the same way as for a regular one. */
  onChallengePersonalSBoss(ret: number, chaId: number, bossId: number): void {
    this.onChallengeSBoss(ret, chaId, bossId);
  }

  onSBossRelive(ret: number): void {
    const room = bossRoom();
    if (!isRefused(ret) && room) room.reliveTime++;
  }

  onUpdateSBossState(chaId: number, bossId: number, isLive: boolean, refreshTime: number): void {
    const boss = this.#bossOf(chaId, bossId);
    if (!boss) return;
    boss.setServerStatus(isLive, refreshTime);
    this.bossTime.set(keyOf(chaId, bossId), 0);
    App.dispatch(Events.outsideBossesChanged);
  }

  onUpdateSBossPlayerNum(chaId: number, bossId: number, num: number): void {
    this.#bossOf(chaId, bossId)?.setServerNum(num);
    App.dispatch(Events.outsideBossesChanged);
  }

  onSBossBuff(ret: number): void {
    tellRefusal(ret);
  }

  onEnterHelpFromSBoss(ret: number): void {
    this.lock = false;
    tellRefusal(ret);
  }
}

classes.register('com.OutSideCon', OutSideCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.outsideBossesChanged]: undefined;
    [Events.outsideChapterChanged]: undefined;
  }
}
