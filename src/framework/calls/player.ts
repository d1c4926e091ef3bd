import { calls } from '#platform/core/remote/calls';

/** Class of the player's entity. Each area adds its own calls and properties to it. */
export const playerCalls = calls('Player', {
  base: 'Agent',
  first: 1508,
  props: {
    rid: 'int48',
    svrId: 'int',
    name: 'string',
    /** 1 male, 2 female. */
    sex: 'int',
    /** Value of `jobId` in `createRole`. The client doesn't use this property. */
    job: 'int',
    /** Time at which the character was created. */
    firstLogin: 'uint',
    /** Row of LeaderLevelData. */
    level: 'int = 1',
    /** Experience in the current `level`. */
    exp: 'int48',
    /** VIP level: the highest `lv` in VipData whose `exp` isn't above `vipPoint`. */
    vipLevel: 'int',
    /** Current stage of the plan, as ID in PlanBData. 1 for new players. */
    planId: 'int',
    /** Combat power. */
    ability: 'int48',
    /** Amount of the currency 1. */
    ingot: 'int48',
    /** Amount of the currency 3. */
    gold: 'int48',
    /** Total of all bought ingots. */
    rechargeIngotTotal: 'int48',
    /** ID of the player's guild; 0 for none. */
    partyId: 'int48',
    partyName: 'string',
    /** Role ID of the husband or wife; 0 for none. */
    mateRid: 'int48',
    /** Level of the wedding house; 0 for none. */
    buildLevel: 'int',
    /** Row of AvatarData: 1 male, 2 female. */
    upAvatarId: 'int',
    /** Look of the weapon; 0 for the avatar's own. */
    battleweaponId: 'int',
    /** Fashion that the avatar wears; 0 for none. */
    battlefashionId: 'int',
    /** Fights on the ladder that are left. */
    encounterCount: 'int',
    /** Rank on the ladder; 0 for none. */
    encounterRank: 'int',
    /** Whether the player can claim the reward of the last settlement of the ladder. */
    encounterReward: 'bool',
  },
});
