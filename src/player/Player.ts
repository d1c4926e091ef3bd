import { Login } from '#boot/Login';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { VipRight } from '#data/VipRight';
import { App } from '#platform/core/App';
import { addParts } from '#platform/core/addParts';
import { classes, expected, use } from '#platform/core/classes';
import { guarded } from '#platform/core/log';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { Props as Replicated } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import type { Remote } from '#platform/core/remote/Mailbox';
import { Agent } from '#scene/agents/Agent';
import { GameStatic } from '#ui/GameStatic';
import { RedManager } from '#ui/red/RedManager';
import { renewEachHalfHour } from '#ui/renewWindows';
import { UI } from '#ui/UI';
import { type FunctionStates, functionStates } from './answers/functionStates';
import {
  type OtherPlayer,
  type OtherPlayers,
  otherPlayers,
  type PropertyDetail,
  type Question,
} from './answers/otherPlayers';
import { type Payments, payments } from './answers/payments';
import { type Replies, replies } from './answers/replies';
import { type Tasks, tasks } from './answers/tasks';
import { COMPONENTS, type Components, call, type Field, furtherFeatures } from './components';
import { type Currencies, type CurrencyChange, currencies } from './currencies';
import { type AttributeGain, type Gains, gains } from './gains';
import type { Hero } from './HeroCom';
import { hooks } from './hooks';
import type { PlayerCom } from './PlayerCom';
import { Props } from './Props';
import { routed } from './routes';
import { type Scenes, scenes } from './scenes';
import { type TestCommands, testCommands } from './testCommands';

/** Milliseconds between two checks of the red points. */
const RED_POINT_INTERVAL = 500;
/** Seconds between the login and the first check of the red points, because the game is busy at first. */
const RED_POINT_START = 6;

export interface Player
  extends Replicated<'Player'>,
    Components,
    Currencies,
    FunctionStates,
    Gains,
    OtherPlayers,
    Payments,
    Replies,
    Scenes,
    Tasks,
    TestCommands {}

/**
 * The player on this device. Creates the features of the game and passes the server's calls to them. The
 * player's other methods are in separate files. `addParts` adds them to this class.
 */
export class Player extends Agent {
  /** Current player, or undefined while there is none. A reconnection creates a new player. */
  static in: Player | undefined;

  declare readonly hall: Remote<'Player', 'hall'>;
  declare props: Props;

  /** Time at which the server opened, in milliseconds. Undefined until the server has sent it. */
  openServerTime: number | undefined;
  /**
   * Time at which the server was merged with others, in milliseconds. Undefined until the server has sent it.
   */
  combineServerTime: number | undefined;

  /** Changes of currencies that haven't been reported yet. See currencies.ts. */
  _currencyQueues: CurrencyChange[] = [];
  /** The changes in `_currencyQueues`, by currency type. */
  readonly _currencyMap = new Map<number, CurrencyChange>();
  /** Timer that reports the changes of currencies. */
  _currencyTimeId = 0;
  /** Changes of attributes that aren't shown yet. See gains.ts. */
  _propItems: AttributeGain[] = [];
  /** Timer that shows the next change of an attribute. */
  _timeId = 0;
  /**
   * Set a moment after the login, when the player's first attributes have arrived. Only later changes are
   * shown as gains.
   */
  hasArrived = false;

  /** Records of other players, by role ID. */
  readonly otherPlayerInfo = new Map<number, OtherPlayer>();
  /** Records of other players, by name. */
  readonly otherNameInfo = new Map<string, OtherPlayer>();
  /** Answers to `lookPlayerDetailInfo`, by the name of the other player. */
  readonly otherInfo = new Map<string, { name: string; data: readonly any[] }>();
  /** Last request for each player, by role ID or name. */
  readonly resultCallbackMap = new Map<number | string, Question>();

  /** Attributes of the player as calculated by the server, by name. */
  readonly _serverPropList = new Map<string, PropertyDetail>();
  /** Values of the attribute slots as calculated by the server, by slot key. */
  readonly _serverTotalSlotDic = new Map<string, number>();

  private redTaskId: ReturnType<typeof setInterval> | undefined;

  constructor() {
    super();
    Player.in = this;
  }

  /** Unused in this project, but kept for extensions. */
  get serverPropList(): ReadonlyMap<string, PropertyDetail> {
    return this._serverPropList;
  }
  /** Unused in this project, but kept for extensions. */
  get serverTotalSlotDic(): ReadonlyMap<string, number> {
    return this._serverTotalSlotDic;
  }

  /** Power calculated by the client. `ability` is the server's value. */
  get clientAbility(): number {
    return this.props.gv('ability');
  }

  get remainPartyKillResetNum(): number {
    return this.#vipRight(VipRight.KILL_RESETS) - this.partyKillResetNum;
  }
  get remainPartyPickResetNum(): number {
    return this.#vipRight(VipRight.PICK_RESETS) - this.partyPickResetNum;
  }

  override onCreate(): void {
    Login.hasLoginSucc = true;
    Login.isAutoLogin = false;

    CronTriggerUtils.initialize();
    renewEachHalfHour();
    this.props = GameService.createGameCom(Props, this, true, true);
    this.props.initProps();
    super.onCreate();

    this.addHero(this);
    this.hall.reqEncounterAward();
    Login.closeLastUI();
    UI.in.openUI('HomeView');
    this.addOnceTimer(App.isWxGame ? 3 : 1, () => {
      this.hasArrived = true;
      UI.in.openUI('MainView');
    });
    this.addOnceTimer(RED_POINT_START, this.#watchRedPoints);
    if (App.isWxGameOrQQGame) GameStatic.openAutoGC();
    use('PlatformUtils')?.reportUserInfo();
    use('PlatformUtils')?.checkVipSDK();
    App.addL(App.APPEVENT_PAUSE, this.onPause, this);
    App.addL(App.APPEVENT_RESUME, this.onResume, this);
    // From now on, `use` reports features without an instance.
    expected.all = true;
  }

  /** Creates all features before starting the first one, because they call each other. */
  protected override createModule(): void {
    super.createModule();
    RedManager.init();
    // If a feature can't be created, the others are still created.
    const make = (type: new () => PlayerCom) =>
      guarded(() => GameService.createGameCom(type, this), undefined);
    for (const [field, name] of Object.entries(COMPONENTS)) {
      const type = classes.find<any>(name);
      if (type) Object.assign(this, { [field]: make(type) });
    }
    for (const type of furtherFeatures()) make(type);
  }

  /**
   * Passes a call of the server to the player's own method, or to all features that have a method of this
   * name.
   */
  override receive(name: string, args: readonly unknown[]): void {
    if (name in this) super.receive(name, args);
    else for (const com of this.coms) call(com, name, args);
  }

  /** Adds the attributes of all features to a hero, which is the player or one of the player's units. */
  addHero(hero: Hero | null | undefined): void {
    for (const com of this.coms) call(com, 'addHero', [hero]);
  }

  delHero(hero: Hero | null | undefined): void {
    for (const com of this.coms) call(com, 'delHero', [hero]);
  }

  override onPropChange(name: string, old: unknown): void {
    super.onPropChange(name, old);
    RedManager.onPropChange(name, old);
    this._dynamicActivityCon?.onOwnerProp(name);
  }

  checkGradeLevelLimit(level: number, grade: number): boolean {
    return this.grade >= grade && this.level >= level;
  }

  onPause(): void {
    if (!App.isWxGameOrQQGame) this.hall.syncActivate(false);
  }

  onResume(): void {
    if (!App.isWxGameOrQQGame) this.hall.syncActivate(true);
  }

  override onDestroy(): void {
    App.removeL(App.APPEVENT_PAUSE, this.onPause, this);
    App.removeL(App.APPEVENT_RESUME, this.onResume, this);
    this.delHero(this);
    if (Player.in === this) {
      Player.in = undefined;
      expected.all = false;
    }
    clearInterval(this.redTaskId);
    super.onDestroy();
    for (const field of Object.keys(COMPONENTS)) this[field as Field] = undefined;
    ObjectPool.push(this.props);
    this.props = undefined!;
  }

  #vipRight(kind: number): number {
    return this._vipManager?.getVipAddCount(kind, this.vipLevel) ?? 0;
  }

  #watchRedPoints(): void {
    this.redTaskId = setInterval(() => guarded(() => RedManager.checkNode(), undefined), RED_POINT_INTERVAL);
  }
}

addParts(
  Player,
  hooks,
  routed,
  currencies,
  functionStates,
  gains,
  otherPlayers,
  payments,
  replies,
  scenes,
  tasks,
  testCommands,
);

classes.register('com.Player', Player);
