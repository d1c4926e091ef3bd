import { Channel } from '#data/ChatConstD';
import { PHE } from '#framework/messages/PHE';
import { classes, use } from '#platform/core/classes';
import { serverSeconds } from '#platform/core/DateUtils';
import { GameCom } from '#platform/core/entity/GameCom';
import { AnnounceInfo } from './AnnounceInfo';
import { SystemAlertManager } from './SystemAlertManager';

const CHECK_MS = 1000;
/** Seconds between two repetitions of an announcement without an interval. */
const USUAL_INTERVAL = 60;

/** Shows the operator's announcements on the screen and in the chat at their scheduled times. */
export class GMAnnounce extends GameCom {
  /**
   * An announcement that began at most this many seconds ago is shown immediately. An older one is shown at
   * its next repetition.
   */
  static readonly TOLERANCE_TIME = 5;
  static instance: GMAnnounce | undefined;

  readonly #announcements = new Map<number, AnnounceInfo>();
  /** Announcements that are due. The first one is visible. */
  #queue: AnnounceInfo[] = [];

  constructor() {
    super();
    GMAnnounce.instance = this;
  }

  override onDestroy(): void {
    this.#announcements.clear();
    this.#queue = [];
    if (GMAnnounce.instance === this) GMAnnounce.instance = undefined;
    super.onDestroy();
  }

  /** Adds or replaces an announcement. Times are in seconds of the server's clock. */
  addAnnouncement(
    id: number,
    text: string,
    beginTime?: number,
    endTime?: number,
    interval?: number,
    repeat?: number,
  ): void {
    const pace = Math.max(1, interval || USUAL_INTERVAL);
    const time = serverSeconds();
    let begin = beginTime ?? time;
    const end = endTime ?? begin;
    if (begin < time - GMAnnounce.TOLERANCE_TIME) begin += Math.ceil((time - begin) / pace) * pace;
    if (begin > end) {
      this.removeAnnouncement(id);
      return;
    }
    if (!this.#announcements.size) this.addCycle(CHECK_MS, this.#check);
    const record = this.#announcements.get(id) ?? new AnnounceInfo();
    this.#announcements.set(id, record);
    record.id = id;
    record.msg = PHE.format(text);
    record.nextTime = begin;
    record.endTime = end;
    record.interval = pace;
    record.repeat = Math.max(1, repeat || 1);
    record.times = 0;
    if (time >= begin) this.#check();
  }

  /** Removes an announcement. If its text is already scrolling over the screen, it continues to the end. */
  removeAnnouncement(id: number): void {
    const record = this.#announcements.get(id);
    if (!record) return;
    this.#announcements.delete(id);
    if (!this.#announcements.size) this.removeTask(this.hashCode);
    this.#leaveQueue(record);
  }

  /**
   * Called each time the text has left the screen. Returns false if the text will scroll over the screen
   * again.
   */
  checkAnnounceCanRemove(record: AnnounceInfo): boolean {
    if (this.#announcements.get(record.id) !== record) return true;
    record.times++;
    if (record.times < record.repeat) {
      this.#roll(record);
      return false;
    }
    record.times = 0;
    this.#leaveQueue(record);
    return true;
  }

  #leaveQueue(record: AnnounceInfo): void {
    const wasFirst = this.#queue[0] === record;
    this.#queue = this.#queue.filter(each => each !== record);
    if (wasFirst && this.#queue[0]) this.#roll(this.#queue[0]);
  }

  #check(): void {
    const time = serverSeconds();
    const inOrder = [...this.#announcements.values()].sort((a, b) => a.id - b.id);
    for (const record of inOrder) {
      if (time >= record.endTime || time < record.nextTime) continue;
      this.#show(record);
      record.nextTime += Math.ceil((time - record.nextTime + 1) / record.interval) * record.interval;
    }
    for (const { id, endTime } of inOrder) if (time >= endTime) this.removeAnnouncement(id);
  }

  /** Shows an announcement, or queues it behind the visible one. Does nothing if it is already queued. */
  #show(record: AnnounceInfo): void {
    if (this.#queue.includes(record)) return;
    this.#queue.push(record);
    if (this.#queue.length === 1) this.#roll(record);
    use('ChatCon')?.onSendMsg(Channel.NOTICE, '', record.msg, undefined, 0, 0, undefined, true);
  }

  #roll(record: AnnounceInfo): void {
    SystemAlertManager.instance.showSystemNotice(record.msg, record);
  }
}

classes.register('GMAnnounce', GMAnnounce);
