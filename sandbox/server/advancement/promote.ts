import type { UpgradeData } from '#data/tables';
import { effects } from '#sandbox/content/goods';
import { addAttributes, gainsOf, listOf, updateAbility } from '../attributes';
import { countOf, type Goods, NO_ITEM, type Stack, stackAt, swap, take } from '../bag';
import { eachDay } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { command } from '../developer';
import { isOpenFor } from '../functions';
import { whenUsed } from '../items';
import { onSimulatedPlayer, type Person } from '../people';
import { addBuffs, addMemberProps, type Leader, renewFighters } from '../rooms/Team';
import { addFinishedUpgrades, addUselessCheck, withMarket } from '../shop/market';
import { codeOf, rowOf, rowsOf } from '../tables';
import { canPay, money, notEnough, pay, reward } from '../wallet';

type Player = Entity<'Player'>;

const AWAKENING = 10_051;
const [EQUIPMENT, OF_PROMOTION] = [3, 13];
const WORN = 1;
/** Promotion systems that change the looks or the cooldowns of team members: rows of `UpgradeData`. */
const Row = {
  TRAINING: 1,
  SOLDIER_FORMATION: 2,
  SOLDIER_BANNER: 3,
  PET_MARK: 6,
  PET_WINGS: 7,
  PERI_CIRCLE: 8,
  PERI_WEAPON: 9,
} as const;
/** Difference between the number of an equipment part and the number of its slot: part 31 belongs to slot 1. */
const BEFORE_FIRST_PART = 30;
const DOUBLED = 2;
const LEVEL_TOO_LOW = 509;

const state = keep('promotions', () => ({
  /** Equipment that the player wears, by slot. */
  worn: {} as Record<number, Pick<Stack, 'id' | 'extra'>>,
  systems: {} as Record<number, System>,
}));

interface System {
  lv: number;
  exp: number;
  /** Temporary experience, which is lost at the end of the day. */
  tempExp: number;
  pellets: number;
  awakening: number;
  /** Levels of upgraded skills, by skill ID. */
  skills: Record<number, number>;
  image: number;
  /** Indexes of the grade rewards that the player has claimed. */
  awards: number[];
}

const NEW: System = { lv: 1, exp: 0, tempExp: 0, pellets: 0, awakening: 1, skills: {}, image: 1, awards: [] };

/**
 * Returns the player's progress in a promotion system, which is a row of `UpgradeData`. The result must not be changed,
 * because all players without progress share one object.
 */
const progressOf = (player: Leader, id: number): System => state(player).systems[id] ?? NEW;

/** Returns a person's level in a promotion system, or 0 if the system is locked. */
export const promotionOf = (person: Person, id: number): number =>
  isOpenFor(person, rowOf('UpgradeData', id)?.funcId ?? 0) ? progressOf(person, id).lv : 0;

/**
 * Returns the player's progress in a promotion system, or undefined if the system is locked. The caller can change the
 * result.
 */
function unlocked(player: Player, id: number): { row: UpgradeData; system: System } | undefined {
  const row = rowOf('UpgradeData', id);
  if (!row || !isOpenFor(player, row.funcId)) return undefined;
  const { systems } = state(player);
  systems[id] ??= structuredClone(NEW);
  return { row, system: systems[id] };
}

const levelOf = ({ data = [] }: UpgradeData, lv: number) => data[lv - 1];
const awakeningOf = ({ upgradeAwakeningId }: UpgradeData) => rowOf('UpgradeAwakeningId', upgradeAwakeningId);

/** Returns the skills that the player's level in a promotion system has unlocked. */
const skillsOf = ({ data = [] }: UpgradeData, { lv, skills }: System) =>
  data.slice(0, lv).flatMap(({ openUpgradeSkillId: id }) => (id ? { skillId: id, lv: skills[id] ?? 1 } : []));

function send(player: Player): void {
  const modes = rowsOf('UpgradeData').map(row => {
    const system = progressOf(player, row.id);
    const { lv, exp, tempExp, pellets, awakening, image, awards } = system;
    return {
      modeId: row.id,
      gradeLv: lv,
      exp,
      tempExp,
      elixirEatNum: pellets,
      awakenLv: awakening,
      skills: skillsOf(row, system),
      imgId: image,
      awards,
    };
  });
  const equips = Object.entries(state(player).worn).map(([slot, piece]) => ({
    slotId: Number(slot),
    ...piece,
  }));
  player.client.onLoadModeInfos(equips, modes);
}

whenJoined(player => {
  send(player);
  updateAbility(player);
});

eachDay(player => {
  const withTempExp = Object.values(state(player).systems).filter(({ tempExp }) => tempExp);
  for (const system of withTempExp) system.tempExp = 0;
  if (!withTempExp.length) return;
  send(player);
  updateAbility(player);
});

// Levels

/** Converts experience into as many levels as possible. Each new level can start with temporary experience. */
function levelUp(player: Player, row: UpgradeData, system: System): void {
  const former = system.lv;
  for (;;) {
    const need = levelOf(row, system.lv)?.exp ?? 0;
    const next = levelOf(row, system.lv + 1);
    if (!next) system.exp = system.tempExp = 0;
    if (!next || !need || system.exp + system.tempExp < need) break;
    system.exp = Math.max(0, system.exp + system.tempExp - need);
    system.tempExp = Math.floor((next.exp ?? 0) * (next.temporaryExpRate ?? 0));
    system.lv++;
  }
  const { lv, exp, tempExp } = system;
  player.client.onModeUpGrade(0, row.id, lv, exp, tempExp);
  for (let grade = former + 1; grade <= lv; grade++) player.client.onModeGradeChanged(row.id, grade);
  updateAbility(player);
}

/**
 * Pays for one upgrade step. With `isAll`, pays for all steps to the next level, or for as many as the player can
 * afford. Returns 0 or an error code. `feed`, which companions use, ignores temporary experience.
 */
function step(player: Player, row: UpgradeData, system: System, isAll: boolean, buys: boolean): number {
  const {
    exp = 0,
    upgradeExp = 0,
    consumeItem = 0,
    consumeNumber = 0,
    itemMarketId,
  } = levelOf(row, system.lv) ?? {};
  if (!upgradeExp || !levelOf(row, system.lv + 1)) return codeOf('common_max_lv');
  const price = (steps: number): Goods[] => {
    const goods = { id: consumeItem, num: steps * consumeNumber };
    return buys ? withMarket(player, goods, itemMarketId) : [goods];
  };
  const left = Math.ceil((exp - system.exp - system.tempExp) / upgradeExp);
  let steps = isAll ? Math.max(1, left) : 1;
  if (!canPay(player, price(steps))) {
    steps = Math.min(steps, Math.floor(countOf(player, consumeItem) / (consumeNumber || 1)));
  }
  const isPaid = steps > 0 && !pay(player, price(steps));
  if (!isPaid) return notEnough();
  system.exp += steps * upgradeExp;
  return 0;
}

function upgrade(player: Player, id: number, isAll: boolean, buys: boolean): void {
  const own = unlocked(player, id);
  const ret = own ? step(player, own.row, own.system, isAll, buys) : NO_ITEM;
  if (!own || ret) player.client.onModeUpGrade(ret, id, 0, 0, 0);
  else levelUp(player, own.row, own.system);
}

/**
 * Returns how many of `num` items the player doesn't need to reach the highest level. Each item gives `worth`
 * experience.
 */
function surplus(
  { data = [] }: UpgradeData,
  { lv, exp, tempExp }: System,
  num: number,
  worth: number,
): number {
  const missing = data.slice(lv - 1, -1).reduce((sum, level) => sum + (level.exp ?? 0), -exp - tempExp);
  return worth ? Math.max(0, num - Math.ceil(missing / worth)) : 0;
}
const refund = (id: number, num: number): Goods[] => (num ? [{ id, num }] : []);

/** Items that give temporary experience. Each kind of item can only be used at one level. */
whenUsed(effects.promotion, ({ id: itemId, misc: [id, exp, lv] = [] }, num, _, player) => {
  const own = unlocked(player, id);
  if (own?.system.lv !== lv || !levelOf(own.row, lv + 1)) return 'common_max_lv';
  const { row, system } = own;
  const left = surplus(row, system, num, exp);
  system.tempExp += exp * (num - left);
  levelUp(player, row, system);
  return refund(itemId, left);
});

/** Items that give the experience for one grade. The player must have reached the previous grade. */
whenUsed(effects.grade, ({ id: itemId, misc: [id, grade] = [] }, num, _, player) => {
  const own = unlocked(player, id);
  if (!own || !levelOf(own.row, own.system.lv + 1)) return 'common_max_lv';
  const { row, system } = own;
  if (system.lv < grade - 1) return 'promote_level_unenough';
  const worth = levelOf(row, grade - 1)?.exp ?? 0;
  const left = surplus(row, system, num, worth);
  system.exp += worth * (num - left);
  levelUp(player, row, system);
  return refund(itemId, left);
});

/**
 * Upgrade items are useless to players at the highest level. Items with temporary experience are also useless to
 * players who have passed the level at which the items can be used.
 */
addUselessCheck((player, itemId) => {
  const { useEffect, misc: [id, , only] = [] } = rowOf('ItemData', itemId) ?? {};
  const isTemporary = useEffect === effects.promotion;
  const row =
    isTemporary || useEffect === effects.grade
      ? rowOf('UpgradeData', id)
      : rowsOf('UpgradeData').find(({ data = [] }) => data[0]?.consumeItem === itemId);
  if (!row) return false;
  const { lv } = progressOf(player, row.id);
  return !levelOf(row, lv + 1) || (isTemporary && lv > only);
});

// Items that players no longer need, and requests

addFinishedUpgrades(player =>
  rowsOf('UpgradeData').flatMap(row => {
    const { skills, awakening } = progressOf(player, row.id);
    const steps = awakeningOf(row)?.data ?? [];
    const books = (row.data ?? []).flatMap(({ openUpgradeSkillId: id = 0 }) => {
      const { data = [] } = rowOf('UpgradeSkillData', id) ?? {};
      return [[data[0]?.consumeItem, (skills[id] ?? 1) >= data.length] as const];
    });
    return [...books, [steps[0]?.consumeItem, awakening >= steps.length] as const];
  }),
);

answer('Player', {
  modeUpGrade: (player, id, buys) => upgrade(player, id, false, !!buys),
  modeUpGradeAll: (player, id, buys) => upgrade(player, id, true, !!buys),

  modeSkillUp(player, id, skillId) {
    const own = unlocked(player, id);
    if (!own) return player.client.onModeSkillUp(NO_ITEM, id, skillId, 0);
    const { row, system } = own;
    const { lv = 0 } = skillsOf(row, system).find(skill => skill.skillId === skillId) ?? {};
    const { data = [] } = rowOf('UpgradeSkillData', skillId) ?? {};
    const { consumeItem = 0, consumeNumber = 0 } = data[lv - 1] ?? {};
    const isRaised = !!lv && !!data[lv] && take(player, consumeItem, consumeNumber);
    if (isRaised) system.skills[skillId] = lv + 1;
    player.client.onModeSkillUp(isRaised ? 0 : NO_ITEM, id, skillId, system.skills[skillId] ?? 0);
    if (isRaised) updateAbility(player);
  },

  modeEatElixir(player, id, num) {
    const own = unlocked(player, id);
    if (!own) return player.client.onModeEatElixir(NO_ITEM, id, num, 0);
    const { row, system } = own;
    const pellet = rowOf('UpgradeMedicamenData', row.medicamentId)?.consumeItem ?? 0;
    const isEaten = num > 0 && take(player, pellet, num);
    if (isEaten) system.pellets += num;
    player.client.onModeEatElixir(isEaten ? 0 : NO_ITEM, id, num, system.pellets);
    if (isEaten) updateAbility(player);
  },

  modeAwakenUp(player, id, buys) {
    const own = unlocked(player, id);
    const { condition = 0, data = [] } = (own && awakeningOf(own.row)) ?? {};
    const refuse = (ret: number) => player.client.onModeAwakenUp(ret, id, own?.system.awakening ?? 0);
    if (!own || !isOpenFor(player, AWAKENING) || own.system.lv < condition || !data[own.system.awakening])
      return refuse(codeOf('promote_awake_not_open'));
    const { system } = own;
    const { consumeItem = 0, consumeNumber = 0, itemMarketId } = data[system.awakening - 1];
    const goods = { id: consumeItem, num: consumeNumber };
    const refusal = pay(player, buys ? withMarket(player, goods, itemMarketId) : [goods]);
    if (refusal) return refuse(refusal);
    system.awakening++;
    player.client.onModeAwakenUp(0, id, system.awakening);
    updateAbility(player);
  },

  getGradeAward(player, id, index, kind) {
    const own = unlocked(player, id);
    const award = rowOf('UpgradeAwardData', own?.row.upgradeAwardId)?.data?.[index - 1];
    const refuse = (ret: number) => player.client.onGetGradeAward(ret, id, index, kind);
    if (!own || !award || award.lv > own.system.lv) return refuse(codeOf('promote_reward_no_get'));
    const { awards } = own.system;
    if (awards.includes(index)) return refuse(codeOf('common_have_get'));
    const { awardId, costType, costNum = 0 } = award;
    if (kind === DOUBLED) {
      const refusal = costType ? pay(player, [money(costType, costNum)]) : NO_ITEM;
      if (refusal) return refuse(refusal);
    }
    awards.push(index);
    for (let time = 0; time < (kind === DOUBLED ? 2 : 1); time++) reward(player, awardId);
    player.client.onGetGradeAward(0, id, index, kind);
  },

  useModesEquip(player, slot, idx) {
    const part = slot + BEFORE_FIRST_PART;
    const stack = stackAt(player, idx);
    const piece = rowOf('ItemData', stack?.id);
    const owner = rowsOf('UpgradeData').find(({ equipType }) => equipType?.includes(part));
    const own = owner && unlocked(player, owner.id);
    const fits = piece?.type === EQUIPMENT && piece.subType === OF_PROMOTION && piece.equipPart === part;
    if (!stack || !fits || !own) return player.client.onCommonRet(NO_ITEM);
    if ((piece.equipLv ?? 0) > (levelOf(own.row, own.system.lv)?.maxEquipLv ?? 0)) {
      return player.client.onCommonRet(LEVEL_TOO_LOW);
    }
    const { worn } = state(player);
    const former = worn[slot];
    const { id, extra } = stack;
    worn[slot] = { id, extra };
    swap(player, idx, former ? { ...former, num: 1 } : null);
    player.client.onModeEquipsChange(WORN, slot, id, extra);
    updateAbility(player);
  },

  changeModeImage(player, id, lv) {
    const { system } = unlocked(player, id) ?? {};
    if (!system || lv <= 0 || lv > system.lv)
      return player.client.onChangeModeImage(codeOf('promote_level_unenough'), id, system?.image ?? 0);
    system.image = lv;
    player.client.onChangeModeImage(0, id, lv);
    renewFighters(player);
  },
});

// Hero attributes

addAttributes(player =>
  rowsOf('UpgradeData').flatMap(row => {
    if (!isOpenFor(player, row.funcId)) return [];
    const system = progressOf(player, row.id);
    const { lv, exp, tempExp, pellets, awakening } = system;
    const { upgradeAttId, baseAttId, base = 0 } = levelOf(row, lv) ?? {};
    const { condition = 0, data = [] } = awakeningOf(row) ?? {};
    const { attId, sysAttRate = 0 } = data[awakening - 1] ?? {};
    const isAwake = isOpenFor(player, AWAKENING) && lv >= condition;
    return [
      ...listOf(upgradeAttId),
      ...(base ? listOf(baseAttId, (exp + tempExp) / base) : []),
      ...(isAwake ? listOf(attId, 1 + sysAttRate) : []),
      ...listOf(rowOf('UpgradeMedicamenData', row.medicamentId)?.addAtt, pellets),
      ...skillsOf(row, system).flatMap(({ skillId, lv: skillLv }) =>
        listOf(rowOf('UpgradeSkillData', skillId)?.data?.[skillLv - 1]?.addAttId),
      ),
      ...(row.equipType ?? []).flatMap(part => {
        const piece = state(player).worn[part - BEFORE_FIRST_PART];
        return piece ? gainsOf(piece) : [];
      }),
    ];
  }),
);

// Simulated players

onSimulatedPlayer(person => {
  const { level } = person.props;
  for (const { id, funcId, data = [] } of rowsOf('UpgradeData')) {
    const { openLevel = Number.POSITIVE_INFINITY } = rowOf('OpenFunctionData', funcId) ?? {};
    if (level < openLevel) continue;
    const lv = Math.min(data.length, 1 + Math.floor((level - openLevel) / 3));
    state(person).systems[id] = { ...structuredClone(NEW), lv, image: lv, pellets: lv };
  }
});

// Looks and effects in fights, and a developer command

/**
 * Returns the player's level in a promotion system, and the level whose look is shown. Both are 0 if the system is
 * locked.
 */
function looksOf(player: Leader, type: number): { lv: number; image: number } {
  const row = rowOf('UpgradeData', type);
  return row && isOpenFor(player, row.funcId) ? progressOf(player, type) : { lv: 0, image: 0 };
}
/** Returns the factor by which a promotion system changes a peri's cooldown. */
const cooldown = (player: Leader, type: number) =>
  levelOf(rowOf('UpgradeData', type)!, looksOf(player, type).lv)?.cdRatio || 1;

addMemberProps('Avatar', player => {
  const { lv: ghLevel, image: ghImgId } = looksOf(player, Row.TRAINING);
  return { ghLevel, ghImgId };
});
addMemberProps('Soldier', player => {
  const { lv: fzLevel, image: fzImgId } = looksOf(player, Row.SOLDIER_FORMATION);
  const { lv: syLevel, image: syImgId } = looksOf(player, Row.SOLDIER_BANNER);
  return { fzLevel, fzImgId, syLevel, syImgId };
});
addMemberProps('Pet', player => {
  const { lv: jlLevel, image: jlImgId } = looksOf(player, Row.PET_MARK);
  const { lv: wxLevel, image: wxImgId } = looksOf(player, Row.PET_WINGS);
  return { jlLevel, jlImgId, wxLevel, wxImgId };
});
addMemberProps('Peri', player => ({
  basicCd: cooldown(player, Row.PERI_CIRCLE),
  basicAppear: cooldown(player, Row.PERI_WEAPON),
}));

addBuffs('Avatar', player =>
  rowsOf('UpgradeData').flatMap(row => {
    if (!isOpenFor(player, row.funcId)) return [];
    const system = progressOf(player, row.id);
    return [
      [row.buffId ?? 0, levelOf(row, system.lv)?.buffLv ?? 0] as const,
      ...skillsOf(row, system).map(({ skillId, lv }) => {
        const { buffId = 0, data } = rowOf('UpgradeSkillData', skillId) ?? {};
        return [buffId, data?.[lv - 1]?.buffLevel ?? 0] as const;
      }),
    ];
  }),
);

/** Gives the player some progress in all promotion systems. */
command('debug_promotions', player => {
  for (const { id, equipType = [], emptyEquipArr = [] } of rowsOf('UpgradeData')) {
    const { system } = unlocked(player, id) ?? {};
    if (!system) continue;
    Object.assign(system, { lv: 9, exp: 40, tempExp: 30, pellets: 6, awakening: 6, image: 8, awards: [1] });
    const { worn } = state(player);
    for (const [place, part] of equipType.slice(1).entries()) {
      worn[part - BEFORE_FIRST_PART] ??= { id: emptyEquipArr[place + 1], extra: '' };
    }
  }
  send(player);
  updateAbility(player);
});
