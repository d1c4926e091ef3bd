/*
 * Lets players into the cities of two camp wars, passes their team and node requests to the right
 * `War`, and mails rewards when a war closes. Entry goes through `enter`, which assigns a camp and
 * opens or joins a town; `wars` links that town to its `War`. Calls from a city agent are first
 * matched with the sender's own figure, and then handed to the war. Camps and points live in the
 * standings and not in the town, so they outlast a player's exit.
 */
import { Feature } from '#data/features';
import { ids } from '../../content/competition/camps';
import { type Figure, sendHome, type Town, townOf, visitTown } from '../cities/Town';
import { onWindow, seconds, windowOf } from '../clock';
import { answer } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { type Person, personById } from '../people';
import { awardFor } from '../rankings';
import { away } from '../rooms/modes';
import { sendMail } from '../social/mail';
import { codeOf, rowOf } from '../tables';
import { CAMPS, rankedCamps, standingOf, standings, type WarKind } from './campStandings';
import { War } from './War';

type Player = Entity<'Player'>;

/**
 * The request handlers below pick a war by its position here, so the order must stay as it is.
 */
const WARS: readonly WarKind[] = [
  { id: 1, cityId: 303, funcId: Feature.CAMP_WARS, quitTime: 'threeQuitTime' },
  { id: 2, cityId: 304, funcId: 62_071, quitTime: 'captureQuitTime' },
];
const CROWD = 27;
/**
 * Weak keys let a `War` disappear together with its town, without any cleanup here.
 */
const wars = new WeakMap<Town, War>();

for (const kind of WARS) {
  onWindow(kind.funcId, {
    close(world) {
      // The standing is taken out before the rewards are sent, so a war is paid out once and the
      // next one starts empty. `state` still holds the points for the ranking.
      const state = standings({ world })[kind.id];
      if (!state) return;
      delete standings({ world })[kind.id];
      const camps = rankedCamps(state);
      const { name } = rowOf('OpenFunctionData', kind.funcId)!;
      // `sides` records real players only, so simulated ones get no mail. The keys are player IDs
      // turned into strings, hence `Number(rid)`.
      for (const [rid, side] of Object.entries(state.sides)) {
        const person = personById({ world }, Number(rid));
        const town = person?.player && townOf(person.player);
        // Comparing the kind matters because the player may be in the other war's city, or in a
        // town without a war.
        const isHere = !!town && wars.get(town)?.kind === kind;
        // Players who have left the city are rewarded only if they have won points.
        if (!person || !(isHere || state.own[person.rid])) continue;
        // With the camps ranked 3, 1, 2, a player of camp 1 gets rank 2.
        const rank = camps.indexOf(side) + 1;
        sendMail(person, {
          title: `${name}阵营奖励`,
          text: `大战落幕，少侠所在阵营位列第${rank}，特奉上奖励。`,
          goods: dropsOf(awardFor(ids.award, rank)?.award),
        });
        if (!isHere) continue;
        sendHome(person.player!);
        person.player!.client.onCommonRet(codeOf('threecity_over'));
      }
    },
  });
}

/**
 * Returns 0 after entering, or the code of the first obstacle: being busy elsewhere, a closed or
 * locked war, or a recent exit.
 */
function enter(player: Player, kind: WarKind): number {
  const { world } = player;
  const { id, cityId, funcId, quitTime } = kind;
  const row = rowOf('AreaBattleData', id)!;
  const ret = away(player);
  if (ret) return ret;
  if (!windowOf(player, funcId) || !isOpenFor(player, funcId)) return codeOf('threecity_not_open');
  // With an exit at second 1000 and a waiting time of 30, entry is refused up to 1029 and possible
  // from 1030.
  if (player.props[quitTime] + (row.waitTime ?? 0) > seconds(player)) return codeOf('threecity_quit_wait');
  const sides = new Map<number, number>();
  /** Returns a person's camp. Real players join the smallest camp; a simulated player's camp follows from its ID. */
  const sideOf = (person: Person): number => {
    const known = sides.get(person.rid);
    if (known) return known;
    // Counts simulated players too, so real players even out the whole crowd.
    const count = (camp: number) => [...sides.values()].filter(each => each === camp).length;
    // A simulated player with ID 7 gets camp 2. For a real player, `??=` keeps the camp recorded
    // for this war, so leaving and returning can't change sides. On a tie the lowest camp number
    // wins: counts of 9, 8 and 8 give camp 2.
    const side = person.isMadeUp
      ? 1 + (person.rid % CAMPS.length)
      : (standingOf(world, kind).sides[person.rid] ??= [...CAMPS].sort((a, b) => count(a) - count(b))[0]);
    sides.set(person.rid, side);
    return side;
  };
  visitTown(player, `camps ${id}`, {
    city: 'ThreeCity',
    agent: 'ThreeCityAgent',
    props: { cityId, threeId: id },
    crowd: CROWD,
    comes: person => isOpenFor(person, funcId),
    isCalm: true,
    agentProps(person) {
      const side = sideOf(person);
      // The client opens the node's window when `nodeId` changes. For real players, `nodeId` is set after their
      // arrival, so that this window opens.
      const nodeId = person.isMadeUp ? side : 0;
      return { side, bornNodeId: side, nodeId, nodeExistTime: seconds({ world }) };
    },
    place(person) {
      const [x = 0, y = 0] = row.data[sideOf(person) - 1]?.position ?? [];
      return { x, y };
    },
    opened: town => void wars.set(town, new War(kind, town)),
    entered: (who, town) => wars.get(town)?.welcome(who),
    left(who, town) {
      // Frees the place in the count for later arrivals. The camp in the standing stays, both for
      // a return and for the rewards.
      sides.delete(who.character.rid);
      wars.get(town)?.forget(who);
    },
  });
  return 0;
}

/**
 * Seconds until the player may enter again, never below 0. With an exit at 1000, a waiting time of
 * 30 and the time 1010, the result is 20.
 */
const waitOf = ({ props, world }: Player, { id, quitTime }: WarKind): number =>
  Math.max(0, props[quitTime] + (rowOf('AreaBattleData', id)!.waitTime ?? 0) - seconds({ world }));

answer('Player', {
  reqEnterThreeCity(player) {
    const wait = waitOf(player, WARS[0]);
    player.client.onEnterThreeCity(enter(player, WARS[0]), wait);
  },
  reqEnterCaptureCity(player) {
    const wait = waitOf(player, WARS[1]);
    player.client.onEnterCaptureCity(enter(player, WARS[1]), wait);
  },
});

/**
 * Returns the war, and the `Figure` of the player who sent the call. Returns undefined if `agent` belongs to another
 * player.
 */
function own(agent: Entity): { war: War; figure: Figure } | undefined {
  const { player } = agent.session;
  const town = player && townOf(player);
  const war = town && wars.get(town);
  const figure = war?.figureOf(player!);
  return figure?.agent.eid === agent.eid ? { war: war!, figure } : undefined;
}

/**
 * Runs an action only for the sender's own figure in a war. Otherwise it returns an error code, so
 * each handler below still sends its answer.
 */
const asked = (agent: Entity, then: (war: War, figure: Figure) => number): number => {
  const at = own(agent);
  return at ? then(at.war, at.figure) : codeOf('battle_target_miss');
};

answer('ThreeCityAgent', {
  createTeam: agent => agent.client.onCreateTeam(asked(agent, (war, figure) => war.create(figure))),
  joinTeam: (agent, id) => agent.client.onJoinTeam(asked(agent, (war, figure) => war.ask(figure, id))),
  leaveTeam: agent =>
    agent.client.onLeaveTeam(
      asked(agent, (war, figure) => war.quit(figure)),
      0,
    ),
  kickTeam: (agent, rid) => agent.client.onKickTeam(asked(agent, (war, figure) => war.kick(figure, rid))),
  enterNode: (agent, id) => agent.client.onEnterNode(asked(agent, (war, figure) => war.enter(figure, id))),
  movingNode: (agent, id) =>
    agent.client.onMovingNode(
      asked(agent, (war, figure) => war.move(figure, id)),
      id,
    ),
});
