import { calls } from '#platform/core/remote/calls';

export const stoicCalls = calls('Player', {
  structs: {
    /** Kept enchantment, and the offered ones. */
    StoicSlot: { slotId: 'int', buffId: 'int', tempBuffList: 'int[]' },
    /** Levels and experience of three tracks: level, enchanting (`fm`) and strengthening (`fme`). */
    StoicState: {
      stoicId: 'int',
      stoicLv: 'int',
      exp: 'int',
      tempExp: 'int',
      /** Level whose look is shown. */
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
    stoicFmLvUp5: 'stoicId: int, autoBuy: int, slotId: int',
    /** `index` is the position of the offered enchantment, from 1. */
    stoicSelectFmSlot: 'stoicId: int, slotId: int, index: int',
    stoicFmeLvUp: 'stoicId: int, autoBuy: int',
    stoicFmeLvUpAll: 'stoicId: int, autoBuy: int',
    reqBattleStoic: 'stoicId: int',
    changeStoicImage: 'stoicId: int, imgId: int',
  },
  client: {
    onLoadStoicInfo: 'stoics: StoicState[]',
    /** Answers `stoicLvUp` and `stoicLvUpAll`. The last two values are the money spent on missing material. */
    onStoicLvUp: 'ret: int, stoic: StoicLevel, autoBuy: int, ingot: int, bindIngot: int',
    onStoicFmLvUp:
      'ret: int, stoic: StoicEnchant, autoBuy: int, ingot: int, bindIngot: int, slotId: int, buffId: int',
    onStoicFmLvUp5:
      'ret: int, stoic: StoicEnchant, autoBuy: int, ingot: int, bindIngot: int, slotId: int, buffIds: int[]',
    onStoicSelectFmSlot: 'ret: int, stoicId: int, slotId: int, index: int, buffId: int',
    onStoicFmeLvUp: 'ret: int, stoic: StoicStrengthen, autoBuy: int, ingot: int, bindIngot: int',
    onBattleStoic: 'ret: int, stoicId: int',
    onChangeStoicImage: 'ret: int, stoicId: int, gradeLv: int',
  },
});
