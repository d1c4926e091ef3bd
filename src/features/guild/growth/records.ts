import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { type Prop, type PropCfg, PropUtils } from '#data/PropUtils';
import type { Row } from '#data/tables';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { Player } from '#player/Player';
import type { PartySkillLevel, SacrificeOption } from './tables';

const attsOf = (list: readonly PropCfg[] | undefined): Prop[] | undefined =>
  list && PropUtils.getPropsByCfg(list);

/** A skill of the guild. `level` is the player's level of this skill. */
export class PartySkillInfo {
  level = 1;
  #maxLv: number | undefined;

  constructor(readonly skillId: number) {}

  get partySkillCfg(): Row<'PartySkillData'> | undefined {
    return Data.getItem('PartySkillData', this.skillId);
  }
  get name(): string {
    return this.partySkillCfg?.name ?? '';
  }
  get icon(): string {
    return this.partySkillCfg?.icon ?? '';
  }
  get note(): string {
    return this.partySkillCfg?.note ?? '';
  }

  getLvData(lv: number): PartySkillLevel | undefined {
    return this.partySkillCfg?.skill?.[lv - 1];
  }
  get props(): Prop[] | undefined {
    return attsOf(this.getLvData(this.level)?.prop);
  }
  get nextProps(): Prop[] | undefined {
    return attsOf(this.getLvData(this.level + 1)?.prop);
  }

  /** Unused in this project, but kept for extensions. */
  maxLv(): number {
    this.#maxLv ??= Math.max(0, ...(this.partySkillCfg?.skill ?? []).map(({ lv }) => lv));
    return this.#maxLv;
  }
}

/**
 * An activity level with its attributes. `needActiveNum` is the activity that the next level requires. `name` is unused
 * in this project, but kept for extensions.
 */
export class PartyActivityLevelData {
  readonly id: number;
  readonly name: string;
  readonly needActiveNum: number;
  readonly rewardId: number;
  readonly #atts: Prop[];
  #rewards: ItemLike[] | undefined;

  constructor({ id, name, needActiveNum, rewardId, prop }: Row<'PartyActiveLevelData'>) {
    this.id = id;
    this.name = name;
    this.needActiveNum = needActiveNum;
    this.rewardId = rewardId;
    this.#atts = PropUtils.getPropsByCfg(prop);
  }

  get level(): number {
    return this.id;
  }
  getCurLevelAtts(): Prop[] {
    return this.#atts;
  }
  getNextLevelAtts(): Prop[] | undefined {
    return use('Party')
      ?.getActivityLevelData(this.id + 1)
      ?.getCurLevelAtts();
  }
  get rewards(): ItemLike[] {
    this.#rewards ??= DropGroupUtils.getAllDropItems(this.rewardId);
    return this.#rewards;
  }
}

/** Reward for reaching a certain activity on one day. */
export class PartyActivityRewardData {
  readonly id: number;
  readonly needActiveNum: number;
  readonly reward: number;
  #rewards: ItemLike[] | undefined;

  constructor({ id, needActiveNum, reward }: Row<'PartyDayActiveRewardData'>) {
    this.id = id;
    this.needActiveNum = needActiveNum;
    this.reward = reward;
  }

  /** Sort key: 1 for claimed rewards, which come last, and 0 for others. */
  get sortId(): number {
    return (Player.in?.partyDayActivityGrade ?? 0) >= this.id ? 1 : 0;
  }
  get rewards(): ItemLike[] {
    this.#rewards ??= DropGroupUtils.getAllDropItems(this.reward);
    return this.#rewards;
  }
  get activeRewardName(): string {
    return Msg.getPHE('party_active_reward_msg', this.needActiveNum);
  }
}

/**
 * Daily task that increases the player's activity in the guild. `taskDesc` and `taskType` are unused in this project,
 * but kept for extensions.
 */
export class PartyTaskData {
  readonly id: number;
  readonly name: string;
  readonly taskDesc: string;
  readonly activeNum: number;
  readonly maxNUM: number;
  readonly taskType: number | undefined;
  readonly textLink: number | undefined;
  readonly textLinkParam: string | undefined;
  readonly textLinkClose: readonly string[] | undefined;
  #times = 0;

  constructor(row: Row<'PartyTaskData'>) {
    this.id = row.id;
    this.name = row.name;
    this.taskDesc = row.taskDesc;
    this.activeNum = row.activeNum;
    this.maxNUM = row.maxNUM;
    this.taskType = row.taskType;
    this.textLink = row.textLink;
    this.textLinkParam = row.textLinkParam;
    this.textLinkClose = row.textLinkClose;
  }

  get times(): number {
    return this.#times;
  }
  set times(times: number) {
    this.#times = Math.min(times, this.maxNUM);
  }
  /** Sets how often the player has done the task, as sent by the server. The maximum `maxNUM` isn't applied. */
  synchronize(times: number): void {
    this.#times = times;
  }
  reset(): void {
    this.#times = 0;
  }

  /** Sort key: 1 for tasks that are finished today, which come last, and 0 for others. */
  get sortId(): number {
    return this.#times >= this.maxNUM ? 1 : 0;
  }
}

/**
 * Kind of offering, with its price, and the gains for the player and the guild. Without `option`, it has no fields.
 * `onceMax` is unused in this project, but kept for extensions.
 */
export class PartyDonateInfo {
  declare readonly moneyType: number;
  declare readonly num: number;
  declare readonly exp: number;
  declare readonly contri: number;
  declare readonly sacrifice: number;
  declare readonly onceMax: number;

  constructor(option?: SacrificeOption) {
    if (!option) return;
    const { moneyType = 0, num = 0, exp = 0, contri = 0, sacrifice = 0, onceMax = 0 } = option;
    this.moneyType = moneyType;
    this.num = num;
    this.exp = exp;
    this.contri = contri;
    this.sacrifice = sacrifice;
    this.onceMax = onceMax;
  }
}

/** IDs of the items that stand for offerings in the log, by the type of the money. */
const OFFERINGS: Readonly<Record<number, number>> = { 1: 303, 2: 302, 3: 301 };

/** An offering in the log. `rid` is unused in this project, but kept for extensions. */
export class PartySacrificeLog {
  time = 0;
  rid = 0;
  name = '';
  /** Type of the money that was offered. */
  type = 0;

  constructor(log?: Struct<'PartySacrificeLog'>) {
    if (log) {
      this.time = log.time;
      this.rid = log.rid;
      this.name = log.name;
      this.type = log.type;
    }
  }

  get timeStr(): string {
    return DateUtils.formatDigit(DateUtils.getRelativeDate(1000 * this.time));
  }
  get itemName(): string {
    return Data.getItem('ItemData', OFFERINGS[this.type])?.name ?? '';
  }
}

classes.register('com.PartySkillInfo', PartySkillInfo);
classes.register('com.PartyActivityLevelData', PartyActivityLevelData);
classes.register('com.PartyActivityRewardData', PartyActivityRewardData);
classes.register('com.PartyTaskData', PartyTaskData);
classes.register('com.PartyDonateInfo', PartyDonateInfo);
classes.register('com.PartySacrificeLog', PartySacrificeLog);
