/*
 * Activates titles in exchange for an item, lets the player wear one, and removes them when their
 * time is over. `activated` holds the start times, while `props.titleId` holds the worn title.
 * `endOld` keeps the two consistent but doesn't update the ability, so its callers go on to `send`
 * or are `send` itself.
 */
import { Feature } from '#data/features';
import { addAttributes, listOf, updateAbility } from '../attributes';
import { countOf, take } from '../bag';
import { eachDay, now } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { onSimulatedPlayer } from '../people';
import { addUselessCheck } from '../shop/market';
import { sendMail } from '../social/mail';
import { codeOf, rowOf, rowsOf } from '../tables';
import { onDebugAdvancement } from './debugAdvancement';

type Player = Entity<'Player'>;

const [LOCKED, ACTIVE] = [0, 1];

/** Time in milliseconds at which each active title was activated, by title ID. */
const activated = keep('titles', (): Record<number, number> => ({}));

function stateOf(player: Player, titleId: number) {
  const activeTime = activated(player)[titleId] ?? 0;
  return { titleId, status: activeTime ? ACTIVE : LOCKED, activeTime };
}

/** Removes expired titles. Returns whether there were any. */
function endOld(player: Player): boolean {
  const known = activated(player);
  const old = Object.keys(known)
    .map(Number)
    .filter(id => {
      const { timeLimit = 0 } = rowOf('TitleData', id) ?? {};
      // `timeLimit` is in seconds, but the start time is in milliseconds. A title with a limit of
      // 60 that was activated at 5,000 ends at 65,000. A limit of 0 means that the title doesn't
      // expire.
      return timeLimit > 0 && known[id] + 1000 * timeLimit <= now(player);
    });
  for (const id of old) {
    delete known[id];
    // The row exists, because only titles with a positive `timeLimit` from their row get into
    // `old`.
    const { name } = rowOf('TitleData', id)!;
    sendMail(player, { title: '称号到期', text: `称号「${name}」时限已满，再得信物可重新激活。` });
    if (player.props.titleId === id) player.props.titleId = 0;
  }
  return old.length > 0;
}

addUselessCheck((player, itemId) => {
  const title = rowsOf('TitleData').find(({ needItemId }) => needItemId === itemId);
  // A title takes one item and can't be activated again while it is active, so a second item would
  // have no use yet.
  return !!title && (!!activated(player)[title.id] || countOf(player, itemId) > 0);
});

function send(player: Player): void {
  endOld(player);
  player.client.onGetTitleList(rowsOf('TitleData').map(({ id }) => stateOf(player, id)));
  updateAbility(player);
}

whenJoined(player => {
  send(player);
  player.addLoopTimer(1, () => {
    if (endOld(player)) send(player);
  });
});
eachDay(player => {
  if (endOld(player)) send(player);
});
onDebugAdvancement(player => {
  for (const id of [1, 3, 6]) activated(player)[id] = now(player);
  player.props.titleId = 3;
  send(player);
});

answer('Player', {
  getTitleList: send,
  activateTitle(player, id) {
    const { needItemId = 0 } = rowOf('TitleData', id) ?? {};
    const isNew = isOpenFor(player, Feature.TITLES) && !activated(player)[id] && needItemId > 0;
    // `take` runs only if the other conditions are met, so a refused request costs nothing. Titles
    // without a `needItemId` can't be activated this way.
    const isPaid = isNew && take(player, needItemId, 1);
    if (isPaid) activated(player)[id] = now(player);
    else player.client.onCommonRet(codeOf('title_activated_item_not_enough'));
    player.client.onActivateTitle(stateOf(player, id));
    if (isPaid) updateAbility(player);
  },
  useTitle(player, id) {
    // Needs no `updateAbility`, because the attributes come from all active titles, whether worn
    // or not.
    if (isOpenFor(player, Feature.TITLES) && activated(player)[id]) player.props.titleId = id;
    else player.client.onCommonRet(codeOf('title_inactivated_for_wear'));
  },
});

// Every third simulated player wears a title.
onSimulatedPlayer(({ rid, props }) => {
  // Relies on title IDs that run from 1 without gaps. With 10 titles, a `rid` of 12 gives 1 + 2 =
  // 3.
  if (rid % 3 === 0) props.titleId = 1 + (rid % rowsOf('TitleData').length);
});

addAttributes(player =>
  isOpenFor(player, Feature.TITLES)
    ? Object.keys(activated(player)).flatMap(id => listOf(rowOf('TitleData', Number(id))?.attId))
    : [],
);
