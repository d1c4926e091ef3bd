import { calls } from '#platform/core/remote/calls';

export const stoicCalls = calls('Player', {
  structs: {
    /**
     * State of an enchantment slot. `buffId` is its enchantment, or 0. `tempBuffList` are the offered ones. Slots that
     * were never enchanted can be left out.
     */
    StoicSlot: { slotId: 'int', buffId: 'int', tempBuffList: 'int[]' },
    /**
     * State of a stoic: its level, its enchant level (`fm`) and its strengthening level (`fme`), each with its
     * experience.
     */
    StoicState: {
      stoicId: 'int',
      stoicLv: 'int',
      exp: 'int',
      /**
       * Bonus experience that a new level gives: `temporaryExpRate` of its `exp`. The next level is reached when `exp`
       * and `tempExp` together are enough; `exp` is then the rest of both. At midnight, the server sets it to 0 and
       * sends `onLoadStoicInfo`.
       */
      tempExp: 'int',
      /** Number of the level whose look the stoic has. After a new level, the client sends `changeStoicImage`. */
      imgId: 'int',
      fmlv: 'int',
      fmexp: 'int',
      /** Starts at 1, even while strengthening is locked. */
      fmelv: 'int',
      fmeexp: 'int',
      slots: 'StoicSlot[]',
    },
    StoicLevel: { stoicId: 'int', stoicLv: 'int', exp: 'int', tempExp: 'int' },
    StoicEnchant: { stoicId: 'int', fmlv: 'int', fmexp: 'int' },
    StoicStrengthen: { stoicId: 'int', fmelv: 'int', fmeexp: 'int' },
  },
  hall: {
    stoicLvUp: 'stoicId: int, autoBuy: int',
    stoicLvUpAll: 'stoicId: int, autoBuy: int',
    /**
     * Enchants a slot: the server offers a random buff. The sample offers buffs from 5401 to 5457, whose last digit is
     * their quality. New offers replace the earlier offers of the slot.
     */
    stoicFmLvUp: 'stoicId: int, autoBuy: int, slotId: int',
    /** Enchants the slot five times. The player then selects one of the five offers. */
    stoicFmLvUp5: 'stoicId: int, autoBuy: int, slotId: int',
    /**
     * Replaces the enchantment of a slot by an offered one. `index` is the position of the offer, from 1. The level of
     * the buff is the number of slots with this enchantment.
     */
    stoicSelectFmSlot: 'stoicId: int, slotId: int, index: int',
    /** Strengthens the stoic, if `openFunc` of its enchant level allows it. */
    stoicFmeLvUp: 'stoicId: int, autoBuy: int',
    stoicFmeLvUpAll: 'stoicId: int, autoBuy: int',
    /**
     * Puts the stoic into the line-up. The server also sets `upStoicId` and `battleStoicId` of the player. The client
     * never sends this call.
     */
    reqBattleStoic: 'stoicId: int',
    /** Shows the look of the level `imgId`. */
    changeStoicImage: 'stoicId: int, imgId: int',
  },
  answers: {
    stoicLvUpAll: 'onStoicLvUp',
    stoicFmeLvUpAll: 'onStoicFmeLvUp',
  },
  client: {
    /**
     * Sent again when the game feature 10080 opens. The player then owns the stoic 1 at level 1, and the server sets
     * `upStoicId` and `battleStoicId`. Players can't get other stoics.
     */
    onLoadStoicInfo: 'stoics: StoicState[]',
    onStoicLvUp: 'ret: int, stoic: StoicLevel, autoBuy: int, ingot: int, bindIngot: int',
    onStoicFmLvUp:
      'ret: int, stoic: StoicEnchant, autoBuy: int, ingot: int, bindIngot: int, slotId: int, buffId: int',
    onStoicFmLvUp5:
      'ret: int, stoic: StoicEnchant, autoBuy: int, ingot: int, bindIngot: int, slotId: int, buffIds: int[]',
    /** `buffId` is the new enchantment of the slot. */
    onStoicSelectFmSlot: 'ret: int, stoicId: int, slotId: int, index: int, buffId: int',
    onStoicFmeLvUp: 'ret: int, stoic: StoicStrengthen, autoBuy: int, ingot: int, bindIngot: int',
    onBattleStoic: 'ret: int, stoicId: int',
    onChangeStoicImage: 'ret: int, stoicId: int, gradeLv: int',
  },
});
