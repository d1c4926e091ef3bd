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
    reqActiveWarSpirit: 'warSpiritId: int',
    reqLvUpWarSpirit: 'warSpiritId: int',
    /** Selects the war spirit for fights. The server also sets the player's property `battleWarSpiritId`. */
    reqUpBattleWarSpirit: 'warSpiritId: int',
    reqActiveExterior: 'warSpiritId: int, exteriorId: int',
    reqLvUpExterior: 'warSpiritId: int, exteriorId: int',
    /** If `exteriorId` is 0, the war spirit takes off its exterior. */
    reqUpBattleExterior: 'warSpiritId: int, exteriorId: int',
  },
  client: {
    onWarSpiritData: 'warSpirits: WarSpiritState[]',
    onActiveWarSpirit: 'ret: int, warSpiritId: int',
    onLvUpWarSpirit: 'ret: int, warSpiritId: int',
    onUpBattleWarSpirit: 'ret: int, warSpiritId: int',
    onActiveExterior: 'ret: int, warSpiritId: int, exteriorId: int',
    onLvUpExterior: 'ret: int, warSpiritId: int, exteriorId: int',
    onUpBattleExterior: 'ret: int, warSpiritId: int, exteriorId: int',
  },
});
