import type { KnownClass } from '../platform/core/classes';
import type { Button } from '../platform/kit/Button';
import {
  button,
  check,
  frame,
  group,
  image,
  label,
  list,
  number,
  PLAQUE_TOP,
  plaque,
  scroller,
  untouched,
  whole,
} from '../platform/kit/parts';
import {
  column,
  free,
  layers,
  type PartSpec,
  type PartsOf,
  part,
  row,
  skin,
  space,
} from '../platform/kit/skin';
import type { FrameName } from '../platform/kit/style';
import type { ToggleButton } from '../platform/kit/ToggleButton';
import { IconPlace } from '../player/functions/tables';

/** Numbers in the game's own letters; `FontMerge` writes them. */
const MERGED_FONT = 'font_merge_fnt';
const COMBO_FONT = 'font_combo_1_fnt';

const centred = { horizontalCenter: 0, verticalCenter: 0 } as const;
/** Taps between the parts reach the scene. */
const open = { touchEnabled: false } as const;
const effectAt = (place: object) => group({ width: 0, height: 0, ...untouched, ...place });
const effect = effectAt(centred);

/** A button with a skin of its own, whose parts are members of the button. */
const skinned = <S extends { parts: unknown }, B extends Button = Button>(
  skinName: string,
  props: Partial<Button> = {},
  type: 'Button' | 'ToggleButton' = 'Button',
) => part(type, { skinName, ...props }) as PartSpec<B & PartsOf<S>>;

// Money

export const MoneyBtnSkin = skin({
  width: 178,
  height: 72,
  frame: 'pillButton',
  parts: { plusTxt: label('number', '+', { right: 28, verticalCenter: -2 }) },
  layout: free,
});

const purse = { ...open, width: 178, height: 72 };
const moneyBtn = part('Button', { skinName: 'MoneyBtnSkin' });
// Disabled, they let a tap through to the button below them.
const coin = (source: string) =>
  image(source, { left: 20, verticalCenter: 0, width: 36, height: 36, enabled: false });
const amount = number('count', '', { horizontalCenter: 4, verticalCenter: 0, enabled: false });

/** The three currencies that every screen shows, and where a gain of gold floats off. */
export const moneyParts = {
  goldPurse: group(purse, { goldBtn: moneyBtn, goldCoin: coin('currency_gold'), goldNum: amount }, free),
  ingotPurse: group(purse, { ingotBtn: moneyBtn, ingotCoin: coin('currency_ingot'), ingotNum: amount }, free),
  bindingPurse: group(
    purse,
    {
      bindingIngotBtn: moneyBtn,
      bindingCoin: coin('currency_binding'),
      bindingIngotNum: amount,
    },
    free,
  ),
  effect: effectAt({ left: 38, top: 36 }),
  goldContainer: group(
    { ...untouched, left: 60, top: 58, visible: false },
    { goldTxt: number('number') },
    free,
  ),
};
/** They overlap where only their room for fingers is. */
const purses = row({ gap: -30 }, 'goldPurse', 'ingotPurse', 'bindingPurse');

export const MainTopMenuViewSkin = skin({
  height: 72,
  parts: {
    uiTop: group({ ...open, right: -8, top: -2, height: 72 }, moneyParts, purses),
  },
  layout: free,
});

// The menu at the lower edge

export const HomeUISkin = skin({
  parts: {
    topMenuView: part('MainTopMenuView', { left: 0, right: 0, top: 0 }),
    bottomMenuView: part('BottomMenuView', { left: 0, right: 0, bottom: 0 }),
  },
  layout: free,
});

/** The first and the companions' change with the game. */
const TABS = [
  { className: 'HomeCityView', funcId: 64010, type: 2, up: 'btn_home_city' },
  { className: 'RoleView', funcId: 10010, type: 30000, up: 'btn_role_up' },
  { className: 'ForgeView', funcId: 40010, type: 40000, up: 'btn_forge_up' },
  { className: 'BagView', funcId: 50010, type: 11600, up: 'btn_bag_up' },
  { className: 'PetMainView', funcId: 10020, type: 8, up: 'btn_pet_up' },
  { className: 'SoldierMainView', funcId: 10060, type: 50000, up: 'btn_soldier_up' },
  { className: 'WarSpiritMainView', funcId: 10130, type: 120000, up: 'btn_warspirit_up' },
];

export const BottomMenuSkin = skin({
  height: 128,
  parts: {
    chatBg: frame('dusk', { left: 0, right: 0, top: -60, height: 80, touchEnabled: false }),
    bg: frame('footer', { left: 0, right: 0, top: 14, height: 114 }),
    expBar: part('MultProgressBar', { skinName: 'ExpBarSkin', left: 6, right: 6, top: 4 }),
    effect: effectAt({ top: 10 }),
    expContainer: group({ ...untouched, y: -32, visible: false }, { expTxt: number('gainBright') }, free),
    tabBar: part('TabBar', {
      collection: TABS,
      itemRenderer: 'HomeMenuTabButton',
      needSelection: false,
      left: 0,
      right: 0,
      top: 20,
      height: 108,
    }),
  },
  layout: free,
});

/** Above the place of the companions in the menu. */
export const AssitBattleEntryViewSkin = skin({
  parts: {
    grp: group(
      { right: 10, bottom: 114 },
      {
        tabBar: part('TabBar', {
          itemRenderer: 'HomeMenuTabButton',
          needSelection: false,
          fillsWidth: false,
        }),
      },
      row({ frame: 'night', pad: [14, 20] }, 'tabBar'),
    ),
  },
  layout: free,
});

export const ExpBarSkin = skin({
  height: 14,
  frame: 'barThin',
  parts: { thumb: frame('barExp', { left: 3, right: 3, top: 3, bottom: 3 }) },
  layout: free,
});

export const HomeMenuTabButtonSkin = skin({
  width: 84,
  height: 108,
  parts: {
    icon: image('', { width: 78, height: 78 }),
    ring: frame('ring', { left: 3, top: 0, width: 78, height: 78, visible: false }),
    labelDisplay: label('label'),
    redPrompt: part('RedPointView', { left: 60, top: 3, visible: false }),
  },
  layout: column({ gap: -4 }, 'icon', 'labelDisplay'),
});

// The interface over the scene

/** The player's head; what else belongs into the corner takes its place below it. */
export const HomeRoleInfoSkin = skin({
  width: 100,
  height: 134,
  parts: {
    lordHeadIcon: part('LordHeadIcon', { skinName: 'HomeHeadSkin', width: 100, height: 100 }),
    vipItem: part('VipItem', { skinName: 'HomeVipSkin', horizontalCenter: 0, top: 98 }),
    homeRecord: part('HomeRecordView', { left: 300, top: 46, visible: false }),
    fcmBtn: button('dark', '实名', { width: 96, left: 0, top: 140, visible: false }),
  },
  layout: free,
});

export const HomeVipSkin = skin({
  width: 100,
  height: 34,
  frame: 'badge',
  parts: {
    vipTypeTxt: image('word_vip'),
    vipLvTxt: part('GlyphLabel', { font: MERGED_FONT }),
    // Above the number, not on it.
    redPrompt: part('RedPointView', { right: -12, top: -12, visible: false, inLayout: false }),
  },
  layout: row({ justify: 'center' }, 'vipTypeTxt', 'vipLvTxt'),
});

export const HomeHeadSkin = skin({
  parts: {
    ground: frame('quality0', whole),
    headIcon: image('', { left: 4, right: 4, top: 4, bottom: 4 }),
    rim: frame('portrait', whole),
  },
  layout: free,
});

export const CapacitySkin = skin({
  parts: {
    nameTxt: label('label', '', { fontSize: 24 }),
    levelAndGradeGroup: group(
      { height: 36 },
      {
        levelTxt: part('GlyphLabel', { font: MERGED_FONT }),
        gradeTxt: part('GlyphLabel', { font: MERGED_FONT }),
      },
      row({ gap: 6 }, 'gradeTxt', 'levelTxt'),
    ),
  },
  layout: column({ align: 'start', gap: 6 }, 'nameTxt', 'levelAndGradeGroup'),
});

export const BackBtnSkin = skin({
  width: 84,
  height: 84,
  parts: {
    img: image('home_back', { ...whole, ...untouched }),
    giveUp: image('home_give_up', { ...whole, ...untouched, visible: false }),
    giveUpText: label('label', '放弃', { horizontalCenter: 0, bottom: -12, visible: false }),
  },
  layout: free,
});

export const HomeIconBtnSkin = skin({
  width: 84,
  height: 100,
  parts: {
    iconDisplay: image('', { width: 74, height: 74 }),
    labelDisplay: label('label', '', { fontSize: 19 }),
  },
  layout: column({ gap: -2 }, 'iconDisplay', 'labelDisplay'),
});

const iconButton = (icon: string, text: string, props: Partial<Button> = {}) =>
  part('Button', { skinName: 'HomeIconBtnSkin', icon, iconSize: 74, label: text, ...props });
const activityIcon = part('ActivityIconView', { skinName: 'ActivitySmallIconSkin' });

export const MainViewSkin = skin({
  parts: {
    itemGroup1: group({ ...whole, ...open }),
    itemGroup2: group({ ...whole, ...open }),
    itemGroup3: group({ ...whole, ...open }),
    middleBtnGrp: group(
      // Icons are placed by their left edge, which lies half an icon beside their middle.
      { ...open, horizontalCenter: -42, bottom: 400, width: 0, height: 0 },
      {
        teamBtn: iconButton('home_team', '队伍'),
        worldBossBtn: activityIcon,
        mailBtn: activityIcon,
      },
      free,
    ),
    leftIcons: part('FirstRechargeAdView', {
      ...{ LocationType: IconPlace.left, PositionParam: 'LUC', MaxRow: 3, RowGap: 100, ColumnGap: 92 },
    }),
    rightIcons: part('RightIconGroupView', {
      ...{ LocationType: IconPlace.right, PositionParam: 'RUR', MaxColumn: 2, RowGap: 100, ColumnGap: 90 },
    }),
    messagebtn: iconButton('home_message', '私信'),
    rewardPreBtn: iconButton('home_reward', '奖励'),
    scoreRankBtn: iconButton('home_rank', '排名'),
    threeHelpBtn: iconButton('home_help', '说明'),
    pointTxt: label('label'),
    backBtn: skinned<typeof BackBtnSkin>('BackBtnSkin'),
    topGroup: group(
      { ...open, left: 0, right: 0, top: 0, height: 140 },
      {
        mainTop: group(
          { ...whole, ...open },
          {
            homeRoleInfoView: part('HomeRoleInfoView', { skinName: 'HomeRoleInfoSkin', left: 10, top: 10 }),
            powerGroup: group(
              { ...untouched, left: 122, top: 94 },
              { powerTitle: label('number', '战力', { fontSize: 26 }), powerTxt: number('number') },
              row({ gap: 8 }, 'powerTitle', 'powerTxt'),
            ),
            powerupEff: effectAt({ horizontalCenter: 0, top: 360 }),
            moneyGroup: group({ ...open, right: -8, top: -2, height: 72 }, moneyParts, purses),
          },
          free,
        ),
      },
      free,
    ),
  },
  layout: free,
});

// The fight

const stageBar = (thumb: FrameName) =>
  ({
    width: 450,
    height: 30,
    frame: 'barNight',
    parts: {
      thumb: frame(thumb, { left: 2, top: 2, bottom: 2 }),
      labelDisplay: number('bar', '', centred),
    },
    layout: free,
  }) as const;

export const StageBarSkin = skin(stageBar('barRed'));
export const LoadingBarSkin = skin(stageBar('barGold'));
/** The line above it tells how far it is. */
export const SceneBarSkin = skin({
  width: 620,
  height: 30,
  frame: 'barNight',
  parts: { thumb: frame('barGold', { left: 2, top: 2, bottom: 2 }) },
  layout: free,
});

export const ChallengeBtnSkin = skin({
  width: 250,
  height: 76,
  frame: 'gold',
  parts: { titleTxt: label('gold', '挑战首领'), stageDesc: label('gold', '', { fontSize: 18 }) },
  layout: column({ justify: 'center', gap: -2 }, 'titleTxt', 'stageDesc'),
});

export const NextChapterBtnSkin = skin({
  width: 250,
  height: 76,
  frame: 'gold',
  parts: { titleTxt: label('gold', '下一章'), nextStatus: image('home_next', { width: 44, height: 44 }) },
  layout: row({ justify: 'center', gap: 10 }, 'titleTxt', 'nextStatus'),
});

const corner = { left: 14, bottom: 152 } as const;

export const BattleViewSkin = skin({
  parts: {
    challengeBar: part('ProgressBar', {
      skinName: 'StageBarSkin',
      slideDuration: 600,
      horizontalCenter: 0,
      top: 184,
      width: 450,
    }),
    autoChallCheck: check('自动挑战', { textStyle: 'label', left: 270, bottom: 150, height: 60 }),
    challengeBtn: skinned<typeof ChallengeBtnSkin>('ChallengeBtnSkin', corner),
    nextButton: skinned<typeof NextChapterBtnSkin>('NextChapterBtnSkin', corner),
    // Over the chat.
    conditionText: label('label', '', { left: 20, bottom: 308 }),
    btnEffect: effectAt({ left: 139, bottom: 190, scaleX: 0.75, scaleY: 0.82 }),
  },
  layout: free,
});

/** Over a round picture: it is drawn in one size, since its edge would not stay round in others. */
const shade = (size: number, props: object = {}) =>
  frame('roundShade', {
    left: size * 0.05,
    top: size * 0.05,
    width: 78,
    height: 78,
    scaleX: (size * 0.9) / 78,
    scaleY: (size * 0.9) / 78,
    ...props,
  });

/** A round picture, locked or free, and what covers it between two uses. */
const medal = (size: number) => ({
  heroIcon: image('', whole),
  unlockGroup: group(whole),
  lockGroup: group(
    whole,
    {
      lockBg: shade(size),
      lockImg: image('icon_lock', { width: size * 0.44, height: size * 0.44, ...centred }),
    },
    free,
  ),
  cdIcon: shade(size),
  cdItem: group(whole),
  cdTxt: part('GlyphLabel', { font: MERGED_FONT, ...centred }),
  effect,
});

export const HomeSkillItemSkin = skin({
  width: 85,
  height: 85,
  parts: medal(85),
  layout: free,
});

export const HomeTransItemSkin = skin({
  width: 108,
  height: 108,
  parts: medal(108),
  layout: free,
});

export const AutoSkillBtnSkin = skin({
  width: 78,
  height: 78,
  frame: 'round',
  parts: { effect, titleTxt: label('label', '自动', centred) },
  layout: free,
  states: { upAndSelected: { set: { titleTxt: { style: 'gainBright' } } } },
});

export const HomeSkillSkin = skin({
  width: 324,
  height: 240,
  parts: {
    skillList: list({ ...open, itemRenderer: 'HomeSkillItem', left: 0, top: 0, width: 300, height: 212 }),
    autoBtn: skinned<typeof AutoSkillBtnSkin, ToggleButton>(
      'AutoSkillBtnSkin',
      { left: 14, top: 30 },
      'ToggleButton',
    ),
    transItem: part('HomeTransItem', { skinName: 'HomeTransItemSkin', right: 0, top: 112 }),
  },
  layout: free,
});

export const ComboCountViewSkin = skin({
  width: 320,
  height: 150,
  parts: {
    bg: part('GlyphLabel', { font: COMBO_FONT, x: 0, y: 0, origin: { x: 135, y: 55 } }),
    comboTxt: part('GlyphLabel', { font: COMBO_FONT }),
    jiTxt: part('GlyphLabel', { font: COMBO_FONT }),
    descTxt: label('gainBright', '', { left: 24, top: 112, stroke: 2 }),
  },
  layout: row({ align: 'start', gap: -4, pad: [0, 0, 0, 14] }, 'comboTxt', 'jiTxt'),
});

export const HomeBossInfoViewSkin = skin({
  width: 600,
  height: 116,
  parts: {
    bossInfoGroup: group(
      { ...whole, ...open },
      {
        bossIconCut: group({ left: 10, top: 10 }, { bossIcon: image('', { width: 90, height: 90 }) }, free),
        quality: image('', { left: 0, top: 0, width: 110, height: 110 }),
        bossLv: label('label', '', { left: 118, top: 8 }),
        bossName: label('place', '', { left: 190, top: 4 }),
        propGrp: group(
          { right: 92, top: 4 },
          { propImg: image('', { width: 38, height: 38 }) },
          layers({}, 'propImg'),
        ),
        hpBar: part('MultProgressBar_Boss', { skinName: 'BossHpBarSkin', left: 112, top: 46 }),
        rageGroup: group(
          { right: 0, top: 84, ...untouched },
          { rageTxt: label('label', '', { fontSize: 19 }) },
          row({ frame: 'pill', pad: [4, 14] }, 'rageTxt'),
        ),
        buffGrp: group(
          { left: 118, top: 84 },
          { buffTitle: label('label', '层数', { fontSize: 19 }), buffLvTxt: label('label') },
          row({ frame: 'pill', pad: [2, 14], gap: 6 }, 'buffTitle', 'buffLvTxt'),
        ),
      },
      free,
    ),
    effect: effectAt({ left: 55, top: 55 }),
  },
  layout: free,
});

const layer = { left: 3, top: 3, width: 434, height: 26 };

export const BossHpBarSkin = skin({
  width: 440,
  height: 32,
  frame: 'barNight',
  parts: {
    thumb: image('boss_hp_bar_7', layer),
    labelDisplay: number('bar', '', centred),
    thumbNumDisplay: part('GlyphLabel', { font: MERGED_FONT, right: 8, verticalCenter: 0 }),
  },
  layout: free,
});

// Who fights, and what they have left

export const UnitBarSkin = skin({
  width: 124,
  height: 14,
  frame: 'barThin',
  parts: { thumb: frame('barJade', { left: 2, top: 2, bottom: 2 }) },
  layout: free,
  states: { foe: { set: { thumb: { frame: 'barRed' } } } },
});
const unitBar = (props: object) => part('ProgressBar', { skinName: 'UnitBarSkin', width: 124, ...props });

const atRight = (right: number) => ({ left: undefined, right });
const foe = { hpBar: { currentState: 'foe' } };

const duelHead = { headIcon: atRight(0), hpBar: atRight(68) };
export const BattlePlayer1V1ItemSkin = skin({
  width: 194,
  height: 66,
  parts: {
    headIcon: image('', { left: 0, top: 3, width: 60, height: 60 }),
    hpBar: unitBar({ left: 68, top: 26 }),
  },
  layout: free,
  states: {
    1: {},
    2: { set: duelHead },
    3: { set: foe },
    4: { set: { headIcon: atRight(0), hpBar: { ...atRight(68), ...foe.hpBar } } },
  },
});

const teamRight = { headIcon: atRight(0), playerNameTxt: atRight(68), propGrp: atRight(0) };
export const BattlePlayer3V3ItemSkin = skin({
  width: 194,
  height: 70,
  parts: {
    headIcon: image('', { left: 0, top: 3, width: 60, height: 60 }),
    propGrp: group(
      { left: 0, top: 40 },
      { propImg: image('', { width: 28, height: 28 }) },
      layers({}, 'propImg'),
    ),
    playerNameTxt: label('label', '', { left: 68, top: 4, fontSize: 19 }),
    hpBar: unitBar({ left: 68, top: 40 }),
  },
  layout: free,
  states: {
    1: {},
    2: { set: { ...teamRight, hpBar: atRight(68) } },
    3: { set: foe },
    4: { set: { ...teamRight, hpBar: { ...atRight(68), ...foe.hpBar } } },
  },
});

const fighters = (itemRenderer: KnownClass, place: object) =>
  list({ itemRenderer, width: 194, height: 230, virtual: false, ...place });

export const BattleHp1V1ViewSkin = skin({
  width: 730,
  height: 280,
  parts: {
    leftNameTxt: label('label', '', { left: 36, top: 0 }),
    leftPropImg: image('', { left: 0, top: 0, width: 30, height: 30 }),
    leftPlayerList: fighters('BattlePlayer1V1Item', { left: 0, top: 38 }),
    rightNameTxt: label('label', '', { right: 36, top: 0 }),
    rightPropImg: image('', { right: 0, top: 0, width: 30, height: 30 }),
    rightPlayerList: fighters('BattlePlayer1V1Item', { right: 0, top: 38 }),
  },
  layout: free,
});

export const BattleHp3V3ViewSkin = skin({
  width: 730,
  height: 240,
  parts: {
    leftList: fighters('BattlePlayer3V3Item', { left: 0, top: 0 }),
    rightList: fighters('BattlePlayer3V3Item', { right: 0, top: 0 }),
  },
  layout: free,
});

export const BattleHpPveViewSkin = skin({
  width: 194,
  height: 230,
  parts: { pvePlayerList: fighters('BattlePlayer1V1Item', { left: 0, top: 0 }) },
  layout: free,
});

export const BattlePlayerListViewSkin = skin({
  width: 230,
  parts: {
    foldGroup: group(
      { width: 72, height: 72 },
      {
        foldBtn: part('ToggleButton', {
          skinName: 'FoldBtnSkin',
          touchEnabled: false,
          touchChildren: false,
          ...centred,
        }),
      },
      free,
    ),
    hurtRankGroup: group(
      { width: 230 },
      {
        tabBar: part('TabBar', {
          collection: [{ label: '玩家' }, { label: '守卫' }],
          itemRenderer: 'BattlePlayerListTabView',
        }),
        hurtRankList: list({ itemRenderer: 'BattlePlayerListItemView', height: 300 }),
      },
      column({ frame: 'tip', pad: 10, gap: 8, align: 'fill' }, 'tabBar', 'hurtRankList'),
    ),
  },
  layout: column({ align: 'start' }, 'foldGroup', 'hurtRankGroup'),
});

export const FoldBtnSkin = skin({
  width: 60,
  height: 60,
  frame: 'round',
  parts: { sign: label('number', '−', centred) },
  layout: free,
  states: { upAndSelected: { set: { sign: { text: '+' } } } },
});

export const BattlePlayerListItemSkin = skin({
  height: 48,
  parts: {
    selectImg: frame('dark', { ...whole, visible: false }),
    playerNameText: label('bright', '', { left: 14, verticalCenter: 0, fontSize: 20 }),
  },
  layout: free,
});

export const TeamStatusViewSkin = skin({
  width: 270,
  height: 330,
  parts: { teamList: list({ itemRenderer: 'TeamStatusItem', virtual: false, ...whole }) },
  layout: free,
});

export const TeamStatusItemSkin = skin({
  width: 270,
  height: 80,
  parts: {
    playerIcon: part('PlayerHeadIcon', { left: 0, top: 4, width: 72, height: 72 }),
    leaderIcon: image('home_leader', { left: -4, top: -2, width: 30, height: 30 }),
    playerNameTxt: label('label', '', { left: 82, top: 8, fontSize: 19 }),
    damageTxt: label('number', '', { right: 4, top: 8, fontSize: 19 }),
    hpBar: unitBar({ left: 82, top: 46, width: 180 }),
  },
  layout: free,
});

// A new skill

const skillRow = list({ itemRenderer: 'SkillActiveItem', virtual: false, width: 590, height: 63 });

export const SkillActiveViewSkin = skin({
  parts: {
    allGroup: group(
      { ...open, horizontalCenter: 0, bottom: 107, width: 620, height: 260 },
      {
        skillGroup: group(
          { ...whole, ...untouched },
          {
            bgEffect: effectAt({ left: 256, top: 78 }),
            nameTxt: label('place', '', { left: 340, top: 52 }),
            nextTxt: label('label', '', { left: 340, top: 96 }),
          },
          free,
        ),
        listGroup: group(
          { x: 310, y: 170, anchorX: 310, anchorY: 50, width: 620, height: 100 },
          { skillList: skillRow },
          column({ frame: 'tip', pad: 15 }, 'skillList'),
        ),
        skillItem: part('SkillIconItem2', { anchorX: 50, anchorY: 50 }),
        unlockEffect: effectAt({ left: 256, top: 78 }),
      },
      free,
    ),
  },
  layout: free,
});

// Small parts of the interface

export const HomeTaskViewSkin = skin({
  width: 310,
  height: 92,
  frame: 'tip',
  parts: {
    taskEffect: effect,
    labelDisplay: label('bright', '', {
      fontSize: 20,
      lineSpacing: 6,
      left: 16,
      right: 74,
      verticalCenter: 0,
      wrap: true,
      touchEnabled: false,
    }),
    // The glow comes larger than a small icon needs it.
    glowGrp: group(
      { ...untouched, width: 0, height: 0, right: 40, top: 46, scaleX: 0.42, scaleY: 0.42 },
      { effect: effectAt({ left: 0, top: 0 }) },
      free,
    ),
    showItemIcon: image('', {
      right: 10,
      verticalCenter: 0,
      width: 60,
      height: 60,
      origin: { x: 30, y: 30 },
    }),
    rect: group({ right: 0, top: 0, width: 76, height: 92 }),
  },
  layout: free,
});

export const HomeTaskRewardViewSkin = skin({
  width: 420,
  frame: 'paper',
  parts: {
    titleDisplay: label('title', '任务奖励', { fontSize: 32 }),
    gold: part('SingleItemView', { infoId: 3, width: 100, height: 100 }),
    exp: part('SingleItemView', { infoId: 3, width: 100, height: 100 }),
  },
  layout: column(
    { pad: [PLAQUE_TOP, 32, 60, 32], gap: 26 },
    plaque('titleDisplay'),
    row({ gap: 40, justify: 'center' }, 'gold', 'exp'),
  ),
});

/** Glows come in one size, and these buttons are small. */
const smallGlow = group(
  { ...untouched, width: 0, height: 0, left: 45, top: 42, scaleX: 0.6, scaleY: 0.6 },
  { effect: effectAt({ left: 0, top: 0 }) },
  free,
);

export const HomeWakeBtnSkin = skin({
  width: 90,
  height: 106,
  parts: {
    glowGrp: smallGlow,
    icon: image('home_plan', { width: 80, height: 80, left: 5, top: 2 }),
    titleTxt: label('label', '觉醒', { horizontalCenter: 0, top: 78, fontSize: 19 }),
    lvTxt: number('count', '', { right: 4, top: 4 }),
  },
  layout: free,
  states: { up: {}, down: { set: { icon: { alpha: 0.75 } } } },
});

export const HomeDiamondBtnSkin = skin({
  width: 90,
  height: 106,
  parts: {
    glowGrp: smallGlow,
    icon: image('home_diamond', { width: 80, height: 80, left: 5, top: 2 }),
    diamondGrp: group(
      { horizontalCenter: 0, top: 78 },
      { repeatView: part('RepeatImgView') },
      row({}, 'repeatView'),
    ),
    canActiveImg: label('gainBright', '可激活', {
      horizontalCenter: 0,
      top: 78,
      fontSize: 19,
      visible: false,
    }),
  },
  layout: free,
  states: { up: {}, down: { set: { icon: { alpha: 0.75 } } } },
});

export const HomeTargetViewSkin = skin({
  width: 340,
  height: 92,
  frame: 'tip',
  parts: {
    effect: effectAt({ right: 46, top: 46, scaleX: 0.6, scaleY: 0.6 }),
    labelDisplay: label('bright', '', { left: 18, right: 92, verticalCenter: 0, fontSize: 20, wrap: true }),
    rewardEffect: effectAt({ right: 46, top: 46, scaleX: 0.5, scaleY: 0.5 }),
    icon: image('', { right: 14, verticalCenter: 0, width: 64, height: 64 }),
  },
  layout: free,
});

export const HomeTargetPreViewSkin = skin({
  width: 430,
  height: 96,
  parts: {
    clickRect: frame('tip', whole),
    effectContainer: effectAt({ horizontalCenter: 0, top: 72 }),
    animatorContainer: effectAt({ left: 50, top: 80 }),
    img: image('', { left: 10, top: 8, width: 80, height: 80 }),
    descTxt: label('bright', '', { left: 104, right: 12, top: 14, fontSize: 20, wrap: true }),
    bar: part('ProgressBar', { skinName: 'LoadingBarSkin', left: 104, right: 14, bottom: 12, height: 24 }),
  },
  layout: free,
});

export const HomeRewardBoxViewSkin = skin({
  width: 96,
  height: 92,
  parts: {
    effect,
    boxImg: image('', { width: 84, height: 84, horizontalCenter: 0, top: 0 }),
    effect1: effect,
    rect: group(whole),
  },
  layout: free,
  states: { up: {}, down: { set: { boxImg: { alpha: 0.75 } } } },
});

export const HomeRecordViewSkin = skin({
  width: 74,
  height: 96,
  parts: {
    icon: image('zc_record', { width: 74, height: 74 }),
    record: frame('redPoint', { right: 4, top: 4, visible: false }),
    timeTxt: label('label', '', { horizontalCenter: 0, top: 58, fontSize: 18, visible: false }),
  },
  layout: free,
  states: { up: {}, down: { set: { icon: { alpha: 0.75 } } } },
});

export const HomeGoAheadEffectSkin = skin({ width: 0, height: 0, parts: { effect }, layout: free });

export const EquipWearPromptViewSkin = skin({
  width: 230,
  frame: 'tip',
  parts: {
    item: part('SingleItemView', { infoId: 3, width: 100, height: 100 }),
    itemLabel: label('bright', '', { fontSize: 20 }),
    btnWear: button('gold', '', { width: 196 }),
  },
  layout: column({ pad: [16, 14], gap: 12 }, 'item', 'itemLabel', 'btnWear'),
});

// Before a fight

const loadBg = image();
const foot = {
  duskImg: frame('dusk', { left: 0, right: 0, bottom: 0, height: 360 }),
  footGroup: group(
    { ...whole, ...open },
    {
      wordImg: image('', { horizontalCenter: 0, bottom: 140 }),
      progressGroup: group(
        { left: 0, right: 0, bottom: 40, height: 74, ...untouched },
        {
          progressLab: label('label', '', { horizontalCenter: 0, top: 0, fontSize: 20 }),
          progressBar: part('ProgressBar', {
            skinName: 'SceneBarSkin',
            horizontalCenter: 0,
            bottom: 0,
            width: 620,
          }),
        },
        free,
      ),
      tipTxt: label('bright', '', { left: 60, right: 60, bottom: 132, align: 'center', wrap: true }),
      versionGroup: group({ left: 0, right: 0, bottom: 8 }, { versionTxt: label('small') }, free),
    },
    free,
  ),
};

export const SceneLoadingViewSkin = skin({ parts: { bgImg: loadBg, ...foot }, layout: free });

const story = (index: number) => ({ left: 0, right: 0, top: index % 2 ? 120 : 560, height: 430 });
const words = image('', { horizontalCenter: 0, bottom: 20 });
const picture = image('', { ...centred, width: 750, height: 1206 });
const scene = effectAt(centred);

export const PlotLoadingViewSkin = skin({
  parts: {
    bgImg: loadBg,
    loadGroup: group({ ...whole, ...open }, foot, free),
    plotGroup: group(
      { ...whole, ...open },
      {
        night: frame('backdrop', whole),
        imageGroup1: group(story(1), { effect1: scene, image11: picture, text1: words }, free),
        imageGroup2: group(story(2), { effect2: scene, image21: picture, text2: words }, free),
        imageGroup3: group(whole, { image31: picture }, free),
        imageGroup4: group(whole, { image41: picture }, free),
        continueImg: label('place', '跳过 ▶', { x: 495, bottom: 60 }),
      },
      free,
    ),
  },
  layout: free,
});

export const WantedLoadingViewSkin = skin({
  frame: 'backdrop',
  parts: {
    bg: image('resource/assets/res/bg/wanted_sunset.jpg', { ...whole, alpha: 0.6, inLayout: false }),
    titleTxt: label('title', '队伍集结中'),
    itemList: list({ itemRenderer: 'WantedLoadingItem', gap: 18, virtual: false }),
  },
  layout: column({ justify: 'center', gap: 40, pad: [0, 40] }, 'titleTxt', 'itemList'),
});

export const WantedLoadingItemSkin = skin({
  height: 240,
  frame: 'night',
  parts: {
    roleImg: image('', { height: 210 }),
    playerIcon: part('PlayerHeadIcon'),
    leaderIcon: image('home_leader', { width: 36, height: 36 }),
    servertxt: label('small'),
    nametxt: label('place'),
    progressTxt: label('number'),
  },
  layout: row(
    { pad: [15, 30], gap: 24 },
    'roleImg',
    column({ align: 'start', gap: 6 }, row({ gap: 10 }, 'playerIcon', 'leaderIcon'), 'servertxt', 'nametxt'),
    space(),
    'progressTxt',
  ),
});

export const StartGameViewSkin = skin({
  width: 614,
  frame: 'night',
  parts: {
    bg: image('', { ...whole, fit: 'cover', alpha: 0.35, inLayout: false }),
    titleTxt: label('title', '初入江湖'),
    hintTxt: label('bright', '山路艰险，这些先带上'),
    itemList: list({ itemRenderer: 'SingleItemView', virtual: false, fillsWidth: false }),
    startBtn: button('goldLarge', '', { width: 360 }),
  },
  layout: column({ pad: 40, gap: 30 }, 'titleTxt', 'hintTxt', 'itemList', 'startBtn'),
});

// Beside a boss whom many fight, and wherever time runs out

export const HomeBossRankListItemSkin = skin({
  height: 28,
  parts: { rankAndNameTxt: label('label', '', { fontSize: 18 }), damageNumTxt: label('count') },
  layout: row({ gap: 10, justify: 'between' }, 'rankAndNameTxt', 'damageNumTxt'),
});

export const HomeBossRankViewSkin = skin({
  width: 236,
  frame: 'tip',
  parts: {
    titleTxt: label('label', '伤害排名', { fontSize: 20 }),
    rankScroller: scroller(
      { damageRankList: list({ itemRenderer: 'HomeBossRankListItem', virtual: false, gap: 2 }) },
      { height: 150 },
    ),
    myRankItem: part('HomeBossRankListItem'),
  },
  layout: column({ pad: 12, gap: 4, align: 'fill' }, 'titleTxt', 'rankScroller', 'myRankItem'),
});

export const HomeBossExtraViewSkin = skin({
  height: 72,
  parts: { labelTxt: label('label', '', { fontSize: 20 }), lookBtn: button('dark', '查看', { width: 100 }) },
  layout: row({ gap: 10 }, 'labelTxt', 'lookBtn'),
});

export const HomeGuildBossTaskViewSkin = skin({
  parts: {
    tipTxt: label('small', '活动结束后返回主线'),
    mainGroup: group(
      {},
      { remainTimeTxt: label('label') },
      row({ frame: 'pill', pad: [6, 18] }, 'remainTimeTxt'),
    ),
  },
  layout: column({ gap: 4 }, 'mainGroup', 'tipTxt'),
});

export const BattleSceneNameViewSkin = skin({
  parts: { nameTxt: label('place') },
  layout: row({ justify: 'center' }, 'nameTxt'),
});
