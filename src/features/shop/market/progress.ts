import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';
import { Player } from '#player/Player';
import { VipManager } from '#player/vip/VipManager';

/** A condition that the player must meet to unlock an offer. */
interface Progress {
  /** ID of the message that a locked offer shows. */
  readonly text: string;
  readonly done: () => number;
  /** Returns whether the player meets the condition. Without this function, `done` must be at least `needed`. */
  readonly isMet?: (done: number, needed: number) => boolean;
  /**
   * Returns the values for the placeholders of the message. `amount` is the number that the player needs or has
   * reached.
   */
  readonly values?: (amount: number) => readonly unknown[];
  /** Returns the values for the text on the shop's page if the player hasn't made any progress. */
  readonly none?: () => readonly unknown[];
}

const count =
  (name: keyof Player): Progress['done'] =>
  () =>
    Number(Player.in?.[name]) || 0;

function floor(id: number): readonly unknown[] | undefined {
  const row = Data.getItem('TowerData', id);
  return row && [row.layer || 1, row.floor];
}

/** `buyCondition` of offers that require a floor of the tower. */
const TOWER = 8;

/** Conditions for buying offers. The key is the `buyCondition` of the offer. */
const CONDITIONS: Readonly<Record<number, Progress>> = {
  1: {
    text: 'shop_item_party_level',
    done: () => use('Party')?.partyInfo?.level ?? 0,
    isMet: (level, needed) => level > 0 && level >= needed,
  },
  2: {
    text: 'shop_item_arena_rank',
    done: count('encounterRankCov'),
    isMet: (rank, needed) => rank > 0 && rank <= needed,
    none: () => [Msg.getContent('common_nothing')],
  },
  3: { text: 'shop_item_dart_car', done: count('dartCarTimes') },
  4: { text: 'shop_item_imperial', done: count('examTimes') },
  5: { text: 'shop_item_material', done: count('materialChallengeCount') },
  6: { text: 'shop_item_personal_boss', done: count('personalBossTimes') },
  7: { text: 'shop_item_field_boss', done: count('worldBossTotal') },
  [TOWER]: {
    text: 'shop_item_tower',
    done: count('maxTowerId'),
    values: id => floor(id) ?? [id],
    none: () => [0, 0],
  },
  9: { text: 'shop_item_blood', done: () => use('BloodyBattleCon')?.passedNumber ?? 0 },
  10: { text: 'shop_item_duel_king', done: count('kingTimes') },
  11: { text: 'shop_item_king_honor', done: count('kingHonorTotalTimes') },
  12: {
    text: 'shop_item_vip_level',
    done: count('vipLevel'),
    values(level) {
      const levels = VipManager.instance;
      const words = Msg.getContent('common_vip_svip').split(',');
      return [levels?.getShowLevel(level) ?? level, words[levels?.isShowSvip(level) ? 1 : 0]];
    },
  },
};

export function isDone(condition: number, needed: number): boolean {
  const { done, isMet } = CONDITIONS[condition] ?? {};
  if (!done) return true;
  return isMet ? isMet(done(), needed) : done() >= needed;
}

/**
 * Returns the text that a locked offer shows. `condition` is the type of the condition, `needed` the required number.
 */
export function lockedText(condition: number, needed: number): string {
  const { text, values } = CONDITIONS[condition] ?? {};
  return text ? Msg.getPHE(text, ...(values?.(needed) ?? [needed])) : '';
}

/**
 * Returns the values for the text about the player's progress on the shop's page. `condition` is the type of the
 * condition.
 */
export function progressOf(condition: number): readonly unknown[] | undefined {
  const { done, values, none } = CONDITIONS[condition] ?? {};
  if (!done) return undefined;
  const amount = done();
  const isNone = !amount || (condition === TOWER && !floor(amount));
  return (isNone && none?.()) || (values?.(amount) ?? [amount]);
}
