import { Feature } from '#data/features';
import { TimerOwner } from '#platform/core/entity/TimerOwner';
import type { Struct } from '#platform/core/remote/calls';
import { exam } from '../../content/competition/exam';
import { did } from '../actions';
import { onWindow, seconds, windowOf } from '../clock';
import { answer, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { everybody, type Person } from '../people';
import { awardFor } from '../rankings';
import { sendMail } from '../social/mail';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';

type Player = Entity<'Player'>;
interface Here {
  readonly world: World;
}

const PREPARE = paramOf('IMPERIAL_EXAM_PREPARE_TIME')!;
const ANSWER = paramOf('IMPERIAL_EXAM_ANSWER_TIME')!;
const ROUND = ANSWER + paramOf('IMPERIAL_EXAM_NEXT_TIME')!;
const SHOWN_RANKS = 50;
/** Points for a right answer. */
const RIGHT = 10;
/** Additional points for each second that the player had left to answer. */
const EACH_SECOND = 1;

/**
 * State of the exam. `order` is the number of the last question that was asked. `closed` is the number of the last
 * question whose time is over. Both are 0 before the first question.
 */
const kept = keepForAll('exam', () => ({
  ...{ since: 0, order: 0, closed: 0 },
  questions: [] as number[],
  points: {} as Record<number, number>,
  /** Number of the last question that each player answered, by player ID. */
  answered: {} as Record<number, number>,
  champion: { rid: 0, avatarId: 0, name: '', score: 0 },
}));

/** Returns the time in seconds at which a question is asked. */
const askedAt = (here: Here, order: number) => kept(here).since + PREPARE + (order - 1) * ROUND;

interface Place {
  readonly rank: number;
  readonly person: Person;
  readonly point: number;
}

/** Returns the ranking. It is empty until the time of the first question is over. */
function places(here: Here): Place[] {
  const { points, closed } = kept(here);
  if (!closed) return [];
  return everybody(here)
    .flatMap(person => (points[person.rid] === undefined ? [] : { person, point: points[person.rid] }))
    .sort((a, b) => b.point - a.point)
    .map((place, index) => ({ rank: index + 1, ...place }));
}

const recordOf = ({ rank, point, person }: Place) => {
  const { rid, name, grade, level, icon, vipLevel, ability, upAvatarId: avatarId } = person.props;
  return {
    ...{ rid, rank, name, grade, level, icon, vipLevel, ability, point, avatarId },
  };
};

/** Returns the ranking, then the player's rank and points. The rank is 0 if the player isn't in the ranking. */
function ranksFor(player: Player, all = places(player)): [Struct<'ExamRank'>[], number, number] {
  const own = all.find(({ person }) => person.character === player.character);
  const point = own?.point ?? kept(player).points[player.props.rid] ?? 0;
  return [all.slice(0, SHOWN_RANKS).map(recordOf), own?.rank ?? 0, point];
}

// Course of an exam: asks the questions in order. If the server's clock is changed, no question is skipped or repeated.

class Course extends TimerOwner {
  constructor(world: World) {
    super();
    this.addLoopTimer(1, () => world.attempt('the exam', () => proceed(world)));
  }

  end(): void {
    this.endTimers();
  }
}
const running = new WeakMap<World, Course>();

function begin(world: World): void {
  running.get(world)?.end();
  running.set(world, new Course(world));
}

function proceed(world: World): void {
  const state = kept({ world });
  const now = seconds({ world });
  while (state.closed < state.questions.length) {
    const isAsked = state.order > state.closed;
    const next = isAsked ? askedAt({ world }, state.order) + ANSWER : askedAt({ world }, state.order + 1);
    if (now < next) return;
    if (isAsked) close(world);
    else {
      state.order++;
      for (const { client } of world.players) client.onExamAnswerStart(state.order, next);
    }
  }
  running.get(world)?.end();
}

/** Returns the simulated players who take part in the exam. */
const candidates = (world: World) =>
  everybody({ world }).filter(
    ({ isMadeUp, isOnline, props }) => isMadeUp && isOnline && props.level >= exam.level,
  );

function close(world: World): void {
  const state = kept({ world });
  state.closed = state.order;
  for (const { rid } of candidates(world)) {
    const isRight = Math.random() < 0.3 + (rid % 7) / 12;
    const gained = isRight ? RIGHT + Math.floor(ANSWER * Math.random()) * EACH_SECOND : 0;
    state.points[rid] = (state.points[rid] ?? 0) + gained;
  }
  const all = places({ world });
  if (state.closed === state.questions.length) honour(world, all);
  for (const player of world.players) player.client.onExamAnswerEnd(...ranksFor(player, all));
}

function honour(world: World, all: readonly Place[]): void {
  const [first] = all;
  if (first) {
    const { rid, name, props } = first.person;
    kept({ world }).champion = { rid, name, avatarId: props.upAvatarId, score: first.point };
  }
  const { rankReward } = rowOf('ActivityMgrData', paramOf('IMPERIAL_EXAM_ACTIVITY_ID'))!;
  for (const { rank, person } of all) {
    const row = awardFor(rankReward, rank);
    const text = `少侠此番科举名列第${rank}，特奉上奖励。`;
    if (row) sendMail(person, { title: '科举放榜', text, goods: dropsOf(row.award) });
  }
}

onWindow(exam.cycle, {
  open(world) {
    const state = kept({ world });
    const since = Math.floor((windowOf(world, exam.cycle)?.start ?? 0) / 1000);
    const left = rowsOf('QuestionsData').map(({ id }) => id);
    const questions = Array.from(
      { length: exam.questions },
      () => left.splice(Math.floor(left.length * Math.random()), 1)[0],
    );
    const points = Object.fromEntries(candidates(world).map(({ rid }) => [rid, 0]));
    Object.assign(state, { since, order: 0, closed: 0, questions, points, answered: {} });
    for (const { client } of world.players) client.onExamStart(questions);
    begin(world);
  },
  close(world) {
    proceed(world);
    for (const { client } of world.players) client.onExamEnd();
  },
});

whenJoined(player => {
  const { questions, champion, order, closed } = kept(player);
  const { rid, avatarId, name, score } = champion;
  // Continues a running exam after a restart of the server.
  if (closed < questions.length && !running.has(player.world)) begin(player.world);
  player.client.onLoadExamInfo(questions, rid, avatarId, name, score, order);
});

answer('Player', {
  getExamRank: player => player.client.onGetExamRank(...ranksFor(player)),
  examAnswer(player, order, option) {
    const state = kept(player);
    const { rid } = player.props;
    const left = askedAt(player, order) + ANSWER - seconds(player);
    const isPresent = order === state.order && order > state.closed && left > 0;
    if (!isOpenFor(player, Feature.IMPERIAL_EXAM) || !isPresent || state.answered[rid] === order) {
      return player.client.onExamAnswer(codeOf('imperial_exam_answered'), order, option, 0);
    }
    if (!state.answered[rid]) {
      player.props.examTimes++;
      did(player, 'exam');
    }
    state.answered[rid] = order;
    const isRight = rowOf('QuestionsData', state.questions[order - 1])?.rightOption === option;
    const point = isRight ? RIGHT + left * EACH_SECOND : 0;
    state.points[rid] = (state.points[rid] ?? 0) + point;
    player.client.onExamAnswer(0, order, option, point);
  },
});
