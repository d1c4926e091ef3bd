/*
 * Runs stages that are rated with one to three stars and grouped into chapters, whose boxes open
 * at certain star totals. Every way of passing a stage goes through one function that saves the
 * stars and today's visit, and decides which rewards are still due. Sweeping repeats stages with
 * full stars, while passing at once moves on beyond the highest stage reached. Both depend on the
 * order of the stage table.
 */
import { Feature } from '#data/features';
import { leaderOf } from '../../content/combat';
import { levelOfDream } from '../../content/dungeons/dream';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { EXPERIENCE, merged } from '../bag';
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

const KINDS = [2006, 2002, 2004, 2010, 2008, 2001, 2003] as const;
const MAPS = ['cherry', 'moon', 'snow', 'desert', 'lake'] as const;
const FULL = 3;
const SECONDS = 90;

const stages = rowsOf('FairylandData');
type Stage = (typeof stages)[number];

const dreams = keep('dreams', () => ({
  /** Highest number of stars won in each stage, by stage ID. */
  stars: {} as Record<number, number>,
  /** IDs of the stages that were passed today. */
  today: [] as number[],
  /** Numbers of the claimed boxes in each chapter, by chapter ID. */
  boxes: {} as Record<number, number[]>,
}));

const sum = (stars: readonly number[]): number => stars.reduce((all, each) => all + each, 0);
ranking('fairylandTotalStarNum', person => sum(Object.values(dreams(person).stars)));
onSimulatedPlayer((person, chance) => {
  // At level 30 this is (30 - 22) / 2 = 4, so the first four stages get stars. Stars that already
  // exist are kept.
  const passed = Math.min(stages.length, Math.max(0, Math.round((person.props.level - 22) / 2)));
  const { stars } = dreams(person);
  for (const { id } of stages.slice(0, passed)) stars[id] ??= chance.random() < 0.7 ? FULL : 2;
});

function sendStages(player: Player): void {
  const { stars, today } = dreams(player);
  player.client.onFairylandDungeonInfo(
    stages.map(({ id }) => ({ fairylandId: id, isGetDrop: today.includes(id), starNum: stars[id] ?? 0 })),
  );
}

eachDay(player => {
  dreams(player).today = [];
  // Sent again because the new day makes the daily rewards of the stages available once more.
  sendStages(player);
});
whenJoined(player => {
  const { boxes } = dreams(player);
  sendStages(player);
  player.client.onFairylandDungeonChapterInfo(
    rowsOf('ChapterData').map(({ id, star }) => ({
      chapterId: id,
      starDrop: star.map((_, index) => !!boxes[id]?.includes(index + 1)),
    })),
  );
});

const isReached = ({ props }: Player, { lv = 0, grade = 0 }: Stage) =>
  props.level >= lv && props.grade >= grade;

/**
 * Saves a victory. Returns the rewards for the first victory in this stage (`first`) and for the first victory today
 * (`usual`). A reward is empty if it isn't the first victory.
 */
function pass(player: Player, { id, firstDropId, dropId }: Stage, stars: number) {
  const kept = dreams(player);
  // Both answers must be read before the lines below save this victory, or no reward would ever be
  // due.
  const isFirst = !kept.stars[id];
  const isFree = !kept.today.includes(id);
  // A worse result later on doesn't lower the stars: 3 followed by 2 stays 3.
  kept.stars[id] = Math.max(kept.stars[id] ?? 0, stars);
  if (isFree) kept.today.push(id);
  player.props.fairylandRecordId = Math.max(player.props.fairylandRecordId, id);
  did(player, 'dream');
  return { first: isFirst ? dropsOf(firstDropId) : [], usual: isFree ? dropsOf(dropId) : [] };
}

/**
 * Stage 4 gives 500 + 600 = 1100.
 */
const experienceOf = ({ id }: Stage): number => 500 + 150 * id;

/**
 * Returns the name of the error, or an empty string if the stage may be fought. The checks run
 * from the general to the specific, so a player who lacks both the previous stage and the level
 * hears about the stage.
 */
function refusalOf(player: Player, stage: Stage | undefined): string {
  const { stars, today } = dreams(player);
  if (!stage || !isOpenFor(player, Feature.DREAMS) || (stage.preId && !stars[stage.preId]))
    return 'fairyland_room_need_challenge_pre_round';
  if (!isReached(player, stage)) return 'fairyland_level_too_low';
  // A stage with fewer than three stars can be fought again on the same day.
  return today.includes(stage.id) && stars[stage.id] === FULL ? 'fairyland_done_today' : '';
}

answer('Player', {
  challengeFairylandDungeon(player, fairylandId) {
    const stage = rowOf('FairylandData', fairylandId);
    const refusal = refusalOf(player, stage);
    // A missing stage already gives a refusal. The extra check of the stage below tells the
    // compiler that it exists.
    const ret = away(player) || (refusal ? codeOf(refusal) : 0);
    player.client.onChallengeFairylandDungeon(ret, fairylandId);
    if (ret || !stage) return;
    const index = stage.id - 1;
    // Stage 7 has index 6, so it uses KINDS[6] = 2003 and, after wrapping around, KINDS[1] = 2002.
    const [first, second] = [KINDS[index % KINDS.length], KINDS[(index + 2) % KINDS.length]];
    const chapter = rowOf('ChapterData', stage.section)!;
    enterMode(player, 'FairylandRoom', {
      props: { fairylandId },
      name: `${chapter.name} · 第${stage.customs}关`,
      map: mapOf(MAPS[(stage.section - 1) % MAPS.length]),
      level: levelOfDream(index),
      waves: [[first, second, first]],
      boss: leaderOf(second),
      seconds: SECONDS,
      won(room) {
        const { starTime1 = 40, timeLimit2 = 20 } = stage;
        const { startSeconds } = room.props;
        // With the default limits of 20 and 40, a value of 15 gives three stars, 30 gives two and
        // 50 gives one. The limits themselves still count for the better result.
        const stars = startSeconds <= timeLimit2 ? FULL : startSeconds <= starTime1 ? 2 : 1;
        const { first: firstGoods, usual } = pass(player, stage, stars);
        // Experience belongs to the daily reward, so fighting again for more stars on the same day
        // doesn't give it a second time.
        const exp = usual.length ? experienceOf(stage) : 0;
        if (exp) spoils(player, [{ id: EXPERIENCE, num: exp }]);
        room.client.onPass(spoils(player, usual), spoils(player, firstGoods), stars, exp);
      },
    });
  },
  reqMopUpFairylandDungeon(player) {
    const { stars, today } = dreams(player);
    const busy = awayFor(player, 'FairylandRoom');
    if (busy) return player.client.onMopUpFairylandDungeon(busy, [], []);
    const mayMop = rowsOf('VipData').find(({ lv }) => lv === player.props.vipLevel)?.canFairylandMop;
    // Sweeping ends at the first stage without full stars. With 3, 3, 2 and 3 stars, just the
    // first two stages count, although the fourth is full as well.
    const end = stages.findIndex(({ id }) => stars[id] !== FULL);
    const full = end < 0 ? stages : stages.slice(0, end);
    const swept =
      mayMop && isOpenFor(player, Feature.DREAMS) ? full.filter(({ id }) => !today.includes(id)) : [];
    if (!swept.length)
      return player.client.onMopUpFairylandDungeon(codeOf('fairyland_no_dungeon_can_mop'), [], []);
    // These stages already have stars, so there is no first reward to hand out, and just the usual
    // one is used.
    const goods = swept.flatMap(stage => [
      { id: EXPERIENCE, num: experienceOf(stage) },
      ...pass(player, stage, FULL).usual,
    ]);
    player.client.onMopUpFairylandDungeon(
      0,
      swept.map(({ id }) => id),
      reward(player, merged(goods)),
    );
  },
  reqAutoPassFairylandDungeon(player) {
    const { props, client } = player;
    const passed: Stage[] = [];
    if (mayPassAtOnce(player) && isOpenFor(player, Feature.DREAMS) && !away(player)) {
      // The last stage can't be skipped.
      for (const stage of stages.slice(0, -1)) {
        // Skips what lies at or below the highest stage passed. The next check stops the loop
        // instead, so that no stage is left out in between.
        if (stage.id <= props.fairylandRecordId) continue;
        if (!stage.x || props.ability < stage.x || !isReached(player, stage)) break;
        passed.push(stage);
      }
    }
    if (!passed.length)
      return client.onAutoPassFairylandDungeon(codeOf('fairyland_not_at_once'), [], 0, [], []);
    // Unlike a sweep, this passes new stages, so both kinds of rewards are due.
    const goods = passed.map(stage => pass(player, stage, FULL));
    const exp = sum(passed.map(experienceOf));
    reward(player, [{ id: EXPERIENCE, num: exp }]);
    client.onAutoPassFairylandDungeon(
      0,
      passed.map(({ id }) => id),
      exp,
      reward(player, merged(goods.flatMap(({ usual }) => usual))),
      reward(player, merged(goods.flatMap(({ first }) => first))),
    );
  },
  reqGetFairylandDungeonChapterAward(player, chapterId, index) {
    const { stars, boxes } = dreams(player);
    const { client } = player;
    // Box numbers start at 1. An unknown chapter or box gives undefined and is refused below.
    const box = rowOf('ChapterData', chapterId)?.star[index - 1];
    // Adds the best stars of the chapter's stages: 3, 2 and 3 make 8, which isn't enough for a box
    // that needs 9.
    const won = sum(stages.filter(({ section }) => section === chapterId).map(({ id }) => stars[id] ?? 0));
    const claimed = boxes[chapterId] ?? [];
    const refusal =
      !box || won < box.num
        ? 'fairyland_chapter_star_num_not_enough'
        : claimed.includes(index)
          ? 'common_have_get'
          : '';
    if (refusal || !box)
      return client.onGetFairylandDungeonChapterAward(codeOf(refusal), chapterId, index, []);
    // Assigns a new list instead of adding to the old one, because for the first box of a chapter
    // that list is a fresh array that isn't part of the kept state.
    boxes[chapterId] = [...claimed, index];
    client.onGetFairylandDungeonChapterAward(0, chapterId, index, reward(player, box.drop));
  },
});
