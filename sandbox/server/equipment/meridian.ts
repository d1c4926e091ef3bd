/*
 * Raises the player's meridian level for a material and adds the attributes of that level to the
 * hero. The level in `veinLv` is the only state; costs and attributes are looked up by it. A
 * request pays first, then raises the level, answers and recomputes the ability.
 */
import { Feature } from '#data/features';
import { meridianLevel } from '../../content/equipment/meridian';
import { onDebugAdvancement } from '../advancement/debugAdvancement';
import { addAttributes, updateAbility } from '../attributes';
import { answer, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { addUselessCheck, withMarket } from '../shop/market';
import { codeOf } from '../tables';
import { pay } from '../wallet';

type Player = Entity<'Player'>;

const textOf = (level: number) => JSON.stringify(meridianLevel(level) ?? {});

/** Sends the attributes of the current and the next meridian level. */
function send(player: Player): void {
  const { veinLv } = player.props;
  // At the highest level there is no next entry, so only one text is sent.
  player.client.onloadHeroVein([veinLv, veinLv + 1].filter(level => meridianLevel(level)).map(textOf));
  updateAbility(player);
}
whenJoined(send);
onDebugAdvancement(player => {
  player.props.veinLv = 17;
  send(player);
});

function raise(player: Player, buys: boolean): number {
  const {
    consumeType: id = 0,
    consumeNumber: num = 0,
    itemMarketId,
  } = meridianLevel(player.props.veinLv) ?? {};
  // A level without a `consumeType` can't be raised further.
  if (!isOpenFor(player, Feature.MERIDIANS) || !id) return codeOf('common_max_lv');
  const material = { id, num };
  const ret = pay(player, buys ? withMarket(player, material, itemMarketId) : [material]);
  if (!ret) player.props.veinLv++;
  return ret;
}

const PILL = meridianLevel(0)?.consumeType;
// The material becomes useless once the current level no longer consumes anything.
addUselessCheck(({ props }, itemId) => itemId === PILL && !meridianLevel(props.veinLv)?.consumeType);

answer('Player', {
  reqUpVeinLv(player, coin) {
    const ret = raise(player, !!coin);
    // `raise` has already increased the level, so this is the level after the new one: going from
    // 4 to 5 sends level 6, or "{}" if there is none.
    player.client.onUpVeinLv(ret, coin, ret ? '' : textOf(player.props.veinLv + 1));
    if (!ret) updateAbility(player);
  },
});

addAttributes(player =>
  isOpenFor(player, Feature.MERIDIANS)
    ? (meridianLevel(player.props.veinLv)?.meridian ?? []).map(({ property: name, num: value }) => ({
        name,
        value,
      }))
    : [],
);
