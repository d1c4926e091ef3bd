import { calls } from '#platform/core/remote/calls';

const boss = { bossId: 'int' } as const;
const camps = { camp1side: 'int', camp2side: 'int' } as const;
const duel = { srid: 'int48', trid: 'int48', ...camps } as const;
const npc = { npcId: 'int' } as const;
const practice = { isPractice: 'bool' } as const;

const passed = { onPass: 'items: ItemInfo[]' } as const;
const ends = { ...passed, onFail: '' } as const;
const leaves = { ...passed, onFail: 'items: ItemInfo[]' } as const;

/** Calls and properties of the rooms for certain game modes. */
export const roomCalls = [
  // Rooms whose fight the client calculates
  calls('CutSoulRoom', {
    base: 'LRoom',
    props: { cutSoulId: 'int' },
    client: { onAddBossAward: 'body: int, color: int, items: ItemInfo[]', onKilledByBoss: '' },
  }),
  calls('FairylandRoom', {
    base: 'LRoom',
    props: { fairylandId: 'int' },
    client: { onPass: 'items: ItemInfo[], firstItems: ItemInfo[], star: int, exp: int48' },
  }),
  calls('KingHonorRobRoom', { base: 'LRoom', props: practice }),
  calls('LNpcRoom', { props: npc }),
  calls('MentorDungeonRoom', { base: 'LRoom', client: { onPass: 'items: ItemInfo[], exp: int48' } }),
  calls('OverlordRoom', { base: 'LRoom' }),
  calls('PartyPerBossRoom', { base: 'LRoom', props: boss }),
  calls('PersonalBossRoom', { props: { personalId: 'int' } }),
  calls('PlotRoom', { base: 'LRoom' }),
  calls('ScrambleBossRoom', { base: 'LRoom', props: boss, client: leaves }),
  calls('ScramblePkRoom', { base: 'LRoom' }),
  calls('DarkTowerRoom', { props: { towerId: 'int' } }),
  calls('SoulTowerRoom', { props: { towerId: 'int' } }),
  calls('TeamDungeonRoom', {
    base: 'LRoom',
    props: { teamDungeonId: 'int' },
    client: { onPass: 'items: ItemInfo[], firstItems: ItemInfo[], exp: int48' },
  }),
  calls('TroubledBattleNpcRoom', { base: 'LNpcRoom' }),

  // Rooms whose fight the server controls
  calls('BloodyBattleRoom', { base: 'RRoom', client: ends }),
  calls('BossBefailRoom', { base: 'RRoom', client: ends }),
  calls('KingHonorRoom', { base: 'RRoom', props: { ...practice, ...duel }, client: ends }),
  calls('MarryDungeonRoom', { base: 'RRoom', client: ends }),
  calls('OfferRewardRoom', { base: 'RRoom', client: ends }),
  calls('PKRoom', { base: 'RRoom', props: duel, client: ends }),
  calls('PartyDungeonRoom', { base: 'RRoom', client: ends }),
  calls('PartyRoom', { base: 'RRoom', props: { ...boss, totalHurt: 'int48' }, client: leaves }),
  calls('RNpcRoom', { base: 'RRoom', props: npc, client: ends }),
  calls('SBossRoom', {
    base: 'RRoom',
    props: { bossOwnerRid: 'int48', chaId: 'int', linkId: 'int', ...boss },
    client: { ...passed, onHeroRelive: 'rid: int48', onSBossRelive: '', onSBossBuff: 'kind: int' },
  }),
  calls('SeekHelpRoom', { base: 'RRoom', props: { roundId: 'int' }, client: ends }),
  calls('ThreeRoom', { base: 'RRoom', props: { threeId: 'int', ...camps }, client: ends }),
  calls('TroubledBattleGroundRoom', { base: 'RRoom', props: duel, client: ends }),
  calls('WorldRoom', {
    base: 'RRoom',
    props: { linkId: 'int', ...boss },
    client: { ...leaves, onHeroRelive: 'rid: int48' },
  }),
] as const;

const robot = {
  base: 'RoomAgent',
  hall: { heroDie: '', killMonster: 'monsterEid: int48, posx: int, posy: int' },
} as const;

export const robotCalls = [
  calls('KingHonRobRoomAgent', { ...robot, hall: { ...robot.hall, updatePos: 'posx: int' } }),
  calls('PlotRoomAgent', robot),
] as const;
