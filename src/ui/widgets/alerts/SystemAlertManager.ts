import { BOUND_INGOT, CurrencyConstD, GOLD } from '#data/CurrencyConstD';
import { HtmlUtils } from '#data/HtmlUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App, type AppEvents } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { nextHashCode } from '#platform/core/hash';
import { Group } from '#platform/kit/Group';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { UI } from '#ui/UI';
import { GameStatic } from '../../GameStatic';
import { PowerFigures } from '../forExtensions/PowerFigures';
import { AlertLimits } from './AlertLimits';
import type { AnnounceInfo } from './AnnounceInfo';
import { FightPowerChangeItem } from './FightPowerChangeItem';
import { LineColumn } from './LineColumn';
import { NoticeBanner } from './NoticeBanner';
import { PropColumn } from './PropColumn';

const WHITE = 0xffffff;
const GAIN = 0x51ed72;
/**
 * Delay in milliseconds. The animation of a power change starts after two such delays without a further
 * change.
 */
const POWER_DELAY = 300;

/** Item or currency that the player has received. */
export interface Gain {
  /** Name of the item or currency, in markup. */
  readonly itemColorName: string;
  readonly num: number;
}

/** Creates a container that accepts no touches. */
function column(place: Partial<Group>): Group {
  return Object.assign(new Group(), { touchEnabled: false, touchChildren: false, ...place });
}

/**
 * Shows all floating messages: prompts, received items, changes of attributes and power, and scrolling
 * notices.
 */
export class SystemAlertManager extends AlertLimits {
  static #instance: SystemAlertManager | undefined;

  readonly hashCode = nextHashCode();
  #root!: Group;
  /** Column for prompts. Undefined before `init`, and messages are ignored until then. */
  #alerts: LineColumn | undefined;
  #gains: LineColumn | undefined;
  #props: PropColumn | undefined;
  #figures: PowerFigures | undefined;
  #powerHolder!: Group;
  #banner: NoticeBanner | undefined;

  #powerCount = 0;
  /** Power before the first change in the current series. */
  #powerBefore: number | undefined;
  #firstDelay = 0;
  #secondDelay = 0;

  static get instance(): SystemAlertManager {
    SystemAlertManager.#instance ??= new SystemAlertManager();
    return SystemAlertManager.#instance;
  }

  /** Creates the columns for the messages. Called only once, even if the player logs in again. */
  init(): void {
    const whole = { left: 0, right: 0, top: 0, bottom: 0 };
    this.#root = column(whole);
    const alerts = column({ top: 600, horizontalCenter: 0 });
    const gains = column({ top: 855, horizontalCenter: 0 });
    this.#powerHolder = column({ bottom: 480, horizontalCenter: 0 });
    this.#root.addChild(this.#powerHolder, alerts);
    LayerManager.addLayer(Layer.SYSTEM_MSG, this.#root);
    LayerManager.addLayer(Layer.SCENE_SYS_MSG, gains);
    this.#alerts = new LineColumn(alerts);
    this.#gains = new LineColumn(gains);
    this.#props = new PropColumn(column({ top: 780, left: 10 }), this.#root);
    this.#figures = new PowerFigures(column({ top: 500, horizontalCenter: 0 }), this.#root, this);
  }

  /**
   * Creates the banner for notices, and listens for changes of the player's money and power. Called once
   * after `init`.
   */
  initSystemNotice(): void {
    this.#banner = new NoticeBanner(this.#root);
    App.addL(Events.moneyChanged, this.#onCurrency, this);
    App.addL(Events.powerChanged, this.#onPower, this);
  }

  onDisconnect(): void {
    this.#banner?.clear();
  }

  /** Shows a message in markup. */
  showSystemAlert(text: string, color?: number): void {
    this.#alerts?.add(text, typeof color === 'number' ? color : WHITE);
  }

  showGainAlert(gain: Gain): void {
    this.#gains?.add(gainText(gain), WHITE);
  }

  showGainItemAlert(gain: Gain): void {
    this.showSystemAlert(gainText(gain));
  }

  showSystemNotice(text: string, announcement?: AnnounceInfo): void {
    this.#banner?.add(text, announcement);
  }

  showPropValue(key: string, value: number): void {
    if (typeof value === 'number' && !Number.isNaN(value)) this.#props?.add(key, value);
  }

  /** Unused in this project, but kept for extensions. */
  showAbility(value: number): void {
    if (typeof value !== 'number' || Number.isNaN(value)) return;
    clearTimeout(this.#secondDelay);
    this.#figures?.add(value);
  }

  /** Unused in this project, but kept for extensions. */
  get propNum(): number {
    return this.#props?.count ?? 0;
  }

  /** Number of power changes in the current series. Setting 0 calls `endPowerSeries`. */
  get abilityNum(): number {
    return this.#powerCount;
  }
  set abilityNum(value: number) {
    if (value) this.#powerCount = value;
    else this.endPowerSeries();
  }

  /** Shows the total change of the series, unless the power changes again within `POWER_DELAY`. */
  endPowerSeries(): void {
    this.#powerCount = 0;
    clearTimeout(this.#secondDelay);
    this.#secondDelay = Functor.delay(() => this.#showPowerChange(), POWER_DELAY);
  }

  #onCurrency({ currencyType, addValue }: AppEvents[typeof Events.moneyChanged]): void {
    if (isCelebrating() || !(addValue > 0) || currencyType === GOLD) return;
    const name = CurrencyConstD.getCurrencyNameByType(currencyType);
    if (!name) return;
    const gain = { itemColorName: HtmlUtils.color(GAIN, name), num: addValue };
    if (currencyType === BOUND_INGOT && UI.in.isShowExpAlert()) this.showGainAlert(gain);
    else this.showGainItemAlert(gain);
  }

  /** Collects changes of power, so that a series of changes is shown as one animation. */
  #onPower({ old }: AppEvents[typeof Events.powerChanged]): void {
    if (isCelebrating()) return;
    clearTimeout(this.#secondDelay);
    if (!(old > 0)) return;
    this.#powerCount++;
    this.#powerBefore ??= old;
    clearTimeout(this.#firstDelay);
    this.#firstDelay = Functor.delay(() => this.endPowerSeries(), POWER_DELAY);
  }

  #showPowerChange(): void {
    const player = use('Player');
    if (this.#powerBefore === undefined || !player) return;
    this.#powerHolder.removeChildren();
    const panel = new FightPowerChangeItem();
    panel.old = this.#powerBefore;
    panel.now = player.clientAbility;
    this.#powerBefore = undefined;
    this.#powerHolder.addChild(panel);
  }
}

/** Returns whether a window is open that announces a new game feature or companion. */
const isCelebrating = (): boolean => GameStatic.specialUICount > 0;

function gainText({ itemColorName, num }: Gain): string {
  return Msg.getPHE('prompt_item_gain') + itemColorName + (num >= 1 ? ` x ${num}` : '');
}

classes.register('SystemAlertManager', SystemAlertManager);
