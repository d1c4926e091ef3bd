/*
 * Tests the battle views on a stage with the real skins, while player, rooms and controllers are
 * plain stub objects. A test enters a room, shows a view, then changes the stub and dispatches the
 * event that announces the change, and reads the result from the skin parts. Time is simulated:
 * `wait` moves the mocked `performance.now` forward, so cooldowns and animations run without real
 * delays. The stubs are renewed before each test, and the views are removed after it.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import { UIName } from '#data/UIName';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, type Of } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Shape } from '#platform/engine/Shape';
import type { Stage } from '#platform/engine/Stage';
import { Component } from '#platform/kit/Component';
import { GlyphLabel } from '#platform/kit/GlyphLabel';
import { Group } from '#platform/kit/Group';
import { Image } from '#platform/kit/Image';
import { GameStatic } from '#ui/GameStatic';
import * as uiSkins from '#ui/skins';
import { UI } from '#ui/UI';
import '#ui/widgets/bars/MultProgressBar_Boss';
import '#ui/widgets/icons/heads';
import type { View } from '#ui/View';
import * as widgetSkins from '#ui/widgets/skins';
import { enter, openStage, pass } from '../testing';
import '../widgets/HomeTransItem';
import { BattleHp3V3View } from './BattleHp3V3View';
import './BattlePlayer3V3Item';
import './BattlePlayerListItemView';
import { BattlePlayerListView } from './BattlePlayerListView';
import { BattleView } from './BattleView';
import { ComboCountView } from './ComboCountView';
import { CoolDown } from './CoolDown';
import { comboGlyph } from './comboGlyphs';
import { HomeBossExtraView } from './HomeBossExtraView';
import { HomeBossInfoView } from './HomeBossInfoView';
import { HomeBossRankView } from './HomeBossRankView';
import './HomeSkillItem';
import { HomeSkillView } from './HomeSkillView';
import { TeamStatusView } from './TeamStatusView';

let stage: Stage;
/**
 * Simulated time in milliseconds. It isn't reset between tests, so the clock never runs backwards
 * for code that outlives a test.
 */
let now = 0;
let prompts: string[];
/**
 * IDs of the functions that `NewFunction.isOpen` reports as open. A test adds to this set to
 * unlock a function.
 */
let open: Set<number>;
/**
 * The stub of `Player.in`. Tests change its fields directly, and the views see the new values
 * because they hold the same object.
 */
let player: Record<string, any>;
/**
 * Views of the running test in the order of `show`, so `shown[0]` is the first one.
 */
const shown: View[] = [];

beforeAll(() => {
  // The stage is created once and shared by the tests, which is why each test has to take its
  // views off again.
  stage = openStage(uiSkins, widgetSkins);
});

beforeEach(() => {
  // The callback reads `now` at each call, so a later change of the variable takes effect at once.
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  prompts = [];
  open = new Set();
  player = { rid: 7, level: 9 };
  vi.spyOn(Prompt, 'msgId').mockImplementation(id => void prompts.push(String(id)));
  useMessages({ common_big_num2: ',万,亿' });
  useTables({});
  stub('com.Player', { in: player });
  stub('com.NewFunction', { isOpen: (id: number) => open.has(id), isPreShow: () => true });
  stub('com.SettingManager', { in: { getSkillAutoState: () => true } });
  // Starts without a room. Tests that need one call `enter` again with a class name and the fields
  // of the room.
  enter(undefined);
});

afterEach(() => {
  // `splice(0)` empties the list while it hands out the views. They are removed before the mocks
  // are restored, so their cleanup still runs with the simulated clock.
  for (const view of shown.splice(0)) view.removeFromParent();
  vi.restoreAllMocks();
});

/**
 * Registers the view for removal before it is added, so it is cleaned up even if adding it throws.
 */
function show<T extends View>(view: T): T {
  shown.push(view);
  stage.addChild(view);
  return view;
}

/**
 * Hands `pass` the function that moves the clock, so that simulated time and the work done by
 * `pass` advance together.
 */
const wait = (ms: number) => pass(ms, advance => (now += advance));

/** Creates a unit whose ultimate skill has this cooldown in milliseconds. */
const unit = (eid: number, cooldown = 0) => ({
  $eid: eid,
  aoyiSkillId: 50,
  header: 'pet',
  used: 0,
  skill: { getSkillLevel: () => 1, getCD: () => cooldown },
  // Counts the uses instead of sending a request.
  reqUseAoyiSkill() {
    this.used++;
  },
});

test("a tap on a companion's skill button uses the skill, or shows why the companion is missing", () => {
  const pet = unit(3, 4200);
  // Still undefined when the view is created. `getPlayerPeri` reads the variable at each call, so
  // the later assignment is enough to let the companion appear.
  let peri: ReturnType<typeof unit> | undefined;
  enter('MainRoom', { isBoss: true });
  const companions = { getPlayerPet: () => pet, getPlayerPeri: () => peri, getPlayerStoic: () => undefined };
  Object.assign((classes.find('com.SceneManager') as any).in, companions);
  const { skillList, transItem } = show(new HomeSkillView());
  expect(UIName.getUI('ZJM-VORN')).toBe(transItem);
  const items = () => [0, 1, 2].map(index => skillList.rendererAt(index) as any);
  // The pet is the one companion that exists, so just the first button is unlocked.
  expect(items().map(item => item.unlockGroup.visible)).toEqual([true, false, false]);
  // The pet's cooldown of 4200 ms gives the button a text.
  expect(items()[0].cdTxt.text).not.toBe('');

  const tap = (index: number) =>
    skillList.dispatch('itemTap', { item: index + 1, index, renderer: items()[index] });
  // With the functions of the second and third companion closed, the taps on their buttons leave
  // no message. The pet's skill is used once.
  for (const index of [0, 1, 2]) tap(index);
  open.add(10070).add(10080);
  for (const index of [1, 2]) tap(index);
  // After the functions are open, two more taps produce a single message, because slot 3 defines
  // no `absent` text. `used` stays at 1, since the pet wasn't tapped again.
  expect([pet.used, prompts]).toEqual([1, ['fight_no_peri_up_battle']]);

  peri = unit(4);
  App.dispatch<string>(Events.periEntered, { eid: 4 });
  // Gives the view 20 ms to take in the event before the button is read.
  wait(20);
  expect(items()[1].unlockGroup.visible).toBe(true);
});

test('the button for automatic skills appears when the boss fight starts', () => {
  const room = enter('MainRoom', { isBoss: false });
  const companions = { getPlayerPet: () => unit(3), getPlayerPeri() {}, getPlayerStoic() {} };
  Object.assign((classes.find('com.SceneManager') as any).in, companions);
  open.add(63010);
  const { autoBtn } = show(new HomeSkillView());
  expect(autoBtn.visible).toBe(false);
  // The view shares this room object. The flag changes before the event is sent, so that a handler
  // already finds the new state.
  room.isBoss = true;
  App.dispatch<string>(Events.bossCalled);
  wait(20);
  expect(autoBtn.visible).toBe(true);
});

test('the latest combo count appears when the animation of the previous count has ended', () => {
  // A total of 0.4 has to appear as 1, not as 0.
  const combo = { curLevel: 1, totalCount: 0.4, curLevelData: { comboColor: 'blue' } };
  enter('MainRoom', { getAgentByRid: () => ({ combo }) });
  const view = show(new ComboCountView());
  // Returns the position in [1, 7, 5] of the digit on display: 0 means a 1, 1 means a 7 and 2
  // means a 5. Another text, such as a 6, gives -1.
  const count = () => [1, 7, 5].findIndex(digit => view.comboTxt.text === comboGlyph(`blue_${digit}_2`));
  wait(120);
  expect(count()).toBe(0);
  // Three counts arrive 20 ms apart, faster than the animation. The object is shared, so the view
  // has to take over the 5 before the total becomes 6.
  for (const total of [5, 6, 7]) {
    combo.totalCount = total;
    App.dispatch(Events.comboGrew, { combo: combo as never });
    wait(20);
  }
  // About 130 ms after the first event the 5 is still visible.
  wait(70);
  expect(count()).toBe(2);
  // The next count on display is the 7. The 6 was replaced while it waited.
  wait(150);
  expect(count()).toBe(1);
  combo.curLevel = 0;
  App.dispatch(Events.comboEnded);
  wait(20);
  expect(view.visible).toBe(false);
});

/**
 * Creates a boss whose ID equals its maximum health, so bosses of different size count as
 * different units. `hit` sets the remaining health first and then sends the event.
 */
function boss(maxHp: number, hp = maxHp) {
  const props = { maxHp, hp };
  return {
    $eid: maxHp,
    color: 4,
    level: 12,
    heroCfg: { name: '青龙' },
    props: { gv: (name: 'hp' | 'maxHp') => props[name] },
    hit: (left: number) => {
      props.hp = left;
      App.dispatch(Events.fightHealthChanged, { eid: maxHp, rid: 0 });
    },
  };
}

test('the health bar of a boss consists of layers of at least 1 health point', () => {
  // A single range from 0 to 1e9 asks for 4 layers.
  useTables({ SystemParamData: { BOSS_HP_BAR_NUM: { 1: { min: 0, max: 1e9, barNum: 4 } } } });
  const { hpBar } = show(new HomeBossInfoView());
  // Makes the target the current boss and updates the view by hand, as the test sends no event for
  // the change.
  const meet = (target: unknown) => {
    GameStatic.setBossInfo(true, target as Of<'Monster'>);
    shown[0].update();
  };
  const target = boss(1000);
  // 1000 health points in 4 layers give 250 points for each layer, and one picture per layer.
  meet(target);
  expect([hpBar.cutOffValue, hpBar.fadeDelay, hpBar.thumbSrcArr.join()]).toEqual([
    250,
    7200,
    'boss_hp_bar_7,boss_hp_bar_3,boss_hp_bar_2,boss_hp_bar_1',
  ]);
  target.hit(500);
  expect([hpBar.value, hpBar.slideDuration]).toEqual([500, 1200]);
  // 2 points in 4 layers would be half a point each. The layer is raised to 1 point, so 2 layers
  // and 2 pictures remain.
  meet(boss(2));
  expect([hpBar.cutOffValue, hpBar.thumbSrcArr.join()]).toEqual([1, 'boss_hp_bar_7,boss_hp_bar_1']);
  // The boss is kept outside the view, so it is cleared here to keep it out of the following
  // tests.
  GameStatic.setBossInfo(false);
});

test('BattleView shows the progress to the boss, then the level that the next chapter requires', () => {
  const room = enter('MainRoom', { isBoss: false, power: 30, bossPower: 40, lastRound: false });
  player.stageHelp = { getNextChapterInfo: () => ({ levelLimit: 10 }), viewGetNextRoundStageName: () => '' };
  const view = show(new BattleView());
  expect([view.challengeBar.value, view.challengeBar.maximum]).toEqual([30, 40]);
  // With no power required, the bar shows 0 of 1 instead of 30 of 0.
  room.bossPower = 0;
  App.dispatch(Events.roomPowerChanged);
  expect([view.challengeBar.value, view.challengeBar.maximum]).toEqual([0, 1]);

  // After the last round the level decides. The limit is 10, so level 9 shows the condition and
  // level 10 already counts as reached.
  room.lastRound = true;
  for (const [level, isReached] of [
    [9, false],
    [10, true],
  ] as const) {
    player.level = level;
    // The level in `player` is set before the event, so both sources agree when the view reacts.
    App.dispatch(Events.levelChanged, { now: level, old: 9 });
    expect([view.nextButton.nextStatus.visible, view.conditionText.visible]).toEqual([isReached, !isReached]);
  }
});

test('BattleHp3V3View shows each team on its side, with different skin states for allies and opponents', () => {
  const props = { hp: 5, maxHp: 10 };
  const getProps = (name: 'hp' | 'maxHp') => props[name];
  const agents = [1, 2].map(side => ({
    rid: side,
    side,
    name: `${side}`,
    getProps,
    scene: undefined,
  }));
  // The camps are swapped on purpose: side 2 stands on the left. The own agent is `agents[0]` on
  // side 1, so the own team is on the right.
  const room = enter('FRoom', {
    camp1side: 2,
    camp2side: 1,
    getSideAgents: (side: number) => agents.filter(agent => agent.side === side),
    getAgentByRid: () => agents[0],
    isAllHeroDead: () => false,
  });
  // Room and agents refer to each other, so the scene can be filled in just after the room exists.
  for (const agent of agents) agent.scene = room;
  const { leftList, rightList } = show(new BattleHp3V3View());
  const row = ({ playerNameTxt, currentState }: any) => [playerNameTxt.text, currentState];
  // Left is side 2, the other team: 3 + 0 = "3". Right is side 1, the own team: 1 + 1 = "2".
  expect([leftList, rightList].map(list => row(list.rendererAt(0)))).toEqual([
    ['2', '3'],
    ['1', '2'],
  ]);
});

test('the list of the other players in the city is sorted by rank', () => {
  // The player's own `rid` 7 is in the room but must not appear in the list.
  const agentList = [7, 3, 2, 1].map(rid => ({ rid, name: `${rid}` }));
  enter('TroubledBattleGroundCity', { agentList, npcList: [], getAgentByRid: () => undefined });
  let asked = 0;
  stub('com.TroBattleCon', {
    reqTroubledBattleGroundRank: () => asked++,
    viewGetAllScoreRankList: () => [
      { rid: 2, rank: 1 },
      { rid: 3, rank: 2 },
    ],
  });
  const { hurtRankList } = show(new BattlePlayerListView());
  const names = () => [0, 1, 2].map(index => (hurtRankList.rendererAt(index) as any).playerNameText.text);
  // Until the ranking event arrives, the rows keep the order of `agentList`.
  expect(names()).toEqual(['3', '2', '1']);
  App.dispatch<string>(Events.battlePointsRanked);
  // Ranks 1 and 2 come first. The player with `rid` 1 has no rank and goes to the end.
  expect(names()).toEqual(['2', '3', '1']);
  wait(5100);
  // Two requests have been sent after 5.1 seconds. The same wait after the removal adds none, so
  // the repetition ends with the view.
  expect(asked).toBe(2);
  shown[0].removeFromParent();
  wait(5100);
  expect(asked).toBe(2);
});

test('the player list marks only the row of the last target, even if the rows have moved since the tap', () => {
  // `moveToTarget` stores the target in `lastTarget`, the state from which the view can tell the
  // marked row.
  const own: any = { rid: 7, moveToTarget: (target: unknown) => (own.lastTarget = target) };
  const agentList = [own, { rid: 2 }, { rid: 3 }];
  enter('TroubledBattleGroundCity', { agentList, getAgentByRid: () => own });
  stub('com.TroBattleCon', { reqTroubledBattleGroundRank: () => {} });
  const { hurtRankList } = show(new BattlePlayerListView());
  const marks = () => [...hurtRankList.collection!].map((_, index) => rowAt(index).selectImg.visible);
  const rowAt = (index: number) => hurtRankList.rendererAt(index) as any;
  // Reads item and renderer at the moment of the tap, because the rows move during the test.
  const choose = (index: number) =>
    hurtRankList.dispatch('itemTap', {
      item: hurtRankList.collection!.itemAt(index),
      index,
      renderer: rowAt(index),
    });
  // The own agent isn't listed, so index 0 is the player with `rid` 2.
  choose(0);
  agentList.unshift({ rid: 1 });
  App.dispatch<string>(Events.cityAgentAdded);
  // The player with `rid` 1 now stands first, and the mark has moved with `rid` 2 to index 1.
  expect(marks()).toEqual([false, true, false]);
  choose(2);
  expect(marks()).toEqual([false, false, true]);
});

test('the list of NPCs stays unchanged when the player has left the city', () => {
  enter('TroubledBattleGroundCity', {
    agentList: [],
    npcList: [{ name: '风' }],
    getAgentByRid: () => undefined,
  });
  stub('com.TroBattleCon', { reqTroubledBattleGroundRank: () => {} });
  const view = show(new BattlePlayerListView());
  view.tabBar.selectedIndex = 1;
  view.update();
  // The room is gone before the event arrives, so the view can't read a new list and has to keep
  // the old row.
  enter(undefined);
  App.dispatch<string>(Events.npcRemoved);
  expect(view.hurtRankList.collection).toHaveLength(1);
});

test("a team member's damage is shown in percent, rounded down", () => {
  const scene = { monsterList: [{ isBoss: true, props: { gv: () => 1000 } }] };
  enter('RRoom', { agentList: [{ rid: 7, name: '云', icon: 0, scene, getProps: () => 1 }] });
  // 999 of 1000 points are 99.9%, which must appear as 99% and not as 100%.
  stub('com.Wanted', { currentTeam: { leaderRid: 7 }, getRankInfo: () => ({ hurt: 999 }) });
  const { teamList } = show(new TeamStatusView());
  const { damageTxt, leaderIcon } = teamList.rendererAt(0) as any;
  expect([damageTxt.text, leaderIcon.visible]).toEqual(['99%', true]);
});

test.each([
  [[{ rank: 1, dropId: 5 }], 1],
  [[], 0],
])('HomeBossExtraView opens the reward preview only if the boss has rewards: %o', (rewards, count) => {
  enter('WorldRoom', { sceneType: 100, bossId: 3 });
  stub('com.WorldBossCon', { in: { getRankRewardList: () => rewards } });
  // Replaces `openUI`, so the tap is counted without opening a view.
  const openUI = vi.spyOn(UI.in, 'openUI').mockReturnValue(undefined as never);
  show(new HomeBossExtraView()).lookBtn.dispatch('tap');
  expect(openUI).toHaveBeenCalledTimes(count);
});

test('HomeBossRankView shows the damage ranking, and clears it at the next update', () => {
  enter('RRoom', {});
  const view = show(new HomeBossRankView());
  const rids = () => [...view.damageRankList.collection!].map(({ rid }: any) => rid);
  App.dispatch<string>(Events.bossRankingChanged, [
    { rid: 8, name: '风', hurt: 9, allRank: 1 },
    { rid: 7, name: '云', hurt: 5, allRank: 2 },
  ]);
  // The ranking contains the player with `rid` 7, who therefore appears in the list and also in
  // the separate row below it.
  expect([rids(), view.myRankItem.data?.rid]).toEqual([[8, 7], 7]);
  // An update without a new ranking event empties both places.
  view.update();
  expect([rids(), view.myRankItem.data]).toEqual([[], undefined]);
});

test.each([
  [1000, 'after 1 s', [false, true]],
  [0, 'immediately', [true, true]],
])(
  'CoolDown.show: with a total of %i ms and 2 s remaining, the cover starts to shrink %s',
  (total, _when, shrinks) => {
    // Spies on the prototype, because `CoolDown` gets no shape passed in whose calls could be
    // watched.
    const cover = vi.spyOn(Shape.prototype, 'drawPolygon');
    const cdItem = new Component();
    const cdIcon = new Image();
    const cdTxt = new GlyphLabel();
    const effect = new Group();
    const coolDown = new CoolDown({ width: 108, cdItem, cdIcon, cdTxt, effect }, 1);
    // The second argument is the time at which the cooldown ends, not its length.
    coolDown.show(total, engineTime() + 2000);
    // The points of the first drawing, which stands for the full cover.
    const [full] = cover.mock.lastCall!;
    // The cover is read with 1250 ms and with 500 ms remaining. With a total of 1000 ms it is
    // still full at 1250 and smaller at 500. With a total of 0 it is already smaller at 1250.
    const seen = [750, 750].map(ms => {
      wait(ms);
      return String(cover.mock.lastCall![0]) !== String(full);
    });
    // Disposed before the check, so that a failed expectation doesn't leave the countdown running.
    coolDown.dispose();
    expect(seen).toEqual(shrinks);
  },
);
