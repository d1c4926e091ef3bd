/*
 * Joins the table row of each special boss with the player's progress, and derives from both
 * whether the boss is locked, beaten, sweepable or resettable. SpecialBossSysInfo builds the
 * bosses once, and each boss looks back at its isInitialised flag to decide whether a change
 * raises an event. Progress arrives through the setters, while the lock state is recomputed from
 * the current player by updateIsUnlock. The difficulty and its rewards aren't stored: they are
 * worked out from the player's highest power on each access.
 */
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { GameLog } from '#platform/core/log';
import { BagItems } from '#player/bag/BagItems';
import { exposeFields } from '#player/fields';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { VipManager } from '#player/vip/VipManager';
import type { TrialBossData, TrialBossLevel } from './tables';

/**
 * Types the getters that exposeFields adds at run time. Required fits because that call lists a
 * default for each optional column. The class handles id and datas itself.
 */
type Row = Required<Omit<TrialBossData, 'id' | 'datas'>>;
export interface SpecialBossInfo extends Readonly<Row> {}

/** IDs of the game features that unlock the bosses, by the type of the boss. */
const FUNCTIONS: Readonly<Record<number, number>> = { 1: 62_031, 2: 62_032, 3: 62_033, 4: 62_034, 5: 62_035 };

/** Special boss, with its conditions, its difficulties and the player's progress. */
export class SpecialBossInfo {
  // Types of bosses. Unused in this project, but kept for extensions.
  static readonly TYPE_NORMAL = 1;
  static readonly TYPE_AWAKE = 2;
  static readonly TYPE_TOWER = 3;
  static readonly TYPE_SOUL = 4;
  static readonly TYPE_VIP = 5;

  static readonly DAYTIMES_LIMIT = 1;

  readonly maxStarNum: number;
  #isUnlock = false;
  #level = 0;
  #times = 0;
  #dayTimes = 0;

  constructor(
    private readonly row: TrialBossData,
    private readonly sysInfo: { readonly isInitialised: boolean },
  ) {
    // The extra 0 covers a boss without difficulties, for which Math.max would otherwise return
    // -Infinity. Stars of 1, 3 and 5 give 5.
    this.maxStarNum = Math.max(0, ...row.datas.map(({ starDifficulty = 0 }) => starDifficulty));
    // The store isn't initialised while it builds its bosses, so this first check raises no event.
    this.updateIsUnlock();
  }

  static {
    // row is private, so the accessor for it has to be written inside the class body.
    exposeFields(SpecialBossInfo, ({ row }) => row, {
      bossName: '',
      headPicId: '',
      bossPic: '',
      type: 0,
      levelLimit: 1,
      planLvLimit: 0,
      towerNum: 0,
      soulLvLimit: 0,
      svipLimit: 0,
      monthCard: false,
      resetItem: 0,
      itemNum: 0,
    });
  }

  get id(): number {
    return this.row.id;
  }

  get funcId(): number | undefined {
    return FUNCTIONS[this.type];
  }

  // State

  #tell(
    code:
      | typeof Events.specialBossLockChanged
      | typeof Events.specialBossPassed
      | typeof Events.specialBossFought,
  ): void {
    // Before the first list has arrived, changes stay silent. The views then get
    // specialBossesKnown once for all of them.
    if (this.sysInfo.isInitialised) App.dispatch(code, { id: this.id });
  }

  get isUnlock(): boolean {
    return this.#isUnlock;
  }

  /** Highest difficulty that the player has passed. 0 for none. */
  get level(): number {
    return this.#level;
  }
  set level(value: number) {
    // Skips NaN and unchanged values, so a repeated list from the server raises events only for
    // real changes.
    if (!Number.isFinite(value) || value === this.#level) return;
    this.#level = value;
    this.#tell(Events.specialBossPassed);
  }

  /** Number of all victories and sweeps. Unused in this project, but kept for extensions. */
  get times(): number {
    return this.#times;
  }
  set times(value: number) {
    if (!Number.isFinite(value) || value === this.#times) return;
    this.#times = value;
    this.#tell(Events.specialBossFought);
  }

  get dayTimes(): number {
    return this.#dayTimes;
  }
  set dayTimes(value: number) {
    if (!Number.isFinite(value) || value === this.#dayTimes) return;
    this.#dayTimes = value;
    this.#tell(Events.specialBossFought);
  }

  get isKilled(): boolean {
    return this.dayTimes >= SpecialBossInfo.DAYTIMES_LIMIT;
  }

  get isCanSweep(): boolean {
    return this.level >= 1;
  }

  get isCanChallenge(): boolean {
    return this.isUnlock && !this.isKilled;
  }

  get isCanReset(): boolean {
    // Without a bag the player holds 0 items, which is enough only if the reset costs nothing.
    const held = BagItems.in?.getItemNumByItemId(this.resetItem) ?? 0;
    return this.isKilled && held >= this.itemNum;
  }

  // Conditions

  /**
   * Returns the conditions that the player doesn't meet yet. Each function returns the text of one condition.
   */
  #unmet(): (() => string)[] {
    // Without a player each value is 0, so a boss with the default levelLimit of 1 stays locked.
    const { level = 0, maxTowerId = 0, vipLevel = 0, cutSoulLv = 0, monthCard_m = 0 } = Player.in ?? {};
    // A limit of 0 means no condition, and the lookup is skipped. A plan that can't be found
    // counts as met too.
    const plan = this.planLvLimit ? use('Plan')?.getPlanDataByPlanId(this.planLvLimit) : undefined;
    // soulLvLimit is an ID, so it is turned into a level before the comparison with cutSoulLv. An
    // ID without a level gives 0, which is met.
    const soulLv = this.soulLvLimit ? (use('DemonSlay')?.getLevelById(this.soulLvLimit) ?? 0) : 0;
    const text = (number: number, ...values: unknown[]) =>
      Msg.getPHE(`special_boss_condition_${number}`, ...values);
    // Each test runs at once, but its text is built only on demand. This keeps updateIsUnlock free
    // of message and table lookups for texts that nobody reads.
    const conditions: readonly (readonly [isMet: boolean, text: () => string])[] = [
      [level >= this.levelLimit, () => text(1, this.levelLimit)],
      [!plan || plan.state > 0, () => text(2, plan?.name)],
      [
        maxTowerId >= this.towerNum,
        () => {
          // towerNum is an ID of TowerData, while the text names the layer and the floor.
          const { layer, floor } = Data.getItem('TowerData', this.towerNum) ?? {};
          return text(3, layer, floor);
        },
      ],
      [cutSoulLv >= soulLv, () => text(4, soulLv)],
      [
        vipLevel >= this.svipLimit,
        () => {
          const vip = VipManager.instance;
          return `${vip?.isShowSvip(this.svipLimit) ? 'SVIP' : 'VIP'}${vip?.getShowLevel(this.svipLimit)}`;
        },
      ],
      [!this.monthCard || 1000 * monthCard_m > DateUtils.serverNow, () => text(6)],
    ];
    // flatMap drops the empty array of a met condition and keeps a function as one element, so the
    // order of the list above is preserved.
    return conditions.flatMap(([isMet, words]) => (isMet ? [] : words));
  }

  updateIsUnlock(): void {
    // The texts aren't called here, only counted. A single unmet condition locks the boss.
    const isUnlock = !this.#unmet().length;
    if (isUnlock === this.#isUnlock) return;
    this.#isUnlock = isUnlock;
    this.#tell(Events.specialBossLockChanged);
  }

  get_conditionStr(): string {
    const unmet = this.#unmet().map(words => words());
    // Message 5 is the frame around the joined conditions, which is why the condition texts skip
    // from 4 to 6.
    return Msg.getPHE('special_boss_condition_5', unmet.join(Msg.getContent('common_and')));
  }

  // Difficulty and its rewards

  /**
   * Returns the difficulty of the next fight, from 1. It depends on the highest power that the player has
   * ever had.
   */
  get_levelInChallenge(): number {
    const power = Player.in?.maxAbility ?? 0;
    // Finds the first row that is too hard, so PowerLimit must rise along datas. With limits of 0,
    // 1000 and 5000, a power of 3000 gives index 2, which is also the position from 1 of the row
    // before it. A power of 9000 finds nothing and gives the length, 3. A power below the first
    // limit gives 0, which is raised to 1.
    const beyond = this.row.datas.findIndex(({ PowerLimit = 0 }) => PowerLimit > power);
    return Math.max(1, beyond < 0 ? this.row.datas.length : beyond);
  }

  get current(): TrialBossLevel | undefined {
    return this.row.datas[this.get_levelInChallenge() - 1];
  }

  /** Next difficulty. Undefined if the player already fights at the highest one. */
  get next(): TrialBossLevel | undefined {
    // A position from 1 is also the index of the following row: at difficulty 2 of 3 this reads
    // index 2, the third row. At difficulty 3 it reads past the end.
    return this.row.datas[this.get_levelInChallenge()];
  }

  #dropOf(level: TrialBossLevel | undefined): ItemLike[] {
    // Day 1 reads index 0. With three entries in passDropId, day 4 reads index 3, finds nothing
    // and falls back to dropId. An entry of 0 isn't replaced, and gives no items.
    const dropId = level?.passDropId?.[NewFunction.openServerDay() - 1] ?? level?.dropId ?? 0;
    return dropId ? DropGroupUtils.getAllDropItems(dropId) : [];
  }

  get currentDrops(): ItemLike[] {
    return this.#dropOf(this.current);
  }

  get nextDrops(): ItemLike[] {
    return this.#dropOf(this.next);
  }

  get firstDrops(): ItemLike[] {
    const { firstDropId } = this.current ?? {};
    return firstDropId ? DropGroupUtils.getAllDropItems(firstDropId) : [];
  }
}

/** Stores all special bosses. */
export class SpecialBossSysInfo {
  readonly bosses = new Map<number, SpecialBossInfo>();
  readonly #byType = new Map<number, SpecialBossInfo[]>();
  #isInitialised = false;

  constructor() {
    // Sorts a copy, because sort would reorder the shared table. The order by ID carries over to
    // the lists by type, and so to the cells of a tab.
    const rows = [...Data.getData('TrialBossData')].sort((a, b) => a.id - b.id);
    for (const row of rows) {
      const boss = new SpecialBossInfo(row, this);
      this.bosses.set(boss.id, boss);
      this.#byType.set(boss.type, [...(this.#byType.get(boss.type) ?? []), boss]);
    }
  }

  /** True once the server has sent the first list of bosses. */
  get isInitialised(): boolean {
    return this.#isInitialised;
  }

  initialise(): void {
    // Later lists from the server don't repeat the event. Their changes are reported by the
    // setters.
    if (this.#isInitialised) return;
    this.#isInitialised = true;
    App.dispatch(Events.specialBossesKnown);
  }

  getBosses(type: number): readonly SpecialBossInfo[] {
    const found = this.#byType.get(type);
    if (!found) GameLog.warning(`SpecialBossSysInfo has no bosses of type ${type}`);
    return found ?? [];
  }

  /**
   * An arrow function keeps its this when it is handed over as a callback. The red tips come last
   * because their checks read the new lock states.
   */
  readonly updateBossIsUnlock = () => {
    for (const boss of this.bosses.values()) boss.updateIsUnlock();
    use('SpecialBossCon')?.triggerRedTip();
  };
}

classes.register('com.SpecialBossInfo', SpecialBossInfo);
classes.register('com.SpecialBossSysInfo', SpecialBossSysInfo);
/**
 * Ties each event to its data, so that the dispatches here and the handler in the view are checked
 * against the same types.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.specialBossesKnown]: undefined;
    [Events.specialBossLockChanged]: { id: number };
    [Events.specialBossPassed]: { id: number };
    [Events.specialBossFought]: { id: number };
  }
}
