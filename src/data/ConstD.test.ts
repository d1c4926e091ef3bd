/*
 * Checks the helpers that turn names, IDs and types into addresses, texts and display rules. Most
 * tests put several inputs through a helper and compare the results as one list, so a result's
 * position tells which input failed. The messages and tables are set again before each test, which
 * lets a test replace them without affecting the next one.
 */
import { beforeEach, expect, test } from 'vitest';
import { ChatConstD } from './ChatConstD';
import { ConstD } from './ConstD';
import { CurrencyConstD } from './CurrencyConstD';
import { ItemFromID_D } from './ItemFromID_D';
import { PlotConstD } from './PlotConstD';
import { useMessages, useTables } from './testing';

beforeEach(() => {
  useMessages({ common_big_num2: ',万,亿,兆', equip_slot_chinese_name: '无,武器,头盔' });
  // Hero 1 leads through guise 5 to a bust, while hero 2 has no guise and therefore no bust. The
  // ranges of health leave a gap from 1001 to 1999, and one `barNum` is text, so that both cases
  // can be tested.
  useTables({
    HeroData: [{ id: 1, guise: 5 }, { id: 2 }],
    HeroResData: [{ id: 5, bust: 'zhaoyun' }],
    MoneyListData: [{ id: 1, note: '元宝', itemId: 11, res: 'ingot' }],
    SystemParamData: {
      BOSS_HP_BAR_NUM: {
        1: { min: 0, max: 100, barNum: 1 },
        2: { min: 101, max: 1000, barNum: '5' },
        3: { min: 2000, max: 3000, barNum: 9 },
      },
    },
  });
});

// These addresses are calculated while the tests are being collected, before `beforeEach` runs.
// Functions that read tables or messages therefore can't be listed here.
test.each([
  [ConstD.getFashionUrl('wolf', 2, true), 'fashion/wolf_nv/wolf_nv.json'],
  [ConstD.getFashionUrl('wolf', 0), 'fashion/wolf/'],
  [ConstD.getHeroGuiseUrl('wolf', true), 'hero/wolf/wolf.json'],
  [ConstD.getNodeGuiseUrl('gate'), 'node/gate/'],
  [ConstD.getCommonImg('a', true), 'ui/common/a.jpg'],
  [ConstD.getTimeLimitBanner('a'), 'ui/timeLimit/banner/a.jpg'],
  [ConstD.getTimeLimitBanner('a', false), 'ui/timeLimit/banner/a.png'],
  [ConstD.getCommonImg(''), 'ui/common/.png'],
  [ConstD.getWantedLoadIcon('a', 1), 'ui/wantedLoad/a_nan.png'],
  [ConstD.getOutSideBg('boss', 3, '_b'), 'ui/outside/boss/3_b.jpg'],
  [ConstD.getFriendBg(), 'ui/friend/friend_bg_info_1.jpg'],
  [ConstD.getUISoundUrl('tap'), 'sound/ui/tap.mp3'],
  [ConstD.getBattleSoundUrl('hit'), 'sound/battle/hit.mp3'],
  [ConstD.getBattleSoundUrl('hit.mp3'), 'sound/battle/hit.mp3'],
])('ConstD returns the address %s', (url, path) => {
  expect(url).toBe(`resource/assets/res/${path}`);
});

test('ConstD returns an empty address if the name of the file is empty', () => {
  // The methods can be called without their class because they refer to `ConstD` instead of
  // `this`.
  const { getBgUrl, getHeroBust, getUISoundUrl, getGiftBanner, getHeroBustById } = ConstD;
  expect([
    getBgUrl(''),
    getHeroBust(undefined),
    getUISoundUrl(null),
    getGiftBanner(''),
    getHeroBustById(2),
  ]).toEqual(['', '', '', '', '']);
});

test('pictures that the operator provides can be given by name or by full address', () => {
  expect(ConstD.getDynamicActivitiesRes(7)).toBe(`${ConstD.EXTERNAL_LINK_ROOT}timeLimit/7.jpg`);
  expect(ConstD.getDynamicPlanRes('a')).toBe(`${ConstD.EXTERNAL_LINK_ROOT}vornPlan/bg/a.png`);
  expect(ConstD.getLoginImg('https://cdn.example/a.webp')).toBe('https://cdn.example/a.webp');
});

test.each([
  [0, 'local'],
  [99, 'local'],
  [100, 'remote'],
  [199, 'remote'],
  [200, 'city'],
  [302, 'city'],
  [450, undefined],
])('`isLocalRoom`, `isRemoteRoom` and `isCity`: the scene type %d is %s', (type, kind) => {
  // A `kind` of undefined matches none of the three names, so 450 must give false three times.
  expect([ConstD.isLocalRoom(type), ConstD.isRemoteRoom(type), ConstD.isCity(type)]).toEqual(
    ['local', 'remote', 'city'].map(name => name === kind),
  );
  expect(ConstD.isRoom(type)).toBe(kind === 'local' || kind === 'remote');
});

test('`getBossHpNum` returns the number of health bars, or 1 if BOSS_HP_BAR_NUM is missing', () => {
  // 1500 lies in the gap and 1e9 above all ranges, so both use the last row.
  expect([100, 500, 1500, 1e9].map(ConstD.getBossHpNum)).toEqual([1, 5, 9, 9]);
  useTables({});
  expect(ConstD.getBossHpNum(1500)).toBe(1);
});

test('`distance` returns whole pixels, rounded up', () => {
  expect([ConstD.distance(0, 0, 3, 4), ConstD.distance(0, 0, 5, 12), ConstD.distance(0, 0, 1, 1)]).toEqual([
    5, 13, 2,
  ]);
});

test('`isSuperState` returns false for the states 100 to 103', () => {
  expect([99, 100, 103, 104].map(ConstD.isSuperState)).toEqual([true, false, false, true]);
});

test('ConstD finds names and pictures by ID, and returns no value for unknown IDs', () => {
  expect([1, 2, 9].map(ConstD.getChineseNameBySlotId)).toEqual(['武器', '头盔', '']);
  expect(ConstD.getHeroBustById(1)).toBe(ConstD.getHeroBust('zhaoyun'));
  expect(ConstD.getCurrencyIconByType(2)).toBe(undefined);
});

// Amounts from 10,000 are cut to one decimal of 万, and from 100,000,000 to three decimals of 亿.
// For example, 99,999 is 9.9999万, which becomes 9.9万, or 10万 when raised. 4.35亿 is exact and must
// not be raised to 4.351亿.
test.each([
  [9999, '9999', '9999'],
  [10_000, '1万', '1万'],
  [11_000, '1.1万', '1.1万'],
  [99_999, '9.9万', '10万'],
  [150_000, '15万', '15万'],
  [435_000_000, '4.35亿', '4.35亿'],
  [123_456_789, '1.234亿', '1.235亿'],
  [-50_000, '-50000', '-50000'],
])('`formatMoney` writes %d as %s, and as %s when rounding up', (amount, text, raised) => {
  expect([CurrencyConstD.formatMoney(amount), CurrencyConstD.formatMoney(amount, true)]).toEqual([
    text,
    raised,
  ]);
});

test('CurrencyConstD finds the item for a currency, and the currency for an item', () => {
  // An unknown currency gives the item ID 0, whereas an unknown item gives undefined.
  expect([CurrencyConstD.getCurrencyItemId('1'), CurrencyConstD.getCurrencyItemId(2)]).toEqual([11, 0]);
  expect([CurrencyConstD.getCurrencyTypeByItemId('11'), CurrencyConstD.getCurrencyTypeByItemId(12)]).toEqual([
    1,
    undefined,
  ]);
});

test('channel 9 shows activity messages on tab 4', () => {
  const type = ChatConstD.CHANNEL_MSG_TYPES[9];
  expect([type, ChatConstD.CHANNEL_TAB_INDEX[type]]).toEqual([11, 4]);
  expect(ChatConstD.EMOT_LIST[32]).toBe('33');
});

test('PlotConstD parses and formats points and rectangles', () => {
  // Fractions are cut off, and text that isn't a number or a missing part becomes 0.
  expect(PlotConstD.parseRect('12,40.7,x')).toEqual({ x: 12, y: 40, width: 0, height: 0 });
  expect(PlotConstD.rectString(PlotConstD.parseRect('1,2,-3,4'))).toBe('1,2,-3,4');
  expect(PlotConstD.pointString(PlotConstD.parsePoint('7,8'))).toBe('7,8');
});

test('ItemFromID_D decides by the source of a new item how the item is shown', () => {
  const tests = [ItemFromID_D.isShowAlert, ItemFromID_D.isPlayRareItemAnimation, ItemFromID_D.isFlyDropItem];
  // Writes one digit per question, in the order of `tests`. For example, "110" for source 1 means
  // an alert and the rare item animation, but no flying item.
  const shown = () => [1, 1008, 1032, 1309, 1500].map(from => tests.map(ask => Number(ask(from))).join(''));
  expect(shown()).toEqual(['110', '100', '111', '010', '000']);
  // Turning this off may only clear the middle digit: 1032 changes from "111" to "101".
  ItemFromID_D.isShowRareAnimation = false;
  expect(shown()).toEqual(['100', '100', '101', '000', '000']);
});
