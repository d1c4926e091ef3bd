/*
 * Lets players send a car on a timed escort, rob the cars of others and take revenge on robbers.
 * Starting an escort stores its type and start time and plans raids by simulated players; a timer
 * and each login carry out the raids that are due. Robberies by players go through a fight and end
 * in the same bookkeeping, which compares start times to see whether the car is still the same
 * one. Claiming the reward clears the start time, and this frees the player for the next escort.
 * Cars of simulated players follow from the clock and need no timers.
 */
import { Feature } from '#data/features';
import type { Struct } from '#platform/core/remote/calls';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import type { Goods } from '../bag';
import { eachDay, seconds, windowOf } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { alike, everybody, type Person, personById, personOf } from '../people';
import { spoils } from '../rooms/Battle';
import { away, enterMode } from '../rooms/modes';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { money, pay, reward } from '../wallet';

type Player = Entity<'Player'>;
type Robbery = Struct<'DartCarRecord'>;

const DURATION = paramOf('DART_CAR_COST_TIME')!;
const DOUBLE = rowOf('ActivityMgrData', paramOf('DART_CAR_ACT_ID'))!.doubleType![0];
const TO_BEST = 1;
/**
 * The number of rows doubles as the highest type, so the types in the table must run from 1
 * without gaps.
 */
const BEST = rowsOf('DartCarData').length;
const MOST_ROBBERIES = 2;
const RECORDS = 10;
/** Maximum number of cars in the list. Cars of players with a similar power come first. */
const SHOWN = 12;
/** Seconds between two escorts of a simulated player. */
const REST = 300;
/** Seconds by which a client's clock may be ahead of the server's. */
const TOLERANCE = 2;
const FIGHT = 90;

/**
 * `type` belongs to the escort on the way, while props.dartCarType is the car chosen for the next
 * one. `isDouble` is fixed at the start and applied at the claim.
 */
const kept = keep('escort', () => ({
  type: 1,
  /** Time in seconds at which the current escort started; 0 if there is none. */
  startTime: 0,
  robTimes: 0,
  isDouble: false,
  records: [] as Robbery[],
  /** Robberies that simulated players will carry out. `at` is the time in seconds. */
  raids: [] as { at: number; rid: number }[],
}));

/**
 * With a duration of 600, a car that started at 1000 arrives at 1600, or at 1598 with a tolerance
 * of 2. A start time of 0 also counts as arrived, so callers check for a running escort first.
 */
const hasArrived = (who: Player | Person, tolerance = 0) =>
  seconds(who) + tolerance >= kept(who).startTime + DURATION;

/**
 * Returns a person's car, or undefined if the person has no car on the way. The car of a simulated player is computed
 * from the player's ID and the time.
 */
function carOf(person: Person) {
  const own = kept(person);
  if (person.isMadeUp) {
    const now = seconds(person);
    const period = DURATION + REST;
    // Each simulated player repeats an escort and a rest, shifted by the ID so that they don't all
    // start together. With a duration of 600 the period is 900: for ID 1 at time 10000, (10000 +
    // 397) % 900 is 497, so the car started at 9503 and is still on the way. From 600 seconds on,
    // the player rests.
    const startTime = now - ((now + person.rid * 397) % period);
    // The stored car is replaced only when a new period begins. Until then robTimes survives
    // repeated calls, so robberies of a simulated car add up.
    if (startTime !== own.startTime) {
      const type = 1 + ((person.rid + Math.floor(startTime / period)) % BEST);
      Object.assign(own, { startTime, type, robTimes: 0 });
    }
  }
  if (!own.startTime || hasArrived(person)) return undefined;
  const { type, robTimes, startTime } = own;
  return { rid: person.rid, svrId: person.character.svrId, name: person.name, type, robTimes, startTime };
}

const others = (player: Player) =>
  alike(
    everybody(player).filter(({ character, props }) => character !== player.character && props.level >= 20),
    player.props.ability,
  );

/**
 * Sends the state of the car. The caller chooses the records, because those already sent by `note`
 * needn't go out again.
 */
const tellAll = (player: Player, records: readonly Robbery[]) => {
  const { type, startTime, robTimes } = kept(player);
  player.client.onLoadDartCar(type, startTime, robTimes, records);
};

function sendCars(player: Player): void {
  // People without a car are dropped before the list is cut, so they don't take up places in it.
  const cars = others(player).flatMap(person => carOf(person) ?? []);
  player.client.onDartCarList(cars.slice(0, SHOWN));
}

// The stored records go out before suffer runs. In the opposite order, new robberies would reach
// the client twice, once by themselves and once in the full list.
whenJoined(player => {
  player.props.dartCarType ||= 1;
  tellAll(player, kept(player).records);
  suffer(player);
  sendCars(player);
  player.addLoopTimer(1, () => suffer(player));
  // Sends new cars before the last ones have arrived, so that the road never gets empty.
  player.addLoopTimer(DURATION / 2, () => sendCars(player));
});
eachDay(({ props }) => {
  props.dartCarNum = props.robDartCarNum = 0;
});

// Robberies

function note(of: Player | Person, record: Robbery): void {
  const own = kept(of);
  own.records = [record, ...own.records].slice(0, RECORDS);
  const player = 'client' in of ? of : of.player;
  player?.client.onDartCarAddRecord([record]);
}

/**
 * Records a robbery for both players. A successful robbery reduces the owner's reward, unless the car has already
 * arrived or the reward was claimed.
 */
function rob(
  robber: Person,
  owner: Person,
  { type, startTime }: { readonly type: number; readonly startTime: number },
  result: boolean,
  robTime = seconds(owner),
): void {
  const own = kept(owner);
  // The start time was taken when the robbery began. If the owner has claimed since then, it's now
  // 0 or that of a later car, and the robbery doesn't touch it. With a start at 1000 and a
  // duration of 600, a robbery at 1599 counts and one at 1600 doesn't.
  const isThere = own.startTime === startTime && robTime < startTime + DURATION;
  if (result && isThere) own.robTimes = Math.min(MOST_ROBBERIES, own.robTimes + 1);
  const record: Robbery = {
    rid: robber.rid,
    svrId: robber.character.svrId,
    name: robber.name,
    oname: owner.name,
    type,
    robTime,
    result,
    isRevenged: false,
  };
  // The owner gets a copy, because a later revenge marks the owner's record and must not change
  // the robber's.
  if (isThere) note(owner, { ...record });
  if (!robber.isMadeUp) note(robber, record);
  if (result && isThere && owner.player) tellAll(owner.player, []);
}

/** Carries out the planned robberies that are due, including those from the time when the player was offline. */
function suffer(player: Player): void {
  const own = kept(player);
  const due = own.raids.filter(({ at }) => at <= seconds(player));
  if (!due.length) return;
  // Due raids are removed before they're carried out, so none can happen twice.
  own.raids = own.raids.filter(raid => !due.includes(raid));
  const owner = personOf(player);
  for (const { at, rid } of due) {
    const robber = personById(player, rid);
    if (!robber || own.robTimes >= MOST_ROBBERIES) continue;
    // An ability of 300 against 100 gives the robber a chance of 300 / 400, or 75%.
    const chance = robber.props.ability / (robber.props.ability + player.props.ability);
    // Passes the planned time, not the current one. A raid that is processed after the car's
    // arrival thus still counts as having happened on the way.
    rob(robber, owner, own, Math.random() < chance, at);
  }
}

function planRaids(player: Player): void {
  const near = others(player)
    .filter(({ isMadeUp }) => isMadeUp)
    .slice(0, SHOWN);
  const start = seconds(player);
  // Plans up to two raids, each with a chance of 70%. With a duration of 600 they fall 180 to 300
  // and 420 to 540 seconds after the start, always before the arrival. If there are no simulated
  // players nearby, `robber` is undefined and the list stays empty.
  kept(player).raids = [0.3, 0.7].flatMap(share => {
    const robber = near[Math.floor(Math.random() * near.length)];
    const at = start + Math.round(DURATION * (share + 0.2 * Math.random()));
    return robber && Math.random() < 0.7 ? { at, rid: robber.rid } : [];
  });
}

/**
 * Shared by robbery and revenge. `ended` runs after a defeat too, because a failed robbery is also
 * recorded, but its goods are then ignored.
 */
function fight(
  player: Player,
  rival: Person,
  name: string,
  ended: (isWon: boolean) => readonly Goods[],
  left?: (hasSeen: boolean) => void,
) {
  enterMode(player, 'DartCarRoom', {
    name,
    map: mapOf('desert'),
    rival,
    seconds: FIGHT,
    won: ({ client }) => client.onPass(spoils(player, ended(true))),
    lost({ client }) {
      ended(false);
      client.onFail();
    },
    left,
  });
}

// Rewards and requests

function refusalToClaim(player: Player, isPaid: boolean): number {
  const own = kept(player);
  if (!own.startTime) return codeOf('dart_car_gone');
  if (!isPaid) return hasArrived(player, TOLERANCE) ? 0 : codeOf('dart_car_not_arrived');
  // A car that has already arrived costs nothing, even if the client asked to pay.
  if (hasArrived(player)) return 0;
  const { finishTpye, finishNum } = rowOf('DartCarData', own.type)!;
  return pay(player, [money(finishTpye!, finishNum!)]);
}

function claim(player: Player) {
  const own = kept(player);
  const { dropId, dropNum } = rowOf('DartCarData', own.type)!;
  // Each robbery takes away one share. With a dropNum of 3, one robbery and double rewards, (3 -
  // 1) * 2 gives 4 shares. If nothing is left, the owner still gets 1.
  const shares = Math.max(0, dropNum! - own.robTimes) * (own.isDouble ? 2 : 1) || 1;
  // Clearing the start time prevents a second claim and makes running robberies miss, and clearing
  // the raids keeps them from hitting the next car. The shares must be computed before this.
  Object.assign(own, { startTime: 0, robTimes: 0, raids: [] });
  player.props.dartCarType = 1;
  player.props.dartCarTimes++;
  did(player, 'escort');
  return reward(player, dropsOf(dropId, shares));
}

answer('Player', {
  reqDartCarList: sendCars,
  reqStartDartCar(player) {
    const { props, client } = player;
    const own = kept(player);
    const refusal = own.startTime
      ? 'dart_car_is_start'
      : !isOpenFor(player, Feature.ESCORTS) || props.dartCarNum >= paramOf('DART_CAR_NUM')!
        ? 'dart_car_no_times'
        : '';
    if (refusal) return client.onStartDartCar(codeOf(refusal), 0, 0);
    props.dartCarNum++;
    const startTime = seconds(player);
    // The start decides about double rewards, so a bonus period that begins or ends on the way
    // changes nothing.
    const isDouble = !!windowOf(player, DOUBLE);
    Object.assign(own, { type: props.dartCarType, startTime, robTimes: 0, isDouble });
    planRaids(player);
    client.onStartDartCar(0, own.type, startTime);
  },
  reqDartCarLeverUp(player, mode) {
    const { props, client } = player;
    const { costType, costNum } = rowOf('DartCarData', props.dartCarType)!;
    const isToBest = mode === TO_BEST;
    // A jump to the best type has one fixed price whatever the current type, but the currency
    // still comes from the current type's row.
    const price = isToBest ? paramOf('DART_CAR_MAX_LV_COST')! : costNum!;
    const refusal = kept(player).startTime
      ? 'dart_car_is_start'
      : props.dartCarType >= BEST
        ? 'dart_car_level_max'
        : '';
    const ret = refusal ? codeOf(refusal) : pay(player, [money(costType!, price)]);
    if (!ret) props.dartCarType = isToBest ? BEST : props.dartCarType + 1;
    client.onDartCarLeverUp(ret);
  },
  reqFinishDartCar(player) {
    const { type } = kept(player);
    const ret = refusalToClaim(player, false);
    if (!ret) claim(player);
    player.client.onFinishDartCar(ret, type, 0);
  },
  reqFinishDartCarNow(player) {
    const { type } = kept(player);
    const ret = refusalToClaim(player, true);
    player.client.onFinishDartCarNow(ret, type, 0, ret ? [] : claim(player));
  },
  reqRobDartCar(player, rid) {
    const { props, client } = player;
    // The player's own ID gives no owner and therefore the same answer as a car that is gone.
    const owner = rid === props.rid ? undefined : personById(player, rid);
    const car = owner && carOf(owner);
    const refusal =
      !car || !isOpenFor(player, Feature.ESCORTS)
        ? 'dart_car_gone'
        : car.robTimes >= MOST_ROBBERIES
          ? 'other_dart_car_is_max_robtimes'
          : props.robDartCarNum >= paramOf('ROB_DART_CAR_NUM')!
            ? 'dart_car_no_rob_times'
            : '';
    const ret = away(player) || (refusal ? codeOf(refusal) : 0);
    client.onRobDartCar(ret, rid);
    if (ret || !owner || !car) return;
    props.robDartCarNum++;
    // `car` is a snapshot from before the fight, and its start time tells `rob` whether that car
    // is still there. The robber's goods depend on the victory and the car's type, not on whether
    // the car has arrived meanwhile.
    const ended = (isWon: boolean) => {
      rob(personOf(player), owner, car, isWon);
      const { dropId, missNum } = rowOf('DartCarData', car.type)!;
      return isWon ? dropsOf(dropId, missNum) : [];
    };
    fight(player, owner, '劫镖', ended, hasSeen => void (props.robDartCarNum -= hasSeen ? 0 : 1));
  },
  reqRevengeDartCar(player, rid, robTime) {
    const robber = rid === player.props.rid ? undefined : personById(player, rid);
    // One robber may appear in several records, so the time is needed to find the right one.
    const record = kept(player).records.find(each => each.rid === rid && each.robTime === robTime);
    const isDue = !!robber && !!record?.result && !record.isRevenged;
    const ret = away(player) || (isDue ? 0 : codeOf('dart_car_gone'));
    player.client.onRevengeDartCar(ret, rid, robTime);
    if (ret || !robber || !record) return;
    fight(player, robber, '复仇', isWon => {
      if (!isWon) return [];
      // Marked only after a victory, so a lost revenge can be tried again.
      record.isRevenged = true;
      const { dropId, revengeNum } = rowOf('DartCarData', record.type)!;
      return dropsOf(dropId, revengeNum);
    });
  },
});
