import { ConstD } from '#data/ConstD';
import { BOUND_INGOT, CurrencyConstD, GOLD } from '#data/CurrencyConstD';
import { HtmlUtils } from '#data/HtmlUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Functor } from '#platform/core/Functor';
import { nextHashCode } from '#platform/core/hash';
import { screen } from '#platform/engine/screen';
import type { Group } from '#platform/kit/Group';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { belowIcons, bottomInset, topInset } from '#ui/insets';
import {
  BOSS,
  beginShow,
  CARD,
  endShow,
  GAINS,
  inTurn,
  isAsked,
  isLevelDue,
  isOnRoad,
  isOverdue,
  isShowing,
  isShowingBeside,
  LEVEL,
  NEWS,
  POWER,
  PRIZES,
  RESULT,
} from '#ui/inTurn';
import { mainRoom } from '#ui/ownRoomAgent';
import { UI } from '#ui/UI';
import type { AnnounceInfo } from './AnnounceInfo';
import { FightPowerChangeItem } from './FightPowerChangeItem';
import { type Gain, GainNews, isCelebrating, isLoading } from './GainNews';
import { LINE_GAP, LINE_LIFE, LINE_RISE, LineColumn } from './LineColumn';
import { NoticeBanner } from './NoticeBanner';
import { PowerFigures } from './PowerFigures';
import { keepWords, PropRow } from './PropRow';
import { besideDialog, besideWords, column, placeAtWindow, placeBelowWindow } from './places';

const LOADING = ['SceneLoadingView', 'PlotLoadingView'] as const;
const WHITE = 0xffffff;
const GAIN = 0x51ed72;
/**
 * Where answers begin to rise: over a celebration, over the title of a defeat, and between the fighters' feet and the chat,
 * left of all skills.
 */
const [ALERTS_TOP, OVER_RESULT, ABOVE_CHAT, BESIDE_SKILLS] = [600, 240, 905, -160];
/**
 * In the sky below the icons stand the power, under it the attributes that have changed, and the lines that tell what he
 * has gained. Over the city there is more of it.
 */
const [BELOW_POWER, GAINS_RISE_FROM, OVER_CITY] = [54, 108, 424];
/** On the road the power stands between the task and the icons, and the attributes below them, left of the bowl of treasures. */
const BESIDE_TASK = { top: 232, aside: 46, scale: 0.64 };
const PROPS_ON_ROAD = 112;
/** Where people walk about, lists of tasks and of persons hang at the left. */
const BESIDE_LISTS = 165;
/** A third line would reach the icons. */
const GAINS_AT_ONCE = 2;
/** How high these are: lines rise by so much, and are so high themselves. */
const [RISE, LINE, POWER_HEIGHT] = [150, 50, 100];
/** Right of its middle, the change stands in its own one. In the bar of a window's title it ends before the cross. */
const [POWER_SCALE, POWER_ASIDE] = [0.7, 230];
/** Three attributes in a row, between a window's title and its cross. */
const [PROPS_SCALE, PROPS_LEFT, PROPS_IN_ROW] = [0.78, 232, 3];
/** Milliseconds after which a window that has come may stand at its place: some wait for their pictures, or slow frames. */
const SETTLING = [60, 200, 500, 1000];
/** The power's panel is a little higher than a line. */
const HIGHER = 6;
/** Milliseconds between the last change of power and its show, twice. */
const POWER_DELAY = 300;
/** So long a new power may be told in the window that comes in place of the one where he has won it. */
const AT_ONCE = 4000;
/** So soon behind a new level comes the power that it brings. */
const WITH_LEVEL = 300;
/** In which all attributes of one deed have changed. */
const PROP_DELAY = 100;
const PROPS_SHOW = 1300;
/** A line so young is about the window that has just opened. */
const FRESH = 300;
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
  #props: PropRow | undefined;
  #propHolder: Group | undefined = undefined;
  #figures: PowerFigures | undefined;
  #powerHolder!: Group;
  #banner: NoticeBanner | undefined = undefined;

  /** Lines that wait, with their colours. */
  readonly #unasked = new Map<string, number | undefined>();
  /** Changes of attributes that are not told yet. */
  readonly #heldProps = new Map<string, number>();
  #propDelay = 0;
  #powerCount = 0;
  /** Before the burst of changes that is going on. */
  #powerBefore: number | undefined = undefined;
  #powerSince = 0;
  /** The window where it has changed; none on the road or in the city. */
  #powerWindow = '';
  /** What has brought it happened on the road: at a window it would seem to come from there. */
  #isOfRoad = false;
  #ofRoadUntil = Number.NEGATIVE_INFINITY;
  /** When each window came that is open. */
  readonly #openedAt = new Map<string, number>();
  /** Then it is no news any more. */
  #powerUntil = 0;
  /** The kind of place where he is, and when he came to it. */
  #place: number | undefined = undefined;
  #enteredAt = 0;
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
    const gains = column({ horizontalCenter: 0 });
    this.#gainHolder = gains;
    this.#powerHolder = column({ horizontalCenter: 0 });
    this.#powerHolder.scale.set(POWER_SCALE);
    this.#root.addChild(alerts, this.#powerHolder);
    LayerManager.addLayer(Layer.SYSTEM_MSG, this.#root);
    LayerManager.addLayer(Layer.SCENE_SYS_MSG, gains);
    this.#alerts = new LineColumn(alerts);
    this.#gains = new LineColumn(gains, GAINS_AT_ONCE);
    this.#news = new GainNews(
      this.#root,
      this.#gains,
      () => this.#makeRoom(),
      () =>
        this.#isPowerShown ||
        this.#arePropsDue ||
        !!this.#props?.count ||
        !!this.#alerts?.count ||
        isShowing(PRIZES),
    );
    this.#propHolder = column({ left: PROPS_LEFT });
    this.#propHolder.scale.set(PROPS_SCALE);
    this.#props = new PropRow(this.#propHolder, this.#root);
    this.#figures = new PowerFigures(column({ top: 500, horizontalCenter: 0 }), this.#root, this);
  }

  /** Once, behind `init`: from here on it follows what the player gains. */
  initSystemNotice(): void {
    const { SYSTEM_NOTICE_WIDTH, SYSTEM_NOTICE_SPEED } = SystemAlertManager;
    this.#banner = new NoticeBanner(this.#root, SYSTEM_NOTICE_WIDTH, SYSTEM_NOTICE_SPEED);
    App.addL(Events.moneyChanged, this.#onCurrency, this);
    App.addL(Events.powerChanged, this.#onPower, this);
    // A level that he takes or drinks at a window is his own deed there.
    App.addL(Events.levelChanged, () => (isAsked() && !UI.in.isFree) || this.keepForRoad(WITH_LEVEL));
    // Behind all that the first scene needs.
    App.addL(Events.sceneEntered, keepWords);
    App.addL(Events.sceneEntered, () => {
      if (this.#unasked.size) inTurn(this.#showUnasked);
    });
    App.addL(Events.sceneEntered, () => {
      const place = use('SceneManager')?.sceneType;
      // The next stage of the road may come behind his window.
      if (place !== this.#place) this.#enteredAt = engineTime();
      this.#place = place;
    });
    App.addL(Events.windowOpened, ({ className }) => this.#openedAt.set(className, engineTime()));
    App.addL(Events.windowClosed, ({ className }) => this.#openedAt.delete(className));
    for (const change of [Events.windowOpened, Events.windowClosed]) {
      App.addL(change, this.#makeRoom, this);
      App.addL(change, () => {
        for (const ms of SETTLING) Functor.delay(() => this.#makeRoom(), ms);
      });
    }
    App.addL(Events.bossCalled, () => {
      this.#alerts?.drop();
      this.#gains?.drop();
      this.#props?.drop();
      if (this.#powerBefore === undefined) this.#heldProps.clear();
    });
    // What he has read in the fight doesn't go with him.
    App.addL(Events.windowOpened, () => {
      this.#alerts?.drop(FRESH);
      // The result of a fight is no window that he uses, but wants to be seen alone.
      if (UI.in.isFree && isOnRoad()) return;
      this.#gains?.drop();
      this.#dropPower();
      // Nor do the attributes behind the power that he has read.
      if (this.#powerBefore === undefined) this.#heldProps.clear();
    });
    App.addL(Events.windowClosed, () => {
      // What was told at the window doesn't come along into a fight.
      if (UI.in.isFree && (!isOnRoad() || isShowing(BOSS))) this.#dropPower();
      if (this.#powerBefore === undefined) this.#heldProps.clear();
      else if (!isCelebrating()) {
        this.#powerUntil = engineTime() + NEWS;
        this.abilityNum = 0;
      }
    });
  }

  onDisconnect(): void {
    for (const delay of [this.#propDelay, this.#firstDelay, this.#secondDelay]) clearTimeout(delay);
    this.#news?.clear();
    this.#heldProps.clear();
    this.#unasked.clear();
    this.#powerBefore = undefined;
    this.#banner?.clear();
  }

  /** A line in markup. What answers no tap waits for its turn, and all for the place to which he is on his way. */
  showSystemAlert(text: string, color?: number): void {
    const isAnswer = isAsked();
    if (LOADING.some(name => UI.in.isOpen(name))) {
      this.#unasked.set(text, color);
      return;
    }
    if (isAnswer || !isShowingBeside(GAINS)) {
      this.#showAlert(text, color, isAnswer ? screen.stage?.touch.beganAt : undefined);
      return;
    }
    this.#unasked.set(text, color);
    inTurn(this.#showUnasked);
  }

  readonly #showUnasked = () => {
    const lines = [...this.#unasked];
    this.#unasked.clear();
    for (const line of lines) this.#showAlert(...line);
  };

  #showAlert(text: string, color?: number, tappedAt?: number): void {
    // Nothing else comes while he reads it.
    beginShow(LINE_LIFE, GAINS);
    // The answer to a tap comes at once, and in the place where gains are told.
    if (this.#alerts && !UI.in.isFree) {
      this.#news?.giveWay();
      this.#dropPower();
    }
    this.#alerts?.add(text, typeof color === 'number' ? color : WHITE, undefined, tappedAt);
    this.#makeRoom();
  }

  /** The power that changes in so many milliseconds is told where he sees the fight. */
  keepForRoad(ms: number): void {
    this.#ofRoadUntil = Math.max(this.#ofRoadUntil, engineTime() + ms);
  }

  #dropPower(): void {
    this.#props?.drop();
    if (this.#isPowerShown) endShow(POWER);
    this.#powerHolder.removeChildren();
  }

  /** For what monsters leave and boxes hold; it is told like all else. */
  showGainAlert(gain: Gain): void {
    this.showGainItemAlert(gain);
  }

  showGainItemAlert(gain: Gain): void {
    this.#news?.add(gain);
  }

  /** What he is offered to wear is no news any more. */
  forgetGain(itemColorName: string): void {
    this.#news?.forget(itemColorName);
  }

  /** All that floats keeps clear of windows, and of what somebody says. */
  #makeRoom(): void {
    const { stage } = this.#root ?? {};
    if (!stage) return;
    const isAtWindow = !UI.in.isFree;
    const { above, below } = besideDialog(stage);
    const isInCity = UI.in.isOpen('HomeCityView');
    const skyTop = belowIcons();
    const besideLists = !isAtWindow && use('SceneManager')?.city ? BESIDE_LISTS : 0;
    if (this.#gainHolder)
      Object.assign(this.#gainHolder, {
        top: below ?? above ?? (isInCity ? OVER_CITY : skyTop + GAINS_RISE_FROM),
        horizontalCenter: besideLists,
      });
    const bar = isAtWindow ? placeAtWindow(stage) : undefined;
    const chat = ABOVE_CHAT + Math.max(0, stage.stageHeight - App.desginHeight - bottomInset());
    const besideGains = OVER_CITY - LINE_GAP * (this.#gains?.count ?? 0);
    const free = isInCity ? besideGains : besideWords(chat, RISE, LINE);
    const risesTo = (top: number | undefined) => (top === undefined ? undefined : top + LINE_RISE);
    const atWindow =
      risesTo(bar?.top) ??
      above ??
      below ??
      risesTo(placeBelowWindow(stage)) ??
      besideWords(UI.in.isOpen('BattleResultView') ? OVER_RESULT : ALERTS_TOP, RISE, LINE);
    if (this.#alertHolder) {
      const { excess = 0 } = this.#alerts ?? {};
      // A high one keeps to the middle of its place at a window, and off the chat.
      this.#alertHolder.top = isAtWindow ? atWindow - excess / 2 : free - excess;
      const aside = isAtWindow || isInCity ? 0 : BESIDE_SKILLS;
      this.#alertHolder.horizontalCenter = bar?.horizontalCenter ?? aside;
    }
    const sky = besideWords(skyTop, 0, POWER_HEIGHT);
    const isBesideTask = !isAtWindow && !isInCity && isOnRoad() && !use('SceneManager')?.city;
    if (this.#propHolder)
      Object.assign(this.#propHolder, {
        top: bar?.top ?? sky + (isBesideTask ? 0 : BELOW_POWER),
        left: (isBesideTask ? PROPS_ON_ROAD : PROPS_LEFT) + besideLists,
      });
    Object.assign(this.#powerHolder, {
      top: bar ? bar.top - HIGHER : isBesideTask ? BESIDE_TASK.top + topInset() : sky,
      horizontalCenter: POWER_ASIDE + (isBesideTask ? BESIDE_TASK.aside : besideLists),
    });
    this.#powerHolder.scale.set(isBesideTask ? BESIDE_TASK.scale : POWER_SCALE);
    for (const holder of [this.#propHolder, this.#powerHolder]) if (holder) holder.visible = !this.#isCovered;
    this.#news?.keepPlace();
  }

  showSystemNotice(text: string, announcement?: AnnounceInfo): void {
    this.#banner?.add(text, announcement);
  }

  showPropValue(key: string, value: number): void {
    if (typeof value !== 'number' || Number.isNaN(value) || isCelebrating()) return;
    this.#heldProps.set(key, (this.#heldProps.get(key) ?? 0) + value);
    clearTimeout(this.#propDelay);
    this.#propDelay = Functor.delay(() => this.#tellProps(), PROP_DELAY);
  }

  /** They come behind the power that they give. */
  #tellProps(): void {
    clearTimeout(this.#propDelay);
    if (!this.#heldProps.size) return;
    const isReading =
      this.#isPowerShown || !!this.#gains?.count || !!this.#alerts?.count || !!this.#news?.isTelling;
    // Nothing else comes before them.
    if (isReading) beginShow(2 * POWER_DELAY, GAINS);
    if (
      this.#powerBefore !== undefined ||
      isReading ||
      this.#isCovered ||
      isLoading() ||
      this.#props?.count
    ) {
      this.#propDelay = Functor.delay(() => this.#tellProps(), POWER_DELAY);
      return;
    }
    this.#makeRoom();
    // The rest comes behind them.
    for (const [key, value] of [...this.#heldProps].slice(0, PROPS_IN_ROW)) {
      this.#heldProps.delete(key);
      if (value) this.#props?.add(key, value);
    }
    // A hint doesn't call him away from them, nor from the rest.
    beginShow(this.#heldProps.size ? 2 * PROPS_SHOW : PROPS_SHOW, GAINS);
    this.#tellProps();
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
    const isOfRoad = engineTime() < this.#ofRoadUntil;
    // What he does in a window is told there, without what has happened behind it.
    if (this.#isOfRoad && !isOfRoad && !UI.in.isFree) {
      this.#powerBefore = undefined;
      this.#heldProps.clear();
    }
    this.#isOfRoad = isOfRoad;
    // Until the panel comes.
    beginShow(3 * POWER_DELAY, POWER);
    this.#powerCount++;
    this.#powerSince = engineTime();
    this.#powerWindow = UI.in.isFree ? '' : this.#lastOpened;
    this.#powerUntil = this.#powerSince + NEWS;
    this.#powerBefore ??= old;
    clearTimeout(this.#firstDelay);
    this.#firstDelay = Functor.delay(() => {
      this.abilityNum = 0;
    }, POWER_DELAY);
  }

  get #lastOpened(): string {
    return [...this.#openedAt].sort(([, a], [, b]) => b - a)[0]?.[0] ?? '';
  }

  get #isPowerShown(): boolean {
    return this.#powerHolder.children.length > 0;
  }

  /** The power that they give has been told. */
  get #arePropsDue(): boolean {
    return this.#heldProps.size > 0 && this.#powerBefore === undefined;
  }

  /** It celebrates something or gives prizes, and has no place for his news. */
  get #isCovered(): boolean {
    return !UI.in.isFree && placeAtWindow(this.#root.stage!) === undefined;
  }

  #showPowerChange(): void {
    const player = use('Player');
    // It comes when the new function has been seen.
    if (this.#powerBefore === undefined || !player || isCelebrating()) return;
    // However long he looks at the prizes that came with it, or at what is celebrated; nor does a boss keep it from him.
    if (this.#isCovered || (this.#isOfRoad && mainRoom()?.isBoss)) this.#powerUntil = engineTime() + NEWS;
    if (engineTime() > this.#powerUntil) {
      this.#powerBefore = undefined;
      this.#heldProps.clear();
      return;
    }
    // Neither beside anything else, nor where the last gains are still read. At a window he sees nothing of a boss, nor of his end.
    const isFighting = UI.in.isFree
      ? isShowingBeside(POWER, GAINS) || !isOnRoad()
      : isShowingBeside(POWER, GAINS, BOSS, RESULT);
    const isRead = UI.in.isFree
      ? isShowing(GAINS)
      : !!this.#news?.isAtWindow || !!this.#props?.count || !!this.#alerts?.count;
    // It keeps its turn: hints and windows wait, too.
    if (isRead || isShowing(LEVEL) || isShowing(CARD)) beginShow(3 * POWER_DELAY, POWER);
    // A window that waits where he comes to has nothing to do with what he has done elsewhere, nor one that he opens later.
    const latest = this.#lastOpened;
    const isBehind = latest !== this.#powerWindow && UI.in.isOpen(this.#powerWindow);
    const isLater =
      (this.#openedAt.get(latest) ?? 0) > this.#powerSince &&
      (isBehind || engineTime() - this.#powerSince > AT_ONCE);
    const isElsewhere = !UI.in.isFree && (this.#powerSince < this.#enteredAt || isLater || this.#isOfRoad);
    const isTaken =
      isLoading() ||
      isFighting ||
      isRead ||
      isElsewhere ||
      this.#isCovered ||
      isLevelDue() ||
      use('GameStatic')?.isInPlot;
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
      this.#powerSince = engineTime();
      this.abilityNum = 0;
    });
    this.#makeRoom();
    this.#powerHolder.removeChildren();
    const panel = new FightPowerChangeItem();
    panel.old = old;
    panel.now = player.clientAbility;
    panel.isStill = !UI.in.isFree;
    this.#powerBefore = undefined;
    this.#powerHolder.addChild(panel);
    this.#tellProps();
  }
}

/** While a new function is shown or a scene loads, nothing else asks for the player's eye. */
function isBusy(): boolean {
  return isLoading() || isCelebrating();
}

classes.register('SystemAlertManager', SystemAlertManager);
