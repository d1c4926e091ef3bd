/*
 * Keeps a list of subscription ids for each player, and reports, extends or shortens it on
 * request.
 */
import { funcs } from '../../content/social/subscriptions';
import { seconds } from '../clock';
import { answer, keep } from '../core/area';
import { onlyOn } from '../hosts';
import { paramOf, rowOf } from '../tables';
import { reward } from '../wallet';

onlyOn(['wxgame'], funcs.notices);

const subscriptions = keep('subscriptions', () => ({ ids: [] as number[] }));

answer('Player', {
  getWxSubscribes: player => player.client.onGetWxSubscribes(subscriptions(player).ids),
  wxSubscribe(player, id) {
    if (!rowOf('WeixinSubscribeData', id)) return;
    const own = subscriptions(player);
    // Keeps the ids unique, so a repeated request leaves the list as it is.
    if (!own.ids.includes(id)) own.ids.push(id);
    // Only the player's first subscription gives a reward.
    const award = player.props.wxSubAward ? [] : (paramOf('SUB_WECHAT_AWARD') ?? []);
    // Set after `award` is chosen, since that choice reads it. Unsubscribing doesn't clear it, so
    // subscribing again gives no goods.
    player.props.wxSubAward = 1;
    const goods = award.map(({ itemId, itemNum }) => ({ id: itemId, num: itemNum }));
    player.client.onWxSubscribe(id, seconds(player), reward(player, goods));
  },
  wxUnsubscribe(player, id) {
    const own = subscriptions(player);
    own.ids = own.ids.filter(each => each !== id);
    player.client.onWxUnsubscribe(id);
  },
});
