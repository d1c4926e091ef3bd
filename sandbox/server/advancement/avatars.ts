import { Feature } from '#data/features';
import type { AvatarGradeData } from '#features/advancement/avatars/tables';
import type { FeedingLevel } from '#features/companions/tables';
import { addAttributes, listOf, updateAbility } from '../attributes';
import { onDebugCompanions } from '../companions/debugCompanions';
import { feed } from '../companions/growth';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { exteriorGains, keepsExteriors, raiseExterior, type Wardrobe, winExterior } from '../exteriors';
import { isOpenFor } from '../functions';
import { onSimulatedPlayer } from '../people';
import { addBuffs, type Leader, setSkillLevels } from '../rooms/Team';
import { addUselessCheck } from '../shop/market';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { notEnough } from '../wallet';

type Player = Entity<'Player'>;

const [WEAPON, FASHION] = [1, 2];

/**
 * Levels of the unlocked weapons and fashions, by ID. The ones that the player wears are stored in player properties.
 */
const exteriors = keep('exteriors', () => ({ levels: {} as Wardrobe }));
keepsExteriors(player => exteriors(player).levels);

const load = (player: Player): void => {
  const fashions = Object.entries(exteriors(player).levels).map(([id, lv]) => ({ id: Number(id), lv }));
  player.client.onLoadFashions(fashions);
};

whenJoined(player => {
  player.props.skillGrade ||= 1;
  load(player);
  updateAbility(player);
}, 1);

function foodAt(grade: number): FeedingLevel | undefined {
  const row: AvatarGradeData | undefined = rowOf('AvatarGradeData', grade);
  return row && { ...row, exp: row.consumeNum, consumeItem: row.propId, consumeNumber: row.costNum };
}

addUselessCheck(
  ({ props }, itemId) =>
    foodAt(props.skillGrade)?.consumeItem === itemId && !rowOf('AvatarGradeData', props.skillGrade + 1),
);

answer('Player', {
  avatarUpGradeAll(player) {
    const { props } = player;
    const track = { lv: props.skillGrade, exp: props.skillGradeExp };
    const ret = isOpenFor(player, Feature.AVATAR_TRAINING) ? feed(player, track, foodAt) : notEnough();
    // The properties must change before the answer, because the client reads the new grade from them.
    if (!ret) Object.assign(props, { skillGrade: track.lv, skillGradeExp: track.exp });
    player.client.onAvatarUpGrade(ret, track.lv, track.exp, 0, 0, 0);
    if (!ret) updateAbility(player);
  },
  reqActiveFashion(player, id, type) {
    const isWon = isOfAvatar(type) && winExterior(player, exteriors(player).levels, id, type);
    player.client.onActiveFashion(isWon ? 0 : notEnough(), id, type);
    if (isWon) updateAbility(player);
  },
  reqLvUpFashion(player, id, type) {
    const isRaised = isOfAvatar(type) && raiseExterior(player, exteriors(player).levels, id, type);
    player.client.onLvUpFashion(isRaised ? 0 : notEnough(), id, type);
    if (isRaised) updateAbility(player);
  },
  reqUpBattleFashion(player, id, type) {
    const isOwned = !id || (!!exteriors(player).levels[id] && rowOf('ExteriorData', id)?.type === type);
    const isWorn = isOwned && isOfAvatar(type);
    if (isWorn) player.props[type === WEAPON ? 'battleweaponId' : 'battlefashionId'] = id;
    player.client.onUpBattleFashion(isWorn ? 0 : codeOf('war_spirit_exterior_not_active'), id, type);
  },
});

const isOfAvatar = (type: number) => type === WEAPON || type === FASHION;

/** Adds the attributes of the grade, of the progress to the next grade, and of the exteriors. */
addAttributes(player => {
  const { skillGrade, skillGradeExp } = player.props;
  const { addAttId, baseAttId, addExp = 0 } = rowOf('AvatarGradeData', skillGrade) ?? {};
  const inside = addExp && skillGradeExp ? listOf(baseAttId, skillGradeExp / addExp) : [];
  return [...listOf(addAttId), ...inside, ...exteriorGains(exteriors(player).levels)];
});

/** The player's level unlocks the skills. The level of a skill depends on the avatar's grade. */
setSkillLevels('Avatar', ({ props }: Leader) => {
  const granted = rowOf('AvatarGradeData', props.skillGrade)?.skillLv ?? [];
  const unlocks = paramOf('AVATAR_SKILL_UNLOCK') ?? [];
  return unlocks.map((level, slot) => (props.level < level ? 0 : Math.max(1, granted[slot] ?? 0)));
});

addBuffs('Avatar', ({ props }) =>
  rowsOf('AvatarGradeData').flatMap(({ id, buffId }) =>
    buffId && id <= props.skillGrade ? [[buffId, 1]] : [],
  ),
);

onDebugCompanions(player => {
  Object.assign(player.props, { skillGrade: 12, skillGradeExp: 30 });
  const levels: Wardrobe = { 101: 3, 103: 1, 205: 2, 208: 4 };
  Object.assign(exteriors(player).levels, levels);
  Object.assign(player.props, { battleweaponId: 103, battlefashionId: 208 });
  player.client.onAvatarUpGrade(0, 12, 30, 0, 0, 0);
  load(player);
  updateAbility(player);
});

// Simulated players

const OPEN_AT = rowOf('OpenFunctionData', Feature.AVATAR_TRAINING)?.openLevel ?? 1;
const dresses = rowsOf('ExteriorData').filter(({ type = 0 }) => isOfAvatar(type));

onSimulatedPlayer((person, chance) => {
  const { props } = person;
  props.skillGrade = Math.max(1, Math.min(props.level - OPEN_AT, rowsOf('AvatarGradeData').length));
  if (props.level < 2 * OPEN_AT) return;
  for (const [name, kind] of [
    ['battleweaponId', WEAPON],
    ['battlefashionId', FASHION],
  ] as const) {
    const ofKind = dresses.filter(({ type }) => type === kind);
    const worn = ofKind[Math.floor(chance.range(0, 2 * ofKind.length))];
    if (!worn) continue;
    exteriors(person).levels[worn.id] = 1;
    props[name] = worn.id;
  }
});
