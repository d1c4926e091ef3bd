import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { CronUtils } from '#data/CronUtils';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { refuses } from '#framework/prompts/refusals';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';
import { Player } from '#player/Player';
import { colored } from '#ui/common/texts';
import { UI } from '#ui/UI';
import { Party } from '../hall/Party';
import type { GuildBoss } from './tables';

const SHOWN_RANKS = 3;
/** Seconds that the client waits after the fights have opened or closed, until the server has the new data. */
const DELAY = 5;

/** Tier of the guild's total damage, with its reward. `dropId` is 0 if the tier doesn't exist. */
export interface Tier {
  readonly dropId: number;
  readonly level: number | string;
  readonly name: string;
}
const EMPTY: Tier = { dropId: 0, level: '', name: '' };

/** Player in the damage ranking. An empty place is an object without fields. */
export interface BeastRank {
  readonly rid?: number;
  readonly name?: string;
  readonly hurt?: number;
  readonly allRank?: number;
}

interface DamageReward {
  readonly curDropInfo: Tier;
  readonly nextDropInfo: Tier;
  /** Damage that the next tier requires. If all tiers are reached, the damage that the last tier required. */
  readonly nextDamage: number;
}

/** The player's place in the ranking, and the damage of the whole guild. */
interface Summary extends DamageReward {
  readonly rankList: readonly BeastRank[];
  readonly rank: number;
  readonly hurt: number;
  readonly hurtTxt: string;
  readonly totalDamage: number;
  readonly totalDamageText: string;
}

const hurtText = (hurt: number) => Msg.getPHE('party_boss_rank_format', CurrencyConstD.formatMoney(hurt));
const labelOf = ({ name, level }: Tier) => `${name}${level}`;

/** A beast that the members of a guild fight at fixed times. */
export class PartyBossInfo {
  readonly heroResUrl: string;
  readonly allDamageReward: readonly Tier[];
  /** Rewards by place in the damage ranking. `rank` is 0 if several places have the same reward. */
  readonly allRankReward: readonly { readonly rank: number; readonly dropId: number }[];
  // `hp`, `maxHp` and `bossTime` are unused in this project, but kept for extensions.
  hp = 0;
  maxHp = 0;
  bossTime = 0;
  rankList: readonly BeastRank[] = [];
  selfRankInfo: Partial<Summary> = {};
  /** Whether the fights have closed and the client is waiting for the final ranking. */
  needOpenResult = false;

  constructor(readonly config: GuildBoss) {
    const guise = Data.getItem('HeroData', config.heroRes)?.guise;
    const res = guise && Data.getItem('HeroResData', guise)?.res;
    this.heroResUrl = res ? ConstD.getHeroGuiseUrl(res) : '';
    this.allDamageReward = config.datas.map(({ normAward, level, name }) => ({
      dropId: normAward,
      level,
      name,
    }));
    this.allRankReward = this.#ranges.map(({ minNum, maxNum, award }) => ({
      rank: minNum === maxNum ? minNum : 0,
      dropId: award,
    }));
  }

  onCreate(): void {
    const { cycleId } = this.config;
    CronTriggerUtils.registerTriggerCycle(cycleId, this.onCronStart, this.onCronEnd, this, DELAY);
  }

  onDestroy(): void {
    CronTriggerUtils.removeTriggerCycle(this.config.cycleId, this.onCronStart, this.onCronEnd, this);
  }

  get id(): number {
    return this.config.id;
  }
  /** Unused in this project, but kept for extensions. */
  get bossName(): string {
    return this.config.bossName;
  }
  get #ranges() {
    return Data.getItem('RankAwardData', this.config.rankAward)?.datas ?? [];
  }

  get #start(): number {
    const { cycleId } = this.config;
    return Data.getItem('CycleData', cycleId) ? CronUtils.instance.getDefaultStartTime(cycleId) : 0;
  }
  get inCycle(): boolean {
    return this.#start > 0;
  }
  /** Seconds until the fights close. 0 or less if they are closed. */
  get endTime(): number {
    const row = Data.getItem('CycleData', this.config.cycleId);
    return row ? row.duration - Math.floor((DateUtils.serverNow - this.#start) / 1000) : 0;
  }

  onCronStart(): void {
    use('PartyBossManager')?.triggerRedTip();
  }
  onCronEnd(): void {
    this.needOpenResult = true;
    use('PartyBossManager')?.getPartyBossRankList(this.id);
    use('PartyBossManager')?.triggerRedTip();
  }

  checkCanChallenge(prompts = false): boolean {
    const reasons = [
      [!Party.in?.hasParty(), 'party_self_not_in_party'],
      [(Player.in?.partyBossCount ?? 0) <= 0, 'party_boss_count_insufficient'],
      [!this.inCycle, 'party_boss_not_opened'],
    ] as const;
    return !(prompts ? refuses(...reasons) : reasons.some(([holds]) => holds));
  }

  setData({ hp, maxHp, bossTime, rankList }: Partial<Struct<'PartyBossRecord'>>): void {
    this.hp = hp ?? 0;
    this.maxHp = maxHp ?? 0;
    this.bossTime = bossTime ?? 0;
    this.updateRankList(rankList);
  }

  updateState(flag: number): void {
    if (!flag) {
      this.hp = 0;
      return;
    }
    this.hp = this.maxHp;
    this.rankList = [];
    this.selfRankInfo = {};
  }

  updateRankList(text: string | undefined): void {
    const found = text ? StringUtils.parseJson<BeastRank[]>(text) : undefined;
    this.rankList = (Array.isArray(found) ? found : [])
      .filter(Boolean)
      .map(rank => ({ ...rank, name: playerText(rank.name ?? '') }));
    const { rankList } = this;
    const own = rankList.find(({ rid }) => rid && rid === Player.in?.rid);
    const totalDamage = rankList.reduce((sum, { hurt = 0 }) => sum + hurt, 0);
    const reward = this.getDamageRewardInfo(totalDamage);
    this.selfRankInfo = {
      rankList: Array.from({ length: SHOWN_RANKS }, (_, place) => rankList[place] ?? {}),
      rank: own?.allRank ?? 0,
      hurt: own?.hurt ?? 0,
      hurtTxt: hurtText(own?.hurt ?? 0),
      totalDamage,
      totalDamageText: this.#progressText(totalDamage, reward),
      ...reward,
    };
    if (!this.needOpenResult) return;
    this.needOpenResult = false;
    if (!this.selfRankInfo.rank) return;
    UI.in.openUI('GuildBeastResultView', this.id);
    UI.in.closeUI('GuildBeastView');
  }

  /** Returns the tier that the guild has reached with the damage `total`, and the next tier. */
  getDamageRewardInfo(total: number): DamageReward {
    const tiers = [...this.config.datas].sort((a, b) => a.normDamage - b.normDamage);
    const next = tiers.findIndex(({ normDamage }) => total < normDamage);
    const tierAt = (place: number): Tier => {
      const tier = tiers[place];
      return tier ? { dropId: tier.normAward, level: tier.level, name: tier.name } : EMPTY;
    };
    return {
      curDropInfo: tierAt((next < 0 ? tiers.length : next) - 1),
      nextDropInfo: tierAt(next),
      nextDamage: tiers.at(next)?.normDamage ?? 0,
    };
  }

  /**
   * Returns the text about the guild's progress to the next damage tier. The tier's name has the colour of its first
   * reward.
   */
  #progressText(total: number, { curDropInfo, nextDropInfo, nextDamage }: DamageReward): string {
    const isTop = nextDamage <= total;
    const tier = isTop ? curDropInfo : nextDropInfo;
    const [prize] = tier.dropId ? DropGroupUtils.getAllDropItems(tier.dropId) : [];
    const label = prize ? colored(ColorUtils.getColor(prize.quality, false), labelOf(tier)) : labelOf(tier);
    if (isTop) return Msg.getPHE('party_boss_top_reward_text', label);
    return Msg.getPHE('party_boss_reward_text', CurrencyConstD.formatMoney(nextDamage - total), label);
  }

  /** Returns the rewards for the player's current place in the ranking. */
  getRankItems(): ItemLike[] {
    const { rank = 0 } = this.selfRankInfo;
    const range = rank && this.#ranges.findLast(({ minNum, maxNum }) => minNum <= rank && rank <= maxNum);
    return range ? DropGroupUtils.getAllDropItems(range.award) : [];
  }
}

classes.register('com.PartyBossInfo', PartyBossInfo);
