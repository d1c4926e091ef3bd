import { calls } from '#platform/core/remote/calls';

export const stoicCalls = calls('Player', {
  structs: {
    /** State of an enchantment slot. `buffId` is its enchantment, `tempBuffList` are the offered ones. */
    StoicSlot: { slotId: 'int', buffId: 'int', tempBuffList: 'int[]' },
    /**
     * State of a stoic: its level, its enchant level (`fm`) and its strengthening level (`fme`), each with its
     * experience.
     */
    StoicState: {
      stoicId: 'int',
      stoicLv: 'int',
      exp: 'int',
      /** Bonus experience that ends with the day. */
      tempExp: 'int',
      /** Number of the level whose look the stoic has. */
      imgId: 'int',
      fmlv: 'int',
      fmexp: 'int',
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
    stoicFmLvUp: 'stoicId: int, autoBuy: int, slotId: int',
    /** Enchants the slot five times. The player then selects one of the five offers. */
    stoicFmLvUp5: 'stoicId: int, autoBuy: int, slotId: int',
    /** Replaces the enchantment of a slot by an offered one. `index` is the position of the offer, from 1. */
    stoicSelectFmSlot: 'stoicId: int, slotId: int, index: int',
    stoicFmeLvUp: 'stoicId: int, autoBuy: int',
    stoicFmeLvUpAll: 'stoicId: int, autoBuy: int',
    /** Puts the stoic into the line-up. The server also sets the player's property `upStoicId`. */
    reqBattleStoic: 'stoicId: int',
    /** Shows the look of the level `imgId`. */
    changeStoicImage: 'stoicId: int, imgId: int',
  },
  answers: {
    stoicLvUpAll: 'onStoicLvUp',
    stoicFmeLvUpAll: 'onStoicFmeLvUp',
  },
  client: {
    onLoadStoicInfo: 'stoics: StoicState[]',
    /**
     * Answer to `stoicLvUp` and `stoicLvUpAll`. `ingot` and `bindIngot` are the amounts of money that the missing
     * material has cost.
     */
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
