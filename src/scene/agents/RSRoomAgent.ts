/*
 * Chooses whom a robot attacks in an SBossRoom and reports its death, with requests sent only by
 * the client whose player owns the robot. After a random delay on entry, the robot may go for the
 * boss owner, and it tries again when `relive` is called. `targetRid` isn't set here: the methods
 * only ask the server for a new target.
 */
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, isA, type Of } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import type { Remote } from '#platform/core/remote/Mailbox';
import { Utils } from '#platform/core/Utils';
import { ownRid } from '../ownRid';
import { RoomAgent } from './RoomAgent';

/** Agent for a robot in a shared room. The client of the robot's owner controls the robot. */
export interface RSRoomAgent extends Props<'RSRoomAgent'> {}
export class RSRoomAgent extends RoomAgent {
  declare readonly hall: Remote<'RSRoomAgent', 'hall'>;
  #canAttack = false;

  get #isOwn(): boolean {
    // An `ownerRid` of 0 means no owner, so it never matches.
    return this.ownerRid !== 0 && this.ownerRid === ownRid();
  }

  get #bossRoom(): Of<'SBossRoom'> | undefined {
    return isA(this.scene, 'SBossRoom') ? this.scene : undefined;
  }

  on_targetRid(): void {
    App.dispatch(Events.targetChanged, { rid: this.rid, targetRid: this.targetRid });
  }

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    this.#canAttack = false;
    if (!this.scene) return;
    // Without an SBossRoom or configured values, both limits are 0.
    const [least = 0, max = 0] = this.#bossRoom?.chaCfg.aiAttack ?? [];
    const delay = Math.floor(Utils.getRandom(least, max, this.scene.seedr));
    this.addOnceTimer(delay, () => {
      this.#canAttack = true;
      this.attackBossOwner();
    });
  }

  attackBossOwner(): void {
    const room = this.#bossRoom;
    const owner: number = room?.bossOwnerRid ?? 0;
    if (!room || !owner || !this.#canAttack || this.targetRid || !this.#isOwn || owner === this.rid) return;
    // The robot holds back while it is being attacked itself, and never picks a boss owner that is
    // another robot.
    if (room.isBeAttacked(this.rid) || isA(room.getAgentByRid(owner), 'RSRoomAgent')) return;
    this.hall.attackAnother(owner);
  }

  robotBeatBack(attackerRid: number): void {
    // Striking back may replace the boss owner as target, but no other opponent. With boss owner
    // 5, a robot that targets 5 turns to attacker 8, while one that targets 7 stays with 7.
    const isFree = !this.targetRid || this.targetRid === this.#bossRoom?.bossOwnerRid;
    if (isFree && this.#isOwn) this.hall.attackAnother(attackerRid);
  }

  relive(): void {
    this.attackBossOwner();
  }

  override allHeroDie(rid: number): void {
    if (rid !== this.rid || !this.#isOwn) return;
    const killer = isA(this.scene, 'RRoom') ? this.scene.casterEidMap.get(rid) : undefined;
    this.hall.heroDie(killer?.rid ?? 0, killer?.eid ?? 0);
  }
}

classes.register('RSRoomAgent', RSRoomAgent);
