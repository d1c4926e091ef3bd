/*
 * Shows the chat with the friend who is selected in a list, and a title with the friend's name.
 * `update` selects a friend from the window's parameter, and a later choice arrives through the
 * list's `change` event. Both paths end in `#showPartner`, which sets the title and lets `#fill`
 * load the messages. Because the rows grow over several frames, `#fill` starts a wait, and
 * `#settle` measures the list on later frames until it can scroll to the end. `#wait` holds the
 * state of that wait, so at most one runs at a time.
 */
import { Channel } from '#data/ChatConstD';
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import type { Heard } from '#platform/core/heard';
import { ListCollection } from '#platform/kit/ListCollection';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { headOf } from '#ui/widgets/icons/showHead';
import { show } from '#ui/widgets/show';
import { ChatCon } from '../chat/ChatCon';
import type { ChatMsgInfo } from '../chat/ChatMsgInfo';
import { rowOf } from '../chat/rows';
import { scrollToEnd, TalkView } from '../chat/TalkView';
import { FRIENDS, FriendCon } from './FriendCon';
import type { FollowInfo } from './records';
import type { FriendPrivateMsgViewSkin, LordHeadIconNameSkin } from './skins';

/**
 * Number of equal measurements after which the height of the message list is final. The rows get their heights over
 * several frames.
 */
const EQUAL_HEIGHTS = 3;
/** Milliseconds between two measurements of the message list's height. */
const MEASURING_PAUSE = 50;

export interface FriendPrivateMsgView extends PartsOf<typeof FriendPrivateMsgViewSkin> {}

/** Window for chatting with friends, one at a time. The parameter is the name of the friend to select. */
export class FriendPrivateMsgView extends TalkView<string | undefined> {
  static override skin = 'FriendPrivateMsgViewSkin';
  override commands = [Events.chatLineAdded];

  readonly #lines = new ListCollection<ChatMsgInfo>();
  /** Scroll position of each chat, by the friend's name. */
  readonly #places = new Map<string, number>();
  /**
   * Exists while `#settle` is measuring: `at` is the time of the last measurement, `height` its
   * result, and `quiet` the number of equal results in a row.
   */
  #wait: { at: number; height: number; quiet: number } | undefined;

  protected override initUI(): void {
    super.initUI();
    // The messages are narrower here than in the chat window, because the list of friends is beside them.
    this.emotionList.layout = new GridLayout({ columns: 5, gap: 2, justify: 'gaps' });
    this.msgList.rendererFor = rowOf;
    this.msgList.collection = this.#lines;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.partnerList, 'change', this.#onPartner);
  }

  /**
   * The selection in the list is the source for the title, the messages, the scroll positions and
   * the receiver of a message.
   */
  get #partner(): string | undefined {
    return (this.partnerList.selectedItem as FollowInfo | undefined)?.name;
  }

  override update(): void {
    const { partnerList } = this;
    const friends = FriendCon.in?.viewGetList(FRIENDS) ?? [];
    partnerList.collection = friends;
    // An unknown or absent name gives -1 from `findIndex`, which becomes 0, so the first friend is
    // selected.
    const index = Math.max(
      0,
      friends.findIndex(({ name }) => name === this.params),
    );
    partnerList.selectedIndex = friends.length ? index : -1;
    // The rows must exist before their height can be read below.
    this.validateNow();
    // With rows of 138 and gaps of 8, index 3 scrolls to 3 * 138 + 8 * 2 = 430, while that row
    // starts at 438. For index 0, `Math.max` keeps the gap term from becoming negative.
    const height = partnerList.rendererAt(0)?.height ?? 0;
    // The gap above the selected friend stays visible.
    partnerList.scrollV = index * height + partnerList.gap * Math.max(0, index - 1);
    this.#showPartner();
  }

  /**
   * A friend message reloads the lines of the selected friend, whoever wrote it.
   */
  override command(...[, { msg }]: Heard<this>): void {
    if (msg.type === Channel.FRIEND) this.#fill();
  }

  /**
   * The stored position applies until `#settle` has finished and scrolls the list again. A friend
   * without a stored position starts at the top.
   */
  #onPartner(): void {
    this.msgList.scrollV = this.#places.get(this.#partner ?? '') ?? 0;
    this.#showPartner();
  }

  #showPartner(): void {
    const name = this.#partner;
    show(this.titleGroup, !!name);
    this.titleTxt.text = name ? Msg.getPHE('chat_doing_title', playerText(name)) : '';
    this.#fill();
  }

  #fill(): void {
    const name = this.#partner;
    this.#lines.replaceAll(name ? ChatCon.in?.getFriendMsgList(name) : []);
    // A running wait also covers the new lines: if they change the height, `#settle` counts from 0
    // again.
    if (this.#wait) return;
    this.#wait = { at: engineTime(), height: this.msgList.contentSize.height, quiet: 0 };
    this.addFrame(this.#settle);
  }

  /**
   * Runs on each frame, but measures only when more than 50 ms have passed. If the wait starts at
   * height 400 and the measurements are 620, 620, 620, 620, `quiet` goes 0, 1, 2, 3, and the
   * fourth one ends the wait.
   */
  #settle(): void {
    const wait = this.#wait;
    if (!wait || engineTime() - wait.at <= MEASURING_PAUSE) return;
    const { height } = this.msgList.contentSize;
    wait.quiet = height === wait.height ? wait.quiet + 1 : 0;
    wait.height = height;
    wait.at = engineTime();
    if (wait.quiet < EQUAL_HEIGHTS) return;
    this.#endWait();
    scrollToEnd(this.msgList);
    // The friend is read now, not when the wait began, because another one may have been selected
    // in between.
    const name = this.#partner;
    if (name) this.#places.set(name, this.msgList.scrollV);
  }

  /**
   * Both steps belong together. If `#wait` stayed set without the frame task, `#fill` would return
   * early and the list would no longer scroll to its end.
   */
  #endWait(): void {
    this.#wait = undefined;
    this.removeTask(this.hashCode);
  }

  /**
   * Returns true only if nothing was refused and `ChatCon` reports success. Without a partner both
   * conditions hold, so the `partner!` below relies on `refuses` returning true for them.
   */
  protected override send(text: string): boolean {
    const partner: FollowInfo | undefined = this.partnerList.selectedItem;
    const isRefused = refuses(
      [!partner, 'chat_target_name_empty'],
      [!partner?.isMutual, 'chat_friend_must_be_mutual'],
    );
    return !isRefused && !!ChatCon.in?.sendFriendMsg(partner!.name, text);
  }

  protected override onClose(): void {
    ChatCon.currentPrivateInfo = undefined;
    App.dispatch(Events.privateLinesChanged);
  }

  protected override removeUI(): void {
    this.#endWait();
    super.removeUI();
  }
}

export interface ChatPriviteIcon extends PartsOf<typeof LordHeadIconNameSkin> {}

/** A friend in the list beside the chat. */
export class ChatPriviteIcon extends ItemView<FollowInfo | undefined> {
  static override skin = 'LordHeadIconNameSkin';

  /**
   * Without data the row keeps what it showed before.
   */
  override update(): void {
    if (!this.data) return;
    this.updateImage(this.headIcon, headOf(this.data));
    this.sexIcon.source = ConstD.getSexIcon(this.data.sex ?? 0);
    this.nameTxt.text = this.data.name;
  }
}

classes.register('FriendPrivateMsgView', FriendPrivateMsgView);
// The skin of the chat window names this class as a string in `itemRenderer`, so the two names
// must stay equal.
classes.register('ChatPriviteIcon', ChatPriviteIcon);
