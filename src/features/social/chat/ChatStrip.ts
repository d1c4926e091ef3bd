import { Data } from '#data/Data';
import * as Events from '#framework/events';
import type { Heard } from '#platform/core/heard';
import type { List } from '#platform/kit/List';
import { ListCollection } from '#platform/kit/ListCollection';
import { LinkUtils } from '#ui/links/LinkUtils';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import type { ChatMsgInfo } from './ChatMsgInfo';
import { scrollToEnd } from './TalkView';

/** Milliseconds until the list has the height of its new rows, and can scroll to its end. */
const SETTLING = 5;

/** Shows the last messages inside another window. A tap opens the chat window. */
export abstract class ChatStrip extends View {
  declare readonly msgList: List;
  override commands = [Events.chatLineAdded, Events.chatListsRenewed];
  protected readonly lines = new ListCollection<ChatMsgInfo>();
  #scrolling = 0;

  /** Returns the messages to show, from the oldest to the newest. Returns undefined if nothing has changed. */
  protected abstract stored(): readonly ChatMsgInfo[] | undefined;
  protected abstract shows(line: ChatMsgInfo): boolean;

  protected override initUI(): void {
    this.msgList.collection = this.lines;
  }

  protected override addUI(): void {
    super.addUI();
    this.onProperty(this.msgList, 'contentHeight', this.#scrollSoon);
    this.addL(this.msgList, 'resize', this.#scrollSoon);
  }

  override update(): void {
    const lines = this.stored();
    if (lines) this.lines.replaceAll(lines);
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.chatListsRenewed) this.update();
    else if (data && this.shows(data.msg)) {
      if (this.lines.length >= (Data.getSystemParam('max_chat_battle_view_num') || 20)) this.lines.remove(0);
      this.lines.add(data.msg);
    }
  }

  protected holds(lines: readonly ChatMsgInfo[]): boolean {
    return lines.length === this.lines.length && lines.every((line, at) => line === this.lines.itemAt(at));
  }

  /** Opens the chat window, unless the tap was on a link. */
  protected openChat(params?: { readonly hideSystem: boolean }): void {
    if (!LinkUtils.isLink) UI.in.openUI('ChatView', params);
  }

  #scrollSoon(): void {
    this.#scrolling ||= this.after(SETTLING, () => {
      this.#scrolling = 0;
      scrollToEnd(this.msgList);
    });
  }

  protected override removeUI(): void {
    this.#scrolling = 0;
  }
}
