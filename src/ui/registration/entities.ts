/*
 * Keeps the names of the entity classes as plain text, grouped by area, and turns them into one
 * flat list when the module is loaded. The test of the registration pins the length of this list,
 * so a new name also needs a new count there.
 */
import type { KnownClass } from '#platform/core/classes';
import { wordsOf } from '#platform/core/words';

/** Classes of the objects that the server or a local room creates by name. */
const NAMES = {
  player: 'Player',
  scene: `
    Sprite Scene CNode Npc Agent RoomAgent CityAgent LRoomAgent LSRoomAgent RRoomAgent KingHonRobRoomAgent
    PlotRoomAgent RSRoomAgent FRoomAgent LCityAgent RCityAgent ThreeCityAgent TroBatGroAgent
    CityScene City LCity RCity LocalCity PartyCity WorldCity CrossBossCity TroubledBattleGroundCity ThreeCity
    BubblePointCity Room LRoom RRoom MainRoom MaterialRoom EncounterRoom PersonalBossRoom TowerRoom
    FairylandRoom LimitedTimeBossRoom DartCarRoom TeamDungeonRoom KingRoom AbyssDungeonRoom ScrambleBossRoom
    ScramblePkRoom LNpcRoom MentorDungeonRoom KingHonorRobRoom PartyPerBossRoom OverlordRoom PlotRoom
    TrialBossRoom CutSoulRoom DarkTowerRoom SoulTowerRoom TroubledBattleNpcRoom FRoom WorldRoom PartyRoom
    PKRoom BloodyBattleRoom TroubledBattleGroundRoom PartyDungeonRoom MarryDungeonRoom RNpcRoom ThreeRoom
    KingHonorRoom SeekHelpRoom UndertownRoom BossBefailRoom OfferRewardRoom LinkBossRoom SBossRoom CrossBossRoom`,
  combat: 'Bullet Role Pet Peri Stoic Spirit Hero Monster Avatar Soldier Goddess',
} as const;

/**
 * The areas keep their order: 1 name of the player, then 74 of scenes, then 11 of combat, 86 in
 * all. The first word of the last text becomes `{ area: 'combat', name: 'Bullet' }`.
 */
export const ENTITIES: readonly { readonly area: string; readonly name: KnownClass }[] = Object.entries(
  NAMES,
).flatMap(([area, names]) => wordsOf(names).map(name => ({ area, name })));
