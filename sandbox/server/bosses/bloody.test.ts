/*
 * Tests sweeping, treasure boxes, helper rewards and team creation through a guest's requests to a
 * fresh world. Each test first writes the guest's progress with `passed`, then checks return codes
 * and the status digits from `chapter`.
 */
import { beforeEach, expect, test } from 'vitest';
import { Dump } from '#calls';
import { countOf } from '../bag';
import { moveClock } from '../clock';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { setFunction } from '../functions';
import { goHome } from '../rooms/Battle';
import { sharedBattleOf } from '../rooms/SharedBattle';
import { codeOf, paramOf } from '../tables';

let world: World;
let guest: Guest;
const faults: string[] = [];

beforeEach(() => {
  world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  guest = new Guest(world, '小红', { level: 60, bindIngot: 60 });
  setFunction(guest.player, 60_070, 1);
  // Vitest runs the returned function as cleanup after each test.
  return () => {
    world.close();
    expect(faults).toEqual([]);
  };
});

/** Marks stages such as "1-2" as passed on an earlier day. */
const passed = (...stages: string[]) => {
  guest.character.areas.bloodyBattle = { passed: stages, today: [], boxes: [] };
};
/**
 * Joins the status digits of a chapter's stages: 3 can be swept, 2 is done for today, 1 is reached
 * but not passed, 0 is closed.
 */
const chapter = (id: number) =>
  [...(guest.answerTo('getBloodyBattleChapterList', 'onBloodyBattleList')[0][id - 1].items as any[])]
    .map(({ status }) => status)
    .join('');

test('sweeps each passed stage once a day, and sells its treasure box', () => {
  passed('1-1', '1-2');
  expect([chapter(1), chapter(2)]).toEqual(['331000', '000000']);
  const open = (stage: number) =>
    guest.answerTo('openBloodyBattleTreasureBox', 'onOpenBloodyBattleTreasureBox', 1, stage)[2];
  const sweep = (stage: number) =>
    guest.answerTo('moppingBloodyBattle', 'onBloodyBattleMopping', 1, stage)[2];
  expect(open(3)).toBe(codeOf('bloody_box_closed'));
  const held = countOf(guest.player, 102);
  expect([sweep(1), sweep(1), sweep(3)]).toEqual([
    0,
    codeOf('bloody_nothing_to_mop'),
    codeOf('bloody_nothing_to_mop'),
  ]);
  // The box costs 50 of the 60 ingots. The second attempt is refused before any payment, so 10
  // remain.
  expect([open(1), open(1), guest.player.props.bindIngot]).toEqual([0, codeOf('bloody_box_closed'), 10]);
  expect([countOf(guest.player, 102) > held, chapter(1)]).toEqual([true, '231000']);
  // One day later the daily lists are empty, so stage 1 changes from 2 back to 3.
  moveClock(guest.player, 86_400_000);
  expect(chapter(1)).toBe('331000');
});

test("tells players why they get no reward when they have used up the day's rewards for helping", () => {
  passed('1-1');
  const win = () => {
    guest.ask('reqBloodyBattleCreateTeam', 1, 1);
    guest.ask('reqBloodyBattleStartDungeon');
    // Drops earlier messages so that `told` holds just what the victory causes.
    guest.forget();
    sharedBattleOf(guest.player)!.end(true);
    const told = guest.told('onCommonRet');
    guest.ask('reqBloodyBattleLeaveTeam');
    goHome(guest.player);
    return told;
  };
  expect(win()).toEqual([]);
  // The first victory used up the stage for today, so this one counts as help, and the limit
  // leaves nothing to pay.
  guest.player.props.bloodyHelpNum = paramOf('BLOODY_BATTLE_HELP_NUM')!;
  expect(win()).toEqual([[codeOf('team_unpaid')]]);
});

test('sweeps all stages only after chapter 3, and creates teams only for stages that the leader has reached', () => {
  const stages = [1, 2, 3].flatMap(id => [1, 2, 3, 4, 5, 6].map(stage => `${id}-${stage}`));
  // Leaves out "3-6", the last stage of chapter 3, which both sweeping everything and reaching 4-1
  // require.
  passed(...stages.slice(0, -1));
  const sweepAll = () => guest.answerTo('moppingAllBloodyBattle', 'onBloodyBattleMoppingAll')[0];
  const create = (...place: number[]) =>
    guest.answerTo('reqBloodyBattleCreateTeam', 'onBloodyBattleCreateTeam', ...place)[0];
  expect([sweepAll(), create(4, 1), create(9, 9)]).toEqual([
    codeOf('bloody_mop_all_closed'),
    codeOf('bloody_stage_closed'),
    codeOf('bloody_stage_closed'),
  ]);
  passed(...stages);
  expect([chapter(4), create(4, 1)]).toEqual(['100000', 0]);
});
