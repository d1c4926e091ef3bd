/*
 * Describes the pages of four activities with targets and the rows of their lists. Each page
 * combines the shared parts of `pageSkins` with a scrolling list that names its row class by a
 * string. The rows share one set of parts and one layout, and differ in the name of their reward
 * list and in the button that leads on. Layouts refer to parts by their keys, so a renamed key
 * must also be changed in the layout's strings.
 */
import type { KnownClass } from '#platform/core/classes';
import { button, group, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, layers, row, skin, space } from '#platform/kit/skin';
import { rewards } from '#ui/widgets/blocks';
import { pictured, picturedLayout } from '../pageSkins';

const rows = (itemRenderer: KnownClass) => scroller({ itemList: list({ itemRenderer, gap: 10 }) });

const told = { involvementTime: label('text', '', { fontSize: 22 }) };

/**
 * Builds the page for both cumulative activities, which differ only in the class of their rows.
 * The labels in `cumulativeGrp` read as one phrase, such as 每日需充 6 元, in which only `rechargeNum`
 * starts without a text.
 */
const cumulative = (itemRenderer: KnownClass) =>
  ({
    parts: {
      ...pictured,
      ...told,
      cumulativeGrp: group(
        untouched,
        {
          rechargeTitle: label('quiet', '每日需充'),
          rechargeNum: label('strong'),
          rechargeUnit: label('quiet', '元'),
        },
        row({ gap: 6 }, 'rechargeTitle', 'rechargeNum', 'rechargeUnit'),
      ),
      itemScroller: rows(itemRenderer),
    },
    layout: picturedLayout(
      'itemScroller',
      row({ pad: [0, 6], height: 34 }, 'involvementTime', space(), 'cumulativeGrp'),
    ),
  }) as const;

export const DynamicCumulativeStackViewSkin = skin(cumulative('DynamicCumulativeItemView'));
export const CumulativeActivityStackViewSkin = skin(cumulative('CumulativeActivityItemView'));

export const AdvancedActivityStackViewSkin = skin({
  parts: { ...pictured, ...told, itemScroller: rows('AdvancedActivityItemView') },
  layout: picturedLayout('itemScroller', row({ pad: [0, 6], height: 34 }, 'involvementTime')),
});

export const AdvancedAllStackViewSkin = skin({
  parts: { ...pictured, itemScroller: rows('AdvancedAllItemView') },
  layout: picturedLayout('itemScroller'),
});

// Rows of targets. Each row has a title and rewards, and ends with a link, a button or a label.

const buttonSize = { width: 140 };

/**
 * Parts that all four row skins spread into their own `parts`, so a change here affects each of
 * them.
 */
const target = {
  titleTxt: label('strong', '', { fontSize: 22 }),
  getBtn: button('gold', '领 取', buttonSize),
  markImg: label('gain', '已领取', { fontSize: 24, ...untouched }),
};

/**
 * `gifts` and `way` are keys of parts, because the rows name them differently. `way`, `getBtn` and
 * `markImg` are centred in the same box of 140 by 72, so they cover each other if more than one is
 * visible.
 */
const targetLayout = (gifts: string, way: string) =>
  row(
    { pad: [12, 16], gap: 14 },
    fill(column({ gap: 8, align: 'start' }, 'titleTxt', gifts)),
    layers(
      { width: buttonSize.width, height: 72 },
      row({ justify: 'center' }, way),
      row({ justify: 'center' }, 'getBtn'),
      row({ justify: 'center' }, 'markImg'),
    ),
  );

const ROW = { height: 140, frame: 'row' } as const;
/**
 * A function, so that each call creates a separate reward list.
 */
const gifts = () => rewards(5, { width: 432 });

const cumulativeRow = {
  ...ROW,
  parts: { ...target, giftList: gifts(), rechargeBtn: button('jade', '充 值', buttonSize) },
  layout: targetLayout('giftList', 'rechargeBtn'),
} as const;
export const DynamicCumulativeItemViewSkin = skin(cumulativeRow);
export const CumulativeActivityItemViewSkin = skin(cumulativeRow);

export const AdvancedActivityItemViewSkin = skin({
  ...ROW,
  parts: { ...target, giftList: gifts(), goBtn: button('jade', '前 往', buttonSize) },
  layout: targetLayout('giftList', 'goBtn'),
});

/**
 * The reward list is called `itemList` here and not `giftList`, so the layout gets that name.
 */
export const AdvancedAllItemViewSkin = skin({
  ...ROW,
  parts: { ...target, itemList: gifts(), goBtn: button('jade', '前 往', buttonSize) },
  layout: targetLayout('itemList', 'goBtn'),
});
