import { ConstD } from '#data/ConstD';
import type { PropStep } from '#data/PropUtils';
import type { Component } from '#platform/kit/Component';
import type { PartsOf } from '#platform/kit/skin';
import type { StackViewBase } from '#ui/StackViewBase';
import { styled } from '../attributes/styled';
import { FigureSlot } from '../FigureSlot';
import { show } from '../show';
import type { ExteriorPageSkin } from './skins';

const LINE = 53;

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
  /** Of the present level, and what the next one adds. */
  readonly ability: number;
  readonly addAbility: number;
  readonly showAtt: readonly PropStep[];
}

/** Whose exteriors they are, and what may be done with them. */
export interface ExteriorRow<E extends Exterior> {
  /** As the list shows them. */
  readonly all: () => readonly E[];
  readonly wornId: () => number;
  /** The figure in one of them; without an id as it is by itself. */
  readonly lookIn?: (exteriorId: number) => string | undefined;
  /** In place of that: draws the figure with what is tried on, or with nothing. */
  readonly draw?: (triedId: number) => void;
  readonly activation: (exterior: E) => Cost & { readonly power: number };
  readonly levelCost: (exterior: E) => Cost;
  /** Of both deeds, with its keys. */
  readonly red: (exterior: E) => readonly [code: number, ...keys: number[]];
  readonly activate: (exterior: E) => unknown;
  readonly strengthen: (exterior: E) => unknown;
  /** Tells what all of them give. */
  readonly look: () => unknown;
  /** What only this kind shows. */
  readonly showMore?: (exterior: E) => void;
}

type Bound = Pick<StackViewBase, 'isReady' | 'addL' | 'onTap' | 'bindItem' | 'updateImage'>;
/** A page or a window with these parts. Those whose figure can't try anything on lack the buttons for it. */
interface ExteriorHost extends Bound, Omit<PartsOf<typeof ExteriorPageSkin>, 'previewBtn' | 'cancelPreBtn'> {
  currentState: string | undefined;
  readonly previewBtn?: Component;
  readonly cancelPreBtn?: Component;
}

/**
 * Runs a page of exteriors: they are won, raised, worn, and tried on before they are won. Its host calls `open` from
 * `addUI`, `show` from `update`, `refresh` when a record has changed, and `close` from `removeUI`.
 */
export class ExteriorBoard<E extends Exterior> {
  readonly #figure = new FigureSlot();
  #triedId = 0;

  constructor(
    private readonly host: ExteriorHost,
    private readonly row: ExteriorRow<E>,
  ) {}

  get selected(): E | undefined {
    return this.host.exteriorList.selectedItem as E | undefined;
  }

  open(): void {
    const { host, row } = this;
    this.#toTop();
    host.addL(host.exteriorList, 'change', () => this.#showSelected());
    this.#onTap(host.activationBtn, row.activate);
    this.#onTap(host.strengthenBtn, row.strengthen);
    host.onTap(host.lookBtn, row.look);
    this.#onTap(host.previewBtn, ({ id }) => this.#tryOn(id));
    this.#onTap(host.cancelPreBtn, () => this.#tryOn(0));
  }

  #toTop(triedId = 0): void {
    this.host.exteriorList.selectedIndex = 0;
    this.host.exteriorList.scrollV = 0;
    this.#triedId = triedId;
  }

  /** Lists others, of which this one is tried on. */
  turn(triedId: number): void {
    this.#toTop(triedId);
    this.show();
  }

  #onTap(button: Component | undefined, deed: (exterior: E) => unknown): void {
    if (!button) return;
    this.host.onTap(button, () => this.selected && deed(this.selected));
  }

  show(): void {
    const { host } = this;
    if (!host.isReady) return;
    host.updateImage(host.bgImg, ConstD.getCommonImg('co_bg_1'));
    host.exteriorList.collection = [...this.row.all()];
    this.#showSelected();
  }

  /** The chosen one stays chosen, also when another one has been put on since and leads the list now. */
  refresh(): void {
    const place = this.row.all().findIndex(({ id }) => id === this.selected?.id);
    if (place >= 0) this.host.exteriorList.selectedIndex = place;
    this.show();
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
    host.currentState = isActive ? (isFull ? 'full_lv' : 'normal') : 'not_activation';
    host.propList.collection = styled(showAtt, LINE);
    host.powerNumView.text = Math.round(selected.ability);
    host.qualityImg.source = ConstD.getQualityWordUrl(quality);
    host.levelTxt.text = selected.levelText;
    host.nameTxt.text = selected.name;

    const activation = row.activation(selected);
    host.partTxt.text = selected.partName;
    show(host.partTitle, !!selected.partName);
    host.addNumTxt.text = `+${Math.round(isActive ? selected.addAbility : activation.power)}`;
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
    // What has no figure leaves the former one standing.
    const look = row.lookIn?.(this.#triedId || row.wornId());
    if (look) this.#figure.show(host.rolePic, look);
    const canTry = !!selected && !selected.isActive;
    const isTried = selected?.id === this.#triedId;
    if (host.previewBtn) host.previewBtn.visible = canTry && !isTried;
    if (host.cancelPreBtn) host.cancelPreBtn.visible = canTry && isTried;
  }

  /** One was won, and stands elsewhere now: if the player has asked for it here, it stays chosen and in sight. */
  onWon(owner: { curExteriorId: number } | undefined, exteriorId: number): void {
    const { exteriorList: list, exteriorScroller } = this.host;
    if (owner && owner.curExteriorId === exteriorId) {
      const all = this.row.all();
      const place = all.findIndex(({ id }) => id === exteriorId);
      owner.curExteriorId = 0;
      if (place >= 0) {
        list.selectedIndex = place;
        const { contentHeight } = list;
        const gap = (list.layout as { gap?: number } | undefined)?.gap ?? 0;
        const rowHeight = (contentHeight - (all.length - 1) * gap) / all.length || 0;
        const end = Math.max(0, contentHeight - exteriorScroller.height);
        list.scrollV = Math.min(place * (rowHeight + gap), end);
      }
    }
    this.show();
  }

  /** Another one is worn: the figure shows it. */
  onWorn(): void {
    if (this.host.isReady) this.#tryOn(0);
  }

  close(): void {
    this.#figure.dispose();
  }
}
