/*
 * Keeps each player's guild skills, sells upgrades for them and turns them into attributes. An
 * upgrade request goes through `learn`, which checks the guild and takes the payment; on success
 * the next skill is selected and the player's power is recalculated. Levels belong to the player,
 * but count only during membership in a guild.
 */
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import { did } from '../actions';
import { addAttributes, updateAbility } from '../attributes';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { codeOf, rowOf, rowsOf } from '../tables';
import { money, pay } from '../wallet';
import { guildOf, levelRow } from './guilds';

type Player = Entity<'Player'>;

const CONTRIBUTION = 6;

/** Skill levels by skill ID. A player who leaves the guild keeps these levels. */
const levels = keep('guildSkills', (): Record<number, number> => ({}));
/**
 * A skill that was never upgraded has level 1, not 0.
 */
const levelOf = (player: Player, id: number): number => levels(player)[id] ?? 1;

export const skillsOf = (player: Player) =>
  rowsOf('PartySkillData').map(({ id }) => ({ skillId: id, level: levelOf(player, id) }));

/**
 * Returns a message key if a rule forbids the upgrade, otherwise the code from `pay`, where 0
 * means success.
 */
function learn(player: Player): string | number {
  const { partySkillId: id } = player.props;
  const guild = guildOf(player);
  const [level, row] = [levelOf(player, id), rowOf('PartySkillData', id)];
  if (!guild) return 'party_self_not_in_party';
  if (level >= levelRow(guild).maxSkillLv!) return 'party_skill_cur_max';
  // The list starts with level 1 at index 0, so `skill[level]` is the next level. At level 3,
  // `skill[3]` must exist, and the price comes from `skill[2]`.
  if (!row?.skill?.[level]) return 'party_skill_max';
  const ret = pay(player, [money(CONTRIBUTION, row.skill[level - 1].cost)]);
  if (!ret) levels(player)[id] = level + 1;
  return ret;
}

answer('Player', {
  updatePartySkill(player) {
    const { partySkillId: id } = player.props;
    const reason = learn(player);
    const ret = typeof reason === 'string' ? codeOf(reason) : reason;
    player.client.onUpdatePartySkill(id, levelOf(player, id), ret);
    if (ret) return;
    // Each upgrade selects the next skill. After the last skill, the first one follows.
    player.props.partySkillId = rowOf('PartySkillData', id + 1) ? id + 1 : 1;
    updateAbility(player);
    did(player, 'guildSkill');
  },
});

whenJoined(({ props }) => {
  props.partySkillId ||= 1;
  props.partyActivityLevel ||= 1;
}, -1);

addAttributes(player => {
  // Learned skills stop counting outside a guild, although their levels are kept.
  if (!player.props.partyId || !isOpenFor(player, Feature.GUILD)) return [];
  const skills = skillsOf(player).map(
    ({ skillId, level }) => rowOf('PartySkillData', skillId)?.skill?.[level - 1]?.prop,
  );
  const activity = rowOf('PartyActiveLevelData', player.props.partyActivityLevel)?.prop;
  return [...skills, activity]
    .flatMap(list => list ?? [])
    .map(({ property: name, num: value }): Prop => ({ name, value }));
});
// The attributes above depend on membership, so joining or leaving changes the player's power.
follow('partyId', updateAbility);
