import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, isA, use } from '#platform/core/classes';
import type { Remote } from '#platform/core/remote/Mailbox';
import { PlotEvent } from '../constants';
import { ownRid } from '../ownRid';
import { SceneManager } from '../SceneManager';
import type { Sprite } from '../Sprite';
import { RoomAgent } from './RoomAgent';

/** Agent for rooms whose fight the client calculates. */
export class LRoomAgent extends RoomAgent {
  declare readonly hall: Remote<'LRoomAgent', 'hall'>;

  override allHeroDie(rid: number): void {
    if (this.hold && rid === ownRid()) this.hall.heroDie();
  }

  override killMonster({ $eid, x, y }: Sprite): void {
    if (this.hold) this.hall.killMonster($eid, Math.round(x), Math.round(y));
  }

  /** Asks the server to start the fight against the round's boss. Returns whether the request was sent. */
  reqBoss(showMessage = true): boolean {
    App.dispatch(Events.plotEventRaised, { event: PlotEvent.BOSS_CHALLENGED });
    if (!this.checkChallengeBoss(showMessage)) return false;
    this.hall.reqBoss();
    return true;
  }

  checkChallengeBoss(showMessage = true): boolean {
    if (use('BagItems')?.checkAllCapability(showMessage) === false) return false;
    const room = SceneManager.in.room;
    let refusal = '';
    if (!isA(room, 'MainRoom')) refusal = 'round_is_not_mainroom';
    else if (room.isBoss) refusal = 'round_select_cur_round_tip';
    else if (!room.bossCanChallenge) refusal = 'round_challenge_not_enough_power';
    if (refusal && showMessage) Prompt.msgId(refusal);
    return !refusal;
  }

  /** Unused in this project, but kept for extensions. */
  callLuckBoss(): void {
    this.hall.callLuckBoss();
  }

  /** Unused in this project, but kept for extensions. */
  exchangeBuff(index: number): void {
    this.hall.exchangeBuff(index);
  }

  /** Unused in this project, but kept for extensions. */
  updatePos(x: number): void {
    this.hall.updatePos(Math.round(x));
  }
}

classes.register('LRoomAgent', LRoomAgent);
