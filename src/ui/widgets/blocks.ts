import type { GlyphLabel } from '#platform/kit/GlyphLabel';
import type { Group } from '#platform/kit/Group';
import { button, frame, group, image, label, list, untouched, whole } from '#platform/kit/parts';
import type { Scroller } from '#platform/kit/Scroller';
import {
  type BoxSpec,
  column,
  fill,
  free,
  type LayoutSpec,
  layers,
  type PartSpecs,
  part,
  row,
  type Settings,
  space,
} from '#platform/kit/skin';
import type { RewardList } from './RewardList';

// Common parts and layouts for the skins of views.

/** Properties of a part in the middle of its group. */
export const centred = { horizontalCenter: 0, verticalCenter: 0 } as const;

/** Default width and frame of dialogs. */
export const dialog = { width: 614, frame: 'paper' } as const;
/** Title bar of a window, with the button that closes the window. */
export const panelBottomView = part('PanelBottomView');
/** Title bar of a window that fills the screen. */
export const header = part('PanelBottomView', { skinName: 'PanelHeaderSkin' });
/** Properties of a text with several lines. */
export const wrapped = { wrap: true, fillsWidth: true, lineSpacing: 8 } as const;
/** List of attributes. */
export const lines = () => list({ itemRenderer: 'PropItemBase', touchEnabled: false });
/** Text in the bitmap font of `FontMerge`, which converts numbers to the characters of this font. */
export const digits = (props: Settings<GlyphLabel> = {}) =>
  part('GlyphLabel', { font: 'font_merge_fnt', ...props });

/**
 * List of rewards, for example `itemList: rewards(4)` with four columns. The view sets the list's
 * `collection`.
 */
export const rewards = (columns: number, props: Settings<RewardList> = {}) =>
  part('RewardList', { columns, ...props });

const SMALLER = 0.9;
/**
 * Settings for a scroller that shows rewards in a single line. `width` is the line's width in pixels.
 * Example: `itemScroller: scroller({ itemList: rewards(ANY) }, inLine(360, { left: 130, top: 48 }))`.
 */
export const inLine = (width: number, props: Settings<Scroller> = {}) => ({
  width: width / SMALLER,
  height: 72,
  scaleX: SMALLER,
  scaleY: SMALLER,
  canScrollV: false,
  fillsWidth: false,
  ...props,
});
/** Number of columns of a list in a single line. */
export const ANY = 99;

/** Width of the pages in a `TabWindow`. */
export const PAGE_WIDTH = 694;

const EDGE = 4;
/**
 * Width of the background pictures in pixels. In the centre of each picture is a platform on which a figure
 * can stand.
 */
const PICTURE_WIDTH = 750;
/** Distance in pixels between the upper edge of a background picture and the centre of the platform. */
export const STAND_AT = 487;

/**
 * Part of a background picture in a frame. The visible part starts `from` pixels below the picture's upper edge.
 * `...scenery(picture, 225, 694, 330)` defines the parts `scenery` and `rim`. To stand in front of the picture, a
 * figure must come after these two parts in the layout.
 */
export const scenery = (source: string, from: number, width: number, height: number) => ({
  scenery: image(source, {
    left: (width - PICTURE_WIDTH) / 2,
    top: -from,
    clipRect: {
      x: (PICTURE_WIDTH - width) / 2 + EDGE,
      y: from + EDGE,
      width: width - 2 * EDGE,
      height: height - 2 * EDGE,
    },
  }),
  rim: frame('portrait', whole),
});

const TITLE_RISES = 22;

interface Sheet extends Omit<BoxSpec, 'box' | 'items' | 'pad'> {
  readonly pad?: number;
  /** Padding at the bottom. By default, the same as on the other sides. */
  readonly foot?: number;
  /** First item, which extends beyond the window's upper edge. By default, the title bar. */
  readonly title?: LayoutSpec;
}

/** Column with the title and the content of a window, inside a padding. */
export const sheet = (
  { title = 'panelBottomView', pad = 32, foot = pad, ...box }: Sheet,
  ...items: LayoutSpec[]
): BoxSpec => column({ pad: [-TITLE_RISES, pad, foot, pad], align: 'fill', ...box }, title, ...items);

/**
 * Layout of a page with a header. `below` is the distance between the header and the page in pixels. Example:
 * `headed(12, { pad: 18, gap: 12 }, 'bar', fill('scroller'))`.
 */
export const headed = (
  below: number,
  options: Pick<BoxSpec, 'pad' | 'gap'>,
  ...items: LayoutSpec[]
): BoxSpec =>
  column(
    {},
    'panelBottomView',
    space(below),
    fill(column({ frame: 'paper', align: 'fill', ...options }, ...items)),
  );

/** Short label for a check box that allows ingots to replace missing items. */
export const INGOTS_FOR_LACK = '元宝补足';

/** Row with a cost, and the button for the action that has this cost. Example: `paid('costView', 'levelUpBtn')`. */
export const paid = (cost: string, buttonName: string): BoxSpec =>
  row({ frame: 'field', pad: [8, 8, 8, 22], gap: 16 }, cost, space(), buttonName);

/**
 * Current values and next values beside each other, for example `compared(['nowTitle', 'nowList'], 'arrow',
 * ['nextTitle', 'nextList'])`. The arrow and the next values should be labels of the style "gain". If a state
 * omits some of these parts, their space stays empty.
 */
export const compared = (now: readonly string[], arrow: string, next: readonly string[], height = 136) => {
  const side = (names: readonly LayoutSpec[]) =>
    fill(column({ frame: 'field', pad: [12, 18], gap: 4, align: 'start' }, ...names));
  return row({ gap: 12, height, align: 'fill' }, side(now), arrow, side(next));
};

/**
 * Picture with parts in its lower left corner, for example `banner(220, 'bannerImg', 'timeGrp')`. A figure in
 * the picture should be on the right.
 */
export const banner = (height: number, picture: string, ...corner: string[]): BoxSpec =>
  layers(
    { height },
    fill(picture),
    column({ justify: 'end', align: 'fill', pad: 14 }, row({ gap: 12, align: 'end' }, ...corner)),
  );

/**
 * Texts on a dark background, to be placed over a picture. Example: `timeGrp: pill({ timeTxt: label('bright')
 * })`.
 */
export const pill = <const P extends PartSpecs>(parts: P, place: Settings<Group> = {}) =>
  group(
    { ...untouched, ...place },
    parts,
    row({ frame: 'pill', pad: [5, 18], gap: 8 }, ...Object.keys(parts)),
  );

/** Negative margins with which a part of a page covers the whole screen, for example to catch all taps. */
export const everywhere = { left: -400, right: -400, top: -600, bottom: -600 } as const;

/**
 * Hint that the player can tap anywhere to continue. The hint also accepts taps itself. Its background keeps the
 * text readable.
 */
export const tapToGoOn = (bottom: number) =>
  pill(
    { hintTxt: label('bright', '点击任意处继续') },
    { touchEnabled: true, touchChildren: true, horizontalCenter: 0, bottom },
  );

// Background picture with a figure in the upper part of a page

/** Background picture with a frame. The view sets the picture. By default, the part above its pixel row 560 is visible. */
export const stage = (width: number, height: number, from = 560 - height) => {
  const { scenery: bgImg, rim } = scenery('', from, width, height);
  return { bgImg, rim };
};

/** Group for a figure. `y` is the position of the figure's feet. */
export const stand = (width: number, y: number, scale = 1) =>
  group({ left: width / 2, top: y, width: 0, height: 0, scaleX: scale, scaleY: scale, ...untouched });

export const bustUrl = (who: string) => `resource/assets/res/bust/${who}.png`;

/** Portrait from the waist up: `mate: bust('avatar_1', 320, { horizontalCenter: -110 })`. */
export const bust = (who: string, height: number, place: object = { horizontalCenter: 0 }) =>
  image(bustUrl(who), { height, bottom: 4, ...place, ...untouched });

/** Button beside the figure, for example for a link. */
export const aside = (label: string, top: number) =>
  part('Button', { skinName: 'StageButtonSkin', label, right: 14, top });

// Prizes that can be claimed once. `...claimable()` defines three parts: a button that opens the feature in which the
// prize is earned, a button that claims it, and a picture for a claimed prize. CLAIM places these parts on top of each
// other. The view calls `showClaim(this, state)`, which shows one of them.

const CLAIM_WIDTH = 124;

/** Mark of a claimed prize. Hidden by default, because some pages have no prize to show. */
export const takenMark = group(
  { width: CLAIM_WIDTH, height: 72, visible: false, ...untouched },
  { takenWord: image('resource/assets/res/text/wz_已领取.png', { ...centred, width: 90, height: 40 }) },
  free,
);
export const claimable = (take = '领取', go = '前往', frameName: 'jade' | 'grey' = 'jade') => ({
  goBtn: button(frameName, go, { width: CLAIM_WIDTH }),
  getBtn: button('gold', take, { width: CLAIM_WIDTH }),
  receivedImg: takenMark,
});
export const CLAIM = layers({ width: CLAIM_WIDTH, height: 72 }, 'goBtn', 'getBtn', 'receivedImg');

/** Tab with a picture above its name, and an effect while it is selected. */
export const pictureTab = {
  width: 112,
  height: 118,
  parts: {
    effect: group({ left: 56, top: 44, width: 0, height: 0, ...untouched }),
    nameIcon: image('', { horizontalCenter: 0, top: 4, width: 80, height: 80 }),
    labelDisplay: label('label', '', { horizontalCenter: 0, bottom: 2, fontSize: 20 }),
  },
  layout: free,
} as const;
