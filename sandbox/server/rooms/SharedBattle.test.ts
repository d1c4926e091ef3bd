/*
 * Runs shared fights of real and simulated players on a test server with a connected client, and
 * checks both sides of the connection. The usual path is to create a battle, let players join,
 * advance the time with `fight.play`, and then read the client's scene, the battle's fighters or
 * the log in `ends`. Most battles come from one factory whose callbacks write to that log. The
 * order matters: joins and blows take effect on the client only after some time has been played,
 * so checks on the client follow a `play` call.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { bloodyFight } from '../../content/bosses/bloody';
import { undertownFight } from '../../content/dungeons/undertown';
import { guildStages } from '../../content/guild/stage';
import { mapOf } from '../../content/stages';
import { Fight } from '../core/fight.testing';
import { Guest } from '../core/guest.testing';
import { openAll } from '../functions';
import { alike, everybody, personOf } from '../people';
import { SharedBattle, type SharedMode, sharedBattleOf } from './SharedBattle';
import { fightOf, Team } from './teams';

let fight: Fight;
const server = () => fight.world.players[0];
/**
 * The room that the client shows now. It changes when the player is sent home, so tests call this
 * again instead of keeping the result.
 */
const room = () => SceneManager.in.room as any;
/**
 * Log of the battle callbacks in call order. `afterEach` empties it, because all tests share this
 * array.
 */
const ends: string[] = [];

beforeEach(async () => {
  fight = await Fight.start();
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  server().props.level = 40;
  await fight.play(1);
});
afterEach(() => {
  fight.end();
  ends.length = 0;
  // Checked after each test, so a test also fails if its own expectations held but the server
  // recorded a fault.
  expect(fight.faults).toEqual([]);
});

/**
 * `more` is spread last, so it replaces defaults, even with `undefined`: `boss: undefined` removes
 * the boss. The default fight has two waves, first both monsters and then the boss alone.
 */
const start = (more: Partial<SharedMode<'WorldRoom'>> = {}) =>
  new SharedBattle(fight.world, 'WorldRoom', {
    name: '试剑',
    map: mapOf('moon'),
    level: 30,
    waves: [[2001, 2002]],
    boss: 3001,
    seconds: 300,
    won(player, { client }) {
      ends.push(`${player.props.name} won`);
      client.onPass([]);
    },
    lost(player, { client }) {
      ends.push(`${player.props.name} lost`);
      client.onFail([]);
    },
    left: player => void ends.push(`${player.props.name} left`),
    ended: () => void ends.push('over'),
    ...more,
  });

test('lets real and simulated players fight the same monsters, and reports the result to each', async () => {
  const battle = start({ might: 4 });
  const guest = new Guest(fight.world, '小红', { level: 40 });
  battle.join(everybody(guest.player).find(({ isMadeUp }) => isMadeUp)!);
  battle.join(guest.player);
  battle.join(server());
  await fight.play(3);
  // Only the first wave is present: the boss is summoned once both monsters are dead.
  expect([room().$className, room().agentList.length, room().monsterList.length]).toEqual([
    'WorldRoom',
    3,
    2,
  ]);
  // The guest deals no damage, because the guest has no client.
  expect(await fight.play(120, () => room().isPass)).toBe(true);
  // Three fighters give only two rows, because outside team mode the ranking leaves out fighters
  // without damage.
  expect(battle.ranks().map(({ allRank }) => allRank)).toEqual([1, 2]);
  // Damage counts for the ranking only if it hits the boss, so this also shows that the real
  // player's client attacked the boss.
  expect(battle.ranks().some(({ rid, hurt }) => rid === Player.in!.rid && hurt > 0)).toBe(true);
  // The simulated player has no entry, because results are only reported for real players. Sorting
  // both lists makes the check independent of the join order.
  expect(ends.sort()).toEqual([`${server().props.name} won`, '小红 won'].sort());
  expect(await fight.play(40, () => room()?.$className === 'MainRoom')).toBe(true);
  // The guest never closes the result window, so the server removes the guest after 300 seconds.
  await vi.advanceTimersByTimeAsync(300_000);
  expect(ends.at(-1)).toBe('over');
});

test.each(
  Object.entries({
    地下城: undertownFight(1, 1),
    浴血之战: bloodyFight(1, 1),
    帮会秘境: guildStages.list[0],
  }),
)('ends %s sooner with allies than alone', async (_, stage) => {
  const { world } = fight;
  const leader = personOf(server());
  const comrades = everybody({ world }).filter(({ isMadeUp, props }) => isMadeUp && props.level >= 36);
  const times: number[] = [];
  // The allies are the weakest simulated players.
  for (const members of [[leader], [leader, ...comrades.slice(-2)]]) {
    const team = Object.assign(new Team(1, leader, {}, undefined as never), { members });
    const battle = start({ ...fightOf(team, stage), seconds: 180 });
    for (const member of members) battle.join(member);
    let seconds = 0;
    // The log stays empty until the leader gets a result, so this measures the length of the fight
    // in whole seconds.
    while (!ends.length && seconds < 180) {
      await fight.play(1);
      seconds++;
    }
    // Taking the entries out also resets the loop condition for the second run. A defeat, or no
    // result at all, fails here.
    expect(ends.splice(0)[0]).toMatch('won');
    times.push(seconds);
    // The leader must be back home before joining the next battle. Leaving the room also logs
    // 'over', which the next line removes so that it can't stop the second run at once.
    await fight.play(40, isHome);
    ends.length = 0;
  }
  expect(times[1]).toBeLessThan(times[0]);
});

/** Returns the simulated players, the strongest first. */
const masters = () => everybody({ world: fight.world }).filter(({ isMadeUp }) => isMadeUp);

// The last column gives the sides of the simulated players. The second mode has neither waves nor
// a boss, which makes it a fight between players: the real player and two allies on side 1 against
// two opponents on side 2.
test.each([
  ['a shared boss', 'PartyRoom', { boss: 3001, health: { left: 2e6, full: 2e6 } }, [1, 1, 1, 1]],
  ['allies and opponents', 'ThreeRoom', { isTeam: true }, [1, 1, 2, 2]],
] as const)('shows the damage of simulated players: %s', async (_, room, more, sides) => {
  const mode = { name: '试剑', map: mapOf('moon'), level: 40, seconds: 300, won() {}, lost() {}, ...more };
  const battle = new SharedBattle(fight.world, room, mode);
  battle.join(server());
  for (const [index, side] of sides.entries()) battle.join(masters()[index], side);
  const last = new Map<number, number>();
  const rises: number[] = [0];
  await fight.play(25, () => {
    const { monsterList, heroList } = SceneManager.in.room!;
    for (const { $eid, props } of monsterList.length ? monsterList : heroList) {
      const share = props.gv('hp') / props.gv('maxHp');
      // The first sample of a unit is compared with itself and gives 0. Later, a fall from 0.8 to
      // 0.7 gives -0.1, and a jump back to 0.8 gives 0.1.
      rises.push(share - (last.get($eid) ?? share));
      last.set($eid, share);
    }
    return false;
  });
  const hurts = [...battle.fighters.values()].filter(({ player }) => !player).map(({ hurt }) => hurt);
  expect(Math.min(...hurts)).toBeGreaterThan(0);
  // Small rises are allowed, but a jump of a fifth of the full health would mean that damage
  // already shown was taken back.
  expect(Math.max(...rises)).toBeLessThan(0.2);
});

test('shows simulated allies the same health on the client as on the server', async () => {
  // The high level makes the monsters hit hard, and the huge health keeps them alive for the whole
  // measurement.
  const battle = start({ isTeam: true, level: 60, might: 1000 });
  battle.join(server());
  for (const mate of alike(masters(), server().props.ability).slice(0, 2)) battle.join(mate);
  await fight.play(5);
  const gaps: number[] = [];
  await fight.play(30, () => {
    for (const { hold, hp, props } of room().heroList)
      if (!hold) gaps.push(Math.abs(hp - props.gv('hp')) / props.gv('maxHp'));
    return false;
  });
  expect(Math.max(...gaps)).toBeLessThan(0.2);
  // Without this check, the comparison above would also pass if nobody had been hurt.
  expect([...battle.fighters.values()].map(({ team }) => team.isHurt)).toEqual([true, true, true]);
});

test('sends the new health of allies after they were healed', async () => {
  server().props.upPeriId = 1;
  const battle = start({ isTeam: true, level: 1, might: 1000 });
  battle.join(server());
  battle.join(masters()[0]);
  await fight.play(3);
  const mates = () => room().heroList.filter(({ hold }: any) => !hold);
  const { team } = battle.fighters.get(masters()[0].rid)!;
  // Goes straight to the team, so no attacker is involved and each ally loses half of its current
  // health.
  for (const { $eid, hp } of mates()) team.hurt($eid, hp / 2);
  // Starting at infinity keeps the first sample from counting as a rise.
  let last = Number.POSITIVE_INFINITY;
  const isHealed = () => {
    // Sum of the allies' health, as sent by the server.
    const sum = mates().reduce((total: number, { hp }: any) => total + hp, 0);
    const hasRisen = sum > last;
    last = sum;
    return hasRisen;
  };
  expect(await fight.play(30, isHealed)).toBe(true);
});

test('heroes start with full health, which includes the health from buffs', async () => {
  const battle = start({ isTeam: true, level: 1, might: 1000 });
  battle.join(server());
  for (const mate of masters().slice(0, 2)) battle.join(mate);
  await fight.play(4);
  const shares = room().heroList.map(({ hp, props }: any) => hp / props.gv('maxHp'));
  expect([shares.length, Math.min(...shares) > 0.98, Math.max(...shares) <= 1]).toEqual([6, true, true]);
});

test('lets dead players win if their allies win', async () => {
  const sides: number[] = [];
  // Side 2 would win at the time limit, so a victory of side 1 can only come from the death of the
  // opponent.
  const battle = new SharedBattle(fight.world, 'ThreeRoom', {
    ...{ name: '试剑', map: mapOf('moon'), seconds: 120, isTeam: true, holder: 2 },
    won: player => void ends.push(`${player.props.name} won`),
    lost: player => void ends.push(`${player.props.name} lost`),
    decided: winners => void sides.push(...winners),
  });
  battle.join(server());
  for (const [index, side] of [1, 1, 2].entries()) battle.join(masters()[index], side);
  await fight.play(3);
  fell();
  expect(await fight.play(100, () => ends.length > 0)).toBe(true);
  // The dead player's allies keep side 1 standing. Once the opponent falls, 1 is the only side
  // left, and its real player wins although dead.
  expect([ends, sides]).toEqual([[`${server().props.name} won`], [1]]);
});

/**
 * Deals deadly damage to the real player's own heroes. `suffer` only lowers their health; the
 * battle learns of the death from the client's report, so callers must play some time afterwards.
 */
const fell = () => {
  for (const hero of room().heroList) {
    if (hero.hold)
      server().session.run('a blow', () => sharedBattleOf(server())!.suffer(server(), hero.$eid, 1e9));
  }
};
const isHome = () => room()?.$className === 'MainRoom' && room().isReady;

test('revives dead players who ask for it, but only after the waiting time', async () => {
  start({ might: 1000, fallen: { backAfter: 10 } }).join(server());
  await fight.play(3);
  fell();
  expect(await fight.play(5, () => room().isAllDead())).toBe(true);
  const ask = () => room().getAgentByRid(Player.in!.rid).hall.heroRelive();
  await fight.play(2);
  // About 2 seconds after the death, this request is too early: 10 seconds of waiting minus 2 of
  // tolerance leave about 6. The server keeps the request and revives the player when they are
  // over.
  ask();
  await fight.play(1);
  expect(room().isAllDead()).toBe(true);
  await fight.play(8);
  ask();
  await fight.play(2);
  expect([room().isAllDead(), room().deadHeros.size, room().isPlaying]).toEqual([false, 0, true]);
});

test("tells dead players why they can't use skills", async () => {
  Object.assign(server().props, { upPetId: 1, upPeriId: 1, upStoicId: 1 });
  openAll(server());
  // `backAfter` keeps the fight running while the only player is dead. By default, the death of
  // all fighters would end it.
  start({ might: 1000, fallen: { backAfter: 60 } }).join(server());
  await fight.play(3);
  fell();
  await fight.play(2);
  const told = vi.spyOn(Prompt, 'msgId').mockReturnValue();
  const { rid } = Player.in!;
  for (const kind of ['Avatar', 'Pet', 'Peri', 'Stoic']) {
    const unit = room()[`getPlayer${kind}`](rid);
    unit.skill.onEnterFrame(1e6);
    unit.reqUseAoyiSkill();
  }
  const [own, all] = ['fight_skill_limit_master_dead', 'fight_skill_limit_all_dead'];
  expect(told.mock.calls.flat()).toEqual([own, all, all, all]);
});

test('heroes keep their percentage of health after a level-up, and pass it on to the heroes that replace them', async () => {
  const { props, session } = server();
  start({ waves: [], boss: undefined, fallen: { backAfter: 10 } }).join(server());
  await fight.play(3);
  // Takes the higher of the two health values, so a hero counts as wounded only if both are low.
  // Rounding to tenths hides small differences.
  const shares = (): Record<string, number> =>
    Object.fromEntries(
      room().heroList.map(({ $className, props, hp }: any) => [
        $className,
        Math.round((10 * Math.max(hp, props.gv('hp'))) / props.gv('maxHp')) / 10,
      ]),
    );
  const wound = (share: number) => {
    for (const { $eid, props } of room().heroList)
      session.run('a blow', () =>
        sharedBattleOf(server())!.suffer(server(), $eid, share * props.gv('maxHp')),
      );
  };
  expect(shares()).toEqual({ Avatar: 1, Soldier: 1 });
  wound(0.7);
  props.level++;
  await fight.play(1);
  expect(shares()).toEqual({ Avatar: 0.3, Soldier: 0.3 });
  // Picks a soldier that differs from the current one: 4 if it is 3, otherwise 3.
  const [one, other] = [props.upSoldierId, props.upSoldierId === 3 ? 4 : 3];
  // The step with 0 removes the soldier, so the share of 0.3 must outlast a time without any
  // soldier.
  for (const id of [other, 0, one]) {
    props.upSoldierId = id;
    await fight.play(1);
    expect(shares()).toEqual({ Avatar: 0.3, ...(id && { Soldier: 0.3 }) });
  }
  wound(1);
  props.upSoldierId = other;
  await fight.play(1);
  props.level++;
  await fight.play(1);
  expect([room().isAllDead(), shares()]).toEqual([true, { Avatar: 0, Soldier: 0 }]);
  await fight.play(8.5);
  room().getAgentByRid(Player.in!.rid).hall.heroRelive();
  await fight.play(2);
  expect([room().heroList.some(({ isDead }: any) => isDead), shares()]).toEqual([
    false,
    { Avatar: 1, Soldier: 1 },
  ]);
});

test.each<[string, Partial<SharedMode<'WorldRoom'>>, () => unknown, string]>([
  ['all heroes have died', {}, fell, 'lost'],
  ['the heroes have died in a mode without revivals', { fallen: 'lose' }, fell, 'lost'],
  ['the time is over', { seconds: 12 }, () => fight.play(12), 'lost'],
  ['the player leaves', {}, () => Player.in!.exitScene(), 'left'],
  [
    'the connection is lost',
    {},
    async () => {
      fight.disconnect();
      await fight.play(1);
      await fight.connect();
    },
    'left',
  ],
])('sends the player home and ends the room when %s', async (_, mode, happen, end) => {
  // Read before the event, because one case cuts the connection.
  const { name } = server().props;
  start({ might: 1000, ...mode }).join(server());
  await fight.play(3);
  await happen();
  expect(await fight.play(40, isHome)).toBe(true);
  // The exact list proves that the player got a single result, followed by the end of the room.
  // The one remaining scene is the main room.
  expect([ends, SceneManager.in.scenes.size]).toEqual([[`${name} ${end}`, 'over'], 1]);
});

test('starts a team fight when all members have loaded, and sends the running fight to members who join later', async () => {
  const battle = start({ isTeam: true, might: 1000 });
  const guest = new Guest(fight.world, '小红', { level: 40 });
  battle.join(guest.player);
  battle.join(server());
  await fight.play(3);
  // In team mode, monsters are summoned only when the fight begins, and the guest hasn't reported
  // its loading yet.
  expect([room().isReady, room().monsterList.length]).toEqual([false, 0]);
  battle.showProgress(guest.player, 100);
  await fight.play(5);
  expect([room().isReady, room().monsterList.length]).toEqual([true, 2]);
  const late = new Guest(fight.world, '小明', { level: 40 });
  battle.join(late.player);
  // The late member must receive as many `enterScene` calls as the guest who was there from the
  // start, including those for monsters that already exist.
  expect(late.told('enterScene').length).toBe(guest.told('enterScene').length);
});

test('starts a team fight when the only member who is still loading leaves', async () => {
  const battle = start({ isTeam: true });
  const guest = new Guest(fight.world, '小红', { level: 40 });
  battle.join(guest.player);
  battle.join(server());
  await fight.play(2);
  expect(room().isReady).toBe(false);
  guest.leave();
  // One second is far below the 20 seconds after which the fight would start without the missing
  // member, so the start must come from the guest's departure.
  await fight.play(1);
  expect(room().isReady).toBe(true);
});
