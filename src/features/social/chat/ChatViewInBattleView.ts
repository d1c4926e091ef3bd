/*
 * Chooses which messages a chat strip on the main interface contains. `stored()` supplies the
 * whole list when the strip is rebuilt, and `shows()` decides about each message that arrives
 * afterwards. Both use `PRIVATE`, so a new private type must be added there.
 */
import { Channel } from '#data/ChatConstD';
import { classes, isA } from '#platform/core/classes';
import { SceneManager } from '#scene/SceneManager';
import { GameStatic } from '#ui/GameStatic';
import { ChatCon } from './ChatCon';
import type { ChatMsgInfo } from './ChatMsgInfo';
import { ChatStrip } from './ChatStrip';
import { wantedActivity } from './wantedActivity';

const PRIVATE: readonly number[] = [Channel.PRIVATE, Channel.FRIEND];

/** Chat strip on the main interface. Shows the messages of all channels, but no private ones. */
export class ChatViewInBattleView extends ChatStrip {
  static override skin = 'ChatViewInBattleViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this, 'tap', () => {
      // Taps don't open the chat window while the current room is a `PlotRoom`.
      if (!isA(SceneManager.in.room, 'PlotRoom')) this.openChat();
    });
  }

  protected override stored(): readonly ChatMsgInfo[] | undefined {
    const chat = ChatCon.in;
    const lines = chat?.getTypeMsgList(0, PRIVATE) ?? [];
    if (this.holds(lines)) return undefined;
    if (!chat || !GameStatic.activityId || GameStatic.activityId !== wantedActivity()) return lines;
    // Joining puts the activity's messages last, but the strip needs the oldest first. Times 10
    // and 30 joined with 20 become 10, 20, 30.
    return [...lines, ...chat.getMsgListByActivity(wantedActivity())].sort(
      (a, b) => Number(a.time) - Number(b.time),
    );
  }

  protected override shows({ type }: ChatMsgInfo): boolean {
    return !PRIVATE.includes(type);
  }
}

classes.register('ChatViewInBattleView', ChatViewInBattleView);
