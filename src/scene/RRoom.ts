import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, isA } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { ownRid } from './ownRid';
import type { PlayerRes } from './PreloadUtils';
import { Room } from './Room';

/** Unit that has attacked a player last: `eid` for a monster, `rid` for another player. */
interface Caster {
  eid: number;
  rid: number;
  name: string;
  icon: number | string;
}

/**
 * Room that several players share. The server controls the fight. Each client calculates the units of its own
 * player and reports what they do.
 */
export class RRoom extends Room {
  /** Last attackers of the players, by the role ID of the attacked player. */
  readonly casterEidMap = new Map<number, Caster>();
  readonly #loadProgress = new Map<number, Struct<'LoadProgress'>>();

  get #ownAgent() {
    return this.getAgentByRid(ownRid());
  }

  onEnterMap(heroIds: readonly number[], playerResInfo: readonly PlayerRes[]): void {
    this.preloadHeroIds = heroIds;
    this.preloadPlayers = playerResInfo;
    this.enterMap();
  }

  /** Reports that the map has loaded. If the battle is already running, the player enters immediately. */
  override sendMapReady(): void {
    const agent = this.#ownAgent;
    if (isA(agent, 'RRoomAgent')) agent.setProgress(100, true);
    if (this.isPlaying) this.onReadyEnterMap();
  }

  onLoadProgress(list: readonly Struct<'LoadProgress'>[]): void {
    this.#loadProgress.clear();
    for (const entry of list) this.#loadProgress.set(entry.rid, entry);
    App.dispatch(Events.teamLoading);
  }

  getLoadProgress(rid: number): Struct<'LoadProgress'> | undefined {
    return this.#loadProgress.get(rid);
  }

  onStart(): void {
    this.onReadyEnterMap();
  }

  onRankUpdate(_list: readonly Struct<'RRoomRankInfo'>[]): void {}

  /**
   * Called when another player becomes active or inactive. While a player is inactive, the clients of the
   * attacked players report the damage that this player causes. When the player is active again, they report
   * the remaining damage immediately.
   */
  onActivateChange(rid: number, isActive: boolean): void {
    if (!isActive) return;
    for (const hero of this.heroList) if (hero.prid !== rid) hero.syncBeAttack();
  }

  isAllDead(): boolean {
    return this.#ownAgent?.getIsDead() ?? false;
  }

  override onDestroy(): void {
    super.onDestroy();
    this.#loadProgress.clear();
    this.casterEidMap.clear();
  }
}

classes.register('RRoom', RRoom);
