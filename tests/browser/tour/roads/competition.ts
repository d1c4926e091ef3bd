import type { Road } from '../Road';
import type { Tourist } from '../Tourist';

const [DAILY, TIMED] = [0, 1];
const HALL = `classes.find('UI').in.getUI('ActivityHallView')`;
const OVERLORD = 70_020;
const EXAM = 70_013;
const [APPLICATIONS, STAGES] = [61_040, 61_041];
const CAMPS = 62_070;
const MELEE = 70_015;

const close = (player: Tourist, window: string) => player.tap(window, 'panelBottomView.closeBtn');

async function toCity(player: Tourist): Promise<void> {
  await player.home();
  if (!(await player.read(`classes.find('UI').in.isOpen('HomeCityView')`))) await player.tapNamed('ZCAN');
}

/** By the hall of activities, from the home screen. */
async function go(player: Tourist, tab: number, id: number): Promise<void> {
  await toCity(player);
  await player.tap('HomeCityView', 'activityBtn.touchGrp');
  await player.tap('ActivityHallView', `tabBar.rendererAt(${tab})`);
  const row = `page.itemList.children.find(row => row.data.id === ${id})`;
  // A swipe.
  await player.read(`(({ page }) => {
    const list = page.itemList;
    list.scrollV = [...list.collection].findIndex(({ id }) => id === ${id}) * list.rendererAt(0).height;
  })(${HALL})`);
  await player.tap('ActivityHallView', `${row}.linkBtn`);
}

async function encounter(player: Tourist): Promise<void> {
  await go(player, DAILY, 61_020);
  await player.tap('EncounterBattleStackView', 'rewardBtn');
  await close(player, 'EncounterBattleRewardWindow');
  await player.tap('EncounterBattleStackView', 'enemyList.rendererAt(0).challengeBtn');
  await player.isIn('EncounterRoom');
  await player.home();
  await close(player, 'EncounterBattleStackView');
}

async function duelKing(player: Tourist): Promise<void> {
  await go(player, DAILY, 61_050);
  for (const [button, window] of [
    ['rankBtn', 'DuelKingRankView'],
    ['recordBtn', 'DuelKingRecordView'],
    ['rewardBtn', 'DuelKingSettlementView'],
  ] as const) {
    await player.tap('DuelKingMainView', button);
    await close(player, window);
  }
  await player.tap('DuelKingMainView', 'enemyList.rendererAt(4)');
  await player.isIn('KingRoom');
  await player.home();
  await close(player, 'DuelKingMainView');
}

async function escort(player: Tourist): Promise<void> {
  await go(player, DAILY, 70_011);
  await player.tap('BodyguardShowView', 'goProtectBtn');
  await player.tap('BodyguardMainView', 'refreshBtn');
  await player.tap('BodyguardMainView', 'protectBtn');
  await player.until('his car to go', `classes.find('BodyguardCon').in.viewGetData().isProtecting`);
  await player.ask('clock?hours=1');
  await player.tap('BodyguardProtectRewardView', 'getBtn');
  await player.until('his pay', `classes.find('BodyguardCon').in.isClaim`);
  await player.tap('BodyguardShowView', 'backBtn');
}

/** Both are matched with each other, and see the same end. */
async function kingHonor(player: Tourist, friend: Tourist): Promise<void> {
  const both = [player, friend];
  for (const each of both) {
    await go(each, TIMED, 1007);
    await each.tap('CrossServerHonorStackView', 'challengeBtn');
  }
  for (const each of both) await each.tap('HonorStackView', 'matchBtn');
  for (const each of both) await each.isIn('KingHonorRoom');
  for (const each of both) await each.home();
}

async function onePunch(player: Tourist): Promise<void> {
  await player.ask(`clock?cycle=${APPLICATIONS}`);
  await go(player, TIMED, 61_040);
  await player.tap('OnePunchStackView', 'viewStack.children.find(page => page.visible).applyBtn');
  await player.ask(`clock?cycle=${STAGES}`);
}

async function exam(player: Tourist): Promise<void> {
  await player.ask(`clock?cycle=${EXAM}`);
  await go(player, TIMED, 1013);
  await player.tap('ImperialExamMainView', 'optionList.rendererAt(0)');
}

async function overlord(player: Tourist): Promise<void> {
  await player.ask(`clock?cycle=${OVERLORD}`);
  await toCity(player);
  await player.tapIcon(OVERLORD);
  await player.tap('OverLordView', 'challengeBtn');
  await player.isIn('OverlordRoom');
  await player.home();
}

async function camps(player: Tourist): Promise<void> {
  await player.ask(`clock?cycle=${CAMPS}`);
  await go(player, TIMED, 1020);
  await player.isIn('ThreeCity');
}

async function melee(player: Tourist): Promise<void> {
  await player.ask(`clock?cycle=${MELEE}`);
  await go(player, TIMED, 1004);
}

async function passion(player: Tourist): Promise<void> {
  await go(player, DAILY, 1018);
}

export const play: Road = async (player, arrive) => {
  await encounter(player);
  await duelKing(player);
  await escort(player);
  await kingHonor(player, await arrive('rival'));
  await overlord(player);
  await exam(player);
  await onePunch(player);
  await passion(player);
  await melee(player);
  await camps(player);
};
