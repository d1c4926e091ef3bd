/*
 * Lets a married player buy a house level, raise the house's grade and exchange experience with
 * the mate. A purchase sets `buildLevel` for both mates, whereas `buildGrade` and `buildExp`
 * change for one player, through `grow`. Experience for the mate waits in the mate's list in
 * `kept` and has no effect until it is claimed. All three props determine the attributes, which
 * are updated when one of them changes.
 */
import { Feature } from '#data/features';
import { stepped } from '../../content/attributes';
import { addAttributes, updateAbility } from '../attributes';
import { eachDay } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { type Person, personOf } from '../people';
import { addFinishedUpgrades, withMarket } from '../shop/market';
import { codeOf, rowOf, rowsOf } from '../tables';
import { money, pay } from '../wallet';
import { endow, houseOf, mateOf } from './marriage';

// House of a married couple. Each player upgrades the house separately. The mate can claim a fifth of the experience
// from each upgrade.

type Player = Entity<'Player'>;

const MOST_SHARES = 20;
/** Seconds between two gifts of experience from a simulated mate. */
const SENDS_EVERY = 600;
/** Experience in one gift from a simulated mate. */
const SENT = 12;

const kept = keep('house', () => ({ exps: [] as number[] }));
const lastGrade = () => rowsOf('MarryBuildData').at(-1)!;

/**
 * Adds experience and carries the rest over to the next grade, through several grades if there is
 * enough. If a grade needs 100, then 90 plus 30 gives the next grade with 20 left.
 */
function grow(player: Player, exp: number): void {
  const { props } = player;
  let [grade, sum] = [props.buildGrade, props.buildExp + exp];
  for (
    let row = rowOf('MarryBuildData', grade);
    row && sum >= row.exp;
    row = rowOf('MarryBuildData', grade)
  ) {
    // The client stops its automatic upgrade if the experience is 0.
    sum = Math.max(1, sum - row.exp);
    grade++;
  }
  // No row is left after the last grade. The experience then stays at the last row's full amount,
  // from which the attributes are calculated.
  if (!rowOf('MarryBuildData', grade)) sum = lastGrade().exp;
  Object.assign(props, { buildGrade: grade, buildExp: sum });
}

/** Offers experience to the mate. If the list of offers is full, the last offer becomes larger. */
function share(to: Player | Person, exp: number): void {
  const { exps } = kept(to);
  // No experience is lost when the list is full, and the list never exceeds the limit.
  if (exps.length < MOST_SHARES) exps.push(exp);
  else exps[exps.length - 1] += exp;
  // An offline mate gets no message but keeps the offer, and receives the list when joining.
  const player = 'client' in to ? to : to.player;
  player?.client.onAddBuildMateExp(exp);
}

addFinishedUpgrades(({ props }) => [[lastGrade().consumeItem, props.buildGrade > lastGrade().id]]);

answer('Player', {
  setBuildLevel(player, level) {
    const [kind, mate] = [houseOf(level), mateOf(player)];
    if (!mate || !isOpenFor(player, Feature.FATE))
      return player.client.onSetBuildLevel(codeOf('marry_no_mate'));
    // Levels can be skipped, but the new one must be higher than the present one.
    if (!kind || level <= player.props.buildLevel)
      return player.client.onSetBuildLevel(codeOf('marry_house_already'));
    const ret = pay(player, [money(kind.moneyType, kind.num)]);
    if (!ret) {
      // The level changes for both mates only after the payment has succeeded, which `pay` reports
      // as 0.
      player.props.buildLevel = mate.props.buildLevel = level;
      endow(personOf(player), kind.id);
    }
    player.client.onSetBuildLevel(ret);
  },
  buildUpGrade(player, isCoin) {
    const { props, client } = player;
    const row = rowOf('MarryBuildData', props.buildGrade);
    if (props.buildLevel <= 0 || !isOpenFor(player, Feature.FATE))
      return client.onBuildUpGrade(codeOf('marry_no_operation'));
    if (!row) return client.onBuildUpGrade(codeOf('marry_build_grade_full'));
    const food = { id: row.consumeItem, num: row.consumeNumber };
    const ret = pay(player, isCoin ? withMarket(player, food, row.itemMarketId) : [food]);
    if (!ret) {
      grow(player, row.upgradeExp!);
      const mate = mateOf(player);
      // The share is rounded up and isn't deducted from the player's own experience: an upgrade
      // worth 12 offers the mate 3.
      if (mate) share(mate, Math.ceil(row.upgradeExp! / 5));
    }
    client.onBuildUpGrade(ret);
  },
  getBuildMateExps: player => player.client.onGetBuildMateExps(kept(player).exps),
  receiveBuildMateExp(player) {
    const own = kept(player);
    const sum = own.exps.reduce((total, exp) => total + exp, 0);
    // The list is emptied even at the full grade, where the offers no longer add anything.
    own.exps = [];
    if (sum && rowOf('MarryBuildData', player.props.buildGrade)) grow(player, sum);
  },
});

/** Offers experience from a simulated mate, unless the list is full. */
function sendAsMate(player: Player): void {
  // The length is checked here because `share` would otherwise enlarge the last offer every time.
  if (mateOf(player)?.isMadeUp && kept(player).exps.length < MOST_SHARES) share(player, SENT);
}
eachDay(sendAsMate);
whenJoined(player => {
  player.client.onGetBuildMateExps(kept(player).exps);
  player.addLoopTimer(SENDS_EVERY, () => sendAsMate(player));
});

addAttributes(player => {
  const { buildLevel, buildGrade, buildExp } = player.props;
  // At the full grade there is no row, so the last one is used. Without this, a finished house
  // would give no attributes.
  const row = rowOf('MarryBuildData', buildGrade) ?? (buildGrade > lastGrade().id ? lastGrade() : undefined);
  if (!row || !isOpenFor(player, Feature.FATE)) return [];
  // The base attributes grow with the experience within the grade: with `baseAdd` 100 and 50
  // experience, they count half. `|| 1` prevents a division by zero.
  const ratio = buildExp / (row.baseAdd || 1);
  // The house level determines how many base attributes count, and the grade how many upgrade
  // attributes. At level 0, no base attributes count.
  return [
    ...row.base!.slice(0, buildLevel).map(({ property, num }) => stepped(property, num * ratio)),
    ...row.upgrade!.slice(0, buildGrade).map(({ property, num }) => stepped(property, num)),
  ];
});
for (const name of ['buildLevel', 'buildGrade', 'buildExp'] as const) follow(name, updateAbility);
