import { eachDay, seconds } from '../clock';
import { answer, control, keep, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { onlineToday, setOnlineTime } from '../onlineTime';
import { codeOf, paramOf } from '../tables';
import { reward } from '../wallet';

type Player = Entity<'Player'>;

const [LIMITED, FREE] = [0, 1];
const FORCED_OUT = 24;
const KICK_SECONDS = 10;
const HOUR = 3600;
const LONGEST_REST = 5 * HOUR;

/** Whether the playing time of minors is limited. */
const rules = keepForAll('playTime', () => ({ isOn: false }));
/**
 * Result of the identity check (`isAdult`), and the time in seconds at which the required rest ends (`restsUntil`). The
 * name and the identity number aren't stored.
 */
const proof = keep('playTime', () => ({ isAdult: false, restsUntil: 0 }));

const isLimited = (player: Player) => rules(player).isOn && !proof(player).isAdult;
const tell = (player: Player) => player.client.onGetAntiAddicStatus(isLimited(player) ? LIMITED : FREE);
// The online time starts at 0 each day, so the server sends again whether the playing time is limited.
eachDay(player => void (isLimited(player) && tell(player)));

function sendAway(player: Player, rest: number): void {
  proof(player).restsUntil = seconds(player) + rest;
  player.client.onAntiAddictionKickOff(rest);
  player.addOnceTimer(KICK_SECONDS, () => player.session.refuse(FORCED_OUT));
}
/** Disconnects players who return before the end of the required rest. */
whenJoined(player => {
  const rest = proof(player).restsUntil - seconds(player);
  if (rest > KICK_SECONDS && isLimited(player)) sendAway(player, rest);
});

/** Returns whether the name has valid characters and the identity number has the right check digit. */
function isIdentity(name: string, identity: string): boolean {
  if (!/^\p{L}[\p{L}·]*$/u.test(name) || !/^\d{17}[\dXx]$/.test(identity)) return false;
  const sum = [...identity.slice(0, 17)].reduce(
    (all, digit, at) => all + Number(digit) * (2 ** (17 - at) % 11),
    0,
  );
  return '10X98765432'[sum % 11] === identity[17].toUpperCase();
}

answer('Player', {
  getAntiAddicStatus: tell,
  vertifyFcm: tell,
  getTotalOnlineTime(player) {
    // The client expects the number of seconds that the player has already rested. The server assumes that the rest has
    // the maximum length.
    const left = proof(player).restsUntil - seconds(player);
    player.client.onGetTotalOnlineTime(onlineToday(player), left > 0 ? LONGEST_REST - left : 0);
  },
  tencentRealNameRegister(player, name, identity) {
    const isRight = isIdentity(name, identity);
    if (isRight) proof(player).isAdult = true;
    player.client.onTencentRealNameRegister(isRight ? 0 : codeOf('fcm_identity_wrong'));
  },
  hortorAntiAddicSetAdult(player) {
    const { client, props } = player;
    if (props.AntiAddicAward > 0) return client.onCommonRet(codeOf('daily_award_gone'));
    proof(player).isAdult = true;
    props.AntiAddicAward = seconds(player);
    client.onHortorAntiAddicSetAdult(reward(player, paramOf('HORTOR_ANTI_ADDIC_AWARD')));
  },
});

/**
 * For tests of the playing time limit. `?rules=1` limits the playing time of all players, `?rules=0` ends the limit.
 * `?hours=3` sets today's online time of all players, `?rest=3600` sends them away for that many seconds. With
 * `&rid=ID`, the last two only apply to this player.
 */
control('/sandbox/playtime', (query, world) => {
  if (query.has('rules')) rules({ world }).isOn = query.get('rules') !== '0';
  const [rid, hours, rest] = ['rid', 'hours', 'rest'].map(name => Number(query.get(name)) || 0);
  for (const player of world.players) {
    if (rid && player.character.rid !== rid) continue;
    if (query.has('hours')) setOnlineTime(player, hours * HOUR);
    if (query.has('rules') || query.has('hours')) tell(player);
    if (rest > 0) sendAway(player, rest);
  }
  return rules({ world });
});
