/*
 * Takes two players through one long session on a built game with a server of its own. The steps
 * build on each other: each starts from the window, the money or the day that the previous one
 * left. Where the game would make players wait, the test moves the server's clock. Conditions are
 * expressions that run in a player's page, and faults are compared once at the end.
 */
import { type Browser, chromium } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, test } from 'vitest';
import { startGame } from './startGame';
import { Tourist } from './tour/Tourist';

const WORLD_BOSS = 60_030;
/**
 * Runs in the page and gives the names in the boss's damage ranking.
 */
const RANKED = `classes.find('WorldBossCon').in.items.get(1).getRankList().map(({ name }) => name)`;

/**
 * Stays undefined if there is no browser; the test skips itself by this.
 */
let game: Awaited<ReturnType<typeof startGame>> | undefined;
let browser: Browser;
const players: Tourist[] = [];

/**
 * Needs the browser and the game from `beforeAll`. Each player is added to `players`, so that
 * `afterAll` also finds those of a test that failed halfway.
 */
async function arrive(name: string): Promise<Tourist> {
  const player = await Tourist.arrive(browser, game!.address, name);
  players.push(player);
  return player;
}

beforeAll(async () => {
  if (!inject('address')) return;
  browser = await chromium.connect(inject('browser'));
  game = await startGame({ built: true });
});

// The players leave before the server stops, so that their pages don't lose a running connection.
afterAll(async () => {
  for (const player of players) await player.leave();
  await game?.stop();
});

test('two players can buy ingots, raise a pet, and fight in dungeons, against a world boss and as a team', async ({
  skip,
}) => {
  if (!game) skip('no Chromium');
  // The calls run one after the other, so the friend arrives only when the player is there.
  const [player, friend] = [await arrive('player'), await arrive('friend')];

  // The player buys ingots, claims the gift for the first payment, and raises a pet.
  const ingots = await player.read(`classes.find('Player').in.ingot`);
  await player.tap('MainView', 'ingotBtn');
  await player.tap('FirstRechargeMainView', 'goodsList.rendererAt(0).chargeBtn');
  await player.pay();
  // Compares with the amount from before the purchase, so the test needn't know how many ingots
  // the goods bring.
  await player.until('his ingots', `classes.find('Player').in.ingot > ${ingots}`);
  await player.tap('FirstRechargeMainView', 'getBtn');
  await player.until('the present', `!classes.find('UI').in.isOpen('FirstRechargeMainView')`);
  await player.tap('HomeView', 'bottomMenuView.tabBar.rendererAt(4)');
  await player.tap('AssitBattleEntryView', 'tabBar.rendererAt(0)');
  await player.tap('PetMainView', 'page.activateBtn');
  await player.tap('ShareView', 'hintTxt');
  await player.tap('PetMainView', 'page.autoUpLevelBtn');
  await player.until('the pet to grow', `classes.find('PetCon').in.petSysInfo.getPetInfoById(1).level > 1`);
  await player.close('PetMainView');

  // Material dungeons allow ten fights per day.
  const entries = `classes.find('DungeonCon').in.materialList[0].getRemainTimes()`;
  await player.toCity();
  await player.tapNamed('ZC-RCAN');
  await player.tap('DungeonView', 'page.list.rendererAt(0).challageBtn');
  await player.sees('BattleResultView');
  await player.home();
  // One fight leaves 9 of the 10 entries. The sweep below uses another, which leaves 8, and the
  // next day restores all 10.
  expect(await player.read(entries)).toBe(9);
  await player.tap('DungeonView', 'page.sweepBtn');
  await player.close('GetRewardView');
  expect(await player.read(entries)).toBe(8);
  await player.ask('clock?days=1');
  await player.until('the next day', `${entries} === 10`);
  await player.close('DungeonView');

  // Both players fight against the world boss until its time is over.
  await player.ask(`clock?cycle=${WORLD_BOSS}`);
  const hunters = [player, friend];
  for (const hunter of hunters) {
    await hunter.tapNamed('worldBossBtn');
    await hunter.tap('WorldBossView', 'challengeBtn');
  }
  // A separate loop, so that both have tapped the challenge before the test waits for either to be
  // in the room.
  for (const hunter of hunters) await hunter.isIn('WorldRoom');
  // The names are read from the game and later put into the page's expression as a JSON array.
  const names = await Promise.all(
    hunters.map(hunter => hunter.read<string>(`classes.find('Player').in.name`)),
  );
  // Waits until both players are in the damage ranking.
  await player.until(
    'both among the hunters',
    `${JSON.stringify(names)}.every(name => ${RANKED}.includes(name))`,
  );
  // Moves the clock to 12 seconds after the boss has left. At the full hour, the next boss clears the ranking.
  const minute = await player.read<number>(`classes.find('core.DateUtils').serverNow / 60_000 % 60`);
  // At minute 40, for example, this adds 15.2 / 60 hours, which leads to minute 55.2, or 12
  // seconds after minute 55.
  await player.ask(`clock?hours=${(55.2 - minute) / 60}`);
  for (const hunter of hunters) await hunter.home();
  await player.tap('WorldBossView', 'damageRankBtn');
  await player.sees('WorldBossDamageRankView');
  // Other texts may be in the window, and the order of the two names doesn't matter.
  expect(await player.texts('WorldBossDamageRankView')).toEqual(expect.arrayContaining(names));
  await player.tapOutside();
  await player.close('WorldBossView');
  await player.tapNamed('mailBtn');
  await player.sees('MailView');
  expect(await player.texts('MailView')).toContain('撼山鬼王讨伐奖励');
  await player.tap('MailView', 'getAllBtn');
  // The count must have dropped to 0, so every mail's reward has to be claimed, not just the
  // boss's.
  await player.until('the reward', `!classes.find('MailCon').in.numOfUnreceived`);
  await player.close('MailView');

  // The player fights in a team with two simulated players.
  await player.toCity();
  await player.tap('HomeCityView', 'serverBtn.touchGrp');
  await player.tap('CrossServerHallView', 'page.joinCheckBox');
  await player.tap('CrossServerHallView', 'page.tweenListView.itemList.rendererAt(0)');
  await player.tap('CrossServerHallView', 'page.createTeamBtn');
  await player.isIn('TeamDungeonRoom');
  await player.wins();
  // Comparing the three lists at once shows the faults of both players and the server's messages
  // together if one of them isn't empty.
  expect([player.faults, friend.faults, game!.log]).toEqual([[], [], []]);
});
