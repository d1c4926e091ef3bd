/*
 * Keeps VIP points and levels, and hands out one gift per VIP level. Points come from used goods
 * and raise the level through `gainVipPoints`. The claimed levels are stored per player, sent on
 * joining, and checked again on each claim.
 */
import { effects } from '../../content/goods';
import { give } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { command } from '../developer';
import { dropsOf, whenUsed } from '../items';
import { codeOf, rowsOf } from '../tables';

type Player = Entity<'Player'>;

const gifts = keep('vipGifts', () => ({ claimed: [] as number[] }));

const levels = rowsOf('VipData');
const levelOf = (level: number) => levels.find(({ lv = 0 }) => lv === level);

/** Adds VIP points, which can raise the VIP level. */
export function gainVipPoints({ props }: Player, points: number): void {
  props.vipPoint += points;
  const reached = levels.filter(({ exp = 0 }) => exp <= props.vipPoint).map(({ lv = 0 }) => lv);
  // Including the current level means that gaining points never lowers it, even if the points
  // alone would give a lower one.
  props.vipLevel = Math.max(props.vipLevel, ...reached);
}

whenUsed(effects.vip, ({ misc: [points] = [0] }, num, _, player) => {
  gainVipPoints(player, points * num);
  return [];
});

whenJoined(player => player.client.onGetVipPrizeInfo(gifts(player).claimed));

answer('Player', {
  getVipPrize(player, level) {
    const { client, props } = player;
    const { claimed } = gifts(player);
    // An unknown level gives an empty object, so `giftId` is missing and the claim is refused
    // below.
    const { exp = 0, giftId, moneyNum = 0 } = levelOf(level) ?? {};
    // Sends the reason separately, because the client shows no message for `onGetVipPrize`.
    const refuse = (reason: string) => {
      client.onCommonRet(codeOf(reason));
      client.onGetVipPrize(level, codeOf(reason), 0);
    };
    if (!giftId || claimed.includes(level) || props.vipLevel < level || props.vipPoint < exp)
      return refuse('client_vip_lv_no');
    if (props.ingot < moneyNum) return refuse('bag_igort_no_enough');
    // Gives the goods before taking the ingots, so a refusal for lack of room costs nothing.
    if (!give(player, dropsOf(giftId))) return refuse('bag_no_room');
    props.ingot -= moneyNum;
    claimed.push(level);
    client.onGetVipPrize(level, 0, 0);
  },
});

command('debug_setPlayerVipLevel', ({ props }, level) => {
  const lv = Math.max(0, Math.min(level, levels.length - 1));
  props.vipPoint = Math.max(props.vipPoint, levelOf(lv)?.exp ?? 0);
  props.vipLevel = lv;
});
