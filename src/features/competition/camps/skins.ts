/*
 * Describes the windows, rows and ranking panel of the camp war as data. The part names tie
 * everything together: the view classes get the types of their fields from them through `PartsOf`,
 * and the layouts refer to the parts by the same names. Lists name their row class by a string,
 * which has to match the name given to `classes.register`.
 */
import { bar, button, check, frame, group, image, label, list, scroller, whole } from '#platform/kit/parts';
import { column, fill, layers, part, row, skin, space } from '#platform/kit/skin';
import { panelBottomView, sheet } from '#ui/widgets/blocks';

const wrapped = { wrap: true, fillsWidth: true, align: 'center', lineSpacing: 6 } as const;
/**
 * The union type limits the renderer to the three row classes in `items.ts`, so a misspelt name
 * fails to compile.
 */
const rows = (
  itemRenderer: 'ThreeTeamItem' | 'ThreePlayerItem' | 'ThreeOtherPlayerItem',
  emptyText: string,
) => list({ itemRenderer, emptyText, gap: 8, virtual: false });

/** Layout of a list with buttons below it. The height is the same for all lists. */
const page = (listed: string, ...buttons: string[]) =>
  column(
    { gap: 16, align: 'fill', height: 560 },
    fill(column({ frame: 'field', pad: 12, align: 'fill' }, fill(listed))),
    row({ gap: 24, justify: 'center' }, ...buttons),
  );

/** Hides a group until the view needs it. */
const later = { visible: false, inLayout: false } as const;

/**
 * The three groups share one place, and `ThreeNodeView` shows one of them at a time. `teamGrp`
 * starts visible because the view starts in the mode `team`; the other two start with `later`.
 */
export const ThreeNodeViewSkin = skin({
  width: 660,
  frame: 'paper',
  parts: {
    panelBottomView,
    titleTxt: label('heading'),
    tipTxt: label('quiet', '', wrapped),
    teamGrp: group(
      { fillsWidth: true },
      {
        teamScroller: scroller({ teamList: rows('ThreeTeamItem', '还没有等人的队伍，不如自立一支') }),
        createBtn: button('gold', '创建队伍', { width: 240 }),
      },
      page('teamScroller', 'createBtn'),
    ),
    selfGrp: group(
      { fillsWidth: true, ...later },
      { selfList: rows('ThreePlayerItem', ''), quitBtn: button('dark', '离开队伍', { width: 240 }) },
      page('selfList', 'quitBtn'),
    ),
    guardGrp: group(
      { fillsWidth: true, ...later },
      {
        guardList: rows('ThreeOtherPlayerItem', '此处无人驻守'),
        giveUpBtn: button('dark', '放 弃', { width: 200 }),
        attackBtn: button('gold', '进 攻', { width: 200 }),
      },
      page('guardList', 'giveUpBtn', 'attackBtn'),
    ),
  },
  layout: sheet(
    { pad: 28, gap: 12 },
    row({ justify: 'center' }, 'titleTxt'),
    'tipTxt',
    'teamGrp',
    'selfGrp',
    'guardGrp',
  ),
});

/**
 * Shared by the row skins below. The row classes fill it with `showHead`.
 */
const head = part('PlayerHeadIcon');
const leader = image('home_leader', { width: 34, height: 34 });

/**
 * The `fill` column takes the width that the head and the button leave, which keeps the button at
 * the right edge even if the name is short.
 */
export const ThreeTeamItemSkin = skin({
  height: 104,
  frame: 'row',
  parts: {
    headIcon: head,
    nameTxt: label('strong'),
    numTxt: label('quiet'),
    joinBtn: button('jade', '加入', { width: 130 }),
  },
  layout: row(
    { pad: [10, 16], gap: 16 },
    'headIcon',
    fill(column({ align: 'start', gap: 6 }, 'nameTxt', 'numTxt')),
    'joinBtn',
  ),
});

/**
 * `ThreePlayerItem` writes to the head, leader icon and texts without checking that they exist, so
 * a skin for it or its subclass needs them all.
 */
const member = {
  ground: frame('row', whole),
  headIcon: head,
  leaderIcon: leader,
  nameTxt: label('strong'),
  levelTxt: label('quiet'),
  abilityTxt: label('text', '', { fontSize: 20 }),
};
const named = row({ gap: 8 }, 'nameTxt', 'leaderIcon');

/**
 * `kickBtn` belongs to this skin alone; `ThreePlayerItem` tests for it before use. `ground` comes
 * first in the layers so that it lies behind the content.
 */
export const ThreePlayerItemSkin = skin({
  height: 112,
  parts: { ...member, kickBtn: button('dark', '请离', { width: 116 }) },
  layout: layers(
    {},
    'ground',
    row(
      { pad: [12, 16], gap: 16 },
      'headIcon',
      fill(column({ align: 'start', gap: 4 }, named, row({ gap: 16 }, 'levelTxt', 'abilityTxt'))),
      'kickBtn',
    ),
  ),
});

/**
 * 16 higher than the row of a team member, to make room for the health bar. `space()` pushes the
 * level to the right edge, away from the name.
 */
export const ThreeOtherPlayerItemSkin = skin({
  height: 128,
  parts: { ...member, hpBar: bar('barRed') },
  layout: layers(
    {},
    'ground',
    row(
      { pad: [12, 16], gap: 16 },
      'headIcon',
      fill(
        column(
          { align: 'fill', gap: 8 },
          row({ gap: 8 }, 'nameTxt', 'leaderIcon', space(), 'levelTxt'),
          'abilityTxt',
          'hpBar',
        ),
      ),
    ),
  ),
});

/**
 * The content sits in one group so that the view can hide it with a single flag when there is no
 * reward.
 */
export const ThreeNodeRewardViewSkin = skin({
  width: 520,
  frame: 'paper',
  parts: {
    panelBottomView,
    contentGrp: group(
      { fillsWidth: true },
      {
        itemIcon: part('SingleItemView', { width: 100, height: 100 }),
        nameTxt: label('strong'),
        numTxt: label('text'),
        descTxt: label('quiet', '', wrapped),
      },
      column({ gap: 14 }, 'itemIcon', 'nameTxt', 'numTxt', 'descTxt'),
    ),
  },
  layout: sheet({ gap: 24 }, 'contentGrp'),
});

/**
 * The list has no fixed height. Three rows of 30 with two gaps of 4 between them take 98, plus the
 * padding of the frame.
 */
export const HomeThreeViewSkin = skin({
  width: 240,
  parts: {
    rankList: list({ itemRenderer: 'HomeThreeRankItem', virtual: false, gap: 4 }),
    checkBox: check('视角跟随', { textStyle: 'label', height: 60 }),
    campBtn: button('dark', '返回阵营', { width: 170 }),
  },
  layout: column(
    { gap: 6, align: 'start' },
    column({ frame: 'tip', pad: [10, 14], align: 'fill', width: 240 }, 'rankList'),
    'checkBox',
    'campBtn',
  ),
});

export const HomeThreeRankItemSkin = skin({
  height: 30,
  parts: { rankTxt: label('label', '', { fontSize: 20 }) },
  layout: row({}, 'rankTxt'),
});
