import { calls } from '#platform/core/remote/calls';

export const soldierCalls = calls('Player', {
  structs: {
    SoldierFashion: { soldierId: 'int', fashionId: 'int', level: 'int', grade: 'int', exp: 'int' },
    /** State of a soldier. `soldierLv`, `exp` and the general grade `gglv` are the same for all soldiers. */
    SoldierState: {
      soldierId: 'int',
      soldierLv: 'int',
      exp: 'int',
      gglv: 'int',
      ggexp: 'int',
      starLv: 'int',
      starExp: 'int',
      /** ID of the worn exterior; 0 if the soldier wears none. */
      fashionId: 'int',
      SoldierFashionInfo: 'SoldierFashion[]',
    },
    SoldierStar: { soldierId: 'int', starLv: 'int', starExp: 'int' },
  },
  hall: {
    soldierActive: 'soldierId: int',
    soldierLvUp: 'autoBuy: int',
    soldierLvUpAll: 'autoBuy: int',
    soldierGgLvUp: 'autoBuy: int',
    soldierGgLvUpAll: 'autoBuy: int',
    soldierStarLvUpAll: 'soldierId: int',
    /** Puts the soldier into the line-up. The server also sets the player's property `upSoldierId`. */
    reqBattleSoldier: 'soldierId: int',
    reqActiveSoldierFashion: 'soldierId: int, fashionId: int',
    reqLevelUpSoldierFashion: 'soldierId: int, fashionId: int',
    reqGradeUpSoldierFashion: 'soldierId: int, fashionId: int',
    reqGradeUpSoldierFashionAll: 'soldierId: int, fashionId: int',
    /** If `fashionId` is 0, the soldier takes off its exterior. */
    reqChangeSoldierFashion: 'soldierId: int, fashionId: int',
  },
  answers: {
    soldierLvUpAll: 'onSoldierLvUp',
    soldierGgLvUpAll: 'onSoldierGgLvUp',
    soldierStarLvUpAll: 'onSoldierStarLvUp',
    reqGradeUpSoldierFashionAll: 'onGradeUpSoldierFashion',
  },
  client: {
    onLoadSoldierInfo: 'soldiers: SoldierState[]',
    onSoldierActive: 'ret: int, soldier: SoldierStar',
    /**
     * Answer to `soldierLvUp` and `soldierLvUpAll`. `ingot` and `bindIngot` are the amounts of money that the missing
     * material has cost.
     */
    onSoldierLvUp: 'ret: int, level: int, exp: int, autoBuy: int, ingot: int, bindIngot: int',
    onSoldierGgLvUp: 'ret: int, level: int, exp: int, autoBuy: int, ingot: int, bindIngot: int',
    onSoldierStarLvUp: 'ret: int, soldier: SoldierStar',
    onBattleSoldier: 'ret: int, soldierId: int',
    onActiveSoldierFashion: 'ret: int, soldierId: int, fashionId: int',
    onChangeSoldierFashion: 'ret: int, soldierId: int, fashionId: int',
    onLevelUpSoldierFashion: 'ret: int, soldierId: int, fashionId: int',
    onGradeUpSoldierFashion: 'ret: int, soldierId: int, fashionId: int, grade: int, exp: int',
  },
});
