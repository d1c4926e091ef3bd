/*
 * Rewards shares and other actions on the platform. A WeChat share has to pass a cooldown and a
 * daily limit, and then raises a kept count from which `taskOf` derives the state of each share
 * task. The platform gifts go through the same three states, but store them in the player's props:
 * `earn` opens a gift and `take` pays it once.
 */
import { funcs } from '../../content/social/share';
import { eachDay, seconds } from '../clock';
import { answer, control, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { onlyOn, platformOf, retire } from '../hosts';
import { readyBox } from '../shop/chest';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { reward } from '../wallet';

type Player = Entity<'Player'>;

const [OPEN, READY, TAKEN] = [0, 1, 2];
const SHARE_COIN = 26;

const WEB = ['', 'kevo'];
const MINI_GAMES = [
  'wxgame',
  'qqgame',
  'hortormini',
  'oppogame',
  'vivogame',
  'bytedance',
  'wanba',
  'wanba_ts',
];
onlyOn(WEB, funcs.desktop, funcs.app);
onlyOn(MINI_GAMES, funcs.favourites, funcs.account, funcs.guide);

// Share tasks

const shares = keep('shares', () => ({ count: 0, taken: [] as number[] }));

const taskOf = (player: Player, { id, condValue }: { id: number; condValue: number }) => {
  const { count, taken } = shares(player);
  // Tests for a claim first, because the count stays high after it. With a condition of 3, a count
  // of 5 gives READY and a reported `num` of 3.
  const state = taken.includes(id) ? TAKEN : count >= condValue ? READY : OPEN;
  return { taskId: id, num: Math.min(count, condValue), state };
};

whenJoined(player => {
  Object.assign(player.props, { showDesktop: 1, focusBonus: 1 });
  player.client.onSyncWeChatShareList(rowsOf('WeChatShareData').map(row => taskOf(player, row)));
});
eachDay(({ props }) => {
  // Resets the daily limit alone. The count behind the tasks keeps growing from day to day.
  props.wechatShareAwardCount = 0;
});

// Gifts for actions on the platform

type Gift = 'collect' | 'focus' | 'guide';
const gifts = {
  collect: { drop: 'COLLECT_AWARD', funcIds: [funcs.favourites, funcs.desktop] },
  focus: { drop: 'FOCUS_AWARD', funcIds: [funcs.account] },
  guide: { drop: 'GUIDE_AWARD', funcIds: [funcs.guide] },
} as const;

/** Makes a gift available, unless the player has already claimed it. */
function earn({ props }: Player, gift: Gift): void {
  // Replaces just a falsy state such as 0. READY and TAKEN are 1 and 2, so a repeated call can't
  // reopen a claimed gift.
  props[`${gift}AwardState`] ||= READY;
}

function take(player: Player, gift: Gift): Parameters<Player['client']['onCollectAward']> {
  const state = `${gift}AwardState` as const;
  if (player.props[state] !== READY) return [codeOf('share_gift_gone'), []];
  // Set before the reward is given, so that a further request finds the gift taken.
  player.props[state] = TAKEN;
  const items = reward(player, paramOf(gifts[gift].drop));
  retire(player, ...gifts[gift].funcIds);
  return [0, items];
}

answer('Player', {
  /**
   * Gives the player a box after each share on WeChat. Also gives a coin and counts the share for the tasks, up to a
   * daily limit and with a minimum time between two shares.
   */
  weChatShareSuccess(player) {
    const { client, props } = player;
    // After a rewarded share at 1000, a cooldown of 60 allows the next one from 1060.
    const isRested = seconds(player) >= props.wechatShareAwardTime + (paramOf('SHARE_WECHAT_CD') ?? 0);
    const isOver = props.wechatShareAwardCount >= (paramOf('SHARE_WECHAT_LIMIT') ?? 0);
    if (platformOf(player) !== 'wxgame') return;
    // Comes before the limits are applied, so a share that they refuse still gives the box.
    readyBox(player);
    // If both limits apply, the player is told about the daily one.
    if (!isRested || isOver) return client.onCommonRet(codeOf(isOver ? 'share_day_over' : 'share_rests'));
    props.wechatShareAwardCount++;
    props.wechatShareAwardTime = seconds(player);
    reward(player, [{ id: SHARE_COIN, num: 1 }]);
    shares(player).count++;
    // The tasks share one count, so a share can change the progress of several at once.
    for (const row of rowsOf('WeChatShareData')) client.onWeChatShareChanged(taskOf(player, row));
  },
  receiveWeChatShareTaskAward(player, taskId) {
    const { client } = player;
    const row = rowOf('WeChatShareData', taskId);
    // Refuses an unknown id, a task that is still open, and one that is already claimed.
    if (!row || taskOf(player, row).state !== READY)
      return client.onReceiveWeChatShareTaskAward(taskId, codeOf('share_gift_gone'), []);
    shares(player).taken.push(taskId);
    client.onReceiveWeChatShareTaskAward(taskId, 0, reward(player, row.dropId));
  },

  setCollectState: player => earn(player, 'collect'),
  setFocusState: player => earn(player, 'focus'),
  setGuideState: player => earn(player, 'guide'),
  getCollectAward: player => player.client.onCollectAward(...take(player, 'collect')),
  getFocusAward: player => player.client.onFocusAward(...take(player, 'focus')),
  getGuideAward: player => player.client.onGuideAward(...take(player, 'guide')),
});

/** Called by the platform with `?rid=ID` when a player starts to follow the game's account. */
control('/sandbox/follow', (query, world) => {
  // An `rid` that isn't numeric becomes NaN, which equals nothing, so no player is found.
  const player = world.players.find(({ character }) => character.rid === Number(query.get('rid')));
  if (player) earn(player, 'focus');
  return { isKnown: !!player };
});
