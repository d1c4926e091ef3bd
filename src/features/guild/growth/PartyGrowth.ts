/*
 * Keeps the player's side of guild growth: requests are checked here and sent through
 * `owner.hall`, and the matching `on...` methods take in what the server sends back.
 * `initPartyCfg` has to run before lookups find anything, because the lists and maps start empty.
 * The player's own progress is read from `#player` and the guild's from `partyInfo`; either can be
 * missing, so reads fall back to defaults such as 0. Red checks reuse the conditions of the
 * requests. Skill and activity attributes reach the heroes through two `GivenAtts`, which must be
 * replaced after a level changes.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Item, type ItemLike } from '#data/items';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom, isRefused, refuses } from '#player/growth/GrowthCom';
import type { Hero } from '#player/HeroCom';
import type { RedCheck } from '#player/PlayerCom';
import { pay } from '#ui/common/pay';
import { UI } from '#ui/UI';
import type { PartyInfo, PlayerPartyInfo } from '../hall/records';
import type { partyGrowthCalls } from './calls';
import {
  PartyActivityLevelData,
  PartyActivityRewardData,
  PartyDonateInfo,
  PartySacrificeLog,
  PartySkillInfo,
  PartyTaskData,
} from './records';

declare module '#platform/core/App' {
  interface AppEvents {
    /** The answer about a skill. */
    c393: { skillId: number; result: number };
    /** The log of offerings has come; what the guild or a member gave has changed. */
    c402: undefined;
    c403: undefined;
    /** One of the day's tasks was done; all have come. */
    c404: { taskId: number };
    c405: undefined;
  }
}

const CONTRIBUTION = 6;
const EXPERIENCE_ITEM = 24;
const DONATION_ITEMS = 21;

/**
 * Sorts a copy, so the stored list keeps its order. With `sortId` 1, 0, 0 for the IDs 1, 3, 2, the
 * result is 2, 3, 1: the state decides first and the ID breaks ties.
 */
const sortedByState = <T extends { readonly sortId: number; readonly id: number }>(records: readonly T[]) =>
  [...records].sort((a, b) => a.sortId - b.sortId || a.id - b.id);

/**
 * If two records share an ID, the later one wins.
 */
const byId = <T extends { readonly id: number }>(records: readonly T[]) =>
  new Map(records.map(record => [record.id, record]));

/**
 * What a member builds up through his guild: skills, activity, offerings. The first two give attributes to all
 * heroes while he belongs to one.
 */
export abstract class PartyGrowth extends GrowthCom implements Handles<typeof partyGrowthCalls> {
  /**
   * Undefined as long as no guild data is set. Skill checks then see a maximum level of 0 and
   * refuse every skill.
   */
  partyInfo: PartyInfo | undefined = undefined;
  protected readonly _partyMembers = new Map<number, PlayerPartyInfo>();

  protected override readonly funcId = 72_020;
  /**
   * The checks are arrow functions, so they read the state when they are called, not when this
   * list is built.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [20_504, () => this.checkPartyApplyRedTip()],
    [20_507, () => this.checkPartySacrificeRedTip()],
    [20_508, box => this.checkPartySacrificeBoxRedTip(box)],
    [20_510, () => this.checkPartySkillIdRedTip()],
    [20_513, () => this.checkPartyActivityLevelRedTip()],
    [20_514, () => this.checkPartyActivityRewardRedTip()],
    [20_522, () => this.checkPartyDonateRedTip()],
  ];
  /**
   * Attributes are kept per skill ID, so one skill can be replaced without touching those of the
   * others.
   */
  private readonly _partySkillAtts = new GivenAtts<{ readonly props: Prop[] }>(this, {
    props: 'Pty_skId_{0}_{1}',
  });
  private readonly _partyActiveAtts = new GivenAtts<{ readonly baseAtts: Prop[] }>(this, {
    baseAtts: 'Pty_act_{0}',
  });
  protected override readonly given = [this._partySkillAtts, this._partyActiveAtts];

  protected _partySkillList = new Map<number, PartySkillInfo>();
  private _partyActiveLvDatas: readonly PartyActivityLevelData[] = [];
  /**
   * Built from the list above it, so the order of these fields matters. A map doesn't follow its
   * list: whoever replaces the list must rebuild the map too, as `initPartyCfg` does.
   */
  private _partyActiveLvMap = byId(this._partyActiveLvDatas);
  private _partyActiveRewardDatas: readonly PartyActivityRewardData[] = [];
  private _partyActiveRewardMap = byId(this._partyActiveRewardDatas);
  private _partyTaskDatas: readonly PartyTaskData[] = [];
  private _partyTaskMap = byId(this._partyTaskDatas);
  /** By the kind of money. */
  donateInfo = new Map<number, PartyDonateInfo>();
  /** The latest first. */
  sacrificeLogs: PartySacrificeLog[] = [];

  abstract checkPartyApplyRedTip(): boolean;

  /**
   * Builds fresh records from the tables, so levels and task counts return to their starting
   * values: level 1 for skills and 0 completions for tasks.
   */
  protected initPartyCfg(): void {
    this._partySkillList = new Map(
      Data.getData('PartySkillData').map(({ id }) => [id, new PartySkillInfo(id)]),
    );
    const { ingot, bindIngot, money } = Data.getSystemParam('PARTY_DONATE') ?? {};
    // The position gives the key: 1 for `ingot`, 2 for `bindIngot`, 3 for `money`. These are the
    // kinds that `sacrificeGod` sends, so the order must not change. A missing option still gets
    // an entry, but one without fields.
    this.donateInfo = new Map(
      [ingot, bindIngot, money].map((option, index) => [index + 1, new PartyDonateInfo(option)]),
    );
    this._partyActiveLvDatas = Data.getData('PartyActiveLevelData').map(
      row => new PartyActivityLevelData(row),
    );
    this._partyActiveLvMap = byId(this._partyActiveLvDatas);
    this._partyActiveRewardDatas = Data.getData('PartyDayActiveRewardData').map(
      row => new PartyActivityRewardData(row),
    );
    this._partyActiveRewardMap = byId(this._partyActiveRewardDatas);
    this._partyTaskDatas = Data.getData('PartyTaskData').map(row => new PartyTaskData(row));
    this._partyTaskMap = byId(this._partyTaskDatas);
  }

  // Skills

  getPartySkillList(): PartySkillInfo[] {
    return [...this._partySkillList.values()].sort((a, b) => a.skillId - b.skillId);
  }

  getPartySkillInfoById(id: number): PartySkillInfo | undefined {
    return this._partySkillList.get(id);
  }

  /**
   * Adds up equal attributes of different skills: 10 and 5 under one name become a single entry of
   * 15. A skill without data for its level adds nothing.
   */
  getAllSkillAtts(): Prop[] {
    const sums = new Map<string, number>();
    for (const { name, value } of this.getPartySkillList().flatMap(({ props }) => props ?? []))
      sums.set(name, (sums.get(name) ?? 0) + value);
    return Array.from(sums, ([name, value]) => ({ name, value }));
  }

  getSkillAbility(): number {
    return AbilityUtils.calculateAttListAbility(this.getAllSkillAtts());
  }

  /**
   * Skills keep their levels in the list even without a guild, so the guild is checked first.
   * Otherwise the sum would be at least the starting level 1 of each skill.
   */
  getPartySkillTotalLevel(): number {
    if (this.owner.partyId <= 0) return 0;
    return this.getPartySkillList().reduce((sum, { level }) => sum + level, 0);
  }

  isPartySkillCanLearn(): boolean {
    return this.getPartySkillList().some(skill => !this.#whyNotLearn(skill));
  }

  /** A message that says why a skill can't be raised. */
  #whyNotLearn(skill: PartySkillInfo): string | undefined {
    // Levels count from 1, and the price of the next level stands in the row of the current one.
    // At level 3, `now` is the third row and its `cost` pays for level 4.
    const now = skill.getLvData(skill.level);
    // The guild's limit comes before the end of the table. With `maxSkillLv` 5, a skill at level 5
    // gives this message even if the table has ten rows; with `maxSkillLv` 12, a skill at level 10
    // gets the next one.
    if (skill.level >= (this.partyInfo?.maxSkillLv ?? 0)) return 'party_skill_cur_max';
    if (!skill.getLvData(skill.level + 1)) return 'party_skill_max';
    if (!now) return 'party_skill_not_exist';
    return this.owner.checkCurrencyEnough(CONTRIBUTION, now.cost) ? undefined : 'party_contri_notenough';
  }

  updatePartySkill(skillId: number): void {
    const skill = this.isOpen() && this.getPartySkillInfoById(skillId);
    if (!skill) return;
    const reason = this.#whyNotLearn(skill);
    // The request carries no ID, because the server raises the skill in `partySkillId`. The
    // `skillId` given here only selects the skill that is checked.
    if (reason) Prompt.msgId(reason);
    else this.owner.hall.updatePartySkill();
  }

  /**
   * A `ret` of 0 means success. The level must be set before the attributes are replaced, since
   * `props` is computed from it. The event goes out after a failure too, so listeners have to look
   * at `result`.
   */
  onUpdatePartySkill(skillId: number, level: number, ret: number): void {
    const skill = this.getPartySkillInfoById(skillId);
    if (!ret && skill) {
      skill.level = level;
      this.updateAllHeroPartySkill(skillId);
    }
    App.dispatch(Events.guildSkillAnswered, { skillId, result: ret });
  }

  // Activity

  get partyTaskDatas(): PartyTaskData[] {
    // Sorted anew on each read, because `sortId` changes as soon as a task reaches its maximum.
    return sortedByState(this._partyTaskDatas);
  }
  getPartyTaskData(id: number): PartyTaskData | undefined {
    return this._partyTaskMap.get(id);
  }
  resetPartyActiveTask(): void {
    for (const task of this._partyTaskDatas) task.reset();
  }

  get partyActiveRewardDatas(): PartyActivityRewardData[] {
    return sortedByState(this._partyActiveRewardDatas);
  }
  getActivityRewardData(id: number): PartyActivityRewardData | undefined {
    return this._partyActiveRewardMap.get(id);
  }

  get partyActiveLvDatas(): PartyActivityLevelData[] {
    return [...this._partyActiveLvDatas].sort((a, b) => a.id - b.id);
  }
  getActivityLevelData(level: number): PartyActivityLevelData | undefined {
    return this._partyActiveLvMap.get(level);
  }

  get activePropList(): Prop[] {
    return this.getActivityLevelData(this.#player?.partyActivityLevel ?? 0)?.getCurLevelAtts() ?? [];
  }

  /**
   * True also when the current level has no row, so a caller that must not go beyond the last
   * level has to test that itself. With `needActiveNum` 100, an activity of 99 lacks and 100 is
   * enough. Red checks pass false to keep the message from appearing.
   */
  checkUpdateActivityLevel(prompt = true): boolean {
    const level = this.getActivityLevelData(this.#player?.partyActivityLevel ?? 0);
    const lacks = !!level && (this.#player?.partyActivity ?? 0) < level.needActiveNum;
    if (lacks && prompt) Prompt.msgId('party_active_no_enough');
    return !lacks;
  }

  /**
   * `partyDayActivityGrade` is the highest claimed ID. With grade 1, an activity of 60 and rewards
   * 1, 2, 3 at 30, 60, 90, reward 1 is claimed and 3 is out of reach, but 2 makes this true.
   */
  checkPartyActivityAward(): boolean {
    const { partyDayActivity = 0, partyDayActivityGrade = 0 } = this.#player ?? {};
    return this._partyActiveRewardDatas.some(
      ({ id, needActiveNum }) => needActiveNum <= partyDayActivity && id > partyDayActivityGrade,
    );
  }

  updatePartyActivityLevel(): void {
    if (this.isOpen() && this.checkUpdateActivityLevel()) this.owner.hall.updatePartyActivityLevel();
  }

  getPartyDayActivityAward(): void {
    if (this.isOpen()) this.owner.hall.getPartyDayActivityAward();
  }

  onUpdatePartyActivityLevel(ret: number): void {
    isRefused(ret);
  }

  onGetPartyDayActivityAward(ret: number): void {
    isRefused(ret);
  }

  onSyncPartyDayActivityTasks(tasks: readonly Struct<'PartyTaskTimes'>[]): void {
    // The counts are cleared first, so a task that is absent from `tasks` ends at 0 instead of
    // keeping an old count.
    this.resetPartyActiveTask();
    for (const { taskId, times } of tasks) this.getPartyTaskData(taskId)?.synchronize(times);
    App.dispatch(Events.guildTasksKnown);
  }

  onCompletePartyTask(taskId: number, times: number, _activity?: number): void {
    const task = this.getPartyTaskData(taskId);
    // The setter caps the count: 6 completions with `maxNUM` 5 are stored as 5. An unknown task is
    // skipped, but the event is still sent.
    if (task) task.times = times;
    App.dispatch(Events.guildTaskDone, { taskId });
  }

  // The two tasks of the guild's city

  getMapRewards(taskId: number): ItemLike[] {
    const row = this.partyInfo?.partyCfg;
    const isKill = taskId === Data.getSystemParam('PARTY_KILL_TASK_ID');
    if (!row || !(isKill || taskId === Data.getSystemParam('PARTY_PICK_TASK_ID'))) return [];
    const [drop, exp] = isKill ? [row.killDropId, row.killExp] : [row.pickDropId, row.pickExp];
    const experience = Item.getItemObject(0, EXPERIENCE_ITEM, exp ?? 0);
    return [...DropGroupUtils.getAllDropItems(drop ?? 0), ...(experience ? [experience] : [])];
  }

  finishPartyTask(taskId: number): void {
    const cost = use('TaskCon')?.getTaskInfo(taskId)?.oneClickCost;
    if (!cost) return;
    // `isOpen` is asked inside the callback, at the moment when the request would go out, rather
    // than before the payment step.
    this.#payMoney(cost, 'party_task_one_finish', 'finishPartyTask', () => {
      if (this.isOpen()) this.owner.hall.finishPartyTask(taskId);
    });
  }

  resetPartyTask(taskId: number): void {
    if (!this.isOpen()) return;
    const task = use('TaskCon')?.getTaskInfo(taskId);
    if (task) {
      const { remainPartyKillResetNum = 0, remainPartyPickResetNum = 0 } = this.#player ?? {};
      const isKill = taskId === Data.getSystemParam('PARTY_KILL_TASK_ID');
      const isPick = taskId === Data.getSystemParam('PARTY_PICK_TASK_ID');
      // Only the two city tasks have a limit. Any other task gets 1, so the test `left <= 0`
      // doesn't stop it.
      const left = isKill ? remainPartyKillResetNum : isPick ? remainPartyPickResetNum : 1;
      const { moneyType = 0, num = 0 } = task.resetCost ?? {};
      // A price of 0, or no price at all, counts as payable without looking at the player's money.
      const canPay = !num || this.owner.checkCurrencyEnough(moneyType, num);
      if (refuses([left <= 0, 'party_task_reset_tip'], [!canPay, 'task_money_not_enough'])) return;
    }
    this.owner.hall.resetPartyTask(taskId);
    UI.in.closeUI('GuildMapResetView');
  }

  // Offerings

  sacrificeGod(kind: number): void {
    if (!this.isOpen()) return;
    if (refuses([(this.#player?.partyDaySacrifice ?? 0) > 0, 'party_sacrifice_god_num'])) return;
    const { partyInfo } = this;
    if (!partyInfo) return;
    // Without a maximum in the guild's row, the limit is infinite and the next check can't refuse.
    const most = partyInfo.partyCfg?.sacrificeMaxTimes ?? Number.POSITIVE_INFINITY;
    if (refuses([partyInfo.sacrificeTimes >= most, 'party_sacrifice_max_times'])) return;
    const { moneyType, num } = this.donateInfo.get(kind) ?? {};
    // An option that isn't configured has no fields, so the method ends here without a message.
    // `num` is compared with undefined because a price of 0 is valid.
    if (!moneyType || num === undefined) return;
    const send = () => this.owner.hall.sacrificeGod(kind);
    if (kind !== 1 && !this.owner.checkCurrencyEnough(moneyType, num))
      Prompt.msgId('party_donation_no_enough', CurrencyConstD.getCurrencyNameByType(moneyType));
    // Ingots may stand in for bound ones.
    else this.#payMoney({ moneyType, num }, 'party_donate_action', 'sacrificeGod', send);
  }

  getPartySacrificeLog(): void {
    if (this.isOpen()) this.owner.hall.getPartySacrificeLog();
  }

  getPartyDaySacrificeAward(): void {
    if (this.isOpen()) this.owner.hall.getPartyDaySacrificeAward();
  }

  onPartySacrificeLog(logs: readonly Struct<'PartySacrificeLog'>[]): void {
    // `map` makes a new array, so sorting in place leaves the received `logs` as they were.
    this.sacrificeLogs = logs.map(log => new PartySacrificeLog(log)).sort((a, b) => b.time - a.time);
    App.dispatch(Events.offeringsKnown);
  }

  onSacrificeGod(_kind: number, ret: number): void {
    isRefused(ret);
  }

  onPartySacrifice(
    rid: number,
    donate: number,
    _donateToday: number,
    sacrifice: number,
    sacrificeTimes: number,
  ): void {
    // The values are new totals, so they replace the old ones instead of being added.
    if (this.partyInfo) Object.assign(this.partyInfo, { sacrifice, sacrificeTimes });
    // The message doesn't contain the log entry itself, so the whole log is requested again.
    // `onAddPartyDonate` then updates the member and sends the event for both changes.
    this.getPartySacrificeLog();
    this.onAddPartyDonate(rid, donate);
  }

  onAddPartyDonate(rid: number, donate: number, _donateToday?: number): void {
    const member = this._partyMembers.get(rid);
    // A `rid` that isn't among the known members changes nothing, yet listeners are still told,
    // which `onPartySacrifice` relies on.
    if (member) member.donate = donate;
    App.dispatch(Events.offeringsChanged);
  }

  onGetPartyDaySacrificeAward(ret: number): void {
    // After a refusal the view stays open.
    if (!ret) UI.in.closeUI('GuildSacrificeRewardView');
  }

  // Red points

  /** Members alone have something to do. */
  protected get mayAct(): boolean {
    return this.isOpen(false) && this.owner.partyId > 0;
  }

  checkPartySacrificeRedTip(): boolean {
    return this.mayAct && (this.#player?.partyDaySacrifice ?? 0) <= 0;
  }

  /**
   * Boxes are claimed in order, so only the one after the last claimed box can light up: with
   * grade 2, that is box 3. `box` counts from 1 and the list from 0. Without a configured value,
   * `need` is undefined, `Number` gives NaN and the comparison is false.
   */
  checkPartySacrificeBoxRedTip(box: number): boolean {
    const need = this.partyInfo?.partyCfg?.reward?.[box - 1]?.value;
    const isNext = (this.#player?.partyDaySacrificeGrade ?? 0) + 1 === box;
    return this.mayAct && isNext && Number(need) <= (this.partyInfo?.sacrifice ?? 0);
  }

  checkPartySkillIdRedTip(): boolean {
    // Looks only at the skill that the server would raise next, while `isPartySkillCanLearn` goes
    // through all of them.
    const skill = this.getPartySkillInfoById(this.#player?.partySkillId ?? 0);
    return this.mayAct && !!skill && !this.#whyNotLearn(skill);
  }

  /** At the highest level there is nothing left to raise. */
  checkPartyActivityLevelRedTip(): boolean {
    const isTop = !this.getActivityLevelData((this.#player?.partyActivityLevel ?? 0) + 1);
    return this.mayAct && !isTop && this.checkUpdateActivityLevel(false);
  }

  checkPartyActivityRewardRedTip(): boolean {
    return this.mayAct && this.checkPartyActivityAward();
  }

  checkPartyDonateRedTip(): boolean {
    // Depends on the guild and the bag alone, not on `mayAct`. A missing bag counts as an empty
    // one.
    return this.owner.partyId > 0 && !!use('BagItems')?.getItemsBySubType(DONATION_ITEMS).length;
  }

  // What heroes get

  override addProps(hero: Hero): void {
    // Attributes depend on membership, so without a guild nothing is added to the hero, whatever
    // levels are stored.
    if (this.owner.partyId > 0) super.addProps(hero);
  }

  override onPropsAdd(): void {
    for (const skill of this._partySkillList.values())
      this._partySkillAtts.keep(this.#skillAtts(skill), skill.skillId);
    this._partyActiveAtts.keep(this.#activityAtts());
  }

  /**
   * Call this after the new level is stored. An unknown skill or one without attributes passes
   * undefined to `replace`.
   */
  updateAllHeroPartySkill(skillId: number): void {
    this._partySkillAtts.replace(this.#skillAtts(this.getPartySkillInfoById(skillId)), skillId);
  }

  /**
   * Reads the level from `#player`, so `partyActivityLevel` must already have its new value.
   */
  updateActivityLevel(): void {
    this._partyActiveAtts.replace(this.#activityAtts());
  }

  #skillAtts(skill: PartySkillInfo | undefined) {
    const props = this.isOpen(false) ? skill?.props : undefined;
    return props && { props };
  }

  #activityAtts() {
    return this.isOpen(false) ? { baseAtts: this.activePropList } : undefined;
  }

  get #player() {
    return use('Player');
  }

  #payMoney(
    { moneyType, num }: { readonly moneyType: number; readonly num: number },
    action: string,
    key: string,
    send: () => void,
  ): void {
    pay(this, { currencyArr: { moneyType, num } }, { key, action }, send);
  }

  /**
   * The attributes are withdrawn before the skills they came from are dropped. Afterwards, skill
   * lookups find nothing until `initPartyCfg` fills the list again.
   */
  protected clearGrowth(): void {
    this.onPropsDel();
    this._partySkillList.clear();
    this.sacrificeLogs = [];
  }
}
