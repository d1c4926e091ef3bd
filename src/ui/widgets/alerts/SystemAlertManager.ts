import { ConstD } from '#data/ConstD';
import { BOUND_INGOT, CurrencyConstD, GOLD } from '#data/CurrencyConstD';
import { HtmlUtils } from '#data/HtmlUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { nextHashCode } from '#platform/core/hash';
import type { Group } from '#platform/kit/Group';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import {
  beginShow,
  GAINS,
  isLevelDue,
  isOnRoad,
  isOverdue,
  isShowing,
  isShowingBeside,
  LEVEL,
  POWER,
} from '#ui/inTurn';
import { UI } from '#ui/UI';
import type { AnnounceInfo } from './AnnounceInfo';
import { FightPowerChangeItem } from './FightPowerChangeItem';
import { type Gain, GainNews, isCelebrating } from './GainNews';
import { LineColumn } from './LineColumn';
import { NoticeBanner } from './NoticeBanner';
import { PowerFigures } from './PowerFigures';
import { keepWords, PropColumn } from './PropColumn';
import { besideDialog, besideWords, column, frontTitle, hasTitleInBar } from './places';

const WHITE = 0xffffff;
const GAIN = 0x51ed72;
/** Where lines begin to rise, changed attributes beside them, and the power's panel. */
const [ALERTS_TOP, GAINS_TOP, PROPS_TOP, POWER_TOP] = [600, 855, 740, 526];
/** In the city gains stand in the sky, not on its people. */
const OVER_CITY = 400;
/** How high these are: lines rise by so much, and are so high themselves. */
const [RISE, LINE, POWER_HEIGHT, PROPS_HEIGHT] = [150, 50, 76, 170];
/**
 * While a window is open nothing floats over its pages: his power stands in the bar of its title, behind what he gains,
 * and his attributes beside the purses.
 */
const SMALL = 0.78;
const POWER_SCALE = 0.7;
const TITLE_BAR = { top: 94, horizontalCenter: 230 };
const BESIDE_PURSES = { top: 8, horizontalCenter: -60 };
const CORNER = { top: 4, left: 4 };
/** The change stands in its middle, the power itself to the left of that. */
const POWER_ASIDE = 250;
/** Milliseconds until a window has its place. */
const LAYOUT = 60;
/** Milliseconds between the last change of power and its show, twice. */
const POWER_DELAY = 300;
/** In which all attributes of one deed have changed. */
const PROP_DELAY = 100;
const MOST_ROWS = 3;
/** Its panel ends this by itself: only where frames are very slow it doesn't come to that. */
const POWER_SHOWS = 6000;

/** All that floats over the screen by itself: prompts, gains, changes of attributes and power, rolling notices. */
export class SystemAlertManager {
  static readonly SYSTEM_NOTICE_WIDTH = 750;
  static readonly SYSTEM_NOTICE_SPEED = 100;
  static #instance: SystemAlertManager | undefined;

  readonly hashCode = nextHashCode();
  #root!: Group;
  #alertHolder: Group | undefined = undefined;
  #gainHolder: Group | undefined = undefined;
  /** Where no game has started, its lines go nowhere. */
  #alerts: LineColumn | undefined;
  #gains: LineColumn | undefined;
  #news: GainNews | undefined;
  #props: PropColumn | undefined;
  #propHolder: Group | undefined = undefined;
  #figures: PowerFigures | undefined;
  #powerHolder!: Group;
  #banner: NoticeBanner | undefined = undefined;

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
    this.#root.addChild(alerts, this.#powerHolder);
    LayerManager.addLayer(Layer.SYSTEM_MSG, this.#root);
    LayerManager.addLayer(Layer.SCENE_SYS_MSG, gains);
    this.#alerts = new LineColumn(alerts);
    this.#gains = new LineColumn(gains);
    this.#news = new GainNews(
      this.#root,
      this.#gains,
      () => this.#makeRoom(),
      () => this.#isPowerShown,
    );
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
    App.addL(Events.windowOpened, this.#makeRoom, this);
    // What he has read in the fight doesn't go with him.
    App.addL(Events.windowOpened, () => {
      if (!UI.in.isFree || !isOnRoad()) this.#gains?.dropGains();
    });
    // Once it stands at its place.
    App.addL(Events.windowOpened, () => Functor.delay(() => this.#makeRoom(), LAYOUT));
    App.addL(Events.windowClosed, this.#makeRoom, this);
    App.addL(Events.windowClosed, () => {
      if (this.#powerBefore !== undefined && !isCelebrating()) this.abilityNum = 0;
    });
  }

  onDisconnect(): void {
    for (const delay of [this.#propDelay, this.#firstDelay, this.#secondDelay]) clearTimeout(delay);
    this.#news?.clear();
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

  showGainItemAlert(gain: Gain): void {
    this.#news?.add(gain);
  }

  /** All that floats keeps clear of windows, and of what somebody says. */
  #makeRoom(): void {
    const { stage } = this.#root ?? {};
    if (!stage) return;
    const { above, below } = besideDialog(stage);
    if (this.#alertHolder) this.#alertHolder.top = above ?? below ?? besideWords(ALERTS_TOP, RISE, LINE);
    const gainsTop = UI.in.isOpen('HomeCityView') ? OVER_CITY : GAINS_TOP;
    if (this.#gainHolder) this.#gainHolder.top = below ?? above ?? besideWords(gainsTop, RISE, LINE);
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
    // More rows would reach down into the chat, or over a window's title.
    const rows = UI.in.isFree ? MOST_ROWS : 2;
    if (this.#props)
      this.#props.columns = Math.max(this.#props.columns, Math.ceil(this.#heldProps.length / rows));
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

  /** What he has gained at a window is told there first. */
  get #hasNews(): boolean {
    return !!this.#news?.isAtWindow || !!this.#props?.count || this.#heldProps.length > 0;
  }

  #showPowerChange(): void {
    const player = use('Player');
    // It comes when the new function has been seen.
    if (this.#powerBefore === undefined || !player || isCelebrating()) return;
    // Neither beside anything else, nor where the last gains are still read.
    const isFighting = isShowingBeside(POWER, GAINS) || (UI.in.isFree && !isOnRoad());
    const isRead = !UI.in.isFree && this.#hasNews;
    // It keeps its turn: hints and windows wait, too.
    if (isRead || isShowing(LEVEL)) beginShow(3 * POWER_DELAY, POWER);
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

/** While a new function is shown or a scene loads, nothing else asks for the player's eye. */
function isBusy(): boolean {
  return !use('GameStatic')?.enteredMap || isCelebrating();
}

classes.register('SystemAlertManager', SystemAlertManager);
