import { calls } from '#platform/core/remote/calls';

export const stoicCalls = calls('Player', {
  structs: {
    /** Its enchantment, and those from which the player may choose another one. */
    StoicSlot: { slotId: 'int', buffId: 'int', tempBuffList: 'int[]' },
    /** Three tracks: the level, the enchantments' (fm) and the strengthening (fme). */
    StoicState: {
      stoicId: 'int',
      stoicLv: 'int',
      exp: 'int',
      tempExp: 'int',
      /** The level whose look is shown. */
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
    /** The chosen one by its place, counted from 1. */
    stoicSelectFmSlot: 'stoicId: int, slotId: int, index: int',
    stoicFmeLvUp: 'stoicId: int, autoBuy: int',
    stoicFmeLvUpAll: 'stoicId: int, autoBuy: int',
    reqBattleStoic: 'stoicId: int',
    changeStoicImage: 'stoicId: int, imgId: int',
  },
  client: {
    onLoadStoicInfo: 'stoics: StoicState[]',
    /** For one step and for all of them; behind the track, what was bought for it. */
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
