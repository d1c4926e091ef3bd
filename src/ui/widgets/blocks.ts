import type { Group } from '#platform/kit/Group';
import { button, frame, group, image, label, untouched, whole } from '#platform/kit/parts';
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

// Common parts and layouts for skins. `rewards` and `inLine` define parts, most others arrange parts of the
// skin.

/** List of rewards: `itemList: rewards(4)`. The view sets `this.itemList.collection = items`. */
export const rewards = (columns: number, props: Settings<RewardList> = {}) =>
  part('RewardList', { columns, ...props });

const SMALLER = 0.9;
/**
 * Settings for a scroller that shows rewards in a single line of the given width: `itemScroller: scroller({
 * itemList: rewards(ANY) }, inLine(360, { left: 130, top: 48 }))`.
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
export const ANY = 99;

/** Width of the pages in a `TabWindow`. */
export const PAGE_WIDTH = 694;

const EDGE = 4;
/** Width of the background pictures, which have a stand for figures in the centre. */
const PICTURE_WIDTH = 750;
/** Distance between the upper edge of a page's background picture and the centre of the stand. */
export const STAND_AT = 487;

/**
 * Part of a background picture in a frame, starting `from` pixels below its upper edge. `...scenery(picture,
 * 225, 694, 330)` defines the parts `scenery` and `rim`. Place the figure's group after them in the same
 * layers.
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

/** Content of a window with a padding. The first item is the title, which extends above the upper edge. */
export const sheet = (
  { pad = 32, foot = pad, ...box }: Omit<BoxSpec, 'box' | 'items' | 'pad'> & { pad?: number; foot?: number },
  ...items: LayoutSpec[]
): BoxSpec => column({ pad: [-TITLE_RISES, pad, foot, pad], align: 'fill', ...box }, ...items);

/** Background of a page below its header: `headed(12, { pad: 18, gap: 12 }, 'bar', fill('scroller'))`. */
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

/** Cost beside the button of the action: `paid('costView', 'levelUpBtn')`. */
export const paid = (cost: string, deed: string): BoxSpec =>
  row({ frame: 'field', pad: [8, 8, 8, 22], gap: 16 }, cost, space(), deed);

/**
 * Current and next values side by side: `compared(['nowTitle', 'nowList'], 'arrow', ['nextTitle',
 * 'nextList'])`. Use labels of the style "gain" for the arrow and the next values. Parts that a state omits
 * leave an empty space.
 */
export const compared = (now: readonly string[], arrow: string, next: readonly string[], height = 136) => {
  const side = (names: readonly LayoutSpec[]) =>
    fill(column({ frame: 'field', pad: [12, 18], gap: 4, align: 'start' }, ...names));
  return row({ gap: 12, height, align: 'fill' }, side(now), arrow, side(next));
};

/**
 * Picture with parts in its lower corner: `banner(220, 'bannerImg', 'timeGrp')`. The figure in the picture
 * should be at the other end.
 */
export const banner = (height: number, picture: string, ...corner: string[]): BoxSpec =>
  layers(
    { height },
    fill(picture),
    column({ justify: 'end', align: 'fill', pad: 14 }, row({ gap: 12, align: 'end' }, ...corner)),
  );

/** Texts over a picture, with a dark background: `timeGrp: pill({ timeTxt: label('bright') })`. */
export const pill = <const P extends PartSpecs>(parts: P, place: Settings<Group> = {}) =>
  group(
    { ...untouched, ...place },
    parts,
    row({ frame: 'pill', pad: [5, 18], gap: 8 }, ...Object.keys(parts)),
  );

/** Position that extends from a page to all edges of the screen. An object with this position catches all taps. */
export const everywhere = { left: -400, right: -400, top: -600, bottom: -600 } as const;

/** Hint at the bottom of a celebration. Its background keeps the text readable, and it can also be tapped. */
export const tapToGoOn = (bottom: number) =>
  pill(
    { hintTxt: label('bright', '点击任意处继续') },
    { touchEnabled: true, touchChildren: true, horizontalCenter: 0, bottom },
  );

// Stage of a page, with the figure that the page is about

/** Background picture and frame of the stage. The view sets the picture. */
export const stage = (width: number, height: number, from = 560 - height) => {
  const { scenery: bgImg, rim } = scenery('', from, width, height);
  return { bgImg, rim };
};

/** Group for a figure. The given position is at the figure's feet. */
export const stand = (width: number, y: number, scale = 1) =>
  group({ left: width / 2, top: y, width: 0, height: 0, scaleX: scale, scaleY: scale, ...untouched });

/** Portrait from the waist up: `mate: bust('avatar_1', 320, { horizontalCenter: -110 })`. */
export const bust = (who: string, height: number, place: object = { horizontalCenter: 0 }) =>
  image(`resource/assets/res/bust/${who}.png`, { height, bottom: 4, ...place, ...untouched });

/** Button beside the figure, for links and other secondary functions. */
export const aside = (label: string, top: number) =>
  part('Button', { skinName: 'StageButtonSkin', label, right: 14, top });

// Prizes that can be taken once. `...claimable()` defines a link, a button and a mark, CLAIM is their place in
// a row, and the view calls `showClaim(this, state)`.

const CLAIM_WIDTH = 124;
const inMiddle = { horizontalCenter: 0, verticalCenter: 0 } as const;

export const takenMark = group(
  { width: CLAIM_WIDTH, height: 72, ...untouched },
  { takenWord: image('resource/assets/res/text/wz_已领取.png', { ...inMiddle, width: 90, height: 40 }) },
  free,
);
export const claimable = (take = '领取', go = '前往') => ({
  goBtn: button('jade', go, { width: CLAIM_WIDTH }),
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
