import type { Container } from 'pixi.js';
import { shown } from '#hud/plot/testing';
import { classes } from '#platform/core/classes';
import { type DisplayObject, isDisplayed, isWithin } from '#platform/engine/displayed';
import { screen } from '#platform/engine/screen';
import { TextField } from '#platform/engine/text/TextField';
import { Group } from '#platform/kit/Group';
import { Image } from '#platform/kit/Image';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { type Box, boxOf, clipped, common, lettersOf } from '../layoutFaults';

/** Visible part of the user interface: a text, a picture or a control. */
interface Piece {
  readonly whole: Container;
  readonly box: Box;
  readonly text?: string;
  /** Name of the control, if `box` is the area in which the control can be tapped. */
  readonly control?: string;
}

/** Objects with a lower opacity are ignored, because they are just appearing or disappearing. */
const FAINT = 0.4;
/** Controls of this height in pixels or more aren't buttons, but lists or backgrounds of windows. */
const LARGE = 200;
/** Returns the registered name of an object. Plain groups use the name of their first child. */
const nameOf = (object: Container): string =>
  classes.nameOf(object).replace('com.', '') ||
  (object.children[0] ? nameOf(object.children[0]) : object.constructor.name);
const areaOf = ({ x, y, right, bottom }: Box) => Math.max(0, right - x) * Math.max(0, bottom - y);

/** Returns the visible area of an object. For a scrolled group, this is the area that is in view. */
const placeOf = (object: Container & { readonly width: number; readonly height: number }): Box => {
  const { scrollH, scrollV } = object instanceof Group ? object : { scrollH: 0, scrollV: 0 };
  return clipped(object, boxOf(object, scrollH, scrollV, object.width, object.height));
};

/** IDs of all layers except those of the scene. In the scene, fighters and numbers may overlap. */
const LAYERS = Object.entries(Layer).flatMap(([name, id]) => (name.startsWith('MAP') ? [] : id));

function* pieces(object: Container, whole: Container | undefined, alpha: number): Generator<Piece> {
  const seen = alpha * object.alpha;
  if (!object.visible || seen < FAINT) return;
  if (whole && object instanceof TextField && object.text.trim())
    yield { whole, box: clipped(object, lettersOf(object)), text: object.text };
  if (whole && object instanceof Image && (object.source || object.frame))
    yield { whole, box: clipped(object, boxOf(object, 0, 0, object.drawnWidth, object.drawnHeight)) };
  const isControl = isDisplayed(object) && !(object instanceof TextField) && object.hasListener('tap');
  if (whole && isControl && object.height < LARGE)
    yield { whole, box: placeOf(object as never), control: object.name || nameOf(object) };
  // Plain groups only hold other objects together. So each child of such a group is checked separately.
  const isHolder = !whole && (object.constructor === Group || classes.nameOf(object) === 'MainView');
  for (const child of object.children) yield* pieces(child, whole ?? (isHolder ? undefined : child), seen);
}

/** Area that a guide's hand covers: x, y, width and height, relative to the tip of its finger. */
const HAND = [14, 14, 64, 70] as const;
const GRID = 14;
/** Fraction of a text or a control that a guide may cover. */
const UNSEEN = 0.15;
const WORDS = /[\p{L}\p{N}]/u;

/** Returns the control that receives a tap at this point. */
function controlAt(x: number, y: number): DisplayObject | undefined {
  let at: Container | null = screen.stage!.touch.find(x, y);
  while (at && at !== screen.stage && !(isDisplayed(at) && at.hasListener('tap'))) at = at.parent;
  return at === screen.stage || at instanceof TextField ? undefined : (at as DisplayObject);
}

function handOf({ effect }: { readonly effect: Container }): Box {
  const { x, y, right, bottom } = boxOf(effect, ...HAND);
  // The hand can be mirrored. Then its left and right edges are exchanged.
  const [[left, end], [top, foot]] = [
    [x, right],
    [y, bottom],
  ].map(edges => edges.sort((a, b) => a - b));
  return { x: left, y: top, right: end, bottom: foot };
}

const depthOf = (object: Container): number =>
  LAYERS.findLast(id => isWithin(object, LayerManager.getLayer(id))) ?? 0;

/**
 * Returns the texts and controls that guides cover. Guides are hands and hints for new players. The control to which a
 * guide points may be covered.
 */
export function coveredByGuides(): string[] {
  const guides = [
    ...[...shown('Arrow'), ...shown('FocusRect')].map(guide => ({ guide, boxes: [handOf(guide)] })),
    ...shown('BustHint').map(guide => ({ guide, boxes: [placeOf(guide), placeOf(guide.img)] })),
  ];
  const own: readonly unknown[] = guides.map(({ guide }) => guide);
  const texts = LAYERS.flatMap(id => [...pieces(LayerManager.getLayer(id), undefined, 1)]);
  const isBelow = (guide: Container, other: Container) => depthOf(guide) < depthOf(other);
  const found = new Set<string>();
  for (const { guide, boxes } of guides) {
    const tip = guide.toGlobal({ x: 0, y: 0 });
    const about = [...own, controlAt(tip.x, tip.y)];
    const covers = (box: Box, lower: Box) => areaOf(common(box, lower)) > UNSEEN * areaOf(lower);
    for (const box of boxes) {
      for (const { whole, text = '', box: letters } of texts)
        if (WORDS.test(text) && !own.includes(whole) && !isBelow(guide, whole) && covers(box, letters))
          found.add(`${nameOf(guide)} covers the text ${text}`);
      for (let { x } = box; x < box.right; x += GRID)
        for (let { y } = box; y < box.bottom; y += GRID) {
          const control = controlAt(x, y);
          if (
            control &&
            !about.includes(control) &&
            !isBelow(guide, control) &&
            covers(box, placeOf(control))
          )
            found.add(`${nameOf(guide)} covers the control ${nameOf(control)}`);
        }
    }
  }
  return [...found];
}
