/*
 * Runs a climb through an ordered list of stages, where a victory opens the next stage. Two
 * numbers per player drive it: the last stage passed today, which returns to 0 each day, and the
 * best stage so far, which limits sweeps and first rewards. Fights, sweeps and passes at once all
 * update both numbers through the same function before the goods are handed out. The comparisons
 * of IDs need the stage table in ascending order of ID.
 */
import { Feature } from '#data/features';
import { leaderOf } from '../../content/combat';
import { guards, levelOfStage, usualDrop } from '../../content/dungeons/abyss';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { merged } from '../bag';
import { eachDay } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { onSimulatedPlayer } from '../people';
import { ranking } from '../rankings';
import { spoils } from '../rooms/Battle';
import { away, awayFor, enterMode } from '../rooms/modes';
import { codeOf, rowOf, rowsOf } from '../tables';
import { reward } from '../wallet';
import { mayPassAtOnce } from './passAtOnce';

type Player = Entity<'Player'>;

const ROOM = 'AbyssDungeonRoom';

const stages = rowsOf('AbyssDungeonData');
const indexOf = (id: number) => stages.findIndex(stage => stage.id === id);

ranking(
  'maxAbyssDungeonId',
  ({ props }) => props.maxAbyssDungeonId,
  ({ props }) => ({ ability: props.ability }),
);
onSimulatedPlayer(({ props }, chance) => {
  // At level 44 and a random value of 0.5, this is 10 * 0.75 = 7.5, rounded to 8, so the best
  // stage is the eighth row. Up to level 24 the result isn't positive, and the player has no
  // stage.
  const depth = Math.round(((props.level - 24) / 2) * (0.5 + chance.random() / 2));
  props.maxAbyssDungeonId = depth > 0 ? stages[Math.min(depth, stages.length) - 1].id : 0;
});

/** IDs of the stages whose reward for the first victory was claimed. */
const claimed = keep('abyssAwards', (): number[] => []);
whenJoined(player => player.client.onAbyssDungeonInfo(claimed(player)));

eachDay(({ props }) => {
  props.dayAbyssDungeonId = 0;
});

/**
 * Returns undefined once the last stage was passed today, which makes a challenge fail.
 */
const nextStage = ({ props }: Player) => stages.find(({ id }) => id > props.dayAbyssDungeonId);

function reach({ props }: Player, id: number): void {
  props.dayAbyssDungeonId = Math.max(props.dayAbyssDungeonId, id);
  props.maxAbyssDungeonId = Math.max(props.maxAbyssDungeonId, id);
}

/**
 * Needs a list that isn't empty and is in ascending order, because the last entry becomes the
 * player's new position. Both callers check the length first.
 */
function sweep(player: Player, passed: typeof stages) {
  reach(player, passed.at(-1)!.id);
  did(player, 'abyss', passed.length);
  return reward(player, merged(passed.flatMap(({ id }) => dropsOf(usualDrop(indexOf(id))))));
}

answer('Player', {
  challengeAbyssDungeon(player, dungeonId) {
    const stage = nextStage(player);
    const isNext = isOpenFor(player, Feature.ABYSS) && stage?.id === dungeonId;
    const ret = away(player) || (isNext ? 0 : codeOf('common_pass_pre_round_first'));
    player.client.onChallengeAbyssDungeon(ret, dungeonId);
    if (ret || !stage) return;
    const index = indexOf(stage.id);
    const [guard, other] = [guards[index % guards.length], guards[(index + 2) % guards.length]];
    enterMode(player, ROOM, {
      props: { dungeonId },
      name: stage.name,
      map: mapOf(index % 2 ? 'lava' : 'storm'),
      level: levelOfStage(index),
      waves: [
        [other, guard, other],
        [guard, other],
      ],
      boss: leaderOf(guard),
      seconds: 90,
      won(room) {
        // A challenge saves progress here and not on entry, so a fight that isn't won leaves the
        // stage open for another try.
        reach(player, dungeonId);
        did(player, 'abyss');
        room.client.onPass(spoils(player, dropsOf(usualDrop(index))));
      },
    });
  },
  reqGetAbyssDungeonFirstAward(player, dungeonId) {
    const { client, props } = player;
    const done = claimed(player);
    const { firstDropId } = rowOf('AbyssDungeonData', dungeonId) ?? {};
    // An unknown ID gives an empty row without a drop, so it is refused like a stage that wasn't
    // reached yet.
    if (!firstDropId || dungeonId > props.maxAbyssDungeonId || done.includes(dungeonId)) {
      return client.onGetAbyssDungeonFirstAward(codeOf('common_pass_pre_round_first'), dungeonId, []);
    }
    done.push(dungeonId);
    client.onGetAbyssDungeonFirstAward(0, dungeonId, reward(player, firstDropId));
  },
  reqMopUpAbyssDungeon(player) {
    const { client, props } = player;
    const { dayAbyssDungeonId: today, maxAbyssDungeonId: best } = props;
    // With 3 as today's stage and 10 as the best, this selects the IDs 4 to 10.
    const passed = isOpenFor(player, Feature.ABYSS)
      ? stages.filter(({ id }) => id > today && id <= best)
      : [];
    const ret = awayFor(player, ROOM) || (passed.length ? 0 : codeOf('aby_dungeon_has_mop_up'));
    client.onMopUpAbyssDungeon(ret, ret ? [] : sweep(player, passed));
  },
  reqAutoPassAbyssDungeon(player) {
    const { client, props } = player;
    const { dayAbyssDungeonId: today, maxAbyssDungeonId: best, ability } = props;
    // Today's position must have caught up with the best one. Otherwise the sweep would move it
    // past stages between the two, and their drops would be lost for the day.
    const ahead = mayPassAtOnce(player) && today >= best && isOpenFor(player, Feature.ABYSS) ? stages : [];
    const above = ahead.filter(({ id }) => id > best);
    // Cuts the list at the first stage that fails the test, even if later ones would pass it. With
    // an ability of 500 and x values of 300, 400, 600 and 450, two stages remain. An index of -1
    // means that none fails.
    const end = above.findIndex(({ x }) => !x || x > ability);
    const passed = end < 0 ? above : above.slice(0, end);
    const ret = awayFor(player, ROOM) || (passed.length ? 0 : codeOf('abyss_not_at_once'));
    client.onAutoPassAbyssDungeon(ret, ret ? [] : sweep(player, passed));
  },
});
