/*
 * Draws one chat message in a row. The message's type selects the state of the skin, and `ChatCon`
 * builds the markup if the message has a sender.
 */
import { Channel, ChatConstD } from '#data/ChatConstD';
import { HtmlUtils } from '#data/HtmlUtils';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { ChatCon } from './ChatCon';
import type { ChatMsgInfo } from './ChatMsgInfo';
import type { ChatBattleViewItemSkin } from './skins';
import { wantedActivity } from './wantedActivity';

const STATES: Readonly<Record<number, string>> = {
  [Channel.WORLD]: 'state_world',
  [Channel.GUILD]: 'state_union',
  [Channel.NOTICE]: 'state_broadcast',
  [Channel.SYSTEM]: 'state_system',
};

export interface ChatBattleViewItem extends PartsOf<typeof ChatBattleViewItemSkin> {}

/** Row of a chat strip. Shows the channel, the sender and the text in one label. */
export class ChatBattleViewItem extends ItemView<ChatMsgInfo | undefined> {
  protected override defaultSkin() {
    return findSkin('ChatBattleViewItemSkin');
  }

  override update(): void {
    if (!this.data) return;
    const { type, activityId, srcName, msg } = this.data;
    // Activity messages share one type, so the activity's ID decides: the current wanted activity
    // gets `state_cross`, any other `state_camp`.
    const ofActivity = activityId === wantedActivity() ? 'state_cross' : 'state_camp';
    const state = type === Channel.ACTIVITY ? ofActivity : STATES[type];
    // A type that isn't in `STATES`, such as a friend's message, leaves the row in its previous
    // state.
    if (state) this.currentState = state;
    // Without a sender or without a `ChatCon`, the row falls back to the bare text in the color of
    // the channel.
    const text = srcName && ChatCon.in?.combineChatMsg(this.data);
    this.msgTxt.parser(text || HtmlUtils.color(ChatConstD.CHANNEL_MSG_COLORS[type], msg));
  }
}

classes.register('ChatBattleViewItem', ChatBattleViewItem);
