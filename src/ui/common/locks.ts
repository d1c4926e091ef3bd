import { FiltersUtils } from '#data/FiltersUtils';
import type { Handler } from '#platform/core/Listeners';
import { guarded } from '#platform/core/log';
import { Component } from '#platform/kit/Component';
import { follow, unfollow } from '../follow';

/** Invisible object over a locked control. A tap on it shows why the control is locked. */
class Cover extends Component {
  say: (() => unknown) | undefined;

  constructor(private readonly control: Component) {
    super();
    this.inLayout = false;
    this.addListener('tap', () => this.say?.());
    follow(control, this.align, this);
  }

  align(): void {
    const { parent } = this.control;
    if (this.parent !== parent) {
      this.removeFromParent();
      parent?.addChild(this);
    }
    // Reads the size before the position. Reading the size can update the layout, which can move the control.
    const { width, height, visible, x, y } = this.control;
    this.x = x;
    this.y = y;
    this.width = width;
    this.height = height;
    this.visible = visible;
  }

  end(): void {
    unfollow(this.control, this.align, this);
    this.removeFromParent();
  }
}

const covers = new WeakMap<Component, Cover>();

/** Locks a control, and by default greys it out. A tap on the control then calls `handler` with `tip`. */
export function setGrayBtnTip(
  control: Component,
  isGrey = true,
  clearWhenRemoved = false,
  tip = '',
  handler?: Handler | null,
  owner?: unknown,
): void {
  if (isGrey) control.filters = FiltersUtils.GRAY_FILTER;
  control.enabled = false;
  let cover = covers.get(control);
  if (!cover) {
    cover = new Cover(control);
    covers.set(control, cover);
  }
  cover.say = handler ? () => guarded(handler, owner, tip) : undefined;
  cover.align();
  if (clearWhenRemoved) control.addListener('removed', onRemoved);
}

function onRemoved({ target }: { target: unknown }): void {
  clearGrayBtnTip(target as Component);
}

export function clearGrayBtnTip(control: Component): void {
  enableBtn(control);
  covers.get(control)?.end();
  covers.delete(control);
  control.removeListener('removed', onRemoved);
}

export function disableBtn(control: Component): void {
  control.filters = FiltersUtils.GRAY_FILTER;
  control.enabled = false;
}

export function enableBtn(control: Component): void {
  control.filters = null;
  control.enabled = true;
}

export function setBtnEnabled(control: Component, isEnabled: boolean): void {
  if (isEnabled) enableBtn(control);
  else disableBtn(control);
}
