/*
 * Drives one player through the main stage, the dungeon window, the limited challenge, two team
 * fights and both towers, one after the other. Each step continues in the window or room that the
 * step before has left, so the order can't be changed freely. The helpers share nothing but the
 * player: hall expects an open DungeonView and leaves it open for its caller to close, and tower
 * expects that the activity has been joined. Conditions are strings of game code, which read and
 * until evaluate.
 */
import type { Road } from '../Road';
import type { Tourist } from '../Tourist';

const CHALLENGE = 90_030;
/**
 * Each name is a prefix: DarkTower leads to DarkTowerRoom, DarkTowerStageView and
 * DarkTowerBossView, and is also the class that knows about the boss fight. The const assertion
 * keeps the literal names, so tower accepts no others.
 */
const TOWERS = [
  [62_081, 'DarkTower'],
  [62_083, 'SoulTower'],
] as const;
/**
 * Positions in the tab bar of DungeonView, counted from 0. The first tab has no name here, because
 * hall starts on it without turning the page.
 */
const [PERSONAL, TOWER, DREAM, ABYSS] = [1, 2, 3, 4];
const LAST_ROUND = `classes.find('Player').in.maxRoundId`;

/** Plays the main stage, dungeons for one player, team dungeons and towers. */
export const play: Road = async player => {
  await mainStage(player);
  await player.toCity();
  await player.tapNamed('ZC-RCAN');
  await hall(player);
  await player.close('DungeonView');

  await player.toCity();
  await player.tapIcon(CHALLENGE);
  // Selects the fifth round, because only every fifth round has a ranking.
  await player.tap('LimitedChallengeView', 'roundList.rendererAt(4)');
  await player.visit('LimitedChallengeView', 'rankBtn', 'LimitedChallengeWindow');
  // Goes back to the first round, because the challenge would otherwise start the selected fifth
  // one.
  await player.tap('LimitedChallengeView', 'roundList.rendererAt(0)');
  await player.tap('LimitedChallengeView', 'challengeBtn');
  await player.wins();
  await player.close('LimitedChallengeView');

  await player.toCity();
  await player.tap('HomeCityView', 'serverBtn.touchGrp');
  await player.tap('CrossServerHallView', 'page.joinCheckBox');
  await player.tap('CrossServerHallView', 'page.createTeamBtn');
  await player.tap('CrossServerHallView', 'page.challengeBtn');
  await player.tap('MainView', 'rewardPreBtn');
  await player.sees('RewardPreView');
  await player.tapOutside();
  await player.wins();

  await player.tap('CrossServerHallView', 'tabBar.rendererAt(1)');
  await player.tap('CrossServerHallView', 'page.enterButton');
  await player.tap('UnderTownRoomView', 'createTeamBtn');
  await player.tap('UnderTownRoomView', 'challengeBtn');
  await player.wins();
  await player.close('UnderTownRoomView');

  for (const [funcId, name] of TOWERS) {
    await player.joinActivity(funcId);
    await tower(player, name);
  }
};

async function mainStage(player: Tourist): Promise<void> {
  await player.tapNamed('DT');
  await player.tap('StageMapView', 'chapterList.rendererAt(0)');
  await player.sees('StageMapWindowView');
  await player.tapOutside();
  await player.tap('StageMapView', 'chapterList.rendererAt(1)');
  await player.sees('StageHelpFailWindowView');
  await player.tapOutside();
  await player.tap('StageMapView', 'closeBtn');

  // Reads the round before the fight, because until needs a fixed number to compare with: after
  // round 7 it waits for a value above 7. Read after the victory, the number could already be the
  // new one.
  const round = await player.read(LAST_ROUND);
  await player.tapNamed('ZJM-TZGQAN');
  await player.visit('StageHelpView', 'rankBtn', 'StageHelpRankView');
  await player.tap('StageHelpView', 'helpBtn');
  await player.tap('StageHelpWindowView', 'worldBtn');
  await player.tap('StageHelpView', 'challengeBtn');
  await player.until('the next round', `${LAST_ROUND} > ${round}`);
}

/** Plays the dungeons for single players on all pages of the dungeon window. */
async function hall(player: Tourist): Promise<void> {
  await player.tap('DungeonView', 'page.list.rendererAt(0).starList');
  await player.sees('DungeonMaterialInfoView');
  await player.tapOutside();

  const turnTo = (page: number) => player.tap('DungeonView', `tabBar.rendererAt(${page})`);
  await turnTo(PERSONAL);
  // True as soon as one of the bosses is marked as killed. It's used in both directions: first to
  // see the kill, then, negated, to see the reset on the next day.
  const beaten = `classes.find('BossPerCon').in.normalBossPersonalInfoArr.some(boss => boss.isKilled)`;
  // Selects the third boss, because the first two require a monthly card.
  await player.tap('DungeonView', 'page.bossList.rendererAt(2).challengeBtn');
  await player.wins();
  // The kill must be registered before the clock moves. Otherwise the negated condition could hold
  // at once and prove nothing about the new day.
  await player.until('no more of him today', beaten);
  await player.ask('clock?days=1');
  await player.until('the next day', `!${beaten}`);

  await turnTo(TOWER);
  await player.tap('DungeonView', 'page.oneStageBtn');
  await player.tap('DungeonOneStageView', 'sureBtn');
  await player.tap('DungeonView', 'page.challageBtn');
  await player.wins(true);
  await player.visit('DungeonView', 'page.rankLab', 'DungeonTowerRankView');

  await turnTo(DREAM);
  await player.tap('DungeonView', 'page.oneStageBtn');
  await player.tap('DungeonOneStageView', 'sureBtn');
  await player.tap('DungeonView', 'page.challengeBtn');
  await player.wins(true);
  await player.visit('DungeonView', 'page.rankBtn', 'DungeonDreamRankView');
  await player.tap('DungeonView', 'page.boxList.rendererAt(2)');
  await player.tap('DungeonDreamBoxWindow', 'closeBtn');

  await turnTo(ABYSS);
  await player.visit('DungeonView', 'page.oneStageBtn', 'GetRewardView');
  await player.visit('DungeonView', 'page.lookBtn', 'DungeonAbyssRankView');
  await player.tap('DungeonView', 'page.rewardItemList.rendererAt(2).item');
  await player.tap('DungeonAbyssRewardView', 'sureBtn');
  // Gives up the fight, which counts as a defeat, and tries again.
  await player.tap('DungeonView', 'page.challengeBtn');
  await player.isIn('AbyssDungeonRoom');
  await player.tap('MainView', 'backBtn');
  await player.loses();
  await player.tap('DungeonView', 'page.challengeBtn');
  await player.wins(true);
}

/** Enters a tower and challenges a boss. */
async function tower(player: Tourist, name: (typeof TOWERS)[number][1]): Promise<void> {
  await player.isIn(`${name}Room`);
  await player.tapNamed('switchBtn');
  await player.close(`${name}StageView`);
  await player.tapNamed('challengeBtn');
  await player.tap(`${name}BossView`, 'bossList.rendererAt(0).challengeBtn');
  const fights = `classes.find('${name}').in.inBoss`;
  // Waits for the start of the fight first, because the flag is also false before it, and the wait
  // for the end would then pass immediately.
  await player.until('the boss', fights);
  await player.until('his end', `!${fights}`);
  await player.tapNamed('addBtn');
  await player.tap(`${name}UseItemView`, 'useBtn');
  await player.tapOutside();
  await player.tap('MainView', 'backBtn');
  await player.tap(`${name}BagView`, 'quitAndTakeBtn');
  await player.home();
}
