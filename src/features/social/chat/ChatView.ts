/*
 * Shows the messages of one selected channel and sends text to it. `#type` holds that channel:
 * opening the window or tapping a tab sets it, and `update()` derives the title, skin state,
 * selected tab and rows from it. Tabs and links use their own channel numbers, which
 * `CHANNEL_MSG_TYPES` turns into message types, while `CHANNEL_TAB_INDEX` leads from a type back
 * to its tab. A single new message is appended by `command()` without a rebuild, so both paths
 * must apply the same `#belongs()` check and the same capacity.
 */
import { Channel, ChatConstD } from '#data/ChatConstD';
import { Data } from '#data/Data';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import { ListCollection } from '#platform/kit/ListCollection';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { GameStatic } from '#ui/GameStatic';
import { UISound } from '#ui/UISound';
import { ChatCon } from './ChatCon';
import type { ChatMsgInfo } from './ChatMsgInfo';
import { type ChatTab, SYSTEM } from './ChatTabRender';
import { rowOf } from './rows';
import type { ChatViewSkin } from './skins';
import { scrollToEnd, TalkView } from './TalkView';
import { wantedActivity } from './wantedActivity';

interface Params {
  /** Number of the channel to show. It can be a string, because links pass it as text. */
  readonly type?: number | string;
  /** Text that the input field contains when the window opens. */
  readonly input?: string;
  /**
   * If true, `#begin()` marks the system tab as not to be shown.
   */
  readonly hideSystem?: boolean;
}

/**
 * Skin states by message type. A type without an entry uses `state_normal`.
 */
const STATES: Readonly<Record<number, string>> = {
  [Channel.SYSTEM]: 'state_system',
  [Channel.ACTIVITY]: 'state_activity',
  [Channel.WANTED]: 'state_activity',
};

export interface ChatView extends PartsOf<typeof ChatViewSkin> {}

/** Chat window with a tab for each channel. */
export class ChatView extends TalkView<Params | undefined> {
  static override skin = 'ChatViewSkin';
  override commands = [
    Events.chatLineAdded,
    Events.chatListsRenewed,
    Events.levelChanged,
    Events.sceneLoading,
    Events.sceneLeft,
  ];

  /**
   * Message type of the selected channel, not the number of its tab.
   */
  #type: number = Channel.WORLD;
  /**
   * The tabs as the tab bar first had them. `#begin()` builds new records from these, so
   * `hideSystem` from one opening doesn't carry over to the next.
   */
  #tabs: readonly ChatTab[] = [];
  readonly #lines = new ListCollection<ChatMsgInfo>();

  protected override onOpen(): void {
    // Without a type, `Number(undefined)` is NaN, so the lookup finds nothing and the world
    // channel is selected.
    this.#type = ChatConstD.CHANNEL_MSG_TYPES[Number(this.params?.type)] ?? Channel.WORLD;
    // As long as `initUI()` hasn't run, there are no tabs to apply the parameters to. It calls
    // `#begin()` itself.
    if (this.#tabs.length) this.#begin();
  }

  protected override initUI(): void {
    super.initUI();
    // Must come before `#begin()`, which replaces the tab bar's collection.
    this.#tabs = [...(this.tabBar.collection ?? [])];
    this.#begin();
    this.msgList.rendererFor = rowOf;
    this.msgList.collection = this.#lines;
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.regUI(this.sendBtn, 'LT-FSAN');
    this.regGuide('ChatView.onClickSendBtn', this.onClickSendBtn);
    this.addL(this.tabBar, 'itemTap', this.#onTab);
    this.onProperty(this.msgList, 'contentHeight', () => scrollToEnd(this.msgList));
  }

  override update(): void {
    // Only players in an activity's city receive messages to the activity channel. Outside these cities, the world
    // channel is selected instead.
    if (this.#type === Channel.ACTIVITY && !GameStatic.activityId) this.#type = Channel.WORLD;
    const type = this.#type;
    this.panelBottomView.titleIndex = type;
    const level = Player.in?.level ?? 0;
    const needed = Data.getSystemParam('WORLD_MSG_LEVEL') ?? 0;
    // If 30 is needed, level 29 turns the button gray and level 30 doesn't. Without a player, the
    // level counts as 0.
    const isTooLow = type === Channel.WORLD && level < needed;
    this.sendBtn.filters = isTooLow ? FiltersUtils.GRAY_FILTER : null;
    this.currentState = STATES[type] ?? 'state_normal';
    this.tabBar.selectedIndex = ChatConstD.CHANNEL_TAB_INDEX[type] ?? -1;
    // Filtering comes before cutting, so that hidden messages take no places. Of 60 stored
    // messages with 5 hidden, the newest 50 of the other 55 remain at a capacity of 50.
    this.#lines.replaceAll(this.#stored().filter(this.#belongs, this).slice(-this.#capacity));
  }

  override command(...[code, data]: Heard<this>): void {
    if (code !== Events.chatLineAdded) this.update();
    else if (data && this.#belongs(data.msg)) {
      // Makes room first: 50 rows become 49, then 50 again. The loop also removes several rows if
      // the capacity has become smaller.
      while (this.#lines.length >= this.#capacity) this.#lines.remove(0);
      this.#lines.add(data.msg);
    }
  }

  get #capacity(): number {
    // `||` also replaces 0. With a capacity of 0, the loop in `command()` would never end, and
    // `slice(-0)` would keep the whole list.
    return Data.getSystemParam('max_chat_num') || 50;
  }

  #stored(): readonly ChatMsgInfo[] {
    const chat = ChatCon.in;
    if (!chat) return [];
    switch (this.#type) {
      case Channel.SYSTEM:
        return chat.getMsgListByMessageTypes([Channel.SYSTEM, Channel.NOTICE]);
      case Channel.ACTIVITY:
        return chat.getMsgListByActivity(GameStatic.activityId ?? 0);
      case Channel.WANTED:
        return chat.getMsgListByActivity(wantedActivity());
      default:
        return chat.getTypeMsgList(this.#type);
    }
  }

  /** Returns whether a message belongs to the selected channel. */
  #belongs(line: ChatMsgInfo): boolean {
    // `rowOf()` has a row for world messages without a sender, so they must be excluded here.
    if (line.type === Channel.WORLD && !line.srcName) return false;
    return this.#channelOf(line) === this.#type && !!rowOf(line);
  }

  #channelOf({ type, activityId }: ChatMsgInfo): number {
    // The system channel also shows notices. A link can open a channel that only shows notices.
    if (type === Channel.NOTICE && this.#type !== type) return Channel.SYSTEM;
    // Messages about wanted orders arrive with the activity type. Only their activity ID tells
    // them apart.
    return type === Channel.ACTIVITY && activityId === wantedActivity() ? Channel.WANTED : type;
  }

  /** Applies the window's parameters to the input field and the tab bar. */
  #begin(): void {
    if (this.params?.input) this.inputTxt.text = this.params.input;
    const showSystem = !this.params?.hideSystem;
    this.tabBar.collection = this.#tabs.map(tab => ({
      ...tab,
      showSystem: tab.channel !== SYSTEM || showSystem,
    }));
  }

  #onTab({ data }: DisplayEvent<ItemTap<ChatTab>>): void {
    this.#type = ChatConstD.CHANNEL_MSG_TYPES[data.item.channel];
    this.update();
  }

  protected override send(text: string): boolean {
    const chat = ChatCon.in;
    if (!chat) return false;
    if (this.#type === Channel.ACTIVITY) return chat.sendActivityMsg(GameStatic.activityId ?? 0, text);
    // The wanted channel has no message type of its own for sending, so its text goes out as an
    // activity message.
    if (this.#type === Channel.WANTED) return chat.sendActivityMsg(wantedActivity(), text);
    return chat.sendMsg(this.#type, text);
  }

  protected override removeUI(): void {
    this.tabBar.selectedIndex = -1;
    this.tabBar.scrollH = 0;
    super.removeUI();
  }
}

classes.register('ChatView', ChatView);
