/*
 * Gives single records to many small item renderers, tab buttons and tips, and checks the texts,
 * pictures, red points and visible parts that result. Importing the modules registers their
 * classes, which `make` then finds by name. Before each test the stage and the list `bound` are
 * renewed, and messages, items and red points are replaced by small stubs with predictable
 * answers. Tables of cases cover renderers with one record, and the tests after them hand a second
 * record to the same renderer or check tips, tweens and chained functions.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { stub, useMessages } from '#data/testing';
import { classes } from '#platform/core/classes';
import { Stage } from '#platform/engine/Stage';
import { Tween } from '#platform/engine/tween/Tween';
import { Component, RootLayer } from '#platform/kit/index';
import { LayerManager } from '#platform/views/LayerManager';
import { BaseTip } from '#player/tips/BaseTip';
import { OperationInfo } from '#ui/common/OperationInfo';
import { ItemView } from '#ui/ItemView';
import { Tips, TipVO } from '#ui/Tips';
import { UI } from '#ui/UI';
import './activities/plans/DynamicPlanView';
import './activities/ranks/DynamicRankRewardTips';
import { TileMapData } from './bosses/outside/TileMapData';
import '#hud/battle/BattleSceneNameView';
import '../theme';
import '#ui/widgets/StarItemBase';
import '#ui/widgets/alerts/SystemNoticeItem';

let stage: Stage;
let bound: unknown[][];

// Loads the matching modules at once for their side effect, the registration of classes. With lazy
// loading, `classes.find` in `make` would not find them.
import.meta.glob(
  ['./**/rows.ts', './**/*Tab{Btn,Bar}*.ts', './**/TabBarItem_*.ts', '../{ui/widgets,player}/**/rows.ts'],
  { eager: true },
);

beforeAll(() => {
  // Replaces item icons with an empty class, because they have their own tests.
  classes.register('SingleItemView', class extends ItemView {});
});

beforeEach(() => {
  // The stubs read the variable at each call, so they write to the new list.
  bound = [];
  stage = new Stage();
  // `common_change_color` keeps just its second argument, so coloured text comes out as plain
  // text. The qualities are separated by commas and start with an empty entry, so that quality 2
  // is '蓝'.
  useMessages({
    common_hour: '{$0}小时',
    common_change_color: '{$1}',
    double_eleven_log: '{$0}获得{$1}',
    common_quality_chinese: ',绿,蓝',
  });
  // Ids of 0 or less have no item. The case of `DynamicLoginLogItem` with id −1 needs this to show
  // that such a reward is left out of the text.
  stub('com.Item', {
    getItemObject: (_: number, id: number, num: number) =>
      id > 0 ? { id, num, name: `物${id}` } : undefined,
  });
  // Binding and unbinding go into one list in the order of the calls. `[0]` stands for unbinding.
  stub('com.RedManager', {
    bindItem: (_: unknown, code: number, indices: unknown[]) => bound.push([code, ...indices]),
    unbindItem: () => bound.push([0]),
  });
  stub('Turntable', {
    instance: { getTurntableByType: () => ({ getTagByIndex: (index: number) => (index === 1 ? '热' : '') }) },
  });
  stub('SceneManager', { in: { room: undefined, updateSceneState() {} } });
});

/**
 * Assigns the record before the row joins the stage. Without `data` the row gets undefined, like a
 * cell with nothing to show.
 */
const make = (name: string, data?: unknown): any => {
  const row = new (classes.find<new () => ItemView>(name)!)();
  row.data = data;
  stage.addChild(row);
  return row;
};
const item = { id: 5, num: 2, type: 1, subType: 2 };

// `part` names the child that must show the value. Half an hour counts as a whole one: 5400
// seconds are 1.5 hours and read 2, and 1800 seconds read 1. Markup in a log message is applied,
// but angle brackets in a player's name become full-width characters, so a name can't format the
// line. The picture number '07' loses its zero.
test.each<[name: string, record: unknown, part: string, shows: unknown]>([
  ['ScrambleBossCostItem', { time: 5400 }, 'labelDisplay', '2小时'],
  ['ScrambleBossCostItem', { time: 1800 }, 'labelDisplay', '1小时'],
  ['DungeonTowerItem', '三层', 'namtTxt', '三层'],
  ['DynamicTabBtn', undefined, 'labelDisplay', ''],
  ['MenuItem', '邀请', 'btn', '邀请'],
  ['RouletteLogItem', { msg: '<b>阿青</b>' }, 'labelDisplay', '阿青'],
  ['TurntableLog2', { msg: 'a', msg2: 'b' }, 'labelDisplay', 'b'],
  [
    'DynamicLoginLogItem',
    {
      name: '阿青',
      items: [
        { idx: 0, id: 1, num: 3 },
        { idx: 0, id: -1, num: 1 },
        { idx: 0, id: 2, num: 1 },
      ],
    },
    'labelDisplay',
    '阿青获得3物1、1物2',
  ],
  ['DynamicLoginLogItem', { name: '<b>青</b>', items: [] }, 'labelDisplay', '＜b＞青＜/b＞获得'],
  ['PropComparePropItem', { slotName: '攻击', value: 5 }, 'propTxt', '攻击 : 5'],
  ['FateHouseExpItem', 1200, 'expNumTxt', '1200'],
  ['RouletteItem', item, 'tagTxt', '热'],
  ['EmotionImg', '07', 'c_img', 'emotion_7'],
  ['SlotMachineBtnView', 3, 'timesImg', 'slotMa_times_up_3'],
  ['ChangeSexItem', 2, 'headIcon', 'changeSex_head_2'],
  ['TalismanQualityItemView', { quality: 2 }, 'label', '蓝'],
  ['GroupPurchaseTabBtn', { tabName: '团购' }, 'labelDisplay', '团购'],
])('%s shows the value of the record %o in the correct part', (name, record, part, shows) => {
  const shown = make(name, record)[part];
  // Pictures have a `source`, buttons a `label` and labels a `text`. `||` also passes over an
  // empty label, so that the text is compared in that case.
  expect(shown.source ?? (shown.label || shown.text)).toBe(shows);
});

// The expected `[0]` means that the tab has no red point and must drop a former one. A shop tab
// for the market unbinds even though its type equals the one that is bound without `isMarket`. For
// equipment tabs, id −1 has a code of its own without an index.
test.each<[name: string, record: unknown, binding: unknown[]]>([
  ['DailyRechargeTabBtn', { id: 3, index: 0 }, [10801, 3, 0]],
  ['SurpriseTimeTabBtn', { name: '限时' }, [0]],
  ['ShopEquipTabBarItemView', { id: -1 }, [100_027]],
  ['ShopEquipTabBarItemView', { id: 5 }, [100_028, 5]],
  ['ShopTabBarItemView', { type: 100_005, isShowInShop: true }, [100_005]],
  ['ShopTabBarItemView', { type: 100_005, isShowInShop: true, isMarket: true }, [0]],
  ['ServerOpenSubTabBarRender', { openId: 1, activityId: 2 }, [10301, 1, 2]],
  ['TabBarItem_Talent', { talentType: 4 }, [31300, 4]],
])('%s binds the correct red point for the record %o', (name, record, binding) => {
  make(name, record);
  // Compares the whole list, so a renderer that binds twice for one record fails as well.
  expect(bound).toEqual([binding]);
});

test('item renderers update when they get a new record', () => {
  const round = make('LimitedChallengeRoundNameItem', { isPass: true });
  expect(round.currentState).toBe('1');
  round.data = { isPass: false };
  expect(round.currentState).toBe('2');

  const cell = make('SeekAltarBagItem', item);
  expect([cell.bg.visible, cell.item.visible, cell.item.data]).toEqual([false, true, item]);
  // An empty cell shows its background and must also pass undefined on to the inner item, which
  // would otherwise keep the old record.
  cell.data = undefined;
  expect([cell.bg.visible, cell.item.visible, cell.item.data]).toEqual([true, false, undefined]);

  const suit = make('SoulSuitTipItem', { title: '二件', des: '攻击', gray: true });
  expect(suit.attrTF.textColor).toBe(0x9b9b9b);
  // The new record has no `gray`, and the colour must return to the normal one instead of staying
  // grey.
  suit.data = { des: '攻击' };
  expect(suit.attrTF.textColor).toBe(0x31d935);

  const star = make('StarItemBase', 0);
  expect([star.star.visible, star.starBg.visible]).toEqual([false, true]);
  star.data = 1;
  expect([star.star.visible, star.starBg.visible]).toEqual([true, false]);
  const other = make('StarItemBase2', '2');
  // This variant takes the unused picture out of the display tree, so its parent is checked and
  // not `visible`. Its record is a string.
  expect([!!other.star.parent, !!other.starBg.parent]).toEqual([true, false]);

  const mark = make('SeekAltarLuckyMark', { value: 30, item });
  expect(mark.hasListener('tap')).toBe(true);
  // The second record has no item, so the listener added for the first must be removed.
  mark.data = { value: 60 };
  expect(mark.hasListener('tap')).toBe(false);
});

test('a reused cell hides the former reward if the new record has none', () => {
  const cell = make('DynamicPlanItemView', item);
  // Supplies the three getters of a ranking target; the rewards are the one value that differs
  // between the two records.
  const target = (items: unknown[]) => ({
    get_rankInfo: () => undefined,
    get_rewardItems: () => items,
    get_status: () => 0,
  });
  const row = make('DynamicRankRewardItem', target([item]));
  expect([cell.singleItemView.visible, row.item.visible]).toEqual([true, true]);
  cell.data = undefined;
  row.data = target([]);
  expect([cell.singleItemView.visible, row.item.visible]).toEqual([false, false]);
});

test('BattleSceneNameView shows the name of the room without markup, and nothing outside of rooms', () => {
  const label = make('BattleSceneNameView');
  expect(label.nameTxt.text).toBe('');
  // Replaces the stub of `beforeEach`, which has no room. The label is already on the stage, so
  // `update` has to be called for it to read the new room.
  stub('SceneManager', { in: { room: { name: '落霞<b>山</b>' }, updateSceneState() {} } });
  label.update();
  expect(label.nameTxt.text).toBe('落霞山');
});

test('stops the animation of a notice when the notice is removed', () => {
  const notice = make('SystemNoticeItem');
  Tween.on(notice).to({ alpha: 0 }, 1000);
  // Counted after the tween has started and compared as a difference, so tweens from elsewhere
  // don't disturb the result.
  const before = Tween.count;
  stage.removeChild(notice);
  expect(Tween.count).toBe(before - 1);
});

test('`showTipsByTipVo` passes data to the tip, and a later `openUI` without data clears the data', () => {
  const root = new RootLayer();
  stage.addChild(root);
  // The layers need a root on the stage before a window can be opened. Tip type 7 is then mapped
  // to the registered window name, which is how `TipVO(7, item)` finds its window.
  LayerManager.init(root);
  UI.registerUI('SoulSuitTip', BaseTip);
  Tips.registerTip(7, 'SoulSuitTip');
  const vo = new TipVO(7, item);
  Tips.ins.showTipsByTipVo(vo);
  expect(UI.in.getUI('SoulSuitTip')!.tipVo).toBe(vo);
  // Opens the same window by its name alone. The tip must not show the item of the earlier call.
  UI.in.openUI('SoulSuitTip');
  expect(UI.in.getUI('SoulSuitTip')!.tipVo).toBeUndefined();
});

test('OperationInfo calls its functions in order, each with its own `this` and arguments', () => {
  const order: unknown[] = [];
  const last = new OperationInfo(() => order.push(3));
  const owner = new Component();
  // The chain is built from its end, because each link takes its successor as the last argument.
  // Starting the first link pushes its arguments `[1, 2]`, the middle one then pushes true because
  // `this` is `owner`, and the last pushes 3.
  const middle = new OperationInfo(
    function (this: unknown) {
      order.push(this === owner);
    },
    owner,
    [],
    last,
  );
  new OperationInfo((...values) => order.push(values), undefined, [1, 2], middle).functionHandler();
  expect(order).toEqual([[1, 2], true, 3]);
});

test('TileMapData loads one row and one column around the visible part by default', () => {
  expect(new TileMapData().preloadNumber).toBe(1);
});
