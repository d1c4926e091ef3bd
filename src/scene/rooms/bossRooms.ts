import { Data } from '#data/Data';
import { ItemUtils } from '#data/ItemUtils';
import { Outcome } from '#data/scenes';
import type { Row } from '#data/tables';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, isA, type Of, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import type { Props, Struct } from '#platform/core/remote/calls';
import { UI } from '#ui/UI';
import { ownRid } from '../ownRid';
import { RRoom } from '../RRoom';
import { type BattleParams, SceneManager } from '../SceneManager';
import { strengthen } from './strengthen';

// Rooms in which many players fight against one boss. Players whose heroes are dead can revive them.

type Items = readonly Struct<'ItemInfo'>[];

/**
 * Initial value of `inspireTime` and `addHpTime`, in milliseconds of the engine's clock. It is so early that
 * the player can buy both buffs immediately.
 */
const LONG_AGO = -30_000;
/** Kind of the attack buff. Kind 2 is the health buff. */
const INSPIRING = 1;

/** Object that returns the waiting time and the price of the next revival. */
interface RevivalPrices {
  getReliveInfo(times: number): object;
}

abstract class RevivalRoom extends RRoom {
  /** Number of revivals for which the player has paid. */
  reliveTime = 0;
  over = false;

  protected abstract readonly reliveView: string;
  protected abstract get revivalPrices(): RevivalPrices | undefined;

  override get leftSide(): 'players' {
    return 'players';
  }

  /**
   * Called when a hero of the player has died. Opens the revival window if all heroes of the player are dead.
   * Returns false if the price of the revival is unknown.
   */
  openRelive(): boolean {
    if (this.over || !this.isAllDead() || UI.in.isOpen(this.reliveView)) return true;
    const info = this.revivalPrices?.getReliveInfo(this.reliveTime);
    if (info) UI.in.openUI(this.reliveView, info);
    return !!info;
  }

  protected askToRelive(): void {
    const agent = this.getAgentByRid(ownRid());
    if (isA(agent, 'RRoomAgent')) agent.hall.heroRelive();
  }

  onHeroRelive(rid: number): void {
    for (const hero of [...this.heroList]) {
      if (hero.prid !== rid) continue;
      this.deadHeros.delete(hero.$eid);
      hero.relive();
    }
    if (rid === ownRid()) UI.in.closeUI(this.reliveView);
  }

  protected finish(result: number, items?: Items, params?: BattleParams): void {
    this.waiting = this.over = true;
    const drops = items && ItemUtils.decodeDropItems(items);
    SceneManager.in.battleOver(this.$eid, this.sceneType, this.battleId, result, drops, params);
    UI.in.closeUI(this.reliveView);
  }

  /** Closes the revival window, which may have opened while the player was leaving. */
  override onDestroy(): void {
    UI.in.closeUI(this.reliveView);
    super.onDestroy();
  }
}

export interface WorldRoom extends Props<'WorldRoom'> {}
export class WorldRoom extends RevivalRoom {
  protected readonly reliveView = 'WorldBossReliveView';

  get #boss(): Of<'WorldBossInfo'> | undefined {
    return use('WorldBossCon')?.items.get(this.bossId);
  }

  protected get revivalPrices(): RevivalPrices | undefined {
    return this.#boss;
  }

  override get isShowEndTime(): boolean {
    return true;
  }

  getEndTime(): number {
    return this.#boss ? this.startTime + (this.#boss.bossInfo.timeOut ?? 0) : 0;
  }

  onPass(_items: Items): void {
    this.finish(Outcome.VICTORY);
  }

  onFail(items: Items): void {
    this.finish(Outcome.DEFEAT, items);
  }

  override onRankUpdate(list: readonly Struct<'RRoomRankInfo'>[]): void {
    App.dispatch(Events.bossRankingChanged, list);
  }

  /**
   * Called when the waiting time for the free revival is over. Revives the player, and removes the buff
   * `clearBossBuff` from the boss.
   */
  onWorldBossRelive(): void {
    const living = this.monsterList.find(monster => monster.isBoss && !monster.isDead);
    if (living?.buff && this.#boss) {
      living.buff.delBuffId(this.#boss.clearBossBuff);
      App.dispatch(Events.fightHealthChanged);
    }
    this.askToRelive();
  }
}

/** Room for the fight against an outside boss. The player who owns the boss when it dies wins. */
export interface SBossRoom extends Props<'SBossRoom'> {}
export class SBossRoom extends RevivalRoom {
  protected readonly reliveView = 'OutSideReliveView';
  chaCfg: Partial<Row<'OutsideData'>> = {};
  /** Time at which the player has last bought the attack buff, in milliseconds of the engine's clock. */
  inspireTime = LONG_AGO;
  /** Time at which the player has last bought the health buff, in milliseconds of the engine's clock. */
  addHpTime = LONG_AGO;
  /** Number of attack buffs that the player has bought since the last death of a hero. */
  inspireGrade = 0;
  /**
   * Number of health buffs that the player has bought since the last death of a hero. Unused in this project, but kept
   * for extensions.
   */
  addHpGrade = 0;

  get #chapter() {
    return use('OutSideCon')?.items.get(this.chaId);
  }

  protected get revivalPrices(): RevivalPrices | undefined {
    return this.#chapter;
  }

  override onCreate(): void {
    this.chaCfg = Data.getItem('OutsideData', this.chaId) ?? {};
    super.onCreate();
  }

  on_bossOwnerRid(): void {
    if (this.bossOwnerRid) {
      for (const agent of this.agentList) if (isA(agent, 'RSRoomAgent')) agent.attackBossOwner();
    }
    App.dispatch(Events.bossOwnerChanged);
  }

  override openRelive(): boolean {
    this.inspireGrade = this.addHpGrade = 0;
    const isKnown = super.openRelive();
    if (isKnown) App.dispatch(Events.bossRoomChanged);
    return isKnown;
  }

  onPass(items: Items): void {
    if (this.bossOwnerRid === ownRid()) {
      this.finish(Outcome.VICTORY, items);
      return;
    }
    const { name = '', icon = '' } = this.getAgentByRid(this.bossOwnerRid) ?? {};
    this.finish(Outcome.DEFEAT, undefined, { name, icon });
  }

  onSBossRelive(): void {
    this.askToRelive();
  }

  override onHeroRelive(rid: number): void {
    super.onHeroRelive(rid);
    const agent = this.getAgentByRid(rid);
    if (rid !== ownRid() && isA(agent, 'RSRoomAgent')) agent.relive();
  }

  /** Called when the player has bought a buff. */
  onSBossBuff(kind: number): void {
    const chapter = this.#chapter;
    if (!chapter) return;
    const isInspiring = kind === INSPIRING;
    const buffId = (isInspiring ? chapter.inspireId : chapter.addHpId) ?? 0;
    for (const hero of this.heroList) strengthen(hero, buffId);
    if (isInspiring) {
      this.inspireTime = engineTime();
      this.inspireGrade++;
    } else {
      this.addHpTime = engineTime();
      this.addHpGrade++;
    }
    Prompt.msg(Data.getBuffDesc(buffId, 1));
    App.dispatch(Events.bossRoomChanged, kind);
  }

  isBeAttacked(rid: number): boolean {
    return this.agentList.some(agent => (agent as Of<'RRoomAgent'>).targetRid === rid);
  }

  getTargetRid(rid: number): number {
    return (this.getAgentByRid(rid) as Of<'RRoomAgent'> | undefined)?.targetRid ?? 0;
  }

  /**
   * Returns whether `unit` can attack `other`. Players on the same side can only attack the player whom they
   * have selected as a target.
   */
  override checkTargetIsEnemy(unit: Of<'Role'>, other: Of<'Role'>): boolean {
    if (unit.side !== other.side) return true;
    const agent = this.getAgentByRid(unit.prid);
    const mayFight = isA(agent, 'RRoomAgent') || isA(agent, 'RSRoomAgent');
    return mayFight && this.getTargetRid(unit.prid) === other.prid;
  }

  override checkTargetIsTeam(unit: Of<'Role'>, other: Of<'Role'>): boolean {
    return unit.side === other.side && unit.prid === other.prid;
  }

  override onDestroy(): void {
    const outside = use('OutSideCon');
    if (outside) outside.lastBattleTime = engineTime();
    super.onDestroy();
  }
}

classes.register('WorldRoom', WorldRoom);
classes.register('SBossRoom', SBossRoom);
