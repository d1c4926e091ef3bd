import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { TextRun } from '#platform/core/richText';
import { StringUtils } from '#platform/core/StringUtils';
import { TypingTextEffect } from '#platform/engine/animation/TypingTextEffect';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { Label } from '#platform/kit/Label';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import type { Callback, Line } from '../events';
import type { PlotDialogViewSkin } from '../skins';
import { speakerOf } from '../speakerOf';

const TYPING_MS = 1000;
const SLIDE_MS = 300;
const SLIDE_FROM = -200;

const SIDES = [
  { edge: 'left', group: 'leftGroup', picture: 'leftImg', name: 'nameTxt1' },
  { edge: 'right', group: 'rightGroup', picture: 'rightImg', name: 'nameTxt2' },
] as const;

export interface PlotDialog extends PartsOf<typeof PlotDialogViewSkin> {}

/**
 * Shows a dialog line and its speaker. When the whole text is visible, a tap anywhere on the screen closes
 * the line.
 */
export class PlotDialog extends View {
  static override skin = 'PlotDialogViewSkin';
  override autoDestroy = true;
  readonly #typing = new TypingTextEffect();
  #line: Line | undefined;

  constructor() {
    super();
    this.stretch();
    this.#typing.addListener(TypingTextEffect.COMPLETE, this.#onTyped, this);
  }

  protected override addUI(): void {
    super.addUI();
    for (const button of [this.jumpBtn1, this.jumpBtn2]) {
      this.addL(button, 'tap', () => this.#line?.skipHandler?.());
    }
  }

  /** Ends the previous dialog line and shows the new line. */
  showLine(line: Line): void {
    const previous = this.closeLine();
    this.#line = line;
    this.#showSpeaker(line);
    const runs = StringUtils.textToRichText(line.text);
    this.#typing.start(runs.map(({ text }) => text).join(''), typist(this.dialogTxt, runs), TYPING_MS, true);
    previous?.();
  }

  /**
   * Ends the current dialog line and returns its callback. Callers must call the callback last, because the
   * callback can show the next line.
   */
  closeLine(): Callback | undefined {
    const callback = this.#line?.callback;
    this.#line = undefined;
    this.#typing.clear();
    this.removeL(this.stage, 'tap', this.#requestClose);
    this.removeTask(this.hashCode);
    this.tapHint.visible = this.jumpBtn1.visible = this.jumpBtn2.visible = false;
    return callback;
  }

  #showSpeaker({ actorId, actorName, actorPic, side }: Line): void {
    const speaker = speakerOf(actorId);
    const portrait = actorPic || speaker.portrait;
    for (const { edge, group, picture, name } of SIDES) {
      const speaks = edge === (side ? 'right' : 'left');
      const image = this[picture];
      const source = speaks && portrait ? ConstD.getExamHalfBustRes(portrait) : undefined;
      this[group].visible = speaks;
      this[name].text = speaks ? actorName || speaker.name : '';
      // The same speaker doesn't slide in again.
      if (source === (image.source || undefined)) continue;
      this.updateImage(image, source);
      Tween.stop(image);
      if (source)
        Tween.on(image)
          .set({ [edge]: SLIDE_FROM })
          .to({ [edge]: 0 }, SLIDE_MS, Ease.quadOut);
    }
  }

  #onTyped(): void {
    const { skipHandler, duration } = this.#line!;
    this.tapHint.visible = true;
    this.jumpBtn1.visible = this.jumpBtn2.visible = !!skipHandler;
    this.addL(this.stage, 'tap', this.#requestClose);
    if (duration > 0) this.addCycle(duration, this.#requestClose);
  }

  #requestClose(): void {
    App.dispatch(Events.plotDialogClosed);
  }

  protected override removeUI(): void {
    this.#typing.clear();
    for (const { picture } of SIDES) Tween.stop(this[picture]);
  }
}

/**
 * Returns an object for `TypingTextEffect`. When the effect sets `text`, the label shows the typed part of
 * `runs` with its formatting.
 */
function typist(label: Label, runs: readonly TextRun[]): { text: string } {
  return {
    set text(typed: string) {
      if (typed === label.text) return;
      let left = typed.length;
      label.runs = runs.flatMap(run => {
        const text = run.text.slice(0, left);
        left -= text.length;
        return text ? { ...run, text } : [];
      });
    },
  };
}

classes.register('PlotDialog', PlotDialog);
