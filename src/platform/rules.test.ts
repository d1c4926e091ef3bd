/*
 * Checks what game code may expect of views, layers, events, lists, layout, touches, tweens and
 * frames. Most tests let hooks and listeners write words into the shared `log` and compare the
 * whole sequence, so the order of calls is part of what is promised. `beforeEach` provides an
 * empty log, a new stage and new layers. Nothing waits for real time: a test calls `runFrame` or
 * `Tween.update` itself, and where it reads a result without doing so, the result has to be there
 * synchronously.
 */
import { Rectangle, Texture } from 'pixi.js';
import { beforeEach, expect, test, vi } from 'vitest';
import * as Events from '#framework/events';
import { App } from './core/App';
import { classes } from './core/classes';
import { engineTime } from './core/clock';
import { addTick, callLater, onLayout, onPhase, removeTick, runFrame } from './core/frame';
import type { Heard } from './core/heard';
import { GameLog } from './core/log';
import { parseMarkup } from './core/markup';
import { StringUtils } from './core/StringUtils';
import { TimerManager } from './core/TimerManager';
import { DisplayContainer } from './engine/DisplayContainer';
import { Stage } from './engine/Stage';
import { Tween } from './engine/tween/Tween';
import {
  Component,
  Group,
  Image,
  ItemRenderer,
  Label,
  List,
  ListCollection,
  ProgressBar,
  RootLayer,
  TabBar,
} from './kit';
import { button, label } from './kit/parts';
import { fill, part, registerSkins, row, skin } from './kit/skin';
import { assets } from './resources/assets';
import { ItemViewBase } from './views/ItemViewBase';
import { Layer, LayerManager } from './views/LayerManager';
import { UIViewBase } from './views/UIViewBase';
import { ViewBase } from './views/ViewBase';

// Tests the behaviour of the platform on which the rest of the game relies.

let stage: Stage;
/**
 * Hooks and listeners look this variable up when they are called, so a test can drop the lines of
 * its preparation by assigning a new array.
 */
let log: string[];

const PageSkin = skin({ width: 200, height: 100, parts: { pageTxt: label() } });
/**
 * `page` nests a whole view in the window, which shows how the hooks of both interleave. The two
 * states are used by the test of skin states below.
 */
const WindowSkin = skin({
  width: 400,
  height: 600,
  frame: 'paper',
  parts: {
    titleTxt: label('heading', '灵宠'),
    page: part('TestPage' as never),
    okBtn: button('gold', '确定'),
  },
  states: { alone: { without: ['page'] }, named: { set: { titleTxt: { text: '赤焰灵狐' } } } },
});
registerSkins({ PageSkin, WindowSkin });

class Page extends ViewBase {
  /**
   * `declare` creates no field. The skin supplies the part under this name, and a real field would
   * define its own `undefined` property on the object.
   */
  declare pageTxt: Label;
  static override skin = 'PageSkin';
  /**
   * `void` discards the number that `push` returns.
   */
  protected override initUI = () => void log.push('page init');
  protected override addUI = () => void log.push('page add');
  override update = () => void log.push('page update');
  protected override removeUI = () => void log.push('page remove');
}
// `WindowSkin` refers to this class by a string, so the name has to be registered before a window
// creates its parts. Parts of unknown classes are ignored without an error.
classes.register('TestPage', Page);

class Window extends UIViewBase {
  declare titleTxt: Label;
  declare page: Page;
  declare okBtn: Component;
  /**
   * Logs "open a" for the parameter "a", and plain "open" if there is none.
   */
  protected override onOpen = () => void log.push(`open ${this.params ?? ''}`.trim());
  protected override onClose = () => void log.push('close');
  protected override initUI = () => void log.push('init');
  protected override addUI = () => void log.push('add');
  override update = () => void log.push('update');
  protected override removeUI = () => void log.push('remove');
}

/**
 * Returns a window that is neither opened nor added yet. Tests that skip `onOpenUI` therefore see
 * no "open" line.
 */
function makeWindow(): Window {
  const window = new Window();
  window.skinName = 'WindowSkin';
  return window;
}

/**
 * Touches and releases the same point, with no move and no frame in between.
 */
function tap(x: number, y: number): void {
  stage.touch.begin(x, y);
  stage.touch.end(x, y);
}

// `LayerManager` is shared by all tests, so it has to be pointed to the root of the new stage.
// Otherwise windows would be added to the stage of the previous test.
beforeEach(() => {
  log = [];
  stage = new Stage();
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
});

// "open a" comes first because `onOpenUI` runs before the window is in a layer. The nested page
// then finishes all its hooks before the window starts its own, so a window can rely on its parts
// in `initUI`.
test('a view creates its parts and calls its hooks immediately when it is added to a layer', () => {
  const window = makeWindow();
  window.onOpenUI('a');
  LayerManager.addLayer(Layer.DIALOG, window);
  expect(window.titleTxt.text).toBe('灵宠');
  expect(log).toEqual(['open a', 'page init', 'page add', 'page update', 'init', 'add', 'update']);
});

test('a view calls `initUI` once, `addUI` and `update` each time it is added, and `removeUI` each time it is removed', () => {
  const window = makeWindow();
  LayerManager.addLayer(Layer.DIALOG, window);
  log = [];
  // The window is already in this layer and wasn't opened again, so no hook may run.
  LayerManager.addLayer(Layer.DIALOG, window);
  expect(log).toEqual([]);
  window.parent!.removeChild(window);
  // The window has no parent any more. This second removal must not log "remove" again.
  window.removeFromParent();
  expect(log).toEqual(['page remove', 'remove']);
  log = [];
  LayerManager.addLayer(Layer.DIALOG, window);
  // Neither "init" nor "page init" is repeated: the parts of the first time are kept.
  expect(log).toEqual(['page add', 'page update', 'add', 'update']);
});

test('a view that removes itself in `addUI` calls `removeUI` once', () => {
  class Fleeting extends ViewBase {
    protected override addUI = () => {
      log.push('add');
      // Changes the children of the holder while this view is still being added to the stage. The
      // hooks must stay paired, and the holder must end up empty.
      this.parent!.removeChild(this);
    };
    protected override removeUI = () => void log.push('remove');
  }
  const holder = new DisplayContainer();
  holder.addChild(new Fleeting());
  stage.addChild(holder);
  expect(log).toEqual(['add', 'remove']);
  expect(holder.childCount).toBe(0);
});

test('children raise "added" and "removed" before their parents', () => {
  const inner = new DisplayContainer();
  const outer = new DisplayContainer();
  outer.addChild(inner);
  // The listeners are added after `inner` has joined `outer`, so the log contains just what
  // entering and leaving the stage raises.
  for (const [name, each] of Object.entries({ inner, outer })) {
    each.addListener('added', () => log.push(`${name} in`));
    each.addListener('removed', () => log.push(`${name} out`));
  }
  stage.addChild(outer);
  stage.removeChild(outer);
  expect(log).toEqual(['inner in', 'outer in', 'inner out', 'outer out']);
});

test('a window can be closed right after it was opened, and closing it again has no effect', () => {
  const window = makeWindow();
  window.onOpenUI();
  LayerManager.addLayer(Layer.DIALOG, window);
  expect(window.isShow).toBe(true);
  log = [];
  window.close();
  window.close();
  expect(window.isShow).toBe(false);
  expect(window.stage).toBeUndefined();
  // Counts just this word, because the removal also logs the lines of `removeUI`.
  expect(log.filter(line => line === 'close')).toHaveLength(1);
});

test('opening an open window updates it and moves it to the front, without removing it', () => {
  const window = makeWindow();
  const other = makeWindow();
  for (const each of [window, other]) {
    each.onOpenUI();
    LayerManager.addLayer(Layer.DIALOG, each);
  }
  // At this point `other` is in front, since it was added last.
  log = [];
  window.onOpenUI('again');
  LayerManager.addLayer(Layer.DIALOG, window);
  // Any "remove" or "add" here would mean that the window was taken off the stage to move it. The
  // nested page isn't updated either.
  expect(log).toEqual(['open again', 'update']);
  expect(window.parent!.children.at(-1)).toBe(window);
});

test('App.dispatch calls listeners synchronously, and a listener can add and remove other listeners', () => {
  const third = () => log.push('third');
  // Runs first and changes the list of listeners during the dispatch. `third` is removed before
  // its turn and must not be called any more, while the listener added here must not be called in
  // the same dispatch.
  App.addL<string>('test', () => {
    log.push('first');
    App.removeL<string>('test', third);
    App.addL<string>('test', () => log.push('late'));
  });
  App.addL<string>('test', () => log.push('second'));
  App.addL<string>('test', third);
  App.dispatch<string>('test');
  expect(log).toEqual(['first', 'second']);
});

// Mixes classes and repeats `Component`, so that codes have to differ both between classes and
// within one. The test of touches below uses them as keys.
test('each display object has a unique hash code', () => {
  const objects = [
    new Component(),
    new Label(),
    new Image(),
    new DisplayContainer(),
    new Window(),
    new Component(),
  ];
  expect(new Set(objects.map(object => object.hashCode)).size).toBe(objects.length);
  expect(objects.every(object => Number.isInteger(object.hashCode))).toBe(true);
});

test('classes can be found by registered name, and the name can be read from an object', () => {
  expect(classes.find('TestPage')).toBe(Page);
  // The prefix `core.` makes no difference to the lookup.
  expect(classes.find('core.UIViewBase')).toBe(classes.find('UIViewBase'));
  expect(classes.nameOf(new Page())).toBe('TestPage');
});

test('`replaceAll` updates all rows of a list, even if the records are the same', () => {
  const record = { label: 'old' };
  const rows = new List();
  rows.height = 400;
  rows.collection = new ListCollection([record]);
  stage.addChild(rows);
  runFrame();
  // Changes the record in place. Comparing the old and new record by identity would find no
  // difference, so `replaceAll` has to refresh the row regardless. The row is read without another
  // frame.
  record.label = 'new';
  rows.collection!.replaceAll([record]);
  expect((rows.rendererAt(0) as any).labelDisplay.text).toBe('new');
});

test('a list raises different events for a tap, for a selection by the player and for a selection by code', () => {
  const rows = new List();
  rows.width = 300;
  rows.height = 400;
  rows.collection = ['a', 'b', 'c'];
  stage.addChild(rows);
  runFrame();
  for (const type of ['changing', 'change', 'itemTap'] as const) rows.addListener(type, () => log.push(type));
  // This event reports other properties too, so the listener filters by name.
  rows.addListener('propertyChange', event => {
    if (event.data.property === 'selectedIndex') log.push(`now ${rows.selectedIndex}`);
  });
  // At y = 70 the tap hits the second row, which has index 1. The index has already changed when
  // "change" is raised.
  tap(20, 70);
  // `splice(0)` returns the lines and empties the log for the next step.
  expect(log.splice(0)).toEqual(['changing', 'now 1', 'change', 'itemTap']);
  tap(20, 70);
  // The row was already selected, so the tap is reported but no change of selection.
  expect(log.splice(0)).toEqual(['itemTap']);
  rows.selectedIndex = 2;
  // Code that sets the index gets no "change", so a handler for choices of the player isn't
  // triggered by it.
  expect(log.splice(0)).toEqual(['now 2']);
  // Refusing stops everything that would follow "changing": the index stays 2, and even "itemTap"
  // is missing.
  rows.addListener('changing', event => event.refuse());
  tap(20, 20);
  expect(log).toEqual(['changing']);
  expect(rows.selectedIndex).toBe(2);
});

test('a state of a skin can remove and change parts, and parts of unknown classes are ignored', () => {
  const window = makeWindow();
  stage.addChild(window);
  window.currentState = 'alone';
  expect(window.page.stage).toBeUndefined();
  // An unknown state removes and changes nothing itself, but it doesn't bring back the parts that
  // "alone" removed.
  window.currentState = 'unheard of';
  expect(window.page.stage).toBeUndefined();
  window.currentState = 'named';
  expect(window.page.stage).toBe(stage);
  expect(window.titleTxt.text).toBe('赤焰灵狐');
  // The page returns to its old place among the children. If it were appended, it would cover the
  // button.
  expect(window.children.indexOf(window.page)).toBeLessThan(window.children.indexOf(window.okBtn));
  window.currentState = '';
  // Leaving the state restores the text from the skin.
  expect(window.titleTxt.text).toBe('灵宠');

  const bare = new Window();
  registerSkins({ BareSkin: skin({ parts: { some: part('NobodyWroteThis' as never) } }) });
  bare.skinName = 'BareSkin';
  expect(() => stage.addChild(bare)).not.toThrow();
  expect((bare as any).some).toBeUndefined();
});

test('a part of a row takes no space if its `inLayout` is false', () => {
  registerSkins({
    RowSkin: skin({
      width: 200,
      height: 40,
      parts: { backBtn: button('jade', '返回'), okBtn: button('gold', '确定') },
      layout: row({}, fill('backBtn'), fill('okBtn')),
    }),
  });
  const view = new Component();
  view.skinName = 'RowSkin';
  stage.addChild(view);
  const { backBtn, okBtn } = view as unknown as Record<string, Component>;
  runFrame();
  // Both buttons fill the row of 200 equally, so the second one starts at 100.
  expect([okBtn.x, okBtn.width]).toEqual([100, 100]);
  backBtn.inLayout = false;
  runFrame();
  // The remaining button gets the whole 200. A frame is needed first, because changing `inLayout`
  // is followed by a new layout.
  expect([okBtn.x, okBtn.width]).toEqual([0, 200]);
});

test('a hidden tab gets its position as soon as it is visible', () => {
  class Tab extends ItemRenderer<{ isOpen: boolean }> {
    override grow = 1;
    protected override defaultSkin = () => skin({ height: 40, parts: {} });
    protected override dataChanged(): void {
      // Hides the tab and also frees its space. The renderer of a hidden tab still exists, so
      // indices keep matching the collection.
      this.visible = this.inLayout = !!this.data?.isOpen;
    }
  }
  const bar = new TabBar();
  const collection = [true, false, true].map(isOpen => ({ isOpen }));
  Object.assign(bar, { width: 308, height: 40, itemRenderer: Tab, collection });
  stage.addChild(bar);
  const places = () => [0, 1, 2].map(index => bar.rendererAt(index)!.x);
  const settle = () => {
    for (let frame = 0; frame < 3; frame++) runFrame();
  };
  settle();
  // Two visible tabs share 308 minus one gap of 8, which is 150 each, so the last one starts at
  // 150 + 8 = 158.
  expect([places()[0], places()[2]]).toEqual([0, 158]);
  const hidden = bar.rendererAt(1)!;
  // Shows the tab directly on the renderer. Its record still says that it isn't open, so the new
  // position can't come from new data.
  hidden.visible = hidden.inLayout = true;
  settle();
  // Three tabs share 308 − 2 × 8 = 292, about 97.33 each. They start at 0, 105.33 and 210.67.
  expect(places()).toEqual([0, 105.33, 210.67].map(x => expect.closeTo(x, 1)));
});

test('`touchEnabled`, `touchChildren` and `enabled` determine which object receives a touch', () => {
  const back = new Component();
  const front = new Component();
  const child = new Component();
  for (const each of [back, front]) each.width = each.height = 100;
  child.width = child.height = 40;
  front.addChild(child);
  stage.addChild(back, front);
  runFrame();
  // Finds the name of the object that gets a touch at (x, x). The point 20 is on the child, which
  // is 40 wide, and 80 is on `front` alone. `back` lies under both.
  const hit = (x: number) =>
    ({ [back.hashCode]: 'back', [front.hashCode]: 'front', [child.hashCode]: 'child' })[
      stage.touch.find(x, x).hashCode
    ];
  expect([hit(20), hit(80)]).toEqual(['child', 'front']);
  front.touchEnabled = false;
  // `touchEnabled` concerns just the object itself: its child still gets touches, and the rest
  // falls through to `back`.
  expect([hit(20), hit(80)]).toEqual(['child', 'back']);
  front.touchEnabled = true;
  front.touchChildren = false;
  // Without `touchChildren` the parent receives the touches meant for its child.
  expect([hit(20), hit(80)]).toEqual(['front', 'front']);
  front.touchEnabled = false;
  expect([hit(20), hit(80)]).toEqual(['back', 'back']);
  front.touchEnabled = front.touchChildren = true;
  front.enabled = false;
  // `enabled` takes the object and its child out together, although both touch flags are true
  // again.
  expect([hit(20), hit(80)]).toEqual(['back', 'back']);
});

// The controls cover 0 to 40 and 50 to 90. A touch at 42 is 2 away from the first and 8 from the
// second, so the nearer one wins. At 52 the finger also reaches the first, but a direct hit has
// precedence. 120 is 30 away from the second, more than the 16 passed to `begin`.
test.each<[name: string, x: number, heard: string[]]>([
  ['just beside the first control taps it', 42, ['first']],
  ['on the second control taps only that one', 52, ['second']],
  ['far from both controls taps none', 120, []],
])('a finger that touches the stage %s', (_name, x, heard) => {
  for (const [name, at] of [
    ['first', 0],
    ['second', 50],
  ] as const) {
    const control = new Component();
    Object.assign(control, { x: at, width: 40, height: 40 });
    control.addListener('tap', () => log.push(name));
    stage.addChild(control);
  }
  stage.touch.begin(x, 20, 16);
  // A finger rarely stays completely still, so a move of one pixel must still count as a tap.
  stage.touch.move(x + 1, 20);
  stage.touch.end(x + 1, 20);
  expect(log).toEqual(heard);
});

test('a clipped picture receives touches only on its visible part', () => {
  const picture = new Image();
  picture.source = Texture.WHITE;
  Object.assign(picture, { width: 100, height: 100, clipRect: new Rectangle(0, 40, 100, 20) });
  stage.addChild(picture);
  runFrame();
  // The clip leaves the rows from y = 40 to 60, so 20 is above it, 50 inside and 80 below.
  expect([20, 50, 80].map(y => stage.touch.find(50, y) === picture)).toEqual([false, true, false]);
});

test('an image with a missing file has no size', () => {
  const picture = new Image();
  picture.source = 'resource/no/such.png';
  stage.addChild(picture);
  runFrame();
  expect([picture.width, picture.height]).toEqual([0, 0]);
});

test('a tween without a duration ends in the next frame, and never calls back synchronously', () => {
  // Negative and invalid durations must behave like zero.
  for (const ms of [0, -5, Number.NaN]) {
    const target = { x: 0 };
    let depth = 0;
    const chain = (left: number) => {
      // Depth would reach 2 if `call` ran the next link inside the current one.
      expect(++depth).toBe(1);
      if (left)
        Tween.on(target)
          .to({ x: left }, ms)
          .call(chain, undefined, left - 1);
      depth--;
    };
    chain(3);
    // The tween has been created but not updated yet, so the target is unchanged.
    expect(target.x).toBe(0);
    // The links set x to 3, 2 and 1, and `chain(0)` starts no further tween. Three updates are
    // enough if each one finishes a link, and the fourth finds nothing left to do.
    for (let tick = 1; tick <= 4; tick++) Tween.update(engineTime() + tick * 16);
    expect(target.x).toBe(1);
  }
});

test('an image ignores a file that arrives after the source was changed', () => {
  const waiting: [string, (source: string) => void][] = [];
  const { getAsset } = assets;
  // Keeps the answers back, so that the test decides when and in which order the files arrive. The
  // old file gets a different texture from the others, which shows whose answer was used.
  assets.getAsset = (source, callback, owner) => {
    waiting.push([
      source,
      name => callback.call(owner, name === 'old.png' ? Texture.EMPTY : Texture.WHITE, name),
    ]);
  };
  const picture = new Image();
  picture.source = 'old.png';
  picture.source = 'new.png';
  // Answers for "new.png" first and then for "old.png", which must not replace the newer picture.
  for (const [source, answer] of waiting.reverse()) answer(source);
  expect(picture.texture).toBe(Texture.WHITE);
  picture.source = 'third.png';
  picture.source = undefined;
  // This file arrives after the source was cleared. Accepting it would set `Texture.WHITE` on an
  // image that should be empty.
  waiting.at(-1)![1]('third.png');
  expect(picture.texture).toBe(Texture.EMPTY);
  assets.getAsset = getAsset;
});

test('a callback that throws is logged once, and the other callbacks still run', () => {
  // Replaces the log's output, so that the expected errors can be counted and aren't printed.
  const write = vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  const broken = () => {
    throw new Error('broken');
  };
  const tick = () => log.push('tick');
  addTick(broken);
  addTick(tick);
  callLater(broken);
  callLater(() => log.push('later'));
  App.addL<string>('broken', broken);
  App.addL<string>('broken', () => log.push('bus'));
  App.dispatch<string>('broken');
  runFrame();
  // "bus" is first because `dispatch` runs its listeners immediately, before the frame starts.
  expect(log).toEqual(['bus', 'tick', 'later']);
  // One entry for each place where `broken` was registered: the tick, the deferred call and the
  // bus.
  expect(write).toHaveBeenCalledTimes(3);
  // Ticks run in every frame until they are removed, and these two would disturb later tests.
  // Deferred calls run once and need no removal.
  removeTick(broken);
  removeTick(tick);
  write.mockRestore();
});

test('a removed view gets no events and runs no tasks', () => {
  class Bound extends ViewBase {
    override commands = [Events.itemsChanged];
    override command = (...[code]: Heard<this>) => void log.push(code);
    /**
     * The view never removes this listener or this task itself. The base class has to do it when
     * the view leaves the stage.
     */
    protected override addUI = () => {
      this.addL(stage, 'tap', () => log.push('tap'));
      this.addCycle(100, () => log.push('cycle'), 'Bound.cycle');
    };
  }
  TimerManager.initialize(stage);
  const view = new Bound();
  // Repeats the cycle, because a listener left over from an earlier round would log "tap" twice in
  // the next one.
  for (let round = 0; round < 3; round++) {
    stage.addChild(view);
    App.dispatch(Events.itemsChanged, { itemIds: [1] });
    tap(700, 1200);
    expect(log.splice(0)).toEqual([Events.itemsChanged, 'tap']);
    expect(TimerManager.hasTask('Bound.cycle')).toBe(true);
    stage.removeChild(view);
    App.dispatch(Events.itemsChanged, { itemIds: [1] });
    tap(700, 1200);
    expect(log).toEqual([]);
    expect(TimerManager.hasTask('Bound.cycle')).toBe(false);
  }
});

test('a tween calls the setter of a subclass if the subclass overrides it', () => {
  class Loud extends ProgressBar {
    /**
     * An accessor that overrides just the setter would hide the inherited getter, and reading
     * `value` would give `undefined`.
     */
    override get value() {
      return super.value;
    }
    override set value(value: number) {
      log.push(String(Math.round(value)));
      super.value = value;
    }
  }
  const bar = new Loud();
  // With a duration of 0 a single update goes straight to 80, so the setter is called once. The
  // log would stay empty if the tween used the setter of `ProgressBar`.
  Tween.on(bar as ProgressBar).to({ value: 80 }, 0);
  Tween.update(engineTime() + 20);
  expect(log).toEqual(['80']);
  expect(bar.value).toBe(80);
});

test('the fields of a view are initialised before its hooks are called', () => {
  class Careful extends ItemViewBase {
    /**
     * JavaScript sets the fields of a subclass after the base constructor has returned. A hook
     * called from that constructor couldn't see `marks` yet, so hooks wait until the view is
     * added.
     */
    marks = ['kept'];
    override update = () => void log.push(...this.marks);
  }
  stage.addChild(new Careful());
  expect(log).toEqual(['kept']);
});

test('reading the size of a component updates its layout first', () => {
  const holder = new Component();
  const text = new Label();
  holder.addChild(text);
  stage.addChild(holder);
  text.text = '一';
  const one = holder.width;
  text.text = '一二三四';
  // Four characters of equal width need four times the space of one. The precision of −1 tolerates
  // a difference of less than 5 pixels. No frame runs in this test, so reading the size has to
  // bring the layout up to date.
  expect(holder.width).toBeCloseTo(one * 4, -1);
  text.wrap = true;
  text.width = one * 2;
  // A width of two characters breaks the four into two lines, and the holder follows the new
  // height.
  expect(text.lines).toHaveLength(2);
  expect(holder.height).toBe(text.height);
});

test('a view that reads its size in `addUI` is still measured correctly', () => {
  class Reader extends ViewBase {
    /**
     * Reading the width starts a layout while the page is still being added to `stack`.
     */
    protected override addUI = () => void this.width;
  }
  const window = new Component();
  const stack = new Component();
  // Ties the width of `stack` to the window, so a new width of the window concerns both.
  stack.left = stack.right = 0;
  window.addChild(stack);
  stage.addChild(window);
  window.validateNow();
  // From here on, the layout of the window and of its child `stack` has to be updated.
  window.width = 500;
  const page = new Reader();
  const text = Object.assign(new Label(), { text: '战力' });
  page.addChild(text);
  stack.addChild(page);
  // The early layout must not mark the new label as finished without measuring it. No frame
  // follows that could make up for it.
  expect(text.width).toBeGreaterThan(0);
});

test('a frame runs ticks, tweens, deferred calls, layout and drawing in this order', () => {
  const owner = {};
  // The callbacks are registered in a different order from the expected one, so the result can't
  // simply reflect the order of registration. Because layout and drawing come last, changes made
  // by ticks, tweens and deferred calls are visible in the same frame.
  onPhase('drawing', () => log.push('drawing'), owner);
  onLayout(() => log.push('layout'), owner);
  callLater(() => log.push('deferred'));
  onPhase('tweens', () => log.push('tweens'), owner);
  addTick(() => log.push('tick'), owner);
  runFrame();
  expect(log).toEqual(['tick', 'tweens', 'deferred', 'layout', 'drawing']);
});

test('markup and JSON from outside never run code', () => {
  const runs = parseMarkup('<b>a</b><img src=x onerror=alert(1)><a href="javascript:x">b</a>');
  // The text of a link may remain, but a `javascript:` address must not become a link.
  expect(runs.every(run => !run.style?.link)).toBe(true);
  // This is valid as a JavaScript expression but not as JSON. Evaluating it would give an object
  // with a = 1, which is truthy.
  expect(StringUtils.parseJson('{a: (() => 1)()}')).toBeFalsy();
});

test('a group that is scrolled back to its start shows the start again', () => {
  const group = new Group();
  Object.assign(group, { width: 100, height: 100 });
  stage.addChild(group);
  runFrame();
  group.scrollV = 50;
  // Returns to the start before another frame runs. The mask has to end at 0 as well, or the group
  // would show a section that is 50 pixels off.
  group.scrollV = 0;
  expect(group.mask.y).toBe(0);
});
