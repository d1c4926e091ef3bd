import { ConstD } from '#data/ConstD';
import type { PropStep } from '#data/PropUtils';
import type { Component } from '#platform/kit/Component';
import type { PartsOf } from '#platform/kit/skin';
import type { StackViewBase } from '#ui/StackViewBase';
import { styled } from '../attributes/styled';
import { FigureSlot } from '../FigureSlot';
import { show } from '../show';
import type { ExteriorPageSkin } from './skins';

/** Style of the attributes in `PropStyleFormAndStroke`. */
const STYLE = 53;

interface Cost {
  readonly id: number;
  readonly num: number;
}

export interface Exterior {
  readonly id: number;
  readonly name: string;
  readonly quality: number;
  readonly isActive: boolean;
  readonly isFull: boolean;
  readonly levelText: string;
  readonly partName: string;
  /** Power of the current level. */
  readonly ability: number;
  /** Power that the next level adds. */
  readonly addAbility: number;
  readonly showAtt: readonly PropStep[];
}

/** Exteriors of one owner, such as the player's avatar, and the actions that are possible with them. */
export interface ExteriorRow<E extends Exterior> {
  /** Exteriors in the order of the list. */
  readonly all: () => readonly E[];
  readonly wornId: () => number;
  /**
   * Returns the name of the figure that wears an exterior. With 0, returns the figure without any exterior.
   */
  readonly figureWith?: (exteriorId: number) => string | undefined;
  /**
   * Draws the figure with the exterior that the player is previewing, or without a preview if the ID is 0.
   * Replaces `figureWith`.
   */
  readonly draw?: (triedId: number) => void;
  readonly activation: (exterior: E) => Cost & { readonly power: number };
  readonly levelCost: (exterior: E) => Cost;
  /** Code and indices of the red point on the buttons for activating and upgrading. */
  readonly red: (exterior: E) => readonly [code: number, ...keys: number[]];
  readonly activate: (exterior: E) => unknown;
  readonly strengthen: (exterior: E) => unknown;
  /** Opens a window with the sum of the attributes that all exteriors give. */
  readonly openDetails: () => unknown;
  /** Shows the parts of the page that only exist for this kind of exterior. */
  readonly showMore?: (exterior: E) => void;
}

type Bound = Pick<StackViewBase, 'isReady' | 'addL' | 'onTap' | 'bindItem' | 'updateImage'>;
/** Page or window that shows the exteriors. The two buttons for the preview are optional. */
interface ExteriorHost extends Bound, Omit<PartsOf<typeof ExteriorPageSkin>, 'previewBtn' | 'cancelPreBtn'> {
  currentState: string | undefined;
  readonly previewBtn?: Component;
  readonly cancelPreBtn?: Component;
}

/**
 * Controls a page on which the player activates, upgrades, wears and previews exteriors. The page calls
 * `open` in `addUI`, `show` in `update`, `refresh` after a change of an exterior, and `close` in `removeUI`.
 */
export class ExteriorBoard<E extends Exterior> {
  readonly #figure = new FigureSlot();
  #triedId = 0;

  constructor(
    private readonly host: ExteriorHost,
    private readonly row: ExteriorRow<E>,
  ) {}

  get selected(): E | undefined {
    return this.host.itemList.selectedItem as E | undefined;
  }

  open(): void {
    const { host, row } = this;
    this.#toTop();
    host.addL(host.itemList, 'change', () => this.#showSelected());
    this.#onTap(host.activationBtn, row.activate);
    this.#onTap(host.strengthenBtn, row.strengthen);
    host.onTap(host.lookBtn, row.openDetails);
    host.addL(host.previewBtn, 'tap', () => this.#tryOn(this.selected?.id ?? 0));
    host.addL(host.cancelPreBtn, 'tap', () => this.#tryOn(0));
  }

  #toTop(triedId = 0): void {
    this.host.itemList.selectedIndex = 0;
    this.host.itemList.scrollV = 0;
    this.#triedId = triedId;
  }

  /**
   * Called when the page shows the exteriors of another owner. Selects the first exterior, and previews the
   * exterior `triedId`.
   */
  turn(triedId: number): void {
    this.#toTop(triedId);
    this.show();
  }

  #onTap(button: Component, action: (exterior: E) => unknown): void {
    this.host.onTap(button, () => {
      if (this.selected) action(this.selected);
    });
  }

  /** Shows the exteriors. The selection stays on the exterior `keptId`, or at the same place if the ID is 0. */
  show(keptId = 0): void {
    const { host } = this;
    if (!host.isReady) return;
    host.updateImage(host.bgImg, ConstD.getCommonImg('co_bg_1'));
    const all = [...this.row.all()];
    host.itemList.collection = all;
    const place = all.findIndex(({ id }) => id === keptId);
    if (place >= 0) host.itemList.selectedIndex = place;
    this.#showSelected();
  }

  /**
   * Shows the exteriors again after a change. The selection stays on the same exterior, even if the order has
   * changed.
   */
  refresh(): void {
    this.show(this.selected?.id);
  }

  #showSelected(): void {
    const { host, row, selected } = this;
    if (!selected) {
      host.currentState = 'none';
      host.propList.collection = [];
      this.#showFigure();
      return;
    }
    const { isActive, isFull, quality, showAtt } = selected;
    const [code, ...keys] = row.red(selected);
    host.bindItem(host.activationBtn, code, keys);
    host.bindItem(host.strengthenBtn, code, keys);
    const activeState = isFull ? 'full_lv' : 'normal';
    host.currentState = isActive ? activeState : 'not_activation';
    host.propList.collection = styled(showAtt, STYLE);
    host.powerNumView.text = Math.round(selected.ability);
    host.qualityImg.source = ConstD.getQualityWordUrl(quality);
    host.levelText.text = selected.levelText;
    host.showNameTxt.text = selected.name;

    const activation = row.activation(selected);
    host.partName.text = selected.partName;
    show(host.partTitle, !!selected.partName);
    host.addNumTxt.text = Math.round(isActive ? selected.addAbility : activation.power);
    const [view, cost] = isActive ? [host.costView, row.levelCost(selected)] : [host.itemCost, activation];
    view.itemId_1 = cost.id;
    view.costNum_1 = cost.num;
    row.showMore?.(selected);
    this.#showFigure();
  }

  #tryOn(exteriorId: number): void {
    this.#triedId = exteriorId;
    this.#showFigure();
  }

  #showFigure(): void {
    const { host, row, selected } = this;
    row.draw?.(this.#triedId);
    // If there is no figure for the exterior, the previous figure stays visible.
    const look = row.figureWith?.(this.#triedId || row.wornId());
    if (look) this.#figure.show(host.rolePic, look);
    const canTry = !!selected && !selected.isActive;
    const isTried = selected?.id === this.#triedId;
    if (host.previewBtn) host.previewBtn.visible = canTry && !isTried;
    if (host.cancelPreBtn) host.cancelPreBtn.visible = canTry && isTried;
  }

  /**
   * Called when an exterior was activated or put on, or with 0 when one was taken off. If the player did this on this page,
   * scrolls to the exterior, unless the player has selected another one in the meantime.
   */
  onWon(owner: { curExteriorId: number } | undefined, exteriorId: number): void {
    const askedId = owner?.curExteriorId;
    if (owner && askedId === exteriorId) owner.curExteriorId = 0;
    // If the selected exterior was taken off, the next one takes its place.
    const isTakenOff = !exteriorId && askedId === this.selected?.id;
    this.show(isTakenOff ? 0 : this.selected?.id);
    if (askedId !== exteriorId || exteriorId !== this.selected?.id) return;
    const { itemList: list, scroll } = this.host;
    const { contentHeight, elementCount: count } = list;
    const gap = (list.layout as { gap?: number } | undefined)?.gap ?? 0;
    const rowHeight = (contentHeight - (count - 1) * gap) / count || 0;
    const end = Math.max(0, contentHeight - scroll.height);
    list.scrollV = Math.min(list.selectedIndex * (rowHeight + gap), end);
  }

  /** Called when the player has put on another exterior. Ends the preview. */
  onWorn(): void {
    if (this.host.isReady) this.#tryOn(0);
  }

  close(): void {
    this.#figure.dispose();
  }
}
