import type { Fault } from './Witness.testing';

/** Its window, a space, and the way to the part; where only one deed is meant, ` after ` and that, too. */
type Exception = readonly [fault: RegExp, why: string];

/** What is meant so. */
const EXCEPTIONS: readonly Exception[] = [
  [/ red point (20204|20603|20604|20606|20610|20612)/, 'It follows its hours within two seconds'],
  [/\btweenListView\/(left|right)Btn/, 'Arrows tell how far a list is scrolled'],
  [/^(HillPaint|DynamicActivity)View .*dice\d$/, 'The dice lie as they fell'],
  [/^(Dynamic|Eleven)LoginView .*(getTxt|hintTxt)$/, 'What was in the red packet, for as long as one looks'],
  [
    /^(Dynamic|Eleven)LoginView .*logList.* after a tap on redBagBtn/,
    'The log tells of it behind the packet',
  ],
  [/^OperationGuideView .*(left|right)Btn/, 'It begins with its first picture'],
  [/^FriendView .*list$/, 'A place in the recommendations is filled at the next look'],
  [/^RankActivityResultTipView .*after .*week passes/, 'The result of the next ranking takes its place'],
  [/^DynamicCycleRechargeView .*after a tap on getBtn/, 'It goes on to the next reward by itself'],
  [/^MailView .*mailList/, 'Letters that were read go down at the next opening'],
  [/^GuildBeastView (progressTxt|demandBar|rankList)/, 'Others go on fighting'],
  [/^WorldBossView (rankGrp|hpBar)/, 'Others go on fighting'],
  [
    /^ScrambleBossWindowView (ownerIcon|costView|(name|power|time)Txt)/,
    'Its boss was that of the former connection',
  ],
  [/^SeekAltarResultView /, 'One after the other is turned over, at each look'],
  [
    /^(CrossServerHall|Guild|Fate)View .*viewStack\/(team|quitTeam|noTeam|switch|time)/,
    'A team ends with the connection',
  ],
  [/^(UnderTownRoom|WantedPublish)View /, 'A team ends with the connection'],
  [/^CrossServerHallView .*infoList/, 'Others join the team'],
  [/^OutSideSwitchView .*(stateTxt|goBtn)/, 'The map under it chooses a chapter after a new login'],
  [
    /^(DuelKingChallengeWindow|BodyguardRecordView|OverLordView .*recordTxt)/,
    'What its opening has made up goes with a new login',
  ],
  [/^DuelKingMainView .*reflashBtn/, 'It counts down from its opening on'],
  [/^PlayerInfoWindowView levelTxt/, 'What the server said of somebody when it opened'],
  [/^HomeView .*Purse/, 'It goes with the interface around it'],
  [/^SeekTreasureView .*skipBox/, 'For as long as one plays'],
  [/^LordChangeSexWindow (fe)?maleBtn$/, 'He is chosen already'],
  [/^PlayerSystemSetWindow performance\d/, 'It is chosen already'],
  [/^(Pet|Peri|Soldier)MainView .*battleBtn/, 'A login clears the mark of new companions'],
  [/^TimeLimitView .*\[6\]#2/, 'A discount draws attention until one looks at it'],
  [/^TroubledBattleScoreRankView .* after .*passes/, 'Others go on fighting'],
  [/^FateHouseExpWindowView .* after .*passes/, 'It asks for the gifts of the other one as it opens'],
  [
    /^FirstRechargeMainView .* after .*(he has paid|a week passes)/,
    'It leads to what can be taken, else to the latest offer',
  ],
  [/^Dynamic(OneYuan|CycleRecharge)View .* after .*a week passes/, 'A new run begins with its first tab'],
  [/^ItemBoxDropTip openBtn/, 'Its opening brings a box'],
  [/^MonsterNianRankView .* after .*(passes|another day)/, 'Others go on fighting'],
  [/^MonsterNianView .*(damageRankList|hpBar)/, 'Others go on fighting'],
  [/^HillPaintView boardGrp\/item\d+\/(iconImg|numGrp)/, 'The token is still on its way'],
  [
    /^TimeLimitView .*itemList\/\[2\]#2/,
    'Others join the group purchase, of which the server tells a little later',
  ],
  [
    /^VipWindowView (rightBtn|leftBtn|privilegeScroller|notBuyGrp)\b/,
    'It stays at the level that he looks at, and begins with the first gift that he can pay',
  ],
  [
    /^TreasureChestView viewStack\/(itemScroller.*countTxt|progressBar)/,
    'The boxes of who has everything are made up, and go with a new login',
  ],
  [
    /^WelfarehallView viewStack\/itemScroller\/itemList\/\[\d\]\/(titleTxt|getBtn)/,
    'The signs of who has everything are made up, and go with a new login',
  ],
  [
    /^DailyPrestigeFindBackWindowView .* after .*(a new login|recoverPerstigeAll)/,
    'What was left undone is made up, and comes again with a new login',
  ],
  [/^Shop\w+View tabBar\/.*#2$/, 'A shop draws attention until one looks at it'],
  [/^FateView (tabBar|viewStack).* after .*reqShouTu/, 'Those who look for a master come and go'],
  [/^DailyRechargeView (tabBar|descGrp|itemScroller)\b/, 'A new day begins with the first sum'],
  [/^VipWindowView shopBtn#2/, 'Reminds of the shop once after each login'],
  [/^(Dynamic)?Surprise(Time)?View /, 'What was bought stays in view until the next opening'],
  [/^TurntableView .*inviteBtn/, 'The page opens only where the game can be shared'],
  [
    /^(DynamicActivityView|TimeLimitView) .*\[(110 .*|3)\]#2/,
    'An exchange draws attention until one looks at it',
  ],
  [/^DailyActivityMainView .*oneKeyBtn price/, 'The prize brings back a part of it'],
  [/^HonorLineUpView heroList/, 'A companion may have the number of another kind'],
  [/^FateView .*promptFlag/, 'The mate needs a moment to point'],
  [/^(FateView|GuildView) .*joinCheckBox/, 'Who has left a team joins none by himself until he looks again'],
  [
    /^FollowView .*followBtn|^DesktopAddWindowView .*downloadBtn/,
    'Hosts that show them have what they lead to',
  ],
  [/^MainView .*msgList/, 'Others go on talking'],
  [/^ChatView .*msgList after what has happened/, 'Others go on talking'],
  [/LoadingView .*tipTxt/, 'Each time another advice'],
  [
    /^StoicEnchantWindowView skillList.*#2/,
    'An enchantment draws attention until one looks at it, and again half an hour later',
  ],
  [/^GuildView .*(rename|sacrifice)Btn$/, 'In a window before he may have left his guild'],
  [/^WishDrawChooseView .*Txt/, 'What is chosen holds from its confirmation on'],
  [/^DynamicActivityView .*changeBtn 123003/, 'He chooses what he wishes for'],
  [/^GodArmsView .*chooseBtn 306(09|10)/, 'He chooses what he offers'],
  [/^TreasureBowlWindowView getBtn$/, 'A bowl has something to give each minute'],
  [/^DungeonView .*oneStageBtn$/, 'It hops'],
  [/^BodyguardShowView .*finishNow$/, 'Its prize pays for it'],
  [/^OperationGuideView getBtn$/, 'It opens only on hosts that have it'],
  [/^FriendView .*receiveBtn$/, 'The button that takes all gifts has the point'],
  [/ \.props\.inTeam after haste/, 'A team ends with the connection'],
  [/ \S*auto\w*Btn after haste/i, 'A series goes on for as long as he lets it'],
  [/^a city .*taskList.* (20518|20520) /, 'What the tasks call for is in the street'],
  [/^GuildView .* 20502 after its page/, 'The offering of the day calls also who has nothing to offer'],
  // Opened to be looked at, without what its buttons would act on.
  [/^OutSideReliveView .*Btn$/, 'Nobody has died'],
  [/^SuccessPromoteWindow .*Btn$/, 'Nobody has won'],
  [/^BuyTimeWindow .*sureBtn$/, 'Nobody sells'],
  [/^MailWindow .*Btn$/, 'All letters are deleted'],
  // Who pays may lose by it.
  [/^RuneWearTipView power after paying/, 'The better rune comes back into the bag'],
  [/^RuneWearTipView .*(titleDisplay|icon|typeTxt|numDesc)$/, 'The rune that it told of is in its slot'],
  [/^GodArmsView power after paying/, 'Other attributes are drawn'],
];

export const isExcepted = ({ window, part, after }: Fault): boolean =>
  EXCEPTIONS.some(
    ([fault]) => fault.test(`${window} ${part}`) || fault.test(`${window} ${part} after ${after}`),
  );
