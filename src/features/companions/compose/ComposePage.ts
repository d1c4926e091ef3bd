import { ConstD } from '#data/ConstD';
import { pauseTaps } from '#platform/core/remote/answers';
import { Group } from '#platform/kit/Group';
import type { ItemRenderer } from '#platform/kit/ItemRenderer';
import type { PartsOf } from '#platform/kit/skin';
import type { Equip } from '#player/items/index';
import { StackViewBase } from '#ui/StackViewBase';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { ComposeGrades } from './ComposeGrades';
import type { ComposeSlot } from './ComposeSlot';
import type { ComposePageSkin } from './skins';

const EFFECT = 'lingbaohecheng';
/** Grade that is selected if the player wears no equipment. */
const FIRST_GRADE = 2;

/** Properties in which the subclasses of `ComposePage` differ. */
export interface ComposeRow<S extends ComposeSlot> {
  readonly grades: () => ComposeGrades<S> | undefined;
  /** Returns the worn piece of equipment with the lowest grade. */
  readonly lowestWorn: () => Equip | undefined;
  /** Code of the red point on `composeBtn`. */
  readonly red: number;
  /** Returns the special attributes of the composed equipment at each grade. */
  readonly linesOf: (slot: S, target: Equip) => readonly ComposeSlot[];
  readonly compose: (slotId: number, grade: number) => unknown;
}

// biome-ignore lint/correctness/noUnusedVariables: both declarations must have the same parameters
export interface ComposePage<S extends ComposeSlot> extends PartsOf<typeof ComposePageSkin> {}

/** Page on which the player composes several pieces of equipment into one of the next grade. */
export abstract class ComposePage<S extends ComposeSlot> extends StackViewBase {
  protected abstract readonly row: ComposeRow<S>;
  /** Horizontal offset in pixels of the effect `#gleam` from the centre of the attribute row that it highlights. */
  protected readonly gleamOffset: number = 0;
  readonly #flash = new EffectSlot();
  readonly #gleam = new EffectSlot();
  #gleamHolder: Group | undefined;

  protected get slot(): S | undefined {
    return this.slotList.selectedItem as S | undefined;
  }
  get #target(): Equip | undefined {
    return this.singleItemView.data as Equip | undefined;
  }

  protected override addUI(): void {
    super.addUI();
    this.gradeList.selectedIndex = this.slotList.selectedIndex = -1;
    this.onTap(this.composeBtn, () => {
      const target = this.#target;
      if (!target) return;
      pauseTaps();
      this.row.compose(target.slotId, target.equipLv);
    });
    this.onProperty(this.gradeList, 'selectedIndex', () => this.#showGrade());
    this.onProperty(this.slotList, 'selectedIndex', () => this.#showSlot());
    this.onProperty(this.propList, 'contentHeight', () => this.later(this.#scrollLines));
  }

  override update(): void {
    const grades = this.row.grades();
    if (!grades) return;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_1'));
    const offered = grades.gradeInfoArrInCpsView;
    this.gradeList.collection = [...offered];
    const worn = this.row.lowestWorn();
    const grade = worn ? Math.min(worn.equipLv + 1, grades.getMaxGradeBySlotId(worn.slotId)) : FIRST_GRADE;
    const place = Math.max(
      0,
      offered.findIndex(each => each.grade === grade),
    );
    if (this.gradeList.selectedIndex === place) this.#showGrade();
    else this.gradeList.selectedIndex = place;
  }

  #showGrade(): void {
    const grade = this.row.grades()?.gradeInfoArrInCpsView[this.gradeList.selectedIndex];
    if (!grade) return;
    const place = Math.max(0, this.slotList.selectedIndex);
    this.slotList.collection = [...grade.slotInfoArr];
    if (this.slotList.selectedIndex === place) this.#showSlot();
    else this.slotList.selectedIndex = place;
  }

  #showSlot(): void {
    const { slot } = this;
    const target = slot?.targetItem as Equip | undefined;
    if (!slot || !target) return;
    this.bindItem(this.composeBtn, this.row.red, [slot.grade, slot.slotId]);
    this.itemList.collection = slot.costItemArr;
    this.singleItemView.data = target;
    this.itemNameTxt.text = target.name;
    this.propList.collection = [...this.row.linesOf(slot, target)];
    this.#scrollLines();
  }

  /**
   * Scrolls the list of special attributes, so that the row of the grade after the selected one is at the lower edge.
   */
  #scrollLines(): void {
    const { slot, propScroller, propList } = this;
    const grades = this.row.grades();
    if (!slot || !grades) return;
    propScroller.stopScroll();
    const next = Math.min(slot.grade + 1, grades.getMaxGradeBySlotId(slot.slotId));
    const line = propList.rendererAt(next - 1);
    propList.scrollV = line ? Math.max(0, line.y + line.height - propScroller.height) : 0;
  }

  protected onSlot(slotId: number): void {
    if (this.isReady && this.slot?.slotId === slotId) this.#showSlot();
  }

  protected onItems(itemIds: readonly number[] = []): void {
    const { slot, itemList } = this;
    if (this.isReady && slot && itemIds.includes(slot.synthesizingItem)) itemList.collection?.refresh();
  }

  protected onComposed(slotId: number): void {
    const { slot } = this;
    if (!this.isReady || slot?.slotId !== slotId) return;
    const folder = ConstD.getUIEffect(`${EFFECT}/`);
    this.#flash.playOnce(this.effectContainer1, folder, `${EFFECT}_zb`);
    this.#showSlot();
    const line = this.propList.rendererAt(Math.max(0, slot.grade - 1));
    if (line) this.#gleam.playOnce(this.#holderIn(line), folder, `${EFFECT}_zt`);
  }

  #holderIn(line: ItemRenderer): Group {
    this.#dropHolder();
    const holder = new Group();
    holder.name = 'effectContainer2';
    holder.width = 0;
    holder.height = 0;
    // Position and scale fit the effect to the row.
    holder.bottom = 11;
    holder.horizontalCenter = this.gleamOffset;
    holder.scaleX = 1.18;
    line.addChild(holder);
    this.#gleamHolder = holder;
    return holder;
  }
  #dropHolder(): void {
    this.#gleam.dispose();
    this.#gleamHolder?.parent?.removeChild(this.#gleamHolder);
    this.#gleamHolder = undefined;
  }

  protected override onHide(): void {
    this.#flash.dispose();
    this.#dropHolder();
  }
}
