/*
 * Sets up `ForgePage` for the four ways of forging. A row of `PAGES` tells the shared page which
 * slot comes next, how to get the ability value, how to upgrade, and which buttons, effect and
 * guide names to use. `IntensifyView` and `CastingView` add just a skin to their row. `GemView`
 * and `CameoView` also override steps that `ForgePage` calls while it refreshes, to fill their own
 * cells and attribute rows.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { EquipLevelInfo } from '#player/equipment/EquipLevelInfo';
import { CAMEO, CASTING, GEM, INTENSIFY } from '#player/equipment/forgeKinds';
import type { UpConfig } from '#player/equipment/UpConfigs';
import { Player } from '#player/Player';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { ForgePage, type ForgePageRow } from './ForgePage';
import type { GemViewSkin } from './skins';

/**
 * Shared by the casting and cameo pages, so a change here affects both.
 */
const SOULS = ['castingEffect', 'forge/zhuhunjuqi/', 'zhuhunjuqi'] as const;

/**
 * `satisfies` checks each row against `ForgePageRow` but keeps the exact keys, so a misspelt
 * `PAGES` key is a type error.
 */
const PAGES = {
  intensify: {
    kind: INTENSIFY,
    // 0 stands for no slot, since `ForgePage` selects list index `slotId - 1` and so counts slots
    // from 1.
    slotOf: () => Player.in?.qiangSlotId ?? 0,
    abilityOf: equips => equips.getIntensifyAttsAbility(),
    raise: equips => equips.intensifyEquipsAll(),
    button: 'intensifyBtn',
    suits: 'suitBtn',
    effect: ['intensifyEffect', 'forge/duanzaochuizi/', 'duanzaochuizi'],
    guides: ['DZ-QH', 'DZ-QH-QHAN', 'IntensifyView.eventOnClickIntensifyBtn'],
  },
  gem: {
    kind: GEM,
    slotOf: () => Player.in?.gemSlotId ?? 0,
    abilityOf: equips => equips.getGemAttsAbility(),
    raise: equips => equips.upGemEquipsAll(),
    button: 'levelUpBtn',
    suits: 'suitBtn',
    effect: ['gemEffect', 'forge/lingjingtisheng/', 'lingjingtisheng'],
    guides: ['DZ-JL', 'DZ-JL-JLAN', 'GemView.levelUpBtn'],
  },
  casting: {
    kind: CASTING,
    slotOf: () => Player.in?.castSlotId ?? 0,
    abilityOf: equips => equips.getCastingAttsAbility(),
    raise: equips => equips.castingEquipsAll(),
    button: 'castingBtn',
    suits: 'suitBtn',
    effect: SOULS,
    guides: ['DZ-ZZ', 'DZ-ZZ-ZZAN', 'ForgeView.eventOnClickForgeBtn'],
  },
  cameo: {
    kind: CAMEO,
    slotOf: equips => equips.newGemSlotId,
    abilityOf: equips => equips.getCameoAttsAbility(),
    raise: equips => equips.reqLevelUpGemAll(),
    button: 'castingBtn',
    suits: 'masterBtn',
    effect: SOULS,
    guides: ['DZ-BS', 'DZ-BS-XQAN', 'CameoView.onCastingTouchTap'],
  },
} satisfies Record<string, ForgePageRow>;

export class IntensifyView extends ForgePage {
  static override skin = 'IntensifyViewSkin';

  constructor() {
    super(PAGES.intensify);
  }
}

export class CastingView extends ForgePage {
  static override skin = 'CastingViewSkin';

  constructor() {
    super(PAGES.casting);
  }
}

const BAR = 'jinglianchuxian  chixu/';

export interface GemView
  extends Pick<PartsOf<typeof GemViewSkin>, 'nextItem' | 'materialItem' | 'barEffect'> {}

/** Page for refining. It shows the equipment before and after the upgrade, and the material. */
export class GemView extends ForgePage {
  static override skin = 'GemViewSkin';
  readonly #bar = new EffectSlot();

  constructor() {
    super(PAGES.gem);
  }

  /** Selects the first slot with the lowest refining level, until the server has chosen a slot. */
  protected override showSlots(infos: EquipLevelInfo[]): void {
    super.showSlots(infos);
    const lowest = Math.min(...infos.map(({ gemLv }) => gemLv));
    // With levels 5, 4, 4 the lowest is 4 and index 1 is selected. An empty list gives -1. The
    // `refresh` that follows in `update` replaces this choice as soon as it finds the next slot.
    this.equipList.selectedIndex = infos.findIndex(({ gemLv }) => gemLv === lowest);
  }

  /**
   * Doesn't call the base method, because `showItem` is a cell here that expects the wrapped data
   * and not the bare level info. Both cells share one info object and differ only in `isNext`.
   */
  protected override showSlot(equipLevelInfo: EquipLevelInfo): void {
    this.showItem.data = { equipLevelInfo, isNext: false };
    this.nextItem.data = { equipLevelInfo, isNext: true };
  }

  /** Plays the first part of the effect in `barEffect` once, and then repeats the second part. */
  override update(): void {
    super.update();
    const folder = ConstD.getUIEffect(BAR);
    // The repeating part starts from the end of the first one. If `show` returns nothing, no
    // listener is added and the repeating part isn't started.
    this.#bar.show(this.barEffect, folder, 'jinglianchuxian', false)?.addOnceListener('renderPlayEnd', () => {
      this.#bar.show(this.barEffect, folder, 'jinglianchixu');
    });
  }

  protected override showAttributes(info: EquipLevelInfo, row: UpConfig, isFull: boolean): void {
    super.showAttributes(info, row, isFull);
    // `refresh` shows the cost only below the highest level. This call fills it in at the highest
    // level too; below it, the same row is simply shown twice.
    this.showCost(row);
    this.materialItem.data = { itemId: row.costId ?? 0 };
  }

  protected override removeUI(): void {
    this.#bar.dispose();
    // The base method disposes the upgrade effect, which is a separate slot from `#bar`.
    super.removeUI();
  }
}

/** Style of the attributes of cameo gems. */
const JEWEL = 10;

export class CameoView extends ForgePage {
  static override skin = 'CameoViewSkin';

  constructor() {
    super(PAGES.cameo);
  }

  /**
   * The base call fills the slot name and the next attributes, so it must come first: its current
   * attributes are then replaced. `CameoPropItem` uses `slotId` and `index` to look up the level
   * that activates an attribute, so `index` must stay the position in the row's `props`. The
   * spread copies each attribute and leaves the table row unchanged.
   */
  protected override showAttributes(info: EquipLevelInfo, row: UpConfig, isFull: boolean): void {
    super.showAttributes(info, row, isFull);
    const { slotId } = info;
    this.curAttList.collection = (row.props ?? []).map((prop, index) => ({
      ...prop,
      style: JEWEL,
      slotId,
      index,
    }));
  }
}

classes.register('IntensifyView', IntensifyView);
classes.register('GemView', GemView);
classes.register('CastingView', CastingView);
classes.register('CameoView', CameoView);
