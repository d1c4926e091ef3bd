import { calls } from '#platform/core/remote/calls';

/** Class of the player's entity. Each area adds its own calls and properties to it. */
export const playerCalls = calls('Player', {
  base: 'Agent',
  first: 1508,
  props: {
    rid: 'int48',
    svrId: 'int',
    name: 'string',
    sex: 'int',
    job: 'int',
    firstLogin: 'uint',
    level: 'int = 1',
    exp: 'int48',
    vipLevel: 'int',
    planId: 'int',
    ability: 'int48',
    ingot: 'int48',
    gold: 'int48',
    rechargeIngotTotal: 'int48',
    partyId: 'int48',
    partyName: 'string',
    mateRid: 'int48',
    buildLevel: 'int',
    upAvatarId: 'int',
    battleweaponId: 'int',
    battlefashionId: 'int',
    encounterCount: 'int',
    encounterRank: 'int',
    encounterReward: 'bool',
  },
});
