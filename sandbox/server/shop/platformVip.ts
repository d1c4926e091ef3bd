/*
 * Gives members of a platform a daily gift, a gift and a purchasable pack per VIP level, and gifts
 * claimed on the platform itself. The client reports the level, which is stored in
 * `platformVipLevel`, and a change of it sends the states of all gifts and packs again. Each
 * handler checks the table row, the level and earlier claims, then records the claim, gives the
 * reward and answers the client.
 */
import { funcs } from '../../content/shop/platformVip';
import { eachDay } from '../clock';
import { answer, control, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { onlyOn, platformOf } from '../hosts';
import { codeOf, rowOf, rowsOf } from '../tables';
import { INGOT, money, pay, reward } from '../wallet';

type Player = Entity<'Player'>;

const PLATFORMS = ['wanba', 'wanba_ts'];
const [OPEN, READY, TAKEN] = [0, 1, 2];

onlyOn(PLATFORMS, funcs.gifts, funcs.packs);

/**
 * `levels` and `packs` hold VIP levels without a platform ID, so a claimed level counts as taken
 * in every row of `PlatformVipData`.
 */
const vip = keep('platformVip', () => ({
  levels: [] as number[],
  packs: [] as number[],
  /** IDs of the daily gifts that the player has claimed on the platform today. */
  today: [] as number[],
  /** IDs of the other gifts that the player has ever claimed on the platform. */
  gifts: [] as number[],
}));

function sendPrivileges(player: Player): void {
  const { levels, packs } = vip(player);
  for (const { id, items = [] } of rowsOf('PlatformVipData')) {
    // A claim is checked before the level, so a claimed gift stays taken even if the membership
    // ends. At level 3 with `taken` = [1], level 1 gets status 2, levels 2 and 3 get 1, and level
    // 4 gets 0.
    const states = (taken: readonly number[]) =>
      items.map(({ vipLevel: level = 0 }) => ({
        level,
        status: taken.includes(level) ? TAKEN : level <= player.props.platformVipLevel ? READY : OPEN,
      }));
    player.client.onGetPlatformVipPrivilege(id, states(levels), states(packs));
  }
}
whenJoined(sendPrivileges);
follow('platformVipLevel', sendPrivileges);
// The other lists stay, because their gifts and packs can be had only once ever.
eachDay(player => {
  player.props.platformVipDailyStatus = 0;
  vip(player).today = [];
});

const levelOf = (platformId: number, level: number) =>
  rowOf('PlatformVipData', platformId)?.items?.find(({ vipLevel }) => vipLevel === level);

/** Returns the VIP level from the text that the client sends. A real server would ask the platform. */
function readLevel(info: string): number {
  try {
    // `{"level":3}` gives 3 if the first row has an item for level 3. A level that isn't in the
    // table gives 0, and so does text that isn't JSON, through the `catch`.
    const level = Number(JSON.parse(info)?.level);
    return levelOf(rowsOf('PlatformVipData')[0].id, level) ? level : 0;
  } catch {
    return 0;
  }
}

answer('Player', {
  setPlatformVipInfo(player, info) {
    if (PLATFORMS.includes(platformOf(player))) player.props.platformVipLevel = readLevel(info);
  },
  getPlatformVipPrivilege: sendPrivileges,
  receivePlatformVipDailyGift(player, platformId) {
    const { client, props } = player;
    const drop = levelOf(platformId, props.platformVipLevel)?.dailyDropId;
    // The status is a single flag, so a player gets one daily gift in total, whichever platform ID
    // the client names.
    if (!drop || props.platformVipDailyStatus)
      return client.onReceivePlatformVipDailyGift(platformId, codeOf('platform_gift_gone'), []);
    props.platformVipDailyStatus = 1;
    client.onReceivePlatformVipDailyGift(platformId, 0, reward(player, drop));
  },
  receivePlatformVipLevelGift(player, platformId, level) {
    const { client, props } = player;
    const { levels } = vip(player);
    const drop = levelOf(platformId, level)?.dropId;
    if (!drop || levels.includes(level) || level > props.platformVipLevel)
      return client.onReceivePlatformVipLevelGift(platformId, codeOf('platform_gift_gone'), level, []);
    levels.push(level);
    client.onReceivePlatformVipLevelGift(platformId, 0, level, reward(player, drop));
  },
  platformVipBuy(player, platformId, level) {
    const { client, props } = player;
    const { packs } = vip(player);
    const pack = levelOf(platformId, level);
    const isForSale = pack && !packs.includes(level) && level <= props.platformVipLevel;
    // `ret` is 0 only after a successful payment. On any other result the pack isn't marked as
    // bought, so the player can try again.
    const ret = isForSale ? pay(player, [money(INGOT, pack.price ?? 0)]) : codeOf('vip_gift_lock_vipLv');
    if (ret) return client.onPlatformVipBuy(platformId, ret, level, []);
    packs.push(level);
    client.onPlatformVipBuy(platformId, 0, level, reward(player, pack?.buyDropId));
  },
});

/** Gives the player a gift that was claimed on the platform. */
export function giveGift(player: Player, id: number): void {
  const gift = rowOf('PlatformGiftData', id);
  // An unknown ID selects `gifts`, but is never added to it.
  const taken = vip(player)[gift?.dailyGift ? 'today' : 'gifts'];
  const isRepeated = taken.includes(id);
  if (gift && !isRepeated) {
    taken.push(id);
    reward(player, gift.dropId);
  }
  // A repeated gift isn't an error: the client gets code 0 with the repeat flag 1. An unknown gift
  // gets an error code and the flag 0.
  player.client.onPlatformGiftAward(gift ? 0 : codeOf('platform_gift_gone'), Number(isRepeated), id);
}

/** Called by the platform's server with `?rid=ID&gift=1`. */
control('/sandbox/gift', (query, world) => {
  const player = world.players.find(({ character }) => character.rid === Number(query.get('rid')));
  if (player) giveGift(player, Number(query.get('gift')));
  return { isGiven: !!player };
});
