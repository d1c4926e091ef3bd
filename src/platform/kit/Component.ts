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
import { displayRequests, stateRequests } from './validation';

const free = new FreeLayout();

/** A part of the current skin, and the component to which it is added. */
interface Slot {
  readonly name: string;
  readonly part: Component;
  readonly holder: Component;
}

/**
 * Base class of all components with children. The layout places the children. Each part of the skin can be read as a
 * member that has the name of the part.
 */
export class Component extends layoutable(DisplayContainer) {
  /** Name of the default skin of this class. */
  static skin = '';

  #layout: Layout = free;
  #skinName = (this.constructor as typeof Component).skin;
  #skin: SkinSpec | undefined;
  #slots: Slot[] = [];
  #state = '';
  #shownState = '';
  /** Original values of properties that the current state has changed. */
  #overwritten: [object: any, key: string, value: unknown][] = [];
  /** Size of the content, which can be larger than the component. */
  protected arranged: Size = { width: 0, height: 0 };

  /** Size of the content after the last layout. */
  get contentSize(): Readonly<Size> {
    return this.arranged;
  }

  get layout(): Layout {
    return this.#layout;
  }
  set layout(value: Layout | undefined) {
    this.#layout = value ?? free;
    this.invalidateLayout();
  }

  // ---- Skin and states

  /** Name of the skin. A change takes effect immediately if the component is on the stage or has a skin. */
  get skinName(): string {
    return this.#skinName;
  }
  set skinName(value: string) {
    if (value === this.#skinName) return;
    this.#skinName = value;
    if (this.#skin || this.stage) this.buildSkin();
  }

  /**
   * Creates the parts of the skin if they don't exist yet. Called automatically when the component is added
   * to the stage.
   */
  buildSkin(): void {
    const skin = this.#skinName ? findSkin(this.#skinName) : this.defaultSkin();
    if (skin === this.#skin) return;
    const replaced = this.#skin !== undefined;
    this.#dropSkin();
    this.#skin = skin;
    if (!skin) {
      if (this.#skinName)
        GameLog.warning(`${classes.nameOf(this)} uses the skin ${this.#skinName}, which isn't registered`);
      return;
    }
    const { parts, layout = autoLayout(parts), frame, ...size } = this.laidOut(skin);
    this.#declareSize(size);
    this.#makeParts(parts, this, { box: 'layers', items: [layout], frame });
    this.#showState();
    this.childrenCreated();
    if (replaced) this.dispatch('skinChanged');
  }

  /** Returns the skin for components without a skin name. */
  protected defaultSkin(): SkinSpec | undefined {
    return undefined;
  }

  /** Returns the skin to use. Subclasses can add a layout to a skin that has none. */
  protected laidOut(skin: SkinSpec): SkinSpec {
    return skin;
  }

  /** True if the parts of the skin have been created. */
  get hasSkin(): boolean {
    return this.#skin !== undefined;
  }

  /** Called when the parts have been created, also after a change of the skin. */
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

  /** Adds a part of the skin to this component. */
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

  /**
   * Name of the state, for example "full_lv" or "1.5". The empty string is the normal state. States that the skin
   * doesn't contain have no effect.
   */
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

  /** Requests a call of `getCurrentState()` before the next frame is drawn. */
  invalidateState(): void {
    stateRequests.add(this);
  }

  /** Returns the state to show. */
  protected getCurrentState(): string {
    return this.#state;
  }

  /** True if the component can show data. Subclasses can have further conditions than `hasSkin`. */
  get isReady(): boolean {
    return this.hasSkin;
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
      const { parent } = part;
      if (shown === !!parent) continue;
      if (parent) parent.removeChild(part);
      else holder.addChildAt(part, this.#indexFor(index));
    }
    for (const [name, values] of Object.entries(spec?.set ?? {})) {
      const part = (this as any)[name];
      if (!part) continue;
      for (const [key, value] of Object.entries(values!)) {
        if (key === 'style') this.#keepFormat(part);
        this.#overwritten.push([part, key, part[key]]);
        part[key] = value;
      }
    }
  }

  /** Stores the font size and similar values of a label, because a change of its style resets them. */
  #keepFormat(part: any): void {
    if (typeof part.format !== 'object') return;
    const { textColor: _, ...format } = part.format;
    for (const [key, value] of Object.entries(format)) this.#overwritten.push([part, key, value]);
  }

  /**
   * Returns the child index for a part that is shown again. This part follows the previous visible part of the skin.
   */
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

  // ---- Layout and drawing

  /** Updates the state and the layout immediately, so that sizes can be read. */
  validateNow(): void {
    this.buildSkin();
    if (stateRequests.take(this)) this.commitState();
    validateLayout();
    if (displayRequests.take(this)) this.updateDisplay();
  }

  /** Requests a call of `updateDisplay()` after the next layout. */
  invalidateDisplay(): void {
    displayRequests.add(this);
  }

  /** Updates the drawing. Overridden by subclasses. */
  updateDisplay(): void {}

  protected override onAddedToStage(): void {
    this.buildSkin();
  }

  protected override measure(): Size {
    return this.#layout.measure(this.cells());
  }

  protected override resized(width: number, height: number): void {
    const cells = this.cells();
    this.arranged = this.#layout.arrange(cells, width, height);
    for (const cell of cells) cell.item!.place(cell.x, cell.y, cell.givenWidth, cell.givenHeight);
    // Children that are not in the layout, such as red points and covers, are placed by their own constraints.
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

  /** True if children that are added later than this component ignore touches for a moment. */
  protected get pausesNewChildren(): boolean {
    return true;
  }

  protected override childArrived(child: any): void {
    // Marks the layout as changed before the child is added, because the child may read its own size in the following
    // call.
    this.invalidateLayout();
    if (this.isNoticed && !child.stage && this.pausesNewChildren) child.noteVisible?.(true);
    super.childArrived(child);
  }

  protected override childLeft(child: any): void {
    super.childLeft(child);
    child.noteVisible?.(false);
    // This component no longer updates the child, so the child has to request its own layout.
    if (isLayoutItem(child) && child.layoutDirty) {
      child.layoutDirty = false;
      (child as Component).invalidateLayout();
    }
    this.invalidateLayout();
  }
}

/** Creates a part of a skin. Returns undefined if its class isn't registered, which happens in tests. */
export function makePart(spec: PartSpec): Component | undefined {
  const type = classes.find<new () => Component>(spec.type);
  if (!type) {
    GameLog.debug(`A part of a skin has the class ${spec.type}, which isn't registered`);
    return undefined;
  }
  const part = new type();
  Object.assign(part, spec.props);
  // Images and labels have no skin.
  part.buildSkin?.();
  return part;
}
