import { ItemUtils } from '#data/ItemUtils';
import { Outcome } from '#data/scenes';
import { classes, isA, type Of } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { callLater } from '#platform/core/frame';
import { guarded } from '#platform/core/log';
import type { Props, Struct } from '#platform/core/remote/calls';
import { UI } from '#ui/UI';
import type { RoomAgent } from './agents/RoomAgent';
import { ownRid } from './ownRid';
import { RRoom } from './RRoom';
import type { Master } from './Scene';
import { SceneManager } from './SceneManager';

interface Step {
  readonly step: number;
  readonly time: number;
  readonly commands: string;
}

/** Maximum number of steps that a slow client runs in one frame to catch up. */
const MAX_STEPS = 40;

/** Command from the server. All clients run it in the same step. */
interface Command {
  type?: number;
  eid?: number;
  isValid?: boolean;
  skillId?: number;
}

const COMMANDS: Readonly<Record<number, (room: FRoom, command: Command) => void>> = {
  1: room => room.onReadyEnterMap(),
  2(room, { eid = 0, isValid = false }) {
    const sprite = room.getSpriteByEid(eid);
    if (!sprite) return;
    if (isValid) sprite.reciveGuiseReady();
    else sprite.isValid = false;
  },
  3(room, { eid = 0, skillId = 0 }) {
    const unit = room.getSpriteByEid(eid);
    if (isA(unit, 'Role')) unit.receiveUseSkill(skillId);
  },
  4: (room, { eid }) => room.avatarOf(eid)?.receiveTrans(),
  5: (room, { eid }) => room.avatarOf(eid)?.receiveTransBegin(),
  6: (room, { eid }) => room.avatarOf(eid)?.receiveTransEnd(),
};

/**
 * Room in which players fight each other. The server sends the steps of the fight, with the same commands for
 * all players. Each client calculates all units, so the result must be the same on all clients.
 */
export interface FRoom extends Omit<Props<'FRoom'>, keyof RRoom> {}
export class FRoom extends RRoom {
  /** Steps that the server has sent, but that haven't run yet. */
  readonly #steps: Step[] = [];

  override get leftSide(): 'camp' {
    return 'camp';
  }

  override get isLockStep(): boolean {
    return true;
  }

  avatarOf(eid = 0): Of<'Avatar'> | undefined {
    const unit = this.getSpriteByEid(eid);
    return isA(unit, 'Avatar') ? unit : undefined;
  }

  onUpdateStep(step: number, time: number, commands: string): void {
    const isNext = !this.#steps.length;
    this.#steps.push({ step, time, commands });
    if (isNext) this.#catchUp();
  }

  /**
   * Runs the steps that have arrived. Each step waits until the pictures of all units have loaded, because
   * the frames of the animations trigger the hits.
   */
  #catchUp(): void {
    for (let count = 0; count < MAX_STEPS && this.#steps.length && this.#isLoaded; count++) {
      this.#runStep(this.#steps.shift()!);
    }
    if (this.#steps.length) callLater(this.#catchUp, this);
  }

  get #isLoaded(): boolean {
    return this.objList.every(({ isValid, guise }) => !isValid || !guise || guise.isLoaded);
  }

  #runStep({ step, time, commands }: Step): void {
    const list: unknown = Functor.parse(commands);
    if (Array.isArray(list)) for (const command of list) guarded(this.onLockStepCommand, this, command);
    this.stepTotal = step;
    if (this.isReady) this.onEnterFrame(time);
  }

  override onLeftMap(): void {
    this.#steps.length = 0;
    super.onLeftMap();
  }

  onLockStepCommand(command: Command | null | undefined): void {
    if (command?.type) COMMANDS[command.type]?.(this, command);
  }

  /** Reports that the map has loaded. The fight begins when all players have reported this. */
  override sendMapReady(): void {
    const view = UI.in.isOpen(this.loadingUIName) ? UI.in.getUI(this.loadingUIName) : undefined;
    (view as { waitOtherPlayer?(): void } | undefined)?.waitOtherPlayer?.();
    const agent = this.getAgentByRid(ownRid());
    if (!isA(agent, 'FRoomAgent')) return;
    agent.setProgress(100, true);
    agent.sendMapReady();
  }

  /** Does nothing, because a command in `onUpdateStep` starts the fight. */
  override onStart(): void {}

  /**
   * Returns the unit that the camera follows. This must be the same unit on all clients, because it is
   * updated first in each step.
   */
  override getSceneMaster(): Master | undefined {
    const avatar = this.heros.get(this.getAgentByRid(this.masterrid)?.avatareid ?? 0);
    if (avatar && !avatar.isDead) return avatar;
    for (const kind of ['Avatar', 'Soldier', 'Goddess'] as const) {
      const hero = this.heroList.findLast(each => !each.isDead && isA(each, kind));
      if (hero) return hero;
    }
    return this.master;
  }

  protected override onAgentAllHeroDead(agent: RoomAgent): void {
    this.getAgentByRid(ownRid())?.allHeroDie(agent.rid);
  }

  // End of the battle

  onPass(items: readonly Struct<'ItemInfo'>[]): void {
    this.#end(Outcome.VICTORY, items);
  }

  onFail(): void {
    this.#end(Outcome.DEFEAT, []);
  }

  #end(result: number, items: readonly Struct<'ItemInfo'>[]): void {
    this.waiting = true;
    const drops = ItemUtils.decodeDropItems(items);
    SceneManager.in.battleOver(this.$eid, this.sceneType, this.battleId, result, drops);
  }
}

classes.register('FRoom', FRoom);
