import type { ItemLike } from '#data/items';
import { Outcome, SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { ArrayUtils } from '#platform/core/ArrayUtils';
import { classes, isA, type Of, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { GameStatic } from '#ui/GameStatic';
import { LinkUtils } from '#ui/links/LinkUtils';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import type { Agent } from './agents/Agent';
import { battleWait, holdBattleWait } from './battleWait';
import type { City } from './cities/City';
import { Leave } from './constants';
import { ownRid } from './ownRid';
import type { Room } from './Room';
import { openReturnView, returnViewOf } from './returnViews';
import type { Scene } from './Scene';

/** Seconds of slow motion at the end of a battle. */
const SLOW_TIME = 1.2;
/** ID of the task that waits for a window before it opens the window of an advice. */
const STRONGER_TASK = 'SceneManager.openStrongerUI';
/** Types of scenes in which the next challenge is loaded after a victory. */
const WITH_NEXT_CHALLENGE: readonly number[] = [SceneType.TOWER, SceneType.DREAM, SceneType.ABYSS];

// Types of scenes for `isSyncHeroHp`, `isPvpScene`, `isTeamPve` and `isSeeOtherPve`. These methods are called
// for each hit, so the lists are created only once. The sample tables have no rooms of the types 102 and
// 112.
const PVP: readonly number[] = [
  102,
  SceneType.BATTLEGROUND_FIGHT,
  SceneType.CAMP_FIGHT,
  SceneType.KING_HONOR,
  SceneType.OUTSIDE_BOSS,
];
const TEAM_PVE: readonly number[] = [
  SceneType.BLOODY_BATTLE,
  SceneType.GUILD_STAGE,
  SceneType.MARRIAGE_DUNGEON,
  112,
  SceneType.UNDERTOWN,
  SceneType.WANTED_ORDER,
];
const SYNC_HERO_HP = [SceneType.WORLD_BOSS, ...PVP, ...TEAM_PVE];
const SEE_OTHER_PVE: readonly number[] = [
  SceneType.WORLD_BOSS,
  SceneType.BEFAIL_BOSS,
  SceneType.MONSTER_NIAN,
];

/** Advice that the player has followed after a defeat. */
interface StrongerInfo {
  id: number;
  /** Whether the window of the advice replaces the window that usually opens in the main stage. */
  closeUI?: boolean;
}

/** Additional data of a battle result. */
export interface BattleParams {
  firstItems?: readonly ItemLike[];
  firstDrop?: readonly ItemLike[];
  show?: boolean;
  [name: string]: unknown;
}

/** Manages the current city and the current room, and the end of each battle. */
export class SceneManager {
  static #instance: SceneManager | undefined;

  readonly scenes = new Map<number, Scene>();
  city: City | undefined;
  /** Entity ID of the current city. Unused in this project, but kept for extensions. */
  curCityEid = 0;
  room: Room | undefined;
  /** Entity ID of the current room. Unused in this project, but kept for extensions. */
  curRoomEid = 0;
  /**
   * Type of the scene that the player has entered last. 0 if the player hasn't entered any scene since the
   * connection was made.
   */
  preSceneType = 0;
  lastStrongerInfo: StrongerInfo | undefined;
  /**
   * Functions that open the result windows of further battles. They wait until the player has closed the
   * current result window.
   */
  #results: (() => void)[] = [];

  constructor() {
    App.addL(Events.windowClosed, () => {
      // All windows close when the connection is lost. The waiting results must not open then.
      if (!GameService.connected) this.#results = [];
      this.#showNextResult();
    });
  }

  static get in(): SceneManager {
    SceneManager.#instance ??= new SceneManager();
    return SceneManager.#instance;
  }

  get sceneType(): number {
    return (this.room ?? this.city)?.sceneType ?? -1;
  }

  get sceneId(): number {
    return (this.room ?? this.city)?.sceneId ?? 0;
  }

  // Scene types

  /** Whether the server stores the health of the heroes in scenes of this type. */
  isSyncHeroHp(type: number): boolean {
    return SYNC_HERO_HP.includes(type);
  }

  isPvpScene(type: number): boolean {
    return PVP.includes(type);
  }

  /** Whether a team of players fights against monsters in scenes of this type. */
  isTeamPve(type: number): boolean {
    return TEAM_PVE.includes(type);
  }

  /** Whether players without a common team fight the same monsters in scenes of this type. */
  isSeeOtherPve(type: number): boolean {
    return SEE_OTHER_PVE.includes(type);
  }

  /** Whether clients control robots that fight for other players in scenes of this type. */
  isSeeOtherPvp(type: number): boolean {
    return type === SceneType.OUTSIDE_BOSS;
  }

  // Entering and leaving

  enterScene(scene: Scene | undefined): void {
    if (!scene) return;
    this.scenes.set(scene.$eid, scene);
    if (isA(scene, 'City')) {
      this.#setCity(scene);
    } else if (isA(scene, 'Room')) {
      this.#setRoom(scene);
    }
    App.dispatch(Events.sceneLoading, { sceneId: scene.sceneId, sceneEid: scene.$eid });
  }

  leaveScene(scene: Scene | undefined): void {
    if (!scene) return;
    if (this.scenes.get(scene.$eid) === scene) this.scenes.delete(scene.$eid);
    if (scene === this.city) this.#setCity(undefined);
    if (scene === this.room) this.#setRoom(undefined);
    this.updateSceneState();
    GameStatic.triggerGC(true);
  }

  #setCity(city: City | undefined): void {
    this.city = city;
    this.curCityEid = city?.$eid ?? 0;
  }

  #setRoom(room: Room | undefined): void {
    this.room = room;
    this.curRoomEid = room?.$eid ?? 0;
  }

  /**
   * Called when the player has entered a map. In the main stage, opens the window from which the player has
   * started the previous fight. In all other scenes, closes full-screen windows.
   */
  enterMap(scene: Scene): void {
    const previous = this.preSceneType;
    const advice = this.lastStrongerInfo;
    if (isA(scene, 'MainRoom')) {
      const view = returnViewOf(previous);
      if (view && advice?.closeUI) this.openStrongerUI(advice.id);
      else if (view) {
        openReturnView(view);
        if (advice) this.#followAdvice(advice.id, view.waitFor);
      }
    } else {
      // Closes full-screen windows such as the home city, because they would cover the scene.
      UI.in.closeFullUI();
      if (previous === SceneType.MAIN_STAGE) UI.in.closeUI('BattleResultView');
      if (isA(scene, 'CrossBossCity')) use('CrossBossCon')?.enterCrossBossCityState(true);
    }
    this.lastStrongerInfo = undefined;
    this.preSceneType = scene.sceneType;
  }

  #followAdvice(id: number, waitFor?: string): void {
    if (waitFor) {
      TimerManager.addCycleTask(100, () => this.openStrongerUI(id, waitFor), null, 0, STRONGER_TASK);
    } else this.openStrongerUI(id);
  }

  openStrongerUI(id: number, waitFor?: string): void {
    if (waitFor && !UI.in.isOpen(waitFor)) return;
    TimerManager.removeTask(STRONGER_TASK);
    const info = use('Player')?.playerStrong?.getStrongInfo(id);
    if (info?.linkType) LinkUtils.openTypeLink(info.linkType, info.linkParam);
  }

  /** Called when the player leaves a map. Drops the announcement of a new skill, so that it isn't shown elsewhere. */
  leaveMap(_scene?: Scene): void {
    const training = use('Player')?.avatarTrain;
    if (training) training.curActiveSkillId = 0;
  }

  /** Shows the map of the room, or of the city if there is no room. */
  updateSceneState(): void {
    if (this.room && this.city?.mapView) this.city.mapView.visible = false;
    (this.room ?? this.city)?.mapView?.updateSceneState();
  }

  onDisconnect(): void {
    TimerManager.removeTask(STRONGER_TASK);
    this.room?.leaveMap(Leave.NOW);
    this.city?.leaveMap(Leave.NOW);
    this.preSceneType = 0;
    this.#setRoom(undefined);
    this.#setCity(undefined);
    this.lastStrongerInfo = undefined;
  }

  // Current scenes, their music, and the player's figures in them

  getScene(eid: number): Scene | undefined {
    return this.scenes.get(eid);
  }

  getCity(eid: number): City | undefined {
    const scene = this.scenes.get(eid);
    return isA(scene, 'City') ? scene : undefined;
  }

  getRoom(eid: number): Room | undefined {
    const scene = this.scenes.get(eid);
    return isA(scene, 'Room') ? scene : undefined;
  }

  getPlayerAvatar(): Of<'Avatar'> | undefined {
    return this.room?.getPlayerAvatar(ownRid());
  }

  /** Unused in this project, but kept for extensions. */
  getPlayerSoldier(): Of<'Soldier'> | undefined {
    return this.room?.getPlayerSoldier(ownRid());
  }

  getPlayerPet(): Of<'Pet'> | undefined {
    return this.room?.getPlayerPet(ownRid());
  }

  getPlayerPeri(): Of<'Peri'> | undefined {
    return this.room?.getPlayerPeri(ownRid());
  }

  getPlayerStoic(): Of<'Stoic'> | undefined {
    return this.room?.getPlayerStoic(ownRid());
  }

  get #cityAgent(): Of<'CityAgent'> | undefined {
    return this.city?.getAgentByRid(ownRid()) as Of<'CityAgent'> | undefined;
  }

  updatePlayerName(): void {
    this.#cityAgent?.updateName();
  }

  updatePlayerTitle(): void {
    this.getPlayerAvatar()?.updateTitle();
    this.#cityAgent?.updateTitle();
  }

  updatePlayerVipTitle(): void {
    this.getPlayerAvatar()?.updateVipTitle();
  }

  hideOtherPlayer(cityEid = 0): void {
    this.#cityOf(cityEid)?.hideOtherPlayer();
  }

  showOtherPlayer(cityEid = 0): void {
    this.#cityOf(cityEid)?.showOtherPlayer();
  }

  hideBattleNpc(cityEid = 0): void {
    this.#cityOf(cityEid)?.hideBattleNpc();
  }

  showBattleNpc(cityEid = 0): void {
    this.#cityOf(cityEid)?.showBattleNpc();
  }

  #cityOf(eid: number): City | undefined {
    return eid ? this.getCity(eid) : this.city;
  }

  playAllBGM(): void {
    (this.room ?? this.city)?.playBGM();
  }

  stopAllBGM(): void {
    this.room?.stopBGM();
    this.city?.stopBGM();
  }

  // Battle control

  /** Asks the server to pause the battle. Used by plots and by camera movements. */
  startBattleWait(room: Scene | undefined = this.room): void {
    this.#askPause(room, true);
  }

  /**
   * Asks the server to end the pause. Does nothing while a plot needs the pause: new monsters and camera
   * movements also call this method, and must not end the pause then.
   */
  stopBattleWait(room: Scene | undefined = this.room): void {
    if (!use('Plot')?.holdsFight) this.#askPause(room, false);
  }

  /**
   * Asks the server to pause the battle or to end the pause. Does nothing if the last request was the same,
   * and the server has already carried it out.
   */
  #askPause(room: Scene | undefined, isPause: boolean): void {
    if (!isA(room, 'Room')) return;
    const agent: Agent | undefined = room.getAgentByRid(ownRid());
    if (!isA(agent, 'RoomAgent')) return;
    if (room.isPause !== isPause || agent.pauseAsked !== isPause) agent.reqPause(isPause, room.$eid);
  }

  onReqBoss(isBossFight: boolean, isStageBoss: boolean): void {
    for (const unit of this.room?.getAgentByRid(ownRid())?.getRoles() ?? []) {
      unit.onReqBoss(isBossFight, isStageBoss);
    }
  }

  fightNpc(npcIds: number | readonly number[]): void {
    const [npc] = this.city?.getNpcsByNpcId([npcIds].flat()) ?? [];
    if (npc) this.#cityAgent?.doNpc(npc.$eid, false);
  }

  // Checks before entering a scene

  checkCanEnterScene(sceneType: number, showsMessage = true): boolean {
    if (isA(this.room, 'MainRoom')) return true;
    const row = (this.room ?? this.city)?.sceneCfg;
    if (!row) return false;
    if (row.canEnterRoom?.includes(sceneType)) return true;
    if (showsMessage) Prompt.msgId('round_in_other_dungeon');
    return false;
  }

  checkCanCreateTeam(sceneType: number, showsMessage = true): boolean {
    const isInCamps = this.city?.sceneType === SceneType.THREE_CAMPS;
    let refusal = '';
    if (use('Player')?.inTeam) refusal = 'common_has_team';
    else if (isInCamps && sceneType !== SceneType.THREE_CAMPS) refusal = 'common_create_team_error';
    if (refusal && showsMessage) Prompt.msgId(refusal);
    return !refusal;
  }

  // End of a battle

  /**
   * Queues everything that follows the end of a battle: a slow motion, during which items drop, and then the
   * result.
   */
  battleOver(
    sceneEid: number,
    sceneType: number,
    battleId: number,
    result: number,
    items?: readonly ItemLike[] | null,
    params?: BattleParams | null,
  ): void {
    const current = this.room?.sceneType === sceneType ? this.room : undefined;
    const room = sceneEid ? this.getRoom(sceneEid) : current;
    const eid = sceneEid || (room?.$eid ?? 0);
    const isMainStage = sceneType === SceneType.MAIN_STAGE;
    const queue = battleWait();
    if (room) {
      room.waiting = true;
      let isFlying = false;
      if (isA(room, 'LRoom')) {
        // The last skill may have darkened the scene. The player must see the dropped items.
        if (result === Outcome.VICTORY) room.mapView?.setSceneColorMask(0, 0);
        const drops = [...(items ?? []), ...(params?.firstItems ?? [])];
        isFlying = drops.length > 0 && room.showDropItems(drops, !isMainStage);
      }
      queue.addAsync(() => {
        // In the main stage, or if no items drop, the queue continues after the slow motion. Otherwise, it
        // continues when the last item has reached the player.
        if (isFlying && !isMainStage) holdBattleWait(room);
        room.slowRender(SLOW_TIME, isMainStage || !isFlying);
      });
    }
    queue.addAsync(() => this.onBattleOver(eid, sceneType, result, items, params));
    App.dispatch(Events.battleOver, { sceneType, battleId: battleId || (room?.battleId ?? 0), result });
  }

  onBattleOver(
    sceneEid: number,
    sceneType: number,
    result: number,
    items?: readonly ItemLike[] | null,
    params?: BattleParams | null,
  ): void {
    const room = this.getRoom(sceneEid);
    const isVictory = result === Outcome.VICTORY;
    if (sceneType !== SceneType.PLOT) room?.addOverTimeQuit();
    if (sceneType === SceneType.PLOT) {
      if (isA(room, 'PlotRoom')) room.onBattleOver();
    } else if (sceneType === SceneType.MAIN_STAGE && isVictory) {
      if (isA(room, 'MainRoom') && room.posId) room.onBattleOver();
      if (params?.firstDrop?.length && params.show) {
        UI.in.openUI('StageMapReceiveWindow', params.firstDrop);
      }
    } else if (sceneType !== SceneType.MAIN_STAGE || room) {
      if (sceneType === SceneType.WORLD_BOSS || sceneType === SceneType.BEFAIL_BOSS)
        UI.in.closeUI('BossExtraRewardPreView');
      const { DESCENDING, NUMERIC } = ArrayUtils;
      const dropItems = ArrayUtils.sortOn(
        [...(items ?? [])],
        ['quality', 'id'],
        [DESCENDING | NUMERIC, NUMERIC],
      );
      const battleResult = { sceneeid: sceneEid, sceneType, result, dropItems, params: params ?? undefined };
      this.#results.push(() => UI.in.openUI('BattleResultView', battleResult));
      this.#showNextResult();
    }
    if (isVictory && WITH_NEXT_CHALLENGE.includes(sceneType)) room?.onBattleOver();
    RedManager.onBattleOver(sceneType);
    battleWait().next();
  }

  /** Opens the next result window, unless a result window is already open. */
  #showNextResult(): void {
    if (!UI.in.isOpen('BattleResultView')) this.#results.shift()?.();
  }

  /**
   * Returns the time at which the current fight or activity ends, in seconds of the server's clock. Returns 0
   * if there is no such time.
   */
  getEndTime(): number {
    const { room, city } = this;
    if (isA(room, 'LRoom') || isA(room, 'OfferRewardRoom')) {
      const { timeout, startSeconds } = room;
      return timeout ? Math.ceil(DateUtils.serverNow / 1000) + timeout - startSeconds : 0;
    }
    if (isA(room, 'RRoom')) {
      if (isA(room, 'LinkBossRoom') || isA(room, 'WorldRoom')) return room.getEndTime();
      return (room.getAgentByRid(ownRid()) as Of<'RRoomAgent'> | undefined)?.timeout ?? 0;
    }
    const seconds = room ? 0 : (city?.getTimeout() ?? 0);
    return seconds ? city!.getStartTime() + seconds : 0;
  }
}

classes.register('com.SceneManager', SceneManager);
