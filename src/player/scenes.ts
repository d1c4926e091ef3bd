import { isA } from '../scene/neighbours';
import { reach } from './components';
import type { Player } from './Player';

/** Rooms in which leaving a fight is giving it up. The towers go on without the player. */
const FIGHTS = ['LRoom', 'PartyRoom', 'PKRoom'];
const TOWERS = ['PlotRoom', 'CutSoulRoom', 'DarkTowerRoom', 'SoulTowerRoom'];

export interface Scenes {
  enterCity(cityId: number, place: number): void;
  enterDungeon(dungeonId: number, level: number): void;
  enterLocal(roomId: number): void;
  /** Leaves the room or the city where the player is. */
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
    const { room, city } = reach('SceneManager') ?? {};
    const agent = (room ?? city)?.getAgentByRid(this.rid);
    if (!agent || room?.isSlowRate) return;
    const isKind = (names: string[]) => names.some(name => isA(room, name));
    if (room?.isPlaying && isKind(FIGHTS) && !isKind(TOWERS)) agent.giveUp();
    else agent.quit();
  },
};
