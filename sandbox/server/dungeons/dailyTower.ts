/*
 * Runs a tower that the player climbs floor by floor, with progress that isn't reset between days.
 * The highest floor passed decides which floor comes next, both for a single fight and for passing
 * several floors at once. At the start of a day that floor is copied, and the copy decides the one
 * sweep reward of the day, so floors won today don't improve it until tomorrow.
 */
import { leaderOf } from '../../content/combat';
import { levelOfFloor } from '../../content/dungeons/dailyTower';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { EXPERIENCE, merged } from '../bag';
import { eachDay } from '../clock';
import { answer } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { onSimulatedPlayer } from '../people';
import { ranking } from '../rankings';
import { spoils } from '../rooms/Battle';
import { away, enterMode } from '../rooms/modes';
import { codeOf, rowOf } from '../tables';
import { reward } from '../wallet';
import { mayPassAtOnce } from './passAtOnce';

type Player = Entity<'Player'>;

const FUNCTION = 62_040;
const KINDS = [2001, 2006, 2002, 2007, 2004, 2008, 2005, 2010, 2003, 2009] as const;
const MAPS = ['moon', 'storm', 'snow', 'lake', 'lava'] as const;

ranking(
  'tower',
  ({ props }) => props.maxTowerId,
  ({ props }) => ({ maxTowerId: props.maxTowerId }),
);
onSimulatedPlayer(({ props }, chance) => {
  // At level 38 and a random value of 0.5, this is 20 * 0.75 = 15. The limits keep the floor
  // between 0 and 50.
  props.maxTowerId = Math.max(0, Math.min(50, Math.round((props.level - 18) * (0.5 + chance.random() / 2))));
});

/** The daily reward depends on the highest floor that the player had reached by the end of the previous day. */
eachDay(({ props }) => {
  props.lastTowerId = props.maxTowerId;
  props.towerSweepCount = 0;
});

/**
 * Follows preId of the highest passed floor as the ID of the next one. Without a row for the
 * passed floor, as for a new player with 0, the climb starts at floor 1. The result is undefined
 * when there is no further row.
 */
function nextFloor({ props }: Player) {
  const passed = rowOf('TowerData', props.maxTowerId);
  return rowOf('TowerData', passed ? passed.preId : 1);
}

answer('Player', {
  challengeEverydayTower(player) {
    const floor = nextFloor(player);
    const isOpen = isOpenFor(player, FUNCTION) && floor && player.props.level >= (floor.minLv ?? 0);
    // A missing floor means that the tower is finished. A tower that isn't open yet gets the same
    // answer as a level that is too low.
    const ret = away(player) || (isOpen ? 0 : codeOf(floor ? 'tower_level_too_low' : 'tower_all_passed'));
    player.client.onChallengeEverydayTower(ret);
    if (ret || !floor) return;
    const index = floor.id - 1;
    // Floor 8 has index 7, so it uses KINDS[7] = 2010 and, after wrapping around, KINDS[0] = 2001.
    // The second one also leads as the boss.
    const [first, second] = [KINDS[index % KINDS.length], KINDS[(index + 3) % KINDS.length]];
    enterMode(player, 'TowerRoom', {
      props: { towerId: floor.id },
      name: `试炼塔 · ${floor.layer}重天${floor.floor}层`,
      map: mapOf(MAPS[(floor.layer - 1) % MAPS.length]),
      level: levelOfFloor(index),
      waves: [[first, second, first]],
      boss: leaderOf(second),
      seconds: 90,
      won(room) {
        player.props.maxTowerId = floor.id;
        did(player, 'tower');
        const items = spoils(player, dropsOf(floor.firstAward));
        // Experience is granted apart from the items, because the client receives it as a separate
        // number.
        spoils(player, [{ id: EXPERIENCE, num: floor.exp ?? 0 }]);
        room.client.onPass(items, floor.exp ?? 0);
      },
    });
  },
  reqAutoPassTower(player) {
    const { props, client } = player;
    const ret =
      away(player) ||
      (mayPassAtOnce(player) && isOpenFor(player, FUNCTION) ? 0 : codeOf('tower_not_at_once'));
    if (ret) return client.onAutoPassTower(ret, 0, []);
    const passed = [];
    // nextFloor reads maxTowerId, so the assignment in the body is what moves the loop forward.
    // Without it, the same floor would come up forever.
    for (let floor = nextFloor(player); floor; floor = nextFloor(player)) {
      // Stops at the first floor that fails, because a later floor can't be passed before it.
      if (!floor.x || props.ability < floor.x || props.level < (floor.minLv ?? 0)) break;
      passed.push(floor);
      props.maxTowerId = floor.id;
    }
    if (!passed.length) return client.onAutoPassTower(codeOf('tower_not_at_once'), 0, []);
    did(player, 'tower', passed.length);
    const exp = passed.reduce((sum, floor) => sum + (floor.exp ?? 0), 0);
    const items = reward(player, merged(passed.flatMap(floor => dropsOf(floor.firstAward))));
    reward(player, [{ id: EXPERIENCE, num: exp }]);
    client.onAutoPassTower(0, exp, items);
  },
  /** Always refuses the request, because the server gives the reward right after the victory. */
  reqTowerFirstAward(player, kind) {
    player.client.onTowerFirstAward(codeOf('common_have_get'), kind, player.props.maxTowerId);
  },
  sweepEverydayTower(player) {
    const { props, client } = player;
    const floor = rowOf('TowerData', props.lastTowerId);
    if (!floor || props.towerSweepCount) {
      // With a floor from yesterday, the reward was already taken today. Without one, the player
      // either passed the first floor today and has to wait until tomorrow, or hasn't passed any
      // floor yet.
      const reason = floor ? 'tower_no_box' : props.maxTowerId ? 'tower_box_tomorrow' : 'tower_box_first';
      return client.onSweepEverydayTower(codeOf(reason), []);
    }
    props.towerSweepCount = 1;
    did(player, 'tower');
    // Pays the reward of this single floor, not of the floors below it.
    client.onSweepEverydayTower(0, reward(player, dropsOf(floor.firstAward)));
  },
});
