import { classes } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import type { DisplayEvent, TouchEvent } from '#platform/engine/events';
import type { Stage } from '#platform/engine/Stage';
import type { Button } from '#platform/kit/Button';
import type { Group } from '#platform/kit/Group';
import { type ItemTap, List } from '#platform/kit/List';
import { ListCollection } from '#platform/kit/ListCollection';
import { Scroller } from '#platform/kit/Scroller';
import { DropDownListRender, rowText } from './DropDownListRender';

/**
 * Connects a button with a group that contains a list. A tap on the button shows the group. The next tap
 * outside the group, on a row or on the button hides the group.
 */
export class DropDownConnector {
  private readonly list: List | undefined;
  private readonly listColl = new ListCollection();
  private _isShow = true;
  private _selectedHandler: Handler | undefined;
  private _selectedObj: unknown;
  #stage: Stage | undefined;

  constructor(
    private readonly dropDownGroup: Group,
    private readonly dropDownBtn: Button,
    itemRendererSkinName = '',
  ) {
    this.list = listIn(dropDownGroup);
    if (!this.list) return;
    this.list.itemRenderer = DropDownListRender;
    this.list.itemRendererSkinName = itemRendererSkinName;
    this.list.collection = this.listColl;
  }

  /** Sets the handler that is called with the record of the selected row. */
  setSelectChange(handler: Handler, thisObject?: unknown): this {
    this._selectedHandler = handler;
    this._selectedObj = thisObject;
    return this;
  }

  /** Adds the listeners. Must be called when the group is on the stage. */
  addEvt(): void {
    this.removeEvt();
    this.#stage = this.dropDownGroup.stage;
    this.#stage?.addListener('tap', this.#onTap, this);
    this.list?.addListener('itemTap', this.#onRow, this);
  }

  removeEvt(): void {
    this.show(false);
    this.#stage?.removeListener('tap', this.#onTap, this);
    this.list?.removeListener('itemTap', this.#onRow, this);
    this.#stage = undefined;
  }

  set dataSource(rows: readonly unknown[] | undefined) {
    this.listColl.replaceAll(rows);
  }

  /** Unused in this project, but kept for extensions. */
  get selectedIndex(): number {
    return this.list?.selectedIndex ?? -1;
  }
  set selectedIndex(index: number) {
    if (this.list) this.list.selectedIndex = index;
  }

  /** Unused in this project, but kept for extensions. */
  get selectedItem(): any {
    return this.list?.selectedItem;
  }

  /** Unused in this project, but kept for extensions. */
  dispose(): void {
    this.removeEvt();
    this._selectedHandler = this._selectedObj = undefined;
    this.listColl.replaceAll();
    if (this.list?.collection === this.listColl) this.list.collection = undefined;
  }

  #onTap({ target }: TouchEvent): void {
    if (target === this.dropDownBtn) this.show(!this._isShow);
    else if (target !== this.dropDownGroup) this.show(false);
  }

  #onRow({ data: { item } }: DisplayEvent<ItemTap>): void {
    this.dropDownBtn.label = rowText(item);
    this._selectedHandler?.call(this._selectedObj, item);
    this.show(false);
  }

  private show(isShow: boolean): void {
    if (isShow === this._isShow) return;
    this._isShow = this.dropDownGroup.visible = isShow;
  }
}

/** Returns the child named "list", otherwise any list, otherwise the content of the last scroller. */
function listIn(group: Group): List | undefined {
  const named = group.childNamed('list');
  if (named instanceof List) return named;
  const list = group.children.find(child => child instanceof List);
  const scroller = group.children.findLast(child => child instanceof Scroller);
  return list ?? (scroller?.viewport as List | undefined);
}

classes.register('com.DropDownConnector', DropDownConnector);
