import { Feature } from '#data/features';
import { ids } from '../../content/competition/passion';
import type { Goods } from '../bag';
import { challenge } from '../cities/challenges';
import { type Town, townOf, visitTown } from '../cities/Town';
import { eachDay, now, seconds, windowOf } from '../clock';
import type { Thing } from '../core/Audience';
import { answer, follow, keepForAll } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { gainExp } from '../levels';
import { everybody, invite, type Person, personOf } from '../people';
import { away } from '../rooms/modes';
import { whenRenewed } from '../rooms/Team';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { reward } from '../wallet';
import { fightOver } from './versus';

type Player = Entity<'Player'>;

const LINES = paramOf('BUBBLE_POINT_ROOM_NUM')!;
const ROOM = paramOf('BUBBLE_POINT_PERSON_NUM')!;
const INTERVAL = paramOf('BUBBLE_POINT_AWARD_INTERVAL')!;
const BOXES = paramOf('BUBBLE_POINT_AWARD_NUM')!;
const BOX = 571;
/** Interval in seconds at which players in the city get experience and money. */
const GAIN_EVERY = 10;
/** Seconds for which nobody can challenge the winner of a seat. */
const SAFE = 30;
const SEATS = [1, 2, 3, 4, 5];
const HISTORY = 30;
/**
 * Milliseconds for which challenges are refused after a seat has got a new holder. The challenger may have tapped the
 * seat while it was free.
 */
const UNSEEN = 1000;

interface Seat {
  readonly person: Person;
  /** Server time in seconds until which the holder of the seat can't be challenged. 0 if the holder isn't protected. */
  readonly cd: number;
  /** Server time in milliseconds at which the holder took the seat; 0 for the first holders. */
  readonly since: number;
}
interface Line {
  readonly number: number;
  readonly town: Town;
  readonly seats: Map<number, Seat>;
}

const lines = new WeakMap<Town, Line>();
const lineOf = (player: Player): Line | undefined => {
  const town = townOf(player);
  return town && lines.get(town);
};

interface Opened {
  readonly name: string;
  readonly items: readonly Goods[];
}
/** Recently opened boxes. At first, the list contains boxes of simulated players. */
const history = keepForAll('passionBoxes', (world): { boxes: Opened[] } => ({
  boxes: everybody({ world })
    .filter(({ isMadeUp }) => isMadeUp)
    .slice(4, 10)
    .map(person => ({ name: person.name, items: dropsOf(bandOf(person)?.oneReward) })),
}));

eachDay(({ props }) => {
  props.bubblePointExp = props.bubbleMoneyTotal = props.bubblePointAwardNum = 0;
});

const bandOf = ({ props: { level } }: Pick<Person, 'props'>) =>
  rowsOf('BubblePointData').find(
    ({ levelLowerLimit, levelUpperLimit }) => level >= levelLowerLimit && level <= levelUpperLimit,
  );

// Experience, money and boxes for players in the city

/** Maximum experience per day, as a multiple of the experience for the player's next level. */
const LEVELS = 1.5;
const setLimit = ({ props }: Player) => {
  props.bubblePointExpMax = Math.round(LEVELS * (rowOf('LeaderLevelData', props.level)?.exp ?? 0));
};

function gain(player: Player, isSeated: boolean): void {
  const { props } = player;
  setLimit(player);
  const times = (windowOf(player, ids.doubled) ? 2 : 1) * (isSeated ? 1.5 : 1);
  const share = (most: number, had: number) => Math.min(Math.round((most / 120) * times), most - had);
  const exp = share(props.bubblePointExpMax, props.bubblePointExp);
  const money = share(bandOf(player)?.moneyMax ?? 0, props.bubbleMoneyTotal);
  if (exp > 0) {
    props.bubblePointExp += exp;
    gainExp(player, exp);
  }
  if (money <= 0) return;
  props.bubbleMoneyTotal += money;
  props.gold += money;
}

function giveBox(player: Player, isSeated: boolean): void {
  const { props, world } = player;
  const band = bandOf(player);
  if (!band || props.bubblePointAwardNum >= BOXES) return;
  props.bubblePointAwardNum++;
  const isDouble = !!windowOf(player, ids.doubled);
  const special = isSeated ? dropsOf(band.specialDropId) : [];
  const items = [...dropsOf(isDouble ? band.twoReward : band.oneReward), ...special];
  reward(player, items);
  player.client.onAddBubblePointAward(isDouble, [], []);
  const { boxes } = history({ world });
  boxes.unshift({ name: props.name, items });
  boxes.length = Math.min(boxes.length, HISTORY);
}

function onSecond(line: Line): void {
  const { town, seats } = line;
  const { world } = town;
  const now = seconds({ world });
  const seated = new Set(Array.from(seats.values(), ({ person }) => person.rid));
  const props = town.city.props as { nextAwardTime: number };
  const isBoxTime = now >= props.nextAwardTime;
  if (isBoxTime) props.nextAwardTime = now + INTERVAL;
  for (const player of town.players) {
    const isSeated = seated.has(player.character.rid);
    if (now % GAIN_EVERY === 0) gain(player, isSeated);
    if (isBoxTime) giveBox(player, isSeated);
  }
}

// Seats

function tellSeats({ town, seats }: Line): void {
  const list = SEATS.map(pos => {
    const seat = seats.get(pos);
    const looks = seat && town.figures.find(({ person }) => person === seat.person)?.agent.props;
    if (!seat || !looks) return { pos, cd: 0 };
    const { name, partyName, avatarId, weaponId, fashionId, titleId } = looks;
    const info = { rid: seat.person.rid, name, partyName, avatarId, weaponId, fashionId, titleId };
    return { pos, cd: seat.cd, info };
  });
  (town.city as Thing<'BubblePointCity'>).client.syncDeskList(list);
}

// Sends the seats again when a seated player's name or looks change.
const renew = (player: Player) => {
  const line = lineOf(player);
  if (line && seatOf(line, personOf(player))) tellSeats(line);
};
follow('name', renew);
whenRenewed(renew);

function seatOf({ seats }: Line, person: Person): number {
  return SEATS.find(pos => seats.get(pos)?.person === person) ?? 0;
}

function sit(line: Line, pos: number, person: Person, cd = 0): void {
  line.seats.delete(seatOf(line, person));
  line.seats.set(pos, { person, cd, since: now(line.town) });
  tellSeats(line);
}

/** Frees the seat of a player who walks away or leaves the city. */
function rise(player: Player, town: Town): void {
  const line = lines.get(town);
  if (line?.seats.delete(seatOf(line, personOf(player)))) tellSeats(line);
}

function challengeSeat(player: Player, pos: number): number {
  const line = lineOf(player);
  const me = personOf(player);
  if (!line || !SEATS.includes(pos)) return codeOf('battle_target_miss');
  const seat = line.seats.get(pos);
  // A player with a seat can only take a seat with a lower number.
  const own = seatOf(line, me);
  if (own && own <= pos) return codeOf('bubble_point_seated');
  if (!seat) {
    sit(line, pos, me);
    return 0;
  }
  const isUnseen = now(player) - seat.since < UNSEEN;
  if (isUnseen || seat.cd > seconds(player)) return codeOf('bubble_point_in_colddown');
  return duel(line, me, seat.person, isWon => {
    // The seat only changes its holder if the player has won and is still in the city.
    if (!isWon || lineOf(player) !== line) return;
    const present = line.seats.get(pos)?.person;
    // The holder of the seat has changed during the fight.
    if (present && present !== seat.person) player.client.onCommonRet(codeOf('bubble_point_in_colddown'));
    else sit(line, pos, me, seconds(player) + SAFE);
  });
}

function duel({ town }: Line, me: Person, other: Person, decided: (isWon: boolean) => void): number {
  const agents = [me, other].map(
    person => town.figures.find(figure => figure.person === person)?.agent.props,
  );
  if (!agents.every(agent => agent)) return codeOf('battle_target_miss');
  if (agents.some(agent => agent!.fighting)) return codeOf('battle_target_in_fighting');
  fightOver(town, 'PKRoom', [[me], [other]], {
    name: '切磋',
    props: { srid: me.rid, trid: other.rid },
    seconds: 90,
    sides: [1, 2],
    decided,
  });
  return 0;
}

/** Challenges another player to a duel, which starts when that player accepts. */
function ask(player: Player, other: Person): number {
  const line = lineOf(player)!;
  if (other.player) {
    challenge(player, other.player, () => duel(line, personOf(player), other, () => {}));
    return 0;
  }
  invite(player, other, isAccepted => {
    if (lineOf(player) !== line) return;
    if (isAccepted) duel(line, personOf(player), other, () => {});
    else line.town.ownAgentOf(player)?.client.onBeRejectQC(other.rid, other.name);
  });
  return 0;
}

answer('CityAgent', {
  challengeDesk(agent, pos) {
    const { player } = agent.session;
    if (player) agent.client.onChallengeDesk(challengeSeat(player, pos));
  },
});

// Lines and requests. A line is a separate copy of the city.

const open = new WeakMap<object, Map<number, Line>>();
const linesIn = (player: Player): Map<number, Line> => {
  let all = open.get(player.world);
  if (!all) open.set(player.world, (all = new Map()));
  return all;
};
/** Returns whether a simulated player is in copy `number` of the city. Each simulated player belongs to one copy. */
const isAt = (number: number) => (person: Person) => person.rid % LINES === number % LINES;
const peopleIn = (player: Player, number: number): number =>
  linesIn(player).get(number)?.town.figures.length ??
  everybody(player).filter(person => person.isMadeUp && person.isOnline && isAt(number)(person)).length;

function begin(player: Player, number: number, town: Town): void {
  const line: Line = { number, town, seats: new Map() };
  linesIn(player).set(number, line);
  lines.set(town, line);
  Object.assign(town.city.props, { line: number, nextAwardTime: seconds(player) + INTERVAL });
  // Simulated players hold three seats from the start.
  for (const [index, pos] of [1, 3, 4].entries()) {
    const person = town.figures[index]?.person;
    if (person) line.seats.set(pos, { person, cd: 0, since: 0 });
  }
  tellSeats(line);
  town.addLoopTimer(1, () => town.world.attempt('passion chat', () => onSecond(line)));
}

answer('Player', {
  reqBubblePointCity(player, wanted) {
    const present = lineOf(player)?.number;
    const number = wanted || 1 + SEATS.findIndex((_, index) => peopleIn(player, index + 1) < ROOM);
    const isThere = Number.isInteger(number) && number >= 1 && number <= LINES;
    const isFull = isThere && number !== present && peopleIn(player, number) >= ROOM;
    const ret =
      (present ? 0 : away(player)) ||
      (isThere && isOpenFor(player, Feature.PASSION_CHAT) && !isFull ? 0 : codeOf('bubble_point_room_full'));
    player.client.onReqEnterBubblePointCity(ret);
    if (ret) return;
    setLimit(player);
    visitTown(player, `passion ${number}`, {
      city: 'BubblePointCity',
      props: { cityId: 305 },
      crowd: ROOM,
      comes: isAt(number),
      rests: (person, town) => !!seatOf(lines.get(town)!, person),
      ask,
      opened: town => begin(player, number, town),
      walks: rise,
      left(who, town) {
        rise(who, town);
        if (!town.players.length) linesIn(who).delete(number);
      },
    });
  },
  getLines(player) {
    const list = Array.from({ length: LINES }, (_, index) => ({
      line: index + 1,
      personNum: peopleIn(player, index + 1),
      entering: 0,
    }));
    player.client.onGetLines(list);
  },
  getBoxHistory(player) {
    const list = history(player).boxes.map(({ name, items }) => ({
      playerInfo: { name },
      itemId: BOX,
      dropItems: items
        .filter(({ id }) => id !== BOX)
        .map(each => ({ idx: 0, extra: '', fromId: 0, ...each })),
    }));
    player.client.onGetBoxHistory(list);
  },
  reqEnterPK(player) {
    player.client.onEnterPKError(codeOf('city_no_spar'), 0);
  },
});
