import type { Container } from 'pixi.js';
import type { Stage } from '#platform/engine/Stage';
import { Group } from '#platform/kit/Group';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { spokenBands } from '#ui/spoken';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';

// Where things may float that nobody has opened: beside what somebody says, and beside the title and the pages of windows.

/** Where windows stand that lines don't cover. */
const DIALOGS = [Layer.FLOAT_PROMPT, Layer.PROMPT, Layer.FLOAT_DIALOG, Layer.DIALOG];
/** How far a window's plaque stands out of it, and the lowest and the highest place for lines beside it. */
const [PLAQUE, HIGHEST, LOWEST] = [44, 210, 30];
/** Left of this the titles of full windows begin. */
const TITLE_LEFT = 200;
/** Where the cross of a full window begins. */
const CROSS = 675;
/** The height of one line, and its room beside a window that has no bar for it. */
const [LINE_HEIGHT, LINE_ROOM] = [42, 56];

/** A container that takes no touches. */
export function column(place: Partial<Group>): Group {
  return Object.assign(new Group(), { touchEnabled: false, touchChildren: false, ...place });
}

/** A place for what stands there from `above` to `below` it, or the next one that leaves all words to be read. */
export function besideWords(place: number, above: number, below: number): number {
  const covered = spokenBands().filter(({ top, bottom }) => place - above < bottom && place + below > top);
  if (!covered.length) return place;
  const top = Math.min(...covered.map(band => band.top)) - below;
  return top - above >= HIGHEST ? top : Math.max(...covered.map(band => band.bottom)) + above;
}

function frontWindow(layers: readonly number[]): UIView | undefined {
  // Others are part of the scene.
  const isWindow = (view: UIView) => view.modal || !!view.panelBottomView;
  const shown = (view: unknown) => view instanceof UIView && view.visible && isWindow(view);
  return layers.flatMap(layer => LayerManager.getLayer(layer).children.toReversed()).find(shown) as
    | UIView
    | undefined;
}

/** Lines rise above a window that stands in the middle, or else below it: its title and its prizes are read, too. */
export function besideDialog(stage: Stage): { above?: number; below?: number } {
  const window = frontWindow(DIALOGS);
  if (!window) return {};
  const top = window.y - PLAQUE;
  const bottom = window.y + window.height + LOWEST;
  return {
    above: top >= HIGHEST ? top : undefined,
    below: stage.stageHeight - bottom >= HIGHEST ? stage.stageHeight - LOWEST : undefined,
  };
}

const frontOfAll = () => frontWindow([...DIALOGS, Layer.FLOAT_PANEL, Layer.GROUND_PANEL]);

/** Full windows have their title at the left of their bar, others on a plaque in the middle. */
function titleOf(window: UIView, stage: Container) {
  const title = window.panelBottomView?.titleDisplay;
  if (!title?.parent) return undefined;
  const { x, y } = stage.toLocal({ x: 0, y: title.height / 2 }, title);
  return { y, right: x + title.width, isPlaque: x > TITLE_LEFT };
}

/** Where the foremost window begins, with its title. */
export function topOfWindow(): number {
  const window = frontOfAll();
  return window ? window.y - PLAQUE : Number.POSITIVE_INFINITY;
}

/** The top of one line below the foremost window. */
export function placeBelowWindow(stage: Stage): number | undefined {
  const window = frontOfAll();
  if (!window) return undefined;
  const bottom = window.y + window.height;
  // Below full windows shows the menu: there it may lie on their lower rim.
  const menu = window.layerIndex === Layer.GROUND_PANEL ? UI.in.getUI('HomeView')?.bottomMenuView : undefined;
  const floor = menu?.y ?? stage.stageHeight;
  if (floor - bottom < (menu ? 0 : LINE_ROOM)) return undefined;
  return Math.min(bottom + LINE_ROOM, floor) - LINE_HEIGHT;
}

/**
 * Where one line covers nothing of the foremost window: in the bar of its title, or else below it. A window that gives
 * prizes is seen alone, and so is what has neither title nor cross: it celebrates something.
 */
export function placeAtWindow(stage: Stage): { top: number; horizontalCenter: number } | undefined {
  const window = frontOfAll();
  if (!window || window.tellsGains) return undefined;
  const title = titleOf(window, stage);
  if (title?.isPlaque === false)
    return { top: title.y - LINE_HEIGHT / 2, horizontalCenter: (title.right + CROSS - stage.stageWidth) / 2 };
  const top = title || 'closeBtn' in window ? placeBelowWindow(stage) : undefined;
  return top === undefined ? undefined : { top, horizontalCenter: 0 };
}
