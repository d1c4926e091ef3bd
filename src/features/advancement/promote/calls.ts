import { calls } from '#platform/core/remote/calls';

/** In the protocol, a promotion system is called a "mode". `modeId` is its row in UpgradeData. */
export const promoteCalls = calls('Player', {
  structs: {
    /** `slotId` is the equipment part minus 30. */
    ModeEquip: { slotId: 'int', id: 'int', extra: 'string' },
    ModeSkill: { skillId: 'int', lv: 'int' },
    ModeInfo: {
      modeId: 'int',
      gradeLv: 'int',
      exp: 'int',
      /**
       * Bonus experience that a new level gives: `temporaryExpRate` of its `exp`, until midnight. It counts like `exp`,
       * also for `baseAttId`. When the next level starts, `exp` is the rest of both.
       */
      tempExp: 'int',
      /** Total number of eaten elixirs. */
      elixirEatNum: 'int',
      /** Awakening level. */
      awakenLv: 'int',
      /** Skills that the levels have unlocked (`openUpgradeSkillId`). They start at level 1. */
      skills: 'ModeSkill[]',
      /** Number of the `gradeLv` whose look is shown, from 1. */
      imgId: 'int',
      /** Numbers of the claimed awards, from 1. */
      awards: 'int[]',
    },
  },
  hall: {
    modeUpGrade: 'modeId: int, autoBuy: int',
    modeUpGradeAll: 'modeId: int, autoBuy: int',
    /** Raises a skill by one level, for the price in UpgradeSkillData. */
    modeSkillUp: 'modeId: int, skillId: int',
    /** Uses `num` items `consumeItem` of UpgradeMedicamenData. There is no maximum. */
    modeEatElixir: 'modeId: int, num: int',
    /**
     * Raises the awakening level, which starts at 1, by one. The price is that of the current entry in
     * UpgradeAwakeningId. Needs the level `condition` and the game feature 10051.
     */
    modeAwakenUp: 'modeId: int, autoBuy: int',
    /**
     * Claims an award of UpgradeAwardData. `index` is its position, from 1. If `kind` is 2, the player pays for the
     * award and gets it twice. Players can claim the awards in any order.
     */
    getGradeAward: 'modeId: int, index: int, kind: int',
    /**
     * Puts on equipment with `type` 3 and `subType` 13, up to `maxEquipLv`. `slotId` is the equipment part minus 30.
     * Refused with `onCommonRet`. The client never takes equipment off.
     */
    useModesEquip: 'slotId: int, idx: int',
    /** Shows the look of the level `gradeLv`. After each new level, the client sends this call by itself. */
    changeModeImage: 'modeId: int, gradeLv: int',
  },
  answers: {
    useModesEquip: 'onModeEquipsChange',
    modeUpGradeAll: 'onModeUpGrade',
  },
  client: {
    /** Promotion systems that aren't in the list have level 1. `gradeLv` is also 1 if the game feature is locked. */
    onLoadModeInfos: 'equips: ModeEquip[], modes: ModeInfo[]',
    /** The client itself adds the skills of new levels. Also sent after items with the effects 9 and 10. */
    onModeUpGrade: 'ret: int, modeId: int, gradeLv: int, exp: int, tempExp: int',
    /** Sent for each new level after `onModeUpGrade`. Opens a window if the level has an award that can be doubled. */
    onModeGradeChanged: 'modeId: int, gradeLv: int',
    onModeSkillUp: 'ret: int, modeId: int, skillId: int, lv: int',
    /** `num` is the number of elixirs that were eaten now, `elixirEatNum` the total number. */
    onModeEatElixir: 'ret: int, modeId: int, num: int, elixirEatNum: int',
    onModeAwakenUp: 'ret: int, modeId: int, awakenLv: int',
    onGetGradeAward: 'ret: int, modeId: int, index: int, kind: int',
    /** `type` 1: the slot now holds the item `id`, 2: the slot is empty. */
    onModeEquipsChange: 'type: int, slotId: int, id: int, extra: string',
    onChangeModeImage: 'ret: int, id: int, gradeLv: int',
  },
});
