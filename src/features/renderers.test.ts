/*
 * Builds item renderers and activity pages by their registered names, gives them hand-made records
 * and checks what they display, bind or open. One sample game is entered before the tests and left
 * after them, so the player, the tables and the fake clock are shared. `make` puts a view on the
 * common stage and notes it in `made`, from which the hook after each test removes it. `rankPage`
 * builds on `make` for the ranking page, and its `setRows` replaces the ranking and then announces
 * it with an event. Calls that would open windows or draw figures are spied on, and their recorded
 * arguments are compared.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Item } from '#data/items';
import { stub } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { pass } from '#platform/core/testing';
import type { Stage } from '#platform/engine/Stage';
import { Player } from '#player/Player';
import { enterGame, leaveGame, setStage } from '#sandbox/wholeGame';
import { CommonUtils } from '#ui/CommonUtils';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';

// Tests item renderers and pages in the sample game. They show records that are defined in this file.

let stage: Stage;
const made: any[] = [];

/**
 * Creates a view from its registered class name. The values are assigned before the view joins the
 * stage, so a renderer already has its record when it is added.
 */
function make(name: string, values: object): any {
  const view = Object.assign(new (classes.find<new () => any>(name)!)(), values);
  made.push(stage.addChild(view));
  return view;
}

const item = (id: number) => Item.getItemObject(0, id, 1)!;
/**
 * Reads the ids from the collection behind the list, so it works without row renderers having been
 * created.
 */
const ids = (list: any) =>
  Array.from({ length: list.elementCount }, (_, at) => list.collection.itemAt(at).id);
/**
 * Keeps windows from opening and returns the recorded calls. The array fills up as calls happen,
 * so a test can fetch it first and compare it after the taps.
 */
const watchOpenings = () => vi.spyOn(UI.in, 'openUI').mockReturnValue(undefined as never).mock.calls;

beforeAll(async () => {
  // Has to come before the game is entered. Timers that the game started earlier would run on the
  // real clock, and advancing the fake one would not reach them.
  vi.useFakeTimers();
  stage = setStage();
  await enterGame(() => {}, pass);
});

afterEach(() => {
  // `splice(0)` empties the constant array and returns its former content, so the next test starts
  // with an empty list.
  for (const view of made.splice(0)) view.removeFromParent();
  vi.restoreAllMocks();
});

afterAll(() => {
  leaveGame();
  vi.useRealTimers();
});

test('DiamondInlayLeftItem shows the red slot of a diamond suit, and DiamondInlayRightItem shows the colour slot', () => {
  const asked: unknown[] = [];
  // The stub notes which slot is asked about. `push` returns the new length, so the answer is a
  // truthy number. The expected order `[true, false]` depends on the left item being made before
  // the right one.
  stub('DiamondCon', { in: { checkSuitCanInlay: (_: unknown, isRed: boolean) => asked.push(isRed) } });
  const open = () => true;
  const closed = () => false;
  const data = {
    cfg: { name: '赤霄' },
    num: 2,
    slot_1: item(3804),
    getSlotIsUnlock_1: open,
    getSlotIsUnlock_2: closed,
  };
  const left = make('DiamondInlayLeftItem', { data });
  const right = make('DiamondInlayRightItem', { data });
  expect([left.currentState, right.currentState, asked]).toEqual(['item', 'lock', [true, false]]);
  expect(left.descTxt.text).toBe('激活赤霄(2钻)八件套');
  // The slot is now unlocked but there is no `slot_2`, so the state is 'unlock' and not 'item'.
  // With `num` 0 the text also loses the part in brackets that counts the diamonds.
  right.data = { ...data, num: 0, getSlotIsUnlock_2: open };
  expect([right.currentState, right.descTxt.text]).toEqual(['unlock', '激活赤霄八件套\n且全身神装']);
});

test.each([
  ['SoldierSkillItem', ['SkillTip']],
  ['SoldierSkillItem2', []],
])("%s shows the skill's name or unlock condition, and a tap on the icon opens %o", (name, tips) => {
  const opened = watchOpenings();
  const data = {
    skillCfg: Data.getData('SkillDataNew')[0],
    curSkillLv: 2,
    conditionDesc: '三阶',
    isUnlock: true,
  };
  const cell = make(name, { data });
  const shown = () => [cell.nameTxt.visible, cell.lockTxt.visible, cell.lockGrp.visible];
  expect(shown()).toEqual([true, false, false]);
  // Gives the same cell a second record, which must undo the visibility set by the first. The name
  // disappears, and the lock text and lock group appear.
  cell.data = { ...data, isUnlock: false };
  expect(shown()).toEqual([false, true, true]);
  cell.skillIconItem.dispatch('tap');
  expect(opened.map(([view]) => view)).toEqual(tips);
});

test('TalentIconItem opens the details of the talent unless `showTip` is false, and binds its red point', () => {
  const opened = watchOpenings();
  const bound = vi.spyOn(RedManager, 'bindItem').mock.calls;
  const data = { id: 7, name: '聚宝', icon: '', level: 0, isActive: false, redPointType: 5 };
  make('TalentIconItem', { data, showTip: false }).dispatch('tap');
  make('TalentIconItem2', { data }).dispatch('tap');
  expect(opened).toEqual([['TalentDetailsView', data]]);
  // Both icons get the same record, but only the first takes its code from `redPointType`. The
  // second binds 31301 instead. The talent's id is the index in both cases.
  expect(bound.map(([, code, indices]) => [code, indices])).toEqual([
    [5, [7]],
    [31301, [7]],
  ]);
});

// `reads` is left out where the sign has no text. A label such as '4-10' replaces the number in
// `rankTxt`, but rank 3 with the label '3-5' still reads '3', because the image shows the rank
// itself. `rankMsg` is a message key and takes the place of the rank text.
test.each<[record: object, sign: string, reads?: string]>([
  [{ rank: -1 }, 'joinImg'],
  [{ rank: 0 }, 'killImg'],
  [{ rank: -2 }, 'killImg'],
  [{ rank: 3, rankLabel: '3-5' }, 'rankImg', '3'],
  [{ rank: 4 }, 'rankTxt', '第4名'],
  [{ rank: 7, rankLabel: '4-10' }, 'rankTxt', '第4-10名'],
  [{ rank: 19, rankMsg: 'common_nothing' }, 'rankTxt', '无'],
])('a boss reward with the record %o shows only the part %s', (record, sign, reads) => {
  // The row first shows rank 1 and then gets the record of the case, so a part left visible by the
  // former record makes the test fail.
  const row = make('WorldBossRankRewardItemView', { data: { rank: 1, dropId: 0 } });
  row.data = { dropId: 0, ...record };
  expect(['joinImg', 'killImg', 'rankImg', 'rankTxt'].filter(part => row[part].visible)).toEqual([sign]);
  // The rank image carries its number in `placeTxt`, while `rankTxt` has the text itself. The
  // other two images have neither, which gives undefined and matches the missing `reads`.
  expect(row[sign].placeTxt?.text ?? row[sign].text).toBe(reads);
});

test.each([
  [1, 'rankImg'],
  [3, 'rankImg'],
  [4, 'rankTxt'],
  [-1, 'rankTxt'],
])('a ranking row with rank %i only shows the part %s', (rank, sign) => {
  const row = make('WorldBossDamageRankItemView', { data: { rank, name: '甲', hurt: 5 } });
  expect(['rankImg', 'rankTxt'].filter(part => row[part].visible)).toEqual([sign]);
});

test('a boss reward shows its extra items, then the first six of its drop group', () => {
  const nine = [101, 102, 103, 201, 202, 203, 401, 402, 403];
  const data = nine.map(id => ({ dropType: 0, item: { id }, min: 1 }));
  // Adds group 99 to the shared table. The check that the group yields nine items proves that the
  // cut to six happens in the row and not in `DropGroupUtils`. The extra item doesn't count
  // towards the six, so seven ids are expected.
  Object.assign(Data.getDict('DropGroupData')!, { 99: { id: 99, data } });
  expect(DropGroupUtils.getAllDropItems(99)).toHaveLength(9);
  const row = make('BossExtraRewardItemView', { data: { rank: 1, dropId: 99, extraItems: [item(2001)] } });
  expect(ids(row.itemList)).toEqual([2001, ...nine.slice(0, 6)]);
});

const notice = { id: 1, funcId: 10010, preType: 1, preCycleEndTime: 0, preLink: 3, preLinkParam: 'BagView' };

test.each([
  ['19:29:59', 1, '19:30开启'],
  ['19:59:59', 2, '20点双倍'],
])(
  'ActivityNoticeItemView2 shows the start time until %s, then that the activity is running',
  async (end, preType, reads) => {
    // The offset fixes the moment regardless of the time zone of the machine. The end lies one
    // second before the time on the label: 19:29:59 gives 19:30, and 19:59:59 gives 20.
    const preCycleEndTime = Date.parse(`2027-03-01T${end}+08:00`);
    // Places the clock 2.5 seconds before the end. After 2400 ms there are 100 ms left and the
    // start time still shows. Another 200 ms put the clock 100 ms past the end, and the text
    // changes.
    DateUtils.serverNow = preCycleEndTime - 2500;
    const icon = make('ActivityNoticeItemView2', { data: { ...notice, preType, preCycleEndTime } });
    await pass(2400);
    expect([icon.timeGrp.visible, icon.timeTxt.text]).toEqual([true, reads]);
    await pass(200);
    expect(icon.timeTxt.text).toBe('双倍中');
  },
);

test('ActivityNoticeItemView opens only unlocked activities, and shows the icon of the current abyss stage', () => {
  const opened = watchOpenings();
  let depth: object | undefined = { icon: 'abyss_1' };
  stub('AbyssCon', { in: { getResObj: () => depth } });
  const icon = make('ActivityNoticeItemView', { data: { ...notice, funcId: 100_060, preType: 3 } });
  expect([icon.icon.source, icon.title.source, icon.timeGrp.visible]).toEqual([
    'abyss_1',
    't_abyss_1',
    false,
  ]);
  // The stub reads `depth` at each call, so changing the variable is enough. The icon notices it
  // through the event, and must then clear both pictures instead of keeping the old stage.
  depth = undefined;
  App.dispatch(Events.maxAbyssDungeonIdChanged);
  expect([icon.icon.source, icon.title.source]).toEqual([undefined, undefined]);
  icon.dispatch('tap');
  expect(opened).toEqual([]);
  icon.data = notice;
  icon.dispatch('tap');
  expect(opened).toEqual([['BagView', undefined]]);
});

/**
 * Opens a ranking page whose activity ends two seconds from now. `entry` overrides fields of the
 * view data, such as `index`. The returned `data` is the object the page holds, so tests change it
 * in place and then dispatch an event.
 */
function rankPage(entry: object = {}) {
  const tier = (rankNumStr: string, ...itemIds: number[]) => ({
    rankNumStr,
    threshold: 50,
    thresholdDesc: '需{$0}',
    typeDesc: '战力',
    get_items: () => itemIds.map(item),
  });
  // Indexed by rank minus 1, so ranks 2 and 3 share a prize but have an entry each. From rank 4
  // on, the lookup gives undefined, which means a row without prizes.
  const tiers = [tier('1', 101, 102), tier('2-3', 103), tier('2-3', 103)];
  const data = {
    type: 4,
    typeDesc: '战力',
    rankName: 'power',
    bannerRes: '',
    myValueDesc: '我：{$0}',
    myRankStr: '',
    myValue: 0,
    flag: false,
    showTime: 60,
    linkName: '',
    linkType: 0,
    showListArr: [] as object[],
    getSubDataByRank: (rank: number) => tiers[rank - 1],
  };
  // `serverNow` is in milliseconds and `endTime` in seconds, hence the division.
  const viewData = { mainActivityId: 9, index: 2, endTime: DateUtils.serverNow / 1000 + 2, data, ...entry };
  const page = make('RankActivityStackView2', { viewData });
  page.show();
  // The list has to be replaced before the event, because the event carries nothing but the type.
  // Type 4 equals `data.type`; the page ignores events of another type, as the test of `myValue`
  // shows.
  const setRows = (...rows: { rank: number; [field: string]: unknown }[]) => {
    data.showListArr = rows.map(row => ({ ...row, config: tiers[row.rank - 1] }));
    App.dispatch<string>(Events.activityRankList, { type: 4 });
  };
  return { page, data, setRows };
}

test('RankActivityStackView2 requests its ranking, and shows a placeholder for ranks without a player', () => {
  const asked: unknown[] = [];
  stub('TimeLimitCon', {
    in: {
      getShowRankList: (...values: number[]) => asked.push(values),
      getTimeLimitActivity: () => undefined,
    },
  });
  stub('DynamicActivityCon', { in: { getOperRankList: (id: number) => asked.push(id) } });
  rankPage({ index: 0 });
  const { page, data, setRows } = rankPage();
  // Two pages were shown, with index 0 and index 2, but just two requests are expected in total.
  expect(asked).toEqual([[9, 2], 9]);
  expect([page.powerNameTxt.text, page.demandTxt.text, ids(page.firstItemList)]).toEqual([
    '战力：无',
    '需50',
    [101, 102],
  ]);
  expect([page.itemList.elementCount, page.noDataGroup.visible, page.commonBtn.visible]).toEqual([
    2,
    true,
    false,
  ]);

  // Ranks 3 and 5 are taken, so the four rows stand for ranks 2 to 5, and ranks 2 and 4 get
  // placeholders. Rank 1 has its own place at the top of the page and isn't in the list.
  setRows({ rank: 3, rid: 3, name: '阿青', power: 123_456 }, { rank: 5, rid: 5, name: '石头', power: 7 });
  // Brings the layout up to date at once, so that `rendererAt` finds the rows.
  page.validateNow();
  const rows = [0, 1, 2, 3].map(index => page.itemList.rendererAt(index));
  expect(
    rows.map(row => [row.currentState, row.playerNameTxt.text, row.powerNameTxt.text, ...ids(row.itemList)]),
  ).toEqual([
    ['topThree', '暂无人上榜', '战力：无', 103],
    ['topThree', '阿青', '战力：123456', 103],
    ['other', '暂无人上榜', '无'],
    ['other', '石头', '7'],
  ]);
  expect(rows[1].rankImg.placeTxt.text).toBe('3');

  const looked = vi.spyOn(Player.in!, 'getAnotherPlayerInfo').mockReturnValue().mock.calls;
  // Taps five icons: the one of the first place and those of four rows. Two of them belong to
  // players, so ids 3 and 5 are looked up and the placeholders do nothing.
  for (const { playerIcon } of [page, ...rows]) playerIcon.dispatch('tap');
  expect(looked).toEqual([[3], [5]]);

  data.myValue = 12_345;
  // Type 5 belongs to another ranking, so the old value 0 must stay although `myValue` has already
  // changed. The points event has no type and refreshes the text.
  App.dispatch<string>(Events.activityOwnValue, { type: 5 });
  expect(page.myValueTxt.text).toBe('我：0');
  App.dispatch<string>(Events.pointsChanged);
  expect(page.myValueTxt.text).toBe('我：12345');
});

test('RankActivityStackView2 counts down to 0, then counts down the time for which the result is shown', async () => {
  const { page, data } = rankPage();
  const time = () => page.remainingTimeTitleTxt.text + page.remainingTimeTxt.text;
  // The activity ended one second ago by now. The countdown must stop at zero and not become
  // negative.
  await pass(3000);
  expect(time()).toBe('剩余时间：00:00:00');
  page.update();
  await pass(1000);
  expect(page.remainingTimeTxt.text).toBe('活动暂未开放');
  data.flag = true;
  App.dispatch<string>(Events.activityRankOver, { type: 4 });
  // The result is shown for 60 seconds from the end of the activity. Four seconds have passed
  // since the page was made and the end came after two, which leaves 60 − 2 = 58.
  expect(time()).toBe('结果展示：00:00:58');
});

// `types` gives the type of each prize by item id; the prizes of the first rank are 101 and 102.
// Two prizes of type 2 put the first one, 101, in place of the player's clothes 12. A prize of
// type 1 replaces the drawn player by a single figure.
test.each<[string, types: Record<number, number>, drawn: unknown[], figures: number]>([
  ['with their own clothes', {}, [[1, 11, 12]], 0],
  ['with the first clothes among the prizes', { 101: 2, 102: 2 }, [[1, 11, 101]], 0],
  ['as the avatar among the prizes', { 101: 1, 102: 4 }, [], 1],
])('RankActivityStackView2 shows the first player %s', (_, types, drawn, figures) => {
  const renders = vi.spyOn(CommonUtils, 'renderPlayer').mockReturnValue().mock.calls;
  const { page, setRows } = rankPage();
  const getItemMap = (id: number) => ({ id, type: types[id] });
  const training = { getItemMap, getExteriorInfo: () => ({ dragonBones: 'crane' }) };
  const { avatarTrain } = Player.in!;
  // `restoreAllMocks` doesn't undo a plain assignment, so the original is put back by hand right
  // after `setRows`. This works because the page reads the object while the event is being
  // dispatched.
  Player.in!.avatarTrain = training as never;
  setRows({ rank: 1, rid: 1, upAvatarId: 1, battleweaponId: 11, battlefashionId: 12 });
  Player.in!.avatarTrain = avatarTrain;
  expect([renders.map(call => call.slice(2)), page.rolePic.children.length]).toEqual([drawn, figures]);
  page.hide();
  expect(page.rolePic.children).toEqual([]);
});

test('GuildBeastRewardItemView shows a range of ranks, even if it showed a single rank before', () => {
  const reward = make('GuildBeastRewardItemView', { data: { rank: 0, dropId: 0 } });
  const range = reward.rankTxt.text;
  expect(range).not.toBe('');
  // The single rank in between overwrites the text, so the last check proves that the row sets the
  // range text again and doesn't rely on its initial content.
  reward.data = { rank: 4, dropId: 0 };
  expect(reward.rankTxt.text).toBe('4');
  reward.data = { rank: 0, dropId: 0 };
  expect(reward.rankTxt.text).toBe(range);
});
