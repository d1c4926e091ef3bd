/*
 * Runs whole fights and checks what the client shows for a player's heroes and companions. Each
 * test starts its own `Fight`, changes the server's players or enters a room, lets the fight run
 * with `play`, and then reads the scene through `SceneManager` and `Player`. The order matters:
 * results are read after `play`, when the changes have had time to reach the scene. The cases
 * cover companions, preloading, fractional attributes and the balance of power.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { Caster } from '#combat/units/Caster';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { isA } from '#platform/core/classes';
import { Player } from '#player/Player';
import { PreloadUtils } from '#scene/PreloadUtils';
import type { Room } from '#scene/Room';
import { SceneManager } from '#scene/SceneManager';
import { mapOf } from '../../content/stages';
import { attributesOf } from '../attributes';
import { give } from '../bag';
import type { Entity } from '../core/Entity';
import { Fight } from '../core/fight.testing';
import { Guest } from '../core/guest.testing';
import { openAll } from '../functions';
import { everybody, personOf } from '../people';
import { begin } from './duel';
import { enterMode } from './modes';
import { SharedBattle } from './SharedBattle';

let fight: Fight;
afterEach(() => fight.end());

/**
 * The first four IDs each give a member of its own. The war spirit doesn't: its ID becomes the
 * avatar's `transId`, so it shows up as a transformed avatar.
 */
const COMPANY = { upPetId: 1, upPeriId: 1, upStoicId: 1, battleSpiritId: 1, battleWarSpiritId: 1 };

test('lets all kinds of companions attack, and replaces them during the fight', async () => {
  fight = await Fight.start();
  fight.useSkills();
  const { props } = fight.world.players[0];
  Object.assign(props, COMPANY);
  await fight.play(0.2);
  const room = (): Room => SceneManager.in.room!;
  const { rid } = Player.in!;
  // Looks the units up on each call, because a replaced companion is a new object.
  const casters = (): Caster[] => [
    room().getPlayerPet(rid)!,
    room().getPlayerPeri(rid)!,
    room().getPlayerStoic(rid)!,
  ];
  const avatar = () => room().getPlayerAvatar(rid)!;
  const spirit = () => room().getPlayerSpirit(rid)!;
  const seen = new Set<string>();
  let farthest = 0;
  await fight.play(60, () => {
    for (const unit of casters()) {
      // Pets, peris and stoics are only visible while they use a skill, and can't be attacked.
      expect([unit.guise?.visible ?? false, unit.canbeHit]).toEqual([unit.isSkill, false]);
      if (unit.isSkill) seen.add(unit.$className);
    }
    if (spirit().isSkill) seen.add('Spirit');
    if (avatar().isTrans && avatar().isSkill) seen.add('WarSpirit');
    // Keeps the largest horizontal gap of the whole fight, so that a spirit that strays and comes
    // back is noticed too.
    farthest = Math.max(farthest, Math.abs(spirit().x - avatar().x));
    return seen.size === 5;
  });
  expect([...seen].sort()).toEqual(['Peri', 'Pet', 'Spirit', 'Stoic', 'WarSpirit']);
  expect(farthest).toBeLessThan(900);

  // A new pet continues the cooldown of the pet that it replaces.
  const [pet] = casters();
  pet.skill.addCD(pet.aoyiSkillId, 7000);
  // Without a matching pet there is no `heroId`, so the team dismisses the old pet and creates
  // none.
  props.upPetId = 0;
  await fight.play(0.2);
  expect([pet.$isRemoved, room().petList.length]).toEqual([true, 0]);
  props.upPetId = 1;
  await fight.play(0.2);
  const [next] = casters();
  const left = next.skill.getCD(next.aoyiSkillId);
  // A pet that started without a cooldown would fail here. The margin of 1000 covers the time that
  // passes during the two short `play` calls.
  expect(left).toBeGreaterThan(6000);
  expect(left).toBeLessThanOrEqual(7000);
  expect(fight.faults).toEqual([]);
});

type Start = (player: Entity<'Player'>, rival: Entity<'Player'>) => void;
const duel = { name: '切磋', map: mapOf('moon'), seconds: 60, won() {}, lost() {} };
test.each<[room: string, start: Start]>([
  ['KingRoom', (player, rival) => enterMode(player, 'KingRoom', { ...duel, rival: personOf(rival) })],
  [
    'ThreeRoom',
    (player, rival) => {
      const battle = new SharedBattle(fight.world, 'ThreeRoom', duel);
      battle.join(player, 1);
      battle.join(rival, 2);
    },
  ],
  ['FRoom', (player, rival) => begin([player, rival])],
])("loads the opponent's figures before it shows a %s", async (name, start) => {
  fight = await Fight.start();
  const guest = new Guest(fight.world, '对手', { level: 40, upAvatarId: 2, upSoldierId: 3, ...COMPANY });
  // The spy has to be in place before the room is entered, or the first requests would be missed.
  const load = vi.spyOn(PreloadUtils.prototype, 'preloadResource');
  start(fight.world.players[0], guest.player);
  const room = () => SceneManager.in.room!;
  expect(await fight.play(5, () => room().$className === name && room().isSceneOpen)).toBe(true);
  // Collected as soon as the scene is open, so anything that is requested later doesn't count as
  // preloaded.
  const loaded = load.mock.calls.flatMap(([urls]) => urls);
  await fight.play(1);
  const units = room().objList.filter(unit => isA(unit, 'Role') && unit.prid === guest.player.props.rid);
  // Avatar, soldier, pet, peri, stoic and spirit.
  expect(units).toHaveLength(6);
  for (const { heroId } of units as Caster[]) {
    expect(loaded).toContain(ConstD.getHeroGuiseUrl(Data.getItem('HeroData', heroId)!.heroResCfg.res, true));
  }
});

test('sends attributes that are percentages without rounding them', async () => {
  fight = await Fight.start();
  const [player] = fight.world.players;
  openAll(player);
  give(player, [{ id: 554, num: 1 }]);
  await fight.play(0.2);
  Player.in!.hall.activateTitle(4);
  await fight.play(0.2);
  const { props } = SceneManager.in.room!.getPlayerAvatar(Player.in!.rid)!;
  const own = attributesOf(player).find(({ name }) => name === 'pveDamageRate');
  // Rounding to a whole number would turn 0.02 into 0.
  expect([own?.value, props.gv('pveDamageRate')]).toEqual([0.02, 0.02]);
  expect(fight.faults).toEqual([]);
});

test('lets a player with 20% more power win a duel, at any level', async () => {
  fight = await Fight.start();
  const [player] = fight.world.players;
  const people = everybody(player)
    .filter(({ isMadeUp }) => isMadeUp)
    .toSorted((a, b) => b.props.ability - a.props.ability);
  const upsets: string[] = [];
  for (let at = 0; at < people.length; at += 5) {
    const leader = people[at];
    // The list is sorted by descending power, so this finds the strongest rival that qualifies.
    // For a leader with 1200, a rival with 1000 is still too strong, but one with 999 fits
    // (1198.8).
    const rival = people.find(({ props }) => props.ability * 1.2 < leader.props.ability);
    // The weakest leaders have nobody far enough below them.
    if (!rival) continue;
    let isWon: boolean | undefined;
    const note = (result: boolean) => () => {
      isWon = result;
    };
    const ends = { won: note(true), lost: note(false) };
    enterMode(player, 'EncounterRoom', {
      name: '',
      map: mapOf('moon'),
      seconds: 120,
      leader,
      rival,
      ...ends,
    });
    // Waits longer than the 120 seconds of the fight, so that a result at the time limit still
    // arrives.
    await fight.play(130, () => isWon !== undefined);
    // A fight without any result leaves `isWon` undefined and counts as an upset too.
    if (!isWon)
      upsets.push([leader, rival].map(({ props }) => `${props.ability} at ${props.level}`).join(' against '));
  }
  // Comparing the collected list reports every upset at once, with the power and level of both
  // sides.
  expect(upsets).toEqual([]);
});
