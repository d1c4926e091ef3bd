import type { Road } from '../Road';
import type { Tourist } from '../Tourist';

const [ENCOUNTERS, DUELS, ESCORT, KING_HONOR, PASSION] = [61_020, 61_050, 70_011, 70_017, 70_018];
/** IDs of scheduled activities. The game feature and the schedule of an activity have the same ID. */
const [OVERLORD, EXAM, CAMPS, MELEE] = [70_020, 70_013, 62_071, 70_015];
const [APPLICATIONS, STAGES] = [61_040, 61_041];
const ROOM = `classes.find('SceneManager').in.room?.$className`;
/** True while the game asks whether the player wants to join a team. */
const ASKED = `(function isAsked(it) {
  return it.visible && (it.label === '否' || it.children.some(isAsked));
})(classes.find('core.App').stage)`;
const NODE_IS_OPEN = `classes.find('UI').in.isOpen('ThreeNodeView')`;
const GUARDS_SHOW = `${NODE_IS_OPEN} && classes.find('UI').in.getUI('ThreeNodeView').guardGrp?.visible`;
/** Returns the position of an enemy fort on the screen. */
const FORT = `(city => {
  const own = city.getAgentByRid(classes.find('Player').in.rid);
  const isForeign = ({ nodeId, attackType }) =>
    attackType === 2 && city.getGuardTeamByNode(nodeId)?.memberList[0].side !== own.side;
  return city.cnodeList.filter(isForeign).map(({ guise }) => guise.toGlobal({ x: 0, y: -60 }))
    .find(({ x, y }) => x > 60 && x < 690 && y > 60 && y < 860);
})(classes.find('SceneManager').in.city)`;

async function encounter(player: Tourist): Promise<void> {
  await player.joinActivity(ENCOUNTERS);
  await player.visit('EncounterBattleStackView', 'rewardBtn', 'EncounterBattleRewardWindow');
  await player.tap('EncounterBattleStackView', 'enemyList.rendererAt(0).challengeBtn');
  await player.isIn('EncounterRoom');
  await player.home();
  await player.close('EncounterBattleStackView');
}

async function duelKing(player: Tourist): Promise<void> {
  await player.joinActivity(DUELS);
  for (const [button, window] of [
    ['rankBtn', 'DuelKingRankView'],
    ['recordBtn', 'DuelKingRecordView'],
    ['rewardBtn', 'DuelKingSettlementView'],
  ] as const) {
    await player.visit('DuelKingMainView', button, window);
  }
  await player.tap('DuelKingMainView', 'enemyList.rendererAt(4)');
  await player.isIn('KingRoom');
  await player.home();
  await player.close('DuelKingMainView');
}

async function escort(player: Tourist): Promise<void> {
  await player.joinActivity(ESCORT);
  await player.tap('BodyguardShowView', 'goProtectBtn');
  await player.tap('BodyguardMainView', 'refreshBtn');
  await player.tap('BodyguardMainView', 'protectBtn');
  await player.until('his car to go', `classes.find('BodyguardCon').in.viewGetData().isProtecting`);
  await player.ask('clock?hours=1');
  await player.tap('BodyguardProtectRewardView', 'getBtn');
  await player.until('his pay', `classes.find('BodyguardCon').in.isClaim`);
  await player.tap('BodyguardShowView', 'backBtn');
}

/** The two players fight each other, and both see the same result. */
async function kingHonor(player: Tourist, friend: Tourist): Promise<void> {
  const both = [player, friend];
  // A line-up needs a companion of each kind.
  for (const each of both) await each.command('debug_company');
  for (const each of both) {
    await each.joinActivity(KING_HONOR);
    await each.tap('CrossServerHonorStackView', 'challengeBtn');
  }
  for (const each of both) await each.tap('HonorStackView', 'matchBtn');
  for (const each of both) await each.isIn('KingHonorRoom');
  for (const each of both) await each.home();
  const wins = await Promise.all(
    both.map(each => each.read<number>(`classes.find('KingHonor').in.myRank.winTimes`)),
  );
  if (wins[0]! + wins[1]! !== 1) throw new Error(`They have won ${wins} of one fight`);
  for (const each of both) {
    await each.close('HonorStackView');
    await each.close('CrossServerHonorStackView');
  }
}

/** Enters the tournament, and places a bet when eight players are left. */
async function onePunch(player: Tourist): Promise<void> {
  await player.ask(`clock?cycle=${APPLICATIONS}`);
  await player.joinActivity(APPLICATIONS);
  const page = 'viewStack.children.find(page => page.visible)';
  await player.tap('OnePunchStackView', `${page}.applyBtn`);
  for (const stage of [2, 3, 4]) {
    // Waits, because the schedule doesn't return the next stage during the first second of the current stage.
    await player.page.waitForTimeout(1500);
    await player.ask(`clock?cycle=${STAGES}`);
    await player.until(
      `stage ${stage}`,
      `(mode => (mode.reqFighterMathInfo(), mode.states === ${stage}))(classes.find('FighterMathCon').in)`,
    );
  }
  await player.tap('OnePunchStackView', `${page}.betBtn_13`);
  await player.tap('OnePunchBetWindow', 'betList.rendererAt(0).betBtn');
  await player.until('his stake', `classes.find('FighterMathCon').in.isBookmaked`);
  await player.close('OnePunchBetWindow');
  await player.close('OnePunchStackView');
}

async function exam(player: Tourist): Promise<void> {
  await player.ask(`clock?cycle=${EXAM}`);
  await player.joinActivity(EXAM);
  await player.tap('ImperialExamMainView', 'optionList.rendererAt(0)');
  await player.visit('ImperialExamMainView', 'rankLinkBtn', 'ImperialExamRankView');
  await player.close('ImperialExamMainView');
}

async function overlord(player: Tourist): Promise<void> {
  await player.ask(`clock?cycle=${OVERLORD}`);
  await player.toCity();
  await player.tapIcon(OVERLORD);
  await player.tap('OverLordView', 'challengeBtn');
  await player.isIn('OverlordRoom');
  await player.home();
  await player.visit('OverLordView', 'recordBtn', 'OverLordRecordView');
  await player.close('OverLordView');
}

const inCity = (city: string) => `classes.find('SceneManager').in.city?.$className === '${city}'`;

/** Waits for the end of the fight, then leaves the activity and returns to the main stage. */
async function leave(player: Tourist): Promise<void> {
  await player.until('the end of the fight', `!classes.find('SceneManager').in.room`);
  await player.tap('MainView', 'backBtn');
  await player.home();
}

/** Attacks a fort of a different camp. */
async function camps(player: Tourist): Promise<void> {
  await player.ask(`clock?cycle=${CAMPS}`);
  await player.joinActivity(CAMPS);
  await player.until('the camps', inCity('ThreeCity'));
  await player.tap('ThreeNodeView', 'createBtn');
  await player.close('ThreeNodeView');
  // The attack is repeated, because other players can attack the same fort first, or fight the player on the way.
  for (let tries = 0; tries < 30 && (await player.read(ROOM)) !== 'ThreeRoom'; tries++) {
    const fort = await player.read<{ x: number; y: number } | undefined>(FORT);
    if (await player.read(ASKED)) await player.tapOne('Button', `it.label === '否'`);
    else if (await player.read(GUARDS_SHOW)) await player.tap('ThreeNodeView', 'attackBtn');
    // Closes the window of the player's own camp. It opens when other players have defeated the player on the way.
    else if (await player.read(NODE_IS_OPEN)) await player.close('ThreeNodeView');
    else if (fort) await player.page.touchscreen.tap(fort.x, fort.y);
    await player.page.waitForTimeout(2000);
  }
  await player.isIn('ThreeRoom');
  await player.until('the end of the fight', `!classes.find('SceneManager').in.room`);
  if (await player.read(NODE_IS_OPEN)) await player.close('ThreeNodeView');
  await leave(player);
}

async function melee(player: Tourist): Promise<void> {
  await player.ask(`clock?cycle=${MELEE}`);
  await player.joinActivity(MELEE);
  await player.until('the battleground', inCity('TroubledBattleGroundCity'));
  await player.visit('MainView', 'scoreRankBtn', 'TroubledBattleScoreRankView');
  // Attacks a guard, because guards don't move.
  await player.tapOne('BattlePlayerListTabView', 'it.itemIndex === 1');
  await player.tapOne('BattlePlayerListItemView', 'it.itemIndex === 0');
  await player.isIn('TroubledBattleNpcRoom');
  await leave(player);
}

async function passion(player: Tourist): Promise<void> {
  await player.joinActivity(PASSION);
  await player.until('the chat', inCity('BubblePointCity'));
  // Starts with the fourth player of the list, because the first three have a seat. If a player refuses the fight,
  // challenges the next one.
  for (let place = 3; place < 5 && (await player.read(ROOM)) !== 'PKRoom'; place++) {
    await player.tapOne('PassionPlayerListItem', `it.itemIndex === ${place}`);
    await player.tapOne('Button', `it.label === '切磋'`);
    await player.page.waitForTimeout(6000);
  }
  await player.isIn('PKRoom');
  await leave(player);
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
