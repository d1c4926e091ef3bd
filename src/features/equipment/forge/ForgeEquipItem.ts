/*
 * Draws one cell per equipment slot on the forge pages. The `ForgeKind` given to the constructor
 * decides which level the cell shows and which event it listens to. `update` fills the whole cell
 * from its data, while `command` reacts to the event and goes through `onRise`, which redraws only
 * the level. The subclasses fix the kind and vary the skin, the tip or the reaction to a raised
 * level.
 */
import { ConstD } from '#data/ConstD';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Group } from '#platform/kit/Group';
import type { Image } from '#platform/kit/Image';
import type { Label } from '#platform/kit/Label';
import { findSkin } from '#platform/kit/skin';
import type { EquipItemBase } from '#player/equipment/EquipItemBase';
import type { EquipLevelInfo } from '#player/equipment/EquipLevelInfo';
import { CAMEO, CASTING, type ForgeKind, GEM, INTENSIFY } from '#player/equipment/forgeKinds';
import { HeroEquips } from '#player/equipment/HeroEquips';
import { ItemView } from '#ui/ItemView';
import { EffectSlot } from '#ui/widgets/EffectSlot';

/** Cell of an equipment slot, with one of the slot's forge levels. */
export class ForgeEquipItem extends ItemView<EquipLevelInfo> {
  /**
   * `declare` states only the type and defines no field, so a value that the base class puts here
   * is not overwritten with undefined.
   */
  declare readonly equipItem: EquipItemBase;
  declare readonly levelTxt: Label;
  declare readonly choose_bg: Image | undefined;
  declare readonly effect: Group | undefined;

  declare commands: ForgeKind['event'][];

  constructor(private readonly kind: ForgeKind) {
    super();
    this.commands = [kind.event];
  }

  protected override defaultSkin() {
    return findSkin('ForgeEquipItemSkin');
  }

  override update(): void {
    if (!this.data) return;
    this.#showChoice();
    this.equipItem.data = HeroEquips.in?.getEquipInfoBySlotId(this.data.slotId);
    this.#showLevel();
  }

  protected override onSelected(selected: boolean): void {
    super.onSelected(selected);
    this.#showChoice();
  }

  /**
   * Runs from both `update` and `onSelected`, so the mark follows the selection whichever comes
   * last. `choose_bg` is optional, and a cell without it shows no mark.
   */
  #showChoice(): void {
    if (this.choose_bg) this.choose_bg.visible = this.selected;
  }

  /**
   * The event names the upgraded slots, and a cell ignores it unless its own slot is among them.
   * Without `slotIds`, or before the cell has data, nothing happens.
   */
  override command(...[, { slotIds }]: Heard<this>): void {
    if (this.data && slotIds?.includes(this.data.slotId)) this.onRise();
  }

  protected onRise(): void {
    this.#showLevel();
  }

  /**
   * Reads `this.data` without a check, so callers must make sure that it is set. `kind.level` is
   * the name of a property of the data, which lets one method serve each kind.
   */
  #showLevel(): void {
    this.levelTxt.text = Msg.getPHE('strengthen_plus_txt', this.data[this.kind.level]);
  }
}

export class IntensifyEquipItem extends ForgeEquipItem {
  readonly #light = new EffectSlot();

  constructor() {
    super(INTENSIFY);
  }

  /**
   * Runs only for cells whose slot was upgraded, so the effect plays on those cells and not on the
   * rest of the list.
   */
  protected override onRise(): void {
    super.onRise();
    const folder = ConstD.getUIEffect('zhuangbeiyangchengtexiao/');
    this.#light.playOnce(this.effect, folder, 'zhuangbeiyangchengtexiao');
  }

  protected override removeUI(): void {
    this.#light.dispose();
  }
}

export class GemEquipItem extends ForgeEquipItem {
  static override skin = 'GemEquipItemSkin';

  constructor() {
    super(GEM);
  }
}

/** Base class of equipment cells that don't open a tip when the player taps them. */
abstract class PlainEquipItem extends ForgeEquipItem {
  protected override initUI(): void {
    this.equipItem.showTip = false;
  }
}

export class CastingEquipItem extends PlainEquipItem {
  constructor() {
    super(CASTING);
  }
}

export class CameoEquipItem extends PlainEquipItem {
  static override skin = 'CameoEquipItemSkin';

  constructor() {
    super(CAMEO);
  }
}

classes.register('IntensifyEquipItem', IntensifyEquipItem);
classes.register('GemEquipItem', GemEquipItem);
classes.register('CastingEquipItem', CastingEquipItem);
classes.register('CameoEquipItem', CameoEquipItem);
