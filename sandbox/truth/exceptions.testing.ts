/*
 * Decides which differences found by Witness are left out of its report. Witness asks just before
 * it stores a fault, and drops the fault if one pattern matches. The action part of a text depends
 * on the test: `wait` writes `the event "a week passes"`, while `wander` joins bare names and taps
 * with semicolons. So `after the event` fits faults from `wait`, and `after .*week passes` fits
 * both. The import is for types only and vanishes at run time, so the two modules don't load each
 * other in a circle.
 */
import type { Fault } from './Witness.testing';

/**
 * `fault` matches a text such as "BagView sortBtn after a tap on sellBtn". The text contains the window, the faulty
 * part and the last action. `fault` can also match the text without the action. `why` is the reason for the exception.
 */
type Exception = readonly [fault: RegExp, why: string];

/** Differences that aren't reported, because they are intended. */
const EXCEPTIONS: readonly Exception[] = [
  [/ red point (20204|20603|20604|20606|20610|20612)/, 'The point may follow its hours two seconds late'],
  [/\btweenListView\/(left|right)Btn/, 'Arrows depend on the scroll position'],
  [/^(HillPaint|DynamicActivity)View .*dice\d$/, 'The dice keep the last result until the window closes'],
  [
    /^(Dynamic|Eleven)LoginView .*(getTxt|hintTxt)$/,
    'The content of the red packet shows until the window closes',
  ],
  [
    /^(Dynamic|Eleven)LoginView .*logList.* after a tap on redBagBtn/,
    'The log behind the red packet has a new entry',
  ],
  [/^OperationGuideView .*(left|right)Btn/, 'The window opens with its first picture'],
  [/^FriendView .*list$/, 'New recommendations are only added when the window opens'],
  [
    /^FriendView .*(numTxt|list#2|tabBar\/\[0\]#2) after a new login/,
    'If the player has no friends, the next login adds the sample friends again',
  ],
  [/^FriendView .*onlineTxt/, 'The server only reports every 30 seconds who is online'],
  [
    /^RankActivityResultTipView .*after .*week passes/,
    'The next ranking has ended, with a result of its own',
  ],
  [/^DynamicCycleRechargeView .*after a tap on getBtn/, 'The window turns to the next reward by itself'],
  [/^MailView .*mailList/, 'Read letters only move down when the window opens again'],
  [/^ImperialExamResultView .* after the event/, 'The window keeps its result when the next exam begins'],
  [
    /^OverLordView (timeGroup|noOpenGroup|rankGroup)\/.* after .*(passes|next day)/,
    'After the fights or their announcement, the last time stays visible until the window closes',
  ],
  [/^GuildBeastView (progressTxt|demandBar|rankList)/, 'Other players go on fighting'],
  [/^WorldBossView (rankGrp|hpBar)/, 'Other players go on fighting'],
  [
    /^ScrambleBossWindowView (ownerIcon|costView|(name|power|time)Txt)/,
    'The window still shows the boss of the former connection',
  ],
  [/^SeekAltarResultView /, 'The results are turned over one by one each time'],
  [
    /^(CrossServerHall|Guild|Fate)View .*viewStack\/(team|quitTeam|noTeam|switch|time)/,
    'A lost connection ends the team',
  ],
  [/^(UnderTownRoom|WantedPublish)View /, 'A lost connection ends the team'],
  [/^CrossServerHallView .*infoList/, 'Other players join the team'],
  [/^OutSideSwitchView .*(stateTxt|goBtn)/, 'After a login the map behind the window selects a chapter'],
  [
    /^(DuelKingChallengeWindow|BodyguardRecordView|OverLordView .*recordTxt)/,
    'A new login removes the sample data',
  ],
  [/^DuelKingMainView .*reflashBtn/, 'The countdown starts when the window opens'],
  [/^PlayerInfoWindowView levelTxt/, "The window shows the other player's data from the time of its opening"],
  [/^HomeView .*Purse/, 'The purse is hidden together with the main interface'],
  [/^SeekTreasureView .*skipBox/, 'The option holds until the game is closed'],
  [/^LordChangeSexWindow (fe)?maleBtn$/, 'The button is already selected'],
  [/^PlayerSystemSetWindow performance\d/, 'The option is already selected'],
  [/^(Pet|Peri|Soldier)MainView .*battleBtn/, 'A login clears the mark of new companions'],
  [/^TimeLimitView .*\[6\]#2/, 'A discount has a red point until its page is opened'],
  [
    /^FateHouseExpWindowView .* after .*(passes|next day)/,
    "The window only requests the partner's gifts when it opens",
  ],
  [
    /^FirstRechargeMainView .* after .*(the player has paid|a week passes)/,
    'The window opens with a reward that can be claimed, otherwise with the latest offer',
  ],
  [/^Dynamic(OneYuan|CycleRecharge)View .* after .*a week passes/, 'The next round opens with its first tab'],
  [
    /^(DynamicActivity|TimeLimit)View .* after (.*a week passes|the event "the next day)/,
    'A new list selects the first tab. After the last activity has ended, TimeLimitView keeps its page',
  ],
  [/^DynamicFeedbackView .*timetxt/, 'At a full minute, the time has no seconds'],
  [/^DynamicFeedbackView .*itemList.* after .*(passes|next day)/, 'Other players go on recharging'],
  [/^ItemBoxDropTip openBtn/, 'Opening the window adds a box'],
  [
    /^((Honor|MonsterNian|PassionChat|TroubledBattle\w+)RankView|LimitedChallengeWindow) .* after .*(passes|next day)/,
    'Other players go on fighting',
  ],
  [
    /^GuildView .*logList.* after .*(passes|next day)/,
    'Other members go on making offerings. The log is only fetched when its page opens',
  ],
  [/^MonsterNianView .*(damageRankList|hpBar)/, 'Other players go on fighting'],
  [/^HillPaintView boardGrp\/item\d+\/(iconImg|numGrp)/, 'The token is still moving'],
  [
    /^TimeLimitView .*itemList\/\[2\]#2/,
    'Other players join the group purchase, which the server reports later',
  ],
  [
    /^VipWindowView (pageLvTxt|giftLvTxt|giftList|rightBtn|leftBtn|privilegeScroller|notBuyGrp)\b/,
    'An open window can show another level. A new one opens with the first gift that the player can buy',
  ],
  [
    /^TreasureChestView viewStack\/(itemScroller.*countTxt|progressBar)/,
    'A new login removes the sample boxes',
  ],
  [
    /^WelfarehallView viewStack\/itemScroller\/itemList\/\[\d\]\/(titleTxt|getBtn)/,
    'A new login removes the sample rewards',
  ],
  [
    /^DailyPrestigeFindBackWindowView .* after .*(a new login|recoverPerstigeAll)/,
    'Each login adds the sample tasks again',
  ],
  [/^Shop\w+View tabBar\/.*#2$/, 'A shop has a red point until its page is opened'],
  [
    /^FateView (tabBar|viewStack).* after .*reqShouTu/,
    'The list of players without a mentor changes by itself',
  ],
  [/^DailyRechargeView (tabBar|descGrp|itemScroller)\b/, 'A new day starts with the first sum'],
  [/^VipWindowView shopBtn#2/, 'The red point reminds the player of the shop once after each login'],
  [/^(Dynamic)?Surprise(Time)?View /, 'Sold offers stay visible until the window closes'],
  [/^TurntableView .*inviteBtn/, 'The page opens only where the game can be shared'],
  [
    /^(DynamicActivityView|TimeLimitView) .*\[(110 .*|3)\]#2/,
    'An exchange has a red point until its page is opened',
  ],
  [/^HonorLineUpView heroList/, 'Companions of different kinds can have the same ID'],
  [/^FateView .*promptFlag/, 'The partner needs a moment to answer'],
  [
    /^(FateView|GuildView) .*joinCheckBox/,
    'Leaving a team turns automatic joining off until the window opens again',
  ],
  [/^CrossServerHallView .*joinCheckBox$/, 'The option stays off while the player can not enter the fight'],
  [
    /^FollowView .*followBtn|^DesktopAddWindowView .*downloadBtn/,
    'The buttons only work on the hosts that show these windows',
  ],
  [
    /^HomeCityView .*IconGroupView\/\w+\/(icon|titleGrp\/title) after the event "(a week|the next day)/,
    'The icons change one after another',
  ],
  [/^MainView .*msgList/, 'Other players go on chatting'],
  [/^MainView .*transItem\/cdTxt/, 'The cooldown goes on'],
  [/^ChatView .*msgList after the event/, 'Other players go on chatting'],
  [/LoadingView .*tipTxt/, 'Each loading screen shows a different tip'],
  [
    /^StoicEnchantWindowView skillList.*#2/,
    'An enchantment has a red point until its page is opened, and again half an hour later',
  ],
  [/^GuildView .*(rename|sacrifice)Btn$/, 'The player may have left the guild in an earlier window'],
  [/^WishDrawChooseView .*Txt/, 'The selection is only saved when the player confirms it'],
  [/^DynamicActivityView .*changeBtn 123003/, 'The button only opens a selection'],
  [/^GodArmsView .*chooseBtn 306(09|10)/, 'The button only opens a selection'],
  [/^GodArmsView .*upGradeBtn 30609/, 'The player must select the materials first'],
  [/^WarSpiritMainView .*effectMark 120002/, 'The mark is no control. It belongs to the list beside it'],
  [/^GodArmsChooseWindow .*chooseBtn$/, 'All materials that the upgrade needs are selected already'],
  [/^TreasureBowlWindowView getBtn$/, 'The bowl has a new reward each minute'],
  [
    /^ImperialExamMainView optionList\S* after haste/,
    'After a restart, the server begins with the question of the saved data, whose time is over',
  ],
  [/^LimitedChallengeView red point 10901/, 'The point follows the selected round at its next regular check'],
  [/^DungeonView .*oneStageBtn$/, 'The button moves up and down'],
  [/^BodyguardShowView .*finishNow$/, 'The prize is worth more than the price'],
  [/^OperationGuideView getBtn$/, 'The button only works on some hosts'],
  [/^FriendView .*receiveBtn$/, 'The red point is on the button that claims all gifts'],
  [/ \.props\.inTeam after haste/, 'A lost connection ends the team'],
  [/ \S*auto\w*Btn after haste/i, 'An automatic series goes on until the player stops it'],
  [/^a city .*taskList.* (20518|20520) /, 'The tasks are done in the city, not in a window'],
  [
    / \.props\.(kingTimes|robDartCarNum) after haste/,
    'A fight that the player has never seen is not counted',
  ],
  [
    /^FateView .*tabBar\/\[[23]\]#2 after .*(passes|next day|new login)/,
    'Applications are only fetched when their page opens',
  ],
  [/^PromotePelletWindow stepNumView\/.* after the event/, 'An open window keeps the chosen number'],
  [/^FateView .*\/dropDownGroup\//, 'A refreshed page closes its drop-down list'],
  [/^GuildApplicationView modifyBtn$/, 'The player has not changed the number'],
  [/^CrossServerHallView viewStack\/\/(left|right)Btn$/, 'All chapters are visible'],
  [/^CrossServerHallView viewStack\/\/shopBtn$/, 'The button has no function yet'],
  [/^(DynamicActivity|Turntable)View .*stageGrp\/(left|right)Btn$/, 'There is only one main prize'],
  [
    /^BodyguardShowView (carList|btnGrp\/rightBtn) after .*(passes|next day)/,
    'Cars leave the road. New ones are only fetched when the window opens',
  ],
  [
    /^((Dynamic|Eleven)LoginView|(Dynamic)?TurntableRecordTips) .*logList after .*(passes|next day)/,
    'Other players go on winning',
  ],
  // These windows are opened with sample data, so their buttons can't change anything.
  [/^CrossServerBossPlayerInfoView challengeBtn$/, 'The player is not in the city of the boss'],
  [/^ScrambleBossBagView takeAllBtn$/, 'The bag is empty'],
  [/^RuneUseTipView .*upgradeBtn$/, 'The slot holds no rune'],
  [/^JewelleryUpgradeWindow replaceBtn$/, 'The slot holds no jewel'],
  [/^ThreeNodeView .*createBtn$/, 'The player is not in the camp'],
  [/^OutSideReliveView .*Btn$/, 'The player is alive'],
  [/^SuccessPromoteWindow .*Btn$/, 'No prize was won'],
  [/^BuyTimeWindow .*sureBtn$/, 'Nothing is for sale'],
  [/^MailWindow .*Btn$/, 'All letters are deleted'],
  [/^MailWindow .* after a new login/, 'The shown letter was deleted, so a new login shows the next one'],
  // After these actions, the player's power can be lower, or the window can show different equipment.
  [/^RuneWearTipView power after paying/, 'The better rune returns to the bag'],
  [/^RuneWearTipView .*(titleDisplay|icon|typeTxt|numDesc)$/, 'The described rune has moved to a slot'],
  [/^GodArmsView power after paying/, 'New attributes are drawn at random'],
];

/**
 * Tries each pattern on two texts, first without the action and then with it.
 * `PlayerSystemSetWindow performance1` matches its pattern in the first text, where `$` can stand
 * right after the part. `MailWindow titleTxt after a new login, by ...` needs the second text,
 * because its pattern names the action. The page, `says` and `should` aren't in either text, so an
 * exception holds on all pages and for whatever values differ. One match is enough, so the order
 * of the entries doesn't matter. The patterns must stay without the flags `g` and `y`, with which
 * `test` would remember a position between calls.
 */
export const isExcepted = ({ window, part, after }: Fault): boolean =>
  EXCEPTIONS.some(
    ([fault]) => fault.test(`${window} ${part}`) || fault.test(`${window} ${part} after ${after}`),
  );
