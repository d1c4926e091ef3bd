import { calls } from '#platform/core/remote/calls';

export const soldierCalls = calls('Player', {
  structs: {
    /** One exterior of one soldier. */
    SoldierFashion: { soldierId: 'int', fashionId: 'int', level: 'int', grade: 'int', exp: 'int' },
    /** The level and the general grade are those of all soldiers: every one repeats them. */
    SoldierState: {
      soldierId: 'int',
      soldierLv: 'int',
      exp: 'int',
      gglv: 'int',
      ggexp: 'int',
      starLv: 'int',
      starExp: 'int',
      /** The worn exterior. */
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
    /** 0 takes off what is worn. */
    reqChangeSoldierFashion: 'soldierId: int, fashionId: int',
  },
  client: {
    onLoadSoldierInfo: 'soldiers: SoldierState[]',
    onSoldierActive: 'ret: int, soldier: SoldierStar',
    /** For one step and for all of them; behind the track, what was bought for it. */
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
