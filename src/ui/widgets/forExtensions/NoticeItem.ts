import { classes } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { Tween } from '#platform/engine/tween/Tween';
import type { Label } from '#platform/kit/Label';
import type { Scroller } from '#platform/kit/Scroller';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { UIView } from '#ui/UIView';

export interface Notice {
  /** ID of the notice. -1 for a notice that is shown only once. */
  readonly id: number;
  /** Text of the notice, in markup. */
  readonly content: string;
  /** Number of times that the notice is shown. */
  readonly count: number;
  /** Seconds from one showing of the notice to the next. */
  readonly interval: number;
}

/**
 * Notice that is shown several times. `left` is the number of remaining times. `runInterval` is the ID of the
 * timer that shows the notice again, or -1 if no timer is running.
 */
interface Repeat {
  notice: Notice;
  left: number;
  runInterval: number;
}

/**
 * Type of notices from the chat. They wait until `setShowFlag` allows them, and only scroll if the text is
 * wider than the line.
 */
const CHAT = 8;
/** Width of the line in pixels. */
const ROOM = 710;
const ONE_OFF = -1;

/**
 * Window that shows scrolling notices in a single line. Each notice can be shown several times.
 */
export class NoticeItem extends UIView<Notice> {
  declare readonly labelScroller: Scroller;
  declare readonly chatLabel: Label;
  override layerIndex = Layer.ANNOUNCEMENT;
  override modal = false;
  override isCenter = false;
  /** Horizontal position at which a text starts. */
  labelPosX = 0;
  intervalTime = 1000;
  /** Speed of a scrolling text in pixels per millisecond. */
  speed = 0.1;
  readonly #repeats = new Map<number, Repeat>();
  #queue: Notice[] = [];
  #current: Notice | undefined;
  #isRunning = false;
  #isAllowed = false;
  #next = 0;

  constructor(
    private readonly type: number,
    skinName: string,
  ) {
    super();
    this.touchEnabled = this.touchChildren = false;
    this.stretch();
    this.initSkin(skinName);
  }

  initSkin(name: string): void {
    this.skinName = name;
    this.#isAllowed = this.type !== CHAT;
  }

  setShowFlag(flag: boolean): void {
    this.#isAllowed = flag;
    if (this.isShow) this.#show();
    else if (flag) this.open();
  }

  open(notice?: Notice): void {
    this.onOpenUI(notice);
    if (this.isShow) LayerManager.addLayer(this.layerIndex, this);
  }

  override update(): void {
    const notice = this.params;
    this.params = undefined;
    if (notice) this.#take(notice);
    this.#show();
  }

  #take(notice: Notice): void {
    const { id, count } = notice;
    const known = this.#repeats.get(id);
    if (id === ONE_OFF) this.#queue.push(notice);
    else if (known && count > 0) {
      known.notice = { ...known.notice, content: notice.content };
      known.left += count;
    } else if (known) this.#forget(id);
    else if (count > 0) {
      if (count > 1) this.#repeats.set(id, { notice, left: count - 1, runInterval: -1 });
      this.#queue.push(notice);
    }
  }

  #forget(id: number): void {
    clearTimeout(this.#repeats.get(id)?.runInterval);
    this.#repeats.delete(id);
    this.#queue = this.#queue.filter(each => each.id !== id);
  }

  #show(): void {
    if (!this.#isAllowed) {
      if (this.chatLabel.text) this.close();
      return;
    }
    if (this.#isRunning) return;
    const [notice] = this.#queue;
    if (!notice) {
      this.close();
      return;
    }
    this.#isRunning = true;
    this.#current = notice;
    this.#queue.shift();
    const { chatLabel } = this;
    chatLabel.markup = notice.content;
    this.#run();
  }

  /** Returns whether the text fits into the line, so that it doesn't need to scroll. */
  get #fits(): boolean {
    return this.type === CHAT && this.chatLabel.width <= ROOM;
  }

  #run(): void {
    const { chatLabel, labelScroller, speed } = this;
    this.labelPosX = this.width - (labelScroller.left ?? 0) - (labelScroller.right ?? 0);
    const time = (chatLabel.width + this.labelPosX) / speed;
    const stands = this.#fits;
    chatLabel.x = stands ? (this.labelPosX - chatLabel.width) / 2 : this.labelPosX;
    Tween.stop(chatLabel);
    Tween.on(chatLabel)
      .to({ x: stands ? chatLabel.x : -chatLabel.width }, time)
      .call(this.#onEnd, this);
  }

  #onEnd(): void {
    this.#isRunning = false;
    this.#awaitRepeat();
    this.#next = Functor.delay(() => this.#show(), this.intervalTime);
  }

  #awaitRepeat(): void {
    const repeat = this.#current && this.#repeats.get(this.#current.id);
    this.#current = undefined;
    if (!repeat) return;
    const { notice } = repeat;
    clearTimeout(repeat.runInterval);
    repeat.runInterval = Functor.delay(() => {
      repeat.runInterval = -1;
      this.#queue.push(repeat.notice);
      if (--repeat.left <= 0) this.#repeats.delete(notice.id);
      if (this.isShow) this.#show();
      else this.open();
    }, notice.interval * 1000);
  }

  hide(): void {
    Tween.stop(this.chatLabel);
    clearTimeout(this.#next);
    this.#isRunning = false;
    this.#awaitRepeat();
    this.chatLabel.text = '';
  }

  protected override onStageResize(): void {
    this.onResize();
  }

  onResize(): void {
    if (this.#isRunning && this.#fits) this.#run();
    else if (this.#queue.length) this.#show();
  }
}

classes.register('NoticeItem', NoticeItem);
