/*
 * Runs a contest for three ranked seats, which real and simulated players can take from each other
 * while the fights are open. Holders and recent results are shared by the whole world, and
 * `settle` is where a challenge changes them. Results reach it on two paths: a player's request,
 * decided in a battle room or at once for an empty seat, and `stir`, which compares abilities.
 * Opening the fights resets the seats, and closing them mails prizes to the real holders.
 */
import type { Struct } from '#platform/core/remote/calls';
import { overlord } from '../../content/competition/overlord';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { now, onWindow, seconds, windowOf } from '../clock';
import { answer, follow, keep, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { HIDDEN, isOpenFor, SHOWN, setFunction } from '../functions';
import { dropsOf } from '../items';
import { everybody, type Person, personById, personOf } from '../people';
import { away, enterMode } from '../rooms/modes';
import { sendMail } from '../social/mail';
import { codeOf, rowOf } from '../tables';

type Player = Entity<'Player'>;
type Holder = Struct<'OverlordInfo'>;

const SECONDS = 90;
const SEATS = [1, 2, 3];
const MOST_RECORDS = 30;
/** Seconds between two challenges by simulated players. */
const PAUSE = 180;
const AMBITIOUS = 12;
/**
 * Milliseconds for which challenges are refused after a seat has got a new holder. The challenger may have tapped the
 * previous holder.
 */
const UNSEEN = 1000;

const kept = keepForAll('overlord', world => ({
  /** Player ID of each seat's holder; 0 for an empty seat. */
  holders: firstHolders(world),
  records: [] as { player: Holder; oplayer: Holder; time: number; isWin: boolean }[],
  lastTry: 0,
}));

const ambitious = (world: World) =>
  everybody({ world })
    .filter(({ isMadeUp }) => isMadeUp)
    .sort((a, b) => b.props.ability - a.props.ability)
    .slice(0, AMBITIOUS);

/** Fills two seats with simulated players, and leaves the third empty. */
function firstHolders(world: World): number[] {
  // Skips the four strongest (12 / 3) and takes the fifth and sixth, so stronger simulated players
  // are left to challenge them. At least six simulated players must exist, because both IDs are
  // read without a check.
  const [first, second] = ambitious(world).slice(AMBITIOUS / 3);
  return [first.rid, second.rid, 0];
}

/**
 * Returns the seat from 1 to 3, or 0 for a player without one, because `indexOf` then gives -1.
 * Callers use the 0 as false.
 */
const seatOf = (here: { readonly world: World }, rid: number) => kept(here).holders.indexOf(rid) + 1;
const isOpen = (here: { readonly world: World }) => !!windowOf(here, overlord.fights, now(here));

/**
 * An empty seat becomes an entry with its rank and a `rid` of 0, by which `settle` recognizes it.
 */
function describe(person: Person | undefined, rank: number): Holder {
  const { rid = 0, name = '', props } = person ?? {};
  const { icon = 0, vipLevel = 0, upAvatarId = 0, battleweaponId = 0, battlefashionId = 0 } = props ?? {};
  return {
    ...{ rank, rid, name, icon, vipLevel },
    ...{ avatarId: upAvatarId, weaponId: battleweaponId, fashionId: battlefashionId },
  };
}
const holderOf = ({ world }: { readonly world: World }, seat: number) =>
  personById({ world }, kept({ world }).holders[seat - 1]);

/**
 * A swap changes two seats, so both ranks in a won record count: after the holder of seat 3 beats
 * seat 1, both refuse challenges for a second. A challenger without a seat has rank 0, which
 * matches no seat.
 */
const hasJustChanged = (here: { readonly world: World }, seat: number): boolean =>
  kept(here).records.some(
    ({ player, oplayer, time, isWin }) =>
      isWin && now(here) - time < UNSEEN && [player.rank, oplayer.rank].includes(seat),
  );

// Challenges

function settle(challenger: Person, seat: number, isWin: boolean): void {
  const { world, rid } = challenger;
  const state = kept({ world });
  const former = seatOf({ world }, rid);
  // Both descriptions must be made before the seats change, so that the record holds the ranks
  // from before the fight.
  const player = describe(challenger, former);
  const oplayer = describe(holderOf({ world }, seat), seat);
  // The time is in milliseconds, so that two records never have the same time.
  const record = { player, oplayer, time: now({ world }), isWin };
  state.records = [...state.records, record].slice(-MOST_RECORDS);
  // A win moves the challenger only if the seat is empty, the challenger has none, or the seat is
  // better than the present one. With holders [a, b, c], c beating a gives [c, b, a], and an
  // outsider d beating b gives [a, d, c]. If a beats c, only the record is added.
  if (isWin && (!oplayer.rid || !former || former > seat)) {
    // The loser gets the challenger's old seat. If the target was empty, this writes 0 and the old
    // seat becomes empty.
    if (former) state.holders[former - 1] = oplayer.rid;
    state.holders[seat - 1] = rid;
  }
  for (const { client } of world.players) client.addOverlordRec(player, oplayer, record.time, isWin);
}

function stir(world: World): void {
  const state = kept({ world });
  if (!isOpen({ world }) || seconds({ world }) - state.lastTry < PAUSE) return;
  // This time is shared by the world and set before anyone is chosen, so there is one try per
  // pause however many players' timers call this.
  state.lastTry = seconds({ world });
  const free = ambitious(world).filter(({ rid }) => !state.holders.includes(rid));
  const person = free[Math.floor(free.length * Math.random())];
  const seat = 1 + Math.floor(SEATS.length * Math.random());
  const holder = holderOf({ world }, seat);
  // No room is opened, even against a real player: the higher ability wins, and a tie goes to the
  // holder.
  if (person) settle(person, seat, !holder || person.props.ability > holder.props.ability);
}

// Start and end of the fights, icons, and requests

function announce(world: World, except?: Player): void {
  const holder = holderOf({ world }, 1);
  if (!holder) return;
  // Only players who have unlocked the feature are notified.
  for (const player of world.players)
    if (player !== except && isOpenFor(player, overlord.funcId))
      player.client.onOverlordUpLine(describe(holder, 1));
}

onWindow(overlord.fights, {
  open(world) {
    Object.assign(kept({ world }), {
      holders: firstHolders(world),
      records: [],
      lastTry: seconds({ world }),
    });
    for (const player of world.players) sendSeats(player);
    announce(world);
  },
  // The holders keep their seats after the prizes are sent, until the next opening resets them.
  close(world) {
    for (const seat of SEATS) {
      const holder = holderOf({ world }, seat);
      const goods = dropsOf(rowOf('OverlordCompeteDate', seat)!.dropId);
      if (holder && !holder.isMadeUp)
        sendMail(holder, { title: '霸主争夺', text: `少侠坐稳第${seat}席，特奉上奖励。`, goods });
    }
  },
});

const icons = keep('overlordIcons', () => ({
  /** True if the player sees the icon that announces the fights; false for the usual icon. Undefined at first. */
  isNear: undefined as boolean | undefined,
}));
/**
 * Milliseconds from the start of the announcement until its icon is shown. The client needs 10 seconds to update the
 * remaining time.
 */
const LATER = 11_000;
function showIcons(player: Player): void {
  const { start = Number.POSITIVE_INFINITY } = windowOf(player, overlord.announcement) ?? {};
  const isNear = now(player) > start + LATER;
  const shown = icons(player);
  // Leaves `isNear` unchanged while the feature is locked, so that a later call, for example after
  // a level change, still sets the icons.
  if (shown.isNear === isNear || !isOpenFor(player, overlord.nearId)) return;
  shown.isNear = isNear;
  setFunction(player, overlord.funcId, isNear ? HIDDEN : SHOWN);
  setFunction(player, overlord.nearId, isNear ? SHOWN : HIDDEN);
}

function sendSeats(player: Player): void {
  const { records } = kept(player);
  const holders = SEATS.map(seat => describe(holderOf(player, seat), seat));
  player.client.onOverlordInfos(holders, records);
}

whenJoined(player => {
  sendSeats(player);
  showIcons(player);
  if (seatOf(player, player.props.rid) === 1) announce(player.world, player);
  player.addLoopTimer(1, () => {
    showIcons(player);
    stir(player.world);
  });
});
follow('level', showIcons);
follow('name', ({ world, props }) => {
  if (seatOf({ world }, props.rid)) for (const player of world.players) sendSeats(player);
});

answer('Player', {
  reqChallenegOverlord(player, seat) {
    const { props, client } = player;
    const isSound = SEATS.includes(seat) && isOpenFor(player, overlord.funcId) && isOpen(player);
    const former = seatOf(player, props.rid);
    // The holder of seat 1 can't move down to an empty seat 3, but may fight for it if it is
    // occupied; `settle` then leaves the seats as they are.
    const refusal = !isSound
      ? 'activity_not_open'
      : former === seat
        ? 'overlord_own_seat'
        : former > 0 && former < seat && !holderOf(player, seat)
          ? 'overlord_lower_seat'
          : hasJustChanged(player, seat) && 'overlord_challenge_time_out';
    const ret = away(player) || (refusal ? codeOf(refusal) : 0);
    client.onChallenegOverlord(ret, seat);
    if (ret) return;
    did(player, 'overlord');
    const own = personOf(player);
    const rival = holderOf(player, seat);
    if (!rival) return settle(own, seat, true);
    /** Ends a fight. The result doesn't count if the seat has another holder or the activity is over. */
    const end = (isWon: boolean) => {
      // Others can change the seats during the fight, so both conditions are tested again at its
      // end. `settle` also looks up the challenger's own seat afresh.
      if (!isOpen(player)) client.onCommonRet(codeOf('overlord_over'));
      else if (holderOf(player, seat) === rival) settle(own, seat, isWon);
      else client.onOverlordHasChanged();
    };
    enterMode(player, 'OverlordRoom', {
      name: '霸主争夺',
      map: mapOf('lava'),
      rival,
      seconds: SECONDS,
      won(room) {
        end(true);
        room.client.onPass([]);
      },
      lost(room) {
        end(false);
        room.client.onFail();
      },
    });
  },
});
