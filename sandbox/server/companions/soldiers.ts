/*
 * Handles a player's soldiers on the server: their shared level and grade, the stars of each
 * soldier, and the exteriors that a soldier can wear. Requests check that the feature is open and
 * the soldier is owned, take the payment, change the stored state in place and answer the client.
 * Successful upgrades then update the player's ability, which draws on the attributes registered
 * further down. Fighters get their look, skills and buffs from the same state through callbacks,
 * so a change of exterior also renews the fighters. A login creates a first soldier if needed and
 * sends the whole state.
 */
import { Formula } from '#data/Formula';
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import type { FeedingLevel } from '#features/companions/tables';
import { powerOf } from '../../content/attributes';
import { addAttributes, listOf, updateAbility } from '../attributes';
import { countOf, take } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { describe, onSimulatedPlayer } from '../people';
import { addBuffs, addMemberProps, renewFighters, setSkillLevels } from '../rooms/Team';
import { addFinishedUpgrades, addUselessCheck } from '../shop/market';
import { codeOf, rowOf, rowsOf } from '../tables';
import { notEnough } from '../wallet';
import { onDebugCompanions } from './debugCompanions';
import { feed, giftsOf, raiseSteps, type Track } from './growth';

type Player = Entity<'Player'>;

interface Exterior {
  level: number;
  grade: number;
  exp: number;
}

/**
 * `star` and `exteriors` belong to one soldier, while level and grade are shared and stored
 * outside. A `wornId` of 0 means that the soldier wears no exterior.
 */
interface Soldier {
  star: Track;
  wornId: number;
  exteriors: Record<number, Exterior>;
}

const soldiers = keep('soldiers', () => ({
  /** Level that all soldiers share. */
  level: { lv: 1, exp: 0 } as Track,
  /** Grade that all soldiers share. It starts at 3, because the first grades unlock the skills. */
  grade: { lv: 3, exp: 0 } as Track,
  owned: {} as Record<number, Soldier>,
}));
type State = ReturnType<typeof soldiers>;

/**
 * Returns an empty list for an unknown soldier, so its length and rows can be read without a
 * check.
 */
const starsOf = (id: number) => rowOf('SoldierStarData', rowOf('SoldierData', id)?.starId)?.data ?? [];
/**
 * The start level of the stars comes from the soldier's row, or is 1 without one. Debug and
 * simulated players pass their own value.
 */
const newSoldier = (id: number, lv = rowOf('SoldierData', id)?.initStarLv ?? 1): Soldier => ({
  star: { lv, exp: 0 },
  wornId: 0,
  exteriors: {},
});

const gradeSteps = () => rowOf('GeneralAptitudeData', 1)?.data ?? [];
/**
 * Gives a grade step the field names of a level row, so that `feed` and `strengthOf` can treat
 * grades like levels. Grade 1 is the first element. Past the last grade the result is undefined,
 * which marks the end of the track.
 */
function gradeAt(lv: number): FeedingLevel | undefined {
  const step = gradeSteps()[lv - 1];
  return step && { id: lv, ...step, addExp: step.upgradeExp, addAttId: step.attId };
}

addUselessCheck((player, itemId) => {
  const { level, grade } = soldiers(player);
  const tracks = [
    [level.lv, (lv: number) => rowOf('GeneralLvData', lv)],
    [grade.lv, gradeAt],
  ] as const;
  // An item is useless once a track that consumes it has no next row. The check uses the item of
  // the current row, because the rows each name their own item.
  return tracks.some(([lv, rowAt]) => rowAt(lv)?.consumeItem === itemId && !rowAt(lv + 1));
});

function send(player: Player): void {
  const { level, grade, owned } = soldiers(player);
  // The client's format has no place for shared values, so the same level and grade are repeated
  // for each soldier.
  const states = Object.entries(owned).map(([key, { star, wornId, exteriors }]) => {
    const soldierId = Number(key);
    return {
      soldierId,
      soldierLv: level.lv,
      exp: level.exp,
      gglv: grade.lv,
      ggexp: grade.exp,
      starLv: star.lv,
      starExp: star.exp,
      fashionId: wornId,
      SoldierFashionInfo: Object.entries(exteriors).map(([id, exterior]) => ({
        soldierId,
        fashionId: Number(id),
        ...exterior,
      })),
    };
  });
  player.client.onLoadSoldierInfo(states);
  updateAbility(player);
}

// Gives each new player a soldier before the first fight. The soldier depends on the player's avatar.
whenJoined(player => {
  const { props } = player;
  // Keeps a soldier that was selected earlier. Otherwise the avatar's ID decides, and without an
  // avatar the player's sex: 2 gives soldier 2, any other value soldier 1.
  props.upSoldierId ||= props.upAvatarId || (props.sex === 2 ? 2 : 1);
  props.battleSoldierId = props.upSoldierId;
  // Creates the soldier only if it is missing, so a later login doesn't reset its stars or
  // exteriors.
  soldiers(player).owned[props.upSoldierId] ??= newSoldier(props.upSoldierId);
}, -1);
whenJoined(send);

onDebugCompanions(player => {
  const state = soldiers(player);
  state.level = { lv: 24, exp: 30 };
  state.grade = { lv: 8, exp: 20 };
  const lastStar = starsOf(3).length;
  for (const [id, lv] of [
    [1, 4],
    [2, 9],
    [3, lastStar],
  ]) {
    state.owned[id] = newSoldier(id, lv);
  }
  const [first, second] = rowOf('SoldierData', 3)?.exteriorId ?? [];
  Object.assign(state.owned[3], { wornId: first, exteriors: { [first]: { level: 2, grade: 5, exp: 2 } } });
  if (second) state.owned[3].exteriors[second] = { level: 1, grade: 1, exp: 0 };
  player.props.upSoldierId = player.props.battleSoldierId = 3;
  send(player);
});

const ASLEEP = () => codeOf('soldier_no_active');
/**
 * The soldiers feature itself must be open even when a narrower feature is asked for, such as
 * grades.
 */
const isReady = (player: Player, funcId: number = Feature.SOLDIERS) =>
  isOpenFor(player, Feature.SOLDIERS) && isOpenFor(player, funcId);

function raise(player: Player, kind: 'level' | 'grade', autoBuy: number, most?: number): void {
  // `feed` receives the stored track and changes it in place. The answer below therefore reads the
  // new level and experience from the same object.
  const track = soldiers(player)[kind];
  const isLevel = kind === 'level';
  const rowAt = isLevel ? (lv: number) => rowOf('GeneralLvData', lv) : gradeAt;
  // Grades have their own unlock, so a player can be allowed to raise the level but not yet the
  // grade.
  const isOpen = isReady(player, isLevel ? Feature.SOLDIERS : Feature.SOLDIER_GRADES);
  const ret = isOpen ? feed(player, track, rowAt, { most, buys: !!autoBuy }) : ASLEEP();
  // Both client calls take the same arguments, so the right one is chosen first. It is then called
  // without `player.client` in front, so it can't rely on `this`.
  const answered = isLevel ? player.client.onSoldierLvUp : player.client.onSoldierGgLvUp;
  answered(ret, track.lv, track.exp, 0, 0, 0);
  if (!ret) updateAbility(player);
}

answer('Player', {
  soldierActive(player, soldierId) {
    const row = rowOf('SoldierData', soldierId);
    const { owned } = soldiers(player);
    // Ignores a second request that was sent before the answer to the first.
    if (owned[soldierId]) return;
    // The zeros stand in for an unknown soldier. `isNew` is false in that case, so nothing is
    // taken.
    const { activationItem = 0, activationItem2 = 0, costNum2 = 0 } = row ?? {};
    const isNew = row?.isStorage === 1 && isReady(player);
    // The first item is tried before the second. The second way to pay counts only if the row sets
    // a price above 0 for it, and if the first `take` failed, so the player never pays twice.
    const isPaid =
      isNew && (take(player, activationItem, 1) || (costNum2 > 0 && take(player, activationItem2, costNum2)));
    if (isPaid) owned[soldierId] = newSoldier(soldierId);
    // Read after the soldier may have been stored: a success reports the initial stars, a refusal
    // reports zeros.
    const { lv = 0, exp = 0 } = owned[soldierId]?.star ?? {};
    player.client.onSoldierActive(isPaid ? 0 : notEnough(), { soldierId, starLv: lv, starExp: exp });
    if (isPaid) updateAbility(player);
  },
  soldierLvUp: (player, autoBuy) => raise(player, 'level', autoBuy, 1),
  soldierLvUpAll: (player, autoBuy) => raise(player, 'level', autoBuy),
  soldierGgLvUp: (player, autoBuy) => raise(player, 'grade', autoBuy, 1),
  soldierGgLvUpAll: (player, autoBuy) => raise(player, 'grade', autoBuy),
  soldierStarLvUpAll(player, soldierId) {
    const star = isReady(player) ? soldiers(player).owned[soldierId]?.star : undefined;
    const ret = star ? raiseSteps(player, star, starsOf(soldierId)) : ASLEEP();
    // Built after `raiseSteps`, which changes `star` in place, so the client gets the new values.
    const state = { soldierId, starLv: star?.lv ?? 0, starExp: star?.exp ?? 0 };
    player.client.onSoldierStarLvUp(ret, state);
    if (!ret) updateAbility(player);
  },
  reqBattleSoldier(player, soldierId) {
    const ret = isReady(player) && soldiers(player).owned[soldierId] ? 0 : ASLEEP();
    // Attack buffs and looks follow `upSoldierId`, the profile follows `battleSoldierId`. Both
    // must name the same soldier.
    if (!ret) player.props.upSoldierId = player.props.battleSoldierId = soldierId;
    player.client.onBattleSoldier(ret, soldierId);
  },
});

// Exteriors

/**
 * The item that unlocks an exterior also upgrades it, so players need the item until the exterior has its highest
 * level.
 */
addUselessCheck((player, itemId) => {
  const row = rowsOf('SoldierExteriorData').find(({ activationItem }) => activationItem === itemId);
  // The number of rows serves as the highest level. One soldier with the exterior at that level is
  // enough to make the item useless.
  const last = row?.datas?.length ?? 0;
  return (
    !!row && Object.values(soldiers(player).owned).some(({ exteriors }) => exteriors[row.id]?.level >= last)
  );
});

addFinishedUpgrades(player => {
  const { owned } = soldiers(player);
  // For a missing exterior the grade is undefined, and a comparison with undefined is false.
  // Exteriors that nobody owns therefore don't count as finished. The same holds for the stars of
  // unowned soldiers below.
  const isGraded = (id: number, most = 0) =>
    Object.values(owned).some(({ exteriors }) => exteriors[id]?.grade >= most);
  return [
    ...rowsOf('SoldierData').map(
      ({ id }) => [starsOf(id)[0]?.consumeItem, owned[id]?.star.lv >= starsOf(id).length] as const,
    ),
    ...rowsOf('SoldierExteriorData').map(
      ({ id, consumeItem, gradeLimit }) => [consumeItem, isGraded(id, gradeLimit)] as const,
    ),
  ];
});

/**
 * Returns a soldier and one of its exteriors. Returns undefined if the player doesn't own the soldier, or if the
 * exterior belongs to another soldier.
 */
function wardrobe(player: Player, soldierId: number, exteriorId: number) {
  const soldier = isReady(player) ? soldiers(player).owned[soldierId] : undefined;
  const isHis = rowOf('SoldierData', soldierId)?.exteriorId?.includes(exteriorId);
  const row = isHis ? rowOf('SoldierExteriorData', exteriorId) : undefined;
  // `exterior` is undefined in the result if the soldier could wear it but the player hasn't
  // unlocked it yet. Callers use this to tell an unlock from an upgrade.
  return soldier && row ? { soldier, row, exterior: soldier.exteriors[exteriorId] } : undefined;
}

const formula = (formulaId = 0, grade = 0) =>
  Formula.FormulaData.find(({ id }) => id === formulaId)?.exprts(grade) ?? 0;

/**
 * Feeds one item at a time into an exterior's grade, where each item gives one experience point.
 * Without `most`, the items in the bag set the limit, but a request still stops as soon as the
 * grade rises. With 7 points stored, 10 needed and 5 items in the bag, three items are used, the
 * grade rises, the experience returns to 0, and two items stay in the bag.
 */
function raiseGrade(player: Player, soldierId: number, exteriorId: number, most?: number): void {
  const { soldier, row, exterior } = wardrobe(player, soldierId, exteriorId) ?? {};
  const { consumeItem = 0, gradeLimit = 0, gradeExp } = row ?? {};
  // Grades open only when the soldier has reached the last row of its star table.
  const isOpen = soldier && soldier.star.lv >= starsOf(soldierId).length;
  const uses =
    isOpen && exterior ? Math.min(countOf(player, consumeItem), most ?? Number.POSITIVE_INFINITY) : 0;
  let used = 0;
  // Remembers the grade at the start, because the loop ends at the first change.
  const first = exterior?.grade;
  for (; exterior && used < uses && exterior.grade < gradeLimit && exterior.grade === first; used++) {
    exterior.exp++;
    // `continue` still runs `used++`, so an item that doesn't complete the grade is counted as
    // well.
    if (exterior.exp < formula(gradeExp, exterior.grade)) continue;
    exterior.grade++;
    exterior.exp = 0;
  }
  // The items are taken in one go after the loop. `uses` was limited by the count in the bag, so
  // the bag holds enough of them.
  if (used) take(player, consumeItem, used);
  const { grade = 0, exp = 0 } = exterior ?? {};
  // If nothing was used, the answer is an error with the unchanged grade. This covers missing
  // items, the highest grade, and soldiers without all stars.
  player.client.onGradeUpSoldierFashion(used ? 0 : notEnough(), soldierId, exteriorId, grade, exp);
  if (used) updateAbility(player);
}

answer('Player', {
  reqActiveSoldierFashion(player, soldierId, exteriorId) {
    const { soldier, row, exterior } = wardrobe(player, soldierId, exteriorId) ?? {};
    // `!exterior` comes before `take`, so a repeated request for an unlocked exterior costs
    // nothing.
    const isPaid = !!row && !exterior && take(player, row.activationItem ?? 0, row.costNum ?? 0);
    // The soldier exists here, because `wardrobe` returns the row only together with a soldier.
    if (isPaid) soldier!.exteriors[exteriorId] = { level: 1, grade: 1, exp: 0 };
    player.client.onActiveSoldierFashion(isPaid ? 0 : notEnough(), soldierId, exteriorId);
    if (isPaid) updateAbility(player);
  },
  reqLevelUpSoldierFashion(player, soldierId, exteriorId) {
    const { row, exterior } = wardrobe(player, soldierId, exteriorId) ?? {};
    // Looks for the rows of the current and the next level by their `level` field. An exterior at
    // level 1 needs the rows for 1 and 2. The price comes from the current row, and without a next
    // row the exterior is at its highest level and nothing is taken.
    const [now, next] = [0, 1].map(step =>
      row?.datas?.find(({ level }) => level === (exterior?.level ?? 0) + step),
    );
    const isPaid = !!exterior && !!now && !!next && take(player, row!.activationItem ?? 0, now.costNum ?? 0);
    if (isPaid) exterior.level++;
    player.client.onLevelUpSoldierFashion(isPaid ? 0 : notEnough(), soldierId, exteriorId);
    if (isPaid) updateAbility(player);
  },
  reqGradeUpSoldierFashion: (player, soldierId, exteriorId) => raiseGrade(player, soldierId, exteriorId, 1),
  reqGradeUpSoldierFashionAll: (player, soldierId, exteriorId) => raiseGrade(player, soldierId, exteriorId),
  reqChangeSoldierFashion(player, soldierId, exteriorId) {
    const soldier = isReady(player) ? soldiers(player).owned[soldierId] : undefined;
    // An `exteriorId` of 0 takes the current exterior off, so it needs no unlock.
    const isAllowed = !!soldier && (!exteriorId || !!soldier.exteriors[exteriorId]);
    if (isAllowed) soldier.wornId = exteriorId;
    const ret = isAllowed ? 0 : codeOf('war_spirit_exterior_not_active');
    player.client.onChangeSoldierFashion(ret, soldierId, exteriorId);
    // The worn exterior is part of the fighter's properties, so the running fight must be updated.
    // The attributes count all unlocked exteriors, worn or not, so the ability stays the same.
    if (isAllowed) renewFighters(player);
  },
});

// Looks, skills, buffs and attributes

addMemberProps('Soldier', player => ({
  fashionId: soldiers(player).owned[player.props.upSoldierId]?.wornId ?? 0,
}));
// Collects the skills of all grades up to the current one. Skill IDs start at 1 and become index
// 0. If the grades give skill 1 at level 1, skill 2 at level 1 and then skill 1 at level 2, the
// result is [2, 1].
setSkillLevels('Soldier', player => {
  const levels: number[] = [];
  for (const { skillId = 0, skillLv = 0 } of gradeSteps().slice(0, soldiers(player).grade.lv)) {
    if (skillId) levels[skillId - 1] = Math.max(levels[skillId - 1] ?? 0, skillLv);
  }
  return levels;
});
/** Returns the buffs from the soldier itself, its stars and its exteriors. */
addBuffs('Soldier', player => {
  const id = player.props.upSoldierId;
  // The selected soldier may be missing from `owned`. `star` is undefined then, and there are no
  // buffs.
  const { star, exteriors } = soldiers(player).owned[id] ?? {};
  if (!star) return [];
  // Each star step that was reached adds its own buff, so buffs of earlier steps remain.
  const ofStars = starsOf(id).slice(0, star.lv);
  return [
    [rowOf('SoldierData', id)?.buffId ?? 0, 1],
    ...ofStars.map(({ buffId = 0 }) => [buffId, 1] as const),
    ...Object.entries(exteriors!).map(([exteriorId, { grade }]) => {
      // The buff's level isn't stored. It results from the exterior's grade through a formula.
      const { buffName = 0, buffLevel } = rowOf('SoldierExteriorData', Number(exteriorId)) ?? {};
      return [buffName, formula(buffLevel, grade)] as const;
    }),
  ];
});

/**
 * Adds up the attributes from the shared level and grade and from the stars of all owned soldiers,
 * not just the selected one. Progress within a level counts in part: with 50 of 200 experience
 * points, a quarter of the `baseAttId` attributes is added. While grades are locked, the grade has
 * no row and contributes nothing, although the player already has one.
 */
function strengthOf({ level, grade, owned }: State, hasGrades: boolean): Prop[] {
  const common = [
    [level, rowOf('GeneralLvData', level.lv)],
    [grade, hasGrades ? gradeAt(grade.lv) : undefined],
  ] as const;
  return [
    ...common.flatMap(([{ exp }, { addAttId, baseAttId, base = 0 } = {} as Partial<FeedingLevel>]) => [
      ...listOf(addAttId),
      ...(base ? listOf(baseAttId, exp / base) : []),
    ]),
    ...Object.entries(owned).flatMap(([id, { star }]) => giftsOf(star, starsOf(Number(id)))),
  ];
}

/** Returns the attributes of the exteriors. They count even if soldiers are locked. */
const dressOf = ({ owned }: State): Prop[] =>
  Object.values(owned).flatMap(({ exteriors }) =>
    Object.entries(exteriors).flatMap(([id, { level, grade, exp }]) => {
      // Three parts add up: the attributes of the exterior's level, the grade attributes
      // multiplied by the modulus of the grade, and a bonus for each experience point within the
      // grade.
      const row = rowOf('SoldierExteriorData', Number(id));
      return [
        ...listOf(row?.datas?.find(each => each.level === level)?.attId),
        ...listOf(row?.curGradeProp, row?.modulus?.[grade - 1] ?? 0),
        ...listOf(row?.addGradeProp, exp),
      ];
    }),
  );

addAttributes(player => [
  ...(isReady(player) ? strengthOf(soldiers(player), isOpenFor(player, Feature.SOLDIER_GRADES)) : []),
  ...dressOf(soldiers(player)),
]);

/** Returns the stars of a soldier, or undefined if the player doesn't own it. */
export function soldierStars(player: Player, id: number): number | undefined {
  const soldier = soldiers(player).owned[id];
  // An owned soldier without a matching star row gives 0, so undefined is left to mean that the
  // soldier isn't owned.
  return soldier && (starsOf(id)[soldier.star.lv - 1]?.star ?? 0);
}

// Simulated players and profiles

const OPEN_AT = rowOf('OpenFunctionData', Feature.SOLDIERS)?.openLevel ?? 1;

onSimulatedPlayer((person, chance) => {
  const { level } = person.props;
  // Below the opening level, the person's `rid` decides between soldiers 1 and 2, so repeated
  // calls agree. From that level on, the choice is random among as many IDs as the table has rows,
  // which relies on IDs that count up from 1.
  const id =
    level < OPEN_AT ? 1 + (person.rid % 2) : 1 + Math.floor(chance.range(0, rowsOf('SoldierData').length));
  const state = soldiers(person);
  state.level.lv = Math.max(1, level - OPEN_AT);
  // Adds a star step for every 12 levels. Level 30 gives 1 + 2 = 3.
  state.owned[id] = newSoldier(id, 1 + Math.floor(level / 12));
  person.props.upSoldierId = person.props.battleSoldierId = id;
});
describe(person => {
  const id = person.props.battleSoldierId;
  const state = soldiers(person);
  const soldier = state.owned[id];
  if (!soldier) return {};
  // Covers only what the stars of this soldier give, without the shared level, the grade or the
  // exteriors.
  const soldierAbility = powerOf(giftsOf(soldier.star, starsOf(id)));
  return {
    soldier: { id, fashionId: soldier.wornId, lv: state.level.lv, starLv: soldier.star.lv, soldierAbility },
  };
});
