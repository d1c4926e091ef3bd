import { isA, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { UI } from '#ui/UI';

/** Towers collect rewards in a bag. Its window opens when the player leaves. */
const TOWERS = [
  { room: 'DarkTowerRoom', tower: 'DarkTower', bag: 'DarkTowerBagView' },
  { room: 'SoulTowerRoom', tower: 'SoulTower', bag: 'SoulTowerBagView' },
] as const;

/** Milliseconds after giving up in which taps are ignored, so that a double tap doesn't leave the tower. */
const SECOND_TAP = 700;
let gaveUpAt = Number.NEGATIVE_INFINITY;

/** Leaves the current scene. In a tower's boss fight, it only gives up the fight. */
export function leaveScene(): void {
  const player = use('Player');
  const room = use('SceneManager')?.room;
  const kind = TOWERS.find(each => isA(room, each.room));
  const tower = kind && use(kind.tower);
  if (tower?.inBoss) {
    if (player) room?.getAgentByRid(player.rid)?.allHeroDie(player.rid);
    tower.isCancel = true;
    gaveUpAt = engineTime();
    return;
  }
  if (kind && engineTime() - gaveUpAt < SECOND_TAP) return;
  if (kind && tower?.bagList?.length) UI.in.openUI(kind.bag, { quit: true });
  else player?.exitScene();
}
