/*
 * Forwards currency events to a `MoneyBar`, and uses the window events only to show or hide
 * `uiTop`. `addUI` binds the `MoneyBar` and `removeUI` disposes of it.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { MoneyBar } from './MoneyBar';
import type { MainTopMenuViewSkin } from './skins';

export interface MainTopMenuView extends PartsOf<typeof MainTopMenuViewSkin> {}

/**
 * Shows the player's currencies while a full-screen window is open. At other times, `MainView` shows them.
 */
export class MainTopMenuView extends View {
  static override skin = 'MainTopMenuViewSkin';
  readonly #money = new MoneyBar(this);
  override commands = [Events.moneyChanged, Events.windowOpened, Events.windowClosed];

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.#money.bind();
  }

  override update(): void {
    this.#money.update();
    this.#showBar();
  }

  /**
   * The last branch handles both window events. A new entry in `commands` would also end up there,
   * unless it gets its own condition.
   */
  override command(...[code, data]: Heard<this>): void {
    if (code === Events.moneyChanged) this.#money.onChange(data);
    else this.#showBar();
  }

  #showBar(): void {
    // `MainView.updateFullStyle` uses the opposite condition, so change both together. Otherwise
    // the currencies could appear twice or not at all.
    this.uiTop.visible = UI.in.hasFullUI;
  }

  protected override removeUI(): void {
    this.#money.dispose();
  }
}

classes.register('MainTopMenuView', MainTopMenuView);
