import { calls } from '#platform/core/remote/calls';

export const soldierCalls = calls('Player', {
  structs: {
    SoldierFashion: { soldierId: 'int', fashionId: 'int', level: 'int', grade: 'int', exp: 'int' },
    /** Each soldier repeats the shared level and the general grade. */
    SoldierState: {
      soldierId: 'int',
      soldierLv: 'int',
      exp: 'int',
      gglv: 'int',
      ggexp: 'int',
      starLv: 'int',
      starExp: 'int',
      /** Worn exterior; 0 for none. */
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
    reqBattleSoldier: 'soldierId: int',
    reqActiveSoldierFashion: 'soldierId: int, fashionId: int',
    reqLevelUpSoldierFashion: 'soldierId: int, fashionId: int',
    reqGradeUpSoldierFashion: 'soldierId: int, fashionId: int',
    reqGradeUpSoldierFashionAll: 'soldierId: int, fashionId: int',
    /** `fashionId` 0 takes off the worn exterior. */
    reqChangeSoldierFashion: 'soldierId: int, fashionId: int',
  },
  client: {
    onLoadSoldierInfo: 'soldiers: SoldierState[]',
    onSoldierActive: 'ret: int, soldier: SoldierStar',
    /** Answers `soldierLvUp` and `soldierLvUpAll`. The last two values are the money spent on missing material. */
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
