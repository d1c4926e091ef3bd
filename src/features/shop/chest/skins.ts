/*
 * Describes the look of the treasure chest window, its pages and the rows in their lists. A skin
 * pairs named parts with a layout that places them by name, so renaming a part means changing the
 * layout string and the view code that uses it. Pages build on shared pieces: a lowercase constant
 * such as `share` holds parts, and its uppercase partner `SHARE` holds the layout that places
 * them. List rows are linked by text only, through renderer names that `rows.ts` registers.
 */
import { bar, button, group, image, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, type LayoutSpec, layers, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { banner, CLAIM, claimable, pill, rewards } from '#ui/widgets/blocks';

const PICTURE = 212;

/**
 * Takes `parts` out of the window skin, because the skin below merges it with its own parts
 * instead of replacing it.
 */
const { parts, ...window } = tabWindowSkin();
/**
 * The values for `chestType` repeat those of `ChestId` in `records.ts`, so both must change
 * together.
 */
const tab = (label: string, type: number, chestType: number) => ({ label, type, chestType });

/**
 * `props` of the tab bar is replaced as a whole, while its other settings are kept.
 */
export const TreasureChestViewSkin = skin({
  ...window,
  parts: {
    ...parts,
    tabBar: {
      ...parts.tabBar,
      props: {
        itemRenderer: 'TabBarItem2',
        needSelection: false,
        collection: [
          tab('宝匣', 34_100, 10),
          tab('助力', 34_200, 1),
          tab('升级', 34_300, 3),
          tab('邀请', 34_400, 2),
          tab('返利', 34_500, 20),
        ],
      },
    },
    bannerImg: image('chest_banner'),
    dayGrp: pill({ dayTxt: label('bright', '', { fontSize: 20 }) }),
    previewBtn: button('dark', '奖励预览', { width: 160 }),
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    row({ pad: [0, 12] }, fill('tabBar')),
    fill(
      column(
        { frame: 'paper', pad: 18, gap: 14, align: 'fill' },
        banner(PICTURE, 'bannerImg'),
        row({}, 'dayGrp', space(), 'previewBtn'),
        fill('viewStack'),
      ),
    ),
  ),
});

// Pages

const buttonSize = { width: 260 };
/**
 * A page whose layout comes from `page` must spread these parts, because `SHARE` places all three.
 */
const share = {
  timeTxt: label('quiet'),
  inviteBtn: button('gold', '邀请好友', buttonSize),
  openBtn: button('gold', '开启宝匣', buttonSize),
};
const rows = (itemRenderer: Renderer) =>
  scroller({ itemList: list({ itemRenderer, gap: 8, emptyText: '暂无奖励' }) });
/**
 * Must match the names registered in `rows.ts`. A new kind of row needs an entry in both places.
 */
type Renderer =
  | 'TreasureChestListItemView'
  | 'TreasureChestFriendListItemView'
  | 'TreasureChestInviteItemView'
  | 'TreasureChestRewardItemView';

/**
 * Both buttons lie in the same box, so one covers the other if both are visible.
 */
const SHARE = column(
  { gap: 6, align: 'center' },
  'timeTxt',
  layers({ height: 76, width: buttonSize.width }, 'inviteBtn', 'openBtn'),
);
/**
 * The list takes the height that the rows in `below` and the share block leave free.
 */
const page = (...below: LayoutSpec[]) =>
  column({ gap: 12, align: 'fill' }, fill('itemScroller'), ...below, row({ justify: 'center' }, SHARE));

/**
 * Belongs on pages whose data overrides `currency`. The base class returns an empty text there.
 */
const owned = {
  currencyTitle: label('quiet', '持有'),
  currencyTxt: label('strong', '', { fontSize: 22 }),
};
const OWNED = row({ gap: 8, pad: [0, 8] }, 'currencyTitle', 'currencyTxt');

export const TreasureChestSeekHelpStackViewSkin = skin({
  parts: {
    itemScroller: rows('TreasureChestListItemView'),
    progressTitle: label('quiet', '累计开启'),
    progressBar: bar('barGold'),
    ...share,
  },
  layout: page(row({ gap: 12, pad: [0, 8] }, 'progressTitle', fill('progressBar'))),
});

/**
 * `fullLabel` lies over the progress bar. Its text fits the case where
 * `TreasureChestHelpInfo.index` is 0, when the bar has no total to count towards.
 */
export const TreasureChestHelpStackViewSkin = skin({
  parts: {
    itemScroller: rows('TreasureChestFriendListItemView'),
    progressTitle: label('quiet', '助力好友'),
    progressBar: bar('barGold'),
    fullLabel: label('gain', '人数奖励已全部领取', { fontSize: 20 }),
    postBtn: button('jade', '领取', { width: 130 }),
    ...owned,
    ...share,
  },
  layout: page(
    row(
      { frame: 'field', pad: [6, 14], gap: 12 },
      'progressTitle',
      fill(layers({ height: 40 }, row({}, fill('progressBar')), row({ justify: 'center' }, 'fullLabel'))),
      'postBtn',
    ),
    OWNED,
  ),
});

export const TreasureChestUpgradeStackViewSkin = skin({
  parts: { itemScroller: rows('TreasureChestFriendListItemView'), ...owned, ...share },
  layout: page(OWNED),
});

/**
 * Has no progress bar, because each row shows its own progress.
 */
export const TreasureChestInviteStackViewSkin = skin({
  parts: { itemScroller: rows('TreasureChestInviteItemView'), ...share },
  layout: page(),
});

/**
 * Doesn't use `page`, because it has a close button in place of the share block.
 */
export const TreasureChestRewardStackViewSkin = skin({
  parts: {
    itemScroller: rows('TreasureChestRewardItemView'),
    fullLabel: label('quiet', '好友充值后，这里会有返利', { fontSize: 22, ...untouched }),
    ...owned,
    closeBtn: button('jade', '返 回', buttonSize),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    fill(layers({}, fill('itemScroller'), row({ justify: 'center' }, 'fullLabel'))),
    OWNED,
    row({ justify: 'center' }, 'closeBtn'),
  ),
});

// Rows

export const TreasureChestListItemViewSkin = skin({
  height: 144,
  frame: 'row',
  parts: {
    nameTxt: label('strong', '', { fontSize: 22 }),
    countTxt: label('text', '', { fontSize: 20 }),
    itemList: rewards(5, { width: 452 }),
    ...claimable('领取', '未达成', 'grey'),
  },
  layout: row(
    { pad: [0, 16], gap: 14 },
    column({ gap: 6, align: 'start' }, row({ gap: 18 }, 'nameTxt', 'countTxt'), 'itemList'),
    space(),
    CLAIM,
  ),
});

/**
 * Shows one amount of money instead of a list of items. `headGrp` wraps the picture so that the
 * row can hide it for a free place.
 */
export const TreasureChestFriendListItemViewSkin = skin({
  height: 108,
  frame: 'row',
  parts: {
    headGrp: group(untouched, { headImg: image('', { width: 80, height: 80 }) }, row({}, 'headImg')),
    nameTxt: label('strong', '', { fontSize: 22 }),
    levelTitle: label('quiet', '等级'),
    levelTxt: label('text', '', { fontSize: 20 }),
    rewardImg: image('', { width: 40, height: 40 }),
    rewardTxt: label('gain', '', { fontSize: 24 }),
    ...claimable('领取', '未达成', 'grey'),
  },
  layout: row(
    { pad: [0, 16], gap: 14 },
    'headGrp',
    column({ gap: 6, align: 'start' }, 'nameTxt', row({ gap: 8 }, 'levelTitle', 'levelTxt')),
    space(),
    'rewardImg',
    'rewardTxt',
    CLAIM,
  ),
});

/**
 * Has no claim button, because a tap on the row itself claims the rebate.
 */
export const TreasureChestRewardItemViewSkin = skin({
  height: 84,
  frame: 'row',
  parts: {
    nameTxt: label('strong', '', { fontSize: 22 }),
    rewardTitle: label('quiet', '可得返利'),
    rewardTxt: label('gain'),
  },
  layout: row({ pad: [0, 18], gap: 10 }, 'nameTxt', space(), 'rewardTitle', 'rewardTxt'),
});
