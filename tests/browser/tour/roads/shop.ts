import type { Road } from '../Road';
import type { Tourist } from '../Tourist';

type Step = (player: Tourist) => Promise<void>;

const SHOPS = { 100010: 'ShopIngotsView', 100030: 'ShopSocialView', 100040: 'ShopTournamentView' };
const [DAILY_RECHARGE, LEVEL_FUND, SMALL_OFFER, OPEN_GIFT] = [70_054, 70_056, 70_060, 70_063];
/** ID of the daily task to play two dungeons. */
const MATERIALS = 2;
/** Path of the current page in a window with tabs. */
const PAGE = 'viewStack.children[0]';
const [WELFARE, DAILIES, GROWTH, CHEST] = [70_051, 72_030, 90_080, 71_060];

/** Returns the sum of all currencies except gold, which changes during the fight. */
const PURSE = `classes.find('Data').getData('MoneyListData')
  .reduce((sum, { propName }) => sum + (propName === 'gold' ? 0 : classes.find('Player').in[propName] ?? 0), 0)`;
const held = (id: number) => `classes.find('BagItems').in.getItemNumByItemId(${id})`;

const pay = (player: Tourist) => player.pay();

/** Buys the first item of a shop, and checks that the player gets the item for the shown price. */
async function buy(player: Tourist, shop: string): Promise<void> {
  await player.tap(shop, 'page.itemList.rendererAt(0)');
  await player.sees('BuyItemWindow');
  const window = `classes.find('UI').in.getUI('BuyItemWindow')`;
  const id = await player.read<number>(`${window}.params.item.itemId`);
  const price = await player.read<string>(`${window}.costView.itemList.rendererAt(0).showNum.text`);
  const [before, purse] = [await player.read<number>(held(id)), await player.read<number>(PURSE)];
  await player.tap('BuyItemWindow', 'sureBtn');
  await player.until(`${shop}: item ${id}`, `${held(id)} > ${before}`);
  await player.until(`${shop}: ${price} less`, `${PURSE} === ${purse - Number(price)}`);
}

const shops: Step = async player => {
  for (const [funcId, shop] of Object.entries(SHOPS)) {
    await player.toCity();
    await player.tapIcon(Number(funcId));
    await buy(player, shop);
    await player.close(shop);
  }
};

/** Pays for the first time. This raises the VIP level and unlocks further offers. */
const recharge: Step = async player => {
  await player.toCity();
  await player.command('debug_setPlayerVipLevel', 0);
  await player.tap('HomeView', 'topMenuView.ingotBtn');
  await player.tap('FirstRechargeMainView', 'goodsList.rendererAt(0).chargeBtn');
  await pay(player);
  await player.until('VIP', `classes.find('Player').in.vipLevel > 0`);
  await player.tap('FirstRechargeMainView', 'getBtn');
  await player.toCity();
  await player.tapIcon(DAILY_RECHARGE);
  await player.tap('DailyRechargeView', 'getBtn');
  await player.tap('DailyRechargeView', 'closeBtn');
  await player.toCity();
  await player.tapIcon(LEVEL_FUND);
  await player.tap('FundView', `${PAGE}.buyBtn`);
  await pay(player);
  // Closes the window of a sign-in activity. It opens because the payment has unlocked the activity.
  await player.close('DynamicActivityView');
  await player.tap('FundView', `${PAGE}.itemList.rendererAt(0).getBtn`);
  await player.close('FundView');
  await player.toCity();
  await player.tapIcon(SMALL_OFFER);
  await player.tap('OneYuanView', 'buyBtn');
  await pay(player);
  await player.tap('OneYuanView', 'closeBtn');
  await player.toCity();
  await player.tapIcon(OPEN_GIFT);
  await player.close('OpenGiftView');
};

const days: Step = async player => {
  await player.toFight();
  for (const day of [1, 2]) {
    await player.tapIcon(WELFARE);
    await player.tap('WelfarehallView', 'viewStack.children[0].itemList.rendererAt(0).getBtn');
    await player.until(`signed on day ${day}`, `classes.find('Player').in.signDay === ${day}`);
    await player.close('WelfarehallView');
    await player.ask('clock?days=1');
    await player.until('the next day', `!classes.find('Player').in.signFlag`);
  }
};

/**
 * Completes a daily task and claims its reward, opens the list of missed prestige tasks, and fights in the mentor
 * dungeon.
 */
const duties: Step = async player => {
  await player.tapIcon(DAILIES);
  const list = `page.${PAGE}.itemList`;
  await player.sees('DailyActivityMainView');
  const place = await player.read<number>(
    `[...classes.find('UI').in.getUI('DailyActivityMainView').${list}.collection]
      .findIndex(({ taskId }) => taskId === ${MATERIALS})`,
  );
  await player.tap('DailyActivityMainView', `${list}.rendererAt(${place}).goBtn`);
  await player.tap('DungeonView', 'page.list.rendererAt(0).challageBtn');
  await player.sees('BattleResultView');
  await player.home();
  await player.visit('DungeonView', 'page.sweepBtn', 'GetRewardView');
  await player.close('DungeonView');
  await player.until('sixty monsters less', `classes.find('Player').in.dailyActive >= 20`);
  await player.tapIcon(DAILIES);
  const award = `page.${PAGE}.rewardList.rendererAt(0)`;
  await player.tap('DailyActivityMainView', award);
  await player.until(
    'the award',
    `classes.find('UI').in.getUI('DailyActivityMainView').${award}.receivedFlag.visible`,
  );
  await player.tap('DailyActivityMainView', 'tabBar.rendererAt(4)');
  await player.visit('DailyActivityMainView', 'page.findBackBtn', 'DailyPrestigeFindBackWindowView');
  await player.tap('DailyActivityMainView', 'tabBar.rendererAt(1)');
  await player.tap('DailyActivityMainView', 'page.goBtn');
  await player.tap('DailySectChallengeWindowView', 'challengeBtn');
  await player.sees('BattleResultView');
  await player.home();
  await player.close('DailyActivityMainView');
};

/** Logs in again after a night, and checks the rewards for the time offline. */
const night: Step = async player => {
  const gold = await player.read<number>(`classes.find('Player').in.gold`);
  await player.comeBack(() => player.ask('clock?hours=10'));
  await player.sees('OfflineRewardsView');
  const promised = await player.read<number>(
    `classes.find('UI').in.getUI('OfflineRewardsView').params.money`,
  );
  await player.until(`${promised} gold`, `classes.find('Player').in.gold >= ${gold + promised}`);
  await player.tap('OfflineRewardsView', 'sureBtn');
};

/** Opens the windows for VIP levels, achievements and the treasure chest. */
const others: Step = async player => {
  await player.tapOne('VipItem');
  await player.close('VipWindowView');
  await player.toCity();
  await player.tapIcon(GROWTH);
  await player.visit('TargetGrowStackView', 'rewardBtn', 'TargetGrowRewardWindowView');
  await player.tap('TargetGrowStackView', 'lookBtn');
  await player.sees('TargetGrowTipsView');
  await player.close('TargetGrowTipsView');
  await player.close('TargetGrowStackView');
  await player.toCity();
  await player.tapIcon(CHEST);
  await player.close('TreasureChestView');
};

export const play: Road = async player => {
  for (const step of [shops, recharge, days, duties, others, night]) await step(player);
};
