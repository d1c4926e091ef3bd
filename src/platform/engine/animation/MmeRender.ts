import { Sprite, Texture } from 'pixi.js';
import { CConst } from '#platform/core/CConst';
import { classes } from '#platform/core/classes';
import { addTick } from '#platform/core/frame';
import { Picture } from '#platform/resources/Picture';
import { needsUpload, uploadAhead } from '#platform/resources/uploads';
import { DisplayContainer } from '../DisplayContainer';
import { Point } from '../geometry';
import { screen } from '../screen';
import { type Clip, type Frame, type FrameArt, type FrameMove, frameAt } from './FrameArt';
import { type KeptArt, keepArt } from './keepArt';
import { RenderEvent } from './RenderEvent';

/** What plays for half a second where art is missing: buttons, bullets and queues wait for its hit and its end. */
const STAND_IN: Clip = {
  length: 12,
  frames: [
    { start: 0, end: 5 },
    { start: 5, end: 12, events: [{ frameEventName: 'hit', frameEventParam: '' }] },
  ],
};
const NO_MOVE: FrameMove = { offsetx: 0, offsety: 0 };
/** In milliseconds: how much a render that plays by itself makes up for after a pause. */
const LONGEST_PAUSE = 1000;

/** All that play by themselves now. */
const playing = new Set<MmeRender>();
addTick(now => {
  for (const render of playing) render.enterFrames(now);
});

/**
 * Plays the actions of one folder: by hand, as scenes do, or by itself. Its listeners may unload it, dispose
 * of it or play something else at any event; what it was about to do then ends at once.
 *
 * The picture is a sprite inside, since PixiJS calls `unload` of a sprite that was not drawn for a while.
 */
export class MmeRender extends DisplayContainer {
  /** Puts the pictures on the graphics card before "ready", for what must not come late. Set it before loading. */
  needPreloadTexture = false;
  /** The folder, from `load` on. */
  url = '';
  /** The art is there, or known to be missing. */
  isResComplete = false;
  /** Plays in place of an action that the art lacks. */
  standIn = STAND_IN;

  readonly #picture = new Sprite();
  /** Of the present frame; the picture may follow a moment later. */
  #texture = Texture.EMPTY;
  #art: FrameArt | undefined = undefined;
  #kept: KeptArt[] = [];
  readonly #asked = new Set<string>();
  /** Counts what was played: an event after which it differs ends the step. */
  #plays = 0;

  #action = '';
  #clip: Clip | undefined = undefined;
  #frame: Frame | undefined = undefined;
  #step = 0;
  #rounds = 1;
  #ended = false;
  #byItself = false;
  #due = Number.NaN;

  constructor() {
    super();
    this.#picture.visible = false;
    super.addChild(this.#picture);
  }

  /** Moves by hand from here on; `playAction` lets it play by itself. With `all` every action's pictures come first. */
  load(
    folder: string,
    action: string,
    direction: number = CConst.DIRCTION_RIGHT,
    startFrame = 0,
    loop = false,
    all = false,
  ): void {
    if (!folder || !action) {
      this.unload();
      return;
    }
    const before = this.#kept;
    if (folder !== this.url) this.#showTexture(Texture.EMPTY);
    this.#forget();
    this.url = folder;
    this.#byItself = false;
    this.#rounds = loop ? Number.POSITIVE_INFINITY : 1;
    this.gotoAction(action, direction, startFrame);
    this.#request(all ? undefined : action);
    // Only now: it may be the same folder again.
    for (const kept of before) kept.release();
  }

  /** Stops and empties it; it can load again. */
  unload(): void {
    const before = this.#kept;
    this.#forget();
    this.#showTexture(Texture.EMPTY);
    for (const kept of before) kept.release();
  }

  /** For good. */
  dispose(): void {
    this.unload();
    this.removeFromParent();
  }

  /** Plays by itself from the start; without end when `times` is 0 or `loop` is set. */
  playAction(action: string, direction = 0, times = 1, loop = false): void {
    if (!this.url) return;
    this.#byItself = true;
    this.#due = Number.NaN;
    this.#rounds = loop || !times ? Number.POSITIVE_INFINITY : times;
    this.gotoAction(action, direction);
  }

  /** Joins an action at a frame, for example that of another render, and goes on as it was playing. */
  gotoAction(action: string, direction = 0, frame = 0, loop?: boolean): void {
    if (!this.url) return;
    this.#plays++;
    this.#action = action;
    this.#step = frame;
    this.#ended = false;
    if (loop !== undefined) this.#rounds = loop ? Number.POSITIVE_INFINITY : 1;
    this.updateDirction(direction);
    this.#enterAction();
    this.#follow();
  }

  /** Turns without starting anew; 0 keeps the side. */
  updateDirction(direction: number): void {
    if (direction) this.#picture.scale.x = direction === CConst.DIRCTION_LEFT ? -1 : 1;
  }

  /** Tells what the present frame brings, then shows the next. */
  manualEnterFrame(): void {
    const plays = this.#plays;
    const frame = this.#ended ? undefined : this.#frame;
    this.#raise(RenderEvent.RENDER_FRAME_MOVE, frame?.move ?? NO_MOVE);
    if (!frame || plays !== this.#plays) return;
    if (this.#step === frame.start) {
      for (const event of frame.events ?? []) {
        this.#raise(RenderEvent.RENDER_FRAME_EVENT, event);
        if (plays !== this.#plays) return;
      }
      if (frame.sound) this.#raise(RenderEvent.RENDER_FRAME_SOUND, frame.sound);
      if (plays !== this.#plays) return;
    }
    this.#step++;
    if (this.#step < this.#clip!.length) {
      if (this.#step === frame.end) this.#show();
    } else this.#endRound();
  }

  /** For the clock of those that play by themselves. */
  enterFrames(now: number): void {
    if (!this.isResComplete) return;
    const interval = 1000 / (this.#art?.frameRate ?? 24);
    if (Number.isNaN(this.#due)) this.#due = now + interval;
    this.#due = Math.max(this.#due, now - LONGEST_PAUSE);
    while (now >= this.#due && playing.has(this)) {
      this.#due += interval;
      this.manualEnterFrame();
    }
  }

  /** Nothing in this game asks for it. */
  setLoop(flag: boolean): void {
    this.#rounds = flag ? Number.POSITIVE_INFINITY : 1;
    this.#follow();
  }

  getLoop(): boolean {
    return this.#rounds === Number.POSITIVE_INFINITY;
  }

  /** Counted in steps, so that a render which joins here keeps in phase. */
  get curFrame(): number {
    return this.#step;
  }

  getCurActionName(): string {
    return this.#action;
  }

  /** An action runs and has not ended. */
  get isPlaying(): boolean {
    return !!this.#action && !this.#ended;
  }

  /** 0 for an action that the art lacks. */
  getTotalFrame(action: string): number {
    return this.#art?.clip(action)?.length ?? 0;
  }

  /** A named place of the present action, in this object's coordinates; its origin when the art names none. */
  getRefPoint(name: string): Point {
    const [x, y] = this.#clip?.points?.[name] ?? [0, 0];
    return new Point(x * this.#picture.scale.x || 0, y);
  }

  protected override onAddedToStage(): void {
    this.#follow();
  }

  protected override onRemovedFromStage(): void {
    this.#follow();
  }

  #forget(): void {
    this.#plays++;
    this.#kept = [];
    this.#asked.clear();
    this.#art = this.#clip = this.#frame = undefined;
    this.isResComplete = false;
    this.url = this.#action = '';
    this.#step = 0;
    this.#follow();
  }

  async #request(action: string | undefined): Promise<void> {
    const kept = keepArt(this.url, action);
    this.#kept.push(kept);
    if (action) this.#asked.add(action);
    const art = await kept.art;
    // Late loads lose.
    if (!this.#kept.includes(kept)) return;
    if (this.isResComplete) {
      this.#show();
      return;
    }
    this.#art = art;
    this.isResComplete = true;
    this.#enterAction();
    if (this.needPreloadTexture) {
      for (const sheet of art?.sheets.values() ?? []) {
        if (sheet) screen.renderer?.texture.initSource(sheet.source);
      }
    }
    this.dispatch(RenderEvent.RES_READY);
  }

  /** Finds the frame for action and step, as soon as there is art. */
  #enterAction(): void {
    if (!this.isResComplete) return;
    const clip = this.#art?.clip(this.#action);
    this.#clip = clip ?? this.standIn;
    const { length } = this.#clip;
    if (this.#step >= length) this.#step = this.getLoop() ? this.#step % length : length - 1;
    this.#show();
    if (clip && !this.#art!.hasSheet(this.#action) && !this.#asked.has(this.#action))
      this.#request(this.#action);
  }

  #show(): void {
    this.#frame = frameAt(this.#clip!, this.#step)!;
    // While a sheet is on its way, the last picture stays.
    const texture = this.#clip === this.standIn ? Texture.EMPTY : this.#frame.texture;
    if (texture) this.#showTexture(texture);
  }

  #showTexture(texture: Texture): void {
    this.#texture = texture;
    if (texture === this.#picture.texture) return;
    const { source } = texture;
    // It may have left the graphics card meanwhile: the last picture stays for the moment that its way back takes.
    const wayBack = source instanceof Picture && needsUpload(source) ? uploadAhead(source) : undefined;
    if (!wayBack || !this.#picture.visible) this.#draw(texture);
    else void wayBack.then(() => this.#texture === texture && this.#draw(texture));
  }

  #draw(texture: Texture): void {
    this.#picture.texture = texture;
    this.#picture.visible = texture !== Texture.EMPTY;
    if (texture.defaultAnchor) this.#picture.anchor.copyFrom(texture.defaultAnchor);
  }

  #endRound(): void {
    const endless = this.getLoop();
    // Without art there is nothing to go round for, and nobody waits for the end of a loop.
    if (--this.#rounds > 0 && !(endless && this.#clip === this.standIn)) {
      this.#step = 0;
      this.#show();
      return;
    }
    this.#step = this.#clip!.length - 1;
    this.#ended = true;
    this.#follow();
    if (!endless) this.#raise(RenderEvent.RENDER_PLAY_END);
  }

  /** Loops rest while they are off the stage. What has an end runs on, since somebody may wait for it. */
  #follow(): void {
    if (this.#byItself && this.isPlaying && (this.stage || !this.getLoop())) playing.add(this);
    else if (playing.delete(this)) this.#due = Number.NaN;
  }

  #raise(type: string, data?: unknown): void {
    if (this.hasListener(type)) this.dispatch(type, data);
  }
}

classes.register('core.MmeRender', MmeRender);
