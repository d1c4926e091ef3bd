import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { nextHashCode } from '#platform/core/hash';
import { TimerManager } from '#platform/core/TimerManager';
import { Tween } from '#platform/engine/tween/Tween';
import type { Group } from '#platform/kit/Group';
import { Label } from '#platform/kit/Label';
import { AlertLimits } from './AlertLimits';
import type { AnnounceInfo } from './AnnounceInfo';
import { SystemNoticeItem } from './SystemNoticeItem';

interface Notice {
  readonly text: string;
  readonly announcement: AnnounceInfo | undefined;
}

const { SYSTEM_NOTICE_WIDTH, SYSTEM_NOTICE_SPEED } = AlertLimits;
const FONT_SIZE = 24;
/** Milliseconds in which the banner appears or disappears. */
const FADE = 500;
/** Horizontal position in pixels. The next notice starts when the right end of the current one has moved past it. */
const GONE = 70;
/** Distance in pixels between the banner and the top of the interface. */
const TOP = 200;

/** Shows notices that scroll over the screen, one after the other. */
export class NoticeBanner {
  readonly #taskId = nextHashCode();
  readonly #measure = new Label();
  readonly #banner = new SystemNoticeItem();
  #queue: Notice[] = [];
  #begun = 0;

  constructor(private readonly holder: Group) {
    this.#measure.fontSize = FONT_SIZE;
    this.#measure.bold = true;
    this.#banner.horizontalCenter = 0;
    this.#banner.enabled = false;
    this.#banner.alpha = 0;
    holder.stage?.addListener('resize', this.#place, this);
  }

  add(text: string, announcement?: AnnounceInfo): void {
    this.#queue.push({ text, announcement });
    if (this.#queue.length > 1) return;
    Tween.stop(this.#banner);
    if (!this.#banner.parent) this.holder.addChild(this.#banner);
    this.#place();
    Tween.on(this.#banner).to({ alpha: 1 }, FADE);
    TimerManager.addFrameTask(this.#roll, this, 0, false, this.#taskId);
    this.#startNext();
  }

  /** Removes all notices, including the visible one. */
  clear(): void {
    this.#queue = [];
    TimerManager.removeTask(this.#taskId);
    Tween.stop(this.#banner);
    this.#banner.alpha = 0;
    this.holder.removeChild(this.#banner);
  }

  /**
   * Places the banner at a fixed distance from the top of the interface, which is centred on the screen.
   */
  #place(): void {
    const { stage } = this.holder;
    if (!stage) return;
    const { stageWidth, stageHeight, scaleMode } = stage;
    const { desginWidth, desginHeight } = App;
    const scale = Math.min(stageWidth / desginWidth, stageHeight / desginHeight);
    const margin = (stageHeight - desginHeight * scale) / 2;
    this.#banner.top = scaleMode === 'showAll' ? TOP : Math.floor(margin + TOP * scale);
  }

  #startNext(): void {
    const next = this.#queue[0];
    if (!next) {
      TimerManager.removeTask(this.#taskId);
      Tween.on(this.#banner)
        .to({ alpha: 0 }, FADE)
        .call(() => this.holder.removeChild(this.#banner));
      return;
    }
    const { c_text } = this.#banner;
    this.#measure.markup = next.text;
    // The margin keeps the text in one line.
    c_text.width = c_text.maxW = this.#measure.width + 3 * FONT_SIZE;
    c_text.parser(`<b><font color="#ffce0b">${next.text}</font></b>`);
    c_text.x = SYSTEM_NOTICE_WIDTH;
    this.#begun = engineTime();
  }

  #roll(): void {
    const { c_text } = this.#banner;
    c_text.x = SYSTEM_NOTICE_WIDTH - (SYSTEM_NOTICE_SPEED * (engineTime() - this.#begun)) / 1000;
    if (c_text.x + c_text.width >= GONE) return;
    const [ended] = this.#queue;
    // Removes the ended notice from the queue after this call, because the call can add the same notice again.
    if (ended.announcement) use('GMAnnounce')?.checkAnnounceCanRemove(ended.announcement);
    this.#queue.shift();
    this.#startNext();
  }
}
