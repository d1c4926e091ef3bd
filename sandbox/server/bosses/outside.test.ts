/*
 * Tests fights over shared bosses, in which the player competes with simulated rivals and
 * sometimes with other guests. Requests usually go through the client's `outside()`, while damage,
 * deaths and the end of a fight are mostly triggered directly on the server's `battle()`, so that
 * they don't depend on how the heroes happen to fight. `fight.play` between the steps lets the two
 * sides catch up. Each test starts with a new world and must leave no recorded faults.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { moveClock } from '../clock';
import { answerOf } from '../core/area';
import { Fight } from '../core/fight.testing';
import { Guest } from '../core/guest.testing';
import { setFunction } from '../functions';
import { guildsFor, join } from '../guild/guilds';
import { personById } from '../people';
import { sharedBattleOf } from '../rooms/SharedBattle';

// The result is unused; the eager import runs the client's modules for their side effects.
import.meta.glob(['../../../src/{features,player}/**/*.ts', '!../../../src/**/*{test,testing,skins}.ts'], {
  eager: true,
});

const FUNCTION = 62_082;
const [CHAPTER, BOSS] = [1, 3];

let fight: Fight;
/**
 * Searches by ID, because some tests add guests to the same world.
 */
const server = () => fight.world.players.find(({ character }) => character.rid === Player.in!.rid)!;
const outside = () => Player.in!._outSideCon!;
const room = () => SceneManager.in.room as any;
const battle = () => sharedBattleOf(server())!;
const isHome = () => room()?.$className === 'MainRoom' && room().isReady;
/**
 * Returns the first unit of a fighter's team, which is enough to deal or take a blow in that
 * fighter's name.
 */
const unitOf = (rid: number) => battle().fighters.get(rid)!.team.eids[0];
/**
 * Leaves out the real player and guests, who aren't marked as rivals.
 */
const rivals = () => [...battle().fighters.values()].flatMap(({ rival, person }) => (rival ? person : []));

/**
 * Challenges the boss the way the client does, after asking for the chapter's bosses. The result
 * is false if the room hasn't loaded within 4 seconds, which tests also use to show that a
 * challenge was refused.
 */
async function enter(): Promise<boolean> {
  outside().lastBattleTime = 0;
  outside().getSBossInfo(CHAPTER, 0);
  await fight.play(0.5);
  outside().challengeSBoss(CHAPTER, BOSS);
  return fight.play(4, () => room()?.$className === 'SBossRoom' && room().isReady);
}

beforeEach(async () => {
  fight = await Fight.start();
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  // The later expectations on prices count from these 100 ingots and 15 bound ingots.
  Object.assign(server().props, { level: 40, ingot: 100, bindIngot: 15 });
  setFunction(server(), FUNCTION, 1);
  await fight.play(1);
});
afterEach(() => {
  fight.end();
  expect(fight.faults).toEqual([]);
});

// Follows one boss through two visits: the player wins ownership, leaves, returns without a new
// charge, and kills the boss. After that, the boss can't be challenged until it has respawned.
test('rewards the owner of the boss, charges only one challenge until the boss dies, and respawns the boss', async () => {
  const { rid, SBossTowerCount: count } = Player.in!;
  expect(await enter()).toBe(true);
  expect([Player.in!.SBossTowerCount, rivals().length, room().bossOwnerRid]).toEqual([count - 1, 3, 0]);
  const [boss] = battle().foes.keys();
  const [rival] = rivals();
  // After a defeat, the client shows the killer's name, so the boss needs a name.
  expect(room().getSpriteByEid(boss).name).toBe(room().getSpriteByEid(boss).heroCfg.name);

  // The client of the real player controls the simulated rivals.
  expect(await fight.play(20, () => room().bossOwnerRid > 0)).toBe(true);
  // The blow is sent by the real player, but with a rival's unit, as that client controls the
  // rivals.
  battle().strike(server(), unitOf(rival!.rid), boss!, 10);
  // Ownership has to be taken from its holder by defeating the holder's whole team. Another rival
  // may become the owner in between, so the loop looks up the holder again each time.
  while (room().bossOwnerRid !== rid) {
    const holder = room().bossOwnerRid;
    // Has no effect, because the player hasn't selected this target.
    battle().strike(server(), unitOf(rid), unitOf(holder), 1);
    // Selects the holder as target, without which the blows below would do nothing.
    (room().getAgentByRid(rid) as any).attackAnother(holder);
    await fight.play(0.3);
    for (const eid of battle().fighters.get(holder)!.team.eids)
      battle().strike(server(), unitOf(rid), eid, 1e9);
    await fight.play(0.3);
  }
  Player.in!.exitScene();
  expect(await fight.play(10, isHome)).toBe(true);

  const { hp = 0, maxHp = 0 } = outside().items.get(CHAPTER)!.getItem(BOSS)!.bossInfo;
  expect(await enter()).toBe(true);
  // The boss is still the same one, so the count stays at one challenge used.
  expect([Player.in!.SBossTowerCount, hp <= maxHp]).toEqual([count - 1, true]);
  const spoils = vi.spyOn(SceneManager.in, 'battleOver');
  battle().strike(server(), unitOf(rid), [...battle().foes.keys()][0], 1);
  await fight.play(0.3);
  // The player left the room and may have lost the boss to a rival, so the holder is read just
  // before the final blow. The expected outcome follows from it: result 1 with items for the
  // owner, or 2 without items.
  const holder = room().bossOwnerRid;
  battle().strike(server(), unitOf(rid), [...battle().foes.keys()][0], 1e12);
  await fight.play(1);
  const [, , , result, items] = spoils.mock.calls[0];
  expect([result, !!items?.length]).toEqual(holder === rid ? [1, true] : [2, false]);
  expect(await fight.play(40, isHome)).toBe(true);

  // The boss is dead, so the challenge fails until the clock has moved on by 601 seconds. The new
  // boss then costs a second challenge.
  expect(await enter()).toBe(false);
  moveClock(fight.world, 601_000);
  await fight.play(2);
  expect(await enter()).toBe(true);
  expect(Player.in!.SBossTowerCount).toBe(count - 2);
});

// The player and the first rival target each other, while the second rival targets the third. When
// the player falls, the first two targets are reset to 0 and the unrelated one stays.
test('clears the target of a dead player, and of players who attack the dead player', async () => {
  await enter();
  await fight.play(2);
  const [first, second, third] = rivals().map(({ rid }) => rid);
  const own = Player.in!.rid;
  const propsOf = (rid: number) => battle().fighters.get(rid)!.agent.props;
  const turns = [
    [own, first],
    [first, own],
    [second, third],
  ] as const;
  for (const [rid, to] of turns) propsOf(rid).targetRid = to;
  battle().fall(server());
  expect(turns.map(([rid]) => propsOf(rid).targetRid)).toEqual([0, 0, third]);
});

test.each([
  ['leaves', () => Player.in!.exitScene()],
  [
    'loses the connection',
    async () => {
      fight.disconnect();
      await fight.play(1);
      await fight.connect();
    },
  ],
])('offers the first novice boss again if the player %s before the boss dies', async (_, go) => {
  const shown = () => outside().items.get(CHAPTER)!.getList()[0];
  // Challenges whichever boss the list shows first, so it can't use `enter`, which has a fixed
  // boss.
  const meet = () => {
    outside().lastBattleTime = 0;
    outside().challengeSBoss(CHAPTER, shown().index);
    return fight.play(4, () => room()?.$className === 'SBossRoom' && room().isReady);
  };
  expect([shown().index, await meet()]).toEqual([1, true]);
  await go();
  await fight.play(10, isHome);
  // Leaving without a kill must not advance the list: boss 1 is still shown and can be entered
  // again.
  expect([shown().index, await meet()]).toEqual([1, true]);
  // Ends the fight as won, and only then does the list move on to boss 2.
  battle().end(true);
  await fight.play(1);
  expect(shown().index).toBe(2);
});

test('sells no buffs after the fight', async () => {
  await enter();
  await fight.play(2);
  const { ingot } = server().props;
  battle().end(true);
  // The room is still open at this point, so the request reaches a battle that has already ended.
  // Neither the ingots nor the buff grade may change.
  outside().reqSBossBuff(1);
  await fight.play(0.5);
  expect([server().props.ingot, room().inspireGrade]).toEqual([ingot, 0]);
});

test('applies a buff that is bought before the heroes have landed', async () => {
  await enter();
  const own = () => room().heroList.filter(({ hold }: any) => hold);
  // Confirms the premise: none of the player's heroes can be hit yet, so the purchase really comes
  // before the landing.
  expect(own().some(({ canbeHit }: any) => canbeHit)).toBe(false);
  outside().reqSBossBuff(1);
  await fight.play(3);
  expect([room().inspireGrade, own().every(({ buff }: any) => buff.hasBuff(62_082))]).toEqual([1, true]);
});

test('sells healing only if a living hero is wounded', async () => {
  server().props.upPeriId = 1;
  await enter();
  // The higher level raises the maximum health, but not the current health, so the heroes count as wounded.
  server().props.level = 60;
  await fight.play(2);
  const { team } = battle().fighters.get(Player.in!.rid)!;
  const [first, second] = team.standing;
  // A negative amount heals, so both heroes start the steps below without wounds.
  for (const eid of [first, second]) team.hurt(eid, -1e9);
  // Tries three states in turn. Without a wound, nothing is sold; with the second hero dead and
  // the first unhurt, nothing is sold either; a single point of damage to the living first hero
  // makes the sale go through, and the ingots drop from 100 to 80.
  const left = [[first, 0] as const, [second, 1e9] as const, [first, 1] as const].map(([eid, wound]) => {
    team.hurt(eid, wound);
    // Calls the server's handler directly, so that no fight time passes between the wound and the
    // purchase.
    answerOf(['Player'], 'reqSBossBuff')!(server(), 2);
    return server().props.ingot;
  });
  expect(left).toEqual([100, 100, 80]);
});

test('charges for revivals and buffs, and refuses a buff during its cooldown', async () => {
  await enter();
  await fight.play(2);
  const { rid } = Player.in!;
  outside().reqSBossBuff(1);
  outside().reqSBossBuff(1);
  await fight.play(0.5);
  // Two requests were sent, but only one was charged: 10 ingots and one grade.
  expect([Player.in!.ingot, room().inspireGrade]).toEqual([90, 1]);
  const paid: unknown[] = [];
  // The three rounds are a request while alive, which costs nothing, a revival for 10 of the 15
  // bound ingots, and a revival that the remaining 5 can't pay for, so the heroes stay dead.
  for (const isDown of [false, true, true]) {
    if (isDown) for (const eid of battle().fighters.get(rid)!.team.eids) battle().suffer(server(), eid, 1e9);
    await fight.play(2);
    // Without ordinary ingots, only the bound ones can pay for the revival.
    server().props.ingot = 0;
    await fight.play(0.2);
    outside().reqSBossRelive();
    await fight.play(1.5);
    paid.push([Player.in!.bindIngot, room().isAllDead(), room().reliveTime]);
  }
  expect(paid).toEqual([
    [15, false, 0],
    [5, false, 1],
    [5, true, 1],
  ]);
});

test('lets only one guild member help a player who has asked for help', async () => {
  const guild = guildsFor(server()).at(-1)!;
  const mate = new Guest(fight.world, '小红', { level: 40 });
  const stranger = new Guest(fight.world, '小蓝', { level: 40 });
  for (const { player } of [mate, stranger]) setFunction(player, FUNCTION, 1);
  // The stranger is left out of the guild and must be refused later, although the function is open
  // for both guests.
  for (const player of [server(), mate.player]) join(personById(player, player.character.rid)!, guild);
  await enter();
  await fight.play(1);
  outside().reqHelpFromSBoss(CHAPTER, BOSS);
  await fight.play(0.5);
  const { rid } = Player.in!;
  expect(mate.told('onSendMsgId').flat()).toEqual(
    expect.arrayContaining(['s_boss_help', expect.arrayContaining([`${CHAPTER},${BOSS},${rid}`])]),
  );
  const before = mate.player.props.SBossGiveHandCount;
  // The stranger is refused, the mate's first request succeeds, and the second one is refused.
  // Only the successful one uses up a helping hand.
  for (const guest of [stranger, mate, mate]) guest.ask('reqEnterHelpFromSBoss', CHAPTER, BOSS, rid);
  const codes = (guest: Guest) => guest.told('onEnterHelpFromSBoss').map(([ret]) => ret === 0);
  expect([codes(stranger), codes(mate), before - mate.player.props.SBossGiveHandCount]).toEqual([
    [false],
    [true, false],
    1,
  ]);
  await fight.play(1);
  expect(room().getAgentByRid(mate.rid).aidTRid).toBe(rid);
  // If a helper attacks a boss without an owner, the helped player becomes the owner.
  battle().roomProps.bossOwnerRid = 0;
  // Lets the helper hit the boss and returns the owner right after the blow.
  const strike = (amount: number) => {
    battle().strike(mate.player, unitOf(mate.rid), [...battle().foes.keys()][0], amount);
    return battle().roomProps.bossOwnerRid;
  };
  expect(strike(10)).toBe(rid);
  // While the helped player is dead, the helper owns the boss. When the boss dies, the helped player gets the reward.
  battle().fall(server());
  expect(strike(10)).toBe(mate.rid);
  const spoils = vi.spyOn(SceneManager.in, 'battleOver');
  expect(strike(1e12)).toBe(rid);
  await fight.play(1);
  const [, , , result, items] = spoils.mock.calls[0];
  expect([result, !!items?.length]).toEqual([1, true]);
});

// The helper first goes for the rival who owns the boss and leaves the boss alone. Once that rival
// is defeated, the helped player owns the boss, and the helper turns to it.
test('lets a simulated helper attack the owner of the boss, and then the boss', async () => {
  const guild = guildsFor(server())[0];
  join(personById(server(), Player.in!.rid)!, guild);
  await enter();
  expect(await fight.play(20, () => room().bossOwnerRid > 0)).toBe(true);
  const holder = room().bossOwnerRid;
  // Records each wound, so that `hasStruck` can tell whether the helper has damaged anything
  // through the battle's mode.
  const wounds = vi.spyOn(battle().mode, 'hurt');
  outside().reqHelpFromSBoss(CHAPTER, BOSS);
  await fight.play(11);
  const mate = [...battle().fighters.values()].find(({ agent }) => agent.props.aidTRid)!;
  const hasStruck = () => wounds.mock.calls.some(([{ rid }]) => rid === mate.person.rid);
  expect([room().bossOwnerRid, mate.agent.props.targetRid, hasStruck()]).toEqual([holder, holder, false]);
  // Defeats the owner's whole team in the name of the helper's first unit.
  for (const eid of battle().fighters.get(holder)!.team.eids)
    battle().bear(server(), eid, mate.team.eids[0], 1e9);
  await fight.play(2);
  expect([room().bossOwnerRid, mate.agent.props.targetRid, hasStruck()]).toEqual([Player.in!.rid, 0, true]);
});

// No time is played between the guest's challenge and the final blow, so the guest's room can't
// have loaded yet. The challenge is charged at once and given back as soon as the boss dies.
test('refunds the challenge if the boss dies before the room has loaded', async () => {
  const guest = new Guest(fight.world, '小红', { level: 40 });
  setFunction(guest.player, FUNCTION, 1);
  await enter();
  const { SBossTowerCount } = guest.player.props;
  guest.ask('challengeSBoss', CHAPTER, BOSS);
  expect(guest.player.props.SBossTowerCount).toBe(SBossTowerCount - 1);
  battle().strike(server(), unitOf(Player.in!.rid), [...battle().foes.keys()][0], 1e12);
  expect(guest.player.props.SBossTowerCount).toBe(SBossTowerCount);
});
