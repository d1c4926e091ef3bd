// Events between parts of the game, in the order of their codes. `AppEvents` contains the type of each event's data. A
// new event needs no code here, only a name in `AppEvents`. "Only raised by extensions" marks events that the client
// handles but never raises. Because of `as const`, the compiler knows which events a list such as `commands` contains.

export const iconChanged = 'c2' as const;
export const nameChanged = 'c3' as const;
export const iosPayLvChanged = 'c4' as const;
export const sexChanged = 'c5' as const;
export const levelChanged = 'c6' as const;
export const gradeChanged = 'c7' as const;
export const powerChanged = 'c8' as const;
export const vipLevelChanged = 'c9' as const;
export const expChanged = 'c10' as const;

/** The player's amount of a currency has changed. */
export const moneyChanged = 'c11' as const;
export const cultivationValChanged = 'c12' as const;
export const cultivateCountChanged = 'c13' as const;
export const culBuyCountChanged = 'c14' as const;
export const upPetIdChanged = 'c15' as const;
export const rechargeIngotTotalChanged = 'c16' as const;
export const loginDayChanged = 'c17' as const;
export const vipPointChanged = 'c18' as const;
export const inTeamChanged = 'c19' as const;

/** The player has died or was revived in the city of the bosses. */
export const cityLifeChanged = 'c20' as const;

/** A walk in a city has ended or was interrupted. */
export const walkEnded = 'c21' as const;
export const maxRoundIdChanged = 'c22' as const;
export const mainChapterIdChanged = 'c23' as const;
export const moneyConverTimesChanged = 'c24' as const;
export const maxAbilityChanged = 'c25' as const;

/** An altar for prize draws has opened or closed, or was replaced by a different one of the same type. */
export const altarChanged = 'c26' as const;
export const levelFundBoughtChanged = 'c27' as const;

/** The health of a player or monster in a city has changed. */
export const cityHealthChanged = 'c28' as const;

/** A player's place in a team has changed. */
export const teamSlotChanged = 'c29' as const;

/** A player in the city of the three camps has joined or left a team. */
export const campTeamChanged = 'c30' as const;

/** A player in the city of the three camps is now at a different node. */
export const campNodeChanged = 'c31' as const;

/** A player in the city of the three camps has started or stopped walking to a node. */
export const campWalkChanged = 'c32' as const;

/** The points of a player in the city of the three camps have changed. */
export const campPointsChanged = 'c33' as const;

/** The end time of a shared fight has changed. */
export const roomTimeChanged = 'c34' as const;

/**
 * The server has answered the player's request to enter a node in the city of the three camps. `result` is 0 or an
 * error code.
 */
export const nodeEntered = 'c35' as const;

/**
 * The server has answered the player's request to create a team in the city of the three camps. `result` is 0 or an
 * error code.
 */
export const campTeamMade = 'c36' as const;

/**
 * The server has answered the player's request to leave a team in the city of the three camps. `result` is 0 or an
 * error code.
 */
export const campTeamLeft = 'c37' as const;

/** A player has entered the scene. */
export const agentAdded = 'c38' as const;

/** A player has left the scene. */
export const agentRemoved = 'c39' as const;

/** A player in a shared fight has selected a different target. */
export const targetChanged = 'c40' as const;

/** A player has entered the city. */
export const cityAgentAdded = 'c41' as const;

/** A player has left the city. */
export const cityAgentRemoved = 'c42' as const;

/** An NPC has appeared in the city. */
export const npcAdded = 'c43' as const;

/** An NPC has left the city. */
export const npcRemoved = 'c44' as const;

/** The server has sent the states of all game features. */
export const functionsSynced = 'c45' as const;

/** A game feature has opened. */
export const functionOpened = 'c46' as const;

/** A game feature has closed. */
export const functionClosed = 'c47' as const;

/** The state of a game feature has changed, for example from closed to open. */
export const functionStateChanged = 'c48' as const;

/** The preview of the next game feature was hidden, because no feature is left to announce. */
export const targetPreviewHidden = 'c49' as const;

/** Request to the plot manager: play a story. Only raised by extensions. */
export const plotWanted = 'c50' as const;

/** Request to the plot manager: skip a story. Only raised by extensions. */
export const plotSkipped = 'c51' as const;

/** A story script with `solo` has started, and no other such script was running. */
export const plotTookStage = 'c52' as const;

/** The last running story script with `solo` has ended. */
export const plotLeftStage = 'c53' as const;

/** A script of a story has ended. Its resources were released. */
export const plotScriptReleased = 'c54' as const;

/** A story has ended and was reported to the server. */
export const plotFinished = 'c55' as const;

/** A script of a story has started. */
export const scriptStarted = 'c56' as const;

/** An event has happened that stories can wait for. */
export const plotEventRaised = 'c57' as const;

/** A guide was added to the empty queue of guides. */
export const guideQueueStarted = 'c58' as const;

/** The queue of guides is empty. */
export const guideQueueEnded = 'c59' as const;

/** Request to `GuideView`: close all guides of a story script that have one of the kinds in `flag`. */
export const guidesClosed = 'c60' as const;

/** Request to `GuideView`: close the guide that belongs to a step of a story. */
export const guideStepClosed = 'c61' as const;

/** Request to `GuideView`: show an arrow that points at a position. */
export const arrowWanted = 'c62' as const;

/** Request to `GuideView`: highlight one area and darken the rest of the screen. */
export const focusWanted = 'c63' as const;

/** Request to `GuideView`: show a text beside a position. */
export const guideTextWanted = 'c64' as const;

/** The server has sent the stories that were already played. */
export const plotsSynced = 'c65' as const;

/** A story script with `oldStyle` has started or ended. */
export const plotStyleChanged = 'c66' as const;

/** A story has hidden or restored the interface. */
export const plotHidUI = 'c67' as const;

/** Skipping a story was allowed or forbidden. */
export const plotSkippable = 'c68' as const;

/** Request to show a line of speech in a speech bubble. Only raised by extensions. */
export const bubbleWanted = 'c69' as const;

/** The player has tapped a speech bubble of a story, or the time to show the bubble is over. */
export const plotDialogClosing = 'c70' as const;

/** Request to show a line of speech in the dialog of a story. */
export const dialogWanted = 'c71' as const;

/** The dialog of a story was closed. */
export const plotDialogClosed = 'c72' as const;

/** Request to the plot manager: list the running, waiting and finished stories. Only raised by extensions. */
export const plotStateAsked = 'c73' as const;

/** A step of a story has changed the interface. */
export const plotUIUpdated = 'c74' as const;

/**
 * Items were added to the bag or removed from it. For each changed item, an event with the item's ID follows, such as
 * `c75_40`.
 */
export const itemsChanged = 'c75' as const;

/** The server has sent the size of the bag. */
export const bagRoomKnown = 'c76' as const;

/** The server has answered a request to buy space in the bag. `result` is 0 or an error code. */
export const bagRoomBought = 'c77' as const;

/** The server has sent all talismans. */
export const talismansLoaded = 'c78' as const;

/** The level of a talisman slot has changed. The data is the slot's ID. */
export const talismanRaised = 'c79' as const;

/** The soul level of a talisman slot has changed. The data is the slot's ID. */
export const talismanSoulRaised = 'c80' as const;

/** Talismans were equipped or removed. */
export const talismansWorn = 'c81' as const;

/** Talismans were dismantled. */
export const talismansResolved = 'c82' as const;

/** A talisman in the bag was locked or unlocked. The data is the talisman's position in the bag. */
export const talismanLocked = 'c83' as const;

/** The level of yin or yang has risen. */
export const yinYangRaised = 'c84' as const;

/** A chat message was received. */
export const chatLineAdded = 'c85' as const;

/** Lists of chat messages have to be redrawn. Only raised by extensions. */
export const chatListsRenewed = 'c86' as const;

/** A private chat message from another player has arrived, or the player has closed the private chat. */
export const privateLinesChanged = 'c87' as const;

/** Runes were equipped, upgraded or melted down. */
export const runesChanged = 'c88' as const;

/** The state of the boss in a scheduled activity has changed. All players fight this boss. */
export const sealedBossChanged = 'c89' as const;

/** The holders of the overlord seats, or the records of the fights for these seats, have changed. */
export const overlordSeatsChanged = 'c90' as const;

/** The holder of an overlord seat has come online. */
export const overlordOnline = 'c91' as const;

/** The server has sent the rewards for sharing the game and for invited friends. */
export const shareChestKnown = 'c92' as const;

/** The player has opened a box that was given for sharing the game. */
export const shareBoxOpened = 'c93' as const;

/** The player has claimed the reward for opening a number of boxes. Boxes are given for sharing the game. */
export const friendsBoxOpened = 'c94' as const;

/** The player has claimed the reward for a friend who has reached a certain level. */
export const friendLevelTaken = 'c95' as const;

/** The player has claimed a reward for the number of friends or invited players. */
export const shareCountTaken = 'c96' as const;

/** The player has claimed the rebate for ingots that an invited player has bought. */
export const inviteRebateTaken = 'c97' as const;

/** The player has started to share the game. */
export const sharing = 'c98' as const;

/** The player has shared the game. Unused in this project, but kept for extensions. */
export const shared = 'c99' as const;

/** The progress of a task for sharing the game has changed. */
export const shareTaskCounted = 'c100' as const;

/** The state of a task for sharing the game has changed. */
export const shareTaskStateChanged = 'c101' as const;

/** The reward for sharing the game has become available or was taken. */
export const shareAwardChanged = 'c102' as const;

/** The server has sent the player's opponents on the ladder. */
export const opponentsKnown = 'c103' as const;

/** The number of remaining ladder fights has changed, by a fight, a sweep or a purchase. */
export const ladderCountChanged = 'c104' as const;

/** The server has sent the records of the player's ladder fights. */
export const ladderLogKnown = 'c105' as const;

/** A fight was added to the records of the player's ladder fights. */
export const ladderLogAdded = 'c106' as const;

/** The server has sent whether the ladder's reward can be taken. */
export const ladderAwardKnown = 'c107' as const;

/** The server has sent opponents on the duel ladder who have the same grade as the player. */
export const kingOpponentsKnown = 'c108' as const;

/** The server has sent opponents on the duel ladder who are one grade above the player. */
export const kingRivalsKnown = 'c109' as const;

/** The player has bought a challenge on the duel ladder. */
export const kingCountChanged = 'c110' as const;

/** The duel ladder's prizes for grades and seasons have changed. */
export const kingAwardTaken = 'c111' as const;

/** The duel ladder's prize for points was taken. */
export const kingPointsTaken = 'c112' as const;

/** The server has sent the duel ladder's ranking. */
export const kingRankingKnown = 'c113' as const;

/** The stage or the fighters of the tournament have changed. */
export const tournamentKnown = 'c114' as const;

/** The player has bet on a fighter of the tournament. */
export const betPlaced = 'c115' as const;

/** The equipment in a slot has changed. */
export const equipWorn = 'c116' as const;

/** An equipment slot was intensified. */
export const equipIntensified = 'c117' as const;

/** The casting level of an equipment slot has risen. */
export const equipCast = 'c118' as const;

/** The gem level of an equipment slot has risen. */
export const equipGemmed = 'c119' as const;

/** The cameo level of an equipment slot has risen. */
export const equipCameoed = 'c120' as const;

/** The stars of an equipment slot have changed. */
export const equipStarred = 'c121' as const;

/** The server has answered a request to dismantle equipment. `result` is 0 or an error code. */
export const equipResolved = 'c122' as const;

/** Automatic dismantling of equipment was switched on or off. */
export const autoResolveChanged = 'c123' as const;

/** The player has to see a message about the length of the session. */
export const playTimeDue = 'c124' as const;

/** No limits of playing time apply to the player. */
export const playTimeFree = 'c125' as const;

/** The server has sent the playing time, the playing time has reached a limit, or the player's age was verified. */
export const playTimeChanged = 'c126' as const;

/** The texts about the playing time may have changed. Only raised by extensions. */
export const playTimeTextsChanged = 'c129' as const;

/** A fight has ended. */
export const battleOver = 'c130' as const;

/** The recommended power for a room has changed. */
export const roomPowerChanged = 'c131' as const;

/** The automatic challenge of the main stage's boss was switched on or off. */
export const autoChallengeChanged = 'c132' as const;

/** The boss of the main stage was called. */
export const bossCalled = 'c133' as const;

/** A map has appeared on the screen. */
export const mapEntered = 'c134' as const;

/** A fight has reached the next wave. */
export const waveChanged = 'c135' as const;

/** The number of monsters in a fight has changed. */
export const monstersCounted = 'c136' as const;

/** The number of killed monsters in a fight has changed. */
export const monstersKilled = 'c137' as const;

/** A hero has died. */
export const heroDied = 'c138' as const;

/** A hero was added to a fight that shows health bars. */
export const unitAdded = 'c139' as const;

/** The player's combo has increased. */
export const comboGrew = 'c140' as const;

/** The player's combo has ended. */
export const comboEnded = 'c141' as const;

/** One of the player's units has used a skill. */
export const skillUsed = 'c142' as const;

/** The cooldown of the transformation of the player's avatar has changed. */
export const transformWaitChanged = 'c143' as const;

/** The war spirit into which the player's avatar transforms has changed. */
export const transformKindChanged = 'c144' as const;

/** The player's avatar has transformed or changed back. */
export const transformed = 'c145' as const;

/** The server has changed the skills or buffs of one of the player's heroes. */
export const serverSkillsChanged = 'c146' as const;

/** The current or maximum health of a unit in a fight has changed. */
export const fightHealthChanged = 'c147' as const;

/** The pictures of the next stage are loaded. */
export const nextStageLoaded = 'c148' as const;

/** The camera follows a different hero. */
export const sceneMasterChanged = 'c149' as const;

/** The cooldown of a skill has changed. */
export const skillCooling = 'c150' as const;

/** The server has answered a request to exchange ingots or vouchers for gold. `result` is 0 or an error code. */
export const goldExchanged = 'c151' as const;

/** The server has sent the amount of gold that the player gets for an exchange. */
export const goldExchangeKnown = 'c152' as const;

/** The server has answered a request to open the daily box of the tower. `result` is 0 or an error code. */
export const towerSwept = 'c153' as const;
export const maxTowerIdChanged = 'c154' as const;

/** Request to show how items fly from a position to the bag's button. */
export const itemsFly = 'c155' as const;

/** Request to show how money flies to the counter of its currency. Only raised by extensions. */
export const moneyFlies = 'c156' as const;

/** An icon that flies across the screen has reached its target. */
export const flightEnded = 'c157' as const;

/** Request to show how the icon of a new game feature flies to its place. */
export const functionFlies = 'c158' as const;

/** The list of players that the player follows has changed. */
export const followsChanged = 'c159' as const;

/** The list of the player's followers has changed. */
export const followersChanged = 'c160' as const;

/** The list of blocked players has changed. */
export const blocksChanged = 'c161' as const;

/** The list of recommended players has changed. */
export const recommendationsChanged = 'c162' as const;

/** The player has sent gifts to friends. The data contains the friends' player IDs. */
export const giftsSent = 'c163' as const;

/** The player has received or accepted gifts from friends. The data contains the friends' player IDs. */
export const giftsReceived = 'c164' as const;

/** The level or name of a player in one of the friend lists has changed. The data is the player's ID. */
export const friendChanged = 'c165' as const;
export const battleHeroIdChanged = 'c166' as const;

/** The server has sent the player's settings, or the player has switched the automatic use of skills on or off. */
export const settingsSynced = 'c168' as const;

/** The level of the meridian has risen. */
export const meridianRaised = 'c169' as const;

/** The first list of mails was received. */
export const mailsLoaded = 'c170' as const;

/** Mails were added or removed. */
export const mailsChanged = 'c171' as const;

/** The number of mails with attachments to claim has changed. */
export const mailsToClaimChanged = 'c172' as const;

/** A mail was marked as read or finished. */
export const mailFlagged = 'c173' as const;

/** The attachments of a mail were claimed. */
export const mailGoodsChanged = 'c174' as const;

/** The expiry time of a mail has changed. */
export const mailExpiryChanged = 'c175' as const;

/** Request to check the red point of the mails. */
export const mailRedAsked = 'c176' as const;

/** A scene is about to be entered. */
export const sceneLoading = 'c177' as const;

/** A scene was entered. */
export const sceneEntered = 'c178' as const;

/** A story has hidden or restored the heroes. */
export const plotHidHeroes = 'c179' as const;

/** A scene was left. */
export const sceneLeft = 'c180' as const;

/** A scene was destroyed. */
export const sceneDestroyed = 'c181' as const;

/** The camera in the city of the three camps has started or stopped following the player. */
export const campCameraChanged = 'c182' as const;

/** The tasks that the player can accept from an NPC or hand in to the NPC may have changed. */
export const npcTasksChanged = 'c183' as const;

/** An NPC with tasks for the player has appeared. Only raised by extensions. */
export const npcAppeared = 'c184' as const;

/** A player has started or stopped collecting an object in a city, for example a herb. */
export const npcHolderChanged = 'c185' as const;

/** The health of an NPC has changed. */
export const npcHealthChanged = 'c186' as const;

/** The player has received items from an NPC. */
export const npcDropped = 'c187' as const;

/** The server has sent all pets. */
export const petsLoaded = 'c188' as const;

/** The active pet has changed. */
export const petSent = 'c189' as const;

/** A pet was unlocked. */
export const petActivated = 'c190' as const;

/** Level or experience of a pet has changed. */
export const petFed = 'c191' as const;

/** The stars of a pet have changed. */
export const petStarred = 'c192' as const;

/** The player's pet has entered the fight. */
export const petEntered = 'c193' as const;

/** The player's pet has left the fight. */
export const petLeft = 'c194' as const;

/** The player's spirit has entered the fight. */
export const spiritEntered = 'c195' as const;

/** The player's spirit has left the fight. */
export const spiritLeft = 'c196' as const;

/** The server has sent the state of all promotion systems. */
export const promotionsLoaded = 'c197' as const;

/** The level or experience of a promotion system has changed. */
export const promotionRaised = 'c198' as const;

/** The level of a promotion system's skill has changed. */
export const promotionSkillRaised = 'c199' as const;

/** Pellets for a promotion system were used. */
export const pelletsEaten = 'c200' as const;

/** The awakening level of a promotion system has risen. */
export const promotionAwoken = 'c201' as const;

/** The displayed image of a promotion system has changed. */
export const promotionImageChanged = 'c202' as const;

/** Equipment of a promotion system was put on or taken off. */
export const promotionEquipWorn = 'c203' as const;

/** The state of a promotion system's reward has changed. */
export const promotionRewardChanged = 'c204' as const;

/** The server has sent all peris. */
export const perisLoaded = 'c205' as const;

/** The active peri has changed. */
export const periSent = 'c206' as const;

/** A peri was unlocked. */
export const periActivated = 'c207' as const;

/** Level or experience of a peri has changed. */
export const periRaised = 'c208' as const;

/** The boundary of a peri has changed. This level determines the quality and the skill level of the peri. */
export const periBoundaryRaised = 'c209' as const;

/** The stars of a peri have changed. */
export const periStarred = 'c210' as const;

/** The player's peri has entered the fight. */
export const periEntered = 'c211' as const;

/** The player's peri has left the fight. */
export const periLeft = 'c212' as const;

/** The server has sent all stoics. */
export const stoicsLoaded = 'c213' as const;

/** Level or experience of a stoic has changed. */
export const stoicRaised = 'c214' as const;

/** The displayed image of a stoic has changed. */
export const stoicImageChanged = 'c215' as const;

/** The level of a stoic's enchantments has changed. */
export const enchantmentsRaised = 'c216' as const;

/** The enchantment in a stoic's slot has changed. */
export const enchantmentChanged = 'c217' as const;

/** The enchantments offered for a stoic's slot have changed. */
export const enchantmentsOffered = 'c218' as const;

/** An enchantment of a stoic was strengthened. */
export const enchantmentStrengthened = 'c219' as const;

/** The player's stoic has entered the fight. */
export const stoicEntered = 'c220' as const;

/** The player's stoic has left the fight. */
export const stoicLeft = 'c221' as const;

/** The server has sent all soldiers. */
export const soldiersLoaded = 'c222' as const;

/** The active soldier has changed. */
export const soldierSent = 'c223' as const;

/** A soldier was unlocked. */
export const soldierActivated = 'c224' as const;

/** The shared level of all soldiers has changed. */
export const soldiersRaised = 'c225' as const;

/** The shared grade of all soldiers has changed. */
export const soldiersGraded = 'c226' as const;

/** The stars of a soldier have changed. */
export const soldierStarred = 'c227' as const;

/** The level of a soldier exterior has changed. */
export const soldierExteriorRaised = 'c228' as const;

/** The grade of a soldier exterior has changed. */
export const soldierExteriorGraded = 'c229' as const;

/** The exterior of a soldier has changed. `exteriorId` is 0 if the soldier wears none. */
export const soldierExteriorWorn = 'c230' as const;

/** A soldier exterior was unlocked. */
export const soldierExteriorWon = 'c231' as const;

/** The server has sent all spirits. */
export const spiritsLoaded = 'c232' as const;

/** The active spirit has changed. */
export const spiritSent = 'c233' as const;

/** The level of a spirit's own skill has changed. */
export const spiritSkillRaised = 'c234' as const;

/** The equipment in a spirit's slot has changed. */
export const spiritEquipWorn = 'c235' as const;

/** A spirit's slot was strengthened. */
export const spiritEquipStrengthened = 'c236' as const;

/** The soul level of a spirit's slot has changed. */
export const spiritSoulRaised = 'c237' as const;

/** A piece of equipment for spirits was composed. */
export const spiritEquipComposed = 'c238' as const;

/** A spirit exterior was unlocked. */
export const spiritExteriorWon = 'c239' as const;

/** The level of a spirit exterior has risen. */
export const spiritExteriorRaised = 'c240' as const;

/** A spirit exterior was put on or taken off. */
export const spiritExteriorWorn = 'c241' as const;

/** The server has sent all god equipment. */
export const godEquipLoaded = 'c242' as const;

/** The god equipment in a slot has changed. */
export const godEquipWorn = 'c243' as const;

/** The attributes of a god equipment slot have changed. */
export const godAttributesChanged = 'c244' as const;

/** The grade of a god equipment slot has changed. */
export const godEquipGraded = 'c245' as const;

/** The number of failed upgrades of a god equipment slot has changed. */
export const godEquipFailed = 'c246' as const;

/** The kind of a god equipment attribute has changed. */
export const godAttributeKindChanged = 'c247' as const;

/** A god equipment attribute has increased. */
export const godAttributeGrew = 'c248' as const;

/** The player has chosen the materials for the next grade of a god equipment slot. */
export const godMaterialChosen = 'c249' as const;

/** The server has sent all rebirth data. */
export const rebirthLoaded = 'c250' as const;

/** The rebirth equipment in a slot has changed. */
export const rebirthEquipWorn = 'c251' as const;

/** The attributes of a rebirth slot have changed. */
export const rebirthAttributesChanged = 'c252' as const;

/** The server has sent new random attributes for a rebirth slot. */
export const rebirthAttributesDrawn = 'c253' as const;

/** A rebirth attribute was locked or unlocked. */
export const rebirthAttributeLocked = 'c254' as const;

/** The server has sent the market's offers. */
export const marketKnown = 'c255' as const;

/** The server has answered a purchase in the market. `result` is 0 or an error code. */
export const marketBought = 'c256' as const;

/** The server has sent a shop's offers. */
export const shopKnown = 'c257' as const;

/** The server has answered a purchase in a shop. `num` is the remaining stock. */
export const shopBought = 'c258' as const;

/** The server has replaced a shop's offers at the player's request. */
export const shopRenewed = 'c259' as const;

/** The server has sent the daily awards. */
export const dailyAwardsKnown = 'c260' as const;

/** A daily award was taken. */
export const dailyAwardTaken = 'c261' as const;

/** A daily mission has changed. */
export const missionChanged = 'c263' as const;
export const dailyActiveChanged = 'c264' as const;
export const monthActiveChanged = 'c265' as const;
export const mentorDungeonNumChanged = 'c266' as const;
export const mentorDungeonStatusChanged = 'c267' as const;
export const mentorDungeonNpcNumChanged = 'c268' as const;
export const mentorDungeonStarChanged = 'c269' as const;

/** The monthly awards have changed. */
export const monthAwardsChanged = 'c270' as const;
export const teamDungeonRewardStatusChanged = 'c271' as const;
export const teamDungeonRewardNumChanged = 'c272' as const;

/** The server has sent the prestige tasks. */
export const prestigeTasksKnown = 'c273' as const;

/** A prestige task has changed. */
export const prestigeTaskChanged = 'c274' as const;

/** The amount of missed prestige that the player can still recover has changed. */
export const prestigeLostChanged = 'c275' as const;
export const prestigeValueChanged = 'c277' as const;
export const prestigeLevelChanged = 'c278' as const;

/** The server has sent all multipliers of the idle experience. */
export const idleExpKnown = 'c279' as const;

/** A multiplier of the idle experience has changed. */
export const idleExpChanged = 'c280' as const;
export const expMultipleChanged = 'c281' as const;

/** The lineup for king honour has changed. */
export const lineUpChanged = 'c282' as const;

/** The server has sent the ranking of king honour. */
export const honorRankingKnown = 'c283' as const;

/** A prize for a number of king honour battles was claimed. */
export const honorAwardTaken = 'c284' as const;

/** The opponent in king honour has left before the fight. */
export const honorOpponentGone = 'c285' as const;

/** An opponent for king honour was found. */
export const honorOpponentFound = 'c286' as const;
export const kingHonorTimesChanged = 'c287' as const;

/** The server has sent all tasks. */
export const tasksKnown = 'c288' as const;

/** A single task has changed. */
export const taskChanged = 'c289' as const;

/** The list of tasks or one of its tasks has changed. */
export const tasksChanged = 'c290' as const;

/** A task was handed in. `data` is the task's ID. */
export const taskReported = 'c291' as const;

/** All conditions of a task are met. `data` is the task's ID. */
export const taskMet = 'c292' as const;

/** A guild task was handed in, and stays in the list of tasks. `data` is the task's ID. */
export const taskKept = 'c293' as const;

/** A task has failed. `data` is the task's ID. */
export const taskFailed = 'c294' as const;

/** A task was accepted. */
export const taskAccepted = 'c295' as const;

/** The server has confirmed that a task was handed in. Raised before `taskReported`. */
export const taskReportAnswered = 'c296' as const;

/** A task has failed. Raised before `taskFailed`. */
export const taskFailureTold = 'c297' as const;

/** Data of the scramble bosses has changed. */
export const scrambleChanged = 'c298' as const;

/** The player has started a fight against a scramble boss. */
export const scrambleFightStarted = 'c299' as const;

/** The holder of a scramble boss has changed. */
export const scrambleHolderChanged = 'c302' as const;

/** The contents of the scramble bosses' box have changed. */
export const scrambleBoxChanged = 'c303' as const;
export const TroubledBattleGroundPointChanged = 'c304' as const;

/** The server has sent the battleground's monthly ranking. */
export const monthPointsRanked = 'c305' as const;

/** The server has sent the ranking of the current battleground. */
export const battlePointsRanked = 'c306' as const;

/** The server has sent the prize pools from which the player can draw. */
export const drawsKnown = 'c307' as const;

/** The server has answered a request to draw prizes from a pool. `result` is 0 or an error code. */
export const drawAnswered = 'c308' as const;

/** The server has answered a request to open a reward box of a prize pool. `result` is 0 or an error code. */
export const drawBoxTaken = 'c309' as const;

/** The log of a prize pool has changed. */
export const drawLogChanged = 'c310' as const;

/** A card that shows a drawn prize was turned over. */
export const prizeRevealed = 'c311' as const;

/** The effects for drawn prizes were switched on or off. */
export const drawEffectsChanged = 'c312' as const;

/** The client has requested a paid draw from a prize pool. */
export const drawPaid = 'c313' as const;

/** The storage for items from the prize pools has changed. */
export const drawBagChanged = 'c314' as const;

/** A discount or a raised limit for drawing prizes may have started or ended, or an altar has changed. */
export const drawButtonsChanged = 'c315' as const;
export const signDayChanged = 'c316' as const;
export const signMonthChanged = 'c317' as const;
export const signFlagChanged = 'c318' as const;
export const pileRewardChanged = 'c319' as const;

/** The month card was bought or has expired. */
export const monthCardChanged = 'c320' as const;

/** The state of the month card's rebate has changed. */
export const monthRebateChanged = 'c321' as const;

/** The server has sent the gifts for reaching certain levels. */
export const levelGiftsKnown = 'c322' as const;

/** A gift for reaching a certain level was taken. */
export const levelGiftTaken = 'c323' as const;

/** The server has sent the gifts of the first seven days. */
export const sevenDaysKnown = 'c324' as const;

/** A gift of the first seven days was taken. */
export const sevenDaysTaken = 'c325' as const;

/** The server has sent the gifts for time online. */
export const onlineGiftsKnown = 'c326' as const;

/** A gift for time online was taken. */
export const onlineGiftTaken = 'c327' as const;

/** The server has sent the gifts that can be claimed at certain times of the day. */
export const timedGiftsKnown = 'c328' as const;

/** A gift that can only be claimed at a certain time of the day was taken. */
export const timedGiftTaken = 'c329' as const;

/** The server has sent a ranking. */
export const rankingKnown = 'c330' as const;

/** The player has worshipped the leader of a ranking. */
export const worshipped = 'c331' as const;

/** A stoic was unlocked. Only raised by extensions. */
export const stoicActivated = 'c332' as const;

/** The grade of the avatar has changed. */
export const avatarGraded = 'c335' as const;

/** The player's avatar has entered the fight. */
export const avatarEntered = 'c336' as const;

/** The player's avatar has left the fight. */
export const avatarLeft = 'c337' as const;

/** An avatar exterior was unlocked. */
export const fashionWon = 'c338' as const;

/** The level of an avatar exterior has risen. */
export const fashionRaised = 'c339' as const;

/** An avatar exterior was put on or taken off. */
export const fashionWorn = 'c340' as const;

/** The player's level has unlocked a skill of the avatar. */
export const avatarSkillOpened = 'c341' as const;

/** A war spirit was unlocked. */
export const warSpiritWon = 'c342' as const;

/** The level of a war spirit has risen. */
export const warSpiritRaised = 'c343' as const;

/** The active war spirit has changed. */
export const warSpiritSent = 'c344' as const;

/** A war spirit exterior was unlocked. */
export const warSpiritExteriorWon = 'c345' as const;

/** The level of a war spirit exterior has risen. */
export const warSpiritExteriorRaised = 'c346' as const;

/** A war spirit exterior was put on or taken off. */
export const warSpiritExteriorWorn = 'c347' as const;

/** A boss was locked or unlocked. */
export const bossLockChanged = 'c348' as const;

/** A boss has died or reappeared. */
export const bossFell = 'c349' as const;

/** Sweeping a boss was enabled or disabled. */
export const bossSweepChanged = 'c350' as const;

/** The number of remaining fights against a boss has changed. */
export const bossCountChanged = 'c351' as const;

/** The server has sent all personal bosses. */
export const personalBossesKnown = 'c352' as const;

/** The boss whose health is displayed has changed. */
export const bossShown = 'c353' as const;

/** The rage of the displayed boss has changed. */
export const bossRageChanged = 'c354' as const;

/** The guild's beasts have appeared, changed or left. */
export const beastsChanged = 'c355' as const;

/** The server has sent the ranking for a guild beast. */
export const beastRankingKnown = 'c356' as const;

/** The player has bought another challenge against the guild beasts. */
export const beastCountBought = 'c357' as const;
export const partyBossCountChanged = 'c358' as const;

/** The total damage that the guild has done to a boss has changed. The data is this damage. */
export const guildDamageChanged = 'c359' as const;

/** The damage ranking of the fight against a boss has changed. */
export const bossRankingChanged = 'c360' as const;

/** The loading progress of a player in a shared fight has changed. */
export const teamLoading = 'c361' as const;

/** A material dungeon was swept. */
export const materialSwept = 'c362' as const;

/** Records of the material dungeons have changed. */
export const materialsChanged = 'c363' as const;

/** The owner of the outside boss in the current room has changed. */
export const bossOwnerChanged = 'c364' as const;

/** The player's heroes in a boss room have died or received a buff. The data is the kind of the buff. */
export const bossRoomChanged = 'c366' as const;

/** The state of an outside boss, or the number of players who fight this boss, has changed. */
export const outsideBossesChanged = 'c367' as const;

/** The map of the outside bosses shows a different chapter. */
export const outsideChapterChanged = 'c368' as const;
export const SBossTowerCountChanged = 'c369' as const;

/** The server has sent the player's invitations, applications and guild skills. */
export const guildInvitesKnown = 'c370' as const;

/** The player's invitations to guilds have changed. */
export const guildInvitesChanged = 'c371' as const;

/** The player's invitations to guilds have changed. The data tells whether there are any. */
export const guildInviteWaits = 'c372' as const;

/** The server has sent the player's guild. */
export const guildLoaded = 'c373' as const;

/** The applications to the guild have changed. The data tells whether there are any. */
export const guildApplicantWaits = 'c374' as const;

/** A member has joined the guild. */
export const guildMemberCame = 'c375' as const;

/** The player has left the guild, or the guild was dissolved. */
export const guildLost = 'c376' as const;

/** Another member has left the guild. */
export const guildMemberGone = 'c377' as const;

/** Experience or level of the guild has changed. */
export const guildGrew = 'c378' as const;

/** Online state, portrait or sex of a guild member has changed. */
export const guildMemberPresence = 'c379' as const;

/** The level of a guild member has changed. */
export const guildMemberLevel = 'c380' as const;

/** The power of a guild member has changed. */
export const guildMemberPower = 'c381' as const;

/** The name of a guild member has changed. */
export const guildMemberName = 'c382' as const;

/** Applications to the guild have changed. */
export const guildApplicantsChanged = 'c383' as const;

/** The player's application to a guild was sent or removed. */
export const guildApplied = 'c384' as const;

/** The server has answered a request to found a guild. `result` is 0 or an error code. */
export const guildFounded = 'c385' as const;

/** The player has joined a guild. */
export const guildJoined = 'c386' as const;

/** The server has answered a request for a guild reward. `result` is 0 or an error code. */
export const guildRewardTaken = 'c387' as const;

/** The server has sent the list of guilds. */
export const guildsKnown = 'c389' as const;

/** The guild's announcement has changed. */
export const guildNoticeChanged = 'c390' as const;

/** The guild's conditions for applicants have changed. */
export const guildTermsChanged = 'c391' as const;

/** The rank of a guild member, such as leader, has changed. */
export const guildPostChanged = 'c392' as const;

/** The server has answered a request to upgrade a guild skill. `result` is 0 or an error code. */
export const guildSkillAnswered = 'c393' as const;
export const partyIdChanged = 'c394' as const;

/** The name of the guild has changed. */
export const guildRenamed = 'c395' as const;
export const partySkillIdChanged = 'c396' as const;
export const partyActivityChanged = 'c397' as const;
export const partyActivityLevelChanged = 'c398' as const;
export const partyDayActivityChanged = 'c399' as const;
export const partyDayActivityGradeChanged = 'c400' as const;
export const partyDaySacrificeGradeChanged = 'c401' as const;

/** The server has sent the log of offerings to the guild. */
export const offeringsKnown = 'c402' as const;

/** The contribution of a guild member has changed, for example because of an offering. */
export const offeringsChanged = 'c403' as const;

/** A daily task of the guild was completed. */
export const guildTaskDone = 'c404' as const;

/** The server has sent the daily tasks of the guild. */
export const guildTasksKnown = 'c405' as const;
export const partyDaySacrificeChanged = 'c406' as const;
export const partyPerBossMaxIdChanged = 'c407' as const;

/** The server has sent all floors of the guild's bosses. */
export const guildFloorsKnown = 'c408' as const;

/** A member has passed a floor of the guild's bosses. */
export const guildFloorPassed = 'c409' as const;

/** The player has swept a floor of the guild's bosses. */
export const guildFloorSwept = 'c410' as const;

/** Activities were added or removed, or their times have changed. */
export const activitiesChanged = 'c411' as const;

/** The cumulative targets of an activity have changed, for example those for the sum of all recharges. */
export const cumulativeTargetsChanged = 'c412' as const;

/** An activity's targets for the player's level in a game feature have changed. */
export const gradedTargetsChanged = 'c413' as const;

/** The server has sent the recharge ranking of all servers. */
export const serverRankingKnown = 'c414' as const;

/** The player's value in an activity's ranking has changed. */
export const activityOwnValue = 'c415' as const;

/** The ranking of an activity has ended. */
export const activityRankOver = 'c416' as const;

/** The server has sent the ranking of an activity. */
export const activityRankList = 'c417' as const;

/** The state of the player's prize in an activity's ranking has changed. */
export const activityPrizeChanged = 'c418' as const;

/** The state of an activity's reward for collected points has changed. */
export const pointRewardChanged = 'c419' as const;

/** The number of points that the player has collected in an activity has changed. */
export const pointsChanged = 'c420' as const;

/** The server has sent the items that the player gets for a wish in a festival. */
export const wishMade = 'c421' as const;

/** The player has signed in on a day of a festival. */
export const daySigned = 'c422' as const;

/** The server has sent the days of a festival on which the player signed in. */
export const signedDaysKnown = 'c423' as const;

/** The server has sent the rewards or the number of buyers of a group purchase. */
export const groupPurchaseKnown = 'c424' as const;

/** The state of a reward in a group purchase has changed. */
export const groupTierChanged = 'c425' as const;

/** Offers of a discount shop have changed. */
export const discountsChanged = 'c426' as const;

/** The server has sent all offers of an exchange shop. */
export const exchangesKnown = 'c427' as const;

/** An offer of an exchange shop has changed. */
export const exchangeChanged = 'c428' as const;

/** The state of an activity's goal has changed. */
export const goalStatusChanged = 'c429' as const;

/** The player's progress towards an activity's goal has changed. */
export const goalCountChanged = 'c430' as const;

/** The server has sent the escort cars that are on the road. */
export const carsKnown = 'c431' as const;

/** The player's escort has started, or its reward was received. */
export const escortChanged = 'c432' as const;

/** A request to rob another player's escort car was answered. */
export const carRobbed = 'c433' as const;

/** The kind of car for the next escort has changed. */
export const carChanged = 'c434' as const;

/** A record was added to the log of escorts. */
export const escortRecordAdded = 'c435' as const;

/** A request for revenge for a robbed car was answered. */
export const carRevenged = 'c436' as const;

/** Escort cars in the list have arrived. Raised every second until these cars are removed from the list. */
export const carsArrived = 'c437' as const;

/** The list of claimed gifts for VIP levels has changed. */
export const vipGiftsChanged = 'c438' as const;

/**
 * The server has sent the details of a player whom a window shows, such as an opponent. The data is the player's name.
 */
export const rivalKnown = 'c439' as const;

/** The server has sent the details of a player while `PlayerInfoWindowView` is open. */
export const otherPlayerKnown = 'c440' as const;

/**
 * The state of a gift has changed. Players get such gifts for adding the game to the desktop, following the game's
 * account or reading the game's guide.
 */
export const followAwardChanged = 'c441' as const;

/** Purchased goods were delivered. */
export const paidGoodsArrived = 'c442' as const;

/** A window was opened. */
export const windowOpened = 'c443' as const;

/** A window was closed. */
export const windowClosed = 'c444' as const;

/** The record of today's payments was reset for a new day. */
export const dailyChargeRenewed = 'c445' as const;

/** The amount of today's payments has risen. */
export const dailyChargeGrew = 'c446' as const;

/** The state of a reward for today's payments has changed. */
export const dailyChargeChanged = 'c447' as const;

/** The end time of a surprise pack has changed, or the pack has ended. */
export const packTimeChanged = 'c448' as const;

/** A surprise pack was bought. */
export const packBought = 'c449' as const;

/** The amount paid for a surprise pack has risen. */
export const packPaid = 'c450' as const;

/** The state of an offer for the first payment has changed. */
export const firstChargeChanged = 'c451' as const;

/** The advert for the first payment was enabled or disabled. */
export const firstChargeAdChanged = 'c452' as const;

/** The server has sent the goals for the first days of a new server. */
export const openingGoalsKnown = 'c453' as const;

/** A goal for the first days of a new server has changed. */
export const openingGoalChanged = 'c454' as const;

/** A reward for the first days of a new server was taken. */
export const openingRewardTaken = 'c455' as const;
export const worldBossCountChanged = 'c456' as const;

/** The activity of the world bosses has started or ended, or the player has claimed the reward of this activity. */
export const worldBossAwardChanged = 'c457' as const;
export const worldBossPointChanged = 'c458' as const;
export const worldBossPlanIdChanged = 'c459' as const;

/** The server has sent the records of the world bosses. */
export const worldBossesKnown = 'c460' as const;

/** A world boss has appeared, died or escaped. The data is the boss's ID. */
export const worldBossChanged = 'c461' as const;

/** A condition for entering the world bosses' rooms has changed. */
export const worldBossEntryChanged = 'c462' as const;

/** The server has sent the level fund. */
export const levelFundKnown = 'c463' as const;

/** The level fund was bought. */
export const levelFundBought = 'c464' as const;

/** The player has reached levels for which the level fund pays out. */
export const levelFundReached = 'c465' as const;

/** The payout for a level of the level fund was taken. */
export const levelFundTaken = 'c466' as const;

/** The server has sent the investments. */
export const investmentsKnown = 'c467' as const;

/** An investment was bought. */
export const investmentBought = 'c468' as const;

/** The daily payout of an investment was taken. */
export const investmentTaken = 'c470' as const;

/** The server has sent the player's progress in the dream dungeons. */
export const dreamsKnown = 'c471' as const;

/** The player's current stage in the dream dungeons has changed. */
export const dreamStageChanged = 'c472' as const;

/** The automatic challenge of dream dungeons was turned on or off. */
export const dreamAutoChanged = 'c473' as const;

/** The stars of a dream chapter have changed. */
export const dreamStarsChanged = 'c474' as const;

/** The state of a dream chapter's box has changed. */
export const dreamBoxChanged = 'c475' as const;

/** A dream stage was passed for the first time. */
export const dreamStagePassed = 'c476' as const;

/** A dream stage was completed for today, or is available again. */
export const dreamStageDone = 'c477' as const;

/** The stars of a dream stage have risen. */
export const dreamStageStarred = 'c478' as const;
export const fairylandRecordIdChanged = 'c479' as const;

/** The server has sent the one-yuan offers. */
export const oneYuanKnown = 'c480' as const;

/** The end time of a one-yuan offer has changed. */
export const oneYuanTimeChanged = 'c481' as const;

/** A one-yuan offer was bought. */
export const oneYuanBought = 'c482' as const;

/** The server has sent the player's progress in the time-limited challenges. */
export const challengesKnown = 'c483' as const;

/**
 * The player's current round in a time-limited challenge has changed. The new round may belong to a different group of
 * rounds.
 */
export const challengeRoundChanged = 'c484' as const;

/** A round of a challenge was passed. */
export const challengeRoundPassed = 'c486' as const;

/** The server has sent the ranking of a challenge round. */
export const challengeRankingKnown = 'c487' as const;

/** The server has sent all titles. */
export const titlesKnown = 'c488' as const;

/** The state of a title has changed. */
export const titleChanged = 'c489' as const;

/** A title was put on or taken off. */
export const titleWorn = 'c490' as const;

/** The end time of a title has changed. */
export const titleTimeChanged = 'c491' as const;

/** The server has sent the player's progress in the team dungeons. */
export const teamDungeonsKnown = 'c492' as const;

/** The player's dungeon team was created, changed or dissolved. */
export const teamChanged = 'c493' as const;

/** The server has sent the teams of a dungeon. */
export const teamsKnown = 'c494' as const;

/** The number of team dungeons that the player can still enter today has changed. */
export const teamEntriesChanged = 'c495' as const;

/** The option to start the dungeon team's fight after a minute was switched on or off. */
export const teamLaterChanged = 'c496' as const;

/** The option to start the fight when the dungeon team is full was switched on or off. */
export const teamFullChanged = 'c497' as const;

/** The option to join dungeon teams automatically was switched on or off. */
export const teamJoinChanged = 'c498' as const;

/** A team dungeon was passed for the first time. */
export const teamDungeonPassed = 'c499' as const;

/** A member has joined the dungeon team. */
export const teammateCame = 'c500' as const;

/** A member has left the dungeon team. */
export const teammateGone = 'c501' as const;
export const cutSoulLvChanged = 'c502' as const;
export const lastCutSoulExpChanged = 'c503' as const;
export const cutSoulBossNumChanged = 'c504' as const;
export const cutSoulBossNextAddTimeChanged = 'c505' as const;
export const cutSoulTimesChanged = 'c507' as const;

/** The player has started a demon run, or has entered the room of the run. */
export const demonRunChanged = 'c508' as const;

/** A reward was added to the demon run. */
export const demonRewardAdded = 'c509' as const;

/** The demons in the room of the demon run have changed. */
export const demonsChanged = 'c510' as const;

/** The experience of killed demons was claimed. */
export const demonExpTaken = 'c511' as const;

/** The player has used an item to complete a demon run immediately. */
export const demonRunHurried = 'c512' as const;

/** The server has sent the state of the exam. */
export const examKnown = 'c513' as const;

/** The exam's ranking has changed. */
export const examRankingChanged = 'c514' as const;

/** The exam has entered the next phase. */
export const examPhaseChanged = 'c515' as const;

/** The exam has moved to the next question. */
export const examQuestionChanged = 'c516' as const;

/** The champion of the last exam has changed. */
export const examChampionChanged = 'c517' as const;

/** The player has answered the exam's question, or can answer again. */
export const examAnswered = 'c518' as const;

/** The server has sent the teams for bloody battles. */
export const bloodyTeamsKnown = 'c519' as const;

/** Members have joined or left a bloody battle team. The player may be one of them. */
export const bloodyMembersChanged = 'c520' as const;

/** The player has created or joined a bloody battle team. */
export const bloodyTeamMade = 'c521' as const;

/** The player has left a bloody battle team. */
export const bloodyTeamLeft = 'c522' as const;
export const bloodyHelpNumChanged = 'c523' as const;

/** The bloody battle team was dissolved. */
export const bloodyTeamDissolved = 'c524' as const;

/** A bloody battle has started. */
export const bloodyBattleStarted = 'c525' as const;

/** The server has sent the bloody battles. */
export const bloodyBattlesKnown = 'c526' as const;

/** One or all stages of the bloody battles have changed. */
export const bloodyStageChanged = 'c527' as const;

/** A treasure box of the bloody battles was opened. */
export const bloodyBoxOpened = 'c528' as const;

/** The server has sent the records of a bloody battle stage. The data is the stage's key. */
export const bloodyRecordsKnown = 'c529' as const;

/** The server has sent the rankings of the current cross-server battle. */
export const crossRankingsKnown = 'c530' as const;

/** The health of a cross-server boss has changed. */
export const crossBossHealth = 'c531' as const;

/** The server has sent the guild ranking of the last cross-server battle. */
export const crossLastRanking = 'c532' as const;

/** The player can't afford to revive in the city of the bosses. */
export const crossReviveFailed = 'c533' as const;
export const dayAbyssDungeonIdChanged = 'c534' as const;
export const maxAbyssDungeonIdChanged = 'c535' as const;

/** A first-clear reward of the abyss was claimed. */
export const abyssAwardTaken = 'c536' as const;

/** Stages of the abyss were swept. */
export const abyssSwept = 'c537' as const;

/** The server has sent undertown stages that the player has passed or swept today. */
export const undertownPassed = 'c538' as const;

/** The player has created or joined an undertown team. */
export const undertownTeamCame = 'c539' as const;

/** The undertown team was dissolved, or the player has left it. */
export const undertownTeamGone = 'c540' as const;

/** Members have joined or left the undertown team. */
export const undertownTeamChanged = 'c541' as const;

/** The server has sent the guild's stages for the first time. */
export const guildStagesKnown = 'c543' as const;

/** The player has created or joined a team for a guild stage. */
export const guildTeamMade = 'c544' as const;

/** The server has sent the teams for guild stages. */
export const guildTeamsKnown = 'c545' as const;

/** Members have joined or left the team for a guild stage. */
export const guildTeamChanged = 'c546' as const;

/** The player has left the team for a guild stage. */
export const guildTeamLeft = 'c547' as const;
export const partyDungeonNumChanged = 'c548' as const;
export const partyDungeonHelpNumChanged = 'c549' as const;

/** The team for a guild stage was dissolved. */
export const guildTeamDissolved = 'c550' as const;

/** The fight of a guild stage has started. */
export const guildStageStarted = 'c551' as const;

/** The fight of a guild stage has ended. */
export const guildStageOver = 'c552' as const;

/** The option to start a guild stage when the team is full was switched on or off. */
export const guildFullChanged = 'c553' as const;

/** The option to start a guild stage after a minute was switched on or off. */
export const guildLaterChanged = 'c554' as const;

/** The player's team for a guild stage was replaced or removed. */
export const guildTeamReplaced = 'c555' as const;
export const partyKillResetNumChanged = 'c556' as const;
export const partyPickResetNumChanged = 'c557' as const;

/** The option to join teams for guild stages automatically was switched on or off. */
export const guildJoinChanged = 'c558' as const;
export const masterTimeChanged = 'c559' as const;
export const mateRidChanged = 'c560' as const;
export const mateNameChanged = 'c561' as const;
export const buildLevelChanged = 'c562' as const;
export const buildGradeChanged = 'c563' as const;
export const buildExpChanged = 'c564' as const;
export const marryDungeonNumChanged = 'c565' as const;

/** The player's master has changed, or the server has sent a list of masters. */
export const masterKnown = 'c566' as const;
export const masterExpChanged = 'c567' as const;

/** The experience that the player's mate has sent for the couple's house has changed. */
export const mateExpChanged = 'c568' as const;

/** The list of attributes that the couple's house gives has changed. */
export const houseChanged = 'c569' as const;

/**
 * The player's team for the marriage dungeon has changed. The data is the number of the mask that the leader must find,
 * or 0 if no mask was chosen yet.
 */
export const coupleTeamChanged = 'c570' as const;

/** The leader of the team has selected a mask in the marriage dungeon, or the other member has suggested one. */
export const coupleOptionChosen = 'c571' as const;

/** The list of players who look for a master, or the list of masters who want to teach the player, has changed. */
export const mentorsChanged = 'c572' as const;

/** A task from the player's master has changed. */
export const mentorTaskChanged = 'c573' as const;

/** The tasks of an apprentice have changed. The data is the apprentice's player ID. */
export const apprenticeTasksChanged = 'c574' as const;

/** The player has tapped the button for finding an apprentice. */
export const apprenticeWanted = 'c575' as const;

/** The server has sent the details of the player's master. */
export const masterInfoChanged = 'c576' as const;

/** The player has sent experience to an apprentice. The data is the apprentice's player ID. */
export const apprenticeExpSent = 'c577' as const;

/** A master or an apprentice has come online or gone offline. The data is this player's ID. */
export const mentorPresence = 'c578' as const;

/** The list of the player's apprentices has changed. */
export const apprenticesChanged = 'c579' as const;

/** The option to join teams for the marriage dungeon automatically was switched on or off. */
export const coupleJoinChanged = 'c580' as const;

/** The component for marriage and mentors is ready. */
export const fateKnown = 'c581' as const;

/** The option to start the marriage dungeon after a minute was switched on or off. */
export const coupleLaterChanged = 'c582' as const;

/** The player's team for the marriage dungeon was replaced or removed. */
export const coupleTeamReplaced = 'c583' as const;

/** The server has sent the teams for the marriage dungeon. */
export const coupleTeamsKnown = 'c584' as const;

/** The player has created or joined a team for the marriage dungeon. */
export const coupleTeamMade = 'c585' as const;

/** The player has left the team for the marriage dungeon. */
export const coupleTeamLeft = 'c586' as const;

/** Members have joined or left the team for the marriage dungeon. */
export const coupleMembersChanged = 'c587' as const;

/** The fight in the marriage dungeon has started. */
export const coupleStarted = 'c588' as const;

/** The team for the marriage dungeon was dissolved. */
export const coupleTeamEnded = 'c589' as const;

/** The server has sent the turntables. */
export const turntablesKnown = 'c590' as const;

/** A turntable was spun. */
export const turntableSpun = 'c591' as const;

/** The server has sent the log of a turntable. */
export const turntableLogKnown = 'c592' as const;

/** A reward for spinning turntables a number of times was taken. */
export const turntableRewardTaken = 'c593' as const;
export const platformVipLevelChanged = 'c594' as const;
export const platformVipDailyStatusChanged = 'c595' as const;

/** The server has sent the gifts for each VIP level on the host platform. */
export const platformVipKnown = 'c596' as const;

/** The gift for a VIP level on the host platform was taken. */
export const platformLevelTaken = 'c597' as const;

/** The daily gift for VIP players of the host platform was taken. */
export const platformDailyTaken = 'c598' as const;

/** A pack for a VIP level on the host platform was bought. */
export const platformBought = 'c599' as const;

/** A poster fragment was unlocked. */
export const fragmentWon = 'c600' as const;

/** The level of a suit, for example of equipment or soul seals, has changed. */
export const suitRaised = 'c601' as const;

/** A player has joined a team in the city of the three camps. */
export const campTeamJoined = 'c602' as const;

/** A player has left a team in the city of the three camps. */
export const campTeamQuit = 'c603' as const;

/** The ranking of the three camps has changed. */
export const campRankingChanged = 'c604' as const;

/** The client has created the nodes in the city of the three camps. */
export const campNodesKnown = 'c605' as const;

/** The activity of which the player is reminded has changed. */
export const remindersChanged = 'c606' as const;

/** Activities were added to the announcements or removed from them. */
export const announcementsChanged = 'c607' as const;

/** The set of open activities has changed. */
export const openActivitiesChanged = 'c608' as const;

/** The server has sent all talents. */
export const talentsKnown = 'c609' as const;

/** The level of a talent has risen. */
export const talentRaised = 'c610' as const;

/** The server has sent the state of the sign-in activities that the game's tables define. */
export const signInsKnown = 'c611' as const;

/** The start or end time of a sign-in activity has changed. */
export const signInTimeChanged = 'c612' as const;

/** The state of the red packet in a sign-in activity has changed. */
export const redPacketChanged = 'c613' as const;

/** The list of players who have opened a red packet has changed. */
export const redPacketLogChanged = 'c614' as const;

/** The state of a day in a sign-in activity has changed. */
export const signInDayChanged = 'c615' as const;

/** The amount that the player has paid for a sign-in activity has changed. */
export const signInPaid = 'c616' as const;

/** The amount that the player has recharged in the current recharge cycle has changed. */
export const cycleSumChanged = 'c617' as const;

/** The number of completed recharge cycles has risen. */
export const cyclesChanged = 'c618' as const;

/** The state of the reward for a recharge cycle has changed. */
export const cycleRewardChanged = 'c619' as const;
export const planIdChanged = 'c620' as const;
export const achieveExpChanged = 'c621' as const;
export const achieveLevelChanged = 'c622' as const;
export const achieveDailyAwardChanged = 'c623' as const;

/** The player's progress in the target plan has changed. */
export const plansChanged = 'c624' as const;

/** Achievements have changed. */
export const achievementsChanged = 'c625' as const;

/** The rewards for achievement levels have changed. */
export const achievementAwardsChanged = 'c626' as const;

/** A stage of the target plan was completed. */
export const planStageDone = 'c627' as const;
export const bubblePointExpChanged = 'c628' as const;
export const bubbleMoneyTotalChanged = 'c629' as const;
export const bubblePointAwardNumChanged = 'c630' as const;

/** The server has sent the list of copies of the passion chat scene. */
export const chatLinesKnown = 'c631' as const;

/** The server has sent the opened boxes of passion chat. */
export const chatBoxesKnown = 'c632' as const;

/** The player has moved to a different copy of the passion chat scene. */
export const chatLineChanged = 'c633' as const;

/** A wanted order was bought. */
export const orderBought = 'c634' as const;

/** The player's wanted orders have changed. */
export const ordersChanged = 'c635' as const;

/** Members have joined or left the team of a wanted order. */
export const orderTeamChanged = 'c636' as const;

/** The team of a wanted order was dissolved, or the player was removed from it. */
export const orderTeamGone = 'c637' as const;

/** A member of a wanted order's team has become ready or unready. */
export const orderMemberReady = 'c638' as const;

/** The player has created a team for a wanted order. */
export const orderTeamMade = 'c639' as const;

/** The server has sent the packs for the first days of a new server. */
export const openPacksKnown = 'c640' as const;

/** A pack for the first days of a new server was bought. */
export const openPackBought = 'c641' as const;

/** The daily reward of a pack for the first days of a new server was taken. */
export const openPackTaken = 'c642' as const;

/** The server has sent all companion bonds. */
export const chainsKnown = 'c643' as const;

/** A companion bond was activated. */
export const chainActivated = 'c644' as const;

/** The normal level of a companion bond has changed. */
export const chainRaised = 'c645' as const;

/** The special level of a companion bond has changed. */
export const chainSpecialRaised = 'c646' as const;

/** The stars of a companion bond have changed. */
export const chainStarred = 'c647' as const;

/** The breakthrough level of a companion bond has changed. */
export const chainBroken = 'c648' as const;

/** The server has sent the special bosses. */
export const specialBossesKnown = 'c649' as const;

/** A special boss was locked or unlocked. */
export const specialBossLockChanged = 'c650' as const;

/** The highest difficulty at which the player has beaten a special boss has changed. */
export const specialBossPassed = 'c651' as const;

/** The daily fight against a special boss was used or restored. */
export const specialBossFought = 'c652' as const;

/** The server has sent the prizes that the player has won on a jackpot turntable. */
export const poolSpun = 'c653' as const;

/** The server has sent the latest wins on a jackpot turntable. */
export const poolLogKnown = 'c654' as const;

/** The amount of money in the pool of a jackpot turntable has changed. */
export const poolChanged = 'c655' as const;

/** The player's level, tasks or rewards in the plan of an activity have changed. */
export const activityPlanChanged = 'c656' as const;

/** The subscription to notices about an activity's boss has changed. */
export const linkBossSubscribed = 'c657' as const;

/** The server has sent the state of an activity's boss. */
export const linkBossChanged = 'c658' as const;

/** The server has sent the ranking by the points of an activity with bosses. */
export const linkBossRanked = 'c659' as const;

/** The player's heroes have received the bonus against an activity's boss. */
export const linkBossInspired = 'c661' as const;

/** A fight against a boss of the dark tower has started or ended. */
export const darkTowerFight = 'c662' as const;

/** A stage of the dark tower was entered. */
export const darkTowerEntered = 'c663' as const;

/** The player's remaining power for fights in the dark tower has changed. */
export const darkTowerPowerChanged = 'c664' as const;

/** The loot of the dark tower has changed. */
export const darkTowerBagChanged = 'c665' as const;

/** The automatic challenge of bosses in the dark tower was turned off. */
export const darkTowerReset = 'c666' as const;

/** The player has closed the window for the automatic challenge in the dark tower without starting it. */
export const darkTowerUnchosen = 'c667' as const;

/** The server has sent all diamonds. */
export const diamondsKnown = 'c668' as const;

/** The player has selected a diamond level in the list of recipes. */
export const diamondLevelChosen = 'c669' as const;

/** The player has selected a suit in the list of diamond suits. */
export const diamondSuitChosen = 'c670' as const;

/** Level or experience gained from dismantling equipment has changed. */
export const diamondResolveRaised = 'c671' as const;

/** The player has chosen the diamond for the equipment in a slot. */
export const diamondChosen = 'c672' as const;

/** A step of a diamond suit was activated. */
export const diamondStepActivated = 'c673' as const;

/** The number of filled slots of a diamond suit was counted. */
export const diamondSlotsCounted = 'c674' as const;

/** The red jewel of a suit has changed. */
export const redJewelChanged = 'c675' as const;

/** The coloured jewel of a suit has changed. */
export const colourJewelChanged = 'c676' as const;

/** The diamond suit that the main interface shows has changed. */
export const nextSuitChanged = 'c677' as const;

/** The diamond suit that can be activated has changed. */
export const readySuitChanged = 'c678' as const;

/** A diamond was composed. */
export const diamondComposed = 'c679' as const;

/** A jewel was upgraded. */
export const jewelRaised = 'c680' as const;

/** The server has sent the treasure bowl's data. */
export const treasureBowlKnown = 'c681' as const;

/** The worn treasure bowl has changed. */
export const treasureBowlWorn = 'c682' as const;

/** The level of the worn treasure bowl has changed. */
export const treasureBowlRaised = 'c683' as const;

/** The contents of the treasure bowl have changed. */
export const treasureBowlFilled = 'c684' as const;

/** A treasure case was opened. */
export const treasureCaseOpened = 'c685' as const;

/** The server has sent the log of the slot machine. */
export const slotLogKnown = 'c686' as const;

/** The server has answered a request to spin the slot machine. `errcode` is 0 or an error code. */
export const slotSpun = 'c687' as const;

/** The highest single recharge may have risen. */
export const singleRechargeGrew = 'c688' as const;

/** A reward for a single recharge was claimed. The data is the reward's index. */
export const singleRechargeTaken = 'c689' as const;

/** The server has sent the state of an activity's wish draws. */
export const wishesKnown = 'c690' as const;

/** The server has sent the result of a wish draw. */
export const wishDrawn = 'c691' as const;

/** The server has sent the log of an activity's wish draws. */
export const wishLogKnown = 'c692' as const;

/** The prizes of an activity's wish draws have changed. */
export const wishPrizesChanged = 'c693' as const;

/** The server has sent the player's state in the activity "painted hill". */
export const hillKnown = 'c694' as const;

/** The dice were thrown on the painted hill. */
export const hillThrown = 'c695' as const;

/** A reward for laps around the painted hill was taken. */
export const hillLapTaken = 'c696' as const;

/** The prizes of the painted hill have changed. */
export const hillPrizesChanged = 'c697' as const;

/** The painted hill was reset. */
export const hillRenewed = 'c698' as const;

/** The server has sent all soul seals. */
export const sealsKnown = 'c699' as const;

/** The soul seal in a slot has changed. The data is the slot's ID. */
export const sealWorn = 'c700' as const;

/** The level of a soul seal slot has risen. The data is the slot's ID. */
export const sealIntensified = 'c701' as const;

/** The ascension level (`rLv`) of a soul seal slot has risen. The data is the slot's ID. */
export const sealRaised = 'c702' as const;

/** A soul seal was composed for a slot. The data is the slot's ID. */
export const sealComposed = 'c703' as const;

/** Several soul seals were equipped in one request. */
export const sealsWorn = 'c704' as const;

/** A fight against a boss of the soul tower has started or ended. */
export const soulTowerFight = 'c705' as const;

/** A stage of the soul tower was entered. */
export const soulTowerEntered = 'c706' as const;

/** The player's remaining power for fights in the soul tower has changed. */
export const soulTowerPowerChanged = 'c707' as const;

/** The loot of the soul tower has changed. */
export const soulTowerBagChanged = 'c708' as const;

/** The automatic challenge of bosses in the soul tower was turned off. */
export const soulTowerReset = 'c709' as const;

/** The player has closed the window for the automatic challenge in the soul tower without starting it. */
export const soulTowerUnchosen = 'c710' as const;

/** The server has sent the notices that the player subscribes to. */
export const noticesKnown = 'c711' as const;

/** The subscription to a notice has changed. */
export const noticeChanged = 'c712' as const;
export const wxSubAwardChanged = 'c713' as const;

/** A payment was completed. The data is the number of ingots. */
export const recharged = 'c714' as const;
