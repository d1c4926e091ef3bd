/*
 * Describes the feature's windows, panel and rows as data: `parts` defines the elements by name,
 * `layout` arranges these names, and `states` changes them for a value of `currentState`. View
 * classes refer to a skin by its name as a string and take their typed members from its parts, so
 * a renamed part or skin has to be changed there too. The same holds for state numbers, which the
 * classes set without knowing what they show. Labels without a text here mostly get it from
 * `update` of their class.
 */
import {
  bar,
  button,
  check,
  frame,
  group,
  label,
  list,
  scroller,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, type LayoutSpec, layers, part, row, skin, space } from '#platform/kit/skin';
import {
  centred,
  headed,
  header,
  PAGE_WIDTH,
  panelBottomView,
  rewards,
  sheet,
  stage,
  stand,
} from '#ui/widgets/blocks';
import { medal, placeCell } from '#ui/widgets/places';

// Window from which the player enters the city

const HEIGHT = 500;

/**
 * `bgImg` and `rim` aren't listed here, as they come from `stage`. The background is the first
 * layer, and the guard follows the boss, so that the guard stands in front. Positions of both
 * figures derive from `HEIGHT`: with 500, the second argument is 416 for the guard and 310 for the
 * boss, and both follow a change of the height.
 */
export const CrossServerBossStackViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    ...stage(PAGE_WIDTH, HEIGHT),
    guardGrp: stand(PAGE_WIDTH * 0.46, HEIGHT - 84, 0.62),
    bossGrp: stand(PAGE_WIDTH * 1.34, HEIGHT - 190, 0.62),
    aimGrp: group(
      { horizontalCenter: 0, bottom: 18, ...untouched },
      { aimTxt: label('label', '先破守将，再斩首领；各帮以伤害论功', { fontSize: 22 }) },
      row({ frame: 'pill', pad: [8, 24] }, 'aimTxt'),
    ),
    timeTitle: label('quiet', '开启时间'),
    timeTxt: label('strong'),
    itemTitle: label('heading', '可得奖励', { fontSize: 24 }),
    itemList: rewards(7),
    rewardBtn: button('jade', '奖励', { width: 120 }),
    rankBtn: button('jade', '上届排名', { width: 160 }),
    helpBtn: button('jade', '规则', { width: 110 }),
    challengeBtn: button('gold', '前往讨伐', { width: 220 }),
  },
  layout: headed(
    12,
    { pad: 18, gap: 14 },
    layers({ height: HEIGHT }, 'bgImg', 'bossGrp', 'guardGrp', 'rim', 'aimGrp'),
    row({ frame: 'field', pad: [12, 20], gap: 16 }, 'timeTitle', 'timeTxt'),
    fill(column({ frame: 'field', pad: [12, 20], gap: 8, align: 'start' }, 'itemTitle', 'itemList')),
    row({ gap: 12 }, 'helpBtn', 'rewardBtn', 'rankBtn', space(), 'challengeBtn'),
  ),
});

// Panel on the main interface

const health = (title: string, barName: string) => row({ gap: 10 }, title, barName);
/**
 * Shared by both health bars, so that their fill levels can be compared at a glance.
 */
const barSize = { width: 200, height: 24, fillsWidth: false } as const;
/**
 * Common width of the fold header and the ranking below it, so that their edges line up.
 */
const WIDE = 328;
/**
 * Leaves a margin of 8 on each side within the group: 328 - 16 = 312 wide, and 180 - 16 = 164
 * high. If the group's height changes, 164 must change with it. With rows of 72, at most two fit
 * completely.
 */
const rankSize = { width: WIDE - 16, height: 164 } as const;
/**
 * All options have the same width, so the two rows of boxes line up in columns. The option for
 * automatic fights has no text here, because its label changes with the countdown.
 */
const option = (text: string) => check(text, { textStyle: 'label', width: 160, height: 56 });

/**
 * `cityGrp` starts invisible and outside the layout, so it takes up no room during a fight. State
 * 1 has to set both flags, one to show the group and one to give it a place beside the ranking.
 * State 2 changes nothing. In `hurtRankGroup`, the list and the text for an empty ranking lie in
 * the same area, and the view shows one of them. `clipContent` cuts off what sticks out of the
 * group, which matters when its height changes.
 */
export const CrossServerBossMainSkin = skin({
  parts: {
    timeTitleTxt: label('small'),
    timeTxt: label('bright'),
    shieldTitle: label('label', '守将', { fontSize: 20 }),
    shieldBar: bar('barJade', barSize),
    bloodTitle: label('label', '首领', { fontSize: 20 }),
    bloodBar: bar('barRed', barSize),
    foldGroup: group(
      { width: WIDE, height: 72 },
      {
        foldBtn: part('ToggleButton', { skinName: 'FoldBtnSkin', ...untouched }),
        foldTitle: label('label', '伤害排名', { fontSize: 20 }),
      },
      row({ gap: 10 }, 'foldBtn', 'foldTitle'),
    ),
    hurtRankGroup: group(
      { width: WIDE, height: 180, clipContent: true },
      {
        rankGround: frame('tip', whole),
        noDataTxt: label('small', '尚无人出手', { horizontalCenter: 0, top: 76 }),
        hurtRankList: list({ itemRenderer: 'CrossServerHurtRankItem', left: 8, top: 8, ...rankSize }),
      },
      free,
    ),
    // Only shown in the city.
    cityGrp: group(
      { touchEnabled: false, visible: false, inLayout: false },
      {
        autoFightBtn: option(''),
        autoReliveBtn: option('自动复活'),
        hidePlayerBox: option('隐藏他人'),
        hideBossBox: option('隐藏首领'),
        descBtn: button('dark', '规则', { width: 92 }),
        damageRankBtn: button('dark', '帮会', { width: 92 }),
        previewBtn: button('dark', '奖励', { width: 92 }),
      },
      column(
        { frame: 'tip', pad: [6, 10], gap: 6, align: 'start' },
        row({ gap: 8 }, 'descBtn', 'damageRankBtn', 'previewBtn'),
        row({ gap: 8 }, 'autoFightBtn', 'autoReliveBtn'),
        row({ gap: 8 }, 'hidePlayerBox', 'hideBossBox'),
      ),
    ),
  },
  layout: row(
    { gap: 8, align: 'start' },
    column(
      { gap: 6, align: 'start' },
      column(
        { frame: 'tip', pad: [10, 14], gap: 6, align: 'start' },
        row({ gap: 8 }, 'timeTitleTxt', 'timeTxt'),
        health('shieldTitle', 'shieldBar'),
        health('bloodTitle', 'bloodBar'),
      ),
      'foldGroup',
      'hurtRankGroup',
    ),
    'cityGrp',
  ),
  states: { 1: { set: { cityGrp: { visible: true, inLayout: true } } }, 2: {} },
});

/**
 * `placeCell` holds the medal and the number in one cell, and the view hides the number when
 * there's a medal. The name takes the remaining width.
 */
export const CrossServerHurtRankItemSkin = skin({
  height: 72,
  parts: {
    rankImg: medal(),
    rankTxt: label('bright', '', centred),
    nameTxt: label('label', '', { fontSize: 20 }),
  },
  layout: row({ pad: [0, 8], gap: 8 }, placeCell(56), fill('nameTxt')),
});

// Rankings, rewards, and details of a player

const listed = (content: LayoutSpec) => column({ frame: 'field', pad: 10, align: 'fill' }, content);

/**
 * Both states use the same `myHurtTxt` but keep a different title for it: state 1, for the
 * previous activity, keeps the guild's damage, and state 2 the player's own. A change to the
 * states must agree with the values that the view assigns. The list grows with its rows up to a
 * height of 710 and then scrolls.
 */
export const CrossServerBossHurtRankSkin = skin({
  width: 700,
  frame: 'paper',
  parts: {
    panelBottomView,
    lastTxt: label('quiet', '上届各帮战果'),
    nowTxt: label('quiet', '本届各帮战果'),
    rankScroller: scroller(
      { rankList: list({ itemRenderer: 'CrossBossGuildHurtRank', gap: 8, emptyText: '尚无帮会上榜' }) },
      { maxHeight: 710 },
    ),
    rankTitle: label('quiet', '我帮排名'),
    myRankTxt: label('strong'),
    hurtTitle: label('quiet', '我的伤害'),
    partyHurtTitle: label('quiet', '我帮伤害'),
    myHurtTxt: label('strong'),
  },
  layout: sheet(
    { pad: 26, gap: 16 },
    row({ justify: 'center' }, 'lastTxt', 'nowTxt'),
    listed('rankScroller'),
    row(
      { frame: 'field', pad: [14, 22], gap: 14 },
      'rankTitle',
      'myRankTxt',
      space(),
      'hurtTitle',
      'partyHurtTitle',
      'myHurtTxt',
    ),
  ),
  states: { 1: { without: ['nowTxt', 'hurtTitle'] }, 2: { without: ['lastTxt', 'partyHurtTitle'] } },
});

/**
 * The window has a fixed height. `detailList` is outside the scroller and isn't virtual, so it
 * takes the room for all its rows, and the ranking above fills the rest and scrolls.
 */
export const CrossServerBossRewardViewSkin = skin({
  width: 700,
  height: 960,
  frame: 'paper',
  parts: {
    panelBottomView,
    rankTitle: label('heading', '帮会排名奖励'),
    rankScroller: scroller({ rankList: list({ itemRenderer: 'CrossBossGuildReward', gap: 8 }) }),
    detailTitle: label('heading', '讨伐奖励'),
    detailList: list({ itemRenderer: 'CrossBossRewardDetail', gap: 8, virtual: false }),
  },
  layout: sheet(
    { pad: 26, gap: 12 },
    row({}, 'rankTitle'),
    fill(listed(fill('rankScroller'))),
    row({}, 'detailTitle'),
    listed('detailList'),
  ),
});

/**
 * Row with rewards. State 1: for a range of ranks, 2: for killing a boss, 3: for a guild in the ranking.
 */
export const CrossServerRewardItemSkin = skin({
  height: 96,
  frame: 'row',
  parts: {
    rankImg: medal(),
    rankTxt: label('strong', '', { fontSize: 22, ...centred }),
    nameTxt: label('text', '', { fontSize: 22 }),
    hurtTxt: label('gain', '', { fontSize: 20 }),
    itemList: rewards(5, { width: 380 }),
  },
  layout: row(
    { pad: [8, 10], gap: 10 },
    placeCell(90),
    fill(column({ align: 'start', gap: 4 }, 'nameTxt', 'hurtTxt')),
    'itemList',
  ),
  states: {
    1: { without: ['nameTxt', 'hurtTxt'] },
    2: { without: ['nameTxt', 'hurtTxt', 'rankImg'] },
    3: { without: ['rankImg'] },
  },
});

/**
 * `space()` takes up the room between a title and its value, so the values of the lower block line
 * up at the right edge. `hurtTxt` is the damage of the player, `totalHurtTxt` that of the whole
 * guild.
 */
export const CrossServerBossPlayerInfoViewSkin = skin({
  width: 600,
  frame: 'paper',
  parts: {
    panelBottomView,
    headIcon: part('PlayerHeadIcon'),
    nameTxt: label('strong'),
    vipItem: part('VipItem'),
    levelTxt: label('quiet'),
    stateTxt: label('lack', '战斗中', { visible: false }),
    idTitle: label('quiet', '编号'),
    idTxt: label('text'),
    partyTitle: label('quiet', '帮会'),
    partyTxt: label('text'),
    powerTitle: label('quiet', '战力'),
    abilityTxt: label('strong'),
    rankTitle: label('quiet', '伤害排名'),
    rankTxt: label('strong'),
    hurtTitle: label('quiet', '个人伤害'),
    hurtTxt: label('strong'),
    totalTitle: label('quiet', '帮会伤害'),
    totalHurtTxt: label('strong'),
    challengeBtn: button('gold', '挑 战', { width: 240 }),
  },
  layout: sheet(
    { pad: 30, gap: 18 },
    row(
      { frame: 'field', pad: [16, 20], gap: 18 },
      'headIcon',
      column(
        { align: 'start', gap: 6 },
        row({ gap: 12 }, 'nameTxt', 'vipItem', 'levelTxt', 'stateTxt'),
        row({ gap: 10 }, 'idTitle', 'idTxt'),
        row({ gap: 10 }, 'partyTitle', 'partyTxt'),
        row({ gap: 10 }, 'powerTitle', 'abilityTxt'),
      ),
    ),
    column(
      { frame: 'field', pad: [14, 22], gap: 8, align: 'fill' },
      row({}, 'rankTitle', space(), 'rankTxt'),
      row({}, 'hurtTitle', space(), 'hurtTxt'),
      row({}, 'totalTitle', space(), 'totalHurtTxt'),
    ),
    row({ justify: 'center' }, 'challengeBtn'),
  ),
});
