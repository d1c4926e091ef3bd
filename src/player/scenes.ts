import { isA, type KnownClass } from '#platform/core/classes';
import { SceneManager } from '#scene/SceneManager';
import { call } from './components';
import type { Player } from './Player';

/** Rooms in which leaving a running fight means giving up. Rooms in `OPEN_ENDED` are excluded. */
const FIGHTS: readonly KnownClass[] = ['LRoom', 'PartyRoom', 'PKRoom'];
const OPEN_ENDED: readonly KnownClass[] = ['PlotRoom', 'CutSoulRoom', 'DarkTowerRoom', 'SoulTowerRoom'];

export interface Scenes {
  // These three methods are unused in this project, but kept for extensions.
  enterCity(cityId: number, place: number): void;
  enterDungeon(dungeonId: number, level: number): void;
  enterLocal(roomId: number): void;

  /** Leaves the current room or city. */
  exitScene(): void;
}

export const scenes: Scenes & ThisType<Player> = {
  enterCity(cityId, place) {
    this.hall.enterCity(cityId, place);
  },

  enterDungeon(dungeonId, level) {
    this.hall.enterDungeon(dungeonId, level);
  },

  enterLocal(roomId) {
    this.hall.enterLocal(roomId);
  },

  exitScene() {
    const { room, city } = SceneManager.in;
    const agent = (room ?? city)?.getAgentByRid(this.rid);
    if (!agent || room?.isSlowRate) return;
    const isKind = (names: readonly KnownClass[]) => names.some(name => isA(room, name));
    const isFight = room?.isPlaying && isKind(FIGHTS) && !isKind(OPEN_ENDED);
    call(agent, isFight ? 'giveUp' : 'quit');
  },
};
