// What the parts of the game tell one another: a name for each code of the bus, in the order of the codes. What an event
// carries is declared where it is raised. New features need no code: they declare a word of their own. "Only from
// outside" says that nothing here raises it: an extension or a channel's page may.

/** The player's `icon` has changed. */
export const iconChanged = 'c2';

/** The player's `name` has changed. */
export const nameChanged = 'c3';

/** The player's `iosPayLv` has changed. */
export const iosPayLvChanged = 'c4';

/** The player's `sex` has changed. */
export const sexChanged = 'c5';

/** The player's `level` has changed. */
export const levelChanged = 'c6';

/** The player's `grade` has changed. */
export const gradeChanged = 'c7';

/** The player's power has changed. */
export const powerChanged = 'c8';

/** The player's `vipLevel` has changed. */
export const vipLevelChanged = 'c9';

/** The player's `exp` has changed. */
export const expChanged = 'c10';

/** He has more or less of a currency. */
export const moneyChanged = 'c11';

/** The player's `cultivationVal` has changed. */
export const cultivationValChanged = 'c12';

/** The player's `cultivateCount` has changed. */
export const cultivateCountChanged = 'c13';

/** The player's `culBuyCount` has changed. */
export const culBuyCountChanged = 'c14';

/** The player's `upPetId` has changed. */
export const upPetIdChanged = 'c15';

/** The player's `rechargeIngotTotal` has changed. */
export const rechargeIngotTotalChanged = 'c16';

/** The player's `loginDay` has changed. */
export const loginDayChanged = 'c17';

/** The player's `vipPoint` has changed. */
export const vipPointChanged = 'c18';

/** The player's `inTeam` has changed. */
export const inTeamChanged = 'c19';

/** The player has fallen in the city of the bosses, or stands again. */
export const cityLifeChanged = 'c20';

/** A walk in a city has ended there, or was broken off. */
export const walkEnded = 'c21';

/** The player's `maxRoundId` has changed. */
export const maxRoundIdChanged = 'c22';

/** The player's `mainChapterId` has changed. */
export const mainChapterIdChanged = 'c23';

/** The player's `moneyConverTimes` has changed. */
export const moneyConverTimesChanged = 'c24';

/** The player's `maxAbility` has changed. */
export const maxAbilityChanged = 'c25';

/** Another altar of a kind is open, or none. */
export const altarChanged = 'c26';

/** The player's `levelFundBought` has changed. */
export const levelFundBoughtChanged = 'c27';

/** Somebody in a city has another share of his health. */
export const cityHealthChanged = 'c28';

/** Somebody has another place in his team. */
export const teamSlotChanged = 'c29';

/** A player in the three camps' city has another team. */
export const campTeamChanged = 'c30';

/** A player in the three camps' city has reached a node. */
export const campNodeChanged = 'c31';

/** A player in the three camps' city walks to another node. */
export const campWalkChanged = 'c32';

/** A player in the three camps' city has more points. */
export const campPointsChanged = 'c33';

/** The end of a shared fight has moved. */
export const roomTimeChanged = 'c34';

/** The player's request to enter a node was answered. */
export const nodeEntered = 'c35';

/** The player's request to make a team in the camps was answered. */
export const campTeamMade = 'c36';

/** The player's request to leave his team in the camps was answered. */
export const campTeamLeft = 'c37';

/** A player has come into the scene. */
export const agentAdded = 'c38';

/** A player has left the scene. */
export const agentRemoved = 'c39';

/** Somebody attacks another one. */
export const targetChanged = 'c40';

/** A player has come into the city. */
export const cityAgentAdded = 'c41';

/** A player has left the city. */
export const cityAgentRemoved = 'c42';

/** Somebody of the city's own has appeared. */
export const npcAdded = 'c43';

/** Somebody of the city's own has gone. */
export const npcRemoved = 'c44';

/** The server has told which functions are open. */
export const functionsSynced = 'c45';

/** A function is open now. */
export const functionOpened = 'c46';

/** A function is closed now. */
export const functionClosed = 'c47';

/** A function's state has changed; it may be celebrated. */
export const functionStateChanged = 'c48';

/** The preview of the next goal has slid in or out. */
export const targetPreviewMoved = 'c49';

/** For the manager of stories: play this one. */
export const plotWanted = 'c50';

/** For the manager of stories: skip this one. */
export const plotSkipped = 'c51';

/** A story has the stage to itself. */
export const plotTookStage = 'c52';

/** No story has the stage to itself any more. */
export const plotLeftStage = 'c53';

/** A script of a story has ended, and what it held is free. */
export const plotScriptReleased = 'c54';

/** A story is done and reported. */
export const plotFinished = 'c55';

/** A script of a story has begun. */
export const scriptStarted = 'c56';

/** Something happened that a story waits for. */
export const plotEventRaised = 'c57';

/** The first of several guides waits for its turn. */
export const guideQueueStarted = 'c58';

/** No guide waits any more. */
export const guideQueueEnded = 'c59';

/** For the overlay: close a script's guides of some kinds. */
export const guidesClosed = 'c60';

/** For the overlay: close the guide of one step. */
export const guideStepClosed = 'c61';

/** For the overlay: an arrow that points at a place. */
export const arrowWanted = 'c62';

/** For the overlay: light on one place, and dark around it. */
export const focusWanted = 'c63';

/** For the overlay: a text beside a place. */
export const guideTextWanted = 'c64';

/** The server has told which stories were played. */
export const plotsSynced = 'c65';

/** A story of the old style has begun, or ended. */
export const plotStyleChanged = 'c66';

/** A story has hidden the interface, or shows it again. */
export const plotHidUI = 'c67';

/** A story may be skipped now, or no longer. */
export const plotSkippable = 'c68';

/** A line is said as a bubble whose foot stands at `y`. Only from outside: stories speak in dialogs. */
export const bubbleWanted = 'c69';

/** The player wants to close a story's dialog. */
export const plotDialogClosing = 'c70';

/** A line is said in the dialog. */
export const dialogWanted = 'c71';

/** A story's dialog is closed. */
export const plotDialogClosed = 'c72';

/** For the manager of stories: tell your state. */
export const plotStateAsked = 'c73';

/** A step of a story has changed what shows. */
export const plotUIUpdated = 'c74';

/** Items came into the bag or left it; `c75_ID` tells of one kind. */
export const itemsChanged = 'c75';

/** It is known how much room the bag has. */
export const bagRoomKnown = 'c76';

/** A purchase of room in the bag was answered. */
export const bagRoomBought = 'c77';

/** All talismans have come. */
export const talismansLoaded = 'c78';

/** A slot's talisman has another level. */
export const talismanRaised = 'c79';

/** A slot's soul has another level. */
export const talismanSoulRaised = 'c80';

/** Talismans were put on or taken off. */
export const talismansWorn = 'c81';

/** Talismans were broken up. */
export const talismansResolved = 'c82';

/** A talisman in the bag was locked or unlocked. */
export const talismanLocked = 'c83';

/** One of yin and yang has risen. */
export const yinYangRaised = 'c84';

/** A line has come. */
export const chatLineAdded = 'c85';

/** Lists of lines are to be shown anew. */
export const chatListsRenewed = 'c86';

/** There is a friend's line that nobody has read, or no longer one. */
export const privateLinesChanged = 'c87';

/** Runes were set, raised or melted down. */
export const runesChanged = 'c88';

/** The boss of the hourly activity has another state. */
export const sealedBossChanged = 'c89';

/** Seats or their records have changed. */
export const overlordSeatsChanged = 'c90';

/** Who holds the first seat has come online. */
export const overlordOnline = 'c91';

/** What the chest for sharing has in it has come. */
export const shareChestKnown = 'c92';

/** A box of the chest for sharing was opened. */
export const shareBoxOpened = 'c93';

/** A box for a number of invited friends was opened. */
export const friendsBoxOpened = 'c94';

/** The reward for an invited friend's level was taken. */
export const friendLevelTaken = 'c95';

/** The reward for a number of shares was taken. */
export const shareCountTaken = 'c96';

/** The rebate for an invited friend was taken. */
export const inviteRebateTaken = 'c97';

/** The player shares. */
export const sharing = 'c98';

/** The player has shared. */
export const shared = 'c99';

/** A task for sharing the game has another count. */
export const shareTaskCounted = 'c100';

/** A task for sharing the game has another state. */
export const shareTaskStateChanged = 'c101';

/** The reward for sharing was taken, or can be taken again. */
export const shareAwardChanged = 'c102';

/** The ladder's opponents have come. */
export const opponentsKnown = 'c103';

/** Fights on the ladder were fought, swept or bought. */
export const ladderCountChanged = 'c104';

/** Records of the ladder have come. */
export const ladderLogKnown = 'c105';

/** The ladder has another record. */
export const ladderLogAdded = 'c106';

/** It is known whether the ladder's reward can be taken. */
export const ladderAwardKnown = 'c107';

/** The duel king's opponents of the own grade have come. */
export const kingOpponentsKnown = 'c108';

/** The duel king's opponents of the next grade have come. */
export const kingRivalsKnown = 'c109';

/** There is another number of the duel king's challenges. */
export const kingCountChanged = 'c110';

/** The duel king's prizes of grades and seasons have changed. */
export const kingAwardTaken = 'c111';

/** The duel king's prize for points was taken. */
export const kingPointsTaken = 'c112';

/** The duel king's ranking has come. */
export const kingRankingKnown = 'c113';

/** The tournament has another stage, or other fighters. */
export const tournamentKnown = 'c114';

/** The player has bet on a fighter. */
export const betPlaced = 'c115';

/** A slot holds other equipment. */
export const equipWorn = 'c116';

/** A slot was made stronger. */
export const equipIntensified = 'c117';

/** A slot was cast further. */
export const equipCast = 'c118';

/** A slot's gem has risen. */
export const equipGemmed = 'c119';

/** A slot's cameo has risen. */
export const equipCameoed = 'c120';

/** A slot has gained stars. */
export const equipStarred = 'c121';

/** Equipment was broken up, or why it wasn't. */
export const equipResolved = 'c122';

/** The bag breaks up equipment by itself, or no longer. */
export const autoResolveChanged = 'c123';

/** Time to tell the player how long he has played. */
export const playTimeDue = 'c124';

/** No rules of playing time hold for him. */
export const playTimeFree = 'c125';

/** The playing time that counts has changed. */
export const playTimeChanged = 'c126';

/** The texts about the playing time may say something else by now. Only from outside. */
export const playTimeTextsChanged = 'c129';

/** A fight is over. */
export const battleOver = 'c130';

/** The power that a room recommends has changed. */
export const roomPowerChanged = 'c131';

/** The next boss is called by itself, or no longer. */
export const autoChallengeChanged = 'c132';

/** The boss of the main stage was called. */
export const bossCalled = 'c133';

/** A map is on the screen. */
export const mapEntered = 'c134';

/** A fight has reached another wave. */
export const waveChanged = 'c135';

/** A fight has another number of monsters. */
export const monstersCounted = 'c136';

/** More of a fight's monsters are dead. */
export const monstersKilled = 'c137';

/** A hero has fallen. */
export const heroDied = 'c138';

/** Somebody has come into a fight. */
export const unitAdded = 'c139';

/** The combo has grown. */
export const comboGrew = 'c140';

/** The combo is over. */
export const comboEnded = 'c141';

/** A skill was used. */
export const skillUsed = 'c142';

/** How long an avatar waits for his transformation has changed. */
export const transformWaitChanged = 'c143';

/** An avatar transforms into another one. */
export const transformKindChanged = 'c144';

/** An avatar has transformed, or is himself again. */
export const transformed = 'c145';

/** The server has given a hero of the player other skills or buffs. */
export const serverSkillsChanged = 'c146';

/** Somebody in a fight has other health or attributes. */
export const fightHealthChanged = 'c147';

/** The next stage's pictures are there. */
export const nextStageLoaded = 'c148';

/** The camera follows another hero. */
export const sceneMasterChanged = 'c149';

/** A skill's waiting time has changed. */
export const skillCooling = 'c150';

/** An exchange for gold was answered. */
export const goldExchanged = 'c151';

/** The server has told what an exchange for gold brings. */
export const goldExchangeKnown = 'c152';

/** The tower's daily box was opened, or why it wasn't. */
export const towerSwept = 'c153';

/** The player's `maxTowerId` has changed. */
export const maxTowerIdChanged = 'c154';

/** Items fly from a place to the control that keeps them. */
export const itemsFly = 'c155';

/** Money flies to its purse. Only from outside: gains rise by themselves. */
export const moneyFlies = 'c156';

/** What flew has arrived. */
export const flightEnded = 'c157';

/** A new function's icon flies to its place. */
export const functionFlies = 'c158';

/** Whom the player follows has changed. */
export const followsChanged = 'c159';

/** Who follows the player has changed. */
export const followersChanged = 'c160';

/** Whom the player has blocked has changed. */
export const blocksChanged = 'c161';

/** Players that he could follow have changed. */
export const recommendationsChanged = 'c162';

/** He has sent gifts to these. */
export const giftsSent = 'c163';

/** Gifts of these have come or were taken. */
export const giftsReceived = 'c164';

/** A listed player has another level or name. */
export const friendChanged = 'c165';

/** The player's `battleHeroId` has changed. */
export const battleHeroIdChanged = 'c166';

/** The server has told the player's settings. */
export const settingsSynced = 'c168';

/** The meridian has risen. */
export const meridianRaised = 'c169';

/** The first list of mails is there. */
export const mailsLoaded = 'c170';

/** Mails came or went. */
export const mailsChanged = 'c171';

/** The number of mails with something to claim has changed. */
export const mailsToClaimChanged = 'c172';

/** A mail was read or claimed. */
export const mailFlagged = 'c173';

/** A mail has other attachments. */
export const mailGoodsChanged = 'c174';

/** A mail expires at another time. */
export const mailExpiryChanged = 'c175';

/** The mails' red point is asked again. */
export const mailRedAsked = 'c176';

/** A scene is about to be entered. */
export const sceneLoading = 'c177';

/** A scene is entered. */
export const sceneEntered = 'c178';

/** A story has hidden the heroes, or shows them again. */
export const plotHidHeroes = 'c179';

/** A scene was left. */
export const sceneLeft = 'c180';

/** A scene is gone. */
export const sceneDestroyed = 'c181';

/** The camera of the three camps' city follows the player now, or no longer. */
export const campCameraChanged = 'c182';

/** Somebody of a city shows another state. */
export const npcShown = 'c183';

/** Somebody of a city is shown, who marks what tasks he has. Only from outside: no figure here has such a mark. */
export const npcAppeared = 'c184';

/** Another player holds somebody of a city. */
export const npcHolderChanged = 'c185';

/** Somebody of a city has other health. */
export const npcHealthChanged = 'c186';

/** Somebody of a city has dropped something for the player. */
export const npcDropped = 'c187';

/** All pets have come. */
export const petsLoaded = 'c188';

/** Another pet fights. */
export const petSent = 'c189';

/** A pet has woken. */
export const petWoken = 'c190';

/** A pet has another level or more experience. */
export const petFed = 'c191';

/** A pet has other stars. */
export const petStarred = 'c192';

/** A pet has come into the fight. */
export const petEntered = 'c193';

/** A pet has left the fight. */
export const petLeft = 'c194';

/** A spirit has come into the fight. */
export const spiritEntered = 'c195';

/** A spirit has left the fight. */
export const spiritLeft = 'c196';

/** The server has sent all promotions. */
export const promotionsLoaded = 'c197';

/** A promotion has another level or more experience. */
export const promotionRaised = 'c198';

/** A promotion's skill has another level. */
export const promotionSkillRaised = 'c199';

/** A promotion's pellets were eaten. */
export const pelletsEaten = 'c200';

/** A promotion has awoken further. */
export const promotionAwoken = 'c201';

/** Another level's image of a promotion is shown. */
export const promotionImageChanged = 'c202';

/** A promotion's equipment was put on or taken off. */
export const promotionEquipWorn = 'c203';

/** A promotion's reward has another state. */
export const promotionRewardChanged = 'c204';

/** All peris have come. */
export const perisLoaded = 'c205';

/** Another peri fights. */
export const periSent = 'c206';

/** A peri has woken. */
export const periWoken = 'c207';

/** A peri has another level or more experience. */
export const periRaised = 'c208';

/** A peri has passed a boundary. */
export const periBoundaryRaised = 'c209';

/** A peri has other stars. */
export const periStarred = 'c210';

/** A peri has come into the fight. */
export const periEntered = 'c211';

/** A peri has left the fight. */
export const periLeft = 'c212';

/** All stoics have come. */
export const stoicsLoaded = 'c213';

/** A stoic has another level or more experience. */
export const stoicRaised = 'c214';

/** A stoic shows another look. */
export const stoicImageChanged = 'c215';

/** A stoic's enchantments have another level. */
export const enchantmentsRaised = 'c216';

/** A stoic's slot has another enchantment. */
export const enchantmentChanged = 'c217';

/** Other enchantments are offered for a stoic's slot. */
export const enchantmentsOffered = 'c218';

/** A stoic's enchantments are stronger. */
export const enchantmentStrengthened = 'c219';

/** A stoic has come into the fight. */
export const stoicEntered = 'c220';

/** A stoic has left the fight. */
export const stoicLeft = 'c221';

/** All soldiers have come. */
export const soldiersLoaded = 'c222';

/** Another soldier fights. */
export const soldierSent = 'c223';

/** A soldier has woken. */
export const soldierWoken = 'c224';

/** All soldiers have another level. */
export const soldiersRaised = 'c225';

/** All soldiers have another general grade. */
export const soldiersGraded = 'c226';

/** A soldier has other stars. */
export const soldierStarred = 'c227';

/** A soldier's exterior has another level. */
export const soldierExteriorRaised = 'c228';

/** A soldier's exterior has another grade. */
export const soldierExteriorGraded = 'c229';

/** Another exterior of the soldiers is worn; 0 is none. */
export const soldierExteriorWorn = 'c230';

/** An exterior of the soldiers was won. */
export const soldierExteriorWon = 'c231';

/** All spirits have come. */
export const spiritsLoaded = 'c232';

/** Another spirit fights. */
export const spiritSent = 'c233';

/** A spirit's own skill has another level. */
export const spiritSkillRaised = 'c234';

/** A spirit's slot wears something else. */
export const spiritEquipWorn = 'c235';

/** A spirit's slot was strengthened. */
export const spiritEquipStrengthened = 'c236';

/** A spirit's slot has more soul. */
export const spiritSoulRaised = 'c237';

/** A piece for spirits was composed. */
export const spiritEquipComposed = 'c238';

/** A spirit's exterior was won. */
export const spiritExteriorWon = 'c239';

/** A spirit's exterior was raised. */
export const spiritExteriorRaised = 'c240';

/** A spirit's exterior was put on or off. */
export const spiritExteriorWorn = 'c241';

/** All god equipment has come. */
export const godEquipLoaded = 'c242';

/** A slot wears other god equipment. */
export const godEquipWorn = 'c243';

/** A slot of god equipment has other attributes. */
export const godAttributesChanged = 'c244';

/** A slot of god equipment has another grade. */
export const godEquipGraded = 'c245';

/** A slot of god equipment has failed another time. */
export const godEquipFailed = 'c246';

/** An attribute of god equipment is of another kind. */
export const godAttributeKindChanged = 'c247';

/** An attribute of god equipment has grown. */
export const godAttributeGrew = 'c248';

/** What is to be offered for the next grade of a slot was chosen. */
export const godMaterialChosen = 'c249';

/** All of the former lives has come. */
export const rebirthLoaded = 'c250';

/** A slot wears other equipment of former lives. */
export const rebirthEquipWorn = 'c251';

/** A slot of former lives has other attributes. */
export const rebirthAttributesChanged = 'c252';

/** New attributes were drawn for a slot of former lives. */
export const rebirthAttributesDrawn = 'c253';

/** An attribute of former lives was locked or unlocked. */
export const rebirthAttributeLocked = 'c254';

/** The market's offers have come. */
export const marketKnown = 'c255';

/** A purchase in the market was answered. */
export const marketBought = 'c256';

/** A shop's offers have come. */
export const shopKnown = 'c257';

/** A purchase in a shop was answered; `num` is the stock that is left. */
export const shopBought = 'c258';

/** A shop's new offers were paid for. */
export const shopRenewed = 'c259';

/** The day's awards have come. */
export const dailyAwardsKnown = 'c260';

/** One of the day's awards was taken. */
export const dailyAwardTaken = 'c261';

/** A mission has changed. */
export const missionChanged = 'c263';

/** The player's `dailyActive` has changed. */
export const dailyActiveChanged = 'c264';

/** The player's `monthActive` has changed. */
export const monthActiveChanged = 'c265';

/** The player's `mentorDungeonNum` has changed. */
export const mentorDungeonNumChanged = 'c266';

/** The player's `mentorDungeonStatus` has changed. */
export const mentorDungeonStatusChanged = 'c267';

/** The player's `mentorDungeonNpcNum` has changed. */
export const mentorDungeonNpcNumChanged = 'c268';

/** The player's `mentorDungeonStar` has changed. */
export const mentorDungeonStarChanged = 'c269';

/** Something about the month's awards has changed. */
export const monthAwardsChanged = 'c270';

/** The player's `teamDungeonRewardStatus` has changed. */
export const teamDungeonRewardStatusChanged = 'c271';

/** The player's `teamDungeonRewardNum` has changed. */
export const teamDungeonRewardNumChanged = 'c272';

/** The tasks for prestige have come. */
export const prestigeTasksKnown = 'c273';

/** A task for prestige has changed. */
export const prestigeTaskChanged = 'c274';

/** What can be made up for has changed. */
export const prestigeLostChanged = 'c275';

/** The player's `prestigeValue` has changed. */
export const prestigeValueChanged = 'c277';

/** The player's `prestigeLevel` has changed. */
export const prestigeLevelChanged = 'c278';

/** All multiples of the idle experience have come. */
export const idleExpKnown = 'c279';

/** One multiple of the idle experience has changed. */
export const idleExpChanged = 'c280';

/** The player's `expMultiple` has changed. */
export const expMultipleChanged = 'c281';

/** The line-up for king honour has changed. */
export const lineUpChanged = 'c282';

/** The ranking of king honour has come. */
export const honorRankingKnown = 'c283';

/** A prize for battles of king honour was claimed. */
export const honorAwardTaken = 'c284';

/** The opponent has gone before the fight. */
export const honorOpponentGone = 'c285';

/** An opponent was found. */
export const honorOpponentFound = 'c286';

/** The player's `kingHonorTimes` has changed. */
export const kingHonorTimesChanged = 'c287';

/** The whole list of tasks has come. */
export const tasksKnown = 'c288';

/** One task has changed. */
export const taskChanged = 'c289';

/** Any task has changed. */
export const tasksChanged = 'c290';

/** A task was handed in. */
export const taskReported = 'c291';

/** A task's conditions are met. */
export const taskMet = 'c292';

/** A task was handed in and stays. */
export const taskKept = 'c293';

/** A task has failed. */
export const taskFailed = 'c294';

/** A task was accepted. */
export const taskAccepted = 'c295';

/** The report of a task was answered. */
export const taskReportAnswered = 'c296';

/** The player was told that a task has failed. */
export const taskFailureTold = 'c297';

/** Something about the scramble bosses has changed. */
export const scrambleChanged = 'c298';

/** The scramble bosses have come. */
export const scrambleBossesKnown = 'c299';

/** Somebody has taken the player's scramble boss. */
export const scrambleBossLost = 'c302';

/** The box of the scramble bosses holds something else. */
export const scrambleBoxChanged = 'c303';

/** The player's `TroubledBattleGroundPoint` has changed. */
export const TroubledBattleGroundPointChanged = 'c304';

/** The battleground's ranking of the month has come. */
export const monthPointsRanked = 'c305';

/** The ranking of the present battleground has come. */
export const battlePointsRanked = 'c306';

/** What can be drawn has come. */
export const drawsKnown = 'c307';

/** A draw was answered. */
export const drawAnswered = 'c308';

/** A box for many draws was opened. */
export const drawBoxTaken = 'c309';

/** The log of draws has changed. */
export const drawLogChanged = 'c310';

/** The card of a prize has turned. */
export const prizeRevealed = 'c311';

/** Draws are shown without effects, or with them again. */
export const drawEffectsChanged = 'c312';

/** A draw was paid for; its answer is still to come. */
export const drawPaid = 'c313';

/** The store of drawn things has changed. */
export const drawBagChanged = 'c314';

/** Whether one can draw has changed. */
export const drawButtonsChanged = 'c315';

/** The player's `signDay` has changed. */
export const signDayChanged = 'c316';

/** The player's `signMonth` has changed. */
export const signMonthChanged = 'c317';

/** The player's `signFlag` has changed. */
export const signFlagChanged = 'c318';

/** The player's `pileReward` has changed. */
export const pileRewardChanged = 'c319';

/** The month card was bought or has run out. */
export const monthCardChanged = 'c320';

/** The month card's rebate has another state. */
export const monthRebateChanged = 'c321';

/** The gifts for levels have come. */
export const levelGiftsKnown = 'c322';

/** A gift for a level was taken. */
export const levelGiftTaken = 'c323';

/** The gifts for seven days have come. */
export const sevenDaysKnown = 'c324';

/** A gift for one of seven days was taken. */
export const sevenDaysTaken = 'c325';

/** The gifts for the time online have come. */
export const onlineGiftsKnown = 'c326';

/** A gift for the time online was taken. */
export const onlineGiftTaken = 'c327';

/** The gifts for times of the day have come. */
export const timedGiftsKnown = 'c328';

/** A gift for a time of the day was taken. */
export const timedGiftTaken = 'c329';

/** A ranking has come. */
export const rankingKnown = 'c330';

/** The player has worshipped in a ranking. */
export const worshipped = 'c331';

/** The avatar has another grade. */
export const avatarGraded = 'c335';

/** An avatar has come into the fight. */
export const avatarEntered = 'c336';

/** An avatar has left the fight. */
export const avatarLeft = 'c337';

/** An exterior of the avatar was won. */
export const fashionWon = 'c338';

/** An exterior of the avatar was raised. */
export const fashionRaised = 'c339';

/** An exterior of the avatar was put on or off. */
export const fashionWorn = 'c340';

/** The player's level has opened a skill of the avatar. */
export const avatarSkillOpened = 'c341';

/** A war spirit was won. */
export const warSpiritWon = 'c342';

/** A war spirit was raised. */
export const warSpiritRaised = 'c343';

/** Another war spirit fights. */
export const warSpiritSent = 'c344';

/** A war spirit's exterior was won. */
export const warSpiritExteriorWon = 'c345';

/** A war spirit's exterior was raised. */
export const warSpiritExteriorRaised = 'c346';

/** A war spirit's exterior was put on or off. */
export const warSpiritExteriorWorn = 'c347';

/** A boss was locked or unlocked. */
export const bossLockChanged = 'c348';

/** A boss fell or came back. */
export const bossFell = 'c349';

/** A boss gives his reward without a fight now, or no longer. */
export const bossSweepChanged = 'c350';

/** A boss may be fought another number of times. */
export const bossCountChanged = 'c351';

/** The server has told of all personal bosses. */
export const personalBossesKnown = 'c352';

/** Another boss's health shows above the fight. */
export const bossShown = 'c353';

/** The shown boss's rage has changed. */
export const bossRageChanged = 'c354';

/** The guild's beasts have changed, or whether they are there. */
export const beastsChanged = 'c355';

/** The ranking of a beast has come. */
export const beastRankingKnown = 'c356';

/** A challenge of a beast was bought. */
export const beastCountBought = 'c357';

/** The player's `partyBossCount` has changed. */
export const partyBossCountChanged = 'c358';

/** A guild has done more damage to its boss. */
export const guildDamageChanged = 'c359';

/** The ranking beside a boss has changed. */
export const bossRankingChanged = 'c360';

/** A teammate has loaded more of the fight. */
export const teamLoading = 'c361';

/** A material dungeon was swept. */
export const materialSwept = 'c362';

/** Records of the material dungeons are new. */
export const materialsChanged = 'c363';

/** Another player owns the boss of this room. */
export const bossOwnerChanged = 'c364';

/** The player's heroes in a boss's room have fallen, or got a buff of this kind. */
export const bossRoomChanged = 'c366';

/** Bosses outside have changed. */
export const outsideBossesChanged = 'c367';

/** The map of the bosses outside shows another chapter. */
export const outsideChapterChanged = 'c368';

/** The player's `SBossTowerCount` has changed. */
export const SBossTowerCountChanged = 'c369';

/** Invitations, own applications and skills have come. */
export const guildInvitesKnown = 'c370';

/** Invitations into guilds have changed. */
export const guildInvitesChanged = 'c371';

/** There is an invitation, or no longer one. */
export const guildInviteWaits = 'c372';

/** The guild is loaded. */
export const guildLoaded = 'c373';

/** Players wait to be let into the guild, or no longer. */
export const guildApplicantWaits = 'c374';

/** A member has come into the guild. */
export const guildMemberCame = 'c375';

/** The player has lost his guild. */
export const guildLost = 'c376';

/** Another member has left the guild. */
export const guildMemberGone = 'c377';

/** The guild has other experience or another level. */
export const guildGrew = 'c378';

/** A member has another presence, head or sex. */
export const guildMemberPresence = 'c379';

/** A member has another level. */
export const guildMemberLevel = 'c380';

/** A member has another power. */
export const guildMemberPower = 'c381';

/** A member has another name. */
export const guildMemberName = 'c382';

/** Applications to the guild have changed. */
export const guildApplicantsChanged = 'c383';

/** The player's own application to a guild has changed. */
export const guildApplied = 'c384';

/** The founding of a guild was answered. */
export const guildFounded = 'c385';

/** The player was let into a guild. */
export const guildJoined = 'c386';

/** A reward of the guild was answered. */
export const guildRewardTaken = 'c387';

/** The list of guilds has come. */
export const guildsKnown = 'c389';

/** The guild's announcement has changed. */
export const guildNoticeChanged = 'c390';

/** The terms for applicants have changed. */
export const guildTermsChanged = 'c391';

/** A member has another post. */
export const guildPostChanged = 'c392';

/** The answer about a guild's skill has come. */
export const guildSkillAnswered = 'c393';

/** The player's `partyId` has changed. */
export const partyIdChanged = 'c394';

/** The guild has another name. */
export const guildRenamed = 'c395';

/** The player's `partySkillId` has changed. */
export const partySkillIdChanged = 'c396';

/** The player's `partyActivity` has changed. */
export const partyActivityChanged = 'c397';

/** The player's `partyActivityLevel` has changed. */
export const partyActivityLevelChanged = 'c398';

/** The player's `partyDayActivity` has changed. */
export const partyDayActivityChanged = 'c399';

/** The player's `partyDayActivityGrade` has changed. */
export const partyDayActivityGradeChanged = 'c400';

/** The player's `partyDaySacrificeGrade` has changed. */
export const partyDaySacrificeGradeChanged = 'c401';

/** The log of offerings has come. */
export const offeringsKnown = 'c402';

/** What the guild or a member gave has changed. */
export const offeringsChanged = 'c403';

/** One of the guild's tasks of the day was done. */
export const guildTaskDone = 'c404';

/** All tasks of the guild's day have come. */
export const guildTasksKnown = 'c405';

/** The player's `partyDaySacrifice` has changed. */
export const partyDaySacrificeChanged = 'c406';

/** The player's `partyPerBossMaxId` has changed. */
export const partyPerBossMaxIdChanged = 'c407';

/** All floors of the guild's bosses are loaded. */
export const guildFloorsKnown = 'c408';

/** A member has passed a floor of the guild's bosses. */
export const guildFloorPassed = 'c409';

/** The player has swept a floor of the guild's bosses. */
export const guildFloorSwept = 'c410';

/** Activities came, went or have new times. */
export const activitiesChanged = 'c411';

/** Targets that add up have new states; of which activity is told afterwards. */
export const cumulativeTargetsChanged = 'c412';

/** Targets of one value have new states. */
export const gradedTargetsChanged = 'c413';

/** The ranking of recharges on all servers has come. */
export const serverRankingKnown = 'c414';

/** The player's own value in an activity's ranking has changed. */
export const activityOwnValue = 'c415';

/** An activity's ranking is over. */
export const activityRankOver = 'c416';

/** An activity's ranking has come anew. */
export const activityRankList = 'c417';

/** The prize for the player's place in an activity's ranking has another state. */
export const activityPrizeChanged = 'c418';

/** A reward for points has another state. */
export const pointRewardChanged = 'c419';

/** The points for a reward have changed. */
export const pointsChanged = 'c420';

/** What a wish brought. */
export const wishMade = 'c421';

/** A day of a festival was signed. */
export const daySigned = 'c422';

/** All signed days of a festival have come. */
export const signedDaysKnown = 'c423';

/** A group purchase has come. */
export const groupPurchaseKnown = 'c424';

/** One tier of a group purchase has changed. */
export const groupTierChanged = 'c425';

/** Offers of a discount shop have changed. */
export const discountsChanged = 'c426';

/** All offers of an exchange shop have come. */
export const exchangesKnown = 'c427';

/** One offer of an exchange shop has changed. */
export const exchangeChanged = 'c428';

/** A goal of an activity has another status. */
export const goalStatusChanged = 'c429';

/** A goal of an activity has another count. */
export const goalCountChanged = 'c430';

/** The cars on the road are known. */
export const carsKnown = 'c431';

/** The player's own escort has begun, or its reward is his. */
export const escortChanged = 'c432';

/** The robbing of a car was answered. */
export const carRobbed = 'c433';

/** Another kind of car awaits the next escort. */
export const carChanged = 'c434';

/** The escorts have another record. */
export const escortRecordAdded = 'c435';

/** The revenge for a robbed car was answered. */
export const carRevenged = 'c436';

/** Cars have arrived; told again each second while they are listed. */
export const carsArrived = 'c437';

/** The gifts of VIP levels have changed. */
export const vipGiftsChanged = 'c438';

/** Details of a rival have come. */
export const rivalKnown = 'c439';

/** Details of another player have come. */
export const otherPlayerKnown = 'c440';

/** The reward for following, collecting or recommending the game has changed. */
export const followAwardChanged = 'c441';

/** Goods that were paid for have arrived. */
export const paidGoodsArrived = 'c442';

/** A window was opened. */
export const windowOpened = 'c443';

/** A window was closed. */
export const windowClosed = 'c444';

/** Another record of daily payments holds for today. */
export const dailyChargeRenewed = 'c445';

/** More was paid today. */
export const dailyChargeGrew = 'c446';

/** A reward for today's payments has another state. */
export const dailyChargeChanged = 'c447';

/** A surprise pack ends at another time, or is over. */
export const packTimeChanged = 'c448';

/** A surprise pack was bought. */
export const packBought = 'c449';

/** More was paid for a surprise pack. */
export const packPaid = 'c450';

/** An offer for the first payment has another state. */
export const firstChargeChanged = 'c451';

/** The first payment's advert may come, or is there. */
export const firstChargeAdChanged = 'c452';

/** The goals of the first days have come. */
export const openingGoalsKnown = 'c453';

/** A goal of the first days has changed. */
export const openingGoalChanged = 'c454';

/** A reward of the first days was taken. */
export const openingRewardTaken = 'c455';

/** The player's `worldBossCount` has changed. */
export const worldBossCountChanged = 'c456';

/** The prize for the world's bosses has another state. */
export const worldBossAwardChanged = 'c457';

/** The player's `worldBossPoint` has changed. */
export const worldBossPointChanged = 'c458';

/** The player's `worldBossPlanId` has changed. */
export const worldBossPlanIdChanged = 'c459';

/** The world's bosses have new records. */
export const worldBossesKnown = 'c460';

/** This one of the world's bosses has come, fallen or escaped. */
export const worldBossChanged = 'c461';

/** What the way to the world's bosses hangs on has changed. */
export const worldBossEntryChanged = 'c462';

/** The fund for levels has come. */
export const levelFundKnown = 'c463';

/** The fund for levels was bought. */
export const levelFundBought = 'c464';

/** Levels of the fund have been reached. */
export const levelFundReached = 'c465';

/** A level's share of the fund was taken. */
export const levelFundTaken = 'c466';

/** The investments have come. */
export const investmentsKnown = 'c467';

/** An investment was bought. */
export const investmentBought = 'c468';

/** A day's share of an investment was taken. */
export const investmentTaken = 'c470';

/** All is known that the player has done in his dreams. */
export const dreamsKnown = 'c471';

/** The present stage of the dreams is another one. */
export const dreamStageChanged = 'c472';

/** A chapter of the dreams has other stars. */
export const dreamStarsChanged = 'c474';

/** A box of a chapter has another state. */
export const dreamBoxChanged = 'c475';

/** A stage of the dreams was passed for the first time. */
export const dreamStagePassed = 'c476';

/** A stage of the dreams is done today, or free again. */
export const dreamStageDone = 'c477';

/** A stage of the dreams has more stars. */
export const dreamStageStarred = 'c478';

/** The player's `fairylandRecordId` has changed. */
export const fairylandRecordIdChanged = 'c479';

/** The cheap offers have come. */
export const oneYuanKnown = 'c480';

/** A cheap offer closes at another time. */
export const oneYuanTimeChanged = 'c481';

/** A cheap offer was bought. */
export const oneYuanBought = 'c482';

/** All is known that the player has passed of the limited challenges. */
export const challengesKnown = 'c483';

/** Another round of a challenge is the present one, maybe in another group. */
export const challengeRoundChanged = 'c484';

/** A round of a challenge was passed. */
export const challengeRoundPassed = 'c486';

/** The ranking of a challenge's round has come. */
export const challengeRankingKnown = 'c487';

/** All titles have come. */
export const titlesKnown = 'c488';

/** A title has another status. */
export const titleChanged = 'c489';

/** A title is worn now, or no longer. */
export const titleWorn = 'c490';

/** A title ends at another time. */
export const titleTimeChanged = 'c491';

/** All is known that the player has passed with a team. */
export const teamDungeonsKnown = 'c492';

/** The player's team for a dungeon has come, changed or gone. */
export const teamChanged = 'c493';

/** The teams of a dungeon have come. */
export const teamsKnown = 'c494';

/** Another number of team dungeons is left today. */
export const teamEntriesChanged = 'c495';

/** A team starts after a while, or no longer. */
export const teamLaterChanged = 'c496';

/** A team starts when it is full, or no longer. */
export const teamFullChanged = 'c497';

/** The player joins a team by himself, or no longer. */
export const teamJoinChanged = 'c498';

/** A team dungeon was passed for the first time. */
export const teamDungeonPassed = 'c499';

/** A member has come into the team. */
export const teammateCame = 'c500';

/** A member has left the team. */
export const teammateGone = 'c501';

/** The player's `cutSoulLv` has changed. */
export const cutSoulLvChanged = 'c502';

/** The player's `lastCutSoulExp` has changed. */
export const lastCutSoulExpChanged = 'c503';

/** The player's `cutSoulBossNum` has changed. */
export const cutSoulBossNumChanged = 'c504';

/** The player's `cutSoulBossNextAddTime` has changed. */
export const cutSoulBossNextAddTimeChanged = 'c505';

/** The player's `cutSoulTimes` has changed. */
export const cutSoulTimesChanged = 'c507';

/** A run against demons was begun, or the room entered. */
export const demonRunChanged = 'c508';

/** A demon's reward was written down. */
export const demonRewardAdded = 'c509';

/** The demons in the room have changed. */
export const demonsChanged = 'c510';

/** The experience of slain demons was claimed. */
export const demonExpTaken = 'c511';

/** The run against demons was completed at once. */
export const demonRunHurried = 'c512';

/** The exam is known. */
export const examKnown = 'c513';

/** The exam's ranking has changed. */
export const examRankingChanged = 'c514';

/** The exam has another phase. */
export const examPhaseChanged = 'c515';

/** The exam has another question. */
export const examQuestionChanged = 'c516';

/** The last exam's champion is another one. */
export const examChampionChanged = 'c517';

/** The player has answered the exam's question, or may again. */
export const examAnswered = 'c518';

/** The teams for bloody battles have come. */
export const bloodyTeamsKnown = 'c519';

/** Members of a bloody battle's team came or went, maybe the player himself. */
export const bloodyMembersChanged = 'c520';

/** The player has a team for a bloody battle. */
export const bloodyTeamMade = 'c521';

/** The player has left his team for a bloody battle. */
export const bloodyTeamLeft = 'c522';

/** The player's `bloodyHelpNum` has changed. */
export const bloodyHelpNumChanged = 'c523';

/** The team for a bloody battle is dissolved. */
export const bloodyTeamDissolved = 'c524';

/** A bloody battle begins. */
export const bloodyBattleStarted = 'c525';

/** The bloody battles have come. */
export const bloodyBattlesKnown = 'c526';

/** One stage of the bloody battles has changed, or all. */
export const bloodyStageChanged = 'c527';

/** A treasure box of the bloody battles was opened. */
export const bloodyBoxOpened = 'c528';

/** The records of this stage have come. */
export const bloodyRecordsKnown = 'c529';

/** The rankings of the present cross-server battle have come. */
export const crossRankingsKnown = 'c530';

/** A cross-server boss has other health. */
export const crossBossHealth = 'c531';

/** The last ranking of guilds across servers has come. */
export const crossLastRanking = 'c532';

/** The player can't pay for his return to life any more. */
export const crossReviveFailed = 'c533';

/** The player's `dayAbyssDungeonId` has changed. */
export const dayAbyssDungeonIdChanged = 'c534';

/** The player's `maxAbyssDungeonId` has changed. */
export const maxAbyssDungeonIdChanged = 'c535';

/** A first award of the abyss was claimed. */
export const abyssAwardTaken = 'c536';

/** Stages of the abyss were passed without a fight. */
export const abyssSwept = 'c537';

/** What was passed below the city has changed, in all and today. */
export const undertownPassed = 'c538';

/** The player has a team for the city below. */
export const undertownTeamCame = 'c539';

/** The team for the city below is gone. */
export const undertownTeamGone = 'c540';

/** Members of the team for the city below came or went. */
export const undertownTeamChanged = 'c541';

/** The guild's stages have come for the first time. */
export const guildStagesKnown = 'c543';

/** The player has a team for a guild's stage. */
export const guildTeamMade = 'c544';

/** The teams for guilds' stages have come. */
export const guildTeamsKnown = 'c545';

/** Members of a guild's stage team came or went. */
export const guildTeamChanged = 'c546';

/** The player has left his team for a guild's stage. */
export const guildTeamLeft = 'c547';

/** The player's `partyDungeonNum` has changed. */
export const partyDungeonNumChanged = 'c548';

/** The player's `partyDungeonHelpNum` has changed. */
export const partyDungeonHelpNumChanged = 'c549';

/** The team for a guild's stage is dissolved. */
export const guildTeamDissolved = 'c550';

/** The fight of a guild's stage begins. */
export const guildStageStarted = 'c551';

/** The fight of a guild's stage is over. */
export const guildStageOver = 'c552';

/** A guild's stage starts when the team is full, or no longer. */
export const guildFullChanged = 'c553';

/** A guild's stage starts after a while, or no longer. */
export const guildLaterChanged = 'c554';

/** The player has another team for a guild's stage, or none. */
export const guildTeamReplaced = 'c555';

/** The player's `partyKillResetNum` has changed. */
export const partyKillResetNumChanged = 'c556';

/** The player's `partyPickResetNum` has changed. */
export const partyPickResetNumChanged = 'c557';

/** The player joins a guild's stage by himself, or no longer. */
export const guildJoinChanged = 'c558';

/** The player's `masterTime` has changed. */
export const masterTimeChanged = 'c559';

/** The player's `mateRid` has changed. */
export const mateRidChanged = 'c560';

/** The player's `mateName` has changed. */
export const mateNameChanged = 'c561';

/** The player's `buildLevel` has changed. */
export const buildLevelChanged = 'c562';

/** The player's `buildGrade` has changed. */
export const buildGradeChanged = 'c563';

/** The player's `buildExp` has changed. */
export const buildExpChanged = 'c564';

/** The player's `marryDungeonNum` has changed. */
export const marryDungeonNumChanged = 'c565';

/** The player has a master, or masters have come. */
export const masterKnown = 'c566';

/** The player's `masterExp` has changed. */
export const masterExpChanged = 'c567';

/** What the mate has sent for the house has changed. */
export const mateExpChanged = 'c568';

/** What the house gives has changed. */
export const houseChanged = 'c569';

/** The couple's own team has changed; with the option that the member's client has drawn. */
export const coupleTeamChanged = 'c570';

/** An option of the couple's fight was chosen or hinted. */
export const coupleOptionChosen = 'c571';

/** Who looks for a master, or would be the player's, has changed. */
export const mentorsChanged = 'c572';

/** A task that the player's master gave has changed. */
export const mentorTaskChanged = 'c573';

/** The tasks of an apprentice have changed. */
export const apprenticeTasksChanged = 'c574';

/** The player wants to fill a free place for an apprentice. */
export const apprenticeWanted = 'c575';

/** What the player says of himself as a master has changed. */
export const masterInfoChanged = 'c576';

/** Experience went to an apprentice. */
export const apprenticeExpSent = 'c577';

/** A master or an apprentice came or went. */
export const mentorPresence = 'c578';

/** The player has other apprentices. */
export const apprenticesChanged = 'c579';

/** The player joins a couple's fight by himself, or no longer. */
export const coupleJoinChanged = 'c580';

/** All of the couple's and the mentor's affairs is there. */
export const fateKnown = 'c581';

/** The couple's fight starts by itself, or no longer. */
export const coupleLaterChanged = 'c582';

/** The couple has another team, or none. */
export const coupleTeamReplaced = 'c583';

/** The teams for the couples' fight have come. */
export const coupleTeamsKnown = 'c584';

/** The player has a team for the couples' fight. */
export const coupleTeamMade = 'c585';

/** The player has left his team for the couples' fight. */
export const coupleTeamLeft = 'c586';

/** Members of the team for the couples' fight came or went. */
export const coupleMembersChanged = 'c587';

/** The couples' fight begins. */
export const coupleStarted = 'c588';

/** The team for the couples' fight is dissolved. */
export const coupleTeamEnded = 'c589';

/** The turntables have come. */
export const turntablesKnown = 'c590';

/** A turntable was spun. */
export const turntableSpun = 'c591';

/** The log of a turntable has come. */
export const turntableLogKnown = 'c592';

/** A reward for many spins was taken. */
export const turntableRewardTaken = 'c593';

/** The player's `platformVipLevel` has changed. */
export const platformVipLevelChanged = 'c594';

/** The player's `platformVipDailyStatus` has changed. */
export const platformVipDailyStatusChanged = 'c595';

/** What each of the platform's levels brings has come. */
export const platformVipKnown = 'c596';

/** The gift of a platform's level was taken. */
export const platformLevelTaken = 'c597';

/** The platform's daily gift was taken. */
export const platformDailyTaken = 'c598';

/** Something of the platform's offer was bought. */
export const platformBought = 'c599';

/** A fragment of a poster has been won. */
export const fragmentWon = 'c600';

/** A suit has another level. */
export const suitRaised = 'c601';

/** Somebody has joined a team in the camps. */
export const campTeamJoined = 'c602';

/** Somebody has left a team in the camps. */
export const campTeamQuit = 'c603';

/** The ranking of the camps has changed. */
export const campRankingChanged = 'c604';

/** The nodes of the camps are there. */
export const campNodesKnown = 'c605';

/** The reminder of activities has changed. */
export const remindersChanged = 'c606';

/** Announced activities came or went. */
export const announcementsChanged = 'c607';

/** Other activities are open. */
export const openActivitiesChanged = 'c608';

/** All talents have come. */
export const talentsKnown = 'c609';

/** A talent has risen. */
export const talentRaised = 'c610';

/** The sign-ins that the game holds by itself are known. */
export const signInsKnown = 'c611';

/** A sign-in lasts for another time. */
export const signInTimeChanged = 'c612';

/** The red packet of a sign-in has changed. */
export const redPacketChanged = 'c613';

/** Others have opened a red packet. */
export const redPacketLogChanged = 'c614';

/** A day of a sign-in has another state. */
export const signInDayChanged = 'c615';

/** More was paid for a sign-in. */
export const signInPaid = 'c616';

/** The sum of a cycle of recharges has changed. */
export const cycleSumChanged = 'c617';

/** More cycles of recharges are finished. */
export const cyclesChanged = 'c618';

/** What can be taken for a cycle of recharges has changed. */
export const cycleRewardChanged = 'c619';

/** The player's `planId` has changed. */
export const planIdChanged = 'c620';

/** The player's `achieveExp` has changed. */
export const achieveExpChanged = 'c621';

/** The player's `achieveLevel` has changed. */
export const achieveLevelChanged = 'c622';

/** The player's `achieveDailyAward` has changed. */
export const achieveDailyAwardChanged = 'c623';

/** The plan has changed. */
export const plansChanged = 'c624';

/** Achievements have changed. */
export const achievementsChanged = 'c625';

/** What the levels of achievements bring has changed. */
export const achievementAwardsChanged = 'c626';

/** A stage of the plan was completed. */
export const planStageDone = 'c627';

/** The player's `bubblePointExp` has changed. */
export const bubblePointExpChanged = 'c628';

/** The player's `bubbleMoneyTotal` has changed. */
export const bubbleMoneyTotalChanged = 'c629';

/** The player's `bubblePointAwardNum` has changed. */
export const bubblePointAwardNumChanged = 'c630';

/** The lines of passion chat have come. */
export const chatLinesKnown = 'c631';

/** The boxes that were opened in passion chat have come. */
export const chatBoxesKnown = 'c632';

/** The player is in another line of passion chat. */
export const chatLineChanged = 'c633';

/** An order was bought. */
export const orderBought = 'c634';

/** The player's own orders have changed. */
export const ordersChanged = 'c635';

/** Members of an order's team came or went. */
export const orderTeamChanged = 'c636';

/** The team of an order is gone. */
export const orderTeamGone = 'c637';

/** A member of an order's team is ready, or no longer. */
export const orderMemberReady = 'c638';

/** The player has made a team for an order. */
export const orderTeamMade = 'c639';

/** The packs of the opening have come. */
export const openPacksKnown = 'c640';

/** A pack of the opening was bought. */
export const openPackBought = 'c641';

/** What a pack of the opening brings on a day was taken. */
export const openPackTaken = 'c642';

/** All chains of companions have come. */
export const chainsKnown = 'c643';

/** A chain of companions has become active. */
export const chainWoken = 'c644';

/** A chain of companions has another normal level. */
export const chainRaised = 'c645';

/** A chain of companions has another special level. */
export const chainSpecialRaised = 'c646';

/** A chain of companions has other stars. */
export const chainStarred = 'c647';

/** A chain of companions has broken through. */
export const chainBroken = 'c648';

/** The special bosses are known. */
export const specialBossesKnown = 'c649';

/** A special boss was locked or unlocked. */
export const specialBossLockChanged = 'c650';

/** A special boss was passed further. */
export const specialBossPassed = 'c651';

/** A special boss was fought, or freed for today. */
export const specialBossFought = 'c652';

/** The common pool was spun for. */
export const poolSpun = 'c653';

/** The log of the common pool has come. */
export const poolLogKnown = 'c654';

/** Something else is in a common pool. */
export const poolChanged = 'c655';

/** The plan of an activity has changed. */
export const activityPlanChanged = 'c656';

/** The player is told of the linked boss, or no longer. */
export const linkBossTold = 'c657';

/** The fight with the linked boss has changed. */
export const linkBossChanged = 'c658';

/** The scores of the linked boss have come. */
export const linkBossRanked = 'c659';

/** The player's heroes were inspired against the linked boss. */
export const linkBossInspired = 'c661';

/** Bosses of the dark tower came or went. */
export const darkTowerFight = 'c662';

/** A stage of the dark tower was entered. */
export const darkTowerEntered = 'c663';

/** The power for the dark tower has changed. */
export const darkTowerPowerChanged = 'c664';

/** The loot of the dark tower has changed. */
export const darkTowerBagChanged = 'c665';

/** The dark tower begins anew. */
export const darkTowerReset = 'c666';

/** No boss of the dark tower was chosen for the automatic challenge. */
export const darkTowerUnchosen = 'c667';

/** All diamonds have come. */
export const diamondsKnown = 'c668';

/** A level of diamonds was chosen inside a tab. */
export const diamondLevelChosen = 'c669';

/** A suit of diamonds was chosen inside a tab. */
export const diamondSuitChosen = 'c670';

/** The level that comes of breaking up equipment has changed, or its experience. */
export const diamondResolveRaised = 'c671';

/** The diamond that is to be set into the piece of a slot was chosen. */
export const diamondChosen = 'c672';

/** A step of a suit of diamonds is active. */
export const diamondStepWoken = 'c673';

/** Slots of a suit of diamonds were counted. */
export const diamondSlotsCounted = 'c674';

/** The red jewel of a suit has changed. */
export const redJewelChanged = 'c675';

/** The coloured jewel of a suit has changed. */
export const colourJewelChanged = 'c676';

/** Another suit of diamonds comes next. */
export const nextSuitChanged = 'c677';

/** Another suit of diamonds can be activated. */
export const readySuitChanged = 'c678';

/** A diamond was composed. */
export const diamondComposed = 'c679';

/** The raising of a jewel was answered. */
export const jewelRaised = 'c680';

/** The server has told of the treasure bowl. */
export const treasureBowlKnown = 'c681';

/** Another treasure bowl is worn. */
export const treasureBowlWorn = 'c682';

/** The worn treasure bowl has another level. */
export const treasureBowlRaised = 'c683';

/** What the treasure bowl holds has changed, or was taken out. */
export const treasureBowlFilled = 'c684';

/** A treasure case was opened. */
export const treasureCaseOpened = 'c685';

/** The log of the slot machine has come. */
export const slotLogKnown = 'c686';

/** The slot machine was spun. */
export const slotSpun = 'c687';

/** What was paid at once has grown. */
export const singleRechargeGrew = 'c688';

/** A reward for what was paid at once was claimed. */
export const singleRechargeTaken = 'c689';

/** The state of the wishes has come. */
export const wishesKnown = 'c690';

/** What a draw of wishes brought. */
export const wishDrawn = 'c691';

/** The log of the wishes has come. */
export const wishLogKnown = 'c692';

/** Other wishes can be drawn. */
export const wishPrizesChanged = 'c693';

/** The painted hill has come. */
export const hillKnown = 'c694';

/** The dice of the painted hill were thrown. */
export const hillThrown = 'c695';

/** A reward for laps of the painted hill was taken. */
export const hillLapTaken = 'c696';

/** The painted hill has other prizes. */
export const hillPrizesChanged = 'c697';

/** The painted hill has a new board. */
export const hillRenewed = 'c698';

/** All soul seals have come. */
export const sealsKnown = 'c699';

/** A slot wears another soul seal. */
export const sealWorn = 'c700';

/** A soul seal was intensified. */
export const sealIntensified = 'c701';

/** A soul seal was raised. */
export const sealRaised = 'c702';

/** A soul seal was composed. */
export const sealComposed = 'c703';

/** Several soul seals were put on at once. */
export const sealsWorn = 'c704';

/** Bosses of the soul tower came or went. */
export const soulTowerFight = 'c705';

/** A stage of the soul tower was entered. */
export const soulTowerEntered = 'c706';

/** The power for the soul tower has changed. */
export const soulTowerPowerChanged = 'c707';

/** The loot of the soul tower has changed. */
export const soulTowerBagChanged = 'c708';

/** The soul tower begins anew. */
export const soulTowerReset = 'c709';

/** No boss of the soul tower was chosen for the automatic challenge. */
export const soulTowerUnchosen = 'c710';

/** It is known which notices the player subscribes to. */
export const noticesKnown = 'c711';

/** The player subscribes to a notice, or no longer. */
export const noticeChanged = 'c712';

/** The player's `wxSubAward` has changed. */
export const wxSubAwardChanged = 'c713';

/** So many ingots were paid for just now. */
export const recharged = 'c714';
