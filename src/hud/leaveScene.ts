import { isA, use } from '#platform/core/classes';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';

/**
 * Towers in which the player collects rewards in a bag. If the bag isn't empty, leaving the tower opens the
 * bag's window.
 */
const TOWERS = [
  { room: 'DarkTowerRoom', tower: 'DarkTower', bag: 'DarkTowerBagView' },
  { room: 'SoulTowerRoom', tower: 'SoulTower', bag: 'SoulTowerBagView' },
] as const;

/**
 * Leaves the current scene. During a boss fight in a tower, gives up the fight instead and stays in the
 * tower. If the tower's bag contains rewards, opens the window of the bag instead.
 */
export function leaveScene(): void {
  const player = Player.in;
  const room = SceneManager.in.room;
  const kind = TOWERS.find(each => isA(room, each.room));
  const tower = kind && use(kind.tower);
  if (tower?.inBoss) {
    if (player) room?.getAgentByRid(player.rid)?.allHeroDie(player.rid);
    tower.isCancel = true;
    return;
  }
  if (kind && tower?.bagList?.length) UI.in.openUI(kind.bag, { quit: true });
  else player?.exitScene();
}
