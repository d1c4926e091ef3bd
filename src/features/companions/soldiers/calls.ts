import { calls } from '#platform/core/remote/calls';

export const soldierCalls = calls('Player', {
  structs: {
    /**
     * An exterior that the player has unlocked. `exp` is the experience in the current grade. One item gives 1 point.
     */
    SoldierFashion: { soldierId: 'int', fashionId: 'int', level: 'int', grade: 'int', exp: 'int' },
    /**
     * State of a soldier. `soldierLv`, `exp` and the general grade `gglv` are the same for all soldiers. In the sample,
     * `gglv` starts at 3, because the first grades unlock the skills.
     */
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
    /**
     * Unlocks a soldier for one `activationItem`, or for `costNum2` of `activationItem2`. The soldier starts at the
     * star step `initStarLv`.
     */
    soldierActive: 'soldierId: int',
    /** Feeds the soldiers, for the level that all of them share. */
    soldierLvUp: 'autoBuy: int',
    soldierLvUpAll: 'autoBuy: int',
    /** Raises the general grade of all soldiers, with the prices in GeneralAptitudeData. */
    soldierGgLvUp: 'autoBuy: int',
    soldierGgLvUpAll: 'autoBuy: int',
    /** Raises the star step, as in SoldierStarData. */
    soldierStarLvUpAll: 'soldierId: int',
    /** Puts the soldier into the line-up. The server also sets `upSoldierId` and `battleSoldierId` of the player. */
    reqBattleSoldier: 'soldierId: int',
    /** Unlocks an exterior of SoldierExteriorData, with level 1 and grade 1. */
    reqActiveSoldierFashion: 'soldierId: int, fashionId: int',
    /** Raises the level of an exterior. The price is `costNum` of the current level, in `activationItem`. */
    reqLevelUpSoldierFashion: 'soldierId: int, fashionId: int',
    /** Uses one `consumeItem` for the grade of an exterior. The soldier needs the highest star step. */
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
    /** All soldiers that the player owns. In the sample, new players own the soldier with the ID of their avatar. */
    onLoadSoldierInfo: 'soldiers: SoldierState[]',
    onSoldierActive: 'ret: int, soldier: SoldierStar',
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
