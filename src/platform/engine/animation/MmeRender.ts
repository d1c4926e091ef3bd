import { Sprite, Texture } from 'pixi.js';
import { CConst } from '#platform/core/CConst';
import { classes } from '#platform/core/classes';
import { addTick } from '#platform/core/frame';
import { Picture } from '#platform/resources/Picture';
import { needsUpload, uploadAhead } from '#platform/resources/uploads';
import { DisplayContainer } from '../DisplayContainer';
import { Point } from '../geometry';
import { screen } from '../screen';
import { type Clip, FRAME_RATE, type Frame, type FrameArt, type FrameMove, frameAt } from './FrameArt';
import { type KeptArt, keepArt } from './keepArt';
import { RenderEvent } from './RenderEvent';

/**
 * Empty action that is played instead of a missing one. It lasts half a second and raises "hit", because other code
 * waits for the hit and the end of an action.
 */
const STAND_IN: Clip = {
  length: 12,
  frames: [
    { start: 0, end: 5 },
    { start: 5, end: 12, events: [{ frameEventName: 'hit', frameEventParam: '' }] },
  ],
};
const NO_MOVE: FrameMove = { offsetx: 0, offsety: 0 };
/** Maximum time in milliseconds that an animation catches up after a pause. */
const LONGEST_PAUSE = 1000;

/** Animations that play automatically, without a scene that advances them. */
const playing = new Set<MmeRender>();
addTick(now => {
  for (const render of playing) render.enterFrames(now);
});

/**
 * Plays the actions of an animation folder. Scenes advance the animation with `manualEnterFrame`. After `playAction` it
 * plays automatically. Listeners can unload the animation, dispose of it or play another action at any event, which
 * cancels the current step.
 *
 * The picture is shown by a child sprite. PixiJS calls `unload` of sprites that were not drawn for a while, which would
 * stop the animation.
 */
export class MmeRender extends DisplayContainer {
  /** If true, pictures are uploaded to the graphics card before `RES_READY`. Set it before loading. */
  needPreloadTexture = false;
  /** Folder of the animation. Already set while its files are loading. */
  url = '';
  /** True if the files have been loaded or are missing. */
  isResComplete = false;
  /** Action that is played in place of a missing one. */
  standIn = STAND_IN;

  readonly #picture = new Sprite();
  /** Texture of the current frame. `#picture` may show it a moment later. */
  #texture = Texture.EMPTY;
  #art: FrameArt | undefined;
  #kept: KeptArt[] = [];
  /** Actions whose pictures have been requested. */
  readonly #asked = new Set<string>();
  /** Number of started actions. If it changes during an event, the current step is cancelled. */
  #plays = 0;

  #action = '';
  #clip: Clip | undefined;
  #frame: Frame | undefined;
  #step = 0;
  /** Number of times that the action will still be played, including the current one. */
  #rounds = 1;
  /** True after the last step of the last round. */
  #ended = false;
  /** True if the animation plays automatically. */
  #byItself = false;
  /** Engine time of the next step, if the animation plays automatically. */
  #due = Number.NaN;

  constructor() {
    super();
    this.#picture.visible = false;
    super.addChild(this.#picture);
  }

  /**
   * Loads a folder and shows an action, which `manualEnterFrame` advances. With `all`, the pictures of all actions are
   * loaded first.
   */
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
    // Releases the previous folder last. If it is the same as the new one, its files stay loaded.
    for (const kept of before) kept.release();
  }

  /** Stops the animation and removes its pictures. `load` can be called again. */
  unload(): void {
    const before = this.#kept;
    this.#forget();
    this.#showTexture(Texture.EMPTY);
    for (const kept of before) kept.release();
  }

  /** Unloads the animation and removes it from its parent. */
  dispose(): void {
    this.unload();
    this.removeFromParent();
  }

  /**
   * Plays an action automatically, without `manualEnterFrame`. Repeats it forever if `times` is 0 or `loop` is true.
   */
  playAction(action: string, direction = 0, times = 1, loop = false): void {
    if (!this.url) return;
    this.#byItself = true;
    this.#due = Number.NaN;
    this.#rounds = loop || !times ? Number.POSITIVE_INFINITY : times;
    this.gotoAction(action, direction);
  }

  /**
   * Changes the action, starting at the given step. Doesn't change whether the animation plays automatically or is
   * advanced by a scene.
   */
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

  /** Changes the direction without restarting the action. 0 keeps the current direction. */
  updateDirction(direction: number): void {
    if (direction) this.#picture.scale.x = direction === CConst.DIRCTION_LEFT ? -1 : 1;
  }

  /** Raises the events of the current step, then shows the next one. */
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

  /** Plays all steps that are due. Called in each frame for animations that play automatically. */
  enterFrames(now: number): void {
    if (!this.isResComplete) return;
    const interval = 1000 / (this.#art?.frameRate ?? FRAME_RATE);
    if (Number.isNaN(this.#due)) this.#due = now + interval;
    this.#due = Math.max(this.#due, now - LONGEST_PAUSE);
    while (now >= this.#due && playing.has(this)) {
      this.#due += interval;
      this.manualEnterFrame();
    }
  }

  /** Sets whether the current action is repeated forever. Unused in this project, but kept for extensions. */
  setLoop(flag: boolean): void {
    this.#rounds = flag ? Number.POSITIVE_INFINITY : 1;
    this.#follow();
  }

  getLoop(): boolean {
    return this.#rounds === Number.POSITIVE_INFINITY;
  }

  /** Current step of the action. Another animation can start at this step to play in sync. */
  get curFrame(): number {
    return this.#step;
  }

  getCurActionName(): string {
    return this.#action;
  }

  /** True while an action is playing. */
  get isPlaying(): boolean {
    return !!this.#action && !this.#ended;
  }

  /** Returns the number of steps of an action, or 0 if it is missing. */
  getTotalFrame(action: string): number {
    return this.#art?.clip(action)?.length ?? 0;
  }

  /**
   * Returns a named position of the current action, in this object's coordinates. Returns (0, 0) if the action has no
   * such position.
   */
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

  /** Resets the state of the animation. The current picture stays visible. */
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
    // The folder has been replaced or unloaded in the meantime.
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

  /** Shows the current action and step if the files have been loaded. */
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
    // The previous picture stays visible until the new one has been loaded.
    const texture = this.#clip === this.standIn ? Texture.EMPTY : this.#frame.texture;
    if (texture) this.#showTexture(texture);
  }

  #showTexture(texture: Texture): void {
    this.#texture = texture;
    if (texture === this.#picture.texture) return;
    const { source } = texture;
    // If the picture was removed from the graphics card, the previous one stays visible during the upload.
    const upload = source instanceof Picture && needsUpload(source) ? uploadAhead(source) : undefined;
    if (!upload || !this.#picture.visible) this.#draw(texture);
    else
      void upload.then(() => {
        if (this.#texture === texture) this.#draw(texture);
      });
  }

  #draw(texture: Texture): void {
    this.#picture.texture = texture;
    this.#picture.visible = texture !== Texture.EMPTY;
    if (texture.defaultAnchor) this.#picture.anchor.copyFrom(texture.defaultAnchor);
  }

  #endRound(): void {
    const endless = this.getLoop();
    // A missing action isn't repeated forever.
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

  /** Starts or pauses automatic playing. Endless animations pause while they aren't on the stage. */
  #follow(): void {
    if (this.#byItself && this.isPlaying && (this.stage || !this.getLoop())) playing.add(this);
    else if (playing.delete(this)) this.#due = Number.NaN;
  }

  #raise(type: string, data?: unknown): void {
    if (this.hasListener(type)) this.dispatch(type, data);
  }
}

classes.register('core.MmeRender', MmeRender);
