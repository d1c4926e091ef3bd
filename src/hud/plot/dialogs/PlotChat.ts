/*
 * Turns two events into the life of a dialog and the band shown with it. The first wanted line
 * creates both, and later lines reuse them. A released script fades them out, and they are dropped
 * when the fade ends or the component is destroyed.
 */
import * as Events from '#framework/events';
import type { AppEvents } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import type { Heard } from '#platform/core/heard';
import { fadeIn, fadeOut, takeAway } from './fading';
import { PlotChatDialog } from './PlotChatDialog';
import { PlotDialogBg } from './PlotDialogBg';

/** Shows dialog lines as speech bubbles. All bubbles disappear when a script has ended. */
export class PlotChat extends GameCom {
  override commands = [Events.bubbleWanted, Events.plotScriptReleased];
  #dialog: PlotChatDialog | undefined;
  #band: PlotDialogBg | undefined;
  /**
   * Already false during the fade-out, while both views still exist, so a second release doesn't
   * restart the fade.
   */
  #isOpen = false;

  override command(...[code, line]: Heard<this>): void {
    if (code === Events.bubbleWanted) this.#open(line);
    else this.#close();
  }

  override onDestroy(): void {
    this.#remove();
    super.onDestroy();
  }

  #open(line: AppEvents[typeof Events.bubbleWanted]): void {
    this.#dialog ??= new PlotChatDialog();
    this.#band ??= Object.assign(new PlotDialogBg(), { left: 0, right: 0, top: 0, enabled: false });
    this.#isOpen = true;
    fadeIn(this.#dialog, 300);
    fadeIn(this.#band, 100);
    this.#dialog.showLine(line);
  }

  /** Ends the current dialog line and fades out all speech bubbles. */
  #close(): void {
    if (!this.#isOpen || !this.#dialog || !this.#band) return;
    this.#isOpen = false;
    // The dialog fades longer than the band, so its callback removes both.
    fadeOut(this.#dialog, 200, () => this.#remove());
    fadeOut(this.#band, 100);
    // Runs last, so a line opened by the returned function isn't marked as closed again.
    this.#dialog.closeLine()?.();
  }

  #remove(): void {
    takeAway(this.#dialog);
    takeAway(this.#band);
    this.#dialog = this.#band = undefined;
  }
}

classes.register('PlotChat', PlotChat);
