/*
 * Describes the look of the daily window, its pages, their list rows and two dialogs. `skin` takes
 * parts keyed by name, and a layout that refers to these names as strings, so renaming a part
 * means changing its key, each layout or state that mentions it, and the code that reads it.
 * Fragments such as `mission`, `duty` and `matter` are evaluated once while the module loads, so
 * each must stand above the skins that use it. Nothing here reads player data: code such as
 * `showDungeonDuty` fills the parts and sets `currentState`, which selects an entry of `states`.
 */
import { Feature } from '#data/features';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import {
  bar,
  button,
  frame,
  group,
  image,
  label,
  list,
  scroller,
  tabs,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, type LayoutSpec, layers, part, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import {
  aside,
  bust,
  centred,
  PAGE_WIDTH,
  panelBottomView,
  rewards,
  scenery,
  sheet,
  takenMark,
} from '#ui/widgets/blocks';
import { TabBarItemSkin } from '#ui/widgets/skins';
import { Red } from './redPoints';

/**
 * The `type` of each tab is its code in `Red`. These five are the codes of whole pages; the first
 * page has three codes of its own for its inner tabs.
 */
export const DailyActivityMainViewSkin = skin(
  tabWindowSkin(
    { label: '任务', funcId: 72030, type: Red.MISSIONS },
    { label: '师门', funcId: 72031, type: Red.MENTOR },
    { label: '组队', funcId: Feature.TEAM_DUNGEONS, type: Red.TEAM },
    { label: '历练', funcId: 72032, type: Red.HANG_UP },
    { label: '声望', funcId: Feature.PRESTIGE, type: Red.PRESTIGE },
  ),
);

/**
 * The same object as `TabBarItemSkin` under a second name, not a copy, so a change to that skin
 * also shows here.
 */
export const DailyTabSkin1 = TabBarItemSkin;

/**
 * Options for secondary labels. Labels that omit it keep the font size of their style or set their
 * own.
 */
const small = { fontSize: 20 } as const;

// Missions

export const DailyStackViewSkin = skin({
  parts: {
    tabBar: tabs(
      [
        { label: '每日任务', type: Red.MISSIONS_DAILY },
        { label: '限时任务', type: Red.MISSIONS_LIMITED },
        { label: '本月奖励', type: Red.MISSIONS_MONTH },
      ],
      { itemRenderer: 'TabBarItem2', needSelection: false },
    ),
    viewStack: group({ touchEnabled: false }),
  },
  layout: column({ gap: 12, align: 'fill' }, 'tabBar', fill('viewStack')),
});

/**
 * Builds the page for daily or limited missions. Both have the same activity bar and rewards, and
 * differ only in the renderer of the mission rows. In `pad`, the second number is the right side
 * and the fourth the left. The bar stops 45 short of the right edge because a reward is 90 wide
 * (`DailyItemViewSkin`), so its centre is 45 from its edge. If that width changes, this 45 must
 * follow. The first reward starts at 78, which puts its centre at 78 + 45 = 123.
 */
const missions = (itemRenderer: 'DailyMissionItemDay' | 'DailyMissionItemLimit') =>
  skin({
    parts: {
      activityTitle: label('strong', '今日活跃'),
      activityNumTxt: label('gain', '', { fontSize: 30 }),
      expBar: bar('barGold', { height: 28 }),
      progressDisplay: label('quiet'),
      rewardList: list({
        itemRenderer: 'DailyItemView',
        layout: new RowLayout({ justify: 'between' }),
        virtual: false,
      }),
      itemScroller: scroller({ itemList: list({ itemRenderer, gap: 8 }) }),
    },
    layout: column(
      { gap: 12, align: 'fill' },
      column(
        { frame: 'field', pad: [12, 18], gap: 10, align: 'fill' },
        row({ gap: 12 }, 'activityTitle', 'activityNumTxt', space(), 'progressDisplay'),
        // Aligns the bar with the rewards below it: a full bar ends above the centre of the last reward.
        row({ pad: [0, 45, 0, 0] }, fill('expBar')),
        row({ pad: [0, 0, 0, 78] }, fill('rewardList')),
      ),
      fill('itemScroller'),
    ),
  });
/**
 * The suffixes 1 and 2 match the values of `MissionKind` as well as the order of the tabs in
 * `DailyStackViewSkin`.
 */
export const DailyMissionStackViewSkin1 = missions('DailyMissionItemDay');
export const DailyMissionStackViewSkin2 = missions('DailyMissionItemLimit');

/**
 * Third tab, with the rewards of the month. It has no activity bar: each row shows its own number
 * of points beside its rewards.
 */
export const DailyMissionStackViewSkin3 = skin({
  parts: { itemScroller: scroller({ itemList: list({ itemRenderer: 'DailyMissionItemMonth', gap: 8 }) }) },
  layout: column({ align: 'fill' }, fill('itemScroller')),
});

/**
 * The item is 82 wide with 4 on both sides, which makes 90. `canReceiveFlag` has no size and
 * serves as an anchor at the centre of the item: 4 + 41 = 45 across, 41 down. `receivedFlag`
 * covers the same square as `item`, so its position and size must change together with those of
 * `item`.
 */
export const DailyItemViewSkin = skin({
  width: 90,
  height: 122,
  parts: {
    item: part('SingleItemView', { infoId: 3, left: 4, top: 0, width: 82, height: 82, ...untouched }),
    canReceiveFlag: group({ left: 45, top: 41, width: 0, height: 0, ...untouched }),
    receivedFlag: group(
      { left: 4, top: 0, width: 82, height: 82, ...untouched },
      {
        shade: frame('veil', { ...whole, alpha: 0.9 }),
        receivedWord: image('resource/assets/res/text/wz_已领.png', { ...centred, height: 34 }),
      },
      free,
    ),
    expTxt: label('strong', '', { horizontalCenter: 0, bottom: 4, fontSize: 22 }),
  },
  layout: free,
});

/**
 * Parts that the rows for daily and limited missions share. The monthly row doesn't use them,
 * since it shows rewards and a claim button instead of a single mission.
 */
const mission = {
  icon: image('', { width: 72, height: 72 }),
  nameTxt: label('strong'),
  activityTitle: label('quiet', '活跃'),
  activityNumTxt: label('gain', '', small),
  timesTitle: label('quiet', '进度'),
  timesTxt: label('text', '', small),
  goBtn: button('jade', '前往', { width: 124 }),
};
/**
 * Holds only names, so the same layout can serve several skins. Each of them must contain these
 * four parts, which they get by spreading `mission`.
 */
const facts = row({ gap: 8 }, 'activityTitle', 'activityNumTxt', space(14), 'timesTitle', 'timesTxt');
/** Label with the main reward of a mission. */
const badge = <const N extends string>(name: N, word: string) => {
  // TypeScript widens a computed key of a generic type to `string`. The cast restores the literal
  // name, so that `badge('expWord', '经验')` is known to contain `expWord`.
  const parts = { [name]: label('label', word, { fontSize: 18 }) } as Record<N, ReturnType<typeof label>>;
  // The height of 30 equals that of the slot for the badges in `DailyMissionItemSkin1`.
  return group({ height: 30, ...untouched }, parts, row({ frame: 'badge', pad: [2, 10] }, name));
};

/**
 * Both badges occupy one slot of 62 by 30, because a mission has a single `tag`. No state hides
 * either of them, so the row's code has to show at most one, and none for tag 0.
 */
export const DailyMissionItemSkin1 = skin({
  height: 104,
  parts: { ...mission, expMark: badge('expWord', '经验'), incomeMark: badge('incomeWord', '金币') },
  layout: row(
    { frame: 'row', pad: [12, 16], gap: 16 },
    'icon',
    fill(
      column(
        { align: 'start', gap: 6 },
        row({ gap: 10 }, 'nameTxt', layers({ width: 62, height: 30 }, 'expMark', 'incomeMark')),
        facts,
      ),
    ),
    'goBtn',
  ),
});

/**
 * Higher than the daily row, 124 instead of 104, because `timeDesc` adds a third line. The two
 * status texts share one slot, so only one may be visible at a time. Its fixed width of 90 keeps
 * the text column equally wide whether or not a status is shown.
 */
export const DailyMissionItemSkin2 = skin({
  height: 124,
  parts: {
    ...mission,
    timeDesc: label('quiet', '', { fontSize: 18 }),
    completedTxt: label('gain', '已完成', small),
    expiredTxt: label('lack', '不在时段', small),
  },
  layout: row(
    { frame: 'row', pad: [10, 16], gap: 16 },
    'icon',
    fill(column({ align: 'start', gap: 4 }, 'nameTxt', facts, 'timeDesc')),
    layers({ width: 90, height: 30 }, 'completedTxt', 'expiredTxt'),
    'goBtn',
  ),
});

/**
 * `getBtn` and `markImg` lie in the same slot, as wide as the button, so a claimed reward can show
 * its mark in place of the button without moving the rest.
 */
export const DailyMissionItemSkin3 = skin({
  height: 112,
  parts: {
    itemList: rewards(4),
    activityTitle: label('quiet', '本月活跃'),
    activityNumTxt: label('strong', '', small),
    getBtn: button('gold', '领取', { width: 124 }),
    markImg: takenMark,
  },
  layout: row(
    { frame: 'row', pad: [12, 16], gap: 12 },
    fill('itemList'),
    column({ width: 130, gap: 2 }, 'activityTitle', 'activityNumTxt'),
    layers({ width: 124, height: 72 }, 'getBtn', 'markImg'),
  ),
});

// Tasks in the mentor dungeon and in the team dungeon

const price = part('CostView', { skinName: 'CostLineSkin' });
/**
 * Shared by the mentor, team and idle experience pages. The last two arguments are width and
 * height; the 340 must agree with the height in `picture`.
 */
const { scenery: bg, rim } = scenery('', 420, PAGE_WIDTH, 340);
/**
 * Stacks the figures between background and rim, with the help button last. `picture('mate',
 * 'otherMate')` gives the order `bg`, `mate`, `otherMate`, `rim`, `helpBtn`. A page that calls it
 * must have `bg`, `rim` and `helpBtn` among its parts.
 */
const picture = (...figures: string[]) => layers({ height: 340 }, 'bg', ...figures, 'rim', 'helpBtn');
/**
 * Parts common to both dungeon pages. `expBar`, `oneKeyBtn`, `getRewardBtn` and `costView` are the
 * names that `DutyParts` requires, so `showDungeonDuty` can work on either page.
 */
const duty = {
  bg,
  rim,
  helpBtn: aside('说明', 14),
  dutyTitle: label('heading', '今日课业', { fontSize: 28 }),
  timesNumTxt: label('strong'),
  expBar: bar('barGold'),
  rewardTitle: label('heading', '完成奖励', { fontSize: 28 }),
  itemList: rewards(6),
  oneKeyBtn: button('jade', '立即完成', { width: 210 }),
  getRewardBtn: button('gold', '领取奖励', { width: 210 }),
  costView: price,
  goBtn: button('gold', '前 往', { width: 210 }),
};
/**
 * The two buttons can share a slot because `showDungeonDuty` makes exactly one visible. With 3 of
 * 5 runs done, `oneKeyBtn` and the price for 2 runs appear; with 5 of 5, `getRewardBtn` replaces
 * them. `goBtn` stays beside them in both cases.
 */
const buttons = row(
  { gap: 20, justify: 'center' },
  'costView',
  layers({ width: 210, height: 72 }, 'oneKeyBtn', 'getRewardBtn'),
  'goBtn',
);
const prize = column({ frame: 'field', pad: [12, 18], gap: 10, align: 'start' }, 'rewardTitle', 'itemList');
/**
 * The key must equal the string that `showDungeonDuty` assigns to `currentState`. The state
 * changes only the label; the same function disables the buttons through `setBtnEnabled`.
 */
const states = { taken: { set: { getRewardBtn: { label: '已领取' } } } } as const;

/**
 * Adds the monsters that are waiting and the time of the next one to the common parts.
 * `timesTitle` exists only on this page, so its task row differs from that of the team page. The
 * `space()` above the buttons takes the spare height and keeps them near the bottom.
 */
export const DailySectStackViewSkin = skin({
  parts: {
    ...duty,
    masterImg: bust('avatar_3', 320),
    enemyTitle: label('text', '待讨伐的妖怪'),
    enemyNumTxt: label('strong'),
    timeTitle: label('quiet', '下一只'),
    timeTxt: label('strong', '', small),
    timesTitle: label('quiet', '需讨伐'),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    picture('masterImg'),
    row(
      { frame: 'field', pad: [14, 18], gap: 10 },
      'enemyTitle',
      'enemyNumTxt',
      space(),
      'timeTitle',
      'timeTxt',
    ),
    column(
      { frame: 'field', pad: [12, 18], gap: 10, align: 'fill' },
      row({ gap: 10 }, 'dutyTitle', space(), 'timesTitle', 'timesNumTxt'),
      'expBar',
    ),
    prize,
    space(),
    buttons,
    space(4),
  ),
  states,
});

/**
 * The two figures stand 110 to either side of the centre, thus 220 apart. `timesNumTxt` has no
 * title here, unlike on the mentor page.
 */
export const DailyTeamStackViewSkin = skin({
  parts: {
    ...duty,
    mate: bust('avatar_1', 320, { horizontalCenter: -110 }),
    otherMate: bust('avatar_2', 320, { horizontalCenter: 110 }),
    incomeTitle: label('text', '今日剩余收益次数'),
    incomeTxt: label('strong'),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    picture('mate', 'otherMate'),
    row({ frame: 'field', pad: [14, 18], gap: 10 }, 'incomeTitle', space(), 'incomeTxt'),
    column(
      { frame: 'field', pad: [12, 18], gap: 10, align: 'fill' },
      row({ gap: 10 }, 'dutyTitle', space(), 'timesNumTxt'),
      'expBar',
    ),
    prize,
    space(),
    buttons,
    space(4),
  ),
  states,
});

/**
 * Height of the picture in the challenge dialog. The scenery, the layer around it and the position
 * of `heroImg` all derive from it, so they stay aligned when it changes.
 */
const HIGH = 300;
/**
 * Kept as an object, not spread, because the skin below uses its `scenery` under the name `bgImg`.
 */
const stage = scenery('', 180, 600, HIGH);

/**
 * `heroImg` is an anchor without size: 300 is half of the scenery's width of 600, and 300 - 15 =
 * 285 puts it just above the lower edge. `starList` doesn't fill the width, because it shares its
 * row with the titles and the percentage.
 */
export const DailySectChallengeWindowViewSkin = skin({
  width: 664,
  frame: 'paper',
  parts: {
    panelBottomView,
    bgImg: stage.scenery,
    rim: stage.rim,
    heroImg: group({ left: 300, top: HIGH - 15, width: 0, height: 0, ...untouched }),
    monsterTxt: label('place', '', { left: 20, top: 16 }),
    starTitle: label('strong', '星级'),
    starNumTxt: label('strong'),
    starList: list({
      itemRenderer: 'StarItemBase',
      layout: new RowLayout({ gap: 4 }),
      virtual: false,
      fillsWidth: false,
      ...untouched,
    }),
    percentTitle: label('quiet', '奖励'),
    percentNumTxt: label('gain'),
    itemList: rewards(6),
    costTitle: label('quiet', '每次'),
    costTxt: label('strong', '', small),
    addStarBtn: button('jade', '提升星级', { width: 200 }),
    challengeBtn: button('gold', '挑 战', { width: 200 }),
  },
  layout: sheet(
    { gap: 18 },
    layers({ height: HIGH }, 'bgImg', 'heroImg', 'rim', 'monsterTxt'),
    column(
      { frame: 'field', pad: [12, 18], gap: 12, align: 'fill' },
      row({ gap: 10 }, 'starTitle', 'starNumTxt', 'starList', space(), 'percentTitle', 'percentNumTxt'),
      'itemList',
    ),
    row({ gap: 10 }, 'costTitle', 'costTxt', space(), 'addStarBtn', 'challengeBtn'),
  ),
});

// Idle experience

export const DailyExpStackViewSkin = skin({
  parts: {
    bg,
    rim,
    helpBtn: duty.helpBtn,
    learner: bust('avatar_2', 320, { left: 10 }),
    // Places the number in the sky of the background picture.
    timesGrp: group(
      { left: 370, top: 36, ...untouched },
      { timesTxt1: label('shout'), timesWord: label('place', '倍经验') },
      row({ gap: 10, align: 'end' }, 'timesTxt1', column({ pad: [0, 0, 8, 0] }, 'timesWord')),
    ),
    itemList: list({
      itemRenderer: 'DailyExpItem',
      layout: new RowLayout({ justify: 'even' }),
      virtual: false,
    }),
    progressTitle: label('strong', '历练进度'),
    leftTitle: label('quiet', '剩余'),
    timeTxt: label('strong'),
    expBar: bar('barJade'),
    hintTxt: label('quiet', '加成期间，自动战斗所得经验按倍数增加'),
    oneKeyBtn: button('jade', '全部完成', { width: 210 }),
    costView: price,
    receiveGrp: group(
      { width: 250 },
      {
        timesTxt2: label('strong'),
        timesUnit: label('text', '倍'),
        receiveBtn: button('gold', '开始', { width: 170 }),
      },
      row({ gap: 8, justify: 'end' }, 'timesTxt2', 'timesUnit', 'receiveBtn'),
    ),
    doneTxt: label('heading', '今日已无可用的加成', { fontSize: 28 }),
  },
  layout: column(
    { gap: 16, align: 'fill' },
    picture('learner', 'timesGrp'),
    row({ frame: 'field', pad: [16, 18], height: 170, align: 'center' }, fill('itemList')),
    column(
      { frame: 'field', pad: [14, 18], gap: 10, align: 'fill' },
      row({ gap: 10 }, 'progressTitle', space(), 'leftTitle', 'timeTxt'),
      'expBar',
      'hintTxt',
    ),
    space(),
    row({ gap: 20, justify: 'center', height: 72 }, 'costView', 'oneKeyBtn', 'receiveGrp', 'doneTxt'),
    space(4),
  ),
  states: { 1: { without: ['doneTxt'] }, 2: { without: ['costView', 'oneKeyBtn', 'receiveGrp'] } },
});

/**
 * The frames are 78 wide and scaled by 100 / 78, which covers 100. With 15 on both sides this
 * gives the width of 130. `chosen` repeats the position of `iconGrp`, so both must move together.
 * It is hidden until the state `upAndSelected` shows it. `usingImg` and `runOutImg` are labels in
 * the same place; `status` 1 and 2 exclude each other, and 0 needs neither.
 */
export const DailyExpItemSkin = skin({
  width: 130,
  height: 138,
  parts: {
    iconGrp: group(
      { left: 15, top: 5, width: 100, height: 100, ...untouched },
      {
        ground: frame('round', { width: 78, height: 78, scaleX: 100 / 78, scaleY: 100 / 78 }),
        icon: image('', { ...centred, height: 52 }),
      },
      free,
    ),
    chosen: frame('ring', {
      left: 15,
      top: 5,
      width: 78,
      height: 78,
      scaleX: 100 / 78,
      scaleY: 100 / 78,
      visible: false,
      ...untouched,
    }),
    usingImg: label('gain', '使用中', { horizontalCenter: 0, bottom: 0 }),
    runOutImg: label('quiet', '已用尽', { horizontalCenter: 0, bottom: 0, fontSize: 24 }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { chosen: { visible: true } } } },
});

// Prestige

const arrow = (sign: string, side: object) =>
  part('Button', { skinName: 'PageButtonSkin', label: sign, top: 80, height: 96, ...side });

/**
 * The spread adds the parts `scenery` and `rim` under their own names. Their size of 320 by 260
 * repeats the width of the layers and the height of the first row below. `maxLv` and `upgradeBtn`
 * stand side by side in a row, not in a common slot, and `itemList` takes the width that is left.
 */
export const DailyPrestigeStackViewSkin = skin({
  parts: {
    ...scenery('resource/assets/res/ui/dailyActivity/bg/ww_bg_4.png', 240, 320, 260),
    prestigeIcon: image('', { horizontalCenter: 0, top: 34, width: 120, height: 120 }),
    prestigeWord: image('', { horizontalCenter: 0, top: 164, height: 46 }),
    nextLvGrp: group(
      { horizontalCenter: 0, bottom: 12, ...untouched },
      { nextLevel: label('label', '', small), nextWord: label('label', '级可得', small) },
      row({ frame: 'pill', pad: [3, 14], gap: 2 }, 'nextLevel', 'nextWord'),
    ),
    leftBtn: arrow('‹', { left: 8 }),
    rightBtn: arrow('›', { right: 8 }),
    lvTxt: label('heading'),
    helpBtn: button('jade', '说明', { width: 110 }),
    powerNumView: part('PowerNumView'),
    propList: list({ itemRenderer: 'PropItemBase', gap: 4, virtual: false }),
    expBar: bar('barGold'),
    progressTxt: label('strong', '', small),
    maxLv: label('gain', '已达最高声望'),
    itemList: rewards(4),
    upgradeBtn: button('gold', '晋升', { width: 150 }),
    missionTitle: label('heading', '声望事务', { fontSize: 28 }),
    findBackBtn: button('jade', '找回声望', { width: 170 }),
    missionScroller: scroller({ missionList: list({ itemRenderer: 'DailyPrestigeItem', gap: 8 }) }),
  },
  layout: column(
    { gap: 10, align: 'fill' },
    row(
      { gap: 12, height: 260, align: 'fill' },
      layers(
        { width: 320 },
        'scenery',
        'rim',
        'prestigeIcon',
        'prestigeWord',
        'nextLvGrp',
        'leftBtn',
        'rightBtn',
      ),
      fill(
        column(
          { frame: 'field', pad: [10, 16], gap: 8, align: 'fill' },
          row({}, 'lvTxt', space(), 'helpBtn'),
          row({ frame: 'pill', justify: 'center' }, 'powerNumView'),
          'propList',
        ),
      ),
    ),
    column(
      { frame: 'field', pad: [10, 18], gap: 8, align: 'fill' },
      row({ gap: 14 }, fill('expBar'), 'progressTxt'),
      row({ gap: 12, height: 76 }, fill('itemList'), 'maxLv', 'upgradeBtn'),
    ),
    row({}, 'missionTitle', space(), 'findBackBtn'),
    fill('missionScroller'),
  ),
});

/**
 * Leaves out `totalTitle` and `totalTxt`, because the two rows word and colour them differently.
 */
const matter = {
  descTxt: label('strong'),
  expTitle: label('quiet', '声望'),
  expTxt: label('gain', '', small),
};
/**
 * Lays out a prestige row with the given content at its right end. The skin must supply
 * `totalTitle` and `totalTxt` in addition to `matter`. Inside this function, `button` is the
 * parameter and hides the imported builder of the same name.
 */
const matterRow = (button: LayoutSpec) =>
  row(
    { frame: 'row', pad: [10, 16], gap: 14 },
    fill(
      column(
        { align: 'start', gap: 4 },
        'descTxt',
        row({ gap: 8 }, 'expTitle', 'expTxt', space(14), 'totalTitle', 'totalTxt'),
      ),
    ),
    button,
  );

/**
 * The button and the text for finished tasks share a slot as wide as the button, so the left part
 * keeps its width in both cases.
 */
export const DailyPrestigeItemSkin = skin({
  height: 92,
  parts: {
    ...matter,
    totalTitle: label('quiet', '进度'),
    totalTxt: label('strong', '', small),
    goBtn: button('jade', '前往', { width: 124 }),
    finishTxt: label('gain', '已完成', centred),
  },
  layout: matterRow(layers({ width: 124, height: 72 }, 'goBtn', 'finishTxt')),
});

/**
 * The list grows with its rows up to a height of 500, then scrolls. Rows are 92 high with gaps of
 * 8: five need 5 × 92 + 4 × 8 = 492 and fit, six need 592 and scroll. The `costView` here belongs
 * to the button for all tasks; each row has its own.
 */
export const DailyPrestigeFindBackWindowViewSkin = skin({
  width: 640,
  frame: 'paper',
  parts: {
    panelBottomView,
    hintTxt: label('quiet', '往日未竟之事，可在此补回声望'),
    itemScroller: scroller(
      {
        itemList: list({
          itemRenderer: 'DailyPrestigeFindBackWindowItem',
          gap: 8,
          emptyText: '并无遗漏，少侠勤勉',
        }),
      },
      { maxHeight: 500 },
    ),
    costView: price,
    oneKeyBtn: button('gold', '全部找回', { width: 240 }),
  },
  layout: sheet(
    { pad: 28, gap: 16 },
    row({ justify: 'center' }, 'hintTxt'),
    'itemScroller',
    row({ justify: 'center', gap: 20 }, 'costView', 'oneKeyBtn'),
  ),
});

/**
 * Price and button stand next to each other, since both are needed at once, whereas
 * `DailyPrestigeItemSkin` stacks its two alternatives. The height of 92 is the same in both rows.
 */
export const DailyPrestigeFindBackWindowItemSkin = skin({
  height: 92,
  parts: {
    ...matter,
    totalTitle: label('quiet', '可找回'),
    totalTxt: label('gain', '', small),
    costView: price,
    findBtn: button('jade', '找回', { width: 124 }),
  },
  layout: matterRow(row({ gap: 14 }, 'costView', 'findBtn')),
});
