/*
 * Opens a panel for a wanted dialog line and fades it out when the line closes, reusing a panel
 * that is still fading if another line arrives before the fade has finished.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import type { Heard } from '#platform/core/heard';
import type { Line } from '../events';
import { fadeIn, fadeOut, takeAway } from './fading';
import { PlotDialog } from './PlotDialog';

/** Shows dialog lines in a panel. If the next line follows immediately, it uses the same panel. */
export class PlotDialogView extends GameCom {
  override commands = [Events.dialogWanted, Events.plotDialogClosed];
  #panel: PlotDialog | undefined;
  #isOpen = false;

  override command(...[code, line]: Heard<this>): void {
    if (code === Events.dialogWanted) this.#open(line);
    else this.#close();
  }

  override onDestroy(): void {
    this.#remove();
    super.onDestroy();
  }

  #open(line: Line): void {
    this.#panel ??= new PlotDialog();
    this.#isOpen = true;
    fadeIn(this.#panel, 300);
    this.#panel.showLine(line);
  }

  #close(): void {
    if (!this.#isOpen || !this.#panel) return;
    this.#isOpen = false;
    // Starts the fade before running the line's callback, because that callback can request the
    // next line at once. `#open` then cancels this fade together with its pending `#remove` and
    // keeps the panel.
    fadeOut(this.#panel, 200, () => this.#remove());
    this.#panel.closeLine()?.();
  }

  #remove(): void {
    takeAway(this.#panel);
    this.#panel = undefined;
  }
}

classes.register('PlotDialogView', PlotDialogView);
