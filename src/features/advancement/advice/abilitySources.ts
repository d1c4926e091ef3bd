/*
 * Turns a code into the power that a feature currently gives the player. A table maps codes to
 * functions: some are written out, and those for promotions are added by a loop when the module
 * loads. `abilityOfSource` looks up a code and calls its function, so the power is read anew on
 * each call, and a feature that the player doesn't have counts as 0.
 */
import { use } from '#platform/core/classes';
import { HeroEquips } from '#player/equipment/HeroEquips';
import { Player } from '#player/Player';
import { SuitCon } from '#player/suits/SuitCon';
import { PromoteCon } from '../promote/PromoteCon';
import { RebirthCon } from '../rebirth/RebirthCon';
import { Rune } from '../runes/Rune';
import { YinYang } from '../yinYang/YinYang';

/** Returns the power that a feature currently adds, or undefined if the player doesn't have the feature. */
type Source = () => number | undefined;

const PROMOTE_TYPES = 11;
/**
 * The order determines the codes: moving a name would give another module's power for the same
 * code.
 */
const PROMOTE_MODULES = ['level', 'skill', 'pellet', 'equip', 'awake'] as const;

/**
 * These helpers look the features up at each call, so the table can be built before the features
 * exist.
 */
const rebirth = () => RebirthCon.in?.sysInfo;
const soldiers = () => use('SoldierCon')?.sysInfo;
const pets = () => use('PetCon')?.petSysInfo;
const peris = () => use('PeriCon')?.periSysInfo;
const stoics = () => use('StoicCon')?.stoicSysInfo;
const avatar: Source = () => Player.in?.avatarTrain?.getAvatarInfo()?.ability;

/** Returns the total power of the suits of certain types. */
const suits =
  (...types: number[]): Source =>
  () =>
    types.reduce((sum, type) => sum + (SuitCon.in?.sysInfo?.getSuitInfoByType(type)?.ability ?? 0), 0);

/** Functions that return the power of a feature, by the code in the column `affectType`. */
const SOURCES: Record<number, Source> = {
  560: () => HeroEquips.in?.getEquipTotalAbility(),
  580: () => use('TalismanCon')?.baseAbility,
  590: () => use('TalismanCon')?.levelAbility,
  600: () => use('TalismanCon')?.totalGradeAbility,
  610: () => use('HeroVein')?.getTotalAbility(),
  620: () => use('GodEquipCon')?.getTotalAbility(),
  650: () => Rune.in?.getRuneAbility(),
  660: () => YinYang.in?.getTotalAbility(),
  670: () => rebirth()?.curGradeAbility,
  681: () => rebirth()?.curEquipBaseAbility,
  690: () => rebirth()?.curClearAbility,
  710: avatar,
  740: () => soldiers()?.levelInfo?.ability,
  750: () => soldiers()?.totalStarAbility,
  760: () => soldiers()?.gLevelInfo?.ability,
  820: () => pets()?.totalLevelAbility,
  830: () => pets()?.totalStarAbility,
  850: () => peris()?.totalLevelAbility,
  860: () => peris()?.totalStarAbility,
  870: () => stoics()?.totalLevelAbility,
  880: () => stoics()?.totalEnchantAbility,
  // `buildAbility` counts only while `buildLevel` is above 0, even if it has a value before that.
  890: () => ((Player.in?.buildLevel ?? 0) > 0 ? use('FateCon')?.buildAbility : 0),
  900: () => HeroEquips.in?.getIntensifyAbility(),
  910: () => HeroEquips.in?.getGemAbility(),
  920: () => HeroEquips.in?.getCastingAbility(),
  930: () => HeroEquips.in?.getCameoAbility(),
  940: suits(4),
  950: suits(5),
  960: suits(6),
  970: suits(7),
  980: suits(1),
  990: suits(13),
  1000: suits(10, 11, 12),
  1010: suits(9),
  1020: suits(8),
  1030: suits(3),
  1040: () => Player.in?.warSpirtCon?.ability,
  1050: avatar,
};

// The codes 10 to 550, in steps of 10, stand for the five modules of each promotion type.
for (let type = 1; type <= PROMOTE_TYPES; type++) {
  for (const [index, name] of PROMOTE_MODULES.entries()) {
    // For type 2 and `level`, 10 * (5 * 1 + 0 + 1) = 60; for type 11 and `awake`, 10 * (5 * 10 + 4
    // + 1) = 550. This ends just below 560, the first code written out above, so no entry is
    // overwritten.
    const code = 10 * (PROMOTE_MODULES.length * (type - 1) + index + 1);
    // Each pass of the loops has its own `type` and `name`, which the function keeps for later
    // calls.
    SOURCES[code] = () => PromoteCon.in?.getSysInfoByType(type)?.[`${name}ModuleInfo`]?.ability;
  }
}

export function abilityOfSource(code: number): number {
  // An unknown code gives 0, as does a result of undefined or NaN, so sums stay numbers.
  return SOURCES[code]?.() || 0;
}
