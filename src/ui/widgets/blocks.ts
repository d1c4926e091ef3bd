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

// What most skins are made of. The first two are parts, the others places for parts that the skin has.

/** A row of rewards: `itemList: rewards(4)`, and the view says `this.itemList.collection = items`. */
export const rewards = (columns: number, props: Settings<RewardList> = {}) =>
  part('RewardList', { columns, ...props });

const SMALLER = 0.9;
/**
 * For the scroller of rewards where there is room for one line of them, so wide: a finger draws in what stands beyond
 * its end. `itemScroller: scroller({ itemList: rewards(ANY) }, inLine(360, { left: 130, top: 48 }))`.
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

/** Of the pages in a `TabWindow`. */
export const PAGE_WIDTH = 694;

const EDGE = 4;
/** Of all pictures; their stand is in the middle. */
const PICTURE_WIDTH = 750;
/** The middle of the stand in pictures for pages, from their top. */
export const STAND_AT = 487;

/**
 * A stand for a figure: a strip of a landscape, `from` so far below its top, in a frame. `...scenery(picture, 225,
 * 694, 330)` gives the parts `scenery` and `rim`; the figure's own group comes behind them in the same layers.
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

/** What stands on a window's paper, so far from its edges; the first of it, the title, rises above the upper one. */
export const sheet = (
  { pad = 32, foot = pad, ...box }: Omit<BoxSpec, 'box' | 'items' | 'pad'> & { pad?: number; foot?: number },
  ...items: LayoutSpec[]
): BoxSpec => column({ pad: [-TITLE_RISES, pad, foot, pad], align: 'fill', ...box }, ...items);

/** A page's paper, so far below the page's header: `headed(12, { pad: 18, gap: 12 }, 'bar', fill('scroller'))`. */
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

/** Beside a box that lets ingots stand in for what is missing, where there is no room for a sentence. */
export const INGOTS_FOR_LACK = '元宝补足';

/** A cost beside the button that takes it: `paid('costView', 'levelUpBtn')`. */
export const paid = (cost: string, deed: string): BoxSpec =>
  row({ frame: 'field', pad: [8, 8, 8, 22], gap: 16 }, cost, space(), deed);

/**
 * Present and next values, side by side: `compared(['nowTitle', 'nowList'], 'arrow', ['nextTitle', 'nextList'])`.
 * The arrow and the next values are labels of the style "gain"; what is left out by a state leaves its room.
 */
export const compared = (now: readonly string[], arrow: string, next: readonly string[], height = 136) => {
  const side = (names: readonly LayoutSpec[]) =>
    fill(column({ frame: 'field', pad: [12, 18], gap: 4, align: 'start' }, ...names));
  return row({ gap: 12, height, align: 'fill' }, side(now), arrow, side(next));
};

/**
 * A picture that tells what it is about, and what stands in its corner: `banner(220, 'bannerImg', 'timeGrp')`. Whoever
 * is in the picture stands at its other end.
 */
export const banner = (height: number, picture: string, ...corner: string[]): BoxSpec =>
  layers(
    { height },
    fill(picture),
    column({ justify: 'end', align: 'fill', pad: 14 }, row({ gap: 12, align: 'end' }, ...corner)),
  );

/** Texts on a picture, on dark ground of their own: `timeGrp: pill({ timeTxt: label('bright') })`. */
export const pill = <const P extends PartSpecs>(parts: P, place: Settings<Group> = {}) =>
  group(
    { ...untouched, ...place },
    parts,
    row({ frame: 'pill', pad: [5, 18], gap: 8 }, ...Object.keys(parts)),
  );

/** From a page to all edges of the screen: what lies so over its window takes each tap. */
export const everywhere = { left: -400, right: -400, top: -600, bottom: -600 } as const;

/** At the foot of a celebration: whatever the dark leaves to be seen there doesn't run through it. It can be tapped, too. */
export const tapToGoOn = (bottom: number) =>
  pill(
    { hintTxt: label('bright', '点击任意处继续') },
    { touchEnabled: true, touchChildren: true, horizontalCenter: 0, bottom },
  );

// The stage of a page, on which the figure stands that it is about

/** A picture that fills the stage, under a rim that hides its edges. The view chooses it. */
export const stage = (width: number, height: number, from = 560 - height) => {
  const { scenery: bgImg, rim } = scenery('', from, width, height);
  return { bgImg, rim };
};

/** The figure's feet stand here. */
export const stand = (width: number, y: number, scale = 1) =>
  group({ left: width / 2, top: y, width: 0, height: 0, scaleX: scale, scaleY: scale, ...untouched });

/** Somebody of whom the page tells, down to the waist: `mate: bust('avatar_1', 320, { horizontalCenter: -110 })`. */
export const bust = (who: string, height: number, place: object = { horizontalCenter: 0 }) =>
  image(`resource/assets/res/bust/${who}.png`, { height, bottom: 4, ...place, ...untouched });

/** Beside the figure, for what is no deed. */
export const aside = (label: string, top: number) =>
  part('Button', { skinName: 'StageButtonSkin', label, right: 14, top });

// What is taken once. `...claimable()` gives the way to earn it, the button and the mark; CLAIM is their place in the
// row, and its view says `showClaim(this, state)`.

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

/** A tab that shows a picture over its name, and glows while it is open. */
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
