import { classes } from '../core/classes';
import { GameLog } from '../core/log';
import { DisplayContainer } from '../engine/DisplayContainer';
import { autoLayout } from './autoLayout';
import { Image } from './Image';
import { FreeLayout } from './layout/FreeLayout';
import { type Cell, cellOf, type Layout } from './layout/Layout';
import { isLayoutItem, type Size } from './layout/LayoutItem';
import { validateLayout } from './layout/layoutQueue';
import { SkinLayout } from './layout/SkinLayout';
import { layoutable } from './layoutable';
import {
  type BoxSpec,
  findSkin,
  type LayoutSpec,
  type PartSpec,
  type PartSpecs,
  type SkinSpec,
} from './skin';
import { displays, states } from './validation';

const free = new FreeLayout();

/** A part of the skin that stands now, and where it belongs when a state brings it back. */
interface Slot {
  readonly name: string;
  readonly part: Component;
  readonly holder: Component;
}

/**
 * A control: lays its children out and takes its looks from a skin. The skin's parts become members of this
 * object, under their names.
 */
export class Component extends layoutable(DisplayContainer) {
  /** Name of the skin that objects of this class start with. */
  static skin = '';

  #arrangement: Layout = free;
  #wantedSkin = (this.constructor as typeof Component).skin;
  #skin: SkinSpec | undefined = undefined;
  #slots: Slot[] = [];
  #state = '';
  #shownState = '';
  /** What the shown state has overwritten, to be put back. */
  #overwritten: [object: any, key: string, value: unknown][] = [];
  /** The size that the content takes up, which may be more than the control's own. */
  protected arranged: Size = { width: 0, height: 0 };

  /** As it was last laid out. */
  get contentSize(): Readonly<Size> {
    return this.arranged;
  }

  get layout(): Layout {
    return this.#arrangement;
  }
  set layout(value: Layout | undefined) {
    this.#arrangement = value ?? free;
    this.invalidateLayout();
  }

  // Skin

  /** The skin is built from the last name set; on a control that shows one already, at once. */
  get skinName(): string {
    return this.#wantedSkin;
  }
  set skinName(value: string) {
    if (value === this.#wantedSkin) return;
    this.#wantedSkin = value;
    if (this.#skin || this.stage) this.buildSkin();
  }

  /** Makes the parts if they are still missing; entering the stage does so too. */
  buildSkin(): void {
    const skin = this.#wantedSkin ? findSkin(this.#wantedSkin) : this.defaultSkin();
    if (skin === this.#skin) return;
    const replaced = this.#skin !== undefined;
    this.#dropSkin();
    this.#skin = skin;
    if (!skin) {
      if (this.#wantedSkin) GameLog.warning(`No skin ${this.#wantedSkin} for ${classes.nameOf(this)}`);
      return;
    }
    const { parts, layout = autoLayout(parts), frame, ...size } = this.laidOut(skin);
    this.#declareSize(size);
    this.#makeParts(parts, this, { box: 'layers', items: [layout], frame });
    this.#showState();
    this.childrenCreated();
    if (replaced) this.dispatch('skinChanged');
  }

  /** The skin of a control that is given none by name. */
  protected defaultSkin(): SkinSpec | undefined {
    return undefined;
  }

  /** For kinds of controls that know how their parts stand when the skin doesn't say it. */
  protected laidOut(skin: SkinSpec): SkinSpec {
    return skin;
  }

  get hasSkin(): boolean {
    return this.#skin !== undefined;
  }

  /** Once the parts exist, also after a change of skin. */
  protected childrenCreated(): void {}

  protected partAdded(_name: string, _part: Component): void {}

  protected partRemoved(_name: string, _part: Component): void {}

  #declareSize({ width, height }: Pick<SkinSpec, 'width' | 'height'>): void {
    if (width !== undefined && Number.isNaN(this.ownWidth)) this.width = width;
    if (height !== undefined && Number.isNaN(this.ownHeight)) this.height = height;
  }

  #makeParts(specs: PartSpecs, holder: Component, layout: LayoutSpec): void {
    holder.layout = new SkinLayout(layout, box => holder.#addFrame(box));
    for (const [name, spec] of Object.entries(specs)) {
      const part = makePart(spec);
      if (!part) continue;
      part.name = name;
      holder.adopt(part);
      this.#slots.push({ name, part, holder });
      (this as any)[name] = part;
      if (spec.parts && Object.keys(spec.parts).length) {
        this.#makeParts(spec.parts, part, spec.layout ?? autoLayout(spec.parts));
      }
      this.partAdded(name, part);
    }
  }

  /** Where a part of the skin goes that stands inside this control. */
  protected adopt(part: Component): void {
    this.addChild(part);
  }

  #addFrame({ frame }: BoxSpec): Image {
    const image = new Image();
    image.frame = frame;
    image.touchEnabled = false;
    image.name = 'frame';
    this.addChildAt(image, this.children.filter(child => child.name === 'frame').length);
    return image;
  }

  #dropSkin(): void {
    if (!this.#skin) return;
    this.#restoreOverwritten();
    for (const { name, part } of this.#slots) {
      part.parent?.removeChild(part);
      if ((this as any)[name] === part) (this as any)[name] = undefined;
      this.partRemoved(name, part);
    }
    for (const child of [...this.children]) if (child.name === 'frame') this.removeChild(child);
    this.#slots = [];
    this.#shownState = '';
  }

  // State

  /** A free text such as "full_lv" or "1.5"; the empty one is the look without any. A state that the skin lacks changes nothing. */
  get currentState(): string {
    return this.#state;
  }
  set currentState(value: string | undefined) {
    this.#state = value ?? '';
    this.#showState();
  }

  hasState(name: string): boolean {
    return this.#skin?.states?.[name] !== undefined;
  }

  /** Asks for `getCurrentState()`, which then runs once, before drawing. */
  invalidateState(): void {
    states.add(this);
  }

  protected getCurrentState(): string {
    return this.#state;
  }

  /** Whether the parts exist that a state speaks of. */
  get isReady(): boolean {
    return this.#skin !== undefined;
  }

  commitState(): void {
    if (this.isReady) this.currentState = this.getCurrentState();
  }

  #showState(): void {
    if (!this.#skin || this.#state === this.#shownState) return;
    const spec = this.#skin.states?.[this.#state];
    if (!spec && this.#state !== '') return;
    this.#shownState = this.#state;
    this.#restoreOverwritten();
    for (const [index, { name, part, holder }] of this.#slots.entries()) {
      const shown = !spec?.without?.includes(name);
      if (!shown) part.parent?.removeChild(part);
      else if (!part.parent) holder.addChildAt(part, this.#indexFor(index));
    }
    for (const [name, values] of Object.entries(spec?.set ?? {})) {
      const part = (this as any)[name];
      if (!part) continue;
      for (const [key, value] of Object.entries(values!)) {
        this.#overwritten.push([part, key, part[key]]);
        part[key] = value;
      }
    }
  }

  /** Behind the nearest part before it that shows. */
  #indexFor(index: number): number {
    const { holder } = this.#slots[index];
    for (let before = index - 1; before >= 0; before--) {
      const { part } = this.#slots[before];
      if (part.parent === holder) return holder.indexOfChild(part) + 1;
    }
    return holder.children.filter(child => child.name === 'frame').length;
  }

  #restoreOverwritten(): void {
    for (const [object, key, value] of this.#overwritten.reverse()) object[key] = value;
    this.#overwritten = [];
  }

  // Layout and drawing

  /** State and layout at once, for code that measures right after. */
  validateNow(): void {
    this.buildSkin();
    if (states.take(this)) this.commitState();
    validateLayout();
    if (displays.take(this)) this.updateDisplay();
  }

  /** Asks for one `updateDisplay()`, after the layout. */
  invalidateDisplay(): void {
    displays.add(this);
  }

  updateDisplay(): void {}

  protected override onAddedToStage(): void {
    this.buildSkin();
  }

  protected override measure(): Size {
    return this.#arrangement.measure(this.cells());
  }

  protected override resized(width: number, height: number): void {
    const cells = this.cells();
    this.arranged = this.#arrangement.arrange(cells, width, height);
    for (const cell of cells) cell.item!.place(cell.x, cell.y, cell.givenWidth, cell.givenHeight);
    // What takes no room still goes by its own constraints: markers, covers.
    for (const child of this.children) {
      if (!isLayoutItem(child) || child.inLayout) continue;
      const cell = cellOf(child);
      free.arrange([cell], width, height);
      child.place(cell.x, cell.y, cell.givenWidth, cell.givenHeight);
    }
  }

  protected cells(): Cell[] {
    const cells: Cell[] = [];
    for (const child of this.children) if (isLayoutItem(child) && child.inLayout) cells.push(cellOf(child));
    return cells;
  }

  protected override childArrived(child: any): void {
    // First, since the child may read a size as it arrives: that pass would place it without measuring it.
    this.invalidateLayout();
    super.childArrived(child);
  }

  protected override childLeft(child: any): void {
    super.childLeft(child);
    // Its own pending layout was to be run from up here.
    if (isLayoutItem(child) && child.layoutDirty) {
      child.layoutDirty = false;
      (child as Component).invalidateLayout();
    }
    this.invalidateLayout();
  }
}

/** Makes what a part spec describes. A part without a class is left out: tests load only what they need. */
export function makePart(spec: PartSpec): Component | undefined {
  const type = classes.find<new () => Component>(spec.type);
  if (!type) {
    GameLog.debug(`No class ${spec.type} for a skin's part`);
    return undefined;
  }
  const part = new type();
  Object.assign(part, spec.props);
  part.buildSkin?.();
  return part;
}
