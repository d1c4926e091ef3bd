import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { PartsOf } from '#platform/kit/skin';
import { ownRid } from '#scene/ownRid';
import { SceneManager } from '#scene/SceneManager';
import { View } from '#ui/View';
import { comboGlyph } from './comboGlyphs';
import type { ComboCountViewSkin } from './skins';

const NONE = -1;
const FRAME_TIME = 50;
/** Number of pictures for the background. Each number of hits gets a random one. */
const BACKGROUNDS = 5;

/**
 * Frames of the animation that shows a new number of hits. `digits` is the variant of the digits in the combo
 * font, `scale` is the size of the background.
 */
const FRAMES = [
  { digits: 1, scale: 1 },
  { digits: 1, scale: 1.42 },
  { digits: 2, scale: 1 },
];

export interface ComboCountView extends PartsOf<typeof ComboCountViewSkin> {}

/** Shows how many hits the player has made in a row. */
export class ComboCountView extends View {
  static override skin = 'ComboCountViewSkin';
  override touchEnabled = false;
  override touchChildren = false;
  #count = NONE;
  /**
   * Number of hits that is shown when the current animation has ended. `NONE` if the number hasn't changed
   * during the animation.
   */
  #next = NONE;
  /** Number of the current frame of the animation, starting at 1. 0 if no animation is playing. */
  #frame = 0;
  /** ID of the buff that is described below the number of hits. 0 if there is none. */
  #buff = 0;
  override commands = [Events.comboGrew, Events.comboEnded];

  override command(): void {
    this.later(this.update);
  }

  get #combo() {
    return SceneManager.in.room?.getAgentByRid(ownRid())?.combo;
  }

  override update(): void {
    if (!this.isEntered) return;
    const combo = this.#combo;
    if (combo?.curLevel) this.showCombo(Math.max(1, Math.floor(combo.totalCount)));
    else this.hideCombo();
  }

  private showCombo(count: number): void {
    this.visible = true;
    if (count === this.#count) return;
    if (this.#frame) this.#next = count;
    else this.showNextCombo(count);
  }

  private showNextCombo(count: number): void {
    this.#count = count;
    this.#next = NONE;
    this.#frame = 1;
    this.showComboIndex(1);
    this.addCycle(FRAME_TIME, this.#onFrame);
  }

  #onFrame(): void {
    this.#frame++;
    if (this.#frame <= FRAMES.length) {
      this.showComboIndex(this.#frame);
      return;
    }
    this.removeTask(this.hashCode);
    this.#frame = 0;
    if (this.#next !== NONE) this.showNextCombo(this.#next);
  }

  private showComboIndex(frame: number): void {
    const level = this.#combo?.curLevelData;
    if (!level) return;
    const { digits, scale } = FRAMES[frame - 1];
    const { bg, jiTxt, comboTxt, descTxt } = this;
    const buff = level.caromBuff || 0;
    if (buff !== this.#buff) {
      this.#buff = buff;
      descTxt.markup = buff ? Data.getBuffDesc(buff) : '';
    }
    bg.text = comboGlyph(`底_${Math.floor(BACKGROUNDS * Functor.random()) + 1}`);
    bg.scaleX = bg.scaleY = scale;
    jiTxt.text = comboGlyph(`${level.comboColor}_击_${frame}`);
    comboTxt.text = Array.from(String(this.#count), digit =>
      comboGlyph(`${level.comboColor}_${digit}_${digits}`),
    ).join('');
  }

  private hideCombo(): void {
    this.visible = false;
    this.removeTask(this.hashCode);
    this.#count = this.#next = NONE;
    this.#frame = 0;
    this.#buff = 0;
    const { bg, jiTxt, comboTxt, descTxt } = this;
    bg.scaleX = bg.scaleY = 1;
    for (const label of [bg, jiTxt, comboTxt, descTxt]) label.text = '';
  }

  protected override removeUI(): void {
    if (this.isReady) this.hideCombo();
  }
}

classes.register('ComboCountView', ComboCountView);
