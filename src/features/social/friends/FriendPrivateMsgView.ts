import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { ListCollection } from '#platform/kit/ListCollection';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { headOf } from '#ui/widgets/icons/showHead';
import { show } from '#ui/widgets/show';
import { ChatCon } from '../chat/ChatCon';
import { Channel, type ChatMsgInfo } from '../chat/ChatMsgInfo';
import { rowOf } from '../chat/rows';
import { scrollToEnd, TalkView } from '../chat/TalkView';
import { FriendCon } from './FriendCon';
import type { FollowInfo } from './records';
import type { FriendPrivateMsgViewSkin, LordHeadIconNameSkin } from './skins';

const FRIENDS = 4;
/** Rows find their heights over some frames: so often it must stay the same, at looks so many milliseconds apart. */
const QUIET_LOOKS = 3;
const LOOK_PAUSE = 50;

export interface FriendPrivateMsgView extends PartsOf<typeof FriendPrivateMsgViewSkin> {}

/** Talking with one friend at a time. It may begin with the one whose name it is given. */
export class FriendPrivateMsgView extends TalkView<string | undefined> {
  static override skin = 'FriendPrivateMsgViewSkin';
  override commands = [
    Events.chatLineAdded,
    Events.chatListsRenewed,
    Events.followsChanged,
    Events.followersChanged,
    Events.friendChanged,
  ];

  readonly #lines = new ListCollection<ChatMsgInfo>();
  /** How far each friend's lines were scrolled. */
  readonly #places = new Map<string, number>();
  /** Of whom nothing has come since his lines were shown. */
  readonly #read = new Set<string>();
  /** What he has begun to write to each, by the numbers of friends; and to whom he writes now. */
  readonly #drafts = new Map<number, string>();
  #reader = 0;
  /** What has gone out, until it stands among the lines. */
  #sent = '';
  #wait: { at: number; height: number; quiet: number } | undefined = undefined;

  protected override initUI(): void {
    super.initUI();
    this.msgList.rendererFor = rowOf;
    this.msgList.collection = this.#lines;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.partnerList, 'change', this.#onPartner);
  }

  get #partner(): string | undefined {
    return (this.partnerList.selectedItem as FollowInfo | undefined)?.name;
  }

  override update(): void {
    super.update();
    const { partnerList } = this;
    const friends = FriendCon.in?.viewGetList(FRIENDS) ?? [];
    partnerList.collection = friends;
    const index = Math.max(
      0,
      friends.findIndex(({ name }) => name === this.params),
    );
    partnerList.selectedIndex = friends.length ? index : -1;
    this.validateNow();
    const height = partnerList.rendererAt(0)?.height ?? 0;
    partnerList.scrollV = index * height + partnerList.gap * Math.max(0, index - 1);
    this.#showPartner();
  }

  override command(code: string, data?: { msg: ChatMsgInfo }): void {
    if (code === Events.chatLineAdded) {
      if (data?.msg.type !== Channel.FRIEND) return;
      const { srcName = '' } = data.msg;
      if (srcName === use('Player')?.name) this.#sent = '';
      this.#read.delete(srcName);
      this.#fill();
    } else if (code === Events.chatListsRenewed) this.#fill();
    else this.#followFriends(code === Events.friendChanged);
  }

  /** Others come, go and change their names; whom one talks with stays chosen, or nobody is. */
  #followFriends(isRenamed: boolean): void {
    const { partnerList } = this;
    const partner = partnerList.selectedItem as FollowInfo | undefined;
    const friends: ListCollection<FollowInfo> = partnerList.collection!;
    friends.renew(FriendCon.in?.viewGetList(FRIENDS) as FollowInfo[]);
    partnerList.selectedIndex = [...friends].findIndex(({ rid }) => rid === partner?.rid);
    if (isRenamed || !this.#partner) this.#showPartner();
    // Who is no friend any more hasn't got it.
    if (!this.#partner) this.inputTxt.text ||= this.#sent;
  }

  #onPartner(): void {
    this.msgList.scrollV = this.#places.get(this.#partner ?? '') ?? 0;
    this.#showPartner();
  }

  /** Whose friend has gone finds his words still there. */
  #showDraft(): void {
    const { rid } = (this.partnerList.selectedItem as FollowInfo | undefined) ?? {};
    if (!rid || rid === this.#reader) return;
    this.#drafts.set(this.#reader, this.inputTxt.text);
    this.inputTxt.text = this.#drafts.get(rid) ?? '';
    this.#reader = rid;
  }

  #showPartner(): void {
    const name = this.#partner;
    this.#showDraft();
    show(this.titleGroup, !!name);
    this.titleTxt.text = name ? Msg.getPHE('chat_doing_title', playerText(name)) : '';
    this.#fill();
  }

  #fill(): void {
    const name = this.#partner;
    if (name) this.#read.add(name);
    this.#lines.replaceAll(name ? ChatCon.in?.getFriendMsgList(name) : []);
    if (this.#wait) return;
    this.#wait = { at: engineTime(), height: this.msgList.contentSize.height, quiet: 0 };
    this.addFrame(this.#settle);
  }

  #settle(): void {
    const wait = this.#wait;
    if (!wait || engineTime() - wait.at <= LOOK_PAUSE) return;
    const { height } = this.msgList.contentSize;
    wait.quiet = height === wait.height ? wait.quiet + 1 : 0;
    wait.height = height;
    wait.at = engineTime();
    if (wait.quiet < QUIET_LOOKS) return;
    this.#endWait();
    scrollToEnd(this.msgList);
    const name = this.#partner;
    if (name) this.#places.set(name, this.msgList.scrollV);
  }

  #endWait(): void {
    this.#wait = undefined;
    this.removeTask(this.hashCode);
  }

  protected override send(text: string): boolean {
    const name = this.#partner;
    if (!name) Prompt.msgId('chat_target_name_empty');
    const isOut = !!name && !!ChatCon.in?.sendFriendMsg(name, text);
    if (isOut) this.#sent = text;
    return isOut;
  }

  /** What there was to read is read, of those who were looked at. */
  protected override onClose(): void {
    for (const name of this.#read) ChatCon.in?.readFriend(name);
    this.#read.clear();
    this.#sent = '';
    App.dispatch(Events.privateLinesChanged);
  }

  protected override removeUI(): void {
    this.#endWait();
    super.removeUI();
  }
}

export interface ChatPriviteIcon extends PartsOf<typeof LordHeadIconNameSkin> {}

/** A friend with whom one can talk. */
export class ChatPriviteIcon extends ItemView<FollowInfo> {
  static override skin = 'LordHeadIconNameSkin';

  override update(): void {
    if (!this.data) return;
    super.update();
    this.updateImage(this.headIcon, headOf(this.data));
    this.sexIcon.source = ConstD.getSexIcon(this.data.sex ?? 0);
    this.nameTxt.text = this.data.name;
  }
}

classes.register('FriendPrivateMsgView', FriendPrivateMsgView);
classes.register('ChatPriviteIcon', ChatPriviteIcon);
