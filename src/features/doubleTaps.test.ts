/*
 * Taps buttons at awkward moments and checks how many uses count, judged by the player's items and
 * money or by the requests sent. One rich player serves all tests, `world.lag` delays the server's
 * answers, and `pass` lets time go by between taps. Some tests tap the button itself, while others
 * tap a fixed position and so hit whatever is there by then. Tests that set the lag put it back to
 * 0, since later preparations rely on quick answers. Items and equipment also carry over, so each
 * test stocks up on what it uses.
 */
import type { Container } from 'pixi.js';
import { beforeAll, expect, test, vi } from 'vitest';
import { Data } from '#data/Data';
import type { Dialog } from '#framework/prompts/Dialog';
import { isA, use } from '#platform/core/classes';
import { isAwaiting, runFor } from '#platform/core/remote/answers';
import { pass } from '#platform/core/testing';
import type { DisplayObject } from '#platform/engine/displayed';
import { screen } from '#platform/engine/screen';
import type { List } from '#platform/kit/List';
import { Player } from '#player/Player';
import { middleOf, tapAt, tapOn } from '#sandbox/inspect';
import { countOf, take } from '#sandbox/server/bag';
import { rowsOf } from '#sandbox/server/tables';
import { prompts } from '#sandbox/trouble/TroubledGame.testing';
import { watchRequests } from '#sandbox/truth/effects.testing';
import {
  hold,
  open,
  openPage,
  player,
  playGame,
  row,
  tap,
  view,
  within,
  world,
} from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import type { WindowName } from '#ui/registration/views';
import { UI } from '#ui/UI';
import { SystemAlertManager } from '#ui/widgets/alerts/SystemAlertManager';
import { FestivalPromiseStackView } from './activities/festivals/pages';
import { HillPaintView } from './activities/games/hillPaint/HillPaintView';
import { TurntableBestStack } from './activities/turntables/WheelPage';
import { SuccessPromoteWindow } from './advancement/promote/SuccessPromoteWindow';
import { EquipResolveView } from './advancement/resolve/EquipResolveView';
import { DemonSlayBattleView } from './bosses/demonSlay/DemonSlayBattleView';
import { FetterSpecialStackView } from './companions/fetters/FetterSpecialStackView';
import { WelfarehallLevelGiftView } from './shop/welfare/WelfarehallLevelGiftView';

const GUILD_SHOP = 10_001;
const CASKET = 412;
const PULSE = 4131;
const PELLET = 203;
/** Item that the player can exchange for gold. */
const VOUCHER = 130;
/**
 * Equipment that counts as useless for `getUselessEquips`, so the player can have it destroyed.
 */
const USELESS = 2002;
const GOD_SWORD = 3001;
const REBIRTH_SWORD = 3101;
// Material for new attributes of god equipment, rebirth attributes and enchantments, and for refreshing a shop.
const KINDS = 4142;
const DRAWING = 4122;
const ENCHANTING = 152;
const REFINING_SAND = 4143;
/** Item that throws a die of the board game. */
const DIE = 63;
const REFRESHING = 104;
/** Items that activate the companions of a bond, and the item that raises its special level. */
const FOX_TOKEN = 511;
const GENERAL_TOKEN = 503;
const LETTER = 157;
/** Material that a wheel takes. */
const REFINING = 102;
/** Item that the player exchanges for gifts during a festival. */
const COUPON = 124;

// Pieces that the player can compose.
const SWORD = rowsOf('EquipSynthData')[0].items![0].material;
const BLADE = 7211;
const SEAL = 7311;

// The player can afford a second use of every button priced in money. With less, an unwanted use
// could fail and stay unnoticed.
playGame({ level: 70, grade: 2, vipLevel: 10, gold: 1e8, bindIngot: 1e5, ingot: 1e5 });

// Puts on both swords, because the pages for god equipment and rebirth work on worn equipment. The
// materials held here serve several rounds of the cases below.
beforeAll(async () => {
  await hold([GOD_SWORD, 1], [REBIRTH_SWORD, 1], ...[KINDS, DRAWING, REFRESHING].map(id => [id, 9] as const));
  const [{ idx, equipPart }] = Player.in!._items!.getItemsByItemId(GOD_SWORD);
  Player.in!.hall.useEquip(equipPart, idx);
  await tap((await openPage('RebirthView', 1)).autoWearBtn);
});

/** Sets how often the player has used each material dungeon today. Two uses are free. */
function useDungeons(...times: readonly number[]): void {
  const passed = times.map(() => 9);
  // Turns a list into an object whose keys count from 1, so `[2, 1]` becomes `{ 1: 2, 2: 1 }`.
  const byId = (values: readonly number[]) => Object.fromEntries(values.map((value, at) => [at + 1, value]));
  (player().character as any).areas.material = { times: byId(times), passed: byId(passed) };
  // The line above changed only the server's state. This call tells the client the same numbers.
  player().client.onMaterialPlotInfo(times.map((num, at) => ({ dungeonId: at + 1, times: num, passId: 9 })));
}

/**
 * A button that is tapped twice in quick succession. `find` runs again for each delay, so it has
 * to restore whatever the previous round has used up.
 */
interface Case {
  /** Prepares a use of the button, and returns the button. */
  readonly find: () => Promise<Container>;
  /** Returns a number that each use of the button changes. */
  readonly count: () => number;
  /** Change of the number after a single use. */
  readonly once: number;
}

/** Opens the board game when its prizes can be changed for free. */
async function openBoard(): Promise<HillPaintView> {
  const { activities } = player().character.areas as Record<string, any>;
  // Keys of activities begin with the id and a space. The space keeps an id such as 1234 from
  // matching.
  activities[Object.keys(activities).find(key => key.startsWith('123 '))!].freeTime = 0;
  // Lets the client learn of the free change before the window opens.
  use('DynamicActivityCon')!.getHillPaintInfo(123);
  return within(await open('DynamicActivityView', '71083,123'), HillPaintView);
}

/** Composing a piece from `num` pieces of the item `material`. */
const composing = (name: WindowName, page: number | string, material: number, num: number): Case => ({
  find: async () => {
    // Enough for three pieces, so a second composition wouldn't fail for lack of material. With
    // `num` 2 the player gets 6, and one use may take only 2 of them.
    await hold([material, 3 * num]);
    const { composeBtn, gradeList } = await openPage(name, page);
    // The page selects a higher grade if the player wears the composed piece.
    if (gradeList?.selectedIndex) await tap(row(gradeList, 0));
    return composeBtn;
  },
  count: () => countOf(player(), material),
  once: -num,
});

const cases: Record<string, Case> = {
  '免费刷新 takes no ingots for prizes that replace the free ones unseen': {
    find: async () => (await openBoard()).refreshBtn,
    // The first refresh is free, so any change here means that the second tap has paid.
    count: () => player().props.bindIngot,
    once: 0,
  },
  "分解 doesn't destroy equipment that the player hasn't seen": {
    find: async () => {
      // One use destroys 9, so 18 leave enough for a second use to show up as -18.
      await hold([USELESS, 18]);
      return within(await open('ResolveView'), EquipResolveView).resolveBtn;
    },
    count: () => Player.in!._items!.getUselessEquips().length,
    once: -9,
  },
  "重洗 doesn't replace new attributes of god equipment unseen": {
    find: async () => (await openPage('GodArmsView', 1)).typeBtn,
    // Each use takes one, so a result of -2 would reveal that the second tap has replaced
    // attributes.
    count: () => countOf(player(), KINDS),
    once: -1,
  },
  "洗练 doesn't replace new rebirth attributes unseen": {
    find: async () => (await openPage('RebirthView', 2)).clearBtn,
    count: () => countOf(player(), DRAWING),
    once: -1,
  },
  "附灵五次 doesn't replace new enchantments unseen": {
    find: async () => {
      await hold([ENCHANTING, 20]);
      // Offers enchantments that aren't better than the chosen one. Otherwise, the game would ask before it replaces them.
      vi.spyOn(Math, 'random').mockReturnValue(0);
      const { enchantFiveBtn, exchangeBtn } = await open('StoicEnchantWindowView');
      // Draws and accepts one result as the basis for comparison. This takes 5 of the 20 items and
      // leaves enough for both taps.
      await tap(enchantFiveBtn, exchangeBtn);
      return enchantFiveBtn;
    },
    count: () => countOf(player(), ENCHANTING),
    once: -5,
  },
  "提升一阶 doesn't pay the higher price of the next car": {
    find: async () => {
      // Returns to the first car in each round, because the price depends on the car. The upgrade
      // from here costs 20.
      player().props.dartCarType = 1;
      return (await open('BodyguardMainView')).refreshBtn;
    },
    count: () => player().props.bindIngot,
    once: -20,
  },
  '合成 composes only one diamond piece': composing('DiamondMainView', 1, SWORD, 2),
  '合成 composes only one blade of a spirit': composing('WantedOrderMainView', '2', BLADE, 3),
  '合成 composes only one seal': composing('WarSpiritMainView', '3', SEAL, 3),
  "开始 doesn't spin a wheel without an animation twice": {
    find: async () => {
      await hold([REFINING, 20]);
      const { skipBox, startBtn } = within(await open('TurntableView', 1), TurntableBestStack);
      // Without the animation nothing but the button itself keeps the second tap from starting a
      // spin.
      skipBox.selected = true;
      return startBtn;
    },
    count: () => countOf(player(), REFINING),
    once: -5,
  },
  '许愿 exchanges coupons for only one gift': {
    find: async () => {
      // A gift takes 10 coupons, so the player could pay for three.
      await hold([COUPON, 30]);
      return within(await open('TimeLimitView', '1000:10'), FestivalPromiseStackView).getBtn;
    },
    count: () => countOf(player(), COUPON),
    once: -10,
  },
  'a wanted order buys only one': {
    find: async () => row((await openPage('WantedOrderMainView')).orderList, 1),
    count: () => player().props.gold,
    once: -20_000,
  },
  "刷新 doesn't replace the new offers of a shop unseen": {
    find: async () => {
      // Lets the shop accept an item for a refresh, of which the player holds some since
      // `beforeAll`. The change stays in the table for the rest of the file.
      Object.assign(Data.getItem('RandomShopRefreshData', GUILD_SHOP)!, { refreshItem: REFRESHING });
      return (await open('GuildExcahngeView')).refreshBtn;
    },
    count: () => Player.in!.shop!.getRandomShopRefreshCount(GUILD_SHOP),
    once: -1,
  },
  "一键共鸣 doesn't use the items for a second level unseen": {
    find: async () => {
      // The large number of letters makes sure that a second level wouldn't fail for lack of
      // items.
      await hold([FOX_TOKEN, 1], [GENERAL_TOKEN, 1], [LETTER, 999]);
      const { hall } = Player.in!;
      // The bond can only be activated after its companions, so the order of these three calls
      // matters.
      hall.petActive(1);
      hall.soldierActive(3);
      hall.reqActiveChain(1);
      await pass(500);
      // Closes whatever the activations have opened, so that nothing covers the window of the
      // bond.
      UI.in.closeOpenedUI();
      const window = await open('FetterUpgradeWindow', use('FetterCon')!.get_sysInfo().getInfoById(1));
      await tap(row(window.tabBar, 1));
      return within(window, FetterSpecialStackView).autoUpLevelBtn;
    },
    count: () => use('FetterCon')!.get_sysInfo().getInfoById(1)!.get_sLvInfo().get_level(),
    once: 1,
  },
  "确定 doesn't agree to the new price of a sweep unread": {
    find: async () => {
      // Uses up both free attempts in all five dungeons, so that another sweep has a price.
      useDungeons(2, 2, 2, 2, 2);
      return (await open('BuyMaterialDungeonTimesLimitWindow', { price: 1, id: 1 })).sureBtn;
    },
    count: () => player().props.ingot,
    once: 0,
  },
  '兑换 takes no ingots after the last voucher': {
    find: async () => {
      // Brings the number of vouchers to exactly 1: adds 1 if none is left, and 0 if there is one.
      // The first tap takes it, and a second exchange would have to cost ingots.
      await hold([VOUCHER, 1 - countOf(player(), VOUCHER)]);
      return (await open('GoldExchangeView')).getBtn;
    },
    count: () => player().props.ingot,
    once: 0,
  },
  "the last 百宝匣 doesn't use its prize": {
    find: async () => {
      // With no pellets and a single casket, the prize is the only pellet. If the second tap used
      // it, the count would be back at 0 instead of 1.
      take(player(), PELLET, countOf(player(), PELLET));
      await hold([CASKET, 1 - countOf(player(), CASKET)]);
      // With this random value the casket yields the pellet that `count` looks for.
      vi.spyOn(Math, 'random').mockReturnValue(0.8);
      const [data] = Player.in!._items!.getItemsByItemId(CASKET);
      return (await open('ItemBoxDropTip', { data })).openBtn;
    },
    count: () => countOf(player(), PELLET),
    once: 1,
  },
  '召唤 calls only one boss in demon slaying': {
    find: async () => {
      // Only the first round has to enter the room. The player stays in it for the others.
      if (!isA(SceneManager.in.room, 'CutSoulRoom')) {
        use('DemonSlay')!.reqEnterCutSoulRoom();
        await pass(6000);
        UI.in.closeUI('SceneLoadingView');
      }
      // Leaves more than one call in each round, so that an unwanted second one would be possible.
      player().props.cutSoulBossNum = 5;
      await pass(1000);
      return within(view('MainView'), DemonSlayBattleView).callBtn;
    },
    count: () => player().props.cutSoulBossNum,
    once: -1,
  },
};

test.each(Object.entries(cases))('a double tap on %s', async (_, { find, count, once }) => {
  // The taps are 300 ms apart. With a lag of 20 the answer is there before the second tap, with
  // 400 it is still on its way.
  for (const lag of [20, 200, 400]) {
    const button = await find();
    // Has to follow `find`, which changes the same items and money.
    const before = count();
    world.lag = lag;
    for (const _ of 'ab') {
      tapOn(button);
      await pass(300);
    }
    // Gives late answers time to arrive, so that a second use can't slip past the count.
    await pass(2000);
    world.lag = 0;
    // Includes the lag on both sides so that a failure shows the round in which it happened.
    expect([lag, count() - before]).toEqual([lag, once]);
    UI.in.closeOpenedUI();
  }
});

interface Pair {
  /** Returns two buttons. The first one replaces something on which the second one acts. */
  readonly find: () => Promise<readonly [Container, Container]>;
  /** Name of the request that the second button sends. */
  readonly request: string;
}

/**
 * Both orders of 重洗 and 淬炼 appear, since each of them changes what the other one acts on.
 */
const pairs: Record<string, Pair> = {
  "掷十次 doesn't throw dice for prizes that 刷新 has replaced": {
    find: async () => {
      await hold([DIE, 10]);
      const { refreshBtn, tenBtn } = await openBoard();
      return [refreshBtn, tenBtn];
    },
    request: 'throwHillPaintDice',
  },
  "淬炼 doesn't refine attributes that 重洗 has replaced": {
    find: async () => {
      await hold([KINDS, 2], [REFINING_SAND, 9]);
      const { typeBtn, propBtn } = await openPage('GodArmsView', 1);
      return [typeBtn, propBtn];
    },
    request: 'attUpClear',
  },
  "重洗 doesn't replace attributes that 淬炼 has refined": {
    find: async () => {
      await hold([KINDS, 2], [REFINING_SAND, 9]);
      const { typeBtn, propBtn } = await openPage('GodArmsView', 1);
      return [propBtn, typeBtn];
    },
    request: 'equipClear',
  },
  "附灵五次 doesn't replace the enchantment that 附灵一次 has offered": {
    find: async () => {
      await hold([ENCHANTING, 20]);
      vi.spyOn(Math, 'random').mockReturnValue(0);
      const { enchantBtn, enchantFiveBtn, exchangeBtn } = await open('StoicEnchantWindowView');
      // Accepts a first result, so that the later offers have something to be compared with.
      await tap(enchantFiveBtn, exchangeBtn);
      return [enchantBtn, enchantFiveBtn];
    },
    request: 'stoicFmLvUp5',
  },
};

test.each(Object.entries(pairs))('a quick tap on %s', async (_, { find, request }) => {
  const sent: string[] = [];
  watchRequests(({ name }) => name === request && sent.push(name));
  const [first, second] = await find();
  await pass(1000);
  // Forgets requests from the preparation, which may have used the same button.
  sent.length = 0;
  // The second button is tapped after 700 ms, while the answer to the first one is still missing.
  // Once the answer is there, the same tap has to work, which proves that the button was only held
  // back.
  world.lag = 1500;
  tapOn(first);
  await pass(700);
  tapOn(second);
  await pass(3000);
  expect(sent).toEqual([]);
  tapOn(second);
  await pass(2000);
  world.lag = 0;
  expect(sent).toEqual([request]);
});

/**
 * Replaces `find` of `Pair`, because a spin has one control instead of two buttons.
 */
interface Spin extends Omit<Pair, 'find'> {
  /** Returns the control that starts the spin. */
  readonly find: () => Promise<Container>;
  /** Returns whether the result of the spin is visible. */
  readonly hasStopped: (control: any) => boolean;
}

const spins: Record<string, Spin> = {
  wheel: {
    find: async () => {
      await hold([REFINING, 20]);
      // The spy still shows the alert. It only records the call, by which `hasStopped` recognizes
      // the end of the spin.
      vi.spyOn(SystemAlertManager.instance, 'showGainAlert');
      const { skipBox, startBtn } = within(await open('TurntableView', 1), TurntableBestStack);
      skipBox.selected = false;
      return startBtn;
    },
    hasStopped: () => vi.mocked(SystemAlertManager.instance.showGainAlert).mock.calls.length > 0,
    request: 'startTurn',
  },
  'slot machine': {
    find: async () => {
      // Wins no prize. Otherwise, a window would open over the machine.
      vi.spyOn(Math, 'random').mockReturnValue(0.999);
      return (await open('SlotMachineView')).joystickCon;
    },
    // The lever can't be touched during a spin, so it has stopped when it reacts to touches again.
    hasStopped: ({ touchEnabled }) => touchEnabled,
    request: 'startLottery',
  },
};

test.each(Object.entries(spins))(
  "a tap on a %s that has just stopped doesn't pay for another spin",
  async (_, { find, hasStopped, request }) => {
    const control = await find();
    // Measured before the spin, because the second tap goes to the same place on the screen,
    // whatever is there by then.
    const { x, y } = middleOf(control);
    const sent: string[] = [];
    watchRequests(({ name }) => name === request && sent.push(name));
    tapOn(control);
    // Waits at least once before the first check. Right after the tap, the control could still
    // look as if it had stopped.
    do await pass(100);
    while (!hasStopped(control));
    // Comes at most about 100 ms after the stop, too early for the player to have seen the result.
    tapAt(screen.stage!, x, y);
    await pass(2500);
    expect(sent).toEqual([request]);
  },
);

test('a tap pays for no spin of the slot machine before a slow line has shown the lever', async () => {
  // The lever also reacts if its picture is missing in the end.
  const isOffline = new Promise((_, reject) => setTimeout(reject, 4000));
  // Each download gets the same promise, which stays open for 4 seconds and then fails.
  vi.stubGlobal('fetch', () => isOffline);
  const { x, y } = middleOf((await open('SlotMachineView')).joystickCon);
  const sent: string[] = [];
  watchRequests(({ name }) => name === 'startLottery' && sent.push(name));
  // The second tap follows the first one after 3.5 seconds, and thus at least 4.5 seconds after
  // the window opened. By then the downloads have failed and the lever reacts, so the total goes
  // from 0 to 1.
  for (const spins of [0, 1]) {
    await pass(1000);
    tapAt(screen.stage!, x, y);
    await pass(2500);
    expect(sent).toHaveLength(spins);
  }
});

test.each<[string, number, () => Promise<Container>]>([
  ['淬炼', REFINING_SAND, async () => (await openPage('GodArmsView', 1)).propBtn],
  [
    '百宝匣',
    CASKET,
    async () => {
      const [data] = Player.in!._items!.getItemsByItemId(CASKET);
      const { checkBox, openBtn } = await open('ItemBoxDropTip', { data });
      await tap(checkBox);
      return openBtn;
    },
  ],
  [
    '冲穴, which becomes 贯通下一脉,',
    PULSE,
    async () => {
      player().props.planId = 4;
      await hold([PULSE, 20]);
      for (let level = 0; level < 5; level++) Player.in!.hall.reqUpVeinLv(0);
      return (await open('JingMaiMainView')).breakBtn;
    },
  ],
])('six taps on %s in a second all count', async (_, material, find) => {
  await hold([material, 20]);
  const button = await find();
  const before = countOf(player(), material);
  // The answer arrives well within the 160 ms between taps, so each tap meets a button that is
  // ready again.
  world.lag = 60;
  tapOn(button);
  await pass(500);
  // The first tap alone shows the price of one use. If it is 2, all six taps have to take 12.
  const price = before - countOf(player(), material);
  for (let taps = 1; taps < 6; taps++) {
    tapOn(button);
    await pass(160);
  }
  await pass(500);
  world.lag = 0;
  // Without the check of the price, a button that does nothing would pass, as 0 equals 6 times 0.
  expect([price > 0, before - countOf(player(), material)]).toEqual([true, 6 * price]);
});

test.each<[request: string, find: () => Promise<List>]>([
  [
    'receiveLevelGiftPrize',
    async () => within(await open('WelfarehallView', 2), WelfarehallLevelGiftView).itemList,
  ],
  [
    'reqSeventDayLoginGetRewar',
    async () => {
      player().props.loginDay = 7;
      // Asks for the state again, because the line above has changed it only on the server.
      Player.in!.hall.reqSeventDayLoginInfo();
      return (await open('ContinuousLoginView')).itemList;
    },
  ],
  [
    'receiveAchievementReachAward',
    async () => {
      player().props.achieveLevel = 5;
      await pass(600);
      // Closes the window that shows the new level.
      UI.in.closeOpenedUI();
      return (await open('TargetGrowRewardWindowView')).itemList;
    },
  ],
])(
  'quick taps on 领取 in three rows claim three rewards, although the claimed ones move away (%s)',
  async (request, find) => {
    const itemList = await find();
    await pass(1000);
    const sent: string[] = [];
    watchRequests(({ name }) => name === request && sent.push(name));
    world.lag = 60;
    // All three positions are measured before the first tap. Later taps therefore go to the old
    // places, although the rows may have moved by then.
    for (const { x, y } of [0, 1, 2].map(place => middleOf(row(itemList, place).getBtn))) {
      tapAt(screen.stage!, x, y);
      await pass(400);
    }
    world.lag = 0;
    // Compares the number of requests, since only requests with this name are recorded.
    expect(sent).toHaveLength(3);
  },
);

test('洗练 waits until the window shows the price for locking attributes', async () => {
  await hold([DRAWING, 5]);
  const { curPropList, clearBtn, exchangeBtn } = await openPage('RebirthView', 2);
  // Draws attributes and accepts them, so that no open offer is left when the locks are tapped.
  await tap(clearBtn, exchangeBtn);
  await pass(500);
  const pay = vi.spyOn(use('PlatformUtils')!, 'costInterface');
  // Spying on a method that is already spied on gives the same spy, so calls from before have to
  // be dropped.
  pay.mockClear();
  world.lag = 400;
  for (const place of [0, 1]) {
    tapOn(row(curPropList, place).checkBox);
    await pass(250);
    // Comes 250 ms after the lock was tapped. With a lag of 400 the window can't know the new
    // price yet, so the tap mustn't pay.
    tapOn(clearBtn);
  }
  await pass(2000);
  world.lag = 0;
  expect(pay).not.toHaveBeenCalled();
  // Unlocks the attributes again. Otherwise 洗练 would cost ingots in the next test.
  for (const place of [0, 1]) await tap(row(curPropList, place).checkBox);
});

/** Windows in which 替换 accepts a random result. */
const REPLACING: [
  accepting: string,
  drawing: string,
  find: () => Promise<[draw: Container, accept: Container]>,
][] = [
  [
    'replaceSlotAtts',
    'reincarnationClear',
    async () => {
      const { clearBtn, exchangeBtn } = await openPage('RebirthView', 2);
      return [clearBtn, exchangeBtn];
    },
  ],
  [
    'stoicSelectFmSlot',
    'stoicFmLvUp5',
    async () => {
      const { enchantFiveBtn, exchangeBtn } = await open('StoicEnchantWindowView');
      return [enchantFiveBtn, exchangeBtn];
    },
  ],
];

// The first name in each entry only labels the test. The requests counted are those of the draw.
test.each(REPLACING)('the next draw counts after a double tap on 替换 (%s)', async (_, request, find) => {
  await hold([DRAWING, 2], [ENCHANTING, 10]);
  const [draw, accept] = await find();
  await pass(1500);
  // Provides the result that the double tap accepts. It happens before the watch starts, so it
  // isn't counted.
  tapOn(draw);
  await pass(1500);
  const sent: string[] = [];
  watchRequests(({ name }) => name === request && sent.push(name));
  // Taps three times at positions measured beforehand: twice on 替换, then on the draw. The second
  // tap may find nothing left to accept, and it mustn't block the draw that follows.
  for (const { x, y } of [accept, accept, draw].map(middleOf)) {
    tapAt(screen.stage!, x, y);
    await pass(400);
  }
  expect(sent).toEqual([request]);
});

test('a second tap on the lock of an attribute does not unlock it if the lock has only just appeared', async () => {
  const { curPropList } = await openPage('RebirthView', 2);
  await pass(1000);
  const { checkBox } = row(curPropList, 2);
  // The test says nothing if the attribute was locked before, so this is checked along with the
  // result.
  const wasLocked = checkBox.selected;
  const { x, y } = middleOf(checkBox);
  world.lag = 400;
  // With a lag of 400, the lock appears shortly before the second tap at 450 ms. That tap has to
  // be ignored, or the attribute would end up unlocked. The longer wait lets all answers arrive.
  for (const ms of [450, 2000]) {
    tapAt(screen.stage!, x, y);
    await pass(ms);
  }
  world.lag = 0;
  expect([wasLocked, checkBox.selected]).toEqual([false, true]);
});

test.each([0, 1])(
  'taps on both buttons that sweep material dungeons only use the last free attempt (%i)',
  async first => {
    // One of the two free attempts is left in the first dungeon, and none in the others. Either
    // button could use it.
    useDungeons(1, 2, 2, 2, 2);
    const { list, sweepBtn } = await openPage('DungeonView', 0);
    await pass(1000);
    const places = [row(list).mopBtn, sweepBtn].map(middleOf);
    const { ingot } = player().props;
    world.lag = 400;
    // Runs through both orders: with `first` 0 the row's button comes before the one for all
    // dungeons, with 1 after it.
    for (const { x, y } of [places[first], places[1 - first]]) {
      tapAt(screen.stage!, x, y);
      // Shorter than the lag, so the second tap comes before the client knows that the free
      // attempt is gone.
      await pass(200);
    }
    await pass(2000);
    world.lag = 0;
    expect(ingot - player().props.ingot).toBe(0);
  },
);

test('the player can sweep a material dungeon again as soon as the server has answered', async () => {
  useDungeons(0, 0, 0, 0, 0);
  const { list } = await openPage('DungeonView', 0);
  await pass(1000);
  const { mopBtn } = row(list);
  tapOn(mopBtn);
  // Checked without any wait, since the button has to be blocked from the very moment of the tap.
  expect(isAwaiting(mopBtn)).toBe(true);
  await pass(300);
  expect(isAwaiting(mopBtn)).toBe(false);
});

/**
 * Windows and prompts that open without the player's doing. `arrive` opens one, `decline` finds
 * its button for refusing, and `request` is what a refusal sends.
 */
const arrivals: Record<string, { arrive: () => void; decline: () => Container; request: string }> = {
  'an invitation to a team': {
    arrive: () => player().client.onUndertownBeInvite(1, 1, 8, { rid: 8, name: '甲' }, 0),
    decline: () => (prompts()[0] as Dialog).cancelBtn,
    request: 'rejectUndertownInvite',
  },
  'a proposal': {
    arrive: () => player().client.onBeProposeMarry(8, '甲', 1),
    decline: () => view('FateWeddingProposeWindowView').panelBottomView.closeBtn,
    request: 'rejectMarry',
  },
  'the offer to double an award': {
    // The offer opens when the player taps the entrance of the dungeons.
    arrive: () => runFor(view('BagView'), () => SuccessPromoteWindow.pop_HaloDungeon([])),
    decline: () => view('SuccessPromoteWindow').panelBottomView.closeBtn,
    request: 'reqHaloDungeonAward',
  },
};

test.each(Object.entries(arrivals))(
  "a quick tap doesn't decline %s that has only just arrived",
  async (_, { arrive, decline, request }) => {
    const sent: string[] = [];
    watchRequests(({ name }) => name === request && sent.push(name));
    // The player is busy with a different window when the prompt arrives 50 ms later.
    tapOn(row((await open('BagView')).tabBar, 1));
    await pass(50);
    arrive();
    // The first tap comes 130 ms after the arrival and mustn't send anything. The second one, a
    // second later, is deliberate and has to send the request.
    for (const ms of [130, 1000]) {
      await pass(ms);
      // Looks for the button anew in each round, as the prompt may still be moving into place.
      const { x, y } = middleOf(decline());
      tapAt(screen.stage!, x, y);
      expect([ms, sent.length]).toEqual([ms, Number(ms > 130)]);
    }
  },
);

test.each<[string, arrive: () => unknown, find: () => DisplayObject]>([
  ['accepts a proposal', arrivals['a proposal'].arrive, () => view('FateWeddingProposeWindowView').agreeBtn],
  [
    'pays for a wedding gift',
    () => player().client.onMarryNotice(1, 8, '甲', 9, '乙'),
    () => view('FateWeddingBlessingWindowView').sendBtn2,
  ],
  [
    'pays for a revival',
    () => {
      // Closes the window in place of the real request, so that the loss of the button shows that
      // the tap has counted.
      const end = () => UI.in.closeUI('WorldBossReliveView');
      vi.spyOn(use('WorldBossCon')!, 'reqWorldBossRelive').mockImplementation(end);
      UI.in.openUI('WorldBossReliveView', { reliveTime: 30, moneyType: 2, moneyNumber: 10 });
    },
    () => view('WorldBossReliveView').reliveBtn,
  ],
  ['joins a team', arrivals['an invitation to a team'].arrive, () => (prompts()[0] as Dialog).sureBtn],
])('a player who goes on tapping only %s after a second', async (_, arrive, find) => {
  arrive();
  await pass(50);
  const button = find();
  // The taps keep going to this place, like those of a player who hasn't noticed the new window.
  const { x, y } = middleOf(button);
  // Counts the time since the button was found. Taps at 350 and 700 ms leave the window open, and
  // the one at 1050 ms is accepted, which takes the button off the stage.
  for (const ms of [350, 700, 1050]) {
    await pass(350);
    tapAt(screen.stage!, x, y);
    expect([ms, !!button.stage]).toEqual([ms, ms < 1000]);
  }
  // Removes what is left, so that the next case finds its own prompt.
  UI.in.closeOpenedUI();
});
