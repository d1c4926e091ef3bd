import { isA, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { UI } from '#ui/UI';

/** Towers keep what was found in a bag, which the player empties as he leaves. */
const TOWERS = [
  { room: 'DarkTowerRoom', tower: 'DarkTower', bag: 'DarkTowerBagView' },
  { room: 'SoulTowerRoom', tower: 'SoulTower', bag: 'SoulTowerBagView' },
] as const;

/** Milliseconds in which a second tap still means the boss: he may be gone at once. */
const SECOND_TAP = 700;
let gaveUpAt = Number.NEGATIVE_INFINITY;

/** The way back from wherever the player is. In a tower's boss fight it is to give up. */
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
