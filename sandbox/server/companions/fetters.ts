/*
 * Keeps each player's active companion bonds and answers the requests that activate and upgrade
 * them. Activation needs all companions of the bond, and the companion with the fewest stars
 * limits the bond's star. Upgrade requests go through `step`, which finds the active bond, lets a
 * callback check, pay and change it, and then updates the player's ability. Attributes are
 * computed from the saved bond and the tables, so the ability must be updated after a change.
 */
import { addAttributes, listOf, updateAbility } from '../attributes';
import { NO_ITEM } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { addFinishedUpgrades } from '../shop/market';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { money, pay } from '../wallet';
import { onDebugCompanions } from './debugCompanions';
import { periStars } from './peris';
import { petStars } from './pets';
import { soldierStars } from './soldiers';

type Player = Entity<'Player'>;

const FETTERS = 1993;

/**
 * Levels, grades, stars and breakthroughs count from 1, so the table row for a value is at index
 * value - 1. `gradeExp` is the experience left over towards the next grade.
 */
interface Chain {
  level: number;
  grade: number;
  gradeExp: number;
  star: number;
  breakLv: number;
}

/** Active bonds by ID. A bond gives attributes to players who own certain companions. */
const chains = keep('fetters', (): Record<number, Chain> => ({}));

function send(player: Player): void {
  const own = chains(player);
  // Goes through the table instead of the saved bonds, so a saved bond without a table row isn't
  // sent.
  const states = rowsOf('ChainData').flatMap(({ id }) => (own[id] ? { id, actived: 1, ...own[id] } : []));
  player.client.onChains(states);
  updateAbility(player);
}

whenJoined(send, 1);

/**
 * Functions that return the stars of a companion, or undefined if the player doesn't own the companion. The keys are
 * the values of `activityType` for each kind of companion.
 */
const STARS: Readonly<Record<number, (player: Player, id: number) => number | undefined>> = {
  3: soldierStars,
  5: petStars,
  6: periStars,
};

/** Returns the lowest star number of a bond's companions, or undefined if the player doesn't own all of them. */
function weakest(player: Player, id: number): number | undefined {
  const members = rowOf('ChainData', id)?.datas ?? [];
  const stars = members.map(({ activityType, para1 }) => STARS[activityType]?.(player, para1));
  // One missing companion makes the result undefined for good: stars 3, undefined, 5 give 3,
  // undefined, undefined. A companion with 0 stars still counts as owned. A bond without
  // companions gives infinity, so callers must check separately that the bond exists.
  return stars.reduce<number | undefined>(
    (least, star) => (least === undefined || star === undefined ? undefined : Math.min(least, star)),
    Number.POSITIVE_INFINITY,
  );
}

/** Returns the table rows for a bond's levels, grades, stars and breakthroughs. */
const waysOf = (id: number) => {
  const { upgradeId, highUpgradeId, starId, breakId } = rowOf('ChainData', id) ?? {};
  return {
    levels: rowOf('ChainUpgradeData', upgradeId)?.datas ?? [],
    grades: rowOf('HighChainUpgradeData', highUpgradeId)?.datas ?? [],
    stars: rowOf('ChainStarData', starId)?.datas ?? [],
    breaks: rowOf('ChainBreakData', breakId)?.datas ?? [],
  };
};
/**
 * Extra stars from the current breakthrough, or 0 if the bond has none. They count for level
 * requirements and star attributes, but are never saved in `star`.
 */
const extraOf = (id: number, { breakLv }: Chain) => waysOf(id).breaks[breakLv - 1]?.lv ?? 0;

addFinishedUpgrades(player =>
  rowsOf('ChainData').flatMap(({ id }) => {
    // An inactive bond counts as 0 everywhere, so its upgrades are unfinished unless their table
    // is empty.
    const { level = 0, grade = 0, breakLv = 0 } = chains(player)[id] ?? {};
    const { levels, grades, breaks } = waysOf(id);
    return [
      [levels[0]?.cost?.item?.[0].id, level >= levels.length] as const,
      [grades[0]?.consumeItem, grade >= grades.length] as const,
      [breaks[0]?.consumeItem, breakLv >= breaks.length] as const,
    ];
  }),
);

/**
 * While the function is closed, even a saved bond counts as inactive, and upgrades are refused.
 */
const active = (player: Player, id: number): Chain | undefined =>
  isOpenFor(player, FETTERS) ? chains(player)[id] : undefined;

const NOT_YET = () => codeOf('fetter_can_not_activate');
const FULL = () => codeOf('common_max_lv');

/** Upgrades an active bond by calling `raise`. Returns 0 or an error code. */
function step(player: Player, id: number, raise: (chain: Chain) => number): number {
  // `raise` must leave the bond unchanged when it returns an error code, because the ability is
  // then not updated.
  const chain = active(player, id);
  const ret = chain ? raise(chain) : codeOf('fetter_not_actived');
  if (!ret) updateAbility(player);
  return ret;
}

answer('Player', {
  reqActiveChain(player, id) {
    const row = rowOf('ChainData', id);
    // A bond that is already active must be refused here, or a repeated request would reset its
    // progress to level 1.
    const isReady =
      row && isOpenFor(player, FETTERS) && !chains(player)[id] && weakest(player, id) !== undefined;
    if (isReady) {
      chains(player)[id] = { level: 1, grade: 1, gradeExp: 0, star: row.initialStar ?? 0, breakLv: 1 };
      updateAbility(player);
    }
    player.client.onActiveChain(isReady ? 0 : NOT_YET(), id);
  },
  reqLvUpChain(player, id) {
    const ret = step(player, id, chain => {
      const { levels } = waysOf(id);
      // The row of the current level holds the price and conditions of the next one: a bond at
      // level 1 pays for `levels[0]` and needs `levels[1]` to exist.
      const { cost, rolelv = 0, star = 0 } = levels[chain.level - 1] ?? {};
      if (!levels[chain.level]) return FULL();
      if (rolelv > player.props.level || star > chain.star + extraOf(id, chain)) return NO_ITEM;
      const items = (cost?.item ?? []).map(item => ({ id: item.id, num: item.num }));
      const fee = (cost?.money ?? []).map(({ moneyType, num }) => money(moneyType, num));
      const refusal = pay(player, [...items, ...fee]);
      if (!refusal) chain.level++;
      return refusal;
    });
    player.client.onLvUpChain(ret, id);
  },
  reqGradeUpChain(player, id, count) {
    const ret = step(player, id, chain => {
      const { grades } = waysOf(id);
      if (!grades[chain.grade]) return FULL();
      // Stops zero and negative counts before they become a price.
      if (count < 1) return NO_ITEM;
      const refusal = pay(player, [{ id: grades[chain.grade - 1].consumeItem ?? 0, num: count }]);
      if (refusal) return refusal;
      chain.gradeExp += count;
      // One request can complete several grades. If grades 1 and 2 need 10 and 20, then 35 items
      // raise a new bond to grade 3 with 5 experience left. At the last grade, the rest stays in
      // `gradeExp` and still counts for attributes.
      for (; grades[chain.grade]; chain.grade++) {
        const need = grades[chain.grade - 1].consumeNumber ?? 0;
        // A grade without a required amount ends the loop, so that it isn't passed for free.
        if (!need || chain.gradeExp < need) break;
        chain.gradeExp -= need;
      }
      return 0;
    });
    player.client.onGradeUpChain(ret, id, ret ? 0 : count);
  },
  reqBreakChain(player, id) {
    const ret = step(player, id, chain => {
      const { breaks } = waysOf(id);
      const { consumeItem = 0, consumeNumber = 0 } = breaks[chain.breakLv - 1] ?? {};
      // Checked before the payment, so a bond at its last breakthrough costs nothing.
      if (!breaks[chain.breakLv]) return FULL();
      const refusal = pay(player, [{ id: consumeItem, num: consumeNumber }]);
      if (!refusal) chain.breakLv++;
      return refusal;
    });
    player.client.onBreakChain(ret, id);
  },
  reqStarUpChain(player, id) {
    const ret = step(player, id, chain => {
      // Index `star` is the row of the next star. This request reaches only basic rows; attributes
      // can use later rows through `extraOf`.
      if (!waysOf(id).stars[chain.star]?.isBasic) return FULL();
      // Stars cost no items, but can't exceed those of the weakest companion: with 2 stars there,
      // a bond rises from 1 to 2 and is then refused.
      if (chain.star >= (weakest(player, id) ?? 0)) return NOT_YET();
      chain.star++;
      return 0;
    });
    player.client.onStarUpChain(ret, id);
  },
});

onDebugCompanions(player => {
  const chain = { level: 12, grade: 3, gradeExp: 8, star: 3, breakLv: 1 };
  // Upgrades change a bond in place, so each bond gets its own copy.
  chains(player)[1] = { ...chain };
  chains(player)[6] = { ...chain, breakLv: 3 };
  send(player);
});

addAttributes(player => {
  if (!isOpenFor(player, FETTERS)) return [];
  return Object.entries(chains(player)).flatMap(([key, chain]) => {
    const id = Number(key);
    const { value = 0, activationId } = rowOf('ChainData', id) ?? {};
    const { levels, grades, stars, breaks } = waysOf(id);
    return [
      ...listOf(activationId, value),
      ...listOf(levels[chain.level - 1]?.attId, value),
      ...listOf(grades[chain.grade - 1]?.attId),
      ...listOf(paramOf('CHAIN_ADDATT'), chain.gradeExp),
      ...listOf(stars[chain.star + extraOf(id, chain) - 1]?.attId, value),
      ...listOf(breaks[chain.breakLv - 1]?.attId),
    ];
  });
});
