import * as Events from '#framework/events';
import { App, type AppEvents } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Component } from '#platform/kit/Component';
import { NewFunction } from './NewFunction';
import { NewFunctionHandler } from './NewFunctionHandler';

/** Connects controls to game features. A control is hidden or locked until its game feature opens. */
export class NewFunctionAdapter {
  static #instance: NewFunctionAdapter | undefined;

  private readonly handlers = new Map<number, NewFunctionHandler>();

  /** Single instance, which is created on first use. */
  static get instance(): NewFunctionAdapter {
    NewFunctionAdapter.#instance ??= new NewFunctionAdapter();
    return NewFunctionAdapter.#instance;
  }

  constructor() {
    App.addL(Events.functionsSynced, this.#onAllChange, this);
    App.addL(Events.functionStateChanged, this.#onChange, this);
  }

  /**
   * Connects a control to a game feature. The control stays connected to this feature until `unregister` is
   * called.
   */
  register(funcId: number | string, control: Component | null | undefined, autoDestroy = false): void {
    const id = Number(funcId);
    if (!control || !(id > 0)) return;
    let handler = this.handlers.get(control.hashCode);
    if (!handler) {
      handler = new NewFunctionHandler(id, control, autoDestroy);
      this.handlers.set(control.hashCode, handler);
    }
    handler.update(id);
  }

  unregister(control: Component | null | undefined): void {
    if (!control) return;
    this.handlers.get(control.hashCode)?.destroy();
    this.handlers.delete(control.hashCode);
  }

  #onAllChange(): void {
    for (const handler of [...this.handlers.values()]) {
      if (NewFunction.openFuncMap.has(handler.funcId)) handler.update(handler.funcId);
    }
  }

  #onChange({ funcId }: AppEvents[typeof Events.functionStateChanged]): void {
    for (const handler of [...this.handlers.values()]) handler.update(funcId);
  }
}

classes.register('com.NewFunctionAdapter', NewFunctionAdapter);
