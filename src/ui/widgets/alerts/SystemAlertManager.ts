import type { Container } from 'pixi.js';
import { ConstD } from '#data/ConstD';
import { BOUND_INGOT, CurrencyConstD, GOLD } from '#data/CurrencyConstD';
import { HtmlUtils } from '#data/HtmlUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Functor } from '#platform/core/Functor';
import { nextHashCode } from '#platform/core/hash';
import type { Stage } from '#platform/engine/Stage';
import { Group } from '#platform/kit/Group';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import {
  beginShow,
  GAINS,
  isLevelDue,
  isOnRoad,
  isOverdue,
  isQuiet,
  isShowingBeside,
  LEVEL,
  POWER,
} from '#ui/inTurn';
import { spokenBands } from '#ui/spoken';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import type { AnnounceInfo } from './AnnounceInfo';
import { FightPowerChangeItem } from './FightPowerChangeItem';
import { LineColumn } from './LineColumn';
import { NoticeBanner } from './NoticeBanner';
import { PowerFigures } from './PowerFigures';
import { keepWords, PropColumn } from './PropColumn';
import { SystemAlertItem } from './SystemAlertItem';

const WHITE = 0xffffff;
const GAIN = 0x51ed72;
/** Where lines begin to rise, changed attributes beside them, and the power's panel. */
const [ALERTS_TOP, GAINS_TOP, PROPS_TOP, POWER_TOP] = [600, 855, 740, 526];
/** How high these are: lines rise by so much, and are so high themselves. */
const [RISE, LINE, POWER_HEIGHT, PROPS_HEIGHT] = [150, 50, 76, 170];
/** How far a window's plaque stands out of it, and the lowest and the highest place for lines beside it. */
const [PLAQUE, HIGHEST, LOWEST] = [44, 210, 30];
/**
 * While a window is open nothing floats over its pages: what he gains is told in the bar of its title, one after the
 * other, his power behind that, and his attributes beside the purses. That is how long one shows, and its room beside a
 * window that has no such bar.
 */
const [GAIN_SHOWS, NEWS_ROOM, LINE_HEIGHT] = [1000, 56, 42];
/** Until a line fades. */
const LINE_SHOWS = 1500;
const SMALL = 0.78;
const POWER_SCALE = 0.7;
const TITLE_BAR = { top: 94, horizontalCenter: 230 };
const BESIDE_PURSES = { top: 8, horizontalCenter: -60 };
/** Left of this the titles of full windows begin, and above it their pages. */
const [TITLE_LEFT, PAGES_TOP] = [200, 170];
const CORNER = { top: 4, left: 4 };
/** The change stands in its middle, the power itself to the left of that. */
const POWER_ASIDE = 250;
/** Where windows stand that lines don't cover. */
const DIALOGS = [Layer.FLOAT_PROMPT, Layer.PROMPT, Layer.FLOAT_DIALOG, Layer.DIALOG];
/** Milliseconds until a window has its place. */
const LAYOUT = 60;
/** Milliseconds between the last change of power and its show, twice. */
const POWER_DELAY = 300;
/** In which all attributes of one deed have changed. */
const PROP_DELAY = 100;
const MOST_ROWS = 3;
/** Its panel ends this by itself: only where frames are very slow it doesn't come to that. */
const POWER_SHOWS = 6000;

/** Whoever sees his prizes there needn't read of them again. */
const PRIZE_WINDOWS = ['BattleResultView', 'GetRewardView', 'FuncGetItemsWindow'];
const VICTORY = 1;
/** What was gained is news for so long. */
const GAIN_WAITS = 8000;

/** What somebody has gained. */
export interface Gain {
  /** In markup. */
  readonly itemColorName: string;
  readonly num: number;
  /** Its picture. */
  readonly icon?: string;
  /** Monsters leave it: that is told on the road. */
  readonly isLoot?: boolean;
}

interface HeldGain extends Gain {
  readonly until: number;
}

/** A container that takes no touches. */
function column(place: Partial<Group>): Group {
  return Object.assign(new Group(), { touchEnabled: false, touchChildren: false, ...place });
}

/** All that floats over the screen by itself: prompts, gains, changes of attributes and power, rolling notices. */
export class SystemAlertManager {
  static readonly SYSTEM_NOTICE_WIDTH = 750;
  static readonly SYSTEM_NOTICE_SPEED = 100;
  static #instance: SystemAlertManager | undefined;

  readonly hashCode = nextHashCode();
  #root!: Group;
  #alertHolder: Group | undefined = undefined;
  #gainHolder: Group | undefined = undefined;
  #newsHolder!: Group;
  /** Where no game has started, its lines go nowhere. */
  #alerts: LineColumn | undefined;
  #gains: LineColumn | undefined;
  /** What is gained while a window is open. */
  readonly #news = SystemAlertItem.create();
  #props: PropColumn | undefined;
  #propHolder: Group | undefined = undefined;
  #figures: PowerFigures | undefined;
  #powerHolder!: Group;
  #banner: NoticeBanner | undefined = undefined;

  readonly #held = new Map<string, HeldGain>();
  #heldDelay = 0;
  /** Changes of attributes that are not told yet. */
  readonly #heldProps: [key: string, value: number][] = [];
  #propDelay = 0;
  #powerCount = 0;
  /** Before the burst of changes that is going on. */
  #powerBefore: number | undefined = undefined;
  #firstDelay = 0;
  #secondDelay = 0;

  static get instance(): SystemAlertManager {
    SystemAlertManager.#instance ??= new SystemAlertManager();
    return SystemAlertManager.#instance;
  }

  /** Once, at the first start of the game. */
  init(): void {
    const whole = { left: 0, right: 0, top: 0, bottom: 0 };
    this.#root = column(whole);
    const alerts = column({ top: ALERTS_TOP, horizontalCenter: 0 });
    this.#alertHolder = alerts;
    const gains = column({ top: GAINS_TOP, horizontalCenter: 0 });
    this.#gainHolder = gains;
    this.#powerHolder = column({ top: POWER_TOP, horizontalCenter: 0 });
    this.#powerHolder.scale.set(POWER_SCALE);
    const news = column({ horizontalCenter: 0 });
    this.#newsHolder = news;
    news.addChild(this.#news);
    this.#news.visible = false;
    this.#root.addChild(alerts, news, this.#powerHolder);
    LayerManager.addLayer(Layer.SYSTEM_MSG, this.#root);
    LayerManager.addLayer(Layer.SCENE_SYS_MSG, gains);
    this.#alerts = new LineColumn(alerts);
    this.#gains = new LineColumn(gains);
    this.#propHolder = column({ top: PROPS_TOP, left: 10 });
    this.#props = new PropColumn(this.#propHolder, this.#root);
    this.#figures = new PowerFigures(column({ top: 500, horizontalCenter: 0 }), this.#root, this);
  }

  /** Once, behind `init`: from here on it follows what the player gains. */
  initSystemNotice(): void {
    const { SYSTEM_NOTICE_WIDTH, SYSTEM_NOTICE_SPEED } = SystemAlertManager;
    this.#banner = new NoticeBanner(this.#root, SYSTEM_NOTICE_WIDTH, SYSTEM_NOTICE_SPEED);
    App.addL(Events.moneyChanged, this.#onCurrency, this);
    App.addL(Events.powerChanged, this.#onPower, this);
    // Behind all that the first scene needs.
    App.addL(Events.sceneEntered, keepWords);
    for (const change of [Events.windowOpened, Events.windowClosed])
      App.addL(change, () => Functor.delay(() => this.#moveNews(), LAYOUT));
    App.addL(Events.windowOpened, ({ className }) => {
      if (PRIZE_WINDOWS.includes(className)) this.#held.clear();
    });
    // The fallen boss has left it before his eyes.
    App.addL(Events.battleOver, ({ result }) => {
      if (result !== VICTORY) return;
      for (const [name, { isLoot }] of this.#held) if (isLoot || UI.in.isFree) this.#held.delete(name);
    });
    App.addL(Events.windowOpened, this.#makeRoom, this);
    // What he has read in the fight doesn't go with him.
    App.addL(Events.windowOpened, () => {
      if (!UI.in.isFree || !isOnRoad()) for (const lines of [this.#alerts, this.#gains]) lines?.dropGains();
    });
    // Once it stands at its place.
    App.addL(Events.windowOpened, () => Functor.delay(() => this.#makeRoom(), LAYOUT));
    App.addL(Events.windowClosed, this.#makeRoom, this);
    App.addL(Events.windowClosed, () => {
      if (this.#powerBefore !== undefined && !isCelebrating()) this.abilityNum = 0;
    });
  }

  onDisconnect(): void {
    for (const delay of [this.#heldDelay, this.#propDelay, this.#firstDelay, this.#secondDelay])
      clearTimeout(delay);
    this.#heldDelay = 0;
    this.#held.clear();
    this.#heldProps.length = 0;
    this.#powerBefore = undefined;
    this.#banner?.clear();
  }

  /** A line in markup. */
  showSystemAlert(text: string, color?: number): void {
    this.#makeRoom();
    this.#alerts?.add(text, typeof color === 'number' ? color : WHITE);
  }

  showGainAlert(gain: Gain): void {
    this.showGainItemAlert(gain);
  }

  /**
   * Gains come behind all else that a deed has brought, one after the other, and the same ones are told as one. Those that
   * have waited for too long are no news any more.
   */
  showGainItemAlert(gain: Gain): void {
    if (PRIZE_WINDOWS.some(name => UI.in.isOpen(name))) return;
    // What a chest holds isn't counted with what monsters leave meanwhile.
    const key = `${gain.isLoot} ${gain.itemColorName}`;
    const num = gain.num + (this.#held.get(key)?.num ?? 0);
    this.#held.set(key, { ...gain, num, until: engineTime() + GAIN_WAITS });
    this.#heldDelay ||= Functor.delay(() => this.#release(), POWER_DELAY);
  }

  #release(): void {
    this.#heldDelay = 0;
    this.#news.visible = false;
    const { isFree } = UI.in;
    for (const [name, { until }] of this.#held) if (engineTime() > until) this.#held.delete(name);
    const [key, gain] = [...this.#held].find(([, { isLoot }]) => !isLoot || isFree) ?? [];
    // At a window he sees nothing of the fight; what he brings from elsewhere is told when he is back.
    const isCalm = !isCelebrating() && (isFree ? isQuiet(GAINS) && isOnRoad() : !this.#isPowerShown);
    const isTold = gain && isCalm && this.#tellHeld(gain);
    if (isTold) this.#held.delete(key!);
    // Hints wait for what he has won himself.
    if (isTold && !gain.isLoot) beginShow(LINE_SHOWS, GAINS);
    // One line after the other has room in a title's bar, so they are quick there.
    const shows = isFree || this.#held.size < 2 ? GAIN_SHOWS : GAIN_SHOWS / 2;
    if (this.#held.size || isTold)
      this.#heldDelay = Functor.delay(() => this.#release(), isTold ? shows : POWER_DELAY);
  }

  /** Windows come and go under it. */
  #moveNews(): void {
    const place = !UI.in.isFree && this.#root.stage && newsPlace(this.#root.stage);
    if (place) this.#newsHolder.top = place;
    else this.#news.visible = false;
  }

  #tellHeld(gain: HeldGain): boolean {
    this.#makeRoom();
    if (UI.in.isFree) this.#gains?.add(gainText(gain), WHITE, gain.icon);
    else {
      const place = newsPlace(this.#root.stage!);
      if (!place) return false;
      this.#newsHolder.top = place;
      this.#news.show(gainText(gain), WHITE, gain.icon);
    }
    return true;
  }

  /**
   * Lines rise above a window that stands in the middle, or else below it: its title and its prizes are read, too.
   * They also keep clear of what somebody says.
   */
  #makeRoom(): void {
    const { stage } = this.#root ?? {};
    if (!stage) return;
    const window = frontWindow(DIALOGS);
    const bottom = window ? window.y + window.height + LOWEST : 0;
    const above = window && window.y - PLAQUE >= HIGHEST ? window.y - PLAQUE : undefined;
    const below = window && stage.stageHeight - bottom >= HIGHEST ? stage.stageHeight - LOWEST : undefined;
    if (this.#alertHolder) this.#alertHolder.top = above ?? below ?? besideWords(ALERTS_TOP, RISE, LINE);
    if (this.#gainHolder) this.#gainHolder.top = below ?? above ?? besideWords(GAINS_TOP, RISE, LINE);
    const isAtWindow = !UI.in.isFree;
    if (this.#props && this.#propHolder) {
      this.#props.columns = isAtWindow ? 2 : 1;
      this.#propHolder.scale.set(isAtWindow ? SMALL : 1);
      const place = { left: 10, top: besideWords(PROPS_TOP, LINE, PROPS_HEIGHT) };
      Object.assign(this.#propHolder, isAtWindow ? CORNER : place);
    }
    const place = { top: besideWords(POWER_TOP, 0, POWER_HEIGHT), horizontalCenter: POWER_ASIDE };
    Object.assign(this.#powerHolder, isAtWindow ? (hasTitleInBar(stage) ? BESIDE_PURSES : TITLE_BAR) : place);
  }

  showSystemNotice(text: string, announcement?: AnnounceInfo): void {
    this.#banner?.add(text, announcement);
  }

  showPropValue(key: string, value: number): void {
    if (typeof value !== 'number' || Number.isNaN(value) || isCelebrating()) return;
    this.#heldProps.push([key, value]);
    clearTimeout(this.#propDelay);
    this.#propDelay = Functor.delay(() => this.#tellProps(), PROP_DELAY);
  }

  /** On the road they come with the power that they give, in a window before it: there they have one place. */
  #tellProps(): void {
    if (UI.in.isFree ? this.#powerBefore !== undefined : this.#isPowerShown || this.#isCovered) {
      this.#propDelay = Functor.delay(() => this.#tellProps(), POWER_DELAY);
      return;
    }
    this.#makeRoom();
    // More rows would reach down into the chat.
    if (this.#props && this.#heldProps.length > MOST_ROWS) this.#props.columns = 2;
    for (const [key, value] of this.#heldProps.splice(0)) this.#props?.add(key, value);
  }

  showAbility(value: number): void {
    if (typeof value !== 'number' || Number.isNaN(value)) return;
    clearTimeout(this.#secondDelay);
    this.#figures?.add(value);
  }

  /** Nothing in this game asks for it. */
  get propNum(): number {
    return this.#props?.count ?? 0;
  }

  get abilityNum(): number {
    return this.#powerCount;
  }
  set abilityNum(value: number) {
    this.#powerCount = value;
    if (value) return;
    clearTimeout(this.#secondDelay);
    this.#secondDelay = Functor.delay(() => this.#showPowerChange(), POWER_DELAY);
  }

  #onCurrency({ currencyType, addValue }: { currencyType: number; addValue: number }): void {
    if (isBusy() || !(addValue > 0) || currencyType === GOLD) return;
    const name = CurrencyConstD.getCurrencyNameByType(currencyType);
    if (!name) return;
    const icon = ConstD.getCurrencyIconByType(currencyType);
    const gain = { itemColorName: HtmlUtils.color(GAIN, name), num: addValue, icon };
    if (currencyType === BOUND_INGOT && UI.in.isShowExpAlert()) this.showGainAlert(gain);
    else this.showGainItemAlert(gain);
  }

  /** One show for a burst of changes, once it is over. */
  #onPower({ old }: { old: number }): void {
    if (isBusy()) return;
    clearTimeout(this.#secondDelay);
    if (!(old > 0)) return;
    // Until the panel comes.
    beginShow(3 * POWER_DELAY, POWER);
    this.#powerCount++;
    this.#powerBefore ??= old;
    clearTimeout(this.#firstDelay);
    this.#firstDelay = Functor.delay(() => {
      this.abilityNum = 0;
    }, POWER_DELAY);
  }

  get #isPowerShown(): boolean {
    return this.#powerHolder.children.length > 0;
  }

  /** A window without a title celebrates something, or gives prizes: it is seen alone. */
  get #isCovered(): boolean {
    return !UI.in.isFree && !frontTitle(this.#root.stage!);
  }

  /** Something that he has gained at a window is told there, or is about to be. */
  get #hasNews(): boolean {
    const isHeld = [...this.#held.values()].some(({ isLoot }) => !isLoot) && !!newsPlace(this.#root.stage!);
    return isHeld || this.#news.visible || !!this.#props?.count || this.#heldProps.length > 0;
  }

  #showPowerChange(): void {
    const player = use('Player');
    // It comes when the new function has been seen.
    if (this.#powerBefore === undefined || !player || isCelebrating()) return;
    // Neither beside anything else, nor where the last gains are still read. It belongs to a new level.
    const isFighting = isShowingBeside(POWER, LEVEL, GAINS) || (UI.in.isFree && !isOnRoad());
    const isRead = !UI.in.isFree && this.#hasNews;
    // Hints wait, too.
    if (isRead) beginShow(3 * POWER_DELAY, POWER);
    const isTaken = isFighting || isRead || this.#isCovered || isLevelDue() || use('GameStatic')?.isInPlot;
    // Nor before what has waited for too long.
    if (isTaken || isOverdue()) {
      this.abilityNum = 0;
      return;
    }
    const old = this.#powerBefore;
    beginShow(POWER_SHOWS, POWER, isUnseen => {
      this.#powerHolder.removeChildren();
      if (!isUnseen) return;
      this.#powerBefore = old;
      this.abilityNum = 0;
    });
    this.#makeRoom();
    this.#powerHolder.removeChildren();
    const panel = new FightPowerChangeItem();
    panel.old = old;
    panel.now = player.clientAbility;
    this.#powerBefore = undefined;
    this.#powerHolder.addChild(panel);
    this.#tellProps();
  }
}

/** A place for what stands there from `above` to `below` it, or the next one that leaves all words to be read. */
function besideWords(place: number, above: number, below: number): number {
  const covered = spokenBands().filter(({ top, bottom }) => place - above < bottom && place + below > top);
  if (!covered.length) return place;
  const top = Math.min(...covered.map(band => band.top)) - below;
  return top - above >= HIGHEST ? top : Math.max(...covered.map(band => band.bottom)) + above;
}

function frontWindow(layers: readonly number[]): UIView | undefined {
  const shown = (view: unknown) => view instanceof UIView && view.modal && view.visible;
  return layers.flatMap(layer => LayerManager.getLayer(layer).children.toReversed()).find(shown) as
    | UIView
    | undefined;
}

/** Its foremost title: full windows have it at the left of their bar, others on a plaque in the middle. */
function frontTitle(stage: Container) {
  const window = frontWindow([...DIALOGS, Layer.FLOAT_PANEL, Layer.GROUND_PANEL]);
  const title = window?.panelBottomView?.titleDisplay;
  if (!title?.parent) return undefined;
  const { x, y } = stage.toLocal({ x: 0, y: title.height / 2 }, title);
  return { window: window!, y, isPlaque: x > TITLE_LEFT };
}

/** Where one line covers nothing of the foremost window: in the bar of its title, or else below it. */
function newsPlace(stage: Stage): number | undefined {
  const title = frontTitle(stage);
  if (title?.isPlaque === false) return title.y - LINE_HEIGHT / 2;
  const bottom = title && title.window.y + title.window.height;
  return bottom && stage.stageHeight - bottom >= NEWS_ROOM ? bottom + NEWS_ROOM - LINE_HEIGHT : undefined;
}

/** Dialogs have it in their middle, and high ones reach up to where other windows have room beside theirs. */
function hasTitleInBar(stage: Container): boolean {
  const title = frontTitle(stage);
  return !!title?.isPlaque && title.y < PAGES_TOP;
}

/** While a new function is shown or a scene loads, nothing else asks for the player's eye. */
function isBusy(): boolean {
  return !use('GameStatic')?.enteredMap || isCelebrating();
}

const isCelebrating = () => (use('GameStatic')?.specialUICount ?? 0) > 0;

function gainText({ itemColorName, num }: Gain): string {
  return Msg.getPHE('prompt_item_gain') + itemColorName + (num >= 1 ? ` x ${num}` : '');
}

classes.register('SystemAlertManager', SystemAlertManager);
