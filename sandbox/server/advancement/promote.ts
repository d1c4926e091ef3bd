import type { UpgradeData } from '#data/tables';
import { effects } from '#sandbox/content/goods';
import { gainsOf, listOf, strengthen, updateAbility } from '../attributes';
import { countOf, type Goods, NO_ITEM, type Stack, stackAt, swap, take } from '../bag';
import { eachDay } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { command } from '../developer';
import { isOpenFor } from '../functions';
import { whenUsed } from '../items';
import { furnish, type Person } from '../people';
import { adorn, grant, type Leader, renewFighters } from '../rooms/Team';
import { noUse, noUseAtEnd, withMarket } from '../shop/market';
import { codeOf, rowOf, rowsOf } from '../tables';
import { canPay, money, pay, reward } from '../wallet';

type Player = Entity<'Player'>;

const AWAKENING = 10_051;
const [EQUIPMENT, OF_PROMOTION] = [3, 13];
const WORN = 1;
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
const shown = (player: Leader, id: number): System => state(player).systems[id] ?? NEW;

/** Returns a person's level in a promotion system, or 0 if the system is locked. */
export const promotionOf = (person: Person, id: number): number =>
  isOpenFor(person, rowOf('UpgradeData', id)?.funcId ?? 0) ? shown(person, id).lv : 0;

/**
 * Returns the player's progress in a promotion system, or undefined if the system is locked. The caller can change the
 * result.
 */
function opened(player: Player, id: number): { row: UpgradeData; system: System } | undefined {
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
    const system = shown(player, row.id);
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
  const lent = Object.values(state(player).systems).filter(({ tempExp }) => tempExp);
  for (const system of lent) system.tempExp = 0;
  if (!lent.length) return;
  send(player);
  updateAbility(player);
});

// Levels

/** Converts experience into as many levels as possible. Each new level can start with temporary experience. */
function rise(player: Player, row: UpgradeData, system: System): void {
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
 * afford. Returns 0 or an error code.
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
  if (!steps || pay(player, price(steps))) return codeOf('common_material_num_not_enough');
  system.exp += steps * upgradeExp;
  return 0;
}

function upgrade(player: Player, id: number, isAll: boolean, buys: boolean): void {
  const { row, system } = opened(player, id) ?? {};
  const ret = row && system ? step(player, row, system, isAll, buys) : NO_ITEM;
  if (ret) player.client.onModeUpGrade(ret, id, 0, 0, 0);
  else rise(player, row!, system!);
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
const back = (id: number, num: number): Goods[] => (num ? [{ id, num }] : []);

/** Items that give temporary experience. Each kind of item can only be used at one level. */
whenUsed(effects.promotion, ({ id: itemId, misc: [id, exp, lv] = [] }, num, _, player) => {
  const { row, system } = opened(player, id) ?? {};
  if (!system || system.lv !== lv || !levelOf(row!, lv + 1)) return 'common_max_lv';
  const left = surplus(row!, system, num, exp);
  system.tempExp += exp * (num - left);
  rise(player, row!, system);
  return back(itemId, left);
});

/** Items that give the experience for one grade. The player must have reached the previous grade. */
whenUsed(effects.grade, ({ id: itemId, misc: [id, grade] = [] }, num, _, player) => {
  const { row, system } = opened(player, id) ?? {};
  if (!system || !levelOf(row!, system.lv + 1)) return 'common_max_lv';
  if (system.lv < grade - 1) return 'promote_level_unenough';
  const worth = levelOf(row!, grade - 1)?.exp ?? 0;
  const left = surplus(row!, system, num, worth);
  system.exp += worth * (num - left);
  rise(player, row!, system);
  return back(itemId, left);
});

/**
 * Upgrade items are useless to players at the highest level. Items with temporary experience are also useless to
 * players who have passed the level at which the items can be used.
 */
noUse((player, itemId) => {
  const { useEffect, misc: [id, , only] = [] } = rowOf('ItemData', itemId) ?? {};
  const isLent = useEffect === effects.promotion;
  const row =
    isLent || useEffect === effects.grade
      ? rowOf('UpgradeData', id)
      : rowsOf('UpgradeData').find(({ data = [] }) => data[0]?.consumeItem === itemId);
  if (!row) return false;
  const { lv } = shown(player, row.id);
  return !levelOf(row, lv + 1) || (isLent && lv > only);
});

// Items that players no longer need, and requests

noUseAtEnd(player =>
  rowsOf('UpgradeData').flatMap(row => {
    const { skills, awakening } = shown(player, row.id);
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
    const { row, system } = opened(player, id) ?? {};
    const lv = row && skillsOf(row, system!).find(skill => skill.skillId === skillId)?.lv;
    const { data = [] } = rowOf('UpgradeSkillData', skillId) ?? {};
    const { consumeItem = 0, consumeNumber = 0 } = data[(lv ?? 0) - 1] ?? {};
    const ret = lv && data[lv] && take(player, consumeItem, consumeNumber) ? 0 : NO_ITEM;
    if (!ret) system!.skills[skillId] = lv! + 1;
    player.client.onModeSkillUp(ret, id, skillId, system?.skills[skillId] ?? 0);
    if (!ret) updateAbility(player);
  },

  modeEatElixir(player, id, num) {
    const { row, system } = opened(player, id) ?? {};
    const pellet = rowOf('UpgradeMedicamenData', row?.medicamentId)?.consumeItem ?? 0;
    const ret = row && num > 0 && take(player, pellet, num) ? 0 : NO_ITEM;
    if (!ret) system!.pellets += num;
    player.client.onModeEatElixir(ret, id, num, system?.pellets ?? 0);
    if (!ret) updateAbility(player);
  },

  modeAwakenUp(player, id, buys) {
    const { row, system } = opened(player, id) ?? {};
    const { condition = 0, data = [] } = (row && awakeningOf(row)) ?? {};
    const isAwake = !!system && isOpenFor(player, AWAKENING) && system.lv >= condition;
    const { consumeItem = 0, consumeNumber = 0, itemMarketId } = data[(system?.awakening ?? 0) - 1] ?? {};
    const goods = { id: consumeItem, num: consumeNumber };
    let ret = isAwake && data[system.awakening] ? 0 : codeOf('promote_awake_not_open');
    ret ||= pay(player, buys ? withMarket(player, goods, itemMarketId) : [goods]);
    if (!ret) system!.awakening++;
    player.client.onModeAwakenUp(ret, id, system?.awakening ?? 0);
    if (!ret) updateAbility(player);
  },

  getGradeAward(player, id, index, kind) {
    const { row, system } = opened(player, id) ?? {};
    const award = rowOf('UpgradeAwardData', row?.upgradeAwardId)?.data?.[index - 1];
    const refuse = (ret: number) => player.client.onGetGradeAward(ret, id, index, kind);
    if (!award || award.lv > system!.lv) return refuse(codeOf('promote_reward_no_get'));
    if (system!.awards.includes(index)) return refuse(codeOf('common_have_get'));
    const { awardId, costType, costNum = 0 } = award;
    if (kind === DOUBLED) {
      const ret = costType ? pay(player, [money(costType, costNum)]) : NO_ITEM;
      if (ret) return refuse(ret);
    }
    system!.awards.push(index);
    for (let time = 0; time < (kind === DOUBLED ? 2 : 1); time++) reward(player, awardId);
    player.client.onGetGradeAward(0, id, index, kind);
  },

  useModesEquip(player, slot, idx) {
    const part = slot + BEFORE_FIRST_PART;
    const stack = stackAt(player, idx);
    const piece = rowOf('ItemData', stack?.id);
    const owner = rowsOf('UpgradeData').find(({ equipType }) => equipType?.includes(part));
    const { row, system } = (owner && opened(player, owner.id)) ?? {};
    const fits = piece?.type === EQUIPMENT && piece.subType === OF_PROMOTION && piece.equipPart === part;
    if (!stack || !fits || !row) return player.client.onCommonRet(NO_ITEM);
    if ((piece.equipLv ?? 0) > (levelOf(row, system!.lv)?.maxEquipLv ?? 0)) {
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
    const { system } = opened(player, id) ?? {};
    const ret = system && lv > 0 && lv <= system.lv ? 0 : codeOf('promote_level_unenough');
    if (!ret) system!.image = lv;
    player.client.onChangeModeImage(ret, id, system?.image ?? 0);
    if (!ret) renewFighters(player);
  },
});

// Hero attributes

strengthen(player =>
  rowsOf('UpgradeData').flatMap(row => {
    if (!isOpenFor(player, row.funcId)) return [];
    const system = shown(player, row.id);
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

furnish(person => {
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
  return row && isOpenFor(player, row.funcId) ? shown(player, type) : { lv: 0, image: 0 };
}
/** Returns the factor by which a promotion system changes a peri's cooldown. */
const cooldown = (player: Leader, type: number) =>
  levelOf(rowOf('UpgradeData', type)!, looksOf(player, type).lv)?.cdRatio || 1;

adorn('Avatar', player => {
  const { lv: ghLevel, image: ghImgId } = looksOf(player, 1);
  return { ghLevel, ghImgId };
});
adorn('Soldier', player => {
  const [{ lv: fzLevel, image: fzImgId }, { lv: syLevel, image: syImgId }] = [2, 3].map(type =>
    looksOf(player, type),
  );
  return { fzLevel, fzImgId, syLevel, syImgId };
});
adorn('Pet', player => {
  const [{ lv: jlLevel, image: jlImgId }, { lv: wxLevel, image: wxImgId }] = [6, 7].map(type =>
    looksOf(player, type),
  );
  return { jlLevel, jlImgId, wxLevel, wxImgId };
});
adorn('Peri', player => ({ basicCd: cooldown(player, 8), basicAppear: cooldown(player, 9) }));

grant('Avatar', player =>
  rowsOf('UpgradeData').flatMap(row => {
    if (!isOpenFor(player, row.funcId)) return [];
    const system = shown(player, row.id);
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
    const { system } = opened(player, id) ?? {};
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
