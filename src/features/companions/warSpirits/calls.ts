import { calls } from '#platform/core/remote/calls';

export const warSpiritCalls = calls('Player', {
  structs: {
    WarExterior: { id: 'int', lv: 'int' },
    /**
     * State of a war spirit. `lv` is only used for the war spirit with ID 1. `selectExteId` is the worn exterior; 0 for
     * none.
     */
    WarSpiritState: { id: 'int', lv: 'int', selectExteId: 'int', exteriorList: 'WarExterior[]' },
  },
  hall: {
    /** Unlocks the war spirit 1, for `costNum` items `activeItem`. The others are unlocked by `needSuitLv`. */
    reqActiveWarSpirit: 'warSpiritId: int',
    /** Raises the level of the war spirit 1 by one, up to `maxLv`. */
    reqLvUpWarSpirit: 'warSpiritId: int',
    /** Selects the war spirit for fights. The server also sets the player's property `battleWarSpiritId`. */
    reqUpBattleWarSpirit: 'warSpiritId: int',
    /** Unlocks an exterior of ExteriorData, with level 1. */
    reqActiveExterior: 'warSpiritId: int, exteriorId: int',
    /** Raises the level of an exterior by one. */
    reqLvUpExterior: 'warSpiritId: int, exteriorId: int',
    /** If `exteriorId` is 0, the war spirit takes off its exterior. */
    reqUpBattleExterior: 'warSpiritId: int, exteriorId: int',
  },
  client: {
    /**
     * All war spirits share the level of the war spirit 1. The sample only sends this one, with `lv` 0 before it is
     * unlocked.
     */
    onWarSpiritData: 'warSpirits: WarSpiritState[]',
    onActiveWarSpirit: 'ret: int, warSpiritId: int',
    onLvUpWarSpirit: 'ret: int, warSpiritId: int',
    onUpBattleWarSpirit: 'ret: int, warSpiritId: int',
    onActiveExterior: 'ret: int, warSpiritId: int, exteriorId: int',
    onLvUpExterior: 'ret: int, warSpiritId: int, exteriorId: int',
    onUpBattleExterior: 'ret: int, warSpiritId: int, exteriorId: int',
  },
});
