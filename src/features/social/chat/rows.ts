/*
 * Draws the rows of chat messages and decides which row a message gets. `rowOf()` returns the
 * registered name of a class, chosen by the message type and by whether the sender is the player,
 * somebody else or nobody. `ChatView` uses it both to create rows and to leave out messages
 * without one. Rows with a sender share `ChatItem`, which fills the parts that its skin has, and
 * guild rows only override its `post`. Two small rows for channel labels and emoticons are
 * recorded at the end.
 */
import { Channel, ChatConstD } from '#data/ChatConstD';
import { ConstD } from '#data/ConstD';
import { HtmlUtils } from '#data/HtmlUtils';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import { recordRow, text } from '#ui/recordRow';
import type { WantedChannelItemSkin } from '#ui/skins';
import { showHead } from '#ui/widgets/icons/showHead';
import { show } from '#ui/widgets/show';
import type { ChatMsgInfo } from './ChatMsgInfo';
import type {
  ChatMyMsgItemSkin,
  ChatOthersItemSkin,
  ChatPrivateMsgItemSkin,
  ChatSystemItemSkin,
  EmotionImgSkin,
} from './skins';

/**
 * The parts are optional because subclasses have skins of their own, which may lack some of them.
 * Code in `ChatItem` must therefore check a part before using it.
 */
export interface ChatItem extends Partial<PartsOf<typeof ChatMyMsgItemSkin>> {}

/** Row of a chat message. A tap on the sender's portrait opens the window about this player. */
export class ChatItem extends ItemView<ChatMsgInfo | undefined> {
  protected override addUI(): void {
    super.addUI();
    if (this.headIcon) this.addL(this.headIcon, 'tap', this.#showPlayer);
  }

  override update(): void {
    if (!this.data) return;
    const { srcName, info } = this.data;
    const { nameTxt, vipItem, headIcon } = this;
    if (nameTxt) nameTxt.text = srcName ?? '';
    // Without sender data, the level is 0 and the VIP badge is hidden.
    const vipLevel = info?.vipLevel ?? 0;
    show(vipItem, vipLevel > 0);
    if (vipItem && vipLevel > 0) vipItem.data = vipLevel;
    // The row may have shown another message before. Without sender data, the default portrait must replace the old
    // one.
    if (headIcon) showHead(headIcon, info ?? {});
    this.#showPost();
    this.showText(this.data.msg);
  }

  /** Shows the text, and makes its background as wide as the text. */
  protected showText(text: string): void {
    const { msgTxt } = this;
    if (!msgTxt) return;
    // The text must be set before the width is read. With a `maxW` of 300, a text 120 wide gives
    // 120, and one 450 wide gives 300.
    msgTxt.parser(text);
    msgTxt.width = Math.min(msgTxt.maxW, msgTxt.textWidth);
  }

  /** Guild rank of the sender, such as leader. Only set in the guild's channel. */
  protected get post(): string | undefined {
    return undefined;
  }

  /**
   * Hides the field and empties it if there is no rank, so that a reused row doesn't keep the rank
   * of an earlier sender.
   */
  #showPost(): void {
    const { post, postTxt } = this;
    show(postTxt, !!post);
    if (postTxt) postTxt.text = post ?? '';
  }

  #showPlayer(): void {
    // Messages without a sender name have no player to look up, so the tap does nothing.
    if (this.data?.srcName) Player.in?.getAnotherPlayerInfo(this.data.srcName);
  }
}

/**
 * Looks up the rank by the sender's name in the current member data. Returns undefined if no
 * member is found, and `#showPost()` then hides the rank.
 */
function guildPost(line: ChatMsgInfo | undefined): string | undefined {
  const member = use('Party')?.getMemberInfoByName(line?.srcName);
  return member && ConstD.getPartyPost(member.partyJob);
}

export class ChatMyMsgItem extends ChatItem {
  static override skin = 'ChatMyMsgItemSkin';
}

export interface ChatOthersItem extends Partial<PartsOf<typeof ChatOthersItemSkin>> {}
export class ChatOthersItem extends ChatItem {
  static override skin = 'ChatOthersItemSkin';
}

export class ChatMyPartyMsgItem extends ChatMyMsgItem {
  protected override get post() {
    return guildPost(this.data);
  }
}

export class ChatOthersPartyItem extends ChatOthersItem {
  protected override get post() {
    return guildPost(this.data);
  }
}

export interface ChatPrivateMsgItem
  extends Partial<Omit<PartsOf<typeof ChatPrivateMsgItemSkin>, keyof ChatItem>> {}

/** Row of a private message. Also shows when it was sent. */
export class ChatPrivateMsgItem extends ChatItem {
  static override skin = 'ChatPrivateMsgItemSkin';

  override update(): void {
    super.update();
    if (this.timeTxt) this.timeTxt.text = DateUtils.formatDigitTime(this.data?.time);
  }

  protected override removeUI(): void {
    this.msgTxt?.parser('');
  }
}

export class ChatPrivateOthersItem extends ChatPrivateMsgItem {
  static override skin = 'ChatPrivateOthersItemSkin';
}

const MARKS: Readonly<Record<number, string>> = {
  [Channel.SYSTEM]: 'word_system_big',
  [Channel.NOTICE]: 'word_notice',
};

export interface ChatSystemItem extends PartsOf<typeof ChatSystemItemSkin> {}

/** Row of a system message, which has no sender. */
export class ChatSystemItem extends ItemView<ChatMsgInfo | undefined> {
  static override skin = 'ChatSystemItemSkin';

  override update(): void {
    if (!this.data) return;
    const { type, msg } = this.data;
    // Guild and private messages without a sender also use this row. They have no mark of their
    // own and get the system mark, but their text is still colored by their own type.
    this.markImg.source = MARKS[type] ?? MARKS[Channel.SYSTEM];
    this.msgTxt.parser(HtmlUtils.color(ChatConstD.CHANNEL_MSG_COLORS[type], msg));
  }
}

// These names must match `RowName`, since `rowOf()` returns names and not classes.
// `ChatWantedsItem` extends `ChatItem` and registers itself in its own module, so this module
// needn't import it back.
classes.register('ChatMyMsgItem', ChatMyMsgItem);
classes.register('ChatOthersItem', ChatOthersItem);
classes.register('ChatMyPartyMsgItem', ChatMyPartyMsgItem);
classes.register('ChatOthersPartyItem', ChatOthersPartyItem);
classes.register('ChatPrivateMsgItem', ChatPrivateMsgItem);
classes.register('ChatPrivateOthersItem', ChatPrivateOthersItem);
classes.register('ChatSystemItem', ChatSystemItem);

type RowName =
  | 'ChatMyMsgItem'
  | 'ChatOthersItem'
  | 'ChatMyPartyMsgItem'
  | 'ChatOthersPartyItem'
  | 'ChatPrivateMsgItem'
  | 'ChatPrivateOthersItem'
  | 'ChatSystemItem'
  | 'ChatWantedsItem';
/**
 * Row names for a message from the player, from somebody else, and without a sender name.
 */
type Kinds = readonly [own: RowName, others: RowName, system: RowName];

/**
 * Talk without a sender name uses the row for other players, not the system row.
 */
const TALK: Kinds = ['ChatMyMsgItem', 'ChatOthersItem', 'ChatOthersItem'];
const PRIVATE: Kinds = ['ChatPrivateMsgItem', 'ChatPrivateOthersItem', 'ChatSystemItem'];
const SYSTEM: Kinds = ['ChatSystemItem', 'ChatSystemItem', 'ChatSystemItem'];

/**
 * Message types without an entry have no row. The wanted channel needs none, because its messages
 * have the activity type.
 */
const KINDS: Readonly<Record<number, Kinds>> = {
  [Channel.WORLD]: TALK,
  [Channel.ACTIVITY]: TALK,
  [Channel.GUILD]: ['ChatMyPartyMsgItem', 'ChatOthersPartyItem', 'ChatSystemItem'],
  [Channel.PRIVATE]: PRIVATE,
  [Channel.FRIEND]: PRIVATE,
  [Channel.SYSTEM]: SYSTEM,
  [Channel.NOTICE]: SYSTEM,
};
/**
 * Only in these channels does `extra` turn a message into an invitation row. Elsewhere it is
 * ignored.
 */
const INVITING: readonly number[] = [Channel.WORLD, Channel.ACTIVITY, Channel.GUILD];

/** Returns the class of the row for a message. Returns undefined if messages of this type aren't shown. */
export function rowOf({ type, srcName, extra }: ChatMsgInfo): RowName | undefined {
  // Comes before the check of the sender, so the player's own invitations get the same row as
  // those of others.
  if (extra && INVITING.includes(type)) return 'ChatWantedsItem';
  // For an unknown type, the empty array makes all three names undefined, and so the result too.
  const [own, others, system] = KINDS[type] ?? [];
  if (!srcName) return system;
  return srcName === Player.in?.name ? own : others;
}

recordRow<typeof WantedChannelItemSkin, { label: string }>('ChatChannelItem', {
  skin: 'WantedChannelItemSkin',
  parts: { labelDisplay: text('label') },
});
// The record is the number of an emoticon as text. The seventh one has "07".
recordRow<typeof EmotionImgSkin, string>('EmotionImg', {
  skin: 'EmotionImgSkin',
  parts: {
    // Parsing removes the leading zero, so "07" gives `emotion_7`. An empty record is passed on as
    // it is, without building a name.
    c_img: (part, record, row) => row.updateImage(part, record && `emotion_${Number.parseInt(record, 10)}`),
  },
});
