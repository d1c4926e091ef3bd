import type { Road } from '../Road';
import type { Tourist } from '../Tourist';

const [SPECIAL, DEMONS, OUTSIDE] = [62_030, 62_080, 62_082];
/** IDs of scheduled activities. The game feature and the schedule of an activity have the same ID. */
const [WORLD, SCRAMBLE, HUNT, ALL_SERVERS] = [60_030, 60_080, 70_019, 70_014];
/** Score against the world boss for which the player gets the first box on the next day. */
const BOX = 50;
const BLOODY_PAGE = 2;
/** Index of a wanted order that has to be bought. The order at index 0 is free, but isn't available at first. */
const BOUGHT = 1;

/** Plays all kinds of boss fights: alone, in a team, and in competition with other players. */
export const play: Road = async player => {
  await player.toCity();
  await player.tapIcon(SPECIAL);
  await player.tap('SpecialBossView', 'displayGrp');
  await player.sees('SpecialBossIntView');
  await player.tapOutside();
  await player.tap('SpecialBossView', 'challengeBtn');
  await player.wins();
  await player.close('SpecialBossView');

  await wanted(player);
  await bloodyBattle(player);
  await demons(player);

  await player.joinActivity(OUTSIDE);
  await player.visit('OutSideView', 'switchBtn', 'OutSideSwitchView');
  await player.tapNamed('WYZD-TZBOSS:1,5');
  await player.wins();
  await player.close('OutSideView');

  await worldBoss(player);

  await comeInTime(player, SCRAMBLE);
  await player.visit('ScrambleBossStackView', 'bagBtn', 'ScrambleBossBagView');
  // The boss map opens on its last page, where this boss is visible.
  await player.tap('ScrambleBossStackView', 'bossList.rendererAt(6).enterBtn');
  await player.tap('ScrambleBossWindowView', 'challengeBtn');
  await player.wins();
  await player.close('ScrambleBossStackView');

  await comeInTime(player, HUNT);
  await player.isIn('BossBefailRoom');
  await player.tapNamed('lookBtn');
  await player.sees('BossExtraRewardPreView');
  await player.tapOutside();
  await player.tap('MainView', 'backBtn');
  await player.home();

  await bossOfAllServers(player);
};

async function comeInTime(player: Tourist, funcId: number): Promise<void> {
  await player.ask(`clock?cycle=${funcId}`);
  await player.joinActivity(funcId);
}

async function wanted(player: Tourist): Promise<void> {
  await player.toCity();
  await player.tap('HomeCityView', 'wantedBtn.touchGrp');
  await player.tap('WantedOrderMainView', 'page.timesBtn');
  await player.sees('WantedTimesItemTip');
  await player.tapOutside();
  await player.tap('WantedOrderMainView', `page.orderList.rendererAt(${BOUGHT})`);
  await player.tap('WantedOrderMainView', 'page.myList.rendererAt(0)');
  await player.tap('WantedPublishView', 'memberList.rendererAt(1).inviteBtn');
  await player.tap('WantedInviteWindowView', 'inviteBtn');
  await player.close('WantedFriendListWindowView');
  // The button that starts the fight is locked for some seconds, so that other players can join.
  const label = `classes.find('UI').in.getUI('WantedPublishView').challengeBtn.label`;
  await player.until('the button to be free', `!/\\d/.test(${label})`);
  await player.tap('WantedPublishView', 'challengeBtn');
  // The window with the result of the fight doesn't close automatically.
  await player.tap('BattleResultView', 'wantedView.getBtn');
  await player.home();
  await player.close('WantedOrderMainView');
}

async function bloodyBattle(player: Tourist): Promise<void> {
  await player.toCity();
  await player.tap('HomeCityView', 'serverBtn.touchGrp');
  await player.tap('CrossServerHallView', `tabBar.rendererAt(${BLOODY_PAGE})`);
  await player.tap('CrossServerHallView', 'page.itemList.rendererAt(0).enterBtn');
  await player.tap('BossBloodyRoomView', 'createTeamBtn');
  await player.tap('BossBloodyRoomView', 'challengeBtn');
  await player.wins();
  await player.tap('BossBloodyRoomView', 'dungeonInfoList.rendererAt(0).openBtn');
  await player.tap('BossBloodyOpenBoxView', 'openBtn');
  await player.until('its end', `!classes.find('UI').in.isOpen('BossBloodyOpenBoxView')`);
  await player.close('BossBloodyRoomView');
}

/** Starts the demon slaying, calls the boss of the demons, and claims the experience after an hour. */
async function demons(player: Tourist): Promise<void> {
  await player.joinActivity(DEMONS);
  await player.tap('DemonSlayMainView', 'goBtn');
  await player.isIn('CutSoulRoom');
  await player.tapNamed('challengeBtn');
  await player.tapNamed('callBtn');
  await player.tap('DemonSlayRewardView', 'sureBtn');
  await player.ask('clock?hours=1');
  await player.tapNamed('receiveBtn');
  await player.tapNamed('sureBtn');
  await player.tap('MainView', 'backBtn');
  await player.home();
}

async function worldBoss(player: Tourist): Promise<void> {
  await player.ask(`clock?cycle=${WORLD}`);
  await player.tapNamed('worldBossBtn');
  await player.visit('WorldBossView', 'rankBtn', 'WorldBossRankRewardView');
  await player.tap('WorldBossView', 'damageRankBtn');
  await player.sees('WorldBossDamageRankView');
  await player.tapOutside();
  await player.tap('WorldBossView', 'lookBtn');
  await player.tap('WorldBossScoreRewardView', 'tierList.rendererAt(1).lookBtn');
  await player.sees('WorldBossScoreRewardTipView');
  await player.tapOutside();
  await player.close('WorldBossScoreRewardView');
  await player.tap('WorldBossView', 'challengeBtn');
  await player.isIn('WorldRoom');
  await player.until('points for a box', `classes.find('Player').in.worldBossPoint >= ${BOX}`);
  await player.tap('MainView', 'backBtn');
  await player.home();
  await player.close('WorldBossView');
  await player.ask('clock?days=1');
  await player.tapNamed('worldBossBtn');
  await player.tap('WorldBossGetRewardView', 'getBtn');
  await player.close('WorldBossView');
}

/** Fights against the boss of all servers. The player needs a guild, and has to defeat the boss's guard first. */
async function bossOfAllServers(player: Tourist): Promise<void> {
  await player.toCity();
  await player.tap('HomeCityView', 'partyBtn.touchGrp');
  await player.tap('GuildCreateView', 'createBtn');
  await player.tap('GuildCreateWindow', 'nameInput');
  await player.page.keyboard.type('听潮帮');
  await player.tap('GuildCreateWindow', 'createBtn');
  await player.close('GuildView');

  await comeInTime(player, ALL_SERVERS);
  for (const [button, window] of [
    ['rewardBtn', 'CrossServerBossRewardView'],
    ['rankBtn', 'CrossServerBossHurtRank'],
  ] as const) {
    await player.visit('CrossServerBossStackView', button, window);
  }
  await player.tap('CrossServerBossStackView', 'challengeBtn');
  await player.until('the city', `classes.find('SceneManager').in.city?.$className === 'CrossBossCity'`);
  await player.tapOne('CrossServerHurtRankItem', 'it.data?.rank === 1');
  await player.close('CrossServerBossPlayerInfoView');
  // Moves the clock forward to skip the minute before the fight.
  await player.ask('clock?hours=0.05');
  await player.tapNamed('autoFightBtn');
  await player.isIn('CrossBossRoom');
  await player.ask('clock?hours=1');
  await player.home();
}
