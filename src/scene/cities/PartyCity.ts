import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { App, type AppEvents } from '#platform/core/App';
import { CConst } from '#platform/core/CConst';
import { classes, isA, type Of, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Functor } from '#platform/core/Functor';
import { Random } from '#platform/core/Random';
import type { Struct } from '#platform/core/remote/calls';
import type { CityAgent } from '../agents/CityAgent';
import { LCity } from './LCity';

type Npc = Of<'Npc'>;
type Task = 'PARTY_PICK_TASK_ID' | 'PARTY_KILL_TASK_ID';

/** Milliseconds between two checks of the automatic tasks. */
const CHECK_INTERVAL = 1000;

/** Data of a simulated guild member who walks around in the city. */
export type Bot = ReturnType<PartyCity['botOf']>;

/**
 * City of a guild. The player has two tasks here: collecting, and fighting monsters. Both can run
 * automatically. The player then walks to the nearest target, and alternates between the two tasks if both
 * run.
 */
export class PartyCity extends LCity {
  declare playerSelf: CityAgent | undefined;
  autoPick = false;
  autoKill = false;
  private _autoTarget: Npc | undefined;
  /** `isBattle` is stored, because an NPC that was removed has no type. */
  private lastAutoTarget: { readonly npc: Npc; readonly isBattle: boolean } | undefined;
  private autoCheckTime = 0;
  private checkTimeId = 0;
  /** Unused in this project, but kept for extensions. */
  members: readonly Struct<'PartyBot'>[] | undefined;
  private playerViews: Of<'GPlayerView'>[] = [];

  override onCreate(): void {
    super.onCreate();
    App.addL(Events.walkEnded, this.onStopMove, this);
    App.addL(Events.sceneLeft, this.onLeaveSceneHandler, this);
  }

  override onDestroy(): void {
    clearTimeout(this.checkTimeId);
    App.removeL(Events.walkEnded, this.onStopMove, this);
    App.removeL(Events.sceneLeft, this.onLeaveSceneHandler, this);
    this.destroyPlayerView();
    this.members = this.lastAutoTarget = this._autoTarget = undefined;
    this.checkTimeId = this.autoCheckTime = 0;
    this.autoPick = this.autoKill = false;
    super.onDestroy();
  }

  override get canMove(): boolean {
    return !!this.playerSelf?.inScene && !this.playerSelf.isMining;
  }

  // Tasks

  checkCanPick(): boolean {
    return isTaken('PARTY_PICK_TASK_ID');
  }

  checkCanKill(): boolean {
    return isTaken('PARTY_KILL_TASK_ID');
  }

  #nearest(isWanted: (npc: Npc) => boolean): Npc | undefined {
    const me = this.playerSelf;
    if (!me) return undefined;
    const away = (npc: Npc) => Math.hypot(npc.x - me.x, npc.y - me.y);
    const wanted = this.npcList.filter(npc => !npc.isDead && isWanted(npc));
    return wanted.reduce<Npc | undefined>(
      (best, npc) => (best && away(best) <= away(npc) ? best : npc),
      undefined,
    );
  }

  findNearestCollectTarget(): Npc | undefined {
    return this.#nearest(npc => npc.isCollectionNpc);
  }

  findBattleNpcTarget(): Npc | undefined {
    return this.#nearest(npc => npc.isBattleNpc);
  }

  checkAutoPickTarget(): Npc | undefined {
    return this.autoPick && this.checkCanPick() ? this.findNearestCollectTarget() : undefined;
  }

  checkAutoKillTarget(): Npc | undefined {
    return this.autoKill && this.checkCanKill() ? this.findBattleNpcTarget() : undefined;
  }

  setAutoTarget(npc: Npc | undefined): void {
    this._autoTarget = npc;
  }

  setAutoCollection(): void {
    if (!this.checkCanPick() || this.autoPick) return;
    this.autoPick = true;
    if (!this.autoKill) this.setAutoTarget(this.findNearestCollectTarget());
  }

  setAutoBattleNpc(): void {
    if (!this.checkCanKill() || this.autoKill) return;
    this.autoKill = true;
    if (!this.autoPick) this.setAutoTarget(this.findBattleNpcTarget());
  }

  stopAutoPick(): void {
    this.autoPick = false;
    if (!this._autoTarget?.isCollectionNpc) return;
    this.lastAutoTarget = undefined;
    this.setAutoTarget(this.checkAutoKillTarget());
  }

  stopAutoBattleNpc(): void {
    this.autoKill = false;
    if (!this._autoTarget?.isBattleNpc) return;
    this.lastAutoTarget = undefined;
    this.setAutoTarget(this.checkAutoPickTarget());
  }

  get #isFree(): boolean {
    const me = this.playerSelf;
    return !!me && !me.isMining && !me.fighting && (this.autoPick || this.autoKill);
  }

  /**
   * Starts the walk to the next target of the automatic tasks. If there is no target, selects one a second later.
   * Called once a second.
   */
  checkAuto(): void {
    const { playerSelf, _autoTarget: target } = this;
    if (!playerSelf) return;
    if (!target) {
      this.checkTimeId ||= Functor.delay(() => {
        this.checkTimeId = 0;
        if (!this._autoTarget && this.#isFree) {
          this.setAutoTarget(this.checkAutoKillTarget() ?? this.checkAutoPickTarget());
        }
      }, CHECK_INTERVAL);
      return;
    }
    if (!this.#isFree || this.lastAutoTarget?.npc === target) return;
    if (!target.isBattleNpc && !target.isCollectionNpc) return;
    playerSelf.moveToTarget(target);
    this.lastAutoTarget = { npc: target, isBattle: target.isBattleNpc };
  }

  /** Selects the next target. If both tasks run, alternates between them. */
  triggerNextAuto(): void {
    const last = this.lastAutoTarget;
    if (!last) return;
    const picks = (!last.isBattle || this.autoPick) && this.checkCanPick();
    const kills = (last.isBattle || this.autoKill) && this.checkCanKill();
    if (!picks && !kills) {
      this.stopAutoPick();
      this.stopAutoBattleNpc();
      return;
    }
    this.lastAutoTarget = undefined;
    const fights = last.isBattle ? !picks : kills;
    this.setAutoTarget(fights ? this.findBattleNpcTarget() : this.findNearestCollectTarget());
  }

  override onAddNpc(npc: Npc | undefined): void {
    super.onAddNpc(npc);
    if (npc) this.triggerNextAuto();
  }

  override onRemoveNpc(npc: Npc | undefined): void {
    super.onRemoveNpc(npc);
    if (npc && npc === this._autoTarget) this.triggerNextAuto();
  }

  /**
   * Called at the end of a walk. If the player has walked to a place and not to an NPC, the automatic tasks
   * continue.
   */
  private onStopMove({ target }: AppEvents[typeof Events.walkEnded]): void {
    if (!isA(target, 'Npc')) this.lastAutoTarget = undefined;
  }

  private onLeaveSceneHandler({ scene }: AppEvents[typeof Events.sceneLeft]): void {
    if (isA(scene, 'LNpcRoom') && scene.isFail) this.stopAutoBattleNpc();
  }

  // Simulated guild members

  override onEnterFrame(dt: number): void {
    super.onEnterFrame(dt);
    const now = engineTime();
    if (now - this.autoCheckTime > CHECK_INTERVAL) {
      this.autoCheckTime = now;
      this.checkAuto();
    }
    for (const view of this.playerViews) {
      view.renderAction();
      if (view.moveToX()) view.moveToY();
    }
  }

  onSyncPlayerBots(members: readonly Struct<'PartyBot'>[]): void {
    this.members = members;
    this.destroyPlayerView();
    const GPlayerView = classes.find('GPlayerView');
    if (!this.mapView || !GPlayerView) return;
    for (const member of members) {
      if (member.name === use('Player')?.name) continue;
      const view = new GPlayerView();
      view.initOwner(this.botOf(member));
      this.playerViews.push(view);
      this.mapView.addGuise(view);
      view.create();
    }
  }

  botOf({ name, partyName, avatarId, weaponId, fashionId, titleId }: Struct<'PartyBot'>) {
    const own = this.playerSelf ?? use('Player');
    const avatar = avatarId || this.playerSelf?.avatarId || 1;
    const heroCfg = Data.getItem('HeroData', Data.getAvatarHeroId(avatar));
    return {
      name,
      partyName: partyName || (own?.partyName ?? ''),
      avatarId: avatar,
      weaponId: weaponId || 0,
      fashionId: fashionId || 0,
      titleId,
      heroCfg,
      heroResCfg: heroCfg?.heroResCfg,
      isShowTitle: true,
      isShowHalo: true,
      scene: this,
      direction: CConst.DIRCTION_RIGHT,
      x: this.randomX(),
      y: this.randomY(),
      z: 0,
      selected: false,
      hold: false,
      runSpeedx: 13,
      runSpeedy: 8,
      /** Milliseconds that the member waits after a walk. */
      idleTime: Math.trunc(3000 + 2000 * Math.random()),
      /** Milliseconds after which the member decides again what to do. */
      timeGap: Math.trunc(1000 + 2000 * Math.random()),
    };
  }

  randomX(): number {
    return Math.trunc(Random.range(100, this.mapWidth - 100));
  }

  /** Returns a y on the road, or up to 10 pixels beside it. */
  randomY(): number {
    return Math.trunc(Random.range(this.roadFloor + 10, this.roadTop - 10));
  }

  destroyPlayerView(): void {
    for (const view of this.playerViews) view.destroy();
    this.playerViews = [];
  }
}

/** Returns true if the player has accepted the task, even if the task is already finished. */
const isTaken = (task: Task): boolean =>
  !!use('TaskCon')?.getTaskInfo(Data.getSystemParam(task) ?? 0)?.received;

classes.register('PartyCity', PartyCity);
