import { Utils } from '#platform/core/Utils';
import { NO_ITEM, take } from '../bag';
import { answer } from '../core/area';
import type { Entity } from '../core/Entity';
import { everybody, isMark, namesOf, onSimulatedPlayer, rename } from '../people';
import { codeOf, paramOf, rowOf } from '../tables';

type Player = Entity<'Player'>;

const LONGEST_NAME = 6;
const HEAD_LOCKED = 15;

/** Portraits of simulated players. The first list is for sex 1, the second for sex 2. */
const CHOSEN = [
  [1, 3, 5, 7, 9],
  [2, 4, 6, 8, 10],
] as const;
onSimulatedPlayer(({ rid, props }) => {
  const heads = CHOSEN[props.sex - 1] ?? CHOSEN[0];
  // Simulated players with consecutive IDs get different portraits.
  props.icon = heads[rid % heads.length];
});

const isSex = (sex: number) => sex === 1 || sex === 2;

/** Changes the player's sex and avatar. The portrait only changes if the player still has the default one. */
function become({ props }: Player, sex: number): void {
  if (props.icon === props.sex) props.icon = sex;
  Object.assign(props, { sex, upAvatarId: sex });
}

/** Returns 0 if the player can use this name, or an error code. */
function refusalOf({ world, props }: Player, name: string): number {
  if (!name || isMark(name) || !Utils.checkSpecialChar(name)) return codeOf('sys_role_name_illegal');
  if (name.length > LONGEST_NAME) return codeOf('sys_name_illegal');
  const others = everybody(world).filter(({ rid }) => rid !== props.rid);
  const isTaken = name === props.name || others.some(each => namesOf(each).includes(name));
  return isTaken ? codeOf('lord_name_taken') : 0;
}

function isUnlocked({ props }: Player, id: number): boolean {
  const { headActivationStyle = 0, headActivationData = 0 } = rowOf('LeaderHeadPic', id) ?? {};
  const reached = [0, props.level, props.maxRoundId, props.vipLevel][headActivationStyle] ?? 0;
  return headActivationStyle === 4 || (headActivationStyle > 0 && reached >= headActivationData);
}

answer('Player', {
  changeIcon(player, id) {
    const ret = isUnlocked(player, id) ? 0 : HEAD_LOCKED;
    if (ret) player.client.onCommonRet(ret);
    else player.props.icon = id;
    player.client.onChangeIcon(ret);
  },
  changeName(player, text) {
    const name = text.trim();
    let ret = refusalOf(player, name);
    if (!ret && !take(player, paramOf('CHANGE_NAME_COST_ITEM_ID') ?? 0, 1)) ret = NO_ITEM;
    if (!ret) rename(player, name);
    player.client.onChangeName(ret);
  },
  changeSex(player, sex) {
    if (sex === player.props.sex) player.client.onCommonRet(codeOf('load_sex_repeat_msg'));
    else if (!isSex(sex) || !take(player, paramOf('CHANGE_SEX_COST_ITEM_ID') ?? 0, 1))
      player.client.onCommonRet(NO_ITEM);
    else become(player, sex);
  },
  changeJob(player, sex, text) {
    const name = text.trim();
    let ret = name ? refusalOf(player, name) : 0;
    // If neither the name nor the sex is new, there is nothing to change.
    if (!name && sex === player.props.sex) ret = codeOf('load_sex_repeat_msg');
    if (!ret && (!isSex(sex) || !take(player, paramOf('CHANGE_SEX_COST_ITEM_ID') ?? 0, 1))) ret = NO_ITEM;
    if (!ret) become(player, sex);
    if (!ret && name) rename(player, name);
    player.client.onChangeJob(ret);
  },
});
