/*
 * Supplies the seal-specific parts of the compose page: the slot items, the lines with special
 * attributes and the callbacks that the inherited page works with. What is worn and the composing
 * itself come from `SoulSeal`, while grades and attribute lines come from `SoulSealCps`. Answers
 * return as events, which `command` passes on to inherited handlers.
 */
import { GradeUtils } from '#data/GradeUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import type { Equip } from '#player/items/index';
import { ItemView } from '#ui/ItemView';
import { ComposePage, type ComposeRow } from '../compose/ComposePage';
import { ComposePieceItem } from '../compose/ComposePieceItem';
import { Red, SoulSeal } from './SoulSeal';
import type { SoulSealCpsSlotInfo } from './SoulSealCps';
import { SoulSealCps } from './SoulSealCps';
import type { SoulCpsSpecialPropItemSkin } from './skins';

/** ID of the message that shows the grade for the special attributes. */
const CONDITION = 118_029;

export class SoulCpsSlotItem extends ComposePieceItem {
  protected override wornIn(slotId: number): Equip | undefined {
    return SoulSeal.in?.getSlotInfoById(slotId)?.soulSealEquip;
  }
}

export interface SoulCpsSpecialPropItem extends PartsOf<typeof SoulCpsSpecialPropItemSkin> {}

/** Line with the special attributes of a grade. */
export class SoulCpsSpecialPropItem extends ItemView<SoulSealCpsSlotInfo | undefined> {
  static override skin = 'SoulCpsSpecialPropItemSkin';

  override update(): void {
    const { data: slot } = this;
    if (!slot) return;
    const { isActive, propName, spStr, grade } = slot;
    const runs = StringUtils.textToRichText(spStr);
    this.typeTxt.text = propName;
    // For an inactive grade only the text of each run is kept, so formatting from `spStr` can't
    // override the look of `gray_state`.
    this.descTxt.runs = isActive ? runs : runs.map(({ text }) => ({ text }));
    const gradeText = Msg.getPHE('common_grade_desc_2', GradeUtils.toGradeUpper(grade));
    this.conditionTxt.text = Msg.getPHE(CONDITION, gradeText);
    this.currentState = isActive ? 'normal_state' : 'gray_state';
  }
}

export class SoulCpsView extends ComposePage<SoulSealCpsSlotInfo> {
  static override skin = 'SoulCpsViewSkin';
  override commands = [Events.itemsChanged, Events.sealComposed, Events.sealWorn];
  protected override readonly gleamOffset = 11;
  /**
   * The callbacks read `in` at each call instead of keeping the services. As long as a service
   * doesn't exist, they yield undefined or, for `linesOf`, an empty list.
   */
  protected override readonly row: ComposeRow<SoulSealCpsSlotInfo> = {
    grades: () => SoulSealCps.in?.grades,
    lowestWorn: () => SoulSeal.in?.minEquiped,
    red: Red.COMPOSE,
    linesOf: ({ slotId, awardLv }) => SoulSealCps.in?.getTempSlotInfoArr(slotId, awardLv) ?? [],
    compose: (slotId, grade) => SoulSeal.in?.compose(slotId, grade),
  };

  protected override initUI(): void {
    this.itemList.itemRenderer = 'SoulCpsSlotItem';
    this.propList.itemRenderer = 'SoulCpsSpecialPropItem';
  }

  /**
   * Only `itemsChanged` carries item IDs. Both seal events carry a slot ID and share the other
   * branch, so a code added to `commands` would also end up there.
   */
  override command(...[code, event]: Heard<this>): void {
    if (code === Events.itemsChanged) this.onItems(event.itemIds);
    else this.onComposed(event);
  }
}

// The names must match the `itemRenderer` strings in `initUI`.
classes.register('SoulCpsSlotItem', SoulCpsSlotItem);
classes.register('SoulCpsSpecialPropItem', SoulCpsSpecialPropItem);
classes.register('SoulCpsView', SoulCpsView);
