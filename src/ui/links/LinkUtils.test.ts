/*
 * Opens links and compares two results: the windows that are open afterwards, and the calls that
 * reached the stubbed managers, which are kept in `log`. The windows are plain `UIView` objects,
 * so only their names and parameters matter. Before each test the windows are closed, the log is
 * emptied and the stubs are set again, with no function open, no guild and no room. A test that
 * needs one of these has to provide it itself.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { classes } from '#platform/core/classes';
import { Stage } from '#platform/engine/Stage';
import { Label, RootLayer } from '#platform/kit/index';
import { LayerManager } from '#platform/views/LayerManager';
import { Tips } from '../Tips';
import { UI } from '../UI';
import { UIView } from '../UIView';
import { LinkUtils } from './LinkUtils';

class MainRoom {
  /**
   * Finds nobody by default. It is an instance field, so `enterMainStage` can replace it on a
   * single room.
   */
  getAgentByRid = (): unknown => undefined;
}
class LRoomAgent {
  reqBoss = () => called('boss');
}
const agent = new LRoomAgent();
/**
 * The same object is stubbed before each test, so a test changes the room by setting `room` here.
 */
const manager = { room: undefined as MainRoom | undefined, updateSceneState() {} };
const functions = new Set<number>();
let log: unknown[][];

/**
 * `push` returns the new length, so the result is always true. That lets the call stand inside a
 * condition.
 */
const called = (...entry: unknown[]) => log.push(entry) > 0;
/**
 * Makes a function that logs its name and arguments and then returns `result`. For example,
 * `operation('shop', false)` called with 5 logs `['shop', 5]` and returns false.
 */
const operation =
  (name: string, result = true) =>
  (...values: unknown[]) =>
    called(name, ...values) && result;

/**
 * The ability of 500 is the limit that the invitations below are tested against.
 */
const player: Record<string, any> = {
  name: '阿青',
  rid: 7,
  ability: 500,
  getAnotherPlayerInfo: operation('info'),
  three: { reqEnterThreeCity: operation('three') },
  shop: {
    openShopUI: operation('shop', false),
    getPageInfo: (id: number) => (id === 5 ? { id, label: '杂货' } : undefined),
  },
};

/**
 * `opened` filters this list, so expected windows have to be in this order, not in the order in
 * which they were opened.
 */
const VIEWS = [
  ...['BagView', 'GuildView', 'GuildCreateView', 'GuildBeastView', 'RechargeView', 'FirstRechargeMainView'],
  ...['FateView', 'StageHelpView', 'StageMapView', 'ShopCommonView', 'ShopEquipmentView', 'TimeLimitView'],
  ...['PlayerInfoWindowView', 'ItemBaseTip', 'ScrambleBossWindowView', 'StrongView', 'ChatView'],
];

beforeAll(() => {
  const root = new RootLayer();
  new Stage().addChild(root);
  LayerManager.init(root);
  for (const name of VIEWS) UI.registerUI(name, UIView);
  Tips.registerTip(10001, 'ItemBaseTip');
  // The first record covers `BagView` only with the parameter 2, but `ScrambleBossWindowView` with
  // any. With function 1 closed, `BagView:1` therefore opens, while `BagView:2` and
  // `ScrambleBossWindowView:9` are refused.
  useTables({
    OpenFunctionData: [
      { id: 1, relateUI: 'BagView:2;ScrambleBossWindowView' },
      { id: 2, relateUI: 'StrongView' },
    ],
  });
  classes.register('MainRoom', MainRoom);
  classes.register('LRoomAgent', LRoomAgent);
  // An id has to be above 0 to give an item. NaN fails this comparison too.
  stub('com.Item', {
    getItemObject: (_: number, id: number, __: number, extra?: string) =>
      id > 0 ? { id, extra } : undefined,
  });
});

beforeEach(() => {
  log = [];
  UI.in.closeOpenedUI(false);
  functions.clear();
  manager.room = undefined;
  player.partyId = 0;
  stub('com.Player', { in: player });
  stub('com.NewFunction', {
    // A closed function is logged only if a message is asked for. `called` returns true, so its
    // negation makes the whole result false.
    isOpen: (id: number, showMsg?: boolean) => functions.has(id) || (!!showMsg && !called('closed', id)),
  });
  stub('SceneManager', { in: manager });
  stub('login.Prompt', { msgId: operation('msg') });
  stub('TeamDungeonCon', { in: { reqJoinTeam: operation('team') } });
  stub('Undertown', { instance: { reqJoinUndertownTeam: operation('undertown') } });
  stub('Wanted', { instance: { reqRewardTokenJoinTeam: operation('wanted') } });
  stub('FateCon', { in: { agreeShouTu: operation('agree') } });
  stub('FirstChargeCon', { in: { curInfo: { isCanClaim: true } } });
  // Only type 7 has an activity, and its text becomes the parameter of the window. Type 8 gets an
  // empty text, and its link opens nothing.
  stub('TimeLimitCon', { in: { getInfoByType: (type: number) => (type === 7 ? '32:1' : '') } });
});

/** Returns the names and parameters of the open windows. */
const opened = () =>
  VIEWS.filter(name => UI.in.isOpen(name)).map(name => [name, (UI.in.getUI(name) as UIView).params]);

// A case without a third column expects no calls. The text `%E0%A4%A` is a broken escape sequence
// that `decodeURIComponent` would reject with an error, yet the link must simply do nothing. In
// `%7B%22a%22:1%7D` the colon belongs to the value, which has to arrive whole as `{"a":1}`.
test.each<[link: string, opens: unknown[][], log?: unknown[][]]>([
  ['OPEN_PANEL:BagView', [['BagView', undefined]]],
  ['OPEN_PANEL:BagView:1', [['BagView', '1']]],
  ['OPEN_PANEL:BagView:2', [], [['closed', 1]]],
  ['OPEN_PANEL:ScrambleBossWindowView:9', [], [['closed', 1]]],
  ['OPEN_PANEL:', [], [['msg', 'sys_func_not_realize']]],
  ['OPEN_PANEL:GuildView', [['GuildCreateView', undefined]]],
  ['OPEN_PANEL:GuildBeastView', [], [['msg', 'party_self_not_in_party']]],
  ['OPEN_PANEL:RechargeView', [['FirstRechargeMainView', undefined]]],
  ['OPEN_PANEL:FateView:2', [], [['msg', 'marry_dungeon_no_marry']]],
  ['OPEN_PANEL:FateView:3,2', [['FateView', '3,2']]],
  ['OPEN_PANEL:StageHelpView', [], [['msg', 'round_in_other_dungeon']]],
  ['OPEN_PANEL:ShopView:5', [], [['shop', 5]]],
  ['OPEN_PANEL:ShopCommonView:5:88', [['ShopCommonView', { id: 5, label: '杂货', locateItem: '88' }]]],
  ['OPEN_PANEL:ShopEquipmentView:1:LEVEL:30', [['ShopEquipmentView', { index: '1', tabLevel: '30' }]]],
  ['OPEN_PANEL:ShopEquipmentView:1:88', [['ShopEquipmentView', { index: '1', locateItem: '88' }]]],
  ['OPEN_PANEL:TimeLimitView:type:7', [['TimeLimitView', '32:1']]],
  ['OPEN_PANEL:TimeLimitView:type:8', []],
  ['OPEN_PANEL:TimeLimitView:32:4', [['TimeLimitView', '32:4']]],
  ['OPEN_PANEL:ChatView:2:你好', [['ChatView', { type: '2', input: '你好' }]]],
  ['USER_INFO:阿青', [['PlayerInfoWindowView', undefined]]],
  ['USER_INFO:白石', [], [['info', '白石']]],
  ['USER_INFO:', [], [['info', '']]],
  ['ITEM_BASE_TIP:5:%E0%A4%A', []],
  ['ITEM_BASE_TIP:x', []],
  ['ITEM_BASE_TIP:5:%7B%22a%22:1%7D', [['ItemBaseTip', { type: 10001, data: { id: 5, extra: '{"a":1}' } }]]],
  ['EXEC_FUNCTION:reqEnterThreeCity', [], [['three']]],
  ['EXEC_FUNCTION:reqJoinUndertownTeam:3', [], [['undertown', 3, 0, 0]]],
  ['FATE_SHOUTU_AGREE:77', [], [['agree', 77]]],
  ['FATE_SHOUTU', [], [['closed', 64035]]],
  ['JOIN_TEAM_DUNGEON:3,77', [], [['closed', 70012]]],
  ['JOIN_TEAM_DUNGEON', [], [['closed', 70012]]],
])(
  'the link "%s" opens the right window, calls the right function, or shows the reason for a refusal',
  (link, views, calls = []) => {
    LinkUtils.openLink(link);
    expect([opened(), log]).toEqual([views, calls]);
  },
);

// With an ability of 500, a requirement of 500 or 400 is accepted and 501 is refused. The 900 in
// the first link is no requirement and doesn't hinder joining. A part that isn't a number, such as
// `<b>`, arrives as 0.
test.each([
  ['JOIN_TEAM_DUNGEON:3,77,900', true, ['team', 3, 77, true]],
  ['JOIN_TEAM_DUNGEON:3,<b>', true, ['team', 3, 0, true]],
  ['UNDERTOWN_JOIN_TEAM:1,2,77,500', true, ['undertown', 1, 2, 77]],
  ['UNDERTOWN_JOIN_TEAM:1,2,77,501', false, ['msg', 'wanted_promote_ability']],
  ['JOIN_WANTED_TEAM_DUNGEON:9_400,5', true, ['wanted', 9, false, true]],
  ['JOIN_WANTED_TEAM_DUNGEON:9_501', false, ['msg', 'wanted_promote_ability']],
])('accepts an invitation only if the player has the required power: %s', (link, isDone, call) => {
  // Opens the functions behind the three kinds of invitation. If one stayed closed, a `closed`
  // entry would be logged in place of the expected call.
  for (const id of [70012, 60091, 90090]) functions.add(id);
  expect([LinkUtils.openLink(link), log]).toEqual([isDone, [call]]);
});

// Names such as `constructor`, `toString` and `__proto__` are found on ordinary objects through
// their prototype, so a plain lookup in a table of commands would return something for them.
test.each([
  '',
  ':',
  'OPEN_PANEL:NoSuchView',
  'OPEN_PANEL:constructor',
  'constructor:1',
  'toString',
  '__proto__:x',
  'EXEC_FUNCTION:constructor:alert(1)',
  'EXEC_FUNCTION:hall.giveUp',
  'EXEC_FUNCTION',
  'FIND_NPC:5',
  'PLAY_PLOT:1',
])('the link "%s" has no effect', link => {
  expect([LinkUtils.openLink(link), opened(), log]).toEqual([false, [], []]);
});

function enterMainStage(): void {
  const MainRoomClass = classes.find<new () => MainRoom>('MainRoom')!;
  manager.room = Object.assign(new MainRoomClass(), { getAgentByRid: () => agent });
}

test('the link CHALLENGE_BOSS only challenges the boss if the player is in the main stage', () => {
  // The elements are evaluated from left to right, so the link runs before the log is read.
  // `splice(0)` returns the entries and empties the log, which leaves only the boss call for the
  // second check.
  expect([LinkUtils.openLink('CHALLENGE_BOSS'), log.splice(0)]).toEqual([
    false,
    [['msg', 'round_is_not_mainroom']],
  ]);
  enterMainStage();
  expect([LinkUtils.openLink('CHALLENGE_BOSS'), log]).toEqual([true, [['boss']]]);
});

test('a link to StageHelpView opens StageMapView instead if the player has passed the last round', () => {
  enterMainStage();
  LinkUtils.openLink('OPEN_PANEL:StageHelpView');
  (manager.room as MainRoom & { lastRound: boolean }).lastRound = true;
  LinkUtils.openLink('OPEN_PANEL:StageHelpView');
  // The second link doesn't close the window of the first, so both are open.
  expect(opened().map(([name]) => name)).toEqual(['StageHelpView', 'StageMapView']);
});

test('`openTypeLink` closes other windows only if the link has an effect', () => {
  UI.in.openUI('StrongView');
  const close = ['StrongView', 'ChatView'];
  // `BagView:2` is refused because function 1 is closed, and the second link has no effect either.
  // Both calls return false and must leave `StrongView` open.
  expect([LinkUtils.openTypeLink(3, 'BagView:2', close), LinkUtils.openTypeLink(11, 'x', close)]).toEqual([
    false,
    false,
  ]);
  expect(UI.in.isOpen('StrongView')).toBe(true);
  expect(LinkUtils.openTypeLink(3, 'BagView', close)).toBe(true);
  expect(opened()).toEqual([['BagView', undefined]]);
  // Type 14 has no link form, so the result is an empty text.
  expect([LinkUtils.makeLink(12, '阿青'), LinkUtils.makeLink(14, 1)]).toEqual(['USER_INFO:阿青', '']);
});

test('`isLink` stays true for a second after a link was tapped', () => {
  // The fake clock has to be in place before the tap, or the timer that resets `isLink` would run
  // in real time.
  vi.useFakeTimers();
  const label = new Label();
  const others = vi.fn();
  label.addListener('link', LinkUtils.linkHandler);
  label.addListener('link', others);
  // The handler stops the event, so `others`, which was added after it, isn't called.
  expect(label.dispatch('link', 'OPEN_PANEL:BagView').stopped).toBe(true);
  vi.advanceTimersByTime(999);
  expect([LinkUtils.isLink, others.mock.calls.length, opened().length]).toEqual([true, 0, 1]);
  // The flag is still true after 999 ms and falls with the last millisecond. This also resets the
  // shared flag before the real timers return.
  vi.advanceTimersByTime(1);
  expect(LinkUtils.isLink).toBe(false);
  vi.useRealTimers();
});
