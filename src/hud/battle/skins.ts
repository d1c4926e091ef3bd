/*
 * Declares the skins of the battle views: sizes, named parts, their arrangement and the states
 * that change them. A view reaches its parts by the names given here, and a list or `part` refers
 * to other classes and skins by name, so renaming one of them means changing its users too.
 * Helpers such as `medal`, `unitBar` and `fighters` build blocks that several skins share. Some
 * positions depend on each other or are repeated as constants in the views, mainly for the skill
 * announcement, and have to change together.
 */
import type { KnownClass } from '#platform/core/classes';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import {
  button,
  check,
  frame,
  group,
  image,
  label,
  list,
  number,
  scroller,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, free, layers, part, row, skin } from '#platform/kit/skin';
import type { FrameName } from '#platform/kit/style';
import type { ToggleButton } from '#platform/kit/ToggleButton';
import { centred, digits } from '#ui/widgets/blocks';
import { effect, effectAt, letsThrough, skinned } from '../blocks';

/**
 * One font for the background, the number and the word of the combo display. `comboGlyph` supplies
 * its characters.
 */
const COMBO_FONT = 'font_combo_1_fnt';

/**
 * Builds a bar of which just the filling differs. The filling keeps 2 pixels of the dark frame
 * free at the left, top and bottom, and has no fixed right edge, so its width can follow the
 * value.
 */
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
/**
 * Wider than the bars of `stageBar` and without a `labelDisplay`, so it shows no number.
 */
export const SceneBarSkin = skin({
  width: 620,
  height: 30,
  frame: 'barNight',
  parts: { thumb: frame('barGold', { left: 2, top: 2, bottom: 2 }) },
  layout: free,
});

/**
 * The negative gap moves the small description 2 pixels into the line above.
 */
export const ChallengeBtnSkin = skin({
  width: 236,
  height: 76,
  frame: 'gold',
  parts: { titleTxt: label('gold', '挑战首领'), stageDesc: label('gold', '', { fontSize: 18 }) },
  layout: column({ justify: 'center', gap: -2 }, 'titleTxt', 'stageDesc'),
});

/**
 * Has the same size as `ChallengeBtnSkin`, because both buttons stand in the same corner.
 * `nextStatus` is visible when the required level is reached.
 */
export const NextChapterBtnSkin = skin({
  width: 236,
  height: 76,
  frame: 'gold',
  parts: {
    titleTxt: label('gold', '下一章'),
    nextStatus: image('home_next', { width: 44, height: 44 }),
  },
  layout: row({ justify: 'center', gap: 10 }, 'titleTxt', 'nextStatus'),
});

/**
 * Shared by the challenge button and the button for the next chapter. They cover each other
 * exactly, so no more than one of them should be visible.
 */
const corner = { left: 14, bottom: 152 } as const;

/**
 * The position of `btnEffect` is the centre of the corner button: 14 + 236 / 2 = 132 from the left
 * and 152 + 76 / 2 = 190 from the bottom. It has to move with `corner` and the button size.
 */
export const BattleViewSkin = skin({
  parts: {
    challengeBar: part('ProgressBar', {
      skinName: 'StageBarSkin',
      horizontalCenter: 0,
      top: 184,
      width: 450,
    }),
    autoChallCheck: check('自动挑战', { textStyle: 'label', left: 250, bottom: 150, height: 60 }),
    challengeBtn: skinned<typeof ChallengeBtnSkin>('ChallengeBtnSkin', corner),
    nextButton: skinned<typeof NextChapterBtnSkin>('NextChapterBtnSkin', corner),
    // Text beside the button for the next chapter. It has the position of `autoChallCheck`, which is hidden
    // while the text is visible.
    conditionText: label('label', '', { left: 262, bottom: 176 }),
    btnEffect: effectAt({ left: 132, bottom: 190, scaleX: 0.71, scaleY: 0.82 }),
  },
  layout: free,
});

/**
 * Returns a dark cover for a round picture of `size` pixels. The cover is scaled, because its frame is only
 * round at a size of 78 pixels.
 */
const shade = (size: number) =>
  frame('roundShade', {
    left: size * 0.05,
    top: size * 0.05,
    width: 78,
    height: 78,
    scaleX: (size * 0.9) / 78,
    scaleY: (size * 0.9) / 78,
  });

/** Parts of a round skill button with a diameter of `size` pixels: icon, lock and cooldown. */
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
  cdTxt: digits(centred),
  effect,
});

/**
 * For 85 pixels the cover has a margin of 4.25 and a scale of 76.5 / 78, about 0.98. The lock is
 * 37.4 pixels wide.
 */
export const HomeSkillItemSkin = skin({
  width: 85,
  height: 85,
  parts: medal(85),
  layout: free,
});

/**
 * The same parts at 108 pixels: the cover is enlarged by 97.2 / 78, about 1.25, and the lock is
 * 47.5 pixels wide.
 */
export const HomeTransItemSkin = skin({
  width: 108,
  height: 108,
  parts: medal(108),
  layout: free,
});

/**
 * The selected state changes the style of the text, so the player sees whether automatic use is
 * on.
 */
export const AutoSkillBtnSkin = skin({
  width: 78,
  height: 78,
  frame: 'round',
  parts: { effect, titleTxt: label('label', '自动', centred) },
  layout: free,
  states: { upAndSelected: { set: { titleTxt: { style: 'gainBright' } } } },
});

/**
 * `transItem` is 108 pixels wide and ends at the right edge, so it covers x from 216 to 324 and
 * reaches into the area of the list, which is 300 wide. `autoBtn` lies over the list as well, in
 * its upper left.
 */
export const HomeSkillSkin = skin({
  width: 324,
  height: 240,
  parts: {
    skillList: list({
      ...letsThrough,
      itemRenderer: 'HomeSkillItem',
      left: 0,
      top: 0,
      width: 300,
      height: 212,
    }),
    autoBtn: skinned<typeof AutoSkillBtnSkin, ToggleButton>(
      'AutoSkillBtnSkin',
      { left: 14, top: 30 },
      'ToggleButton',
    ),
    transItem: part('HomeTransItem', { skinName: 'HomeTransItemSkin', right: 0, top: 112 }),
  },
  layout: free,
});

/**
 * The row contains the number and the word after it, so the word moves right when the number gets
 * more digits. `bg` isn't named in the row and keeps its own position.
 */
export const ComboCountViewSkin = skin({
  width: 204,
  height: 110,
  parts: {
    bg: part('GlyphLabel', { font: COMBO_FONT, x: -14, y: 0, origin: { x: 135, y: 55 } }),
    comboTxt: part('GlyphLabel', { font: COMBO_FONT }),
    jiTxt: part('GlyphLabel', { font: COMBO_FONT }),
    // The description of the buff is below the number of hits, because there is no free space beside the
    // number.
    descTxt: label('gainBright', '', { stroke: 2, x: 48, y: 84, inLayout: false }),
  },
  layout: row({ align: 'start', gap: -4 }, 'comboTxt', 'jiTxt'),
});

/**
 * The icon of 90 pixels sits in the middle of the quality frame, with 10 pixels on each side of
 * the 110. The bar starts at 112, right beside the frame, and ends at 112 + 440 = 552.
 */
export const HomeBossInfoViewSkin = skin({
  width: 600,
  height: 116,
  parts: {
    bossInfoGroup: group(
      { ...whole, ...letsThrough },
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
    // Effect of the boss's rage. It replaces the countdown to the rage.
    effect: effectAt({ left: 520, top: 104, scaleX: 0.5, scaleY: 0.5 }),
  },
  layout: free,
});

/**
 * Area inside the frame of the boss bar: 3 + 434 + 3 = 440 wide and 3 + 26 + 3 = 32 high. It has
 * to follow the size of `BossHpBarSkin`.
 */
const layer = { left: 3, top: 3, width: 434, height: 26 };

/**
 * The picture of `thumb` is a start value. `HomeBossInfoView` gives the bar an array with one
 * picture for each layer.
 */
export const BossHpBarSkin = skin({
  width: 440,
  height: 32,
  frame: 'barNight',
  parts: {
    thumb: image('boss_hp_bar_7', layer),
    labelDisplay: number('bar', '', centred),
    thumbNumDisplay: digits({ right: 8, verticalCenter: 0 }),
  },
  layout: free,
});

/**
 * Jade is the normal colour. The state `foe` swaps the filling for a red one and leaves the
 * geometry alone.
 */
export const UnitBarSkin = skin({
  width: 124,
  height: 14,
  frame: 'barThin',
  parts: { thumb: frame('barJade', { left: 2, top: 2, bottom: 2 }) },
  layout: free,
  states: { foe: { set: { thumb: { frame: 'barRed' } } } },
});
/**
 * `props` is spread last, so a caller can replace the width of 124, as `TeamStatusItemSkin` does
 * with 168.
 */
const unitBar = (props: object) => part('ProgressBar', { skinName: 'UnitBarSkin', width: 124, ...props });

/**
 * Clears `left` explicitly. A state changes just the properties it names, so the `left` of the
 * basic layout would otherwise stay in force beside `right`.
 */
const atRight = (right: number) => ({ left: undefined, right });
/**
 * Sets the state of the bar inside the row, and `UnitBarSkin` then draws it red.
 */
const foe = { hpBar: { currentState: 'foe' } };

/**
 * Mirrors the row for the right side. The bar covers x from 68 to 192 on the left, and from 194 -
 * 68 - 124 = 2 to 126 on the right.
 */
const duelHead = { headIcon: atRight(0), hpBar: atRight(68) };
/**
 * The states are the numbers from `sideState`: 1 and 2 for the own team, 3 and 4 for the other
 * team, with the even ones on the right. State 4 merges position and colour into one `hpBar`
 * object, because spreading `duelHead` and `foe` one after the other would lose the position.
 */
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

/**
 * Leaves out `hpBar`, since states 2 and 4 need different values for it and add their own.
 */
const teamRight = { headIcon: atRight(0), playerNameTxt: atRight(68), propGrp: atRight(0) };
/**
 * Uses the same four states as the 1V1 row, but also has a name above the bar and a small property
 * icon over the lower corner of the head. In the states on the right, the three parts and the bar
 * change sides together.
 */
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

/**
 * List for one team. `virtual: false` gives each fighter a row of its own, and `place` is spread
 * last, so it can also replace the size. The height of 230 holds three rows of 70 pixels with 20
 * to spare.
 */
const fighters = (itemRenderer: KnownClass, place: object) =>
  list({ itemRenderer, width: 194, height: 230, virtual: false, ...place });

/**
 * The names start 36 pixels from the edge, which leaves 6 pixels beside the property icon of 30.
 * The lists begin at 38, below that line.
 */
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

/**
 * Has no header line like the 1V1 view, because each row shows its own name and property.
 */
export const BattleHp3V3ViewSkin = skin({
  width: 730,
  height: 240,
  parts: {
    leftList: fighters('BattlePlayer3V3Item', { left: 0, top: 0 }),
    rightList: fighters('BattlePlayer3V3Item', { right: 0, top: 0 }),
  },
  layout: free,
});

/**
 * Shows one team in rows of the 1V1 kind, at the left edge and without a list for opponents.
 */
export const BattleHpPveViewSkin = skin({
  width: 194,
  height: 230,
  parts: { pvePlayerList: fighters('BattlePlayer1V1Item', { left: 0, top: 0 }) },
  layout: free,
});

/**
 * `foldBtn` takes no touches, so it can't toggle itself, and its state has to be set from code.
 * The surrounding `foldGroup` gives the tap an area of 72 instead of 60 pixels. The first tab
 * stands for players, the second for the guards from `npcList`. The scroller has room for at most
 * 288 / 48 = 6 rows.
 */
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
        hurtRankScroller: scroller(
          { hurtRankList: list({ itemRenderer: 'BattlePlayerListItemView' }) },
          { height: 288 },
        ),
      },
      column({ frame: 'tip', pad: 10, gap: 8, align: 'fill' }, 'tabBar', 'hurtRankScroller'),
    ),
  },
  layout: column({ align: 'start' }, 'foldGroup', 'hurtRankGroup'),
});

/**
 * Shows a minus in the normal state and a plus when selected, so the selected state stands for the
 * folded list.
 */
export const FoldBtnSkin = skin({
  width: 60,
  height: 60,
  frame: 'round',
  parts: { sign: label('number', '−', centred) },
  layout: free,
  states: { upAndSelected: { set: { sign: { text: '+' } } } },
});

/**
 * `selectImg` marks the row of the last target. It starts hidden, so a new row is unmarked until
 * the code decides otherwise.
 */
export const BattlePlayerListItemSkin = skin({
  height: 48,
  parts: {
    selectImg: frame('dark', { ...whole, visible: false }),
    playerNameText: label('bright', '', { left: 14, verticalCenter: 0, fontSize: 20 }),
  },
  layout: free,
});

/**
 * Holds four rows of 80 pixels in its height of 330. The width equals that of a row.
 */
export const TeamStatusViewSkin = skin({
  width: 254,
  height: 330,
  parts: { teamList: list({ itemRenderer: 'TeamStatusItem', virtual: false, ...whole }) },
  layout: free,
});

/**
 * The bar ends at 82 + 168 = 250, 4 pixels before the edge, in line with the right end of
 * `damageTxt`. The leader icon has negative offsets, so it sticks out over the corner of the head.
 */
export const TeamStatusItemSkin = skin({
  width: 254,
  height: 80,
  parts: {
    playerIcon: part('PlayerHeadIcon', { left: 0, top: 4, width: 72, height: 72 }),
    leaderIcon: image('home_leader', { left: -4, top: -2, width: 30, height: 30 }),
    playerNameTxt: label('label', '', { left: 82, top: 8, fontSize: 19 }),
    damageTxt: label('number', '', { right: 4, top: 8, fontSize: 19 }),
    hpBar: unitBar({ left: 82, top: 46, width: 168 }),
  },
  layout: free,
});

/**
 * The size of 63 is repeated in the code: `ROW_MIDDLE` in `SkillActiveView` is its half, and
 * `MIDDLE` in `SkillActiveItem` is that half rounded up. The lock of 28 pixels matches the share
 * of 0.44 that `medal` uses.
 */
export const SkillActiveItemSkin = skin({
  width: 63,
  height: 63,
  parts: {
    icon: image('', whole),
    lockGrp: group(
      whole,
      { shade: shade(63), lock: image('icon_lock', { width: 28, height: 28, ...centred }) },
      free,
    ),
  },
  layout: free,
});

/**
 * The gap of 10 plus the icon width of 63 gives `ROW_STEP` = 73 in `SkillActiveView`. The list
 * isn't virtual, so that view can fetch the row of the new skill by its index when the icon lands.
 */
const skillRow = list({
  itemRenderer: 'SkillActiveItem',
  itemRendererSkinName: 'SkillActiveItemSkin',
  layout: new RowLayout({ gap: 10 }),
  virtual: false,
  fillsWidth: false,
});

/**
 * `skillItem` stands beside `skillGroup`, not inside it, so it stays visible during the flight
 * when that group is hidden. Both effects share the position 256, 78 with `ICON`, and the anchor
 * of 50 makes the icon's coordinates refer to that point too. `listGroup` has its anchor in its
 * middle, so it grows from there; its corner at full size is 310 - 310 = 0 and 170 - 50 = 120. The
 * bottom of 107 is replaced by `onStageResize`.
 */
export const SkillActiveViewSkin = skin({
  parts: {
    allGroup: group(
      { ...letsThrough, horizontalCenter: 0, bottom: 107, width: 620, height: 260 },
      {
        skillGroup: group(
          { ...whole, ...untouched },
          {
            bgEffect: effectAt({ left: 256, top: 78 }),
            unlockEffect: effectAt({ left: 256, top: 78 }),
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
      },
      free,
    ),
  },
  layout: free,
});

/**
 * Pushes rank and name to the left end and the damage to the right end, however wide the row is.
 */
export const HomeBossRankListItemSkin = skin({
  height: 28,
  parts: { rankAndNameTxt: label('label', '', { fontSize: 18 }), damageNumTxt: label('count') },
  layout: row({ gap: 10, justify: 'between' }, 'rankAndNameTxt', 'damageNumTxt'),
});

/**
 * The scroller shows exactly three rows: 3 * 28 + 2 * 2 = 88. Further places have to be scrolled
 * to, which is why the player's own place has a fixed row below.
 */
export const HomeBossRankViewSkin = skin({
  width: 236,
  frame: 'tip',
  parts: {
    titleTxt: label('label', '伤害排名', { fontSize: 20 }),
    rankScroller: scroller(
      { damageRankList: list({ itemRenderer: 'HomeBossRankListItem', virtual: false, gap: 2 }) },
      // The height of the list is small, so that the list doesn't cover the names of the fighting units.
      { height: 88 },
    ),
    // Row with the player's own rank. The list above can also contain the player.
    ownPlace: group(
      {},
      { myRankItem: part('HomeBossRankListItem') },
      column({ frame: 'pill', pad: [0, 8], align: 'fill' }, 'myRankItem'),
    ),
  },
  layout: column({ pad: 12, gap: 4, align: 'fill' }, 'titleTxt', 'rankScroller', 'ownPlace'),
});

/**
 * Has no fixed width, so the button follows directly after the text, 10 pixels to its right.
 */
export const HomeBossExtraViewSkin = skin({
  height: 72,
  parts: { labelTxt: label('label', '', { fontSize: 20 }), lookBtn: button('dark', '查看', { width: 100 }) },
  layout: row({ gap: 10 }, 'labelTxt', 'lookBtn'),
});

/**
 * `tipTxt` is hidden at first and takes no part in the column, so showing it doesn't move the
 * remaining time above it.
 */
export const HomeGuildBossTaskViewSkin = skin({
  parts: {
    tipTxt: label('label', '活动结束后返回主线', { top: 46, fontSize: 18, visible: false, inLayout: false }),
    mainGroup: group(
      {},
      { remainTimeTxt: label('label') },
      row({ frame: 'pill', pad: [6, 18] }, 'remainTimeTxt'),
    ),
  },
  layout: column({}, 'mainGroup'),
});

/**
 * Sets no size itself. The name is centred in whatever width the view receives.
 */
export const BattleSceneNameViewSkin = skin({
  parts: { nameTxt: label('place') },
  layout: row({ justify: 'center' }, 'nameTxt'),
});
