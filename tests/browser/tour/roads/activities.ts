import type { Road } from '../Road';
import type { Tourist } from '../Tourist';

const FIRST = 'itemList.rendererAt(0)';
const NIAN = 191;
const PAGE = 'tabSwitch.selectedView';

/**
 * Game features with an icon in the home city, the window that each icon opens, and the button to tap in the window.
 */
const SINGLE: readonly (readonly [funcId: number, window: string, button?: string])[] = [
  [70_058, 'ServerOpenView', `${FIRST}.getBtn`],
  [70_040, 'ContinuousLoginView'],
  [70_055, 'SurpriseTimeView', 'buyBtn'],
  [73_000, 'ElevenLoginView', 'redBagBtn'],
  [70_064, 'DoubleElevenGiftView', 'leftBuyBtn'],
  [71_090, 'DynamicFeedbackView'],
  [71_091, 'DynamicCycleRechargeView'],
  [71_085, 'DynamicLoginView'],
  [70_045, 'DynamicActivityView'],
  [71_082, 'DynamicSurpriseView', 'buyBtn'],
  [71_087, 'DynamicOneYuanView', 'buyBtn'],
  [71_088, 'DynamicOneYuanView2', 'leftBuyBtn'],
  [71_080, 'DynamicOneYuanView3', 'buyBtn'],
  [71_127, 'SlotMachineView', 'joystickCon'],
  [90_050, 'TurntableView', 'pages.selectedView.startBtn'],
  [10_125, 'SeekTreasureView', 'page.offer2.buyBtn'],
  [71_074, 'RevelationRankView'],
];

/**
 * Game features with an icon beside the fight. Their window has a tab for each activity. The buttons to tap are listed
 * by tab index.
 */
const GATHERED: readonly (readonly [
  funcId: number,
  window: string,
  buttons: Readonly<Record<number, string>>,
])[] = [
  [
    71_083,
    'DynamicActivityView',
    {
      ...{ 2: `${FIRST}.buyBtn`, 3: `${FIRST}.getBtn`, 4: `${FIRST}.getBtn`, 5: `${FIRST}.exchangeBtn` },
      ...{ 6: 'buyTenBtn', 7: 'startBtn', 8: 'buyOneBtn', 10: 'oneBtn', 11: 'getAllBtn' },
    },
  ],
  [
    70_059,
    'TimeLimitView',
    {
      ...{ 3: `${FIRST}.exchangeBtn`, 4: 'getBtn', 6: `${FIRST}.buyBtn`, 7: `${FIRST}.getBtn` },
      ...{ 8: `${FIRST}.getBtn`, 9: 'getBtn', 10: `${FIRST}.getBtn` },
    },
  ],
];

const WAYS_OUT = ['panelBottomView.closeBtn', 'closeBtn'];

/** Returns the player's ingots and items. Leaves out the item 101, because monsters drop it during the test. */
const HELD = `(({ ingot, bindIngot }, bag) => {
  const items = [1, 2].flatMap(page => [...bag.getAllItemsByPage(page)]).filter(({ id }) => id !== 101);
  return JSON.stringify([ingot, bindIngot, items.map(({ id, num }) => [id, num])]);
})(classes.find('Player').in, classes.find('BagItems').in)`;

/** Returns the label of the button that confirms a price. Returns undefined if no price has to be confirmed. */
const YES = `(function yes(it) {
  return it.visible && (/^确 ?定$/.test(it.label) ? it.label : it.children.map(yes).find(Boolean));
})(classes.find('core.App').stage)`;

async function closeAllBut(player: Tourist, ...stay: string[]): Promise<void> {
  for (let looks = 0; ; looks++) {
    const open = (await player.windows()).filter(name => !['MainView', 'HomeView', ...stay].includes(name));
    if (!open.length) return;
    const ways = open.flatMap(name => WAYS_OUT.map(part => [name, part] as const));
    const reached = await Promise.all(ways.map(way => player.reaches(...way)));
    const way = ways[reached.indexOf(true)];
    if (way) await player.tap(...way);
    // Only taps every second time, because the window may still be opening.
    else if (looks % 2) await player.tapOutside();
    else await player.page.waitForTimeout(600);
  }
}

/** Taps a button and checks that the player's items or ingots change. */
async function act(player: Tourist, window: string, button: string): Promise<void> {
  const before = await player.read<string>(HELD);
  await player.tap(window, button);
  await player.page.waitForTimeout(600);
  const shop = player.page.locator('.sandbox button[value=yes]');
  if (await shop.isVisible()) await shop.click();
  const yes = await player.read<string | undefined>(YES);
  if (yes) await player.tapOne('Button', `it.label === '${yes}'`);
  await player.until(`what ${window}, ${button} brings`, `${HELD} !== ${JSON.stringify(before)}`);
}

async function gathered(player: Tourist): Promise<void> {
  for (const [funcId, window, buttons] of GATHERED) {
    await player.tapIcon(funcId);
    await player.sees(window);
    for (const [tab, button] of Object.entries(buttons)) {
      // Selects the tab by code. A player would have to scroll to the tab first.
      await player.read(`void (classes.find('UI').in.getUI('${window}').tabList.selectedIndex = ${tab})`);
      await act(player, window, `${PAGE}.${button}`);
      await closeAllBut(player, window);
    }
    await closeAllBut(player);
  }
}

async function single(player: Tourist): Promise<void> {
  for (const [funcId, window, button] of SINGLE) {
    await player.toCity();
    await player.tapIcon(funcId);
    await player.sees(window);
    if (button) await act(player, window, button);
    await closeAllBut(player, 'HomeCityView');
  }
}

/** Fights against the beast of the new year's activity. */
async function nian(player: Tourist): Promise<void> {
  await player.ask(`clock?cycle=${NIAN}`);
  await player.toCity();
  await player.tapIcon(70_026);
  await player.visit('MonsterNianView', 'rankBtn', 'MonsterNianRankView');
  await player.tap('MonsterNianView', 'challengeBtn');
  await player.isIn('LinkBossRoom');
  await player.ask('clock?hours=0.5');
  await player.home();
}

/** Uses each kind of activity once. */
export const play: Road = async player => {
  await gathered(player);
  await single(player);
  await nian(player);
};
