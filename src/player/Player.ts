import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { App } from '#platform/core/App';
import { addParts } from '#platform/core/addParts';
import { classes, expected, use } from '#platform/core/classes';
import { guarded } from '#platform/core/log';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { Props as Replicated } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import type { Remote } from '#platform/core/remote/Mailbox';
import { Agent } from '#scene/agents/Agent';
import { followDays } from '#ui/newDay';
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

const RED_POINT_MS = 500;
/** Kinds of VIP rights: so many more resets of the guild's tasks. */
const KILL_RESETS = 15;
const PICK_RESETS = 14;
/** The kind of activity that ranks players. */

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
 * The player at this device. He holds the features of the game, and hands them what the server says. A file of its
 * own has each group of his operations; they are put together at the end of this one. Features add theirs by themselves.
 */
export class Player extends Agent {
  /** From the making of a player to his end. After a reconnection it is another one. */
  static in: Player | undefined = undefined;

  declare readonly hall: Remote<'Player', 'hall'>;
  declare props: Props;

  /** Milliseconds; absent until the server sends them. */
  openServerTime: number | undefined = undefined;
  combineServerTime: number | undefined = undefined;

  // Changes that wait to be told; see currencies.ts and gains.ts.
  _currencyQueues: CurrencyChange[] = [];
  readonly _currencyMap = new Map<number, CurrencyChange>();
  _currencyTimeId = 0;
  _propItems: AttributeGain[] = [];
  _timeId = 0;
  /** What he comes with is no gain to be shown. */
  hasArrived = false;

  // Other players, by role id or by name.
  readonly otherPlayerInfo = new Map<number, OtherPlayer>();
  readonly otherNameInfo = new Map<string, OtherPlayer>();
  readonly otherInfo = new Map<string, { name: string; data: readonly any[] }>();
  readonly resultCallbackMap = new Map<number | string, Question>();

  // His own attributes, as the server works them out.
  readonly _serverPropList = new Map<string, PropertyDetail>();
  readonly _serverTotalSlotDic = new Map<string, number>();

  private redTaskId: ReturnType<typeof setInterval> | undefined = undefined;

  constructor() {
    super();
    Player.in = this;
  }

  /** Not used by the client itself. */
  get serverPropList(): ReadonlyMap<string, PropertyDetail> {
    return this._serverPropList;
  }
  /** Not used by the client itself. */
  get serverTotalSlotDic(): ReadonlyMap<string, number> {
    return this._serverTotalSlotDic;
  }

  /** His power as the client works it out; `ability` is the server's. */
  get clientAbility(): number {
    return this.props.gv('ability');
  }

  get remainPartyKillResetNum(): number {
    return this.vipRight(KILL_RESETS) - this.partyKillResetNum;
  }
  get remainPartyPickResetNum(): number {
    return this.vipRight(PICK_RESETS) - this.partyPickResetNum;
  }

  override onCreate(): void {
    const login = use('Login');
    if (login) {
      login.hasLoginSucc = true;
      login.isAutoLogin = false;
    }
    CronTriggerUtils.initialize();
    followDays();
    this.props = GameService.createGameCom(Props, this, true, true);
    this.props.initProps();
    super.onCreate();

    this.addHero(this);
    this.hall.reqEncounterAward();
    login?.closeLastUI();
    use('UI')?.openUI('HomeView');
    this.addOnceTimer(App.isWxGame ? 3 : 1, () => {
      this.hasArrived = true;
      use('UI')?.openUI('MainView');
    });
    this.addOnceTimer(6, this.watchRedPoints);
    if (App.isWxGameOrQQGame) use('GameStatic')?.openAutoGC();
    use('PlatformUtils')?.reportUserInfo();
    use('PlatformUtils')?.checkVipSDK();
    App.addL(App.APPEVENT_PAUSE, this.onPause, this);
    App.addL(App.APPEVENT_RESUME, this.onResume, this);
    expected.all = true;
  }

  /** All features exist before the first of them begins, since they ask one another. */
  protected override createModule(): void {
    super.createModule();
    use('RedManager')?.init();
    // One that can't be made must not take the others with it.
    const make = (type: new () => PlayerCom) =>
      guarded(() => GameService.createGameCom(type, this), undefined);
    for (const [field, name] of Object.entries(COMPONENTS)) {
      const type = classes.find<any>(name);
      if (type) Object.assign(this, { [field]: make(type) });
    }
    for (const type of furtherFeatures()) make(type);
  }

  /** Most calls of the server are for one feature, which has an operation of that name. */
  override receive(name: string, args: readonly unknown[]): void {
    if (name in this) super.receive(name, args);
    else for (const com of this.coms) call(com, name, args);
  }

  /** All features that give attributes give them to the hero: to the player himself, or to a unit of his. */
  addHero(hero: Hero | null | undefined): void {
    for (const com of this.coms) call(com, 'addHero', [hero]);
  }

  delHero(hero: Hero | null | undefined): void {
    for (const com of this.coms) call(com, 'delHero', [hero]);
  }

  override onPropChange(name: string, old: unknown): void {
    super.onPropChange(name, old);
    use('RedManager')?.onPropChange(name, old);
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

  private vipRight(kind: number): number {
    return this._vipManager?.getVipAddCount(kind, this.vipLevel) ?? 0;
  }

  private watchRedPoints(): void {
    this.redTaskId = setInterval(
      () => guarded(() => use('RedManager')?.checkNode(), undefined),
      RED_POINT_MS,
    );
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
