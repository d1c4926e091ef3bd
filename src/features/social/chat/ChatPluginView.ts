/*
 * Shows recent messages above an input field and sends the player's text to a selected channel.
 * The list combines the messages of one activity with those of the world and guild channels. The
 * selected index is kept on the `Wanted` class, so it outlasts this view and is applied again when
 * the view is next added. `moduleType` decides which activity is read and written.
 */
import { Channel, ChatConstD } from '#data/ChatConstD';
import { classes } from '#platform/core/classes';
import { isWithin } from '#platform/engine/displayed';
import type { DisplayEvent, TouchEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { ChatCon } from './ChatCon';
import type { ChatMsgInfo } from './ChatMsgInfo';
import { ChatStrip } from './ChatStrip';
import type { ChatPluginViewSkin } from './skins';
import { fitLine } from './TalkView';
import { wantedActivity } from './wantedActivity';

interface Entry {
  readonly type: number;
  readonly label: string;
}

/** Number of channels from the skin that the player can select. */
const OFFERED = 3;
/**
 * Types that this strip leaves out, even if they arrive while it is open.
 */
const ELSEWHERE: readonly number[] = [Channel.SYSTEM, Channel.NOTICE, Channel.PRIVATE, Channel.FRIEND];

export interface ChatPluginView extends PartsOf<typeof ChatPluginViewSkin> {}

/** Chat strip for windows about teams. Has an input field in which the player writes a text to find members. */
export class ChatPluginView extends ChatStrip {
  static override skin = 'ChatPluginViewSkin';
  #entries: readonly Entry[] = [];
  #margins = { top: 0, bottom: 0 };
  #isOfOrders = false;

  get scrollTop(): number {
    return this.#margins.top;
  }
  set scrollTop(value: number) {
    this.#margins.top = value;
    this.#showMargins();
  }

  get scrollBottom(): number {
    return this.#margins.bottom;
  }
  set scrollBottom(value: number) {
    this.#margins.bottom = value;
    this.#showMargins();
  }

  /** Makes the strip use the channel of the wanted orders. The value doesn't matter. */
  set moduleType(_value: unknown) {
    this.#isOfOrders = true;
    if (this.isEntered) this.updateIfReady();
  }

  get #activityId(): number {
    // Stays 0 until `moduleType` is set. Messages without an activity have the same number.
    return this.#isOfOrders ? wantedActivity() : 0;
  }

  #showMargins(): void {
    // The margins can be set before the skin's parts exist. They are kept in the field, and
    // `initUI` applies them later.
    if (this.scroller) {
      this.scroller.top = this.#margins.top;
      this.scroller.bottom = this.#margins.bottom;
    }
  }

  protected override initUI(): void {
    super.initUI();
    // Copies the entries, so cutting them to three leaves the skin's collection alone. The list
    // and `#entries` must stay the same, because a selected index is used for both.
    this.#entries = [...(this.channelList.collection ?? [])].slice(0, OFFERED);
    this.channelList.collection = this.#entries;
    this.#showMargins();
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.scroller, 'tap', () => this.openChat({ hideSystem: true }));
    // The button has already switched when this event arrives, so selected means unfolded, and
    // `#fold` sets the button to the state it already has.
    this.addL(this.foldBtn, 'change', () => this.#fold(!this.foldBtn.selected));
    this.addL(this.channelList, 'itemTap', ({ data }: DisplayEvent<ItemTap<Entry>>) =>
      this.#choose(data.index),
    );
    this.onTap(this.sendBtn, this.#send);
    this.addL(this.inputTxt, 'change', () => fitLine(this.inputTxt));
    // Listens on the whole stage, so that a tap outside the channel list and its button folds the
    // list.
    this.addL(this.stage!, 'tap', this.#onTap);
    this.inputTxt.text = '';
    this.#choose(classes.find('Wanted')!.chatSelectIndex);
  }

  #fold(isFolded: boolean): void {
    this.foldBtn.selected = !isFolded;
    this.channelGroup.visible = !isFolded;
  }

  #choose(index: number): void {
    this.channelList.selectedIndex = index;
    this.foldBtn.label = this.#entries[index]?.label ?? '';
    classes.find('Wanted')!.chatSelectIndex = index;
    this.#fold(true);
  }

  #onTap({ target }: TouchEvent): void {
    if (!isWithin(target, this.channelGroup) && !isWithin(target, this.foldBtn)) this.#fold(true);
  }

  #send(): void {
    const entry = this.#entries[this.channelList.selectedIndex];
    // No entry belongs to an index of -1 or one past the offered channels, so nothing is sent.
    if (!entry) return;
    const type = ChatConstD.CHANNEL_MSG_TYPES[entry.type];
    const { text } = this.inputTxt;
    const isSent =
      type === Channel.ACTIVITY
        ? ChatCon.in?.sendActivityMsg(this.#activityId, text)
        : ChatCon.in?.sendMsg(type, text);
    // A refused text stays in the field, so the player can change it or send it again later.
    if (isSent) this.inputTxt.text = '';
  }

  protected override stored(): readonly ChatMsgInfo[] | undefined {
    const chat = ChatCon.in;
    // Both sources go into a new array, so sorting doesn't reorder the stored lists. They are
    // sorted together here, so the second one is requested unsorted: times 10 and 30 from the
    // activity and 20 from the world channel give 10, 20, 30.
    const lines = [
      ...(chat?.getMsgListByActivity(this.#activityId) ?? []),
      ...(chat?.getMsgListByMessageTypes([Channel.WORLD, Channel.GUILD], false) ?? []),
    ].sort((a, b) => Number(a.time) - Number(b.time));
    return this.holds(lines) ? undefined : lines;
  }

  protected override shows({ type, activityId }: ChatMsgInfo): boolean {
    // With wanted activity 7, a message of activity 5 is hidden, while a world message with
    // activity 0 passes.
    return !ELSEWHERE.includes(type) && (!activityId || activityId === this.#activityId);
  }

  protected override removeUI(): void {
    // Clears the list directly and not through `#choose`, which would overwrite the remembered
    // index with -1.
    this.channelList.selectedIndex = -1;
    super.removeUI();
  }
}

classes.register('ChatPluginView', ChatPluginView);
