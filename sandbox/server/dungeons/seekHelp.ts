import { type Round, rounds } from '../../content/stages';
import { merged } from '../bag';
import { eachDay, seconds } from '../clock';
import { answer, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { dropsOf } from '../items';
import { everybody, type Person, personById, personOf } from '../people';
import { battleOf, itemInfos, spoils } from '../rooms/Battle';
import { away, mayBeCalled } from '../rooms/modes';
import { SharedBattle } from '../rooms/SharedBattle';
import { Channel, inGuild, say } from '../social/chat';
import { challengedRound, sendRounds, winRound } from '../stage';
import { codeOf, paramOf, rowOf } from '../tables';

// A player can call for help against the boss of the current round. The player and a helper then fight the boss
// together.

type Player = Entity<'Player'>;

/** Seconds until a call for help expires. */
const HEARD = 180;
/** Seconds until a simulated helper joins. */
const COMES = 4;
/** Seconds between two calls for help by simulated players. */
const SILENCE = 110;
/** The boss's health grows by this share with each round. 0.1 stands for 10%. */
const GROWTH = 0.1;

interface Call {
  readonly round: Round;
  readonly until: number;
}

const allCalls = new WeakMap<World, Map<number, Call>>();
function callsIn({ world }: { readonly world: World }): Map<number, Call> {
  let calls = allCalls.get(world);
  if (!calls) allCalls.set(world, (calls = new Map()));
  return calls;
}

eachDay(({ props }) => {
  props.seekHelpTimes = paramOf('SEEK_HELP_TIMES')!;
  props.giveHandTimes = paramOf('GIVE_HAND_TIMES')!;
});

/**
 * Returns the round for which a person has called for help. Returns undefined if the call has expired, or if a real
 * player can't fight the boss of this round now.
 */
function neededBy(person: Person): Round | undefined {
  const call = callsIn(person).get(person.rid);
  if (!call || call.until < seconds(person)) return undefined;
  const { player, isMadeUp } = person;
  return isMadeUp || (player && challengedRound(player) === call.round) ? call.round : undefined;
}

function call(by: Person, round: Round, toGuild = false): void {
  callsIn(by).set(by.rid, { round, until: seconds(by) + HEARD });
  say(by, toGuild ? Channel.GUILD : Channel.WORLD, {
    by,
    key: 'seek_help_call',
    params: [rowOf('CopyData', round.id)!.serialNumber, by.rid],
    to: toGuild ? inGuild(by.props.partyId) : undefined,
  });
}

function fight(caller: Person, helper: Person, round: Round): void {
  callsIn(caller).delete(caller.rid);
  const { serialNumber, dropId } = rowOf('CopyData', round.id)!;
  const battle = new SharedBattle(caller.world, 'SeekHelpRoom', {
    props: { roundId: round.id },
    name: `第${serialNumber}关 · 援手`,
    map: round.map,
    level: round.level + 1,
    boss: round.boss,
    might: round.might * (1 + GROWTH * serialNumber),
    seconds: 2 * round.timeout,
    isTeam: true,
    won(player, { client }) {
      if (player.character !== caller.character) {
        // Only a victory uses up one of the helper's attempts.
        player.props.giveHandTimes--;
        return client.onPass(spoils(player, dropsOf(dropId)));
      }
      const { items, firstItems } = winRound(player, round);
      client.onPass(itemInfos(merged([...items, ...firstItems])));
      sendRounds(player);
    },
    lost: (_, { client }) => client.onFail(),
  });
  for (const person of [caller, helper]) battle.join(person);
}

/**
 * Returns a simulated player who is slightly stronger than the caller. If nobody is stronger, returns the strongest
 * one.
 */
function helperOf(caller: Person): Person | undefined {
  const others = everybody(caller)
    .filter(({ isMadeUp, isOnline }) => isMadeUp && isOnline)
    .sort((a, b) => a.props.ability - b.props.ability);
  return others.find(({ props }) => props.ability > caller.props.ability) ?? others.at(-1);
}

/** Lets a simulated player help as soon as the caller can start a fight. Refunds the call if it has expired. */
function wait(player: Player, round: Round): void {
  player.addOnceTimer(COMES, () => {
    const caller = personOf(player);
    const helper = helperOf(caller);
    const made = callsIn(caller).get(caller.rid);
    if (made?.round !== round) return;
    if (made.until < seconds(player)) {
      callsIn(caller).delete(caller.rid);
      const { props, client } = player;
      props.seekHelpTimes = Math.min(paramOf('SEEK_HELP_TIMES')!, props.seekHelpTimes + 1);
      client.onCommonRet(codeOf('seek_help_nobody_came'));
      return;
    }
    if (helper && neededBy(caller) === round && mayBeCalled(player)) fight(caller, helper, round);
    else wait(player, round);
  });
}

// Starts the timer for a simulated helper again, because it ended with the previous connection.
whenJoined(player => {
  const made = callsIn(player).get(player.character.rid);
  if (made) wait(player, made.round);
}, 1);

answer('Player', {
  reqSeekHelp(player, toGuild) {
    const { props, client } = player;
    const round = challengedRound(player);
    const caller = personOf(player);
    const made = callsIn(caller).get(caller.rid);
    const refusal =
      toGuild && !props.partyId
        ? 'msg_party_no'
        : props.seekHelpTimes <= 0 && !made
          ? 'seek_help_none_left'
          : !round && (battleOf(player)?.isAtStake ? 'seek_help_in_fight' : 'seek_help_not_now');
    if (refusal || !round) return client.onSeekHelp(codeOf(refusal || 'seek_help_not_now'), 0);
    const isHeard = made?.round === round && made.until >= seconds(player);
    // A call for help that replaces an unanswered one costs nothing.
    if (!made) props.seekHelpTimes--;
    client.onSeekHelp(0, 0);
    call(caller, round, toGuild);
    if (!isHeard) wait(player, round);
  },
  reqSeekHelpGiveHand(player, rid) {
    const { props, client, character } = player;
    const caller = personById(player, rid);
    const round = caller && neededBy(caller);
    const isOther = !!round && rid !== character.rid;
    const refusal = props.giveHandTimes <= 0 ? 'seek_help_none_left' : !isOther && 'seek_help_nobody_asks';
    const ret = away(player) || (refusal ? codeOf(refusal) : 0);
    client.onSeekHelpGiveHand(ret, 0);
    if (ret || !round) return;
    fight(caller, personOf(player), round);
  },
});

// Simulated players who call for help

whenJoined(player => {
  player.addLoopTimer(SILENCE, () => {
    if (player.world.players[0] !== player) return;
    const weaker = everybody(player).filter(
      ({ isMadeUp, isOnline, props }) => isMadeUp && isOnline && props.ability < 2 * player.props.ability,
    );
    const caller = weaker[Math.floor(Math.random() * weaker.length)];
    const round = caller && rounds[rounds.findIndex(({ id }) => id === caller.props.maxRoundId) + 1];
    if (round) call(caller, round);
  });
}, 1);
